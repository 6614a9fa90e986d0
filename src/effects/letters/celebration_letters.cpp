/*
 * Sets letters to a start state and hands them to tweens that bring them in. The two Play methods
 * work out offset and delays for each letter, and Enter turns these into three tweens for size,
 * place and brightness. The places to return to are kept from the first entrance on, so a replay
 * may begin while letters are still on their way.
 */
#include "effects/letters/celebration_letters.h"

#include <cstdlib>

#include "engine/input/input.h"
#include "engine/lists.h"
#include "engine/motion/tween.h"

namespace game {

using engine::Ref;
using engine::SceneObject;
using engine::Vec3;

void CelebrationLetters::Update() {
    if (engine::Input::Get().WasPressed(engine::Key::Space)) Play();
}

// Where it stood before it first moved.
Vec3 CelebrationLetters::RememberPlace(Ref<SceneObject> letter) {
    if (const Rest* known = engine::FindIn(rests, letter, &Rest::letter)) return known->place;
    return rests.emplace_back(letter, letter->LocalPosition()).place;
}

void CelebrationLetters::Enter(Ref<SceneObject> letter, const Entrance& entrance) {
    // Has to be read before the position is set below. In a replay the letter may be halfway, so
    // its present position would be a wrong goal.
    const Vec3 place = RememberPlace(letter);
    // A new material for this letter and this run. A brightness tween left from an earlier run
    // goes on with its old material, which the picture no longer shows.
    const auto light = std::make_shared<engine::Material>();
    light->SetFloat("_Brightness", 0);
    PictureOf(*letter)->material = light;
    engine::KillTweens(letter);
    letter->SetLocalScale(Vec3(0));
    letter->SetLocalPosition(place + Vec3(0, entrance.from, 0));

    engine::Scale(letter, 1, 0.25f).SetDelay(entrance.delay).SetEase(scaleUpCurve);
    engine::MoveLocal(letter, place, entrance.duration).SetDelay(entrance.delay).SetEase(dropCurve);
    engine::AnimateField(
        light, [](engine::Material& m) { return m.GetFloat("_Brightness"); },
        [](engine::Material& m, float value) { m.SetFloat("_Brightness", value); }, 1.0f, 0.8f)
        .SetDelay(entrance.brightDelay)
        .SetEase(birghtCurve);
}

void LevelCompleteEffectController::Play() {
    float start = 0;
    // The second word begins at 0.3 s whatever the length of the first: with 0.075 s between
    // letters, together with the fifth letter of the first word.
    for (const auto* word : {&levelCharacters, &completeCharacters}) {
        float delay = start;
        for (const auto& letter : *word) {
            Enter(letter, {.from = 1.5f, .duration = 0.65f, .delay = delay, .brightDelay = delay});
            delay += 0.075f;
        }
        start += 0.3f;
    }
}

void WellDoneEffectController::Play() {
    const int count = int(characters.size());
    for (int i = 0; i < count; i++) {
        // With 8 letters the middle is index 4, so the first letter has a distance of 4: it starts
        // at -3.16, moves after 0.08 s and lights up after 0.32 s.
        const auto fromMiddle = float(std::abs(i - count / 2));
        Enter(characters[i], {.from = -3 - 0.04f * fromMiddle,
                              .duration = 1,
                              .delay = 0.02f * fromMiddle,
                              .brightDelay = 0.08f * fromMiddle});
    }
}

} // namespace game
