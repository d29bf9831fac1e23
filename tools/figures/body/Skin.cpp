// Colours the skin of bodies, and draws lines on it. Body.h declares PaintedSkin.
#include "tools/figures/body/Body.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

// The place on the body at x and y, on its front (ahead = 1) or its back (-1).
static Vertex OnBody(const Solid& body, float x, float y, float ahead) {
    Vertex nearest;
    // The search starts 1 m behind the body's middle as seen from the wanted side, so a first hit
    // on the body replaces it. If no polygon lies at x, y, the result keeps this z.
    nearest.at.z = -ahead;
    for (const Polygon& polygon : body.polygons)
        for (const auto& [second, third] : {std::pair(1, 2), std::pair(2, 3)}) {
            const Vertex &a = body.vertices[polygon.corners[0]], &b = body.vertices[polygon.corners[second]],
                         &c = body.vertices[polygon.corners[third]];
            const float bx = b.at.x - a.at.x, by = b.at.y - a.at.y, cx = c.at.x - a.at.x, cy = c.at.y - a.at.y, area = bx * cy - by * cx;
            // Seen along z, a triangle on edge has almost no area, and dividing by it would give
            // useless shares.
            if (std::abs(area) < 1e-9f) continue;
            const float toB = ((x - a.at.x) * cy - (y - a.at.y) * cx) / area, toC = ((y - a.at.y) * bx - (x - a.at.x) * by) / area;
            // A negative share, or a sum above 1, means that x, y is outside the triangle. The
            // last test keeps the place furthest ahead: with ahead = -1, a hit at z = -0.05
            // replaces one at 0.08.
            if (toB < 0 || toC < 0 || toB + toC > 1 || (a.at.z + (b.at.z - a.at.z) * toB + (c.at.z - a.at.z) * toC - nearest.at.z) * ahead < 0)
                continue;
            // The earlier hit can go only now, because the test above still needs its z.
            nearest = Vertex::None();
            nearest.Add(a, 1 - toB - toC);
            nearest.Add(b, toB);
            nearest.Add(c, toC);
            // Edges of a centimetre have a cross product of only about 1e-4, so it is scaled up
            // before Normalize.
            nearest.normal = Maths::Normalize(Maths::Cross(b.at - a.at, c.at - a.at) * 1e4f);
        }
    return nearest;
}

// A line on the body, as if drawn with a soft pencil. Its ends are pointed.
static Solid Line(const Solid& body, const std::vector<Vector3>& points, float width, float ahead) {
    constexpr int parts = 6;
    Solid line;
    std::vector<int> last;
    for (int i = 0; i <= parts; ++i) {
        // The sine is cut off just before 0 at both ends, which leaves about a fifth of the width
        // there, and the full width near the middle.
        const float t = float(i) / parts, half = width * std::pow(std::sin(Maths::Pi * std::min(0.04f + t * 0.93f, 1.0f)), 0.7f) / 2;
        const Vector3 at = Along(points, t), direction = UnitVector(Along(points, t + 0.05f) - Along(points, t - 0.05f));
        std::vector<int> next;
        for (const float side : {-half, half}) {
            // Multiplying by `ahead` mirrors the two edges on the back, so that the quads have the
            // same corner order when seen from outside.
            Vertex v = OnBody(body, at.x - direction.y * side * ahead, at.y + direction.x * side * ahead, ahead);
            // Lifted by 0.7 mm, the line doesn't coincide with the skin.
            v.at += v.normal * 0.0007f;
            v.Paint(UsualSkin * Color(0.93f, 0.74f, 0.71f), 0);
            next.push_back(line.Add(v));
        }
        if (i) line.Quad(last[0], next[0], next[1], last[1]);
        last = next;
    }
    return line;
}

Solid PaintedSkin(Solid skin) {
    Solid lines = MakeNails();
    for (const float sign : {-1.0f, 1.0f}) {
        const auto line = [&](std::vector<Vector3> points, float width, float ahead = 1) {
            for (Vector3& point : points) point.x *= sign;
            // Mirrored collarbone points would run from -0.012 to -0.060; reversed, they run
            // toward +x again.
            if (sign < 0) std::ranges::reverse(points);
            lines.Append(Line(skin, points, width, ahead));
        };
        line({{0.012f, 1.2265f, 0}, {0.018f, 1.2305f, 0}, {0.036f, 1.2320f, 0}, {0.060f, 1.2330f, 0}}, 0.0021f);  // collarbones
        line({{0.050f, 0.4440f, 0}, {0.058f, 0.4385f, 0}, {0.068f, 0.4420f, 0}}, 0.0018f);                        // below the kneecaps
        line({{0.040f, 1.2060f, 0}, {0.0435f, 1.1880f, 0}, {0.053f, 1.1700f, 0}}, 0.0020f, -1);                   // shoulder blades
    }
    // A bell curve: 1 at the middle, about 0.61 at a distance of `wide`, 0.14 at twice that.
    const auto near = [](float at, float middle, float wide) { return std::exp(-0.5f * (at - middle) * (at - middle) / (wide * wide)); };
    for (Vertex& v : skin.vertices) {
        float rosy = 0, shade = 0;
        if (IsLeg(v)) rosy = near(v.onBody, AtHip + 0.395f, 0.020f) * SmoothStep(0.005f, 0.045f, v.at.z) * 0.75f;
        else if (IsArm(v))
            rosy = near(DownArm(v), ArmJoints::Elbow + 0.004f, 0.020f) * SmoothStep(0, -0.03f, v.at.z) * 0.25f +
                   SmoothStep(Wrist + 0.118f, Wrist + 0.15f, DownArm(v));
        else shade = SmoothStep(1.245f, 1.29f, v.at.y) * (0.4f + 0.6f * SmoothStep(-0.04f, 0, v.at.z));  // the head casts a shadow on the neck
        // Shade is set only on the trunk and rosy only on limbs, so at most one of the two tints
        // changes a vertex.
        v.color = UsualSkin * Maths::Lerp(Color(1, 1, 1), Color(0.94f, 0.80f, 0.80f), shade);
        v.color = v.color * Maths::Lerp(Color(1, 1, 1), Color(1, 0.885f, 0.875f), Maths::Clamp01(rosy));
    }
    // The lines join last: earlier, OnBody would find them instead of skin, and the loop above
    // would paint over their colour.
    skin.Append(lines);
    return skin;
}

}  // namespace tools::figures
