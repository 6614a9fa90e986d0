#pragma once

#include "core/basics/enumerators_list.h"
#include "rooms/characters/character_avatar.h"

namespace ZVMatch3 {

// Something in a room that characters can look at, beside its things.
class CharacterSceneMarker : public engine::Component {};

// Plays little scenes with the characters of a room, each by lines of its own.
class CharacterAnimationPlayer : public engine::Component, public RoomAnimationPlayer {
public:
    std::vector<engine::Ref<CharacterAvatar>> avatars;      // found by the names of their objects
    std::vector<engine::Ref<CharacterSceneMarker>> markers; // likewise

    void Init(DecoratingScene& scene) override;

    // In place of the running one, which doesn't complete. Without a sequence all stop.
    void Play(const ChangeAnimationArguments& arguments) override;
    void Stop() override;
    void StopAvatarAnimations();
    void HideAvatars() override;
    const AnimationSequence* LastAnimation() const override { return animationState.animationSequence; }

    std::optional<engine::Vec3> HeadOf(const std::string& characterName) const override;
    std::optional<engine::Vec3> PlaceOfMarker(const std::string& name) const override;
    engine::Ref<CharacterAvatar> GetAvatar(const std::string& characterName) const;
    engine::Ref<engine::SceneObject> GetMarker(const std::string& name) const;

    // To try a sequence out: first the player gets and loses the room's things as its test setup wants it.
    void PlayWithSetup(const ChangeAnimationArguments& arguments);

    void Update() override { animationState.animationEnumerator.Step(); }

private:
    engine::Routine DoPlay(ChangeAnimationArguments arguments);
    static engine::Routine PlayLines(engine::Ref<CharacterAvatar> avatar,
                                     std::vector<CharacterAnimationLine> lines);

    engine::Ref<DecoratingScene> scene;
    EnumeratorsList enumList;
    struct AnimationState {
        engine::Routine animationEnumerator;
        const AnimationSequence* animationSequence = nullptr;
    } animationState;
};

} // namespace ZVMatch3
