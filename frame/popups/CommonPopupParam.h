// Parameters of a message window: its texts, sizes and buttons.
#pragma once
#include "engine/toolkit/TextLayout.h"
#include "frame/popups/DisplayButtonInfo.h"

namespace Ovra {

struct CommonPopupParam {
    Vector2 ContentMargin{50, 30}, WindowSize;
    std::string Title, Message;
    int TitleFontSize = 32, MessageFontSize = 22;
    float AutoHiddenTime = 0;
    std::vector<DisplayButtonInfo> DiaplsyButtonInfoList;
    TextAnchor MessageTextAnchor = TextAnchor::MiddleCentre;

    void LayoutMessage(std::string title, std::string message) {
        Layout(std::move(title), std::move(message), {{"common_popup_btn_ok", 0}});
    }
    void LayoutOkCancelSelect(std::string title, std::string message) {
        Layout(std::move(title), std::move(message), {{"common_popup_btn_cancel", 1}, {"common_popup_btn_ok", 0}});
    }
    void LayoutYesNoSelect(std::string title, std::string message) {
        Layout(std::move(title), std::move(message), {{"common_popup_btn_no", 0}, {"common_popup_btn_yes", 1}});
    }

private:
    void Layout(std::string title, std::string message, std::vector<DisplayButtonInfo> buttons) {
        Title = std::move(title);
        Message = std::move(message);
        DiaplsyButtonInfoList = std::move(buttons);
    }
};

}  // namespace Ovra
