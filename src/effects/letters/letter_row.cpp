/*
 * Splits a text into letters with a scene object each, placed by measuring the text up to that
 * letter. Each object gets two children: first the plain picture, then a rim with outline and
 * shadow. Effects change the picture that PictureOf finds, and LetterRim carries its alpha and
 * sorting over to the rim. InTwoRows divides a title beforehand for those who want two rows.
 */
#include "effects/letters/letter_row.h"

#include <algorithm>
#include <cmath>

#include "engine/texts.h"

namespace game {

using engine::Ref;
using engine::SceneObject;

namespace {

// Gives byte offsets, not character numbers. LetterRow cuts from one start to the next, so a
// character of several bytes stays in one piece.
std::vector<size_t> LetterStarts(std::string_view text) {
    std::vector<size_t> starts;
    for (size_t i = 0; i < text.size(); i++)
        if (engine::BeginsCharacter(text[i])) starts.push_back(i);
    return starts;
}

// The outline of a letter lies behind all letters of the row, or each would cut into the one before it.
class LetterRim : public engine::Component {
public:
    Ref<engine::TextRenderer> letter, rim;

    void LateUpdate() override {
        // Only alpha and sorting are copied. Other colour changes on the picture don't reach the
        // rim, and an order set on the rim itself is overwritten here.
        rim->color.a = letter->color.a;
        rim->sortingLayer = letter->sortingLayer;
        rim->sortingOrder = letter->sortingOrder - 1;
    }
};

Ref<engine::TextRenderer> AddPicture(const engine::Builder& build, const std::string& letter,
                                     const engine::TextStyle& style, const LetterRowSettings& settings,
                                     int order) {
    auto picture = build.Add<engine::TextRenderer>();
    picture->text = letter;
    picture->style = style;
    picture->color = settings.color;
    picture->sortingLayer = settings.sortingLayer;
    picture->sortingOrder = order;
    return picture;
}

void AddLetter(const engine::Builder& place, const std::string& letter, const engine::TextStyle& style,
               const LetterRowSettings& settings) {
    // The picture goes without outline and shadow, since it is drawn above the rims: with them it
    // would cover parts of its neighbours.
    engine::TextStyle plain = style;
    plain.outline = 0;
    plain.shadow = engine::Vec2(0);
    // Must be the first child made, because PictureOf takes the front one.
    const auto picture = AddPicture(place.Child("picture"), letter, plain, settings, settings.sortingOrder);
    const engine::Builder behind = place.Child("rim");
    const auto rim = behind.Add<LetterRim>();
    rim->letter = picture;
    rim->rim = AddPicture(behind, letter, style, settings, settings.sortingOrder - 1);
}

} // namespace

std::vector<Ref<SceneObject>> LetterRow(const engine::Builder& build, const LetterRowSettings& settings) {
    engine::TextStyle style = settings.style;
    // The letters are placed by measured widths along one line and centred on their objects, so
    // wrapping, fitting and tags are off for measuring and drawing alike.
    style.wrap = style.bestFit = style.tags = false;
    style.align = engine::TextAlign::MiddleCenter;
    float width = engine::MeasureText(settings.text, style).x * settings.spacing;
    // A row 12 wide with a limit of 9 gets 0.75 of its letter size. A row that already fits is not
    // enlarged.
    if (settings.width > 0 && width > settings.width) {
        style.size *= settings.width / width;
        width = settings.width;
    }

    std::vector<Ref<SceneObject>> row;
    const std::vector<size_t> starts = LetterStarts(settings.text);
    for (size_t i = 0; i < starts.size(); i++) {
        const size_t end = i + 1 < starts.size() ? starts[i + 1] : settings.text.size();
        const std::string letter = settings.text.substr(starts[i], end - starts[i]);
        // A blank gets no object, but the widths measured below still contain it, so the gap
        // stays. The row can therefore hold fewer entries than the text has characters.
        if (letter == " ") continue;
        const float right = engine::MeasureText(settings.text.substr(0, end), style).x;
        // The letter's centre from the left end, stretched by the spacing and shifted so that the
        // row is centred. With a text 4 wide and a spacing of 1.1, a letter 1 wide that ends at 2
        // lands at 1.5 * 1.1 - 2.2 = -0.55.
        const float middle =
            (right - engine::MeasureText(letter, style).x / 2) * settings.spacing - width / 2;
        const engine::Builder place = build.Child(letter).At(settings.at + engine::Vec3(middle, 0, 0));
        AddLetter(place, letter, style, settings);
        row.emplace_back(&place.Object());
    }
    return row;
}

Ref<engine::TextRenderer> PictureOf(const SceneObject& letter) {
    // A letter without children gives an empty reference.
    const auto& children = letter.Children();
    return children.empty() ? Ref<engine::TextRenderer>() : children.front()->Get<engine::TextRenderer>();
}

std::pair<std::string, std::string> InTwoRows(const std::string& text) {
    const auto middle = double(text.size()) / 2;
    size_t best = std::string::npos;
    for (size_t blank = text.find(' '); blank != std::string::npos; blank = text.find(' ', blank + 1)) {
        const auto distance = [&](size_t at) { return std::abs(double(at) - middle); };
        // In "a bb cc" the middle is 3.5 and the blanks are at 1 and 4, so it splits into "a bb"
        // and "cc". Of two equally near blanks the earlier one stays.
        if (best == std::string::npos || distance(blank) < distance(best)) best = blank;
    }
    if (best == std::string::npos) return {text, ""};
    return {text.substr(0, best), text.substr(best + 1)};
}

} // namespace game
