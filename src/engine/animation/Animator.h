#pragma once
#include <functional>

#include "engine/animation/AnimatorController.h"
#include "engine/core/Signal.h"
#include "engine/scene/SceneObject.h"

namespace engine {

class Animator;

// Code that accompanies a state of an animator. Each animator has its own, made when it first enters it.
class AnimatorBehaviour {
public:
    virtual ~AnimatorBehaviour() = default;
    virtual void OnEnter(Animator&) {}
    // Once a frame and where the state ends by its time; also after a clip without loop has ended. Time in
    // clip lengths, above 1 from the second run on.
    virtual void OnUpdate(Animator&, double /*time*/) {}
    virtual void OnExit(Animator&) {}

    // Makes it known to controllers under a name.
    template <class T>
    static void Register(const std::string& name) {
        Add(name, [] { return std::unique_ptr<AnimatorBehaviour>(std::make_unique<T>()); });
    }
    // Null for an unknown name.
    static std::unique_ptr<AnimatorBehaviour> Make(const std::string& name);

private:
    static void Add(const std::string& name, std::unique_ptr<AnimatorBehaviour> (*make)());
};

// Takes a figure through the states of its controller, the same with and without a window.
// Moves the scene objects below its own. Disabled, it stands still where it is.
class Animator final : public Component {
public:
    bool RealTime = false;  // goes on while the game is paused

    // Raised at the events of the clips.
    Signal<const std::string&> Event;

    const AnimatorController* Controller() const { return _controller.get(); }
    // Parameters of the same name keep their values, the states start anew.
    void SetController(std::shared_ptr<const AnimatorController> controller);
    // By its path in the content folder; "" is none.
    void SetController(const std::string& path);

    // Parameters that the controller doesn't have are ignored, and read as 0.
    void SetBool(AnimatorId id, bool value) { Set(id, value); }
    void SetInt(AnimatorId id, int value) { Set(id, value); }
    void SetFloat(AnimatorId id, float value) { Set(id, value); }
    // Stays set until a transition uses it up.
    void SetTrigger(AnimatorId id) { Set(id, 1); }
    void ResetTrigger(AnimatorId id) { Set(id, 0); }
    bool GetBool(AnimatorId id) const { return Get(id) != 0; }
    int GetInt(AnimatorId id) const { return static_cast<int>(Get(id)); }

    // Empty without a controller.
    std::string_view StateName() const;
    // Of the present state, in clip lengths.
    double StateTime() const { return _time; }

private:
    struct Part {
        Handle<SceneObject> object;
        glm::vec3 position, scale;
        glm::quat rotation;
    };
    using State = AnimatorController::State;
    using Transition = AnimatorController::Transition;

    void OnEnabled() override;
    void OnDisabled() override { _stepping = nullptr; }

    void Set(AnimatorId id, double value);
    double Get(AnimatorId id) const;
    int Find(AnimatorId id) const;  // in _values; -1 when there is none
    void Step(float seconds);
    // Moves on, at most to where a transition waits; true when it got there, `seconds` are what is left.
    bool Advance(double& seconds);
    const Transition* NextTransition() const;
    bool Holds(const Transition& transition) const;
    void Take(const Transition& transition);
    void Enter(int state);
    void Exit();
    void RaiseEvents(const State& state, double from, double to);
    // Stops when a call exchanges the controller.
    void ForBehaviours(int state, const std::function<void(AnimatorBehaviour&)>& call);
    void BindParts();
    void RestParts();
    void ShowPose(float seconds);

    std::shared_ptr<const AnimatorController> _controller;
    std::vector<double> _values;  // as the controller's parameters
    using Behaviours = std::vector<std::vector<std::unique_ptr<AnimatorBehaviour>>>;
    std::shared_ptr<Behaviours> _behaviours;  // by state
    int _state = -1;
    double _time = 0;
    std::vector<Part> _parts;  // as the controller's, from the first step on
    std::vector<PartPose> _pose, _fadeFrom;
    float _fade = 0, _fadeLength = 0;
    Connection _stepping;
};

}  // namespace engine
