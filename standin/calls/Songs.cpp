// Answers the calls for songs and their shop.
#include <algorithm>
#include <utility>

#include "engine/core/Format.h"
#include "standin/LiveRules.h"

namespace StandIn {
namespace {

using namespace Method;

// Compares master ids, so a song counts as owned whether it was bought, given by a story or there
// from the start.
bool HasSong(const Player& player, int mst_song_id) {
    return std::ranges::find(player.song_list, mst_song_id, &SongStatus::mst_song_id) != player.song_list.end();
}

GetSalesSongListReply GetSalesSongList(Session& session, const GetSalesSongListArgs&) {
    GetSalesSongListReply reply{SongsForSale(session)};
    // The flag depends on the player, so it is set on the reply's own copy. The world's sales list
    // is shared and stays unmarked.
    for (SalesSongStatus& song : reply.sales_song_list) song.has_song = HasSong(session.You(), song.mst_song_id);
    return reply;
}

// The song as every player first gets it.
SongStatus NewSong(SongStatus song) {
    // The id is derived from the master id, so song 12 becomes "song-12". It is unique in a
    // player's list only as long as each song is given once.
    song.song_id = Format("song-{0}", song.mst_song_id);
    song.is_visible = true;
    // TwoMixPlusVertical opens when TwoMixVertical has been cleared, VantorMix when SixMix has been cleared.
    for (const CourseStatus& course : song.course_list)
        if (const auto id = LiveCourse(course.course_id); id != LiveCourse::TwoMixPlusVertical && id != LiveCourse::VantorMix)
            song.released_course_list.push_back(course.course_id);
    return song;
}

// The current master data of a song, with the player's results.
SongStatus Renewed(const SongStatus& master, const SongStatus& own) {
    // Starting from the master brings in new courses and changed data. What the player has
    // achieved is then laid over it.
    SongStatus song = NewSong(master);
    // Courses opened by playing are missing from the list NewSong builds, and would be locked
    // again without this. If NewSong opens 1 and 2 and the player has 1, 2 and 5, the result is 1,
    // 2, 5.
    for (const int course : own.released_course_list)
        if (!std::ranges::count(song.released_course_list, course)) song.released_course_list.push_back(course);
    // The player's fields are copied one by one. A new one in SongStatus must be added here, or
    // each renewal sets it back to the value from NewSong.
    song.is_released_mv = own.is_released_mv;
    song.is_released_horizontal_mv = own.is_released_horizontal_mv;
    song.is_released_vertical_mv = own.is_released_vertical_mv;
    song.is_cleared = own.is_cleared;
    song.first_cleared_date = own.first_cleared_date;
    song.is_played = own.is_played;
    song.is_visible = own.is_visible;
    for (CourseStatus& course : song.course_list) {
        const auto before = std::ranges::find(own.course_list, course.course_id, &CourseStatus::course_id);
        // A course which the master has gained since the last renewal has no results yet and stays
        // as written.
        if (before == own.course_list.end()) continue;
        // The player's whole record replaces the course, and the master's values come back out for
        // the three fields below. If the master now says level 20 and the player's record 18, the
        // course ends with level 20 and the player's results.
        const CourseStatus written = std::exchange(course, *before);
        course.cost = written.cost;
        course.level = written.level;
        course.appeal = written.appeal;
    }
    return song;
}

// Whether the player will get the song from a story which she hasn't read yet.
bool IsPromised(const World& world, const Player& player, const SongStatus& song) {
    constexpr int First = 1;  // id of the first story, whose song all players have from the beginning
    return std::ranges::any_of(world.main_story_list, [&](const MainStoryStatus& story) {
        // Only the chapter "Live" hands out a song, as in FinishMainStory.
        if (story.chapter != Chapter::Live || story.mst_main_story_id == First || story.reward_song_id != song.mst_song_id) return false;
        // A story missing from the player's list also counts as unread, so its song is held back
        // too.
        return std::ranges::none_of(player.main_story_list, [&](const MainStoryStatus& own) {
            return own.mst_main_story_id == story.mst_main_story_id && own.chapter == story.chapter && own.is_read;
        });
    });
}

BuySongReply BuySong(Session& session, const BuySongArgs& args) {
    Player& player = session.You();
    // This is a local copy, and the offer found in it stays valid while the player's lists change.
    const auto offers = SongsForSale(session);
    const auto offer = std::ranges::find(offers, args.mst_sales_song_id, &SalesSongStatus::id);
    if (offer == offers.end()) throw CallError{Error::SongNotForSale};
    // The caller only names the price it has seen. The amount taken below comes from the offer
    // itself.
    if (offer->mst_sales_song_price_id != args.mst_sales_song_price_id) throw CallError{Error::SongInvalidPrice};
    // These checks must stay ahead of the payment, so that a refused purchase costs nothing.
    if (HasSong(player, offer->mst_song_id)) throw CallError{Error::SongAlreadyHave};
    switch (offer->sales_type) {
        case SalesType::Money: TakeMoney(player, offer->price); break;
        case SalesType::Jewel: TakeJewels(player, offer->price); break;
        case SalesType::PaidJewel: TakeJewels(player, offer->price, true); break;
        default: break;
    }
    return {GiveSong(session.world, player, offer->mst_song_id)};
}

}  // namespace

// Doesn't look for duplicates: callers must first make sure that the player lacks the song. The
// list may grow, which invalidates references and iterators into it, and the caller receives a
// copy.
SongStatus GiveSong(const World& world, Player& player, int mst_song_id) {
    const auto master = std::ranges::find(world.song_list, mst_song_id, &SongStatus::mst_song_id);
    if (master == world.song_list.end()) throw CallError{Error::InvalidMasterdata};
    return player.song_list.emplace_back(NewSong(*master));
}

// Can be run repeatedly: owned songs are renewed in place, and missing ones are added only if they
// are neither sold nor promised by a story. Owned songs without a master entry are left as they
// are.
void RenewSongs(const World& world, Player& player, DateTime now) {
    for (const SongStatus& master : world.song_list) {
        const auto own = std::ranges::find(player.song_list, master.mst_song_id, &SongStatus::mst_song_id);
        // Looks at the whole sales list, not only at current offers. Otherwise a song whose sale
        // begins next week would be given away today.
        const bool isSold = std::ranges::count(world.sales_song_list, master.mst_song_id, &SalesSongStatus::mst_song_id);
        if (own != player.song_list.end()) {
            *own = Renewed(master, *own);
            for (CourseStatus& course : own->course_list) RaiseRanks(world, player, *own, course, now);
        } else if (!isSold && !IsPromised(world, player, master)) {
            GiveSong(world, player, master.mst_song_id);
        }
    }
    UpdateLivePoints(player);
}

// Filters a copy. RenewSongs and PriceOf need the world's list complete, with the offers that
// haven't begun.
std::vector<SalesSongStatus> SongsForSale(const Session& session) {
    std::vector<SalesSongStatus> songs = session.world.sales_song_list;
    std::erase_if(songs, [&](const SalesSongStatus& song) { return !Calendar{session.now}.IsWithin(song.begin_date, ""); });
    return songs;
}

// The price in jewels, or 0 if the song isn't sold or is sold for something else. An offer of 500
// for Jewel gives 500, the same offer for Money gives 0, and FinishMainStory then pays nothing
// back.
int PriceOf(const World& world, int mst_song_id) {
    const auto offer = std::ranges::find(world.sales_song_list, mst_song_id, &SalesSongStatus::mst_song_id);
    return offer != world.sales_song_list.end() && offer->sales_type == SalesType::Jewel ? offer->price : 0;
}

void AddSongCalls(Calls& calls) {
    calls.On(SongService::GetSongList, [](Session& session, const GetSongListArgs&) { return GetSongListReply{session.You().song_list}; });
    calls.On(SongService::GetCourse, [](Session& session, const GetCourseArgs& args) {
        SongStatus& song = SongOf(session.You(), args.mst_song_id);
        const CourseStatus& course = CourseOf(song, args.course);
        return GetCourseReply{course, Mastery(session.world, song, course)};
    });
    calls.On(SongService::GetSalesSongList, GetSalesSongList);
    calls.On(SongService::BuySong, BuySong);
}

}  // namespace StandIn
