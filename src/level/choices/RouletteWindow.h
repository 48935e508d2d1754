/*
 * Declares the window of the merchant's wheel with the steps of a spin, from the click through the
 * turning to the handing over, and the state that they share.
 */
#pragma once
#include "engine/tween/Tween.h"
#include "level/LevelCtx.h"
#include "level/choices/RouletteSector.h"
#include "level/choices/RouletteView.h"
#include "ui/window/AWindow.h"

namespace game {

// The merchant's wheel. Some spins are free, more cost gems or a film; no prize comes twice.
class RouletteWindow final : public AWindow<RouletteView, framework::Unit, LevelCtx> {
public:
    explicit RouletteWindow(LevelCtx& level);

private:
    enum class SpinType { Free, Ad, Hard };

    void OnOpen(engine::Handle<RouletteView> view, framework::IDisposeProvider& scope) override;
    void OnCloseButton() override;
    void ShowButtons();
    void BuySpin();
    void SpinForAd();
    void Roll(SpinType type);
    void OnStopped(std::size_t sector, SpinType type);
    void ShowReward(std::size_t sector, SpinType type);
    void Give(std::size_t sector, SpinType type);
    // Doubles with each paid spin: 10, 20, 40 and so on.
    std::int32_t GetPriceInGems() const { return 10 << _paidSpins; }

    IGameCtx& _game;
    // The prizes; _won and the sector arguments above are indices into this array.
    RouletteSectors _sectors;
    engine::Handle<RouletteView> _view;
    std::vector<std::size_t> _won;
    std::int32_t _freeSpins, _paidSpins = 0;
    // One spin for an ad is on offer per window.
    bool _adSpinLeft = true, _spinning = false;
    engine::Tween _turn;
};

}  // namespace game
