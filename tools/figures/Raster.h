// Draws figures without any device: two tones with a soft edge, thin coloured outlines. Drawing only records which triangle is
// visible at each place; colours are computed at the end, for visible places only.
#pragma once
#include "tools/figures/Picture.h"

namespace Figures {

struct Look {
    const Picture* texture = nullptr;
    bool repeats = false, hasHoles = false, isUnlit = false, isTwoSided = false;
    Vector2 offset, tiling{1, 1};
    Color color{1, 1, 1};
    Color shade{0.80f, 0.72f, 0.82f};      // factor for the parts in shadow
    Color outline{0.30f, 0.18f, 0.22f};
    float width = 0;                       // of the outline, in metres
    bool isHair = false;                   // with a band of light
    bool glints = false;                   // an eye: it gets a highlight
    float through = 0;                     // shows through hair that is drawn later
    float gloss = 0;
    bool isSpangled = false;
};

struct Surface {
    Look look;
    std::vector<uint32_t> indices;
};

struct Triangles {
    std::vector<Vector3> at, normals, smooth;  // smooth: where the outline goes
    std::vector<Color> colors;                 // alpha scales the outline
    std::vector<Vector2> places;
    std::vector<Surface> surfaces;
};

struct View {
    Vector3 eye{0, 1.2f, 3}, target{0, 1, 0};
    float height = 0;      // the height in metres that fits into the picture at the target's distance; 0: the lens angle decides
    float degrees = 20;
    Vector3 light{-0.35f, 0.55f, 0.75f};  // from where it comes
    Color rim{1, 1, 1, 0.35f};            // alpha is its strength
    float tilt = 0;        // degrees
};

class Raster {
public:
    void Begin(int width, int height, const View& view);
    void Draw(Triangles triangles);
    Picture Finish();
    // On the finished picture; a face's view has a height.
    Vector2 PlaceOf(Vector3 at) const;
    FacePlace FaceOf(Vector3 head) const;

private:
    static constexpr int Fineness = 2;    // places to each side of a pixel
    using Four = float __attribute__((ext_vector_type(4)));  // one value for each place
    using Owners = int __attribute__((ext_vector_type(4)));
    struct Tones {
        Four r, g, b;
    };
    struct Corner {
        float x, y, w;  // w: one by the distance
    };
    struct Facet {      // a triangle on the picture, and how the shares of its second and third corner grow along a row and down
        Corner first;
        float secondW, thirdW;
        Vector2 second, third;
        bool isFacing;
        int mesh, surface;
        uint32_t corners[3];
    };
    struct Box {
        int left = 1 << 30, top = 1 << 30, right = 0, bottom = 0;
        bool Has(int x, int y) const { return x >= left && x < right && y >= top && y < bottom; }
        void Add(const Box& other);
    };
    // For each square of samples, the farthest depth drawn there: triangles behind it can be skipped.
    static constexpr int Square = 16;
    void Survey(const Box& box);
    bool IsHidden(const Box& box, float w) const;
    Corner Project(Vector3 at, float lift) const;
    Facet Measured(const Corner& a, const Corner& b, const Corner& c) const;
    Box Fill(const Facet& facet, const Corner& a, const Corner& b, const Corner& c, int owner);
    Owners WithoutHoles(const Facet& facet, int x, int y) const;  // where the four places from there on aren't holes
    void Shares(const Facet& facet, Four x, Four y, Four& second, Four& third) const;
    Tones Shade(const Facet& facet, Four x, Four y) const;
    Tones ColorsOf(Owners owners, Four x, Four y) const;
    // Eyes and brows show through hair that covers them.
    void LetThrough(Tones& hair, Owners places, Four x, Four y) const;
    static Color Paint(const Look& look, Vector2 place);

    int width_ = 0, height_ = 0;
    View view_;
    Vector3 right_, up_, ahead_;
    float scale_ = 1;
    std::vector<Triangles> drawn_;
    std::vector<Facet> facets_;
    std::vector<float> depths_;  // all zeros between two pictures, like the owners
    std::vector<int> owners_;    // what is seen: the number of a facet, from 1, or below 0 the colour of an outline
    std::vector<float> farthest_;
    int squares_ = 0;          // in a row
    Box touched_, through_;
    std::vector<int> behind_;  // what was seen in through_ before there was hair
};

}  // namespace Figures
