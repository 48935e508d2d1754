/*
 * Opens scenes by name in steps spread over frames: Load queues a request, one Update reads the
 * template unless a builder has that name, and a later one, once activation is allowed, has Open
 * build the objects and raise Loaded. Several requests can be under way at once, and one that is
 * held back doesn't block those behind it.
 */
#include "engine/scene/SceneLoader.h"

#include "engine/scene/Resources.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/Template.h"

namespace engine {
namespace {

constexpr float AllRead = 0.9f;

std::string TemplateOf(const std::string& name) { return "scenes/" + name; }

}  // namespace

std::vector<SceneObject*> Scene::Roots() const {
    std::vector<SceneObject*> roots;
    if (!_top) return roots;
    for (auto& root : _top->Children()) {
        if (!root->IsDestroyed()) roots.push_back(root.get());
    }
    return roots;
}

void Scene::Unload() {
    if (_top) _top->Destroy();
}

SceneLoader& SceneLoader::Get() {
    static auto* loader = new SceneLoader;
    return *loader;
}

std::shared_ptr<SceneLoading> SceneLoader::Load(const std::string& name) {
    if (!_builders.contains(name) && !Resources::Current().Folder().Has(TemplateOf(name) + ".xml"))
        return nullptr;
    auto loading = std::make_shared<SceneLoading>();
    loading->_name = name;
    _loading.push_back(loading);
    return loading;
}

void SceneLoader::Update() {
    std::size_t count = _loading.size();
    for (std::size_t i = 0; i < count;) {
        const auto loading = _loading[i];  // listeners may start others
        if (!Advance(*loading)) {
            ++i;
            continue;
        }
        // The request leaves the queue before Open, whose listeners may call Load. The count
        // shrinks with it, so requests appended meanwhile wait for the next frame.
        _loading.erase(_loading.begin() + static_cast<std::ptrdiff_t>(i));
        --count;
        Open(loading->_name);
    }
}

// One step a frame; true when the scene is to be opened.
bool SceneLoader::Advance(SceneLoading& loading) {
    if (loading._progress < AllRead) {
        if (!_builders.contains(loading._name))
            Resources::Current().Load<Template>(TemplateOf(loading._name));
        // A template that couldn't be read gets here too; Open then finds nothing to instantiate
        // and the scene opens with an empty top object.
        loading._progress = AllRead;
        return false;
    }
    if (!loading._allowed) return false;
    loading._progress = 1;
    return true;
}

void SceneLoader::Open(const std::string& name) {
    auto top = SceneObject::Create(name);
    {
        // The block ends the assembly before Loaded is raised, because its listeners are told
        // after the objects' hooks.
        const SceneSystem::Assembly assembly;
        if (const auto build = _builders.find(name); build != _builders.end()) {
            Guard("scene", [&] { build->second(*top); });
        } else if (const auto made = Resources::Current().Load<Template>(TemplateOf(name))) {
            made->Instantiate(top.Get());
        }
    }
    Loaded.Raise(Scene(name, top));
}

}  // namespace engine
