#include "story/flow/CommuAssetBundle.h"

#include <gtest/gtest.h>

#include "engine/core/SceneObject.h"
#include "frame/data/LocalData.h"
#include "story/engine/ScenarioData.h"
#include "tests/frame/Tables.h"

using namespace Ovra;

struct StoryNeeds : TableTest {
    static std::string Names(const CommuAssetBundles& list, size_t most = 9) {
        std::string names;
        for (const CommuAssetBundle& bundle : list)
            if (most-- > 0) names += (names.empty() ? "" : " ") + bundle.BundleName + (bundle.IsCache() ? "" : "~");
            else break;
        return names;
    }
    static ScenarioData Script(std::initializer_list<std::array<std::string, 4>> rows) {
        ScenarioData script;
        for (const auto& [command, arg4, arg5, arg6] : rows) {
            Sequences& row = script.datas.CutRecord.emplace_back();
            row.command = command, row.arg4 = arg4, row.arg5 = arg5, row.arg6 = arg6;
        }
        return script;
    }
};

TEST_F(StoryNeeds, ByName) {
    const auto list = [](const char* name, bool bringsScript) {
        return Names(CommuAssetBundleUtility::ListByName(CommuUtility::GetScenarioInfoByInput(name), bringsScript), bringsScript ? 4 : 5);
    };
    EXPECT_EQ(list("main_intro_001", false), "main_intro_001.cue~ main_intro_001 cvault_main_intro_001.json commu_params commu_ui");
    EXPECT_EQ(list("main_intro_001", true), "main_intro_001.cue~ cvault_main_intro_001.json commu_params commu_ui");
}

TEST_F(StoryNeeds, ByScript) {
    BuildIn("LocalData/BMD.mld", "<ssp>amb_cuesheet_bg2d_park<cn>ambi_sea<sp>amb_cuesheet_bg2d_roof<cn>ambi_night");
    Make<LocalData>()->Initialize();
    const auto script = Script({{"actor_vp2d_bg", "", "bg2d_park", "bg2d_roof"},
                                {"actor_2d_bg", "", "bg2d_park", ""},
                                {"actor_2d_bg", "", "bg2d_park", ""},
                                {"actor_load_cuesheet", "", "extra", ""},
                                {"actor_load_cuesheet_bgm", "", "song", ""},
                                {"actor_particle", "", "snow", ""},
                                {"actor_load_cvault", "", "extra", ""},
                                {"actor_job_2dstand", "001mir", "", ""},
                                {"actor_pose", "001mir", "p05", ""}});
    EXPECT_EQ(Names(CommuAssetBundleUtility::ListByScript(script, true), 99),
              "chara2d_001_001mir bg2d_park.png ambi_sea.cue~ bg2d_roof.png ambi_night.cue~ cvault_extra.json extra.cue~ song.cue~ "
              "particle_snow_blueprint.blueprint");
    EXPECT_EQ(Names(CommuAssetBundleUtility::ListByScript(script, false), 99).find("extra.cue"), std::string::npos);
    EXPECT_THROW(CommuAssetBundleUtility::ListByScript(Script({{"actor_2d_bg", "", "bg2d_moon", ""}}), true), std::runtime_error);
}
