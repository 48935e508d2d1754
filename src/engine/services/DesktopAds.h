#pragma once
#include <set>

#include "engine/services/IAds.h"

namespace engine {

class Desktop;

// A short wait, marked as such, in place of a film. Skipping it forfeits the reward.
class DesktopAds final : public IAds {
public:
    explicit DesktopAds(Desktop& desktop) : _desktop(desktop) {}

    void Initialize(const std::string& appId, Callback<void(const AdError&)> done) override;
    void Load(const std::string& placement, Callback<void(const AdError&)> done) override;
    void Show(const std::string& placement, Callback<void(AdShown, const std::string&)> done) override;

private:
    Desktop& _desktop;
    std::set<std::string> _loaded;
};

}  // namespace engine
