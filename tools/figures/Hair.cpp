#include "tools/figures/Hair.h"

#include <array>
#include <map>
#include <stdexcept>

#include "tools/figures/Ornaments.h"

namespace Figures {

namespace {

constexpr Vector3 SkullMiddle = HeadShape::Middle;
constexpr float Chin = HeadShape::Chin;

struct Lock {
    std::vector<Vector3> path;    // from the root to the tip
    float width = 0.03f, thick = 0.010f;
    Curve wide{{0, 0.25f}, {0.35f, 0.85f}, {0.65f, 1}, {1, 0.03f}};
    float ends = 1;               // 0..1: how far the colour at the lock's end changes to HairStyle::tip
    const SwayChain* chain = nullptr;
    float swingFrom = 0.35f;      // share of the path at which the chain begins
    float tone = 1;
    Vector3 around{0, -1, 0};     // the outer side faces away from this point; the default stands for a vertical line below the head's middle
};

class HairMaker {
public:
    HairMaker(const HairStyle& style, const FaceCut& cut, Skeleton& skeleton) : style_(style), shape_(cut), skeleton_(skeleton), flip_(style.isMirrored ? -1.0f : 1.0f) {}

    Hair Make() {
        hair_.chains.reserve(32);
        Cap();
        Back();
        Tails();
        Sides();
        Fringe();
        Strays();
        // A festive ornament replaces one that lies on top of the head.
        const bool isOnTop = style_.ornament == "band" || style_.ornament == "bandana" || style_.ornament == "beret" || style_.ornament == "hat";
        if (style_.festive.empty() || !isOnTop) Ornament(style_.ornament, style_.ornamentColor, -flip_);
        Ornament(style_.festive, style_.festiveColor, flip_);
        return std::move(hair_);
    }

private:
    // A direction from the middle of the head, in degrees. around: 0 ahead, 90 to her right; up: 0 level, 90 straight up.
    static Vector3 Way(float around, float up) {
        const float a = around * Maths::ToRadians, e = up * Maths::ToRadians;
        return {std::sin(a) * std::cos(e), std::sin(e), std::cos(a) * std::cos(e)};
    }
    // The point of the hair's surface in a direction from the head's middle. The surface is rounder than the skull, but close to it at the neck.
    Vector3 Out(Vector3 way, float lift) const {
        way = Maths::Normalize(way);
        const float v = 0.4f + 0.6f * style_.volume;
        const Vector3 axes{0.0875f + 0.0105f * v, 0.1085f + 0.0125f * v, way.z > 0 ? 0.087f + 0.0105f * v : 0.093f + 0.013f * v};
        const Vector3 scaled{way.x / axes.x, way.y / axes.y, way.z / axes.z};
        const float round = 1 / std::sqrt(Maths::Dot(scaled, scaled));
        const float skull = Maths::Distance(shape_.Toward(way), SkullMiddle) + 0.0085f;
        const float t = SmoothStep(-0.85f, 0.25f, way.y);
        return SkullMiddle + way * (skull + (std::max(round, skull) - skull) * t + lift);
    }
    Vector3 On(float around, float up, float lift = 0) const { return Out(Way(around, up), lift); }
    void Over(std::vector<Vector3>& path, Vector3 from, Vector3 to, float lift0, float lift1, int steps, bool isFirst = true) const {
        const Quaternion arc = Maths::Arc(from, to);
        for (int i = isFirst ? 0 : 1; i <= steps; ++i) {
            const float t = float(i) / steps;
            path.push_back(Out(Maths::Slerp(Quaternion(), arc, t) * from, lift0 + (lift1 - lift0) * t));
        }
    }
    // The point of the face `x` millimetres to her right and `high` millimetres above the chin, moved outward by `lift` metres.
    Vector3 Before(float x, float high, float lift) const { return shape_.OnFront(x * 0.001f, high * 0.001f, lift); }

    float Random(int salt) const {  // -1..1, the same for the same salt
        uint32_t x = uint32_t(salt) * 2654435761u + 12345;
        x ^= x >> 15, x *= 2246822519u, x ^= x >> 13;
        return float(x & 0xffff) / 32767.5f - 1;
    }

    // The places of a lock's rings, as shares of the path: close together where it bends, and at the tip.
    static std::vector<float> Rings(const Path& path) {
        constexpr int fine = 80;
        constexpr float seen = 0.0017f;  // how far a straight piece may be from the curve, in metres
        std::array<float, fine + 1> passed{};
        const auto way = [&](int i) { return Maths::Normalize((path((i + 1.0f) / fine) - path(i / float(fine))) * 1000); };
        for (int i = 1; i <= fine; ++i) {
            const float turned = i < fine ? Maths::Angle(way(i - 1), way(i)) * Maths::ToRadians : 0;
            passed[i] = passed[i - 1] + std::sqrt(turned * path.Length() / fine / (8 * seen)) + (0.5f + 5 * SmoothStep(0.6f, 1, float(i) / fine)) / fine;
        }
        const int count = std::max(4, int(std::lround(passed[fine])));
        std::vector<float> rings{0};
        for (int i = 0; int(rings.size()) < count; ++i)
            while (int(rings.size()) < count && passed[i + 1] >= passed[fine] * rings.size() / count)
                rings.push_back((i + (passed[fine] * rings.size() / count - passed[i]) / (passed[i + 1] - passed[i])) / fine);
        rings.push_back(1);
        return rings;
    }

