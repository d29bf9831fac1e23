#include "tools/figures/Hair.h"

#include <array>
#include <functional>
#include <map>
#include <optional>
#include <stdexcept>

#include "tools/figures/Crowns.h"

namespace Figures {

namespace {

constexpr Vector3 SkullMiddle = HeadShape::Middle;
constexpr float Chin = HeadShape::Chin;

struct Lock {
    std::vector<Vector3> path;    // from the root to the tip
    float width = 0.03f, thick = 0.010f;
    Curve wide{{0, 0.25f}, {0.35f, 0.85f}, {0.65f, 1}, {1, 0.03f}};
    float line = 1;               // scales the width of its outline
    float ends = 1;               // 0..1: how far the colour at the lock's end changes to HairStyle::tip
    const SwayChain *chain = nullptr, *other = nullptr;
    float others = 0;             // how much the other chain moves it, 0..1
    float swingFrom = 0.35f, swingTo = 1;  // shares of the path at which the chains begin and end
    float tone = 1;
    float shape = 0.5f;           // how much light shows the lock's own shape rather than that of all hair
    bool isRound = false;         // like a cord; else its inner side is flat
    float bend = 4;               // how much it bends around what it lies on: half of 1 / radius
    float ahead = 0;              // turns the outer side to the front
    float shine = -1;             // the share of the path at which a band of light lies; below 0: where it surrounds the head
    float fine = 0.0007f;         // how far its rings may miss its course, in metres
    std::vector<Vector3> axis;    // of a lock that lies around others or is wound: the middle that it lies around
    Vector3 around{0, -1, 0};     // the outer side faces away from this point; the default stands for a vertical line below the head's middle
    bool HasOwnMiddle() const { return around.y > -0.5f; }
};

class HairMaker {
public:
    HairMaker(const HairStyle& style, const FaceCut& cut, Skeleton& skeleton) : style_(style), shape_(cut), skeleton_(skeleton), flip_(style.isMirrored ? -1.0f : 1.0f), seed_(int(style.color.r * 97 + style.color.b * 389 + style.side * 700)) {}

    Hair Make() {
        hair_.chains.reserve(32);
        Cap();
        Back();
        Tails();
        Sides();
        Fringe();
        Parting();
        Strays();
        // A festive ornament replaces one that lies on top of the head.
        const bool isOnTop = style_.ornament == "band" || style_.ornament == "bandana" || style_.ornament == "beret" || style_.ornament == "hat";
        if (!style_.ornament.empty() && (style_.festive.empty() || !isOnTop)) hair_.solid.Append(Headwear(style_.ornament, style_.ornamentColor, -flip_, surface_, shape_, Ornaments));
        if (style_.festive == "rose") hair_.solid.Append(Headwear("rose", style_.festiveColor, flip_, surface_, shape_, Ornaments));
        else if (!style_.festive.empty()) hair_.solid.Append(Crown(style_.festive, style_.festiveColor, [&](Vector3 way, float lift) { return Out(way, lift + (PartedAt() ? 0.0065f : 0)); }, Metal));
        return std::move(hair_);
    }

    // How far above the chin the fringe ends, `x` to her right, in millimetres.
    static float FringeEnd(const std::string& kind, float x) {
        float end = HairLine;
        for (const Strand& s : FringeOf(kind))
            for (float t = 0; t <= 1; t += 0.05f)
                if (std::abs(s.from + (s.x - s.from) * std::pow(t, s.late) - x) < 0.55f * s.width * (kind == "blunt" ? 1 : Locks(0.5f + 0.5f * t))) end = std::min(end, HairLine + (s.high - HairLine) * t);
        return end;
    }

private:
    // The point of the hair's surface in a direction from the head's middle. The surface is rounder than the skull, but close to it at the neck.
    Vector3 Out(Vector3 way, float lift) const {
        way = Maths::Normalize(way);
        const float v = style_.volume;
        const Vector3 axes{0.0875f + 0.0105f * v, 0.1085f + 0.0190f * v, way.z > 0 ? 0.087f + 0.0105f * v : 0.093f + 0.013f * v};
        const Vector3 scaled{way.x / axes.x, way.y / axes.y, way.z / axes.z};
        const float round = 1 / std::sqrt(Maths::Dot(scaled, scaled));
        const float skull = Maths::Distance(shape_.Toward(way), SkullMiddle) + 0.0085f;
        const float t = SmoothStep(-0.85f, 0.25f, way.y);
        return SkullMiddle + way * (skull + (std::max(round, skull) - skull) * t + lift);
    }
    Vector3 On(float around, float up, float lift = 0) const { return Out(Way(around, up), lift); }
    // The direction of the parting from the middle of the head, in degrees to her right.
    std::optional<float> PartedAt() const {
        static const std::map<std::string_view, float> partings{{"parted", 12}, {"swept", 24}, {"veil", 34}, {"center", 0}, {"curtain", 0}, {"wings", 0}};
        const auto found = partings.find(style_.fringe);
        return found == partings.end() ? std::nullopt : std::optional(found->second * flip_);
    }
    bool IsPressed() const { return style_.ornament.starts_with("ban"); }  // by a band or a bandana
    // How deep hair lies in the furrow of the parting; below 0 where it rises on both sides.
    float Furrow(Vector3 way) const {
        const std::optional<float> parting = PartedAt();
        if (!parting) return 0;
        const Vector3 ahead = Way(*parting, 0), aside = Way(*parting + 90, 0);
        const float from = std::abs(Maths::Dot(way, aside)), rise = 0.0030f * SmoothStep(0.08f, 0.32f, from) * SmoothStep(0.72f, 0.36f, from) * SmoothStep(0.45f, 0.75f, way.y);
        return (0.0090f * SmoothStep(0.22f, 0, from) * SmoothStep(0.2f, 0.5f, way.y) - rise) * SmoothStep(-0.40f, 0.05f, Maths::Dot(way, ahead)) * SmoothStep(1, 0.86f, way.y) * (IsPressed() ? 0.3f : 1);
    }
    // As Out(), with the furrow, but never inside the skull.
    Vector3 Parted(Vector3 way, float lift) const {
        const Vector3 hair = Out(way, lift - Furrow(way)), skull = shape_.Toward(way, 0.0025f);
        return Furrow(way) > 0 && Maths::Distance(hair, SkullMiddle) < Maths::Distance(skull, SkullMiddle) ? skull : hair;
    }
    // rise: how much further it stands off the head halfway.
    void Over(std::vector<Vector3>& path, Vector3 from, Vector3 to, float lift0, float lift1, int steps, float rise = 0) const {
        const Quaternion arc = Maths::Arc(from, to);
        for (int i = 0; i <= steps; ++i) {
            const float t = float(i) / steps;
            const Vector3 way = Maths::Slerp(Quaternion(), arc, t) * from;
            path.push_back(Parted(way, lift0 + (lift1 - lift0) * t + rise * std::sin(t * Maths::Pi)));
        }
    }
    // The point of the face `x` millimetres to her right and `high` millimetres above the chin, moved outward by `lift` metres.
    Vector3 Before(float x, float high, float lift) const { return shape_.OnFront(x * 0.001f, high * 0.001f, lift); }

    float Random(int salt) const {  // -1..1, the same for the same salt
        uint32_t x = uint32_t(salt) * 2654435761u + 12345;
        x ^= x >> 15, x *= 2246822519u, x ^= x >> 13;
        return float(x & 0xffff) / 32767.5f - 1;
    }

