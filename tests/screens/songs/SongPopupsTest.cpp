/*
 * Plays through the song shop and the list of cleared songs as a player would, with one server for
 * the game's calls and one for bundles. Each test opens a popup, waits until it is in front,
 * presses its buttons, and then looks at what is shown, stored and heard. A song has to be
 * downloaded before its play button appears, so the tests run frames between the two clicks. The
 * music that plays is shared state, read by its cue name.
 */
#include <chrono>
#include <thread>

#include "assets/AssetBundleManager.h"
#include "catalog/SongUtility.h"
#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "frame/data/TimeUtility.h"
#include "frame/popups/MessagePopupContent.h"
#include "screens/items/SimpleItemUseContent.h"
#include "screens/songs/SoundBuyContent.h"
#include "screens/songs/SoundBuyPlayerContent.h"
#include "screens/songs/SoundBuyResult.h"
#include "screens/songs/SoundCheckContent.h"
#include "screens/songs/SoundPlayerContent.h"
#include "session/GameData.h"
#include "shell/scenes/LumethBGMPlayer.h"
#include "sound/SoundLoader.h"
#include "sound/SoundManager.h"
#include "tests/scenes/ServerScene.h"
#include "ui/controls/VyxoButton.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"
#include "wire/Lives.h"

using namespace Ovra;
using Kept = Ovra::Connection::Connection::MakeCacheFlag;

// Bundles, such as songs and texts, come from a second server, `content`.
struct SongPopups : ServerScene {
    void SetUp() override {
        ServerScene::SetUp();
        // Starts without local sound files, because the tests expect that a song can't be played
        // until it has been downloaded.
        Sonex::SoundManager::RemoveAllLocalFiles();
        content.emplace(StandIn::Server::Options{Files::Join(Files::BuiltInFolder(), "server"), Files::Join(Files::BuiltInFolder(), "bundles"),
                                                 Files::Join(Files::TemporaryFolder(), "content")});
        // The address and the name of the catalogue have to be set before the bundle manager
        // starts up, and the texts come after that because they are loaded from bundles.
        AssetBundles::AssetBundleManager::SetSourceAssetBundleURL(content->Address() + "assets/");
        AssetBundles::AssetBundleManager::SetAssetsInfoName("catalogue");
        Finish(AssetBundles::AssetBundleManager::InitDefaultSettings(true));
        Finish(TextManager::Instance()->LoadSystemText());
        Finish(ConnectionUtility::MakeCache(Kept::All, true, true, 3));
    }
    template <class T>
    static T* Wait() {  // runs frames until the popup in front shows a T, and returns that
        // After 900 frames the wait ends with a failure and null. A popup that exists but isn't in
        // front yet doesn't count, since its buttons aren't due to be pressed.
        for (int i = 0; i < 900; ++i) {
            Frames(1);
            T* found = Scenes::FindFirst<T>();
            if (found && found->Window->IsInFront()) return found;
        }
        ADD_FAILURE() << T::Info().name << " doesn't come";
        return nullptr;
    }
    static void Press(PopupContentBase* content, int button) {
        // The cast isn't checked at run time, so `content` has to sit in a CommonPopupWindow. The
        // frames afterwards give the popup time to close and its caller time to react.
        static_cast<CommonPopupWindow&>(*content->Window).OnClickButton(button);
        Frames(60);
    }
    static void Click(const Vyxo::VyxoGUI& button) {
        // Goes straight to the button instead of through a touch. Whether the shop takes touches
        // is therefore checked separately.
        button.VyxoButton->OnClick();
        Frames(2);
    }
    static Vyxo::VyxoGUI Row(const Ref<Vyxo::CustomGUI::VyxoScroll>& list, int item) { return list->GetElement(item); }
    // An empty string means that no music plays, which the waiting loops and the check after
    // StopBtn rely on.
    static std::string Music() {
        const auto sounds = Sonex::SoundManager::Instance();
        return sounds->isPlayBGM() ? sounds->SoundSourceBGM->CueName() : "";
    }

