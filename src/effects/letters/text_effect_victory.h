#pragma once

#include "effects/letters/letter_row.h"
#include "engine/curve.h"

namespace game {

// A title whose letters grow one after the other and lift apart like a fan, and after 2 s shrink away again.
class TextEffectVictory : public engine::Component {
public:
    std::vector<engine::Ref<engine::SceneObject>> characters; // as LetterRow makes them
    float animInterval = 0.05f;                               // from letter to letter
    float liftDuration = 0.5f, liftMagnitude = 1;             // in the effect's own units
    engine::Curve liftCurve;
    float scaleDuration = 0.5f;
    engine::Curve scaleUpCurve;

    void Play(); // also while it plays
    void SetSortingLayer(const std::string& sortingLayerName, int order);

    void Created() override;
    void Update() override; // the space key plays it again
    void Destroyed() override;

private:
    struct CharacterProperty {
        engine::Ref<engine::SceneObject> transform;
        engine::Vec3 startPosition, liftTargetPosition; // in the effect's own space
    };
    engine::Routine Animate();
    void ScaleAll(float to);

    std::vector<CharacterProperty> characterProps;
    engine::Running animation;
};

// "You win!" in the player's language, up to 8 units wide.
extern const engine::Template<TextEffectVictory> TextEffectVictoryTemplate;

} // namespace game
