/*
 * Lists the supported languages, marks the current one and closes with what UpdateLanguage returns
 * for the row that is tapped.
 */
#include "ui/shell/dialogs/DialogLanguage.h"

#include "configuration/application/GameSettings.h"
#include "configuration/constants/Localization.h"
#include "ui/shell/parts/Show.h"

namespace game {

void DialogLanguage::OnOpen(engine::Handle<DialogLanguageUIView> view, framework::IDisposeProvider& scope) {
    const auto& all = configuration::Constants::Localization::SupportedLanguages;
    const auto bindRow = [this](const auto& language, auto row, auto& ofRow) {
        row->Owner().SetName(language.Name);  // scripts tap it
        row->Label->SetText(language.Name);
        row->Current->SetActive(language.Key == configuration::GameSettings::Current().Language().Get());
        // The key is captured by value, since the row's language is only a reference during
        // binding. The scope is the row's own, so the subscription belongs to that row.
        Subscribe(row->Button->Clicked, ofRow, [this, key = language.Key] {
            Close(configuration::GameSettings::Current().UpdateLanguage(key));
        });
    };
    Show::List<LanguageEntryUIView>(scope, std::vector(all.begin(), all.end()), view->Languages, bindRow);
}

}  // namespace game
