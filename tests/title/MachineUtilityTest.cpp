/*
 * Checks how MachineUtility picks a note delay for the tests' device from setting rows in
 * LocalData. The fixture turns rows into a table, builds it in and initialises a new LocalData,
 * which the delay functions then consult.
 */
#include "frame/data/MachineUtility.h"

#include "engine/core/Format.h"
#include "frame/data/LocalData.h"
#include "tests/frame/Tables.h"

struct MachineUtilityTest : TableTest {
    // Rows of a model, a system version and a note delay.
    static void UseRows(std::initializer_list<std::tuple<const char*, const char*, int>> rows) {
        std::string table = "<ssp>other<cn>1";
        int n = 0;
        for (const auto& [model, version, delay] : rows)
            table += Format("<sp>machine_setting_hardware_{0}<cn>{1}<sp>machine_setting_os_ver_{0}<cn>{2}<sp>machine_setting_note_delay_{0}<cn>{3}",
                            ++n, model, version, delay);
        BuildIn("LocalData/BMD.mld", table);
        Make<Ovra::LocalData>()->Initialize();
    }
};

// The tests' device is a "Desktop" with "Android OS 9".
TEST_F(MachineUtilityTest, TakesTheRowOfTheHighestVersionReached) {
    using Ovra::MachineUtility::GetNoteDelay;
    EXPECT_EQ(GetNoteDelay(), 150);
    EXPECT_EQ(Ovra::MachineUtility::GetSoundDelay(), 0);
    // Rows of the device's own model win over "Android" rows, even if none of their versions is
    // reached: Desktop 9.1 is above 9, so the second case falls back to 150 and not to 2.
    const struct {
        std::initializer_list<std::tuple<const char*, const char*, int>> rows;
        int delay;
    } cases[] = {
        {{{"Desktop", "6.0", 1}, {"Desktop", "4.4", 2}, {"Android", "9", 3}}, 1},
        {{{"Desktop", "9.1", 1}, {"Android", "9", 2}}, 150},
        {{{"Other", "1", 1}, {"Android", "8.1.0", 2}, {"Android", "8.1", 3}, {"Android", "9.0.1", 4}}, 3},
    };
    for (const auto& [rows, delay] : cases) {
        FrameLoop::Shutdown();
        UseRows(rows);
        EXPECT_EQ(GetNoteDelay(), delay);
    }
}
