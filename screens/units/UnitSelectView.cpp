/*
 * Shows the chosen unit with its song, price, guest and appeal, and lets the player change units,
 * cards and costumes before a live, rehearsal or video. OnInitialize sets the mode, takes over
 * edits that come back from a picker or else reads the cached units, loads the icons and then
 * draws. unitSettingInfo_ holds the edits and travels to the pickers and back, so they survive
 * while this screen is replaced. currentUnitId_ counts from 1, but SettingUnitIndex from 0. For
 * lives, ShowUnit also refreshes guest_ and appeal_, which the popups and the start of the live
 * read.
 */
#include "screens/units/UnitSelectView.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/CostumeUtility.h"
#include "catalog/ItemUtility.h"
#include "catalog/SongUtility.h"
#include "engine/core/Format.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/popups/AnswerTo.h"
#include "frame/popups/KeyPopup.h"
#include "frame/popups/PopupManager.h"
#include "net/Connection.h"
#include "net/UserData.h"
#include "screens/cards/CardIconL.h"
#include "screens/cards/CardIconM.h"
#include "screens/cards/CardIcons.h"
#include "screens/cards/CostumeIconL.h"
#include "screens/cards/PickerParams.h"
#include "screens/songs/LiveSettingContent.h"
#include "screens/songs/SongSelectView.h"
#include "screens/units/SupportMemberConfirmContent.h"
#include "screens/units/TotalAppealDetailContent.h"
#include "screens/units/USRecommendContent.h"
#include "session/GameData.h"
#include "shell/views/UIManager.h"
#include "shell/views/ViewManager.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/OvraButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/TouchLock.h"
#include "wire/Account.h"

