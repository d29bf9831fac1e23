// The jobs that the player can take, and the stored data of the job that the player has begun.
//
// Returned spans are valid until the next refresh of the cached server reply: copy what you need longer.
#pragma once
#include <memory>
#include <span>
#include <vector>

#include "assets/SpriteAssetManager.h"
#include "session/LumethADVScenario.h"
#include "wire/Common.h"

namespace Ovra::Lumeth::JobUtility {

using Connection::JobStatus;

int FirstLevel();  // the player's level from which on she can do jobs
bool IsOpen();     // whether she has reached it
constexpr bool IsNewSpecial() { return false; }
std::span<const JobStatus> GetNormalStatusList();
std::span<const JobStatus> GetSpecialStatusList();

// ---- pictures ----

void AttachJobSprite(int iJobId, Image* iTarget);
SpriteAssetManager::SharedData GetJobSpriteData(int iJobId);  // the result's sprite is set once it has loaded
Routine LoadJobSprite(std::vector<int> iList);

// ---- the job that the player has begun: it is stored, and after a restart the game asks whether to resume it ----

void SetJobSetting(const LumethADVScenario& iTicket);
std::shared_ptr<LumethADVScenario> GetJobStartData();  // null if none is stored or the stored data is damaged
void DeleteJobSetting();

}  // namespace Ovra::Lumeth::JobUtility
