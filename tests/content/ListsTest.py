"""Finds what compiles and does nothing, as a list elsewhere doesn't name it.

Use: ListsTest.py PROJECT
"""
import pathlib
import re
import sys

# What needs no place in its list, and why.
EXCUSED = {
    'TGlory',  # the talent's level counts
    'LastingAbility',  # a base
    'AwardsWindow', 'QuestionWindow',  # have nothing to show by themselves
    'MaterialWindow',  # its NamedWindow makes it in another way
    'GetNextTalent',  # changes nothing
    'PayInRun',  # a part of what one chooses in a run
}


def main():
    files = {path.name: path.read_text('utf-8') for path in pathlib.Path(sys.argv[1], 'src').rglob('*.*')}
    code = '\n'.join(text for name, text in files.items() if name != 'PlayerAbilityId.h')
    faults = []

    def need(name, place, advice):
        if name not in EXCUSED and not re.search(rf'\b{name}\b', place):
            faults.append(f'{name}: {advice}')

    # Parameters that only change the hero's values work by themselves.
    changes = re.findall(r'PARAMETERS\((\w+),(?:[^()]|\([^()]*\))*?\(I\w+Modifier', files['AbilityParameters.h'])
    for ability, parameters in re.findall(r'ROW\((\w+), (\w+)\)', files['PlayerAbilityId.h']):
        if parameters not in changes:
            need(ability, code, 'no class asks for this ability')
    for kind in 'Bullet', 'Level':
        for ability in re.findall(rf'class (\w+) (?:final )?: public {kind}Ability\b', code):
            need(ability, files[f'{kind}AbilitiesSrv.cpp'], f'{kind}AbilitiesSrv.cpp doesn\'t list it')

    for window in re.findall(r'(?m)^Window<.*?> (\w+Window)\(IMainScreenCtx& [^;]*\) \{', code):
        openers = ''.join(text.partition('const Named')[2] for text in files.values() if f'> {window}(' in text)
        need(window, openers, 'no NamedWindow opens it for scripts and tests')

    # What a window asks for is an operation.
    operations = ''.join(text for name, text in files.items() if name.endswith('Operations.cpp'))
    windows = ''.join(text for name, text in files.items() if name.endswith(('Window.cpp', 'Page.cpp')))
    for operation in re.findall(r'(?m)^    (?:Result|Later)<.*?> (\w+)\(', code):
        if f'().{operation}(' in windows:
            need(operation, operations, 'src/meta/operations/ doesn\'t list it for scripts and bots')

    print('\n'.join(faults))
    return len(faults)


sys.exit(main())
