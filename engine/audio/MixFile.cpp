/*
 * Parses the mixer's JSON settings into two maps of volumes. When there is no text or the parser
 * throws, `index` keeps its initial value, so the one test for an object catches both cases; the
 * caller then gets no value, and the warning tells a missing file from a damaged one.
 */
#include "engine/audio/MixFile.h"

#include "engine/core/Log.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"

std::optional<MixFile> MixFile::Read(const std::string& path) {
    const std::optional<std::string> text = Files::Read(path);
    JsonValue index;
    try {
        if (text) index = JsonValue::Parse(*text);
    } catch (const JsonError&) {}
    if (!index.IsObject()) {
        Log::Warning("the mix settings " + path + (text ? " are damaged" : " are missing"));
        return {};
    }
    MixFile file;
    for (const JsonValue& volume : index["categories"]) file.categories[std::string(volume.Key())] = static_cast<float>(volume.Number(1));
    for (const JsonValue& setting : index["buses"])
        for (const JsonValue& volume : setting) file.buses[std::string(setting.Key())].push_back(static_cast<float>(volume.Number(1)));
    return file;
}
