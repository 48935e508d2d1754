#include "ui/adventure/SelectRaidWindow.h"

#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "framework/ui/ReactiveCollectionPresenter.h"
#include "meta/IMetaContext.h"
#include "meta/common/IMetaCommonController.h"
#include "profile/IMetaState.h"
#include "profile/chapters/IChaptersProgressionState.h"
#include "ui/adventure/ChapterTexts.h"

namespace game {

using configuration::GameDifficulty;

void SelectRaidWindow::OnOpen(engine::Handle<DialogSelectRaidUIView> view,
                              framework::IDisposeProvider& scope) {
    const auto& game = Context().GameCtx();
    std::vector<Chapter> chapters;
    std::int32_t last = 0;
    for (const auto& [name, chapter] : game.MetaContext().State().ChaptersProgression().Chapters()) {
        const auto number = ChapterNumber(game, chapter->Configuration().Index);
        if (number < 1) continue;
        chapters.push_back(chapter);
        last = std::max(last, number);
    }
    std::stable_sort(chapters.begin(), chapters.end(), [](const Chapter& a, const Chapter& b) {
        return a->Configuration().Index < b->Configuration().Index;
    });
    view->SoonRaidIndex->SetText(std::to_string(last + 1));
    scope.AddDisposable(
        framework::Make<framework::ReactiveCollectionPresenter<Chapter, RaidEntryUIView>>(
            chapters, [this](const Chapter& chapter, auto row) { return BindRaid(chapter, row); })
            ->Bind(view->Collection));

    std::vector<RaidEntryUIView*> rows;
    view->Collection->Owner().GetComponentsInChildren(rows);
    for (const auto* row : rows) {
        if (row->Selected->ActiveSelf()) view->Road->Show(row->Owner());
    }
}

std::shared_ptr<framework::IDisposable> SelectRaidWindow::BindRaid(const Chapter& chapter,
                                                                   engine::Handle<RaidEntryUIView> row) {
    const auto& game = Context().GameCtx();
    const auto& raid = chapter->Configuration();
    const auto scope = framework::Make<framework::CompositeDisposable>();
    row->Image->SetSprite(GetRaidImage(game.GameConfig().View().UI, raid.Image));
    row->Index->SetText(ChapterTitle(game, *chapter));
    chapter->Available().Subscribe(*scope, [row](bool open) {
        row->ButtonSelect->SetInteractable(open);
        row->Locked->SetActive(!open);
    });
    const auto show = [&scope](const framework::ReadOnlyProperty<bool>& value,
                               engine::Handle<engine::SceneObject> mark) {
        value.Subscribe(*scope, [mark](bool shown) { mark->SetActive(shown); });
    };
    show(chapter->Completed(), row->NormalCompleted);
    show(chapter->Available(GameDifficulty::Hard), row->Hard);
    show(chapter->Completed(GameDifficulty::Hard), row->HardCompleted);
    game.MetaContext().State().ChaptersProgression().SelectedChapter().Subscribe(
        *scope, [this, row, chapter = chapter.get()](const std::string&) {
            row->Selected->SetActive(SelectedChapter(Context().GameCtx()).get() == chapter);
        });
    Subscribe(row->ButtonSelect->Clicked, *scope, [this, name = raid.Name] {
        Context().GameCtx().MetaContext().Common().SelectRaid(name);
        Close();
    });
    return scope;
}

}  // namespace game
