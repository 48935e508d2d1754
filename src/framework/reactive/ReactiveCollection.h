#pragma once
#include <algorithm>
#include <cstdint>
#include <deque>
#include <vector>

#include "framework/lifetime/Event.h"
#include "framework/lifetime/Latch.h"

namespace framework {

enum class ChangeKind { Add, Remove, Move, Replace, Reset };

template <class T>
struct CollectionChange {
    ChangeKind kind = ChangeKind::Reset;
    std::size_t index = 0;      // where the element is now, or was when removed
    std::size_t fromIndex = 0;  // Move: where it was
    T value{};                  // the element that was added, removed, moved or put in place of `old`
    T old{};
};

// A list that tells its changes, as others see it. Copies are views of the same list and keep it alive.
template <class T>
class ReadOnlyCollection {
public:
    using Change = CollectionChange<T>;

    const std::vector<T>& Items() const { return _core->items; }
    std::size_t Count() const { return _core->items.size(); }
    const T& operator[](std::size_t index) const { return _core->items.at(index); }
    auto begin() const { return _core->items.cbegin(); }
    auto end() const { return _core->items.cend(); }
    bool Contains(const T& value) const { return std::ranges::find(Items(), value) != Items().end(); }

    // Changes from now on, each told to every subscriber before the next. A subscriber that has read Items()
    // never hears of a change that it saw there.
    [[nodiscard]] Subscription Subscribe(Callback<void(const Change&)> call) const {
        return Listen(std::move(call));
    }
    void Subscribe(IDisposeProvider& owner, Callback<void(const Change&)> call) const {
        owner.AddDisposable(Listen(std::move(call)));
    }
    // First the present content as Add changes, then everything later, in order even if the subscriber
    // changes the list meanwhile.
    void Follow(IDisposeProvider& owner, Callback<void(const Change&)> call) const {
        auto core = _core;
        auto slot = Listen(std::move(call));
        std::weak_ptr owned = slot;
        owner.AddDisposable(std::move(slot));
        const auto now = core->items;
        const bool outer = std::exchange(core->telling, true);
        for (std::size_t i = 0; i < now.size(); ++i) {
            auto held = owned.lock();
            if (!held || !held->call) break;
            Call(*held, {ChangeKind::Add, i, 0, now[i], {}});
        }
        core->telling = outer;
        if (!outer) core->TellWaiting();
    }

protected:
    struct Core {
        void Tell(Change change) {
            waiting.emplace_back(++told, std::move(change));
            if (!telling) TellWaiting();
        }
        void TellWaiting() {
            Latch latch(telling);
            while (!waiting.empty()) {
                const auto [number, change] = std::move(waiting.front());
                waiting.pop_front();
                engine::Listeners::Walk walk(subscribers);
                while (const auto slot = walk.Next()) {
                    if (static_cast<EventSlot&>(*slot).heard < number) Call(*slot, change);
                }
            }
        }

        std::vector<T> items;
        engine::Listeners subscribers;
        std::deque<std::pair<std::uint64_t, Change>> waiting;
        std::uint64_t told = 0;
        bool telling = false;
    };

    std::shared_ptr<Core> _core = std::make_shared<Core>();

private:
    std::shared_ptr<EventSlot> Listen(Callback<void(const Change&)> call) const {
        // What still waits to be told is in the content already.
        return framework::Listen(_core->subscribers, std::move(call), _core, _core->told);
    }
    static void Call(engine::Slot& slot, const Change& change) {
        engine::Guard("reactive collection", [&] { Callback<void(const Change&)>::Call(slot.call, change); });
    }
};

// A list that tells its changes, as its owner holds it. The content changes at once; changes made during a
// delivery are told after it, in order. An index outside the list throws std::out_of_range.
template <class T>
class ReactiveCollection : public ReadOnlyCollection<T> {
public:
    ReactiveCollection() = default;
    explicit ReactiveCollection(std::vector<T> items) { this->_core->items = std::move(items); }

    void Add(T value) { Insert(this->Count(), std::move(value)); }
    void Insert(std::size_t index, T value) {
        auto& items = this->_core->items;
        if (index > items.size()) throw std::out_of_range("ReactiveCollection::Insert");
        items.insert(items.begin() + static_cast<std::ptrdiff_t>(index), value);
        Tell({ChangeKind::Add, index, 0, std::move(value), {}});
    }
    void RemoveAt(std::size_t index) {
        auto& items = this->_core->items;
        T value = items.at(index);
        items.erase(items.begin() + static_cast<std::ptrdiff_t>(index));
        Tell({ChangeKind::Remove, index, 0, std::move(value), {}});
    }
    // The first equal element. False when there is none.
    bool Remove(const T& value) {
        const auto at = std::ranges::find(this->Items(), value);
        if (at == this->Items().end()) return false;
        RemoveAt(static_cast<std::size_t>(at - this->Items().begin()));
        return true;
    }
    void Move(std::size_t from, std::size_t to) {
        auto& items = this->_core->items;
        T value = items.at(from);
        if (to >= items.size()) throw std::out_of_range("ReactiveCollection::Move");
        items.erase(items.begin() + static_cast<std::ptrdiff_t>(from));
        items.insert(items.begin() + static_cast<std::ptrdiff_t>(to), value);
        Tell({ChangeKind::Move, to, from, std::move(value), {}});
    }
    void Replace(std::size_t index, T value) {
        T old = std::exchange(this->_core->items.at(index), value);
        Tell({ChangeKind::Replace, index, 0, std::move(value), std::move(old)});
    }
    void Clear() {
        this->_core->items.clear();
        Tell({});
    }

private:
    void Tell(CollectionChange<T> change) {
        auto core = this->_core;  // a subscriber may drop the last other reference
        core->Tell(std::move(change));
    }
};

}  // namespace framework
