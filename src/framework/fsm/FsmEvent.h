#pragma once
#include "framework/lifetime/Make.h"

namespace framework {

// Which machines of a nested chain an event is offered to.
enum class FsmEventPropagation {
    Exact,      // the one it is dispatched to
    Bubbling,   // that one, then its ancestors until one takes it
    Capturing,  // the outermost ancestor first, then inwards until one takes it
    All,        // every one
};

class IFsmEvent {
public:
    virtual ~IFsmEvent() = default;
    virtual FsmEventPropagation Propagation() const = 0;
    // Of several events taken in one frame, the highest priority wins.
    virtual int Priority() const = 0;
};

class IFsmEventDispatcher : public virtual IBaseDisposable {
public:
    // The enclosing machine, or null.
    virtual IFsmEventDispatcher* Parent() const = 0;

    // True when some machine's present state has a transition for the event. The state changes at the end of
    // the frame, not before.
    template <std::derived_from<IFsmEvent> E>
    bool Dispatch(E event) {
        return DispatchEvent(std::allocate_shared<E>(engine::RecycledMemory<E>(), std::move(event)));
    }
    virtual bool DispatchEvent(std::shared_ptr<const IFsmEvent> event) = 0;
};

// Base of event classes. What an event carries are its members:
//
//     struct OpenMenu : AFsmEvent<OpenMenu> {};
//     struct StartJourney : AFsmEvent<StartJourney> {
//         explicit StartJourney(std::string r) : raid(std::move(r)) {}
//         std::string raid;
//     };
template <class E>
class AFsmEvent : public IFsmEvent {
public:
    FsmEventPropagation Propagation() const override { return _propagation; }
    int Priority() const override { return _priority; }

    // A callback that dispatches such an event, for timers, promises and buttons:
    // `OpenMenu::DefaultDispatcher(fsm)`.
    template <class... Args>
    static Action DefaultDispatcher(IFsmEventDispatcher& fsm, Args... args) {
        return Bound(&fsm, [&fsm, event = E(std::move(args)...)] { fsm.Dispatch(event); });
    }

protected:
    explicit AFsmEvent(FsmEventPropagation propagation = FsmEventPropagation::Exact, int priority = 0)
        : _propagation(propagation), _priority(priority) {}

private:
    FsmEventPropagation _propagation;
    int _priority;
};

}  // namespace framework
