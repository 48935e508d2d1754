#include "meta/StandInMetaContext.h"

#include "app/IShopService.h"
#include "configuration/GameConfiguration.h"
#include "engine/core/Text.h"
#include "engine/services/Platform.h"
#include "profile/currency/CurrencyState.h"

namespace game {
namespace {

engine::Platform& Device() {
    return engine::Platform::Current();
}

}  // namespace

StandInMetaContext::StandInMetaContext(IGameCtx& game, ICloudSaveService&)
    : _game(game),
      _clock(*Device().Clock, Device().Calendar, Device().Memory),
      _services{.Rules = game.GameConfig().Logic(),
                .Device = *Device().Clock,
                .Calendar = Device().Calendar,
                .Random = *Device().Random,
                .Memory = Device().Memory,
                .Time = _clock.Time(),
                .Today = _clock.Today(),
                .AdsAvailable = game.AdsAvailable(),
                .Loaded = _loaded,
                .Save = [this] { Save(); },
                .CountQuestAction = [](auto, auto) {},
                .GenerateMaterial = [this] { return _services.Rules.Items.Materials.begin()->first; },
                .MigrateToTalentsV2 = [](auto) {},
                .GenerateItem = [](auto&) { return std::nullopt; },
                .GetAward = [](auto&) { return SoftCurrencyAward(); },
                .TakeQuestReward = [](auto&) {},
                .GetCondition = [](auto&) { return framework::ReactiveProperty<bool>(); },
                .GetCurrentCohortInApp =
                    [this](auto& product) { return _game.ShopService().GetCurrentCohortInApp(product); },
                .GetRequired = [](auto&, auto&) { return 0; },
                .GetHave = [](auto&, auto&) { return framework::ReactiveProperty<int32_t>(); }},
      _defaults(_services.Rules, _services.Device, _services.Random),
      _state(Add(framework::Make<MetaState>(_services, _defaults.Load()))) {}

framework::Promise<std::string> StandInMetaContext::Load() {
    _state->Restore(_snapshots.Load());
    const auto& purchases = _game.ShopService().PendingPurchases();
    purchases.Follow(*this, [this](const framework::CollectionChange<PendingPurchase>& change) {
        if (change.kind == framework::ChangeKind::Add) Grant(change.value);
    });
    Save();
    _loaded.Resolve();
    return framework::Promise<std::string>::Resolved(_state->UserId());
}

framework::Promise<bool> StandInMetaContext::Save() {
    const bool saved = _snapshots.Save(_state->Store());
    // Only now may the store forget what the player has paid for.
    if (saved) {
        for (const auto& confirm : std::exchange(_granted, {})) confirm();
    }
    return framework::Promise<bool>::Resolved(saved);
}

// Only packs of gems are known here; other purchases wait for those who know them.
void StandInMetaContext::Grant(const PendingPurchase& purchase) {
    for (const auto& pack : _services.Rules.Shop.Hard) {
        if (!engine::SameIgnoringCase(engine::Trim(pack.ProductId), purchase.ProductId)) continue;
        _state->Currency->AddHard(pack.Value);
        _granted.push_back(purchase.Confirm);
        Save();
        return;
    }
}

}  // namespace game
