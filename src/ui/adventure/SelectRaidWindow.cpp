/*
 * Fills the list of chapters on opening and turns a click on one into the selected chapter. OnOpen
 * collects and sorts the chapters, has Show::List call BindRaid for each row, and then scrolls the
 * road to the selected row. A row's subscriptions live in the scope handed to BindRaid, so they
 * end with that scope.
 */
#include "ui/adventure/SelectRaidWindow.h"

#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "meta/IMetaContext.h"
#include "meta/common/IMetaCommonController.h"
#include "profile/IMetaState.h"
#include "profile/chapters/IChaptersProgressionState.h"
#include "ui/adventure/ChapterTexts.h"
#include "ui/shell/parts/Show.h"

namespace game {

using configuration::GameDifficulty;

void SelectRaidWindow::OnOpen(engine::Handle<DialogSelectRaidUIView> view,
                              framework::IDisposeProvider& scope) {
    const auto& game = Context().GameCtx();
    std::vector<Chapter> chapters;
    std::int32_t last = 0;
    for (const auto& [name, chapter] : game.MetaContext().State().ChaptersProgression().Chapters()) {
        const auto number = ChapterNumber(game, chapter->Configuration().Index);
        // Chapters numbered below 1 get no row and don't count towards the last number.
        if (number < 1) continue;
        chapters.push_back(chapter);
        last = std::max(last, number);
    }
    // The state's own order isn't relied on; chapters with equal indices keep the order they came
    // in.
    std::stable_sort(chapters.begin(), chapters.end(), [](const Chapter& a, const Chapter& b) {
        return a->Configuration().Index < b->Configuration().Index;
    });
    // With chapters up to 12 this reads 13; with none it reads 1.
    view->SoonRaidIndex->SetText(std::to_string(last + 1));
    Show::List<RaidEntryUIView>(
        scope, chapters, view->Collection,
        [this](const Chapter& chapter, auto row, auto& ofRow) { BindRaid(chapter, row, ofRow); });

    // Has to come after the rows are bound, since it finds the chosen one by the Selected object
    // that BindRaid's subscription switches.
    std::vector<RaidEntryUIView*> rows;
    view->Collection->Owner().GetComponentsInChildren(rows);
    for (const auto* row : rows) {
        if (row->Selected->ActiveSelf()) view->Road->Show(row->Owner());
    }
}

void SelectRaidWindow::BindRaid(const Chapter& chapter, engine::Handle<RaidEntryUIView> row,
                                framework::IDisposeProvider& scope) {
    const auto& game = Context().GameCtx();
    const auto& raid = chapter->Configuration();
    row->Image->SetSprite(GetRaidImage(game.GameConfig().View().UI, raid.Image));
    row->Index->SetText(ChapterTitle(game, *chapter));
    chapter->Available().Subscribe(scope, [row](bool open) {
        row->ButtonSelect->SetInteractable(open);
        row->Locked->SetActive(!open);
    });
    Show::Visible(scope, chapter->Completed(), row->NormalCompleted);
    Show::Visible(scope, chapter->Available(GameDifficulty::Hard), row->Hard);
    Show::Visible(scope, chapter->Completed(GameDifficulty::Hard), row->HardCompleted);
    // The published name is ignored: the selection is looked up again and compared by address, so
    // the raw pointer is never dereferenced.
    game.MetaContext().State().ChaptersProgression().SelectedChapter().Subscribe(
        scope, [this, row, chapter = chapter.get()](const std::string&) {
            row->Selected->SetActive(SelectedChapter(Context().GameCtx()).get() == chapter);
        });
    Subscribe(row->ButtonSelect->Clicked, scope, [this, name = raid.Name] {
        Context().GameCtx().MetaContext().Common().SelectRaid(name);
        Close();
    });
}

}  // namespace game