    void Put(const Lock& lock) {
        Solid solid;
        constexpr float across[] = {-1, -0.62f, 0, 0.62f, 1, 0}, out[] = {0, 0.7f, 1, 0.7f, 0, -0.3f};
        constexpr int around = 6;
        std::vector<int> last;
        const float streak = 0.5f + 0.35f * Random(++locks_);
        const Path path(lock.path);
        for (const float t : Rings(path)) {
            const Vector3 at = path(t);
            const Vector3 way = Maths::Normalize((path(std::min(t + 0.03f, 1.0f)) - path(std::max(t - 0.03f, 0.0f))) * 100);
            const Vector3 centre = lock.around.y > -0.5f ? lock.around : Vector3(0, std::clamp(at.y, Chin - 0.5f, SkullMiddle.y), SkullMiddle.z);
            Vector3 outward = Maths::Normalize((at - centre) * 100);
            const Vector3 side = Maths::Normalize(Maths::Cross(way, outward) * 100);
            outward = Maths::Cross(side, way);
            const float width = lock.wide(t), wide = lock.width / 2 * width, thick = lock.thick * (0.35f + 0.65f * std::min(1.0f, width * 1.2f)) * (t > 0.99f ? 0.15f : 1);
            std::vector<int> next;
            for (int i = 0; i < around; ++i) {
                // Wide locks bend around the head.
                const float bend = -wide * wide * across[i] * across[i] * 3.2f;
                Vertex vertex(at + side * (across[i] * wide) + outward * (out[i] * thick + bend));
                const float ends = SmoothStep(0.3f, 1, t) * lock.ends;
                vertex.place = {streak + across[i] * 0.16f, t};
                vertex.color = Maths::Lerp(style_.color, style_.tip, ends) * lock.tone;
                if (out[i] < 0) vertex.color = vertex.color * Color(0.74f, 0.70f, 0.78f, 1);
                vertex.color.a = (0.35f + 0.55f * SmoothStep(0.1f, 0.45f, t)) * (1 - 0.45f * t * t);
                vertex.weights = Swing(lock, t);
                next.push_back(solid.Add(vertex));
            }
            if (!last.empty()) solid.Bridge(last, next, true, Strands);
            last = next;
        }
        // Only the tip is closed: the root is hardly seen.
        solid.Quad(last[0], last[1], last[2], last[3], Strands), solid.Quad(last[0], last[3], last[4], last[5], Strands);
        const std::vector<Vector3> normals = solid.Normals();
        for (size_t i = 0; i < solid.vertices.size(); ++i) {
            Vertex& vertex = solid.vertices[i];
            const Vector3 round = Maths::Normalize(vertex.at - Vector3(0, std::clamp(vertex.at.y, Chin - 0.6f, SkullMiddle.y), SkullMiddle.z));
            const float own = lock.around.y > -0.5f ? 0.85f : 0.5f;
            vertex.normal = Maths::Normalize(normals[i] * own + round * (1 - own));
        }
        hair_.solid.Append(solid);
    }

    Weights Swing(const Lock& lock, float t) const {
        if (!lock.chain || t <= lock.swingFrom) return Bones::Atama;
        const std::vector<int>& bones = lock.chain->bones;
        // A bone's rotation moves only the hair between this bone and the tip.
        const float place = (t - lock.swingFrom) / (1 - lock.swingFrom) * (bones.size() - 1);
        const int i = std::min(int(place), int(bones.size()) - 2);
        const float u = Smooth(place - i);
        Weights weights;
        weights.Add(i == 0 ? int(Bones::Atama) : bones[i - 1], 1 - u);
        weights.Add(bones[i], u);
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
        for (std::string_view kind : {"twin", "low-twin", "pony", "low-pony", "side-pony", "braids", "braid", "buns", "bun", "drills"})
            if (style_.tails == kind) return style_.back < 0.035f;
        return false;
    }

    // The height of the hairline behind the ears, in degrees above the middle of the head. `from`: degrees from the front.
    static float Nape(float from) { return -16 - 44 * SmoothStep(88, 145, from) - (from - 95) * 0.06f; }

    // A surface under the locks, which hides the skull between them.
    void Cap() {
        Solid cap;
        constexpr int rows = 7, columns = 22;
        std::vector<int> last;
        for (int row = 0; row <= rows; ++row) {
            std::vector<int> next;
            for (int column = 0; column < columns; ++column) {
                const float around = 360.0f * column / columns, from = std::abs(around > 180 ? around - 360 : around);
                const float edge = from < 55 ? 37 - from * 0.08f : from < 95 ? 32.5f - (from - 55) * 1.2f : Nape(from) + 1;  // the hairline
                const float up = edge + (88 - edge) * row / rows;
                Vertex vertex(Maths::Lerp(shape_.Toward(Way(around, up), 0.009f), On(around, up, -0.004f + 0.0055f * SmoothStep(76, 88, up)), SmoothStep(0, 0.3f, float(row) / rows)), Bones::Atama);
                vertex.place = {column * 0.14f, 0};
                vertex.color = style_.color * 0.93f;
                vertex.color.a = 0.5f;
                next.push_back(cap.Add(vertex));
            }
            if (row) cap.Bridge(last, next, true, Strands);
            last = next;
        }
        cap.Cap(last, false, Strands);
        hair_.solid.Append(cap);
    }

