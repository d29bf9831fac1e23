/*
 * Edits the player's units through one shared SettingInfo, which holds the units, the selected
 * unit and slot, and the choice between values and costumes. OnInitialize takes it from a picker's
 * reply or else from the cache, and _Refresh draws the selected unit from it. A tap on an icon
 * stores the slot and hands the SettingInfo to a picker view, whose answer TakeReceived applies
 * when this view opens again. Recommendations and names are applied in place, saved in the
 * background and drawn again. Leaving for another view saves in OnEndView, but a trip to a picker
 * leaves that to the next OnInitialize.
 */
#include "screens/units/IdolUnitSettingView.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/CostumeUtility.h"
#include "engine/core/Format.h"
#include "engine/data/Preferences.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "net/ConnectionManager.h"
#include "net/UserData.h"
#include "screens/cards/CardIconL.h"
#include "screens/cards/CostumeIconL.h"
#include "screens/cards/PickerParams.h"
#include "screens/cards/UnitNameEditContent.h"
#include "screens/community/ProfileDefaultArg.h"
#include "screens/units/USRecommendContent.h"
#include "screens/units/UnitUtility.h"
#include "shell/popups/PopupUtility.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "wire/Social.h"

namespace Ovra::Lumeth {
namespace {

using Connection::CardStatus;
using Vyxo::GetGUI;

Ref<CommonPopupWindow> ShowMessage(std::string_view title, std::string_view message) {
    return KeyPopup::Show(title, message, MessagePopupButtonType::Close);
}
Ref<CommonPopupWindow> WarnOfTwice() { return ShowMessage("idol_unit_stg_pop_title_2", "idol_unit_stg_pop_msg_3"); }

}  // namespace

// ---- opening ----

Routine IdolUnitSettingView::OnInitialize() {
    FitWidth(*body);
    if (!TakeReceived()) {
        settingInfo_ = SettingInfo::FromCache();
        // The remembered index may not fit the list: with nine units, 12 becomes 8. For an empty
        // list the inner max keeps the upper bound at 0, as clamp needs bounds in order.
        settingInfo_->SettingUnitIndex =
            std::clamp(Preferences::GetInt(PlayerPrefsKey::IdolUSSelectUnitIndex, 0), 0, std::max(int(settingInfo_->UnitInfoList.size()) - 1, 0));
    }
    // Also covers the changes from before a trip to a picker, which OnEndView didn't send, and the
    // pick that TakeReceived has just applied.
    SaveUnitsInBackground(settingInfo_);
    for (int i = 0; i < 5; ++i) {
        const auto card = GetGUI(CardIconGroupObject, "CardIcon{0}", i), costume = GetGUI(CostumeIconGroupObject, "Costume{0}", i);
        card.VyxoButton->SetOnClickEvent([this, i] { OnClickCardIcon(i); });
        costume.VyxoButton->SetOnClickEvent([this, i] { OnClickCostumeIcon(i); });
        cardIconList_.push_back(card.GetComponent<CardIconL>());
        costumeIconList_.push_back(costume.GetComponent<CostumeIconL>());
        cardIconList_.back()->Initialize();
        cardIconList_.back()->Option->Center = i == 0;
    }
    ChangeDisplayTypeToggle->SetOn(settingInfo_->OpenCostume);
    // Called directly so that the right group is visible even if SetOn reports no change.
    OnChangeToggleState(0, settingInfo_->OpenCostume);
    Tab->Select(settingInfo_->SettingUnitIndex);
    _Refresh();
    co_await NextFrame();
    // GetCurrentUnit counts from 1 and the tabs from 0, so unit 3 puts the marker at Tab2. Without
    // such a tab the marker stays where it is.
    if (const auto tab = GetGUI(Tab, "Tab{0}", UnitUtility::GetCurrentUnit() - 1)) GetGUI(LiveObject).SetPositionX(tab.GetPositionX());
}

// Returns true if a picker's reply carried a SettingInfo, even when nothing was picked, so that
// unsaved edits aren't replaced by the cache. Any other saved object leaves settingInfo_
// untouched.
bool IdolUnitSettingView::TakeReceived() {
    const auto take = [this](const std::any& saved) {
        const auto* info = std::any_cast<std::shared_ptr<SettingInfo>>(&saved);
        if (info) settingInfo_ = *info;
        return info != nullptr;
    };
    if (const auto* card = Given<CardSelectReceiveParam>(); card && take(card->SaveObject)) {
        isTwice_ = settingInfo_->ChangeCard(card->SelectCardID);
        return true;
    }
    const auto* costume = Given<CostumeSelectReceiveParam>();
    if (!costume || !take(costume->SaveObject)) return false;
    // An id of -1 means that no costume was picked. The slot then keeps its costume, as it does
    // when the id has no status.
    if (const auto* chosen = costume->SelectCostumeID == -1 ? nullptr : CostumeUtility::GetStatus(costume->SelectCostumeID)) {
        settingInfo_->CurrentSlot().Costume = *chosen;
        settingInfo_->CurrentUnit().ChangeSettingFlg = true;
    }
    return true;
}

Routine IdolUnitSettingView::OnBeginView() {
    // The pick was applied in OnInitialize, so the warning comes after the fact and doesn't undo
    // it.
    if (isTwice_) co_await AnswerTo(WarnOfTwice());
}

Routine IdolUnitSettingView::OnUpdateCoroutine() { co_await PopupUtility::CheckAndShowHow2SlidePopup(PopupUtility::How2SlideType::UnitSelect, {}); }

Routine IdolUnitSettingView::OnEndView() {
    Preferences::SetInt(PlayerPrefsKey::IdolUSSelectUnitIndex, Tab->SelectToggleID);
    // saveFlg_ is false on the way to a picker, because the SettingInfo travels along and is saved
    // on return.
    if (saveFlg_) co_await SaveUnits(settingInfo_, false);
}

// ---- the unit shown ----

void IdolUnitSettingView::_Refresh() {
    if (settingInfo_->UnitInfoList.empty()) return;
    const UnitInfo& unit = settingInfo_->CurrentUnit();
    int life = 0, vocal = 0, dance = 0, visual = 0;
    // The slot index also selects the icons, so a unit may have no more slots than the five icons
    // made in OnInitialize. It needs at least one, as slot 0 is read as the centre below.
    for (size_t i = 0; i < unit.SlotList.size(); ++i) {
        const CardStatus& card = unit.SlotList[i].Card;
        cardIconList_[i]->SetCardParam(CardParam(card, false));
        costumeIconList_[i]->SetCostumeParam(CostumeParam(unit.SlotList[i].Costume));
        life += card.life, vocal += card.vocal, dance += card.dance, visual += card.visual;
    }
    const CardStatus& centre = unit.SlotList[0].Card;
    const std::string texts[] = {Format("{0:#,0}", life),
                                 Format("{0:#,0}", vocal),
                                 Format("{0:#,0}", dance),
                                 Format("{0:#,0}", visual),
                                 CardUtility::GetCenterEffectName(centre),
                                 CardUtility::GetCenterEffectDescription(centre),
                                 unit.Name};
    // Texts are matched by position: TextList has to keep the order of the array above and may not
    // be longer than its seven entries.
    for (size_t i = 0; i < TextList.size(); ++i) GetGUI(TextList[i]).SetText(texts[i]);
    std::vector<Image*> art;
    for (SceneObject* part : centreArt->Children()) art.push_back(part->Get<Image>());
    if (!centre.resource_id.empty()) CardUtility::AttachCardSprite(centre.resource_id, centre.is_awakened, true, art);
}

void IdolUnitSettingView::_ChangeTab(int unit) {
    settingInfo_->SettingUnitIndex = unit;
    _Refresh();
}

void IdolUnitSettingView::OnChangeTab(int iSelectToggleID, int) {
    PlaySystemSE(SEType::Decide);
    _ChangeTab(iSelectToggleID);
}

void IdolUnitSettingView::OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection iDirection) {
    using Vyxo::Components::VyxoSwipe;
    SystemSounds::PlayOneShot(SEType::Decide);
    // A swipe to the right goes back and one to the left goes on: from index 3 they ask for 2 and
    // 4. Other directions ask for the current index.
    const int by = iDirection == VyxoSwipe::SwipeDirection::Right ? -1 : iDirection == VyxoSwipe::SwipeDirection::Left ? 1 : 0;
    const int unit = Vyxo::Loop(settingInfo_->SettingUnitIndex + by, 0, int(settingInfo_->UnitInfoList.size()) - 1, false);
    if (unit == settingInfo_->SettingUnitIndex) return;
    Tab->Select(unit);
    // Selecting the toggle isn't relied on to change the unit, so the index and the display are
    // updated here as well.
    _ChangeTab(unit);
}

