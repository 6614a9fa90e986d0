/*
 * Lets the player spray paint onto a part by dragging a can. The can follows the pointer and
 * passes each screen position to the tool, which casts a ray from the car's camera and paints a
 * sphere where it hits. Painting only marks the paint as fresh; Update counts it later, turns the
 * camera while the finger is down and reports completion once it is up and enough is covered. Init
 * must come first, since it supplies the arguments and connects the can to the tool.
 */
#include "cars/tools/car_spray_tool.h"

#include "core/basics/frame_time.h"
#include "core/scenes/particle_utilities.h"
#include "core/scenes/zv_util.h"
#include "core/scenes/zv_util_ui.h"
#include "engine/input/colliders.h"
#include "screens/dialogs/dialog_looks.h"

namespace ZVMatch3 {

namespace ui = engine::ui;
using engine::Clamp01;
using engine::Pointer;
using engine::Ref;
using engine::Vec2;
using engine::Vec3;

// ---- the can

void CarSprayToolTarget::Init(std::function<void(Vec2)> newOnDrag) {
    onDrag = std::move(newOnDrag);
    ZVUtil::Hide(sprayParticleSystem);
    notPressedStyle.Apply();
    // A press left over from the last use must not count as a drag.
    dragState = {};
}

void CarSprayToolTarget::SetPosition(const Pointer& pointer) {
    object->SetPosition(pointer.OnPlane(*object->Parent()));
    // The can itself lies in its parent's plane, but the camera and the ray need the raw screen
    // position.
    dragState.lastScreenPosition = pointer.position;
    engine::Call(onDrag, pointer.position);
}

// Runs for a press and again when that press becomes a drag, so each step must bear repeating.
// Moving first lets the mist start at the finger, not where the can was left.
void CarSprayToolTarget::Begin(const Pointer& pointer) {
    SetPosition(pointer);
    ZVUtil::Show(sprayParticleSystem);
    game::ParticleSystemHelper::SetEmmisionActiveRecursive(sprayParticleSystem, true);
    pressedStyle.Apply();
    dragState.isDragging = true;
}

void CarSprayToolTarget::End(const Pointer& pointer) {
    SetPosition(pointer);
    // Only the emission stops. The system stays visible, so mist already in the air can fade out.
    game::ParticleSystemHelper::SetEmmisionActiveRecursive(sprayParticleSystem, false);
    notPressedStyle.Apply();
    dragState.isDragging = false;
}

// ---- the tool

void CarSprayTool::Init(const InitArguments& arguments) {
    initArguments = arguments;
    const Ref<PaintTransformation>& paint = arguments.paintTransformation;
    // With no textures to paint, the share starts at 1 and the next Update without a drag finishes
    // the step. With no transformation at all it stays 0, and only the button finishes.
    currentFillPercentage = paint && paint->paintableTextures.empty() ? 1 : 0;
    isPaintFresh = false;
    object->SetActive(true);
    // What is painted takes its touches itself: nothing that is finished may stand before it.
    if (auto scene = arguments.screen->Scene()) scene->carModel->SetCollidersActive(false);
    sprayTool->sprayParticleSystem->settings.colors = {arguments.paint.WithAlpha(0.85f)};
    sprayTool->Init(engine::Callback<Vec2>(this, &CarSprayTool::OnDrag));
    sprayTool->object->SetLocalPosition(Vec3(0));
    UpdateFill(0);
}

void CarSprayTool::UpdateFill(float percentage) {
    // The bar shows progress towards the threshold, not the whole part: at a threshold of 0.8, a
    // painted share of 0.4 shows as 50%, and 0.8 already fills the bar. A threshold of zero shows
    // an empty bar instead of dividing by it.
    const float fill = fillTreshold > 0 ? Clamp01(percentage / fillTreshold) : 0;
    fillImage->SetSilently(fill);
    // A share that is shown as 0.29 is often a little less in memory.
    ZVUtil::ChangeText(fillText, fmt::format("{}%", int(std::floor(fill * 100 + 1e-4f))));
}

// Empty before Init and while no car is loaded; the callers then do nothing.
Ref<CarCamera> CarSprayTool::Camera() const {
    const auto scene = initArguments.screen ? initArguments.screen->Scene() : Ref<CarScene>();
    return scene ? scene->camera : Ref<CarCamera>();
}

void CarSprayTool::OnDrag(Vec2 screenPosition) {
    const auto orbit = Camera();
    if (!orbit) return;
    if (auto hit = engine::CastRay(orbit->camera->ScreenRay(screenPosition))) HandleHitPoint(hit->point);
}

void CarSprayTool::HandleHitPoint(Vec3 hitPointWorldPosition) {
    const Ref<PaintTransformation>& paint = initArguments.paintTransformation;
    if (!paint) return;
    // The brush is white whatever the paint: initArguments.paint colours only the mist.
    paint->RenderSphere({.worldPosition = hitPointWorldPosition,
                         .brushColor = engine::White,
                         .brushSize = spraySize,
                         .brushHardness = 0.01f});
    isPaintFresh = true;
}

void CarSprayTool::HandleCamera(Vec2 screenPosition) {
    const auto orbit = Camera();
    // A horizontal bound of 1 turns off camera movement on both axes.
    if (!orbit || viewportBoundsX == 1) return;
    // Moves the origin to the middle of the view, so the edges lie at -1 and 1.
    const Vec2 place = Vec2(orbit->camera->ScreenToViewport(Vec3(screenPosition, 0))) * 2.0f - 1.0f;
    const auto nearEdge = [](float at, float bound) {
        // Rises from 0 at the bound to 1 at the edge. With a bound of 0.5, a can at 0.75 gives
        // 0.5, which at a speed of 260 is 130 pixels a second. A bound of 1 would divide by zero,
        // so it gives no push.
        const float share = bound < 1 ? Clamp01((std::abs(at) - bound) / (1 - bound)) : 0;
        return at >= 0 ? share : -share;
    };
    const Vec2 push(nearEdge(place.x, viewportBoundsX), nearEdge(place.y, viewportBoundsY));
    if (push != Vec2(0)) orbit->Move(push * viewportSpeed * FrameTime());
}

void CarSprayTool::ButtonCallback_OnFinish() { engine::Call(initArguments.onDone); }

void CarSprayTool::Update() {
    const CarSprayToolTarget::DragState& drag = sprayTool->dragState;
    // Counting waits for the graphics processor: while one sprays, every fourth frame is enough.
    if (isPaintFresh && (!drag.isDragging || engine::App::Get().clock.frame % 4 == 0)) {
        isPaintFresh = false;
        // The transformation needs no test here, because paint is marked fresh only after one was
        // found. Counting comes before the check below, so the last strokes are included once the
        // finger lifts.
        currentFillPercentage = initArguments.paintTransformation->FillPercent();
        UpdateFill(currentFillPercentage);
    }
    if (drag.isDragging) return HandleCamera(drag.lastScreenPosition);
    // Nothing here hides the tool, so this repeats each frame until the receiver of onDone puts it
    // away.
    if (currentFillPercentage >= fillTreshold) ButtonCallback_OnFinish();
}

// ---- how it looks

namespace {

// Its nozzle is where the finger is.
Ref<CarSprayToolTarget> BuildCan(const ui::Builder& place) {
    const auto grip = place.Panel({.name = "can", .size = {190, 190}, .color = engine::Clear});
    auto can = grip.Add<CarSprayToolTarget>();
    const auto halo = grip.Image(
        {.name = "halo", .picture = "effects/soft_dot", .size = {250, 250}, .color = {1, 1, 1, 0.35f}});
    // One halo serves both styles: shown while the can waits, hidden while it sprays.
    can->notPressedStyle.shown = can->pressedStyle.hidden = {&halo.Object()};
    grip.Image({.picture = "cars/spray_can", .at = {14, -84}})->takesTouches = true;
    const auto mist = grip.Child("mist").Add<engine::ParticleSystem>();
    mist->object->SetLocalScale(Vec3(100)); // its units are the world's, not a canvas's
    mist->settings = {.loops = true,
                      .rate = 90,
                      .shape = engine::EmissionShape::Circle,
                      .size = {0.1f, 0.1f},
                      .lifetime = {0.25f, 0.5f},
                      .speed = {0.5f, 1.6f},
                      .startSize = {0.5f, 1.1f},
                      .sizeOverLife = {{{0, 0.4f}, {1, 1}}},
                      .colorOverLife = {{{0, engine::White}, {1, engine::White.WithAlpha(0)}}}};
    can->sprayParticleSystem = mist;
    return can;
}

} // namespace

Ref<CarSprayTool> BuildCarSprayTool(const ui::Builder& build) {
    const auto place = build.Empty({.name = "spray", .anchor = ui::Fill});
    auto tool = place.Add<CarSprayTool>();
    tool->viewportSpeed = {260, 160}; // pixels a second, as a finger would turn the car

    const auto progress =
        place.Empty({.name = "progress", .at = {0, 84}, .size = {760, 80}, .anchor = ui::Bottom});
    tool->fillImage = AddProgressBar(progress, {0, 0}, 700);
    tool->fillText = progress.Text({.name = "share", .text = "0%", .fontSize = 42, .style = ui::OnButtons});

    tool->sprayTool = BuildCan(place);
    // Over the can, wherever that was left.
    place
        .Button({.name = "finish",
                 .picture = "ui/button_round",
                 .at = {-110, 110},
                 .size = {140, 140},
                 .anchor = ui::BottomRight,
                 .icon = "icons/tick",
                 .iconSize = {86, 86}})
        .OnClick(tool, &CarSprayTool::ButtonCallback_OnFinish);
    place.Hidden();
    return tool;
}

} // namespace ZVMatch3