namespace Ovra::Lumeth {
namespace {

using Connection::CardStatus;
using Vyxo::GetGUI;

const GameData::LastLiveSetting& LastLive() { return GameData::Instance()->lastLiveSetting; }

void Show(const Ref<Text>& label, const std::string& text) { GetGUI(label).SetText(text); }

// Keeps the order of first appearance across the units: ids 5, 7, 5, 9 give 5, 7, 9. Thus an icon
// that several slots share is requested once.
template <class Slots, class Id>
std::vector<int> Distinct(const Slots& units, Id idOf) {
    std::vector<int> ids;
    for (const UnitInfo& unit : units)
        for (const UnitSlotInfo& slot : unit.SlotList)
            if (const int id = idOf(slot); !std::ranges::count(ids, id)) ids.push_back(id);
    return ids;
}

Ref<CommonPopupWindow> ShowUnitMessage(std::string_view title, std::string_view message) {
    return KeyPopup::Show(title, message, MessagePopupButtonType::Close);
}

}  // namespace

// ---- opening ----

std::string UnitSelectView::PlaceFor(const std::any&) const { return SongUtility::GetStageName(LastLive().songId); }

// The order matters: the mode flags decide what the Show methods draw, the units must exist before
// their icons can be loaded, and cardIconL_ must be filled before ShowUnit uses it.
Routine UnitSelectView::OnInitialize() {
    FitWidth(*body);
    rule_ = AppealRule::Load();
    isMV_ = LastLive().gameMode == Live::GameMode::MVMode;
    isRehearsal_ = LastLive().isRehearsal;
    // With an empty stack there is no earlier view to go back to.
    if (ViewManager::Instance()->GetViewStack().empty()) EnableBack = false;

    const auto* song = SongUtility::GetStatus(LastLive().songId);
    // Leaves before unitSettingInfo_ is set, which is why OnEndView tests it for null.
    if (!song) {
        JumpView(ViewType::SongSelect);
        co_return;
    }
    song_ = *song;
    // If the song lacks this course, course_ keeps its defaults.
    const auto course = std::ranges::find(song_.course_list, int(LastLive().course), &Connection::CourseStatus::course_id);
    if (course != song_.course_list.end()) course_ = *course;

    // Comes before the cache is read, because returned settings contain the card or costume just
    // picked, and their own unit index too.
    TakeReceived();
    if (!unitSettingInfo_) {
        unitSettingInfo_ = UnitSettingInfo::FromCache();
        // The stored unit counts from 1: unit 3 has index 2.
        unitSettingInfo_->SettingUnitIndex = UnitUtility::GetCurrentUnit() - 1;
    }
    // Sends what was changed in a picker without holding up the screen. If no unit is marked as
    // changed, nothing is sent.
    SaveUnitsInBackground(unitSettingInfo_);
    currentUnitId_ = unitSettingInfo_->SettingUnitIndex + 1;
    co_await LoadIcons();

    for (int i = 0; i < GetGUI(irCardsRootObject).GetChildVal(); ++i) {
        const auto icon = GetGUI(irCardsRootObject, "CardIcon{0}/CardIconL", i).GetComponent<CardIconL>();
        icon->Initialize();
        // Icon i shows slot i, and slot 0 is the centre.
        icon->Option->Center = i == 0;
        cardIconL_.push_back(icon);
    }
    guestCardIcon_ = GetGUI(irGuestObject, "GuestCardIcon").GO;
    GetGUI(guestCardIcon_).SetEnableCollision(false);

    ShowSong();
    ShowMode();
    if (!isMV_) {
        ShowCost();
        ShowBonus();
    }
    ShowUnit(currentUnitId_);
    // Each handler keeps its own copy of i, which later becomes SettingSlotIndex.
    for (int i = 0; i < int(cardIconL_.size()); ++i) GetGUI(cardIconL_[size_t(i)]).VyxoButton->SetOnClickEvent([this, i] { OnClickCardIcon(i); });
    for (int i = 0; i < int(irCostumeIcons_.size()); ++i)
        GetGUI(irCostumeIcons_[size_t(i)]->GetBelow<CostumeIconL>()).VyxoButton->SetOnClickEvent([this, i] { OnClickCostumeIcon(i); });
}

// Loads the icons of all units and not just the shown one, since ShowUnit sets icons without
// waiting when the player moves to another unit.
Routine UnitSelectView::LoadIcons() {
    const auto& units = unitSettingInfo_->UnitInfoList;
    co_await CardUtility::LoadCardIconSprite(Distinct(units, [](auto& slot) { return slot.Card.mst_card_id; }), "l");
    co_await CostumeUtility::LoadCostumeIconSprite(Distinct(units, [](auto& slot) { return slot.Costume.mst_costume_id; }), "l");
}

Routine UnitSelectView::OnBeginView() {
    SongUtility::PlaySongPreview(LastLive().songId, false);
    co_return;
}

// The doubled idol is already in the unit when this appears. The message only informs the player
// and undoes nothing.
Routine UnitSelectView::OnUpdateCoroutine() {
    if (!isDuplication_) co_return;
    co_await AnswerTo(ShowUnitMessage("idol_unit_stg_pop_title_2", "idol_unit_stg_pop_msg_3"));
}

Routine UnitSelectView::OnEndView() {
    if (!unitSettingInfo_) co_return;
    // Remembered even if the player goes to a picker, so that OnInitialize can find the unit again
    // if it has to read the cache.
    UnitUtility::SetCurrentUnit(currentUnitId_);
    // While picking, the edits travel along as SaveObject and are saved when this screen opens
    // again, or by the picker's FooterJumpFunc.
    if (!isPicking_) co_await SaveUnits(unitSettingInfo_, false);
}

// ---- back from picking a card or a costume ----

void UnitSelectView::TakeReceived() {
    const auto take = [this](const std::any& saved) {
        // The pointer form of any_cast gives null for an empty or different object instead of
        // throwing. In that case no choice is applied, and OnInitialize falls back to the cache.
        if (const auto* info = std::any_cast<std::shared_ptr<UnitSettingInfo>>(&saved)) unitSettingInfo_ = *info;
        return unitSettingInfo_ != nullptr;
    };
    if (const auto* card = Given<CardSelectReceiveParam>()) {
        // The card goes to the unit and slot whose indexes were stored before the jump.
        if (take(card->SaveObject)) isDuplication_ = unitSettingInfo_->ChangeCard(card->SelectCardID);
    } else if (const auto* costume = Given<CostumeSelectReceiveParam>()) {
        if (take(costume->SaveObject)) ChangeCostume(costume->SelectCostumeID);
    }
}

// An id below 1 or an unknown costume leaves the slot as it was. A real change marks the unit,
// because Send skips units without that mark.
void UnitSelectView::ChangeCostume(int costumeId) {
    const auto* costume = costumeId < 1 ? nullptr : CostumeUtility::GetStatus(costumeId);
    if (!costume) return;
    unitSettingInfo_->CurrentSlot().Costume = *costume;
    unitSettingInfo_->CurrentUnit().ChangeSettingFlg = true;
}

// ---- the song and what it costs ----

void UnitSelectView::ShowSong() {
    SpritePack::Load("IdolTypeSpritePack")->Paste(int(song_.idol_type), irSongType_);
    Show(irSongName_, SongUtility::GetName(song_.mst_song_id));
    // A course_id of 0 means that no course was found, so level and target appeal stay blank.
    Show(irSongLv_, course_.course_id ? TextOf("live_unit_slt_level", course_.level) : "");
    Show(irTargetAppeal_, course_.course_id ? TextOf("common_value_0", course_.appeal) : "");
    // Only made transparent; the object itself stays active.
    if (isMV_) irCourse_->color = {1, 1, 1, 0};
    else SpritePack::Load("LiveCourseSpritePack")->Paste(course_.course_id, irCourse_);
    irStartBtn_->SetText(isMV_ ? "live_unit_slt_14" : isRehearsal_ ? "live_unit_slt_17" : "live_unit_slt_12");
    irStartBtn_->Refresh();
}

// The first case that fits decides what is shown: money for rehearsals, then tickets, then event
// items, then the tour's count, and otherwise stamina. Apart from money, they share one set of
// labels.
void UnitSelectView::ShowCost() {
    const int cost = course_.cost;
    // The text for the amount left gets the price as a second argument, which the stamina text is
    // given through its own key.
    const auto show = [&](std::string_view name, int before, int after, int price, std::string_view afterKey = "common_value_0") {
        Show(irResourceName, TextOf(name));
        Show(irPrevVital_, TextOf("common_value_0", before));
        Show(irAfterVital_, TextOf(afterKey, after, price));
    };
    irMoney_->SetActive(isRehearsal_);
    irVital_->SetActive(!isRehearsal_);
    if (isRehearsal_) {
        const int money = UserData::Instance()->Money();
        Show(irResourceName, TextOf("live_unit_slt_18"));
        Show(irPrevMoney_, Format("{0:#,0}", money));
        return Show(irAfterMoney_, Format("{0:#,0}", money - SongSelectView::GetRehearsalMoneyCost()));
    }
    // useLiveTicket is already the number of tickets, so it isn't multiplied by the cost: 100
    // tickets with 30 in use leave 70.
    if (LastLive().useLiveTicket >= 1) {
        const int tickets = ItemUtility::GetLiveTicketAmount();
        return show("live_unit_slt_11", tickets, tickets - LastLive().useLiveTicket, LastLive().useLiveTicket);
    }
    if (LastLive().kakeraMagnification >= 1) {
        // Here the setting is a multiple of the cost: a cost of 20 taken 3 times is 60, and 200
        // items become 140.
        const int price = cost * LastLive().kakeraMagnification;
        const auto items = connection_->GetEventMacaroonFromCache();
        // Without cached event data the amounts are unknown, so only the item's name is set.
        if (!items) return Show(irResourceName, TextOf("eventview_event_c_item_shortname"));
        return show("eventview_event_c_item_shortname", items->event_macaroon.amount, items->event_macaroon.amount - price, price);
    }
    const int stamina = UserData::Instance()->Vitality();
    const int price = LastLive().isTourEvent ? cost * LastLive().tourMagnification : cost;
    const auto tour = LastLive().isTourEvent ? connection_->freeCache.eventType4Reply : nullptr;
    // The tour's count applies only to the song of the cached tour. With another song, or nothing
    // cached, the stamina line below is used, still with the multiplied price.
    if (tour && tour->event_live_info.mst_song_id == song_.mst_song_id)
        return show("live_unit_slt_19", tour->event_tour.playable_count, tour->event_tour.playable_count - price, price);
    show("live_unit_slt_02", stamina, stamina - price, price, "live_unit_slt_00");
}

void UnitSelectView::ShowBonus() {
    // The rule holds a fraction and the texts want a percentage: 0.5 becomes 50.
    const int percent = int(rule_.typeBonus * 100);
    const bool isUpright = LastLive().screenMode == Live::ScreenMode::Portrait;
    // The song's type completes the text's key: type 1 gives "live_unit_slt_21".
    Show(irTypeBonus_, isRehearsal_ ? "" : TextOf(Format("live_unit_slt_2{0}", int(song_.idol_type)), percent));
    Show(irCourseDesc_, TextOf(isRehearsal_ ? "live_unit_slt_34" : isUpright ? "live_unit_slt_32" : "live_unit_slt_31", percent));
}

// Hides the appeal for rehearsals and videos, and the price for videos.
void UnitSelectView::ShowMode() {
    if (isMV_) {
        irVital_->SetActive(false);
        irMoney_->SetActive(false);
        irSongName_->Host()->place.Rect()->SetHeight(72);  // also uses the space of the song's level, which videos don't show
    }
    irRecommendButton->SetActive(IsLive());
    irLiveOnlyInfo_->SetActive(!isMV_);
    irRehearsalWarning_->SetActive(isRehearsal_);
    // Hides the guest only where there can't be one; for lives, ShowGuest decides.
    if (!IsLive()) irGuestObject->SetActive(false);
    ShowPanels();
}

// In a live, OpenCostume chooses between the costumes and the appeal, and only the button that
// leads to the other panel is active. Videos show the costumes without either button, and
// rehearsals show neither panel. The flag is kept in unitSettingInfo_, so the same panel is open
// after a visit to a picker.
void UnitSelectView::ShowPanels() {
    const bool isOpen = unitSettingInfo_->OpenCostume;
    irCostume_->SetActive(IsLive() ? isOpen : !isRehearsal_);
    irUnitStatus_->SetActive(IsLive() && !isOpen);
    irCosutumeButton->SetActive(IsLive() && !isOpen);
    irStatusButton->SetActive(IsLive() && isOpen);
}

// ---- the unit ----

void UnitSelectView::ShowUnit(int unitId) {
    // An id outside the range becomes the nearest valid one. If the list has no such unit, the
    // method returns before it changes anything.
    const int shown = std::clamp(unitId, int(UnitUtility::Begin), int(UnitUtility::Num));
    if (size_t(shown) > unitSettingInfo_->UnitInfoList.size()) return;
    currentUnitId_ = shown;
    const UnitInfo& unit = unitSettingInfo_->UnitInfoList[size_t(shown) - 1];
    Show(irUnitName_, unit.Name);
    Show(irUnitCount, TextOf("common_value_0s1", shown, unitSettingInfo_->UnitInfoList.size()));
    // Stops at the shorter of slots and icons, so that neither is read past its end.
    for (size_t i = 0; i < std::min(unit.SlotList.size(), cardIconL_.size()); ++i) {
        CardUtility::SetIconL(cardIconL_[i]->Host(), unit.SlotList[i].Card, true);
        if (!isRehearsal_ && i < irCostumeIcons_.size())
            CostumeUtility::SetIconL(irCostumeIcons_[i]->GetBelow<CostumeIconL>()->Host(), unit.SlotList[i].Costume, true);
    }
    // For rehearsals and videos guest_ and appeal_ therefore keep their defaults, and PrepareLive
    // finds no guest.
    if (!IsLive()) return;
    // Must come before ShowAppeal, which counts the guest's card and finds it through guest_.
    ShowGuest();
    ShowAppeal();
}

// Picks the guest's card of the chosen idol type. The pointer leads into guest_, so it is valid
// only until guest_ is assigned again.
const CardStatus* UnitSelectView::GuestCard() const {
    const auto found = std::ranges::find(guest_.helper_card_list, LastLive().guestIdolType, [](auto& helper) { return int(helper.idol_type); });
    return found == guest_.helper_card_list.end() ? nullptr : &found->card;
}

void UnitSelectView::ShowGuest() {
    guest_ = LastLive().guest;
    const CardStatus* card = GuestCard();
    irGuestObject->SetActive(card);
    Show(irGuestCenterEffect_, card ? CardUtility::GetCenterEffectDescription(*card) : "");
    if (card) CardUtility::SetIconM(guestCardIcon_, *card, false);
}

void UnitSelectView::ShowAppeal() {
    const UnitInfo& unit = unitSettingInfo_->UnitInfoList[size_t(currentUnitId_) - 1];
    std::vector<const CardStatus*> cards;
    // Pointers into the unit, used only within this method, while the slots stay unchanged.
    for (const UnitSlotInfo& slot : unit.SlotList) cards.push_back(&slot.Card);
    // The result is kept, since the popups, the start request and PrepareLive use the same sums.
    appeal_ = UnitAppeal::Calc(cards, GuestCard(), CardUtility::GetStatusList(), int(song_.idol_type), rule_);
    const auto total = appeal_.Total();
    // Needs at least one slot. FromCache gives each unit a fixed number of them, even if some are
    // empty.
    Show(irCenterEffect_, CardUtility::GetCenterEffectDescription(*cards[0]));
    Show(irAppeal_, TextOf("common_value_0", total.GetTotalAppeal()));
    Show(irLife_, TextOf("common_value_0", total.GetTotalLife()));
}

void UnitSelectView::OnUnitChangeBtn(int iForce) {
    PlaySystemSE(SEType::Decide);
    currentUnitId_ = Vyxo::Loop(currentUnitId_ + (iForce >= 1 ? 1 : -1), UnitUtility::Begin, UnitUtility::Num, true);
    // Keeps the index in step with the id, so that the settings refer to the unit on the screen.
    unitSettingInfo_->SettingUnitIndex = currentUnitId_ - 1;
    ShowUnit(currentUnitId_);
}

void UnitSelectView::OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection iDirection) {
    using Vyxo::Components::VyxoSwipe;
    // The unit follows the finger like a page: a swipe to the right brings the previous one, to
    // the left the next. Other directions do nothing.
    if (iDirection == VyxoSwipe::SwipeDirection::Right) OnUnitChangeBtn(0);
    else if (iDirection == VyxoSwipe::SwipeDirection::Left) OnUnitChangeBtn(1);
}

