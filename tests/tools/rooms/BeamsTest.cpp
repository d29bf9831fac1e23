/*
 * Checks that AddBeams lights only pixels whose ray meets the beam before the wall.
 */
#include "tools/rooms/Beams.h"

#include <gtest/gtest.h>

using namespace tools;

namespace {

TEST(Beams, AreSeenInFrontOfWallsOnly) {
    const std::vector<rooms::Beam> beams{{{1, 1, 1}, {-3, 1, 4}, {3, 1, 4}, 0.5f, 0.8f}};
    rooms::Photo photo{Picture(40, 40), std::vector<float>(40 * 40), rooms::Sightlines({{0, 1, 0}, {0, 1, 1}, 60}, 40, 40)};
    // The beam is 4 ahead, so a wall at 8 shows it and one at 2 hides it.
    for (size_t i = 0; i < photo.distances.size(); ++i) photo.distances[i] = i % 40 < 20 ? 8 : 2;  // on the right, a wall hides the beam
    rooms::AddBeams(beams, photo);
    EXPECT_GT(photo.picture.At(16, 20).r, 60);
    EXPECT_EQ(photo.picture.At(16, 2).r, 0);
    EXPECT_EQ(photo.picture.At(24, 20).r, 0);
}

}  // namespace
