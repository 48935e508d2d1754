#pragma once
#include "level/LevelAnalytics.h"
#include "level/choices/AbilityChoiceView.h"
#include "run/level/ILevelCtx.h"
#include "ui/window/AWindow.h"

namespace game {

// Offers three abilities. The hero has the chosen one when the window closes.
class AbilityChoiceWindow final : public AWindow<AbilityChoiceView, framework::Unit, ILevelCtx> {
public:
    using PlayerAbilityId = configuration::PlayerAbilityId;

    // A starting ability is drawn from others, and only once.
    AbilityChoiceWindow(ILevelCtx& level, LevelAnalytics& analytics, std::int32_t heroLevel, bool isStarting);

private:
    using Offer = std::vector<PlayerAbilityId>;

    void OnOpen(engine::Handle<AbilityChoiceView> view, framework::IDisposeProvider& scope) override;
    void ShowRerolls();
    Offer Pick() const;
    void Draw(const std::string& source);
    void Run(std::size_t reel, PlayerAbilityId ability, PlayerAbilityId first, PlayerAbilityId second);
    void OnDrawn();
    void Choose(std::size_t reel);
    void RerollForAd();
    void RerollForGems();
    std::int32_t GemsPrice() const;

    IGameCtx& _game;
    LevelAnalytics& _analytics;
    std::int32_t _heroLevel;
    bool _isStarting;
    engine::Handle<AbilityChoiceView> _view;
    Offer _offer;
    std::string _source = "LEVEL_UP";  // of the offer, for analytics
    std::int32_t _adTries, _gemTries;
};

}  // namespace game
