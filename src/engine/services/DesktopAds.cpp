#include "engine/services/DesktopAds.h"

#include "engine/services/Desktop.h"

namespace engine {

void DesktopAds::Initialize(const std::string& appId, Callback<void(const AdError&)> done) {
    _desktop.Note("ads initialize " + appId);
    _desktop.Later([done] { done({}); });
}

void DesktopAds::Load(const std::string& placement, Callback<void(const AdError&)> done) {
    _desktop.Note("ads load " + placement);
    _desktop.Later([this, placement, done] {
        _loaded.insert(placement);
        done({});
    });
}

void DesktopAds::Show(const std::string& placement, Callback<void(AdShown, const std::string&)> done) {
    constexpr float WaitSeconds = 5;
    _desktop.Note("ads show " + placement);
    const auto answer = [this, done](AdShown shown, const char* message, double seconds = 0) {
        _desktop.Later([=] { done(shown, message); }, seconds);
    };
    if (!_loaded.erase(placement)) {
        answer(AdShown::NotReady, "Nothing was loaded");
    } else if (_desktop.Ad == AdAnswer::Watched) {
        answer(AdShown::Completed, "");
    } else if (_desktop.Ad == AdAnswer::Skipped) {
        answer(AdShown::Skipped, "");
    } else if (_desktop.Ad == AdAnswer::Failed) {
        answer(AdShown::InternalError, "The test wants it to fail");
    } else if (_desktop.Ad == AdAnswer::Late) {
        answer(AdShown::Completed, "", Desktop::LateSeconds);
    } else if (_desktop.Ad == AdAnswer::Twice) {
        answer(AdShown::Completed, "");
        answer(AdShown::Completed, "", 1);
    } else if (_desktop.Ad == AdAnswer::Never) {
        return;
    } else {
        _desktop.Ask({"Advertisement", "A film would run here.", {"Skip"}, WaitSeconds}, [done](int button) {
            done(button == Modal::TimeRanOut ? AdShown::Completed : AdShown::Skipped, "");
        });
    }
}

}  // namespace engine
