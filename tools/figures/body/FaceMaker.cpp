// Adds vertices, lines and surfaces to a face. FaceMaker.h declares this class.
#include "tools/figures/body/FaceMaker.h"

namespace tools::figures {

// Normals come from a simpler shape than the face, to avoid unwanted shadows.
Vector3 FaceMaker::Shading(float angle, float height) const {
    const Vector3 middle(0, HeadShape::Chin + 0.080f, -0.035f);  // of the head
    const Vector3 own = head.Normal(angle, height), round = Maths::Normalize(head.Plain(angle, height) - middle);
    const float share = 0.30f * SmoothStep(0.008f, 0.030f, height);  // at the front of the chin, only `round` counts
    const Vector3 front = own * share + round * (1 - share), level{own.x, 0.1f, own.z};
    const float below = SmoothStep(1.2f, 1.7f, std::abs(angle)) * SmoothStep(0.065f, 0.045f, height);  // below the ears the head is lit like the neck
    return Maths::Normalize(front + (level - front) * below);
}

int FaceMaker::Put(Vector2 at, float lift, const Color& color) {
    Vertex vertex(head.OnFront(at.x, at.y, lift));
    vertex.Paint(color, 0);
    if (!isShape) vertex.normal = Shading(head.AngleOf(at.x, at.y), at.y);
    return solid.Add(vertex);
}

void FaceMaker::Band(const std::vector<int>& lower, const std::vector<int>& upper, bool isMirrored, int material) {
    solid.Bridge(isMirrored ? upper : lower, isMirrored ? lower : upper, Solid::Open, material);
}

void FaceMaker::Line(const std::vector<int>& lower, const std::vector<int>& upper, bool isMirrored, int material) {
    for (size_t i = 0; i < lower.size(); ++i) {
        Vertex &low = solid.vertices[lower[i]], &high = solid.vertices[upper[i]];
        high.across = (high.at - low.at) / 2;
        low.across = -high.across;
    }
    Band(lower, upper, isMirrored, material);
}

void FaceMaker::Patch(const std::vector<Vector2>& outline, float lift, const Color& color, int material) {
    std::vector<int> corners;
    for (const Vector2 at : outline) corners.push_back(Put(at, lift, color));
    for (size_t i = 1; i + 1 < corners.size(); ++i) solid.Triangle(corners[0], corners[i], corners[i + 1], material);
}

void FaceMaker::Shade(Vector2 at, Vector2 size, const Color& color) {
    constexpr int parts = 8;
    const int middle = Put(at, 0.0010f, color);
    for (int i = 0; i < parts; ++i) {
        const float angle = 2 * Maths::Pi * i / parts;
        Put(at + size * Vector2(std::cos(angle), std::sin(angle)), 0.0006f, cut.skin);
    }
    for (int i = 0; i < parts; ++i) solid.Triangle(middle, middle + 1 + i, middle + 1 + (i + 1) % parts, FaceSkin);
}

}  // namespace tools::figures
