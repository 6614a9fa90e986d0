#pragma once

#include "engine/draw/camera.h"
#include "rooms/model/room_scene_render_object.h"
#include "rooms/model/visual_object_behaviour.h"
#include "screens/stack/loadable_scene.h"

namespace ZVMatch3 {

// A room: on the root of its scene, which bears the room's name.
//
//     kitchen          DecoratingScene
//       root           the zoom, and the pan towards a thing or with the device's tilt
//         offset       brings pixels of the picture into the world, so that the picture fills the camera
//           sofa       VisualObjectBehaviour, one for each thing
class DecoratingScene : public engine::Component {
public:
    struct AnimationDef {
        std::string groupName, animationName;

        FIELDS(groupName, animationName)
    };
    // Things that are offered together.
    struct GroupDefinition {
        int groupIndex = 0;
        std::string title;
        std::vector<std::string> toSayAfterGroupCompletes;
        AnimationDef playAfterFinish;

        FIELDS(groupIndex, title, toSayAfterGroupCompletes, playAfterFinish)
    };

    std::vector<GroupDefinition> groupDefinitions; // in the order in which they open
    engine::Color backgroundColor = engine::Black;
    std::vector<engine::Ref<VisualObjectBehaviour>> visualObjectBehaviours; // that can be bought

    // Each may be absent; the room then does without it.
    engine::Ref<RoomCharacterLayer> characterScene;
    engine::Ref<RoomAnimationPlayer> animationPlayer;
    engine::Ref<RoomSceneRenderObject> roomSceneRender;
    engine::Ref<RoomSpeachBubbles> roomScreen;

    // ---- building it, for recipes and tools
    void CreateSceneBehaviours(GraphicsSceneConfig config); // in place of all there were
    bool DestroyAllObjectBehaviours(); // false, and none goes, if a stranger is among them
    void DestroyCharacterScene();
    GraphicsSceneConfig CreateConfig() const; // a copy
    const GraphicsSceneConfig& Config() const { return config; }
    void ShowAll(); // each thing in one of its first three looks, drawn at random
    void ShowGroup(int groupIndex);

    // ---- setting it up, once it is loaded
    // The margin is what may be cut off at each side, in pixels of the picture.
    void Init(engine::Camera& camera, float additionalMargin, engine::Ref<RoomSpeachBubbles> screen);
    void ScaleToFitInCamera(const engine::Camera& camera, float additionalMargin);
    void InitRuntimeData();

    const std::string& RoomName() const { return object->name; }
    game::RoomsBackend::RoomAccessor RoomBackend() const;

    // ---- between the picture and the world
    engine::Vec3 PSDToWorldPoint(engine::Vec2 point) const;
    engine::Vec2 WorldToPSDPoint(engine::Vec2 point) const;
    engine::Vec3 PSDTransformationScale() const { return offsetTransform->LocalScale(); }
    engine::Ref<engine::SceneObject> PSDTransformationTransform() const { return offsetTransform; }

    // ---- groups and progress
    const GroupDefinition* GetGroupForIndex(int index) const;
    bool IsAllElementsPickedUpInGroup(int index) const; // also if it has none
    const GroupDefinition* CurrentGroup() const;        // the first that isn't; none at the end
    int OwnedItemsCount() const;
    RoomProgressState GetRoomProgressState() const;
    // By its name in lower case: with a capital letter in it nothing is found.
    engine::Ref<VisualObjectBehaviour> GetBehaviour(const std::string& name) const;

    // ---- the view: it goes towards a thing that is about to be bought, and back
    void ZoomIn(const VisualObjectBehaviour& towards);
    void ZoomOut();
    void ResetZoomIn(); // at once
    engine::Vec3 RootTransformScale() const { return rootTransform->LocalScale(); }
    void SetRootTransformScale(engine::Vec3 scale) { rootTransform->SetLocalScale(scale); }
    engine::Vec3 RootTransformOffset() const { return rootTransformOffset; }
    void SetRootTransformOffset(engine::Vec3 offset);
    void SetRootTransformOffsetAcceleration(engine::Vec3 offset); // by the device's tilt

    // ---- characters
    bool IsCharacterAvailable() const { return bool(animationPlayer); }
    const AnimationSequence* RunningAnimation() const;
    std::vector<const AnimationSequence*> GetAvailableSequences() const;
    ChangeAnimationArguments AnimationForVisualBehaviour(const VisualObjectBehaviour* behaviour) const;
    void PlayCharacterAnimation(const ChangeAnimationArguments& arguments);
    void StopCharacterAnimation();
    void SetCharacterAlpha(float alpha);
    void SetCharacterAnimationAlpha(float alpha);
    void AnimateCharacterAlphaTo(float alpha);
    engine::Vec3 CharacterBubblePosition(const Avatar* avatar) const; // in the world

    void Update() override { animationEnum.Step(); }

private:
    void CreateVisualObjectBehaviour(GraphicsSceneConfig::VisualObject& visualObject);
    void SetRootTransform();
    engine::Routine MoveRoot(engine::Vec3 endPosition, float endScale, float duration, engine::Curve curve);

    GraphicsSceneConfig config; // the behaviours point into it
    engine::Ref<engine::SceneObject> rootTransform, offsetTransform;
    engine::Vec3 rootTransformOffset{0}, rootTransformOffsetAcceleration{0};
    engine::Routine animationEnum; // the running zoom
};

} // namespace ZVMatch3
