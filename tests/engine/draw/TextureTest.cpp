/*
 * Checks textures from their making to their end on the device: pixels set by hand, PNG and JPEG
 * data decoded at once or later, smoothing at transparent edges, and release. Most tests draw a
 * texture on a square in the middle of the screen and look at single pixels, since a mistake in
 * uploading or filtering shows only there. Changes to pixels reach the screen after Apply and a
 * further frame. Damaged data must give no texture, or a transparent one if it is unpacked later.
 * The last test checks the measures of sprites without drawing.
 */
#include "engine/draw/Texture.h"

#include <cstdio>

#include <epoxy/gl.h>
#include <jpeglib.h>

#include "engine/draw/PictureFile.h"
#include "engine/draw/Sprite.h"
#include "tests/support/Pictures.h"
#include "tests/support/Pieces.h"

namespace {
class Textures : public Pictured {};

// Returns a grey square as a JPEG file.
std::vector<uint8_t> MakeJpeg(int side) {
    jpeg_compress_struct writer;
    jpeg_error_mgr errors;
    // The error handler has to be in place before the compressor is created, because creating it
    // can already report errors.
    writer.err = jpeg_std_error(&errors);
    jpeg_create_compress(&writer);
    unsigned char* bytes = nullptr;
    unsigned long size = 0;
    // Given a null pointer, the library allocates the buffer itself and enlarges it as needed. It
    // belongs to the caller, who frees it below.
    jpeg_mem_dest(&writer, &bytes, &size);
    writer.image_width = writer.image_height = JDIMENSION(side);
    writer.input_components = 3;
    writer.in_color_space = JCS_RGB;
    jpeg_set_defaults(&writer);
    jpeg_start_compress(&writer, TRUE);
    std::vector<uint8_t> row(size_t(side) * 3, 128);
    for (int i = 0; i < side; ++i) {
        uint8_t* from = row.data();
        jpeg_write_scanlines(&writer, &from, 1);
    }
    jpeg_finish_compress(&writer);
    jpeg_destroy_compress(&writer);
    // The pointer and the size are final only after jpeg_finish_compress, so the copy is made
    // here.
    std::vector<uint8_t> result(bytes, bytes + size);
    free(bytes);
    return result;
}

}  // namespace

TEST_F(Textures, PixelBlocksShowWhenApplied) {
    Asset<Texture> texture = Texture::Blank("board", 4, 4);
    EXPECT_EQ(texture->PixelAt(3, 3), Color32());
    const Color32 red{255, 0, 0, 255}, green{0, 255, 0, 255};
    texture->SetPixels(0, 0, 4, 4, std::vector<Color32>(16, red));
    texture->Apply();
    BatchGroup group;
    group.isOverAll = true;
    group.batch.AddQuads(Square({640, 360}, {400, 400}, {255, 255, 255, 255}), texture);
    Frames(1);
    // The block's first row is the lower one; the part outside the texture is ignored.
    texture->SetPixels(3, -1, 2, 2, std::vector<Color32>{red, red, green, red});
    Frames(1);
    // The square covers 440 to 840 across and 160 to 560 upwards, 100 screen pixels for one of the
    // texture, so this point lies in pixel (3, 0).
    EXPECT_EQ(Shown(835, 165), red) << "not applied yet";
    texture->Apply();
    Frames(1);
    EXPECT_EQ(Shown(835, 165), green);
    EXPECT_EQ(Shown(835, 555), red);
    // The block starts at (3, -1), so only the left pixel of its second row falls inside. That is
    // element 2 of the list, the green one.
    EXPECT_EQ(texture->PixelAt(3, 0), green);
}