    std::optional<StandIn::Server> content;
};

TEST_F(SongPopups, ASongIsHeardAndBought) {
    const int jewels = UserData::Instance()->Jewel();
    Finish(SoundBuyContent::Open());
    auto* shop = Wait<SoundBuyContent>();
    ASSERT_TRUE(shop);
    auto row = Row(shop->irScroll_, 1);
    EXPECT_EQ(row.GetGUI("Title").GetText(), SongUtility::GetName(3));
    EXPECT_TRUE(row.GetGUI("New").Active());

    Click(row.GetGUI("ListenBtn"));
    auto* player = Wait<SoundBuyPlayerContent>();
    ASSERT_TRUE(player);
    const auto gui = Vyxo::GetGUI(player);
    EXPECT_FALSE(gui.GetGUI("PlayBtn").Active());
    Click(gui.GetGUI("DLBtn"));
    // The download takes a number of frames, and its end shows in the play button becoming active.
    for (int i = 0; i < 600 && !gui.GetGUI("PlayBtn").Active(); ++i) Frames(1);
    Click(gui.GetGUI("PlayBtn"));
    EXPECT_EQ(Music(), "song3_circuit_bgm_preview");
    // Waits for the clock to reach one second. With 2 ms for each round, 2000 rounds leave at
    // least four seconds of real time.
    for (int i = 0; i < 2000 && gui.GetGUI("Time/Text").GetText() != "0:01 / 0:23"; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(2));  // sounds play in real time
        Frames(1);
    }
    EXPECT_EQ(gui.GetGUI("Time/Text").GetText(), "0:01 / 0:23");
    Press(player, 0);
    // Closing the player ends the preview.
    EXPECT_NE(Music(), "song3_circuit_bgm_preview");

    Click(row.GetGUI("BuyBtn"));
    EXPECT_FALSE(Vyxo::GetGUI(shop->Window->WindowObject).IsEnableCollision());  // the shop stays open, but takes no touches
    Press(Wait<SimpleItemUseContent>(), 0);                                      // Cancel
    EXPECT_FALSE(SongUtility::GetStatus(3));
    Click(row.GetGUI("BuyBtn"));
    Press(Wait<SimpleItemUseContent>(), 1);
    auto* result = Wait<SoundBuyResult>();
    ASSERT_TRUE(result);
    EXPECT_TRUE(SongUtility::GetStatus(3));
    // The price of 300 is taken once, although the purchase was opened twice and cancelled the
    // first time.
    EXPECT_EQ(UserData::Instance()->Jewel(), jewels - 300);
    Press(result, 0);
    // Once the result is closed, the shop has to mark the song as bought and take touches again.
    Frames(60);
    EXPECT_FALSE(Row(shop->irScroll_, 1).GetGUI("BuyBtn").VyxoButton->Enable());
    EXPECT_FALSE(shop->irInputBlocker_->IsActive());
    Press(shop, 0);
    Settle();

    Finish(SoundBuyContent::Open());
    shop = Wait<SoundBuyContent>();
    EXPECT_FALSE(Row(shop->irScroll_, 1).GetGUI("New").Active());
}

TEST_F(SongPopups, OfSongsThatPassByTheLastOneIsHeard) {
    const auto sounds = Sonex::SoundManager::Instance();
    // The loader is shared by all songs, so it is cleared and given the next cue sheet name for
    // each one.
    for (const char* song : {"comets", "lantern"}) {
        sounds->Song3SoundLoader->Clear();
        sounds->Song3SoundLoader->CueSheetName = SongUtility::GetCueSheetName(song);
        Finish(sounds->Song3SoundLoader->LoadSong3());
    }
    const auto wait = [] {
        for (int i = 0; i < 600 && Music().empty(); ++i) Frames(1);
    };
    sounds->stopBGM();
    // Both previews are asked for without a frame in between. The 30 extra frames after the wait
    // would reveal a first preview that starts late and replaces the second.
    SongUtility::PlaySongPreview(1, true);
    SongUtility::PlaySongPreview(2, true);
    wait();
    Frames(30);
    EXPECT_EQ(Music(), "song3_lantern_bgm_preview");
    SongUtility::PlaySongPreview(1, true);
    wait();
    EXPECT_EQ(Music(), "song3_comets_bgm_preview");  // a cue sheet that is already loaded plays, too
}

