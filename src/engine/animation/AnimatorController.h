#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/animation/AnimationClip.h"

namespace engine {

class Resources;
class XmlFile;

// The name of an animator's parameter as a number, the same while the program runs. Blanks don't count, as a
// file can't have them there: "Take Damage" is its TakeDamage.
class AnimatorId {
public:
    AnimatorId() = default;
    AnimatorId(std::string_view name);
    AnimatorId(const char* name) : AnimatorId(std::string_view(name)) {}
    bool operator==(const AnimatorId&) const = default;

private:
    std::int32_t _number = 0;
};

// What a kind of figure can do: its clips, and the states it goes through by its parameters. Read from
// content and shared by all figures that use it; `content/animators/README.md` shows the format.
class AnimatorController {
public:
    enum class ParameterKind : std::uint8_t { Bool, Int, Float, Trigger };
    struct Parameter {
        AnimatorId id;
        std::string name;
        ParameterKind kind = ParameterKind::Bool;
        double value = 0;  // at the start
    };
    struct Condition {
        enum class Is : std::uint8_t { Equal, Less, Greater } is = Is::Equal;
        AnimatorId parameter;
        bool trigger = false;  // used up by the transition
        double value = 1;
    };
    struct Transition {
        int state = 0;
        std::vector<Condition> conditions;  // all of them
        double after = -1;                  // clip lengths; negative: at any time
        float fade = 0.1f;                  // seconds in which the poses pass into each other
    };
    struct Event {
        double at = 0;  // 0 to 1 of each run of the clip
        std::string name;
    };
    struct State {
        std::string name;
        int clip = 0;
        float speed = 1;
        AnimatorId speedParameter;  // multiplies the speed, when it is set
        bool final = false;         // not left by the transitions from any state
        std::vector<Event> events;
        std::vector<std::string> behaviours;
        std::vector<Transition> transitions;
    };

    static std::shared_ptr<const AnimatorController> Load(Resources& resources, const std::string& path);

    const std::vector<AnimationClip>& Clips() const { return _clips; }
    const std::vector<Parameter>& Parameters() const { return _parameters; }
    const std::vector<State>& States() const { return _states; }
    const std::vector<Transition>& FromAnyState() const { return _fromAny; }
    // Names of the scene objects that clips move.
    const std::vector<std::string>& Parts() const { return _parts; }

private:
    friend class AnimatorReader;
    std::vector<AnimationClip> _clips;
    std::vector<Parameter> _parameters;
    std::vector<State> _states;
    std::vector<Transition> _fromAny;
    std::vector<std::string> _parts;
};

}  // namespace engine
