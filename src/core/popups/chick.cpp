/*
 * Puts the chick together from pictures and moves it with two countdowns in Update, one for the
 * eyes and one for the wings. AddChick makes the parts first and then sets the face and starts a
 * flap, so a new chick greets with its wings.
 */
#include "core/popups/chick.h"

#include <cmath>

#include "core/basics/frame_time.h"

namespace Popup {

using engine::Vec2;

namespace {

constexpr float BlinkTime = 0.12f, FlapTime = 0.7f;

// Seconds from one blink to the next: irregular, but the same in every run.
constexpr float Pauses[] = {2.9f, 0.25f, 3.7f, 2.3f, 4.1f};

struct FacePictures {
    const char *open, *blinking;
};
// In the order of Face. Happy eyes are closed already.
constexpr FacePictures Faces[] = {
    {"face_open", "face_blink"}, {"face_happy", "face_happy"}, {"face_sad", "face_sad_blink"}};

} // namespace

void Chick::SetFace(Face to) {
    shown = to;
    ShowFace(false);
}

void Chick::Flap() { flapTime = FlapTime; }

void Chick::Update() {
    const float passed = game::FrameTime();
    untilBlink -= passed;
    // From 0 down to -0.12 the eyes are closed; below that they open and the next pause begins.
    // The pauses are taken in turn, starting over after the fifth.
    if (untilBlink < -BlinkTime) {
        untilBlink = Pauses[blinks % std::size(Pauses)];
        blinks++;
        ShowFace(false);
    } else if (untilBlink < 0) {
        ShowFace(true);
    }
    if (flapTime > 0) {
        // Stopping at exactly 0 makes the last stroke 0, which leaves the wings at their resting
        // angle.
        flapTime = std::max(0.0f, flapTime - passed);
        // Six times pi over the whole time makes three full swings. With a resting angle of 40 the
        // wings move between 15 and 65.
        ShowWings(std::sin(flapTime / FlapTime * 6 * engine::Pi));
    }
}

void Chick::ShowFace(bool isBlinking) {
    const FacePictures& pictures = Faces[int(shown)];
    face->sprite =
        engine::GetSprite(std::string("ui/chick/") + (isBlinking ? pictures.blinking : pictures.open));
}

void Chick::ShowWings(float stroke) {
    // The left wing turns the opposite way because it is the mirrored picture. A chick without
    // wings has neither reference, and flapping it changes nothing.
    if (leftWing) leftWing->object->SetLocalEuler({0, 0, -leftAngle - 25 * stroke});
    if (rightWing) rightWing->object->SetLocalEuler({0, 0, rightAngle + 25 * stroke});
}

engine::ui::Made<Chick> AddChick(const engine::ui::Builder& build, const ChickSettings& s) {
    const auto place = build.Empty({.name = "chick", .at = s.at, .size = {200, 200}});
    // The parts are placed for a size of 200, so a chick of size 100 is scaled by 0.5.
    place.Scaled(s.size / 200);
    const auto chick = place.Add<Chick>();
    if (s.hasFeet) place.Image({.picture = "ui/chick/feet", .at = {0, -105}});
    place.Image({.picture = "ui/chick/body", .at = {0, 20}});
    if (s.hasWings) {
        // They turn around the shoulder.
        const Vec2 shoulder{0.14f, 0.56f};
        chick->rightWing = place.Image({.picture = "ui/chick/wing", .at = {84, -14}, .pivot = shoulder});
        chick->leftWing = place.Image({.picture = "ui/chick/wing", .at = {-84, -14}, .pivot = shoulder});
        chick->leftWing->object->SetLocalScale({-1, 1, 1});
        chick->leftAngle = s.leftWing;
        chick->rightAngle = s.rightWing;
    }
    chick->face = place.Image({.picture = "ui/chick/face_open", .at = {0, 4}});
    // Needs the face picture made just before, since it sets the sprite on it.
    chick->SetFace(s.face);
    chick->Flap();
    return engine::ui::Made<Chick>(chick);
}

} // namespace Popup
