/*
 * Brings angel, devil or merchant into the room and carries out what the player agrees with them.
 * An Invite method decides who comes, and Place puts the visitor there with a trigger that calls
 * the matching Meet method. That one opens a window, applies its result to the run, and has the
 * visitor Leave. _visitor is shared by all three, so one visitor at a time is expected.
 */
#include "level/choices/LevelVisitors.h"

#include "abilities/AbilitiesService.h"
#include "abilities/PlayerComponentsExtensions.h"
#include "configuration/GameConfiguration.h"
#include "engine/core/Log.h"
#include "engine/scene/Template.h"
#include "engine/services/Platform.h"
#include "level/LevelCtx.h"
#include "level/choices/ChoiceWindows.h"
#include "level/choices/RouletteSector.h"
#include "level/triggers/LevelTrigger.h"
#include "meta/IMetaContext.h"
#include "meta/journey/RaidAbilityModController.h"
#include "meta/player/PlayerComputeState.h"
#include "services/IGameCtx.h"

namespace game {

using configuration::PlayerAbilityId;
using framework::Unit;

LevelVisitors::LevelVisitors(LevelCtx& level) : _level(level), _game(level.JourneyCtx().GameCtx()) {}

// ---- coming and going ----

void LevelVisitors::InviteAngel() {
    // The angel has no point of his own and stands where the devil would.
    Place(_game.GameConfig().View().AngelTrigger, _level.Room().DevilPoint(), &LevelVisitors::MeetAngel);
}

void LevelVisitors::InviteAfterFight() {
    const auto& view = _game.GameConfig().View();
    const bool devil = ShouldDevilCome(), merchant = ShouldMerchantCome();  // both are drawn
    // If both would come, the devil takes precedence and the merchant stays away.
    if (devil) {
        Place(view.DevilTrigger, _level.Room().DevilPoint(), &LevelVisitors::MeetDevil);
    } else if (merchant) {
        Place(view.MerchantTrigger, _level.Room().MerchantPoint(), &LevelVisitors::MeetMerchant);
    }
}

void LevelVisitors::Place(const configuration::TemplateAsset& sample, const glm::vec3& place, Meet meet) {
    // Without a template there is only a log entry: no visitor, no trigger, and the level goes on.
    const auto visitor = sample.Get();
    if (!visitor) return engine::Log::Error("A visitor's template was not found: " + sample.Path());
    _visitor = visitor->Instantiate(&_level.Room().Pivot());
    // Added to the template's own position, which keeps its offset: a height of 0.5 at place (2,
    // 0, 3) gives (2, 0.5, 3).
    _visitor->SetLocalPosition(_visitor->LocalPosition() + place);
    // A fallen hero must not use up the visit: he may be revived there.
    const auto isAlive = [health = _level.JourneyCtx().PlayerHp()] { return !health->Dead(); };
    _visitor->GetComponentInChildren<TriggerHandler>()->SetTriggerHandler(
        std::make_shared<LevelTrigger>(framework::Bound(this, [this, meet] { (this->*meet)(); }), isAlive));
}

void LevelVisitors::Leave() {
    if (_visitor) _visitor->Destroy();
}

// ---- chance ----

bool LevelVisitors::ShouldDevilCome() const {
    if (_level.IsAngelLevel() || _level.IsTutorial()) return false;
    const auto& constants = _game.GameConfig().Logic().Constants;
    // A copy, as the sorting below must not touch the configuration.
    auto chances = _level.IsBossLevel() ? constants.DevilProbabilityBoss : constants.DevilProbabilityLevel;
    std::stable_sort(chances.begin(), chances.end(),
                     [](const auto& a, const auto& b) { return a.Hits < b.Hits; });
    // Takes the lowest entry that covers the hits taken. With entries for 0, 2 and 5 hits, 1 hit
    // uses the entry for 2, and 6 hits find none, so no devil comes.
    const auto chance = std::find_if(chances.begin(), chances.end(),
                                     [this](const auto& entry) { return entry.Hits >= _level.PlayerHits(); });
    if (chance == chances.end() || chance->Probability <= 0) return false;

    constexpr std::int32_t MostDeals = 3;  // that the hero's health bears, beyond what he gained
    const auto& abilities = _level.JourneyCtx().Abilities();
    // Each HealthBoost makes up for one deal: 4 penalties and 1 boost leave 3, which still passes,
    // while 5 and 1 do not. Only then is the chance drawn.
    return abilities.GetAbility(PlayerAbilityId::DevilPenalty) -
                   abilities.GetAbility(PlayerAbilityId::HealthBoost) <=
               MostDeals &&
           chance->Probability >= engine::Platform::Current().Random->Range(0.0f, 1.0f);
}

// The chance is a fraction, compared in percent with a whole number: 0.25 succeeds on a draw of 25
// or less.
bool LevelVisitors::ShouldMerchantCome() const {
    const float chance = _level.StageConfiguration().RouletteChance;
    return HasRoulette(_level) && chance > 0 &&
           chance * 100 >= static_cast<float>(engine::Platform::Current().Random->Range(1, 101));
}

// Shifts the weights of the angel's and devil's abilities by the chapter's record at the run's own
// difficulty. Event runs get 0.
std::int32_t LevelVisitors::WeightModifier() const {
    const IJourneyCtx& journey = _level.JourneyCtx();
    if (!journey.Event().empty()) return 0;
    return _game.MetaContext().RaidAbilityMod().GetModifier(journey.CurrentChapterConfig().Index,
                                                            journey.GameDifficulty());
}

// ---- offers ----

void LevelVisitors::MeetAngel() {
    IJourneyCtx& journey = _level.JourneyCtx();
    // Picked once, before the window opens, so that the ability shown, given and tracked is the
    // same.
    const PlayerAbilityId ability =
        _game.AbilitiesService().PickAngelAbility(journey.Abilities(), WeightModifier());
    AngelWindow(_level, ability)->Open(*this).Then(*this, [this, ability](AngelGift gift) {
        const bool tookAbility = gift == AngelGift::Ability;
        if (tookAbility) {
            _level.JourneyCtx().IncreaseAbility(ability);
        } else {
            const float share = _game.GameConfig().Logic().Constants.AngelHealing;
            const auto whole = static_cast<float>(_level.JourneyCtx().PlayerHp()->MaxHp());
            // A share of the maximum, not of what is missing, cut to whole points: 0.4 of 1234 is
            // 493.6 and heals 493.
            _level.HealPlayer(static_cast<float>(engine::Truncate(share * whole)), HealingType::Angel);
        }
        _level.Analytics().TrackAngel(ability, tookAbility);
        Leave();
    });
}

void LevelVisitors::MeetDevil() {
    const IJourneyCtx& journey = _level.JourneyCtx();
    const auto& abilities = _game.AbilitiesService();
    const PlayerAbilityId bonus = abilities.PickDevilAbility(journey.Abilities(), WeightModifier());
    // What he would lose as he stands here, with all that he has drunk.
    PlayerAbilitiesComp after(journey.Abilities());
    // Tries one more penalty on a copy, so the hero himself is unchanged while the player decides.
    after.IncreaseAbility(PlayerAbilityId::DevilPenalty, 1);
    HealthComp left;
    Update(left, after, abilities, _game.MetaContext().Player().HPBase());
    // The price is the drop in maximum health: 1000 now and 850 after make 150. The bonus isn't in
    // the copy, so it doesn't affect the figure.
    const std::int32_t price = journey.PlayerHp()->MaxHp() - left.MaxHp();
    DevilWindow(_level, bonus, price)->Open(*this).Then(*this, [this, bonus](bool accepted) {
        if (accepted) {
            _level.JourneyCtx().IncreaseAbility(bonus);
            // The price is not subtracted as a number. The hero takes on the same penalty level
            // that it was worked out from.
            _level.JourneyCtx().IncreaseAbility(PlayerAbilityId::DevilPenalty);
        }
        _level.Analytics().TrackDevil(bonus, accepted);
        // Leaves after a refusal, too: one visit makes one offer.
        Leave();
    });
}

void LevelVisitors::MeetMerchant() {
    // Spins and prizes are the window's own affair, so all that remains here is to send the
    // merchant away.
    RouletteWindow(_level)->Open(*this).Then(*this, [this](Unit) { Leave(); });
}

}  // namespace game