    void Fringe() {
        const std::string& kind = style_.fringe;
        struct Strand {
            float root, x, high, width, bend;  // root: angle at the crown; x, high: about where the tip is, as arguments of Before()
        };
        std::vector<Strand> strands;
        if (kind == "parted") strands = {{62, 67, 66, 26, 3}, {-60, -67, 66, 26, -3}, {46, 56, 86, 28, 5}, {-46, -56, 84, 28, -5}, {30, 40, 100, 28, 5}, {-30, -42, 97, 30, -6}, {18, 25, 111, 25, 5}, {-14, -26, 106, 30, -6}, {2, -9, 113, 25, -5}};
        else if (kind == "swept") strands = {{64, 68, 66, 25, 3}, {-58, -69, 62, 26, -4}, {52, 58, 88, 27, 4}, {-44, -64, 82, 29, -6}, {40, 41, 109, 25, 3}, {-26, -51, 99, 31, -8}, {-8, -31, 106, 32, -8}, {11, -11, 110, 31, -8}, {28, 9, 113, 28, -7}};
        else if (kind == "curtain") strands = {{64, 70, 50, 25, 3}, {-64, -70, 50, 25, -3}, {44, 62, 70, 28, 6}, {-44, -62, 70, 28, -6}, {24, 51, 90, 30, 8}, {-24, -51, 90, 30, -8}, {7, 35, 109, 27, 9}, {-7, -35, 109, 27, -9}};
        else if (kind == "blunt") {
            for (int i = -5; i <= 5; ++i) strands.push_back({i * 12.0f, i * 11.6f, 106.0f - 0.6f * i * i, 17, 0});
        } else if (kind == "short") strands = {{64, 68, 80, 25, 5}, {-64, -68, 82, 25, -3}, {46, 55, 103, 26, 8}, {-46, -53, 104, 26, -3}, {28, 37, 115, 26, 7}, {-28, -35, 113, 27, -4}, {10, 19, 117, 26, 7}, {-9, -12, 113, 28, -6}};
        else if (kind == "center") strands = {{64, 69, 64, 25, 4}, {-64, -69, 64, 25, -4}, {46, 57, 86, 27, 5}, {-46, -57, 86, 27, -5}, {27, 39, 103, 27, 5}, {-27, -39, 103, 27, -5}, {11, 20, 111, 24, 4}, {-11, -21, 112, 24, -4}, {0, 1, 93, 21, 2}};
        else strands = {{64, 68, 66, 25, 3}, {-64, -68, 66, 25, -3}, {47, 58, 88, 27, 4}, {-47, -57, 86, 27, -4}, {30, 41, 106, 27, 5}, {-30, -40, 108, 27, -5}, {13, 22, 109, 26, 5}, {-13, -21, 112, 26, -4}, {1, 2, 97, 23, 4}};
        int salt = 0;
        for (Strand s : strands) {
            ++salt;
            s.root *= flip_, s.x *= flip_, s.bend *= flip_;
            const bool isBlunt = kind == "blunt";
            // Raises tips that would hide the eyes from the front or from the side.
            const float aside = std::abs(s.x);
            s.high += 9 * SmoothStep(4, 18, aside) * SmoothStep(72, 50, aside) + 26 * SmoothStep(50, 64, aside) + 3;
            Lock lock;
            const float jitter = isBlunt ? 0 : 1.6f * Random(salt * 3 + int(style_.back * 100));
            const float edge = s.root * 0.55f + s.x * 0.42f;  // angle at the hairline
            const float over = isBlunt ? 0 : 0.0011f * salt - 0.004f;  // later strands lie on top, except in a blunt fringe
            Over(lock.path, Way(s.root * 0.8f, 86), Way(edge, 47), -0.0015f, 0.0065f + over, 2);
            lock.path.push_back(On(edge * 0.9f + s.x * 0.08f, 24, 0.0045f + over));
            const float half = (s.high + 124) / 2;
            lock.path.push_back(Before(s.x * 0.92f - s.bend, half, 0.0170f + over));
            lock.path.push_back(Before(s.x + s.bend * 0.4f, s.high + 4 + jitter, 0.0115f + over * 0.6f));
            lock.width = s.width * 0.001f * 1.2f;
            lock.thick = 0.0072f;
            lock.wide = isBlunt ? Curve{{0, 0.35f}, {0.3f, 0.8f}, {0.6f, 1}, {0.95f, 0.98f}, {1, 0.72f}} : Curve{{0, 0.4f}, {0.25f, 0.82f}, {0.5f, 1}, {0.62f, 0.92f}, {0.76f, 0.62f}, {0.89f, 0.25f}, {1, 0.01f}};
            lock.ends = 0.45f;
            lock.tone = 1 + 0.022f * Random(salt);
            Put(lock);
        }
    }

    // The locks in front of the ears.
    void Sides() {
        const bool isHime = style_.cut == "hime";
        for (int side = 0; side < 2; ++side) {
            const float out = side ? 1.0f : -1.0f;
            const float reach = isHime ? Chin + 0.018f : Chin - style_.side;
            std::vector<Vector3> path;
            Over(path, Way(out * 62, 86), Way(out * 70, 16), -0.001f, 0.0075f, 3);
            path.push_back(On(out * 69, -12, 0.009f));
            const Vector3 last = path.back();
            const float drop = last.y - reach, long_ = SmoothStep(0.05f, 0.25f, drop);
            if (drop > 0.012f) {
                const float wave = style_.wave * 0.007f;
                path.push_back({last.x - out * (0.002f - wave), last.y - drop * 0.5f, last.z + 0.005f + 0.004f * long_});
                path.push_back({last.x - out * (0.010f - style_.flick * 0.012f + wave * 0.5f), reach, last.z + 0.008f + 0.006f * long_});
            }
            const SwayChain* chain = drop > 0.07f ? Chain(side ? "SIDE_R" : "SIDE_L", path, 0.58f, drop > 0.17f ? 3 : 2, 0.0026f) : nullptr;
            const int count = isHime ? 2 : 3;
            for (int i = 0; i < count; ++i) {
                Lock lock;
                lock.path = path;
                const float behind = i == 2 ? -1.0f : float(i);  // the third lock is thin and lies in front
                for (size_t k = 2; k < path.size(); ++k) {
                    const bool isTip = k + 1 == path.size();
                    lock.path[k] += Vector3(out * (0.0035f * behind - (i == 2 ? 0.004f : 0)), isTip && !isHime ? 0.020f * std::abs(behind) : 0, -0.0195f * behind + (i == 2 ? -0.009f : 0));
                }
                lock.width = i == 2 ? 0.014f : 0.030f;
                lock.thick = 0.0085f;
                lock.wide = isHime ? Curve{{0, 0.3f}, {0.4f, 0.9f}, {0.96f, 0.96f}, {1, 0.7f}} : Curve{{0, 0.3f}, {0.4f, 0.9f}, {0.66f, 1}, {0.86f, 0.62f}, {1, 0.03f}};
                lock.chain = chain;
                lock.swingFrom = 0.58f;
                lock.tone = 1 + 0.025f * Random(i + side * 5);
                Put(lock);
            }
        }
    }

    // Where most kinds of tails are tied, as directions from the middle of the head.
    std::vector<Vector3> Ties() const {
        const std::string& kind = style_.tails;
        if (kind == "twin" || kind == "drills") return {Way(-122, 26), Way(122, 26)};
        if (kind == "low-twin" || kind == "braids") return {Way(-140, -24), Way(140, -24)};
        if (kind == "buns") return {Way(-128, 42), Way(128, 42)};
        if (kind == "pony") return {Way(180, 34)};
        if (kind == "bun") return {Way(180, 46)};
        if (kind == "low-pony" || kind == "braid") return {Way(180, -20)};
        if (kind == "side-pony") return {Way(116 * flip_, 12)};
        return {};
    }

