#pragma once

#include <string>
#include <vector>

#include "engine/draw/text_renderer.h"
#include "engine/template.h"

namespace game {

struct LetterRowSettings {
    std::string text;
    engine::TextStyle style{.size = 1};
    engine::Color color;
    float width = 0;      // shrinks to it; 0: as wide as it likes
    float spacing = 1.1f; // times the usual distance from letter to letter: moving ones need room
    engine::Vec3 at{0};
    engine::SortingLayer sortingLayer = 0;
    int sortingOrder = 0;
};

// A text whose letters can move one by one: an object for each, in reading order, with its picture on the
// first child.
std::vector<engine::Ref<engine::SceneObject>> LetterRow(const engine::Builder& build,
                                                        const LetterRowSettings& settings);

engine::Ref<engine::TextRenderer> PictureOf(const engine::SceneObject& letter);

// At the blank nearest the middle. A text without blanks stays in the first: no word is torn apart.
std::pair<std::string, std::string> InTwoRows(const std::string& text);

} // namespace game
