/*
 * Turns a key into the label's text, again whenever the language or the whole service changes. The
 * key comes from the layout through OnCreated or from code through Show; both lead to
 * FollowLanguage for the subscriptions and to UpdateLocalization for the text.
 */
#include "framework/ui/LocalizedText.h"

#include <vector>

#include "engine/core/GameError.h"
#include "engine/ui/Label.h"
#include "framework/services/LocalizationServiceProvider.h"

namespace framework {

// Only stores the filling; the label shows it at the next update. Empty pieces are skipped, so
// "5;;7" puts 5 into {0} and 7 into {1}.
void LocalizedText::SetArgs(std::string_view args) {
    std::vector<std::string> pieces;
    while (!args.empty()) {
        const auto end = std::min(args.find(';'), args.size());
        if (end > 0) pieces.emplace_back(args.substr(0, end));
        // The last piece has no ";" behind it; the limit keeps the cut within the text.
        args.remove_prefix(std::min(end + 1, args.size()));
    }
    _fill = [pieces](const std::string& text) {
        return engine::FormatAll(text, std::vector<engine::FormatArgument>(pieces.begin(), pieces.end()));
    };
}

void LocalizedText::OnCreated() {
    const auto* label = Owner().GetComponent<engine::Label>();
    if (!label || !label->Text().starts_with('@')) return;
    _key = label->Text().substr(1);
    FollowLanguage();
    // Without a service the label keeps its "@" text until one is injected.
    if (LocalizationServiceProvider::Value()) UpdateLocalization();
}

void LocalizedText::FollowLanguage() {
    _resolved = LocalizationServiceProvider::Resolved().Subscribe([this](auto& next) {
        Follow(next);
        UpdateLocalization();
    });
    if (const auto service = LocalizationServiceProvider::Value()) Follow(*service);
}

void LocalizedText::Follow(ILocalizationService& service) {
    // Takes the place of the subscription to the former service, so the label follows the current
    // one.
    _languageChanged = service.LanguageChanged.Subscribe([this] { UpdateLocalization(); });
}

void LocalizedText::Show(std::string_view key, Fill fill) {
    _key = key;
    // A null filling also drops the arguments that the layout gave.
    _fill = std::move(fill);
    // A label without an "@" isn't subscribed in OnCreated, so its first Show does it; later calls
    // must not subscribe again.
    if (!_resolved) FollowLanguage();
    UpdateLocalization();
}

void LocalizedText::UpdateLocalization() {
    auto* label = Owner().GetComponent<engine::Label>();
    if (!label) return;
    if (_key.empty()) return label->SetText("");
    const auto service = LocalizationServiceProvider::Value();
    if (!service) return label->SetText(_key);
    // Both the lookup and the filling can end here; the key then stands in for the text.
    try {
        std::string text = service->Localize(_key);
        if (_fill) text = _fill(text);
        label->SetText(text);
    } catch (const engine::GameError&) {
        label->SetText(_key);  // a malformed text must not take the whole screen down
    }
}

}  // namespace framework
