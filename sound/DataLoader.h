// Reads a text file that lies beside the program, and what it holds as JSON.
#pragma once
#include <string>

#include "engine/core/SceneBehaviour.h"
#include "engine/data/Json.h"

namespace Sonex {

class DataLoader : public SceneBehaviour {
    COMPONENT(DataLoader, SceneBehaviour)
public:
    std::string path;  // below the program's own files
    bool isLoad = false;
    static inline std::string text;

    Routine Load();
    template <class T> static T GetConfig() { return Json::Read<T>(text); }
};

}  // namespace Sonex
