#include "tools/figures/Hair.h"

namespace Figures {

namespace {

constexpr Vector3 Middle = HeadShape::Middle;
constexpr float Chin = HeadShape::Chin;

struct Lock {
    std::vector<Vector3> path;    // from the root to the tip
    float width = 0.03f, thick = 0.010f;
    Curve wide{{0, 0.25f}, {0.35f, 0.85f}, {0.65f, 1}, {1, 0.03f}};
    int rings = 8;
    float turn = 0;               // degrees about its own way
    float ends = 1;               // how much of the tip's colour it shows
    const SwayChain* chain = nullptr;
    float swingFrom = 0.35f;      // where along it the chain begins
    Color tint{1, 1, 1, 1};
};

class HairMaker {
public:
    HairMaker(const HairStyle& style, const FaceCut& cut, Skeleton& skeleton) : style_(style), shape_(cut), skeleton_(skeleton) {}

    Hair Make() {
        hair_.chains.reserve(32);
        Cap(cut_);
        Fringe();
        Sides();
        Back();
        Tails();
        Strays();
        return std::move(hair_);
    }

private:
    // A direction from the middle of the head; 0 degrees up is level.
    static Vector3 Way(float around, float up) {
        const float a = around * Maths::ToRadians, e = up * Maths::ToRadians;
        return {std::sin(a) * std::cos(e), std::sin(e), std::cos(a) * std::cos(e)};
    }
    Vector3 On(float around, float up, float lift) const { return shape_.Toward(Way(around, up), lift * style_.volume); }
    // From one direction to another over the skull.
    void Over(std::vector<Vector3>& path, Vector3 from, Vector3 to, float lift0, float lift1, int steps) const {
        for (int i = 0; i <= steps; ++i) {
            const float t = float(i) / steps;
            const Vector3 way = Maths::Arc(from, to) == Quaternion() ? from : Maths::Slerp(Quaternion(), Maths::Arc(from, to), t) * from;
            const float bulge = std::sin(t * Maths::Pi) * 0.006f;
            path.push_back(shape_.Toward(way, (lift0 + (lift1 - lift0) * t + bulge) * style_.volume));
        }
    }
    Vector3 Crown(float around) const { return Way(around, 79); }

    float Random(int salt) const {  // -1..1, the same for the same salt
        uint32_t x = uint32_t(salt) * 2654435761u + 12345;
        x ^= x >> 15, x *= 2246822519u, x ^= x >> 13;
        return float(x & 0xffff) / 32767.5f - 1;
    }