void UnitSelectView::OnCostumeBtn() {
    unitSettingInfo_->OpenCostume = !unitSettingInfo_->OpenCostume;
    ShowPanels();
}

void UnitSelectView::OnClickCardIcon(int iIconIndex) {
    PlaySystemSE(SEType::Decide);
    // Both indexes are stored before the jump; TakeReceived relies on them to put the picked card
    // in the right place.
    unitSettingInfo_->SettingSlotIndex = iIconIndex;
    unitSettingInfo_->SettingUnitIndex = currentUnitId_ - 1;
    // Set before the jump, so that OnEndView doesn't save the unfinished edit.
    isPicking_ = true;
    JumpView(ViewType::IdolCardSelect, CardChoice(unitSettingInfo_));
}

void UnitSelectView::OnClickCostumeIcon(int iIconIndex) {
    PlaySystemSE(SEType::Decide);
    unitSettingInfo_->SettingSlotIndex = iIconIndex;
    // The same preparation as for a card; CostumeChoice also reads the slot through these indexes.
    unitSettingInfo_->SettingUnitIndex = currentUnitId_ - 1;
    isPicking_ = true;
    JumpView(ViewType::IdolCostumeSelect, CostumeChoice(unitSettingInfo_));
}

// ---- popups ----

void UnitSelectView::OnClickLiveSettings() {
    LiveSettingContent::ShowPopup(
        LiveSettingContent::InitMode::Live, song_.mst_song_id, [](PopupAnswer) { return true; },
        [this](PopupAnswer answer) {
            // Other answers need nothing more from this screen.
            if (answer == LiveSettingContent::Adjust) StartRoutine(Calibrate());
        });
}

