// The home's rooms as cards on a ring, to choose where to go. A card shows who wants to talk in its room.
#pragma once
#include <vector>

#include "assets/SpritePack.h"
#include "frame/popups/CommonPopupWindow.h"
#include "home/scene/LumethManager.h"

namespace Ovra::Lumeth::Home {

class RoomPanel;

class MoveRoomButton : public SceneBehaviour {
    COMPONENT(MoveRoomButton, SceneBehaviour)
public:
    void OnClick();
};

class MoveRoomPopup : public PopupBase {
    COMPONENT(MoveRoomPopup, PopupBase)
public:
    static constexpr float moveSpeedCoeff = 0.001f;  // turns of the ring for each unit that the finger moves
    static constexpr float swipeSeThresholdHi = 0.02f, swipeSeThresholdLo = 0.005f, swipeSeIntervalTime = 0.3f;

    void OnClickRoomButton(RoomPanel* panel);
    void OnClickCloseButton();
    void OnClickPrev();
    void OnClickRightArrowButton() { Turn(-1); }
    void OnClickLeftArrowButton() { Turn(1); }

    void Initialize() override {}
    void OnStart() override { Init(); }
    void OnActiveStep() override;
    void OnLateStep() override;

private:
    void Init();
    void OpenPopup(int room_id);
    void Turn(int steps);
    void MoveAllPanels(float offset);
    void Snap();
    float GetDiffOffset(const RoomPanel& panel) const;
    void StepDrag();

    int maxRoomNumber_ = 5, currentRoomId_ = 1;
    std::vector<Ref<RoomPanel>> roomPanels_;  // room 1 first
    bool swipeSeFlag_ = false;                // the sound was played; false again when the finger slows down or lifts
    float swipeSeInterval_ = 0;
    bool isInitialized_ = false;
    Asset<SpritePack> roomSpritePack_, chatIconSpritePack_;
    Ref<CommonPopupWindow> confirmPopup_;
    Ref<SceneObject> closeButton_;
};

// The card of one room.
class RoomPanel : public SceneBehaviour {
    COMPONENT(RoomPanel, SceneBehaviour)
public:
    int roomId = 0;

    void Init(int room_id, MoveRoomPopup* popup, float init_pos, const Asset<Sprite>& iRoomSprite, const Asset<SpritePack>& iChatIconSpritePack);
    void SetBadge(bool value, int idol_id, Connection::LumethContactCategoryType type);
    void OnClickPanel() { manager_->OnClickRoomButton(this); }

    float GetPosition() const { return position_; }
    void SetPosition(float pos);
    void MovePosition(float offset) { SetPosition(position_ + offset); }
    void SetInteractable(bool val);
    float GetSortFactor() const { return Place().LocalScale().x; }
    static bool CompareFunc(const Ref<RoomPanel>& p1, const Ref<RoomPanel>& p2) { return p1->GetSortFactor() < p2->GetSortFactor(); }

    void OnStep() override;

private:
    static constexpr float moveSpeedCoeff = 10;
    void CalcPanelPosition(float pos);

    Ref<MoveRoomPopup> manager_;
    float position_ = 0, dispPosition_ = 0;  // position_: the card's target on the ring; dispPosition_: where it is now
    Asset<SpritePack> chatIconSpritePack_;
};

}  // namespace Ovra::Lumeth::Home