    void Put(const Lock& lock) {
        Solid solid;
        constexpr float across[] = {-1, -0.6f, 0, 0.6f, 1, 0.45f, -0.45f}, out[] = {0, 0.72f, 1, 0.72f, 0, -0.35f, -0.35f};
        constexpr int around = 7;
        std::vector<int> last;
        float length = 0;
        for (int i = 0; i < 16; ++i) length += Maths::Distance(Along(lock.path, i / 16.0f), Along(lock.path, (i + 1) / 16.0f));
        for (int ring = 0; ring <= lock.rings; ++ring) {
            const float t = float(ring) / lock.rings;
            const Vector3 at = Along(lock.path, t);
            const Vector3 way = Maths::Normalize((Along(lock.path, std::min(t + 0.03f, 1.0f)) - Along(lock.path, std::max(t - 0.03f, 0.0f))) * 100);
            const Vector3 centre{0, std::clamp(at.y, Chin - 0.5f, Middle.y), Middle.z + (at.y < Chin + 0.05f ? 0.0f : 0.0f)};
            Vector3 outward = Maths::Normalize(at - centre);
            Vector3 side = Maths::Normalize(Maths::Cross(way, outward));
            outward = Maths::Cross(side, way);
            if (lock.turn != 0) {
                const Quaternion turn = Maths::AngleAxis(lock.turn * t, way);
                side = turn * side, outward = turn * outward;
            }
            const float wide = lock.width / 2 * lock.wide(t), thick = lock.thick * (0.4f + 0.6f * std::min(1.0f, lock.wide(t) * 1.2f)) * (t > 0.99f ? 0.1f : 1);
            std::vector<int> next;
            for (int i = 0; i < around; ++i) {
                Vertex vertex(at + side * (across[i] * wide) + outward * (out[i] * thick));
                const Vector3 from = vertex.at - Middle;
                const float up = std::atan2(from.y, std::sqrt(from.x * from.x + from.z * from.z)) * Maths::ToDegrees;
                vertex.place = {0.5f + across[i] * 0.18f + 0.3f * Random(int(hair_.solid.vertices.size())), Maths::Clamp01(0.5f + up / 180)};
                const float ends = SmoothStep(0.35f, 1, t) * lock.ends;
                vertex.color = Maths::Lerp(Color(1, 1, 1, 1), style_.tip * Reciprocal(style_.color), ends) * lock.tint;
                if (out[i] < 0) vertex.color = vertex.color * Color(0.72f, 0.70f, 0.76f, 1);
                vertex.color.a = 0.9f - 0.5f * t * t;
                vertex.weights = Swing(lock, t, length);
                next.push_back(solid.Add(vertex));
            }
            if (ring) solid.Bridge(last, next, true);
            last = next;
        }
        const float u = solid.vertices[0].place.x;
        // One shade across the whole lock: streaks run along it.
        for (size_t i = 0; i < solid.vertices.size(); ++i) solid.vertices[i].place.x = u + across[i % around] * 0.18f;
        solid.Cap(last, true);
        const std::vector<Vector3> normals = solid.Normals();
        for (size_t i = 0; i < solid.vertices.size(); ++i) {
            Vertex& vertex = solid.vertices[i];
            const Vector3 round = Maths::Normalize(vertex.at - Vector3(0, std::clamp(vertex.at.y, Chin - 0.6f, Middle.y), Middle.z));
            vertex.normal = Maths::Normalize(normals[i] * 0.55f + round * 0.45f);
        }
        hair_.solid.Append(solid);
    }

    static Color Reciprocal(const Color& c) { return {1 / std::max(c.r, 0.05f), 1 / std::max(c.g, 0.05f), 1 / std::max(c.b, 0.05f), 1}; }

    Weights Swing(const Lock& lock, float t, float length) const {
        if (!lock.chain || t <= lock.swingFrom) return Bones::Atama;
        const std::vector<int>& bones = lock.chain->bones;
        // Bone i starts at i / count of the swinging part; its turn is felt from there on.
        const float place = (t - lock.swingFrom) / (1 - lock.swingFrom) * (bones.size() - 1);
        const int i = std::min(int(place), int(bones.size()) - 2);
        const float u = Smooth(place - i);
        Weights weights;
        weights.Add(i == 0 ? int(Bones::Atama) : bones[i - 1], 1 - u);
        weights.Add(bones[i], u);
        return weights;
    }

    // Bones along a path; the last is a tip without a turn of its own.
    const SwayChain* Chain(const std::string& name, const std::vector<Vector3>& path, float from, int count, float stiff) {
        SwayChain& chain = hair_.chains.emplace_back();
        chain.stiff = stiff;
        int parent = Bones::Atama;
        for (int i = 0; i <= count; ++i) {
            const Vector3 at = Along(path, from + (1 - from) * i / count);
            const Vector3 next = i < count ? Along(path, from + (1 - from) * (i + 1) / count) : at * 2 - Along(path, from + (1 - from) * (i - 1) / count);
            parent = skeleton_.Add("HAIR_" + name + "_" + std::to_string(i + 1), parent, at, Maths::Normalize(next - at));
            chain.bones.push_back(parent);
        }
        return &chain;
    }

