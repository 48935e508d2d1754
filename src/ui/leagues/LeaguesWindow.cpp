#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "engine/ui/ScrollView.h"
#include "meta/common/MetaCommonController.h"
#include "meta/leagues/LeaderboardsController.h"
#include "profile/leagues/LeaderboardsState.h"
#include "services/analytics/WrapperAnalyticsService.h"
#include "ui/parts/LongList.h"
#include "ui/screen/LeaguesWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

using configuration::LeaderboardType;

constexpr Show::TimeTexts LeagueTime{"league-ends-in-days", "league-ends-in-hours"};

// One who takes part, the heading of a zone, or that there is nobody in it.
struct LeagueRowView final : View {
    Widget Entry, Mine, Heading, Nobody;
    Picture Cup, PointsIcon, LeagueIcon;
    Text Place, Name, Points, Zone, Limit;
    List Awards;

    std::shared_ptr<framework::CompositeDisposable> ShownAwards;
    const std::vector<std::string>* AwardsOfRules = nullptr;  // what these are made from
};
COMPONENT(LeagueRowView, Entry, Mine, Heading, Nobody, Cup, PointsIcon, LeagueIcon, Place, Name, Points, Zone,
          Limit, Awards)

struct LeagueTabView final : View {
    Button Choose;
    Widget Chosen, Lock, News;
};
COMPONENT(LeagueTabView, Choose, Chosen, Lock, News)

struct LeaguesView final : View {
    Handle<LeagueTabView> Raids, Tavern;
    Text League, Timer;
    Picture Badge;
    Handle<engine::ScrollView> Scroll;
    Handle<LongListView> Rows;
    Handle<LeagueRowView> Own;
};
COMPONENT(LeaguesView, Raids, Tavern, League, Timer, Badge, Scroll, Rows, Own)

// Both leagues: who goes up, who stays, who goes down, and where the player is among them.
class LeaguesContext final : public MainWindow<LeaguesView> {
public:
    explicit LeaguesContext(IMainScreenCtx& main) : MainWindow(main, "views/leagues/leagues") {}

private:
    using League = configuration::LeaderboardsTable::League;

    // A heading, or one who takes part, as he stood when the list was made.
    struct Row {
        const char* zone = "";
        const League* league = nullptr;
        std::string limit = {};
        const std::vector<std::string>* awards = nullptr;
        std::optional<LeagueParticipant> participant = {};
    };

    const LeagueState& StateOf(LeaderboardType type) const {
        const auto& all = Profile().Leaderboards();
        return type == LeaderboardType::Raids ? all.Raids() : all.Tavern();
    }
    const LeagueState& Chosen() const { return StateOf(_chosen.Get()); }

    void OnOpen(Handle<LeaguesView> view, Scope& scope) override {
        _view = view;
        const auto isOpen = [this](LeaderboardType type) {
            return StateOf(type).Status().Get() != LeagueStatus::Inactive;
        };
        if (!isOpen(LeaderboardType::Raids) && !isOpen(LeaderboardType::Tavern)) return Close();
        // The one that has ended first: it has called the player.
        const auto hasEnded = [this](LeaderboardType type) {
            return StateOf(type).Status().Get() == LeagueStatus::Completed;
        };
        const bool isTavern = !isOpen(LeaderboardType::Raids) ||
                              (hasEnded(LeaderboardType::Tavern) && !hasEnded(LeaderboardType::Raids));
        _chosen.Set(isTavern ? LeaderboardType::Tavern : LeaderboardType::Raids);
        Game().Analytics().TrackLeaderboardsOpened();
        view->Rows->Fill = [this](int index, engine::SceneObject& cell) {
            ShowRow(_rows.at(static_cast<std::size_t>(index)), *cell.GetComponent<LeagueRowView>());
        };
        BindTab(view->Raids, LeaderboardType::Raids, scope);
        BindTab(view->Tavern, LeaderboardType::Tavern, scope);
        _chosen.Subscribe(scope, [this](LeaderboardType) { ShowLeague(); });
    }

    void BindTab(Handle<LeagueTabView> tab, LeaderboardType type, Scope& scope) {
        StateOf(type).Status().Subscribe(scope, [tab](LeagueStatus status) {
            tab->Choose->SetInteractable(status != LeagueStatus::Inactive);
            tab->Lock->SetActive(status == LeagueStatus::Inactive);
            tab->News->SetActive(status == LeagueStatus::Completed);
        });
        // It ends while the player looks at it.
        StateOf(type).Status().SubscribeChanges(scope, [this, type](LeagueStatus status) {
            if (status == LeagueStatus::Completed && type == _chosen.Get()) ShowLeagueIn(0.5f);
        });
        _chosen.Subscribe(scope, [tab, type](LeaderboardType now) { tab->Chosen->SetActive(now == type); });
        Subscribe(tab->Choose->Clicked, scope, [this, type] { _chosen.Set(type); });
    }

    void ShowLeague() {
        _ofLeague->Dispose();
        const LeagueState& state = Chosen();
        const League& league = *state.Configuration();
        framework::Localize(*_view->League, league.NameKey);
        _view->Badge->SetSprite(GetLeagueSprite(Game().GameConfig().View().UI, league.Icon));
        Show::TimeLeft(*_ofLeague, state.EndsIn(), LeagueTime, _view->Timer);
        _rows = RowsOf(state);
        _view->Rows->SetCount(static_cast<int>(_rows.size()));
        _view->Scroll->SetNormalisedPosition({0, 1});
        for (std::size_t i = 0; i < _rows.size(); ++i) {
            if (!_rows[i].participant || !_rows[i].participant->IsPlayer()) continue;
            ShowRow(_rows[i], *_view->Own);
            _view->Rows->Pin(static_cast<int>(i), &_view->Own->Owner());
        }
        if (state.Status().Get() == LeagueStatus::Completed) Complete();
    }

