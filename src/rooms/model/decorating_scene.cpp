/*
 * Builds a room from the description of its picture, fits it to the camera, and answers for its
 * things, progress, view and characters. CreateSceneBehaviours takes over the config and makes a
 * child for each object in it; Init later fits the picture and gives the things their room's
 * backend. Two nested transforms divide the work: the outer takes zoom, pan and tilt, the inner
 * only the fit, so each can change without the other. Calls about characters go on to the
 * animation player and the renderer, which may be absent.
 */
#include "rooms/model/decorating_scene.h"

#include <algorithm>

#include "core/basics/frame_time.h"
#include "engine/app.h"
#include "engine/lists.h"
#include "engine/texts.h"
#include "rooms/model/decorating_scene_config.h"
#include "screens/stack/screen_settings.h"

namespace ZVMatch3 {

using engine::Ref;
using engine::Vec2;
using engine::Vec3;
using GroupDefinition = DecoratingScene::GroupDefinition;

// ---- building it

void DecoratingScene::CreateSceneBehaviours(GraphicsSceneConfig newConfig) {
    // The old behaviours point into config, so they must go before it is replaced. If they can't,
    // the old config stays as well.
    if (!DestroyAllObjectBehaviours()) {
        engine::LogError("{} keeps its things: not all below \"offset\" are its own", RoomName());
        return;
    }
    config = std::move(newConfig);
    if (!rootTransform) rootTransform = &object->NewChild("root");
    if (!offsetTransform) offsetTransform = &rootTransform->NewChild("offset");
    // Each behaviour is tied to an element of config.objects, so that vector must not grow or
    // shrink afterwards.
    for (GraphicsSceneConfig::VisualObject& each : config.objects) CreateVisualObjectBehaviour(each);
}

void DecoratingScene::CreateVisualObjectBehaviour(GraphicsSceneConfig::VisualObject& visualObject) {
    const auto behaviour = offsetTransform->NewChild(visualObject.name).Add<VisualObjectBehaviour>();
    behaviour->Init(visualObject);
    // Other things get their child and behaviour too, but stay out of this list, so groups,
    // progress and lookup by name pass them over.
    if (behaviour->IsPlayerControlledObject()) visualObjectBehaviours.push_back(behaviour);
}

bool DecoratingScene::DestroyAllObjectBehaviours() {
    if (!offsetTransform) return true;
    // Everything is gathered before anything is destroyed, so a single child without the behaviour
    // leaves the room untouched. It goes by the children because visualObjectBehaviours lacks the
    // things the player doesn't control.
    std::vector<Ref<VisualObjectBehaviour>> all;
    for (const engine::SceneObject* child : offsetTransform->Children()) {
        if (child->IsDying()) continue;
        all.push_back(child->Get<VisualObjectBehaviour>());
        if (!all.back()) return false;
    }
    for (const Ref<VisualObjectBehaviour>& behaviour : all) behaviour->DestroySelf();
    visualObjectBehaviours.clear();
    return true;
}

void DecoratingScene::DestroyCharacterScene() {
    if (roomSceneRender) engine::DestroyNow(roomSceneRender->object);
    // The object to destroy is known only to the component behind the layer, hence the cast.
    if (const auto* layer = dynamic_cast<engine::Component*>(characterScene.Get()))
        engine::Destroy(layer->object);
    characterScene = {};
}

GraphicsSceneConfig DecoratingScene::CreateConfig() const {
    GraphicsSceneConfig copy{.width = config.width, .height = config.height};
    // Takes only the things the player controls, so the copy can hold fewer objects than config.
    for (const Ref<VisualObjectBehaviour>& behaviour : visualObjectBehaviours)
        copy.objects.push_back(*behaviour->visualObject);
    return copy;
}

void DecoratingScene::ShowAll() {
    for (const Ref<VisualObjectBehaviour>& behaviour : visualObjectBehaviours)
        behaviour->ShowVariationBehaviour(engine::App::Get().freeRandom.Range(0, 3));
}

void DecoratingScene::ShowGroup(int groupIndex) {
    for (const Ref<VisualObjectBehaviour>& behaviour : visualObjectBehaviours) {
        const bool isInGroup = behaviour->visualObject->sceneObjectInfo.groupIndex == groupIndex;
        behaviour->ShowVariationBehaviour(isInGroup ? 0 : -1);
    }
}

// ---- setting it up

void DecoratingScene::Init(engine::Camera& camera, float additionalMargin, Ref<RoomSpeachBubbles> screen) {
    roomScreen = screen;
    if (animationPlayer) animationPlayer->Init(*this);
    ResetZoomIn();
    ScaleToFitInCamera(camera, additionalMargin);
    camera.background = backgroundColor.WithAlpha(1);
    // Clears only the bits of the characters' layers, so this camera passes them over and keeps
    // its others.
    if (characterScene) camera.layers &= ~characterScene->Layers();

    const game::RoomsBackend::RoomAccessor room = RoomBackend();
    for (const Ref<VisualObjectBehaviour>& behaviour : visualObjectBehaviours) behaviour->Init(room);
    InitRuntimeData();
}

// What must be seen covers the view; beyond it one side of the picture may be cut off. The zoom, the pan and
// the tilt come on top of that.
void DecoratingScene::ScaleToFitInCamera(const engine::Camera& camera, float additionalMargin) {
    const SceneObjectsDB::MarginsInfo& margins = SceneObjectsDB::Instance().maxMargins;
    const Vec2 picture(config.width, config.height);
    const Vec2 view(camera.ViewportToWorld({1, 1, 0}) - camera.ViewportToWorld({0, 0, 0}));
    // World units per pixel that each axis needs. The margin comes off both sides, hence twice:
    // with a visible share of 1, a margin of 100 leaves 800 of a height of 1000, and a view 10
    // high needs 10 / 800 = 0.0125.
    const Vec2 scales = view / (margins.VisibleScenePercent() * picture - 2 * additionalMargin);
    // The larger scale fills both axes. A 2000 x 1000 picture without margins in a 16 x 10 view
    // gives 0.008 and 0.01; at 0.01 it is 20 wide, and 2 are cut off on the left and right.
    const float scale = std::max(scales.x, scales.y);
    const Vec2 offset = margins.MarginsOffset();

    offsetTransform->SetLocalScale({scale, scale, 1});
    // Pixels count to the right from the left edge, and downward as negative y. Without a margin
    // offset the picture's middle lands on the world's origin: at scale 0.01 a 2000 x 1000 picture
    // has its top left corner at (-10, 5).
    offsetTransform->SetLocalPosition(
        object->ToLocal({(offset.x - picture.x) * scale / 2, (picture.y - offset.y) * scale / 2, 0}));
}

void DecoratingScene::InitRuntimeData() {
    // Settings or an entry for this room may be missing; the things are then set up with null.
    const auto* settings = DecoratingSceneConfig::Instance();
    const auto* room = settings ? settings->GetRoomConfig(RoomName()) : nullptr;
    for (const Ref<VisualObjectBehaviour>& behaviour : visualObjectBehaviours)
        behaviour->InitRuntimeData(room);
}

game::RoomsBackend::RoomAccessor DecoratingScene::RoomBackend() const {
    return game::RoomsBackend::Instance().GetRoom(RoomName());
}

// This goes through the root as well, so the result shifts with the current zoom, pan and tilt.
Vec3 DecoratingScene::PSDToWorldPoint(Vec2 point) const { return offsetTransform->ToWorld(Vec3(point, 0)); }

Vec2 DecoratingScene::WorldToPSDPoint(Vec2 point) const {
    return Vec2(offsetTransform->ToLocal(Vec3(point, 0)));
}

// ---- groups and progress

const GroupDefinition* DecoratingScene::GetGroupForIndex(int index) const {
    return engine::FindIn(groupDefinitions, index, &GroupDefinition::groupIndex);
}

bool DecoratingScene::IsAllElementsPickedUpInGroup(int index) const {
    return std::ranges::all_of(visualObjectBehaviours, [&](Ref<VisualObjectBehaviour> behaviour) {
        const GraphicsSceneConfig::VisualObject& thing = *behaviour->visualObject;
        return thing.sceneObjectInfo.groupIndex != index || thing.IsOwned();
    });
}

const GroupDefinition* DecoratingScene::CurrentGroup() const {
    // The order of the definitions decides, not the size of groupIndex. A group without things
    // counts as complete and is stepped over.
    for (const GroupDefinition& group : groupDefinitions)
        if (!IsAllElementsPickedUpInGroup(group.groupIndex)) return &group;
    return nullptr;
}

int DecoratingScene::OwnedItemsCount() const {
    return int(std::ranges::count_if(visualObjectBehaviours, [](Ref<VisualObjectBehaviour> behaviour) {
        return behaviour->visualObject->IsOwned();
    }));
}

RoomProgressState DecoratingScene::GetRoomProgressState() const {
    return {OwnedItemsCount(), int(visualObjectBehaviours.size())};
}

Ref<VisualObjectBehaviour> DecoratingScene::GetBehaviour(const std::string& name) const {
    for (const Ref<VisualObjectBehaviour>& behaviour : visualObjectBehaviours)
        if (engine::Lower(behaviour->object->name) == name) return behaviour;
    return {};
}

// ---- the view

void DecoratingScene::ZoomIn(const VisualObjectBehaviour& towards) {
    const ConfirmPurchasePanelSettings& settings = ScreenSettings::Get().confirmPurchasePanelSettings;
    const float share = engine::Clamp01(settings.moveTowardsFactor); // of the way and of the zoom
    // The root moves against the thing's position, which brings the thing nearer the middle. With
    // a share of 0.5, a thing at (4, 2) gives a shift of (-2, -1), and a zoomInFactor of 1.4 gives
    // a scale of 1.2.
    animationEnum =
        MoveRoot(PSDToWorldPoint(Vec2(towards.IconHandlePosition())) * -share,
                 1 + (settings.zoomInFactor - 1) * share, settings.zoomInDuration, settings.curve);
}

void DecoratingScene::ZoomOut() {
    // Drops a zoom that is still running, which leaves the view where it has got to.
    animationEnum = {};
    const ConfirmPurchasePanelSettings& settings = ScreenSettings::Get().confirmPurchasePanelSettings;
    // Compares squared distances, so 1e-10 stands for about 0.00001. A view already at rest gets
    // no new routine.
    const auto differs = [](Vec3 a, Vec3 b) { return glm::dot(a - b, a - b) >= 1e-10f; };
    if (differs(RootTransformScale(), Vec3(1)) || differs(rootTransformOffset, Vec3(0)))
        animationEnum = MoveRoot(Vec3(0), 1, settings.zoomOutDuration, settings.outCurve);
}

// The curve is taken by value because the coroutine lives on after the call, stepped by Update.
engine::Routine DecoratingScene::MoveRoot(Vec3 endPosition, float endScale, float duration,
                                          engine::Curve curve) {
    // Starting from the present state lets a zoom that replaces another go on without a jump.
    const Vec3 startScale = RootTransformScale(), startPosition = rootTransformOffset;
    co_await During(duration, [&](float share) {
        const float t = curve.Eval(share);
        // Unclamped, so a curve that rises above 1 can overshoot the end and come back.
        SetRootTransformScale(engine::LerpUnclamped(startScale, Vec3(endScale, endScale, 1), t));
        SetRootTransformOffset(engine::LerpUnclamped(startPosition, endPosition, t));
    });
}

void DecoratingScene::ResetZoomIn() {
    rootTransform->SetLocalPosition(Vec3(0));
    rootTransform->SetLocalScale(Vec3(1));
}

void DecoratingScene::SetRootTransformOffset(Vec3 offset) {
    rootTransformOffset = offset;
    SetRootTransform();
}

void DecoratingScene::SetRootTransformOffsetAcceleration(Vec3 offset) {
    rootTransformOffsetAcceleration = offset;
    SetRootTransform();
}

void DecoratingScene::SetRootTransform() {
    // Pan and tilt are stored apart and added only here, so setting one keeps the other: (-2, -1)
    // and (0.1, 0) give (-1.9, -1).
    rootTransform->SetLocalPosition(rootTransformOffset + rootTransformOffsetAcceleration);
}

// ---- characters

const AnimationSequence* DecoratingScene::RunningAnimation() const {
    return animationPlayer ? animationPlayer->LastAnimation() : nullptr;
}

std::vector<const AnimationSequence*> DecoratingScene::GetAvailableSequences() const {
    if (!animationPlayer) return {};
    const auto* settings = DecoratingSceneConfig::Instance();
    const auto* group = settings ? settings->GetAnimationSequenceGroup(RoomName()) : nullptr;
    // The sequences returned belong to the settings, not to this room.
    if (group) return group->AvailableSequences(*this);
    engine::LogInfo("NO GROUP {}", RoomName());
    return {};
}

ChangeAnimationArguments
DecoratingScene::AnimationForVisualBehaviour(const VisualObjectBehaviour* behaviour) const {
    if (!animationPlayer || !behaviour) return {};
    return ChangeAnimationArguments::Create(RoomName(), behaviour->visualObject->name);
}

void DecoratingScene::PlayCharacterAnimation(const ChangeAnimationArguments& arguments) {
    // Without a player the completion is reported at once, so a caller waiting for the end still
    // goes on.
    if (animationPlayer)
        animationPlayer->Play(arguments);
    else if (arguments.onComplete)
        arguments.onComplete();
}

void DecoratingScene::StopCharacterAnimation() {
    if (!animationPlayer) return;
    animationPlayer->Stop();
    animationPlayer->HideAvatars();
}

void DecoratingScene::SetCharacterAlpha(float alpha) {
    // Without a renderer the speech bubble keeps its alpha too; otherwise both are set to the same
    // value.
    if (!roomSceneRender) return;
    if (roomScreen) roomScreen->SetSpeachBubbleAlpha(alpha);
    roomSceneRender->SetAlpha(alpha);
}

void DecoratingScene::SetCharacterAnimationAlpha(float alpha) {
    if (!roomSceneRender) return;
    if (roomScreen) roomScreen->SetSpeachBubbleAlpha(alpha);
    roomSceneRender->SetAnimationAlpha(alpha);
}

void DecoratingScene::AnimateCharacterAlphaTo(float alpha) {
    if (roomSceneRender) roomSceneRender->AnimateAlphaTo(alpha, 0.25f, roomScreen);
}

Vec3 DecoratingScene::CharacterBubblePosition(const Avatar* avatar) const {
    if (!avatar || !characterScene) return Vec3(0);
    const Vec3 pixel = characterScene->WorldToScreenPoint(avatar->BubblePosition());
    // The pixel's y counts up from the bottom edge, the picture's down from the top as negative
    // values. With a height of 1000, a y of 700 becomes -300, which is 300 below the top.
    return PSDToWorldPoint({pixel.x, pixel.y - float(config.height)});
}

} // namespace ZVMatch3
