#include "tests/standin/ServerPlayer.h"

namespace {

constexpr int TourSong = 9, Course = int(LiveCourse::TwoMixHorizontal);

struct TourServer : StandInServer {
    void SetUp() override {
        NeedEvents({3});
        Begin(AllowsJobs);
    }
    // Sets experience ahead of StandInServer::SetUp. A test may call it again midway to go on as a
    // player with other experience.
    void Begin(int withExperience) {
        experience = withExperience;
        StandInServer::SetUp();
        server->Order("time season+24d");
    }
    EventTourStatus Deal(int errorCode = 0) { return Call(EventService::PrepareEventTour, PrepareEventTourArgs{Course}, errorCode).event_tour; }
    EventTourStatus Now() { return Call(EventService::GetEventTour).event_tour; }
    // With an errorCode the start is meant to be refused, so no finish follows and the reply is
    // empty.
    FinishSongReply Play(int song, int errorCode = 0) {
        const StartSongArgs args{.unit_num = 1, .mst_song_id = song, .course = LiveCourse(Course), .tour_count = 1, .is_event_tour = true};
        const int vitality = Self().vitality;
        Call(LiveService::StartSong, args, errorCode);
        // Measured between start and finish, so it holds what the start alone took.
        paid = vitality - Self().vitality;
        return errorCode ? FinishSongReply() : Call(LiveService::FinishSong, FinishSongArgs{.score = ++score, .score_rank = 5});
    }
    int score = 1000, paid = 0;  // paid: the stamina that the latest live cost
};

TEST_F(TourServer, OneOfItsCardsIsPlayedAndTicketsPayForTheOwnSong) {
    Play(TourSong, Error::LiveNotPlayable);  // no tour has been dealt yet
    ASSERT_EQ(Deal().event_tour_item_list.size(), 4u);
    Deal(Error::EventTourNotFinished);
    Call(LiveService::StartSong,
         StartSongArgs{.unit_num = 1, .mst_song_id = TourSong, .course = LiveCourse::FourMix, .tour_count = 1, .is_event_tour = true});
    // The first deal leaves one ticket, so this second start only works because the first one's
    // ticket is given back.
    const auto own = Play(TourSong);  // starts again, as if the client had lost the reply
    EXPECT_EQ(paid, 0);
    EXPECT_EQ(own.result_event_point.after_event_point, 250);
    EXPECT_EQ(Now().playable_count, 0);
    Deal();
    Play(TourSong, Error::EventNotEnoughPlayableCount);

    for (int stop = 1; stop <= 3; ++stop) {
        // The refused Play above left the tour open, so the first stop uses the cards already
        // dealt. Stops 2 and 3 need a new deal.
        const EventTourStatus tour = stop == 1 ? Now() : Deal();
        const auto live = Play(tour.event_tour_item_list[1].song_status.mst_song_id);
        EXPECT_EQ(live.result_event_tour.playable_count_step, stop);
        // The comparison counts as 0 or 1: stops 1 and 2 give no ticket, stop 3 gives one.
        EXPECT_EQ(live.result_event_tour.after_playable_count, stop == 3);
        EXPECT_EQ(paid, 10);
    }
}

TEST_F(TourServer, DealsJobsOnlyToPlayersWhoCanDoThem) {
    EXPECT_EQ(Deal().event_tour_item_list[0].event_tour_item_type, EventTourItemType::Job);
    // One point below the limit: there are still four cards, but a live takes the job's place.
    Begin(AllowsJobs - 1);
    const auto cards = Deal().event_tour_item_list;
    EXPECT_EQ(cards.size(), 4u);
    EXPECT_EQ(cards[0].event_tour_item_type, EventTourItemType::Live);
}

TEST_F(TourServer, TicketsOfAStartThatNobodyHasHeardOfComeBackAfterAJob) {
    Deal();
    ASSERT_EQ(Now().playable_count, 1);
    Call(LiveService::StartSong,
         StartSongArgs{.unit_num = 1, .mst_song_id = TourSong, .course = LiveCourse(Course), .tour_count = 1, .is_event_tour = true});
    EXPECT_EQ(Now().playable_count, 0);
    Call(JobService::StartJob, StartJobArgs{1});
    // An ordinary live, started after the job, is what brings the ticket back: 1, then 0 while the
    // start is pending, then 1 again.
    Call(LiveService::StartSong, StartSongArgs{.unit_num = 1, .mst_song_id = 1, .course = LiveCourse(Course)});
    EXPECT_EQ(Now().playable_count, 1);
}

// The tour ends when its job or the live is reported, whichever comes first. The other one brings its normal earnings.
TEST_F(TourServer, ItsJobAndALiveCanBothBeFinished) {
    const StartSongArgs song{.unit_num = 1, .mst_song_id = TourSong, .course = LiveCourse(Course), .tour_count = 1, .is_event_tour = true};
    for (const bool isJobFirst : {true, false}) {
        const int job = Deal().event_tour_item_list[0].job_status.mst_job_id;
        const std::string token = Call(JobService::StartJob, StartJobArgs{job, true, 1}).token;
        Call(LiveService::StartSong, song);
        if (isJobFirst) Call(JobService::FinishJob, FinishJobArgs{token});
        Call(LiveService::FinishSong, FinishSongArgs{.score = 1});
        if (!isJobFirst) Call(JobService::FinishJob, FinishJobArgs{token});
        EXPECT_FALSE(Now().is_open);
        // The live used up the ticket, so cards are played until there is one for the next round.
        for (int tickets = Now().playable_count; tickets < 1; tickets = Now().playable_count)
            Play(Deal().event_tour_item_list[1].song_status.mst_song_id);
    }
}

TEST_F(TourServer, ItsSongIsRehearsedOnEveryCourse) {
    const auto songs = Call(SongService::GetSongList).song_list;
    // The first song only lends its course ids; the song rehearsed is TourSong, with no tour
    // dealt.
    for (const CourseStatus& course : songs[0].course_list)
        Call(LiveService::StartRehearsal, StartRehearsalArgs{.unit_num = 1, .mst_song_id = TourSong, .course = LiveCourse(course.course_id)});
}

TEST_F(TourServer, ARehearsalIsNotTheTourThatNobodyHasHeardOf) {
    const int song = Deal().event_tour_item_list[1].song_status.mst_song_id;
    Call(LiveService::StartSong,
         StartSongArgs{.unit_num = 1, .mst_song_id = song, .course = LiveCourse(Course), .tour_count = 1, .is_event_tour = true});
    // Same song and course as the unfinished tour live, so only the kind of start tells the two
    // apart.
    Call(LiveService::StartRehearsal, StartRehearsalArgs{.unit_num = 1, .mst_song_id = song, .course = LiveCourse(Course)});
    EXPECT_FALSE(Call(LiveService::BreakRehearsal).is_event_tour);
}

}  // namespace
