#include <algorithm>

#include "engine/ui/ScrollView.h"
#include "meta/ReactiveTransforms.h"
#include "meta/achievements/AchievementsController.h"
#include "meta/common/MetaCommonController.h"
#include "profile/achievements/AchievementState.h"
#include "profile/achievements/AchievementsState.h"
#include "services/IRootCtx.h"
#include "ui/screen/MenuWindows.h"
#include "ui/screen/QuestsWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct AchievementRowView final : View {
    Text Title, Progress;
    Picture Bar;
    Handle<AwardEntryUIView> Award;
    Button Take;
    Widget Done;
};
COMPONENT(AchievementRowView, Title, Progress, Bar, Award, Take, Done)

struct AchievementsView final : View {
    Handle<engine::ScrollView> Scroll;
    List Achievements;
    Button Daily;
    Handle<NotifyCounter> DailyNews;
};
COMPONENT(AchievementsView, Scroll, Achievements, Daily, DailyNews)

class AchievementsContext final : public MainWindow<AchievementsView> {
public:
    AchievementsContext(IMainScreenCtx& main, bool animate) : MainWindow(main, "views/quests/achievements") {
        if (!animate) OpenWithoutAnimation();
    }

private:
    using Achievement = std::shared_ptr<AchievementState>;

    void OnOpen(Handle<AchievementsView> view, Scope& scope) override {
        _view = view;
        Game().RootCtx().MenuMemory.ShowAchievements = true;
        Show::News(scope, Meta().Transforms().NotifyDailyQuests(), view->DailyNews);
        Subscribe(view->Daily->Clicked, scope, [this] {
            DailyQuestsWindow(Main(), false)->Open(Main());
            Close();
        });
        // Also what is reached while one looks, such as by a late purchase.
        for (const auto& achievement : Profile().Achievements().Achievements()) {
            achievement->CanBeTaken().SubscribeChanges(scope, [this](bool) { ShowAchievements(); });
        }
        ShowAchievements();
        view->Scroll->SetNormalisedPosition({0, 1});  // what can be taken comes first
    }

    // The tapped row may be among those that are built anew.
    void ShowAchievements() {
        _ofRows->Dispose();
        auto shown = Profile().Achievements().Achievements();
        std::ranges::stable_sort(shown, {},
                                 [](const Achievement& achievement) { return Place(*achievement); });
        Show::List<AchievementRowView>(*_ofRows, shown, _view->Achievements,
                                       [this](const Achievement& achievement, auto row, auto& ofRow) {
                                           Bind(achievement, *row, ofRow);
                                       });
    }

    // What can be taken first, then what is nearly done; what is completed last.
    static std::int64_t Place(const AchievementState& achievement) {
        std::int64_t place = achievement.Configuration().Ordering +
                             static_cast<std::int64_t>(1000 * (1 - PartOf(achievement)));
        if (!achievement.CanBeTaken().Get()) place += 100'000;
        if (achievement.Completed().Get()) place += 100'000'000;
        return place;
    }
    static float PartOf(const AchievementState& achievement) {
        const std::int32_t required = achievement.Required().Get();
        return required < 1 ? 1 : static_cast<float>(achievement.Have().Get()) / static_cast<float>(required);
    }

    void Bind(const Achievement& achievement, const AchievementRowView& row, Scope& scope) {
        const std::int32_t required = achievement->Required().Get();
        const bool isCompleted = achievement->Completed().Get();
        const auto* step = achievement->CurrentStep().Get();
        framework::Localize(*row.Title, achievement->DescriptionKey(),
                            achievement->Configuration().Parameter.Value, step ? step->Parameter.Value : "");
        row.Progress->SetText(std::to_string(std::min(achievement->Have().Get(), required)) + "/" +
                              std::to_string(required));
        row.Bar->SetFillAmount(std::min(PartOf(*achievement), 1.0f));
        if (step) Show::Award(scope, Game(), Meta().Common().GetAward(step->Award), row.Award, &Main());
        row.Take->Owner().SetActive(!isCompleted);
        row.Take->SetInteractable(achievement->CanBeTaken().Get());
        row.Done->SetActive(isCompleted);
        Subscribe(row.Take->Clicked, scope, [this, achievement] {
            const auto taken = Meta().Achievements().TakeStep(*achievement);
            ShowAchievements();
            ShowReceived(Main(), taken);
        });
    }

    Handle<AchievementsView> _view;
    framework::Ref<framework::CompositeDisposable> _ofRows = Add(Make<framework::CompositeDisposable>());
};

}  // namespace

Window<> AchievementsWindow(IMainScreenCtx& main, bool animate) {
    return Make<AchievementsContext>(main, animate);
}

const NamedWindow Achievements("achievements", [](auto& main) { return AchievementsWindow(main, true); });

}  // namespace game
