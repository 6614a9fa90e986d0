/*
 * Builds objects under a root of their own, then hands them over to their real parent in one go.
 */
#include "engine/template.h"

#include "engine/app.h"

namespace engine {

Nursery::Nursery() : root(new SceneObject("nursery", nullptr)) {}

Nursery::~Nursery() { App::Get().lifecycle.DestroyTogether({root}); }

void Nursery::MoveAll(SceneObject& to) {
    // Emptied first, so that the nursery's destructor doesn't take the moved objects with it.
    const std::vector<SceneObject*> moved = std::exchange(root->children, {});
    for (SceneObject* object : moved) {
        object->parent = &to;
        to.children.push_back(object);
        object->MovePose();
        object->RefreshDying(to.isDying);
    }
    if (to.isAwake) App::Get().lifecycle.Wake(to);
}

Samples& AllSamples() { return App::Get().Own<Samples>(); }

} // namespace engine
