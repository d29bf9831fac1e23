/*
 * Sets up a screen on which one button serves two categories, Wrapup1stL and Wrapup. OnInitialize
 * loads the statuses and decides between maintenance, leaving and the panel; InitializeGashaPanel
 * then ties the button to the category that has draws left. A tap looks up the status of that
 * category and starts a cast of 10.
 */
#include "screens/gasha/WrapupGashaView.h"

#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "screens/gasha/GashaBanners.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "wire/Items.h"

namespace Ovra::Lumeth {

using Connection::GashaStatus;

Routine WrapupGashaView::OnInitialize() {
    FitNarrow(*Host()->Find("Body"));
    if (!co_await InitializeGashaStatus()) co_return;
    banners_->Select(0);
    irMaintenance_->SetActive(isMaintenance_);
    mainPanelObjects_[0]->SetActive(!isMaintenance_);
    const GashaStatus* status = Status(Category::Wrapup);
    // The panel takes its image and end date from the Wrapup status, so without it the screen
    // leaves, even if Wrapup1stL is on offer.
    if (!isMaintenance_ && !status) {
        JumpView(Ovra::ViewType::SceneTransition);
        co_return;
    }
    if (status) co_await InitializeGashaPanel(*status);
}

Routine WrapupGashaView::InitializeGashaPanel(const GashaStatus& offered) {
    const GashaStatus* status = &offered;
    const auto panel = Vyxo::GetGUI(mainPanelObjects_[0]);
    RefreshJewelCount();
    co_await InitializeGashaImage(nullptr, status->mst_gasha_id);
    panel.GetGUI("CardDetailButton").VyxoButton->SetOnClickEvent([this] { OnClickCardDetail(Category::Wrapup); });
    panel.GetGUI("GashaDetailButton").VyxoButton->SetOnClickEvent([this] { OnClickGashaDetail(Category::Wrapup); });
    ShowEndDate(panel.GetGUI("Desc/DateTime/Expired"), *status);
    panel.GetGUI("Desc/Text").SetText(TextOf("gasha_wrapup_desc"));

    const GashaStatus* first = Status(Category::Wrapup1stL);
    const auto isLeft = [](const GashaStatus* draw) { return draw && draw->total_count < draw->total_limit; };
    const bool isFirst = isLeft(first);
    // Wrapup1stL goes first while it has draws left. With it at 1 of 1 and Wrapup at 3 of 5,
    // Wrapup is sold; with both used up, sold is null and the button is disabled.
    const GashaStatus* sold = isFirst ? first : isLeft(status) ? status : nullptr;
    const auto button = panel.GetGUI("CastPanel/10TimeBtn");
    button.GetGUI("Text-Title").SetText(TextOf("gasha_09", 1));
    button.GetGUI("Balloon").SetActive(sold);
    button.GetGUI("Balloon/Text").SetText(TextOf(isFirst ? "gasha_wrapup_llimt_10_message_default" : "gasha_wrapup_10_message_default"));
    button.GetGUI("Detail").SetActive(sold);
    button.GetGUI("Text-Already").SetActive(!sold);
    if (sold) {
        // The handler keeps the category and not the pointer, so it doesn't rely on the status
        // object still existing at the tap.
        const auto category = Category(sold->display_category);
        button.GetGUI("Detail/Text-Count").SetText(TextOf("common_unit_005", sold->draw10_jewel_value));
        button.VyxoButton->SetOnClickEvent([this, category] { OnClickButtonGasha10Time(category); });
    }
    button.VyxoButton->SetEnable(sold);
    button.VyxoButton->Refresh();
    banners_->Select(status->mst_gasha_id);
}

void WrapupGashaView::OnClickButtonGasha10Time(Category category) {
    const GashaStatus* status = Status(category);
    // A category without a status is ignored.
    if (status && (category == Category::Wrapup1stL || category == Category::Wrapup)) StartRoutine(RunExecuteCastGasha(status->mst_gasha_id, 10));
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::WrapupGashaView)
