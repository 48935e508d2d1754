"""The curves behind the rules. Change a number here and every sheet made from it follows.

Strength is measured against a new player: 1 is the hero of the first minute, 2 hits twice as hard.
"""

# What each chapter asks for. Somebody who never pays loses his first run through a new one more often than not, and wins
# it within six ("tools/run year fight" shows it). The bot wins every other time with 0.76 of what is asked for.
STRENGTH = [1, 1.6, 3, 4.3, 5.5, 6.9]
STRENGTH_ON_HARD = [7.2, 7.0, 7.5, 7.9, 8.8, 9.4]

# Health grows more slowly than damage: late fights are faster, not only bigger.
HEALTH_EXPONENT = 0.85

# The new player, as in the sheets Heroes, Items and Constants.
NEW_PLAYER_HP = 500
NEW_PLAYER_DPS = 125


def strength(chapter, hard=False):
    """What chapter 1, 2 ... asks for."""
    return (STRENGTH_ON_HARD if hard else STRENGTH)[chapter - 1]


def target_dps(chapter, hard=False):
    return round(NEW_PLAYER_DPS * strength(chapter, hard))


def target_hp(chapter, hard=False):
    return round(NEW_PLAYER_HP * strength(chapter, hard) ** HEALTH_EXPONENT)


# Within a run the hero picks up about a dozen abilities. Enemies keep up with them.
def enemy_health(stage):
    return round(2.4 * (stage / 19) ** 1.2, 2)


# Whoever comes back on Hard, above all to the first chapters, has talents, pets and armour that his health doesn't
# tell of. Added to what the enemies of each chapter do (measure with "runs 20 CHAPTER hard" in ./drive).
HARD_DAMAGE = [1.15, 0.2, 0.15, 0.05, 0, 0.45]


def enemy_damage(stage, chapter=0, hard=False):
    """From the third chapter on it rises faster: whoever loses has seen more than half of the way."""
    rise = 0.9 if chapter > 2 else 0.4
    return round(rise * stage / 19 + (HARD_DAMAGE[chapter - 1] if hard else 0), 2)


# Coins. A run pays by the stage, and more on each chapter of the road. Prices rise with the level bought: gently while
# everything is new, so that another hero or weapon soon keeps up, and steeply for the levels of a player's first year.
def steep(level, turn):
    """Prices are twice as high at the turn."""
    return 1 + (level / turn) ** 3


def late(level, turn):
    """Doubles a price at the turn, and hardly changes it long before: growth gets slower, but doesn't end."""
    return 1 + (level / turn) ** 6


def stage_coins(chapter, stage, hard=False):
    place = chapter + (len(STRENGTH) if hard else 0)
    return round((14 + stage) * (0.7 + 0.3 * place) * energy(chapter) / 5)


def item_price(level):
    return round(70 * level ** 1.35 * steep(level, 40) * late(level, 65) / 10) * 10


def item_materials(level):
    """They run short before the coins do, from the first days on."""
    return 1 + round(5 * (level - 2) ** 0.75 + level ** 2.6 / 120 * late(level, 65))


def hero_price(level):
    """A second hero soon keeps up: the first dozen levels cost next to nothing."""
    return round(min(20 * level * (1 + (level / 9) ** 3.5), 70 * level ** 1.5 * (1 + (level / 22) ** 2)) / 10) * 10


def hero_tablets(level):
    return 1 + round(min((level / 10) ** 5, level ** 3 / 200))


def talent_price(step):
    return 0 if step == 1 else round(200 * step ** 1.25 * steep(step, 80) * late(step, 100) / 50) * 50


# What a run brings goes with the energy that it takes. Experience of the profile is the same, won or lost.
def run_experience(chapter):
    return 4 * energy(chapter) - 5


def level_experience(level):
    """In all, to reach the level."""
    return round(6 * (level - 1) ** 2 * (1 + ((level - 1) / 50) ** 2))


def coins_per_hour(level):
    """While the player is away."""
    return 30 + 12 * level


def energy(chapter):
    """Of the 25 that an evening begins with. Whoever is new plays on; later they are enough for one try at the new
    chapter, and for a short run through an old one or an event."""
    return [5, 8, 14, 18, 20, 20][chapter - 1]


def loot(chapter):
    """Materials and tablets that fall at a time, at least."""
    return round(energy(chapter) / 5)


# The weapon's damage, as in the sheet Items: at level 1, and more per level, by rarity.
WEAPON_DAMAGE = [70, 100, 150, 220, 300, 420, 600]
WEAPON_PER_LEVEL = [6, 8, 11, 15, 19, 25, 33]
LEVELS_PER_RARITY = 12
HERO_ATTACK, HERO_ATTACK_PER_LEVEL = 30, 4
