/*
 * Looks up idols in the kept idol list by master id and builds text keys from ids to fetch names.
 * The look-ups return views into the reply instead of copies, and a missing reply acts as an empty
 * list. The name functions need only an id, so they also work for idols that the player lacks.
 */
#include "catalog/IdolUtility.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "frame/data/TextManager.h"
#include "net/Kept.h"
#include "wire/Cards.h"

namespace Ovra::IdolUtility {

using Connection::IdolStatus;

std::span<const IdolStatus> GetStatusList() {
    // This pointer is released on return; afterwards only the cache keeps the list behind the span
    // alive.
    const auto reply = Connection::Kept(&Connection::Cache::getIdolListReply);
    return reply ? std::span<const IdolStatus>(reply->idol_list) : std::span<const IdolStatus>();
}

const IdolStatus* GetStatus(int iMstId) {
    const auto idols = GetStatusList();
    const auto found = std::ranges::find(idols, iMstId, &IdolStatus::mst_idol_id);
    return found == idols.end() ? nullptr : &*found;
}

std::string GetResourceId(int iMstId) {
    const IdolStatus* idol = GetStatus(iMstId);
    return idol ? idol->resource_id : "";
}

std::string GetText_(std::string_view iKey, std::span<const FormatValue> iParam) { return iParam.empty() ? TextOf(iKey) : TextOf(iKey, iParam); }

std::string GetFullName(int iId) { return GetText_(Format("ld_idol_fullname_{0}", iId)); }
// Only the first three characters count: "012abc" gives id 12. If they aren't a number, the key is
// built with id 0.
std::string GetFullName(std::string_view idle6id) { return GetFullName(Numbers::ParseInt(idle6id.substr(0, 3)).value_or(0)); }
std::string GetFullNameHiragana(int iId) { return GetText_(Format("ld_idol_fullname_phonetic_{0}", iId)); }

std::string GetIdolRarityString(Connection::Rarity typeid_) {
    using Connection::Rarity;
    // The keys run against the rarity, from 010 for N down to 007 for SSR. Other values give an
    // empty text.
    switch (typeid_) {
        case Rarity::N: return GetText_("present_sort_010");
        case Rarity::R: return GetText_("present_sort_009");
        case Rarity::SR: return GetText_("present_sort_008");
        case Rarity::SSR: return GetText_("present_sort_007");
        default: return "";
    }
}

}  // namespace Ovra::IdolUtility
