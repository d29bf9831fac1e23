// The player's data, and how ranks, fans and achievements are shown. The game calls its players producers.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "assets/SpriteAssetManager.h"
#include "net/Connection.h"
#include "wire/Names.h"

class Image;

namespace Ovra::ProfileUtility {

// ---- the player, from the cached server reply: null, empty or 0 before the login ----

std::shared_ptr<Connection::GetSelfReply> GetSelf();
std::string GetProducerName();
int GetMonny();

// Replaces "{$P$}" by the name that this idol uses for the player. The idol is given by resource id or by master id.
std::string ReplaceProducerName(std::string iSrcText, std::string_view iResourceID);
std::string ReplaceProducerName(std::string iSrcText, int iTargetIdolMstID);

// Fetches the profile, applies the change and sends it. Returns whether the change is saved.
RoutineOf<bool> ChangeSelfProfile(std::function<void(Connection::SetSelfProfileArgs&)> iChange);

// ---- level and experience ----

// A producer's experience within her level. At the highest level bars are full, and no numbers are shown.
struct Exp {
    int level = 1, exp = 0, need = 0;
    bool isHighest = false;

    float Share() const { return isHighest ? 1 : need > 0 ? float(exp) / float(need) : 0; }
};
Exp GetExp(const Connection::GetSelfReply& self);
Exp ExpAt(int total, int level);  // `level`: where the search begins; may be lower than the level that `total` reaches
int GetTotalExp(int iLv);         // the exp at which a producer's level begins; 0 without the game's settings

// ---- texts ----

std::string GetProducerRank(int id);
std::string GetFanText(int64_t iFan);                                     // the texts common_fan_* decide whether the digits are grouped by four
std::string ToRecognitionString(double iRecognition, int iDecimalPoint);  // a percentage, 100 at most
double ToRecognitionRoundDown(double dValue, int iDecimalPoint);          // rounds toward zero

// ---- achievements ----

std::string GetAchivementNameText(int iAchievementId);
void AttachAchivementSprite(int iAchievementId, Image* iTarget);
SpriteAssetManager::SharedData GetAchivementSpriteData(int iAchievementId);  // the result's sprite is set once it has loaded
Routine LoadAchivementSprite(std::vector<int> iAchievementId);

}  // namespace Ovra::ProfileUtility
