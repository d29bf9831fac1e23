/*
 * Checks the names of the program's arguments, not their values. FindUnknown searches the text
 * that --help prints, so a new option is refused until it has an entry there. FindTrial compares
 * with three fixed beginnings instead. Both stop at the first argument that matters and return a
 * copy of it with its value, which main prints in its message.
 */
#include "app/Options.h"

#include <cctype>
#include <string_view>

namespace Options {

// This text also defines which options are known. "--View." stands for all names that begin like this.
const char* const Help = R"(./play [--NAME=VALUE ...]     An option without a value is switched on.

Window; F11 or Alt+Enter fills the screen, and the game remembers it
  --Width=1280 --Height=720   its size in pixels
  --Samples=4                 antialiasing, 1 for none; by default the game's settings decide
  --OffScreen                 no window and no sound, for scripts

Player
  --Folder=PATH               folder for all data, instead of the desktop's usual ones
  --Offline                   simulates a missing network
  --ServerRoot=URL            a game server to use instead of the local one; its account and data are kept apart

Local game server
  --SkipTutorial              new players have finished the tutorial
  --Experience=N              experience of new players
  --Time=season+17d           its clock starts at this time; standin/Calendar.h describes the format
  --Port=N                    its port; by default any free one
  --Seed=N                    makes its random draws the same in each run

For developers, only with a game server on this machine
  --View.SCREEN=TEMPLATE      replaces a screen; --View.Initialize=Trials/Tools/Tools opens the list of trials
  --Song=comets               starts this song at once, with --View.Initialize=Trials/Live/Live
  --FirstScene=SCENE          the scene to start with; Trials/Stages/Stages takes --Stage, --Light and --Place
  --Script=FILE               plays a script; use ./drive, which also sets these:
                              --ScriptLine --Pictures --Like --Quick --TestClock --Address --OwnServer

For authors of stories
  --ReceiveStories            plays stories sent by a scenario editor; see story/engine/ScenarioReceiver.h

What the program reports about itself and its machine
  --AppVersion --EngineVersion --DeviceModel --DeviceId --SystemText --PlatformName --PackageId --Country

Settings of the content and the services; app/settings.txt has their values
  --ContentFolder --ContentRoot --ChartServer --TablePassword --TableSalt --WireKey --WireMask
  --WebPages --TermsPage --PolicyPage --SupportSite --AccountServicePage
  --AttributionApp --AttributionTutorial --AttributionPayment --Achievement1 and so on
)";

// Compares beginnings only, so --ScriptLine counts like --Script, and --FirstScene counts whatever
// scene it names. An argument in the middle of the list is found as well as the first.
std::string FindTrial(std::span<const char* const> arguments) {
    for (const std::string_view argument : arguments)
        for (const std::string_view name : {"--View.", "--FirstScene", "--Script"})
            if (argument.starts_with(name)) return std::string(argument);
    return "";
}

// An argument without any of the characters in the search below is kept whole, since substr
// accepts npos as a length. --help isn't in the text; main answers it before it calls this.
std::string FindUnknown(std::span<const char* const> arguments) {
    const std::string_view help = Help;
    for (const std::string_view argument : arguments) {
        // "--View.Home=..." and "--Achievement12" are known by their beginnings.
        const std::string_view name = argument.substr(0, argument.find_first_of("=.0123456789"));
        // A name must be followed by something other than a letter: "--S" is first found in
        // "--Samples", then in later options, and is refused in the end. The index stays inside
        // the text, because the last option there is followed by a digit, and names are cut before
        // digits.
        size_t place = name.size() > 2 && name.starts_with("--") ? help.find(name) : help.npos;
        while (place != help.npos && std::isalpha(uint8_t(help[place + name.size()]))) place = help.find(name, place + 1);
        if (place == help.npos) return std::string(argument);
    }
    return "";
}

}  // namespace Options
