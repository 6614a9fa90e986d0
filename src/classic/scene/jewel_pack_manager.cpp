/*
 * Replaces the templates in the pools by those of the skin that the player has chosen. Created
 * finds the pack and goes through the colours; for each one with a picture it puts in a piece, its
 * shards and its flying copy. The three template functions only describe how such an object is
 * built, and the pools hold the result. What was made from a pool before Created runs keeps its
 * old look.
 */
#include "classic/scene/jewel_pack_manager.h"

#include "classic/content/effect_parts.h"
#include "classic/content/idle_motion.h"
#include "classic/content/look.h"
#include "classic/content/template_table.h"
#include "classic/hud/throw_collect_item.h"
#include "classic/levels/content_assistant.h"
#include "classic/levels/pool_names.h"
#include "classic/pieces/simple_chip.h"
#include "core/player/player_data.h"
#include "engine/lists.h"

namespace classic {

using engine::Builder;
using engine::Ref;
using engine::SceneObject;
using engine::Template;

namespace {

// The name is found by counting id steps on from the red entry, so the names have to follow the
// order of the colours' ids. The same holds for the two templates below.
Template<SimpleChip> Piece(int id, const std::string& picture) {
    const std::string name(SpawnStringBlock::Get(Nth(SpawnStringBlockType::SimpleBlockRed, id)));
    // Captures copies, since the template can be built long after the arguments are gone.
    return {name, [=](Builder& build) {
                const Builder piece = build.Child(name);
                AddPicture(piece, picture, 60, PieceOrder);
                auto chip = piece.Add<SimpleChip>();
                chip->id = id;
                AddPieceMotion(piece, chip->aniType);
                return chip;
            }};
}

// As such a piece breaks.
Template<SceneObject> Shards(int id, const std::string& picture) {
    const std::string name(SpawnStringEffect::Get(Nth(SpawnStringEffectType::SimpleChipCrushRed, id)));
    return {name, [=](Builder& build) -> Ref<SceneObject> {
                const Builder place = build.Child(name);
                AddBurst(place, {.color = ColorsOfCandy[id], .count = 14, .picture = picture});
                return &place.Object();
            }};
}

// As it flies to its goal.
Template<SceneObject> Collected(int id, const std::string& picture) {
    const std::string name(SpawnStringEffect::Get(Nth(SpawnStringEffectType::CandyCollectTailBlockRed, id)));
    return {name, [=](Builder& build) -> Ref<SceneObject> {
                const Builder thrown = build.Child(name);
                AddPicture(thrown, picture, 60, EffectOrder + 10);
                AddTrail(thrown, ColorsOfCandy[id]);
                thrown.Add<ThrownCollectLiteChip>();
                return &thrown.Object();
            }};
}

} // namespace

void JewelPackManager::Created() {
    const std::string& chosen = game::PlayerData::Current().match3Data.jewelPackId;
    const JewelPack* pack = engine::FindIn(jewelPacks, chosen, &JewelPack::id);
    // With no pack of that id the pools stay as they are.
    if (!pack) return;
    if (auto items = game::ContentAssistant::main()) items->jewels = pack->pictures;
    for (size_t i = 0; i < MaxBlockColor; i++) {
        // The place in a pool and the colour's id are two different numbers: i says which template
        // is replaced, id which picture and colour it gets.
        const int id = ColorsInPools[i];
        const std::string& picture = pack->pictures[id];
        // Skips the shards and the flying piece too, so that a colour without a picture stays
        // whole in the board's own look.
        if (picture.empty()) continue;
        poolBlock->Replace(i, Piece(id, picture));
        poolEffect->Replace(i, Shards(id, pack->shard));
        // The effect pool holds the flying pieces as a second block, in the same order of colours
        // as the shards.
        poolEffect->Replace(FirstCollectedInPool + i, Collected(id, picture));
    }
}

} // namespace classic