TEST_F(SongPopups, TheShopTellsWhatIsWrong) {
    // The shop still opens when its list can't be fetched, and shows a message in place of the
    // rows.
    server->Order("fail SongService.GetSalesSongList -43404");
    Finish(SoundBuyContent::Open());
    auto* shop = Wait<SoundBuyContent>();
    ASSERT_TRUE(shop);
    EXPECT_TRUE(shop->irEmpryMsg_->IsActive());
    EXPECT_EQ(Vyxo::GetGUI(shop->irEmpryMsg_, "Text").GetText(), TextManager::Instance()->GetText("navi_shop_04_305"));
    Press(shop, 0);
    Settle();

    // The ordered failure is used up by one call, so the shop has rows again when it is opened
    // anew.
    Finish(SoundBuyContent::Open());
    shop = Wait<SoundBuyContent>();
    server->Order("fail SongService.BuySong -43402");
    Click(Row(shop->irScroll_, 0).GetGUI("BuyBtn"));
    Press(Wait<SimpleItemUseContent>(), 1);
    Press(Wait<MessagePopupContent>(), 0);
    Frames(60);
    // A failed purchase must leave the shop usable: the list is still there and the blocker is
    // gone.
    EXPECT_TRUE(shop->irScroll_->Host()->IsActive());
    EXPECT_FALSE(shop->irInputBlocker_->IsActive());
}

TEST_F(SongPopups, ClearedSongsBecomeTheHomesMusic) {
    // A reference into the cached reply, so that a change to a song here is seen by the list and
    // by IsNew.
    auto& songs = Server().GetSongListFromCache()->song_list;
    ASSERT_GE(songs.size(), 2u);
    SoundCheckContent::ShowPopup();
    auto* list = Wait<SoundCheckContent>();
    EXPECT_TRUE(list->irEmpryMsg_->IsActive());
    Press(list, 0);
    Settle();

    songs[0].is_cleared = true;
    // One second ahead, so that the date is later than the opening of the list above even if both
    // fall into the same second.
    songs[0].first_cleared_date = TimeUtility::GetJsonTime(TimeUtility::GetNowTime().AddSeconds(1));
    EXPECT_TRUE(SoundCheckContent::IsNew());
    Frames(120);
    SoundCheckContent::ShowPopup();
    // Opening the list already ends IsNew, but the row keeps its mark during this visit.
    EXPECT_FALSE(SoundCheckContent::IsNew());
    list = Wait<SoundCheckContent>();
    EXPECT_TRUE(Row(list->irScroll_, 0).GetGUI("New").Active());
    Click(Row(list->irScroll_, 0));
    auto* player = Wait<SoundPlayerContent>();
    ASSERT_TRUE(player);
    Click(Vyxo::GetGUI(player, "DLBtn"));
    for (int i = 0; i < 600 && !Vyxo::GetGUI(player, "PlayBtn").Active(); ++i) Frames(1);
    Click(Vyxo::GetGUI(player, "PlayBtn"));
    Click(Vyxo::GetGUI(player, "StopBtn"));
    EXPECT_EQ(Music(), "");
    Click(Vyxo::GetGUI(player, "PlayBtn"));
    Press(player, 0);
    // The player is closed while the song plays. That stores the song's id, and the music is still
    // heard afterwards.
    EXPECT_EQ(GameData::Instance()->playSongId_, songs[0].mst_song_id);
    EXPECT_EQ(Music(), "song3_" + songs[0].resource_id + "_bgm_soundcheck");
}
