/*
 * Plays presses, moves and lifts of two fingers and checks that LumethTouch, whose first entry
 * passes to the remaining finger when the first one is lifted, doesn't take the distance between
 * the two fingers for a drag.
 */
#include <gtest/gtest.h>

#include "home/scene/LumethTouch.h"
#include "tests/support/TouchScreen.h"

using Ovra::Lumeth::Home::LumethTouch;

TEST_F(TouchScreen, WhoLiftsTheFirstOfTwoFingersDragsNothing) {
    auto* fingers = SceneObject::Create("fingers")->Add<LumethTouch>();
    // Refers to the entry, not to a finger, so after the lift it describes finger 2.
    const LumethTouch::Touch& first = fingers->touches[0];
    Touches::SetMultiTouch(true);
    Play("press 1 400 250; press 2 800 250; wait 2; move 1 300 250; move 2 900 250; wait 1");
    EXPECT_TRUE(first.isDragging);
    Play("lift 1; wait 2");
    EXPECT_FALSE(first.isDragging);
    Play("move 2 850 250; wait 1");  // this finger is the first now, and drags from where it was
    // Finger 2 rested at 900 and moved to 850: 850 - 900 = -50. Counted from finger 1's place it
    // would be hundreds.
    EXPECT_EQ(first.touchPosDrag.x, -50);
    Play("lift 2; wait 1");
    // The setting isn't part of the fixture's object, so it is switched back for later tests.
    Touches::SetMultiTouch(false);
}
