#include "engine/animation/AnimatorController.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/core/Numbers.h"
#include "engine/core/Vectors.h"
#include "engine/core/XmlRecord.h"
#include "engine/scene/Resources.h"

namespace engine {

AnimatorId::AnimatorId(std::string_view name) {
    static auto* numbers = new std::map<std::string, std::int32_t, std::less<>>;
    std::string plain;  // only where it is needed: ids are also made in fights
    if (name.find(' ') != name.npos) {
        plain = name;
        std::erase(plain, ' ');
        name = plain;
    }
    auto known = numbers->find(name);
    if (known == numbers->end()) {
        known = numbers->emplace(name, static_cast<std::int32_t>(numbers->size()) + 1).first;
    }
    _number = known->second;
}

namespace {

// The attributes of the elements.
struct ClipSheet {
    std::string Name;
    float Length = 1;
    bool Loop = false;
};
DESCRIBE(ClipSheet, Name, Length, Loop)

struct TrackSheet {
    std::string Part;
    float Times = 1, Phase = 0;
    std::vector<glm::vec4> Move, Turn, Grow;  // keys, or one entry of three numbers
};
DESCRIBE(TrackSheet, Part, Times, Phase, Move, Turn, Grow)

struct StateSheet {
    std::string Name, Clip;
    float Speed = 1;
    std::string SpeedParameter;
    bool Final = false;
    std::vector<std::string> Behaviours;
};
DESCRIBE(StateSheet, Name, Clip, Speed, SpeedParameter, Final, Behaviours)

struct EventSheet {
    std::string Name;
    double At = 0;
};
DESCRIBE(EventSheet, Name, At)

struct TransitionSheet {
    std::string State;
    std::vector<std::string> When;
    double After = -1;
    float Fade = 0.1f;
};
DESCRIBE(TransitionSheet, State, When, After, Fade)

}  // namespace

// Builds a controller out of its file, on top of the one it is based on.
class AnimatorReader {
public:
    AnimatorReader(AnimatorController& result, const XmlFile& file) : _result(result), _file(file) {}

    void Read() {
        const auto root = _file.Root();
        for (auto parameter : root.child("parameters").attributes()) ReadParameter(parameter);
        for (auto clip : root.children("clip")) ReadClip(clip);
        // First all names, because states lead to one another.
        for (auto state : root.children("state")) Named(_result._states, NameOf(state));
        for (auto state : root.children("state")) ReadState(state);
        if (root.child("any")) _result._fromAny.clear();
        for (auto transition : root.child("any").children("to")) {
            _result._fromAny.push_back(ReadTransition(transition));
        }
        if (_result._states.empty()) throw _file.Error(root, "an animator needs a state");
    }

private:
    using Controller = AnimatorController;

    std::string NameOf(pugi::xml_node node) {
        const std::string name = node.attribute("name").value();
        if (name.empty()) throw _file.Error(node, "a name is missing");
        return name;
    }

    // The entry of that name, a new one when there is none.
    template <class T>
    T& Named(std::vector<T>& all, const std::string& name) {
        const auto known = std::find_if(all.begin(), all.end(), [&](auto& one) { return one.name == name; });
        if (known != all.end()) return *known;
        all.emplace_back().name = name;
        return all.back();
    }

    template <class T>
    int IndexOf(const std::vector<T>& all, const std::string& name, pugi::xml_node node, const char* kind) {
        const auto known = std::find_if(all.begin(), all.end(), [&](auto& one) { return one.name == name; });
        if (known == all.end())
            throw _file.Error(node, std::string("there is no ") + kind + " \"" + name + "\"");
        return static_cast<int>(known - all.begin());
    }

    // The kind follows from the value: true or false, 2, 2.0, trigger.
    void ReadParameter(pugi::xml_attribute attribute) {
        using Kind = Controller::ParameterKind;
        const std::string_view text = attribute.value();
        auto& parameter = Named(_result._parameters, attribute.name());
        parameter.id = AnimatorId(parameter.name);
        parameter.value = 0;
        if (text == "trigger") {
            parameter.kind = Kind::Trigger;
        } else if (text == "true" || text == "false") {
            parameter.kind = Kind::Bool;
            parameter.value = text == "true";
        } else if (const auto number = ParseNumber<double>(text)) {
            parameter.kind = text.find('.') == text.npos ? Kind::Int : Kind::Float;
            parameter.value = *number;
        } else {
            throw _file.Error(_file.Root().child("parameters"),
                              "\"" + parameter.name + "\" has no usable value");
        }
    }

    void ReadClip(pugi::xml_node node) {
        auto& clip = Named(_result._clips, NameOf(node));
        ClipSheet sheet{clip.name, clip.length, clip.loop};
        ReadAttributes(_file, node, sheet);
        if (!(sheet.Length > 0.001f)) throw _file.Error(node, "a clip needs a length");
        clip.length = sheet.Length;
        clip.loop = sheet.Loop;
        clip.tracks.clear();
        for (auto track : node.children()) ReadTracks(clip, track);
    }

