/*
 * Declares the state machine of a fire trap, whose node factory sends the first Idle event, after
 * which the timers of the two states pass control to and fro.
 */
#pragma once
#include "combat/traps/FlamethrowerView.h"
#include "framework/fsm/AFsmNodeCtx.h"
#include "run/level/ILevelCtx.h"

namespace game {

// A trap that breathes fire from time to time, until the gates open.
class FlamethrowerContext final : public framework::AFsmNodeCtx {
public:
    FlamethrowerContext(ILevelCtx& level, engine::Handle<FlamethrowerView> view);

protected:
    framework::AFsmNodeFactory& FsmNodeFactory() override { return _nodeFactory; }

private:
    enum class StateId { Init, Idle, Attack };
    struct Idle : framework::AFsmEvent<Idle> {};
    struct Attack : framework::AFsmEvent<Attack> {};

    class FlamethrowerNodeFactory final : public framework::AFsmNodeFactory {
    public:
        explicit FlamethrowerNodeFactory(FlamethrowerContext& trap);

    protected:
        // Init is just the starting point; this event leads out of it, so a trap begins with a
        // wait and not with fire.
        void OnCreateFsmNode(framework::IFsmEventDispatcher& fsm) override { fsm.Dispatch(Idle()); }
    };

    std::shared_ptr<framework::IDisposable> OpenIdle(framework::IFsmEventDispatcher& fsm);
    std::shared_ptr<framework::IDisposable> OpenAttack(framework::IFsmEventDispatcher& fsm);
    void Warn();
    void Shoot();

    ILevelCtx& _level;
    engine::Handle<FlamethrowerView> _view;
    std::shared_ptr<const IDamageRangeSource> _damageRange;
    bool _levelCleared = false;
    // Declared last, so it is built after the members above and destroyed before them; its
    // transitions refer to this context.
    FlamethrowerNodeFactory _nodeFactory;
};

}  // namespace game
