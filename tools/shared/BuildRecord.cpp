#include "tools/shared/BuildRecord.h"

#include <filesystem>
#include <mutex>
#include <set>
#include <stdexcept>

#include "engine/core/Strings.h"
#include "engine/data/Files.h"

namespace tools {

namespace fs = std::filesystem;

static struct {
    std::string name;
    fs::file_time_type begin;
    std::mutex mutex;
    std::set<std::string> read, written, used;
} record;

static void Add(std::set<std::string>& entries, const std::string& entry) {
    const std::lock_guard lock(record.mutex);
    entries.insert(entry);
}

void BuildRecord::AddRead(const std::string& path) { Add(record.read, path); }
void BuildRecord::AddWritten(const std::string& file) { Add(record.written, fs::path(file).lexically_normal()); }
void BuildRecord::AddUsed(const std::string& entry) { Add(record.used, entry); }

static void Write(const std::string& file, const std::string& text) {
    if (!Files::ReplaceQuickly(file, text)) throw std::runtime_error(file + ": cannot be written");
}

static std::string Lines(const std::set<std::string>& entries) {
    std::string lines;
    for (const std::string& entry : entries) lines += entry + "\n";
    return lines;
}

void BuildRecord::Begin(const std::string& name) {
    record.name = name;
    record.begin = fs::file_time_type::clock::now();
}

void BuildRecord::Finish() {
    const std::string list = record.name + ".list";
    std::string rule = list + ":";  // in the form in which compilers list included files
    for (const std::string& path : record.read) rule += " \\\n  " + Strings::Replace(path, " ", "\\ ");
    Write(record.name + ".d", rule + "\n");
    Write(record.name + ".used", Lines(record.used));
    AddWritten(fs::absolute(list));  // so only a power cut leaves an empty list: see tools/configure
    Write(list, Lines(record.written));
    fs::last_write_time(list, record.begin);  // A text that was saved meanwhile is newer, so the next build reads it.
}

}  // namespace tools
