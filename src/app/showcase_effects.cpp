/*
 * Builds a page of effects below one object. The wave, the chick and the turning star run by
 * themselves, while the two lettered titles, the cup and the sparks wait for the button and are
 * played together by it. Small helpers make one effect each and hand back a reference where the
 * button or another effect needs it: the sparks start where the cup stands and aim at the star, so
 * both have to be made first.
 */
#include "app/showcase_effects.h"

#include <cmath>

#include "effects/frames/distorted_image.h"
#include "effects/letters/celebration_letters.h"
#include "effects/letters/particles_follow_target.h"
#include "effects/letters/text_mesh_animation_controller.h"
#include "effects/letters/text_picture.h"
#include "effects/trigger_animation_every.h"
#include "effects/win_screen_animation.h"
#include "engine/app.h"
#include "engine/draw/sprite_renderer.h"
#include "engine/motion/skeleton_renderer.h"
#include "home/hud/invert_mask_image.h"

using namespace engine;

namespace {

// The letters become children of the title's own object, so they move with it; y only shifts the
// row within it, as for the second word, 1.7 lower than the first.
std::vector<Ref<SceneObject>> Letters(Ref<game::CelebrationLetters> title, const char* text, float y) {
    return game::LetterRow(
        Builder(*title->object),
        {.text = text, .style = {.size = 1.3f, .outline = 0.09f}, .color = White, .at = {0, y, 0}});
}

// Its wave runs again and again.
struct WavingText : Component {
    Ref<game::TextMeshAnimationController> text;

