/*
 * Reads the player's data from the cached server replies, changes her profile on the server, works
 * out levels from experience, and builds the texts and badge pictures that go with them. The
 * getters fall back to empty or zero values while no reply is cached. ExpAt finds a level by
 * climbing the curve that GetTotalExp computes from the game's settings. ChangeSelfProfile doesn't
 * use the cached player data: it fetches the profile, lets the caller edit a copy and sends that
 * back whole.
 */
#include "catalog/ProfileUtility.h"

#include <cmath>

#include "catalog/IdolUtility.h"
#include "frame/data/TextManager.h"
#include "net/ConnectionManager.h"
#include "net/Kept.h"
#include "wire/Account.h"
#include "wire/Social.h"

namespace Ovra::ProfileUtility {
namespace {

std::string BadgeName(int id) { return Format("achievement_{0:D3}", id); }  // the badge's bundle and its sprite have the same name

}  // namespace

// ---- the player ----

std::shared_ptr<Connection::GetSelfReply> GetSelf() { return Connection::Kept(&Connection::Cache::getSelfReply); }

std::string GetProducerName() {
    const auto self = GetSelf();
    return self ? self->name : "";
}

int GetMonny() {
    const auto self = GetSelf();
    return self ? self->money : 0;
}

std::string ReplaceProducerName(std::string iSrcText, std::string_view iResourceID) {
    static constexpr std::string_view place = "{$P$}";
    // Texts without the placeholder are returned before any name is looked up.
    if (iSrcText.find(place) == iSrcText.npos) return iSrcText;
    std::string name = GetProducerName();
    const std::string key = "ld_idol_p_call_" + std::string(iResourceID);
    const auto texts = TextManager::Instance();
    // The idol's own way to address the player, if registered, gets the player's name as an
    // argument. Otherwise the plain name is used.
    if (texts->IsRegistTextKey(key)) name = texts->GetText(key, name);
    // The search goes on behind the inserted name, so a name that itself contains the placeholder
    // can't cause an endless loop. In "Hi {$P$}!" with the name "ABC", the match is at 3 and the
    // search continues at 6.
    for (size_t at = 0; (at = iSrcText.find(place, at)) != iSrcText.npos; at += name.size()) iSrcText.replace(at, place.size(), name);
    return iSrcText;
}

std::string ReplaceProducerName(std::string iSrcText, int iTargetIdolMstID) {
    return ReplaceProducerName(std::move(iSrcText), IdolUtility::GetResourceId(iTargetIdolMstID));
}

RoutineOf<bool> ChangeSelfProfile(std::function<void(Connection::SetSelfProfileArgs&)> iChange) {
    const auto manager = ConnectionManager::Instance();
    const auto now = co_await manager->Request(&Connection::ServerCalls::GetSelfProfile);
    // If the fetch fails, iChange isn't called and nothing is sent.
    if (!now) co_return false;
    // The profile is sent as a whole, so each field starts with its present value. A field left
    // out here would go to the server with its default.
    Connection::SetSelfProfileArgs profile{.name = now->name,
                                           .birthday = now->birthday,
                                           .is_birthday_public = now->is_birthday_public,
                                           .comment = now->comment,
                                           .favorite_card_id = now->favorite_card_id,
                                           .favorite_card_before_awake = now->favorite_card_before_awake,
                                           .mst_achievement_id = now->mst_achievement_id};
    for (const auto& helper : now->helper_card_list) profile.helper_card_id_list.push_back({helper.idol_type, helper.card.card_id});
    iChange(profile);
    // The lambda may hold `profile` by reference, because this routine waits for the request and
    // keeps the variable alive meanwhile.
    co_return bool(co_await manager->Request([&](auto& connection) { return connection.SetSelfProfile(profile); }));
}

// ---- level and experience ----

Exp GetExp(const Connection::GetSelfReply& self) { return {self.level, self.exp, self.next_exp, self.level == self.max_level}; }

// Climbs from `level` while `total` reaches the start of the next one. If the levels 2, 3 and 4
// begin at 90, 280 and 570, a total of 300 from level 1 stops at level 3 with 20 of 290. The
// search never goes down, so `level` must not lie above the result, or exp turns negative.
Exp ExpAt(int total, int level) {
    const auto self = GetSelf();
    // Without the player's data no level counts as the highest. The loop still ends without
    // settings, since GetTotalExp is then 0 for every level and its test for growth fails.
    const auto isHighest = [&] { return self && level >= self->max_level; };
    while (!isHighest() && GetTotalExp(level + 1) > GetTotalExp(level) && total >= GetTotalExp(level + 1)) ++level;
    return {level, total - GetTotalExp(level), GetTotalExp(level + 1) - GetTotalExp(level), isHighest()};
}

int GetTotalExp(int iLv) {
    const auto settings = Connection::Kept(&Connection::Cache::getSettingReply);
    if (!settings) return 0;
    const auto& game = settings->game_setting;
    // Level 1 gives 0. With base 100 and diff 10, level 3 gives (300 - 20) * 2 / 2 = 280. Halving
    // loses nothing for whole settings, since one of the two factors is even at every level.
    return (iLv * game.user_lv_base - 2 * game.user_lv_diff) * (iLv - 1) / 2;
}

// ---- texts ----

std::string GetProducerRank(int id) { return TextOf(Format("ld_producer_rank_desc_{0}", id)); }

// Passes the number in groups of four digits, followed by the whole number: 123456789 gives 1,
// "2345", "6789" and 123456789. Groups after the first keep their zeros: 10005 gives 1 and "0005".
// Below 10000 there is just the number.
std::string GetFanText(int64_t iFan) {
    constexpr int64_t Myriad = 10'000;
    const auto four = [](int64_t number) { return Format("{0:D4}", number % Myriad); };
    if (iFan < Myriad) return TextOf("common_fan_001", iFan);
    if (iFan < Myriad * Myriad) return TextOf("common_fan_011", iFan / Myriad, four(iFan), iFan);
    return TextOf("common_fan_111", iFan / Myriad / Myriad, four(iFan / Myriad), four(iFan), iFan);
}

std::string ToRecognitionString(double iRecognition, int iDecimalPoint) {
    // The number of decimals becomes part of the format, such as "{0:F1}" for 1. The limit works
    // at the top only, so negative values pass unchanged.
    const std::string number = Format("{0:F" + std::to_string(iDecimalPoint) + "}", std::min(100.0, iRecognition));
    return TextOf("common_unit_014", number);
}

double ToRecognitionRoundDown(double dValue, int iDecimalPoint) {
    const double scale = std::pow(10, iDecimalPoint);
    // 99.96 with one decimal becomes 999.6, then 999, then 99.9. A share just short of 100
    // therefore isn't turned into 100.
    return std::trunc(dValue * scale) / scale;
}

// ---- achievements ----

std::string GetAchivementNameText(int iAchievementId) { return TextOf(Format("ld_achievement_name_{0}", iAchievementId)); }

void AttachAchivementSprite(int iAchievementId, Image* iTarget) {
    const std::string name = BadgeName(iAchievementId);
    SpriteAssetManager::Instance()->AttachSprite(name, name, iTarget);
}

SpriteAssetManager::SharedData GetAchivementSpriteData(int iAchievementId) {
    const std::string name = BadgeName(iAchievementId);
    return SpriteAssetManager::Instance()->GetFromCacheOrLoad(name, name);
}

Routine LoadAchivementSprite(std::vector<int> iAchievementId) {
    std::vector<SpriteAssetManager::SharedData> badges;
    // Requests every badge before the single wait below.
    std::ranges::transform(iAchievementId, std::back_inserter(badges), GetAchivementSpriteData);
    co_await SpriteAssetManager::WaitFor(std::move(badges));
}

}  // namespace Ovra::ProfileUtility
