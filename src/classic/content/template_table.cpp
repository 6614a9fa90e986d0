/*
 * Gathers the templates of the classic board in one table and fills three pools and
 * ContentAssistant from it. BuildContent has the templates entered first, because a name still
 * missing when a pool is filled gets an empty object instead. It then puts the lists of names into
 * the order that gem skins count on, and Fill adds them to the pool in that order.
 */
#include "classic/content/template_table.h"

namespace classic {

using engine::Builder;
using engine::Ref;
using engine::SceneObject;

namespace {

Ref<SceneObject> NothingRecipe(Builder& build) { return &build.Child("empty").Object(); }

// Six kinds, one for each colour, go to where gem skins look for them.
void MoveForSkins(std::vector<SpawnName>& names, size_t first, size_t to) {
    // Copied out before the erase shifts the places; the target place counts in the list without
    // the six. With first 10 and to 0, the entries 14, 13, 11, 15, 10 and 12 end up at 0 to 5.
    std::vector<SpawnName> six;
    for (int id : ColorsInPools) six.push_back(names[first + size_t(id)]);
    const auto from = names.begin() + std::ptrdiff_t(first);
    names.erase(from, from + MaxBlockColor);
    names.insert(names.begin() + std::ptrdiff_t(to), six.begin(), six.end());
}

} // namespace

std::string Pooled(SpawnStringBlockType kind) {
    // The enumerator's value is the index, so All() has to list the names in the order of the
    // enum.
    return std::string(SpawnStringBlock::All()[size_t(kind)].Pooled());
}

std::string Pooled(SpawnStringEffectType kind) {
    return std::string(SpawnStringEffect::All()[size_t(kind)].Pooled());
}

std::string Pooled(SpawnStringGamePlayingType kind) {
    return std::string(SpawnStringGamePlaying::All()[size_t(kind)].Pooled());
}

void TemplateTable::Fill(engine::ObjectPool& pool, std::span<const SpawnName> names) const {
    for (const SpawnName& each : names) {
        const std::string name(each.Pooled());
        const auto found = entries.find(name);
        // An unknown name still takes its place in the pool, so those after it don't move up.
        if (found != entries.end())
            found->second.intoPool(pool);
        else
            pool.Add(engine::Template<SceneObject>(name, NothingRecipe));
    }
}

void TemplateTable::Fill(game::ContentAssistant& items) const {
    for (const auto& [name, entry] : entries) entry.intoItems(items);
}

void BuildContent(const Builder& scene) {
    TemplateTable table;
    AddEffectTemplates(table);
    AddBoardTemplates(table);
    AddPieceTemplates(table);
    AddBlockerTemplates(table);
    const auto listOf = [](std::span<const SpawnName> all) { return std::vector(all.begin(), all.end()); };
    auto blocks = listOf(SpawnStringBlock::All());
    MoveForSkins(blocks, size_t(SpawnStringBlockType::SimpleBlockRed), 0);
    auto effects = listOf(SpawnStringEffect::All());
    MoveForSkins(effects, size_t(SpawnStringEffectType::SimpleChipCrushRed), 0);
    // The move before this one leaves the places behind the crush kinds alone, so this enumerator
    // still fits as an index as long as it comes after them.
    MoveForSkins(effects, size_t(SpawnStringEffectType::CandyCollectTailBlockRed), FirstCollectedInPool);
    auto playing = listOf(SpawnStringGamePlaying::All());
    // Added at the end, so that no earlier place shifts.
    for (const char* crumbs : {Crumbs::Chocolate, Crumbs::Cracker, Crumbs::Foam})
        playing.push_back({crumbs, crumbs});
    const auto addPool = [&](const char* name, const std::vector<SpawnName>& names) {
        table.Fill(*scene.Child(name).Add<engine::ObjectPool>(), names);
    };
    addPool("Blocks", blocks);
    addPool("GameEffect", effects);
    addPool("GamePlaying", playing);
    table.Fill(*scene.Child("ContentAssistant").Add<game::ContentAssistant>());
}

} // namespace classic
