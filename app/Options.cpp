#include "app/Options.h"

#include <cctype>
#include <string_view>

namespace Options {

// This text also defines which options are known. "--View." stands for all names that begin like this.
const char* const Help = R"(./play [--NAME=VALUE ...]     A name alone means yes.

The window; F11 or Alt+Enter fills the screen, and the next start does so, too
  --Width=1280 --Height=720   its size in pixels
  --Samples=4                 for smoother edges, 1 for speed; without, the game's own settings decide
  --OffScreen                 no window, no sound: for scripts

The player
  --Folder=PATH               where all data lie, in place of the desktop's own folders
  --Offline                   as if there were no network
  --ServerRoot=URL            a game server, in place of this machine's own; its account and all else lie apart

This machine's own game server
  --SkipTutorial              new players have been through it
  --Experience=N              and have so much
  --Time=season+17d           its clock's start: standin/Calendar.h
  --Port=N                    any free one without
  --Seed=N                    the same luck each time

For developers
  --View.SCREEN=TEMPLATE      in place of a screen: --View.Initialize=Trials/Tools/Tools lists the trials
  --Song=comets               plays it at once, with --View.Initialize=Trials/Live/Live
  --FirstScene=SCENE          in place of the start; Trials/Stages/Stages takes --Stage, --Light and --Place
  --ReceiveStories            plays what a scenario editor sends: story/engine/ScenarioReceiver.h
  --Script=FILE               plays a script; ./drive sets what belongs to it:
                              --ScriptLine --Pictures --Like --Quick --TestClock --Address --OwnServer

What the program tells of itself and its machine
  --AppVersion --EngineVersion --DeviceModel --DeviceId --SystemText --PlatformName --PackageId --Country

Shared with the content and the services; app/settings.txt has what is set
  --ContentFolder --ContentRoot --ChartServer --TablePassword --TableSalt --WireKey --WireMask
  --WebPages --TermsPage --PolicyPage --SupportSite --AccountServicePage
  --AttributionApp --AttributionTutorial --AttributionPayment --Achievement1 and so on
)";

std::string FindUnknown(std::span<const char* const> arguments) {
    const std::string_view help = Help;
    for (const std::string_view argument : arguments) {
        // "--View.Home=..." and "--Achievement12" are known by their beginnings.
        const std::string_view name = argument.substr(0, argument.find_first_of("=.0123456789"));
        size_t place = name.size() > 2 && name.starts_with("--") ? help.find(name) : help.npos;
        while (place != help.npos && std::isalpha(uint8_t(help[place + name.size()]))) place = help.find(name, place + 1);
        if (place == help.npos) return std::string(argument);
    }
    return "";
}

}  // namespace Options
