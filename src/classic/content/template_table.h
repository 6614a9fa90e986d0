#pragma once

#include <functional>
#include <map>
#include <span>
#include <string>

#include "classic/levels/chip_types.h"
#include "classic/levels/content_assistant.h"
#include "classic/levels/pool_names.h"
#include "engine/pools.h"

namespace classic {

// Everything that the classic board is made of, by its template's name: the pools and ContentAssistant are
// filled from it. Each room of this floor enters what it has made; a name that nobody has entered gives an
// empty object, so that the rules run on.
class TemplateTable {
public:
    // The same name again replaces it.
    template <class T>
    void Add(const engine::Template<T>& what) {
        entries.insert_or_assign(what.Name(),
                                 Entry{[what](engine::ObjectPool& pool) { pool.Add(what); },
                                       [what](game::ContentAssistant& items) { items.Add(what); }});
    }

    bool Has(const std::string& name) const { return entries.contains(name); }
    void Fill(engine::ObjectPool& pool, std::span<const SpawnName> names) const;
    void Fill(game::ContentAssistant& items) const; // with all of it

private:
    struct Entry {
        std::function<void(engine::ObjectPool&)> intoPool;
        std::function<void(game::ContentAssistant&)> intoItems;
    };
    std::map<std::string, Entry> entries;
};

// The name under which its pool has a kind.
std::string Pooled(SpawnStringBlockType kind);
std::string Pooled(SpawnStringEffectType kind);
std::string Pooled(SpawnStringGamePlayingType kind);

void AddBoardTemplates(TemplateTable& table);   // cells, walls, marks, gates, frames
void AddPieceTemplates(TemplateTable& table);   // and their combinations
void AddBlockerTemplates(TemplateTable& table); // with the effects that are theirs alone
void AddEffectTemplates(TemplateTable& table);  // all others of the pool "GameEffect"

// Gem skins replace what a pool has at these places: "Blocks" begins with the plain pieces, "GameEffect" with
// how they vanish, and further on it has how they fly to the goals; each in this order of colours.
inline constexpr int ColorsInPools[MaxBlockColor] = {4, 3, 1, 5, 0, 2}; // B, G, O, P, R, Y
inline constexpr size_t FirstCollectedInPool = 45;

// How blockers burst: the pool "GamePlaying" has them beside those of its list.
namespace Crumbs {
inline constexpr const char *Chocolate = "CrushChocolate", *Cracker = "CrushCracker", *Foam = "CrushFoam";
}

// The three pools and ContentAssistant, as objects of a scene.
void BuildContent(const engine::Builder& scene);

} // namespace classic