    // The places of a lock's rings, as shares of the path: as few as keep its course and its width within `fine` metres.
    static std::vector<float> Rings(const Lock& lock, const Path& path) {
        constexpr int steps = 96;
        std::array<bool, steps + 1> isKept{};
        isKept[0] = isKept[steps] = true;
        const auto wide = [&](int i) { return lock.wide(i / float(steps)) * lock.width / 2; };
        const std::function<void(int, int)> divide = [&](int from, int to) {
            int farthest = 0;
            float most = lock.fine * (1 + 1.2f * from / steps);  // near the head, outlines are seen most
            for (int i = from + 1; i < to; ++i) {
                const float t = float(i - from) / (to - from);
                const float missed = Maths::Distance(path(i / float(steps)), Maths::Lerp(path(from / float(steps)), path(to / float(steps)), t)) + std::abs(wide(i) - Maths::Lerp(wide(from), wide(to), t));
                if (missed > most) most = missed, farthest = i;
            }
            if (!farthest) return;
            isKept[farthest] = true;
            divide(from, farthest), divide(farthest, to);
        };
        divide(0, steps);
        std::vector<float> rings;
        for (int i = 0; i <= steps; ++i)
            if (isKept[i]) rings.push_back(i / float(steps));
        return rings;
    }

    // How far a place lies above the band of light that surrounds the head, in halves of the band's width. The band is wider on
    // wavy hair, slants where the fringe is combed aside, and bends down at a parting in the middle.
    float AboveBand(Vector3 at) const {
        const Vector3 way = at - SkullMiddle;
        const float out = Maths::Length(Vector2(way.x, way.z)), side = out > 0 ? way.x / out * flip_ : 0;
        const bool isAside = style_.fringe == "swept" || style_.fringe == "parted", isApart = style_.fringe == "curtain" || style_.fringe == "center";
        const float middle = 34 + 3 * Random(seed_) + (isAside ? 5 * side : 0) - (isApart && way.z > 0 ? 7 * std::max(0.0f, 1 - 3 * std::abs(side)) : 0);
        const float above = (std::atan2(way.y, out) * Maths::ToDegrees - middle) / (8 + 2.5f * style_.wave + 2 * Random(seed_ + 1));
        return std::clamp(above, -4.5f, 5.0f) - std::max(0.0f, SkullMiddle.y - at.y - 0.01f) * 60;
    }

    // How much the light breaks from lock to lock: it is one clean band on smooth hair, and many glints on wild hair.
    float Tousled() const { return style_.fringe == "blunt" ? 0.02f : style_.fringe == "short" || style_.cut == "layered" ? 0.85f : 0.22f + 0.25f * std::min(style_.wave, 1.0f); }

    // A lock's cross-section.
    struct Ring {
        float t;                   // its place, as a share of the path
        Vector3 at, side, outward;
        float wide, thick, above;  // above: how far it lies above the band of light
    };
    static Vector3 Nearest(const std::vector<Vector3>& path, Vector3 at) {
        constexpr int steps = 60;
        Vector3 nearest = path[0];
        for (int i = 1; i <= steps; ++i)
            if (const Vector3 place = Along(path, float(i) / steps); Maths::Distance(place, at) < Maths::Distance(nearest, at)) nearest = place;
        return nearest;
    }
    Ring RingAt(const Lock& lock, const Path& path, float t) const {
        const Vector3 at = path(t), way = Maths::Normalize((path(std::min(t + 0.03f, 1.0f)) - path(std::max(t - 0.03f, 0.0f))) * 100);
        const Vector3 axis(0, std::clamp(at.y, Chin - 0.5f, SkullMiddle.y), SkullMiddle.z - lock.ahead * SmoothStep(0.3f, 0.6f, t));
        const Vector3 inside = !lock.axis.empty() ? Nearest(lock.axis, at) : lock.HasOwnMiddle() ? lock.around : axis;
        const Vector3 side = Maths::Normalize(Maths::Cross(way, Maths::Normalize((at - inside) * 100)) * 100);
        const float width = lock.wide(t), above = lock.shine < 0 ? AboveBand(at) : (lock.shine - t) * std::max(path.Length() / 0.022f, 5.0f);
        return {t, at, side, Maths::Cross(side, way), lock.width / 2 * width, lock.thick * (0.25f + 0.75f * std::min(1.0f, width * 1.2f)), above};
    }

    // across: -1..1; out: how far it stands out, as a share of the lock's thickness.
    Vertex CornerOf(const Lock& lock, const Ring& ring, float across, float out) const {
        const float bend = ring.wide * ring.wide * across * across * lock.bend, t = ring.t;
        Vertex vertex(ring.at + ring.side * (across * ring.wide) + ring.outward * (out * ring.thick - bend), Swing(lock, t));
        vertex.place = {across, ring.above};
        vertex.color = Maths::Lerp(style_.color, style_.tip, SmoothStep(0.3f, 1, t) * lock.ends) * lock.tone;
        vertex.color.a = (0.10f + 0.80f * SmoothStep(0.15f, 0.45f, t)) * (1 - 0.5f * t * t) * lock.line;
        // Near the roots all locks have the light of one smooth mass. Toward its tip, each shows its own shape and turns away from the light.
        const Vector3 inside = lock.axis.empty() ? Vector3(0, std::clamp(ring.at.y, Chin - 0.6f, SkullMiddle.y), SkullMiddle.z) : Nearest(lock.axis, ring.at);
        const Vector3 whole = Maths::Normalize((ring.at - inside) * 100);
        const float own = lock.shape * SmoothStep(0.2f, 0.9f, t);
        vertex.normal = lock.isRound ? Maths::Normalize(ring.side * across + ring.outward * out) : Maths::Normalize(whole + ring.side * (across * own * 1.6f) - Vector3(0, own * 0.9f, 0));
        return vertex;
    }

    void Put(const Lock& lock) {
        // Cross-sections: x across, y outward. The inner side is flat.
        static const std::vector<Vector2> slim{{-1, 0}, {0, 1}, {1, 0}}, broad{{-1, 0}, {-0.42f, 0.95f}, {0.42f, 0.95f}, {1, 0}}, round{{-1, 0}, {0, 1}, {1, 0}, {0, -1}};
        const std::vector<Vector2>& corners = lock.isRound ? round : lock.width < 0.024f ? slim : broad;
        const Path path(lock.path);
        Solid solid;
        std::vector<int> last;
        for (const float t : Rings(lock, path)) {
            const Ring ring = RingAt(lock, path, t);
            if (t == 1 && lock.wide(1) < 0.1f) {  // a pointed end
                const int tip = solid.Add(CornerOf(lock, ring, 0, 0));
                for (size_t i = 0; i < last.size(); ++i) solid.Triangle(last[i], last[(i + 1) % last.size()], tip, Strands);
                break;
            }
            std::vector<int> next;
            for (const Vector2& corner : corners) next.push_back(solid.Add(CornerOf(lock, ring, corner.x, corner.y)));
            if (!last.empty()) solid.Bridge(last, next, true, Strands);
            last = next;
            if (t < 1) continue;
            if (last.size() > 3) solid.Quad(last[0], last[1], last[2], last[3], Strands);
            else solid.Triangle(last[0], last[1], last[2], Strands);
        }
        // Shaders count the strands across a lock. At its edges one ends.
        const int strands = std::max(1, int(std::lround(lock.width / 0.045f)));
        const float first = ++locks_ % 5 + 0.5f * (strands % 2), higher = Tousled() * Random(locks_ * 13);
        for (Vertex& vertex : solid.vertices) vertex.place = {first + vertex.place.x * 0.5f * strands, vertex.place.y + higher};
        hair_.solid.Append(solid);
    }

