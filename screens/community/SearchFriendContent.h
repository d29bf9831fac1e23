// A producer is found by the ID that she has told the player.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/community/FriendCommonContent.h"
#include "wire/Social.h"

namespace Ovra {

namespace Lumeth {

class InputFieldWrap;

namespace FriendConnectionUtility {
RoutineOf<bool> SetSelfProfile(std::string id);  // shows who has this ID, if anybody
bool GetError(int eCode);                // nobody has it: false, and the player is told
}  // namespace FriendConnectionUtility

}  // namespace Lumeth

class SearchFriendContent : public ViewPopupContentBase {
    COMPONENT(SearchFriendContent, ViewPopupContentBase)
public:
    Ref<SceneObject> goMyId;
    Ref<Lumeth::InputFieldWrap> goInputField;

    void Initialize() override;
    void CheckInput();
    void OnClickButton(int iButtonID) override;

private:
    Routine SetSelfProfile(std::string id);
};

class SearchFriendResultContent : public ViewPopupContentBase {
    COMPONENT(SearchFriendResultContent, ViewPopupContentBase)
public:
    Ref<SceneObject> goProfile, goFriendButton, goCommentButton;
    Ref<SceneObject> goFriendText;  // this producer has asked the player

    void SetFriendData(const Connection::GetProfileReply& data) { dataProfile_ = data; }

    void Initialize() override;
    void onClickProfile();

private:
    void InitSetting();
    void ShowAction(FriendCommonContent::PopupType type);

    Connection::GetProfileReply dataProfile_;
};

}  // namespace Ovra
