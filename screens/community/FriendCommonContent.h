// All that one producer can do about another one: the popup asks, does it and tells how it went.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/community/FriendParameter.h"
#include "screens/community/FriendSortContent.h"
#include "wire/Social.h"

namespace Ovra {

struct FriendActionResult {
    bool endTransmission = false;  // the server has been asked; not when the player thought better of it
    bool Success = false;
    Connection::FriendState endFriendType = Connection::FriendState::None;  // what the two are to each other now
};

//   FriendCommonContent::ShowPopup(FriendCommonContent::PopupType::Remove, row, [this](int, const FriendActionResult& result) {
//       if (result.endTransmission) StartRoutine(FriendReload());
//   });
class FriendCommonContent : public ViewPopupContentBase {
    COMPONENT(FriendCommonContent, ViewPopupContentBase)
public:
    // Pending offers to accept or to refuse a request.
    enum class PopupType { None = -1, Remove, Cancel, Approval, Reject, Apply, Flower, Lounge, Pending, Num };
    // Called once, when the last popup that follows from this one has gone, with the button that closed it.
    using DoneCallback = std::function<void(int id, const FriendActionResult& result)>;

    Ref<SceneObject> goProfile, goSortTitle, goText;

    static Ref<FriendCommonContent> ShowPopup(PopupType type, const Lumeth::FriendParameter& param, DoneCallback onDone = {},
                                              FriendSort sort = FriendSort::LP, HiddenCallback iOnHiddenCallback = {});
    // That fits what the two are to each other.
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
    HiddenCallback onHidden_;  // these two belong to the last popup that follows
    DoneCallback onDone_;
};

}  // namespace Ovra
