#include "app/Crash.h"

#include <dlfcn.h>
#include <execinfo.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <exception>

#include "engine/core/Event.h"
#include "engine/core/Log.h"

// A crash can happen anywhere, even while memory is allocated. So nothing here allocates any, and another program looks up the lines.
namespace {

void Tell(const char* text, size_t size) {
    for (const int file : {STDERR_FILENO, Log::File()}) {
        [[maybe_unused]] const ssize_t written = write(file, text, size);  // if it fails, there is nobody to tell
    }
}

// Runs a program and tells what it prints. False if it prints nothing.
bool TellOutputOf(const char* const* command) {
    int ends[2];
    if (pipe(ends) != 0) return false;
    const pid_t child = _Fork();
    if (child == 0) {
        dup2(ends[1], STDOUT_FILENO);
        close(ends[0]);
        alarm(20);  // ends it if it gets stuck
        execvp(command[0], const_cast<char* const*>(command));
        _exit(1);
    }
    close(ends[1]);
    bool hasTold = false;
    char text[4096];
    for (ssize_t size; (size = read(ends[0], text, sizeof(text))) > 0; hasTold = true) Tell(text, size_t(size));
    close(ends[0]);
    if (child > 0) waitpid(child, nullptr, 0);
    return hasTold;
}

void OnCrash(int signal) {
    char text[500];
    Tell(text, size_t(std::snprintf(text, sizeof(text), "The program has crashed (%s). The last calls, latest first:\n", sigdescr_np(signal))));

    constexpr int most = 60, options = 5;
    static const char* command[options + most + 1] = {
        "llvm-symbolizer-19", "--no-debuginfod", "--output-style=GNU", "--pretty-print", "--relativenames",
    };
    static char places[most][400];
    void* calls[most];
    const int count = backtrace(calls, most);
    int known = 0;
    for (int i = 2; i < count; ++i) {  // the first two are this function and the signal's own
        Dl_info module;
        if (!dladdr(calls[i], &module)) continue;
        // Except for the latest call, these are the places to which calls return. They may already be on the next line.
        const auto address = static_cast<char*>(calls[i]) - static_cast<char*>(module.dli_fbase) - (i > 2);
        std::snprintf(places[known], sizeof(places[known]), "\"%s\" 0x%zx", module.dli_fname, size_t(address));
        command[options + known] = places[known];
        ++known;
    }
    if (!TellOutputOf(command))
        for (int i = 0; i < known; ++i) Tell(text, size_t(std::snprintf(text, sizeof(text), "%s\n", places[i])));
    raise(signal);  // ends the program once this function returns, since the signal has its usual effect again
}

}  // namespace

void Crash::Watch() {
    static char spareStack[1 << 17];  // for crashes by a full stack
    const stack_t stack{.ss_sp = spareStack, .ss_flags = 0, .ss_size = sizeof(spareStack)};
    sigaltstack(&stack, nullptr);
    void* call;
    backtrace(&call, 1);  // the first use allocates memory
    struct sigaction action{};
    action.sa_handler = OnCrash;
    action.sa_flags = SA_ONSTACK | SA_RESETHAND;
    for (const int signal : {SIGSEGV, SIGBUS, SIGILL, SIGFPE, SIGABRT}) sigaction(signal, &action, nullptr);
    std::set_terminate([] {
        if (std::current_exception()) LogFailure("unguarded code", nullptr);
        std::abort();
    });
}