    static Weights Swing(const Lock& lock, float t) {
        if (!lock.chain || t <= lock.swingFrom) return Bones::Atama;
        const auto of = [&](const SwayChain& chain) {
            const std::vector<int>& bones = chain.bones;
            // A bone's rotation moves only the hair between this bone and the tip.
            const float place = (t - lock.swingFrom) / (lock.swingTo - lock.swingFrom) * (bones.size() - 1);
            const int i = std::min(int(place), int(bones.size()) - 2);
            const float u = Smooth(place - i);
            return Weights{{i == 0 ? int(Bones::Atama) : bones[i - 1], 1 - u}, {bones[i], u}};
        };
        if (lock.others <= 0) return of(*lock.chain);
        Weights weights;
        weights.Add(of(*lock.chain), 1 - lock.others);
        weights.Add(of(*lock.other), lock.others);
        return weights;
    }

    const SwayChain* Chain(const std::string& name, const std::vector<Vector3>& path, float from, int count, float stiff) {
        SwayChain& chain = hair_.chains.emplace_back();
        chain.stiff = stiff;
        int parent = Bones::Atama;
        const Path along(path);
        for (int i = 0; i <= count; ++i) {
            const auto place = [&](int k) { return along(from + (1 - from) * k / count); };
            const Vector3 at = place(i), next = i < count ? place(i + 1) : at * 2 - place(i - 1);
            parent = skeleton_.Add("HAIR_" + name + "_" + std::to_string(i + 1), parent, at, Maths::Normalize((next - at) * 100));
            chain.bones.push_back(parent);
        }
        return &chain;
    }

    bool IsTied() const {
        for (std::string_view kind : {"twin", "low-twin", "pony", "low-pony", "side-pony", "braids", "braid", "buns", "bun", "drills", "loops"})
            if (style_.tails == kind) return style_.back < 0.035f;
        return false;
    }

    // The height of the hairline behind the ears, in degrees above the middle of the head. `from`: degrees from the front.
    static float Edge(float from) { return -18 - 50 * SmoothStep(86, 140, from) - (from - 95) * 0.06f; }

    // A surface under the locks, which hides the skull between them.
    void Cap() {
        Solid cap;
        constexpr int rows = 6, columns = 18;
        std::vector<int> last;
        for (int row = 0; row <= rows; ++row) {
            std::vector<int> next;
            for (int column = 0; column < columns; ++column) {
                const float around = 360.0f * column / columns, from = std::abs(around > 180 ? around - 360 : around);
                const float edge = from < 55 ? 37 - from * 0.08f : from < 95 ? 32.5f - (from - 55) * 1.2f : Edge(from) + 1;  // the hairline
                const float up = edge + (88 - edge) * row / rows;
                Vertex vertex(Maths::Lerp(shape_.Toward(Way(around, up), 0.009f), Parted(Way(around, up), -0.0005f + 0.0095f * SmoothStep(62, 82, up)), SmoothStep(0, 0.3f, float(row) / rows)), Bones::Atama);
                vertex.place = {column * 1.5f, AboveBand(vertex.at)};
                vertex.color = style_.color * 0.96f;
                vertex.color.a = 0.5f;
                next.push_back(cap.Add(vertex));
            }
            if (row) cap.Bridge(last, next, true, Strands);
            last = next;
        }
        cap.Cap(last, false, Strands);
        hair_.solid.Append(cap);
    }

    // A lock of the fringe as seen from the front, in millimetres: x to her right, high above the chin.
    struct Strand {
        float from;            // x at the hairline
        float x, high, width;  // x, high: of the tip
        float late = 1.8f;     // above 1, it falls straight and then turns aside; below 1, it is combed aside from the start
    };
    static constexpr float HairLine = 162;
    inline static const Curve Locks{{0, 0.4f}, {0.25f, 0.85f}, {0.48f, 1}, {0.64f, 0.86f}, {0.8f, 0.52f}, {0.92f, 0.2f}, {1, 0}};  // their width along their length
    // Later strands lie on top.
    static std::vector<Strand> FringeOf(const std::string& kind) {
        if (kind == "parted") return {{72, 82, 50, 34}, {-70, -82, 50, 34}, {56, 74, 80, 38}, {-46, -72, 82, 42}, {36, 58, 104, 40}, {-22, -50, 104, 46}, {16, 27, 112, 26}, {2, -18, 104, 30}};
        if (kind == "swept") return {{72, 80, 52, 32}, {-68, -82, 44, 36}, {58, 70, 86, 34}, {-48, -74, 74, 42}, {44, 50, 108, 34}, {-22, -54, 100, 50}, {30, 16, 108, 34}, {10, -18, 98, 46}};
        if (kind == "curtain") return {{70, 84, 26, 34}, {-70, -84, 26, 34}, {48, 82, 52, 40, 1}, {-48, -82, 52, 40, 1}, {26, 73, 78, 42, 0.85f}, {-26, -73, 78, 42, 0.85f}, {8, 52, 99, 32, 0.8f}, {-8, -52, 99, 32, 0.8f}, {2, 22, 106, 13, 1}};
        if (kind == "blunt") {
            std::vector<Strand> all;
            for (int i = -4; i <= 4; ++i) all.push_back({i * 17.0f, i * 17.0f, 109.0f - 0.6f * i * i, i % 2 ? 24.0f : 21.0f});
            return all;
        }
        if (kind == "short") return {{72, 82, 70, 32}, {-72, -82, 72, 32}, {54, 74, 94, 36}, {-54, -72, 92, 38}, {30, 48, 108, 38}, {-32, -48, 104, 40}, {4, 16, 98, 44}, {-14, -18, 112, 24}};
        if (kind == "veil") return {{72, 81, 48, 34}, {-68, -82, 40, 38}, {58, 73, 82, 36}, {-50, -76, 60, 46}, {46, 56, 104, 36}, {-26, -62, 74, 54}, {34, 20, 106, 34}, {2, -38, 82, 54}, {20, -8, 100, 40}};
        if (kind == "choppy") return {{72, 82, 60, 34}, {-72, -82, 64, 34}, {56, 72, 90, 36}, {-55, -73, 86, 34}, {36, 41, 107, 34}, {-38, -42, 103, 36}, {17, 19, 99, 32}, {-18, -20, 108, 32}, {0, -2, 103, 30}};
        if (kind == "wings") return {{70, 88, 58, 36, 1.2f}, {-70, -88, 58, 36, 1.2f}, {46, 88, 84, 42, 1.1f}, {-46, -88, 84, 42, 1.1f}, {20, 72, 101, 44, 1}, {-20, -72, 101, 44, 1}, {4, 44, 114, 34, 0.9f}, {-4, -44, 114, 34, 0.9f}, {3, -6, 108, 14}};
        if (kind == "center") return {{70, 82, 50, 34}, {-70, -82, 50, 34}, {52, 74, 80, 38}, {-52, -74, 80, 38}, {30, 56, 104, 42}, {-30, -56, 104, 42}, {12, 32, 114, 28}, {-12, -32, 114, 28}, {0, 3, 84, 26}};
        return {{72, 82, 54, 34}, {-70, -82, 52, 34}, {55, 70, 82, 38}, {-52, -71, 84, 38}, {29, 42, 104, 42}, {-32, -44, 106, 40}, {0, -6, 93, 44}, {17, 22, 110, 17}};
    }