    void Back() {
        if (IsTied()) return Drawn();
        const float reach = Chin - style_.back;
        constexpr float BowsDepth = 0.032f;  // metres by which hair is moved back from the waist down, to fall over the bows of dresses
        const bool isLong = style_.back > 0.10f;
        const SwayChain* chains[3] = {};
        const auto path = [&](float around, float lift, float low) {
            std::vector<Vector3> way;
            Over(way, Way(around, 86), Way(around, 8), -0.0015f, 0.007f + lift, 3);
            way.push_back(On(around, -20, 0.010f + lift));
            const Vector3 last = way.back();
            const float drop = std::max(last.y - low, 0.012f), long_ = SmoothStep(0.08f, 0.22f, drop);
            const int steps = drop > 0.2f ? 5 : 2;
            for (int i = 1; i <= steps; ++i) {
                const float t = float(i) / steps;
                const float sway = style_.wave * 0.013f * std::sin(t * 8 + around * 0.06f) * std::min(1.0f, drop * 8);
                // Long hair narrows behind the shoulders and widens again; short hair narrows toward its ends.
                const float in = 1 - 0.20f * long_ * std::sin(std::min(t * 1.4f, 1.0f) * Maths::Pi) - 0.10f * (1 - long_) * t;
                const float flick = style_.flick * t * t * 0.020f;
                const Vector3 side = Maths::Normalize(Vector3(last.x, 0, last.z - SkullMiddle.z));
                Vector3 at{last.x * in + sway, last.y - drop * t, (last.z - SkullMiddle.z) * (in * (1 - 0.05f * t)) + SkullMiddle.z - 0.030f * long_ * std::sin(t * Maths::Pi * 0.6f)};
                at += side * flick;
                at.z -= BowsDepth * SmoothStep(1.14f, 1.03f, at.y);
                if (style_.flick != 0 && i == steps) at.y += std::abs(flick) * 0.35f;
                way.push_back(at);
            }
            return way;
        };
        if (isLong)
            for (int i = 0; i < 3; ++i) {
                constexpr const char* names[] = {"BACK_L", "BACK_C", "BACK_R"};
                chains[i] = Chain(names[i], path(i == 0 ? -138.0f : i == 1 ? 180.0f : 138.0f, 0, reach), 0.5f, style_.back > 0.3f ? 4 : 3, 0.0018f);
            }
        const bool isHime = style_.cut == "hime";
        constexpr int count = 11;
        for (int layer = 1; layer >= 0; --layer)
            for (int i = 0; i < count - layer; ++i) {
                const float share = (i + 0.5f * layer) / (count - 1.0f) * 2 - 1;  // -1 left .. 1 right
                const float from = 84 + (1 - std::abs(share)) * 96, angle = share < 0 ? -from : from;
                Lock lock;
                const float ragged = (0.012f + 0.045f * SmoothStep(0.05f, 0.4f, style_.back)) * (0.5f + 0.5f * Random(i * 7 + layer)) * (isHime ? 0.15f : 1);
                lock.path = path(angle, layer ? -0.005f : 0, reach + ragged - (layer && !isHime ? 0.014f : 0));
                lock.width = 0.058f;
                lock.thick = 0.011f;
                lock.wide = isHime ? Curve{{0, 0.25f}, {0.3f, 0.85f}, {0.96f, 0.95f}, {1, 0.75f}} : Curve{{0, 0.25f}, {0.3f, 0.85f}, {0.72f, 1}, {0.89f, 0.62f}, {1, 0.04f}};
                lock.chain = isLong ? chains[std::abs(angle) > 155 ? 1 : angle < 0 ? 0 : 2] : nullptr;
                lock.swingFrom = 0.5f;
                lock.tone = (layer ? 0.90f : 1) + 0.025f * Random(i * 3 + layer * 31);
                Put(lock);
            }
    }

    // Hair that is combed to its ties.
    void Drawn() {
        const std::vector<Vector3> ties = Ties();
        constexpr int count = 14;
        for (int i = 0; i < count; ++i) {
            const float around = 72 + (i + 0.5f) / count * 216;  // from ear to ear, around the back of the head
            const float angle = around > 180 ? around - 360 : around, from = std::abs(angle);
            const float edge = from < 95 ? 0 : -16 - (from - 95) * 0.48f;
            // With two ties, half of the hair goes to each.
            const Vector3 tie = ties.size() == 1 ? ties[0] : ties[angle > 0];
            for (int layer = 0; layer < 2; ++layer) {
                const float up = layer ? edge : 62;
                const Vector3 start = Way(layer ? angle : angle * 0.72f, up);
                if (Maths::Angle(start, tie) < 14) continue;
                Lock lock;
                // The root lies below the hair's surface, except if the lock runs from the crown to a high tie.
                Over(lock.path, start, tie, layer ? -0.0065f : tie.y > 0 ? 0.001f : -0.005f, 0.0035f, 4);
                lock.width = 0.046f;
                lock.thick = 0.0065f;
                lock.wide = {{0, 0.75f}, {0.3f, 1}, {0.7f, 0.7f}, {1, 0.3f}};
                lock.ends = 0;
                lock.tone = 0.98f + 0.03f * Random(i * 3 + layer);
                Put(lock);
            }
        }
    }

    // The path of a tail, which falls from its tie.
    std::vector<Vector3> Falling(Vector3 tie, float length, float rise = 1) const {
        const Vector3 root = Out(tie, 0.006f), side = Maths::Normalize(Vector3(tie.x, 0, tie.z));
        std::vector<Vector3> path{root - tie * 0.012f, root + tie * (0.020f * rise) + Vector3(0, 0.006f * rise, 0)};
        constexpr int steps = 5;
        for (int i = 1; i <= steps; ++i) {
            const float t = float(i) / steps;
            path.push_back(root + side * (0.030f * rise + 0.030f * std::sin(t * 2.3f) - 0.016f * t) + Vector3(0, 0.004f - length * t, 0));
        }
        return path;
    }

