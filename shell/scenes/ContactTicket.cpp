/*
 * Fills a new ticket from the contact in GameData and hands it to CommuSettings together with the
 * place it was opened from.
 */
#include "shell/scenes/ContactTicket.h"

#include "catalog/ProfileUtility.h"
#include "session/CommuSettings.h"
#include "session/GameData.h"

namespace Ovra {

void SetContactTicket(CommuScenarioType type, CommuType from, bool isVoice) {
    // The ticket of the story before, or null. Only its maimStoryId is carried over; without it
    // the id is 0.
    const auto before = CommuSettings::lumethAdvScenario;
    const auto ticket = std::make_shared<LumethADVScenario>();
    ticket->scenarioFileName = GameData::Instance()->contactInfo.advScenarioName;
    ticket->ScenarioType = type;
    ticket->ProducerNameWithoutP = ProfileUtility::GetProducerName();
    ticket->maimStoryId = before ? before->maimStoryId : 0;
    ticket->wantsVoices = isVoice;
    CommuSettings::SetStory(ticket, from);
}

}  // namespace Ovra
