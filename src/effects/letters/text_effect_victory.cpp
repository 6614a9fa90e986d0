/*
 * Lets the letters of a title grow while they lift from their places, and shrinks them again
 * later. Created works out for each letter a start and a lifted position; Play resets the letters
 * to the start and runs a routine that sets off the tweens. Growing and shrinking share ScaleAll,
 * so they run through the letters in the same order and at the same pace. A new Play first clears
 * the tweens and the routine of the one before.
 */
#include "effects/letters/text_effect_victory.h"

#include <glm/trigonometric.hpp>

#include "core/texts/custom_localization.h"
#include "engine/input/input.h"
#include "engine/motion/tween.h"

namespace game {

using engine::Vec3;

void TextEffectVictory::Created() {
    const auto count = float(characters.size());
    for (const auto& letter : characters) {
        // One entry is added per turn, so the size so far is the letter's index.
        const auto i = float(characterProps.size());
        // The directions lie 5 degrees apart around straight up: 85, 90 and 95 for three letters.
        // With an even number no letter goes exactly straight up.
        const float angle = glm::radians((i - (count - 1) / 2) * 5 + 90);
        const Vec3 start = letter->LocalPosition();
        characterProps.push_back(
            {letter, start, start + liftMagnitude * Vec3(std::cos(angle), std::sin(angle), 0)});
    }
}

void TextEffectVictory::Play() {
    for (const CharacterProperty& each : characterProps) {
        engine::KillTweens(each.transform);
        each.transform->SetLocalScale(Vec3(0));
        each.transform->SetLocalPosition(each.startPosition);
    }
    // The earlier routine may be in its 2 s wait and would then shrink the letters of the new run
    // too early.
    animation.Stop();
    animation = Run(Animate());
}

engine::Routine TextEffectVictory::Animate() {
    // Growth and lift have the same delays, so a letter begins both at once.
    ScaleAll(1);
    for (size_t i = 0; i < characterProps.size(); i++)
        engine::MoveLocal(characterProps[i].transform, characterProps[i].liftTargetPosition, liftDuration)
            .SetDelay(animInterval * float(i))
            .SetEase(liftCurve);
    // Counts from the start of the run, not from the end of the growth. Letter i is grown at 0.05
    // * i + 0.5 s and shrinks from 2 + 0.05 * i s by default, so the two don't overlap in a long
    // title either, as long as scaleDuration is below 2.
    co_await engine::Seconds{2};
    ScaleAll(0);
}

void TextEffectVictory::ScaleAll(float to) {
    for (size_t i = 0; i < characterProps.size(); i++)
        engine::Scale(characterProps[i].transform, to, scaleDuration)
            .SetDelay(animInterval * float(i))
            .SetEase(scaleUpCurve);
}

// Setting the pictures is enough: LetterRim puts each rim one order below.
void TextEffectVictory::SetSortingLayer(const std::string& sortingLayerName, int order) {
    for (const auto& letter : characters) {
        const auto picture = PictureOf(*letter);
        picture->sortingLayer = engine::SortingLayerByName(sortingLayerName);
        picture->sortingOrder = order;
    }
}

void TextEffectVictory::Update() {
    if (engine::Input::Get().WasPressed(engine::Key::Space)) Play();
}

void TextEffectVictory::Destroyed() {
    // Lift and scale both run on the letter's object, so one call for each letter covers them.
    for (const CharacterProperty& each : characterProps) engine::KillTweens(each.transform);
}

// ---- how it is made

namespace {

engine::Ref<TextEffectVictory> Recipe(engine::Builder& build) {
    const engine::Builder place = build.Child("victory title");
    auto effect = place.Add<TextEffectVictory>();
    effect->liftMagnitude = 0.6f;
    // Overshoots to 1.12, which with a magnitude of 0.6 lifts a letter to about 0.67 before it
    // settles.
    effect->liftCurve = {{{0, 0, 0, 3}, {0.6f, 1.12f}, {1, 1}}};
    effect->scaleUpCurve = {{{0, 0, 0, 2.5f}, {1, 1}}};
    effect->characters = LetterRow(place, {.text = CustomLocalization::Get("you_win"),
                                           .style = {.size = 1.5f,
                                                     .outline = 0.1f,
                                                     .outlineColor = {0.55f, 0.12f, 0.32f, 1},
                                                     .shadow = {0, -0.07f}},
                                           .color = {1, 0.87f, 0.35f, 1},
                                           .width = 8});
    return effect;
}

} // namespace

const engine::Template<TextEffectVictory> TextEffectVictoryTemplate{"TextEffectVictory", Recipe};

} // namespace game
