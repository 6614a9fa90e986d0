/*
 * Enters each enabled graphic in its object's rectangle, from which the canvas collects it, and
 * counts the change.
 */
#include "engine/ui/graphic.h"

#include "engine/ui/tree_changes.h"

namespace engine::ui {

RectTransform& Graphic::Rect() const { return RectTransform::On(*object); }

void Graphic::Enabled() {
    Rect().parts.graphics.push_back(this);
    TreeChanges::Get().count++;
}

void Graphic::Disabled() {
    std::erase(Rect().parts.graphics, this);
    TreeChanges::Get().count++;
}

} // namespace engine::ui
