// Draws figures without any device: two tones with a soft edge, thin coloured outlines.
#pragma once
#include "tools/figures/Picture.h"

namespace Figures {

struct Look {
    const Picture* texture = nullptr;
    bool repeats = false, isUnlit = false, isTwoSided = false;
    Vector2 offset, tiling{1, 1};
    Color color{1, 1, 1, 1};
    Color shade{0.80f, 0.72f, 0.82f, 1};   // multiplies what the light doesn't reach
    Color outline{0.30f, 0.18f, 0.22f, 1};
    float width = 0;                       // of the outline, in metres
    float lift = 0;                        // drawn that much nearer to the eye, in metres
    bool isHair = false;                   // with a band of light
    bool glints = false;                   // an eye: the light mirrors in it
    float through = 0;                     // shows through hair that is drawn later
    float gloss = 0;
    bool isSpangled = false;
};

struct Triangles {
    std::vector<Vector3> at, normals, smooth;  // smooth: where the outline goes; the normals when it is empty
    std::vector<Color> colors;
    std::vector<Vector2> places;
    std::vector<uint32_t> indices;
    Look look;
};

struct View {
    Vector3 eye{0, 1.2f, 3}, target{0, 1, 0};
    float height = 0;      // what fits at the target's distance, in metres; else the angle counts
    float degrees = 20;
    Vector3 light{-0.35f, 0.55f, 0.75f};  // from where it comes
    Color rim{1, 1, 1, 0.35f};            // alpha is its strength
    float tilt = 0;        // degrees
};

class Raster {
public:
    Raster(int width, int height, int fineness = 2);
    void SetView(const View& view);
    void Clear();
    void Draw(const Triangles& triangles);
    Picture Finish() const;
    Vector3 Ahead() const { return ahead_; }
    Vector2 OnPicture(Vector3 at) const;  // in pixels of the finished picture, from the top left

private:
    struct Corner {
        float x, y, w;  // w: one by the distance
    };
    Corner Project(Vector3 at, float lift) const;

    int width_, height_, fineness_;
    View view_;
    Vector3 right_, up_, ahead_;
    float scale_ = 1;
    std::vector<float> depth_;
    std::vector<Color32> through_;         // what shows through hair there; alpha is how much
    std::vector<Color32> pixels_;
};

}  // namespace Figures
