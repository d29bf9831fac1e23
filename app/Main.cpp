/*
 * Takes the program from its arguments to its exit code. The arguments are checked first, and a
 * mistake in them ends the run with 2 before the window opens. Then the settings decide how the
 * window opens, whether a script plays and which scene loads first. The game plays inside
 * FrameLoop::Run, and the steps after it close down what was started. An exception on the way is
 * logged and gives 1.
 */
#include <malloc.h>

#include <csignal>
#include <cstdio>
#include <exception>

#include "app/Crash.h"
#include "app/Drive.h"
#include "app/GameConditions.h"
#include "app/Options.h"
#include "engine/audio/SoundSystem.h"
#include "engine/core/Application.h"
#include "engine/core/Clock.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/core/Workers.h"
#include "engine/data/Files.h"
#include "engine/data/Preferences.h"
#include "engine/data/Resources.h"
#include "engine/data/Settings.h"
#include "engine/draw/Afterimage.h"
#include "engine/draw/Texture.h"
#include "engine/draw/Window.h"
#include "engine/link/Address.h"
#include "net/ConnectionUtility.h"

int main(int count, char** arguments) {
    mallopt(M_ARENA_MAX, 2);  // each arena keeps freed memory: with more arenas, the program needs three times the memory after a few lives
    const std::span<const char* const> given(arguments + 1, size_t(count - 1));
    if (std::ranges::find(given, std::string_view("--help")) != given.end()) {
        std::fputs(Options::Help, stdout);
        return 0;
    }
    if (const std::string unknown = Options::FindUnknown(given); !unknown.empty()) {
        std::fprintf(stderr, "unknown option %s; --help lists them\n", unknown.c_str());
        return 2;
    }
    Settings::Read(count, arguments);
    if (!Ovra::ConnectionUtility::ChooseServer()) {
        std::fputs("--ServerRoot needs the address of a server, such as https://game.example/\n", stderr);
        return 2;
    }
    const std::string root = Settings::Text("ServerRoot"), trial = Options::FindTrial(given);
    // An empty root passes, since the game then uses the local server. Settings::Read must have
    // run before this, while FindTrial looks at the raw arguments.
    if (!trial.empty() && !root.empty() && !Address::IsThisMachine(root)) {
        std::fprintf(stderr, "%s works only with a game server on this machine: it could play instead of the player\n", trial.c_str());
        return 2;
    }
    Log::KeepIn(Files::SharedFolder());
    Crash::Watch();
    std::signal(SIGPIPE, SIG_IGN);  // writing to a closed pipe must not end the program
    try {
        if (Settings::Flag("TestClock")) TestClock::Use();
        const std::string script = Settings::Text("Script");
        Window::Open({.title = "Lumeth",
                      .width = Settings::Int("Width", 1280),
                      .height = Settings::Int("Height", 720),
                      .offScreen = Settings::Flag("OffScreen"),
                      .needsDisplay = script.empty()});
        Window::SetIcon(*Resources::Get<Texture>("BuiltIn/Icon"));
        // The conditions are added before the script begins, so that they are there from its first
        // command on.
        if (!script.empty()) {
            GameConditions::Add();
            Drive::Begin(script);
        }
        // By default these signals end the process at once, and SaveNow below would not run. The
        // handlers only call Application::Quit, so the program can leave through its normal end.
        for (int signal : {SIGINT, SIGTERM, SIGHUP}) std::signal(signal, [](int) { Application::Quit(); });
        Scenes::onCleared.Add([] { Afterimage::Keep(0, 0.3f); });  // fades from the last picture, since the next scene may be much brighter or darker
        Scenes::Load(Settings::Text("FirstScene", "Boot"));
        FrameLoop::Run();
        FrameLoop::Shutdown();
        SoundSystem::Reset();
        Workers::Finish();
        Preferences::SaveNow();
        Window::Close();
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return 1;
    }
    return Application::ExitCode();
}
