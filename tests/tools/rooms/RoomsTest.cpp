/*
 * Feeds small room texts to rooms::ReadRoom and checks which are refused, with what message and at
 * which line. Refusal puts the tested lines behind a fixed beginning with one box, a door and a
 * place for tea, and returns the error, or an empty text if the room is accepted. The cases cover
 * ways and places that collide first, then slips in names, options and measures.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <fstream>

#include "tests/support/Failures.h"
#include "tools/rooms/Room.h"

using namespace tools;

namespace {

std::string Refusal(const std::string& places) {
    // The name matters, as the backdrops of a place must begin with the name of its file.
    const std::string path = testing::TempDir() + "room999.room";
    std::ofstream(path) << "size 8,3,8\npaint wood #CC9966\nlight day sky #FFFFFF,1 sun #FFFFFF,1 ceiling #FFFFFF,1 lamps #FFFFFF,1\n"
                           "box wood 0.6,0.7,0.6 at 0,0,0\n"
                           "point door door 3,0,0 -90\npoint tea stand -2,0,2 180\n"
                        << places;
    return ErrorOf([&] { rooms::ReadRoom(path); });
}

TEST(Rooms, NobodyWalksOrStandsInOthersOrInThings) {
    using testing::HasSubstr;
    // The box covers 0.3 to each side of the middle. This way goes around it by 1,1.5, while one
    // through 0,0 would run into it.
    EXPECT_EQ(Refusal("way door tea 1,1.5\n"), "");
    EXPECT_EQ(Refusal("point shelf stand 2,0,2 0\nway tea shelf 0,2\n"), "");
    EXPECT_THAT(Refusal("way door tea 0,0\n"), HasSubstr("something stands in the way"));
    // The last stretch goes from -1,2.1 to -3,2.1 and so passes the tea at -2,2 at a distance of
    // 0.1. The fault names the line of the way, not that of the point.
    EXPECT_THAT(Refusal("point plant stand -3,0,2.1 90\nway door plant 1,1.8 -1,2.1\n"),
                HasSubstr("room999.room:8: the way passes too close to \"tea\""));
    EXPECT_THAT(Refusal("point plant stand -2.4,0,2.2 90\n"), HasSubstr("too close"));
    EXPECT_EQ(Refusal("point sofa_l sit 2,0,2 90\npoint sofa_r sit 2,0,2.5 90\n"), "") << "seats are beside each other";
    EXPECT_THAT(Refusal("point sofa_l sit 2,0,2 90\npoint sofa_r sit 2,0,2.1 90\n"), HasSubstr("too close"));
    // At 0.2 from the middle the point is inside the box, so the point itself is refused before
    // the way in the next line matters.
    EXPECT_THAT(Refusal("point box stand 0.2,0,0 90\nway door box 1,0\n"), HasSubstr("room999.room:7: something stands there already"));
    EXPECT_THAT(Refusal("unseen\n"), HasSubstr("room999.room:7: the shape is missing"));
    EXPECT_THAT(Refusal("light dya\n"), HasSubstr("room999.room:7: a light must be \"day\", \"evening\" or \"night\""));
    EXPECT_THAT(Refusal("paint sofa #FFFFFF pattern wodo\n"), HasSubstr("room999.room:7: there is no pattern \"wodo\""));
    // The fault names the line that uses the part, since the paints are swapped there. Both sides
    // of the "=" must be known paints, as the next case shows.
    EXPECT_THAT(Refusal("part tip\n  box wood 1,1,1\nuse tip wood=wodo\n"), HasSubstr("room999.room:9: there is no paint \"wodo\""));
    EXPECT_THAT(Refusal("part tip\n  box wood 1,1,1\nuse tip wodo=wood\n"), HasSubstr("room999.room:9: there is no paint \"wodo\""));
    EXPECT_THAT(Refusal("paint sofa #FFFFFF pattern Psoter\n"), HasSubstr("room999.room:7: there is no drawing"));
    EXPECT_THAT(Refusal("light night view bay_ngiht\n"), HasSubstr("room999.room:7: there is no drawing"));
    EXPECT_THAT(Refusal("backdrop room999 noon 0,1,-3 0,1,3 35\n"), HasSubstr("room999.room:7: there is no light \"noon\""));
    EXPECT_THAT(Refusal("backdrop room999 day 0,1,-3 0,1,3 35 shrap\n"), HasSubstr("room999.room:7: \"shrap\" is unknown here"));
    EXPECT_THAT(Refusal("backdrop cafe day 0,1,-3 0,1,3 35\n"),
                HasSubstr("room999.room:7: the names of this place's backdrops must begin with \"room999\""));
    EXPECT_THAT(Refusal("point tea stand -2,0,-2 180\n"), HasSubstr("room999.room:7: there are two with the name \"tea\""));
    // The walls are 8 long, so a window 1.1 wide at 7.5 would go past the end.
    EXPECT_THAT(Refusal("side back wood\nwindow back 7.5,0.8,1.1,1.5\n"), HasSubstr("room999.room:8: no wall above has room for this window"));
    EXPECT_THAT(Refusal("part tip\n  box wood 1,1,1\npiece tip tip copies 2\n"), HasSubstr("room999.room:9: this is one object"));
    // The room includes itself; read twice, its points would clash with their own names.
    EXPECT_EQ(Refusal("include room999.room\n"), "") << "each text is read only once";
}

}  // namespace
