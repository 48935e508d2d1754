#pragma once
#include "framework/fsm/AFsmNodeFactory.h"
#include "framework/nodes/ANodeScope.h"

namespace game {

class JourneyCtx;

// Makes the machine that plays a run's stages one after the other.
class JourneyNodeFactory final : public framework::AFsmNodeFactory {
public:
    enum class StateId { Init, Level, LevelDone, ResetToLevel };

    // `Layout`: which one to play; empty for any.
    struct LoadLevel : framework::AFsmEvent<LoadLevel> {
        explicit LoadLevel(std::int32_t levelIdx, std::string layout = {})
            : LevelIdx(levelIdx), Layout(std::move(layout)) {}
        std::int32_t LevelIdx;
        std::string Layout;
    };
    struct LevelDone : framework::AFsmEvent<LevelDone> {
        explicit LevelDone(std::int32_t levelIdx) : LevelIdx(levelIdx) {}
        std::int32_t LevelIdx;
    };
    // `Reset`: the whole run begins anew.
    struct ResetToLevel : framework::AFsmEvent<ResetToLevel> {
        ResetToLevel(std::int32_t levelIdx, bool reset, std::string layout)
            : LevelIdx(levelIdx), Reset(reset), Layout(std::move(layout)) {}
        std::int32_t LevelIdx;
        bool Reset;
        std::string Layout;
    };

    explicit JourneyNodeFactory(JourneyCtx& journey);

private:
    using Machine = framework::IFsmEventDispatcher;

    void OnCreateFsmNode(Machine& fsm) override { fsm.Dispatch(LoadLevel(0)); }
    framework::ANodeScope::Ptr LevelScope(Machine& fsm, const LoadLevel& event);

    JourneyCtx& _journey;
};

}  // namespace game
