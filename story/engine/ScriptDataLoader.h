// Fetches a story's bundle and reads the scenario in it.
#pragma once
#include <memory>
#include <string>

#include "engine/core/SceneObject.h"

class Bundle;

namespace Ovra {

struct ScenarioData;

class ScriptDataLoader : public SceneBehaviour {
    COMPONENT(ScriptDataLoader, SceneBehaviour)
public:
    std::string ScriptName;
    std::string Error;  // empty: the last load went well
    std::shared_ptr<Ovra::ScenarioData> ScenarioData;

    void Init() { Error.clear(); }
    Routine LoadDefault();
    Routine LoadDebugScript();  // by name, from the bundle that holds those of developers
    void ExtractAssetbundle(Bundle* ab) { Extract(ab, {}); }
    void ExtractDebugAssetBundle(Bundle* ab, const std::string& _ScriptName) { Extract(ab, _ScriptName); }

private:
    void Extract(Bundle* bundle, const std::string& onlyName);
};

}  // namespace Ovra