    // What shows between the locks.
    void Cap(const FaceCut&) {
        Solid cap;
        constexpr int rows = 12, columns = 28;
        std::vector<int> last;
        for (int row = 0; row <= rows; ++row) {
            std::vector<int> next;
            for (int column = 0; column < columns; ++column) {
                const float around = 360.0f * column / columns, from = std::abs(around > 180 ? around - 360 : around);
                const float edge = from < 60 ? 38 - from * 0.1f : from < 95 ? 32 - (from - 60) * 1.15f : -8 - (from - 95) * 0.55f;  // the hairline
                const float up = edge + (88 - edge) * row / rows;
                Vertex vertex(shape_.Toward(Way(around, up), row == 0 ? 0.001f : 0.006f), Bones::Atama);
                vertex.place = {0.5f, Maths::Clamp01(0.5f + up / 180)};
                vertex.color = {0.86f, 0.84f, 0.88f, 0.6f};
                next.push_back(cap.Add(vertex));
            }
            if (row) cap.Bridge(last, next, true);
            last = next;
        }
        cap.Cap(last, false);
        hair_.solid.Append(cap);
    }

    void Fringe() {
        const std::string& kind = style_.fringe;
        struct Strand {
            float root, tip, low, width;  // angles and how far down: 1 reaches the brows
        };
        std::vector<Strand> strands;
        if (kind == "parted") strands = {{8, 26, 0.72f, 0.034f}, {14, 42, 0.95f, 0.036f}, {24, 56, 1.25f, 0.034f}, {-4, -12, 0.75f, 0.030f}, {-10, -26, 0.92f, 0.034f}, {-20, -42, 1.0f, 0.034f}, {-30, -57, 1.3f, 0.034f}};
        else if (kind == "swept") strands = {{34, 8, 0.80f, 0.036f}, {30, -6, 0.95f, 0.038f}, {26, -20, 1.02f, 0.038f}, {16, -34, 1.08f, 0.036f}, {0, -50, 1.25f, 0.036f}, {38, 28, 0.85f, 0.034f}, {44, 50, 1.2f, 0.034f}};
        else if (kind == "curtain") strands = {{5, 34, 1.0f, 0.036f}, {10, 48, 1.35f, 0.036f}, {16, 60, 1.6f, 0.032f}, {-5, -34, 1.0f, 0.036f}, {-10, -48, 1.35f, 0.036f}, {-16, -60, 1.6f, 0.032f}};
        else if (kind == "blunt") for (int i = -4; i <= 4; ++i) strands.push_back({i * 9.0f, i * 12.5f, 0.98f + 0.012f * i * i, 0.034f});
        else if (kind == "short") for (int i = -3; i <= 3; ++i) strands.push_back({i * 10.0f, i * 15.0f + 4, 0.62f + 0.03f * i * i + 0.08f * (i & 1), 0.034f});
        else strands = {{0, 3, 1.02f, 0.034f}, {9, 15, 0.93f, 0.034f}, {18, 28, 1.05f, 0.034f}, {28, 42, 1.1f, 0.034f}, {38, 56, 1.32f, 0.034f},
                        {-9, -11, 0.92f, 0.034f}, {-18, -25, 1.06f, 0.034f}, {-28, -40, 1.0f, 0.034f}, {-38, -55, 1.32f, 0.034f}};
        int salt = 0;
        for (const Strand& strand : strands) {
            ++salt;
            const float low = 34 - 28 * strand.low * style_.fringeLength;
            Lock lock;
            Over(lock.path, Crown(strand.root), Way(strand.root * 0.6f + strand.tip * 0.4f, 36), 0.007f, 0.018f, 3);
            lock.path.push_back(On(strand.root * 0.25f + strand.tip * 0.75f, (36 + low) / 2 + 4, 0.0185f));
            lock.path.push_back(On(strand.tip, low, 0.0125f));
            lock.width = strand.width * 1.12f;
            lock.thick = 0.0085f;
            lock.wide = kind == "blunt" ? Curve{{0, 0.2f}, {0.3f, 0.75f}, {0.6f, 1}, {0.93f, 0.95f}, {1, 0.55f}} : Curve{{0, 0.2f}, {0.3f, 0.75f}, {0.58f, 1}, {0.8f, 0.72f}, {1, 0.04f}};
            lock.rings = 9;
            lock.ends = 0.5f;
            const float tone = 1 + 0.03f * Random(salt);
            lock.tint = {tone, tone, tone, 1};
            Put(lock);
        }
    }

