// What scripts can wait for in the game itself:
//
//   wait view Title            that screen runs, and takes touches unless a popup is open
//   wait popups 2              so many are open, and the one in front takes clicks
//   wait rest                  no popup, no change of screens, no touch lock left behind, one screen alive; and as `wait kept`, until the
//                              script first tells the server how to behave
//   wait touchable             the popup in front or the screen takes touches, whichever it is
//   wait scene Lumeth
//   wait kept                  the game still knows what the server says
//
// A script fails when the game waits for a deed of the server, which the player is to be told of, while touches count.
#pragma once

namespace GameConditions {

void Add();

}  // namespace GameConditions
