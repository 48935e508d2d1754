#include "engine/services/DesktopReports.h"

#include "engine/core/Json.h"
#include "engine/services/Desktop.h"

namespace engine {

void DesktopAnalytics::SetUserId(const std::string& id) { _desktop.Note(_name + " user " + id); }

void DesktopAnalytics::SetProperty(const std::string& name, const std::string& value) {
    _desktop.Note(_name + " property " + name + "=" + value);
}

void DesktopAnalytics::Send(const std::string& event, std::span<const AnalyticsParameter> parameters) {
    std::string values;
    for (const auto& [name, value] : parameters) {
        if (!values.empty()) values += ',';
        values += WriteJson(std::string(name)) + ':';
        std::visit([&](const auto& held) { values += WriteJson(held); }, value);
    }
    _desktop.Note(_name + " " + event + " {" + values + "}");
}

void DesktopAnalytics::Start(const std::string&, const std::string&, Listener) {
    _desktop.Note(_name + " start");
}

void DesktopCrashReports::Start(Callback<void(const std::string&)> done) {
    _desktop.Note("crashes start");
    _desktop.Later([done] { done("Available"); });
}

void DesktopCrashReports::Report(const std::string& message, const std::string&, const std::string&) {
    _desktop.Note("crashes report " + message);
}

void DesktopSocial::Initialize(const std::string&, const std::string&, Action done) {
    _desktop.Note("social initialize");
    _desktop.Later([this, done] {
        _initialized = true;
        done();
    });
}

void DesktopSocial::Activate() { _desktop.Note("social activate"); }
void DesktopSocial::Send(const std::string& event) { _desktop.Note("social " + event); }

void DesktopOnlineServices::Initialize(const std::string& environment,
                                       Callback<void(const std::string&)> done) {
    _desktop.Note("online initialize " + environment);
    _desktop.Later([done] { done({}); });
}

void DesktopReviews::Request(Callback<void(bool)> done) {
    _desktop.Note("reviews request");
    _desktop.Later([done] { done(true); });
}

void DesktopReviews::Launch(Action done) {
    _desktop.Note("reviews launch");
    _desktop.Ask({"Rate the game", "On a phone you could rate the game here.", {"OK"}},
                 [done](int) { done(); });
}

}  // namespace engine
