#pragma once

#include "effects/letters/letter_row.h"
#include "engine/curve.h"

namespace game {

// Titles whose letters, as LetterRow makes them, grow out of nothing one after the other, move to their
// places and light up.
class CelebrationLetters : public engine::Component {
public:
    engine::Curve scaleUpCurve, birghtCurve, dropCurve;

    virtual void Play() = 0; // also while it plays
    void Update() override;  // the space key plays it again

protected:
    struct Entrance {
        float from;     // so far above its place
        float duration; // of its way
        float delay, brightDelay;
    };
    void Enter(engine::Ref<engine::SceneObject> letter, const Entrance& entrance);

private:
    struct Rest {
        engine::Ref<engine::SceneObject> letter;
        engine::Vec3 place;
    };
    engine::Vec3 RememberPlace(engine::Ref<engine::SceneObject> letter);

    std::vector<Rest> rests; // of all that have entered
};

// Two words drop in from above, the second a little later.
class LevelCompleteEffectController : public CelebrationLetters {
public:
    std::vector<engine::Ref<engine::SceneObject>> levelCharacters, completeCharacters;
    void Play() override;
};

// One word rises from below, its middle first.
class WellDoneEffectController : public CelebrationLetters {
public:
    std::vector<engine::Ref<engine::SceneObject>> characters;
    void Play() override;
};

} // namespace game
