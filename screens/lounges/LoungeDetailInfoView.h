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

    // What the lounge's button does for this player; None without a button.
    struct Action {
        PopupType type = PopupType::None;
        const char* textKey = "";
        bool isMaster = false, hasApplied = false;
    };
    static Action ActionFor(const Connection::LoungeStatus& lounge, const Connection::GetSelfLoungeReply& self, LoungeDetailArgs::LoungeDetailType from);

    Ref<SceneObject> irHeader, irLine1, irLine2, irComment, irButton, irSideBlueprint;
    Ref<SceneObject> irApply;  // the player's application waits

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
    RoutineOf<bool> SettingEdit(Connection::SetLoungeInfoArgs arg);  // whether the server has taken it
    Routine ChangeConditions(Connection::SetLoungeInfoArgs arg);
    void TellChange(std::string_view textKey);
    void SetLoungeStatusParameter();
    void SetButtonSettingFromArgs();
    void OnClickChangeStatus(PopupType type);
    Connection::SetLoungeInfoArgs PresentInfo() const;

    LoungeDetailArgs paramLoungeDetailArgs_;
    Connection::LoungeStatus dataLoungeStatus_;
    std::optional<Connection::GetSelfLoungeReply> dataSelfLounge_;  // empty for a player without a lounge, none without an answer
    Ref<LoungeSideMenu> sideMenu_;
};

}  // namespace Ovra::Lumeth
