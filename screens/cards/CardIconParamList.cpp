/*
 * Builds the filtered and sorted copy of a card list. GetParamList indexes the player's cards by
 * resource id, drops the cards that fail a filter, gives each remaining card an array of sort
 * keys, sorts by these and reverses the result if asked. It works on pointers into CardParamList
 * and copies cards only at the end. With SortType::None it neither looks up nor sorts, so cards
 * that the player doesn't have can appear too.
 */
#include "screens/cards/CardIconParamList.h"

#include <algorithm>
#include <unordered_map>

#include "catalog/CardUtility.h"
#include "engine/core/Format.h"
#include "frame/data/LocalData.h"
#include "frame/data/TimeUtility.h"

namespace Ovra {
namespace {

using Connection::CardStatus;

// The key is the name plus the idol's id: "idol_height" and 12 give "idol_height_12". The result
// is -1 if the card has no idol or the data has no entry.
int ProfileOf(const CardParam& card, std::string_view name) {
    return card.IdolMstID == -1 ? -1 : LocalData::Instance()->GetInt(Format("{0}_{1}", name, card.IdolMstID), -1);
}
// A range with a limit rejects idols whose value is unknown. For example, {1500, -1} accepts 1500
// and 1620 but neither 1499 nor an unknown value, while Everything accepts them all.
bool Fits(const CardParam& card, std::string_view name, CardIconParamList::Range range) {
    if (range == CardIconParamList::Everything) return true;
    const int value = ProfileOf(card, name);
    return value != -1 && (range[0] == -1 || value >= range[0]) && (range[1] == -1 || value <= range[1]);
}
bool Fits(const CardParam& card, std::string_view name, int wanted) { return wanted == -1 || ProfileOf(card, name) == wanted; }

// The values by which cards are compared, the most important first. Unused values are 0.
using Keys = std::array<double, 6>;

// Arrays compare element by element, so a later key counts only if all earlier ones are equal.
// When sorting by Vocal, two cards with 5000 are ordered by rarity, then by level, then by
// creation date.
Keys KeysOf(const CardParam& param, const CardStatus& card, SortType type) {
    const double rarity = double(card.rarity), level = card.level;
    const auto by = [&](double value) { return Keys{value, rarity, level}; };
    Keys keys{};
    switch (type) {
        case SortType::TotalAppeal: keys = by(CardUtility::GetTotalAppeal(card)); break;
        case SortType::Vocal: keys = by(card.vocal); break;
        case SortType::Dance: keys = by(card.dance); break;
        case SortType::Visual: keys = by(card.visual); break;
        case SortType::Life: keys = by(card.life); break;
        case SortType::AwakeningPt: keys = by(card.awakening_gauge); break;
        case SortType::SkillLv: keys = by(card.skill_level); break;
        case SortType::MasterRank: keys = by(card.master_rank); break;
        case SortType::Rarity: keys = {rarity, level}; break;
        case SortType::Lv: keys = {level, rarity}; break;
        // Get leaves the first three keys at 0, so the creation date decides. Default leaves out
        // the date as well, so DefaultSortID decides.
        default: break;
    }
    if (type != SortType::Default) keys[3] = TimeUtility::GetTimeStamp(card.create_date);
    keys[4] = param.DefaultSortID;
    keys[5] = param.Awakening;
    return keys;
}

}  // namespace

// Replacing the whole object also resets fields that are added later. The list is moved out and
// back, not copied.
void CardIconParamList::Reset() {
    CardIconParamList fresh;
    fresh.CardParamList = std::move(CardParamList);
    *this = std::move(fresh);
}

std::vector<CardParam> CardIconParamList::GetParamList() const {
    // The keys and pointers refer to the entries of GetStatusList, which must stay in place until
    // the sort keys are made.
    std::unordered_map<std::string_view, const CardStatus*> owned;
    if (SortType != SortType::None)
        for (const CardStatus& card : CardUtility::GetStatusList()) owned.emplace(card.resource_id, &card);

    struct Entry {
        const CardParam* card;
        Keys keys;
    };
    std::vector<Entry> shown;
    for (const CardParam& card : CardParamList) {
        const auto status = owned.find(card.CardID);
        // From here on, status is valid whenever there is a sort type; the call of KeysOf relies
        // on this.
        if (SortType != SortType::None && status == owned.end()) continue;
        if (FilterIdolID != -1 && card.IdolMstID != FilterIdolID) continue;
        // The two enums are offset by one: a filter with the value 1 accepts the idol type with
        // the value 2.
        if (FilterType != FilterType::None && int(card.IdolType) != int(FilterType) + 1) continue;
        const bool fits = Fits(card, "idol_height", CheckHeightList) && Fits(card, "idol_age", CheckAgeList) &&
                          Fits(card, "idol_birthday_month", CheckBirthDayMonth) && Fits(card, "idol_blood_type_id", CheckBloodType) &&
                          Fits(card, "idol_size_bust", CheckBustSize) && Fits(card, "idol_size_waist", CheckWaistSize) &&
                          Fits(card, "idol_size_hip", CheckHipSize);
        if (fits) shown.push_back({&card, SortType == SortType::None ? Keys{} : KeysOf(card, *status->second, SortType)});
    }
    if (SortType != SortType::None) std::ranges::sort(shown, {}, &Entry::keys);
    // This reverses the tie-breaking keys too: by Rarity, the highest rarity comes first and,
    // within it, the highest level. An unsorted list is reversed as well.
    if (DescFlg) std::ranges::reverse(shown);

    std::vector<CardParam> list;
    list.reserve(shown.size());
    for (const Entry& entry : shown) list.push_back(*entry.card);
    return list;
}

}  // namespace Ovra
