#pragma once
#include "engine/services/IAttribution.h"
#include "engine/services/ICrashReports.h"
#include "engine/services/IOnlineServices.h"
#include "engine/services/IReviews.h"
#include "engine/services/ISocial.h"

namespace engine {

class Desktop;

// Services that have nobody to talk to from a desktop: they note each call and report success.

class DesktopAnalytics final : public IAttribution {
public:
    DesktopAnalytics(Desktop& desktop, std::string name) : _desktop(desktop), _name(std::move(name)) {}

    void SetUserId(const std::string& id) override;
    void SetProperty(const std::string& name, const std::string& value) override;
    // Noted as: analytics level_end {"raid":3,"time":1.5E0}
    void Send(const std::string& event, std::span<const AnalyticsParameter> parameters) override;
    // No campaign ever leads to a desktop, so the listener hears nothing.
    void Start(const std::string& developerKey, const std::string& appId, Listener listener) override;

private:
    Desktop& _desktop;
    std::string _name;
};

class DesktopCrashReports final : public ICrashReports {
public:
    explicit DesktopCrashReports(Desktop& desktop) : _desktop(desktop) {}

    void Start(Callback<void(const std::string&)> done) override;
    void Report(const std::string& message, const std::string& stackTrace,
                const std::string& source) override;

private:
    Desktop& _desktop;
};

class DesktopSocial final : public ISocial {
public:
    explicit DesktopSocial(Desktop& desktop) : _desktop(desktop) {}

    bool IsInitialized() const override { return _initialized; }
    void Initialize(const std::string& appId, const std::string& clientToken, Action done) override;
    void Activate() override;
    void Send(const std::string& event) override;

private:
    Desktop& _desktop;
    bool _initialized = false;
};

class DesktopOnlineServices final : public IOnlineServices {
public:
    explicit DesktopOnlineServices(Desktop& desktop) : _desktop(desktop) {}

    void Initialize(const std::string& environment, Callback<void(const std::string&)> done) override;

private:
    Desktop& _desktop;
};

class DesktopReviews final : public IReviews {
public:
    explicit DesktopReviews(Desktop& desktop) : _desktop(desktop) {}

    void Request(Callback<void(bool)> done) override;
    void Launch(Action done) override;

private:
    Desktop& _desktop;
};

}  // namespace engine
