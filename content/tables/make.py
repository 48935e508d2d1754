"""Makes the sheets that are too long to write by hand: python3 make.py FOLDER"""
import csv
import pathlib
import sys

import chapters
import goals
import hours
import prices

if __name__ == '__main__':
    folder = pathlib.Path(sys.argv[1])
    folder.mkdir(parents=True, exist_ok=True)
    for module in (chapters, goals, hours, prices):
        for name, rows in module.sheets().items():
            columns = list(dict.fromkeys(column for row in rows for column in row))
            with open(folder / (name + '.csv'), 'w', encoding='utf-8', newline='') as file:
                sheet = csv.DictWriter(file, columns, restval='', lineterminator='\n')
                sheet.writeheader()
                sheet.writerows(rows)
