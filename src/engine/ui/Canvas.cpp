#include "engine/ui/Canvas.h"

#include "engine/core/Guard.h"
#include "engine/ui/CanvasWriter.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSystem.h"

namespace engine {
namespace {

// Usually the first component: all objects of a canvas are asked for it in every frame.
RectTransform* RectOf(const SceneObject& object) {
    if (!object.Components().empty()) {
        Component& first = *object.Components().front();
        if (typeid(first) == typeid(RectTransform) && !first.IsDestroyed()) {
            return static_cast<RectTransform*>(&first);
        }
    }
    return object.GetComponent<RectTransform>();
}

bool IsShown(const SceneObject& object) {
    return object.ActiveInHierarchy() && object.LocalScale().x != 0 && object.LocalScale().y != 0;
}

}  // namespace

void Canvas::SetOrder(int order) {
    _order = order;
    UiSystem& ui = UiSystem::Get();
    if (ui.Remove(*this)) ui.Add(*this);
}

void Canvas::OnEnabled() {
    Transform().SetRootSize(UiSystem::Get().CanvasSize());
    UiSystem::Get().Add(*this);
}

void Canvas::OnDisabled() { UiSystem::Get().Remove(*this); }

void Canvas::Frame(float seconds) { FrameBelow(Owner(), seconds); }

// What widgets do may change the tree: it is walked by index, and each child looked at anew.
void Canvas::FrameBelow(const SceneObject& object, float seconds) {
    const auto* rect = RectOf(object);
    if (!rect) return;
    for (std::size_t i = 0; i < rect->Widgets().size(); ++i) {
        Widget& widget = *rect->Widgets()[i];
        if (widget.IsActiveAndEnabled()) Guard("widget", [&] { widget.OnFrame(seconds); });
    }
    for (std::size_t i = 0; i < object.Children().size(); ++i) {
        const SceneObject& child = *object.Children()[i];
        if (child.ActiveInHierarchy()) FrameBelow(child, seconds);
    }
}

void Canvas::Layout() {
    Transform().SetRootSize(UiSystem::Get().CanvasSize());
    LayoutBelow(Owner());
}

void Canvas::LayoutDownTo(const SceneObject& object) {
    const auto* rect = RectOf(object);
    if (!rect) return;
    if (object.Parent()) LayoutDownTo(*object.Parent());
    rect->Update();
    for (Widget* widget : rect->Widgets()) widget->Arrange();
}

void Canvas::LayoutBelow(const SceneObject& object) {
    const auto* rect = RectOf(object);
    if (!rect) return;
    rect->Update();
    for (Widget* widget : rect->Widgets()) {
        if (widget->IsActiveAndEnabled()) widget->Arrange();
    }
    for (const auto& child : object.Children()) {
        if (child->ActiveInHierarchy()) LayoutBelow(*child);
    }
}

void Canvas::DrawAll(CanvasWriter& writer) const { DrawBelow(Owner(), {}, writer); }

void Canvas::DrawBelow(const SceneObject& object, CanvasStyle style, CanvasWriter& writer) {
    const auto* rect = RectOf(object);
    if (!rect || !IsShown(object)) return;
    for (const Widget* widget : rect->Widgets()) {
        if (widget->IsActiveAndEnabled()) widget->Style(style);
    }
    if (style.alpha <= 0) return;
    writer.Enter(object.LocalToWorld(), style);
    for (const Widget* widget : rect->Widgets()) {
        if (widget->IsActiveAndEnabled()) widget->Draw(writer);
    }
    for (const auto& child : object.Children()) DrawBelow(*child, style, writer);
}

SceneObject* Canvas::Hit(glm::vec2 point) const { return HitBelow(Owner(), {}, point); }

SceneObject* Canvas::HitBelow(SceneObject& object, CanvasStyle style, glm::vec2 point) {
    const auto* rect = RectOf(object);
    if (!rect || !IsShown(object)) return nullptr;
    for (const Widget* widget : rect->Widgets()) {
        if (widget->IsActiveAndEnabled()) widget->Style(style);
    }
    if (!style.touchable || !style.clip.Contains(point)) return nullptr;
    const auto& children = object.Children();
    for (auto child = children.rbegin(); child != children.rend(); ++child) {
        if (SceneObject* hit = HitBelow(**child, style, point)) return hit;
    }
    const glm::vec2 local = rect->ToLocal(point);
    for (const Widget* widget : rect->Widgets()) {
        if (widget->IsActiveAndEnabled() && widget->IsHit(local)) return &object;
    }
    return nullptr;
}

void SafeArea::Arrange() {
    Transform().SetAnchors({{0, 0}, {1, 1}});
    Transform().SetMargin(UiSystem::Get().SafeInsets());
}

}  // namespace engine
