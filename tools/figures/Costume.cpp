#include "tools/figures/Costume.h"

#include "tools/figures/Curve.h"
#include "tools/figures/Picture.h"

namespace Figures {

namespace {

enum Cloth { Skin, Fabric, OwnColor, Gloss };

class Tailor {
public:
    Tailor() : body_(MakeBody()) {}

    // What lies where the field is above 0, that far above the skin. The skin below goes.
    void Cover(const std::function<float(const Vertex&)>& field, float above, const Color& color, int material = Fabric, float hides = 0.012f) {
        Solid cloth = body_.Cut(field);
        cloth.Each([&](Vertex& v) { v.color = color; });
        cloth.SetMaterial(material);
        cloth.Inflate([&](const Vertex&) { return above; });
        cloth.AddRims(above + 0.002f);
        clothes_.Append(cloth);
        hidden_.push_back([field, hides](const Vertex& v) { return field(v) - hides; });
    }
    void Add(const Solid& solid) { clothes_.Append(solid); }

    Solid Finish(const Color& skin) {
        Solid all = body_.Cut([&](const Vertex& v) {
            float shown = 1;
            for (const auto& field : hidden_) shown = std::min(shown, -field(v));
            return shown;
        });
        all.Each([&](Vertex& v) { v.color = skin; });
        all.Append(clothes_);
        return all;
    }

private:
    Solid body_, clothes_;
    std::vector<std::function<float(const Vertex&)>> hidden_;
};

bool IsArm(const Vertex& v) { return v.along > -0.5f && v.along < 5; }

Solid Skirt(float top, float length, float flare, const Color& color, const Color& hem) {
    Solid skirt;
    constexpr int around = 48, rows = 7;
    const Skeleton& s = Skeleton::Standard();
    const int seats[] = {s.Find("SHIRI_L"), s.Find("SHIRI_R")}, creases[] = {s.Find("HIPCREASE_L"), s.Find("HIPCREASE_R")};
    std::vector<int> last;
    for (int row = 0; row <= rows; ++row) {
        const float t = float(row) / rows;
        std::vector<int> next;
        for (int i = 0; i < around; ++i) {
            const float angle = 2 * Maths::Pi * i / around, wave = std::cos(angle * 12) * 0.09f * t;
            const float out = 1 + wave + flare * std::pow(t, 0.75f);
            const float x = std::sin(angle) * 0.113f * out, z = std::cos(angle) * (0.080f + 0.030f * t) * out;
            Vertex vertex({x, top - length * t + 0.008f * std::cos(angle * 12) * t, z - 0.002f});
            vertex.color = t > 0.8f ? hem : color;
            const float side = SmoothStep(-0.04f, 0.04f, x), legs = 0.55f * Smooth(t * 1.1f);
            const int* bones = z > 0 ? creases : seats;
            vertex.weights = Weights{{Bones::Koshi, 1 - legs}, {bones[1], legs * side}, {bones[0], legs * (1 - side)}};
            next.push_back(skirt.Add(vertex));
        }
        if (row) skirt.Bridge(next, last, true, Fabric);
        last = next;
    }
    skirt.AddRims(0.003f);
    return skirt;
}

}  // namespace

Model MakeCostume(const std::string& name) {
    Model model;
    model.name = name;
    Tailor tailor;
    const Color white{0.98f, 0.97f, 0.99f}, pink = FromHex("#F27CA0"), dark = FromHex("#C04A78");
    tailor.Cover([](const Vertex& v) {
        const float neck = 1.19f + 0.02f * std::abs(v.at.x) * 10 - v.at.y, waist = v.at.y - 0.985f;
        return std::min({neck, waist, 0.112f - std::abs(v.at.x) + std::max(0.0f, 1.15f - v.at.y) * 3});
    }, 0.004f, pink);
    tailor.Cover([](const Vertex& v) { return std::min(v.at.y - 0.80f, 1.0f - v.at.y) + (v.along >= Leg ? -0.0f : 0); }, 0.003f, white);
    tailor.Cover([](const Vertex& v) { return IsArm(v) ? v.along - 0.30f : -0.1f; }, 0.0025f, white);
    tailor.Cover([](const Vertex& v) { return v.along >= 5 ? v.along - Leg - 0.52f : -0.1f; }, 0.004f, dark, Gloss);
    tailor.Add(Skirt(1.0f, 0.23f, 0.95f, white, pink));
    Part part{"body", tailor.Finish(UsualSkin), {"figures/mat_skin_body", "figures/mat_cloth", "figures/mat_own", "figures/mat_cloth_gloss"}, {}};
    BlendMove slight{"body_sle", {}}, full{"body_gla", {}};
    for (const Vertex& vertex : part.solid.vertices) slight.moves.push_back(vertex.slight), full.moves.push_back(vertex.full);
    part.blends = {slight, full};
    model.parts.push_back(std::move(part));
    return model;
}

}  // namespace Figures
