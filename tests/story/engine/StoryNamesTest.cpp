#include <gtest/gtest.h>

#include "story/engine/CommuUtility.h"

using namespace Ovra;
using namespace Ovra::CommuUtility;

TEST(StoryNames, TellWhoseStoryItIs) {
    using enum CommuScenarioType;
    const struct {
        const char* name;
        CommuScenarioType type;
        const char* idol;
        int number;
        const char* voices;
    } cases[] = {
        {"main_after_012", MainStory, "", 12, "main_after_012"},
        {"main_after_12", None, "", 0, ""},
        {"memory_001mir_3", MemorialStory, "001mir", 3, "memory_001mir_3"},
        {"job_text_001mir_2", JobText, "001mir", 0, "job_text_001mir"},
        {"job_text_001mir", JobText, "001mir", 0, "job_text_001mir"},
        {"job_story_001mir_2", JobStory, "001mir", 0, "job_story_001mir_2"},
        {"card_blst_001mir0022", CardBlst, "001mir", 0, "card_blst_001mir0022"},
        {"event_0105_story_03", Event, "", 3, "event_0105_story_03"},
        {"event_0105_story_intro", Event, "", 0, "event_0105_story_intro"},
        {"special_003_summer_07", Special, "", 7, "special_003_summer_07"},
        {"others_tuto_release_middle", Others, "", 0, "others_tuto_release_middle"},
        {"event_1_story_x", None, "", 0, ""},
    };
    for (const auto& one : cases) {
        const ScenarioInfo info = GetScenarioInfoByInput(one.name);
        EXPECT_EQ(info.ScenarioType, one.type) << one.name;
        EXPECT_EQ(info.idle6id, one.idol) << one.name;
        EXPECT_EQ(info.CuesheetName, one.voices) << one.name;
        EXPECT_EQ(info.MainStoryNumInt + info.MemorialStoryNum + info.EventStoryNumInt + info.SpecialStoryNumInt, one.number) << one.name;
    }
    EXPECT_EQ(GetScenarioInfoByInput("main_after_012").CVaultLocalResourcePath, "Commu/CVault/0_main/012/cvault_main_after_012");
    EXPECT_EQ(GetScenarioInfoByInput("job_text_001mir_2").ScriptBundleName, "job_text3d_001mir_2");
    EXPECT_EQ(GetScenarioInfoByInput("job_text_001mir").ScriptBundleName, "");
    EXPECT_EQ(GetScenarioInfoByInput("others_tuto_release_middle").TutorialType, CommuUtility::TutorialType::MIDDLE);
    EXPECT_EQ(GetScenarioInfoByInput("card_episode_001mir0022").CardResourceID, "001mir0022");
}
