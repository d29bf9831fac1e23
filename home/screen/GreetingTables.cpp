/*
 * Looks up rows in the greeting's tables and describes their fields for loading. An idol's type
 * selects one of the four motions of her place, and that number selects the script sheet with her
 * acts. Lookups are linear and return pointers into the tables, so the results are valid only
 * while the table lives unchanged.
 */
#include "home/screen/GreetingTables.h"

#include <algorithm>

#include "engine/core/Format.h"

namespace Ovra::Lumeth::Greeting {

GreetingMotionCategory::Type GreetingMotionCategory::Of(int idol) const {
    const auto found = std::ranges::find(typeTable, idol, &Row::mstIdolId);
    return found == typeTable.end() ? Type::Cute : found->type;
}

int GreetingPatternSetting::Row::MotionOf(GreetingMotionCategory::Type type) const {
    // Indexed by the enum's value, so the order must match Type: Cool_2 is 3 and takes the last
    // entry.
    const int motions[] = {motion_id_cute, motion_id_cool, motion_id_passion, motion_id_cool_2};
    return motions[size_t(type)];
}

const GreetingPatternSetting::Row* GreetingPatternSetting::Find(int id) const {
    if (sheets.empty()) return nullptr;
    const auto found = std::ranges::find(sheets[0].list, id, &Row::id);
    return found == sheets[0].list.end() ? nullptr : &*found;
}

std::vector<std::string> GreetingMotionScript::Sheet::Acts() const {
    std::vector<std::string> acts;
    // Keeps the order of first appearance: acts A, B, A give A, B.
    for (const Row& row : list)
        if (row.IsAction() && !std::ranges::count(acts, row.param_str)) acts.push_back(row.param_str);
    return acts;
}

const GreetingMotionScript::Sheet* GreetingMotionScript::Find(int motion) const {
    // The number is padded to three digits, so 7 looks for "motion_007".
    const auto found = std::ranges::find(sheets, Format("motion_{0:D3}", motion), &Sheet::name);
    return found == sheets.end() ? nullptr : &*found;
}

bool GreetingMotionScript::ValidCheck() const {
    return std::ranges::all_of(sheets, [](const Sheet& sheet) {
        float time = 0;
        // The exchange yields the previous row's time and stores this one. Times 0, 1.5, 1.5 pass,
        // and 2, 1 fail; since the comparison starts at 0, a negative first time fails too. Each
        // sheet starts anew.
        return std::ranges::all_of(
            sheet.list, [&](const Row& row) { return std::exchange(time, row.time) <= row.time && (row.IsAction() || row.command.empty()); });
    });
}

DESCRIBE_ENUM(GreetingMotionCategory::Type, Cute, Cool, Passion, Cool_2)

}  // namespace Ovra::Lumeth::Greeting

DESCRIBE(Ovra::Lumeth::Greeting::GreetingMotionCategory::Row, FIELDS(mstIdolId, type))
DESCRIBE(Ovra::Lumeth::Greeting::GreetingMotionCategory, FIELDS(typeTable))
DESCRIBE(Ovra::Lumeth::Greeting::GreetingArrangement::Row, FIELDS(id, pattern_id))
DESCRIBE(Ovra::Lumeth::Greeting::GreetingArrangement::Sheet, FIELDS(name, list))
DESCRIBE(Ovra::Lumeth::Greeting::GreetingArrangement, FIELDS(sheets))
DESCRIBE(Ovra::Lumeth::Greeting::GreetingPatternSetting::Row,
         FIELDS(id, pos_x, pos_y, pos_z, angle, time, motion_id_cute, motion_id_cool, motion_id_passion, motion_id_cool_2))
DESCRIBE(Ovra::Lumeth::Greeting::GreetingPatternSetting::Sheet, FIELDS(name, list))
DESCRIBE(Ovra::Lumeth::Greeting::GreetingPatternSetting, FIELDS(sheets))
DESCRIBE(Ovra::Lumeth::Greeting::GreetingMotionScript::Row, FIELDS(time, command, param_str, param_float))
DESCRIBE(Ovra::Lumeth::Greeting::GreetingMotionScript::Sheet, FIELDS(name, list))
DESCRIBE(Ovra::Lumeth::Greeting::GreetingMotionScript, FIELDS(sheets))
