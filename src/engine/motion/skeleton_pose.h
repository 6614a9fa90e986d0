#pragma once

#include <array>
#include <map>
#include <memory>
#include <string_view>

#include "engine/draw/draw_list.h"
#include "engine/motion/skeleton_data.h"

namespace engine {

// How a skeleton stands at the moment.
class SkeletonPose {
public:
    explicit SkeletonPose(std::shared_ptr<const SkeletonData> data);

    const std::shared_ptr<const SkeletonData> data;

    void Rest();
    // Brings what the animation moves nearer to where it has it at a time: all the way with a share of 1.
    // What `over` moves too is brought there whole, since that will cover it.
    void Apply(const SkeletonAnimation& animation, float time, float share,
               const SkeletonAnimation* over = nullptr);
    // After the last change: places all bones.
    void Settle();

    // From a bone's space to the skeleton's; none for an unknown one.
    Mat4 BoneToSkeleton(std::string_view bone) const;
    void Show(std::string_view slot, std::string_view attachment); // until an animation changes it

    void Draw(DrawList& list, Look look, Color color, const Mat4& toWorld) const;
    Rect Box() const; // around all that is shown

private:
    struct Bone {
        int parent = -1;
        Vec2 moved{0}, scaled{1, 1};
        float turned = 0;
        Mat4 toSkeleton{1};
    };
    struct Slot {
        int bone = -1;
        float alpha = 1;
        int shown = -1; // attachment
        struct Picture {
            const Sprite* sprite;
            Mat4 toBone;
        };
        std::vector<Picture> pictures;
    };
    std::array<float*, 2> Moved(const AnimationTrack& track);
    int FindAttachment(int slot, std::string_view name) const;

    std::vector<Bone> bones;
    std::vector<Slot> slots;
    std::map<std::string, int, std::less<>> boneNames, slotNames;
};

} // namespace engine