    void Fringe() {
        const bool isBlunt = style_.fringe == "blunt";
        const std::optional<float> parting = PartedAt();
        int order = 0;
        for (const Strand& s : FringeOf(style_.fringe)) {
            const float from = s.from * flip_, x = s.x * flip_, high = s.high + (isBlunt ? 1.1f : 1.5f) * Random(order + seed_), over = isBlunt ? 0.0016f * (order % 2) : 0.0018f * order;
            ++order;
            Lock lock;
            const float edge = std::asin(from / 100) * Maths::ToDegrees;  // the angle at the hairline
            const Vector3 root = parting ? Way(*parting, 50 + 34 * std::min(std::abs(edge - *parting) / 50, 1.0f)) : Way(edge * 0.9f, 86);
            Over(lock.path, root, Way(edge, 38), parting ? -0.0045f : 0.0035f, 0.0030f + over, 3, IsPressed() ? 0.0015f : 0.0050f + 0.0035f * Random(order * 7 + seed_));
            const Vector3 brow = Way(edge, 19);
            const float stands = Maths::Distance(Out(brow, 0.0030f + over), shape_.Toward(brow));  // how far the hair stands off the forehead
            const int steps = high > 90 ? 4 : 5;
            for (int i = 0; i <= steps; ++i) {
                const float t = float(i) / steps;
                lock.path.push_back(Before(from + (x - from) * std::pow(t, s.late), HairLine + (high - HairLine) * t, stands + (0.0095f + 0.6f * over - stands) * t * t));
            }
            lock.width = s.width * 0.00115f;
            lock.thick = 0.0045f;
            lock.wide = isBlunt ? Curve{{0, 0.35f}, {0.3f, 0.8f}, {0.6f, 1}, {0.95f, 0.98f}, {1, 0.80f}} : Locks;
            lock.ends = 0.45f;
            lock.tone = 1 + 0.02f * Random(order);
            Put(lock);
        }
    }

    // A thin dark line where the hair is parted, from the whorl to the fringe.
    void Parting() {
        const std::optional<float> parting = PartedAt();
        if (!parting) return;
        Lock line;
        Over(line.path, Way(*parting, 80), Way(*parting, style_.fringe == "curtain" ? 32 : 50), 0.0090f, 0.0110f, 4, 0.0020f);
        line.width = 0.0036f;
        line.thick = 0.0014f;
        line.wide = {{0, 0.3f}, {0.5f, 1}, {1, 0}};
        line.line = line.ends = 0;
        line.shine = 9;
        line.tone = 0.82f;
        Put(line);
    }

    // The locks in front of the ears. They follow the cheeks, fall over the shoulders to the front, and end at different heights.
    void Sides() {
        const bool isHime = style_.cut == "hime";
        static const Curve out{{-0.20f, 0.070f}, {-0.07f, 0.071f}, {0, 0.074f}, {0.03f, 0.081f}, {0.06f, 0.0875f}, {0.10f, 0.0900f}, {0.13f, 0.0880f}};    // x by height above the chin
        static const Curve ahead{{-0.20f, 0.092f}, {-0.13f, 0.080f}, {-0.07f, 0.050f}, {0, 0.040f}, {0.05f, 0.043f}, {0.10f, 0.041f}, {0.13f, 0.041f}};  // z
        for (const float side : {-1.0f, 1.0f}) {
            const float reach = isHime ? 0.022f : -style_.side;
            const auto path = [&](float behind, float low) {
                std::vector<Vector3> way;
                Over(way, Way(side * (48 + 14 * behind), 87), Way(side * (61 + 14 * behind), 24), 0.0045f, 0.0070f, 3);
                constexpr float top = 0.135f;
                const int steps = top - low > 0.2f ? 8 : 5;
                for (int i = 1; i <= steps; ++i) {
                    const float t = float(i) / steps, high = top + (low - top) * t, wave = style_.wave * 0.011f * std::sin((top - high) * 52 - 1) * SmoothStep(0.02f, 0.12f, top - high), tip = t * t * t;
                    const float bow = 0.009f * std::sin(t * Maths::Pi) - (isHime ? 0.004f : 0.010f) * tip;  // it frames the cheek
                    way.push_back({side * (out(high) + bow + 0.009f * behind + wave + (0.022f * style_.flick + 0.008f * behind) * tip), Chin + high, ahead(high) - 0.022f * behind + 0.5f * wave + 0.008f * tip});
                }
                return way;
            };
            const SwayChain* chain = reach < 0.04f ? Chain(side > 0 ? "SIDE_R" : "SIDE_L", path(0, reach), 0.5f, reach < -0.06f ? 3 : 2, 0.0026f) : nullptr;
            struct Side {
                float behind, up, width;
            };
            static const std::vector<Side> pointed{{1.0f, 0.030f, 0.038f}, {0, 0, 0.034f}, {-0.6f, 0.034f, 0.013f}}, straight{{0.9f, 0.005f, 0.040f}, {-0.05f, 0, 0.038f}};
            int order = 0;
            for (const auto& [behind, up, width] : isHime ? straight : pointed) {
                Lock lock;
                lock.path = path(behind, reach + up);
                lock.width = width;
                lock.thick = 0.0075f;
                lock.ahead = 0.05f;
                lock.line = behind > 0 ? 0.8f : behind < -0.5f ? 0 : 1;
                lock.wide = isHime ? Curve{{0, 0.3f}, {0.4f, 0.9f}, {0.8f, 1}, {0.96f, 0.92f}, {1, 0.72f}} : Curve{{0, 0.3f}, {0.3f, 0.85f}, {0.5f, 1}, {0.7f, 0.76f}, {0.88f, 0.34f}, {1, 0}};
                lock.chain = chain;
                lock.swingFrom = 0.5f;
                lock.tone = 1 + 0.02f * Random(++order + (side > 0 ? 5 : 0));
                Put(lock);
            }
        }
    }

    // Where most kinds of tails are tied, as directions from the middle of the head.
    std::vector<Vector3> Ties() const {
        const std::string& kind = style_.tails;
        const float high = style_.high;
        if (kind == "twin" || kind == "drills") return {Way(-122, 26 + high), Way(122, 26 + high)};
        if (kind == "low-twin") return {Way(-122, -34 + high), Way(122, -34 + high)};
        if (kind == "braids") return {Way(-140, -24 + high), Way(140, -24 + high)};
        if (kind == "buns") return {Way(-112, 42 + high), Way(112, 42 + high)};
        if (kind == "pony") return {Way(153 * flip_, 34 + high)};  // aside, so that it can be seen from the front
        if (kind == "bun") return {Way((180 + std::min(high, 0.0f)) * flip_, 46 + high)};  // a low one lies behind an ear
        if (kind == "low-pony") return {Way(140 * flip_, -34 + high)};
        if (kind == "loops") return {Way(-116, -14 + high), Way(116, -14 + high)};
        if (kind == "braid") return {Way(180, -20 + high)};
        if (kind == "side-pony") return {Way(116 * flip_, 12 + high)};
        return {};
    }

