#pragma once
#include "engine/scene/Handle.h"
#include "framework/lifetime/IDisposable.h"
#include "framework/lifetime/Make.h"

namespace engine {
class Button;
class Label;
class Picture;
class SceneObject;
}  // namespace engine
namespace framework {
class AUIView;
class ReactiveCollectionLayoutUIView;
}  // namespace framework

namespace game {

using engine::Handle;
using framework::Make;
using framework::Unit;
using View = framework::AUIView;
using Scope = framework::IDisposeProvider;

// Links to widgets. A member can't bear the name of its type: `Text Amount`, not `Text Text`.
using Text = Handle<engine::Label>;
using Button = Handle<engine::Button>;
using Picture = Handle<engine::Picture>;
using Widget = Handle<engine::SceneObject>;
using List = Handle<framework::ReactiveCollectionLayoutUIView>;

}  // namespace game
