// The jobs that the player can take, and the ticket of one that was begun.
//
// Look-ups read the kept reply of the server: what they answer holds until that is refreshed, so copy what must last.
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
SpriteAssetManager::SharedData GetJobSpriteData(int iJobId);  // fills itself
Routine LoadJobSprite(std::vector<int> iList);

// ---- a job that the player has under way: it outlives the program, which asks about it at the next start ----

void SetJobSetting(const LumethADVScenario& iTicket);
std::shared_ptr<LumethADVScenario> GetJobStartData();  // none when no job was left off
void DeleteJobSetting();

}  // namespace Ovra::Lumeth::JobUtility
