/*
 * Plays a sequence by running one routine of lines for each character side by side. Play creates
 * the DoPlay routine, and Update steps it frame by frame until the routines in enumList have
 * ended; then the caller's onComplete runs. The avatars advance their animations in their own
 * Update, and the lines here just start them and watch for their end. Setting a new routine or
 * clearing the state drops the old one midway, which is why its onComplete isn't called.
 */
#include "rooms/characters/character_animation_player.h"

#include "core/basics/frame_time.h"
#include "rooms/model/decorating_scene_config.h"

namespace ZVMatch3 {

using engine::Ref;

void CharacterAnimationPlayer::Init(DecoratingScene& room) {
    scene = &room;
    for (const Ref<CharacterAvatar>& avatar : avatars) avatar->InitWithDecoratingScene(room);
}

void CharacterAnimationPlayer::Play(const ChangeAnimationArguments& arguments) {
    if (arguments.IsNoAnimation()) return Stop();
    // This stays set after the sequence has ended, so LastAnimation still names it until Stop or
    // another Play.
    animationState.animationSequence = arguments.animation;
    animationState.animationEnumerator = DoPlay(arguments);
    // The first step is taken here and not in the next Update, so the old animations are stopped
    // and the avatars hidden before this call returns.
    animationState.animationEnumerator.Step();
}

void CharacterAnimationPlayer::Stop() {
    animationState = {};
    StopAvatarAnimations();
}

void CharacterAnimationPlayer::StopAvatarAnimations() {
    for (const Ref<CharacterAvatar>& avatar : avatars) {
        avatar->StopAnimation();
        avatar->StopLookAt();
    }
}

void CharacterAnimationPlayer::HideAvatars() {
    for (const Ref<CharacterAvatar>& avatar : avatars) avatar->object->SetActive(false);
}

// The arguments are taken by value because the routine lives on over many frames, when the
// caller's own may be gone.
engine::Routine CharacterAnimationPlayer::DoPlay(ChangeAnimationArguments arguments) {
    StopAvatarAnimations();
    // All are hidden first, so characters without a part in the sequence stay out of sight; the
    // lines show the others.
    HideAvatars();
    enumList.Clear();
    // A character whose name fits no avatar is left out, and the others play without it.
    for (const CharacterAnimationSequence& character : arguments.animation->characters)
        if (Ref<CharacterAvatar> avatar = GetAvatar(character.characterName))
            enumList.Add(PlayLines(avatar, character.animationLines));
    while (enumList.Update()) co_await engine::NextFrame{};
    if (arguments.onComplete) arguments.onComplete();
}

engine::Routine CharacterAnimationPlayer::PlayLines(Ref<CharacterAvatar> avatar,
                                                    std::vector<CharacterAnimationLine> lines) {
    for (const CharacterAnimationLine& line : lines) {
        avatar->object->SetActive(line.isCharacterVisible);
        // Each line takes a frame at least.
        for (float time = 0; time <= line.pauseDuration; time += FrameTime()) co_await engine::NextFrame{};
        auto* config = DecoratingSceneConfig::Instance();
        CharacterAnimation* animation = config ? line.GetCharacterAnimation(*config) : nullptr;
        // A line without an animation is still of use: it has set the visibility and waited out
        // its pause.
        if (!animation) continue;

        // No onComplete is passed, as the loop below polls IsPlaying. That also turns false when
        // another animation takes the place of this one, so the lines can't get stuck on it.
        avatar->RunAnimation({.animation = animation});
        // Who is hidden stands still, and would never end.
        while (avatar->IsPlaying(*animation) && avatar->object->IsSetActive()) co_await engine::NextFrame{};
    }
}

// If two avatars share a name, the first in the list is found.
Ref<CharacterAvatar> CharacterAnimationPlayer::GetAvatar(const std::string& characterName) const {
    for (const Ref<CharacterAvatar>& avatar : avatars)
        if (avatar->object->name == characterName) return avatar;
    return {};
}

Ref<engine::SceneObject> CharacterAnimationPlayer::GetMarker(const std::string& name) const {
    for (const Ref<CharacterSceneMarker>& marker : markers)
        if (marker->object->name == name) return marker->object;
    return {};
}

std::optional<engine::Vec3> CharacterAnimationPlayer::HeadOf(const std::string& characterName) const {
    const Ref<CharacterAvatar> avatar = GetAvatar(characterName);
    return avatar ? std::optional(avatar->HeadPosition()) : std::nullopt;
}

std::optional<engine::Vec3> CharacterAnimationPlayer::PlaceOfMarker(const std::string& name) const {
    const Ref<engine::SceneObject> marker = GetMarker(name);
    return marker ? std::optional(marker->Position()) : std::nullopt;
}

void CharacterAnimationPlayer::PlayWithSetup(const ChangeAnimationArguments& arguments) {
    // Without a sequence there is no test setup to read, and before Init there is no room to apply
    // it to.
    if (arguments.IsNoAnimation() || !scene) return Play(arguments);
    for (const auto& thing : scene->visualObjectBehaviours)
        thing->visualObject->SetOwned(
            arguments.animation->testSetup.ShouldBeOwned(thing->visualObject->name));
    if (scene->roomScreen) scene->roomScreen->FinishInit();
    scene->SetCharacterAlpha(1);
    Play(arguments);
}

} // namespace ZVMatch3
