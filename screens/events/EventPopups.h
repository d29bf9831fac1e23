// The popups that all event screens show, and their music.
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

bool AreRulesNew(int eventId, bool isInBoostDuration);  // they were never told
Routine ShowRulePopup(EventStatus eventStatus, bool isAskedFor);
// Tells as soon as its slides can be seen. Nobody waits for those that weren't asked for.
Routine OnetimePopup(std::string assetbundleName, std::string textPrefix, std::function<void()> iOnShown, int iStartIndex, int iEndIndex,
                     bool isAskedFor = false);
void NoteRulesRead(int eventId, bool isInBoostDuration);

// The server gives the presents of the day with this call. A screen that is being opened waits for them, and tells them once.
Routine FetchPresents(EventStatus eventStatus);
Routine TellPresents();
Routine ShowLoginBonusPopup(std::vector<LoginBonusItemStatus> itemList, int eventId);

void ShowMissionPopup(ViewBase& viewBase, SceneObject* goMissionNewBadge);
void ShowEventEndPopup(ViewBase& viewBase);  // and back to the title

}  // namespace Ovra::Lumeth::EventCommon
