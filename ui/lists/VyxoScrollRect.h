// The parts of a scroll list that the player moves.
#pragma once
#include "engine/toolkit/ScrollBar.h"
#include "engine/toolkit/ScrollView.h"

namespace Vyxo::CustomGUI {

class VyxoScroll;

class VyxoScrollRect : public ScrollView {
    COMPONENT(VyxoScrollRect, ScrollView)
public:
    Ref<VyxoScroll> Scroll;
    bool IsDragging() const { return IsDragged(); }
};

class VyxoScrollBar : public ScrollBar {
    COMPONENT(VyxoScrollBar, ScrollBar)
public:
    Ref<VyxoScroll> Scroll;
};

}  // namespace Vyxo::CustomGUI
