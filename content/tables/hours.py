"""Plays the curves in a moment: how strong is the player when? Makes his presets; the fought year is nearer to life."""
import math

import curves
from prices import RARITIES

MINUTES_PER_RUN = 11.0  # for a whole chapter, as "runs 10" in ./drive measures it
HOURS_PER_DAY = 1.5
TALENT_STEPS = 115


def damage(rarity, weapon, hero, talents):
    item = curves.WEAPON_DAMAGE[rarity] + curves.WEAPON_PER_LEVEL[rarity] * (weapon - 1)
    return (item + curves.HERO_ATTACK + curves.HERO_ATTACK_PER_LEVEL * (hero - 1) + 2.5 * talents) * (
        1 + 0.004 * talents + 0.05 * rarity)


def rarity_after(items):
    """Three alike make the next rarity, and better chests help."""
    return min(6, int(math.log(1 + items / 7, 2.5)))


def road():
    """The chapters on Normal and Hard, in the order in which a player can do them."""
    return sorted(((c, h) for c in range(1, 7) for h in (False, True)), key=lambda r: (curves.strength(*r), r[1]))


class Player:
    """Puts coins into what makes him stronger, in the order in which it pays."""

    def __init__(self):
        self.coins, self.tablets, self.items, self.experience = 500.0, 0.0, 0.0, 0
        self.weapon, self.hero, self.talents = 1, 1, 0

    def rarity(self):
        return rarity_after(self.items)

    def level(self):
        return next(n for n in range(1, 200) if curves.level_experience(n + 1) > self.experience)

    def damage(self, weapon=0, hero=0, talents=0):
        """With so many steps more of each."""
        return damage(self.rarity(), self.weapon + weapon, self.hero + hero, self.talents + talents)

    def offers(self):
        """What he can buy now, and its price."""
        prices = {}
        if self.weapon < (self.rarity() + 1) * curves.LEVELS_PER_RARITY:
            # The same coins go into armour and jewellery, so each step is paid three times.
            prices['weapon'] = curves.item_price(self.weapon + 1) * 3
        if self.hero < 80 and self.tablets >= curves.hero_tablets(self.hero + 1):
            prices['hero'] = curves.hero_price(self.hero + 1)
        if self.talents < TALENT_STEPS and self.level() > self.talents // 2:
            prices['talents'] = curves.talent_price(self.talents + 1)
        return {what: price for what, price in prices.items() if price <= self.coins}

    def grow(self):
        while offers := self.offers():
            def gain(what):
                return (self.damage(**{what: 1}) - self.damage()) / max(1, offers[what])
            best = max(offers, key=gain)
            self.coins -= offers[best]
            self.tablets -= curves.hero_tablets(self.hero + 1) if best == 'hero' else 0
            setattr(self, best, getattr(self, best) + 1)


def play():
    """Tells of each run: how strong the player was in it, when it ended, and whether it finished the chapter."""
    player, hours, runs = Player(), 0.0, 0
    for chapter, hard in road():
        part = 0
        while part < 1:
            player.grow()
            run = dict(chapter=chapter, hard=hard, strong=player.damage() / damage(0, 1, 1, 0), rarity=player.rarity(),
                       weapon=player.weapon, hero=player.hero, talents=player.talents, level=player.level())
            runs += 1
            practice = 1 - 0.45 * math.exp(-runs / 6)  # fingers learn, too
            part = min(1.0, practice * (run['strong'] / curves.strength(chapter, hard)) ** 1.2 * 1.02)
            time = MINUTES_PER_RUN / 60 * part
            hours += time
            player.coins += sum(curves.stage_coins(chapter, s, hard) for s in range(1, int(19 * part) + 1))
            # Time rewards and quests.
            player.coins += curves.coins_per_hour(run['level']) * 24 / HOURS_PER_DAY * time * 0.7
            player.items += 3 * part + 2.5 * time  # drops, chests
            player.tablets += 12 * part
            player.experience += curves.run_experience(chapter)
            yield run | dict(hours=hours, finished=part >= 1)


def preset(name, run):
    """What this player wears, as a row of DebugPresets."""
    row = dict(name=name, PlayerLevel=run['level'], Hero='default', HeroLevel=run['hero'], Talents=run['talents'])
    worn = dict(Weapon='hazel_bow')
    if run['strong'] > 1.2:
        worn |= dict(Armor='quilted_coat', Ring1='root_ring')
    if run['strong'] > 2:
        worn |= dict(Ring2='hawk_ring', Bracelet='rope_bracelet', Pet1='acorn_mouse')
    if run['strong'] > 3:
        worn |= dict(Locket='sun_locket', Pet2='button_owl')
    for slot, item in worn.items():
        row |= {slot: item, slot + 'Rarity': RARITIES[run['rarity']], slot + 'Level': run['weapon']}
    return row


def ready_for(asked, runs):
    """The player when he has just grown as strong as that; a rarer weapon makes him leap ahead."""
    run = dict(next((run for run in runs if run['strong'] >= 0.99 * asked), runs[-1]))
    while run['weapon'] > 1 and run['strong'] > asked:
        run['weapon'] -= 1
        run['strong'] = damage(run['rarity'], run['weapon'], run['hero'], run['talents']) / damage(0, 1, 1, 0)
    return run


def sheets():
    """The player as he is when he has grown as strong as each chapter asks for."""
    runs = list(play())
    rows = [preset(f"chapter_{chapter}{'_hard' if hard else ''}", ready_for(curves.strength(chapter, hard), runs))
            for chapter, hard in road()]
    best = dict(strong=99, level=60, rarity=6, weapon=70, hero=80, talents=TALENT_STEPS)
    return {'DebugPresets': rows + [preset('everything', best)]}


if __name__ == '__main__':
    done = {(run['chapter'], run['hard']): run['hours'] for run in play() if run['finished']}
    print('| chapter | Normal | Hard |\n|---|---|---|')
    for chapter in range(1, 7):
        print(f'| {chapter} | {done[chapter, False]:.1f} h | {done[chapter, True]:.0f} h |')
