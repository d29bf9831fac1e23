/*
 * Lets the player choose a room from cards on a ring and asks LumethManager to move there.
 * Positions are fractions of a full turn, with the front at offset 0. Dragging, arrows and clicks
 * only shift the cards' targets, all by the same amount, so their spacing stays even; each
 * RoomPanel then glides towards its target and derives its place and size from where it is.
 * Clicking a card at the side brings it to the front, while clicking the front one asks for
 * confirmation, or closes the popup if the player is already in that room.
 */
#include "home/screen/MoveRoomPopup.h"

#include <algorithm>

#include "engine/core/FrameTime.h"
#include "engine/data/Resources.h"
#include "engine/draw/Screen.h"
#include "frame/data/GeneralUtility.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "home/scene/LumethTouch.h"
#include "home/screen/RoomCarousel.h"
#include "rooms/RoomManager.h"
#include "session/GameData.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/core/SoftShow.h"
#include "ui/core/SystemSounds.h"

namespace Ovra::Lumeth::Home {

using Category = Connection::LumethContactCategoryType;

namespace {

constexpr float CloseFade = 0.2f;

// The number is padded to two digits: room 3 gives "home_room_03".
std::string RoomName(int room_id) { return TextOf(Format("home_room_{0:D2}", room_id)); }

void PlayTurn() { SystemSounds::Play("room_select"); }

}  // namespace

void MoveRoomButton::OnClick() {
    SystemSounds::Play(SEType::Decide);
    PopupManager::Instance()->ShowPopup(Resources::Get<SceneObject>("Popup/Home/MoveRoomPopup").Get());
}

// ---- the popup ----

void MoveRoomPopup::Init() {
    // Without a manager the header's defaults stay: five rooms, with room 1 as the current one.
    // The count must be at least 1, as positions are divided by it and Snap needs a card.
    if (const auto home = LumethManager::Instance()) {
        maxRoomNumber_ = RoomManager::GetRoomCount();
        currentRoomId_ = home->GetCurrentRoomId();
    }
    roomSpritePack_ = SpritePack::Load(std::string("RoomSpritePack") + EndingOf(GameData::Instance()->timeOfDay));
    chatIconSpritePack_ = SpritePack::Load("ChatIconSpritePack", true);
    SceneObject *first = Host()->Find("Window/rooms/room001"), *rooms = Host()->Find("Window/rooms");
    KeepScale(*rooms, [widest = rooms->place.LocalScale().x] {  // on narrow screens, the arrows would cover the cards
        constexpr float CardsWidth = 640, ArrowsWidth = 260;
        // At a screen width of 740 this gives (740 - 260) / 640 = 0.75; the scale set in the
        // template is the upper limit.
        return std::min(widest, (Screen::Width() - ArrowsWidth) / CardsWidth);
    });
    // Shifts the ring so that the current room starts in front. With five rooms and room 3 current
    // this is -0.4: room 1 starts at -0.4, room 3 at 0 and room 5 at 0.4.
    const float inFront = -float(currentRoomId_ - 1) / float(maxRoomNumber_);
    for (int i = 0; i < maxRoomNumber_; ++i) {
        // Room 1 uses the template's own card, and the others are cloned from it after its Init.
        // Their Init must therefore undo what room 1 set, such as a visible badge.
        const auto panel = (i == 0 ? first : Clone(first, rooms))->Get<RoomPanel>();
        panel->Init(i + 1, this, inFront + float(i) / float(maxRoomNumber_), roomSpritePack_->Get(i), chatIconSpritePack_);
        roomPanels_.push_back(panel);
    }
    closeButton_ = Host()->Find("Window/CloseButton");
    isInitialized_ = true;
}

void MoveRoomPopup::OnActiveStep() {
    if (!isInitialized_) return;
    if (swipeSeInterval_ > 0) swipeSeInterval_ -= FrameTime::Delta();
    // While the confirmation is open, neither a drag nor the back key reaches the ring; only the
    // sound's timer runs on.
    if (confirmPopup_) return;
    StepDrag();
    if (closeButton_->IsActive() && GeneralUtility::IsPressBackKey()) OnClickCloseButton();
}

void MoveRoomPopup::StepDrag() {
    const auto input = LumethTouch::Instance();
    if (!input) return;
    const LumethTouch::Touch& finger = input->touches[0];
    if (finger.isDragging) {
        const float delta = finger.touchPosDelta.x * moveSpeedCoeff;
        MoveAllPanels(delta);
        // The sound plays once per swipe. A move of 25 units in one step gives 0.025, above 0.02,
        // and plays it; it can play again only after a step below 5 units or a lifted finger, and
        // not within 0.3 seconds.
        if (std::abs(delta) > swipeSeThresholdHi && swipeSeInterval_ <= 0 && !swipeSeFlag_) {
            swipeSeFlag_ = true;
            PlayTurn();
            swipeSeInterval_ = swipeSeIntervalTime;
        }
        if (std::abs(delta) < swipeSeThresholdLo) swipeSeFlag_ = false;
    }
    if (finger.dragEndTrigger) {
        swipeSeFlag_ = false;
        Snap();
    }
}

// Draws nearer cards over others.
void MoveRoomPopup::OnLateStep() {
    // Sorts a copy, because roomPanels_ must keep room 1 first. The smallest card gets the lowest
    // index, and the stable sort keeps cards of equal size from changing places.
    std::vector<Ref<RoomPanel>> sorted = roomPanels_;
    std::ranges::stable_sort(sorted, RoomPanel::CompareFunc);
    for (size_t i = 0; i < sorted.size(); ++i)
        if (sorted[i]->Host()->SiblingIndex() != int(i)) sorted[i]->Host()->SetSiblingIndex(int(i));
}

// Uses the card's target, not where it is drawn, so snapping and clicks are right even while the
// cards still glide.
float MoveRoomPopup::GetDiffOffset(const RoomPanel& panel) const { return Ring::FromFront(panel.GetPosition()); }

void MoveRoomPopup::MoveAllPanels(float offset) {
    for (const Ref<RoomPanel>& panel : roomPanels_) panel->MovePosition(offset);
}

void MoveRoomPopup::Snap() {
    // Picks the card closest to the front on either side, then shifts the whole ring by its
    // distance. If that card is at 0.07, all cards move by -0.07.
    const auto nearest = std::ranges::min_element(roomPanels_, {}, [this](const Ref<RoomPanel>& panel) { return std::abs(GetDiffOffset(*panel)); });
    MoveAllPanels(-GetDiffOffset(**nearest));
}

void MoveRoomPopup::Turn(int steps) {
    PlayTurn();
    // One step is the distance between two cards. With five rooms the right arrow turns by -0.2,
    // which brings the next higher room from 0.2 to the front.
    MoveAllPanels(float(steps) / float(maxRoomNumber_));
}

void MoveRoomPopup::OnClickRoomButton(RoomPanel* panel) {
    const auto input = LumethTouch::Instance();
    if ((input && input->touches[0].isDragging) || confirmPopup_) return;
    const float offset = GetDiffOffset(*panel);
    // Half the spacing separates the front card from its neighbours: with five rooms the limit is
    // 0.1, and a neighbour at 0.2 is turned to the front instead of being chosen.
    if (std::abs(offset) >= 0.5f / float(maxRoomNumber_)) {
        MoveAllPanels(-offset);
        PlayTurn();
        return;
    }
    if (!LumethManager::Instance()) return;
    // From here the popup either closes or asks for confirmation. With the button hidden, the back
    // key can't close it meanwhile; a refusal shows the button again.
    ShowSoftly(closeButton_, false, CloseFade);
    if (panel->roomId != currentRoomId_) return OpenPopup(panel->roomId);
    SystemSounds::Play(SEType::Cancel);
    Hidden();
}

void MoveRoomPopup::OpenPopup(int room_id) {
    if (confirmPopup_) return;
    SystemSounds::Play(SEType::Decide);
    // The callback may run after this popup is gone, so self is tested before each use; the move
    // is requested in either case.
    const auto onAnswer = [self = Ref(this), room_id](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok) {
            LumethManager::Instance()->MoveRoomRequest(room_id);
            if (self) self->confirmPopup_ = nullptr, self->Hidden();
        } else if (self) ShowSoftly(self->closeButton_, true, CloseFade);
        return true;
    };
    confirmPopup_ = PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::OkCancel, TextOf("home_mr_00"),
                                                               TextOf("home_mr_01", RoomName(room_id)), onAnswer);
}

