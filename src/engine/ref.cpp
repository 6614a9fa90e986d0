#include "engine/ref.h"

#include <vector>

#include "engine/type_name.h"

namespace engine {
namespace {

// Generations never start again, so a Ref that outlived its App finds nothing in the next one.
struct Table {
    std::vector<uint32_t> generations;
    std::vector<uint32_t> free;
    uint32_t next = 1;
};

Table& Living() {
    static Table table;
    return table;
}

} // namespace

Object::Object() {
    Table& table = Living();
    if (table.free.empty()) {
        slot = uint32_t(table.generations.size());
        table.generations.push_back(0);
    } else {
        slot = table.free.back();
        table.free.pop_back();
    }
    generation = table.generations[slot] = table.next++;
}

Object::~Object() { EndRefs(); }

void ThrowObjectGone(const char* signature) {
    throw ObjectGone("There is no " + TypeNameIn(signature) + ", or no longer");
}

void Object::EndRefs() {
    if (!generation) return;
    Table& table = Living();
    table.generations[slot] = 0;
    table.free.push_back(slot);
    generation = 0;
}

// What has gone may still make a Ref to itself, of generation 0, as free places have it.
bool IsAlive(uint32_t slot, uint32_t generation) {
    return generation && Living().generations[slot] == generation;
}

} // namespace engine
