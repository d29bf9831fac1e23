/*
 * Ties each button to the screen at the same index of SubButtonViewTypeList: Refresh draws from
 * that list, Follow jumps by it and Opens searches it. Its order must therefore match
 * ButtonObjectList.
 */
#include "shell/views/UIFooterIdolButtonGroup.h"

#include <algorithm>

#include "catalog/CardUtility.h"
#include "catalog/CostumeUtility.h"
#include "engine/core/Format.h"
#include "engine/data/Preferences.h"
#include "frame/data/PlayerPrefsKey.h"
#include "shell/views/ViewManager.h"

namespace Ovra {
namespace {

// Button i shows campaign 21 + i, so the last of the five shows 25. CardList is the index of
// IdolCardList in SubButtonViewTypeList and has to move with it.
constexpr int FirstCampaign = 21, CardList = 4;

// The card list stores a key for each card and costume that the player has seen there.
bool IsNewCardList() {
    using PlayerPrefsKey::OfPlayer;
    return std::ranges::any_of(
               CardUtility::GetStatusList(),
               [](auto& card) { return !Preferences::HasKey(OfPlayer{Format("new_{0}_{1}", card.mst_card_id, int(card.is_awakened))}); }) ||
           std::ranges::any_of(CostumeUtility::GetStatusList(), [](auto& costume) {
               // A costume with sort_id 0 doesn't count as new, even without a stored key.
               return costume.sort_id != 0 && !Preferences::HasKey(OfPlayer{Format("new_costume_{0}", costume.mst_costume_id)});
           });
}

}  // namespace

bool UIFooterIdolButtonGroup::Opens(ViewType type) const { return std::ranges::count(SubButtonViewTypeList, type); }

void UIFooterIdolButtonGroup::Refresh(ViewType iRootViewType) {
    const auto view = ViewManager::Instance()->CurrentView();
    ShowButtons(FirstCampaign, [&](int i) {
        const ViewType type = SubButtonViewTypeList[i];
        // A button is disabled only while its own screen is current. The search for new cards runs
        // just for the card button.
        return Face{type == iRootViewType, !view || view->ViewType != type, i == CardList && IsNewCardList()};
    });
}

ViewType UIFooterIdolButtonGroup::Follow(int iButtonIndex) {
    JumpView(SubButtonViewTypeList.at(iButtonIndex));
    return SubButtonViewTypeList[iButtonIndex];
}

}  // namespace Ovra

DESCRIBE(Ovra::UIFooterIdolButtonGroup)
