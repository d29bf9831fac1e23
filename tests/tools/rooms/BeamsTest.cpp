#include "tools/rooms/Beams.h"

#include <gtest/gtest.h>

using namespace tools;

namespace {

TEST(Beams, AreSeenInFrontOfWallsOnly) {
    const std::vector<rooms::Beam> beams{{{1, 1, 1}, {-3, 1, 4}, {3, 1, 4}, 0.5f, 0.8f}};
    const std::vector<Vector3> places{{0, 1, 8}, {0, 8, 8}, {0, 1, 2}};  // behind the beam, above it, before it
    Picture picture(3, 1);
    rooms::AddBeams(beams, {0, 1, 0}, places, picture);
    EXPECT_GT(picture.At(0, 0).r, 60);
    EXPECT_EQ(picture.At(1, 0).r, 0);
    EXPECT_EQ(picture.At(2, 0).r, 0);
}

}  // namespace
