// Draws figures without a graphics device: light and shadow in two tones, thin coloured outlines. Draw() only records which
// triangle or outline is visible at each place; Finish() computes the colours of the triangles.
#pragma once
#include <memory>

#include "tools/shared/Picture.h"

namespace tools::figures {

enum class Stuff { Cloth, Skin, Face, Hair, Thing };  // each has its own light and shade; Thing: what she holds or sits on

struct Look {
    Stuff stuff = Stuff::Cloth;
    const Picture* texture = nullptr;
    bool repeats = false, isUnlit = false, isTwoSided = false;
    Color blurred{1, 1, 1, 0};  // replaces a pattern where it would be distorted; alpha 0: nothing does
    Vector2 offset;             // moves the texture
    Color color{1, 1, 1};
    Color outline{0.30f, 0.18f, 0.22f};
    float width = 0.0018f;  // the outline's width in metres, at 2.5 metres from the camera; it grows with the distance
    bool glints = false;    // an eye: it gets highlights
    float through = 0;      // 0..1: how much it shows through hair that is drawn later
    float gloss = 0;
    float rim = 1;            // how much light from behind its edges take
    Color shine{1, 1, 1, 0};  // the colour of the band of light on hair; alpha: how far it replaces the hair's own hue
    bool isSpangled = false;
};

struct Surface {
    Look look;
    std::vector<uint32_t> indices;
};

struct Triangles {
    std::vector<Vector3> at, normals, smooth;  // smooth: the direction from the surface to its outline
    std::vector<Color> colors;                 // alpha scales the width of the outline
    std::vector<Vector2> uvs;
    std::vector<float> sunk{};   // by how many metres others may lie deeper and still hide it; empty: none
    std::vector<float> folds{};  // how deep it must be folded to have a line there, in metres; empty: UsualFold
    std::vector<Surface> surfaces;

    static constexpr float UsualFold = 0.008f;
    static constexpr float FingerFold = 0;  // without lines between them, fingers that lie close together would look like a mitten
    float SunkAt(size_t corner) const { return sunk.empty() ? 0 : sunk[corner]; }
    float FoldAt(size_t corner) const { return folds.empty() ? UsualFold : folds[corner]; }
};

struct View {
    Vector3 eye{0, 1.2f, 3}, target{0, 1, 0};
    float height = 1;                     // how many metres fit into the picture's height at the target's distance
    Vector3 light{-0.35f, 0.55f, 0.75f};  // the direction from which it comes
    Color rim{1, 1, 1, 0.35f};            // light from behind, on the edges of figures; alpha is its strength
    Color shade{1, 1, 1};                 // the surroundings' colour, which tints what lies in shadow
    float tilt = 0;                       // the camera's rotation around its line of sight, in degrees
};

constexpr Vector3 FaceMiddle(0, 0.072f, 0.04f);  // from the head's joint

class Raster {
public:
    void Begin(int width, int height, const View& view);
    void Draw(Triangles triangles);
    Picture Finish();
    // Both return pixels of the finished picture.
    Vector2 PixelAt(Vector3 at) const;
    FacePlace FaceOf(Vector3 head) const;
    float PixelSize() const { return view_.height * Fineness / float(height_); }  // in metres, where the view's target is
    bool IsShaded(Vector3 at) const;                                              // whether the last picture's figures cast their shadow there

    using Four = float __attribute__((ext_vector_type(4)));  // one value for each of four samples
    struct Tones {
        Four r, g, b;
    };

private:
    static constexpr int Fineness = 2;  // samples along each side of a pixel
    using Owners = int __attribute__((ext_vector_type(4)));
    struct Corner {
        float x, y, w;  // w: 1 / distance
    };
    struct Shape {  // a triangle's corners on the picture
        Corner a, b, c;
        Shape(const std::vector<Corner>& corners, const uint32_t* indices) : a(corners[indices[0]]), b(corners[indices[1]]), c(corners[indices[2]]) {}
    };
    struct Facet {  // a triangle that is drawn
        Corner first;
        float secondW, thirdW;
        Vector2 second, third;  // how much these corners' weights grow per sample in x and y
        bool isFacing;
        int mesh = 0, surface = 0;
        uint32_t corners[3]{};

