/*
 * Keeps two sets of tables: builtIn_, read from the client's resources, and active_, which the
 * getters search. Initialize and LoadData both decrypt a file, parse it with LocalDataTables::Read
 * and finish in Activate, which merges the built-in data into the new set and replaces active_.
 * Before either has run, lookups find nothing and give their defaults.
 */
#include "frame/data/LocalData.h"

#include "assets/AssetBundleDownloader.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/data/AssetKinds.h"
#include "engine/data/Resources.h"
#include "frame/data/TableCipher.h"

namespace Ovra {
namespace {

// Calls `add` with the key and the content of each entry. Stops and returns false at an entry without <cn>.
template <class F>
bool ReadSection(std::string_view section, F&& add) {
    // An empty section is valid and has no entries.
    if (section.empty()) return true;
    for (const std::string& entry : Strings::Split(section, "<sp>")) {
        const std::vector<std::string> parts = Strings::Split(entry, "<cn>");
        if (parts.size() < 2) return false;
        add(parts[0], parts[1]);
    }
    return true;
}

}  // namespace

// "g<cn>a<cm>b<ssp>k<cn>5" gives the list g with a and b, and the value "5" for k. If a key occurs
// twice, the later entry replaces the earlier one. Content without <ssp> fails, but its lists have
// been stored by then.
bool LocalDataTables::Read(std::string_view content) {
    const std::vector<std::string> sections = Strings::Split(content, "<ssp>");
    const auto addList = [&](const std::string& key, const std::string& items) { lists[key] = Strings::Split(items, "<cm>"); };
    const auto addValue = [&](const std::string& key, const std::string& value) { values[key] = value; };
    return ReadSection(sections[0], addList) && sections.size() > 1 && ReadSection(sections[1], addValue);
}

void LocalData::Initialize() {
    IsError = false;
    // A second pass would append the built-in lists to active_ again.
    if (!builtIn_.lists.empty() || !builtIn_.values.empty()) return;
    const auto content = TableCipher::Decrypt(Resources::Get<TextAsset>("LocalData/BMD.mld"));
    IsError = !content || !builtIn_.Read(*content);
    // Starts from active_, so data downloaded before this call stays and the built-in data is
    // merged into it.
    Activate(std::move(active_));
}

Routine LocalData::LoadData() {
    IsError = false;
    AssetBundleDownloader downloader(Wanted::Needed);
    downloader.AddFile({"md.mld"}, true, AssetBundles::CachePriority::High);
    co_await downloader.Run();
    // Parsed into a local table first, so that a file that turns out to be invalid halfway leaves
    // active_ untouched.
    LocalDataTables downloaded;
    std::optional<std::string> content;
    if (!downloader.Result.IsError()) content = TableCipher::Decrypt(TableCipher::OnlyFileOf(*downloader.Result.DownloadList[0].Asset));
    IsError = !content || !downloaded.Read(*content);
    if (!IsError) Activate(std::move(downloaded));
}

// A downloaded list {a} and a built-in list {b} of the same group become {a, b}; duplicates stay.
// For single values, the built-in one overwrites the downloaded one.
void LocalData::Activate(LocalDataTables downloaded) {
    for (const auto& [group, items] : builtIn_.lists) {
        std::vector<std::string>& all = downloaded.lists[group];
        all.insert(all.end(), items.begin(), items.end());
    }
    for (const auto& [key, value] : builtIn_.values) downloaded.values[key] = value;
    active_ = std::move(downloaded);
}

// The reference points into active_, so don't keep it across a load: Activate replaces the tables.
// The static empty list gives unknown groups something that outlives the call.
const std::vector<std::string>& LocalData::GetDataList(std::string_view iGroupID) const {
    static const std::vector<std::string> none;
    const auto found = active_.lists.find(iGroupID);
    return found == active_.lists.end() ? none : found->second;
}

// The pointer, too, is valid only until the next Activate.
const std::string* LocalData::Find(std::string_view key) const {
    const auto found = active_.values.find(key);
    return found == active_.values.end() ? nullptr : &found->second;
}

bool LocalData::ContainsKey(std::string_view iKey) const { return Find(iKey); }

std::optional<std::string> LocalData::GetString(std::string_view iKey) const {
    const std::string* value = Find(iKey);
    return value ? std::optional(*value) : std::nullopt;
}

int LocalData::GetInt(std::string_view iKey, int iNotFoundDefaultValue) const {
    const std::string* value = Find(iKey);
    return value ? Numbers::ParseInt(*value).value_or(iNotFoundDefaultValue) : iNotFoundDefaultValue;
}

float LocalData::GetFloat(std::string_view iKey, float iNotFoundDefaultValue) const {
    const std::string* value = Find(iKey);
    return value ? Numbers::ParseFloat(*value).value_or(iNotFoundDefaultValue) : iNotFoundDefaultValue;
}

bool LocalData::GetBool(std::string_view iKey, bool iNotFoundDefaultValue) const {
    const std::string* value = Find(iKey);
    // Text other than "true" counts as false, not as the default: "1" gives false.
    return value && !value->empty() ? Strings::EqualIgnoringCase(*value, "true") : iNotFoundDefaultValue;
}

}  // namespace Ovra

DESCRIBE(Ovra::LocalData)
