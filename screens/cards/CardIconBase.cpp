/*
 * Sets an icon's frame and marks from a CardParam and opens the card's details on a long press.
 * _Refresh decides what is visible from the card and the display options, then keeps the
 * parameters for OnLongPress and Param. Derived icons call it and attach the picture themselves.
 * An empty CardID stands for an icon without a card, which hides the marks and frames.
 */
#include "screens/cards/CardIconBase.h"

#include "catalog/LumethSoundManager.h"
#include "engine/toolkit/Image.h"
#include "screens/cards/CardDetailContent.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"

namespace Ovra {

using Vyxo::GetGUI;

void CardIconBase::ShowOnly(const std::vector<Ref<SceneObject>>& marks, int which) {
    // Starts at 1 because marks[0] is the parent, which _Refresh switches separately.
    for (int i = 1; i < int(marks.size()); ++i) marks[size_t(i)]->SetActive(i == which);
}

void CardIconBase::_Refresh(const CardParam& iCardParam, const DisplayOptionBase& iOption) {
    const bool isCard = !iCardParam.CardID.empty();
    bool hasBadge = false;
    // Clears the frame of the previous card, since the same icon can be refreshed with another
    // one.
    for (const auto& frame : RarityFrameList) frame->SetActive(false);
    const auto awakened = GetGUI(AwakeningIcon), badge = GetGUI(MasterRankList.at(0)), number = GetGUI(MasterRankList.at(1));
    badge.SetAlpha(1);
    if (isCard) {
        const int type = int(iCardParam.IdolType), rarity = int(iCardParam.Rarity);
        ShowOnly(IdolTypeList, type);
        // N cards choose their frame by idol type, higher rarities by rarity: N with type 2 gives
        // index 1, SR (3) gives index 4. A type of 0 gives -1, which becomes a huge size_t and
        // fails the range check, so no frame is shown.
        if (const int frame = rarity >= 2 ? rarity + 1 : type - 1; size_t(frame) < RarityFrameList.size())
            RarityFrameList[size_t(frame)]->SetActive(true);
        // Whether the card is awakened sets just the opacity. The object itself is switched by the
        // option below, so it can be active but invisible.
        awakened.SetAlpha(iCardParam.Awakening ? 1 : 0);
        // The assignment inside the condition is intended: hasBadge is used again below to switch
        // the badge.
        if ((hasBadge = iOption.MasterRankIcon && iCardParam.MasterRank >= 1)) number.SetText("{0}", iCardParam.MasterRank);
        ShowOnly(SpecialTypeList, iCardParam.SpecialType);
    } else {
        ShowOnly(IdolTypeList, 0);
        ShowOnly(SpecialTypeList, 0);
        awakened.SetAlpha(1);
        number.SetText("0");
    }
    IdolTypeList.at(0)->SetActive(isCard && iOption.IdolType);
    SpecialTypeList.at(0)->SetActive(isCard && iOption.SpecialType && iCardParam.SpecialType > 0);
    awakened.SetActive(isCard && iOption.Awakening);
    badge.SetActive(hasBadge);

    if (const auto button = GetGUI(this).VyxoButton) {
        // The button stays enabled for a click handler even if long presses are off.
        button->SetEnabled(ValidLongPress || button->IsSetOnClick());
        button->ValidOnLongPress = ValidLongPress;
    }
    cardParam_ = iCardParam;
}

void CardIconBase::OnLongPress() {
    if (!ValidLongPress) return;
    // An override replaces the details popup completely. It receives a copy, so its argument stays
    // the same even if the icon is refreshed during the call.
    if (cardParam_.OverrideLongPress) return cardParam_.OverrideLongPress(CardParam(cardParam_));
    const Connection::CardStatus* card = cardParam_.CardID.empty() ? nullptr : cardParam_.FindStatus();
    // Without a card, or without a status for it, the press has no effect and makes no sound.
    if (!card) return;
    SystemSounds::Play(SEType::Decide);
    // Show starts with the card's real state; this makes the popup open with the same picture as
    // the icon.
    if (const auto details = CardDetailContent::Show(*card)) details->Awakening = cardParam_.Awakening;
}

}  // namespace Ovra

DESCRIBE(Ovra::CardIconBase, FIELDS(IconImage, IdolTypeList, RarityFrameList, AwakeningIcon, MasterRankList, SpecialTypeList, ValidLongPress),
         HANDLERS(OnLongPress))
