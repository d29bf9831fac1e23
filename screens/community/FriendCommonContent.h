// Asks before something is done about a friend. Friends aren't open yet: it tells so.
#pragma once
#include "frame/views/PlaceholderView.h"
#include "net/wire/Common.h"

namespace Ovra {

namespace Lumeth {
struct FriendParameter {
    Connection::UserSummary user;
    std::string lounge_user_id;
};
}  // namespace Lumeth

struct FriendCommonContent {
    enum class PopupType { None, Apply = 4 };
    static Routine ShowPopup(PopupType, Lumeth::FriendParameter) { return PlaceholderView::ShowNotice("placeholder_text"); }
};

}  // namespace Ovra
