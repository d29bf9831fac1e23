// Actions on another producer, such as a friend request. The popup asks for confirmation, then calls the server.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/community/FriendParameter.h"
#include "screens/community/FriendSortContent.h"
#include "wire/Social.h"

namespace Ovra {

struct FriendActionResult {
    bool endTransmission = false;  // false if the player cancelled
    bool Success = false;
    Connection::FriendState endFriendType = Connection::FriendState::None;  // the relation to the player after a successful friend action
};

//   FriendCommonContent::ShowPopup(FriendCommonContent::PopupType::Remove, row, [this](PopupAnswer, const FriendActionResult& result) {
//       if (result.endTransmission) StartRoutine(FriendReload());
//   });
class FriendCommonContent : public ViewPopupContentBase {
    COMPONENT(FriendCommonContent, ViewPopupContentBase)
public:
    // Pending lets the player accept or refuse a request.
    enum class PopupType { None = -1, Remove, Cancel, Approval, Reject, Apply, Flower, Lounge, Pending, Num };
    // Called once, when this popup and all that follow it have closed. `answer` is the button that closed the last one.
    using DoneCallback = std::function<void(PopupAnswer answer, const FriendActionResult& result)>;

    Ref<SceneObject> goProfile, goSortTitle, goText;

    static Ref<FriendCommonContent> ShowPopup(PopupType type, const Lumeth::FriendParameter& param, DoneCallback onDone = {},
                                              FriendSort sort = FriendSort::LP, HiddenCallback iOnHiddenCallback = {});
    // The action that a friend button offers for a producer with this relation to the player.
    static PopupType ActionFor(Connection::FriendState state);

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;

private:
    struct Action;  // what differs between the popup types
    static const Action& ActionOf(PopupType type);

    void OpenChoice(PopupType type);
    Routine Act();
    void ShowOutcome();
    bool IsGoodError(int code);

    PopupType popupType_ = PopupType::None;
    Lumeth::FriendParameter friendParam_;
    FriendSort sortItem_ = FriendSort::LP;
    std::vector<Connection::MissionStatus> missionState_;  // the missions that the sent flower stand has completed
    std::shared_ptr<FriendActionResult> result_ = std::make_shared<FriendActionResult>();  // outlives the popup
};

}  // namespace Ovra
