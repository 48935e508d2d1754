#!/usr/bin/env python3
"""Pictures of abilities in a fight: each alone, and the thirty pairs that players take most.

tools/drive/abilities.py FOLDER [Blaze Freeze+Bolt …] | ./drive
"""
import csv
import itertools
import sys

FIGHT = "croakwater 3 hard"  # few enemies, who last


def offered():
    with open("content/sheets/Abilities.csv", encoding="utf-8") as sheet:
        weights = {row["Ability"]: float(row["WeightStart"] or 0) + float(row["WeightLevelUp"] or 0)
                   for row in csv.DictReader(sheet) if row["Type"] == "Major"}
    return sorted((name for name in weights if weights[name]), key=lambda name: -weights[name]), weights


def fights():
    names, weights = offered()
    pairs = sorted(itertools.combinations(names, 2), key=lambda pair: -weights[pair[0]] * weights[pair[1]])
    return names + ["+".join(pair) for pair in pairs[:30]]


if len(sys.argv) < 2:
    sys.exit(__doc__.strip())
folder, *wanted = sys.argv[1:]
print("size 540x960\nseed 7\nmenu")
for fight in wanted or fights():
    print(f"run {FIGHT}\ngod on\nframes 50")
    for ability in fight.split("+"):
        print("learn", ability)
    print("stick 0 1\nframes 30\nstick off\nframes 60")
    for moment in range(1, 4):
        print(f"frames 41\nshot {folder}/{fight}-{moment}.png")
