/*
 * Finds the program's folders and does the file work in them with POSIX calls and std::filesystem.
 * Each folder is worked out at its first use and then stays fixed while the program runs, so later
 * changes to the settings or the environment don't move it. The Replace functions share Put, which
 * writes a new file beside the old one and renames it over that; the two listings share Entries.
 * The file functions report failure through their results, such as false, none or -1.
 */
#include "engine/data/Files.h"

#include <array>
#include <filesystem>
#include <mutex>

#include <fcntl.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include "engine/core/DateTime.h"
#include "engine/data/Settings.h"

namespace fs = std::filesystem;

namespace {

constexpr std::string_view ProgramName = "lumeth";
constexpr int64_t UnixStart = 621'355'968'000'000'000;  // 1970-01-01 in steps of 100 ns from the year 1

// A folder for the user's files: below the one that the setting "Folder" names, or else where the desktop keeps such files.
std::string UserFolder(std::string_view kind, const char* variable, std::string_view inHome) {
    // At the first call from SettingsFolder, that function's static is still being initialised.
    // Settings::Text("Folder") must therefore not call SettingsFolder itself.
    std::string own = Settings::Text("Folder");
    std::string folder;
    if (!own.empty()) {
        folder = Files::Join(own, kind);
    } else {
        const char* base = std::getenv(variable);
        const char* home = std::getenv("HOME");
        // The user database is asked only when HOME is no absolute path. If it has no entry
        // either, HOME is taken as it is, and "/" comes last. With HOME=/home/me and no XDG
        // variable, the cache is /home/me/.cache/lumeth.
        const passwd* user = home && *home == '/' ? nullptr : getpwuid(geteuid());
        folder = Files::Join(base && *base == '/' ? base : Files::Join(user ? user->pw_dir : home ? home : "/", inHome), ProgramName);
    }
    Files::CreateFolder(folder);
    // Needed for old and new folders alike: CreateFolder leaves the rights of an existing one as
    // they are and gives a new one the usual, wider rights.
    chmod(folder.c_str(), 0700);
    return folder;
}

bool WriteAll(int file, std::string_view content) {
    // write may take only a part, so the loop goes on with the rest; a signal that came before the
    // first byte just means another try.
    while (!content.empty()) {
        ssize_t count = write(file, content.data(), content.size());
        if (count < 0 && errno == EINTR) continue;
        if (count <= 0) return false;
        content.remove_prefix(static_cast<size_t>(count));
    }
    return true;
}

// Syncs the folder itself, since a rename changes its entries and not the file. Without this a
// power cut could bring back the old file. Errors are ignored, as the new file is in place by
// then.
void Flush(const std::string& folder) {
    int file = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (file < 0) return;
    fsync(file);
    close(file);
}

bool Put(const std::string& path, std::string_view content, mode_t rights, bool flushes) {
    // Threads that replace the same file do so one after the other, as they share its temporary file.
    static std::array<std::mutex, 16> turns;
    // Different paths may share one of the 16 locks; then they only wait for each other.
    std::lock_guard lock(turns[std::hash<std::string>()(path) % turns.size()]);

    std::string aside = path + ".new";
    unlink(aside.c_str());  // a leftover may have wider access rights, or be a link to another file
    int file = open(aside.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, rights);
    if (file < 0) return false;
    // The content has to be on the disk before the rename, or a power cut could leave the final
    // name with an incomplete file.
    bool good = WriteAll(file, content) && (!flushes || fsync(file) == 0);
    // close stands first, so that it also runs after a failed write and the descriptor isn't lost.
    // It may report a late write error as well.
    good = close(file) == 0 && good;
    if (!good || rename(aside.c_str(), path.c_str()) != 0) {
        unlink(aside.c_str());
        return false;
    }
    if (flushes) Flush(fs::path(path).parent_path().string());
    return true;
}

std::vector<std::string> Entries(const std::string& folder, fs::file_type type) {
    std::vector<std::string> paths;
    std::error_code error;
    // An error ends the loop: a missing folder gives an empty list, and one that fails halfway
    // gives the entries found so far.
    for (fs::directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error)) {
        std::error_code ignored;
        if (entry->path().filename().native().starts_with('.')) continue;
        // The type is mostly known from the folder's listing, without another system call.
        if (type == fs::file_type::regular ? entry->is_regular_file(ignored) : entry->is_directory(ignored)) paths.push_back(entry->path().string());
    }
    std::ranges::sort(paths);
    return paths;
}

}  // namespace

