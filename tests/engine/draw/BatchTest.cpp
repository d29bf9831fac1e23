/*
 * Checks that a batch leaves out quads lying fully behind a later, opaque one. Each case draws a
 * quad, a cover and a quad on top, then judges by the number of draws in the frame whether the
 * first was skipped.
 */
#include "engine/draw/Batch.h"

#include "engine/draw/DryRun.h"
#include "engine/draw/Graphics.h"
#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

namespace {

class Batches : public Pictured {};

}  // namespace

TEST_F(Batches, WhatAFullPictureHidesIsNotDrawn) {
    const Vector2 middle = Vector2(Screen::Width(), Screen::Height()) / 2, all = middle * 2;
    // One step below full opacity is enough for the cover to let something through.
    const Color32 red{255, 0, 0, 255}, clear{255, 0, 0, 254};
    // Three different textures, counting none as one, keep the quads from being joined into one
    // draw. So 2 draws mean that the lowest quad was left out.
    const Asset<Texture> below = Texture::Blank("below", 4, 4), above = Texture::Blank("above", 4, 4);
    const struct {
        const char* name;
        std::array<BatchVertex, 4> cover;
        bool hides, isMasked = false;
    } cases[] = {
        {"full", Square(middle, all, red), true},
        {"larger", Square(middle, all * 1.5f, red), true},
        {"a little clear", Square(middle, all, clear), false},
        {"a strip short", Square(middle, all - Vector2(4, 0), red), false},
        {"turned", Square(middle, all, red, 45), false},
        {"within a mask", Square(middle, all, red), false, true},
    };
    for (const auto& [name, cover, hides, isMasked] : cases) {
        BatchGroup group;
        group.isOverAll = true;
        group.batch.AddQuads(Square(middle, {100, 100}, {255, 255, 255, 255}), below);
        const uint16_t quad[] = {0, 1, 2, 0, 2, 3};
        // The mask cuts the cover down to 50 x 50, which no longer hides the quad of 100 x 100
        // below.
        if (isMasked) group.batch.PushMask(Square(middle, {50, 50}, {}), quad, nullptr);
        group.batch.AddQuads(cover, nullptr);
        if (isMasked) group.batch.PopMask();
        group.batch.AddQuads(Square(middle, {20, 20}, {255, 255, 255, 255}), above);
        DryRun::Spoil();
        Frames(1);
        if (hides) EXPECT_EQ(Graphics::counts.draws, 2u) << name;
        else EXPECT_GE(Graphics::counts.draws, 3u) << name;
    }
}
