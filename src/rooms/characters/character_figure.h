#pragma once

#include "engine/draw/mesh_renderer.h"
#include "engine/draw/sprite.h"
#include "engine/motion/animator.h"

namespace ZVMatch3 {

// A painted character: one picture for each pose, upright on the ground where its avatar stands. It always
// shows its painted side to the camera, mirrored if the avatar looks to the left. The head is the upper part
// of the picture, which bends at the neck.
//
//     avatar               turned and moved in the room
//       stand              CharacterFigure: faces the camera
//         body             the picture, moved by the animator's clips
class CharacterFigure : public engine::Component, public engine::TakesAnimated {
public:
    std::vector<const engine::Sprite*> pictures; // the animator chooses by "picture"
    float height = 1.75f;                        // of the person, in metres
    engine::Ref<engine::SceneObject> avatar;     // goes forward by "speed", in metres a second
    engine::Ref<engine::MeshRenderer> body;
    engine::Ref<engine::SceneObject> viewer; // the camera's object

    // For this frame. The head turns to a place, as far as the weight lets it.
    void GoForward();
    void Pose(engine::Vec3 lookAt, float weight);

    void SetAnimated(std::string_view name, float value) override;

private:
    void Bend(float degrees, float aside);

    size_t picture = 0;
    float speed = 0;
};

// Clips and steps of an animator on the avatar: it is "idle" until one of the switches "thoughtful", "proud"
// or "walk" is on.
std::vector<engine::AnimationClip> FigureClips();
std::vector<engine::AnimatorStep> FigureSteps();
// The pictures that they count on.
std::vector<const engine::Sprite*> FigurePictures(const std::string& person);

} // namespace ZVMatch3
