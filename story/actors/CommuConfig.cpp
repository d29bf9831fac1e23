/*
 * Loads lists of backgrounds and story scripts from JSON and finds their records by id.
 * Commu2DBGList and MainScriptOptionList fill themselves through LoadConfig, which drives the one
 * shared CommuConfigLoader: reset, set the path, read the text, then parse it.
 * MemorialScriptOptionList has just its lookup here, as its loading comes from CommuTable.
 */
#include "story/actors/CommuConfig.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/data/Files.h"

namespace Ovra {

std::string CommuConfigLoader::PathOf(std::string_view file) { return Files::Join(Files::BuiltInFolder(), "Commu/Config/" + std::string(file)); }

Routine CommuConfigLoader::Load() {
    if (auto text = Files::Read(path)) {
        text_ = std::move(*text);
        isLoad = true;
    } else {
        Log::Warning(path + " is missing");
    }
    co_return;
}

// The path, the flag and the text belong to the shared loader, so one load must end before the
// next begins.
template <class Serialized>
static RoutineOf<decltype(Serialized::List)> LoadConfig(std::string_view file) {
    const auto loader = CommuConfigLoader::Instance();
    // The loader still holds the previous file's text. Without the reset, a missing file would
    // leave isLoad true, and that old text would be parsed as this list.
    loader->Reset();
    loader->path = CommuConfigLoader::PathOf(file);
    co_await loader->Load();
    co_return loader->isLoad ? loader->GetConfig<Serialized>().List : decltype(Serialized::List)();
}

Routine Commu2DBGList::Load() { List = co_await LoadConfig<SerializedCommuBG2DList>("commu_bg2d.json"); }
Routine MainScriptOptionList::Load() { List = co_await LoadConfig<SerializedMainScriptOptionList>("main_commu_scripts.json"); }

// The first record with the value wins. The result points into the list, so it is invalid once the
// list is loaded again.
template <class Record, class Key>
static const Record* FindBy(const std::vector<Record>& list, std::string_view value, Key key) {
    const auto found = std::ranges::find(list, value, key);
    return found == list.end() ? nullptr : &*found;
}
const CommuBG2DRecord* Commu2DBGList::Find(std::string_view id) const { return FindBy(List, id, &CommuBG2DRecord::id); }
const MainScriptOption* MainScriptOptionList::GetScriptOption(std::string_view id) const { return FindBy(List, id, &MainScriptOption::script_id); }
const MemorialScriptOption* MemorialScriptOptionList::GetScriptOption(std::string_view id) const {
    return FindBy(List, id, &MemorialScriptOption::script_id);
}

}  // namespace Ovra

DESCRIBE(Ovra::CommuConfigLoader)
DESCRIBE(Ovra::Commu2DBGList)
DESCRIBE(Ovra::MainScriptOptionList)
DESCRIBE(Ovra::MemorialScriptOptionList)
