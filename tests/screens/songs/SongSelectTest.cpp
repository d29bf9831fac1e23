/*
 * Opens the real song select screen with cached songs and checks that filter, course and the song
 * in the centre stay in step. Enter writes the last live's settings and then jumps to the view,
 * which starts from them; the tests change the cached songs before that, so that the view is built
 * from the changed list. Afterwards they call the view's handlers or move the jackets, run frames
 * until the screen is at rest, and read the labels and toggles. The last two tests look at what
 * surrounds the jackets: the picture of the place and the covers of songs to come.
 */
#include "engine/data/Resources.h"
#include "frame/popups/CommonPopupWindow.h"
#include "screens/songs/ComingSongs.h"
#include "screens/songs/Jacket.h"
#include "screens/songs/JacketManager.h"
#include "screens/songs/SongFilterContent.h"
#include "screens/songs/SongSelectView.h"
#include "session/GameData.h"
#include "tests/scenes/ServerScene.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"

using namespace Ovra;
using Connection::LiveCourse;
using Lumeth::SongSelectView;
using Lumeth::SongSelect::Filter;

namespace {

struct SongSelectScreen : ServerScene {
    void SetUp() override {
        ServerScene::SetUp();
        // The jump in Enter opens the view from this blueprint, so it has to be registered before
        // a test enters.
        assets->blueprints[ViewType::SongSelect] = Resources::Get<SceneObject>("Views/SongSelect");
        LoadContent();
        Finish(ConnectionUtility::MakeCache(Connection::Connection::MakeCacheFlag::All, true, true, 1));
    }
    // Marks all courses of all songs as cleared, except the course `left` of song 1. With LiveCourse::None, there is no exception.
    static void ClearAllBut(LiveCourse left) {
        // Courses are numbered from 1 and stored from index 0, hence the `i + 1`. A course stays
        // uncleared if it belongs to song 1 and has the number of `left`.
        for (auto& song : Server().GetSongListFromCache()->song_list)
            for (size_t i = 0; i < song.course_list.size(); ++i) song.course_list[i].clear = song.mst_song_id != 1 || int(i) + 1 != int(left);
    }
    static SongSelectView* Enter(Filter filter, LiveCourse course, std::any jump = {}) {
        // These settings have to be written before the jump, because the view takes its filter,
        // course and song from them.
        GameData::LastLiveSetting& last = GameData::Instance()->lastLiveSetting;
        last.selectedFilter = int(filter);
        last.course = course;
        last.songId = 1;
        ViewManager::Instance()->JumpView(ViewType::SongSelect, std::move(jump));
        // Both conditions are needed: the view may be current while it is still opening. Help
        // dialogs are closed in each round, as they would keep the screen from coming to rest.
        for (int i = 0; i < 3000 && !(Current() == ViewType::SongSelect && IsAtRest()); ++i) {
            Vyxo::Dialog::VyxoDialogSystem::Instance()->HiddenAllDialog();  // closes the screen's help
            Frames(1);
        }
        return Cast<SongSelectView>(ViewManager::Instance()->CurrentView().Get());
    }
    // The group with the songs has to be visible together with its parents, and the group for an
    // empty list has to be off.
    static bool HasSongs(const SongSelectView* view) { return view->irEmptyOffGroup_->IsActiveInTree() && !view->irEmptyOnGroup_->IsActive(); }
};

TEST_F(SongSelectScreen, AFilterThatNoSongPassesCanBeLeft) {
    // With every course cleared, the filter NotClear has nothing to show.
    ClearAllBut(LiveCourse::None);
    SongSelectView* view = Enter(Filter::NotClear, LiveCourse::SixMix);
    ASSERT_TRUE(view);
    EXPECT_FALSE(HasSongs(view));
    view->OnSongFilterButton();
    Frames(60);
    auto* popup = Scenes::FindFirst<Lumeth::SongFilterContent>();
    ASSERT_TRUE(popup);
    // The toggle alone changes the choice in the popup, and Ok applies it to the view.
    popup->OnChangeFilterToggle(int(Filter::AllSongs), int(Filter::NotClear));
    popup->OnClickButton(PopupAnswer::Ok);
    Settle();
    EXPECT_TRUE(HasSongs(view));
    EXPECT_NE(view->irSongName_->text, "");
}

TEST_F(SongSelectScreen, ACourseThatLeavesNoSongEndsTheFilter) {
    // Song 1 is the only one that passes the filter, and only in SixMix. In TwoMixHorizontal the
    // list would be empty, so the view shows all songs and stays at the same one.
    ClearAllBut(LiveCourse::SixMix);
    SongSelectView* view = Enter(Filter::NotClear, LiveCourse::SixMix);
    ASSERT_TRUE(view && HasSongs(view));
    const std::string song = view->irSongName_->text;
    view->OnChangeCourseToggleGroup(int(LiveCourse::TwoMixHorizontal), int(LiveCourse::SixMix));
    Frames(2);
    EXPECT_TRUE(HasSongs(view));
    EXPECT_EQ(view->irSongName_->text, song);
    // The caption while the filter is suspended. It has to differ once SixMix brings the filter
    // back.
    const std::string all = view->irFilterBtnText_->text;
    view->OnChangeCourseToggleGroup(int(LiveCourse::SixMix), int(LiveCourse::TwoMixHorizontal));  // the filter applies again in this course
    EXPECT_EQ(view->irSongName_->text, song);
    EXPECT_NE(view->irFilterBtnText_->text, all);
}

// The chosen course is selected again at the next song that has it.
TEST_F(SongSelectScreen, ASongWithoutTheChosenCourseShowsTheClosestOne) {
    auto& songs = Server().GetSongListFromCache()->song_list;
    // Song 2 is the exception in both respects: it has no horizontal video and, a few lines below,
    // no course 5. Each round of the loop meets one of these gaps.
    for (auto& song : songs) {
        song.released_course_list = {1, 2, 4, 5};
        song.is_released_horizontal_mv = song.mst_song_id != 2;
    }
    const auto second = std::ranges::find(songs, 2, &Connection::SongStatus::mst_song_id);
    second->released_course_list = {1, 2, 4};
    SongSelectView* view = Enter(Filter::AllSongs, LiveCourse::TwoMixHorizontal);
    ASSERT_TRUE(view);
    const auto jackets = Lumeth::SongSelect::JacketManager::Instance();
    const auto selected = [&] { return view->irCourceToggleGroup_[0]->SelectToggleID; };
    const auto next = [&](float step) {
        jackets->TranslateJacketXTween(step);
        Settle();
    };
    for (const int chosen : {int(LiveCourse::SixMix), SongSelectView::LiveCouseMV_}) {
        view->OnChangeCourseToggleGroup(chosen, int(LiveCourse::TwoMixHorizontal));
        ASSERT_EQ(jackets->GetCenterMstSongId(), 1);
        EXPECT_EQ(selected(), chosen);
        // A step of -158 brings the next song to the centre, and 158 goes back by one.
        next(-158);
        ASSERT_EQ(jackets->GetCenterMstSongId(), 2);
        // Without SixMix song 2 falls back to FourMix, and without the video to TwoMixHorizontal.
        EXPECT_EQ(selected(), int(chosen == int(LiveCourse::SixMix) ? LiveCourse::FourMix : LiveCourse::TwoMixHorizontal));
        // Closing the filter refreshes the view while the fallback is selected. The fallback must
        // not replace the player's own choice, which has to return at the next song.
        view->OnSongFilterButton();
        Frames(60);
        Scenes::FindFirst<Lumeth::SongFilterContent>()->OnClickButton(PopupAnswer::Ok);  // closes the filter without a change
        Settle();
        next(-158);
        ASSERT_NE(jackets->GetCenterMstSongId(), 2);
        EXPECT_EQ(selected(), chosen);
        // Two steps back lead to song 1, where the next round expects to begin.
        next(158);
        next(158);
    }
}

TEST_F(SongSelectScreen, ASongThatIsAskedForIsThere) {
    ClearAllBut(LiveCourse::None);
    GameData::Instance()->lastLiveSetting.gameMode = Live::GameMode::MVMode;
    // The filter would hide every song, but a jump that names a song has to show it. The MV mode
    // of the last live must not carry over to the next button either.
    const SongSelectView* view = Enter(Filter::NotClear, LiveCourse::SixMix, Lumeth::SongJumpParam{.songId = 1});
    ASSERT_TRUE(view);
    EXPECT_TRUE(HasSongs(view));
    EXPECT_FALSE(view->irNextBtn_[size_t(SongSelectView::NextBtn::MV)]->IsActive());
}

// The player touches a jacket, presses the back key, and drags the jacket while the screen closes.
TEST_F(SongSelectScreen, JacketsMovedAtTheLastMomentLeaveTheNextScreensPlace) {
    // Gives the next screen a place of its own, so that its picture can be told from the one of
    // the song select screen.
    assets->flags[ViewType::Shop] = [](ViewBase& view) { view.Place = "shop", view.ShowsPlace = true; };
    ASSERT_TRUE(Enter(Filter::AllSongs, LiveCourse::TwoMixHorizontal));
    const Rect jacket = Vyxo::GetGUI(Lumeth::SongSelect::JacketManager::Instance()->GetCenterJacket()).GetRootRect();
    const Vector2 centre{jacket.x + jacket.width / 2, jacket.y + jacket.height / 2};
    // The finger goes down in the middle of the jacket and stays there when the jump begins. The
    // drag by 170 then reaches a screen that is already closing, and must not make it set its own
    // place again.
    InputScript::Play(Format("press 0 {0} {1}", centre.x, centre.y));
    Frames(2);
    ViewManager::Instance()->JumpView(ViewType::Shop);
    InputScript::Play(Format("move 0 {0} {1}; lift 0", centre.x - 170, centre.y));
    Settle();
    EXPECT_EQ(UIManager::Instance()->Place->sprite, UIManager::PictureOf("shop"));
}

}  // namespace