void MoveRoomPopup::OnClickCloseButton() {
    if (closeButton_->IsActive()) OnClickPrev();
}

void MoveRoomPopup::OnClickPrev() {
    SystemSounds::Play(SEType::Cancel);
    Hidden();
}

// ---- a card ----

void RoomPanel::Init(int room_id, MoveRoomPopup* popup, float init_pos, const Asset<Sprite>& iRoomSprite,
                     const Asset<SpritePack>& iChatIconSpritePack) {
    roomId = room_id;
    manager_ = popup;
    // Target and shown position start equal, so the card appears in its place instead of gliding
    // there.
    position_ = dispPosition_ = Ring::Normalized(init_pos);
    CalcPanelPosition(dispPosition_);
    chatIconSpritePack_ = iChatIconSpritePack;
    const auto card = Vyxo::GetGUI(this);
    if (iRoomSprite && iRoomSprite->Texture()) card.GetGUI("Thumb").SetSprite(iRoomSprite);
    card.GetGUI("Text").SetText(RoomName(room_id));
    const auto home = LumethManager::Instance();
    const ArrangementData* waiting = home ? home->FindEvent(room_id) : nullptr;
    SetBadge(waiting, waiting ? waiting->mstIdolId : 0, waiting ? waiting->contactCategoryType : Category::None);
}

