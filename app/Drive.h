// Plays a script on the running program: what a player does, and what must come of it. One command a line; a line
// that doesn't come true within its time ends the program with that line, a picture and exit code 1; so does a raised error.
//
//   tap 640 360                a place on the logical screen, 1280 x 720; y counts up from below, in pictures it counts down
//   tap "Window/Close"         an object, by name or path, on the screen or in the world; or `tap text "Start"`, what shows that text.
//                              Buttons of popups are best named by it: Button1 is the left one, mostly "Cancel"
//                              The tap waits until a touch on the same place would have reached it for a third of a second: it all but
//                              rests then, and nothing lies over it. On places, and with `maybe` or `until`, taps go out at once
//   tap 640 360 until view JobResult    again and again; what follows is as in a wait
//   reveal WHAT                scrolls it into sight
//   hold WHAT 60               for so many frames
//   drag WHAT 640 200 10       from there to a place, in so many frames
//   key Escape                 type some text             any other command of InputScript.h
//   window 1024 768            the player gives it that size
//   monkey 7 500               so many taps, drags and keys at random, by that seed; tells each in the output
//   wait object PATH           wait gone PATH             wait text "Welcome"      wait gone text "Welcome"
//   wait text "6" in PATH      what that object shows, or one below it: for what many others show, too
//   wait frames 30             wait seconds 2             wait view Title, and more: see GameConditions.h
//   within 60 wait ...         seconds; 20 without
//   maybe tap text "Next"      what isn't there after a second is passed over
//   picture title              saved as title.png in the folder of pictures; with --Like=FOLDER it must look like the one there
//   crash                      ends the program as a power cut does, and starts it again
//   touches                    all that can be touched answers wherever it is seen
//   read PATH                  the text of that object and those below it, into the output
//   fail ...                   the stand-in server's next answers; see standin/Faults.h
//   time now+1d                moves the server's clock; "time season+14d" to the next such moment: see standin/Calendar.h
//   data now                   the server has new master data from then on
//   give 71 9                  so many of an item for each player; the game sees them when it next asks
//   luck 3                     what the server draws by lot from now on hangs on this number alone
//   include parts/newplayer    plays that script in place; its path begins at this one's folder, or with /
//   # a remark
#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace Drive {

void Begin(const std::string& file);

bool HasOrdered();  // the script has told the server how to behave

// Words that the game gives meaning to: `wait WORD what` comes true when the test does.
void AddCondition(std::string word, std::function<bool(std::string_view what)> test);

// Ends the script: something is wrong that no line asks for. So does each raised error.
void Complain(const std::string& why);

// Keys wait while the test is true, and taps on objects that else go out at once.
void PutOffTaps(std::function<bool()> test);

}  // namespace Drive