    void Tail(const std::string& name, Vector3 tie, float length, int strands) {
        const std::vector<Vector3> path = Falling(tie, length, tie.y > 0 ? 1.0f : 0.45f);
        const Vector3 side = Maths::Normalize(Vector3(tie.x, 0, tie.z)), across = Maths::Normalize(Maths::Cross(side, {0, 1, 0}));
        const SwayChain* chain = Chain(name, path, 0.17f, length > 0.3f ? 5 : length > 0.2f ? 4 : 3, 0.0015f);
        const float fat = style_.tailWidth;
        for (int i = 0; i < strands; ++i) {
            const float angle = 2 * Maths::Pi * i / (strands - 1), spread = i == 0 ? 0 : 0.0175f * fat;
            Lock lock;
            lock.path = path;
            for (size_t k = 1; k < path.size(); ++k) {
                const float t = float(k) / (path.size() - 1), bell = std::sin(std::min(t * 1.3f, 1.0f) * Maths::Pi * 0.78f);
                const float wave = (0.25f + style_.wave) * 0.016f * std::sin(t * 8.5f + angle * 0.7f) * t;
                lock.path[k] += across * (std::cos(angle) * spread * bell + wave) + side * (std::sin(angle) * spread * bell);
            }
            lock.path.back().y += 0.10f * length * (0.5f + 0.5f * Random(i * 5 + 2));
            lock.width = 0.046f * fat;
            lock.thick = 0.013f * fat;
            lock.wide = {{0, 0.32f}, {0.1f, 0.45f}, {0.4f, 1}, {0.72f, 0.82f}, {0.9f, 0.4f}, {1, 0.03f}};
            lock.chain = chain;
            lock.swingFrom = 0.17f;
            lock.tone = 1 + 0.04f * Random(i * 11 + 4);
            lock.around = path[path.size() / 2] - side * 0.06f;
            Put(lock);
        }
        Tie(tie);
    }

    void Tie(Vector3 tie) {
        const Vector3 at = Out(tie, 0.012f);
        // A bow at the side of the head faces forward, one at the back faces backward.
        const Vector3 way = std::abs(tie.x) > 0.3f ? Maths::Normalize(Vector3(tie.x * 0.75f, 0.35f, 0.75f)) : Maths::Normalize(Vector3(0, 0.3f, -1));
        if (style_.ribbon.a > 0) hair_.solid.Append(Bow({at + way * 0.018f, way, {0, 1, 0}, Bones::Atama}, style_.ribbon, 0.046f, Ornaments));
        else hair_.solid.Append(Ball(at, {0.013f, 0.011f, 0.013f}, Bones::Atama, style_.ornamentColor * 0.9f, Ornaments, 8));
    }

    // A braid of thick loops, which lean left and right in turn, with a tie and a tuft at its end.
    void Braid(const std::string& name, std::vector<Vector3> path, float fat, bool isInFront = true) {
        Lock whole;
        whole.swingFrom = isInFront ? 0.38f : 0.12f;  // in front, the part that lies over the shoulder doesn't swing
        whole.chain = Chain(name, path, whole.swingFrom, 4, 0.0022f);
        const SwayChain* chain = whole.chain;
        const Path along(path);
        const Vector3 first = path.front(), low = path.back();
        const Vector3 side = Maths::Normalize(Vector3((first.x + low.x) / 2, 0, (first.z + low.z) / 2 - SkullMiddle.z + (std::abs(first.x) < 0.01f ? 0 : 0.02f)) * 10), across = Maths::Normalize(Maths::Cross(side, {0, 1, 0}));
        const int loops = int(std::lround(along.Length() / (0.0167f * fat)));
        for (int i = 0; i < loops; ++i) {
            const float t = 0.9f * (i + 0.5f) / loops, out = i % 2 ? 1.0f : -1.0f, size = fat * (1 - 0.3f * t);
            const Vector3 way = Maths::Normalize((along(t + 0.02f) - along(t - 0.02f)) * 100), aside = Maths::Normalize(Maths::Cross(side, way)), ahead = Maths::Cross(way, aside);
            const Vector3 down = Maths::Normalize(way - aside * (out * 0.7f)), wide = Maths::Cross(ahead, down);
            Solid loop = Ball({}, Vector3(0.0104f, 0.0170f, 0.0100f) * size, Swing(whole, t), Maths::Lerp(style_.color, style_.tip, 0.6f * SmoothStep(0.3f, 1, t)), Strands, 8);
            for (Vertex& vertex : loop.vertices) {
                const Vector3 v = vertex.at;
                vertex.at = along(t) + aside * (out * 0.0066f * size) + wide * v.x - down * v.y + ahead * v.z;
                vertex.place = {0.1f * i + v.x * 12, t};
            }
            hair_.solid.Append(loop);
        }
        const Vector3 knot = along(0.9f);
        Solid tie = Ball(knot, Vector3(0.0125f, 0.008f, 0.0125f) * fat, chain->bones[chain->bones.size() - 2], style_.ribbon.a > 0 ? style_.ribbon : style_.ornamentColor, Ornaments, 8);
        hair_.solid.Append(tie);
        for (int i = 0; i < 3; ++i) {
            Lock tuft;
            tuft.path = {knot, knot + Vector3(0, -0.018f, 0) + across * (0.006f * (i - 1)), knot + Vector3(0, -0.052f, 0) + across * (0.008f * (i - 1))};
            tuft.width = 0.017f * fat;
            tuft.thick = 0.008f;
            tuft.wide = {{0, 0.5f}, {0.45f, 1}, {1, 0.04f}};
            tuft.around = knot - side * 0.1f;
            const size_t before = hair_.solid.vertices.size();
            Put(tuft);
            for (size_t k = before; k < hair_.solid.vertices.size(); ++k) hair_.solid.vertices[k].weights = chain->bones[chain->bones.size() - 2];
        }
    }

