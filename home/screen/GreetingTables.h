// The tables of the greeting: each idol's type, where idols stand, and what they do there at which time.
#pragma once
#include <string>
#include <vector>

#include "engine/core/Fields.h"

namespace Ovra::Lumeth::Greeting {

class GreetingMotionCategory : public Object {
    OBJECT(GreetingMotionCategory, void)
public:
    enum class Type { Cute, Cool, Passion, Cool_2 };
    struct Row {
        RECORD(Row)
        int mstIdolId = 0;
        GreetingMotionCategory::Type type = GreetingMotionCategory::Type::Cute;
    };
    std::vector<Row> typeTable;

    Type Of(int idol) const;  // Cute for idols who aren't listed
};
ENUM_NAMES(GreetingMotionCategory::Type)

// The places of the idols around those in the middle: each pattern_id is the id of a GreetingPatternSetting row, or 0 for an empty place.
class GreetingArrangement : public Object {
    OBJECT(GreetingArrangement, void)
public:
    struct Row {
        RECORD(Row)
        int id = 0;
        std::vector<int> pattern_id;
    };
    struct Sheet {
        RECORD(Sheet)
        std::string name;
        std::vector<Row> list;
    };
    std::vector<Sheet> sheets;  // only the first one is used
};

class GreetingPatternSetting : public Object {
    OBJECT(GreetingPatternSetting, void)
public:
    struct Row {
        RECORD(Row)
        int id = 0;
        float pos_x = 0, pos_y = 0, pos_z = 0, angle = 0;  // position in the room; angle in degrees
        float time = 0;                                    // delay of her start, in seconds
        int motion_id_cute = 0, motion_id_cool = 0, motion_id_passion = 0, motion_id_cool_2 = 0;

        int MotionOf(GreetingMotionCategory::Type type) const;
    };
    struct Sheet {
        RECORD(Sheet)
        std::string name;
        std::vector<Row> list;
    };
    std::vector<Sheet> sheets;  // only the first one is used

    const Row* Find(int id) const;
};

class GreetingMotionScript : public Object {
    OBJECT(GreetingMotionScript, void)
public:
    struct Row {
        RECORD(Row)
        float time = 0;       // seconds after her start
        std::string command;  // "ACTION" plays an act; an empty one does nothing
        std::string param_str;
        float param_float = 0;  // start position in the act's motion, in seconds
        bool IsAction() const { return command == "ACTION"; }
    };
    struct Sheet {
        RECORD(Sheet)
        std::string name;  // such as motion_001
        std::vector<Row> list;

        std::vector<std::string> Acts() const;  // the names of all acts, each once
    };
    std::vector<Sheet> sheets;

    const Sheet* Find(int motion) const;
    bool ValidCheck() const;  // true if the times don't decrease and all commands are known
};

}  // namespace Ovra::Lumeth::Greeting
