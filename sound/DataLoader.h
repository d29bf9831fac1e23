// Reads a built-in text file. GetConfig parses it as JSON.
#pragma once
#include <string>

#include "engine/core/SceneBehaviour.h"
#include "engine/data/Json.h"

namespace Sonex {

class DataLoader : public SceneBehaviour {
    COMPONENT(DataLoader, SceneBehaviour)
public:
    std::string path;  // relative to the folder of built-in files
    bool isLoad = false;
    static inline std::string text;

    Routine Load();
    template <class T> static T GetConfig() { return Json::Read<T>(text); }
};

}  // namespace Sonex
