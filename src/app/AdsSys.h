#pragma once
#include <string>

#include "app/Patience.h"
#include "engine/services/IAds.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/IActivity.h"
#include "framework/reactive/ReactiveProperty.h"
#include "services/AdViewStatus.h"

namespace framework {
class ILocalizationService;
}

namespace game {

// Keeps a film loaded and shows it on request. What fails, or gives no answer, is tried again after a while.
// The game context owns it; features ask IGameCtx::ShowAd.
class AdsSys final : public framework::ADisposable, public virtual framework::IUpdatableSystem {
public:
    AdsSys(std::string appId, std::string placementId, const framework::ILocalizationService& localization);

    const framework::ReadOnlyProperty<bool>& AdAvailable() const { return _adAvailable; }
    // Without a film the player is told so first. A film that gives no answer has failed after a while.
    // Should it have been watched all the same, the callback is told so, too.
    void Show(framework::Callback<void(AdViewStatus)> callback);
    void OnUpdate(float deltaTime) override;

private:
    void OnDispose() override;
    void TryInitialize();
    void TryLoad();
    struct Film {
        framework::Callback<void(AdViewStatus)> callback;
        bool isOver = false;  // the service has said so, and may repeat itself
    };
    void OnShown(const std::shared_ptr<Film>& film, engine::AdShown outcome, const std::string& message);
    void LoadNext();
    void Answer(AdViewStatus status);

    const std::string _appId, _placementId;
    const framework::ILocalizationService& _localization;
    framework::ReactiveProperty<bool> _adAvailable;
    bool _initialized = false;
    double _lastInitializationTry, _lastLoadAdTry;  // real seconds since the program's start
    std::shared_ptr<Film> _film;                    // that is being shown
    Patience _patience;                             // with it
};

}  // namespace game