void IdolUnitSettingView::OnChangeToggleState(int, bool iIsOn) {
    ParamDisplayObject->SetActive(!iIsOn);
    CostumeIconGroupObject->SetActive(iIsOn);
    // Kept in the SettingInfo so that the same display returns after a trip to a picker, when
    // OnInitialize reads it.
    settingInfo_->OpenCostume = iIsOn;
}

// ---- changes ----

void IdolUnitSettingView::OnClickCardIcon(int iIconIndex) {
    PlaySystemSE(SEType::Decide);
    // Has to be set before the jump: on return, the pick goes into the slot that the SettingInfo
    // remembers.
    settingInfo_->SettingSlotIndex = iIconIndex;
    saveFlg_ = false;
    JumpView(ViewType::IdolCardSelect, CardChoice(settingInfo_));
}

void IdolUnitSettingView::OnClickCostumeIcon(int iIconIndex) {
    PlaySystemSE(SEType::Decide);
    settingInfo_->SettingSlotIndex = iIconIndex;
    saveFlg_ = false;
    JumpView(ViewType::IdolCostumeSelect, CostumeChoice(settingInfo_));
}

void IdolUnitSettingView::OnClickRecommend() {
    const auto content = PopupManager::Instance()->ShowContent<USRecommendContent>("Idol/UnitSetting/USRecommendContent");
    if (!content) return;
    // The list can be read here because USRecommendContent fills it before it hides itself with
    // Ok. Other answers change nothing.
    content->Window->OnDestroyCallback = [this, content](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok) ApplyRecommendation(content->RecommendCardList);
    };
}

