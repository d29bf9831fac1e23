/*
 * Runs two popups that edit copies of a lounge's conditions and pass them to a callback only when
 * the player answers Ok. ShowPopup stores the starting values, Initialize moves them to the
 * toggles, and OnClickButton reads the toggles back before the popup hides. The settings popup
 * builds on the search popup and adds switches for the chat notes.
 */
#include "screens/lounges/LoungeSearchConditionContent.h"

#include <algorithm>

#include "frame/popups/PopupManager.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"

namespace Ovra {

using Connection::LoungeApprovalType, Connection::LoungeHistoryControlStatus, Connection::LoungeHistoryControlType;
using Connection::LoungeMoodType, Connection::LoungePlayStyleType, Connection::LoungeStatus;

// ---- conditions ----

void LoungeSearchConditionContent::ShowPopup(const Conditions& present, std::function<void(const Conditions&)> onChosen) {
    const auto content = PopupManager::Instance()->ShowContent<LoungeSearchConditionContent>("Lounge/LoungeSearchConditionContent");
    // If no popup could be shown, onChosen is never called.
    if (!content) return;
    content->ParamGetLoungeListArgs = present;
    // The callback holds content, so the edited values can still be read when it runs.
    content->Window->OnDestroyCallback = [content, onChosen = std::move(onChosen)](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok) onChosen(content->ParamGetLoungeListArgs);
    };
}

void LoungeSearchConditionContent::Initialize() {
    ViewPopupContentBase::Initialize();
    // Works by casting because the toggle ids equal the enum values. The parameters must be in
    // place before this runs.
    irApprovalToggle->Select(int(ParamGetLoungeListArgs.approval_type));
    irMoodToggle->Select(int(ParamGetLoungeListArgs.mood_type));
    irPlayStyleToggle->Select(int(ParamGetLoungeListArgs.play_style_type));
}

void LoungeSearchConditionContent::OnClickButton(PopupAnswer answer) {
    // The toggles are read only on Ok. The cursor isn't touched and reaches the callback as it
    // came in.
    if (answer == PopupAnswer::Ok) {
        ParamGetLoungeListArgs.approval_type = LoungeApprovalType(irApprovalToggle->SelectToggleID);
        ParamGetLoungeListArgs.mood_type = LoungeMoodType(irMoodToggle->SelectToggleID);
        ParamGetLoungeListArgs.play_style_type = LoungePlayStyleType(irPlayStyleToggle->SelectToggleID);
    }
    Hidden(answer);
}

// ---- notes in the chat ----

void LoungeSettingContent::ShowPopup(const LoungeStatus& lounge, std::function<void(const Conditions&, const Notes&)> onChosen) {
    const auto content = PopupManager::Instance()->ShowContent<LoungeSettingContent>("Lounge/LoungeSettingContent");
    if (!content) return;
    // The order is play style, mood, approval, cursor. The empty cursor is just a filler, since a
    // lounge's settings have no pages.
    content->ParamGetLoungeListArgs = {lounge.play_style_type, lounge.mood_type, lounge.approval_type, ""};
    content->ParamLoungeStatus = lounge.lounge_history_control_list;
    content->Window->OnDestroyCallback = [content, onChosen = std::move(onChosen)](PopupAnswer answer) {
        if (answer == PopupAnswer::Ok) onChosen(content->ParamGetLoungeListArgs, content->ParamLoungeStatus);
    };
}

LoungeHistoryControlStatus* LoungeSettingContent::NoteOf(size_t toggle) {
    // The toggles follow the enum's order from Basic: toggle 0 is Basic itself, toggle 2 is Basic
    // + 2. The result points into ParamLoungeStatus and becomes invalid if that vector is resized.
    const auto kind = LoungeHistoryControlType(int(LoungeHistoryControlType::Basic) + int(toggle));
    const auto found = std::ranges::find(ParamLoungeStatus, kind, &LoungeHistoryControlStatus::lounge_history_control_type);
    return found == ParamLoungeStatus.end() ? nullptr : &*found;
}

void LoungeSettingContent::Initialize() {
    LoungeSearchConditionContent::Initialize();
    for (size_t i = 0; i < irChatToggle.size(); ++i) {
        const auto* note = NoteOf(i);
        // A kind that the lounge has no entry for is shown as off, and OnClickButton adds none for
        // it.
        irChatToggle[i]->SetOn(note && note->is_enable);
    }
}

void LoungeSettingContent::OnClickButton(PopupAnswer answer) {
    for (size_t i = 0; answer == PopupAnswer::Ok && i < irChatToggle.size(); ++i)
        if (auto* note = NoteOf(i)) note->is_enable = irChatToggle[i]->IsOn;
    // Comes last because the base hides the popup, and the notes must be complete by then.
    LoungeSearchConditionContent::OnClickButton(answer);
}

}  // namespace Ovra

DESCRIBE(Ovra::LoungeSearchConditionContent, FIELDS(irApprovalToggle, irMoodToggle, irPlayStyleToggle))
DESCRIBE(Ovra::LoungeSettingContent, FIELDS(irChatToggle))