    void Bun(Vector3 tie, float size) {
        const Vector3 at = Out(tie, size * 0.55f);
        Solid ball = Ball(at, Vector3(1, 1, 1) * size, Bones::Atama, style_.color, Strands, 14);
        for (Vertex& vertex : ball.vertices) vertex.place = {std::atan2(vertex.at.y - at.y, vertex.at.x - at.x) * 0.3f, 0}, vertex.color.a = 0.9f;
        hair_.solid.Append(ball);
        // Two locks are wound around the ball.
        const Vector3 side = Maths::Normalize(Maths::Cross({0, 1, 0}, tie)), up = Maths::Cross(tie, side);
        for (int turn = 0; turn < 2; ++turn) {
            Lock lock;
            for (int i = 0; i <= 12; ++i) {
                const float t = i / 12.0f, angle = t * 2 * Maths::Pi * 0.94f + turn * 2.4f, r = size * (turn ? 0.72f : 1.0f), out = size * (turn ? 0.74f : 0.18f);
                lock.path.push_back(at + (side * std::cos(angle) + up * std::sin(angle)) * r + tie * out);
            }
            lock.width = size * 0.72f;
            lock.thick = size * 0.20f;
            lock.wide = {{0, 0.2f}, {0.2f, 1}, {0.85f, 0.9f}, {1, 0.15f}};
            lock.around = at;
            lock.ends = 0.35f;
            lock.tone = turn ? 1.03f : 0.97f;
            Put(lock);
        }
        if (style_.ribbon.a > 0) hair_.solid.Append(Bow({Out(tie, 0.004f) - up * (size * 0.95f) + tie * (size * 0.3f), Maths::Normalize(tie - up * 0.4f), up, Bones::Atama}, style_.ribbon, size * 0.95f, Ornaments, 0.8f));
    }

    void Drill(const std::string& name, Vector3 tie, float length) {
        const std::vector<Vector3> path = Falling(tie, length);
        const SwayChain* chain = Chain(name, path, 0.2f, 3, 0.0022f);
        const Path along(path);
        const Vector3 side = Maths::Normalize(Vector3(tie.x, 0, tie.z)), across = Maths::Normalize(Maths::Cross(side, {0, 1, 0}));
        const float turns = length / 0.052f;
        for (int strand = 0; strand < 2; ++strand) {
            Lock lock;
            constexpr int points = 40;
            for (int i = 0; i <= points; ++i) {
                const float t = float(i) / points, angle = t * turns * 2 * Maths::Pi + strand * Maths::Pi, r = 0.021f * std::sin(std::min(0.18f + t * 1.05f, 1.0f) * Maths::Pi * 0.9f) + 0.002f;
                lock.path.push_back(along(0.1f + 0.9f * t) + across * (std::cos(angle) * r) + side * (std::sin(angle) * r));
            }
            lock.width = 0.030f;
            lock.thick = 0.0085f;
            lock.wide = {{0, 0.4f}, {0.15f, 1}, {0.8f, 0.85f}, {1, 0.1f}};
            lock.chain = chain;
            lock.swingFrom = 0.2f;
            lock.around = path[3];
            Put(lock);
        }
        Tie(tie);
    }

    void Tails() {
        const std::string& kind = style_.tails;
        const float length = style_.tailLength;
        const std::vector<Vector3> ties = Ties();
        const auto name = [&](size_t i) { return ties.size() == 1 ? std::string("TAIL") : i ? "TAIL_R" : "TAIL_L"; };
        for (size_t i = 0; i < ties.size(); ++i) {
            if (kind == "buns" || kind == "bun") Bun(ties[i], kind == "bun" ? 0.040f : 0.034f);
            else if (kind == "drills") Drill(name(i), ties[i], length);
            else if (kind == "braids") {
                // The braids hang over the shoulders to the front.
                const float out = i ? 1.0f : -1.0f;
                const Vector3 root = Out(ties[i], style_.back > 0.1f ? -0.022f : 0.003f);  // long loose hair lies over the root
                Braid(name(i), {root, root + Vector3(out * 0.020f, -0.035f, 0.018f), {out * 0.088f, Chin - 0.055f, 0.020f}, {out * 0.086f, Chin - 0.11f, 0.062f}, {out * 0.080f, Chin - 0.10f - length * 0.6f, 0.082f}}, 1.1f * style_.tailWidth);
            } else if (kind == "braid") Braid(name(i), Falling(ties[i], length, 0.3f), 1.25f * style_.tailWidth, false);
            else Tail(name(i), ties[i], length, 6);
        }
        if (kind == "side-braid") {
            const float out = flip_;
            const Vector3 root = On(out * 92, -20, 0.008f);
            Braid("TAIL", {root, {out * 0.088f, Chin - 0.03f, 0.018f}, {out * 0.082f, Chin - 0.09f, 0.052f}, {out * 0.076f, Chin - 0.19f, 0.082f}}, 0.85f);
            hair_.solid.Append(Bow({On(out * 96, 6, 0.016f), Way(out * 96, 6), {0, 1, 0}, Bones::Atama}, style_.ribbon, 0.026f, Ornaments));
        }
        if (kind == "half-up") {
            const Vector3 tie = Way(180, 22);
            hair_.solid.Append(Bow({Out(tie, 0.020f), tie, {0, 1, 0}, Bones::Atama}, style_.ribbon.a > 0 ? style_.ribbon : style_.ornamentColor, 0.058f, Ornaments, 1.3f));
            for (int side = -1; side <= 1; side += 2) {
                Lock lock;
                Over(lock.path, Way(side * 78.0f, 22), tie, 0.011f, 0.016f, 5);
                lock.width = 0.026f;
                lock.thick = 0.008f;
                lock.wide = {{0, 0.3f}, {0.2f, 1}, {0.9f, 0.8f}, {1, 0.5f}};
                Put(lock);
            }
        }
    }

    void Strays() {
        const auto stray = [&](Vector3 root, std::vector<Vector3> moves, float width) {
            Lock lock;
            lock.path = {root - Vector3(0, 0.006f, 0)};
            for (Vector3 move : moves) lock.path.push_back(root + move);
            lock.width = width;
            lock.thick = width * 0.4f;
            lock.wide = {{0, 0.45f}, {0.45f, 1}, {1, 0.05f}};
            lock.around = root - Vector3(0, 0.08f, 0);
            Put(lock);
        };
        for (int i = 0; i < style_.strays; ++i) {
            const float out = (i % 2 ? -1.0f : 1.0f) * flip_;
            stray(On(out * 20, 83, 0), {{out * 0.002f, 0.022f, 0.006f}, {out * 0.016f, 0.038f, 0.016f}, {out * 0.036f, 0.034f, 0.024f}, {out * 0.047f, 0.018f, 0.026f}}, 0.013f);
        }
        for (float out : {-1.0f, 1.0f}) {
            if (style_.tufts) stray(On(out * 58, 52, -0.004f), {{out * 0.010f, 0.020f, 0.002f}, {out * 0.017f, 0.046f, 0}}, 0.042f);
            if (style_.sprout) {
                const Vector3 root = On(0, 86, 0);
                stray(root, {{out * 0.003f, 0.020f, 0}, {out * 0.014f, 0.036f, 0.004f}, {out * 0.034f, 0.036f, 0.010f}}, 0.022f);
            }
        }
    }

