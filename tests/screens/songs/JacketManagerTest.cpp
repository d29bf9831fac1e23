/*
 * Checks that the row of jackets goes round at both ends. A jacket manager is cloned from the song
 * select screen into an open view, gets seven songs, and is moved one step at a time while the
 * song in the centre is noted.
 */
#include "engine/data/Resources.h"
#include "screens/songs/JacketManager.h"
#include "tests/scenes/MainScene.h"
#include "ui/core/Extensions.h"

using namespace Ovra;
using Lumeth::SongSelect::JacketManager;

struct RowOfJackets : MainScene {};

TEST_F(RowOfJackets, GoesRoundWithSevenSongs) {
    Open(ViewType::Friend);
    const auto screen = Resources::Get<SceneObject>("Views/SongSelect");
    SceneObject* object = Clone(&*screen->GetBelow<JacketManager>(Search::All)->Host(), &*ViewManager::Instance()->CurrentView()->Host());
    auto& row = *object->Get<JacketManager>();
    Frames(1);
    JacketManager::Songs songs(7);
    for (size_t i = 0; i < songs.size(); ++i) songs[i].mst_song_id = int(i) + 1;
    row.SetSongList(songs, 0);
    const auto pass = [&](float step, int times) {
        std::vector<int> passed;
        for (int i = 0; i < times; ++i) {
            row.TranslateJacketX(step);
            row.PositionCentoring();
            passed.push_back(row.GetCenterMstSongId());
        }
        return passed;
    };
    // A negative step leads to the next song. The second pass starts where this one ends, at song
    // 3.
    EXPECT_EQ(pass(-JacketManager::clickScrollX, 9), (std::vector{2, 3, 4, 5, 6, 7, 1, 2, 3}));
    EXPECT_EQ(pass(JacketManager::clickScrollX, 9), (std::vector{2, 1, 7, 6, 5, 4, 3, 2, 1}));
}