    // Those who go up, stay and go down, each below its heading. At the ends there is nowhere to go.
    std::vector<Row> RowsOf(const LeagueState& state) const {
        const League& league = *state.Configuration();
        const League* next = Meta().Leaderboards().GetNextLeague(state);
        const League* previous = Meta().Leaderboards().GetPreviousLeague(state);
        std::vector<const LeagueParticipant*> all;
        for (const auto& participant : state.Participants()) all.push_back(&participant);
        std::ranges::stable_sort(all, {}, &LeagueParticipant::Place);
        const auto goesUp = [&](const LeagueParticipant& one) {
            return next && one.Score >= league.NextLeaguePoints;
        };
        const auto goesDown = [&](const LeagueParticipant& one) {
            return previous && one.Score < league.PreviousLeaguePoints && !goesUp(one);
        };
        std::vector<Row> rows;
        const auto add = [&](Row heading, auto belongs) {
            rows.push_back(std::move(heading));
            const std::size_t before = rows.size();
            for (const auto* one : all) {
                if (belongs(*one)) rows.push_back({.participant = *one});
            }
            if (rows.size() == before) rows.emplace_back();
        };
        Row top{"next-league-delimiter", next, std::to_string(league.NextLeaguePoints) + "+",
                &league.NextLeagueAwards};
        if (next) {
            add(std::move(top), goesUp);
        } else {
            // There is nowhere to go, but these points still bring their rewards.
            top.zone = "leagues-highest";
            top.league = &league;
            rows.push_back(std::move(top));
        }
        add({"current-league-delimiter", &league, "", &league.CurrentLeagueAwards},
            [&](auto& one) { return !goesUp(one) && !goesDown(one); });
        if (previous) {
            add({"previous-league-delimiter", previous, "<" + std::to_string(league.PreviousLeaguePoints)},
                goesDown);
        }
        return rows;
    }

    void ShowRow(const Row& row, LeagueRowView& view) {
        const auto& ui = Game().GameConfig().View().UI;
        view.Entry->SetActive(row.participant.has_value());
        view.Heading->SetActive(row.league != nullptr);
        view.Nobody->SetActive(!row.participant && !row.league);
        if (row.league) {
            framework::Localize(*view.Zone, row.zone);
            view.Limit->SetText(row.limit);
            view.LeagueIcon->SetSprite(GetLeagueSprite(ui, row.league->Icon));
            ShowAwards(row, view);
        }
        if (!row.participant) return;
        const LeagueParticipant& one = *row.participant;
        constexpr const char* Cups[] = {"cup-1", "cup-2", "cup-3"};
        const bool hasCup = one.Place >= 1 && one.Place <= 3;
        view.Cup->Owner().SetActive(hasCup);
        if (hasCup) view.Cup->SetSprite(Cups[one.Place - 1]);
        view.Place->SetText(hasCup ? "" : std::to_string(one.Place));
        if (one.IsPlayer()) {
            framework::Localize(*view.Name, "leagues-you");
        } else {
            framework::Localize(*view.Name, "leaderboard-participant", one.Name);
        }
        view.Mine->SetActive(one.IsPlayer());
        view.Points->SetText(std::to_string(one.Score));
        const bool isRoad = _chosen.Get() == LeaderboardType::Raids;
        view.PointsIcon->SetSprite((isRoad ? ui.LeaderboardScoreRaid : ui.LeaderboardScoreTavern).Get());
    }

    // A heading that scrolls back into sight still has them.
    void ShowAwards(const Row& row, LeagueRowView& view) {
        if (view.ShownAwards && view.AwardsOfRules == row.awards) return;
        view.AwardsOfRules = row.awards;
        const Awards awards = row.awards ? Meta().Common().GetAwards(*row.awards) : Awards();
        if (view.ShownAwards) view.ShownAwards->Dispose();
        view.ShownAwards = Make<framework::CompositeDisposable>();
        Show::Awards(*view.ShownAwards, Game(), awards, view.Awards);
    }

    // Takes the result, and shows the new run behind it.
    void Complete() {
        const auto type = _chosen.Get();
        const auto outcome = type == LeaderboardType::Raids ? Meta().Leaderboards().CompleteRaidsLeague()
                                                            : Meta().Leaderboards().CompleteTavernLeague();
        if (!outcome) return Main().Explain(outcome.Why());
        LeagueResultWindow(Main(), *outcome)->Open(*this);
        ShowLeagueIn(1.1f);
    }

    void ShowLeagueIn(float seconds) {
        Add(Game().StartRealtimeWaitAct([this] { ShowLeague(); }, seconds));
    }

    Handle<LeaguesView> _view;
    framework::ReactiveProperty<LeaderboardType> _chosen;
    std::vector<Row> _rows;
    framework::Ref<framework::CompositeDisposable> _ofLeague = Add(Make<framework::CompositeDisposable>());
};

}  // namespace

Window<> LeaguesWindow(IMainScreenCtx& main) { return Make<LeaguesContext>(main); }

const NamedWindow Leagues("leagues", LeaguesWindow);

}  // namespace game
