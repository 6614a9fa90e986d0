#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/curve.h"

namespace engine {

// What a track changes. Places and angles are added to where the thing rests; scales and alpha multiply its
// own. So one clip fits many objects.
enum class Animated : int32_t { X, Y, Z, Angle, Scale, ScaleX, ScaleY, Alpha, Active, Value };
constexpr auto EnumNames(Animated) {
    return Names<Animated>({{"X", Animated::X},
                            {"Y", Animated::Y},
                            {"Z", Animated::Z},
                            {"Angle", Animated::Angle},
                            {"Scale", Animated::Scale},
                            {"ScaleX", Animated::ScaleX},
                            {"ScaleY", Animated::ScaleY},
                            {"Alpha", Animated::Alpha},
                            {"Active", Animated::Active},
                            {"Value", Animated::Value}});
}

// A component that gets a value of its own from clips, by name (Animated::Value).
class TakesAnimated {
public:
    virtual void SetAnimated(std::string_view name, float value) = 0;

protected:
    ~TakesAnimated() = default;
};

struct AnimationTrack {
    std::string path; // of a descendant, as in "panel/title"; empty: the object itself
    Animated what = Animated::Scale;
    Curve curve;      // over the clip's seconds
    std::string name; // of a Value

    FIELDS(path, what, curve, name)
};

// A movement by name:
//
//     AnimationClip{.name = "in", .length = 0.4f, .tracks = {{"", Animated::Scale, {{{0, 0}, {0.4f, 1}}}}}}
struct AnimationClip {
    std::string name;
    float length = 1;
    bool loops = false;
    std::vector<AnimationTrack> tracks;

    FIELDS(name, length, loops, tracks)
};

} // namespace engine
