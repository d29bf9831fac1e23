// Lists of all stories and of their backgrounds. The build writes them for developers' tools.
#pragma once
#include <string>
#include <vector>

#include "engine/core/Fields.h"

namespace Ovra {

struct MainScriptOption {
    RECORD(MainScriptOption)
    std::string id, script_id;  // id: its number in the list; script_id: the story's name
    std::string spec;           // how long it is, and which idols speak
    bool is_complete = false;   // it has voices
    std::string voice_from;     // the cue sheet of the voices
    std::string script_from;    // the file in which people write it
    std::string comment;        // its title
};
struct SerializedMainScriptOptionList {
    RECORD(SerializedMainScriptOptionList)
    std::string Title;
    std::vector<MainScriptOption> List;
};

struct MemorialScriptOption {  // the same for memorial stories
    RECORD(MemorialScriptOption)
    std::string id, idle6id, script_num, script_id, spec;
    bool is_complete = false;
    std::string voice_from, script_from, comment;
};
struct SerializedScriptOptionList {
    RECORD(SerializedScriptOptionList)
    std::string Title;
    std::vector<MemorialScriptOption> List;
};

struct CommuBG2DRecord {
    RECORD(CommuBG2DRecord)
    std::string id, name;  // id: such as "bg2d_cafe"; name: what the picture shows
    std::string assetname_main, assetname_sub, chara_light, inlight_effect;
    std::string bgm_cuesheet, bgm_cuename, ambient_cuesheet, ambient_cuename, bgm_from, ambient_from;
};
struct SerializedCommuBG2DList {
    RECORD(SerializedCommuBG2DList)
    std::string Title;
    std::vector<CommuBG2DRecord> List;
};

}  // namespace Ovra
