/*
 * Registers component types under the names that templates use, the engine's before the
 * framework's.
 */
#include "framework/ui/RegisterViews.h"

#include "engine/RegisterComponents.h"
#include "engine/scene/ComponentTypes.h"
#include "framework/ui/LocalizedText.h"
#include "framework/ui/PointerDownTrigger.h"
#include "framework/ui/ReactiveCollectionLayoutUIView.h"

namespace framework {

using engine::ComponentTypes;

void RegisterViews() {
    engine::RegisterComponents();
    // The "args" attribute of a layout is handed to SetArgs as text.
    ComponentTypes::Add<LocalizedText>("LocalizedText").Attribute("args", &LocalizedText::SetArgs);
    // With LocalizedText in each "text" element, an "@" key works without further markup; its
    // OnCreated leaves other texts as they are.
    ComponentTypes::AddElement("text", {"RectTransform", "Label", "LocalizedText"});
    ComponentTypes::Add<PointerDownTrigger>("PointerDownTrigger");
    ComponentTypes::Add<ReactiveCollectionLayoutUIView>("ReactiveCollectionLayoutUIView");
}

}  // namespace framework