    // A crown that stands on the hair above the forehead, with stones on its points.
    void Tiara(const Color& stones, float high, int points) {
        const Color gold{0.99f, 0.85f, 0.50f};
        Solid crown;
        std::vector<int> last;
        const int steps = points * 6;
        for (int i = 0; i <= steps; ++i) {
            const float t = 2.0f * i / steps - 1, wave = std::abs(std::cos(t * Maths::Pi * points / 2));
            const Vector3 way = Maths::AngleAxis(t * -58, {0, 0, 1}) * Vector3(0, std::cos(0.62f), std::sin(0.62f));
            const Vector3 foot = Out(way, 0.008f), outward = Maths::Normalize(foot - SkullMiddle), ahead = Maths::Normalize(Vector3(0, 0, 1) - outward * outward.z);
            const Vector3 top = foot + Maths::Normalize(outward + Vector3(0, 0.5f, 0)) * (0.004f + high * (1 - 0.8f * t * t) * (0.30f + 0.70f * wave));
            std::vector<int> next;
            for (const Vector3& at : {foot + ahead * 0.0022f, top + ahead * 0.0012f, top - ahead * 0.0012f, foot - ahead * 0.0022f}) {
                Vertex vertex(at, Bones::Atama);
                vertex.color = gold;
                vertex.color.a = 0.6f;
                next.push_back(crown.Add(vertex));
            }
            if (i) crown.Bridge(last, next, true, Ornaments);
            else crown.Cap(next, true, Ornaments);
            last = next;
            if (wave > 0.99f && std::abs(t) < 0.9f) hair_.solid.Append(Ball(top, Vector3(1, 1, 1) * (0.0042f - 0.0012f * std::abs(t)), Bones::Atama, stones, Ornaments, 8));
        }
        crown.Cap(last, false, Ornaments);
        float sum = 0;  // below 0 if the surface is inside out
        const std::vector<Vector3> normals = crown.Normals();
        for (size_t i = 5; i + 3 < size_t(steps) * 4; i += 4) sum += normals[i + 1].z - normals[i + 2].z;  // vertex 4 is the middle of the first cap
        if (sum < 0) crown.Flip();
        hair_.solid.Append(crown);
    }

