// Lists of all stories and backgrounds, which the build writes for developers' tools. The game itself doesn't need them.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/data/Json.h"
#include "story/actors/CommuParams.h"
#include "story/engine/StoryLists.h"

namespace Ovra {

// Reads files of the built-in folder "Commu/Config", and holds the text of the last one.
class CommuConfigLoader : public ADVSingletonSceneBehaviour<CommuConfigLoader> {
    COMPONENT(CommuConfigLoader, SceneBehaviour)
public:
    std::string path;
    bool isLoad = false;  // a file was read since the last reset

    static std::string PathOf(std::string_view file);
    void Reset() { isLoad = false; }
    Routine Load();
    template <class T> T GetConfig() const { return Json::Read<T>(text_); }

private:
    std::string text_;
};

// Commu2DBGList and MainScriptOptionList are empty if their files are missing.
class Commu2DBGList : public ADVSingletonSceneBehaviour<Commu2DBGList> {
    COMPONENT(Commu2DBGList, SceneBehaviour)
public:
    std::vector<CommuBG2DRecord> List;
    Routine Load();
    const CommuBG2DRecord* Find(std::string_view id) const;
};
class MainScriptOptionList : public ADVSingletonSceneBehaviour<MainScriptOptionList> {
    COMPONENT(MainScriptOptionList, SceneBehaviour)
public:
    std::vector<MainScriptOption> List;
    Routine Load();
    const MainScriptOption* GetScriptOption(std::string_view scriptId) const;
};

class MemorialScriptOptionList : public CommuTable<MemorialScriptOptionList, MemorialScriptOption> {
    COMPONENT(MemorialScriptOptionList, SceneBehaviour)
public:
    static constexpr std::string_view File = "commu_memorialcommu_list.json", BundleName = "commu_memorialcommu_list.json.engine3d";
    const MemorialScriptOption* GetScriptOption(std::string_view scriptId) const;
};

}  // namespace Ovra
