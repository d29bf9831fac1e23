/*
 * Describes VyxoCustomGUIBase without listing IsInitialized, which Initialize sets at run time.
 */
#include "ui/controls/VyxoCustomGUIBase.h"

DESCRIBE(Vyxo::CustomGUI::VyxoCustomGUIBase)
