#pragma once
#include <concepts>

#include "framework/lifetime/Event.h"
#include "framework/pools/IActivity.h"
#include "framework/pools/Pool.h"
#include "run/Activity.h"

namespace game {

namespace detail {

template <class TLink>
class EndingOf : public virtual TLink {
protected:
    void TellEnd() {}
};
template <>
class EndingOf<framework::IImplicitlyDisposableActivity>
    : public virtual framework::IImplicitlyDisposableActivity {
public:
    framework::Subscription OnDisposeEvent(framework::Action call) override {
        return _ended.Subscribe(std::move(call));
    }

protected:
    void TellEnd() {
        _ended.Raise();
        _ended.Clear();
    }

private:
    framework::Event<> _ended;
};

}  // namespace detail

// The activities of a level's system: plain records, each lent to whoever started it.
//
//     struct Turn {
//         engine::Handle<engine::SceneObject> object;
//         float speed = 0;
//         bool IsLost() const { return !object; }   // what it works on has gone
//         void OnEnd() { … }                        // optional; once, whatever ended it
//     };
//     Activities<Turn> turns;
//     Activity link = turns.Start({object, 90});
//     turns.Visit([&](Turn& turn) { … return turn.speed > 0; });   // false ends it; it may also answer
//     nothing
//
// What a callback ends during a visit isn't visited any more, what it starts is visited the next time.
template <class T, class TLink = framework::IActivity>
class Activities {
public:
    // Null once disposed.
    framework::Lent<TLink> Start(T value) {
        Record* record = _pool.GetFreeObject();
        if (!record) return nullptr;
        record->Dispose();  // of one that was lost unnoticed
        record->value = std::move(value);
        record->live = true;
        return framework::Lent<TLink>(record);
    }

    template <class F>
    void Visit(F&& each) {
        const auto& records = _pool.Objects();
        for (std::size_t i = 0; i < Used(); ++i) {
            if (records[i]->live && records[i]->value.IsLost()) records[i]->Dispose();
        }
        _pool.Visit([&](Record& record) {
            if (record.IsDisposed()) return;
            if constexpr (std::same_as<std::invoke_result_t<F&, T&>, bool>) {
                if (!each(record.value)) record.Dispose();
            } else {
                each(record.value);
            }
        });
    }

    // The first that `is` answers true for; null when there is none. Stays valid as long as it lasts.
    template <class F>
    T* Find(F&& is) {
        Record* found = FindRecord(is);
        return found ? &found->value : nullptr;
    }
    template <class F>
    framework::Lent<TLink> FindLink(F&& is) {
        Record* found = FindRecord(is);
        return found ? framework::Lent<TLink>(found) : nullptr;
    }

    // Those that last, after ended ones have been put aside.
    int Count() { return _pool.Condense(); }

    bool IsDisposed() const { return _pool.IsDisposed(); }
    void Dispose() { _pool.Dispose(); }

private:
    struct Record final : detail::EndingOf<TLink> {
        bool IsDisposed() const override { return !live || value.IsLost(); }
        void Dispose() override {
            if (!std::exchange(live, false)) return;
            T ended = std::exchange(value, T{});
            if constexpr (requires { ended.OnEnd(); }) ended.OnEnd();
            this->TellEnd();
        }
        T value;
        bool live = false;
    };

    std::size_t Used() const { return static_cast<std::size_t>(_pool.Count()); }

    template <class F>
    Record* FindRecord(F& is) {
        for (std::size_t i = 0; i < Used(); ++i) {
            Record& record = *_pool.Objects()[i];
            if (!record.IsDisposed() && is(record.value)) return &record;
        }
        return nullptr;
    }

    framework::Pool<Record> _pool;
};

// Base of the systems that have one kind of activity.
template <class T, class TLink = framework::IActivity>
class AActivitySystem : public virtual framework::IUpdatableSystem {
public:
    bool IsDisposed() const override { return _activities.IsDisposed(); }
    // Ends all activities.
    void Dispose() override { _activities.Dispose(); }

protected:
    Activities<T, TLink> _activities;
};

}  // namespace game
