#include "profile/MetaState.h"

#include "engine/core/IClock.h"
#include "engine/core/Log.h"
#include "profile/IMetaState.h"
#include "profile/currency/CurrencyState.h"

namespace game {
namespace {

class ReadOnlyView final : public IMetaState {
public:
    explicit ReadOnlyView(const MetaState& state) : _state(state) {}

    ICurrencyState& Currency() const override { return *_state.Currency; }

private:
    const MetaState& _state;
};

}  // namespace

MetaState::MetaState(const ProfileServices& services, MetaSnapshot defaults)
    : Currency(Add(framework::Make<CurrencyState>())),
      _services(services),
      _defaults(std::move(defaults)),
      _view(std::make_shared<ReadOnlyView>(*this)) {}

MetaSnapshot MetaState::Store() const {
    MetaSnapshot snapshot;
    snapshot.UserId = _userId;
    snapshot.SnapshotTime = _services.Device.UnixTime();
    snapshot.Currency = Currency->Store();
    return snapshot;
}

void MetaState::Restore(const MetaSnapshot& snapshot) {
    _userId = snapshot.UserId;
    try {
        // Parts rely on those before them.
        RestorePart(*Currency, snapshot, &MetaSnapshot::Currency);
    } catch (const std::exception& error) {
        engine::Log::Error(std::string("Exception while restoring snapshot: ") + error.what());
        throw;
    }
}

template <class TSnapshot>
void MetaState::RestorePart(IPersistentState<TSnapshot>& part, const MetaSnapshot& snapshot,
                            std::optional<TSnapshot> MetaSnapshot::*member) {
    const auto in = [member](const MetaSnapshot& from) { return from.*member ? &*(from.*member) : nullptr; };
    try {
        part.Restore(in(snapshot));
    } catch (const std::exception& error) {
        const std::string name(engine::TypeOf<TSnapshot>().name);
        engine::Log::Error("Exception while updating " + name + " part: " + error.what());
        part.Restore(in(_defaults));
    }
}

}  // namespace game
