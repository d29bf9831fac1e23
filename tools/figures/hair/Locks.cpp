#include "tools/figures/hair/Locks.h"

namespace tools::figures {

static Vector3 Nearest(const std::vector<Vector3>& path, Vector3 at) {
    constexpr int steps = 60;
    Vector3 nearest = path[0];
    for (int i = 1; i <= steps; ++i)
        if (const Vector3 next = Along(path, float(i) / steps); Maths::Distance(next, at) < Maths::Distance(nearest, at)) nearest = next;
    return nearest;
}

std::vector<int> HairMaker::Chain(const std::string& name, const std::vector<Vector3>& path, float from, int count, float stiff, float radius) {
    SwayChain& chain = chains.emplace_back(SwayChain{.stiff = stiff, .radius = radius, .isShort = path.back().y > Chin - 0.03f});
    int parent = Bones::Head;
    const Path curve(path);
    for (int i = 0; i <= count; ++i) {
        const auto joint = [&](int k) { return curve(from + (1 - from) * k / count); };
        const Vector3 at = joint(i), next = i < count ? joint(i + 1) : at * 2 - joint(i - 1);
        parent = skeleton_.Add("HAIR_" + name + "_" + std::to_string(i + 1), parent, at, UnitVector(next - at));
        chain.bones.push_back(parent);
    }
    return chain.bones;
}

Color Toned(const Color& color, float tone) {
    const float most = std::max({color.r, color.g, color.b, 0.05f}), pale = std::min({color.r, color.g, color.b}) / most;
    const float isCool = Maths::Clamp01((1 - color.r / most) * 10), isYellow = SmoothStep(0.2f, 0.4f, (std::min(color.r, color.g) - color.b) / most);
    // Dark cool hair would be grey, and dark yellow hair khaki. On red and brown hair, more hue would look like stains.
    const float deep = std::max(0.0f, 1 - tone) * Maths::Lerp(1.5f, 1.4f / (1.12f - pale), std::max(isCool, isYellow));
    const auto part = [&](float own, float more) { return tone * own * std::pow(own / most, deep * more); };
    return {part(color.r, 1), part(color.g, 1 + 0.5f * isYellow), part(color.b, 1), color.a};  // less green, so that yellow becomes golden
}

Weights Swinging(const std::vector<int>& chain, float share) {
    if (chain.empty() || share <= 0) return Bones::Head;
    // A bone's rotation moves only the hair between this bone and the tip.
    const float bones = share * (chain.size() - 1);  // how many lie between the chain's beginning and here
    const int i = std::min(int(bones), int(chain.size()) - 2);
    const float u = bones - i;
    return Weights{{i == 0 ? int(Bones::Head) : chain[i - 1], 1 - u}, {chain[i], u}};
}

namespace {

// How a lock sways at a share of its path.
Weights SwingingAt(const Lock& lock, float t) {
    const float share = (t - lock.swingFrom) / (lock.swingTo - lock.swingFrom);
    if (lock.others <= 0 || share <= 0) return Swinging(lock.chain, share);
    Weights weights;
    weights.Add(Swinging(lock.chain, share), 1 - lock.others);
    weights.Add(Swinging(lock.other, share), lock.others);
    return weights;
}

// Chooses where a lock has cross-sections ("rings"): only as many as its course and its width need. Between two rings it is straight.
class RingChooser {
public:
    // coarse: how far the lock may miss its course, in metres
    RingChooser(const Lock& lock, const Path& path, float coarse)
        : lock_(lock), path_(path), length_(path.Length()), isOnHead_(lock.axis.empty()), allowed_(coarse * (lock.isRound ? 2.5f
                                                                                                             : isOnHead_  ? 1.05f
                                                                                                                          : 0.7f)) {}

    // Returns the rings as shares of the path.
    std::vector<float> Choose() {
        rings_ = {0};
        Divide(0, Steps);
        return rings_;
    }

private:
    static constexpr int Steps = 96;  // into which the path is divided; rings lie on some of them

