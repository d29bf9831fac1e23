// Popups and music for several event screens.
#pragma once
#include <functional>

#include "catalog/EventCommon.h"
#include "engine/core/Routine.h"

class SceneObject;

namespace Ovra {
class ViewBase;
}

namespace Ovra::Lumeth::EventCommon {

void PlayBGM(std::string_view cueName);  // plays a cue of the events' music, unless it is already playing

// ---- popups of the events' top screens ----

bool AreRulesNew(int eventId, bool isBoosted);  // whether the player hasn't seen the rules (or those of the boost) yet
Routine ShowRulePopup(EventStatus eventStatus, bool isAskedFor);
// Shows the slides from iStartIndex to iEndIndex (-1: the last one) of a bundle, and calls iOnShown when they open. isAskedFor: the player
// has pressed a button for it. Otherwise nothing happens if the download fails or the player begins something else meanwhile.
Routine ShowSlides(std::string assetbundleName, std::string textPrefix, std::function<void()> iOnShown, int iStartIndex, int iEndIndex,
                   bool isAskedFor = false);
void MarkRulesRead(int eventId, bool isBoosted);

// FetchPresents makes the server grant the presents of the day. ShowPresents then shows them once.
Routine FetchPresents(EventStatus eventStatus);
Routine ShowPresents();
Routine ShowLoginBonusPopup(std::vector<LoginBonusItemStatus> itemList, int eventId);

void ShowMissionPopup(ViewBase& viewBase, SceneObject* goMissionNewBadge);
void ShowEventEndPopup(ViewBase& viewBase);  // closing it leads to the title

}  // namespace Ovra::Lumeth::EventCommon
