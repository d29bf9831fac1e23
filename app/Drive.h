// Plays a script on the running program: what the player does, and what must come of it. One command a line. When a command isn't done in
// time (20 seconds), or an error is raised, the program ends with exit code 1, after printing the line and saving a picture.
//
//   tap 640 360                a place on the logical screen, 1280 x 720; y counts up from below, in pictures it counts down
//   tap "Window/Close"         an object by its name or path, on the screen or in the 3D world
//   tap text "Start"           the object that shows this text. Use it for the buttons of popups: their names are only Button1 (the left
//                              one, mostly "Cancel"), Button2 ...
//                              Before it taps an object, the script waits until the object can be touched and has stayed in place for a
//                              few frames. Taps on places, and with `maybe` or `until`, don't wait
//   tap 640 360 until view JobResult    repeats the tap until the condition is true; the conditions are those of `wait`
//   reveal WHAT                scrolls until it can be seen; WHAT is an object or text, as for `tap`
//   hold WHAT 60               touches it for 60 frames
//   drag WHAT 640 200 10       drags from there to a place, in 10 frames
//   key Escape                 type some text             any other command of InputScript.h
//   window 1024 768            resizes the window
//   monkey 7 500               500 random taps, drags and keys, by the random seed 7; prints each
//   wait object PATH           wait gone PATH             wait text "Welcome"      wait gone text "Welcome"
//   wait text "6" in PATH      the text must be shown by that object or one below it
//   wait frames 30             wait seconds 2             wait view Title, and more: see GameConditions.h
//   within 60 wait ...         allows 60 seconds instead of 20
//   maybe tap text "Next"      is skipped if it isn't possible within a second
//   picture title              saves title.png in the folder of pictures; with --Like=FOLDER it must look like the one there
//   crash                      ends the program as a power cut does, and starts it again
//   touches                    fails if something covers a part of a visible button
//   read PATH                  prints the texts of that object and those below it
//   fail ...                   makes the stand-in server's next answers fail; see standin/Faults.h
//   time now+1d                moves the server's clock; "time season+14d" to the next such moment: see standin/Calendar.h
//   data now                   the server has new master data from then on
//   give 71 9                  gives each player 9 of item 71; the game sees them when it next asks the server
//   luck 3                     seeds the server's random draws
//   include parts/newplayer    plays that script in place; the path is relative to this script's folder, or begins with /
//   # a remark
#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace Drive {

void Begin(const std::string& file);

bool HasOrdered();  // whether the script has sent the server commands, such as `fail`

// Adds a condition of the game: `wait WORD what` waits until the test is true.
void AddCondition(std::string word, std::function<bool(std::string_view what)> test);

// Makes the script fail, for a fault that no line looks for. Each raised error does so, too.
void Complain(const std::string& why);

// While the test is true, keys wait, and so do those taps on objects that otherwise don't.
void PutOffTaps(std::function<bool()> test);

}  // namespace Drive
