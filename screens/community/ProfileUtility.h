// Look-ups over the player.
#pragma once
#include "assets/SpriteAssetManager.h"
#include "frame/data/TextManager.h"
#include "net/Connection.h"
#include "net/wire/Account.h"
#include "screens/cards/IdolUtility.h"

namespace Ovra::ProfileUtility {

inline std::shared_ptr<Connection::GetSelfReply> GetSelf() {
    const auto connection = Connection::Connection::Instance();
    return connection ? connection->GetSelfFromCache() : nullptr;
}
inline std::string GetProducerName() {
    const auto self = GetSelf();
    return self ? self->name : "";
}

// Puts the producer's name into the texts of idols, as the idol says it.
inline std::string ReplaceProducerName(std::string iSrcText, std::string_view iResourceID) {
    static constexpr std::string_view place = "{$P$}";
    if (iSrcText.find(place) == iSrcText.npos) return iSrcText;
    std::string name = GetProducerName();
    const std::string key = "ld_idol_p_call_" + std::string(iResourceID);
    const auto texts = TextManager::Instance();
    if (texts && texts->IsRegistTextKey(key)) name = texts->GetText(key, name);
    for (size_t at = 0; (at = iSrcText.find(place, at)) != iSrcText.npos; at += name.size()) iSrcText.replace(at, place.size(), name);
    return iSrcText;
}
inline std::string ReplaceProducerName(std::string iSrcText, int iTargetIdolMstID) {
    return ReplaceProducerName(std::move(iSrcText), IdolUtility::GetResourceId(iTargetIdolMstID));
}

inline std::string GetAchivementNameText(int iAchivementId) {
    const auto texts = TextManager::Instance();
    return texts ? texts->GetText(Format("ld_achievement_name_{0}", iAchivementId)) : "";
}
// Badges of achievements, loaded ahead.
inline Routine LoadAchivementSprite(std::vector<int> iAchivementId) {
    for (const int id : iAchivementId) {
        const std::string name = Format("achievement_{0:D3}", id);
        SpriteAssetManager::Instance()->GetFromCacheOrLoadoad(name, name);
    }
    co_await EndOfFrame();
    co_await While([] { return SpriteAssetManager::Instance()->IsLoading(); });
}

int GetTotalExp(int iLevel);            // with which a producer's level begins; 0 without the game's settings
std::string GetFanText(int64_t iFan);   // in groups of four digits

}  // namespace Ovra::ProfileUtility
