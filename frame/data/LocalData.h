// Tuning values and short lists that ship with the client, and newer ones that are downloaded.
#pragma once
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

// The contents of one .mld file. Its plain text is "group<cn>item<cm>item<sp>group...<ssp>key<cn>value<sp>key...".
struct LocalDataTables {
    template <class T> using Map = std::map<std::string, T, std::less<>>;
    Map<std::vector<std::string>> lists;
    Map<std::string> values;

    // Stops at the first invalid entry and returns false; the entries before it stay.
    bool Read(std::string_view content);
};

//   LocalData::Instance()->GetInt("param_live_setting_volume_max", 10)
class LocalData : public Vyxo::SceneBehaviourSingleton<LocalData> {
    COMPONENT(LocalData, SceneBehaviour)
public:
    bool IsError = false;  // whether the latest load failed; the older data then stays

    void Initialize();   // loads the built-in data once
    Routine LoadData();  // downloads newer data; for keys that both have, built-in values win and built-in lists are appended

    const std::vector<std::string>& GetDataList(std::string_view iGroupID) const;  // empty for an unknown group

    bool ContainsKey(std::string_view iKey) const;
    std::optional<std::string> GetString(std::string_view iKey) const;
    // Return the default if the key is unknown or its value is empty. GetInt and GetFloat do so, too, if the value isn't a number.
    int GetInt(std::string_view iKey, int iNotFoundDefaultValue) const;
    bool GetBool(std::string_view iKey, bool iNotFoundDefaultValue) const;
    float GetFloat(std::string_view iKey, float iNotFoundDefaultValue) const;

private:
    const std::string* Find(std::string_view key) const;
    void Activate(LocalDataTables downloaded);

    LocalDataTables builtIn_, active_;
};

}  // namespace Ovra
