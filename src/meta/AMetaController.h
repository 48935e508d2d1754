#pragma once
#include "meta/ProfileDoor.h"
#include "meta/Result.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

class MetaContext;
class MetaState;
class WrapperAnalyticsService;

// What the controllers of all features have in common. The meta context owns them.
class AMetaController {
public:
    AMetaController(const AMetaController&) = delete;
    AMetaController& operator=(const AMetaController&) = delete;

protected:
    explicit AMetaController(MetaContext& meta);
    ~AMetaController() = default;

    // An operation: see ProfileDoor.
    template <class F>
    auto Do(F operation) {
        return _door.Do(std::move(operation));
    }
    template <class F>
    auto DoUnsaved(F operation) {
        return _door.DoUnsaved(std::move(operation));
    }
    // Once the operation is saved.
    void Tell(framework::Callback<void(WrapperAnalyticsService&)> event);

    // Carries on when the film has been watched; the operation then checks once more what may have changed
    // meanwhile. Refused as AdNotWatched otherwise. What a film brings that gave no answer in time has
    // arrived: see IMetaContext.
    template <class F>
    auto AfterAd(const char* placement, F operation) -> framework::Promise<std::invoke_result_t<F&>> {
        using R = std::invoke_result_t<F&>;
        const framework::Pending<bool> watched;
        const auto answer = watched.Then([this, operation](bool isWatched) mutable -> R {
            if (!isWatched) return Refusal::AdNotWatched;
            return Do(operation);
        });
        ShowAd(placement, [this, operation, watched](bool isWatched) mutable {
            if (watched.Resolve(isWatched) || !isWatched) return;
            const R late = Do(operation);
            if constexpr (std::is_same_v<R, Result<Awards>>) {
                if (late) Arrive(*late);
            }
        });
        return answer;
    }
    // Never answered once the game is over.
    void ShowAd(const char* placement, framework::Callback<void(bool watched)> done);

    template <class T>
    static framework::Promise<Result<T>> Now(Result<T> result) {
        return framework::Promise<Result<T>>::Resolved(std::move(result));
    }
    static Later<> Now(Refusal why) { return Now(Result<>(why)); }

    MetaContext& Meta;
    MetaState& Profile;
    const configuration::LogicalConfiguration& Rules;

private:
    void Arrive(const Awards& late);

    ProfileDoor& _door;
};

}  // namespace game