    void ReadTracks(AnimationClip& clip, pugi::xml_node node) {
        using Shape = AnimationTrack::Shape;
        static const std::map<std::string_view, Shape> shapes{
            {"keys", Shape::Keys}, {"swing", Shape::Swing}, {"bounce", Shape::Bounce}};
        const auto shape = shapes.find(node.name());
        if (shape == shapes.end())
            throw _file.Error(node, "there is no movement <" + std::string(node.name()) + ">");

        const auto sheet = ReadAttributes<TrackSheet>(_file, node);
        AnimationTrack track;
        track.shape = shape->second;
        track.part = PartIndex(sheet.Part);
        track.times = sheet.Times;
        track.phase = sheet.Phase;
        const auto add = [&](const std::vector<glm::vec4>& values, glm::vec3 PartPose::*channel) {
            if (values.empty()) return;
            track.channel = channel;
            track.amount = values.front();
            track.keys.clear();
            for (auto& key : values) track.keys.push_back({key.x, {key.y, key.z, key.w}});
            clip.tracks.push_back(track);
        };
        add(sheet.Move, &PartPose::move);
        add(sheet.Turn, &PartPose::turn);
        add(sheet.Grow, &PartPose::grow);
    }

    int PartIndex(const std::string& name) {
        auto& parts = _result._parts;
        const auto known = std::find(parts.begin(), parts.end(), name);
        if (known != parts.end()) return static_cast<int>(known - parts.begin());
        parts.push_back(name);
        return static_cast<int>(parts.size()) - 1;
    }

    void ReadState(pugi::xml_node node) {
        const auto sheet = ReadAttributes<StateSheet>(_file, node);
        Controller::State state;
        state.name = sheet.Name;
        state.clip = IndexOf(_result._clips, sheet.Clip, node, "clip");
        state.speed = sheet.Speed;
        if (!sheet.SpeedParameter.empty()) {
            IndexOf(_result._parameters, sheet.SpeedParameter, node, "parameter");
            state.speedParameter = AnimatorId(sheet.SpeedParameter);
        }
        state.final = sheet.Final;
        state.behaviours = sheet.Behaviours;
        for (auto child : node.children("event")) {
            const auto event = ReadAttributes<EventSheet>(_file, child);
            state.events.push_back({event.At, event.Name});
        }
        std::stable_sort(state.events.begin(), state.events.end(),
                         [](auto& a, auto& b) { return a.at < b.at; });
        for (auto transition : node.children("to")) state.transitions.push_back(ReadTransition(transition));
        Named(_result._states, state.name) = std::move(state);
    }

    Controller::Transition ReadTransition(pugi::xml_node node) {
        const auto sheet = ReadAttributes<TransitionSheet>(_file, node);
        Controller::Transition transition;
        transition.state = IndexOf(_result._states, sheet.State, node, "state");
        transition.after = sheet.After;
        transition.fade = sheet.Fade;
        for (auto& text : sheet.When) transition.conditions.push_back(ReadCondition(node, text));
        if (transition.conditions.empty() && transition.after < 0) {
            throw _file.Error(node, "a transition needs `when` or `after`");
        }
        return transition;
    }

    // "Move", "!Move", "AnimationIndex=1", "Speed>0.5"
    Controller::Condition ReadCondition(pugi::xml_node node, std::string_view text) {
        using Is = Controller::Condition::Is;
        Controller::Condition condition;
        if (text.starts_with('!')) {
            condition.value = 0;
            text.remove_prefix(1);
        }
        const auto sign = text.find_first_of("=<>");
        if (sign != text.npos) {
            condition.is = text[sign] == '<' ? Is::Less : text[sign] == '>' ? Is::Greater : Is::Equal;
            const auto value = ParseNumber<double>(text.substr(sign + 1));
            if (!value) throw _file.Error(node, "\"" + std::string(text) + "\" is no condition");
            condition.value = *value;
        }
        const std::string name(text.substr(0, sign));
        const auto& parameter = _result._parameters[IndexOf(_result._parameters, name, node, "parameter")];
        condition.parameter = parameter.id;
        condition.trigger = parameter.kind == Controller::ParameterKind::Trigger;
        return condition;
    }

    AnimatorController& _result;
    const XmlFile& _file;
};

std::shared_ptr<const AnimatorController> AnimatorController::Load(Resources& resources,
                                                                   const std::string& path) {
    const XmlFile file(resources.Folder(), path + ".xml");
    auto made = std::make_shared<AnimatorController>();
    if (const auto base = file.Root().attribute("base")) {
        const auto loaded = resources.Load<AnimatorController>(base.value());
        if (!loaded)
            throw file.Error(file.Root(), "its base \"" + std::string(base.value()) + "\" can't be used");
        *made = *loaded;
    }
    AnimatorReader(*made, file).Read();
    return made;
}

}  // namespace engine
