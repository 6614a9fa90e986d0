#pragma once

#include "engine/ui/builder.h"

namespace Popup {

// The chick that lives in all pop-ups. It blinks, and can change its face and flap.
class Chick : public engine::Component {
public:
    enum class Face { Open, Happy, Sad };

    void SetFace(Face to);
    void Flap(); // a few strokes, for joy

    void Update() override;

    // ---- its parts
    engine::Ref<engine::ui::Image> face, leftWing, rightWing;
    float leftAngle = 40, rightAngle = 40; // of the wings at rest: 0 stretched out, 90 up

private:
    void ShowFace(bool isBlinking);
    void ShowWings(float stroke);

    Face shown = Face::Open;
    float untilBlink = 1.3f, flapTime = 0;
    int blinks = 0;
};

struct ChickSettings {
    engine::Vec2 at{0};
    float size = 200; // across its body
    Chick::Face face = Chick::Face::Open;
    float leftWing = 40, rightWing = 40; // see Chick
    bool hasWings = true, hasFeet = true;
};
engine::ui::Made<Chick> AddChick(const engine::ui::Builder& build, const ChickSettings& settings);

} // namespace Popup
