/*
 * Extends analytics with a start that takes three callbacks: one for the campaign data as key and
 * value texts, two for separate kinds of failure.
 */
#pragma once
#include <map>

#include "engine/core/Callback.h"
#include "engine/services/IAnalytics.h"

namespace engine {

// Finds out which campaign brought the player here.
class IAttribution : public IAnalytics {
public:
    struct Listener {
        Callback<void(const std::map<std::string, std::string>&)> conversionData;
        Callback<void(const std::string& error)> conversionFailed;
        Callback<void(const std::string& error)> attributionFailed;
    };

    virtual void Start(const std::string& developerKey, const std::string& appId, Listener listener) = 0;
};

}  // namespace engine
