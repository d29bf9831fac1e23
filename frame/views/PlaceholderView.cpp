/*
 * Shows the name of its own view type and a button that leads back, and lets other screens show a
 * notice and wait until it is closed.
 */
#include "frame/views/PlaceholderView.h"

#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "frame/views/ViewManager.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/core/Extensions.h"

namespace Ovra {

std::string PlaceholderView::NameOf(Ovra::ViewType type) {
    std::string name;
    for (const char* c = DescribeEnum(type).NameOf(int(type)); *c; ++c) {
        // A capital begins a word after a small letter or before one: "ABTest" becomes "AB Test".
        // At the last letter, c[1] is the ending zero, which is not a small letter.
        const bool beginsWord = std::isupper(*c) && !name.empty() && (std::islower(name.back()) || std::islower(c[1]));
        if (beginsWord) name += ' ';
        name += *c;
    }
    return name;
}

Routine PlaceholderView::OnInitialize() {
    const auto panel = Vyxo::GetGUI(this, "Panel");
    panel.GetGUI("Name").SetText(NameOf(ViewType));
    panel.GetGUI("Return").VyxoButton->SetOnClickEvent([this] { OnClickViewReturn(); });
    co_return;
}

void PlaceholderView::OnClickViewReturn() {
    // With an empty stack there is no earlier view to return to.
    if (ViewManager::Instance()->GetViewStack().empty()) JumpView(leadsTo, JumpParam);
    else ReturnView();
}

// Takes the key by value, as the routine may outlive the caller's string. If no popup opens, it
// ends at once.
Routine PlaceholderView::ShowNotice(std::string textKey) {
    const auto popup = PopupManager::Instance()->ShowMessagePopup(MessagePopupSizeType::Small, MessagePopupButtonType::Close, "",
                                                                  TextManager::Instance()->GetText(textKey));
    if (popup) co_await Vyxo::Dialog::VyxoDialogSystem::Instance()->WaitHiddenDialog(popup->DialogID);
}

}  // namespace Ovra

DESCRIBE(Ovra::PlaceholderView, FIELDS(leadsTo))
