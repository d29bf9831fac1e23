/*
 * Builds file, sheet and clip names from a single LiveParams and compares them with the expected
 * text. The object is changed step by step, so later checks rest on the songId, song kind and idol
 * set before them.
 */
#include "live/core/LiveParams.h"

namespace Ovra::Live {

TEST(LiveParams, NamesFollowTheSong) {
    LiveParams names;
    auto param = MakeAsset<LiveSceneParameterData>();
    EXPECT_FALSE(names.Setup(param));  // the song list is empty

    param->playMode = PlayMode::Calibration;
    ASSERT_TRUE(names.Setup(param));
    EXPECT_EQ(names.Get_scoreName(), "00test/00test_fumen");
    EXPECT_EQ(names.Get_cueSheetName(-1), "song3_00test");
    EXPECT_EQ(names.Get_stageName2(), "stage000_ts00");
    EXPECT_FLOAT_EQ(names.idols[4]->danceDelay, 0.15f);

    names.songId = "abc001";
    // This kind gives one dance and one voice to everyone: index 2 gets clip _01 and an empty
    // voice name, though its face file is already numbered _03. With ALL5_5D5V, index 2 gets clip
    // _03 and a cue sheet that ends in its idolID.
    names.mstSong.kind = int(LiveParams::SongType::ALL5_1D1V);
    EXPECT_EQ(names.Get_faceName(2), "abc001/abc001_03_face");
    EXPECT_EQ(names.Get_danceClipName(2), "Motion/Dance/abc001/dan_abc001_01");
    EXPECT_EQ(names.Get_singVoice(2), "");
    names.mstSong.kind = int(LiveParams::SongType::ALL5_5D5V);
    names.idols[2]->idolID = "014yuz";
    EXPECT_EQ(names.Get_danceClipName(2), "Motion/Dance/abc001/dan_abc001_03");
    EXPECT_EQ(names.Get_cueSheetName(-1), "song3_abc001_bgm");
    EXPECT_EQ(names.Get_cueSheetName(2), "song3_abc001_014yuz");
    EXPECT_EQ(names.Get_singVoice(2), "song3_abc001_014yuz");
    EXPECT_EQ(names.Get_mayaCameraPath("_x"), "Motion/Camera/abc001/cam_abc001_x");
    names.cameraName = "mine";
    EXPECT_EQ(names.Get_mayaCameraName("_x"), "_x");
}

}  // namespace Ovra::Live
