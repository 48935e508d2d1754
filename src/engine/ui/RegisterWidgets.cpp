#include "engine/RegisterComponents.h"
#include "engine/core/Describe.h"
#include "engine/core/GameError.h"
#include "engine/core/Vectors.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/BackButton.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Greyscale.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/Picture.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TapArea.h"
#include "engine/ui/TextureView.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/TweenAnimation.h"
#include "engine/ui/TweenBouncyJump.h"
#include "engine/ui/TweenButtonClick.h"
#include "engine/ui/TweenLoopController.h"

namespace engine {

DESCRIBE_ENUM(PictureKind, Plain, Sliced, Filled, SlicedFilled)
DESCRIBE_ENUM(FillFrom, Left, Right, Bottom, Top, Clock)
DESCRIBE_ENUM(AlignX, Left, Centre, Right)
DESCRIBE_ENUM(AlignY, Top, Middle, Bottom)
DESCRIBE_ENUM(TweenChange, Move, Turn, Scale, Fade)
DESCRIBE(TweenAnimation, Change, To, Course, Duration, Delay, Loops, RealTime, PlaysOnEnabled)
DESCRIBE(TweenLoopController, BigCycleInterval, SmallCycleLoops, SmallCycleInterval)
DESCRIBE(TweenBouncyJump, JumpHeight, Duration, PunchScale, SmallLoop, SmallLoopInterval, BigLoopInterval)
DESCRIBE(TweenButtonClick, Button, NOTE(Target, "optional"), PunchScale, Duration)

namespace {

// An attribute that sets one member of a label's look.
template <auto member>
void SetLookMember(Label& label, const std::decay_t<decltype(std::declval<TextLook>().*member)>& value) {
    TextLook look = label.Look();
    look.*member = value;
    label.SetLook(look);
}

Anchors ReadAnchors(const std::string& text) {
    const auto anchors = Anchors::Parse(text);
    if (!anchors) throw GameError("\"" + text + "\" is no anchor");
    return *anchors;
}

LayoutElement& ElementOf(RectTransform& rect) { return rect.Owner().GetOrAddComponent<LayoutElement>(); }

void AddRectangle() {
    ComponentTypes::Add<RectTransform>("RectTransform")
        .Attribute<std::string>("anchor", [](RectTransform& rect,
                                             const std::string& text) { rect.SetAnchors(ReadAnchors(text)); })
        .Attribute("pivot", &RectTransform::SetPivot)
        .Attribute("size", &RectTransform::SetSizeDelta)
        .Attribute("margin", &RectTransform::SetMargin)
        .Attribute("at", &RectTransform::SetAnchoredPosition)
        .Attribute<float>("growth",
                          [](RectTransform& rect, float growth) { ElementOf(rect).SetGrowth(growth); })
        .Attribute<glm::vec2>("least",
                              [](RectTransform& rect, glm::vec2 size) { ElementOf(rect).SetLeast(size); })
        .Attribute<glm::vec2>("most",
                              [](RectTransform& rect, glm::vec2 size) { ElementOf(rect).SetMost(size); })
        .Attribute<bool>("free", [](RectTransform& rect, bool free) { ElementOf(rect).SetIgnored(free); });
    ComponentTypes::Add<LayoutElement>("LayoutElement");
}

void AddGraphics() {
    ComponentTypes::Add<Picture>("Picture")
        .Attribute<std::string>("sprite",
                                [](Picture& picture, const std::string& name) { picture.SetSprite(name); })
        .Attribute("kind", &Picture::SetKind)
        .Attribute("fill-from", &Picture::SetOrigin)
        .Attribute("fill", &Picture::SetFillAmount)
        .Attribute("keep-aspect", &Picture::SetKeepAspect)
        .Attribute("colour", &Picture::SetTint)
        .Attribute("lower-colour", &Picture::SetLowerTint)
        .Attribute("touch", &Picture::SetTouchTarget);
    ComponentTypes::Add<Label>("Label")
        .Attribute("text", &Label::SetText)
        .Attribute("colour", &Label::SetTint)
        .Attribute<std::string>("font", &SetLookMember<&TextLook::font>)
        .Attribute<float>("font-size", &SetLookMember<&TextLook::size>)
        .Attribute<float>("least-font-size", &SetLookMember<&TextLook::leastSize>)
        .Attribute<float>("line-spacing", &SetLookMember<&TextLook::lineSpacing>)
        .Attribute<float>("outline", &SetLookMember<&TextLook::outline>)
        .Attribute<Colour>("outline-colour", &SetLookMember<&TextLook::outlineColour>)
        .Attribute<glm::vec2>("shadow", &SetLookMember<&TextLook::shadow>)
        .Attribute<Colour>("shadow-colour", &SetLookMember<&TextLook::shadowColour>)
        .Attribute<Colour>("lower-colour", &SetLookMember<&TextLook::lowerTint>)
        .Attribute<AlignX>("align", &SetLookMember<&TextLook::alignX>)
        .Attribute<AlignY>("align-y", &SetLookMember<&TextLook::alignY>)
        .Attribute<bool>("wrap", &SetLookMember<&TextLook::wrap>)
        .Attribute("touch", &Label::SetTouchTarget);
    ComponentTypes::Add<TextureView>("TextureView")
        .Attribute("colour", &TextureView::SetTint)
        .Attribute("touch", &TextureView::SetTouchTarget);
    ComponentTypes::Add<TapArea>("TapArea");
    ComponentTypes::Add<DragArea>("DragArea");
}

void AddGroups() {
    ComponentTypes::Add<Canvas>("Canvas").Attribute("order", &Canvas::SetOrder);
    ComponentTypes::Add<SafeArea>("SafeArea");
    ComponentTypes::Add<CanvasGroup>("CanvasGroup")
        .Attribute("alpha", &CanvasGroup::SetAlpha)
        .Attribute("interactable", &CanvasGroup::SetInteractable)
        .Attribute("touchable", &CanvasGroup::SetTouchable);
    ComponentTypes::Add<Greyscale>("Greyscale")
        .Attribute<glm::vec2>("values",
                              [](Greyscale& grey, glm::vec2 values) { grey.SetValues(values.x, values.y); });
    const auto group = [](auto type) {
        type.Attribute("padding", &LayoutGroup::SetPadding)
            .template Attribute<std::vector<float>>("spacing",
                                                    [](LayoutGroup& to, const std::vector<float>& gaps) {
                                                        if (!gaps.empty())
                                                            to.SetSpacing({gaps.front(), gaps.back()});
                                                    })
            .Attribute("alignment", &LayoutGroup::SetAlignment)
            .template Attribute<bool>("fit-width",
                                      [](LayoutGroup& to, bool fit) { to.SetFits(fit, to.Fits().y); })
            .template Attribute<bool>("fit-height",
                                      [](LayoutGroup& to, bool fit) { to.SetFits(to.Fits().x, fit); });
        return type;
    };
    group(ComponentTypes::Add<StackLayout>("StackLayout")).Attribute("stretch", &StackLayout::SetStretches);
    group(ComponentTypes::Add<RowLayout>("RowLayout")).Attribute("stretch", &RowLayout::SetStretches);
    group(ComponentTypes::Add<GridLayout>("GridLayout"))
        .Attribute("cell", &GridLayout::SetCellSize)
        .Attribute("columns", &GridLayout::SetColumns);
}

void AddControls() {
    ComponentTypes::Add<Button>("Button")
        .Attribute("interactable", &Button::SetInteractable)
        .Attribute("shows-disabled", &Button::SetShowsDisabled)
        .Attribute("careful", &Button::SetCareful);
    ComponentTypes::Add<BackButton>("BackButton");
    ComponentTypes::Add<ToggleGroup>("ToggleGroup").Attribute("allows-none", &ToggleGroup::SetAllowsNone);
    ComponentTypes::Add<Toggle>("Toggle")
        .Attribute("on", &Toggle::SetIsOnWithoutNotify)
        .Attribute("interactable", &Toggle::SetInteractable);
    ComponentTypes::Add<Slider>("Slider")
        .Attribute<glm::vec2>("range",
                              [](Slider& slider, glm::vec2 range) { slider.SetRange(range.x, range.y); })
        .Attribute("whole", &Slider::SetWhole)
        .Attribute("value", &Slider::SetValue)
        .Attribute("interactable", &Slider::SetInteractable);
    ComponentTypes::Add<ScrollView>("ScrollView")
        .Attribute("elastic", &ScrollView::SetElastic)
        .Attribute<std::string>("direction", [](ScrollView& view, const std::string& direction) {
            view.SetDirections(direction != "vertical", direction != "horizontal");
        });
    ComponentTypes::Add<ScrollBar>("ScrollBar");
    ComponentTypes::Add<TweenAnimation>("TweenAnimation");
    ComponentTypes::Add<TweenLoopController>("TweenLoopController");
    ComponentTypes::Add<TweenBouncyJump>("TweenBouncyJump");
    ComponentTypes::Add<TweenButtonClick>("TweenButtonClick");
}

}  // namespace

void RegisterWidgets() {
    AddRectangle();
    AddGraphics();
    AddGroups();
    AddControls();
    const auto add = [](const char* tag, std::vector<std::string> components) {
        components.insert(components.begin(), "RectTransform");
        ComponentTypes::AddElement(tag, std::move(components));
    };
    add("canvas", {"Canvas"});
    add("safe-area", {"SafeArea"});
    add("area", {});
    add("group", {"CanvasGroup"});
    add("image", {"Picture"});
    add("text", {"Label"});
    add("texture", {"TextureView"});
    add("row", {"RowLayout"});
    add("column", {"StackLayout"});
    add("grid", {"GridLayout"});
    add("tap-area", {"TapArea"});
    add("drag-area", {"DragArea"});
    add("button", {"TapArea", "Button"});
    add("toggle", {"TapArea", "Toggle"});
    add("slider", {"TapArea", "Slider"});
    add("scroll", {"TapArea", "ScrollView"});
    add("scroll-bar", {"ScrollBar"});
}

}  // namespace engine
