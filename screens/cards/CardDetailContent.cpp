/*
 * Fills a popup with one card's art, status and idol profile from a copy of its CardStatus. Show
 * creates the popup and stores the card; Initialize then loads the art and fills the labels.
 * Awakening selects the picture, name, words and voice, while the bars and status texts follow the
 * card's real state. Terminate stops the voice and releases what was loaded for the card, using
 * the same resource ID and Awakening value.
 */
#include "screens/cards/CardDetailContent.h"

#include <limits>

#include "catalog/CardUtility.h"
#include "catalog/IdolUtility.h"
#include "catalog/LumethSoundManager.h"
#include "catalog/ProfileUtility.h"
#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/data/Resources.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/Text.h"
#include "frame/data/LocalData.h"
#include "frame/data/TextManager.h"
#include "frame/popups/PopupManager.h"
#include "screens/cards/CardPopup.h"
#include "ui/core/Extensions.h"

namespace Ovra {
namespace {

using Connection::Rarity;
using Vyxo::GetGUI;

constexpr int ArtParts = 6;

void Fill(const std::vector<Ref<Text>>& labels, const std::vector<std::string>& texts) {
    // Pairs labels and texts by position and stops at the shorter list, so a template with fewer
    // labels simply shows fewer texts.
    for (size_t i = 0; i < std::min(labels.size(), texts.size()); ++i) GetGUI(labels[i]).SetText(texts[i]);
}

}  // namespace

Ref<CardDetailContent> CardDetailContent::Show(const Connection::CardStatus& iCardStatus, bool iAwaking) {
    const auto content = PopupManager::Instance()->ShowContent<CardDetailContent>("Idol/Common/CardDetailContent");
    if (!content) return nullptr;
    // Initialize reads these two members, so they have to be set before it runs.
    content->cardStatus_ = iCardStatus;
    content->Awakening = iAwaking;
    return content;
}

void CardDetailContent::Initialize() {
    Resources::FreeUnused();  // frees memory for the art
    ShowHeader();

    std::vector<Image*> parts;
    // The position in this list is the number of the art layer, so the order matters.
    for (int i = 0; i < ArtParts; ++i) parts.push_back(GetGUI(CardObject, "Parts{0}", i).Image);
    CardUtility::AttachCardSprite(cardStatus_.resource_id, Awakening, true, parts);
    // Just SSR cards have a background loaded here; Terminate tests the same rarity before it
    // removes one from the cache.
    if (cardStatus_.rarity == Rarity::SSR) StartRoutine(CardUtility::LoadCardBgSprite(cardStatus_.resource_id, Awakening));

    // Must come before _StatusTexts, which prints the needExp_ calculated here.
    ShowBars();
    Fill(ProfileTextList, _ProfileTexts());

    const std::string name = CardUtility::GetName(cardStatus_);
    GetGUI(CardNameText).SetText(Awakening ? TextOf("common_awakening_rarity", name) : name);
    GetGUI(MessageText).SetText(CardPopup::WordsOf(cardStatus_, Awakening));
    Fill(StatusTextList, _StatusTexts());
    ViewPopupContentBase::Initialize();
}

void CardDetailContent::ShowHeader() {
    // Rarity counts from 1 and has two places in RarityList. N gives 0 when plain and 1 when
    // awakened; SSR gives 6 and 7.
    const int rarity = 2 * int(cardStatus_.rarity) - (Awakening ? 1 : 2);
    // Idol types count from 1, the icons from 0.
    for (int i = 0; i < int(IdolTypeIconList.size()); ++i) IdolTypeIconList[size_t(i)]->SetActive(i == int(cardStatus_.idol_type) - 1);
    for (int i = 0; i < int(RarityList.size()); ++i) RarityList[size_t(i)]->SetActive(i == rarity);
    MasterRankList.at(0)->SetActive(cardStatus_.master_rank > 0);
    GetGUI(MasterRankList.at(1)).SetText("{0}", cardStatus_.master_rank);
}

// Shows the card's present state, even if the popup shows its picture from before awakening.
void CardDetailContent::ShowBars() {
    // These values stand for a card at its highest level: a full bar and no missing experience.
    // The next level's total is not looked up then.
    float share = 1;
    needExp_ = 0;
    if (cardStatus_.level != cardStatus_.level_max) {
        // Both totals count from the start, not from the current level. With totals of 100 and 300
        // and 150 experience, 150 are missing and the bar shows 50 / 200 = 0.25.
        const int begin = CardUtility::GetTotalExp(cardStatus_.level), end = CardUtility::GetTotalExp(cardStatus_.level + 1);
        needExp_ = end - cardStatus_.exp;
        share = float(cardStatus_.exp - begin) / float(end - begin);
    }
    GetGUI(StatusObjectList.at(0), "Bar").SetShare(share);

    // An awakened card counts as full whatever its gauge says.
    const bool isFull = cardStatus_.is_awakened || cardStatus_.awakening_gauge == cardStatus_.awakening_gauge_max;
    GetGUI(StatusObjectList.at(1), "Awakening").SetActive(isFull);
    // When full, the bar is emptied and the Awakening object is shown in its place. A gauge with a
    // maximum of 0 and a value of 0 also counts as full, so it causes no division by zero.
    GetGUI(StatusObjectList[1], "Bar").SetShare(isFull ? 0 : float(cardStatus_.awakening_gauge) / float(cardStatus_.awakening_gauge_max));
    StatusObjectList.at(2)->SetActive(cardStatus_.is_awakened);
}

// The order must match StatusTextList in the template, because Fill goes by position. An awakened
// card gets an empty gauge text and an N card dashes for its skill level, so that the later texts
// keep their places.
std::vector<std::string> CardDetailContent::_StatusTexts() const {
    const Connection::CardStatus& card = cardStatus_;
    return {TextOf("common_value_0s1", card.level, card.level_max),
            std::to_string(card.life),
            Format("{0:#,0}", card.vocal),
            Format("{0:#,0}", card.dance),
            Format("{0:#,0}", card.visual),
            Format("{0:#,0}", CardUtility::GetTotalAppeal(card)),
            card.is_awakened ? "" : TextOf("common_value_0s1", card.awakening_gauge, card.awakening_gauge_max),
            CardUtility::GetCenterEffectName(card),
            CardUtility::GetCenterEffectDescription(card),
            CardUtility::GetSkillName(card),
            card.rarity == Rarity::N ? "---" : std::to_string(card.skill_level),
            CardUtility::GetSkillDescription(card),
            TextOf("idol_pop_card_detail_label_0", needExp_)};
}

// The order must match ProfileTextList, as with the status texts. Some texts are stored per idol,
// others are looked up by a number from the idol's data.
std::vector<std::string> CardDetailContent::_ProfileTexts() const {
    const int id = cardStatus_.mst_idol_id;
    const auto value = [&](const char* name) {
        // NaN stands for a missing entry, as 0 could be mistaken for a real value.
        return LocalData::Instance()->GetFloat(Format("idol_{0}_{1}", name, id), std::numeric_limits<float>::quiet_NaN());
    };
    const auto of = [&](const char* name) { return TextOf(Format("ld_idol_{0}_{1}", name, id)); };
    // Here the key ends in the idol's data value, not in her ID, so idols with the same value
    // share one text.
    const auto kind = [&](const char* name, const char* data) { return TextOf(Format("ld_idol_{0}_{1}", name, Numbers::ToText(value(data)))); };
    // The divisors turn stored values into the displayed units: a height of 1580 becomes 158, a
    // weight of 45000 becomes 45.
    return {of("fullname_phonetic"),
            TextOf("common_prof_00", value("height") / 10),
            TextOf("common_prof_01", value("age")),
            TextOf("common_prof_02", value("weight") / 1000),
            TextOf("common_prof_03", value("birthday_month"), value("birthday_day")),
            kind("blood_type", "blood_type_id"),
            kind("handedness", "handedness_type"),
            TextOf("common_prof_04", value("size_bust") / 10, value("size_waist") / 10, value("size_hip") / 10),
            kind("constellation", "constellation_id"),
            kind("birthplace_name", "birthplace"),
            of("interest"),
            of("speciality"),
            of("liking"),
            of("vc")};
}

void CardDetailContent::OnClickPlayVoice() {
    LumethSoundManager::Instance()->PlayCardVoice(cardStatus_.resource_id, Awakening ? CardVoiceType::Flavor2 : CardVoiceType::Flavor1, true);
}

void CardDetailContent::OnClickButton(PopupAnswer answer) {
    // Ignores the popup's buttons while a card voice is loading, so an answer given then has no
    // effect and has to be repeated.
    if (!LumethSoundManager::Instance()->IsCardVoiceLoading()) ViewPopupContentBase::OnClickButton(answer);
}

// Passes on the picture shown here, which can differ from the card's real state.
void CardDetailContent::OnClickCard() { CardPopup::Show(cardStatus_, Awakening); }

void CardDetailContent::Terminate() {
    const auto sounds = LumethSoundManager::Instance();
    // Stops the voice before its cue sheet is removed.
    sounds->StopCardVoice();
    sounds->RemoveRegistCardCueSheet(cardStatus_.resource_id);
    // Awakening must still have the value it had in Initialize, or a different picture would be
    // removed from the cache.
    CardUtility::RemoveCardSpriteFromCache(cardStatus_.resource_id, Awakening);
    if (cardStatus_.rarity == Rarity::SSR) CardUtility::RemoveCardBgSpriteFromCache(cardStatus_.resource_id, Awakening);
    ViewPopupContentBase::Terminate();
}

}  // namespace Ovra

DESCRIBE(Ovra::CardDetailContent, FIELDS(IdolTypeIconList, RarityList, MasterRankList, CardNameText, CardObject, MessageText, StatusObjectList,
                                         StatusTextList, ProfileTextList),
         HANDLERS(OnClickCard, OnClickPlayVoice))
