#include <fcntl.h>
#include <sys/file.h>
#include <sys/prctl.h>

#include <algorithm>
#include <csignal>
#include <cstdio>

#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "standin/Server.h"
#include "wire/BodyCipher.h"

// The game's own options are ignored, since ./play passes all options to both programs.
static constexpr const char* Help = R"(standin [--NAME=VALUE ...]     Serves one user of this machine until it is ended. Prints its address.

  --Folder=PATH       folder for the players' states, instead of the game's usual one
  --Address=FILE      also writes the address to this file
  --Port=N            by default any free port
  --Time=season+17d   its clock starts at this time; standin/Calendar.h describes the format
  --SkipTutorial      new players have finished the tutorial
  --Experience=N      experience of new players
  --Seed=N            makes the random draws the same in each run
  --TakeOrders        accepts test commands; standin/Server.h lists them
)";

// A second server on the same folder would overwrite newer states with old ones. The lock ends with the program.
static bool IsAlone(const std::string& folder) {
    Files::CreateFolder(folder);
    const int file = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    return file < 0 || flock(file, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

int main(int count, char** arguments) {
    if (std::any_of(arguments + 1, arguments + count, [](std::string_view argument) { return argument == "--help"; })) {
        std::fputs(Help, stdout);
        return 0;
    }
    prctl(PR_SET_PDEATHSIG, SIGTERM);  // ends the server with its parent: a server left behind would keep the next one from starting
    std::signal(SIGPIPE, SIG_IGN);     // the reader of its output may end first
    sigset_t ends;
    sigemptyset(&ends);
    for (const int signal : {SIGINT, SIGTERM, SIGHUP}) sigaddset(&ends, signal);
    pthread_sigmask(SIG_BLOCK, &ends, nullptr);  // before any thread begins

    Settings::Read(count, arguments);
    const std::string& content = Files::BuiltInFolder();
    const std::string state = Files::Join(Files::PersistentFolder(), "players");
    if (!IsAlone(state)) {
        std::fprintf(stderr, "The game is already running with this data folder.\n");
        return 1;
    }
    try {
        Ovra::Connection::BodyCipher::EncryptStringToBytes("");  // fails without a key
        StandIn::Server server({.texts = Files::Join(content, "server"),
                                .bundles = Files::Join(content, "bundles"),
                                .state = state,
                                .port = Settings::Int("Port"),
                                .hasTutorial = !Settings::Flag("SkipTutorial"),
                                .pictures = Files::Join(content, "pictures"),
                                .seed = Settings::Int("Seed"),
                                .experience = Settings::Int("Experience"),
                                .takesOrders = Settings::Flag("TakeOrders")});
        if (const std::string time = Settings::Text("Time"); !time.empty() && !server.Order("time " + time))
            throw std::runtime_error("--Time: there is no such time: " + time);
        std::printf("%s\n", server.Address().c_str());
        std::fflush(stdout);
        const std::string address = Settings::Text("Address");
        if (!address.empty() && !Files::Replace(address, server.Address()))
            throw std::runtime_error(address + " can't be written. Is the disk full?");
        int signal;
        sigwait(&ends, &signal);
    } catch (const std::exception& error) {
        Log::Error(error.what());
        return 1;
    }
}
