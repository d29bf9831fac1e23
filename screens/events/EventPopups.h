// The popups and the music that all event screens share.
#pragma once
#include <functional>

#include "catalog/EventCommon.h"
#include "engine/core/Routine.h"

class SceneObject;

namespace Ovra {
class ViewBase;
}

namespace Ovra::Lumeth::EventCommon {

void PlayBGM(std::string_view cueName);  // of the events' music, unless it plays already

// ---- popups that all top screens show ----

bool AreRulesNew(int eventId, bool isInBoostDuration);  // the player hasn't seen them yet
Routine ShowRulePopup(EventStatus eventStatus, bool isAskedFor);
// Calls iOnShown once the slides are visible. Unless isAskedFor, they are downloaded in the background first.
Routine OnetimePopup(std::string assetbundleName, std::string textPrefix, std::function<void()> iOnShown, int iStartIndex, int iEndIndex,
                     bool isAskedFor = false);
void NoteRulesRead(int eventId, bool isInBoostDuration);

// Fetches the presents of the day, which this call also grants. An event's screen awaits it while opening, and shows them once.
Routine FetchPresents(EventStatus eventStatus);
Routine ShowPresents();
Routine ShowLoginBonusPopup(std::vector<LoginBonusItemStatus> itemList, int eventId);

void ShowMissionPopup(ViewBase& viewBase, SceneObject* goMissionNewBadge);
void ShowEventEndPopup(ViewBase& viewBase);  // leads back to the title

}  // namespace Ovra::Lumeth::EventCommon
