/*
 * Fills a popup that sets two cards against each other and writes the gain or loss behind the new
 * card's values. Initialize first fills both sides through _RefreshCard and then calls
 * ShowDifference, which extends the texts already on the To side, so this order must stay. The
 * cards and the message key must be set before Initialize runs.
 */
#include "screens/cards/SwapCardContent.h"

#include "catalog/CardUtility.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "screens/cards/CardIconL.h"
#include "ui/core/Extensions.h"

namespace Ovra {

using Connection::CardStatus;
using Vyxo::GetGUI;

void SwapCardContent::Initialize() {
    ViewPopupContentBase::Initialize();
    _RefreshCard("From", FromCardStatus, FromAwakening);
    _RefreshCard("To", ToCardStatus, ToAwakening);
    // Each difference is new minus old, so a gain is positive: life 40 replaced by 45 gives 5.
    ShowDifference("TotalAppeal", CardUtility::GetTotalAppeal(ToCardStatus) - CardUtility::GetTotalAppeal(FromCardStatus));
    ShowDifference("ParamGroup/Life", ToCardStatus.life - FromCardStatus.life);
    ShowDifference("ParamGroup/Vocal", ToCardStatus.vocal - FromCardStatus.vocal);
    ShowDifference("ParamGroup/Dance", ToCardStatus.dance - FromCardStatus.dance);
    ShowDifference("ParamGroup/Visual", ToCardStatus.visual - FromCardStatus.visual);
    GetGUI(this, "Message").SetText(TextOf(MessageTextKey));
}

void SwapCardContent::_RefreshCard(std::string_view side, const CardStatus& card, std::optional<bool> awakening) {
    const auto gui = GetGUI(this, side);
    const auto icon = gui.GetGUI("CardIcon").GetComponent<CardIconL>();
    icon->Initialize();
    icon->ValidLongPress = false;
    CardParam param(card, false);
    // A value that is set overrides the card's own state, but only for the icon; the numbers and
    // texts below come from card.
    param.Awakening = awakening.value_or(param.Awakening);
    icon->SetCardParam(param);

    gui.GetGUI("TotalAppeal/Text").SetText("{0:#,0}", CardUtility::GetTotalAppeal(card));
    gui.GetGUI("ParamGroup/Life/Text").SetText("{0:#,0}", card.life);
    gui.GetGUI("ParamGroup/Vocal/Text").SetText("{0:#,0}", card.vocal);
    gui.GetGUI("ParamGroup/Dance/Text").SetText("{0:#,0}", card.dance);
    gui.GetGUI("ParamGroup/Visual/Text").SetText("{0:#,0}", card.visual);
    gui.GetGUI("SkillGroup/Skill/Text").SetText(CardUtility::GetSkillName(card));
    gui.GetGUI("SkillGroup/SkillLv/Text").SetText(card.rarity == Connection::Rarity::N ? "---" : std::to_string(card.skill_level));
    gui.GetGUI("SkillGroup/InfomationGroup/Text").SetText(CardUtility::GetSkillDescription(card));
    gui.GetGUI("CenterEffectGroup/CenterEffect/Text").SetText(CardUtility::GetCenterEffectName(card));
    gui.GetGUI("CenterEffectGroup/InfomationGroup/Text").SetText(CardUtility::GetCenterEffectDescription(card));
}

// Shows the difference after the value, in brackets and with an arrow, unless it is 0.
void SwapCardContent::ShowDifference(std::string_view row, int difference) {
    constexpr float ArrowWidth = 18;
    const auto gui = GetGUI(this, "To/{0}", row);
    const auto arrow = gui.GetGUI("ArrowGroup"), after = gui.GetGUI("AfterText"), value = gui.GetGUI("Text");
    arrow.SetActive(difference != 0);
    after.SetActive(difference != 0);
    // An unchanged value keeps its plain text and colour.
    if (difference == 0) return;
    const Color color = difference > 0 ? UpArrowColor : DownArrowColor;
    arrow.GetGUI("Image").SetRotateZ(difference > 0 ? 0 : 180);
    arrow.GetGUI("Image").SetImageColor(color);
    value.SetFontColor(color);
    // The value's text gets the opening bracket and after the closing one, with the arrow between
    // them: a value of 4,200 with a gain of 300 reads "4,200 (", arrow, "300)". A second call for
    // the same row would add another bracket.
    value.SetText(value.GetText() + " (");
    // Measured after the bracket was added. With the value at 100 and a width of 60, the arrow
    // goes to 160 and the number to 178.
    const float end = value.GetPositionX() + value.Text->PreferredWidth();
    arrow.SetPositionX(end);
    after.SetPositionX(end + ArrowWidth);
    after.SetText("{0:#,0})", difference);
    after.SetFontColor(color);
}

void SwapCardContent::OnClickDisplayToggle(int, bool iIsOn) {
    for (const char* side : {"From", "To"}) {
        GetGUI(this, "{0}/SkillGroup", side).SetActive(iIsOn);
        GetGUI(this, "{0}/CenterEffectGroup", side).SetActive(!iIsOn);
    }
}

}  // namespace Ovra

DESCRIBE(Ovra::SwapCardContent, FIELDS(UpArrowColor, DownArrowColor), HANDLERS(OnClickDisplayToggle))
