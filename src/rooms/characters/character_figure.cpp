/*
 * Shows a person as a flat picture on a mesh that is turned to the viewer, mirrored by heading and
 * bent at the neck to look at things. The animation clips built at the end drive it: their tracks
 * reach SetAnimated by name, where they choose the picture and the walking speed. GoForward and
 * Pose use these values each time they are called, and Pose rebuilds the mesh through Bend. The
 * numbers of pictures in the clips are places in the list from FigurePictures, so the two must
 * change together.
 */
#include "rooms/characters/character_figure.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "core/basics/frame_time.h"
#include "engine/draw/pictures.h"

namespace ZVMatch3 {

using engine::Animated;
using engine::Vec2;
using engine::Vec3;

namespace {

// The people's pictures have one size. In their pixels, from the upper left:
constexpr float Ground = 726, Top = 36; // of the person
// The column that comes to lie at x = 0 of the mesh, so mirroring turns the person about this line
// and doesn't shift it.
constexpr float Middle = 312;
constexpr float Chest = 268, Chin = 208; // between them the neck bends
constexpr float TurnsBy = 9;             // degrees, where the head looks up or down as far as it can
constexpr float ShiftsBy = 10;           // pixels, where it looks aside

} // namespace

// A picture's number is cut down to a whole one and kept within the list: 3.9 shows picture 3, and
// with seven pictures 7 shows the last, 6.
void CharacterFigure::SetAnimated(std::string_view name, float value) {
    if (name == "speed") speed = value;
    if (name == "picture" && !pictures.empty())
        picture = size_t(std::clamp(int(value), 0, int(pictures.size()) - 1));
}

void CharacterFigure::GoForward() {
    if (speed != 0) avatar->SetPosition(avatar->Position() + avatar->Forward() * speed * FrameTime());
}

void CharacterFigure::Pose(Vec3 lookAt, float weight) {
    if (!viewer || pictures.empty()) return;
    object->SetRotation(viewer->Rotation());
    // A heading against the viewer's right means that the person faces left on the screen; the
    // pictures face right and are mirrored for it.
    const bool looksLeft = glm::dot(avatar->Forward(), viewer->Right()) < 0;
    object->SetLocalScale({looksLeft ? -1 : 1, 1, 1});

    // The look is measured from four fifths of the height above the ground, about where the head
    // is.
    const Vec3 way = lookAt - (object->Position() + Vec3(0, height * 0.8f, 0));
    const float distance = glm::length(way);
    // From a point this close no direction can be told, and dividing by the distance would go
    // wrong.
    if (weight <= 0 || distance < 1e-3f) return Bend(0, 0);
    const float up = way.y / distance * 2; // the neck allows half of that, 30 degrees
    // Bend works in the unmirrored picture, so the sign is turned for a mirrored one.
    const float aside = glm::dot(way, object->Right()) / distance * (looksLeft ? -1 : 1);
    // An aside of 0.5 leaves the head in its place, 1 moves it 10 pixels the way the person faces,
    // and 0 moves it 10 back. Half the weight halves both the turn and the shift.
    Bend(engine::Clamp(up, -1, 1) * TurnsBy * weight, (aside - 0.5f) * 2 * ShiftsBy * weight);
}

// The picture in strips: what lies above the neck turns about it, and moves aside.
void CharacterFigure::Bend(float degrees, float aside) {
    const engine::Sprite& shown = *pictures[picture];
    engine::Mesh& mesh = *body->mesh;
    body->OwnMaterial().SetMainTexture(engine::TextureOf(&shown));

    constexpr int neckStrips = 6;
    // Nine rows from the bottom up: the lower edge, seven across the neck at 268, 258 and so on to
    // 208, and the upper edge. The bend needs rows just where the neck is, as the rest stays
    // straight.
    std::vector<float> rows{shown.size.y};
    for (int i = 0; i <= neckStrips; i++) rows.push_back(Chest + (Chin - Chest) * float(i) / neckStrips);
    rows.push_back(0);

    const float metres = height / (Ground - Top);
    const Vec2 neck(Middle, (Chest + Chin) / 2);
    mesh.Clear();
    for (float y : rows) {
        const float way = engine::InverseLerp(Chest, Chin, y);
        // Halfway up the neck, at 238, the share is 0.5; one strip above the chest, at 258, it is
        // just 0.07.
        const float share = way * way * (3 - 2 * way); // without a kink at either end
        const float angle = glm::radians(degrees * share);
        for (float x : {0.0f, shown.size.x}) {
            const Vec2 arm = Vec2(x, y) - neck;
            // The picture's y grows downwards, so with these signs positive degrees turn
            // anticlockwise on the screen: a head that faces right tips back and looks up.
            const Vec2 at = neck + Vec2(arm.x * std::cos(angle) + arm.y * std::sin(angle) + aside * share,
                                        arm.y * std::cos(angle) - arm.x * std::sin(angle));
            mesh.vertices.emplace_back((at.x - Middle) * metres, (Ground - at.y) * metres, 0);
            // Taken from the unbent point, so the picture bends along with the mesh. Its rows
            // count from the top and v from the bottom, hence the 1 less.
            mesh.uv.emplace_back(x / shown.size.x, 1 - y / shown.size.y);
        }
    }
    // Each row has a left and a right vertex, so a strip uses its own two and those of the row
    // above: the first gives 0, 2, 3 and 0, 3, 1.
    for (uint32_t row = 0; row + 1 < rows.size(); row++)
        for (uint32_t corner : {0, 2, 3, 0, 3, 1}) mesh.triangles[0].push_back(row * 2 + corner);
}

// ---- what it can do

namespace {

engine::AnimationTrack Shows(float picture) {
    return {"stand", Animated::Value, engine::Curve::Constant(picture), "picture"};
}

engine::AnimationTrack GoesBy(float speed) {
    return {"stand", Animated::Value, engine::Curve::Constant(speed), "speed"};
}

} // namespace

std::vector<engine::AnimationClip> FigureClips() {
    // The first and last keys are equal, so the loop closes without a jump.
    const engine::Curve breath{{{0, 1}, {1.6f, 1.012f}, {3.2f, 1}}};
    // Each standing pose also sets the speed to 0. The figure keeps the last speed it was given,
    // so after a walk it would glide on without this.
    const auto pose = [&](const char* name, float picture) {
        return engine::AnimationClip{
            .name = name,
            .length = 3.2f,
            .loops = true,
            .tracks = {Shows(picture), GoesBy(0), {"stand/body", Animated::ScaleY, breath}}};
    };
    // Two steps, each with a picture of the legs apart and one of them passing, when the body is highest.
    constexpr float step = 0.36f;
    // The low points fall in the middle of pictures 3 and 5, the high ones in the middle of 4 and
    // 6; a change of the picture track would put them out of step.
    const engine::Curve hop{{{0, 0.015f},
                             {step * 0.25f, 0},
                             {step * 0.75f, 0.03f},
                             {step * 1.25f, 0},
                             {step * 1.75f, 0.03f},
                             {step * 2, 0.015f}}};
    const engine::Curve sway{{{0, -2.5f}, {step, 2.5f}, {step * 2, -2.5f}}};
    // The walk's track runs from 3 to 7 in 0.72 seconds and is cut to whole numbers, so pictures 3
    // to 6 show for 0.18 seconds each.
    return {pose("idle", 0),
            pose("thoughtful", 1),
            pose("proud", 2),
            {.name = "walk",
             .length = step * 2,
             .loops = true,
             .tracks = {{"stand", Animated::Value, engine::Curve::Linear(0, 3, step * 2, 7), "picture"},
                        GoesBy(1.1f),
                        {"stand/body", Animated::Y, hop},
                        {"stand/body", Animated::Angle, sway}}}};
}

std::vector<engine::AnimatorStep> FigureSteps() {
    std::vector<engine::AnimatorStep> steps;
    // The flags bear the names of the clips, so SetProperty with such a name starts the pose, and
    // turning it off leads back to idle.
    for (const char* pose : {"thoughtful", "proud", "walk"}) steps.push_back({.to = pose, .flag = pose});
    for (const char* pose : {"thoughtful", "proud", "walk"})
        steps.push_back({.from = pose, .to = "idle", .flag = pose, .flagIs = false});
    return steps;
}

std::vector<const engine::Sprite*> FigurePictures(const std::string& person) {
    std::vector<const engine::Sprite*> pictures;
    // The order is the numbering that the clips use: 0 to 2 are the standing poses, 3 to 6 the
    // walk.
    for (const char* pose : {"standing_glad", "standing_thoughtful", "standing_proud", "walking_0",
                             "walking_1", "walking_2", "walking_3"})
        pictures.push_back(engine::GetSprite("people/" + person + "_" + pose));
    return pictures;
}

} // namespace ZVMatch3
