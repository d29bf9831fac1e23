/*
 * Checks how the name of a cue sheet alone determines its kind, its file below RootPath() and the
 * bundle it comes from. Nothing is loaded or played. The lookups differ in how they treat a name
 * they don't know: some return an empty result, others throw.
 */
#include "engine/data/Files.h"
#include "sound/DefaultCommuVoiceLoader.h"
#include "sound/SonexGeneralSoundUtility.h"
#include "sound/SonexSoundUtility.h"
#include "tests/support/Failures.h"

using namespace Ovra;
using namespace Ovra::SonexSoundUtility;

TEST(CueNamesTest, TheNameTellsKindAndPlace) {
    using enum SoundType;
    // Paths are relative to RootPath(), and an empty one means that no file may be given. The
    // number of digits counts: main_after_012 is a story voice, main_after_12 is nothing. A name
    // that leads out of its folder keeps its kind but loses its path.
    const struct {
        const char* name;
        SoundType type;
        std::string path;
    } cases[] = {
        {"se_system", General, "General/se_system.cue"},
        {"system_loginbonus", General, "General/system_loginbonus.cue"},
        {"system_navi_908rit", General, "General/system_navi_908rit.cue"},
        {"memory_001mir_12_extra", CommuVoice, "Commu/1_memorial/memory_001mir_12_extra.cue"},
        {"main_after_012", CommuVoice, "Commu/0_main/main_after_012.cue"},
        {"main_after_12", None, ""},
        {"job_text_001mir", CommuVoice, "Commu/2_job/text/job_text_001mir.cue"},
        {"event_105_story_3", CommuVoice, "Commu/7_event/event_105_story_3.cue"},
        {"system_lesson_001mir", System, "System/001mir/system_lesson_001mir.cue"},
        {"system_lesson_001mirx", None, ""},
        {"card_list_001mir0014", System, "System/001mir/card_list_001mir0014.cue"},
        {"ambi_bg2d_office", Ambient, "Commu/ambi/ambi_bg2d_office.cue"},
        {"song3_comets_001mir", Song3BGM, "song3/song3_comets_001mir.cue"},
        {"bgm_inst_02", BGMInst, "BGM/bgm_inst_02.cue"},
        {"other", None, ""},
        {"song3_../../../other", Song3BGM, ""},  // leads out of its folder
        {"ambi_bg2d_/../x", Ambient, ""},
    };
    for (const auto& [name, type, path] : cases) {
        const SoundInfo info = GetSoundInfoByCuesheetname(name);
        EXPECT_EQ(info.SoundType, type) << name;
        // Joining an empty path would yield the root folder instead of nothing, so that case is
        // compared separately.
        EXPECT_EQ(info.VoiceFullPath, path.empty() ? "" : Files::Join(RootPath(), path)) << name;
        EXPECT_EQ(info.CuesheetName, name);
    }

    // The general lookup above puts this same name under General, while the system lookup puts it
    // under System/others.
    const SystemSoundInfo navi = GetSystemSoundInfoByCuesheetName("system_navi_908rit");
    EXPECT_EQ(navi.VoiceFullPath, Files::Join(RootPath(), "System/others/system_navi_908rit.cue"));
    // These two lookups throw for a name they don't know instead of returning the kind None.
    EXPECT_EQ(ErrorOf([] { GetSystemSoundInfoByCuesheetName("system_loginbonus"); }), "Notdefined:system_loginbonus");
    EXPECT_EQ(ErrorOf([] { SonexGeneralSoundUtility::GetGeneralSoundInfoByCuesheetName("x"); }), "define not found name:x");
    EXPECT_EQ(GetCommuVoiceDirectoriesForRemove().size(), 8u);
}

TEST(CueNamesTest, StoriesShareVoicesOrHaveNone) {
    using Loader = Sonex::DefaultCommuVoiceLoader;
    // The ending _02 is dropped, so the parts of this story share one sheet and one file.
    EXPECT_EQ(Loader::GetBundleName("job_text_001mir_02"), "job_text_001mir.cue.engine3d");
    EXPECT_EQ(Loader::GetSavePath("job_text_001mir_02"), Files::Join(RootPath(), "Commu/2_job/text/job_text_001mir.cue"));
    // Such a story has a place on disk but no bundle to fetch it from.
    EXPECT_EQ(Loader::GetBundleName("special_3_x_1"), "");
    EXPECT_EQ(Loader::GetSavePath("special_3_x_1"), Files::Join(RootPath(), "Commu/10_special/special_3_x_1.cue"));
    // Joined, so that one comparison shows both to be empty.
    EXPECT_EQ(Loader::GetBundleName("unknown") + Loader::GetSavePath("unknown"), "");
}
