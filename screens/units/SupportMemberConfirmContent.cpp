/*
 * Fills a popup with the total appeal that support members add and an icon for each of their
 * cards, which ShowPopup stores for Initialize to draw.
 */
#include "screens/units/SupportMemberConfirmContent.h"

#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "screens/cards/CardIcons.h"
#include "ui/core/Extensions.h"

namespace Ovra {

Ref<SupportMemberConfirmContent> SupportMemberConfirmContent::ShowPopup(std::vector<Connection::CardStatus> iCards, int iAppeal,
                                                                        HiddenCallback iOnHiddenCallback, DestroyCallback iOnDestroyCallback) {
    const auto content = PopupManager::Instance()->ShowContent<SupportMemberConfirmContent>(BlueprintPath, std::move(iOnHiddenCallback),
                                                                                            std::move(iOnDestroyCallback));
    if (!content) return nullptr;
    Vyxo::GetGUI(content, "Appeal/Value").SetText(TextOf("common_value_0", iAppeal));
    content->cards_ = std::move(iCards);
    return content;
}

void SupportMemberConfirmContent::Initialize() {
    ViewPopupContentBase::Initialize();
    // Needs cards_, so it has to run after ShowPopup has stored them. The icons set the limit:
    // with ten icons and seven cards, the last three icons are hidden, while cards beyond the
    // tenth would not be drawn.
    for (size_t i = 0; i < cardIcons_.size(); ++i) {
        cardIcons_[i]->SetActive(i < cards_.size());
        if (i >= cards_.size()) continue;
        Vyxo::GetGUI(cardIcons_[i]).SetEnableCollision(false);
        CardUtility::SetIconM(cardIcons_[i], cards_[i], false);
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::SupportMemberConfirmContent, FIELDS(cardIcons_))
