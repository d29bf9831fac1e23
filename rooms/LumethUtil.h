// Idols of the home by their numbers: 1 to 54 are the player's (three are free), 101 and 102 the theatre's own people.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/DateTime.h"
#include "engine/core/Fields.h"

class SceneObject;

namespace Ovra::Lumeth::Home {

constexpr int StaffIdolId = 101, NaviIdolId = 102;

namespace LumethUtil {

// Her code, which names her pictures, sounds and models.
std::string GetResourceId(int mst_idol_id);

struct SoundId {
    std::string sheet_name, cue_name;
};
// The voice line of an idol: `sheet` names the kind of lines, `voice` the line.
SoundId GetLumethSoundId(int idol_id, std::string_view sheet, std::string_view voice);
SoundId GetLumethSoundId(std::string_view str_idol_id, std::string_view sheet, std::string_view voice);

std::vector<int> GetBirthdayIdols(int month, int day, bool idol_only);

SceneObject* FindRecursive(SceneObject* transform, std::string_view name);  // searches the whole subtree, children first

// A time as the home keeps it in the preferences.
struct LumethDateTime {
    RECORD(LumethDateTime)
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;

    void Set(DateTime date_time);
    DateTime GetDateTime() const;  // DateTime's smallest value if there is none
};

}  // namespace LumethUtil
}  // namespace Ovra::Lumeth::Home
