#pragma once
#include <string>

#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/Label.h"
#include "framework/ui/AUIView.h"
#include "framework/ui/LocalizedText.h"

namespace game {

// A value before and after, or just one that is new: `<use part="value-change"/>`.
class ValueChangeView final : public framework::AUIView {
public:
    engine::Handle<engine::Label> Title, From;
    engine::Handle<engine::SceneObject> Arrow;
    engine::Handle<engine::Label> To;

    // The title is the key of a text. Without a value before there is no arrow.
    void Show(const std::string& title, const std::string& from, const std::string& to) {
        framework::Localize(*Title, title);
        From->SetText(from);
        From->Owner().SetActive(!from.empty());
        Arrow->SetActive(!from.empty());
        To->SetText(to);
    }
};
COMPONENT(ValueChangeView, Title, From, Arrow, To)

}  // namespace game
