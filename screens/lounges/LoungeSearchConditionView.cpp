/*
 * Collects either search conditions or a lounge id and passes them to the search view as the
 * jump's parameter. The type of that parameter selects the kind of search: conditions, a string
 * with an id, or nothing for recommendations. On return, the same types fill this screen again.
 */
#include "screens/lounges/LoungeSearchConditionView.h"

#include "engine/core/Strings.h"
#include "frame/data/TextManager.h"
#include "screens/community/InputChecks.h"
#include "screens/lounges/LoungeConditions.h"
#include "screens/lounges/LoungeSearchConditionContent.h"
#include "ui/controls/FitWidth.h"
#include "ui/controls/InputFieldWrap.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra::Lumeth {

using Connection::GetLoungeListArgs, Connection::LoungeApprovalType, Connection::LoungeMoodType;
using Connection::LoungePlayStyleType;

Routine LoungeSearchConditionView::OnInitialize() {
    FitWidth(*Host()->Find("Body"));
    // The default holds if no conditions were given or if all three are None, as after a
    // recommended search. One condition other than None is enough for the given ones to be taken
    // over.
    paramGetLoungeListArgs_ = LoungeSearchConditionContent::AnyLounge;
    const auto* given = Given<GetLoungeListArgs>();
    if (given && (given->approval_type != LoungeApprovalType::None || given->mood_type != LoungeMoodType::None ||
                  given->play_style_type != LoungePlayStyleType::None))
        paramGetLoungeListArgs_ = *given;
    if (const auto* id = Given<std::string>()) irIdInputField->SetText(*id);  // the id of the previous search
    // Called directly so that the button fits the text that may just have been filled in.
    ChangeString();
    ReloadSearchCondition();
    co_return;
}

void LoungeSearchConditionView::ReloadSearchCondition() {
    // KeyOf is chosen by the enum type of its argument, so each line gets the text for its own
    // kind of condition.
    const auto show = [this](const char* line, const char* key) { Vyxo::GetGUI(irCondition, line).SetText(TextOf(key)); };
    show("Line_1/Text", KeyOf(paramGetLoungeListArgs_.approval_type));
    show("Line_2/Text", KeyOf(paramGetLoungeListArgs_.mood_type));
    show("Line_3/Text", KeyOf(paramGetLoungeListArgs_.play_style_type));
}

void LoungeSearchConditionView::OnClickChange() {
    // Runs only when the popup was answered with Ok, so the present conditions survive a cancelled
    // change.
    LoungeSearchConditionContent::ShowPopup(paramGetLoungeListArgs_, [this](const GetLoungeListArgs& chosen) {
        paramGetLoungeListArgs_ = chosen;
        ReloadSearchCondition();
    });
}

void LoungeSearchConditionView::OnClickSearch() { JumpView(Ovra::ViewType::LoungeSearch, paramGetLoungeListArgs_); }
// Without a parameter, the search view uses default conditions.
void LoungeSearchConditionView::OnClickRecommend() { JumpView(Ovra::ViewType::LoungeSearch); }

// The input field itself replaces invalid characters and limits the length.
void LoungeSearchConditionView::ChangeString() {
    irIdInputButton->SetEnable(!irIdInputField->text().empty());
    irIdInputButton->Refresh();
}

void LoungeSearchConditionView::OnClickIdSearch() {
    // The id is sent in capitals, so "ab3" is searched as "AB3". An input that fails the check
    // causes no jump.
    if (InputChecks::IsWritten(irIdInputField->text())) JumpView(Ovra::ViewType::LoungeSearch, Strings::Upper(irIdInputField->text()));
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LoungeSearchConditionView, FIELDS(irIdInputField, irIdInputButton, irCondition),
         HANDLERS(OnClickChange, OnClickSearch, OnClickRecommend, OnClickIdSearch, ChangeString))
