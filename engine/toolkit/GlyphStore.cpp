/*
 * Hands out places of glyphs in one texture, drawing a glyph when its key is first met. Get looks
 * in the current set, then copies from the previous one or calls FontFaces::Draw, and Add finds
 * room on a shelf and writes the pixels to memory and texture. When no room is left, Renew makes
 * the current set the previous one and raises the number, which tells callers that their glyphs
 * are out of date. New pixels wait for Apply.
 */
#include "engine/toolkit/GlyphStore.h"

#include <unordered_map>
#include <vector>

#include "engine/core/FrameTime.h"
#include "engine/core/Log.h"
#include "engine/draw/Texture.h"
#include "engine/toolkit/FontFaces.h"

namespace GlyphStore {
namespace {

constexpr int FirstSide = 2048, LargestSide = 8192;
constexpr int Gap = 1;  // transparent pixels around each glyph, so that filtering doesn't show its neighbours

// A row of glyphs from the left edge; `used` is how many pixels of its width are taken.
struct Shelf {
    int y, height, used;
};

struct Picture_ {
    std::vector<uint8_t> pixels;
    std::unordered_map<uint64_t, Glyph> glyphs;
};

struct Store {
    int side = FirstSide;
    Picture_ now, before;  // before: the previous texture, from which characters are copied instead of drawing them again
    // The row length of before.pixels, which differs from `side` once the texture has grown.
    int beforeSide = 0;
    std::vector<Shelf> shelves;
    int top = 0;
    Asset<Texture> texture;
    uint32_t number = 1;
    int renewedInFrame = -1;
    bool isStale = false;
    FontFaces::Drawn drawn;

    Store() { Clear(); }

    void Clear() {
        now.glyphs.clear();
        now.pixels.assign(size_t(side) * side, 0);
        shelves.clear();
        top = 0;
        if (!texture || texture->Width() != side) texture = Texture::Blank("Glyphs", side, side, PixelFormat::Coverage);
    }

    // Empties the texture. Shown texts then request their characters again. If that fills the texture in the same frame, it is too small.
    bool Renew() {
        // The first renewal in a frame keeps the side, further ones double it: 2048, 4096, 8192.
        // The next one returns false before anything is changed, so the glyphs handed out stay
        // valid.
        const bool isTooSmall = renewedInFrame == FrameTime::Count();
        if (isTooSmall && side == LargestSide) return false;
        renewedInFrame = FrameTime::Count();
        ++number;
        // Must come before `side` changes and before Clear, which then empties the older of the
        // two sets.
        std::swap(now, before);
        beforeSide = side;
        if (isTooSmall) side *= 2;
        Clear();
        return true;
    }

    // Picks the lowest shelf that fits and wastes little height: a glyph 20 high accepts shelves
    // from 20 to 27. Otherwise it opens a new shelf of exactly its height, or returns false if
    // that would pass the edge.
    bool Place(int width, int height, int& x, int& y) {
        Shelf* best = nullptr;
        for (Shelf& shelf : shelves)
            if (shelf.height >= height && shelf.height <= height + height / 4 + 2 && shelf.used + width <= side &&
                (!best || shelf.height < best->height))
                best = &shelf;
        if (!best) {
            if (top + height > side) return false;
            shelves.push_back({top, height, 0});
            top += height;
            best = &shelves.back();
        }
        x = best->used;
        y = best->y;
        best->used += width;
        return true;
    }

    Glyph Add(uint64_t key, const FontFaces::Drawn& drawn) {
        Glyph glyph{int16_t(drawn.left), int16_t(drawn.top), uint16_t(drawn.width), uint16_t(drawn.height), 0, 0};
        if (glyph.width && glyph.height) {
            const int width = glyph.width + 2 * Gap, height = glyph.height + 2 * Gap;
            int x, y;
            // Ends because Renew either makes room, enlarges the texture or gives up. A glyph that
            // finds no room isn't stored, so it is tried again at the next request.
            while (!Place(width, height, x, y)) {
                if (Renew()) continue;
                static bool isTold = false;
                if (!std::exchange(isTold, true)) Log::Warning("This screen has more different characters than fit into a texture; some are missing");
                return {};
            }
            glyph.x = uint16_t(x + Gap);
            glyph.y = uint16_t(y + Gap);
            for (int row = 0; row < glyph.height; ++row)
                std::copy_n(drawn.rows.data() + size_t(row) * drawn.width, glyph.width, now.pixels.data() + size_t(glyph.y + row) * side + glyph.x);
            // The gap is sent along, since Clear blanks `pixels` but not a texture that it keeps:
            // old pixels could otherwise remain beside the glyph.
            texture->SetCoverage(x, y, width, height, now.pixels.data() + size_t(y) * side + x, side);
            isStale = true;
        }
        // Empty glyphs are stored too, so a space isn't drawn again. This comes after the loop, as
        // Renew swaps the map.
        now.glyphs.emplace(key, glyph);
        return glyph;
    }
};

Store& Get() {
    static auto* store = new Store;
    return *store;
}

}  // namespace

Glyph Get(uint16_t face, uint16_t glyph, float pixels, int quarters, bool isSlanted) {
    Store& store = Get();
    // Sizes are rounded to quarter pixels: 20.3 gives 81, which is drawn at 20.25. At most 1024,
    // it stays below the glyph's bits in the key; `quarters` has the seven bits from 1 to 7.
    const auto size = uint64_t(std::clamp(pixels, 1.0f, LargestPixels) * 4 + 0.5f);
    const uint64_t key = uint64_t(face) << 48 | uint64_t(glyph) << 32 | size << 8 | uint64_t(quarters) << 1 | uint64_t(isSlanted);
    if (auto known = store.now.glyphs.find(key); known != store.now.glyphs.end()) return known->second;
    FontFaces::Drawn& drawn = store.drawn;
    if (auto old = store.before.glyphs.find(key); old != store.before.glyphs.end()) {
        const Glyph& from = old->second;
        drawn.left = from.left, drawn.top = from.top, drawn.width = from.width, drawn.height = from.height;
        // Copied out before Add is called, because Add may renew the store and so discard the set
        // that `from` points into.
        drawn.rows.resize(size_t(from.width) * from.height);
        for (int row = 0; row < from.height; ++row)
            std::copy_n(store.before.pixels.data() + size_t(from.y + row) * store.beforeSide + from.x, from.width,
                        drawn.rows.data() + size_t(row) * from.width);
    } else {
        FontFaces::Draw(face, glyph, float(size) / 4, float(quarters) / 4, isSlanted, drawn);
    }
    return store.Add(key, drawn);
}

Texture& Picture() { return *Get().texture; }

void Apply() {
    // However many glyphs were added, the texture is updated once, and not at all if there were
    // none.
    if (std::exchange(Get().isStale, false)) Get().texture->Apply();
}

uint32_t Number() { return Get().number; }

}  // namespace GlyphStore
