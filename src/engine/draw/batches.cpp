#include "engine/draw/batches.h"

#include <algorithm>
#include <cstring>
#include <glm/geometric.hpp>

#include "engine/draw/resting_mesh.h"
#include "engine/draw/sight.h"

namespace engine {
namespace {

using Key = Batches::Key;

// The same order as of the numbers themselves, negative ones too.
uint32_t Ordered(float f) {
    uint32_t bits;
    std::memcpy(&bits, &f, sizeof bits);
    return bits & 0x80000000u ? ~bits : bits | 0x80000000u;
}

uint64_t KeyOf(const DrawList::Item& item, const View& view, const std::vector<int>& ranks) {
    const Material* m = item.look.material;
    if (item.look.masking == Masking::Shape || (m && m->state.depthWrite)) return 0;
    const Place& p = item.place;
    const Vec3 way = p.position - view.position;
    const float distance = view.byDistance ? glm::length(way) : glm::dot(way, view.forward);
    const uint64_t order = uint16_t(std::clamp(p.order, -32768, 32767) + 32768);
    const auto layer = size_t(p.sortingLayer);
    const uint64_t rank = uint64_t(ranks[layer < ranks.size() ? layer : 0] + 1) & 0x7fff;
    return 1ull << 63 | rank << 48 | order << 32 | uint32_t(~Ordered(distance));
}

// Byte by byte from the lowest; what is equal keeps its order. Bytes that all have in common, which are most,
// cost nothing: thousands of sprites take half as long as with std::sort.
void Sort(std::vector<Key>& keys, std::vector<Key>& sorted) {
    sorted.resize(keys.size());
    uint64_t different = 0;
    for (const Key& key : keys) different |= key.place ^ keys[0].place;
    for (int shift = 0; shift < 64; shift += 8) {
        if (!(different >> shift & 0xff)) continue;
        uint32_t starts[257] = {};
        for (const Key& key : keys) starts[(key.place >> shift & 0xff) + 1]++;
        for (int i = 0; i < 256; i++) starts[i + 1] += starts[i];
        for (const Key& key : keys) sorted[starts[key.place >> shift & 0xff]++] = key;
        keys.swap(sorted);
    }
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

bool IsInSight(const DrawList::KeptMesh& kept, const View& view) {
    const auto& [low, high] = kept.mesh->bounds;
    return Sight(view.viewProjection * kept.toWorld).Reaches(low, high);
}

// A line of less than three quarters of a pixel, as in a small mirror image, would cost as much as the body
// and only flicker.
bool IsTooFine(const Material* m, const View& view) {
    static const Shader* outline = FindShader("Outline");
    return m && m->shader == outline && m->GetFloat("_Width") * float(view.height) < 0.75f * 1080;
}

void FindSeen(const DrawList& list, const View& view, std::vector<Key>& seen) {
    seen.clear();
    const auto& items = list.Items();
    const std::vector<int>& ranks = SortingLayerRanks();
    for (uint32_t i = 0; i < items.size(); i++) {
        const DrawList::Item& item = items[i];
        if (item.indexCount == 0 || !(view.layers >> item.place.layer & 1)) continue;
        if (item.kept >= 0 && !IsInSight(list.KeptMeshes()[item.kept], view)) continue;
        if (IsTooFine(item.look.material, view)) continue;
        seen.emplace_back(KeyOf(item, view, ranks), i);
    }
}

} // namespace

void Arrange(const DrawList& list, const View& view, Batches& batches) {
    FindSeen(list, view, batches.seen);
    Sort(batches.seen, batches.sorted);
    batches.all.clear();
    batches.indices.resize(list.Indices().size());
    size_t count = 0;
    for (const Key& key : batches.seen) {
        const DrawList::Item& item = list.Items()[key.item];
        Look look = item.look;
        if (IsPlain(look.material)) look.material = nullptr;
        if (item.kept >= 0) {
            batches.all.push_back({look, item.firstIndex, item.indexCount, item.kept});
            continue;
        }
        if (batches.all.empty() || batches.all.back().kept >= 0 || !IsSame(batches.all.back().look, look))
            batches.all.push_back({look, count, 0});
        std::copy_n(&list.Indices()[item.firstIndex], item.indexCount, &batches.indices[count]);
        batches.all.back().count += item.indexCount;
        count += item.indexCount;
    }
    batches.indices.resize(count);
}

} // namespace engine
