#include "Books.h"

#include "Session.h"
#include "engine/ui/Inspection.h"
#include "meta/MetaContext.h"
#include "profile/IMetaState.h"
#include "profile/MetaState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/progress/JourneysState.h"
#include "profile/quests/DailyQuestsState.h"

namespace {

std::string SeasonOf(const game::IMetaState& profile) {
    const auto* season = profile.BattlePass().CurrentBattlePass().Get();
    return season ? season->Name : "";
}

}  // namespace

void Books::Open(bool isOwed) {
    const Counts owned = Owned();
    const bool isSameSeason = SeasonOf(_session.Context()->MetaContext().State()) == _season;
    if (_saved && !isOwed && !_lootWaits && isSameSeason && owned != *_saved)
        throw engine::GameError("a new start changed the profile:" + ToText(Difference(owned, *_saved)));
    _disk.emplace([] {},
                  [this](const std::filesystem::path& file) {
                      const auto game = _session.Context();
                      if (file.filename() != "snapshot.json" || !game) return;
                      const auto& meta = dynamic_cast<game::MetaContext&>(game->MetaContext());
                      _saved = OwnedBy(meta.State());
                      _season = SeasonOf(meta.State());
                      const auto& journeys = *meta.Profile().Journeys;
                      _lootWaits = journeys.Untaken().has_value() || journeys.IsLevelRewardDue() ||
                                   meta.State().DailyQuests().RewardsCanBeTaken().Count() > 0;
                  });
}

Counts Books::Owned() const { return OwnedBy(_session.Context()->MetaContext().State()); }

void Books::Close(const Counts& owned) {
    _disk.reset();
    if (_saved != owned) throw engine::GameError("the last save lacks something");
}

void Books::CompareWithShown() const {
    const auto& currency = _session.Context()->MetaContext().State().Currency();
    const auto compare = [](const char* name, int has) {
        const std::string shown = engine::ShownText(engine::FindShown(name));
        if (shown != std::to_string(has))
            throw engine::GameError(std::string(name) + " shows " + shown + " in place of " +
                                    std::to_string(has));
    };
    compare("CoinsText", currency.Soft().Get());
    compare("GemsText", currency.Hard().Get());
}