        explicit Facet(const Shape& shape);
        Vector2 Slope() const;                                           // how much w grows per sample
        Four DepthAt(Four x, Four y) const;                              // w
        void SharesAt(Four x, Four y, Four& second, Four& third) const;  // the weights of these corners, corrected for perspective
        float EvennessOf(const std::vector<Vector2>& uvs) const;         // 1: a texture is seen in its own proportions .. 0: as a line
    };
    struct Box {
        int left = 1 << 30, top = 1 << 30, right = 0, bottom = 0;
        bool Has(int x, int y) const { return x >= left && x < right && y >= top && y < bottom; }
        void Add(const Box& other);
    };
    static constexpr int Square = 16;  // samples along each side of a square: see farthest_
    void Aim(int width, int height, const View& view);
    void Clear();
    void Cast(const Triangles& triangles);  // for a raster that looks from the light
    void DrawOutlines(const Triangles& triangles);
    float Sunlit(Vector3 at, Stuff stuff) const;
    float LightOn(const Look& look, Vector3 at, Vector3 normal, float lit, size_t pixel);
    Four RimAt(Four x, Four y, Four w) const;
    void Survey(const Box& box);
    bool IsHidden(const Box& box, float w) const;
    Corner Project(Vector3 at, float lift) const;
    Box Fill(const Facet& facet, const Shape& shape, int owner);
    void FillRow(size_t first, int count, Four w, float step, int owner);
    void KeepCovered();
    Tones Shade(const Facet& facet, Four x, Four y);
    Tones LineAt(int owner, Owners which, Four x, Four y);
    static bool AreJoined(const Facet& one, const Facet& other);
    Tones ColorsOf(Owners owners, Four x, Four y);
    Color32 PixelOf(int column, int row);
    int PixelBeside(int pixel, int right, int below) const;
    size_t SampleOf(int pixel) const;  // the index of its first sample
    std::vector<int> CollectShadow(int first);
    bool IsOpen(int pixel, int right, int below) const;
    bool IsCloth(int pixel) const;
    bool IsStain(const std::vector<int>& shadow) const;
    void RemoveStains(Picture& picture);
    void RemoveSpecks(Picture& picture) const;
    // Eyes and brows show through hair that covers them.
    void LetThrough(Tones& hair, Owners which, Four x, Four y);

    std::unique_ptr<Raster> sun_;  // what the light sees; all else lies in shadow
    int width_ = 0, height_ = 0;
    View view_;
    Vector3 right_, up_, ahead_;
    float scale_ = 1;
    Vector2 toRim_;  // from a sample to that whose depth tells whether light from behind reaches it; in samples, one metre away
    int reach_ = 4;  // samples from an outline's middle to what is beside it
    std::vector<Triangles> drawn_;
    std::vector<Facet> facets_;
    std::vector<float> depths_;    // 1 / distance of what each sample shows; Finish resets this and owners_ to 0
    std::vector<int> owners_;      // what each sample shows: 0 nothing, above 0 a facet's index + 1, below 0 the colour of an outline
    std::vector<float> farthest_;  // the farthest depth in each square: triangles behind it are skipped
    int squares_ = 0;              // how many squares a row has
    Box touched_, through_;        // through_: around all that shows through hair
    // Whether something casts its shadow on a pixel. Unclear: outlines, hair, things and what is turned away from the light.
    // Collected: a shadow that CollectShadow has found. LeftOut: a stain, which is painted as if no shadow were there
    enum class Shadow : uint8_t { Unclear, None, Cast, Collected, LeftOut };
    std::vector<Shadow> shadows_;  // of each pixel; Shade fills it in
    std::vector<int> behind_;      // the part of owners_ in through_, as it was before the hair was drawn
};

}  // namespace tools::figures
