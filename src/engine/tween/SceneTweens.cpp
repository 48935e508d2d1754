#include "engine/tween/SceneTweens.h"

#include <algorithm>
#include <cmath>
#include <random>

namespace engine {
namespace {

enum class Place { Position, Rotation, Scale };

// Moves an object around where it stood, by offsets.
class OffsetMotion : public Motion {
public:
    OffsetMotion(SceneObject& object, Place place) : _object(&object), _place(place) {}

    void Begin() override {
        _position = _object->LocalPosition();
        _rotation = _object->LocalRotation();
        _scale = _object->LocalScale();
    }
    void Apply(float part) override {
        const glm::vec3 offset = OffsetAt(part);
        switch (_place) {
            case Place::Position: _object->SetLocalPosition(_position + offset); break;
            case Place::Rotation:
                _object->SetLocalRotation(_rotation * glm::quat(glm::radians(offset)));
                break;
            case Place::Scale: _object->SetLocalScale(_scale + offset); break;
        }
    }

protected:
    virtual glm::vec3 OffsetAt(float part) const = 0;

private:
    Handle<SceneObject> _object;
    Place _place;
    glm::vec3 _position{0}, _scale{1};
    glm::quat _rotation{1, 0, 0, 0};
};

class TurnMotion final : public OffsetMotion {
public:
    TurnMotion(SceneObject& object, const glm::vec3& degrees)
        : OffsetMotion(object, Place::Rotation), _degrees(degrees) {}

private:
    glm::vec3 OffsetAt(float part) const override { return _degrees * part; }
    glm::vec3 _degrees;
};

class JumpMotion final : public Motion {
public:
    JumpMotion(SceneObject& object, const glm::vec3& end, float height, int count)
        : _object(&object), _end(end), _height(height), _count(count) {}

    void Begin() override { _start = _object->LocalPosition(); }
    void Apply(float part) override {
        const float hop = part < 1 ? std::fmod(part * static_cast<float>(_count), 1.0f) : 0;
        glm::vec3 position = MixValues(_start, _end, part);
        position.y += 4 * _height * hop * (1 - hop);
        _object->SetLocalPosition(position);
    }

private:
    Handle<SceneObject> _object;
    glm::vec3 _start{0}, _end;
    float _height;
    int _count;
};

// Swings through given points and back to nothing.
class SwingMotion final : public OffsetMotion {
public:
    struct Swing {
        float end;  // part of the whole time
        glm::vec3 offset;
    };
    using Swings = std::vector<Swing, RecycledMemory<Swing>>;

