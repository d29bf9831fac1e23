// The menu on the screens of the player's own lounge. In OnBeginView, each screen clones the menu from a template.
#pragma once
#include "engine/core/SceneBehaviour.h"
#include "wire/Social.h"

class LoungeSideMenu : public SceneBehaviour {
    COMPONENT(LoungeSideMenu, SceneBehaviour)
public:
    enum class StartType { None, Normal, Open };                                 // Normal: the menu is closed, only its button is visible
    enum class ButtonType { None, All, NoChat, NoMember, NoDetail, NoGallary };  // NoChat: the button for the chat is disabled
    using LoungeStatus = Ovra::Connection::LoungeStatus;

    Ref<SceneObject> irListButton;  // holds ListButton_1 and so on
    Ref<SceneObject> irListNew, irOpenButtonArrow;
    std::function<void()> MasterCallback;  // called when the lounge may have another master

    static Ref<LoungeSideMenu> Open(SceneObject* blueprint, SceneObject* screen, StartType startType, ButtonType buttonType,
                                    const LoungeStatus& lounge);
    void Initialize(StartType startType, ButtonType buttonType, const LoungeStatus& myLoungeStatus);
    void SetLounge(const LoungeStatus& lounge);             // call it when the lounge has changed
    void DestroySideMenu(std::function<void()> argAction);  // calls the action when the menu has closed

    void onClickOpenButton();
    void onClickLoungeDetail();
    void onClickLoungeChat();
    void onClickLoungeMember();
    void onClickMaster();

    static bool IsMaster(const LoungeStatus& lounge);                      // whether the player is the lounge's master
    static bool IsMasterAbsent(const LoungeStatus& lounge, DateTime now);  // true after a week without a login: another member may take over

private:
    void SetButton();
    Routine WatchApplicants();
    void SetMemberNew();
    void ShowList(bool isOpen);
    Routine BecomeMaster();
    Routine _CheckLounge();

    StartType startType_ = StartType::None;
    ButtonType buttonType_ = ButtonType::None;
    bool bMenuOpen_ = false;
    LoungeStatus dataLoungeStatus_;
    std::function<void()> myCallback_;  // the action of the latest DestroySideMenu; called when the menu has closed
};
