/*
 * Plays a two-row title in which letters drop in, pulse and lift off again. Created records place
 * and colour of each letter; Play puts them out of sight above, and a routine schedules the tweens
 * of the first row and, 0.2 s later, of the second. All steps of a letter are tweens with delays,
 * set up at once, so stopping the effect takes both the routine and the tweens. The recipe splits
 * the localized text and lays out the rows.
 */
#include "effects/letters/text_effect_level_complete.h"

#include "core/texts/custom_localization.h"
#include "engine/motion/tween.h"

namespace game {

using engine::Vec3;

TextEffectLevelComplete::Row
TextEffectLevelComplete::PropertiesOf(const std::vector<engine::Ref<engine::SceneObject>>& letters) {
    Row row;
    for (const auto& letter : letters) {
        const auto picture = PictureOf(*letter);
        row.push_back({letter, picture, letter->LocalPosition(), picture->color});
    }
    return row;
}

// Needs both rows filled and their letters still at rest and visible. Raise later changes place
// and alpha, and these records are what the letters return to.
void TextEffectLevelComplete::Created() {
    levelCharacterProps = PropertiesOf(levelCharacters);
    completeCharacterProps = PropertiesOf(completeCharacters);
}

void TextEffectLevelComplete::Play() {
    Raise(levelCharacterProps);
    Raise(completeCharacterProps);
    // An earlier run may still be waiting to start its second row. Left alone, it would give that
    // row a second set of tweens.
    animation.Stop();
    animation = Run(AnimateBoth());
}

// To where the letters drop from, out of sight.
void TextEffectLevelComplete::Raise(const Row& row) const {
    StopAll(row);
    for (const CharacterProperty& letter : row) {
        letter.transform->SetLocalPosition(letter.startPosition + Vec3(0, dropHeight, 0));
        // A replay can cut a pulse short, so the size is put back as well.
        letter.transform->SetLocalScale(Vec3(1));
        for (const auto& part : letter.transform->AllInChildren<engine::TextRenderer>())
            part->color.a = 0; // its rim would follow a frame later
    }
}

engine::Routine TextEffectLevelComplete::AnimateBoth() {
    Animate(levelCharacterProps, 1.25f);
    co_await engine::Seconds{0.2};
    Animate(completeCharacterProps, 1.35f);
}

// With the default times the first letter drops from 0 to 0.5 s, pulses from 1 to 1.45 s and lifts
// from 2 to 2.5 s; each next letter does the same 0.05 s later. Drop and lift move the same
// object, so the drop has to be over before liftDelay.
void TextEffectLevelComplete::Animate(const Row& row, float pulse) const {
    constexpr float pulseDuration = 0.45f;
    float delay = 0;
    for (const CharacterProperty& letter : row) {
        engine::MoveLocal(letter.transform, letter.startPosition, dropDuration)
            .SetDelay(delay)
            .SetEase(dropCurve);
        // Goes to the recorded alpha, since Raise has set the present one to 0. The rim follows
        // the picture through LetterRim.
        engine::Fade(letter.spriteRenderer, letter.color.a, dropDuration).SetDelay(delay);
        // The size ends at 1, not at the pulse, because the recipe's curve returns to 0. The peak
        // comes about 0.2 s into the pulse.
        engine::Scale(letter.transform, pulse, pulseDuration)
            .SetDelay(delay + scaleDelay)
            .SetEase(scaleUpCurve);
        engine::MoveLocal(letter.transform, letter.startPosition + Vec3(0, dropHeight, 0), liftDuration)
            .SetDelay(delay + liftDelay)
            .SetEase(liftCurve);
        engine::Fade(letter.spriteRenderer, 0, liftDuration).SetDelay(delay + liftDelay);
        delay += interval;
    }
}

void TextEffectLevelComplete::SetSortingLayer(const std::string& sortingLayerName, int order) {
    for (const auto* row : {&levelCharacters, &completeCharacters})
        for (const auto& letter : *row) {
            const auto picture = PictureOf(*letter);
            picture->sortingLayer = engine::SortingLayerByName(sortingLayerName);
            picture->sortingOrder = order;
        }
    // Has to come after Created, which would otherwise record an alpha of 0 as the one to fade in
    // to.
    for (const auto& letter : completeCharacters) PictureOf(*letter)->color.a = 0;
}

// Moves and scales run on the object and fades on its picture, so both have to be stopped.
void TextEffectLevelComplete::StopAll(const Row& row) {
    for (const CharacterProperty& letter : row) {
        engine::KillTweens(letter.transform);
        engine::KillTweens(letter.spriteRenderer);
    }
}

void TextEffectLevelComplete::Destroyed() {
    StopAll(levelCharacterProps);
    StopAll(completeCharacterProps);
}

// ---- how it is made

namespace {

engine::Ref<TextEffectLevelComplete> Recipe(engine::Builder& build) {
    engine::Builder place = build.Child("level complete");
    auto effect = place.Add<TextEffectLevelComplete>();
    // Arrives at 55% of the time, then springs back to 0.94: from a height of 2 that is 0.12 units
    // above the place.
    effect->dropCurve = {{{0, 0, 0, 0.5f}, {0.55f, 1, 3, -1.2f}, {0.78f, 0.94f}, {1, 1}}};
    effect->scaleUpCurve = {{{0, 0}, {0.45f, 1}, {1, 0}}}; // and back
    effect->liftCurve = engine::Curve::EaseInOut();

    // If the text has no blank, the second row is empty and the loops over it do nothing.
    const auto [first, second] = InTwoRows(CustomLocalization::Get("level_complete"));
    const auto row = [&](const std::string& text, engine::Color color, Vec3 at) {
        return LetterRow(place, {.text = text,
                                 .style = {.size = 1.7f,
                                           .outline = 0.1f,
                                           .outlineColor = {0.25f, 0.08f, 0.45f, 1},
                                           .shadow = {0, -0.07f}},
                                 .color = color,
                                 .width = 9,
                                 .at = at});
    };
    // Each row shrinks to the 9 units by itself, so a long row can have smaller letters than the
    // other.
    effect->levelCharacters = row(first, engine::White, {0, 0.9f, 0});
    effect->completeCharacters = row(second, {1, 0.85f, 0.3f, 1}, {0, -0.9f, 0});
    return effect;
}

} // namespace

const engine::Template<TextEffectLevelComplete> TextEffectLevelCompleteTemplate{"TextEffectLevelComplete",
                                                                                Recipe};

} // namespace game