    // The path of a lock of loose hair. `around`: where it leaves the head, in degrees from the front; low: the height of its tip;
    // isOver: it lies over other locks.
    std::vector<Vector3> Loose(float around, float lift, float low, float flick, bool isOver = false) const {
        std::vector<Vector3> way;
        Over(way, Way(around, 86), Way(around, 6), 0.0035f, 0.006f + lift, 4, 0.0030f + 0.0035f * Random(int(around) + seed_));
        const Vector3 from = way.back(), side = Maths::Normalize(Vector3(from.x, 0, from.z - SkullMiddle.z)), aside{side.z, 0, -side.x};
        const float drop = std::max(from.y - low, 0.012f), behind = (180 - std::abs(around)) / 96;  // behind: 0 at the back .. 1 beside the face
        const float out = std::max(0.0f, flick), in = std::max(0.0f, 1 - out);
        const float place = std::copysign(std::sin(behind * Maths::Pi / 2), around), phase = style_.cut == "gathered" ? 0 : Maths::Pi * (0.5f - 0.5f * place);  // both sides bulge at the same heights
        const int steps = drop > 0.3f ? 10 : drop > 0.15f ? 7 : 5;
        for (int i = 1; i <= steps; ++i) {
            const float t = float(i) / steps, tip = t * t * t;
            const float y = from.y - drop * (t - 0.16f * out * tip * t), wave = style_.wave * std::sin((from.y - y) * 52 - 1 + phase) * SmoothStep(0, 0.10f, from.y - y) * (isOver ? 0.5f : 1);  // to her right
            // Short hair is round, and its ends turn in or out.
            const float round = (0.012f * in + (isOver ? 0.010f : 0)) * std::sin(std::pow(t, 0.8f) * Maths::Pi) - (0.018f + 0.030f * std::max(0.0f, -flick)) * in * t * t + (0.046f * tip - 0.010f * std::sin(t * Maths::Pi)) * out + 0.10f * (style_.volume - 1) * t;
            const float slim = style_.cut == "hime" ? 0.034f * behind * SmoothStep(0.08f, 0.3f, from.y - y) : 0;  // the outline shows the straight ends before it
            const Vector3 hanging = Vector3(from.x, y, from.z) + side * (round - slim) + aside * ((around < 0 ? 0.017f : -0.017f) * std::pow(t, 5.0f)) + Vector3(0.017f * wave, 0, 0);
            // Long hair falls behind the shoulders, and widens again.
            const float far = SmoothStep(1.24f, 0.95f, y);
            const float wide = (0.080f + 0.040f * far * style_.volume + 0.026f * style_.volume - 1.1f * slim) * std::sin(std::min(behind * 1.15f, 1.0f) * Maths::Pi / 2);
            const float bows = 0.030f * SmoothStep(1.14f, 1.03f, y);  // it lies over the bows of dresses
            const Vector3 fallen{std::copysign(wide, around) * (std::abs(around) > 179 ? 0 : 1) + 0.020f * wave, y, -0.128f + 0.022f * behind * behind * (1 - far) - bows};
            if (style_.cut == "gathered" && !isOver) {
                // All of it passes behind the neck and over one shoulder to the front.
                const float from = place * flip_;  // -1: from the other side of the head
                const float x = 0.088f + 0.016f * from + 0.010f * wave, ahead = SmoothStep(1.315f, 1.20f, y);
                const Vector3 gathered{flip_ * Maths::Lerp(x, 0.070f + 0.020f * from + 0.010f * wave, SmoothStep(1.24f, 1.02f, y)), y, Maths::Lerp(-0.072f - 0.012f * from, 0.094f + 0.008f * from, ahead)};
                way.push_back(Maths::Lerp(hanging, gathered, SmoothStep(1.44f, 1.31f, y)));
                continue;
            }
            way.push_back(Maths::Lerp(hanging, fallen, SmoothStep(1.40f, 1.26f, y) * SmoothStep(0.04f, 0.14f, style_.back)));
        }
        return way;
    }

    void Back() {
        if (IsTied()) return Drawn();
        const float reach = Chin - style_.back;
        const bool isLong = style_.back > 0.10f, isHime = style_.cut == "hime", isBob = style_.cut == "bob" || style_.cut == "slant", hasCurls = style_.cut == "curls";
        // Three chains move it: one behind, and one on each side.
        const SwayChain* chains[3];
        constexpr const char* names[] = {"BACK_L", "BACK_C", "BACK_R"};
        for (int i = 0; i < 3; ++i)
            chains[i] = Chain(names[i], Loose(i == 0 ? -130.0f : i == 1 ? 180.0f : 130.0f, 0, reach, style_.flick), 0.5f, !isLong ? 1 : style_.back > 0.3f ? 4 : 3, isLong ? 0.0018f : 0.0030f);
        const auto hang = [&](Lock& lock, float angle) {
            lock.chain = chains[angle < 0 ? 0 : 2], lock.other = chains[1];
            lock.others = SmoothStep(130, 180, std::abs(angle));
            lock.swingFrom = 0.5f;
        };
        const int count = isLong ? 9 : 11;
        for (int i = 0; i < count; ++i) {
            const float share = i / (count - 1.0f) * 2 - 1;  // -1 left .. 1 right
            const float from = 84 + (1 - std::abs(share)) * 96, angle = share < 0 ? -from : from;
            Lock lock;
            // Every other lock lies higher and is shorter.
            const float shorter = (i % 2 ? 1.0f : 0.25f) + 0.25f * Random(i * 7 + seed_), ragged = (0.014f + 0.09f * SmoothStep(0.05f, 0.4f, style_.back)) * shorter * (isHime || isBob ? 0.12f : 1);
            // A slanting cut is short at the nape, and long beside the face.
            const float slant = style_.cut == "slant" ? 0.060f * std::abs(std::cos(angle * Maths::ToRadians / 2)) - 0.024f : 0;
            lock.path = Loose(angle, i % 2 ? 0.0060f : 0, reach + ragged - slant + (hasCurls ? 0.5f * style_.back : 0), style_.flick);
            lock.width = (isLong ? 0.70f : 0.68f) / count + 0.006f * Random(i * 5 + seed_);
            lock.thick = 0.012f;
            lock.wide = isHime ? Curve{{0, 0.25f}, {0.3f, 0.85f}, {0.96f, 0.95f}, {1, 0.75f}} : isBob ? Curve{{0, 0.25f}, {0.3f, 0.85f}, {0.7f, 1}, {0.88f, 0.86f}, {0.96f, 0.5f}, {1, 0}} : Curve{{0, 0.25f}, {0.3f, 0.9f}, {0.55f, 1}, {0.75f, 0.82f}, {0.9f, 0.40f}, {1, 0}};
            hang(lock, angle);
            lock.tone = i % 2 ? 1.02f : 0.98f;
            if (style_.cut == "gathered") lock.shape = 0.8f, lock.tone *= i % 2 ? 0.93f : 1;  // else the bundle looks like a sheet
            Put(lock);
        }
        if (hasCurls)
            for (const float angle : {-108.0f, -144.0f, 180.0f, 144.0f, 108.0f}) {
                const std::vector<Vector3> path = Loose(angle, -0.004f, reach + 0.02f * Random(int(angle) + seed_), 0);
                Ringlet(path, 0.48f, 0.036f, chains[angle == 180 ? 1 : angle < 0 ? 0 : 2], 0.5f);
            }
        if (hasCurls)
            for (const float out : {-1.0f, 1.0f}) {
                const std::vector<Vector3> path = OverShoulder(Way(out * 92, -8), 0.12f);
                Ringlet(path, 0.25f, 0.026f, Chain(out > 0 ? "CURL_R" : "CURL_L", path, 0.3f, 4, 0.0022f), 0.3f);
            }
        if (style_.back < 0.03f || style_.cut == "gathered") Nape();
        if (!isHime && !isBob && !hasCurls && style_.cut != "gathered") Layers(isLong, hang);
    }

    // Shorter locks that lie on the others. Their ends turn out, and are steps in the outline.
    void Layers(bool isLong, const auto& hang) {
        const bool isWild = style_.cut == "layered";
        const std::vector<float> from = isWild ? std::vector<float>{80, 102, 126, 152} : std::vector<float>{84, 112};
        for (const float out : {-1.0f, 1.0f})
            for (int i = 0; i < int(from.size()); ++i) {
                const int salt = i * 2 + (out > 0) + seed_;
                const float angle = out * (from[i] + 5 * Random(salt)), low = isWild ? (isLong ? 0.010f : 0.030f) + (i % 2 ? 0.030f : 0) : isLong ? -0.005f - 0.070f * i - style_.back * 0.1f * i : 0.055f - 0.014f * i + std::max(-0.02f, -style_.back);
                Lock lock;
                lock.path = Loose(angle, 0.0080f, Chin + low + 0.012f * Random(salt + 40), isWild ? 0.9f + 0.4f * std::max(0.0f, style_.flick - 0.8f) + 0.2f * Random(i * 3 + seed_) : 0.45f + 0.2f * Random(salt), true);
                lock.width = isWild ? 0.060f : 0.050f;
                lock.thick = 0.011f;
                lock.wide = {{0, 0.35f}, {0.25f, 0.9f}, {0.52f, 1}, {0.74f, 0.74f}, {0.9f, 0.34f}, {1, 0}};
                lock.ends = 0.5f;
                if (!isLong) hang(lock, angle);
                lock.tone = 1.02f;
                Put(lock);
            }
    }

