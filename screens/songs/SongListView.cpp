/*
 * Lists the player's songs, shows the chosen one with its courses and results, and starts a live
 * with it. OnInitialize restores the last song and course, connects the controls and ends in
 * Select, which fills the details and hands over to SelectCourse for what depends on the course.
 * The choice is kept in song_, an index into SongUtility's status list, and in course_. Start
 * turns it into live parameters with Fill, asks the server, and only after a reply remembers the
 * choice and loads the next scene.
 */
#include "screens/songs/SongListView.h"

#include <algorithm>

#include "engine/core/Scenes.h"
#include "engine/data/Preferences.h"
#include "engine/toolkit/Image.h"
#include "frame/data/PlayerPrefsKey.h"
#include "frame/data/TextManager.h"
#include "frame/data/UserSetting.h"
#include "frame/scenes/GameData.h"
#include "frame/views/FitWidth.h"
#include "frame/views/TouchLock.h"
#include "live/core/LiveSceneParameter.h"
#include "live/core/PlayLog.h"
#include "net/ConnectionManager.h"
#include "net/wire/Cards.h"
#include "screens/cards/CardUtility.h"
#include "screens/songs/SongUtility.h"
#include "sound/SoundBuyContent.h"
#include "sound/SoundCheckContent.h"
#include "sound/SoundManager.h"
#include "ui/controls/OvraButton.h"
#include "ui/controls/VyxoDialogSystem.h"
#include "ui/controls/VyxoToggle.h"
#include "ui/controls/VyxoToggleGroup.h"
#include "ui/core/Extensions.h"
#include "ui/lists/VyxoScroll.h"