    void Sides() {
        for (int side = 0; side < 2; ++side) {
            const float out = side ? 1.0f : -1.0f;
            const float reach = Chin - style_.side;
            std::vector<Vector3> path;
            Over(path, Crown(out * 60), Way(out * 66, 18), 0.008f, 0.017f, 3);
            path.push_back(On(out * 66, -14, 0.0175f));
            const Vector3 last = path.back();
            const float drop = last.y - reach;
            const float inward = 0.006f * style_.volume;
            if (drop > 0.02f) {
                path.push_back({last.x - out * inward * 0.3f + out * style_.wave * 0.006f, last.y - drop * 0.5f, last.z + 0.004f - 0.02f * SmoothStep(0.05f, 0.3f, drop)});
                path.push_back({last.x - out * inward * (1.6f - style_.flick * 2), reach, last.z + 0.006f - 0.01f * SmoothStep(0.05f, 0.3f, drop)});
            }
            const SwayChain* chain = drop > 0.06f ? Chain(side ? "SIDE_R" : "SIDE_L", path, 0.62f, drop > 0.16f ? 3 : 2, 0.03f) : nullptr;
            for (int i = 0; i < 2; ++i) {
                Lock lock;
                lock.path = path;
                for (size_t k = 2; k < path.size(); ++k) lock.path[k] += Vector3(out * 0.003f * i, 0.012f * i * (k + 1 == path.size()), -0.019f * i);
                lock.width = (i ? 0.028f : 0.032f) * style_.sideWidth;
                lock.thick = 0.010f;
                lock.wide = {{0, 0.25f}, {0.4f, 0.9f}, {0.7f, 1}, {0.88f, 0.62f}, {1, 0.04f}};
                lock.rings = 10;
                lock.chain = chain;
                lock.swingFrom = 0.62f;
                Put(lock);
            }
        }
    }

    void Back() {
        const float reach = Chin - style_.back;
        const bool isTied = !style_.tails.empty() && style_.tails != "half-up" && style_.tails != "buns" && style_.tails != "braids";
        const bool isLong = !isTied && style_.back > 0.10f;
        const SwayChain* chains[3] = {};
        const auto path = [&](float around, float lift, float low) {
            std::vector<Vector3> way;
            Over(way, Crown(around), Way(around, 12), 0.008f, 0.020f + lift, 3);
            if (isTied) {
                way.push_back(On(around, -18, 0.010f + lift * 0.5f));
                way.push_back(On(around * 0.3f + std::copysign(126.0f, around), -34, 0.005f));
                return way;
            }
            way.push_back(On(around, -16, 0.021f + lift));
            const Vector3 last = way.back();
            const float drop = std::max(last.y - low, 0.015f);
            const float narrow = 1 - 0.22f * SmoothStep(0.05f, 0.14f, drop) + style_.flick * 0.25f;
            const float clear = -0.018f * SmoothStep(0.08f, 0.2f, drop);  // behind the shoulders
            const int steps = drop > 0.2f ? 4 : 2;
            for (int i = 1; i <= steps; ++i) {
                const float t = float(i) / steps;
                const float sway = style_.wave * 0.014f * std::sin(t * 7.5f + around * 0.05f);
                const float in = 1 + (narrow - 1) * t - (style_.flick < 0 ? -style_.flick * 0.35f * t * t : 0);
                way.push_back({last.x * in + sway, last.y - drop * t, (last.z - Middle.z) * (1 - 0.10f * t) + Middle.z + clear * std::sin(t * Maths::Pi * 0.8f) + sway * 0.5f});
            }
            return way;
        };
        if (isLong)
            for (int i = 0; i < 3; ++i) {
                const char* names[] = {"BACK_L", "BACK_C", "BACK_R"};
                const float around = i == 0 ? -140.0f : i == 1 ? 180.0f : 140.0f;
                chains[i] = Chain(names[i], path(around, 0, reach), 0.55f, style_.back > 0.3f ? 4 : 3, 0.02f);
            }
        const int count = 11;
        for (int layer = 0; layer < 2; ++layer)
            for (int i = 0; i < count - layer; ++i) {
                const float share = (i + 0.5f * layer) / (count - 1.0f) * 2 - 1;  // -1 left .. 1 right
                const float around = share < 0 ? -180 + (1 + share) * 98 * -1 + 98 : 0;
                (void)around;
                const float from = 82 + (1 - std::abs(share)) * 98;  // from beside the ears to behind
                const float angle = share < 0 ? -from : from;
                Lock lock;
                const float ragged = (0.018f + 0.05f * SmoothStep(0.05f, 0.4f, style_.back)) * (0.5f + 0.5f * Random(i * 7 + layer)) * (isTied ? 0 : 1);
                lock.path = path(angle, layer ? 0.006f : 0, reach + ragged + (layer ? 0.02f : 0));
                lock.width = (isTied ? 0.050f : 0.056f) * (1 + 0.1f * style_.volume);
                lock.thick = 0.012f;
                lock.wide = isTied ? Curve{{0, 0.2f}, {0.35f, 0.8f}, {0.7f, 1}, {1, 0.4f}} : Curve{{0, 0.2f}, {0.3f, 0.8f}, {0.75f, 1}, {0.9f, 0.65f}, {1, 0.05f}};
                lock.rings = isLong ? 13 : 9;
                lock.chain = isLong ? chains[angle < -155 || angle > 155 ? 1 : angle < 0 ? 0 : 2] : nullptr;
                lock.swingFrom = 0.55f;
                const float tone = 1 + 0.035f * Random(i * 3 + layer * 31);
                lock.tint = {tone, tone, tone, 1};
                Put(lock);
            }
    }