    // The short hair at the nape, which no tie reaches.
    void Nape() {
        for (int i = -2; i <= 2; ++i) {
            const float around = 180 + 26.0f * i, out = std::sin(around * Maths::ToRadians);
            Lock lock;
            Over(lock.path, Way(around, -30), Way(around, -56), 0.001f, 0.0030f, 2);
            lock.path.push_back({out * 0.036f, Chin + 0.004f + 0.006f * std::abs(i) + 0.008f * Random(i + 9 + seed_), -0.056f + 0.010f * std::abs(i)});
            lock.width = 0.040f;
            lock.thick = 0.006f;
            lock.wide = {{0, 0.9f}, {0.4f, 1}, {0.7f, 0.6f}, {1, 0}};
            lock.ends = 0.3f;
            lock.tone = 0.97f;
            Put(lock);
        }
    }

    // Hair that is combed to its ties: a smooth mass around each, whose strands meet there. With two ties it is parted between them.
    void Drawn() {
        const std::vector<Vector3> ties = Ties();
        for (const Vector3& tie : ties) {
            const auto isCovered = [&](Vector3 way) {
                const float from = std::atan2(std::abs(way.x), way.z) * Maths::ToDegrees, up = std::asin(std::clamp(way.y, -1.0f, 1.0f)) * Maths::ToDegrees;
                return way.z < 0.45f && up > Edge(from) - 1 && (ties.size() < 2 || way.x * tie.x > 0);
            };
            constexpr int strands = 11, columns = strands * 2, rows = 8;
            const Vector3 side = Maths::Normalize(Maths::Cross({0, 1, 0}, tie)), up = Maths::Cross(tie, side);
            Solid mass;
            std::vector<std::vector<int>> rings(rows + 1);
            for (int column = 0; column <= columns; ++column) {
                const float angle = 2 * Maths::Pi * column / columns;
                const Vector3 aside = side * std::cos(angle) + up * std::sin(angle);
                const auto way = [&](float degrees) { return tie * std::cos(degrees * Maths::ToRadians) + aside * std::sin(degrees * Maths::ToRadians); };
                float end = 6;
                while (end < 130 && isCovered(way(end + 2))) end += 2;
                for (int row = 0; row <= rows; ++row) {
                    const float t = float(row) / rows;  // 0 at the tie .. 1 at the hairline
                    const Vector3 place = way(2 + (end - 2) * t);
                    Vertex vertex(Out(place, 0.0055f * std::sin(std::pow(t, 0.7f) * Maths::Pi) + (column % 2 ? 0.0010f : -0.0008f) - 0.0080f * SmoothStep(0.8f, 1, t)), Bones::Atama);
                    vertex.place = {column * 0.5f, AboveBand(vertex.at)};
                    vertex.normal = Maths::Normalize(place + tie * (0.25f * (1 - t)));
                    vertex.color = style_.color;
                    vertex.color.a = 0.6f;
                    rings[row].push_back(mass.Add(vertex));
                }
            }
            for (int row = 0; row < rows; ++row) mass.Bridge(rings[row], rings[row + 1], false, Strands);
            if (Maths::Dot(mass.SurfaceNormals()[rings[2][0]], mass.vertices[rings[2][0]].normal) < 0) mass.Flip();
            hair_.solid.Append(mass);
        }
        Nape();
    }

    // The direction in which a tail leaves the head. Ponytails fall over one shoulder, where they can be seen from the front.
    Vector3 Away(Vector3 tie) const { return Maths::Normalize(Vector3(tie.x * (style_.tails.ends_with("pony") ? 2.6f : 1), 0, tie.z)); }

    // The path of a tail, which arches out of its tie, falls, and turns out at its end. rise: how far it stands off the head.
    std::vector<Vector3> Falling(Vector3 tie, float length, float rise = 1) const {
        const Vector3 root = Out(tie, 0.002f), side = Away(tie);
        const float arch = (0.026f + 0.009f * style_.tailWidth) * rise, high = arch * (0.6f + 0.7f * SmoothStep(0.3f, 0.85f, tie.y));
        std::vector<Vector3> path{root - tie * 0.010f};
        for (const float angle : {0.3f, 0.9f, 1.6f, 2.4f}) path.push_back(root + side * (arch * (1 - std::cos(angle))) + Vector3(0, high * std::sin(angle), 0));
        constexpr int steps = 8;
        for (int i = 1; i <= steps; ++i) {
            const float t = float(i) / steps, wave = style_.wave * 0.020f * std::sin(length * t * 42) * SmoothStep(0, 0.3f, t);
            path.push_back(root + side * (arch * 2 + length * (0.11f * std::sin(t * 4.4f) * rise + 0.20f * t * t * t) + wave) - Vector3(0, length * t * (1 - 0.06f * t * t), 0));
        }
        return path;
    }

    // The path of what hangs over a shoulder to the front.
    std::vector<Vector3> OverShoulder(Vector3 tie, float length) const {
        const float out = tie.x < 0 ? -1.0f : 1.0f;
        const Vector3 root = Out(tie, 0.002f);
        std::vector<Vector3> path{root - tie * 0.010f, root + Vector3(out * 0.014f, -0.008f, 0.006f), {out * 0.106f, Chin - 0.030f, 0.004f}, {out * 0.108f, Chin - 0.085f, 0.042f}};
        for (int i = 1; i <= 4; ++i) {
            const float t = i / 4.0f;
            path.push_back({out * (0.106f - 0.020f * t + 0.018f * t * t * t + style_.wave * 0.010f * std::sin(t * length * 42)), Chin - 0.085f - length * t, 0.070f + 0.030f * std::sqrt(t)});
        }
        return path;
    }

    // One mass of wide locks around a middle, which part toward their tips, and slim ones that leave it earlier.
    void Tail(const std::string& name, Vector3 tie, float length) {
        const std::vector<Vector3> path = style_.tails.starts_with("low-") ? OverShoulder(tie, length) : Falling(tie, length, tie.y > 0 ? 1.0f : 0.45f);
        const Vector3 side = Away(tie), across = Maths::Normalize(Maths::Cross(side, {0, 1, 0}));
        const SwayChain* chain = Chain(name, path, 0.17f, length > 0.3f ? 5 : length > 0.2f ? 4 : 3, 0.0015f);
        static const Curve mass{{0, 0.30f}, {0.08f, 0.42f}, {0.34f, 1}, {0.6f, 0.86f}, {0.82f, 0.46f}, {1, 0.2f}};
        const float radius = 0.024f * style_.tailWidth;
        const auto put = [&](float angle, float end, float out, float width, const Curve& wide) {
            Lock lock;
            const Vector3 way = across * std::cos(angle) + side * std::sin(angle);
            const Path along(path);
            for (int k = 0; k <= 14; ++k) {
                const float t = k / 14.0f, from = t * end;
                lock.axis.push_back(along(from));
                lock.path.push_back(lock.axis.back() + way * (radius * mass(t) + out * t * t * t));
            }
            lock.width = width;
            lock.thick = 0.010f * style_.tailWidth;
            lock.bend = 0.3f / radius;
            lock.wide = wide;
            lock.chain = chain;
            lock.swingFrom = 0.17f / end;
            lock.shine = 0.27f / end;
            lock.tone = 1 + 0.02f * Random(int(angle * 10) + seed_);
            Put(lock);
        };
        static const Curve broad{{0, 0.32f}, {0.08f, 0.44f}, {0.34f, 1}, {0.6f, 0.88f}, {0.8f, 0.55f}, {1, 0}}, slim{{0, 0.3f}, {0.5f, 0.9f}, {0.7f, 1}, {0.88f, 0.5f}, {1, 0}};
        constexpr int count = 5;
        for (int i = 0; i < count; ++i) put(2 * Maths::Pi * i / count + 0.4f, 0.93f + 0.07f * Random(i * 5 + seed_), 0.010f + 0.010f * Random(i * 3 + seed_), 2.1f * radius, broad);
        put(1.1f, 0.80f, 0.035f, 0.9f * radius, slim);
        put(-0.6f, 0.70f, 0.030f, 0.8f * radius, slim);
        Tie(tie);
    }