namespace Ovra {
namespace {

using Connection::CourseStatus;
using Connection::LiveCourse;
using Connection::SongStatus;
using Connection::UnitStatus;

// How a course is played. isUpright also decides the screen mode, the number of idols and the mode
// sent to the server.
struct CourseRule {
    int lane, difficulty;
    bool isUpright;
};
// Indexed by the number of the LiveCourse, so the order must follow that enum: course 3 has 2
// lanes, difficulty 1 and is upright.
constexpr CourseRule Rules[] = {{2, 0, false}, {2, 0, true}, {2, 0, false}, {2, 1, true}, {4, 0, false}, {6, 0, false}, {6, 1, false}};

// Searches by course_id, not by position. Null means that the song lacks the course, which the
// view shows as level 0 and dashes.
const CourseStatus* CourseOf(const SongStatus& song, int course) {
    const auto found = std::ranges::find(song.course_list, course, &CourseStatus::course_id);
    return found == song.course_list.end() ? nullptr : &*found;
}

// Empty where the player has none.
UnitStatus CurrentUnit() {
    const auto connection = Connection::Connection::Instance();
    const auto reply = connection ? connection->GetUnitListFromCache() : nullptr;
    if (!reply || reply->unit_list.empty()) return {};
    // The stored number may match none of the cached units; the first unit is taken then. It
    // exists, because an empty list has already returned above.
    const auto found = std::ranges::find(reply->unit_list, Preferences::GetInt(PlayerPrefsKey::CurrentUnit, 1), &UnitStatus::unit_num);
    return found == reply->unit_list.end() ? reply->unit_list.front() : *found;
}

// What the live is started with: the unit's cards, and all that the player has set.
void Fill(Live::LiveSceneParameter& live, const SongStatus& song, LiveCourse course, const UnitStatus& unit) {
    const CourseRule& rule = Rules[int(course)];
    Live::LiveSceneParameterData& param = *live.data;
    // Must come first: the loop below adds to appeal and life with +=, and the card slots it skips
    // keep what Reset left in them.
    param.Reset();
    param.gameMode = Live::GameMode::RhythmGame;
    param.screenMode = rule.isUpright ? Live::ScreenMode::Portrait : Live::ScreenMode::Landscape;
    param.songId = song.mst_song_id;
    param.numIdol = rule.isUpright ? 1 : 5;
    UserSetting::CopyInLiveParam(live);

    Live::RhythmGameParameterData& game = param.rhythmGameData;
    game.course = course;
    game.lane = rule.lane;
    game.difficulty = rule.difficulty;
    game.guestUserId.clear();
    // Stops at the shorter of the two lists. A card without a status leaves its slot untouched and
    // adds nothing, while the cards after it keep their own positions.
    for (size_t i = 0; i < std::min(unit.idol_list.size(), game.unitCardIds.size()); ++i) {
        const auto* card = CardUtility::GetStatusFromID(unit.idol_list[i].card_id);
        if (!card) continue;
        game.unitCardIds[i] = card->mst_card_id;
        param.idolIds[i] = card->mst_idol_id;
        game.appeal += CardUtility::GetTotalAppeal(*card);
        game.life += card->life;
    }
    param.use = true;
}

}  // namespace

Routine SongListView::OnInitialize() {
    FitWidth(*body);
    const auto& list = SongUtility::GetStatusList();
    if (const auto data = GameData::Instance()) {
        const GameData::LastLiveSetting& last = data->lastLiveSetting;
        // If the last song isn't in the list, song_ stays 0, the first song.
        const auto found = std::ranges::find(list, last.songId, &SongStatus::mst_song_id);
        if (found != list.end()) song_ = int(found - list.begin());
        if (last.course != LiveCourse::None) course_ = int(last.course);
    }
    // Added before the number of rows is set, so that ShowRow can fill the rows made for it.
    songs->RefreshElementCallback.Add(this, [this](int item, int, SceneObject* row) { ShowRow(item, row); });
    songs->SetScrollItemVal(int(list.size()));
    courses->OnChangeToggle.Add(this, [this](int course, int) { SelectCourse(course); });
    start->SetOnClickEvent([this] { StartRoutine(Start()); });
    shop->SetOnClickEvent([this] { StartRoutine(Buy()); });
    listen->SetOnClickEvent([] { SoundCheckContent::ShowPopup(); });
    Vyxo::GetGUI(this, "Empty").SetActive(list.empty());
    details->SetActive(!list.empty());
    // Select reads the list at song_, and in an empty list even index 0 is out of range.
    if (list.empty()) co_return;
    ShowUnit();
    Select(song_);
}

void SongListView::ShowRow(int item, SceneObject* row) {
    const SongStatus& song = SongUtility::GetStatusList()[size_t(item)];
    const auto gui = Vyxo::GetGUI(row);
    SongUtility::AttachJacketSprite(song.resource_id, gui.GetGUI("Icon").Image.Get());
    gui.GetGUI("Text").SetText(SongUtility::GetName(song.mst_song_id));
    gui.GetGUI("Detail").SetText(SongUtility::GetDesc(song.mst_song_id));
    gui.GetGUI("More").SetActive(item == song_);
    // The handler captures the index of the song shown now, so it is set anew each time the row is
    // filled. The redraw has to follow Select, because ShowRow compares with song_ to decide where
    // "More" appears.
    gui.VyxoButton->SetOnClickEvent([this, item] {
        Select(item);
        songs->ResetDisplay();
    });
}

void SongListView::ShowUnit() {
    const UnitStatus members = CurrentUnit();
    for (size_t i = 0; i < unit.size(); ++i) {
        const auto* card = i < members.idol_list.size() ? CardUtility::GetStatusFromID(members.idol_list[i].card_id) : nullptr;
        // A slot beyond the unit's cards, or one whose card has no status, is hidden.
        unit[i]->Host()->SetActive(card);
        if (card)
            SpriteAssetManager::Instance()->AttachSprite(CardUtility::GetCardIconBundleName(*card), CardUtility::GetCardIconSpritePath(*card, "m"),
                                                         unit[i].Get());
    }
}

void SongListView::Select(int song) {
    song_ = song;
    const SongStatus& status = SongUtility::GetStatusList()[size_t(song)];
    const auto gui = Vyxo::GetGUI(details.Get());
    SongUtility::AttachJacketSprite(status.resource_id, gui.GetGUI("Jacket").Image.Get());
    gui.GetGUI("Name").SetText(SongUtility::GetName(status.mst_song_id));
    gui.GetGUI("Text").SetText(SongUtility::GetDesc(status.mst_song_id));
    for (const auto& toggle : courses->ToggleList) {
        const CourseStatus* course = CourseOf(status, toggle->ToggleID);
        toggle->SetText(Format("songlist_course_{0}", toggle->ToggleID), course ? course->level : 0);
        // Having a status isn't enough: the course must also be in the song's released list.
        toggle->SetEnable(course && std::ranges::count(status.released_course_list, toggle->ToggleID));
        toggle->Refresh();
    }
    // The course carries over from the song before. If this song hasn't released it, it stays
    // selected, but SelectCourse disables the start button.
    SelectCourse(course_);
}

// Called by the toggles and by Select. It looks the course up in the song at song_, so Select has
// to store the new index first.
void SongListView::SelectCourse(int course) {
    course_ = course;
    courses->SelectToggleID = course;
    courses->Refresh();
    const SongStatus& song = SongUtility::GetStatusList()[size_t(song_)];
    const CourseStatus* status = CourseOf(song, course);
    const bool isOpen = status && std::ranges::count(song.released_course_list, course);
    // Zero stands for no result and is shown as "-", like the values of a course that the song
    // lacks.
    const auto show = [&](const char* row, int value) {
        Vyxo::GetGUI(details.Get(), "{0}/Value", row).SetText(value > 0 ? Vyxo::NumberFormat(value) : "-");
    };
    show("Best", status ? status->score : 0);
    show("Combo", status ? status->combo : 0);
    show("Cost", status ? status->cost : 0);
    start->SetEnable(isOpen);
    start->Refresh();
}

Routine SongListView::Buy() {
    co_await SoundBuyContent::Open();
    // The songs are counted only after the dialogs are gone, so that those bought meanwhile get
    // rows.
    co_await Until([] { return Vyxo::Dialog::VyxoDialogSystem::Instance()->GetDialogVal() == 0; });
    songs->SetScrollItemVal(int(SongUtility::GetStatusList().size()));
}

Routine SongListView::Start() {
    // Held in the coroutine's frame, so it lasts through both waits below and ends with the
    // routine, also at the early co_return.
    const TouchLock lock;
    const SongStatus& song = SongUtility::GetStatusList()[size_t(song_)];
    const UnitStatus members = CurrentUnit();
    // A LiveSceneParameter must exist in the loaded scenes. Fill writes into its data, and from
    // then on the request and the remembered setting read from there instead of from the list.
    auto& live = *Scenes::FindFirst<Live::LiveSceneParameter>();
    Fill(live, song, LiveCourse(course_), members);
    Live::RhythmGameParameterData& game = live.data->rhythmGameData;

    // Set only by the reply's handler. Without a reply the routine ends before anything is
    // remembered, the music stops or the scene changes.
    bool isStarted = false;
    co_await ConnectionManager::Instance()->Request<Connection::StartSongReply>(
        [&](auto& server) {
            // Both appeals are the same sum, as Fill adds up the unit's cards only and clears the
            // guest.
            return server.StartSong({.unit_num = members.unit_num,
                                     .mst_song_id = live.data->songId,
                                     .mode = Rules[course_].isUpright ? Connection::LiveMode::Vertical : Connection::LiveMode::Horizontal,
                                     .course = game.course,
                                     .appeal = game.appeal,
                                     .unit_appeal = game.appeal});
        },
        0,
        [&](auto& reply) {
            isStarted = true;
            // The smaller size limits the copy; slots without a threshold in the reply keep their
            // values.
            std::copy_n(reply.threshold_list.begin(), std::min(reply.threshold_list.size(), game.rankThreshold.size()), game.rankThreshold.begin());
        });
    if (!isStarted) co_return;

    // OnInitialize takes songId and course from here to restore the choice when the list opens
    // again.
    GameData::LastLiveSetting& last = GameData::Instance()->lastLiveSetting;
    last.songId = live.data->songId;
    last.course = game.course;
    last.lane = game.lane;
    last.difficulty = game.difficulty;
    last.screenMode = live.data->screenMode;
    last.gameMode = live.data->gameMode;
    Live::PlayLog::SaveSetting(*live.data);
    Sonex::SoundManager::Instance()->stopBGM();
    SystemSounds::Play(SEType::Decide, false);
    co_await ShowFilter(0.4f);
    // Comes last, when the settings are saved and the filter has been waited for.
    Scenes::Load("LiveLoader");
}

}  // namespace Ovra

DESCRIBE(Ovra::SongListView, FIELDS(songs, courses, details, body, unit, start, shop, listen))
