#include "classic/content/template_table.h"

namespace classic {

using engine::Builder;
using engine::Ref;
using engine::SceneObject;

namespace {

Ref<SceneObject> NothingRecipe(Builder& build) { return &build.Child("empty").Object(); }

} // namespace

void TemplateTable::Fill(engine::ObjectPool& pool, std::span<const SpawnName> names) const {
    for (const SpawnName& each : names) {
        std::string name(each.Pooled());
        auto found = entries.find(name);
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
    table.Fill(*scene.Child("Blocks").Add<engine::ObjectPool>(), SpawnStringBlock::All());
    table.Fill(*scene.Child("GameEffect").Add<engine::ObjectPool>(), SpawnStringEffect::All());
    table.Fill(*scene.Child("GamePlaying").Add<engine::ObjectPool>(), SpawnStringGamePlaying::All());
    table.Fill(*scene.Child("ContentAssistant").Add<game::ContentAssistant>());
}

} // namespace classic
