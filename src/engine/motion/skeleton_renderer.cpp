/*
 * Puts an animated figure into the world or the UI and spares the work while nothing moves. Update
 * advances the player unless paused; LateUpdate counts down the frames since the last Wake and
 * then decides once whether to pause. The player's onTrackState calls Wake, so each start,
 * interruption or completion begins the countdown again.
 */
#include "engine/motion/skeleton_renderer.h"

#include "engine/app.h"
#include "engine/assets.h"

namespace engine {
namespace {

constexpr float UnitsPerPixel = 0.01f;

Mat4 InUnits(const SceneObject& object) {
    Mat4 m = object.LocalToWorld();
    // Only the axes shrink; the position is already in units of the world.
    m[0] *= UnitsPerPixel;
    m[1] *= UnitsPerPixel;
    return m;
}

} // namespace

void SkeletonFigure::SetData(std::shared_ptr<const SkeletonData> data) {
    // An empty skeleton replaces null, so the player always has data. The old player goes, with
    // its entries and listeners.
    player = std::make_unique<SkeletonPlayer>(data ? std::move(data) : std::make_shared<SkeletonData>());
    player->onTrackState = [this](bool) { Wake(); };
    Wake();
}

void SkeletonFigure::Load(const std::string& path) { SetData(Resources::Load<SkeletonData>(path)); }

SkeletonPlayer& SkeletonFigure::Player() {
    if (!player) SetData(nullptr);
    return *player;
}

const SkeletonPose& SkeletonFigure::Pose() {
    Wake();
    return Player().pose;
}

void SkeletonFigure::Wake() {
    framesLeft = FramesUntilPause;
    isPaused = false;
}

// With 3 frames left it answers false, false, true, and then false until the next Wake.
bool SkeletonFigure::IsTimeToLook() { return framesLeft > 0 && --framesLeft == 0; }

// ---- in the world

void SkeletonRenderer::Created() { onVisible += {this, &SkeletonRenderer::VisibilityChanged}; }

void SkeletonRenderer::VisibilityChanged(bool nowVisible) {
    if (!pausesItself) return;
    if (nowVisible)
        Wake();
    else
        isPaused = true;
}

void SkeletonRenderer::StayAwake() {
    pausesItself = false;
    isPaused = false;
}

void SkeletonRenderer::Update() {
    if (!isPaused) Player().Advance(App::Get().clock.deltaTime);
}

void SkeletonRenderer::LateUpdate() {
    if (pausesItself && IsTimeToLook()) isPaused = !IsVisible() || !Player().HasActiveTrack();
}

void SkeletonRenderer::Draw(DrawList& list) {
    // Reads the player directly: Pose() would wake the figure in each frame, and it would never
    // pause.
    if (player)
        player->pose.Draw(list, {.material = material.get(), .masking = masking}, color, InUnits(*object));
}

Bounds SkeletonRenderer::WorldBounds() const {
    return Bounds::Of(player ? player->pose.Box() : Rect(), InUnits(*object));
}

// ---- in the UI

void ui::SkeletonGraphic::Update() {
    const Clock& clock = App::Get().clock;
    if (!isPaused) Player().Advance(unscaledTime ? clock.unscaledDeltaTime : clock.deltaTime);
}

void ui::SkeletonGraphic::LateUpdate() {
    if (!isPaused && IsTimeToLook()) isPaused = !Player().HasActiveTrack();
}

void ui::SkeletonGraphic::Draw(DrawList& list, Look look, Color over) {
    if (player) player->pose.Draw(list, look, color * over, object->LocalToWorld());
}

} // namespace engine
