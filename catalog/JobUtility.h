// The jobs that the player can take, and the stored ticket of the one that has begun.
//
// Look-ups return data of the cached server reply, which is valid until the next refresh: copy what must last.
#pragma once
#include <memory>
#include <span>
#include <vector>

#include "assets/SpriteAssetManager.h"
#include "session/LumethADVScenario.h"
#include "wire/Common.h"

namespace Ovra::Lumeth::JobUtility {

using Connection::JobStatus;

bool IsOpen();                           // by the producer's level
constexpr bool IsNewSpecial() { return false; }
std::span<const JobStatus> GetNormalStatusList();
std::span<const JobStatus> GetSpecialStatusList();

// ---- pictures ----

void AttachJobSprite(int iJobId, Image* iTarget);
SpriteAssetManager::SharedData GetJobSpriteData(int iJobId);  // has its sprite once that is loaded
Routine LoadJobSprite(std::vector<int> iList);

// ---- the job that the player has begun: it is stored, and after a restart the game asks whether to resume it ----

void SetJobSetting(const LumethADVScenario& iTicket);
std::shared_ptr<LumethADVScenario> GetJobStartData();  // null when no job is unfinished
void DeleteJobSetting();

}  // namespace Ovra::Lumeth::JobUtility
