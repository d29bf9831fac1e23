// Helpers for the home. Its idols have these ids: 1 to 54 (without 25, 29 and 53) the player's idols, 101 theatre staff, 102 the navigator.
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

// An idol's code, which is part of the names of her pictures, sounds and models.
std::string GetResourceId(int mst_idol_id);

struct SoundId {
    std::string sheet_name, cue_name;
};
// The voice line of an idol: `sheet` names the kind of lines, `voice` the line.
SoundId GetLumethSoundId(int idol_id, std::string_view sheet, std::string_view voice);
SoundId GetLumethSoundId(std::string_view str_idol_id, std::string_view sheet, std::string_view voice);

std::vector<int> GetBirthdayIdols(int month, int day, bool idol_only);

SceneObject* FindRecursive(SceneObject* transform, std::string_view name);  // searches all levels below; direct children come first

// A time as the home keeps it in the preferences.
struct LumethDateTime {
    RECORD(LumethDateTime)
    int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;

    void Set(DateTime date_time);
    DateTime GetDateTime() const;  // DateTime's smallest value if the fields are no valid time
};

}  // namespace LumethUtil
}  // namespace Ovra::Lumeth::Home
