// Songs and their shop.
#include <algorithm>

#include "engine/core/Format.h"
#include "standin/LiveRules.h"

namespace StandIn {
namespace {

using namespace Method;

bool HasSong(const Player& player, int mst_song_id) {
    return std::ranges::find(player.song_list, mst_song_id, &SongStatus::mst_song_id) != player.song_list.end();
}

GetSalesSongListReply GetSalesSongList(Session& session, const GetSalesSongListArgs&) {
    GetSalesSongListReply reply{session.world.sales_song_list};
    for (SalesSongStatus& song : reply.sales_song_list) song.has_song = HasSong(session.You(), song.mst_song_id);
    return reply;
}

BuySongReply BuySong(Session& session, const BuySongArgs& args) {
    Player& player = session.You();
    const auto& offers = session.world.sales_song_list;
    const auto offer = std::ranges::find(offers, args.mst_sales_song_id, &SalesSongStatus::id);
    if (offer == offers.end()) throw CallError{Error::SongNotForSale};
    if (offer->mst_sales_song_price_id != args.mst_sales_song_price_id) throw CallError{Error::SongInvalidPrice};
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

SongStatus GiveSong(const World& world, Player& player, int mst_song_id) {
    const auto master = std::ranges::find(world.song_list, mst_song_id, &SongStatus::mst_song_id);
    if (master == world.song_list.end()) throw CallError{Error::InvalidMasterdata};
    SongStatus song = *master;
    song.song_id = Format("song-{0}", song.mst_song_id);
    song.is_visible = true;
    // The harder ones open with those before them.
    for (const CourseStatus& course : song.course_list)
        if (const auto id = LiveCourse(course.course_id); id != LiveCourse::TwoMixPlusVertical && id != LiveCourse::VantorMix)
            song.released_course_list.push_back(course.course_id);
    player.song_list.push_back(song);
    return song;
}

int PriceOf(const World& world, int mst_song_id) {
    const auto offer = std::ranges::find(world.sales_song_list, mst_song_id, &SalesSongStatus::mst_song_id);
    return offer != world.sales_song_list.end() && offer->sales_type == SalesType::Jewel ? offer->price : 0;
}

void AddSongCalls(Calls& calls) {
    calls.On(SongService::GetSongList, +[](Session& session, const GetSongListArgs&) { return GetSongListReply{session.You().song_list}; });
    calls.On(SongService::GetCourse, +[](Session& session, const GetCourseArgs& args) {
        SongStatus& song = SongOf(session.You(), args.mst_song_id);
        const CourseStatus& course = CourseOf(song, args.course);
        return GetCourseReply{course, Mastery(session.world, song, course)};
    });
    calls.On(SongService::GetSalesSongList, GetSalesSongList);
    calls.On(SongService::BuySong, BuySong);
}

}  // namespace StandIn
