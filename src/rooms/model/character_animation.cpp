/*
 * Plays a character's poses, speech and looks as three tracks side by side. StartAnimation points
 * a player at each track and begins its first part; after that every UpdateAnimation gives the
 * full time step to each player, which spends it part by part. A part acts on the avatar when it
 * begins and ends, and hands back the time it didn't need. The progress of a run is kept in the
 * parts and the players, not in the avatar.
 */
#include "rooms/model/character_animation.h"

#include <algorithm>

namespace ZVMatch3 {

using engine::Vec3;

// ---- any part

void IAnimationPart::ResetAnimationState() {
    isAnimating = false;
    time = 0;
}

void IAnimationPart::StartAnimation(Avatar& avatar) {
    isAnimating = true;
    time = 0;
    Begin(avatar);
}

float IAnimationPart::Update(float deltaTime, Avatar& avatar) {
    if (!isAnimating) return deltaTime;
    const float missing = duration - time;
    time += deltaTime;
    if (time >= duration) {
        isAnimating = false;
        End(avatar);
    }
    // With 0.2 seconds missing and a step of 0.5, the part ends and 0.3 is left for the next one.
    // If more is missing than the step brings, the difference is negative and becomes 0.
    return std::max(0.0f, deltaTime - missing);
}

// ---- their kinds

void AnimationPart::Begin(Avatar& avatar) {
    if (setTransform) {
        avatar.SetPosition(position);
        avatar.SetRotation(rotationEuler);
    }
    avatar.SetProperty(property, true);
}

// Only the property is taken back; a position and rotation set in Begin stay.
void AnimationPart::End(Avatar& avatar) { avatar.SetProperty(property, false); }

void TextAnimationPart::Begin(Avatar& avatar) {
    if (text.empty())
        avatar.HideSpeachBubble();
    else
        avatar.ShowSpeachBubble(text);
}

void TextAnimationPart::End(Avatar& avatar) { avatar.HideSpeachBubble(); }

void LookAnimationPart::Begin(Avatar& avatar) {
    // A pause only lets its duration pass, and the avatar keeps its present look.
    if (lookAtType == LookAt::Pause) return;
    if (lookAtType == LookAt::ChangeWeight)
        avatar.ChangeLookAtWeight(weight, transitionDuration);
    else
        avatar.LookAt(Target(avatar), weight, transitionDuration);
}

// Position comes to the default case, where the offset is itself the target. A name that isn't
// found counts as the world's origin, so the look goes to the bare offset there too.
Vec3 LookAnimationPart::Target(const Avatar& avatar) const {
    switch (lookAtType) {
    case LookAt::LocalOffset: return avatar.DirectionToWorld(offset);
    case LookAt::Character: return avatar.HeadOf(lookAtName).value_or(Vec3(0)) + offset;
    case LookAt::ObjectInRoom: return avatar.PlaceOfObject(lookAtName).value_or(Vec3(0)) + offset;
    case LookAt::Marker: return avatar.PlaceOfMarker(lookAtName).value_or(Vec3(0)) + offset;
    default: return offset;
    }
}

// ---- a track of parts

void AnimationPartPlayer::StartAnimation(Avatar& avatar) {
    currentPartIndex = 0;
    isActive = !animationParts.empty();
    // A run broken off midway leaves its part active; without the reset, UpdateAnimation would
    // carry on with that part and never call its Begin.
    for (IAnimationPart* part : animationParts) part->ResetAnimationState();
    if (isActive) animationParts[0]->StartAnimation(avatar);
}

void AnimationPartPlayer::UpdateAnimation(float deltaTime, Avatar& avatar) {
    while (isActive && deltaTime > 0) {
        // Reached only with time to spare: when a step ends exactly with the last part, the player
        // stays active until the next step.
        if (currentPartIndex == animationParts.size()) {
            isActive = false;
            return;
        }
        IAnimationPart& part = *animationParts[currentPartIndex];
        if (!part.IsAnimationActive()) part.StartAnimation(avatar);
        // A part of zero length begins and ends here and passes the whole step on.
        deltaTime = part.Update(deltaTime, avatar);
        if (!part.IsAnimationActive()) currentPartIndex++;
    }
}

// ---- the whole

void CharacterAnimation::StartAnimation(Avatar& avatar) {
    // The players keep pointers to the elements of these vectors, so the vectors must not grow or
    // shrink during a run. Each start collects the pointers anew.
    partPlayer.Init(animationParts);
    textPartPlayer.Init(textAnimations);
    lookPartPlayer.Init(lookAnimations);
    for (auto* player : {&partPlayer, &textPartPlayer, &lookPartPlayer}) player->StartAnimation(avatar);
}

void CharacterAnimation::UpdateAnimation(float deltaTime, Avatar& avatar) {
    for (auto* player : {&partPlayer, &textPartPlayer, &lookPartPlayer})
        player->UpdateAnimation(deltaTime, avatar);
}

bool CharacterAnimation::IsAnimationActive() const {
    // The whole lasts as long as its longest track.
    return partPlayer.IsAnimationActive() || textPartPlayer.IsAnimationActive() ||
           lookPartPlayer.IsAnimationActive();
}

CharacterAnimation* AnimationsList::Get(int index) {
    return index >= 0 && index < int(animations.size()) ? &animations[index] : nullptr;
}

void RoomAnimationList::Init() {
    // The pointers lead into sceneObjectAnimations, so this has to run again after lists are added
    // or removed.
    for (AnimationsList& list : sceneObjectAnimations)
        for (CharacterAnimation& animation : list.animations) animation.animationList = &list;
}

} // namespace ZVMatch3
