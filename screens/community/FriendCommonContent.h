// All actions on another producer: the popup asks, sends the request and shows the result.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/community/FriendParameter.h"
#include "screens/community/FriendSortContent.h"
#include "wire/Social.h"

namespace Ovra {

struct FriendActionResult {
    bool endTransmission = false;  // the request was sent; false if the player cancelled
    bool Success = false;
    Connection::FriendState endFriendType = Connection::FriendState::None;  // the new relation between the two
};

//   FriendCommonContent::ShowPopup(FriendCommonContent::PopupType::Remove, row, [this](int, const FriendActionResult& result) {
//       if (result.endTransmission) StartRoutine(FriendReload());
//   });
class FriendCommonContent : public ViewPopupContentBase {
    COMPONENT(FriendCommonContent, ViewPopupContentBase)
public:
    // Pending offers to accept or to refuse a request.
    enum class PopupType { None = -1, Remove, Cancel, Approval, Reject, Apply, Flower, Lounge, Pending, Num };
    // Called once, after the last popup that follows this one has closed, with the button that closed it.
    using DoneCallback = std::function<void(int id, const FriendActionResult& result)>;

    Ref<SceneObject> goProfile, goSortTitle, goText;

    static Ref<FriendCommonContent> ShowPopup(PopupType type, const Lumeth::FriendParameter& param, DoneCallback onDone = {},
                                              FriendSort sort = FriendSort::LP, HiddenCallback iOnHiddenCallback = {});
    // The action that fits the relation between the two.
    static PopupType ActionFor(Connection::FriendState state);

    void Initialize() override;
    void OnClickButton(int iButtonID) override;

private:
    struct Action;  // what differs between the types
    static const Action& ActionOf(PopupType type);

    void SetCallbacks(HiddenCallback onHidden, DoneCallback onDone);
    DestroyCallback OnGone() const;
    void OpenChoice(PopupType type);
    Routine Act();
    void HandOn();
    bool IsGoodError(int code);

    PopupType popupType_ = PopupType::None;
    Lumeth::FriendParameter friendParam_;
    FriendSort sortItem_ = FriendSort::LP;
    std::vector<Connection::MissionStatus> missionState_;  // completed by a flower stand
    std::shared_ptr<FriendActionResult> result_ = std::make_shared<FriendActionResult>();  // outlives the popup
    HiddenCallback onHidden_;  // these two are passed on to the last popup that follows
    DoneCallback onDone_;
};

}  // namespace Ovra
