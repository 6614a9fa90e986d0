/*
 * Makes the tweens that move, scale and turn an object. Where reading and writing one value is
 * enough, a getter and a setter go to AnimateField; turning and walking a path have bodies of
 * their own, started by detail::Launch. These work out the pose for a share of the way afresh each
 * time instead of adding up small steps, so errors don't pile up.
 */
#include "engine/draw/camera.h"
#include "engine/motion/tween.h"

namespace engine {
namespace {

// One axis of a position, the others left as they are.
template <auto Get, auto Set, int axis>
Tween MoveAxis(Posed what, float to, float duration) {
    return AnimateField(
        what.object, [](SceneObject& o) { return (o.*Get)()[axis]; },
        [](SceneObject& o, float value) {
            // Read again on each write, so that tweens of other axes can run on the same object at
            // the same time.
            Vec3 position = (o.*Get)();
            position[axis] = value;
            (o.*Set)(position);
        },
        to, duration);
}

template <int axis>
constexpr auto MoveWorldAxis = MoveAxis<&SceneObject::Position, &SceneObject::SetPosition, axis>;
template <int axis>
constexpr auto MoveLocalAxis = MoveAxis<&SceneObject::LocalPosition, &SceneObject::SetLocalPosition, axis>;

} // namespace

Tween Move(Posed what, Vec3 to, float duration) {
    return AnimateField(what.object, &SceneObject::Position, &SceneObject::SetPosition, to, duration);
}

Tween MoveX(Posed what, float to, float duration) { return MoveWorldAxis<0>(what, to, duration); }
Tween MoveY(Posed what, float to, float duration) { return MoveWorldAxis<1>(what, to, duration); }

Tween MoveLocal(Posed what, Vec3 to, float duration) {
    return AnimateField(what.object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition, to,
                        duration);
}

Tween MoveLocalX(Posed what, float to, float duration) { return MoveLocalAxis<0>(what, to, duration); }
Tween MoveLocalY(Posed what, float to, float duration) { return MoveLocalAxis<1>(what, to, duration); }

Tween Scale(Posed what, Vec3 to, float duration) {
    return AnimateField(what.object, &SceneObject::LocalScale, &SceneObject::SetLocalScale, to, duration);
}

Tween Scale(Posed what, float to, float duration) { return Scale(what, Vec3(to), duration); }

namespace {

// Turns about z from where the object stands when it begins.
class TurnTween final : public TweenBody {
public:
    enum class Turn { To, By };

    TurnTween(Ref<SceneObject> object, Turn turn, float degrees)
        : object(object), turn(turn), degrees(degrees) {}
    bool IsAlive() const override { return bool(object); }
    const void* Target() const override { return detail::Identity(object.Get()); }

    void Begin() override {
        // Read at the beginning, not when the tween is made: earlier parts of a sequence may turn
        // the object first. By takes the degrees as they are, so 720 makes two full turns.
        from = object->LocalEuler().z;
        by = turn == Turn::To ? DeltaAngle(from, degrees) : degrees;
    }

    void Apply(float share) override {
        Vec3 euler = object->LocalEuler();
        euler.z = from + by * share;
        object->SetLocalEuler(euler);
    }

private:
    Ref<SceneObject> object;
    Turn turn;
    float degrees, from = 0, by = 0;
};

// A smooth line through points, walked at an even pace.
class PathTween final : public TweenBody {
public:
    // Lays out the line once, 20 pieces for each pair of neighbours: 3 points make 41 corners. It
    // starts at the first point, not where the object stands.
    PathTween(Ref<SceneObject> object, const std::vector<Vec3>& points) : object(object) {
        constexpr int steps = 20; // straight pieces between two points
        if (points.empty()) return;
        // Also answers for -1 and for one past the last: points at 0 and 3 get neighbours at -3
        // and 6.
        const auto at = [&](long i) {
            const long last = long(points.size()) - 1;
            // Beyond the ends the line goes on straight.
            if (i < 0) return points[0] * 2.0f - points[std::min(1l, last)];
            if (i > last) return points[last] * 2.0f - points[std::max(last - 1, 0l)];
            return points[i];
        };
        Add(points[0]);
        for (long i = 0; i + 1 < long(points.size()); i++)
            for (int step = 1; step <= steps; step++)
                Add(Between(at(i - 1), at(i), at(i + 1), at(i + 2), float(step) / steps));
    }

    float Length() const { return line.empty() ? 0 : line.back().reached; }
    bool IsAlive() const override { return bool(object); }
    const void* Target() const override { return detail::Identity(object.Get()); }

    void Apply(float share) override {
        if (line.empty()) return;
        const float reached = share * Length();
        // The first corner strictly beyond the distance, so a and b never lie at the same length,
        // even where points repeat, and InverseLerp has a range to divide by.
        const auto next = std::ranges::upper_bound(line, reached, {}, &Corner::reached);
        // The first case comes up only for a share below 0, the second from the full length on:
        // the object stands at the ends instead of running past them.
        if (next == line.begin() || next == line.end()) {
            object->SetPosition(next == line.end() ? line.back().at : line.front().at);
            return;
        }
        const Corner &a = next[-1], &b = *next;
        object->SetPosition(Lerp(a.at, b.at, InverseLerp(a.reached, b.reached, reached)));
    }

private:
    struct Corner {
        Vec3 at;
        float reached; // length of the line up to here
    };

    // A Catmull-Rom curve: a at t = 0 and b at t = 1, with a slope at a of half the way from
    // before to b, so neighbouring pieces join without a kink.
    static Vec3 Between(Vec3 before, Vec3 a, Vec3 b, Vec3 after, float t) {
        return 0.5f * (2.0f * a + (b - before) * t + (2.0f * before - 5.0f * a + 4.0f * b - after) * (t * t) +
                       (3.0f * a - before - 3.0f * b + after) * (t * t * t));
    }

    // Lengths never fall from corner to corner, which the search in Apply needs.
    void Add(Vec3 at) {
        line.push_back({at, line.empty() ? 0 : line.back().reached + glm::length(at - line.back().at)});
    }

    Ref<SceneObject> object;
    std::vector<Corner> line;
};

} // namespace

Tween RotateZ(Posed what, float degrees, float duration) {
    return detail::Launch(std::make_shared<TurnTween>(what.object, TurnTween::Turn::To, degrees), duration);
}

Tween SpinZ(Posed what, float byDegrees, float duration) {
    return detail::Launch(std::make_shared<TurnTween>(what.object, TurnTween::Turn::By, byDegrees), duration);
}

Tween MoveAlong(Posed what, const std::vector<Vec3>& points, float speed) {
    auto path = std::make_shared<PathTween>(what.object, points);
    // Asked before the path is moved away. A length of 6 at speed 2 takes 3 seconds; a speed of 0
    // or less gives no duration.
    const float duration = speed > 0 ? path->Length() / speed : 0;
    return detail::Launch(std::move(path), duration);
}

} // namespace engine
