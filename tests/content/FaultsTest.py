"""Breaks the content in one place after the other: does the check say what is wrong, and where? Then publishes it.

Use: FaultsTest.py COMPILER PROJECT
"""
import base64
import gzip
import hashlib
import os
import pathlib
import re
import shutil
import subprocess
import sys
import tempfile

# File, what stands there, what takes its place, what the check must say.
CASES = [
    ('content/sheets/Enemies.csv', r'waxling,thorn', 'waxling,thron', 'Enemies.csv:2: waxling, Attack: "thron" isn\'t there'),
    ('content/sheets/Enemies.csv', r'25:30,1,1', '25:30,few,1', 'ProjectilesCount: "few" stands here; allowed: '),
    ('content/sheets/Abilities.csv', r'\nBackShot,.*', '', 'Abilities.csv: BackShot: is missing'),
    ('content/sheets/Abilities.csv', r'\nBackShot,', '\nBakShot,,\nBackShot,', 'bakshot: is no ability'),
    ('content/sheets/ShopOffers.csv', r'\noffer-gift-2,.*', '', 'offer-gift, Cohort: leaves out players of cohort 2'),
    ('content/sheets/Abilities.csv', r'attackSpeed:0.12', 'speed:0.12',
     'attackspeedminor, Description: "ability-attack-speed-minor-desc" asks for "attackspeed"; allowed: one of speed:0.12'),
    ('content/sheets/Abilities.csv', r'explosionRadius:2;', 'explosionRadiu:2;',
     'DeathBomb, L1: "explosionRadiu" is no value of this ability; allowed: '),
    ('content/sheets/Abilities.csv', r'damage:-0.2,damage:-0.35', ',', 'ForwardShot, L1: is empty'),
    ('content/sheets/Abilities.csv', r',health:0.4\n', '\n',
     'ringhealthboost, L8: is empty, but items, heroes and talents can bring 8 levels together'),
    ('content/sheets/Abilities.csv', r'WeightAngel,WeightDevil', 'WeightAngel,WeightAngel',
     'Abilities.csv:1: WeightAngel: stands here twice'),
    ('content/sheets/EventsRework.csv', r'(frost"),\d', r'\1,0', 'RandomLevelsPerTileset: is below 1'),
    ('content/sheets/EventsRework.csv', r'honey_rush,\d+', 'honey_rush,2', 'honey_rush, AnalyticsIndex: doesn\'t follow the order of EVENTS; allowed: 301'),
    ('content/sheets/EventsRework.csv', r'cold_snap,302', 'cold_snap,301', 'cold_snap, AnalyticsIndex: doesn\'t follow'),
    ('content/sheets/WitchRecipes.csv', r'glowslime,1;thistledown,1', 'glowslime,1;Glowslime,1',
     'attack_2, Cost: names "glowslime" twice'),
    ('content/sheets/Enemies.csv', r',m1;m2,', ',m1; ;m2,', 'BehaviourSequence: "" leads past its list'),
    ('content/sheets/DailyPacks.csv', r'soft_\d+', 'soft', 'Reward: "soft"'),
    ('content/sheets/Heroes.csv', r'\ndefault,', '\nfirst,', 'Heroes.csv: default: must be the first'),
    ('content/text/menu.csv', r'\n([a-z-]+),[^,]*,', r'\n\1,,', 'en: nothing stands here; allowed: a text'),
    ('content/text/goals.csv', r'\nquest-fuse,', '\nquest-fuze,', 'Description: "quest-fuse" is no text'),
    ('content/text/shop.csv', r'\{0\}', '{1}', 'fills other places; allowed: {'),
    ('content/looks/enemies/waxling.xml', r'colour="wax"', 'colour="wacks"', 'waxling.xml:5:10: there is no colour "wacks"'),
    ('content/templates/Enemies/thistlet.xml', r'look="thistlet"', 'look="thistle"',
     'thistlet.xml:1:2: look: "thistle" is no enemy\'s look; allowed: '),
    ('content/templates/Enemies/thistlet.xml', r'enemy_dead_leaf', 'enemy_dead_leave', 'dies: "enemy_dead_leave" is no sound; allowed: '),
    ('content/sheets/ShopPotions.csv', r'\n7,3,', '\n7,1,', 'ShopPotions.csv: Raid: 1 stands in 7 rows; allowed: 6, as many as the shop shows'),
    ('build/content/sheets/RaidRouletteRewards.csv', r'\nhoney_rush_normal,.*', '', 'honey_rush, Difficulty: lacks Normal'),
    ('content/sheets/Promotions.csv', r'(?m),HeroOwned\(marlow\)$', ',', 'marlow, BlockCondition: isn\'t HeroOwned(marlow)'),
    ('content/sheets/Heroes.csv', r'1500,hero.marlow', ',hero.marlow', 'marlow, CostHard: is missing: promotion marlow sells'),
    ('content/sheets/RaidExtraReward.csv', r'tablet_2', 'revive_1', '"revive_1" can\'t lie on the ground; allowed: '),
    ('content/sheets/ShopHardCurrency.csv', r',shop-gems-1\n', ',shop-gem-1\n', 'gems_1, Image: "shop-gem-1" is no picture; allowed: '),
    ('content/sheets/InAppsByCohorts.csv', r'promotion.small\n', 'promotion.smal\n', 'promotion.medium, 3: "promotion.smal" isn\'t there'),
    ('content/sheets/Promotions.csv', r'Gold,(\w+),(\w+),soft_\d+', r'Gold,\1,\2,hard_9', 'don\'t fit the dialog of this group; allowed: soft_…'),
    ('content/sheets/Promotions.csv', r'(Hero,\w+),\w+', r'\1,promotion_gold', '"promotion_gold" is none of this group; allowed: promotion_pirate, '),
    ('content/view.xml', r'Gem="gem"', 'Gem="gemm"', 'view.xml:'),
    ('content/view.xml', r'templates/Heroes/bramble, ', '', 'Heroes.csv:3: bramble, View: "bramble" is no hero; allowed: '),
]