    void Tie(Vector3 tie) {
        const Vector3 at = Out(tie, 0.012f);
        // A bow at the side of the head faces forward, one at the back faces backward.
        const Vector3 way = std::abs(tie.x) > 0.3f ? Maths::Normalize(Vector3(tie.x * 0.75f, 0.35f, 0.75f)) : Maths::Normalize(Vector3(0, 0.3f, -1));
        if (style_.ribbon.a > 0) hair_.solid.Append(Bow({at + way * 0.034f, way, {0, 1, 0}, Bones::Atama}, style_.ribbon, 0.058f, Ornaments));
        else hair_.solid.Append(Ball(at, {0.013f, 0.011f, 0.013f}, Bones::Atama, style_.ornamentColor * 0.9f, Ornaments, 8));
    }

    // Plaited hair along a path; without a name it doesn't swing. From both sides, locks pass to the middle in turn.
    void Braid(const std::string& name, const std::vector<Vector3>& path, float fat) {
        constexpr float swingFrom = 0.38f;  // the part that lies over the shoulder doesn't swing
        const SwayChain* chain = name.empty() ? nullptr : Chain(name, path, swingFrom, 4, 0.0022f);
        const Path along(path);
        const Vector3 first = path.front(), low = path.back();
        const Vector3 front = Maths::Normalize(Vector3((first.x + low.x) / 2, 0, (first.z + low.z) / 2 - SkullMiddle.z + (std::abs(first.x) < 0.01f ? 0 : 0.02f)) * 10);
        constexpr float tied = 0.86f;
        const int count = int(std::lround(along.Length() * tied / (0.0195f * fat)));
        const auto put = [&](const std::vector<Vector3>& way, float from, float to, float width, float thick, const Curve& wide, float shine) {
            Lock lock;
            lock.path = way;
            lock.width = width;
            lock.thick = thick;
            lock.bend = 0;
            lock.isRound = true;
            lock.wide = wide;
            lock.chain = chain;
            lock.swingFrom = (swingFrom - from) / (to - from);
            lock.swingTo = (1 - from) / (to - from);
            lock.shine = shine;
            lock.around = along((from + to) / 2) - front * 0.3f;
            Put(lock);
        };
        const auto at = [&](float t, float aside) {
            const Vector3 way = Maths::Normalize((along(t + 0.03f) - along(t - 0.03f)) * 100);
            return along(t) + Maths::Normalize(Maths::Cross(front, way)) * aside;
        };
        for (int i = 0; i < count; ++i) {
            const float step = tied / count, t = i * step, side = i % 2 ? 1.0f : -1.0f, size = fat * (1 - 0.35f * t) * 0.0165f;
            put({at(t - 0.5f * step, side * size * 0.3f), at(t + 0.2f * step, side * size * 0.72f), at(t + 0.9f * step, side * size * 0.55f), at(t + 1.7f * step, -side * size * 0.25f)}, t - 0.5f * step, t + 1.7f * step,
                size * 1.35f, size * 0.72f, {{0, 0.5f}, {0.4f, 1}, {0.7f, 0.85f}, {1, 0.25f}}, 0.45f);
        }
        for (const float side : {-1.0f, 0.0f, 1.0f})
            put({at(tied, 0), at(tied + 0.06f, side * 0.007f * fat), at(1 - 0.03f * std::abs(side), side * 0.011f * fat)}, tied, 1, 0.016f * fat, 0.006f * fat, {{0, 0.4f}, {0.45f, 1}, {1, 0}}, -1);
        hair_.solid.Append(Ball(along(tied), Vector3(0.0105f, 0.0065f, 0.0105f) * fat, chain ? chain->bones[chain->bones.size() - 2] : int(Bones::Atama), style_.ribbon.a > 0 ? style_.ribbon : style_.ornamentColor, Ornaments, 8));
    }

    // A ball of hair, wound around its middle.
    void Bun(Vector3 tie, float size) {
        const Vector3 at = Out(tie, size * 0.55f), side = Maths::Normalize(Maths::Cross({0, 1, 0}, tie)), up = Maths::Cross(tie, side);
        constexpr int columns = 18, rows = 7, strands = 6;
        Solid ball;
        std::vector<int> last;
        for (int row = 0; row <= rows; ++row) {
            std::vector<int> next;
            const float from = 6 + 134.0f * row / rows, flat = 0.90f + 0.10f * std::sin(from * Maths::ToRadians);  // degrees from its outer end
            for (int column = 0; column <= columns; ++column) {
                const float turn = float(column) / columns, angle = 2 * Maths::Pi * (turn + 0.30f * row / rows * flip_);
                const Vector3 way = (side * std::cos(angle) + up * std::sin(angle)) * std::sin(from * Maths::ToRadians) + tie * (std::cos(from * Maths::ToRadians) * flat);
                Vertex vertex(at + way * (size * (column % 3 ? 1.03f : 0.97f)), Bones::Atama);
                vertex.place = {turn * strands, (way.y - 0.62f) * 5 - 0.8f + 1.6f * row / rows - 1.2f * row / rows};
                vertex.normal = way;
                vertex.color = style_.color;
                vertex.color.a = 0.8f;
                next.push_back(ball.Add(vertex));
            }
            if (row) ball.Bridge(last, next, false, Strands);
            last = next;
        }
        if (Maths::Dot(ball.SurfaceNormals()[columns * 3], ball.vertices[columns * 3].normal) < 0) ball.Flip();
        hair_.solid.Append(ball);
        if (style_.ribbon.a > 0) hair_.solid.Append(Bow({Out(tie, 0.004f) - up * (size * 0.95f) + tie * (size * 0.3f), Maths::Normalize(tie - up * 0.4f), up, Bones::Atama}, style_.ribbon, size * 0.95f, Ornaments, 0.8f));
    }

    // Hair that is wound around a path, which it begins to follow at the share `from`. Each turn lies a little over the next.
    void Ringlet(const std::vector<Vector3>& path, float from, float radius, const SwayChain* chain, float swingFrom) {
        const Path along(path);
        Lock lock;
        lock.chain = chain, lock.swingFrom = swingFrom;
        const int turns = std::max(2, int(std::lround(along.Length() * (1 - from) / (1.5f * radius)))), columns = 8;
        const Vector3 first = along(0.5f), side = Maths::Normalize(Vector3(first.x, 0, first.z - SkullMiddle.z)), across{side.z, 0, -side.x};
        static const Curve mass{{0, 0.4f}, {0.25f, 1}, {0.65f, 0.84f}, {1, 0.05f}};
        constexpr struct {
            float place, wide, up, above;
        } rows[] = {{0, 0.66f, 0.5f, 1.4f}, {0.40f, 1, 0.1f, 0}, {0.88f, 0.92f, -0.7f, -1.9f}};  // of each turn
        Solid coil;
        std::vector<int> last;
        for (int row = 0; row <= (turns + 1) * 3; ++row) {
            const auto& [place, wide, up, above] = rows[row % 3];
            std::vector<int> next;
            for (int column = 0; column <= columns; ++column) {
                const float turn = float(column) / columns, t = std::clamp((int(row / 3) + place + turn - 1) / turns, 0.0f, 1.0f), angle = 2 * Maths::Pi * turn * flip_;
                const Vector3 out = side * std::cos(angle) + across * std::sin(angle);
                Vertex vertex(along(from + (1 - from) * t) + out * (radius * mass(t) * wide), Swing(lock, from + (1 - from) * t));
                vertex.place = {turn * 2, above};
                vertex.normal = Maths::Normalize(out + Vector3(0, up, 0));
                vertex.color = Maths::Lerp(style_.color, style_.tip, SmoothStep(0.1f, 1, t));
                vertex.color.a = 0.8f;
                next.push_back(coil.Add(vertex));
            }
            if (row) coil.Bridge(last, next, false, Strands);
            last = next;
        }
        const int middle = (turns / 2 * 3 + 1) * (columns + 1) + columns / 2;
        if (Maths::Dot(coil.SurfaceNormals()[middle], coil.vertices[middle].normal) < 0) coil.Flip();
        hair_.solid.Append(coil);
    }

