// Tuning values and short lists that ship with the client, and newer ones that are downloaded.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <map>
#include <vector>

#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

// The contents of one .mld file. Its plain text is "group<cn>item<cm>item<sp>group...<ssp>key<cn>value<sp>key...".
struct LocalDataTables {
    template <class T> using Map = std::map<std::string, T, std::less<>>;
    Map<std::vector<std::string>> lists;
    Map<std::string> values;

    // False at the first thing that is wrong; entries before it stay.
    bool Read(std::string_view content);
};

//   LocalData::Instance()->GetInt("param_live_setting_volume_max", 10)
class LocalData : public Vyxo::SceneBehaviourSingleton<LocalData> {
    COMPONENT(LocalData, SceneBehaviour)
public:
    bool IsError = false;  // whether the last load failed; the data from before it stays

    void Initialize();   // the built-in data; done once
    Routine LoadData();  // the downloaded data; values of the built-in data win over it, its lists go on behind

    const std::vector<std::string>& GetDataList(std::string_view iGroupID) const;  // empty for an unknown group

    // The default is for unknown keys, empty values and those of another kind.
    bool ContainsKey(std::string_view iKey) const;
    std::optional<std::string> GetString(std::string_view iKey) const;
    int GetInt(std::string_view iKey, int iNotFoundDefaultValue) const;
    bool GetBool(std::string_view iKey, bool iNotFoundDefaultValue) const;
    float GetFloat(std::string_view iKey, float iNotFoundDefaultValue) const;

private:
    const std::string* Find(std::string_view key) const;
    void Activate(LocalDataTables downloaded);

    LocalDataTables builtIn_, active_;
};

}  // namespace Ovra
