// Plays a script on the running program: what the player does, and what must happen then. One command a line. When a command isn't done
// in time (20 seconds), or an error is raised, the program ends with exit code 1, after printing the line and saving a picture.
//
//   tap 640 360                a place on the logical screen, 1280 x 720 unless resized; y is 0 at the bottom, in pictures at the top
//   tap "Window/Close"         an object by its name or path, on the screen or in the 3D world
//   tap text "Start"           the object that shows this text. Use it for the buttons of popups: their names are only Button1 (the left
//                              one, mostly "Cancel"), Button2 ...
//                              Before it taps an object, the script waits until the object can be touched and has stayed in place for a
//                              few frames. Taps on places, and with `maybe` or `until`, don't wait for that
//   tap 640 360 until view JobResult    repeats the tap until the condition is true; the conditions are those of `wait`
//   reveal WHAT                scrolls until WHAT can be seen: an object or text, as for `tap`
//   hold WHAT 60               touches it for 60 frames
//   drag WHAT 640 200 10       drags from WHAT to the place 640 200, in 10 frames
//   key Escape                 type some text             any other command of InputScript.h
//   window 1024 768            resizes the window
//   monkey 7 500               500 random taps, drags and keys, by the random seed 7; prints each
//   wait object PATH           wait gone PATH             wait text "Welcome"      wait gone text "Welcome"
//   wait text "6" in PATH      the text must be shown by that object or one below it
//   wait frames 30             wait seconds 2             wait view Title, and more: see GameConditions.h
//   within 60 wait ...         allows 60 seconds instead of 20
//   maybe tap text "Next"      is skipped if it isn't possible within a second
//   picture title              saves title.png in the folder of pictures; with --Like=FOLDER it must look like the one there
//   crash                      restarts the program without any clean-up
//   touches                    fails if something covers a part of a visible button; for exceptions see CoveredButtons
//   read PATH                  prints the texts of that object and all below it
//   fail ...                   makes the stand-in server's next answers fail; see standin/Faults.h
//   time now+1d                sets the server's clock a day ahead; "season+14d" sets it to a season's 15th day; see standin/Calendar.h
//   data now                   the server has new master data from then on
//   give 71 9                  gives each player 9 of item 71; the game sees them when it next asks the server
//   luck 3                     seeds the server's random draws
//   include parts/newplayer    plays that script here; the path is relative to this script's folder, or begins with /
//   # a remark                 also after a command; a name or text with a "#" needs quotation marks
#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace Drive {

void Begin(const std::string& file);

bool HasSentCommands();  // whether the script has sent commands such as `fail` to the server since the program started

// Adds a condition of the game: `wait WORD what` waits until it is true. `what` may be missing, and is empty then.
using Condition = std::function<bool(std::string_view what)>;
void AddCondition(std::string word, Condition condition);

// Makes the script fail, for a fault that no line looks for. Each raised error does so, too.
void Complain(const std::string& why);

// While the test is true, lines with `key` wait, and so do lines with `maybe` or `until` that touch an object. Other touches of objects need
// no test: they wait until nothing covers the object.
void HoldTapsWhile(std::function<bool()> test);

}  // namespace Drive
