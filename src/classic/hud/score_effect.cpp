/*
 * Shows points as a coloured number that rises 60 units from its cell in 1.2 seconds, and does
 * nothing if the effect or its text can't be had.
 */
#include <array>

#include "classic/content/effects.h"
#include "classic/hud/match3_game_ui.h"
#include "classic/levels/chip_types.h"
#include "engine/draw/text_renderer.h"
#include "engine/motion/tween.h"

namespace classic {

using engine::Color;
using engine::Vec3;

void ScoreEffect::SetScoreEffect(int score, Vec3 position, int colorId) {
    constexpr float tweenTimeValue = 1.2f, tweenPosYValue = 60;
    static constexpr std::array<Color, MaxBlockColor> colors{{{1, 0.45f, 0.42f, 1},
                                                              {1, 0.66f, 0.3f, 1},
                                                              {1, 0.87f, 0.3f, 1},
                                                              {0.55f, 0.88f, 0.35f, 1},
                                                              {0.45f, 0.75f, 1, 1},
                                                              {0.82f, 0.55f, 1, 1}}};
    const Spawned number = ShowEffect(SpawnStringEffectType::ScoreEffect, position, tweenTimeValue);
    const auto letters =
        number ? number->InChildren<engine::TextRenderer>() : engine::Ref<engine::TextRenderer>();
    if (!letters) return;
    // 1234567 is shown as 234567, which bounds the width of the text.
    letters->text = std::to_string(score % 1000000); // the last six digits
    // An id below 0 or past the last colour takes the first one, so the array is never read
    // outside its range.
    letters->color = colors[colorId >= 0 && colorId < MaxBlockColor ? size_t(colorId) : 0];
    // From 2000 points on, the number is 1.4 times as large.
    number->SetLocalScale(Vec3(score >= 2000 ? 1.4f : 1.0f));
    engine::Move(number, position + Vec3(0, tweenPosYValue, 0), tweenTimeValue)
        .SetEase(engine::Ease::OutBack);
}

} // namespace classic