def run(compiler, task, project):
    return subprocess.run([compiler, task], cwd=project, capture_output=True, encoding='utf-8')


def published_wrongly(compiler, project):
    """Each file must have the hash that is printed for it: by any other, players download it at every start."""
    printed = run(compiler, 'publish', project).stdout
    faults = 0
    for name in ('rules', 'texts'):
        packed = (project / 'build/content/published' / name).read_bytes()
        text = gzip.decompress(base64.b64decode(packed)).removeprefix(b'\xef\xbb\xbf')
        if f'{name} {hashlib.sha256(text).hexdigest().upper()}\n' not in printed:
            faults += 1
            print(f'The hash of the published {name} isn\'t in\n{printed}')
    return faults


def main():
    compiler, project = os.path.abspath(sys.argv[1]), pathlib.Path(sys.argv[2]).resolve()
    faults = 0
    with tempfile.TemporaryDirectory() as folder:
        copy = pathlib.Path(folder)
        shutil.copytree(project / 'content', copy / 'content')
        shutil.copytree(project / 'build/content', copy / 'build/content')
        shutil.copytree(project / 'tools/content', copy / 'tools/content')
        (copy / 'src').symlink_to(project / 'src')
        (copy / 'build/art').symlink_to(project / 'build/art')
        for name, old, new, expected in CASES:
            file = copy / name
            text = file.read_text('utf-8')
            file.write_text(re.sub(old, new, text, count=1), 'utf-8')
            result = run(compiler, 'check', copy)
            file.write_text(text, 'utf-8')
            if result.returncode == 0 or expected not in result.stderr:
                faults += 1
                print(f'{name} with "{new}": expected\n  {expected}\ngot\n  {result.stderr[:600]}')
        faults += published_wrongly(compiler, copy)
    return faults


sys.exit(main())
