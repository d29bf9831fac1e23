/*
 * Lays out a message popup from Param, then gives the window its buttons and title. Initialize
 * works from the top down: the warning is measured first, the message is placed below it, and
 * their heights together decide the height of the content. Text that doesn't fit into that height
 * scrolls.
 */
#include "frame/popups/MessagePopupContent.h"

#include <algorithm>

#include "engine/toolkit/ScrollView.h"
#include "engine/toolkit/Text.h"
#include "ui/core/Extensions.h"

namespace Ovra {
namespace {

using enum PopupButtonType;
using enum PopupButtonClickSE;

// One entry for each MessagePopupSizeType, in the order of that enum, which is used as the index.
struct Size {
    float MinHeight, MaxHeight, Width;
} constexpr SizeTypeInfoList[] = {{200, 678, 720}, {678, 678, 936}, {200, 678, 690}};
// Footer and header are taken off MaxHeight: a Small popup leaves 678 - 102 - 72 = 504 for its
// content, or 576 without a header.
constexpr float FooterRoom = 102, HeaderRoom = 72, WarningGap = 24;

// The buttons of a type; null for Custom. The back key clicks the first button, which is the safe choice.
const std::vector<PopupButtonInfo>* Layout(MessagePopupButtonType type) {
    // Indexed by MessagePopupButtonType, so the order must match the enum. Custom is 4, just past
    // the end, and so gives null.
    static const std::vector<PopupButtonInfo> layouts[] = {
        {{PopupAnswer::Ok, White, Decide, "common_popup_btn_ok"}},
        {{PopupAnswer::Cancel, White, Cancel, "common_popup_btn_close"}},
        {{PopupAnswer::Cancel, White, Cancel, "common_popup_btn_cancel"}, {PopupAnswer::Ok, Red, Decide, "common_popup_btn_ok"}},
        {{PopupAnswer::Cancel, White, Cancel, "common_popup_btn_no"}, {PopupAnswer::Ok, Red, Decide, "common_popup_btn_yes"}}};
    return size_t(type) < std::size(layouts) ? &layouts[size_t(type)] : nullptr;
}

}  // namespace

void MessagePopupContent::Initialize() {
    const Vector2 margin = Param.Margin;
    float warningHeight = 0;
    if (!Param.WarningMessage.empty()) {
        const auto warning = Vyxo::GetGUI(this, "ScrollArea/WarningMessage");
        warning.SetActive(true);
        warning.SetText(Param.WarningMessage);
        warning.SetPositionY(-margin.y);
        // Includes the gap, as the sum moves the top of the message down: a warning 40 high with a
        // margin of 30 puts it at 40 + 24 + 30 = 94.
        warningHeight = warning.Text->PreferredHeight() + WarningGap;
    }

    const Size& size = SizeTypeInfoList[int(Param.SizeType)];
    const auto self = Vyxo::GetGUI(this), message = Vyxo::GetGUI(this, "ScrollArea/Text");
    self.SetWidth(size.Width);
    message.Text->anchor = Param.MessageTextAnchor;
    message.SetFontSize(Param.MessageFontSize);
    message.RTF()->SetOffsetMin(margin);
    message.RTF()->SetOffsetMax({-margin.x, -margin.y - warningHeight});
    message.SetText(Param.Message);
    // Centres texts of one or two short lines.
    const bool isShort = std::ranges::count(Param.Message, '\n') <= 1 && message.Text->PreferredWidth() <= size.Width - 2 * margin.x;
    // Only the default anchor is replaced; another one chosen by the caller stays.
    if (isShort && message.Text->anchor == TextAnchor::MiddleLeft) message.Text->anchor = TextAnchor::MiddleCentre;
    if (message.Text->anchor == TextAnchor::MiddleCentre) Vyxo::GetGUI(this, "ScrollArea/WarningMessage").Text->anchor = TextAnchor::UpperCentre;

    const float textHeight = message.Text->PreferredHeight() + 2 * margin.y + warningHeight;
    const float most = size.MaxHeight - FooterRoom - (Param.HeaderType == PopupHeaderType::None ? 0 : HeaderRoom);
    // The upper limit is applied last and wins over MinHeight. So a Large popup with a header is
    // 504 high whatever its text, though its MinHeight is 678.
    const float height = std::min(std::max(textHeight, size.MinHeight), most);  // never beyond the screen
    self.SetHeight(height);
    if (textHeight > height) {
        const auto area = Vyxo::GetGUI(this, "ScrollArea");
        // Pins the area to the top edge, so that its height can exceed that of the content and
        // scrolling starts at the first line.
        area.RTF()->SetAnchors({0, 1}, {1, 1});
        self.GetComponent<ScrollView>()->SetEnabled(true);
        area.SetHeight(textHeight);
        area.SetPositionY(0);
    }

    const auto* layout = Layout(Param.ButtonType);
    if (layout) Window->SetButtonInfoList(*layout);
    else if (Param.ButtonType == MessagePopupButtonType::Custom) Window->SetButtonInfoList(Param.CustomButtonList);
    Window->SetTitle(Param.Title, Param.HeaderType);
    Window->Refresh();
}

DESCRIBE_ENUM(MessagePopupSizeType, Small, Large, Vertical)
DESCRIBE_ENUM(MessagePopupButtonType, Ok, Close, OkCancel, YesNo, Custom)

}  // namespace Ovra

DESCRIBE(Ovra::MessagePopupContent)
