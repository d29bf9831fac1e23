// Actions on another producer, such as a friend request: the game asks for confirmation, calls the server and tells the outcome.
#pragma once
#include <optional>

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

//   FriendCommonContent::Start(FriendCommonContent::PopupType::Remove, row, [this](const FriendActionResult& result) {
//       if (result.endTransmission) StartRoutine(FriendReload());
//   });
class FriendCommonContent : public ViewPopupContentBase {
    COMPONENT(FriendCommonContent, ViewPopupContentBase)
public:
    // Pending lets the player accept or refuse a request.
    enum class PopupType { None = -1, Remove, Cancel, Approval, Reject, Apply, Flower, Lounge, Pending, Num };
    // Called once, when all popups have closed; never if a change of screens closes them.
    using DoneCallback = std::function<void(const FriendActionResult& result)>;

    Ref<SceneObject> goProfile, goSortTitle, goText;

    static void Start(PopupType type, Lumeth::FriendParameter who, DoneCallback onDone, FriendSort sort = FriendSort::LP);
    // The action that a friend button offers for a producer with this relation to the player.
    static PopupType ActionFor(Connection::FriendState state);

    void Initialize() override;

private:
    struct Texts;
    static const Texts& TextsOf(PopupType type);

    struct Outcome {
        std::optional<PopupType> done;                    // none after an error; may differ from what the player chose
        std::vector<Connection::MissionStatus> missions;  // those that the sent flower stand has completed
    };
    static Routine Run(PopupType type, Lumeth::FriendParameter who, DoneCallback onDone, FriendSort sort);
    static RoutineOf<Outcome> Send(PopupType type, std::string who);
    static Ref<FriendCommonContent> Ask(PopupType type, const Lumeth::FriendParameter& who, FriendSort sort);

    PopupType type_ = PopupType::None;
    Lumeth::FriendParameter who_;
    FriendSort sort_ = FriendSort::LP;
};

}  // namespace Ovra
