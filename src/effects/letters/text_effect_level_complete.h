#pragma once

#include "effects/letters/letter_row.h"
#include "engine/curve.h"

namespace game {

// A title in two rows. Its letters drop in one after the other, pulse, and lift away.
class TextEffectLevelComplete : public engine::Component {
public:
    std::vector<engine::Ref<engine::SceneObject>> levelCharacters, completeCharacters; // the rows
    float interval = 0.05f;                    // from letter to letter
    float dropHeight = 2, dropDuration = 0.5f; // in the effect's own units
    float scaleDelay = 1, liftDelay = 2, liftDuration = 0.5f;
    engine::Curve dropCurve, scaleUpCurve, liftCurve;

    void Play(); // also while it plays
    // Also hides the second row until it drops.
    void SetSortingLayer(const std::string& sortingLayerName, int order);

    void Created() override;
    void Destroyed() override;

private:
    struct CharacterProperty {
        engine::Ref<engine::SceneObject> transform;
        engine::Ref<engine::TextRenderer> spriteRenderer;
        engine::Vec3 startPosition; // in the effect's own space
        engine::Color color;
    };
    using Row = std::vector<CharacterProperty>;
    static Row PropertiesOf(const std::vector<engine::Ref<engine::SceneObject>>& letters);
    static void StopAll(const Row& row);
    void Raise(const Row& row) const;
    void Animate(const Row& row, float pulse) const;
    engine::Routine AnimateBoth();

    Row levelCharacterProps, completeCharacterProps;
    engine::Running animation;
};

// "Level complete!" in the player's language, up to 9 units wide. It takes about 3.2 s.
extern const engine::Template<TextEffectLevelComplete> TextEffectLevelCompleteTemplate;

} // namespace game
