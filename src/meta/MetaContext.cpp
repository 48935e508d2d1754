#include "meta/MetaContext.h"

#include <algorithm>

#include "configuration/GameConfiguration.h"
#include "configuration/application/PauseService.h"
#include "engine/services/Platform.h"
#include "meta/ProfileKeeper.h"
#include "meta/ReactiveTransforms.h"
#include "meta/StandInControllers.h"
#include "meta/StandInShopController.h"
#include "profile/MetaState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/quests/DailyQuestsState.h"
#include "services/IGameCtx.h"
#include "services/IRootCtx.h"
#include "services/IShopService.h"

namespace game {
namespace {

engine::Platform& Device() { return engine::Platform::Current(); }

std::string AnyMaterial(const configuration::LogicalConfiguration& rules) {
    std::vector<std::string> names;
    for (const auto& [name, row] : rules.Items.Materials) names.push_back(name);
    return Device().Random->Pick(names);
}

}  // namespace

MetaContext::MetaContext(IGameCtx& game, ICloudSaveService& cloudSave)
    : _game(game),
      _clock(*Device().Clock, Device().Calendar, Device().Memory),
      _away(game.RootCtx().PauseService().ApplicationPause()),
      _services(MakeServices()),
      _profile(Add(framework::Make<ProfileKeeper>(_services, cloudSave))),
      _common(std::make_unique<StandInCommonController>(_profile->State())),
      _dailyQuests(std::make_unique<StandInDailyQuestsController>(_profile->State())),
      _analytics(std::make_unique<StandInAnalyticsController>(_profile->State())),
      _transforms(std::make_unique<ReactiveTransforms>(State(), _services.Rules.Constants)) {
    _away.SubscribeChanges(*this, [this](bool away) {
        if (away) _profile->Save();
    });
}

MetaContext::~MetaContext() = default;

// While everything is still there: what was bought is confirmed when it is saved.
void MetaContext::Dispose() {
    if (!IsDisposed() && !_away.Get()) _profile->Save();
    ADisposable::Dispose();
}

// What belongs to controllers that don't exist yet does nothing.
ProfileServices MetaContext::MakeServices() {
    const auto& rules = _game.GameConfig().Logic();
    return {
        .Rules = rules,
        .Device = *Device().Clock,
        .Calendar = Device().Calendar,
        .Random = *Device().Random,
        .Memory = Device().Memory,
        .Time = _clock.Time(),
        .Today = _clock.Today(),
        .AdsAvailable = _game.AdsAvailable(),
        .Loaded = framework::Pending<>(),
        .Save = {},
        .CountQuestAction = [this](auto action,
                                   auto count) { _profile->State().DailyQuests->AddToParam(action, count); },
        .GenerateMaterial = [&rules] { return AnyMaterial(rules); },
        .MigrateToTalentsV2 = [this](auto levels) { PayForTalents(levels); },
        .GenerateItem = [](auto&) { return std::nullopt; },
        .GetAward = [](auto&) { return SoftCurrencyAward(); },
        .TakeQuestReward = [](auto&) {},
        .GetCondition = [](auto&) { return framework::ReactiveProperty<bool>(); },
        .GetCurrentCohortInApp =
            [this](auto& product) { return _game.ShopService().GetCurrentCohortInApp(product); },
        .GetRequired = [](auto&, auto&) { return 0; },
        .GetHave = [](auto&, auto&) { return framework::ReactiveProperty<int32_t>(); },
    };
}

void MetaContext::PayForTalents(int32_t levels) {
    constexpr int32_t coinsPerLevel = 300;
    const int32_t paid = std::clamp(levels, 0, INT32_MAX / coinsPerLevel) * coinsPerLevel;
    _profile->State().Currency->AddSoft(paid);
}

IMetaState& MetaContext::State() const { return _profile->State().View(); }

framework::Promise<std::string> MetaContext::Load() {
    _profile->Load();
    return _profile->Loaded().Then([self = framework::Self(this)](auto&) {
        self->Add(framework::Make<StandInShopController>(self->_game.ShopService(), *self->_profile));
        return self->_profile->State().UserId();
    });
}

framework::Promise<bool> MetaContext::Save() { return framework::Promise<bool>::Resolved(_profile->Save()); }

void MetaContext::StoreAwardsAfterCore(const Awards& awards) {
    if (!awards.empty()) _awardsAfterCore = awards;
}

}  // namespace game