void RoomPanel::SetBadge(bool value, int idol_id, Category type) {
    const auto card = Vyxo::GetGUI(this);
    card.GetGUI("Badge").SetActive(value);
    const auto target = card.GetGUI("Target");
    target.SetActive(value);
    // Without a visitor there is no idol to paste an icon for. Otherwise at most one balloon
    // shows, and a type not named below shows none.
    if (!value) return;
    if (chatIconSpritePack_) chatIconSpritePack_->Paste(Format("chat_icon_{0:D3}", idol_id), target.Image);
    target.GetGUI("BalloonMain").SetActive(type == Category::MainStory);
    target.GetGUI("BalloonADV").SetActive(type == Category::EventStory || type == Category::CostumeBlog || type == Category::Blog);
    target.GetGUI("BalloonContact").SetActive(type == Category::Constant);
}

void RoomPanel::SetPosition(float pos) { position_ = Ring::Normalized(pos); }
void RoomPanel::SetInteractable(bool val) { Host()->Get<Vyxo::CustomGUI::VyxoButton>()->SetEnable(val); }

void RoomPanel::OnStep() {
    // Covers a part of the remaining way in each step: at 1/60 second about a sixth, so the card
    // slows down as it arrives. The limit of 1 keeps a long frame from carrying it past the
    // target.
    dispPosition_ = Ring::Normalized(dispPosition_ + Ring::Way(dispPosition_, position_) * std::min(moveSpeedCoeff * FrameTime::Delta(), 1.0f));
    CalcPanelPosition(dispPosition_);
}

void RoomPanel::CalcPanelPosition(float pos) {
    Place().Rect()->SetAnchoredPosition(Ring::OnScreen(pos));
    // The scale also serves as GetSortFactor, so it decides which card is drawn over which.
    const float scale = Ring::Scale(pos);
    Place().SetLocalScale({scale, scale, 1});
}

}  // namespace Ovra::Lumeth::Home

DESCRIBE(Ovra::Lumeth::Home::MoveRoomButton, HANDLERS(OnClick))
DESCRIBE(Ovra::Lumeth::Home::MoveRoomPopup, HANDLERS(OnClickCloseButton, OnClickPrev, OnClickRightArrowButton, OnClickLeftArrowButton))
DESCRIBE(Ovra::Lumeth::Home::RoomPanel, HANDLERS(OnClickPanel))
