#pragma once
#include <vector>

#include "framework/lifetime/Lent.h"
#include "framework/lifetime/Make.h"

namespace framework {

// Reuses the small objects of a system that runs many short activities at once. An object is free while it
// reports IsDisposed. The usual system:
//
//     Lent<IActivity> Start(…) {
//         auto* act = _pool->GetFreeObject();          // null once the pool is disposed
//         if (!act) return nullptr;
//         act->Reset(…);
//         return Lent<IActivity>(act);
//     }
//     void OnUpdate(float deltaTime) override {
//         _pool->Visit([&](Act& act) { act.Update(deltaTime); });
//     }
template <class T>
class PoolEx : public virtual IBaseDisposable {
public:
    // With a period of n > 0, every n-th hand-out condenses first.
    PoolEx(Callback<std::shared_ptr<T>()> newItem, int reserveCount = 0, int autoCondenseEachItem = 0)
        : _newItem(std::move(newItem)), _period(autoCondenseEachItem), _untilCondense(autoCondenseEachItem) {
        _objects.reserve(static_cast<std::size_t>(reserveCount));
    }

    // The first Count() are in use, or were when the pool was last condensed; the rest is free.
    const std::vector<std::shared_ptr<T>>& Objects() const { return _objects; }
    int Count() const { return static_cast<int>(_count); }

    // An object to arm at once: until then it still counts as free.
    T* GetFreeObject() {
        if (_period > 0 && --_untilCondense == 0) {
            Condense();
            _untilCondense = _period;
        }
        if (_disposed) return nullptr;
        if (_count == _objects.size()) _objects.push_back(_newItem());
        T* object = _objects[_count++].get();
        ++object->_lease;
        return object;
    }

    // Moves the free objects behind those in use, whose number it returns. Their order changes.
    int Condense() {
        std::size_t live = 0, end = _count;
        while (true) {
            while (live < end && !_objects[live]->IsDisposed()) ++live;
            while (live < end && _objects[end - 1]->IsDisposed()) --end;
            if (live == end) break;
            std::swap(_objects[live++], _objects[--end]);
        }
        _count = live;
        return Count();
    }

    // Condenses, then calls each(object) for those in use. Objects may start, end and dispose the pool
    // meanwhile; what starts now is visited the next time.
    template <class F>
    void Visit(F&& each) {
        const auto count = static_cast<std::size_t>(Condense());
        for (std::size_t i = 0; i < count && i < _objects.size(); ++i) each(*_objects[i]);
    }

    bool IsDisposed() const override { return _disposed; }
    void Dispose() override {
        if (std::exchange(_disposed, true)) return;
        _count = 0;
        for (auto& object : std::exchange(_objects, {})) object->Dispose();
    }

private:
    std::vector<std::shared_ptr<T>> _objects;
    std::size_t _count = 0;
    Callback<std::shared_ptr<T>()> _newItem;
    int _period, _untilCondense;
    bool _disposed = false;
};

// A pool of objects that need no arguments.
template <class T>
class Pool : public PoolEx<T> {
public:
    explicit Pool(int reserveCount = 0, int autoCondenseEachItem = 0)
        : PoolEx<T>([] { return Make<T>(); }, reserveCount, autoCondenseEachItem) {}
};

}  // namespace framework
