#pragma once

#include "engine/motion/animator.h"
#include "rooms/model/decorating_scene.h"

namespace ZVMatch3 {

class CharacterFigure;
class CharacterSpeachBubble;

// A character in a room. It plays one animation at a time; its head turns towards what it looks at.
class CharacterAvatar : public engine::Component, public Avatar {
public:
    struct ChangeAnimationArguments {
        CharacterAnimation* animation = nullptr;
        float additionalTime = 0; // seconds that it stays busy afterwards
        std::function<void()> onComplete;

        // What characters do about a thing of a room; no animation if there is none of that number.
        static ChangeAnimationArguments Create(const std::string& roomName,
                                               const std::string& sceneObjectName, int animationVariantIndex);
    };

    // How it comes: it grows.
    float popInDuration = 0.3f;
    engine::Curve popInCurve;
    engine::Vec3 startScale{0}, endScale{1};

    engine::Ref<engine::Animator> animator;
    std::string idleState = "idle"; // of the animator, when nothing is played
    engine::Ref<CharacterFigure> figure;
    engine::Ref<engine::SceneObject> shadowTransform;
    float shadowy = 0.001f; // the height at which it lies
    std::string roomName;
    engine::Ref<engine::SceneObject> headBone;   // without it there is no limit to where it looks
    engine::Ref<engine::SceneObject> headLookAt; // without it it never looks at anything
    float maxHeadAngleDeg = 30, maxHorizontalHeadAngleDeg = 30;
    engine::Ref<DecoratingScene> decoratingScene;

    void InitWithDecoratingScene(DecoratingScene& scene) { decoratingScene = &scene; }

    // ---- animations. One that is replaced or stopped doesn't complete
    void RunAnimation(const ChangeAnimationArguments& arguments);
    void RunAnimation(const std::string& sceneObjectName, float additionalTime);
    void StopAnimation();
    bool IsAnimating() const { return running.animation; }
    bool IsPlaying(const CharacterAnimation& animation) const { return running.animation == &animation; }
    bool IsRunningDefaultAnimation() const;
    void PopIn() { animationEnum = DoPopIn(); }

    // ---- looking: a weight of 1 turns the head all the way
    void LookAt(engine::Vec3 position, float weight, float animateDuration) override;
    void ChangeLookAtWeight(float weight, float animateDuration) override;
    void StopLookAt(); // at once
    void UpdateLookAtInAnimation(engine::Vec3 position);
    // What it can look at without hurting its neck.
    engine::Vec3 GetAcceptableHeadLookAtPosition(engine::Vec3 position) const;
    float LookAtWeight() const { return lookAtWeight; }

    // ---- as its animations see it
    void SetPosition(engine::Vec3 position) override { object->SetPosition(position); }
    void SetRotation(engine::Vec3 degrees) override { object->SetEuler(degrees); }
    void SetProperty(const std::string& name, bool value) override { animator->SetFlag(name, value); }
    void ShowSpeachBubble(const std::string& text) override;
    void HideSpeachBubble() override;

    engine::Vec3 DirectionToWorld(engine::Vec3 direction) const override {
        return object->DirectionToWorld(direction);
    }

    engine::Vec3 HeadPosition() const { return headBone ? headBone->Position() : object->Position(); }
    engine::Vec3 BubblePosition() const override;
    std::optional<engine::Vec3> HeadOf(const std::string& avatarName) const override;
    std::optional<engine::Vec3> PlaceOfObject(const std::string& name) const override;
    std::optional<engine::Vec3> PlaceOfMarker(const std::string& name) const override;

    void Update() override;
    void LateUpdate() override;

private:
    engine::Ref<CharacterSpeachBubble> SpeachBubble();
    void UpdateLookAt(float deltaTime);
    void UpdateAnimation(float deltaTime);
    engine::Routine DoPopIn();

    float lookAtWeight = 0;
    struct LookAtState {
        bool isActive = false;
        engine::Vec3 lookAtPosition{0}, startLookAtPosition{0};
        float duration = 0, weightAtStart = 0, weight = 0, time = 0;
    } lookAtState;
    ChangeAnimationArguments running; // while it has an animation; its additional time runs down
    engine::Routine animationEnum;
    const CharacterAnimation* lastAnimation = nullptr;
};

} // namespace ZVMatch3
