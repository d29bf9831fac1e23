// What a message popup shows.
#pragma once
#include "engine/toolkit/TextLayout.h"
#include "frame/popups/CommonPopupWindow.h"

namespace Ovra {

enum class MessagePopupSizeType { Small, Large, Vertical };
enum class MessagePopupButtonType { Ok, Close, OkCancel, YesNo, Custom };
ENUM_NAMES(MessagePopupSizeType)
ENUM_NAMES(MessagePopupButtonType)

struct MessagePopupParam {
    MessagePopupSizeType SizeType = MessagePopupSizeType::Small;
    MessagePopupButtonType ButtonType = MessagePopupButtonType::Close;
    std::vector<PopupButtonInfo> CustomButtonList;
    PopupHeaderType HeaderType = PopupHeaderType::Gold;
    std::string Title, Message;  // texts, not keys
    int MessageFontSize = 22;
    Vector2 Margin{30, 30};
    TextAnchor MessageTextAnchor = TextAnchor::MiddleLeft;
    std::string WarningMessage;  // shown above the message, in red
};

}  // namespace Ovra
