// Places children in cells of one size.
#pragma once
#include "engine/toolkit/LayoutGroup.h"
#include "engine/toolkit/TextLayout.h"

struct Padding {
    RECORD(Padding)
    float left = 0, right = 0, top = 0, bottom = 0;
};

class Grid : public LayoutGroup {
    COMPONENT(Grid, LayoutGroup)
public:
    Vector2 cellSize{100, 100};
    Vector2 spacing;
    Padding padding;
    TextAnchor alignment = TextAnchor::UpperLeft;  // where the cells as a whole lie in the rectangle
    bool fillsDown = false;                        // column by column instead of row by row

    void PlaceDown() override;
};
