/*
 * Turns idol ids into codes and codes into sound names, finds birthdays and scene objects, and
 * converts times to plain fields and back. The functions keep no state of their own; birthdays are
 * read from LocalData at each call.
 */
#include "rooms/LumethUtil.h"

#include "catalog/IdolUtility.h"
#include "engine/core/Format.h"
#include "engine/core/SceneObject.h"
#include "frame/data/LocalData.h"
#include "sound/IdolCodes.h"

namespace Ovra::Lumeth::Home::LumethUtil {
namespace {

constexpr std::string_view StaffIdolCode = "902saw";

}  // namespace

std::string GetResourceId(int mst_idol_id) {
    // Ids from 100 up that are neither staff nor navigator, such as 103, get the first code of the
    // table instead of an error.
    if (mst_idol_id < 100) return IdolUtility::GetResourceId(mst_idol_id);
    if (mst_idol_id == NaviIdolId) return std::string(NaviIdolCode);
    if (mst_idol_id == StaffIdolId) return std::string(StaffIdolCode);
    return std::string(IdolCodes[0]);
}

SoundId GetLumethSoundId(int idol_id, std::string_view sheet, std::string_view voice) {
    return GetLumethSoundId(GetResourceId(idol_id), sheet, voice);
}

SoundId GetLumethSoundId(std::string_view str_idol_id, std::string_view sheet, std::string_view voice) {
    // A code with "_v2" shares the sounds of the plain code: "902saw_v2" becomes "902saw".
    if (str_idol_id.ends_with("_v2")) str_idol_id.remove_suffix(3);
    constexpr std::string_view CardList = "card_list_";
    std::string name;
    // These sheets aren't split by idol, so the idol appears only in the cue. For others she is in
    // both: "902saw" with sheet "home" and voice "05" gives sheet "system_home_902saw" and cue
    // "system_home_902saw_05_902saw". With "card_list_0123", only the four characters after the
    // prefix are kept, which gives "card_list_902saw0123".
    if (sheet.starts_with("main_chat") || sheet.starts_with("event_")) name = sheet;
    else if (sheet.starts_with(CardList)) name = Format("card_list_{0}{1}", str_idol_id, sheet.substr(CardList.size(), 4));
    else if (sheet.starts_with("navi")) {
        name = "system_navi_" + std::string(NaviIdolCode);
        // Replaced for the cue as well, so navigator lines don't depend on the idol that was
        // passed.
        str_idol_id = NaviIdolCode;
    } else name = Format("system_{0}_{1}", sheet, str_idol_id);
    return {name, Format("{0}_{1}_{2}", name, voice, str_idol_id)};
}

std::vector<int> GetBirthdayIdols(int month, int day, bool idol_only) {
    std::vector<int> idols;
    const auto data = LocalData::Instance();
    const auto add = [&](int id) {
        // An idol without a stored birthday reads as -1 and so matches no real date.
        if (data->GetInt(Format("idol_birthday_month_{0}", id), -1) == month && data->GetInt(Format("idol_birthday_day_{0}", id), -1) == day)
            idols.push_back(id);
    };
    for (const Connection::IdolStatus& idol : IdolUtility::GetStatusList()) add(idol.mst_idol_id);
    if (!idol_only) add(StaffIdolId), add(NaviIdolId);
    return idols;
}

SceneObject* FindRecursive(SceneObject* transform, std::string_view name) {
    // All direct children are compared before any is entered. Below them the search goes depth
    // first: a match deep under the first child wins over a nearer one under the second. The start
    // object's own name isn't compared, and it must not be null.
    for (SceneObject* child : transform->Children())
        if (child->Name() == name) return child;
    for (SceneObject* child : transform->Children())
        if (SceneObject* found = FindRecursive(child, name)) return found;
    return nullptr;
}

void LumethDateTime::Set(DateTime date_time) {
    *this = {.year = date_time.Year(),
             .month = date_time.Month(),
             .day = date_time.Day(),
             .hour = date_time.Hour(),
             .minute = date_time.Minute(),
             .second = date_time.Second()};
}

DateTime LumethDateTime::GetDateTime() const {
    // The fields can hold anything, so they are checked before a DateTime is built: hour 24 or 30
    // February gives DateTime().
    const bool isTime = hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
    return isTime && DateTime::IsDate(year, month, day) ? DateTime(year, month, day, hour, minute, second) : DateTime();
}

}  // namespace Ovra::Lumeth::Home::LumethUtil

DESCRIBE(Ovra::Lumeth::Home::LumethUtil::LumethDateTime, FIELDS(year, month, day, hour, minute, second))
