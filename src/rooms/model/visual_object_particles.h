#pragma once

#include "core/scenes/match3_particle_system.h"
#include "rooms/model/visual_object_behaviour.h"

namespace ZVMatch3 {

// Sparkles over a thing when it was bought, or when another look is chosen for it.
class VisualObjectParticles : public engine::Component {
public:
    enum class PositionType { ChangeSuccess = 0, BuySuccess = 1 };
    struct PieceCreatorPool {
        PositionType type;
        engine::Template<Match3ParticleSystem> effect;
    };

    int sortingLayer = 0;
    std::vector<PieceCreatorPool> pieceCreatorPools;

    // None if there is no effect of that type.
    engine::Ref<Match3ParticleSystem> CreateParticles(PositionType type, engine::SceneObject* parent) const;
    // One for each sprite of the owned look, just before it and in its shape; shadows don't sparkle.
    void CreateParticles(PositionType type, engine::SceneObject* parent,
                         const VisualObjectBehaviour& behaviour) const;
};

} // namespace ZVMatch3
