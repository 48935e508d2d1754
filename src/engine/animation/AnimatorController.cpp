#include "engine/animation/AnimatorController.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "engine/core/TextValue.h"
#include "engine/core/Vectors.h"
#include "engine/core/XmlFile.h"
#include "engine/scene/Resources.h"

namespace engine {

AnimatorId::AnimatorId(std::string_view name) {
    static auto* numbers = new std::map<std::string, std::int32_t, std::less<>>;
    auto known = numbers->find(name);
    if (known == numbers->end()) {
        known = numbers->emplace(name, static_cast<std::int32_t>(numbers->size()) + 1).first;
    }
    _number = known->second;
}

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

    template <class T>
    T Value(pugi::xml_node node, const char* name, T otherwise) {
        const auto attribute = node.attribute(name);
        if (!attribute) return otherwise;
        try {
            return ReadText<T>(attribute.value());
        } catch (const GameError& error) {
            throw _file.Error(node, std::string(name) + ": " + error.what());
        }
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
        clip.length = Value(node, "length", clip.length);
        if (!(clip.length > 0.001f)) throw _file.Error(node, "a clip needs a length");
        clip.loop = Value(node, "loop", clip.loop);
        clip.tracks.clear();
        for (auto track : node.children()) ReadTracks(clip, track);
    }

    void ReadTracks(AnimationClip& clip, pugi::xml_node node) {
        using Shape = AnimationTrack::Shape;
        static const std::map<std::string_view, Shape> shapes{
            {"keys", Shape::Keys}, {"swing", Shape::Swing}, {"bounce", Shape::Bounce}};
        static const std::pair<const char*, glm::vec3 PartPose::*> channels[] = {
            {"move", &PartPose::move}, {"turn", &PartPose::turn}, {"grow", &PartPose::grow}};
        const auto shape = shapes.find(node.name());
        if (shape == shapes.end())
            throw _file.Error(node, "there is no movement <" + std::string(node.name()) + ">");

        AnimationTrack track;
        track.shape = shape->second;
        track.part = PartIndex(node.attribute("part").value());
        track.times = Value(node, "times", 1.0f);
        track.phase = Value(node, "phase", 0.0f);
        for (auto& [name, channel] : channels) {
            if (!node.attribute(name)) continue;
            track.channel = channel;
            track.keys.clear();
            if (track.shape == Shape::Keys) {
                for (auto& key : Value(node, name, std::vector<glm::vec4>())) {
                    track.keys.push_back({key.x, {key.y, key.z, key.w}});
                }
            } else {
                track.amount = Value(node, name, glm::vec3(0));
            }
            clip.tracks.push_back(track);
        }
    }

    int PartIndex(const std::string& name) {
        auto& parts = _result._parts;
        const auto known = std::find(parts.begin(), parts.end(), name);
        if (known != parts.end()) return static_cast<int>(known - parts.begin());
        parts.push_back(name);
        return static_cast<int>(parts.size()) - 1;
    }

    void ReadState(pugi::xml_node node) {
        Controller::State state;
        state.name = NameOf(node);
        state.clip = IndexOf(_result._clips, node.attribute("clip").value(), node, "clip");
        state.speed = Value(node, "speed", 1.0f);
        if (const auto parameter = node.attribute("speed-parameter")) {
            IndexOf(_result._parameters, parameter.value(), node, "parameter");
            state.speedParameter = AnimatorId(parameter.value());
        }
        state.final = Value(node, "final", false);
        state.behaviours = Value(node, "behaviours", std::vector<std::string>());
        for (auto event : node.children("event"))
            state.events.push_back({Value(event, "at", 0.0), NameOf(event)});
        std::stable_sort(state.events.begin(), state.events.end(),
                         [](auto& a, auto& b) { return a.at < b.at; });
        for (auto transition : node.children("to")) state.transitions.push_back(ReadTransition(transition));
        Named(_result._states, state.name) = std::move(state);
    }

    Controller::Transition ReadTransition(pugi::xml_node node) {
        Controller::Transition transition;
        transition.state = IndexOf(_result._states, node.attribute("state").value(), node, "state");
        transition.after = Value(node, "after", transition.after);
        transition.fade = Value(node, "fade", transition.fade);
        for (auto& text : Value(node, "when", std::vector<std::string>())) {
            transition.conditions.push_back(ReadCondition(node, text));
        }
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
