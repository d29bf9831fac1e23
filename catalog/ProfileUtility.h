// Look-ups over the player, and the texts and badges that tell of any producer.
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

// ---- the player; from the server's kept reply, none or empty before the login ----

std::shared_ptr<Connection::GetSelfReply> GetSelf();
std::string GetProducerName();
int GetMonny();

// Puts the producer's name in place of "{$P$}", in the way the idol says it: by her code, or by her master id.
std::string ReplaceProducerName(std::string iSrcText, std::string_view iResourceID);
std::string ReplaceProducerName(std::string iSrcText, int iTargetIdolMstID);

// Changes the profile as the server has it now; without that nothing is sent. It answers whether the change is saved.
RoutineOf<bool> ChangeSelfProfile(std::function<void(Connection::SetSelfProfileArgs&)> iChange);

// ---- texts ----

std::string GetProducerRank(int id);
std::string GetFanText(int64_t iFan);   // in groups of four digits
int GetTotalExp(int iLv);               // with which a producer's level begins; 0 without the game's settings
std::string ToRecognitionString(double iRecognition, int iDecimalPoint);  // of percent, 100 at most
double ToRecognitionRoundDown(double dValue, int iDecimalPoint);          // toward zero

// ---- achievements ----

std::string GetAchivementNameText(int iAchievementId);
void AttachAchivementSprite(int iAchievementId, Image* iTarget);
SpriteAssetManager::SharedData GetAchivementSpriteData(int iAchievementId);  // fills itself
Routine LoadAchivementSprite(std::vector<int> iAchievementId);

}  // namespace Ovra::ProfileUtility
