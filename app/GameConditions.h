// Conditions of the game that scripts can wait for:
//
//   wait view Title            that screen runs, and takes touches unless a popup is open
//   wait popups 2              so many are open, and the one in front takes clicks
//   wait rest                  no popup, no change of screens, no touch lock left behind, one screen alive; and as `wait kept`, until the
//                              script first tells the server how to behave
//   wait touchable             the popup in front or the screen takes touches, whichever it is
//   wait scene Lumeth
//   wait kept                  the game still knows what the server says
//
// A script fails if the game accepts touches while it waits for a call whose result the player must see first.
#pragma once

namespace GameConditions {

void Add();

}  // namespace GameConditions