    SwingMotion(SceneObject& object, Place place, Swings swings)
        : OffsetMotion(object, place), _swings(std::move(swings)) {}

private:
    glm::vec3 OffsetAt(float part) const override {
        if (part <= 0 || part >= 1) return glm::vec3(0);
        const auto next =
            std::find_if(_swings.begin(), _swings.end(), [&](auto& swing) { return part < swing.end; });
        if (next == _swings.end()) return glm::vec3(0);
        const Swing before = next == _swings.begin() ? Swing{0, glm::vec3(0)} : *(next - 1);
        return glm::mix(before.offset, next->offset,
                        Ease(Easing::InOutSine, (part - before.end) / (next->end - before.end)));
    }
    Swings _swings;
};

int SwingCount(float seconds, int vibrato) {
    return std::clamp(static_cast<int>(static_cast<float>(vibrato) * seconds), 2, 1000);
}

Tween Punch(SceneObject& object, Place place, const glm::vec3& strength, float seconds, int vibrato,
            float elasticity) {
    // Each swing is weaker and takes longer than the one before; the last one comes to rest.
    const int count = SwingCount(seconds, vibrato);
    const float whole = static_cast<float>(count * (count + 1)) / 2;
    SwingMotion::Swings swings;
    float end = 0;
    for (int i = 0; i < count; ++i) {
        end += static_cast<float>(i + 1) / whole;
        const float left = i + 1 == count ? 0 : 1 - static_cast<float>(i) / static_cast<float>(count);
        swings.push_back({end, strength * left * (i % 2 ? -elasticity : 1.0f)});
    }
    return Tween::Make(std::make_unique<SwingMotion>(object, place, std::move(swings)), seconds)
        .SetEase(Easing::Linear)
        .LinkTo(&object);
}

Tween Tremble(SceneObject& object, Place place, float seconds, const Shake& shake) {
    // Seen but never counted on, so its chance is its own and the same in every run.
    static std::minstd_rand random;
    std::uniform_real_distribution<float> any(-1, 1);
    const int count = SwingCount(seconds, shake.vibrato);
    const float chance = std::clamp(shake.randomness / 180, 0.0f, 1.0f);
    SwingMotion::Swings swings;
    for (int i = 0; i < count; ++i) {
        const float done = static_cast<float>(i + 1) / static_cast<float>(count);
        const float left = i + 1 == count ? 0 : shake.fadeOut ? 1 - done : 1;
        glm::vec3 offset = shake.strength * left;
        for (int axis = 0; axis < 3; ++axis) {
            offset[axis] *= (i % 2 ? -1.0f : 1.0f) * (1 - chance) + any(random) * chance;
        }
        swings.push_back({done, offset});
    }
    return Tween::Make(std::make_unique<SwingMotion>(object, place, std::move(swings)), seconds)
        .SetEase(Easing::Linear)
        .LinkTo(&object);
}

}  // namespace

Tween MoveTo(SceneObject& object, const glm::vec3& position, float seconds) {
    Handle<SceneObject> target(&object);
    return Tween::To([target] { return target->Position(); },
                     [target](glm::vec3 p) { target->SetPosition(p); }, position, seconds)
        .LinkTo(target);
}

Tween MoveLocalTo(SceneObject& object, const glm::vec3& position, float seconds) {
    Handle<SceneObject> target(&object);
    return Tween::To([target] { return target->LocalPosition(); },
                     [target](glm::vec3 p) { target->SetLocalPosition(p); }, position, seconds)
        .LinkTo(target);
}

Tween ScaleTo(SceneObject& object, const glm::vec3& scale, float seconds) {
    Handle<SceneObject> target(&object);
    return Tween::To([target] { return target->LocalScale(); },
                     [target](glm::vec3 s) { target->SetLocalScale(s); }, scale, seconds)
        .LinkTo(target);
}

Tween RotateTo(SceneObject& object, const glm::quat& rotation, float seconds) {
    Handle<SceneObject> target(&object);
    return Tween::To([target] { return target->LocalRotation(); },
                     [target](glm::quat q) { target->SetLocalRotation(q); }, rotation, seconds)
        .LinkTo(target);
}

Tween RotateBy(SceneObject& object, const glm::vec3& degrees, float seconds) {
    return Tween::Make(std::make_unique<TurnMotion>(object, degrees), seconds).LinkTo(&object);
}

Tween JumpTo(SceneObject& object, const glm::vec3& position, float height, int count, float seconds) {
    return Tween::Make(std::make_unique<JumpMotion>(object, position, height, std::max(1, count)), seconds)
        .LinkTo(&object);
}

Tween PunchPosition(SceneObject& object, const glm::vec3& strength, float seconds, int vibrato,
                    float elasticity) {
    return Punch(object, Place::Position, strength, seconds, vibrato, elasticity);
}

Tween PunchRotation(SceneObject& object, const glm::vec3& strength, float seconds, int vibrato,
                    float elasticity) {
    return Punch(object, Place::Rotation, strength, seconds, vibrato, elasticity);
}

Tween PunchScale(SceneObject& object, const glm::vec3& strength, float seconds, int vibrato,
                 float elasticity) {
    return Punch(object, Place::Scale, strength, seconds, vibrato, elasticity);
}

Tween ShakePosition(SceneObject& object, float seconds, const Shake& shake) {
    return Tremble(object, Place::Position, seconds, shake);
}

Tween ShakeRotation(SceneObject& object, float seconds, const Shake& shake) {
    return Tremble(object, Place::Rotation, seconds, shake);
}

Tween ShakeScale(SceneObject& object, float seconds, const Shake& shake) {
    return Tremble(object, Place::Scale, seconds, shake);
}

}  // namespace engine
