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
    std::string Error;  // empty if nothing has failed since Init
    std::shared_ptr<Ovra::ScenarioData> ScenarioData;

    void Init() { Error.clear(); }
    Routine LoadDefault();
    Routine LoadDebugScript();  // finds ScriptName in the bundle of the developers' stories
    void ExtractAssetbundle(Bundle* ab) { Extract(ab, {}); }
    void ExtractDebugAssetBundle(Bundle* ab, const std::string& _ScriptName) { Extract(ab, _ScriptName); }

private:
    void Extract(Bundle* bundle, const std::string& onlyName);
};

}  // namespace Ovra
