/*
 * Makes sparkles from an effect template chosen by type. For a whole thing it makes one effect per
 * sprite of the owned look, and ties the particle systems to that sprite before it starts them.
 */
#include "rooms/model/visual_object_particles.h"

#include "engine/lists.h"

namespace ZVMatch3 {

engine::Ref<Match3ParticleSystem> VisualObjectParticles::CreateParticles(PositionType type,
                                                                         engine::SceneObject* parent) const {
    const auto* pool = engine::FindIn(pieceCreatorPools, type, &PieceCreatorPool::type);
    if (!pool || !pool->effect) return {};
    return engine::Instantiate(pool->effect, parent);
}

void VisualObjectParticles::CreateParticles(PositionType type, engine::SceneObject* parent,
                                            const VisualObjectBehaviour& behaviour) const {
    const auto look = behaviour.ActiveVariation();
    if (!look) return;
    for (const engine::Ref<VisualSprite>& sprite : look->sprites) {
        if (sprite->visualSprite->isShadow || !sprite->spriteRenderer) continue;
        const auto effect = CreateParticles(type, parent);
        // The type is the same for each sprite, so if one gets no effect the others wouldn't
        // either.
        if (!effect) return;
        for (const engine::Ref<engine::ParticleSystem>& system : effect->GetAllParticleSystems()) {
            system->settings.shape = engine::EmissionShape::Sprite;
            system->source = sprite->spriteRenderer;
            system->sortingLayer = sortingLayer;
            // One above the sprite's own order: a sprite at 12 gets its sparkles at 13.
            system->sortingOrder = sprite->spriteRenderer->sortingOrder + 1;
        }
        effect->StartParticleSystems();
    }
}

} // namespace ZVMatch3
