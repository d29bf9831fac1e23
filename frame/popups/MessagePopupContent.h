// The content of message popups: a text, which scrolls when it is long, and a warning above it.
#pragma once
#include "frame/popups/MessagePopupParam.h"
#include "frame/popups/PopupContentBase.h"

namespace Ovra {

class MessagePopupContent : public PopupContentBase {
    COMPONENT(MessagePopupContent, PopupContentBase)
public:
    MessagePopupParam Param;  // must be set before Initialize

    void Initialize() override;
};

}  // namespace Ovra
