#include "tools/figures/hair/Headwear.h"

#include <map>
#include <stdexcept>

#include "tools/figures/form/Skeleton.h"

namespace tools::figures {

namespace {

class HeadwearMaker {
public:
    HeadwearMaker(const HairSurface& out, const HeadShape& shape, int material) : out_(out), shape_(shape), material_(material) {}

    Solid Make(const std::string& kind, const Color& color, float out) {
        static const std::map<std::string_view, void (HeadwearMaker::*)(const Color&, float)> ornaments{
            {"clip", &HeadwearMaker::PutClip}, {"flower", &HeadwearMaker::PutFlower}, {"star", &HeadwearMaker::PutStar}, {"rose", &HeadwearMaker::PutRose},
            {"leaf", &HeadwearMaker::PutLeaf}, {"band", &HeadwearMaker::PutBand}, {"bandana", &HeadwearMaker::PutBandana},
            {"beret", &HeadwearMaker::PutBeret}, {"hat", &HeadwearMaker::PutHat}, {"glasses", &HeadwearMaker::PutGlasses}};
        const auto ornament = ornaments.find(kind);
        if (ornament == ornaments.end()) throw std::runtime_error("there is no ornament \"" + kind + "\"");
        (this->*ornament->second)(color, out);
        return std::move(solid_);
    }

private:
    Vector3 Out(Vector3 way, float lift) const { return out_(way, lift); }
    Vector3 On(float around, float up, float lift) const { return Out(Way(around, up), lift); }
    Spot SpotAt(float around, float up, float lift) const {
        const Vector3 way = Way(around, up);
        return Spot{Out(way, lift), way, {0, 1, 0}, Bones::Atama};
    }
    void PutClip(const Color& color, float out) {
        for (int i = 0; i < 2; ++i) {
            std::vector<Vector3> path;
            for (int k = 0; k <= 3; ++k) path.push_back(On(out * (37 + k * 5.0f), 24 - i * 7.5f - k * 2.0f, 0.0165f));
            solid_.Append(Cord(path, 0.0026f, Bones::Atama, color, material_, 6));
        }
    }
    void PutFlower(const Color& color, float out) {
        solid_.Append(Flower(SpotAt(out * 66, 32, 0.013f), color, 0.030f, material_));
    }
    void PutStar(const Color& color, float out) {
        solid_.Append(Star(SpotAt(out * 56, 30, 0.014f), color, 0.021f, material_));
        solid_.Append(Star(SpotAt(out * 69, 17, 0.015f), color, 0.012f, material_));
    }
    void PutRose(const Color& color, float out) {
        solid_.Append(Bow(SpotAt(out * 74, 30, 0.012f), color * 0.82f, 0.046f, material_, OnHair(out_, 1.7f)));
        solid_.Append(Flower(SpotAt(out * 64, 33, 0.021f), Maths::Lerp(color, Color(1, 1, 1), 0.18f), 0.031f, material_));
        solid_.Append(Flower(SpotAt(out * 82, 21, 0.019f), Maths::Lerp(color, Color(1, 1, 1), 0.6f), 0.018f, material_));
    }
    void PutLeaf(const Color& color, float out) {
        for (int i = 0; i < 2; ++i) {
            Spot s = SpotAt(out * (58 + i * 9), 34 - i * 8, 0.018f);
            s.up = Maths::Normalize(Vector3(out * (i ? 0.9f : -0.3f), 1, 0));
            Solid leaf = Ball({}, {0.0105f, 0.026f, 0.003f}, Bones::Atama, color * (i ? 0.9f : 1), material_, 12);
            for (Vertex& v : leaf.vertices) v.at = s.On(v.at.x * (1 - v.at.y * 20 * 0.5f), v.at.y + 0.014f, v.at.z);
            solid_.Append(leaf);
        }
    }
    void PutBand(const Color& color, float) { Band(color, 0.0075f); }
    void PutBandana(const Color& color, float out) {
        Band(color, 0.020f);
        solid_.Append(Bow(SpotAt(out * 70, 40, 0.016f), color, 0.030f, material_, OnHair(out_, 0.8f)));
    }
    void Band(const Color& color, float wide) {
        std::vector<int> last;
        Solid band;
        constexpr int steps = 26;
        for (int i = 0; i <= steps; ++i) {
            const float angle = -104 + 208.0f * i / steps;  // from ear to ear over the top
            const float lean = 0.22f - 0.34f * std::pow(angle / 104, 4.0f);  // its ends go behind the ears, below the hair
            const float lift = 0.0150f - 0.022f * SmoothStep(72, 98, std::abs(angle));
            const Vector3 way = Maths::AngleAxis(-angle, {0, 0, 1}) * Vector3(0, std::cos(lean), std::sin(lean));
            const Vector3 ahead = Maths::Normalize(Vector3(0, -way.z, way.y));
            std::vector<int> next;
            for (int k = 0; k < 6; ++k) {
                constexpr float a[] = {-1, -0.5f, 0.5f, 1, 0.5f, -0.5f}, b[] = {0, 1, 1, 0, -1, -1};
                Vertex vertex(Out(way + ahead * (a[k] * wide / 0.1f), lift + b[k] * 0.0022f), Bones::Atama);
                vertex.color = color;
                vertex.color.a = 0.8f;
                next.push_back(band.Add(vertex));
            }
            if (i) band.Bridge(next, last, true, material_);
            last = next;
        }
        band.Face(steps / 2 * 6 + 1, {0, 1, 0});
        solid_.Append(band);
    }
    // A cap or hat of eight rings, from its lower edge to its top, which faces `way`. placeOf gets a ring and an angle in radians.
    void PutRings(int columns, Vector3 way, const std::function<Vector3(int, float)>& placeOf, const std::function<Color(int)>& colorOf) {
        Solid hat;
        std::vector<int> last;
        for (int ring = 0; ring < 8; ++ring) {
            std::vector<int> next;
            for (int i = 0; i < columns; ++i) {
                Vertex vertex(placeOf(ring, 2 * Maths::Pi * i / columns), Bones::Atama);
                vertex.color = colorOf(ring);
                vertex.color.a = 0.8f;
                next.push_back(hat.Add(vertex));
            }
            if (ring) hat.Bridge(last, next, true, material_);
            last = next;
        }
        hat.Cap(last, false, material_);
        hat.Face(hat.vertices.size() - 1, way);
        solid_.Append(hat);
    }
    // A soft cap that lies on the crown and hangs over to one side.
    void PutBeret(const Color& color, float out) {
        const Vector3 way = Maths::Normalize(Vector3(out * 0.36f, 1, -0.16f)), side = Maths::Normalize(Maths::Cross(way, {0, 0, 1}));
        const Vector3 ahead = Maths::Cross(side, way);
        // Degrees from its middle, metres above the hair.
        constexpr float wide[] = {46, 47, 54, 57.5f, 56, 49, 36, 18}, lifts[] = {0.004f, 0.012f, 0.015f, 0.023f, 0.031f, 0.038f, 0.041f, 0.039f};
        PutRings(36, way, [&](int ring, float angle) {
            const float from = wide[ring] * Maths::ToRadians, hangs = ring > 1 ? 1 + 0.25f * std::cos(angle) * out : 1;
            const Vector3 at = (side * std::cos(angle) + ahead * std::sin(angle)) * std::sin(from) + way * std::cos(from);
            return Out(at, lifts[ring] * hangs);
        }, [&](int ring) { return ring < 2 ? color * 0.82f : color; });
        solid_.Append(Ball(Out(way, 0.034f), {0.004f, 0.009f, 0.004f}, Bones::Atama, color * 0.8f, material_, 6));
    }
    void PutHat(const Color& color, float out) {
        const Vector3 way = Maths::Normalize(Vector3(out * 0.55f, 1, 0.25f)), at = Out(way, 0.004f);
        const Vector3 side = Maths::Normalize(Maths::Cross(way, {0, 0, 1})), ahead = Maths::Cross(side, way);
        constexpr float radii[] = {0.040f, 0.041f, 0.0262f, 0.0264f, 0.0258f, 0.0256f, 0.0275f, 0.025f};
        constexpr float heights[] = {0, 0.003f, 0.005f, 0.0055f, 0.0155f, 0.016f, 0.041f, 0.043f};
        PutRings(20, way, [&](int ring, float angle) {
            return at + (side * std::cos(angle) + ahead * std::sin(angle)) * radii[ring] + way * heights[ring];
        }, [&](int ring) { return ring == 3 || ring == 4 ? Color(0.36f, 0.52f, 0.95f) : color; });
    }
    // Rims around the eyes. Their upper edges and the side pieces go below the hair.
    void PutGlasses(const Color& color, float) {
        const auto before = [&](float x, float up, float lift) { return shape_.OnFront(x * 0.001f, up * 0.001f, lift); };  // x, up: in millimetres
        const auto cord = [&](const std::vector<Vector3>& path, int steps) {
            Solid wire = Cord(path, 0.0012f, Bones::Atama, color, material_, steps, 5);
            for (Vertex& vertex : wire.vertices) vertex.color.a = 0.3f;  // a thin outline, else the wire's colour is lost
            solid_.Append(wire);
        };
        for (float s : {-1.0f, 1.0f}) {
            std::vector<Vector3> rim;
            for (int i = 0; i <= 16; ++i) {
                const float angle = (15 - i * 22.5f) * Maths::ToRadians, c = std::cos(angle), d = std::sin(angle);
                rim.push_back(before(s * (41.5f + 29.5f * std::copysign(std::pow(std::abs(c), 0.82f), c)),
                                     82.5f + 27 * std::copysign(std::pow(std::abs(d), 0.82f), d), 0.0125f - 0.0035f * std::max(d, 0.0f)));
            }
            cord(rim, 20);
            cord({rim.front(), shape_.At(s * 74 * Maths::ToRadians, 0.088f) + Vector3(s * 0.002f, 0, 0),
                  shape_.At(s * 98 * Maths::ToRadians, 0.084f) + Vector3(s * 0.002f, 0, 0)}, 6);
        }
        cord({before(-12.5f, 87, 0.0125f), before(0, 89.5f, 0.0135f), before(12.5f, 87, 0.0125f)}, 6);
    }

    const HairSurface& out_;
    const HeadShape& shape_;
    const int material_;
    Solid solid_;
};

}  // namespace

Hanging OnHair(const HairSurface& out, float length) {
    return {length, {0, -1, 0}, {}, [out](Vector3 at) {
                const Vector3 way = at - HeadShape::Middle, surface = out(way, 0.0215f) - HeadShape::Middle;
                return Maths::Length(Vector2(surface.x, surface.z)) - Maths::Length(Vector2(way.x, way.z));
            }};
}

Solid Headwear(const std::string& kind, const Color& color, float side, const HairSurface& out, const HeadShape& shape, int material) {
    return HeadwearMaker(out, shape, material).Make(kind, color, side);
}

}  // namespace tools::figures
