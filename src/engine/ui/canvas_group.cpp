/*
 * Enters groups and masks in the rectangle of their object, where canvases collect them, and
 * counts each change so that they collect anew.
 */
#include "engine/ui/canvas_group.h"

#include "engine/ui/graphic.h"
#include "engine/ui/mask.h"
#include "engine/ui/tree_changes.h"

namespace engine::ui {

// Walks the objects themselves, beginning with the given one, so it needs no collected lists and
// goes on beyond the canvas.
bool CanvasGroup::LetsReact(const SceneObject& thing) {
    for (const SceneObject* o = &thing; o; o = o->Parent())
        if (const RectTransform* rect = RectTransform::Of(*o);
            rect && rect->parts.group && !rect->parts.group->interactable)
            return false;
    return true;
}

void CanvasGroup::Enabled() {
    RectTransform::On(*object).parts.group = this;
    TreeChanges::Get().count++;
}

void CanvasGroup::Disabled() {
    RectTransform::On(*object).parts.group = nullptr;
    TreeChanges::Get().count++;
}

void Mask::Enabled() {
    RectTransform::On(*object).parts.mask = this;
    TreeChanges::Get().count++;
}

void Mask::Disabled() {
    RectTransform::On(*object).parts.mask = nullptr;
    TreeChanges::Get().count++;
}

} // namespace engine::ui
