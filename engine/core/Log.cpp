#include "engine/core/Log.h"

#include <atomic>
#include <cstdio>
#include <ctime>
#include <mutex>
#include <set>
#include <string>

namespace {
constexpr int Nothing = -1;
std::atomic<int> silenced{Nothing};  // the highest level that isn't written

void Write(Log::Level level, std::string_view text) {
    if (int(level) <= silenced.load(std::memory_order_relaxed)) return;
    static constexpr std::string_view marks[] = {"info: ", "warning: ", "error: "};
    const std::time_t now = std::time(nullptr);
    std::tm local;
    char time[sizeof("12:34:56 ")];
    std::string line(time, std::strftime(time, sizeof(time), "%T ", localtime_r(&now, &local)));
    line.append(marks[static_cast<int>(level)]).append(text).push_back('\n');
    std::fwrite(line.data(), 1, line.size(), stderr);  // one call per line, so that lines of different threads don't mix
}
}  // namespace

namespace Log {

void Info(std::string_view text) { Write(Level::Info, text); }
void Warning(std::string_view text) { Write(Level::Warning, text); }
void Error(std::string_view text) { Write(Level::Error, text); }

void Once(Level level, std::string_view text) {
    // Never freed: destructors of static objects may still log.
    static auto& mutex = *new std::mutex;
    static auto& written = *new std::set<std::string, std::less<>>;
    {
        std::lock_guard lock(mutex);
        if (!written.emplace(text).second) return;
    }
    Write(level, text);
}

void SetSilent(bool silent, Level gravest) { silenced = silent ? int(gravest) : Nothing; }

}  // namespace Log
