"""Finds what compiles and does nothing, as a list elsewhere doesn't name it.

Use: ListsTest.py PROJECT
"""
import pathlib
import re
import sys

# What needs no place in its list, and why.
EXCUSED = {
    'TGlory',  # the talent's level counts
    'AwardsWindow', 'QuestionWindow',  # have nothing to show by themselves
    'MaterialWindow',  # its NamedWindow makes it in another way
    'GetNextTalent',  # changes nothing
    'PayInRun',  # a part of what one chooses in a run
    # tools/drive opens them by what leads to them in a run
    'AbilityChoiceWindow', 'AngelWindow', 'DevilWindow', 'EventWayWindow', 'RouletteWindow',
}


def main():
    files = {path.name: path.read_text('utf-8') for path in pathlib.Path(sys.argv[1], 'src').rglob('*.[ch]*')}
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
    for ability, base in re.findall(r'class (\w+) final : public (\w+)Ability\b', code):
        service = 'BulletAbilitiesSrv.cpp' if base == 'Bullet' else 'LevelAbilitiesSrv.cpp'
        need(ability, files[service], f'{service} doesn\'t list it')

    for window in re.findall(r'(?m)^Window<.*?> (\w+Window)\([^;]*\) \{', code):
        openers = ''.join(text.partition('const Named')[2] for text in files.values() if f'> {window}(' in text)
        need(window, openers, 'no NamedWindow or NamedRunWindow opens it for scripts and tests')

    # What a window asks for is an operation.
    operations = ''.join(text for name, text in files.items() if name.endswith('Operations.cpp'))
    windows = ''.join(text for name, text in files.items() if name.endswith(('Window.cpp', 'Page.cpp')))
    for operation in re.findall(r'(?m)^    (?:Result|Later)<.*?> (\w+)\(', code):
        if f'().{operation}(' in windows:
            need(operation, operations, 'src/meta/operations/ doesn\'t list it for scripts and bots')

    print('\n'.join(faults))
    return len(faults)


sys.exit(main())
