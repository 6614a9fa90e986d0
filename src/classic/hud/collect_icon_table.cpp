/*
 * Finds the picture of a goal by its id, in a dictionary that UpdateData rebuilds from the
 * elements.
 */
#include "classic/hud/collect_icon_table.h"

#include "core/player/player_data.h"
#include "engine/draw/pictures.h"

namespace classic {

void CollectIconTable::UpdateData() {
    dictionary.clear();
    // On a duplicate id the first entry stays and the later one is only logged.
    for (const Element& each : elements)
        if (!dictionary.emplace(each.id, each.sprite).second)
            engine::LogError("Duplicate collect icon ID: {}", each.id);
}

const engine::Sprite* CollectIconTable::GetSprite(const std::string& name) const {
    // The picture for the player's skin is tried first, then the plain one.
    for (const std::string& id : {name + "_" + game::PlayerData::Current().match3Data.jewelPackId, name})
        if (auto found = dictionary.find(id); found != dictionary.end())
            return engine::GetSprite(found->second);
    return nullptr;
}

} // namespace classic
