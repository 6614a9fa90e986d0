/*
 * Computes the sizes and positions of a rectangle's children, as a row, a column or a grid. Wanted
 * only measures, Arrange writes the result into the children, and both go through SizeOf and
 * Columns. Positions are measured from the rectangle's pivot, with y upwards. For lines, `along`
 * and `across` index the axes, so that rows and columns share their code.
 */
#include "engine/ui/arranger.h"

#include <algorithm>
#include <cmath>

namespace engine::ui {

// The rectangle must have a layout and outlive this object, which keeps references to both.
// `across` is computed from `along` and so has to be declared after it.
Arranger::Arranger(const RectTransform& r)
    : rect(r), layout(*r.layout),
      padding(layout.padding.left + layout.padding.right, layout.padding.bottom + layout.padding.top),
      along(layout.kind == Layout::Kind::Row ? 0 : 1), across(1 - along) {
    for (const SceneObject* object : rect.object->Children())
        if (const RectTransform* child = RectTransform::Of(*object); child && child->IsArranged())
            children.push_back(child);
}

// A child's own size, where it isn't stretched to another.
Vec2 Arranger::SizeOf(const RectTransform& child, Vec2 stretched) const {
    // Zero or less in `stretched` means not stretched. The width is settled first, because the
    // wanted height is asked for at that width.
    Vec2 size = child.sizeDelta;
    if (stretched.x > 0)
        size.x = stretched.x;
    else if (child.fitsWidth)
        size.x = child.Wanted(0).x;
    if (stretched.y > 0)
        size.y = stretched.y;
    else if (child.fitsHeight)
        size.y = child.Wanted(size.x).y;
    return size;
}

int Arranger::Columns(float width) const {
    const int count = int(children.size());
    if (layout.columns > 0) return layout.columns;
    if (width <= 0) return std::max(count, 1);
    const float step = layout.cell.x + layout.spacing.x;
    // A width of 500 without padding, cells of 100 and a spacing of 20 give 520 / 120, so 4
    // columns: the last one needs no spacing after it. The small addition keeps an exact fit from
    // losing a column to rounding.
    const int fitting = step > 0 ? int((width - padding.x + layout.spacing.x) / step + 1e-3f) : count;
    return std::clamp(fitting, 1, std::max(count, 1));
}

Vec2 Arranger::Wanted(float width) const {
    const auto count = float(children.size());
    if (children.empty()) return padding;
    if (layout.kind == Layout::Kind::Grid) {
        const auto columns = float(Columns(width));
        const float rows = std::ceil(count / columns);
        return padding + layout.cell * Vec2(columns, rows) + layout.spacing * Vec2(columns - 1, rows - 1);
    }
    const float gaps = layout.spacing[along] * (count - 1), inner = std::max(width - padding.x, 0.0f);
    const float share = along == 0 ? (inner - gaps) / count : inner;
    Vec2 total(0);
    for (const RectTransform* child : children) {
        const Vec2 size = SizeOf(*child, {layout.stretchWidth ? share : 0, 0});
        total[along] += size[along];
        total[across] = std::max(total[across], size[across]);
    }
    total[along] += gaps;
    return total + padding;
}

void Arranger::Arrange() const {
    if (children.empty()) return;
    if (layout.kind == Layout::Kind::Grid)
        ArrangeGrid();
    else
        ArrangeLine();
}

Vec2 Arranger::Corner() const {
    return -rect.pivot * rect.size + Vec2(layout.padding.left, layout.padding.bottom);
}

void Arranger::Place(const RectTransform& child, Vec2 lowerLeft, Vec2 size) const {
    const Vec2 position = lowerLeft + child.pivot * size;
    child.root = rect.root;
    child.anchored = position - child.AnchorPoint();
    child.Place(size, position);
}

void Arranger::ArrangeGrid() const {
    const int columns = Columns(rect.size.x);
    const Vec2 inner = rect.size - padding, free = inner - (Wanted(rect.size.x) - padding);
    // With `align.y` 1 the grid begins at the top edge; with 0 it is lower by all the free height,
    // so that the last row rests on the bottom padding.
    const Vec2 topLeft = Corner() + Vec2(free.x * layout.align.x, inner.y - free.y * (1 - layout.align.y));
    for (size_t i = 0; i < children.size(); i++) {
        const Vec2 index(int(i) % columns, int(i) / columns);
        const Vec2 step = (layout.cell + layout.spacing) * index;
        Place(*children[i], topLeft + Vec2(step.x, -step.y - layout.cell.y), layout.cell);
    }
}

void Arranger::ArrangeLine() const {
    const Vec2 inner = rect.size - padding, corner = Corner();
    const float gap = layout.spacing[along], gaps = gap * float(children.size() - 1);
    Vec2 stretched(layout.stretchWidth ? inner.x : 0, layout.stretchHeight ? inner.y : 0);
    if (stretched[along] > 0) stretched[along] = (inner[along] - gaps) / float(children.size());
    std::vector<Vec2> sizes;
    float total = gaps;
    for (const RectTransform* child : children) {
        sizes.push_back(SizeOf(*child, stretched));
        total += sizes.back()[along];
    }
    // A row grows to the right, a column downwards.
    const bool isRow = along == 0;
    // `align` says how much of the free room comes before the line. A column starts at its top: in
    // a height of 300, two children of 100 with a gap of 20 take 220, so at 0.5 `at` starts at 260
    // and their lower edges are at 160 and 40.
    float at = (inner[along] - total) * layout.align[along] + (isRow ? 0 : total);
    for (size_t i = 0; i < children.size(); i++) {
        if (!isRow) at -= sizes[i].y;
        Vec2 offset;
        offset[along] = at;
        offset[across] = (inner[across] - sizes[i][across]) * layout.align[across];
        Place(*children[i], corner + offset, sizes[i]);
        at += isRow ? sizes[i].x + gap : -gap;
    }
}

} // namespace engine::ui