// Saves changes first, since the calibration replaces this screen.
Routine UnitSelectView::Calibrate() {
    const TouchLock lock;
    co_await SaveUnits(unitSettingInfo_, false);
    // The result of SaveUnits can't be used here, as it is false both after an error and when
    // there was nothing to send. After an error, however, the units that were sent are marked as
    // changed again.
    if (std::ranges::any_of(unitSettingInfo_->UnitInfoList, &UnitInfo::ChangeSettingFlg)) co_return;  // the error has been shown
    UnitUtility::SetCurrentUnit(currentUnitId_);
    co_await LiveSettingContent::LoadLiveCalibrationScene(ViewType::UnitSelect, true);
    co_await Frames(2);  // keeps touch input locked until the next scene has replaced this one
}

void UnitSelectView::OnClickRecommendButton() {
    const auto content = PopupManager::Instance()->ShowContent<USRecommendContent>("Idol/UnitSetting/USRecommendContent");
    if (!content) return;
    content->Window->OnDestroyCallback = [this, content](PopupAnswer answer) {
        // The cards are taken over only on Ok; closing the window in another way leaves the unit
        // alone.
        if (answer == PopupAnswer::Ok) ApplyRecommendation(content->RecommendCardList);
    };
}

void UnitSelectView::ApplyRecommendation(const std::vector<CardStatus>& cards) {
    UnitInfo& unit = unitSettingInfo_->UnitInfoList.at(size_t(currentUnitId_) - 1);
    // Marks the unit as changed, so it has to come before the save, which would otherwise skip it.
    unit.Take(cards);
    SaveUnitsInBackground(unitSettingInfo_);
    // The doubled idol is only reported; the cards stay. The popup isn't awaited, so the unit is
    // redrawn behind it at once.
    if (unit.HasIdolTwice()) ShowUnitMessage("idol_unit_stg_pop_title_2", "idol_unit_stg_pop_msg_3");
    ShowUnit(currentUnitId_);
}

