/*
 * Fills a medium card icon from a CardParam. SetCardParam first lets the base class refresh with
 * the current Option, then sets the picture, the value row, the marks, the flash and the button.
 * ShowParam looks up the card's status and asks ValueOf for the value that Option selects. Changes
 * to Option become visible only with the next SetCardParam, so callers set it first.
 */
#include "screens/cards/CardIconM.h"

#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "engine/toolkit/Image.h"
#include "screens/cards/BlankIcon.h"
#include "ui/anim/VyxoGUIAnimationController.h"
#include "ui/controls/VyxoButton.h"
#include "ui/controls/VyxoEffectGradient.h"
#include "ui/core/Extensions.h"

namespace Ovra {
namespace {

using DisplayParamType = CardIconMOption::DisplayParamType;

// The result of ValueOf. A default-constructed one means that there is no value to show.
struct Shown {
    int value = -1;  // -1: a dash
    bool isMaximum = false;
};

// Only level, skill level and awakening points are compared with a maximum; for the others
// isMaximum stays false.
Shown ValueOf(const Connection::CardStatus& card, DisplayParamType type) {
    switch (type) {
        case DisplayParamType::Lv: return {card.level, card.level == card.level_max};
        case DisplayParamType::TotalAppeal: return {CardUtility::GetTotalAppeal(card)};
        case DisplayParamType::Vocal: return {card.vocal};
        case DisplayParamType::Dance: return {card.dance};
        case DisplayParamType::Visual: return {card.visual};
        case DisplayParamType::Life: return {card.life};
        case DisplayParamType::SkillLv:
            // Cards below R show a dash here, whatever their skill_level holds.
            if (card.rarity < Connection::Rarity::R) return {};
            return {card.skill_level, card.skill_level == card.skill_level_max};
        case DisplayParamType::AwakeningPt: return {card.awakening_gauge, card.awakening_gauge >= card.awakening_gauge_max};
        default: return {};
    }
}

}  // namespace

// Every listed order also turns on the master rank icon; only the default case turns it off again.
void CardIconMOption::SetSortType(SortType iSortType) {
    MasterRankIcon = true;
    switch (iSortType) {
        case SortType::TotalAppeal: DisplayParam = DisplayParamType::TotalAppeal; break;
        case SortType::Vocal: DisplayParam = DisplayParamType::Vocal; break;
        case SortType::Dance: DisplayParam = DisplayParamType::Dance; break;
        case SortType::Visual: DisplayParam = DisplayParamType::Visual; break;
        case SortType::Life: DisplayParam = DisplayParamType::Life; break;
        case SortType::AwakeningPt: DisplayParam = DisplayParamType::AwakeningPt; break;
        case SortType::SkillLv: DisplayParam = DisplayParamType::SkillLv; break;
        // These orders have no value of their own in DisplayParamType, so their icons show the
        // level.
        case SortType::Get:
        case SortType::Rarity:
        case SortType::Lv:
        case SortType::MasterRank: DisplayParam = DisplayParamType::Lv; break;
        default: DisplayParam = DisplayParamType::None; MasterRankIcon = false;
    }
}

// Only the first call creates Option and refreshes the base with an empty card. Later calls return
// at once, so options that a caller has set survive OnStart and SetCardParam.
void CardIconM::Initialize() {
    if (Option) return;
    Option.emplace();
    _Refresh(CardParam(), *Option);
}

// The time is reset in both cases, so the flash starts from its beginning whenever it is turned
// on.
void CardIconM::ShowFlash(bool isOn) {
    FlashAnimation->ResetTime();
    FlashAnimation->Pause = !isOn;
    FlashObject->SetActive(isOn);
}

void CardIconM::ShowParam(const CardParam& card) {
    const Connection::CardStatus* status = card.FindStatus();
    const bool isShown = status && Option->DisplayParam != DisplayParamType::None;
    ParamList.at(0)->SetActive(isShown);
    if (!isShown) return;
    const auto [value, isMaximum] = ValueOf(*status, Option->DisplayParam);
    // None is 0 and never gets here, so the texts count from Lv: Lv (1) uses header 0 and Vocal
    // (3) uses header 2. A change to the enum's order would pair values with the wrong names.
    Vyxo::GetGUI(ParamList.at(1)).SetText(IdolUtility::GetText_(Format("idol_common_icon_header_{0}", int(Option->DisplayParam) - 1)));
    const auto text = Vyxo::GetGUI(ParamList.at(2));
    // Zero is a real value and is shown as a number; only negative values become a dash.
    text.SetText(value < 0 ? "-" : Format("{0:#,0}", value));
    const auto gradient = text.GetComponent<Vyxo::Components::VyxoEffectGradient>();
    // Set in both directions, because the same icon may have shown a card at its maximum before.
    if (gradient) gradient->SetEnabled(isMaximum);
}

void CardIconM::SetCardParam(const CardParam& iCardParam) {
    Initialize();
    _Refresh(iCardParam, *Option);
    // The placeholder goes in before the card's picture is attached; afterwards it could overwrite
    // that picture.
    IconImage->sprite = UnknownCardSprite;
    IconImage->color = {1, 1, 1, 1};
    const bool isCard = !iCardParam.CardID.empty();
    if (isCard) {
        CardUtility::AttachCardIconSprite(iCardParam.CardID, iCardParam.Awakening, IconImage, "m");
        ShowParam(iCardParam);
    } else {
        ShowBlank(*IconImage);
        ParamList.at(0)->SetActive(false);
        // Starts at 1 because element 0 is the row itself, which has just been hidden.
        for (size_t i = 1; i < ParamList.size(); ++i) Vyxo::GetGUI(ParamList[i]).ClearText();
    }
    ShowOnly(ToTicketList, isCard ? int(iCardParam.Rarity) : 0);
    // Element 0 is the parent of the marks. Setting it after ShowOnly lets the ToTicket option
    // decide whether the mark for the rarity can be seen.
    ToTicketList.at(0)->SetActive(isCard && Option->ToTicket);
    SelectUnit->SetActive(isCard && Option->SelectUnit);
    SelectSlot->SetActive(isCard && Option->SelectSlot);
    NewIcon->SetActive(isCard && Option->NewIcon);
    ShowFlash(isCard && Option->SelectSlot);
    if (const auto button = Vyxo::GetGUI(this).VyxoButton) button->SetEnable(isCard);
}

}  // namespace Ovra

DESCRIBE(Ovra::CardIconM, FIELDS(UnknownCardSprite, ParamList, ToTicketList, SelectUnit, SelectSlot, NewIcon, FlashObject, FlashAnimation))
