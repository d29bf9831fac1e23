/*
 * Fills a popup with a scrolling list of gained items: Open sets the title and the warning,
 * Initialize sets the size and the row count, and RefreshElementEvent fills a row.
 */
#include "screens/gasha/GainListContent.h"

#include "engine/toolkit/Text.h"
#include "ui/core/Extensions.h"
#include "ui/core/SystemSounds.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {

void GainListContent::Open(std::string_view titleKey, std::string_view warning) {
    SystemSounds::Play("get_item");
    TitleTextKey = titleKey;
    irWarningText_->text = warning;
    irWarning_->SetActive(!warning.empty());
}

void GainListContent::Initialize() {
    const auto gui = Vyxo::GetGUI(this);
    // Open must run first, because the warning's active state decides the height: a popup of 800
    // with a hidden warning of 120 shrinks to 680.
    if (!irWarning_->IsActive()) gui.SetHeight(gui.GetHeight() - Vyxo::GetGUI(irWarning_).GetHeight());
    ViewPopupContentBase::Initialize();
    irScroll_->SetScrollItemVal(int(Count()));
    irScroll_->SetScrollPosition(0);
}

void GainListContent::RefreshElementEvent(int iElementIndex, int, Ref<SceneObject> iElementObject) {
    // Indices past the end are ignored; a negative one becomes huge as size_t and is ignored too.
    if (size_t(iElementIndex) < Count()) ShowRow(size_t(iElementIndex), Vyxo::GetGUI(iElementObject));
}

}  // namespace Ovra

DESCRIBE(Ovra::GainListContent, FIELDS(irScroll_, irWarning_, irWarningText_), HANDLERS(RefreshElementEvent))
