// The part of Tailor that makes trousers, socks and shoes.
#include "tools/figures/clothes/Outfit.h"

#include "tools/shared/Curve.h"

namespace tools::figures {

// length 0 (briefs) .. 1 (to the ankles), loose, flare (at the hem), high, trim
void Tailor::Legs(const Details& piece) {
    const float to = 0.07f + piece.Number("length", 0.2f) * 0.70f, loose = piece.Number("loose", to < 0.14f ? 0 : 0.004f);
    const float high = piece.Number("high", 1.0f), wide = piece.Number("flare", 0);
    Cover([=](const Vertex& v) {
        if (IsArm(v)) return -0.1f;
        return IsLeg(v) ? std::min(to - DownLeg(v), high - v.at.y) : std::min(high - v.at.y, 0.1f);
    }, [=](const Vertex& v) {
        const float t = IsLeg(v) ? Maths::Clamp01(DownLeg(v) / to) : 0, apart = SmoothStep(0.002f, 0.05f, std::abs(v.at.x));  // its legs don't meet
        return 0.0030f + (loose * SmoothStep(1.0f, 0.85f, v.at.y) + wide * t * t) * apart;
    }, DyeOf(piece["color"]), TrimOf(piece, 0.010f), Panel::Leg);
    // Normals between the legs point down, which would look dark, so they are turned to the front or the back.
    const std::vector<Vector3> normals = clothes_.Normals();
    for (size_t i = 0; i < normals.size(); ++i) {
        Vertex& v = clothes_.vertices[i];
        const float turned = SmoothStep(0.070f, 0.035f, std::abs(v.at.x)) * SmoothStep(0.90f, 0.86f, v.at.y) * SmoothStep(0.62f, 0.72f, v.at.y);
        if (v.bare != Vector3() && turned > 0) v.normal = Maths::Normalize(Maths::Lerp(normals[i], {0, 0, v.at.z < -0.02f ? -1.0f : 1.0f}, turned) * 10);
    }
}

// height: how much of the leg they cover; trim: a band at the top
void Tailor::Socks(const Details& piece) {
    const float from = 0.78f - piece.Number("height", 0.4f) * 0.78f;
    // Socks are made as if she wore nothing else: all other clothes lie above them.
    Solid clothes = std::exchange(clothes_, {});
    std::vector<Worn> worn = std::exchange(worn_, {});
    Cover([=](const Vertex& v) { return IsLeg(v) ? DownLeg(v) - from : -0.1f; },
          [=](const Vertex& v) { return 0.0014f + 0.0012f * SmoothStep(from + 0.03f, from, DownLeg(v)); }, DyeOf(piece["color"]),
          TrimOf(piece, 0.012f));
    socks_.Append(std::exchange(clothes_, std::move(clothes)));
    worn_ = std::move(worn);
}

// kind: pumps (strap: the colour of one around the ankle), sneakers, boots (height: how much of the leg they cover); trim
void Tailor::Shoes(const Details& piece) {
    const std::string_view kind = piece.Choice("kind", {"pumps", "sneakers", "boots"});
    const Dye dye = DyeOf(piece["color"], "dark");
    const float height = piece.Number("height", 0.3f);
    const bool isBoot = kind == "boots", isPump = kind == "pumps";
    const Dye sole = kind == "sneakers" ? DyeOf({}, "sole") : Dye{dye.color * 0.62f, Fabric};
    const float top = isBoot ? 0.085f + height * 0.70f : isPump ? 0.050f : 0.088f;
    const Field shoe = [=](const Vertex& v) {
        if (!IsLeg(v)) return -0.1f;
        float edge = top;
        if (isPump) edge = 0.062f - 0.020f * SmoothStep(-0.05f, 0.02f, v.at.z) + 0.012f * SmoothStep(0.06f, 0.10f, v.at.z);  // low over the instep
        return edge - v.at.y;
    };
    Cover(shoe, [=](const Vertex& v) {
        if (isBoot) return 0.0055f + 0.006f * SmoothStep(top - 0.12f, top, v.at.y) * (height > 0.3f);
        return kind == "sneakers" ? 0.0062f : 0.0042f;
    },
       dye, TrimOf(piece, 0.012f), isBoot ? Panel::Leg : Panel::Plain);
    if (piece["strap"].IsText())
        for (const int side : {0, 1}) DrawLine(Limb::Leg, side, {{0, 0.086f}, {180, 0.092f}, {360, 0.086f}}, 0.0095f, DyeOf(piece["strap"]));
    if (kind == "sneakers") {
        const Field toes = [=](const Vertex& v) { return std::min(shoe(v), v.at.z - 0.078f - 0.6f * std::max(0.0f, v.at.y - 0.03f)); };
        Cover(toes, [](const Vertex&) { return 0.0062f; }, sole, {}, Panel::Plain, false);
        for (const int side : {0, 1})
            for (const float lace : {0.053f, 0.062f, 0.071f}) DrawLine(Limb::Leg, side, {{-26, lace}, {26, lace}}, 0.006f, sole);
    }
    // The sole. All but sneakers have a heel.
    for (int side = 0; side < 2; ++side) {
        const float out = side ? 1.0f : -1.0f;
        const int ashi = Bones::Side(Bones::AshiL, side), toes = Bones::Side(Bones::TsumasakiL, side);
        struct Slice {
            float z, width, low;
        };
        const float arch = kind == "sneakers" ? 0.0f : 0.0095f;
        const Slice slices[] = {{-0.053f, 0.010f, 0}, {-0.047f, 0.0215f, 0}, {-0.020f, 0.0255f, 0}, {-0.012f, 0.0255f, arch}, {0.026f, 0.0280f, arch * 0.9f},
                                {0.050f, 0.0315f, 0}, {0.080f, 0.0330f, 0}, {0.102f, 0.0290f, 0.001f}, {0.118f, 0.0190f, 0.003f}, {0.124f, 0.008f, 0.006f}};
        Solid solid;
        std::vector<int> last;
        for (const Slice& slice : slices) {
            const float inward = slice.z > 0.05f ? (slice.z - 0.05f) * 0.10f : 0, bent = SmoothStep(0.05f, 0.10f, slice.z);
            std::vector<int> next;
            constexpr float x[] = {-1, 1, 1.02f, -1.02f};
            for (int i = 0; i < 4; ++i) {
                const Vector3 at(out * (FootAside - inward) + x[i] * slice.width * FootSize, i < 2 ? slice.low : 0.0165f, slice.z * FootSize);
                Vertex v(at, bent > 0 ? Weights{{ashi, 1 - bent}, {toes, bent}} : Weights(ashi));
                v.color = sole.color;
                v.color.a = 0.8f;
                next.push_back(solid.Add(v));
            }
            if (!last.empty()) solid.Bridge(next, last, true, sole.material);
            else solid.Quad(next[0], next[1], next[2], next[3], sole.material);
            last = next;
        }
        solid.Quad(last[3], last[2], last[1], last[0], sole.material);
        solid.Face(4 * 6, {0, -1, 0});
        clothes_.Append(solid);
    }
}

}  // namespace tools::figures
