// Finds a producer by ID.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/community/FriendCommonContent.h"
#include "wire/Social.h"

namespace Ovra {

namespace Lumeth {

class InputFieldWrap;

namespace FriendConnectionUtility {
RoutineOf<bool> SetSelfProfile(std::string id);  // shows the producer with this ID; false after an error, such as an unknown ID
bool GetError(int eCode);  // UserNotFound: tells the player and returns false. Other errors: returns true, and ConnectionManager shows them
}  // namespace FriendConnectionUtility

}  // namespace Lumeth

class SearchFriendContent : public ViewPopupContentBase {
    COMPONENT(SearchFriendContent, ViewPopupContentBase)
public:
    Ref<SceneObject> goMyId;
    Ref<Lumeth::InputFieldWrap> goInputField;

    void Initialize() override;
    void CheckInput();
    void OnClickButton(PopupAnswer answer) override;

private:
    Routine SetSelfProfile(std::string id);
};

class SearchFriendResultContent : public ViewPopupContentBase {
    COMPONENT(SearchFriendResultContent, ViewPopupContentBase)
public:
    Ref<SceneObject> goProfile, goFriendButton, goCommentButton;
    Ref<SceneObject> goFriendText;  // shown if this producer has sent the player a request

    void SetFriendData(const Connection::GetProfileReply& data) { dataProfile_ = data; }

    void Initialize() override;
    void onClickProfile();

private:
    void InitSetting();
    void ShowAction(FriendCommonContent::PopupType type);

    Connection::GetProfileReply dataProfile_;
};

}  // namespace Ovra
