/*
 * Makes, places and destroys the rows of a list. The list of handles decides what counts as a row,
 * so other objects in the same layout are never moved or destroyed by index or removal.
 */
#include "framework/ui/ReactiveCollectionLayoutUIView.h"

#include <algorithm>

#include "engine/scene/Template.h"

namespace framework {

using engine::Handle;
using engine::SceneObject;

void ReactiveCollectionLayoutUIView::OnCreated() {
    if (!LayoutGroup) LayoutGroup = &Owner();
    // Counted once, before there are rows, and the sample counts too if it stands there. With two
    // children, row 0 goes to place 2.
    if (KeepExistingElementsOffset) _offset = static_cast<int>(LayoutGroup->Children().size());
}

Handle<SceneObject> ReactiveCollectionLayoutUIView::CreateItemView(int index) {
    auto row = engine::Template::Copy(*Template, LayoutGroup.Get());
    row->SetSiblingIndex(index + _offset);
    // The sample may be inactive, and its copy has to show.
    row->SetActive(true);
    _rows.push_back(row);
    return row;
}

void ReactiveCollectionLayoutUIView::RemoveItem(Handle<SceneObject> row) {
    if (std::erase(_rows, row) > 0 && row) row->Destroy();
}

void ReactiveCollectionLayoutUIView::SetIndex(Handle<SceneObject> row, int index) {
    if (row && std::ranges::find(_rows, row) != _rows.end()) row->SetSiblingIndex(index + _offset);
}

void ReactiveCollectionLayoutUIView::Clear() {
    // The list is emptied first, so code that destroying a row sets off finds no old rows in it.
    for (auto& row : std::exchange(_rows, {})) {
        if (row) row->Destroy();
    }
}

}  // namespace framework
