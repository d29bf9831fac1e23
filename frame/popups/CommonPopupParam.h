// Parameters of a message window: its texts, sizes and buttons.
#pragma once
#include "engine/toolkit/TextLayout.h"
#include "frame/popups/DisplayButtonInfo.h"

namespace Ovra {

// Collects what a message window needs before it is opened. The three public layouts differ only
// in their buttons and pass through one private step, which replaces title, message and the whole
// button list but leaves sizes, fonts, margins and hiding time as they were.
struct CommonPopupParam {
    Vector2 ContentMargin{50, 30}, WindowSize;
    std::string Title, Message;
    int TitleFontSize = 32, MessageFontSize = 22;
    float AutoHiddenTime = 0;
    std::vector<DisplayButtonInfo> DiaplsyButtonInfoList;
    TextAnchor MessageTextAnchor = TextAnchor::MiddleCentre;

    void LayoutMessage(std::string title, std::string message) {
        Layout(std::move(title), std::move(message), {{"common_popup_btn_ok", PopupAnswer::Ok}});
    }
    void LayoutOkCancelSelect(std::string title, std::string message) {
        Layout(std::move(title), std::move(message), {{"common_popup_btn_cancel", PopupAnswer::Cancel}, {"common_popup_btn_ok", PopupAnswer::Ok}});
    }
    // Yes and No give the same answers as OK and Cancel, so callers compare with PopupAnswer::Ok
    // in both cases.
    void LayoutYesNoSelect(std::string title, std::string message) {
        Layout(std::move(title), std::move(message), {{"common_popup_btn_no", PopupAnswer::Cancel}, {"common_popup_btn_yes", PopupAnswer::Ok}});
    }

private:
    void Layout(std::string title, std::string message, std::vector<DisplayButtonInfo> buttons) {
        Title = std::move(title);
        Message = std::move(message);
        DiaplsyButtonInfoList = std::move(buttons);
    }
};

}  // namespace Ovra
