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

void JewelPackManager::Created() {
    const std::string& chosen = game::PlayerData::Current().match3Data.jewelPackId;
    const JewelPack* pack = engine::FindIn(jewelPacks, chosen, &JewelPack::id);
    if (!pack) return;
    if (auto items = game::ContentAssistant::main()) items->jewels = pack->pictures;
    for (size_t i = 0; i < MaxBlockColor; i++) {
        const int id = colorsInPools[i];
        const std::string picture = pack->pictures[size_t(id)];
        if (picture.empty()) continue;
        const std::string name(SpawnStringBlock::Get(Nth(SpawnStringBlockType::SimpleBlockRed, id)));
        poolBlock->Replace(i, Template<SimpleChip>(name, [=](Builder& build) {
                               const Builder piece = build.Child(name);
                               AddPicture(piece, picture, 60, PieceOrder);
                               auto chip = piece.Add<SimpleChip>();
                               chip->id = id;
                               AddPieceMotion(piece, chip->aniType);
                               return chip;
                           }));
        const std::string crush(SpawnStringEffect::Get(Nth(SpawnStringEffectType::SimpleChipCrushRed, id)));
        poolEffect->Replace(
            i, Template<SceneObject>(crush, [=, shard = pack->shard](Builder& build) -> Ref<SceneObject> {
                const Builder place = build.Child(crush);
                AddBurst(place, {.color = colorsOfCandy[size_t(id)], .count = 14, .picture = shard});
                return &place.Object();
            }));
        const std::string tail(
            SpawnStringEffect::Get(Nth(SpawnStringEffectType::CandyCollectTailBlockRed, id)));
        poolEffect->Replace(FirstCollectedInPool + i,
                            Template<SceneObject>(tail, [=](Builder& build) -> Ref<SceneObject> {
                                const Builder thrown = build.Child(tail);
                                AddPicture(thrown, picture, 60, EffectOrder + 10);
                                AddTrail(thrown, colorsOfCandy[size_t(id)]);
                                thrown.Add<ThrownCollectLiteChip>();
                                return &thrown.Object();
                            }));
    }
}

} // namespace classic