TEST_F(Textures, PngAndJpegOrNothing) {
    std::vector<Color32> pixels = {{255, 0, 0, 255}, {0, 255, 0, 128}, {0, 0, 255, 255}, {10, 20, 30, 40}};
    const std::vector<uint8_t> png = EncodePng(2, 2, reinterpret_cast<uint8_t*>(pixels.data()));
    Asset<Texture> texture = Texture::Decode("picture", png);
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->Pixels(), pixels);
    // Asking for the device's name puts the texture there. The next check gets the same pixels
    // back, half-transparent ones included.
    EXPECT_TRUE(texture->DeviceName());
    EXPECT_EQ(texture->Pixels(), pixels) << "read back from the device";

    // The cuts leave nothing, a part of the signature, half the file, and all but the end. The
    // last cut removes the closing chunk of 12 bytes and a little of what comes before it.
    for (size_t length : {size_t(0), size_t(5), png.size() / 2, png.size() - 20}) EXPECT_FALSE(Texture::Decode("cut", std::span(png).first(length)));
    std::vector<uint8_t> altered = png;
    // Signature and header values take up the first 29 bytes and stay intact; the damage begins in
    // the header's checksum and runs through the data.
    for (size_t i = 30; i < altered.size(); i += 3) altered[i] ^= 0x55;
    EXPECT_FALSE(Texture::Decode("altered", altered));
    const char gif[] = "GIF89a....................";
    EXPECT_FALSE(Texture::Decode("other", {reinterpret_cast<const uint8_t*>(gif), sizeof gif}));

    const std::vector<uint8_t> jpeg = MakeJpeg(64);
    texture = Texture::Decode("grey", jpeg);
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->Format(), PixelFormat::Rgb);
    EXPECT_TRUE(IsColor(texture->PixelAt(63, 63), {0.5f, 0.5f, 0.5f}));
    // The JPEG library merely warns when data ends early and fills up the rest, so Decode must
    // take that for a failure itself.
    for (size_t length : {size_t(3), size_t(60), jpeg.size() / 2, jpeg.size() - 30})
        EXPECT_FALSE(Texture::Decode("cut", std::span(jpeg).first(length))) << length;
}

TEST_F(Textures, UnpackedInTheBackgroundTheyShowTheSame) {
    // Fine stripes look grey when they are drawn small. A texture with an odd width has mipmaps, too.
    std::vector<Color32> pixels(65 * 64);
    for (int i = 0; i < 65 * 64; ++i) pixels[i] = i / 65 % 2 ? Color32{255, 255, 255, 255} : Color32{0, 0, 0, 255};
    // The shared pointer is passed along with the bytes, so that they can outlast this call while
    // the picture is being unpacked.
    const auto png = std::make_shared<std::vector<uint8_t>>(EncodePng(65, 64, reinterpret_cast<uint8_t*>(pixels.data())));
    Asset<Texture> texture = Texture::DecodeLater("stripes", *png, png, TextureWrap::Clamp, false);
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->Size(), Vector2(65, 64));
    MakeFlatCamera();
    BatchGroup group;
    group.isOverAll = true;
    group.batch.AddQuads(Square({640, 360}, {16, 16}, {255, 255, 255, 255}), texture);
    Frames(1);
    // 64 rows shrink to 16 pixels, so a pixel covers two black and two white rows. Without mipmaps
    // it would pick up too few of them to be evenly grey.
    for (int x = 634; x < 646; ++x) EXPECT_TRUE(IsColor(Shown(float(x), 360), {0.5f, 0.5f, 0.5f})) << x;
    EXPECT_EQ(texture->Pixels(), pixels);

    const auto cut = std::make_shared<std::vector<uint8_t>>(png->begin(), png->end() - 40);
    texture = Texture::DecodeLater("cut", *cut, cut, TextureWrap::Clamp, false);
    // The beginning is intact, so a texture is returned before the damage is found; it then stays
    // transparent. With no bytes at all there is nothing to return.
    ASSERT_TRUE(texture);
    EXPECT_EQ(texture->PixelAt(5, 5), Color32(0, 0, 0, 0));
    EXPECT_FALSE(Texture::DecodeLater("none", {}, nullptr, TextureWrap::Clamp, false));
}

