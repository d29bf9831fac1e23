// The last screen before a live: the unit, its guest, their total appeal, and the start button. Rehearsals and videos start here,
// too. Earlier choices are in GameData::lastLiveSetting.
#pragma once
#include "assets/SpritePack.h"
#include "screens/units/UnitAppeal.h"
#include "screens/units/UnitSettingInfo.h"
#include "shell/views/ViewBase.h"
#include "ui/controls/VyxoSwipe.h"

class Image;
class Text;

namespace Ovra {

class CardIconL;
class CostumeIconL;
class OvraButton;

namespace Live {
class LiveSceneParameter;
}

namespace Lumeth {

class UnitSelectView : public ViewBase {
    COMPONENT(UnitSelectView, ViewBase)
public:
    using UnitSettingInfo = Ovra::UnitSettingInfo;
    using UnitInfo = Ovra::UnitInfo;
    using UnitSlotInfo = Ovra::UnitSlotInfo;

    // ---- set in the template ----
    Ref<SceneObject> body;                       // all but the header
    Ref<SceneObject> irCostume_, irUnitStatus_;  // the panels of costumes and of the appeal
    Ref<Text> irSongName_, irSongLv_, irTargetAppeal_, irTypeBonus_, irCourseDesc_;
    Ref<Image> irSongType_, irCourse_;
    Ref<SceneObject> irVital_, irMoney_;  // the price: irMoney_ for rehearsals, else irVital_ (stamina, tickets or items)
    Ref<Text> irResourceName, irPrevVital_, irAfterVital_, irPrevMoney_, irAfterMoney_;
    Ref<Text> irUnitName_, irUnitCount, irCenterEffect_, irAppeal_, irLife_, irGuestCenterEffect_;
    Ref<SceneObject> irCosutumeButton, irStatusButton;  // buttons that switch between irCostume_ and irUnitStatus_
    Ref<SceneObject> irRecommendButton;
    Ref<SceneObject> irCardsRootObject, irGuestObject;
    std::vector<Ref<SceneObject>> irCostumeIcons_;
    Ref<OvraButton> irStartBtn_;
    Ref<SceneObject> irLiveOnlyInfo_, irRehearsalWarning_;

    // ---- handlers ----
    void OnUnitChangeBtn(int iForce);  // 1: the next unit; 0: the previous one
    void OnSwipe(Vyxo::Components::VyxoSwipe::SwipeDirection iDirection);
    void OnCostumeBtn();
    void OnClickLiveSettings();
    void OnClickRecommendButton();
    void OnClickTotalAppealDetailButton();
    void OnClickSupportMemberButton();
    void OnClickLiveStartButton();

    std::string PlaceFor(const std::any& jumpParam) const override;  // the stage of the chosen song
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;
    Routine OnUpdateCoroutine() override;
    Routine OnEndView() override;

private:
    void TakeReceived();
    void ChangeCostume(int costumeId);
    Routine LoadIcons();
    Routine Calibrate();

    bool IsLive() const { return !isMV_ && !isRehearsal_; }
    void ShowSong();
    void ShowCost();
    void ShowBonus();
    void ShowMode();
    void ShowPanels();
    void ShowUnit(int unitId);
    void ShowGuest();
    void ShowAppeal();
    void OnClickCardIcon(int iIconIndex);
    void OnClickCostumeIcon(int iIconIndex);
    void ApplyRecommendation(const std::vector<Connection::CardStatus>& cards);
    const Connection::CardStatus* GuestCard() const;  // the card that the guest lends; null if there is none

    // ---- the start; see UnitSelectStart.cpp ----
    Routine LiveStart();
    Routine SaveChangeUnit();
    Routine CreateLiveRequest(Live::LiveSceneParameter& live);
    int Centre() const;  // the mst_idol_id of the unit's centre
    void PrepareLive(Live::LiveSceneParameter& live);
    void PlayStartVoice();
    std::vector<int> ReplaceIdols(const UnitInfo& unit) const;
    Routine Fade2Live();
    Routine WaitStartVoice();

    std::shared_ptr<UnitSettingInfo> unitSettingInfo_;
    int currentUnitId_ = 1;
    Connection::SongStatus song_;
    Connection::CourseStatus course_;
    Connection::UserSummary guest_;
    AppealRule rule_;
    UnitAppeal appeal_;
    bool isMV_ = false, isRehearsal_ = false;
    bool isPicking_ = false;      // the player leaves to pick a card or costume: then the changes are saved later
    bool isDuplication_ = false;  // the picked card's idol is now in the unit twice
    std::vector<Ref<CardIconL>> cardIconL_;
    Ref<SceneObject> guestCardIcon_;

    bool isStarted_ = false;  // the latest step of LiveStart has succeeded
    std::vector<int> scoreThreshold_;
    double centerVoicePrevTime_ = 0;  // when the centre began to speak; 0: she hasn't
};

}  // namespace Lumeth
}  // namespace Ovra
