"""What there is to do between the runs: seasons, daily quests, tavern orders and leagues."""
import datetime

import chapters

# --- Seasons of the battle pass follow the year -------------------------------------------------------------
FIRST_YEAR, LAST_YEAR = 2025, 2036
SEASONS = ['frost', 'blossom', 'honey', 'lantern']  # from December, March, June, September
SEASON_LEVELS = 30


def season_rows():
    seasons, rewards = [], []
    start = datetime.datetime(FIRST_YEAR - 1, 12, 1, tzinfo=datetime.timezone.utc)
    while start.year <= LAST_YEAR:
        end = start.replace(year=start.year + (start.month == 12), month=start.month % 12 + 3)
        season = SEASONS[start.month % 12 // 3]
        name = f'{season}_{start.year + (start.month == 12)}'
        seasons.append(dict(
            name=name, DateStart=int(start.timestamp()), DateEnd=int(end.timestamp()) - 1, InnAppForOpen='pass.open',
            InnAppForAdvanced='pass.advanced', InnAppForUpgrade='pass.upgrade', InnAppForNextSeasons='pass.next',
            InfiniteStepReward='soft_1500', InfiniteStepKills=400, PopupPurchaseStep=3, PopupNextSeasonStep=SEASON_LEVELS,
            LevelsInAdvanced=10, NameLocKey=f'season-{season}', DescLocKey=f'season-{season}-desc'))
        rewards += [dict(name=f'{name}_{level}', BattlePass=name, LevelIndex=level, KillsForNextLevel=60 + 12 * level,
                         FreeReward=free_reward(level), PaidReward=paid_reward(level), HardForLevelSkip=20 + 2 * level)
                    for level in range(1, SEASON_LEVELS + 1)]
        start = end
    return seasons, rewards


def free_reward(level):
    if level % 10 == 0:
        return 'obsidian_key_1'
    return ['soft_%d' % (400 + 60 * level), 'material_rnd_%d' % (3 + level // 3), 'hard_10', 'tablet_%d' % (2 + level // 4),
            'silver_key_1'][level % 5]


def paid_reward(level):
    if level == SEASON_LEVELS:
        return 'item_rnd_epic_2'
    if level % 10 == 0:
        return 'item_rnd_epic_1'
    return ['hard_40', 'soft_%d' % (1200 + 150 * level), 'material_rnd_%d' % (8 + level // 2), 'tablet_%d' % (6 + level // 2),
            'golden_key_1'][level % 5]


# --- Daily quests: seven tasks a day, two more for those who can't stop --------------------------------------
# What to do, how often at chapter 1 and how much more by chapter, points, from which chapter on.
TASKS = [
    ('RAIDS_START', 3, 0.3, 20, 1), ('ENERGY', 20, 2, 20, 1), ('ITEM_UPGRADES', 2, 0.5, 20, 1),
    ('TIMEREWARDS_TAKEN', 2, 0, 15, 2), ('BOSS_KILLED', 1, 0.5, 25, 1), ('HERO_UPGRADE', 1, 0.3, 20, 1),
    ('SILVER_CHESTS', 1, 0, 15, 1), ('TALENT_UPGRADE', 1, 0, 20, 1), ('FUSE', 1, 0, 20, 2),
    ('EVENTS_START', 1, 0.2, 25, 4), ('HARD_MODE_START', 1, 0.2, 25, 3), ('GOLD_CHECTS', 1, 0, 20, 2),
    ('INNKEEPER_TASK_COMPLETE', 1, 0.2, 20, 5), ('CREATE_POTION', 1, 0, 20, 6), ('SOFT_BUY', 1, 0, 15, 3),
    ('USE_POTION', 1, 0, 15, 6), ('HARD_CURRRENCY', 40, 10, 20, 2),
]
TASKS_A_DAY = 7
# The last quest of a chapter repeats for ever, so the last chapter has many.
DAYS = {1: 7, 2: 7, 3: 7, 4: 7, 5: 7, 6: 42}


def quest_text(what):
    # Two of the game's names are misspelt.
    return 'quest-' + what.lower().replace('_', '-').replace('chects', 'chests').replace('currrency', 'currency')


def quest_rows():
    quests, steps, rewards = [], [], []
    for chapter, days in DAYS.items():
        tasks = [task for task in TASKS if task[4] <= chapter]
        for day in range(days):
            name = f'day_{chapter}_{day + 1}'
            quests.append(dict(name=name, Enabled='true', Index=100 * chapter + day, RaidIndex=chapter))
            picked = {(day * 3 + n * (2 if len(tasks) % 2 else 1)) % len(tasks) for n in range(TASKS_A_DAY + 2)}
            # Starting a run is always among them, so that there is no day without an easy beginning.
            picked = ([0] + sorted(picked - {0}, key=lambda n: (n * 7 + day) % 17))[:TASKS_A_DAY + 2]
            for place, index in enumerate(picked):
                what, times, growth, points, _ = tasks[index]
                bonus = place >= len(picked) - 2
                steps.append(dict(name=f'{name}_{place + 1}', Group=name, TargetParam=what,
                                  Description=quest_text(what),
                                  TargetParamCountForComplete=round(times + growth * chapter) * (2 if bonus else 1),
                                  Scores=points, Enabled='true', Index=place, Bonus='true' if bonus else '',
                                  Reward='hard_15' if bonus else 'soft_%d' % (200 + 200 * chapter)))
            for n, reward in enumerate(['soft_%d' % (500 * chapter), 'material_rnd_%d' % (4 + chapter), 'hard_10',
                                        'tablet_%d' % (3 + chapter), 'golden_key_1'], 1):
                rewards.append(dict(name=f'{name}_chest_{n}', Group=name, Scores=20 * n, Reward=reward))
    return quests, steps, rewards


# --- The tavern: orders are paid in trophies ----------------------------------------------------------------
TROPHIES = ['waxdrop', 'thistledown', 'glowslime', 'cobbletooth', 'cinderflake', 'hushfeather', 'snuffsilk']
ORDERS = ['candles', 'pillows', 'stew', 'jelly', 'mortar', 'necklace', 'lanterns', 'spices', 'quilt', 'curtains', 'soap',
          'fireworks']


def order_rows():
    rows = []
    for raid in range(1, 8):
        known = TROPHIES[:max(3, raid)]
        for n, order in enumerate(ORDERS):
            first, second = known[-1 - n % 3], known[(n * 2 + 1) % len(known)]
            size = 2 + n % 4
            cost = f'{first},{size}' + (f';{second},{size}' if n % 2 and second != first else '')
            awards = [f'soft_{(150 + 130 * raid) * size}', f'material_rnd_{raid + size}', f'tablet_{1 + size}', f'hard_{4 * size}']
            rows.append(dict(name=f'{order}_{raid}', Raid=raid, Sprite='order_' + order, NameKey='order-' + order,
                             PickProbability=1, RerollProbability=1, RerollCost=10, RefreshesIn=21600 + 3600 * (n % 4),
                             Awards=awards[n % 4] + (';' + awards[0] if n % 2 else ''), Cost=cost,
                             LeaderboardPoints=10 * size))
    return rows


# --- Leagues and the simulated rivals in them -----------------------------------------------------------------
LEAGUES = ['wax', 'tin', 'copper', 'silver', 'gold', 'star']
RIVALS = ['Wicksy', 'Mothball', 'Tindra', 'Kettlina', 'Bo Bramble', 'Snuffles', 'Owlbert', 'Pim', 'Cobbler', 'Lumi', 'Fenn',
          'Matchstick', 'Odo', 'Hazel', 'Tallow', 'Brim', 'Juniper', 'Socks', 'Emberly', 'Mr. Crumb', 'Quill', 'Nettle',
          'Dusty', 'Popkin']
PARTICIPANTS = 20


def league_rows():
    leagues, rivals = [], []
    for kind, scale in (('Raids', 120), ('Tavern', 60)):
        for rank, league in enumerate(LEAGUES):
            name = f'{kind.lower()}_{league}'
            goal = scale * 2 ** rank
            leagues.append(dict(name=name, NameKey='league-' + league, Icon='league_' + league, Type=kind,
                                NextLeaguePoints=goal, PreviousLeaguePoints=goal // 4 if rank else 0, DurationDays=7,
                                NextLeagueAwards=f'hard_{20 + 15 * rank};soft_{1000 * (rank + 1)};golden_key_1',
                                CurrentLeagueAwards=f'hard_{10 + 5 * rank};soft_{500 * (rank + 1)}',
                                Participators=PARTICIPANTS))
            for n, rival in enumerate(RIVALS):
                rivals.append(dict(name=f'{name}_{n}', Index=rival, Type=kind, League=name,
                                   TargetScore=round(goal * (0.15 + 1.5 * ((n * 7 + rank) % 24 / 23) ** 1.6)),
                                   StartsAfter=1800 * (1 + n % 9), Steps=20 + n % 11, RandomScorePerStep=max(2, goal // 60)))
    return leagues, rivals


def sheets():
    seasons, season_rewards = season_rows()
    quests, steps, chests = quest_rows()
    leagues, rivals = league_rows()
    return {'BattlePass': seasons, 'BattlePassReward': season_rewards, 'DailyQuests': quests, 'DailyQuestSteps': steps,
            'DailyQuestsRewards': chests, 'InnkeeperOrders': order_rows(), 'Leaderboards': leagues,
            'LeaderboardBots': rivals}


assert set(chapters.TROPHY.values()) == set(TROPHIES)
