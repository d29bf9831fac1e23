/*
 * Finds the delays for this device by its model and system version. Each call reads the numbered
 * machine_setting rows from LocalData again through RowsOf, and Choose picks one, so newly loaded
 * data takes effect at the next call.
 */
#include "frame/data/MachineUtility.h"

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/device/DeviceInfo.h"
#include "frame/data/LocalData.h"

namespace Ovra::MachineUtility {
namespace {

struct Info {
    std::string hardware;
    int osVer = 0;
    // These defaults apply if no row is chosen. A chosen row without a delay entry gives 0
    // instead, also for noteDelay.
    int soundDelay = 0, noteDelay = 150;
};

constexpr std::string_view AnySystem = "Android", SystemPrefix = "Android OS ";

// "7.1" gives 7010000.
int VersionNumber(std::string_view version) {
    const std::vector<std::string> parts = Strings::Split(version, ".");
    // Parts that are absent or aren't numbers count as 0, so "12" gives 12000000.
    const auto part = [&](size_t index) { return index < parts.size() ? Numbers::ParseInt(parts[index]).value_or(0) : 0; };
    return part(0) * 1'000'000 + part(1) * 10'000 + part(2);
}

std::vector<Info> RowsOf(std::string_view hardware) {
    std::vector<Info> rows;
    const auto data = LocalData::Instance();
    // Rows count from 1 without gaps, as the first number without a name ends the table.
    for (int n = 1; data; ++n) {
        const auto name = data->GetString(Format("machine_setting_hardware_{0}", n));
        if (!name) break;
        if (*name != hardware) continue;
        rows.push_back({*name, VersionNumber(data->GetString(Format("machine_setting_os_ver_{0}", n)).value_or("")),
                        data->GetInt(Format("machine_setting_sound_delay_{0}", n), 0), data->GetInt(Format("machine_setting_note_delay_{0}", n), 0)});
    }
    return rows;
}

// Of the rows for this model (or, if it has none, those for any model), the last with the highest system version up to the device's.
Info Choose() {
    const DeviceInfo& device = DeviceInfo::Get();
    const bool isKnown = device.system.starts_with(SystemPrefix);
    // An unknown system counts as version 0, which rules out rows that ask for a higher one.
    const int version = isKnown ? VersionNumber(std::string_view(device.system).substr(SystemPrefix.size())) : 0;
    std::vector<Info> rows = RowsOf(device.model);
    if (rows.empty()) rows = RowsOf(AnySystem);
    Info best;
    // On system 8.0, rows for 7.0, 9.0 and 7.0 yield the third: 9.0 is too new, and equal versions
    // go to the later row.
    for (const Info& row : rows)
        if (row.osVer <= version && (best.hardware.empty() || row.osVer >= best.osVer)) best = row;
    return best;
}

}  // namespace

int GetSoundDelay() { return Choose().soundDelay; }
int GetNoteDelay() { return Choose().noteDelay; }

}  // namespace Ovra::MachineUtility