namespace Files {

const std::string& SharedFolder() {
    static const std::string folder = UserFolder("data", "XDG_DATA_HOME", ".local/share");
    return folder;
}

const std::string& PersistentFolder() {
    static const std::string folder = [] {
        const std::string server = Settings::Text("OtherServer");
        if (server.empty()) return SharedFolder();
        const std::string own = Join(SharedFolder(), "servers/" + server);
        CreateFolder(own);
        return own;
    }();
    return folder;
}

const std::string& TemporaryFolder() {
    static const std::string folder = UserFolder("cache", "XDG_CACHE_HOME", ".cache");
    return folder;
}

const std::string& SettingsFolder() {
    static const auto& folder = *new std::string(UserFolder("settings", "XDG_CONFIG_HOME", ".config"));  // not freed: workers may use it at exit
    return folder;
}

const std::string& BuiltInFolder() {
    static const std::string folder = [] {
        std::error_code error;
        // The link leads to the running program, so the content is found beside it from any
        // working directory. If it can't be read, the default is the relative path "content".
        fs::path program = fs::read_symlink("/proc/self/exe", error);
        return Settings::Text("ContentFolder", (program.parent_path() / "content").string());
    }();
    return folder;
}

std::string Join(std::string_view folder, std::string_view name) {
    std::string path(folder);
    // Adds a slash only when neither side has one. An empty folder gets none, or a relative name
    // would become an absolute one.
    if (!path.empty() && !path.ends_with('/') && !name.starts_with('/')) path += '/';
    return path.append(name);
}

// Without a slash, rfind gives npos, and npos + 1 wraps to 0: the whole path is the name.
std::string_view NameOf(std::string_view path) { return path.substr(path.rfind('/') + 1); }

bool IsFileName(std::string_view name) {
    constexpr size_t longest = 255;
    // The length is given because the zero byte would otherwise end the text and not be forbidden.
    constexpr std::string_view forbidden("/\\\0", 3);
    return !name.empty() && name != "." && name != ".." && name.size() <= longest && name.find_first_of(forbidden) == name.npos;
}

std::optional<std::string> JoinUntrusted(std::string_view folder, std::string_view name) {
    return IsFileName(name) ? std::optional(Join(folder, name)) : std::nullopt;
}

std::optional<std::string> Read(const std::string& path) {
    int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return std::nullopt;
    struct stat state{};
    fstat(file, &state);
    // The size is only a hint: system files report none, and others may grow.
    std::string content(static_cast<size_t>(state.st_size) + 1, '\0');
    size_t length = 0;
    ssize_t count;
    while ((count = read(file, content.data() + length, content.size() - length)) > 0 || (count < 0 && errno == EINTR)) {
        if (count < 0) continue;
        length += static_cast<size_t>(count);
        // A full buffer must grow, as a read without room returns 0 and would look like the end of
        // the file. The extra byte above avoids this when the reported size is right.
        if (length == content.size()) content.resize(content.size() * 2 + 4096);
    }
    close(file);
    if (count < 0) return std::nullopt;
    content.resize(length);
    return content;
}

bool Replace(const std::string& path, std::string_view content) { return Put(path, content, 0666, true); }
bool ReplaceSecret(const std::string& path, std::string_view content) { return Put(path, content, 0600, true); }
bool ReplaceQuickly(const std::string& path, std::string_view content) { return Put(path, content, 0666, false); }

bool Exists(const std::string& path) {
    std::error_code error;
    return fs::is_regular_file(path, error);
}

bool FolderExists(const std::string& path) {
    std::error_code error;
    return fs::is_directory(path, error);
}

bool CreateFolder(const std::string& path) {
    std::error_code error;
    fs::create_directories(path, error);
    // Asks for the result afterwards, since create_directories also returns false for a folder
    // that exists already.
    return FolderExists(path);
}

bool Delete(const std::string& path) {
    std::error_code error;
    fs::remove_all(path, error);
    return !error;
}

// rename can't cross from one file system to another; the result is false then.
bool Move(const std::string& from, const std::string& to) { return rename(from.c_str(), to.c_str()) == 0; }

std::vector<std::string> List(const std::string& folder) { return Entries(folder, fs::file_type::regular); }
std::vector<std::string> ListFolders(const std::string& folder) { return Entries(folder, fs::file_type::directory); }

int64_t Size(const std::string& path) {
    std::error_code error;
    auto size = fs::file_size(path, error);
    return error ? -1 : static_cast<int64_t>(size);
}

DateTime LastWrite(const std::string& path) {
    struct stat state{};
    if (stat(path.c_str(), &state) != 0) return {};
    return DateTime(UnixStart + state.st_mtim.tv_sec * TimeSpan::Second + state.st_mtim.tv_nsec / 100);
}

bool SetLastWrite(const std::string& path, DateTime time) {
    int64_t ticks = time.ToUtc().Ticks() - UnixStart;
    // The access time stays as it is. The rest of a second goes from steps of 100 ns to
    // nanoseconds: 10,000,005 ticks are 1 s and 500 ns.
    timespec times[] = {{0, UTIME_OMIT}, {ticks / TimeSpan::Second, ticks % TimeSpan::Second * 100}};
    return utimensat(AT_FDCWD, path.c_str(), times, 0) == 0;
}

int64_t FreeBytes(const std::string& folder) {
    std::error_code error;
    auto space = fs::space(folder, error);
    return error ? 0 : static_cast<int64_t>(space.available);
}

}  // namespace Files
