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
    _paramGetLoungeListArgs = LoungeSearchConditionContent::AnyLounge;
    const auto* given = Given<GetLoungeListArgs>();
    if (given && (given->approval_type != LoungeApprovalType::None || given->mood_type != LoungeMoodType::None || given->play_style_type != LoungePlayStyleType::None))
        _paramGetLoungeListArgs = *given;
    if (const auto* id = Given<std::string>()) irIdInputField->SetText(*id);  // that was searched for
    ChangeString();
    RealodSearchCondition();
    co_return;
}

void LoungeSearchConditionView::RealodSearchCondition() {
    const auto show = [this](const char* line, const char* key) { Vyxo::GetGUI(irCondition, line).SetText(TextOf(key)); };
    show("Line_1/Text", KeyOf(_paramGetLoungeListArgs.approval_type));
    show("Line_2/Text", KeyOf(_paramGetLoungeListArgs.mood_type));
    show("Line_3/Text", KeyOf(_paramGetLoungeListArgs.play_style_type));
}

void LoungeSearchConditionView::OnClickChange() {
    LoungeSearchConditionContent::ShowPopup(_paramGetLoungeListArgs, [this](const GetLoungeListArgs& chosen) {
        _paramGetLoungeListArgs = chosen;
        RealodSearchCondition();
    });
}

void LoungeSearchConditionView::OnClickSearch() { JumpView(Ovra::ViewType::LoungeSearch, _paramGetLoungeListArgs); }
void LoungeSearchConditionView::OnClickRecommend() { JumpView(Ovra::ViewType::LoungeSearch); }

// The field itself cleans and cuts what is typed.
void LoungeSearchConditionView::ChangeString() {
    irIdInputButton->SetEnable(!irIdInputField->text().empty());
    irIdInputButton->Refresh();
}

void LoungeSearchConditionView::OnClickIdSearch() {
    if (InputChecks::IsWritten(irIdInputField->text())) JumpView(Ovra::ViewType::LoungeSearch, Strings::Upper(irIdInputField->text()));
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::LoungeSearchConditionView, FIELDS(irIdInputField, irIdInputButton, irCondition),
         HANDLERS(OnClickChange, OnClickSearch, OnClickRecommend, OnClickIdSearch, ChangeString))
