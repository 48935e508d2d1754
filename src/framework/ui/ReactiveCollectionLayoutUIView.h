#pragma once
#include <vector>

#include "engine/core/Describe.h"
#include "engine/scene/HandleInfo.h"
#include "framework/ui/AUIView.h"

namespace framework {

// A list of equal rows, each a copy of a sample that stands in the layout:
//
//     <column name="Quests">
//         <ReactiveCollectionLayoutUIView template="Row"/>
//         <use part="quest-row" name="Row" active="false"/>
//     </column>
class ReactiveCollectionLayoutUIView final : public AUIView {
public:
    engine::Handle<engine::SceneObject> Template;
    // The object that the rows are put into; by default the list's own.
    engine::Handle<engine::SceneObject> LayoutGroup;
    // Rows come behind what else stands there, such as a header.
    bool KeepExistingElementsOffset = false;

    engine::Handle<engine::SceneObject> CreateItemView(int index);
    // These do nothing for an object that isn't one of the list's rows.
    void RemoveItem(engine::Handle<engine::SceneObject> row);
    void SetIndex(engine::Handle<engine::SceneObject> row, int index);
    void Clear();

private:
    void OnCreated() override;

    std::vector<engine::Handle<engine::SceneObject>> _rows;
    int _offset = 0;
};
DESCRIBE(ReactiveCollectionLayoutUIView, Template, NOTE(LayoutGroup, "optional"), KeepExistingElementsOffset)

}  // namespace framework