    // Runs from -0.5 up to 1.5 in four seconds and then jumps back: at 3 seconds it is 1.5 - 0.5 =
    // 1, at 4 seconds -0.5 again. So it passes through 0 to 1, the span of the scale curve, with
    // some time to spare at both ends.
    void Update() override { text->t = std::fmod(float(App::Get().clock.time) / 2, 2.0f) - 0.5f; }
};

void Wave(Builder& build) {
    const Builder here = build.Child("wave").At({-8.6f, -0.4f, 0});
    here.Object().SetLocalScale(Vec3(0.22f));
    const auto text = here.Add<game::TextMeshAnimationController>();
    text->scaleCurve = {{{0, 1}, {0.5f, 1.6f}, {1, 0}}};
    text->delay = 0.5f;
    text->picture = here.Add<MeshRenderer>();
    text->picture->material = std::make_shared<Material>();
    // The text is drawn once into a picture of 30 by 10 units at 24 pixels each, 720 by 240 in
    // all. The object's scale of 0.22 then brings it down to 6.6 by 2.2 units.
    text->picture->material->SetMainTexture(game::TextPicture(
        "A wave",
        {.size = {30, 10}, .pixelsPerUnit = 24, .style = {.wrap = false, .outline = 0.09f}, .color = White}));
    here.Add<WavingText>()->text = text;
}

// The picture's path also names the new object. The clip is the animator's only one and is found
// by its name, which the caller has to repeat to the component that plays it.
Ref<Animator> Picture(Builder& build, const char* picture, Vec3 at, const AnimationClip& clip) {
    const Builder here = build.Child(picture).At(at);
    here.Add<SpriteRenderer>()->sprite = GetSprite(picture);
    auto animator = here.Add<Animator>();
    animator->clips = {clip};
    // Otherwise it would start as soon as the page is shown, and not when its owner says so.
    animator->playsOnEnable = false;
    return animator;
}

// A figure on bones that hops, flaps and blinks.
void Chick(Builder& build) {
    auto data = std::make_shared<SkeletonData>();
    // Both wings hang on the body, so they rise with it. The left one is mirrored by its scale of
    // -1, which lets one picture serve both sides, and its angle has the opposite sign.
    data->bones = {{.name = "body"},
                   {.name = "left", .parent = "body", .at = {-84, -14}, .scale = {-1, 1}, .angle = 50},
                   {.name = "right", .parent = "body", .at = {84, -14}, .angle = -50}};
    // Makes a slot named after the first picture, which is also what it shows at first; the others
    // can be put in its place later. The list must not be empty. Slots are added from back to
    // front: feet, body, wings, face.
    const auto part = [&](const char* bone, Vec2 at, const std::vector<std::string>& pictures) {
        data->slots.push_back({.name = pictures[0], .bone = bone, .attachment = pictures[0]});
        for (const std::string& each : pictures)
            data->slots.back().attachments.push_back({each, "ui/chick/" + each, at});
    };
    part("body", {0, -105}, {"feet"});
    part("body", {0, 20}, {"body"});
    for (const char* side : {"left", "right"}) part(side, {42, 5}, {"wing"});
    part("body", {0, 4}, {"face_open", "face_blink"});
    // The hop takes 0.6 seconds of the 2, with two flaps on the way, and the rest is a pause. In
    // it the slot "face_open" shows the closed eyes from 1.3 to 1.45. Bones and slots are matched
    // by name, so these have to agree with those above.
    data->animations = {
        {.name = "hop",
         .length = 2,
         .tracks = {{"body", Animated::Y, {{{0, 0}, {0.3f, 60}, {0.6f, 0}}}},
                    {"left", Animated::Angle, {{{0, 0}, {0.15f, -90}, {0.3f, 0}, {0.45f, -90}, {0.6f, 0}}}},
                    {"right", Animated::Angle, {{{0, 0}, {0.15f, 90}, {0.3f, 0}, {0.45f, 90}, {0.6f, 0}}}}},
         .changes = {{1.3f, "face_open", "face_blink"}, {1.45f, "face_open", "face_open"}}}};

    const auto figure = build.Child("chick").At({7.6f, -0.45f, 0}).Add<SkeletonRenderer>();
    // The bones and clips have to be there before the player is told to run "hop" by name.
    figure->SetData(data);
    figure->Player().Set(0, "hop", true);
}

void Frames(ui::Builder& canvas) {
    const auto frame =
        canvas.Empty({.name = "distorted frame", .at = {-560, -330}}).Add<game::DistortedImage>();
    frame->sprite = GetSprite("ui/panel");
    // Four corners set one by one, so that no side runs parallel to the canvas: the lower edge
    // falls by 40 from left to right, the upper one by 60.
    frame->bl = {-250, -90, 0};
    frame->br = {230, -130, 0};
    frame->tr = {270, 60, 0};
    frame->tl = {-190, 120, 0};

    // Shares its centre with the panel below and is smaller, so the hole lies inside it. It is
    // made first, since a stencil has to be written before the picture that it cuts is drawn.
    canvas.Empty({.name = "hole", .at = {640, -330}, .size = {260, 260}}).Add<Decor::StencilMask>()->sprite =
        GetSprite("icons/heart");
    canvas.Empty({.name = "with a hole", .at = {640, -330}, .size = {480, 320}})
        .Add<Decor::InvertMaskImage>()
        ->sprite = GetSprite("ui/panel");
}

// It grows, and goes again.
Ref<game::WinScreenAnimation> Cup(Builder& build) {
    auto cup = build.Child("win").Add<game::WinScreenAnimation>();
    Builder inside(*cup->object);
    cup->animationAnimator =
        Picture(inside, "icons/trophy", {0, -0.4f, 0},
                {.name = "win",
                 .length = 3,
                 .tracks = {{"", Animated::Scale, {{{0, 0}, {0.5f, 2}, {2.7f, 2}, {3, 0}}}}}});
    cup->animationTransform = cup->animationAnimator->object;
    // Has to match the clip's name above. That clip grows to 2 within half a second, holds until
    // 2.7 and is back at 0 after 3.
    cup->stateNameToPlay = "win";
    return cup;
}

// Turns now and then.
Ref<game::TriggerAnimationEvery> Star(Builder& build) {
    auto star = build.Child("now and then").Add<game::TriggerAnimationEvery>();
    Builder beside(*star->object);
    star->animator = Picture(beside, "icons/star", {5, -0.4f, 0},
                             {.name = "turn", .tracks = {{"", Animated::Angle, {{{0, 0}, {1, 360}}}}}});
    // The name of the clip above, one full turn in a second. How often it comes is left to the
    // component's own setting.
    star->stateToPlay = "turn";
    return star;
}

Ref<game::ParticlesFollowTarget> Sparks(const Builder& from, Ref<SceneObject> target) {
    // Thirty a second for 0.6 seconds makes about 18 sparks a burst. It does not play when
    // enabled, but waits for the button.
    from.Add<ParticleSystem>()->settings = {.picture = "effects/star",
                                            .duration = 0.6f,
                                            .playsOnEnable = false,
                                            .rate = 30,
                                            .lifetime = 1,
                                            .startSize = {0.3f, 0.6f},
                                            .custom = {0.5f, 2}};
    auto sparks = from.Add<game::ParticlesFollowTarget>();
    sparks->targetTransform = target;
    return sparks;
}

} // namespace

void ShowcaseEffects(Builder& build, Ref<Camera> camera) {
    const auto complete =
        build.Child("level complete").At({-4.8f, 4, 0}).Add<game::LevelCompleteEffectController>();
    complete->levelCharacters = Letters(complete, "LEVEL", 0);
    complete->completeCharacters = Letters(complete, "COMPLETE", -1.7f);
    const auto praise = build.Child("well done").At({4.8f, 3.2f, 0}).Add<game::WellDoneEffectController>();
    praise->characters = Letters(praise, "WELL DONE", 0);
    Wave(build);
    Chick(build);

    const auto cup = Cup(build);
    const auto star = Star(build);
    // The target is the object with the star's picture, 5 units to the side, not the empty one
    // that holds it.
    const auto sparks = Sparks(build.Child("sparks").At(cup->object->Position()), star->animator->object);

    ui::Builder canvas = ui::Builder(build).Canvas({.camera = camera});
    Frames(canvas);
    canvas
        .Button({.name = "again",
                 .picture = "ui/button_green",
                 .text = "Again",
                 .at = {0, -330},
                 .size = {320, 130}})
        .OnClick([complete, praise, sparks, cup] {
            complete->Play();
            praise->Play();
            sparks->Play();
            cup->ShowAnimation({}, {});
        });
}
