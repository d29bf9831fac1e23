/*
 * Keeps ints, floats and texts by key in memory and stores them as a JSON file with a backup copy.
 * The first use loads the map; setters and deletions then change only memory and set `changed`.
 * Saving has two steps: Take turns the map into text on the calling thread, and Write puts that
 * text on disk, on a worker for Save and before returning for SaveNow. No lock guards the map, so
 * calls that use it must not overlap; the workers touch only the waiting text.
 */
#include "engine/data/Preferences.h"

#include <map>
#include <mutex>
#include <optional>
#include <variant>

#include <rapidjson/reader.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include "engine/core/Application.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Log.h"
#include "engine/core/Workers.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"

namespace {

using Value = std::variant<int, float, std::string>;
using PreferenceMap = std::map<std::string, Value, std::less<>>;

// Reads a JSON object that holds only numbers and texts. Anything else, such as a nested object, is an error.
struct PreferencesFiller : rapidjson::BaseReaderHandler<rapidjson::UTF8<>, PreferencesFiller> {
    PreferenceMap map;
    std::string key;
    int depth = 0;

    // Called for null, flags, lists and integers that don't fit in 32 bits. False ends the parse,
    // so the whole file counts as damaged.
    bool Default() { return false; }
    // `depth` is never lowered, which suffices because a second object is refused anyway.
    bool StartObject() { return ++depth == 1; }
    bool EndObject(rapidjson::SizeType) { return true; }
    bool Key(const char* text, rapidjson::SizeType length, bool) {
        key.assign(text, length);
        return true;
    }
    bool Put(Value value) {
        // Of equal keys the last one wins. The test of `depth` refuses a number or text that
        // stands alone, outside an object.
        map[key] = std::move(value);
        return depth == 1;
    }
    bool Int(int value) { return Put(value); }
    // rapidjson reports integers from 0 up here and negative ones through Int.
    bool Uint(unsigned value) { return Put(static_cast<int>(value)); }
    bool Double(double value) { return Put(static_cast<float>(value)); }
    bool String(const char* text, rapidjson::SizeType length, bool) { return Put(std::string(text, length)); }
};

struct Values {
    PreferenceMap map;
    bool changed = false;

    static std::string Path() {
        const std::string server = Settings::Text("OtherServer");  // each server has its own file
        return Files::Join(Files::SettingsFolder(), server.empty() ? "preferences.json" : "preferences@" + server + ".json");
    }

    static std::string CopyPath() { return Path() + ".copy"; }

    Values() {
        if (Load(Path())) return;
        // A file that is merely absent isn't reported; the copy is tried in both cases.
        if (Files::Exists(Path())) {
            Log::Error("The preferences are damaged: the backup is used, and the damaged file is kept");
            Files::Move(Path(), Path() + ".damaged");
        }
        // Counts as changed if the copy was loaded, so the next save restores the main file. With
        // neither file the map starts empty and unchanged.
        changed = Load(CopyPath());
    }

    bool Load(const std::string& path) {
        const auto text = Files::Read(path);
        if (!text) return false;
        // Has a map of its own, so a parse that fails halfway leaves `map` as it was.
        PreferencesFiller filler;
        rapidjson::MemoryStream stream(text->data(), text->size());
        if (!rapidjson::Reader().Parse<rapidjson::kParseNanAndInfFlag>(stream, filler)) return false;
        map = std::move(filler.map);
        return true;
    }

    std::string Text() const {
        rapidjson::StringBuffer text;
        // NaN and infinity aren't valid JSON. The flag lets them be written, and Load needs its
        // matching flag to read them back.
        rapidjson::Writer<rapidjson::StringBuffer, rapidjson::UTF8<>, rapidjson::UTF8<>, rapidjson::CrtAllocator, rapidjson::kWriteNanAndInfFlag>
            writer(text);
        auto put = [&](const std::string& s) { writer.String(s.data(), static_cast<rapidjson::SizeType>(s.size())); };
        writer.StartObject();
        for (const auto& [key, value] : map) {
            put(key);
            // The notation keeps the type: the float 2 is written as 2.0 and comes back through
            // Double, while the int 2 has no point.
            if (auto* number = std::get_if<int>(&value)) writer.Int(*number);
            else if (auto* real = std::get_if<float>(&value)) writer.Double(*real);
            else put(std::get<std::string>(value));
        }
        writer.EndObject();
        return {text.GetString(), text.GetSize()};
    }

    template <class T>
    T Get(std::string_view key, T fallback) const {
        auto found = map.find(key);
        if (found == map.end()) return fallback;
        // Nothing is converted: GetFloat gives the fallback for a key that was set with SetInt.
        auto* value = std::get_if<T>(&found->second);
        return value ? *value : fallback;
    }

