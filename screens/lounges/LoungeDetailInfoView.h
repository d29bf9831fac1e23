// One lounge, with what the player can do there; its master can change it.
#pragma once
#include "screens/lounges/LoungeCommonTextContent.h"
#include "screens/lounges/LoungeDetailArgs.h"
#include "shell/views/ViewBase.h"

class LoungeSideMenu;

namespace Ovra::Lumeth {

class LoungeDetailInfoView : public ViewBase {
    COMPONENT(LoungeDetailInfoView, ViewBase)
public:
    using PopupType = LoungeCommonTextContent::PopupType;

    // What the lounge's button does for this player. If `type` is None, there is no button.
    struct Action {
        PopupType type = PopupType::None;
        const char* textKey = "";
        bool isMaster = false, hasApplied = false;
    };
    static Action ActionFor(const Connection::LoungeStatus& lounge, const Connection::GetSelfLoungeReply& self,
                            LoungeDetailArgs::LoungeDetailType from);

    Ref<SceneObject> irHeader, irLine1, irLine2, irComment, irButton, irSideBlueprint;
    Ref<SceneObject> irApply;  // shown while the player's application is waiting

    void ClickNameChangeButton();
    void ClickCommentEditButton();
    void ClickSettingEditButton();
    void ClickChatNoticeButton();
    void OnClickViewReturn() override;

protected:
    Routine OnInitialize() override;
    Routine OnBeginView() override;

private:
    Routine _GetSearchLoungeFromId(std::string id);
    Routine Reload();
    RoutineOf<bool> SettingEdit(Connection::SetLoungeInfoArgs arg);  // true if the server has accepted the change
    Routine ChangeConditions(Connection::SetLoungeInfoArgs arg);
    void TellChange(std::string_view textKey);
    void SetLoungeStatusParameter();
    void SetButtonSettingFromArgs();
    Routine ChangeStatus(PopupType type);
    Connection::SetLoungeInfoArgs PresentInfo() const;

    LoungeDetailArgs paramLoungeDetailArgs_;
    Connection::LoungeStatus dataLoungeStatus_;
    std::optional<Connection::GetSelfLoungeReply> dataSelfLounge_;  // an empty reply if the player has no lounge; nullopt if the call failed
    Ref<LoungeSideMenu> sideMenu_;
};

}  // namespace Ovra::Lumeth
