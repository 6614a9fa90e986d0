#pragma once

#include <cstdint>

#include "engine/fields.h"

namespace engine {

// How a change is spread over its time. In: it starts slowly; Out: it ends slowly. Back runs past its end
// first, Bounce falls on it like a ball.
enum class Ease : int32_t {
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InBack,
    OutBack,
    InOutBack,
    InBounce,
    OutBounce,
    InOutBounce
};

constexpr Ease DefaultEase = Ease::OutQuad;

// From 0 at t = 0 to 1 at t = 1.
float Eased(Ease ease, float t);

constexpr auto EnumNames(Ease) {
    return Names<Ease>({{"Linear", Ease::Linear},
                        {"InSine", Ease::InSine},
                        {"OutSine", Ease::OutSine},
                        {"InOutSine", Ease::InOutSine},
                        {"InQuad", Ease::InQuad},
                        {"OutQuad", Ease::OutQuad},
                        {"InOutQuad", Ease::InOutQuad},
                        {"InCubic", Ease::InCubic},
                        {"OutCubic", Ease::OutCubic},
                        {"InOutCubic", Ease::InOutCubic},
                        {"InQuart", Ease::InQuart},
                        {"OutQuart", Ease::OutQuart},
                        {"InOutQuart", Ease::InOutQuart},
                        {"InBack", Ease::InBack},
                        {"OutBack", Ease::OutBack},
                        {"InOutBack", Ease::InOutBack},
                        {"InBounce", Ease::InBounce},
                        {"OutBounce", Ease::OutBounce},
                        {"InOutBounce", Ease::InOutBounce}});
}

} // namespace engine
