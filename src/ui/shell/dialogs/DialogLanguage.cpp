#include "ui/shell/dialogs/DialogLanguage.h"

#include "configuration/application/GameSettings.h"
#include "configuration/constants/Localization.h"
#include "framework/ui/ReactiveCollectionPresenter.h"

namespace game {

void DialogLanguage::OnOpen(engine::Handle<DialogLanguageUIView> view, framework::IDisposeProvider& scope) {
    using configuration::Constants::Localization::SupportedLanguage;
    const auto& all = configuration::Constants::Localization::SupportedLanguages;
    std::vector<const SupportedLanguage*> languages;
    for (auto& language : all) languages.push_back(&language);

    using List = framework::ReactiveCollectionPresenter<const SupportedLanguage*, LanguageEntryUIView>;
    const auto bindRow = [this](const SupportedLanguage* language, engine::Handle<LanguageEntryUIView> row) {
        row->Owner().SetName(language->Name);  // scripts tap it
        row->Label->SetText(language->Name);
        row->Current->SetActive(language->Key == configuration::GameSettings::Current().Language().Get());
        return framework::Subscribe(row->Button->Clicked, [this, language] {
            Close(configuration::GameSettings::Current().UpdateLanguage(language->Key));
        });
    };
    scope.AddDisposable(framework::Make<List>(std::move(languages), bindRow)->Bind(view->Languages));
}

}  // namespace game
