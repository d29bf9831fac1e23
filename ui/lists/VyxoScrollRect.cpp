/*
 * Describes both components, with Scroll listed only for the bar; VyxoScrollRect.h merely
 * forward-declares VyxoScroll, hence the second include.
 */
#include "ui/lists/VyxoScrollRect.h"

#include "ui/lists/VyxoScroll.h"

DESCRIBE(Vyxo::CustomGUI::VyxoScrollRect)
DESCRIBE(Vyxo::CustomGUI::VyxoScrollBar, FIELDS(Scroll))
