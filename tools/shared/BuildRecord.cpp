#include "tools/shared/BuildRecord.h"

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <set>
#include <stdexcept>

namespace tools {

// Each step has a list of every kind, in the files $MADE, $MADE.read, $MADE.used and $MADE.sought.
static void Add(const char* kind, const std::string& entry) {
    static const char* const step = std::getenv("MADE");
    static std::mutex mutex;
    static std::set<std::string> known;
    if (!step) return;
    const std::lock_guard lock(mutex);
    const std::string list = step + std::string(kind);
    if (!known.insert(list + entry).second) return;
    std::ofstream file(list, std::ios::app);
    file << entry << std::endl;
    if (!file) throw std::runtime_error(list + ": cannot be written");
}

// Relative, as the build could misread special characters in absolute paths.
static std::string Relative(const std::string& file) { return std::filesystem::proximate(file); }

void BuildRecord::AddRead(const std::string& file) { Add(".read", Relative(file)); }
void BuildRecord::AddUsed(const std::string& entry) { Add(".used", entry); }
void BuildRecord::AddSought(const std::string& file, bool isThere) { Add(".sought", (isThere ? "+ " : "- ") + Relative(file)); }
void BuildRecord::AddWritten(const std::string& file) { Add("", std::filesystem::path(file).lexically_normal()); }

}  // namespace tools
