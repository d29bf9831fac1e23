/*
 * Lays the active children out in equal cells: it works out columns and rows, aligns the block of
 * cells inside the padding, then gives each child its size and place. Without children or a
 * rectangle it does nothing.
 */
#include "engine/toolkit/Grid.h"

#include "engine/core/SceneObject.h"

DESCRIBE(Padding, FIELDS(left, right, top, bottom))
DESCRIBE(Grid, FIELDS(cellSize, spacing, padding, alignment, fillsDown))

void Grid::PlaceDown() {
    const std::vector<SceneObject*> children = ActiveChildren();
    const Rectangle* rect = Place().Rect();
    if (children.empty() || !rect) return;
    const int count = int(children.size());
    const Vector2 inner = rect->Size() - Vector2(padding.left + padding.right, padding.top + padding.bottom);
    const Vector2 step = cellSize + spacing;
    // The last cell needs no gap, so one is added to the room: 320 with gap 10 and step 110 gives
    // 3. The result is at least 1, as it is divided by below.
    const auto fitting = [&](float room, float gap, float length) {
        return length > 0 ? std::clamp(int((room + gap + 0.001f) / length), 1, count) : count;
    };
    int columns, rows;
    if (fillsDown) {
        rows = fitting(inner.y, spacing.y, step.y);
        columns = (count + rows - 1) / rows;
    } else {
        columns = fitting(inner.x, spacing.x, step.x);
        rows = (count + columns - 1) / columns;
    }
    const Vector2 all = step * Vector2(float(columns), float(rows)) - spacing;
    const Vector2 part = Fractions(alignment);
    // Counts downwards, so a fraction of 1 means the top.
    const Vector2 start{padding.left + (inner.x - all.x) * part.x, padding.top + (inner.y - all.y) * (1 - part.y)};
    for (int i = 0; i < count; ++i) {
        const int column = fillsDown ? i / rows : i % columns, row = fillsDown ? i % rows : i / columns;
        Rectangle& cell = *children[i]->place.Rect();
        const Vector2 corner{start.x + step.x * float(column), -start.y - step.y * float(row)};  // from the grid's upper left to the cell's
        // The position is that of the pivot, not of the corner.
        const Vector2 place = corner + cellSize * Vector2(cell.Pivot().x, cell.Pivot().y - 1);
        const Vector2 anchor{0, 1};
        if (cell.AnchorMin() != anchor || cell.AnchorMax() != anchor) cell.SetAnchors(anchor, anchor);
        if (cell.SizeDelta() != cellSize) cell.SetSizeDelta(cellSize);
        if (cell.AnchoredPosition() != place) cell.SetAnchoredPosition(place);
    }
}
