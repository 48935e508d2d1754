"""One word for one thing: where the English text speaks of it, every language uses the word chosen for it.

Use: TermsTest.py PROJECT
"""
import csv
import pathlib
import re
import sys

# What the English text says, and what the others must say then: beginnings of words.
TERMS = [
    # en            es              pt               ru
    ('abilit',      'habilidad',    'habilidade',    'умени'),
    ('boss',        'jefe',         'chefe',         'босс'),
    ('chapter',     'capítulo',     'capítulo',      'глав'),
    ('chest',       'cofre',        'baú',           'сундук'),
    ('coin',        'moneda',       'moeda',         'монет'),
    ('damage',      'daño',         'dano',          'урон'),
    ('energy',      'energía',      'energia',       'энерги'),
    ('errand',      'recado',       'tarefa',        'поручени'),
    ('event',       'evento',       'evento',        'событи'),
    ('gear',        'equipo',       'itens',         'вещ'),
    ('gem',         'gema',         'gema',          'самоцвет'),
    ('hero',        'héroe',        'herói',         'геро'),
    ('improv',      'mejor',        'melhor',        'улучш'),
    ('key',         'llave',        'chave',         'ключ'),
    ('lamp',        'farol',        'lampi',         'фонар'),
    ('league',      'liga',         'liga',          'лиг'),
    ('match(es)?',  'cerilla',      'fósforo',       'спич'),
    ('order',       'pedido',       'pedido',        'заказ'),
    ('(season|golden) pass', 'pase', 'passe',        'пропуск'),
    ('peddler',     'buhonero',     'mascate',       'коробейник'),
    ('pet',         'mascota',      'mascote',       'питом'),
    ('potion',      'poci',         'poç',           'зел'),
    ('quest',       'misi',         'miss',          'задани'),
    ('reward',      'premio',       'prêmio',        'наград'),
    ('rooms?',      'sala',         'sala',          'комнат'),
    ('runs?',       'partida|empiezas', 'partida|comece', 'поход'),
    ('season(?! pass)', 'temporada',    'temporada',     'сезон'),
    ('shortcut',    'atajo',        'atalho',        'корот|срез'),
    ('talent',      'talento',      'talento',       'талант'),
    ('tavern',      'taberna',      'taverna',       'таверн'),
    ('ticket',      'entrada',      'ingresso',      'билет'),
    ('trophies',    'trofeo',       'troféu',        'трофе'),
    ('video',       'vídeo',        'vídeo',         'видео'),
    ('wax tablet',  'tablilla',     'tabuinha',      'табличк'),
]

# English words that would name something a second time, and the word in use.
SECOND_NAMES = {'film': 'video', 'equipment': 'gear', 'upgrade': 'improve', 'expedition': 'errand', 'vendor': 'peddler',
                'stage': 'room', 'token': 'shortcut', 'hide': 'trophy', 'raid': 'run or chapter', 'journey': 'run',
                'skill': 'ability'}

# Where such a word means something else.
EXCEPT = {'equip-choose-slot', 'pass-perk-energy', 'pass-next'}


def speaks_of(words, text):
    return re.search(rf'(?<!\w)({words})', text, re.IGNORECASE)


def main():
    faults = 0
    for file in sorted((pathlib.Path(sys.argv[1]) / 'content/text').glob('*.csv')):
        with open(file, encoding='utf-8') as table:
            for row in csv.DictReader(table):
                english = re.sub(r'\{.*?\}', '', row['en'])
                if row['key'] in EXCEPT:
                    continue
                for term, *others in TERMS:
                    whole = term + (r'\b' if term.endswith('?') else '')
                    for language, word in zip(('es', 'pt', 'ru'), others):
                        if speaks_of(whole, english) and not speaks_of(word, row[language]):
                            faults += 1
                            print(f'{file.name}: {row["key"]}, {language}: "{row[language]}" lacks the word for "{term}": {word}')
                for second, first in SECOND_NAMES.items():
                    if speaks_of(second + r's?\b', english):
                        faults += 1
                        print(f'{file.name}: {row["key"]}: "{row["en"]}" says "{second}"; elsewhere it is "{first}"')
    return faults > 0


sys.exit(main())
