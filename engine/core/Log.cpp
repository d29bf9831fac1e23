#include "engine/core/Log.h"

#include <fcntl.h>
#include <unistd.h>

#include <atomic>
#include <cstdio>
#include <ctime>
#include <mutex>
#include <set>
#include <string>

namespace {
constexpr int Nothing = -1;
std::atomic<int> silenced{Nothing};  // the highest level that isn't written

constexpr size_t LargestFile = 180'000;  // leaves room for the calls of a crash
std::mutex fileMutex;
auto& filePath = *new std::string;  // without ".txt"; never freed, as destructors of static objects may still log
size_t fileSize = 0;
std::atomic<int> file{-1};

void BeginFile() {
    const auto name = [](int age) { return filePath + (age ? "." + std::to_string(age) : "") + ".txt"; };
    for (int age = 4; age > 0; --age) std::rename(name(age - 1).c_str(), name(age).c_str());
    if (file >= 0) close(file);
    file = open(name(0).c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_APPEND | O_CLOEXEC, 0600);
    fileSize = 0;
}

void Keep(std::string_view line) {
    std::lock_guard lock(fileMutex);
    if (file < 0) return;
    if (fileSize + line.size() > LargestFile) BeginFile();
    if (write(file, line.data(), line.size()) > 0) fileSize += line.size();
}

void Write(Log::Level level, std::string_view text) {
    if (int(level) <= silenced.load(std::memory_order_relaxed)) return;
    static constexpr std::string_view marks[] = {"info: ", "warning: ", "error: "};
    const std::time_t now = std::time(nullptr);
    std::tm local;
    char time[sizeof("12:34:56 ")];
    std::string line(time, std::strftime(time, sizeof(time), "%T ", localtime_r(&now, &local)));
    line.append(marks[static_cast<int>(level)]).append(text).push_back('\n');
    std::fwrite(line.data(), 1, line.size(), stderr);  // one call per line, so that lines of different threads don't mix
    Keep(line);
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

void KeepIn(const std::string& folder) {
    std::lock_guard lock(fileMutex);
    filePath = folder + "/log";
    BeginFile();
}

int File() { return file; }

}  // namespace Log
