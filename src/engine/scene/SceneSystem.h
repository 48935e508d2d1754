#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

// Holds the root of the scene tree and calls the components' hooks. There is one; the frame drives it.
class SceneSystem {
public:
    static SceneSystem& Get();

    // Everything is below it. It is never destroyed, nor are the objects directly below it unless asked.
    SceneObject& Root() { return *_root; }
    // Above the samples that templates are copied from: never active, and not below the other root.
    SceneObject& Prototypes() { return *_prototypes; }

    // Runs OnStart of the components that became active since, then OnUpdate of all active ones.
    void Update(float deltaTime);
    // Runs the destroyed callbacks until none is left and hands the memory to the deferred release.
    void FinishDestroyed();
    // Destroys everything, for the end of the program or a test; nothing of it can be reached afterwards.
    void Clear();

    // While one exists, new components wait for their OnCreated until the whole tree stands;
    // one inside another waits for the outer one.
    class Assembly {
    public:
        Assembly();
        Assembly(const Assembly&) = delete;
        Assembly& operator=(const Assembly&) = delete;
        ~Assembly();
        // What was made never comes to life: samples.
        void Discard() { _made.clear(); }

    private:
        friend class SceneSystem;
        Assembly* _outer;
        std::vector<Component*> _made;
    };

private:
    friend class SceneObject;
    friend class Component;
    SceneSystem();
    void Created(Component& component);
    void TellCreated(Component& component);
    // Tells a component whether it is active and enabled now, unless it knows.
    void TellLive(Component& component);
    void TellLiveBelow(SceneObject& object);
    void CollectComponents(const SceneObject& object);
    void TellDestroyed(SceneObject& object);

    std::unique_ptr<SceneObject> _root, _prototypes;
    Assembly* _assembly = nullptr;
    std::vector<Component*> _starting, _updating;
    std::vector<Component*> _telling;  // a stack shared by nested TellLiveBelow calls
    std::vector<SceneObject*> _destroyed;
};

}  // namespace engine
