// Look-ups for the player, and the texts and badges of any producer.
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

// Replaces "{$P$}" by the producer's name, as this idol says it. The idol is given by code or by master id.
std::string ReplaceProducerName(std::string iSrcText, std::string_view iResourceID);
std::string ReplaceProducerName(std::string iSrcText, int iTargetIdolMstID);

// Fetches the profile, applies the change and sends it. Returns whether the change is saved.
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
SpriteAssetManager::SharedData GetAchivementSpriteData(int iAchievementId);  // has its sprite once that is loaded
Routine LoadAchivementSprite(std::vector<int> iAchievementId);

}  // namespace Ovra::ProfileUtility
