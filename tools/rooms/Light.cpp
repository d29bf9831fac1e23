#include "tools/rooms/Light.h"

#include <algorithm>
#include <cmath>

namespace rooms {
namespace {

constexpr int InLeaf = 4;
constexpr float Lift = 0.004f, Far = 60;
constexpr float Grain = 0.55f;      // of the pieces that throw light back, in metres
constexpr float MostInside = 0.25f; // of the looks that may meet backs

float Of(Vector3 v, int axis) { return axis == 0 ? v.x : axis == 1 ? v.y : v.z; }

// Over the half room above a surface, evenly by what they bring.
Vector3 Look(int number, int count) {
    const float share = (float(number) + 0.5f) / float(count), angle = float(number) * 2.39996f, side = std::sqrt(share);
    return {side * std::cos(angle), std::sqrt(1 - share), side * std::sin(angle)};
}

}  // namespace

Light::Light(const Form& room, std::vector<Opening> openings, std::vector<Bulb> bulbs, Vector3 toSun)
    : openings_(std::move(openings)), bulbs_(std::move(bulbs)), toSun_(Maths::Normalize(toSun)) {
    std::vector<Face> faces = room.faces;
    Form flat;
    for (const Plane& plane : room.planes)
        for (const Plane::Part& part : plane.parts)
            flat.Flat(*plane.paint, plane.At(part.left, part.bottom), plane.At(part.right, part.bottom), plane.At(part.right, part.top), plane.At(part.left, part.top), plane.Normal());
    faces.insert(faces.end(), flat.faces.begin(), flat.faces.end());
    std::erase_if(faces, [](const Face& face) { return face.paint->Shines(); });  // lamps don't shade what they light
    Divide(faces, Grain);
    for (const Face& face : faces) {
        const auto& c = face.corners;
        triangles_.push_back({c[0].at, c[1].at - c[0].at, c[2].at - c[0].at, NormalOf(face), int(colors_.size())});
        const Color& color = face.paint->color;  // written as eyes see it
        colors_.push_back({std::pow(color.r, 2.2f) * 0.93f, std::pow(color.g, 2.2f) * 0.93f, std::pow(color.b, 2.2f) * 0.93f});
    }
    nodes_.reserve(triangles_.size() * 2 + 1);
    if (!triangles_.empty()) Build(0, int(triangles_.size()));

    // What comes at once, then what it brings about, twice.
    thrown_.assign(colors_.size(), {});
    std::vector<Lit> direct(colors_.size());
    for (const Triangle& t : triangles_) AddDirect(t.a + (t.ab + t.ac) / 3, t.normal, direct[size_t(t.face)], 2);
    const auto throwBack = [&](std::vector<Lit> lit) {
        for (size_t i = 0; i < lit.size(); ++i)
            for (Vector3& one : lit[i]) one = one * colors_[i];
        thrown_ = std::move(lit);
    };
    throwBack(direct);
    constexpr int Looks = 18;
    std::vector<Lit> all = direct;
    for (const Triangle& t : triangles_) {
        const Vector3 from = t.a + (t.ab + t.ac) / 3 + t.normal * Lift;
        const Quaternion turn = Maths::Arc({0, 1, 0}, t.normal);
        for (int i = 0; i < Looks; ++i)
            if (const Hit hit = Cast(from, turn * Look(i, Looks), Far); hit.triangle >= 0 && !hit.isBack)
                for (int s = 0; s < Sources; ++s) all[size_t(t.face)][size_t(s)] += thrown_[size_t(triangles_[size_t(hit.triangle)].face)][size_t(s)] / float(Looks);
    }
    throwBack(std::move(all));
}

int Light::Build(int first, int count) {
    const int place = int(nodes_.size());
    nodes_.emplace_back();
    Vector3 low(1e9f, 1e9f, 1e9f), high(-1e9f, -1e9f, -1e9f);
    for (int i = first; i < first + count; ++i) {
        const Triangle& t = triangles_[size_t(i)];
        for (const Vector3 p : {t.a, t.a + t.ab, t.a + t.ac}) {
            low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
            high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
        }
    }
    nodes_[size_t(place)].low = low, nodes_[size_t(place)].high = high;
    if (count <= InLeaf) {
        nodes_[size_t(place)].first = first, nodes_[size_t(place)].count = count;
        return place;
    }
    // Where looks have the least to do: as small boxes with as few triangles as can be.
    const auto middle = [&](const Triangle& t, int axis) { return Of(t.a + (t.ab + t.ac) / 3, axis); };
    struct Part {
        Vector3 low{1e9f, 1e9f, 1e9f}, high{-1e9f, -1e9f, -1e9f};
        int count = 0;
        void Add(const Part& other) {
            low = {std::min(low.x, other.low.x), std::min(low.y, other.low.y), std::min(low.z, other.low.z)};
            high = {std::max(high.x, other.high.x), std::max(high.y, other.high.y), std::max(high.z, other.high.z)};
            count += other.count;
        }
        float Cost() const {
            const Vector3 size = high - low;
            return count ? (size.x * size.y + size.y * size.z + size.z * size.x) * float(count) : 0;
        }
    };
    constexpr int Bins = 14;
    float best = 1e30f, cut = 0;
    int axis = 0;
    for (int k = 0; k < 3; ++k) {
        const float from = Of(low, k), width = Of(high, k) - from;
        if (width < 1e-5f) continue;
        std::array<Part, Bins> bins;
        for (int i = first; i < first + count; ++i) {
            const Triangle& t = triangles_[size_t(i)];
            Part one;
            one.count = 1;
            for (const Vector3 p : {t.a, t.a + t.ab, t.a + t.ac}) {
                Part point{p, p};
                one.Add(point);
            }
            bins[size_t(std::clamp(int((middle(t, k) - from) / width * Bins), 0, Bins - 1))].Add(one);
        }
        std::array<float, Bins> above{};
        Part sum;
        for (size_t i = Bins; i-- > 1;) sum.Add(bins[i]), above[i] = sum.count ? sum.Cost() : 1e30f;
        sum = {};
        for (size_t i = 0; i + 1 < Bins; ++i) {
            sum.Add(bins[i]);
            if (const float cost = sum.Cost() + above[i + 1]; sum.count && cost < best) best = cost, axis = k, cut = from + width * float(i + 1) / Bins;
        }
    }
    nodes_[size_t(place)].axis = axis;
    const auto begin = triangles_.begin() + first;
    int left = int(std::partition(begin, begin + count, [&](const Triangle& t) { return middle(t, axis) < cut; }) - begin);
    if (left == 0 || left == count) {  // all in one place
        left = count / 2;
        std::nth_element(begin, begin + left, begin + count, [&](const Triangle& a, const Triangle& b) { return middle(a, axis) < middle(b, axis); });
    }
    Build(first, left);
    const int right = Build(first + left, count - left);
    nodes_[size_t(place)].right = right;
    return place;
}

Light::Hit Light::Cast(Vector3 from, Vector3 along, float longest, bool anyWillDo) const {
    Hit hit{longest};
    if (nodes_.empty()) return hit;
    const auto inverse = [](float v) { return 1 / (std::abs(v) < 1e-9f ? 1e-9f : v); };
    const Vector3 over(inverse(along.x), inverse(along.y), inverse(along.z));
    int stack[96], depth = 0;
    stack[depth++] = 0;
    while (depth > 0) {
        const int place = stack[--depth];
        const Node& node = nodes_[size_t(place)];
        const Vector3 a = (node.low - from) * over, b = (node.high - from) * over;
        const float enter = std::max({std::min(a.x, b.x), std::min(a.y, b.y), std::min(a.z, b.z), 0.0f});
        const float leave = std::min({std::max(a.x, b.x), std::max(a.y, b.y), std::max(a.z, b.z), hit.way});
        if (enter > leave) continue;
        if (node.count == 0) {
            const bool isLeftFirst = Of(along, node.axis) > 0;
            stack[depth++] = isLeftFirst ? node.right : place + 1;
            stack[depth++] = isLeftFirst ? place + 1 : node.right;
            continue;
        }
        for (int i = node.first; i < node.first + node.count; ++i) {
            const Triangle& t = triangles_[size_t(i)];
            const Vector3 p = Maths::Cross(along, t.ac);
            const float det = Maths::Dot(t.ab, p);
            if (std::abs(det) < 1e-10f) continue;
            const Vector3 s = from - t.a;
            const float u = Maths::Dot(s, p) / det;
            if (u < 0 || u > 1) continue;
            const Vector3 q = Maths::Cross(s, t.ab);
            const float v = Maths::Dot(along, q) / det, way = Maths::Dot(t.ac, q) / det;
            if (v < 0 || u + v > 1 || way <= 0 || way >= hit.way) continue;
            hit = {way, i, Maths::Dot(t.normal, along) > 0};
            if (anyWillDo) return hit;
        }
    }
    return hit;
}

bool Light::IsFree(Vector3 from, Vector3 to) const {
    const float way = Maths::Distance(from, to);
    return Cast(from, (to - from) / way, way - Lift * 2, true).triangle < 0;
}

void Light::AddDirect(Vector3 at, Vector3 normal, Lit& lit, int steps) const {
    at += normal * Lift;
    for (const Opening& one : openings_) {
        const Vector3 front = one.Front();
        const float area = 4 * Maths::Length(one.across) * Maths::Length(one.up);
        if (Maths::Dot(one.middle - at, front) > 0) continue;
        float sum = 0;
        for (int y = 0; y < steps; ++y)
            for (int x = 0; x < steps; ++x) {
                const auto part = [&](int i) { return (float(i) + 0.5f) / float(steps) * 2 - 1; };
                const Vector3 to = one.middle + one.across * part(x) + one.up * part(y), way = to - at;
                const float squared = Maths::Dot(way, way), distance = std::sqrt(squared);
                float share = Maths::Dot(normal, way) / distance * -Maths::Dot(front, way) / distance;
                if (one.source == Sky) share *= 0.28f + 0.72f * Maths::Clamp01(0.35f + way.y / distance * 2.2f);  // from below comes what the ground throws back
                if (share > 0 && IsFree(at, to)) sum += share / (Maths::Pi * squared + area / float(steps * steps));
            }
        const float brought = sum * area / float(steps * steps) * one.strength;
        lit[size_t(one.source)] += Vector3(brought, brought, brought);
    }
    for (const Bulb& bulb : bulbs_) {
        const Vector3 way = bulb.at - at;
        const float squared = Maths::Dot(way, way), distance = std::sqrt(squared), share = Maths::Dot(normal, way) / distance;
        float brought = share * bulb.strength / (squared + bulb.radius * bulb.radius);
        if (brought < 0.002f) continue;
        int free = 0;
        const Quaternion turn = Maths::Arc({0, 1, 0}, way * -1);
        const int looks = steps > 2 ? 4 : 1;
        for (int i = 0; i < looks; ++i) free += IsFree(at, bulb.at + turn * (looks > 1 ? Look(i, looks) * bulb.radius : Vector3()));
        brought *= float(free) / float(looks);
        lit[size_t(bulb.source)] += Vector3(brought, brought, brought);
    }
    if (const float share = Maths::Dot(normal, toSun_); share > 0) {
        int free = 0;
        constexpr int Looks = 5;
        const Quaternion turn = Maths::Arc({0, 1, 0}, toSun_);
        for (int i = 0; i < Looks; ++i) {
            const Vector3 off = Look(i, Looks) * 0.028f;
            free += Cast(at, Maths::Normalize(turn * Vector3(off.x, 1, off.z)), Far, true).triangle < 0;
        }
        const float brought = share * float(free) / Looks;
        lit[Sun] += Vector3(brought, brought, brought);
    }
}

bool Light::AddThrown(Vector3 at, Vector3 normal, Lit& lit, int looks) const {
    at += normal * Lift;
    const Quaternion turn = Maths::Arc({0, 1, 0}, normal);
    int backs = 0;
    for (int i = 0; i < looks; ++i) {
        const Hit hit = Cast(at, turn * Look(i, looks), Far);
        if (hit.triangle < 0) continue;
        if (hit.isBack) {
            ++backs;
            continue;
        }
        const Lit& thrown = thrown_[size_t(triangles_[size_t(hit.triangle)].face)];
        for (int s = 0; s < Sources; ++s) lit[size_t(s)] += thrown[size_t(s)] / float(looks);
    }
    return float(backs) < MostInside * float(looks);
}

bool Light::IsInside(Vector3 at, Vector3 normal) const { return Cast(at + normal * Lift, normal, Far).isBack; }

}  // namespace rooms
