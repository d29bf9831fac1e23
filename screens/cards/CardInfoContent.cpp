/*
 * Fills the card text popup: ShowPopup stores the mode and the card's id, and Initialize reads
 * them to look up the card and set its icon, name and text.
 */
#include "screens/cards/CardInfoContent.h"

#include "catalog/CardUtility.h"
#include "engine/toolkit/Text.h"
#include "frame/popups/PopupManager.h"
#include "screens/cards/CardIcons.h"
#include "screens/cards/CardPopup.h"

namespace Ovra {

Ref<CardInfoContent> CardInfoContent::ShowPopup(Mode iMode, int iCardId) {
    const auto content = PopupManager::Instance()->ShowContent<CardInfoContent>("Common/CardInfoContent");
    if (!content) return nullptr;
    // Initialize depends on these two values, so they must be stored before it runs.
    content->mode_ = iMode;
    content->cardId_ = iCardId;
    return content;
}

void CardInfoContent::Initialize() {
    ViewPopupContentBase::Initialize();
    const auto* card = CardUtility::GetStatus(cardId_);
    // Without a status, the icon and texts stay as they are.
    if (!card) return;
    CardUtility::SetIconM(icon, *card, false);
    name->text = CardUtility::GetName(*card);
    comment->text = mode_ == Mode::Status ? CardUtility::GetCenterEffectDescription(*card) : CardPopup::WordsOf(*card, card->is_awakened);
}

}  // namespace Ovra

DESCRIBE(Ovra::CardInfoContent, FIELDS(icon, name, comment))