TEST_F(Textures, ClearPixelsBringNoDarkRims) {
    // One half of the picture is white, the other transparent but stored as black. No black may show between them when it is enlarged.
    std::vector<Color32> pixels(16 * 16);
    for (int i = 0; i < 256; ++i)
        if (i % 16 < 8) pixels[i] = {255, 255, 255, 255};
    Asset<Texture> texture = Texture::Decode("half", EncodePng(16, 16, reinterpret_cast<uint8_t*>(pixels.data())));
    Camera* camera = MakeFlatCamera();
    camera->background = Color(1, 1, 1, 1);
    BatchGroup group;
    group.isOverAll = true;
    group.batch.AddQuads(Square({640, 360}, {640, 640}, {255, 255, 255, 255}), texture);
    Frames(1);
    // The background is white as well, so a trace of the stored black would show. Halfway across
    // the edge, plain mixing would give grey 0.5 at alpha 0.5, which is 0.75 on white.
    for (int x = 320; x < 960; x += 7) EXPECT_TRUE(IsColor(Shown(float(x), 360), {1, 1, 1})) << x;
}

TEST_F(Textures, MultipliedArtSmoothsCleanlyAndReadsAsWritten) {
    // White beside a faint shadow: between them nothing is darker than the shadow itself.
    const Color32 pixels[] = {{255, 255, 255, 255}, {0, 0, 0, 51}};
    Asset<Texture> texture = Texture::Decode("art", EncodePng(2, 1, reinterpret_cast<const uint8_t*>(pixels)), TextureWrap::Clamp, true);
    EXPECT_EQ(texture->PixelAt(0, 0), pixels[0]);
    EXPECT_EQ(texture->PixelAt(1, 0), pixels[1]);
    // Alpha 51 is a fifth, so 200 and 100 are held as 40 and 20 and can be turned back without
    // loss.
    texture->SetPixel(1, 0, {200, 100, 0, 51});
    EXPECT_EQ(texture->PixelAt(1, 0), (Color32{200, 100, 0, 51}));
    texture->SetPixel(1, 0, pixels[1]);
    texture->Apply();
    Camera* camera = MakeFlatCamera();
    camera->background = Color(1, 1, 1, 1);
    BatchGroup group;
    group.isOverAll = true;
    group.batch.AddQuads(Square({640, 360}, {640, 640}, {255, 255, 255, 255}), texture);
    Frames(1);
    // The shadow alone gives 0.8 * 255 = 204 on white. Mixing colours and alpha separately would
    // give about 178 halfway to the white pixel and fail.
    for (int x = 320; x < 960; x += 7) EXPECT_GE(Shown(float(x), 360).r, 200) << x;
}

TEST_F(Textures, WhatNobodyHoldsIsGoneFromTheDevice) {
    Asset<Texture> texture = Texture::Blank("short", 4, 4);
    const uint32_t name = texture->DeviceName();
    Frames(1);
    EXPECT_TRUE(glIsTexture(name));
    // Lets go of the last reference. The name is checked after a further frame, by which time the
    // device's texture must have been deleted.
    texture = nullptr;
    Frames(1);
    EXPECT_FALSE(glIsTexture(name));
}

TEST(Sprites, PiecesKnowTheirMeasures) {
    Asset<Texture> texture = Texture::Blank("atlas", 200, 100);
    Asset<Sprite> whole = Sprite::Make("all", texture);
    EXPECT_EQ(whole->Size(), Vector2(200, 100));
    // With 100 pixels per unit and the pivot in the middle, 200 by 100 pixels reach from (-1,
    // -0.5) to (1, 0.5).
    EXPECT_EQ(whole->Vertices()[0], Vector2(-1, -0.5f));
    Asset<Sprite> piece = Sprite::Make("piece", texture, {100, 50, 50, 25}, {0, 1}, 1);
    // The pivot is the upper left corner, so the piece extends from 0 to 50 across and from -25 to
    // 0 upwards. Its texture coordinates start at 100 / 200 and 50 / 100.
    EXPECT_EQ(piece->Vertices()[2], Vector2(50, 0));
    EXPECT_EQ(piece->VertexCoordinates()[0], Vector2(0.5f, 0.5f));
    EXPECT_TRUE(MakeAsset<Sprite>()->Vertices().empty());
    Destroy(texture);
    // A sprite must not hand out a destroyed texture, even though it was made with it.
    EXPECT_FALSE(piece->Texture());
}
