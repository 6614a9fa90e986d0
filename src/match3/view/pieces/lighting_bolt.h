#pragma once

#include "engine/draw/lightning.h"
#include "match3/board/interfaces/piece_views.h"
#include "match3/view/pieces/board_pieces.h"

namespace ZVMatch3 {

// Lightning from one cell to another, or between any two places on the board.
class LightingBoltBehaviour : public engine::Component, public LightingBolt {
public:
    engine::Ref<engine::Lightning> bolt;                // its ends are children of this object
    engine::Ref<engine::SceneObject> particleTransform; // stands at its end

    void Init(Slot* start, Slot* end) override;
    void SetActive(bool active) override { object->SetActive(active); }
    void HideParticle() override;
    void RemoveFromGame() override { engine::Destroy(object); }

    void SetStartPosition(engine::Vec3 to) override;
    void SetEndPosition(engine::Vec3 to) override;
    void SetEndPositionFromLerp(float share) override;
    void SetPositionFromSlots() override;
    void SetPositionFromChips() override;
};

// A thin one between pieces, and a strong one from power-ups.
std::vector<PieceLook> BoltLooks();

} // namespace ZVMatch3