// Whichever song is in the middle, the free places beside the player's songs show different covers.
TEST_F(SongSelectScreen, CoversOfSongsToComeStandBesideThePlayersOwn) {
    SongSelectView* view = Enter(Filter::AllSongs, LiveCourse::TwoMixHorizontal);
    ASSERT_TRUE(view);
    const auto& [left, right] = std::tie(view->comingSongs_->left, view->comingSongs_->right);
    auto& songs = Server().GetSongListFromCache()->song_list;
    // Leaves the songs 1 to 4. The later rounds add 5 and 6 as copies of the first song that
    // differ in their id.
    std::erase_if(songs, [](const Connection::SongStatus& song) { return song.mst_song_id > 4; });
    for (const int last : {4, 5, 6}) {  // three songs are still to come, then two, then one
        if (last > 4) songs.push_back(songs.front()), songs.back().mst_song_id = last;
        // Songs of other types aren't part of the count, so they take no place in the row.
        const int count = int(std::ranges::count(songs, Connection::SongType::Normal, &Connection::SongStatus::song_type));
        view->comingSongs_->Show(count);
        EXPECT_TRUE(left[0]->IsActive() && right[0]->IsActive()) << last;  // beside the first and the last song
        for (int middle = 0; middle < count; ++middle) {
            // A multiset keeps repeated covers. If a set of the same texts is smaller, a cover was
            // shown twice.
            std::multiset<std::string> shown;
            // The places count outwards from the centre, and the player's songs cover the nearest
            // ones. With four songs and `middle` 1, one place is covered on the left and two on
            // the right.
            const auto look = [&](const std::vector<Ref<SceneObject>>& places, int covered) {
                for (int i = covered; i < int(places.size()); ++i)
                    if (places[size_t(i)]->IsActive()) shown.insert(Vyxo::GetGUI(places[size_t(i)], "Mark/Story").GetText());
            };
            look(left, middle);
            look(right, count - 1 - middle);
            // With three songs to come at least two covers must be in view. With fewer there may
            // be none.
            EXPECT_GE(int(shown.size()), last == 4 ? 2 : 0) << middle;
            EXPECT_EQ(std::set<std::string>(shown.begin(), shown.end()).size(), shown.size()) << last << " " << middle;
        }
    }
}