    // Adds the rings that are needed after the step `from`, up to the step `to`.
    void Divide(int from, int to) {
        int middle = WorstStep(from, to);
        if (!middle && SwingsFreely(from, to)) middle = (from + to) / 2;
        if (!middle) return rings_.push_back(to / float(Steps));
        Divide(from, middle);
        Divide(middle, to);
    }

    // The step that a straight part would miss most; 0 if it misses all by less than is allowed.
    int WorstStep(int from, int to) const {
        int worst = 0;
        float most = allowed_ * Leniency(from);
        for (int step = from + 1; step < to; ++step) {
            const float t = float(step - from) / (to - from);
            const float aside = Maths::Distance(At(step), Maths::Lerp(At(from), At(to), t));
            const float wider = std::abs(HalfWidth(step) - Maths::Lerp(HalfWidth(from), HalfWidth(to), t));
            if (aside + wider <= most) continue;
            most = aside + wider;
            worst = step;
        }
        return worst;
    }

    // Far from the head, locks may miss more. Tails hang there, too, but show their course clearly.
    float Leniency(int step) const { return 1 + (isOnHead_ ? 6 : 1) * Maths::Clamp01((length_ * step / Steps - 0.20f) / 0.15f); }

    // A part that swings also bends where it is straight at rest, so it mustn't be long.
    bool SwingsFreely(int from, int to) const {
        const float longest = !isOnHead_ ? 0.062f : length_ < 0.32f ? 0.055f : 0.10f;  // metres
        const bool swings = !lock_.chain.empty() && to > lock_.swingFrom * Steps;
        return swings && to - from > 1 && (to - from) * length_ > longest * Steps;
    }

    Vector3 At(int step) const { return path_(step / float(Steps)); }
    float HalfWidth(int step) const { return lock_.widths(step / float(Steps)) * lock_.width / 2; }

