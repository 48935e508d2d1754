/*
 * Turns what the level reports into labels, bars and short animations on the HUD's view, and keeps
 * the pause flag that the pause service gets at construction. Holders of the pause are counted, so
 * the room moves again when the last one lets go. The boss bar takes the experience bar's place
 * from StartBoss until UpdateCompletionView hears that no health is left; in between, Update lets
 * the trail run after the fill.
 */
#include "level/hud/LevelHudController.h"

#include "abilities/AbilitiesService.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
#include "engine/tween/SceneTweens.h"
#include "engine/ui/UiTweens.h"
#include "framework/lifetime/DeferredDisposable.h"
#include "framework/ui/LocalizedText.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelCtx.h"
#include "services/IGameCtx.h"
#include "services/IRootCtx.h"

namespace game {

using framework::Localize;

namespace {

constexpr float TooltipTime = 5, FadeTime = 0.5f;  // seconds

}  // namespace

LevelHudController::LevelHudController(ILevelCtx& level, engine::Handle<HudView> view)
    : _game(level.JourneyCtx().GameCtx()), _view(view) {
    Add(_game.RootCtx().PauseService().RegisterPauseHandle(_pause));
    _view->Hint->SetActive(false);
    _view->Wave->SetActive(false);
    _view->AbilityTooltip->SetAlpha(0);
    _view->BossBar->SetActive(false);

    _view->Splash->Owner().SetActive(true);
    // The callback holds the splash's own handle, so it doesn't need this controller.
    engine::FadeTo(*_view->Splash, 0, 0.2f).SetRealTime().OnComplete([splash = _view->Splash] {
        splash->Owner().SetActive(false);
    });
}

// ---- standing still ----

std::shared_ptr<framework::IDisposable> LevelHudController::HoldPause() {
    // Two open windows make this 2; closing one leaves 1 and the room still stands, closing the
    // other gives 0 and frees it.
    ++_holds;
    _view->MenuButton->Owner().SetActive(false);
    _pause.Set(true);
    // Whoever disposes it twice lets go once.
    return framework::Make<framework::DeferredDisposable>(
        framework::Bound(this, [this, held = std::make_shared<bool>(true)] {
            if (std::exchange(*held, false)) ReleasePause();
        }));
}

void LevelHudController::ReleasePause() {
    if (--_holds > 0 || IsDisposed()) return;
    if (_view) _view->MenuButton->Owner().SetActive(true);
    _pause.Set(false);
}

// ---- what is said in passing ----

void LevelHudController::OnAbilityIncreased(configuration::PlayerAbilityId ability, std::int32_t level) {
    if (ability == configuration::PlayerAbilityId::DevilPenalty || level < 1) return;
    const auto& abilities = _game.AbilitiesService();
    const auto* row = _game.GameConfig().Logic().Abilities.AbilitiesLookup.Find(
        configuration::Constants::AbilityKey(ability));
    // Silent too for abilities that have no row, force the pause menu or lack a description, which
    // would leave the tooltip half blank.
    if (!row || (*row)->ForcePauseMenu || abilities.GetAbilityDescriptionKey(ability).empty()) return;

    Mention(abilities.GetAbilityLocalizedName(ability),
            abilities.GetAbilityLocalizedDescription(ability, level));
}

void LevelHudController::Mention(const std::string& title, const std::string& text) {
    _view->AbilityName->SetText(title);
    _view->AbilityDescription->SetText(text);
    // A tooltip still under way would otherwise fade the new text out at its own, earlier time.
    _tooltip.Kill();
    engine::CanvasGroup& tooltip = *_view->AbilityTooltip;
    tooltip.SetAlpha(0);
    // Insert counts from the start of the sequence: full at 0.5 s, fading from 5 s, gone at 5.5 s.
    _tooltip = engine::Sequence()
                   .Append(engine::FadeTo(tooltip, 1, FadeTime))
                   .Insert(TooltipTime, engine::FadeTo(tooltip, 0, FadeTime));
}

void LevelHudController::Refuse(const std::string& key) {
    _view->Message->Refuse(_game.LocalizationService().Localize(key));
}

// ---- figures ----

void LevelHudController::ShowCoins(std::int32_t coins) {
    _view->Coins->SetText(engine::Format("{0}", coins));
}

void LevelHudController::ShowExperience(std::int32_t level, float part, bool isHighestLevel) {
    _view->ExperienceFill->SetFillAmount(part);
    Localize(*_view->LevelText, isHighestLevel ? "player-xp-max-level" : "player-xp-level", level);
}

void LevelHudController::PulseExperience() {
    constexpr float Time = 0.1f, Size = 1.1f;
    engine::SceneObject& bar = *_view->ExperienceBar;
    _experiencePulse.Kill();
    // A pulse killed halfway leaves the bar enlarged, and the next one would start from there.
    bar.SetLocalScale(glm::vec3(1));
    _experiencePulse = engine::Sequence()
                           .Append(engine::ScaleTo(bar, glm::vec3(Size), Time))
                           .Append(engine::ScaleTo(bar, glm::vec3(1), Time));
}

void LevelHudController::StartBoss() {
    _view->BossBar->SetActive(true);
    _view->ExperienceBar->SetActive(false);
    _view->BossFill->SetFillAmount(1);
    _view->BossTrail->SetFillAmount(1);
}

void LevelHudController::UpdateCompletionView(std::int64_t health, std::int64_t maximum) {
    // Before StartBoss has shown the bar, and again once it is hidden, reports of health change
    // nothing.
    if (!_view->BossBar->ActiveSelf()) return;
    if (health <= 0) {
        _view->BossBar->SetActive(false);
        _view->ExperienceBar->SetActive(true);
        return;
    }
    // Full health doesn't shake, and a blow during a shake starts no second one on the same bar.
    if (!_bossShake.IsActive() && maximum > 0 && health < maximum) {
        engine::SceneObject& bar = *_view->BossBar;
        _bossShake = engine::Sequence()
                         .Append(engine::ShakePosition(bar, 0.1f, {glm::vec3(5), 20}))
                         .Insert(0, engine::ShakeScale(bar, 0.15f, {glm::vec3(0.04f)}));
    }
    // 300 of 1200 gives 0.25; dividing as integers would give 0. The trail is left to Update.
    _view->BossFill->SetFillAmount(maximum > 0 ? static_cast<float>(health) / static_cast<float>(maximum)
                                               : 0);
}

void LevelHudController::ShowWave(std::int32_t wave, std::int32_t count, std::int32_t secondsToNext) {
    const auto& texts = _game.LocalizationService();
    _view->Wave->SetActive(count > 1);
    _view->WaveCounter->SetText(engine::Format("{0}: {1}/{2}", texts.Localize("hud-wave"), wave, count));
    // Wave 2 of 3 with 4 seconds left shows the countdown; wave 3 of 3 doesn't, nor does a wait
    // that has run down to 0 or below.
    const bool isLast = wave == count || secondsToNext < 1;
    _view->WaveCooldown->Owner().SetActive(!isLast);
    if (isLast) return;
    _view->WaveCooldown->SetText(engine::Format("{0}: {1}{2}", texts.Localize("hud-wave-cooldown"),
                                                secondsToNext, texts.Localize("hud-wave-sec")));
}

void LevelHudController::HideWave() { _view->Wave->SetActive(false); }

void LevelHudController::ShowHint(const std::string& key, bool isAhead) {
    _view->Hint->SetActive(true);
    _view->HintArrow->SetActive(isAhead);
    Localize(*_view->HintText, key);
}

void LevelHudController::Update(float deltaTime) {
    if (!_view->BossBar->ActiveSelf()) return;
    const float trail = _view->BossTrail->FillAmount(), fill = _view->BossFill->FillAmount();
    // Closes 2 * deltaTime of the gap: at 0.05 s, a trail of 1 over a fill of 0.5 goes to 0.95.
    // The clamp keeps a frame longer than 0.5 s from overshooting the fill.
    _view->BossTrail->SetFillAmount(glm::mix(trail, fill, glm::clamp(2 * deltaTime, 0.0f, 1.0f)));
}

}  // namespace game