void IdolUnitSettingView::ApplyRecommendation(const std::vector<CardStatus>& cards) {
    UnitInfo& unit = settingInfo_->CurrentUnit();
    unit.Take(cards);
    SaveUnitsInBackground(settingInfo_);
    _Refresh();
    // A proposal may contain the same idol twice. It is applied and saved all the same, and the
    // player is only told.
    if (unit.HasIdolTwice()) WarnOfTwice();
}

void IdolUnitSettingView::OnClickEditUnitName() { StartRoutine(_EditUnitName()); }

// Writes the name only after the server has accepted it, and returns whether it did. A failed
// request and a forbidden word both give false. The text is taken by value because the routine
// still needs it after waiting for the reply.
static RoutineOf<bool> TakeName(std::string written, std::string& name) {
    const auto reply = co_await ConnectionManager::Instance()->Request([&](auto& connection) { return connection.CheckNGWord({written}); });
    if (!reply) co_return false;
    if (reply->has_ng_word) co_await AnswerTo(ShowMessage("common_popup_error_title", "idol_unit_stg_pop_msg_6"));
    else name = written;
    co_return !reply->has_ng_word;
}

Routine IdolUnitSettingView::_EditUnitName() {
    const TouchLock lock;
    UnitInfo& unit = settingInfo_->CurrentUnit();
    std::string name;
    const auto content = PopupManager::Instance()->ShowContent<UnitNameEditContent>("Idol/UnitSetting/UnitNameEditContent");
    if (!content) co_return;
    content->UnitName = unit.Name;
    // The reference to the local name stays valid because this routine waits for the popup's
    // answer before it ends.
    content->Send = [&name](const std::string& written) { return TakeName(written, name); };
    co_await AnswerTo(content);
    // The name is still empty if no text was accepted, for example after a cancel. An unchanged
    // name needs no saving.
    if (name.empty() || name == unit.Name) co_return;
    unit.Name = name;
    unit.ChangeSettingFlg = true;
    SaveUnitsInBackground(settingInfo_);
    _Refresh();
}

void IdolUnitSettingView::OnClickGuestSelect() { JumpView(ViewType::Profile, ProfileDefaultArg{UserData::Instance()->ID(), ProfileViewMode::Guest}); }

}  // namespace Ovra::Lumeth

// The handlers for card and costume icons aren't listed, as OnInitialize binds them in code, each
// with its slot index.
DESCRIBE(Ovra::Lumeth::IdolUnitSettingView, FIELDS(body, Tab, CardIconGroupObject, CostumeIconGroupObject, ParamDisplayObject,
                                                   ChangeDisplayTypeToggle, LiveObject, centreArt, TextList),
         HANDLERS(OnChangeTab, OnSwipe, OnChangeToggleState, OnClickEditUnitName, OnClickRecommend, OnClickGuestSelect))