    void Tail(const std::string& name, Vector3 root, Vector3 out, float length, int strands, float spread) {
        std::vector<Vector3> path{root - out * 0.012f, root + out * 0.022f + Vector3(0, 0.006f, 0)};
        const Vector3 side = Maths::Normalize(Vector3(out.x, 0, out.z));
        const int steps = 4;
        for (int i = 1; i <= steps; ++i) {
            const float t = float(i) / steps;
            path.push_back(root + side * (0.040f + 0.030f * std::sin(t * 2.4f) - 0.012f * t) + Vector3(0, 0.006f - length * t, 0));
        }
        const SwayChain* chain = Chain(name, path, 0.18f, length > 0.3f ? 5 : 4, 0.012f);
        for (int i = 0; i < strands; ++i) {
            const float angle = 2 * Maths::Pi * i / strands, wide = i == 0 ? 0 : spread;
            Lock lock;
            lock.path = path;
            const Vector3 across = Maths::Normalize(Maths::Cross(side, {0, 1, 0}));
            for (size_t k = 1; k < path.size(); ++k) {
                const float t = float(k) / (path.size() - 1), bell = std::sin(std::min(t * 1.25f, 1.0f) * Maths::Pi * 0.8f);
                const float wave = style_.tailWave * 0.018f * std::sin(t * 8 + angle) * t;
                lock.path[k] += across * (std::cos(angle) * wide * bell + wave) + side * (std::sin(angle) * wide * bell);
            }
            lock.path.back().y += 0.04f * length * (1 + Random(i * 5 + 2));
            lock.width = 0.050f * style_.tailWidth;
            lock.thick = 0.015f * style_.tailWidth;
            lock.wide = {{0, 0.35f}, {0.12f, 0.5f}, {0.4f, 1}, {0.7f, 0.85f}, {1, 0.04f}};
            lock.rings = 14;
            lock.chain = chain;
            lock.swingFrom = 0.18f;
            const float tone = 1 + 0.04f * Random(i * 11 + 4);
            lock.tint = {tone, tone, tone, 1};
            Put(lock);
        }
        if (style_.ribbon.a > 0) Bow(root + out * 0.012f, out, style_.ribbon, 0.036f);
    }