    const Lock& lock_;
    const Path& path_;
    const float length_;
    const bool isOnHead_;  // else it belongs to a tail, and winds around its axis
    const float allowed_;
    std::vector<float> rings_;
};

// Lines and shade of a long lock widen slowly down to its tip. above: how far a point lies above the band of light; atTip: the same for the tip
float Tapering(float above, float atTip) {
    constexpr float begin = -1.5f, full = -5.0f;
    return above > begin || atTip > full ? above : Maths::Lerp(begin, full, (above - begin) / (atTip - begin));
}

struct Ring {  // a cross-section
    float t;   // where it is, as a share of the path
    Vector3 at, side, outward;
    float halfWidth, thickness, above;  // above: how far it lies above the band of light
};
Ring RingAt(const HairShape& shape, const Lock& lock, const Path& path, float t) {
    const Vector3 at = path(t), direction = UnitVector(path(std::min(t + 0.03f, 1.0f)) - path(std::max(t - 0.03f, 0.0f)));
    const Vector3 middle(0, std::clamp(at.y, Chin - 0.5f, SkullMiddle.y), SkullMiddle.z - lock.ahead * SmoothStep(0.3f, 0.6f, t));
    const Vector3 inside = lock.axis.empty() ? lock.around.value_or(middle) : Nearest(lock.axis, at);
    const Vector3 side = UnitVector(Maths::Cross(direction, UnitVector(at - inside)));
    const auto aboveAt = [&](float t) {
        return lock.shine < 0 ? shape.AboveBand(path(t)) : (lock.shine - t) * std::max(path.Length() / 0.022f, 5.0f);
    };
    const float share = lock.widths(t), halfWidth = lock.width / 2 * share;
    const float thickness = lock.strands ? halfWidth : lock.thickness * (0.25f + 0.75f * std::min(1.0f, share * 1.2f));
    return {t, at, side, Maths::Cross(side, direction), halfWidth, thickness, Tapering(aboveAt(t), aboveAt(1))};
}

// On the crown, all locks of the head have one tone, so that it looks smooth. Further down, each gets its own.
float ToneAt(const Lock& lock, Vector3 at) {
    if (!lock.axis.empty() || lock.around) return lock.tone;
    return Maths::Lerp(lock.tone, 0.97f, SmoothStep(0.2f, 0.8f, UnitVector(at - SkullMiddle).y));
}

// across: -1..1; outward: how far it stands out, as a share of the lock's thickness.
Vertex CornerOf(const HairStyle& style, const Lock& lock, const Ring& ring, float across, float outward) {
    const float bend = ring.halfWidth * ring.halfWidth * across * across * lock.bend, t = ring.t;
    Vertex vertex(ring.at + ring.side * (across * ring.halfWidth) + ring.outward * (outward * ring.thickness - bend), SwingingAt(lock, t));
    vertex.uv = {across, ring.above};
    const float line = (lock.lineFrom > 0.2f ? 0 : 0.10f) + 0.80f * SmoothStep(lock.lineFrom, lock.lineFrom + 0.30f, t);
    vertex.Paint(Toned(Maths::Lerp(style.color, style.tip, SmoothStep(0.3f, 1, t) * lock.ends), ToneAt(lock, ring.at)),
                 line * ((1 - 0.5f * t * t) * lock.line));
    if (lock.isRound) {
        vertex.normal = Maths::Normalize(ring.side * across + ring.outward * outward);
        return vertex;
    }
    // Near the roots all locks have the light of one smooth mass. Toward its tip, each shows its own shape and turns away from the light.
    const Vector3 middle(0, std::clamp(ring.at.y, Chin - 0.6f, SkullMiddle.y), SkullMiddle.z);
    const Vector3 whole = UnitVector(ring.at - (lock.axis.empty() ? middle : Nearest(lock.axis, ring.at)));
    const float own = lock.shape * SmoothStep(0.2f, 0.9f, t);
    vertex.normal = Maths::Normalize(whole + ring.side * (across * own * 1.6f) - Vector3(0, own * 0.9f, 0));
    return vertex;
}

// The corners of a cross-section: x across, y outward.
std::vector<Vector2> CornersOf(const Lock& lock) {
    if (!lock.isRound) return {{-1, 0}, {0, 1}, {1, 0}};
    if (!lock.strands) return {{-1, 0}, {0, 1}, {1, 0}, {0, -1}};
    std::vector<Vector2> corners;
    for (int i = 0; i < lock.strands; ++i) {
        const float angle = 2 * Maths::Pi * i / lock.strands;
        corners.push_back({-std::cos(angle), std::sin(angle)});
    }
    return corners;
}

}  // namespace

void HairMaker::Put(const Lock& lock) {
    const std::vector<Vector2> corners = CornersOf(lock);
    const Path path(lock.path);
    Solid made;
    std::vector<int> last;
    for (const float t : RingChooser(lock, path, style.coarse).Choose()) {
        const Ring ring = RingAt(shape, lock, path, t);
        if (t == 1 && lock.widths(1) < 0.1f) {  // a pointed end
            const int tip = made.Add(CornerOf(style, lock, ring, 0, 0));
            for (size_t i = 0; i < last.size(); ++i) made.Triangle(last[i], last[(i + 1) % last.size()], tip, Strands);
            break;
        }
        std::vector<int> next;
        for (const Vector2& corner : corners) next.push_back(made.Add(CornerOf(style, lock, ring, corner.x, corner.y)));
        if (!last.empty()) made.Bridge(last, next, Solid::Closed, Strands);
        if (t == 1) made.Quad(next[0], next[1], next[2], next.back(), Strands);
        last = next;
    }
    // A lock shows one strand of the picture (see Strands.h), a wide one two, and a tail one between each two corners.
    const bool isWide = lock.width > 0.067f && lock.axis.empty();
    const int number = ++locks, first = int(shape.StrandU(0)) + number % (isWide ? StrandsOfGloss - 1 : StrandsOfGloss);
    const float half = isWide ? 1 : 0.5f, higher = shape.Tousled() * Random(number * 13);
    for (size_t i = 0; i < made.vertices.size(); ++i) {
        Vector2& uv = made.vertices[i].uv;
        uv = {lock.strands ? shape.StrandU(float(i % lock.strands)) : first + half * (1 + uv.x), uv.y + higher};
    }
    solid.Append(made);
}

void HairMaker::PutFacing(Solid surface) {
    surface.Face([&](size_t corner) { return surface.vertices[corner].normal; });
    solid.Append(surface);
}

}  // namespace tools::figures
