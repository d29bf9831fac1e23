// Conditions of the game that scripts can wait for:
//
//   wait view Title            the screen Title is open, and no change of screens is running
//   wait popups 2              exactly 2 popups are open, and the one in front has finished opening
//   wait rest                  no popup is open, no change of screens is running, touches aren't locked, and only one screen exists.
//                              Also checks what `wait kept` does, except before the login, in trials, and after commands to the server
//   wait touchable             the popup in front takes touches; if no popup is open, the screen does
//   wait scene Lumeth
//   wait kept                  the game's copy of the server's data is correct; a difference fails the script
//
// A script fails if the game accepts touches while it waits for a call whose result the player must see first.
#pragma once

namespace GameConditions {

void Add();

}  // namespace GameConditions