    void Tails() {
        const std::string& kind = style_.tails;
        const float length = style_.tailLength;
        if (kind == "twin" || kind == "low-twin")
            for (int side = 0; side < 2; ++side) {
                const float out = side ? 1.0f : -1.0f;
                const float around = out * (kind == "twin" ? 118 : 138), up = kind == "twin" ? 26 : -20;
                Tail(side ? "TAIL_R" : "TAIL_L", On(around, up, 0.014f), Way(around, up), length, 5, 0.020f * style_.tailWidth);
            }
        else if (kind == "pony") Tail("TAIL", On(180, 30, 0.014f), Way(180, 30), length, 6, 0.022f * style_.tailWidth);
        else if (kind == "side-pony") Tail("TAIL", On(112, 16, 0.014f), Way(112, 16), length, 5, 0.020f * style_.tailWidth);
    }

    void Strays() {
        for (int i = 0; i < style_.strays; ++i) {
            const float out = i % 2 ? -1.0f : 1.0f;
            const Vector3 root = On(out * 10, 84, 0.006f);
            Lock lock;
            lock.path = {root - Vector3(0, 0.006f, 0), root + Vector3(out * 0.004f, 0.026f, 0.008f), root + Vector3(out * 0.022f, 0.040f, 0.022f), root + Vector3(out * 0.044f, 0.028f, 0.034f)};
            lock.width = 0.014f;
            lock.thick = 0.005f;
            lock.wide = {{0, 0.5f}, {0.5f, 1}, {1, 0.05f}};
            Put(lock);
        }
    }

    // Two loops, two ends and a knot.
    void Bow(Vector3 at, Vector3 out, const Color& color, float size) {
        Solid bow;
        const Vector3 side = Maths::Normalize(Maths::Cross(std::abs(out.y) > 0.9f ? Vector3(0, 0, 1) : Vector3(0, 1, 0), out)), up = Maths::Cross(out, side);
        for (int way = 0; way < 4; ++way) {
            const bool isLoop = way < 2;
            const float s = way % 2 ? 1.0f : -1.0f;
            std::vector<int> last;
            constexpr int steps = 6, around = 6;
            for (int ring = 0; ring <= steps; ++ring) {
                const float t = float(ring) / steps;
                const float wide = isLoop ? size * (0.16f + 0.34f * std::sin(t * Maths::Pi * 0.72f)) : size * (0.14f + 0.16f * t);
                const float thick = isLoop ? size * (0.10f + 0.14f * std::sin(t * Maths::Pi)) * (ring == steps ? 0.3f : 1) : size * 0.05f;
                const Vector3 middle = isLoop ? at + side * (s * size * t) + up * (size * 0.22f * t) + out * (size * 0.12f * std::sin(t * Maths::Pi))
                                              : at + side * (s * size * 0.42f * t) - up * (size * 0.95f * t) + out * (size * 0.1f * std::sin(t * 3));
                std::vector<int> next;
                for (int i = 0; i < around; ++i) {
                    const float angle = 2 * Maths::Pi * i / around;
                    const Vector3 broad = isLoop ? up : side;
                    Vertex vertex(middle + broad * (std::cos(angle) * wide) + out * (std::sin(angle) * thick), Bones::Atama);
                    vertex.color = color * (1 - 0.12f * (1 - t));
                    vertex.color.a = 0.8f;
                    next.push_back(bow.Add(vertex));
                }
                if (ring) (isLoop ? s > 0 : true) ? bow.Bridge(last, next, true, 1) : bow.Bridge(next, last, true, 1);
                last = next;
            }
            bow.Cap(last, isLoop && s < 0, 1);
        }
        hair_.solid.Append(bow);
    }

    const HairStyle& style_;
    HeadShape shape_;
    FaceCut cut_;
    Skeleton& skeleton_;
    Hair hair_;
};

}  // namespace

Hair MakeHair(const HairStyle& style, const FaceCut& cut, Skeleton& skeleton) { return HairMaker(style, cut, skeleton).Make(); }

}  // namespace Figures
