/*
 * Lets the player pick a multiplier and shows the resulting price. ShowPopup stores the base price
 * and the player's stock, Initialize fills the texts and the table of multipliers, and
 * OnChangeToggleGroup works out the price for the selected toggle. The caller gets the content
 * back and can ask it for the multiplier.
 */
#include "screens/events/EventCKakeraSelectContent.h"

#include "engine/toolkit/Text.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "ui/controls/VyxoToggleGroup.h"

namespace Ovra {

Ref<EventCKakeraSelectContent> EventCKakeraSelectContent::ShowPopup(int iBaseConsumeKakeraNum, int iUserKakeraNum, HiddenCallback iOnHiddenCallback,
                                                                    DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<EventCKakeraSelectContent>(
        "Event/EventCKakeraSelectContent", std::move(iOnHiddenCallback), std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    // Both numbers must be set before Initialize reads them for the stock, the first price and the
    // Ok button.
    content->baseConsumeKakeraNum_ = iBaseConsumeKakeraNum;
    content->userKakeraNum_ = iUserKakeraNum;
    return content;
}

void EventCKakeraSelectContent::Initialize() {
    ViewPopupContentBase::Initialize();
    const std::string name = TextOf("eventview_event_c_item_shortname");
    Window->SetTitle(TextOf("eventview_event_c_pu_select_item_window_title", name), PopupHeaderType::Gold);
    irUserKakeraTitle_->text = TextOf("eventview_event_c_pu_possession_item_title", name);
    irUserKakeraValue_->text = TextOf("common_unit_005", userKakeraNum_);
    irConsumeKakeraTitle_->text = TextOf("eventview_event_c_pu_consume_item_title", name);
    irWarnningText_->text = TextOf("eventview_event_c_pu_item_select_description", name);
    for (size_t i = 0; i < irMagnificationValues_.size(); ++i) {
        // This is the fallback if LocalData has no value for the key. Toggles beyond the default
        // list get 0.
        const int usual = i < DefaultMagnificationValue_.size() ? DefaultMagnificationValue_[i] : 0;
        magnificationTable_.push_back(LocalData::Instance()->GetInt(Format("param_kakera_magnification_value_{0}", i), usual));
        irMagnificationValues_[i]->text = TextOf("eventview_event_c_pu_item_magnification", magnificationTable_[i]);
    }
    // Treats toggle 0 as selected, so that the price and the Ok button are set before the first
    // click.
    OnChangeToggleGroup(0, 0);
}

void EventCKakeraSelectContent::OnChangeToggleGroup(int iSelectedId, int) {
    selectedToggleId_ = iSelectedId;
    // The cast turns a negative ID into a huge number, so one test covers both ends. For an ID
    // outside the table the last price stays.
    if (size_t(iSelectedId) < magnificationTable_.size()) {
        // With a base price of 50 and a multiplier of 4 the price is 200, so a stock of 150
        // disables Ok.
        consumeKakeraNum_ = baseConsumeKakeraNum_ * magnificationTable_[size_t(iSelectedId)];
        irConsumeKakeraValue_->text = TextOf("common_unit_005", consumeKakeraNum_);
    }
    Window->SetButtonEnable(PopupAnswer::Ok, userKakeraNum_ >= consumeKakeraNum_);
}

int EventCKakeraSelectContent::GetCurrentMagnification() const {
    // The result is 0 as long as Initialize hasn't filled the table.
    return size_t(selectedToggleId_) < magnificationTable_.size() ? magnificationTable_[size_t(selectedToggleId_)] : 0;
}

}  // namespace Ovra

DESCRIBE(Ovra::EventCKakeraSelectContent,
         FIELDS(irUserKakeraTitle_, irUserKakeraValue_, irConsumeKakeraTitle_, irConsumeKakeraValue_, irWarnningText_, irMagnificationToggle_,
                irMagnificationValues_),
         HANDLERS(OnChangeToggleGroup))
DESCRIBE(Ovra::EventCStaminaSelectContent)