    void Tails() {
        const std::string& kind = style_.tails;
        const float length = style_.tailLength;
        const std::vector<Vector3> ties = Ties();
        const auto name = [&](size_t i) { return ties.size() == 1 ? std::string("TAIL") : i ? "TAIL_R" : "TAIL_L"; };
        for (size_t i = 0; i < ties.size(); ++i) {
            if (kind == "buns" || kind == "bun") Bun(ties[i], (kind == "bun" ? 0.046f : 0.042f) * style_.tailWidth);
            else if (kind == "loops") {
                const float out = i ? 1.0f : -1.0f, low = Chin + 0.045f - length;
                const Vector3 root = Out(ties[i], 0.004f);
                Braid({}, {root, {out * 0.100f, low + 0.035f, -0.052f}, {out * 0.101f, low, -0.020f}, {out * 0.103f, low + 0.035f, 0.012f}, {out * 0.100f, root.y + 0.004f, 0.004f}, root + Vector3(0, 0.006f, 0.006f)}, 1.05f * style_.tailWidth);
            }
            else if (kind == "drills") {
                const std::vector<Vector3> path = Falling(ties[i], length);
                Ringlet(path, 0.05f, 0.038f * style_.tailWidth, Chain(name(i), path, 0.2f, 3, 0.0022f), 0.2f);
                Tie(ties[i]);
            }
            else if (kind == "braids" && ties[i].y > 0) Braid(name(i), Falling(ties[i], length), 1.1f * style_.tailWidth);
            else if (kind == "braids") {
                // They hang over the shoulders to the front.
                const float out = i ? 1.0f : -1.0f;
                const Vector3 root = Out(ties[i], style_.back > 0.1f ? -0.022f : 0.003f);  // long loose hair lies over the root
                Braid(name(i), {root, root + Vector3(out * 0.020f, -0.035f, 0.018f), {out * 0.088f, Chin - 0.055f, 0.020f}, {out * 0.086f, Chin - 0.11f, 0.062f}, {out * 0.080f, Chin - 0.10f - length * 0.6f, 0.082f}}, 1.1f * style_.tailWidth);
            } else if (kind == "braid") {
                // It comes from the neck over one shoulder.
                const Vector3 root = Out(ties[i], 0.002f);
                Braid(name(i), {root, {flip_ * 0.052f, Chin - 0.028f, -0.058f}, {flip_ * 0.092f, Chin - 0.050f, -0.004f}, {flip_ * 0.087f, Chin - 0.105f, 0.060f}, {flip_ * 0.080f, Chin - 0.10f - length * 0.45f, 0.084f}}, 1.2f * style_.tailWidth);
            }
            else Tail(name(i), ties[i], length);
        }
        if (kind == "side-braid") {
            const float out = flip_;
            const Vector3 root = On(out * 92, -20, 0.008f);
            Braid("TAIL", {root, {out * 0.088f, Chin - 0.03f, 0.018f}, {out * 0.082f, Chin - 0.09f, 0.052f}, {out * 0.076f, Chin - 0.19f, 0.082f}}, 0.85f);
            hair_.solid.Append(Bow({On(out * 96, 6, 0.016f), Way(out * 96, 6), {0, 1, 0}, Bones::Atama}, style_.ribbon, 0.026f, Ornaments));
        }
        if (kind == "half-up") {
            const Vector3 tie = Way(180, 22 + style_.high);
            hair_.solid.Append(Bow({Out(tie, 0.024f), tie, {0, 1, 0}, Bones::Atama}, style_.ribbon.a > 0 ? style_.ribbon : style_.ornamentColor, 0.070f, Ornaments, OnHair(surface_, 1.3f)));
            for (int side = -1; side <= 1; side += 2) {
                Lock lock;
                Over(lock.path, Way(side * 78.0f, 22 + style_.high * 0.4f), tie, 0.011f, 0.016f, 5);
                lock.width = 0.026f;
                lock.thick = 0.008f;
                lock.wide = {{0, 0.3f}, {0.2f, 1}, {0.9f, 0.8f}, {1, 0.5f}};
                Put(lock);
            }
        }
    }

    // Locks that stand up on the head.
    void Strays() {
        const auto stray = [&](Vector3 root, const std::vector<Vector3>& moves, float width, const Curve& wide, Vector3 behind) {
            Lock lock;
            lock.path = {root - Vector3(0, 0.008f, 0)};
            for (Vector3 move : moves) lock.path.push_back(root + move);
            lock.width = width;
            lock.thick = width * 0.16f;
            lock.wide = wide;
            lock.shine = 0.5f;
            lock.around = root + behind;
            lock.shape = 0.62f;
            Put(lock);
        };
        const Curve leaf{{0, 0.45f}, {0.28f, 1}, {0.55f, 0.80f}, {0.8f, 0.36f}, {1, 0}};
        for (int i = 0; i < style_.strays; ++i) {
            const float out = (i % 2 ? -1.0f : 1.0f) * flip_, size = i ? 0.62f : 1.05f;
            stray(On(out * 20, 83, 0), {Vector3(out * 0.001f, 0.014f, 0.004f) * size, Vector3(out * 0.011f, 0.029f, 0.010f) * size, Vector3(out * 0.030f, 0.036f, 0.018f) * size, Vector3(out * 0.056f, 0.029f, 0.024f) * size}, 0.028f * size, leaf, {0, -0.02f, -0.08f});
        }
        for (float out : {-1.0f, 1.0f}) {
            // like a cat's ears
            if (style_.tufts) stray(On(out * 58, 50, -0.002f), {{out * 0.004f, 0.014f, 0}, {out * 0.011f, 0.038f, -0.002f}, {out * 0.020f, 0.064f, -0.006f}}, 0.070f, {{0, 1}, {0.45f, 0.82f}, {0.75f, 0.45f}, {1, 0}}, {0, 0, -0.08f});
            if (style_.sprout) stray(On(0, 86, 0), {{out * 0.003f, 0.020f, 0}, {out * 0.014f, 0.036f, 0.004f}, {out * 0.034f, 0.036f, 0.010f}}, 0.022f, leaf, {0, -0.08f, 0});
        }
    }

    const HairStyle& style_;
    HeadShape shape_;
    const HairSurface surface_ = [this](Vector3 way, float lift) { return Out(way, lift + (style_.cut == "layered" ? 0.006f : 0)); };
    Skeleton& skeleton_;
    float flip_;
    int seed_;  // lets idols differ in the details
    int locks_ = 0;
    Hair hair_;
};

}  // namespace

HairEdge FringeShadow(const HairStyle& style) {
    HairEdge shadow;
    const int count = int(shadow.size());
    for (int i = 0; i < count; ++i) shadow[i] = HairMaker::FringeEnd(style.fringe, (i - count / 2) * (style.isMirrored ? -10.0f : 10.0f)) * 0.001f - 0.012f;
    return shadow;
}

Hair MakeHair(const HairStyle& style, const FaceCut& cut, Skeleton& skeleton) { return HairMaker(style, cut, skeleton).Make(); }

}  // namespace Figures