    void Ornament(const std::string& kind, const Color& color, float out) {
        static const std::map<std::string_view, void (HairMaker::*)(const Color&, float)> ornaments{
            {"clip", &HairMaker::PutClip}, {"flower", &HairMaker::PutFlower}, {"star", &HairMaker::PutStar}, {"rose", &HairMaker::PutRose},
            {"tiara", &HairMaker::PutTiara}, {"circlet", &HairMaker::PutCirclet}, {"sunburst", &HairMaker::PutSunburst},
            {"leaf", &HairMaker::PutLeaf}, {"band", &HairMaker::PutBand}, {"bandana", &HairMaker::PutBandana},
            {"beret", &HairMaker::PutBeret}, {"hat", &HairMaker::PutHat}, {"glasses", &HairMaker::PutGlasses}};
        if (kind.empty()) return;
        const auto ornament = ornaments.find(kind);
        if (ornament == ornaments.end()) throw std::runtime_error("there is no ornament \"" + kind + "\"");
        (this->*ornament->second)(color, out);
    }
    Spot SpotAt(float around, float up, float lift) const {
        const Vector3 way = Way(around, up);
        return Spot{Out(way, lift), way, {0, 1, 0}, Bones::Atama};
    }
    void PutClip(const Color& color, float out) {
        for (int i = 0; i < 2; ++i) {
            std::vector<Vector3> path;
            for (int k = 0; k <= 3; ++k) path.push_back(On(out * (37 + k * 5.0f), 24 - i * 7.5f - k * 2.0f, 0.0165f));
            hair_.solid.Append(Cord(path, 0.0026f, Bones::Atama, color, Ornaments, 6));
        }
    }
    void PutFlower(const Color& color, float out) {
        hair_.solid.Append(Flower(SpotAt(out * 66, 32, 0.013f), color, 0.030f, Ornaments));
    }
    void PutStar(const Color& color, float out) {
        hair_.solid.Append(Star(SpotAt(out * 56, 30, 0.014f), color, 0.021f, Ornaments));
        hair_.solid.Append(Star(SpotAt(out * 69, 17, 0.015f), color, 0.012f, Ornaments));
    }
    void PutRose(const Color& color, float out) {
        hair_.solid.Append(Bow(SpotAt(out * 74, 30, 0.012f), color * 0.82f, 0.046f, Ornaments, 1.7f));
        hair_.solid.Append(Flower(SpotAt(out * 64, 33, 0.021f), Maths::Lerp(color, Color(1, 1, 1), 0.18f), 0.031f, Ornaments));
        hair_.solid.Append(Flower(SpotAt(out * 82, 21, 0.019f), Maths::Lerp(color, Color(1, 1, 1), 0.6f), 0.018f, Ornaments));
    }
    void PutTiara(const Color& color, float) {
        Tiara(color, 0.026f, 5);
    }
    void PutCirclet(const Color& color, float) {
        Tiara(color, 0.007f, 9);
        hair_.solid.Append(Star(SpotAt(0, 53, 0.016f), {0.95f, 0.97f, 1}, 0.017f, Ornaments));
        for (float side : {-1.0f, 1.0f}) hair_.solid.Append(Star(SpotAt(side * 34, 50, 0.014f), {0.95f, 0.97f, 1}, 0.010f, Ornaments));
    }
    void PutSunburst(const Color& color, float out) {
        hair_.solid.Append(Bow(SpotAt(out * 70, 34, 0.012f), color, 0.058f, Ornaments, 1.3f));
        Spot star = SpotAt(out * 68, 35, 0.026f);
        hair_.solid.Append(Star(star, {0.99f, 0.85f, 0.50f}, 0.021f, Ornaments));
    }
    void PutLeaf(const Color& color, float out) {
        for (int i = 0; i < 2; ++i) {
            Spot s = SpotAt(out * (60 + i * 9), 34 - i * 8, 0.013f);
            s.up = Maths::Normalize(Vector3(out * (i ? 0.9f : -0.3f), 1, 0));
            Solid leaf = Ball({}, {0.0085f, 0.021f, 0.003f}, Bones::Atama, color * (i ? 0.9f : 1), Ornaments, 10);
            for (Vertex& v : leaf.vertices) v.at = s.On(v.at.x * (1 - v.at.y * 20 * 0.5f), v.at.y + 0.014f, v.at.z);
            hair_.solid.Append(leaf);
        }
    }
    void PutBand(const Color& color, float) { Band(color, 0.0075f); }
    void PutBandana(const Color& color, float out) {
        Band(color, 0.020f);
        hair_.solid.Append(Bow(SpotAt(out * 70, 40, 0.016f), color, 0.030f, Ornaments, 0.8f));
    }
    void Band(const Color& color, float wide) {
        std::vector<int> last;
        Solid band;
        constexpr int steps = 16;
        for (int i = 0; i <= steps; ++i) {
            const float angle = -104 + 208.0f * i / steps;  // from ear to ear over the top
            const Vector3 way = Maths::AngleAxis(-angle, {0, 0, 1}) * Vector3(0, std::cos(0.22f), std::sin(0.22f));
            const Vector3 ahead = Maths::Normalize(Vector3(0, -way.z, way.y));
            std::vector<int> next;
            for (int k = 0; k < 6; ++k) {
                constexpr float a[] = {-1, -0.5f, 0.5f, 1, 0.5f, -0.5f}, b[] = {0, 1, 1, 0, -1, -1};
                Vertex vertex(Out(way + ahead * (a[k] * wide / 0.1f), 0.0105f + b[k] * 0.0022f), Bones::Atama);
                vertex.color = color;
                vertex.color.a = 0.8f;
                next.push_back(band.Add(vertex));
            }
            if (i) band.Bridge(next, last, true, Ornaments);
            last = next;
        }
        const std::vector<Vector3> normals = band.Normals();
        if (Maths::Dot(normals[8 * 6 + 1], {0, 1, 0}) < 0) band.Flip();
        hair_.solid.Append(band);
    }
    void PutBeret(const Color& color, float out) {
        const Vector3 way = Maths::Normalize(Vector3(out * 0.30f, 1, -0.22f)), at = Out(way, 0.004f);
        Solid beret = Ball({}, {0.098f, 0.034f, 0.098f}, Bones::Atama, color, Ornaments, 20);
        const Quaternion turn = Maths::Arc({0, 1, 0}, way);
        for (Vertex& v : beret.vertices) v.at = at + turn * Vector3(v.at.x, v.at.y + 0.012f * (1 - Maths::Length(Vector2(v.at.x, v.at.z)) / 0.1f), v.at.z);
        hair_.solid.Append(beret);
        hair_.solid.Append(Ball(at + way * 0.045f, {0.004f, 0.009f, 0.004f}, Bones::Atama, color * 0.8f, Ornaments, 6));
    }
    void PutHat(const Color& color, float out) {
        const Vector3 way = Maths::Normalize(Vector3(out * 0.55f, 1, 0.25f)), at = Out(way, 0.004f), side = Maths::Normalize(Maths::Cross(way, {0, 0, 1})), ahead = Maths::Cross(side, way);
        constexpr float radii[] = {0.040f, 0.041f, 0.0255f, 0.0245f, 0.0265f, 0.024f}, heights[] = {0, 0.003f, 0.005f, 0.020f, 0.040f, 0.042f};
        Solid hat;
        std::vector<int> last;
        for (int ring = 0; ring < 6; ++ring) {
            std::vector<int> next;
            for (int i = 0; i < 18; ++i) {
                const float angle = 2 * Maths::Pi * i / 18;
                Vertex vertex(at + (side * std::cos(angle) + ahead * std::sin(angle)) * radii[ring] + way * heights[ring], Bones::Atama);
                vertex.color = ring == 2 || ring == 3 ? Color(0.36f, 0.52f, 0.95f) : color;
                vertex.color.a = 0.8f;
                next.push_back(hat.Add(vertex));
            }
            if (ring) hat.Bridge(last, next, true, Ornaments);
            last = next;
        }
        hat.Cap(last, false, Ornaments);
        const std::vector<Vector3> normals = hat.Normals();
        if (Maths::Dot(normals.back(), way) < 0) hat.Flip();
        hair_.solid.Append(hat);
    }
    void PutGlasses(const Color& color, float) {
        for (float s : {-1.0f, 1.0f}) {
            std::vector<Vector3> rim;
            for (int i = 0; i <= 16; ++i) {
                const float angle = 2 * Maths::Pi * i / 16;
                const float c = std::cos(angle), d = std::sin(angle);
                rim.push_back(Before(s * 40 + 25.5f * std::copysign(std::pow(std::abs(c), 0.8f), c), 84 + 20 * std::copysign(std::pow(std::abs(d), 0.8f), d), 0.0155f));
            }
            hair_.solid.Append(Cord(rim, 0.0013f, Bones::Atama, color, Ornaments, 24, 5));
            hair_.solid.Append(Cord({Before(s * 65, 88, 0.0155f), shape_.At(s * 80 * Maths::ToRadians, 0.086f) + Vector3(s * 0.006f, 0, 0), shape_.At(s * 98 * Maths::ToRadians, 0.084f) + Vector3(s * 0.005f, 0, 0)}, 0.0012f, Bones::Atama, color, Ornaments, 6, 5));
        }
        hair_.solid.Append(Cord({Before(-14.5f, 86, 0.0155f), Before(0, 88, 0.0165f), Before(14.5f, 86, 0.0155f)}, 0.0012f, Bones::Atama, color, Ornaments, 6, 5));
    }

    const HairStyle& style_;
    HeadShape shape_;
    Skeleton& skeleton_;
    float flip_;
    int locks_ = 0;
    Hair hair_;
};

}  // namespace

Hair MakeHair(const HairStyle& style, const FaceCut& cut, Skeleton& skeleton) { return HairMaker(style, cut, skeleton).Make(); }

}  // namespace Figures
