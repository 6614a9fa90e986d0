#include "engine/draw/batches.h"

#include <algorithm>
#include <cstring>
#include <glm/geometric.hpp>

namespace engine {
namespace {

struct Key {
    uint64_t place; // what writes depth first | sorting layer | order | nearness
    uint32_t number;
    uint32_t item;
    bool operator<(const Key& o) const {
        return place != o.place ? place < o.place : number != o.number ? number < o.number : item < o.item;
    }
};

// The same order as of the numbers themselves, negative ones too.
uint32_t Ordered(float f) {
    uint32_t bits;
    std::memcpy(&bits, &f, sizeof bits);
    return bits & 0x80000000u ? ~bits : bits | 0x80000000u;
}

void Sort(const DrawList& list, const View& view, std::vector<Key>& keys) {
    keys.clear();
    const auto& items = list.Items();
    for (uint32_t i = 0; i < items.size(); i++) {
        const Place& p = items[i].place;
        if (!(view.layers >> p.layer & 1)) continue;
        Key key{0, p.number, i};
        const Material* m = items[i].look.material;
        if (items[i].look.masking != Masking::Shape && !(m && m->state.depthWrite)) {
            Vec3 way = p.position - view.position;
            float distance = view.byDistance ? glm::length(way) : glm::dot(way, view.forward);
            uint64_t order = static_cast<uint16_t>(std::clamp(p.order, -32768, 32767) + 32768);
            uint64_t rank = static_cast<uint64_t>(SortingLayerRank(p.sortingLayer) + 1) & 0x7fff;
            key.place = 1ull << 63 | rank << 48 | order << 32 | static_cast<uint32_t>(~Ordered(distance));
        }
        keys.push_back(key);
    }
    std::sort(keys.begin(), keys.end());
}

// A material that changes nothing is as good as none.
bool IsPlain(const Material* m) {
    static const Shader* sprite = FindShader("Sprite");
    return !m || (m->shader == sprite && m->Values().empty() && m->tiling == Vec2(1) &&
                  m->offset == Vec2(0) && m->state == DrawState());
}

bool IsSame(const Look& a, const Look& b) {
    return a.texture == b.texture && a.clip == b.clip && a.masking == b.masking &&
           (a.material == b.material || (a.material && b.material && a.material->LooksLike(*b.material)));
}

} // namespace

void Arrange(const DrawList& list, const View& view, Batches& batches) {
    static std::vector<Key> keys;
    Sort(list, view, keys);
    batches.indices.clear();
    batches.all.clear();
    for (const Key& key : keys) {
        const DrawList::Item& item = list.Items()[key.item];
        Look look = item.look;
        if (IsPlain(look.material)) look.material = nullptr;
        if (batches.all.empty() || !IsSame(batches.all.back().look, look))
            batches.all.push_back({look, batches.indices.size(), 0});
        auto from = list.Indices().begin() + item.firstIndex;
        batches.indices.insert(batches.indices.end(), from, from + item.indexCount);
        batches.all.back().count += item.indexCount;
    }
}

} // namespace engine