    // An equal value leaves `changed` alone and so causes no write. The type counts, too: the int
    // 1 and the float 1 differ.
    void Set(std::string_view key, Value value) {
        auto found = map.find(key);
        if (found == map.end()) map.emplace(key, std::move(value));
        else if (found->second == value) return;
        else found->second = std::move(value);
        changed = true;
    }
};

Values& All() {
    // Never destroyed, so it stays usable while the program exits.
    static auto& values = *new Values;
    return values;
}

// The latest text that must still be written. Any thread may write it, but only one thread writes at a time.
struct Waiting {
    // `turn` is held for a whole write, `guard` only while `text` is accessed. Take needs just
    // `guard`, so Save doesn't wait for the disk.
    std::mutex guard, turn;
    std::optional<std::string> text;

    static Waiting& Get() {
        static auto& waiting = *new Waiting;
        return waiting;
    }

    bool Take() {  // whether anything must be written, also what an earlier Write couldn't
        std::lock_guard lock(guard);
        // A newer text replaces one that still waits. Without changes, a text left by a failed
        // write stays.
        if (std::exchange(All().changed, false)) text = All().Text();
        return text.has_value();
    }

    bool Write() {
        std::lock_guard mine(turn);
        std::unique_lock lock(guard);
        std::optional<std::string> content = std::exchange(text, std::nullopt);
        lock.unlock();
        // The copy is touched only after the main file was replaced, so a failure there leaves the
        // copy as it was.
        if (!content || (Files::Replace(Values::Path(), *content) && Files::Replace(Values::CopyPath(), *content))) return true;
        Log::Error("The preferences can't be written");
        lock.lock();
        // A newer text may have arrived during the write and must not give way to this older one.
        if (!text) text = std::move(content);  // the next Save tries again
        return false;
    }
};

// Saves when the window is hidden or loses the focus, after the components' OnPause and OnFocus, which may change preferences.
// Not every desktop reports that a window is minimised, so a lost focus counts, too.
const bool savesWhenLeft = [] {
    FrameLoop::Add(FrameLoop::Phase::Results, [] {
        static bool wasLeft = false;
        const bool isLeft = Application::IsPaused() || !Application::HasFocus();
        // True only in the frame in which the state changes to left, so a long absence saves once.
        if (std::exchange(wasLeft, isLeft) != isLeft && isLeft) Preferences::Save();
    });
    return true;
}();

}  // namespace

namespace Preferences {

int GetInt(std::string_view key, int fallback) { return All().Get(key, fallback); }
float GetFloat(std::string_view key, float fallback) { return All().Get(key, fallback); }
std::string GetString(std::string_view key, std::string_view fallback) { return All().Get(key, std::string(fallback)); }

void SetInt(std::string_view key, int value) { All().Set(key, value); }
void SetFloat(std::string_view key, float value) { All().Set(key, value); }
void SetString(std::string_view key, std::string_view value) { All().Set(key, std::string(value)); }

// True for a value of any type, so GetInt may still return its fallback.
bool HasKey(std::string_view key) { return All().map.contains(key); }

void DeleteKey(std::string_view key) {
    auto found = All().map.find(key);
    if (found == All().map.end()) return;
    All().map.erase(found);
    All().changed = true;
}

void DeleteKeysWithEnd(std::string_view end) {
    // The number of removed entries is the condition: without a match, nothing needs saving.
    if (std::erase_if(All().map, [end](const auto& entry) { return entry.first.ends_with(end); })) All().changed = true;
}

void MoveKey(std::string_view from, std::string_view to) {
    auto node = All().map.extract(std::string(from));
    if (node.empty()) return;
    node.key() = to;
    // If `to` exists already, insert keeps its value and the moved one is dropped.
    All().map.insert(std::move(node));
    All().changed = true;
}

void DeleteAll() {
    All().map.clear();
    All().changed = true;
}

void Save() {
    // After several quick calls the first worker may write the latest text, and the others then
    // find nothing to do.
    if (Waiting::Get().Take()) Workers::Run([] { Waiting::Get().Write(); });
}

bool SaveNow() {
    Waiting::Get().Take();
    // Waits for a worker's write in progress, then writes what is newer. False means that the text
    // still waits for another try.
    return Waiting::Get().Write();
}

void Reload() {
    // Finishes what Save has handed over before the files are read again. Changes made since then
    // are dropped with the old map.
    Waiting::Get().Write();
    All() = Values();
}

}  // namespace Preferences
