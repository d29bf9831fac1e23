/*
 * Moves the player between lounge screens by rewriting the view stack and then returning to its
 * top. Leave and ReturnToEntry do nothing during a change of screens.
 */
#include "screens/lounges/LoungeWays.h"

#include <algorithm>

#include "frame/popups/KeyPopup.h"
#include "shell/views/ViewManager.h"
#include "wire/ErrorCodes.h"

namespace Ovra::Lumeth::LoungeWays {

bool GetError(int eCode) {
    if (eCode != Connection::Error::LoungeNotFound && eCode != Connection::Error::LoungeUnattached) return true;
    KeyPopup::Show("common_popup_error_title", "lounge_error_06", MessagePopupButtonType::Close,
                   [](PopupAnswer) { ViewManager::Instance()->JumpView(ViewType::LoungeTopCtrl); });
    return false;
}

// Skips profile screens on the view stack: without their argument, they would show the player's own profile.
void Leave() {
    const auto manager = ViewManager::Instance();
    if (manager->IsChanging()) return;
    auto stack = manager->GetViewStack();
    // Relies on the order of ViewType: a lounge screen outside this range wouldn't be recognised.
    const auto isLounge = [](ViewType type) { return type >= ViewType::LoungeChatTop && type <= ViewType::LoungeTop; };
    // Drops the first lounge screen and all that was opened after it. For example, {A, Profile,
    // LoungeTop, Profile} becomes {A, Profile} here and {A} after the next line.
    stack.erase(std::ranges::find_if(stack, isLounge), stack.end());
    while (!stack.empty() && stack.back() == ViewType::Profile) stack.pop_back();
    manager->SetViewStack(stack);
    // An empty stack has no screen to return to.
    if (stack.empty()) manager->JumpView(ViewType::SceneTransition);
    else manager->JumpViewReturn();
}

void ReturnToEntry() {
    const auto manager = ViewManager::Instance();
    if (manager->IsChanging()) return;
    manager->SetViewStack({ViewType::LoungeTopCtrl});
    manager->JumpViewReturn(true);
}

}  // namespace Ovra::Lumeth::LoungeWays
