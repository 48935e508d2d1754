/*
 * Keeps the service in use and the event that announces its successor, both made on first use.
 */
#include "framework/services/LocalizationServiceProvider.h"

namespace framework {
namespace {

// Never destroyed: labels may still end while the program does.
std::shared_ptr<ILocalizationService>& Current() {
    static auto* current = new std::shared_ptr<ILocalizationService>;
    return *current;
}

}  // namespace

const std::shared_ptr<ILocalizationService>& LocalizationServiceProvider::Value() { return Current(); }

void LocalizationServiceProvider::Inject(std::shared_ptr<ILocalizationService> service) {
    if (service == Current()) return;
    Current() = std::move(service);
    // Stored before the event, so a listener that asks Value gets the new service. The local copy
    // keeps it alive should a listener inject another. Null is stored without an announcement.
    if (const auto current = Current()) Resolved().Raise(*current);
}

Event<ILocalizationService&>& LocalizationServiceProvider::Resolved() {
    static auto* resolved = new Event<ILocalizationService&>;
    return *resolved;
}

}  // namespace framework