void UnitSelectView::OnClickTotalAppealDetailButton() { TotalAppealDetailContent::ShowPopup({appeal_, course_.appeal, rule_.targetAppealRatio}); }

void UnitSelectView::OnClickSupportMemberButton() {
    // Without supporting cards there is nothing to list, so a message takes the place of the
    // popup.
    if (appeal_.supportCards.empty()) ShowUnitMessage("live_unit_slt_popup_title_01", "live_unit_slt_popup_msg_09");
    else SupportMemberConfirmContent::ShowPopup(appeal_.supportCards, appeal_.support.GetTotalAppeal());
}

void UnitSelectView::OnClickViewReturn() {
    // Ignores the tap while the UI's collision is switched off.
    if (!UIManager::Instance()->IsEnableCollisionUIDisplay()) return;
    PlaySystemSE(SEType::Cancel);
    ViewBase::OnClickViewReturn();
}

}  // namespace Ovra::Lumeth

// Names the fields and handlers that the template refers to, so renaming one means changing it
// here too. The handlers of the card and costume icons aren't listed, because OnInitialize
// attaches them with their index.
DESCRIBE(Ovra::Lumeth::UnitSelectView,
         FIELDS(body, irCostume_, irUnitStatus_, irSongName_, irSongLv_, irTargetAppeal_, irTypeBonus_, irCourseDesc_, irSongType_, irCourse_,
                irVital_, irMoney_, irResourceName, irPrevVital_, irAfterVital_, irPrevMoney_, irAfterMoney_, irUnitName_, irUnitCount,
                irCenterEffect_, irAppeal_, irLife_, irGuestCenterEffect_, irCosutumeButton, irStatusButton, irRecommendButton,
                irCardsRootObject, irGuestObject, irCostumeIcons_, irStartBtn_, irLiveOnlyInfo_, irRehearsalWarning_),
         HANDLERS(OnUnitChangeBtn, OnSwipe, OnCostumeBtn, OnClickLiveSettings, OnClickRecommendButton, OnClickTotalAppealDetailButton,
                  OnClickSupportMemberButton, OnClickLiveStartButton))
