#pragma once
#include <vector>

#include "engine/core/Signal.h"
#include "engine/core/Vectors.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Widget.h"
#include "framework/lifetime/ADisposable.h"

namespace engine {
class ScrollView;
}

namespace game {

// Equal cells in a scroll, of which only as many are made as can be seen. It is as high as the whole list
// would be. The sample is the child "Template"; when that is a button, a tap on a cell is heard.
//
//     <area name="Items">
//         <LongListView cell="160 160" spacing="16 16"/>
//         <use part="gear-cell" name="Template" active="false"/>
//     </area>
class LongListView final : public engine::Widget {
public:
    engine::Handle<engine::SceneObject> Template;
    glm::vec2 Cell{0, 100};  // without a width they are as wide as the list, one below the other
    glm::vec2 Spacing{16};

    // Shows what stands at this place, from 0, in a cell that may have shown another one before.
    engine::Callback<void(int index, engine::SceneObject& cell)> Fill;
    engine::Signal<int> Tapped;

    int Count() const { return _count; }
    // All cells in sight are filled anew.
    void SetCount(int count);
    void Refresh() { SetCount(_count); }

    // This entry never leaves the sight: `cell`, a child of the list that shows the same, covers its own
    // cell, and stays at the nearest edge when that one is scrolled away.
    void Pin(int index, engine::Handle<engine::SceneObject> cell);

    // Null while it is out of sight.
    engine::Handle<engine::SceneObject> CellOf(int index) const;
    // In the world: the middle of its cell, or the edge of what is seen nearest to it.
    glm::vec3 PlaceOf(int index) const;

    float PreferredHeight(float width) const override;

private:
    struct Made {
        engine::Handle<engine::SceneObject> object;
        int index = -1;  // what it shows; -1: nothing
        engine::Connection tapped = {};
    };

    void OnCreated() override;
    void Arrange() override;
    int Columns(float width) const;
    glm::vec2 CellSize(float width) const;
    // Its top left corner, from that of the list, y down.
    glm::vec2 Corner(int index) const;
    // The part of the list that is seen, from its top, y down.
    glm::vec2 Seen() const;
    void Grow(std::size_t count);

    engine::Handle<engine::ScrollView> _scroll;
    int _count = 0;
    // An entry is shown by the cell at its own number modulo the number of cells.
    std::vector<Made> _cells;
    int _pinned = -1;
    engine::Handle<engine::SceneObject> _pin;
};
COMPONENT(LongListView, Template, Cell, Spacing)

// Shows entries in such a list. `fill` writes a cell whenever it comes into sight, so it subscribes to
// nothing: who changes an entry calls Refresh.
//
//     _items = Add(Make<LongList<ItemPtr, ItemCell>>(
//         view->Items, [](const ItemPtr& item, ItemCell& cell) { cell.Show(*item); }));
//     _items->Set(sorted);
template <class TEntry, class TCell>
class LongList final : public framework::ADisposable {
public:
    using Fill = framework::Callback<void(const TEntry&, TCell&)>;
    using Tap = framework::Callback<void(const TEntry&)>;

    LongList(engine::Handle<LongListView> view, Fill fill, Tap tap = nullptr)
        : _view(view), _fill(std::move(fill)) {
        view->Fill = [this](int index, engine::SceneObject& cell) {
            _fill(_entries.at(static_cast<std::size_t>(index)), *cell.GetComponent<TCell>());
        };
        Subscribe(view->Tapped, *this, [this, tap = std::move(tap)](int index) {
            const TEntry entry = _entries.at(static_cast<std::size_t>(index));
            if (tap) tap(entry);
        });
    }

    const std::vector<TEntry>& Entries() const { return _entries; }
    void Set(std::vector<TEntry> entries) {
        _entries = std::move(entries);
        _view->SetCount(static_cast<int>(_entries.size()));
    }
    void Refresh() { _view->Refresh(); }

    // -1 when it isn't there.
    int IndexOf(const TEntry& entry) const {
        const auto at = std::ranges::find(_entries, entry);
        return at == _entries.end() ? -1 : static_cast<int>(at - _entries.begin());
    }

private:
    void OnDispose() override {
        if (!_view) return;
        _view->SetCount(0);
        _view->Fill = nullptr;
    }

    engine::Handle<LongListView> _view;
    Fill _fill;
    std::vector<TEntry> _entries;
};

}  // namespace game
