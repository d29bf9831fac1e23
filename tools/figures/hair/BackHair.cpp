// Makes the hair of the back and the sides. HairParts.h declares these functions.
#include "tools/figures/hair/HairParts.h"

namespace tools::figures {

namespace {

// Adds the hair at the nape below short loose hair.
void AddNape(HairMaker& hair) {
    const auto put = [&](std::vector<Vector3> path, float width, const Curve& widths) {
        hair.Put({.path = std::move(path), .width = width, .thickness = 0.006f, .widths = widths, .tone = 0.90f, .ends = 0.3f, .shape = 0.1f});
    };
    for (int i = -1; i <= 1; ++i) {
        const float around = 180 + 30.0f * i, across = std::sin(around * Maths::ToRadians), offset = std::abs(float(i));
        std::vector<Vector3> path;
        hair.shape.Over(path, DirectionAt(around, -28), DirectionAt(around, -56), -0.006f, 0.0030f, 3);
        path.push_back({across * 0.036f, Chin + 0.018f + 0.006f * offset + 0.003f * Random(i + 9 + hair.style.seed), -0.042f + 0.008f * offset});
        put(std::move(path), 0.040f, {{0, 0.4f}, {0.45f, 1}, {0.8f, 0.85f}, {1, 0.4f}});
    }
    for (const float sign : {-1.0f, 1.0f}) {  // along the hairline, from behind the ear to the nape
        std::vector<Vector3> path;
        hair.shape.Over(path, DirectionAt(sign * 106, -6), DirectionAt(sign * 146, -52), -0.002f, 0.0010f, 4);
        path.push_back({sign * 0.008f, Chin + 0.026f, -0.050f});
        put(std::move(path), 0.034f, {{0, 0.3f}, {0.35f, 1}, {0.6f, 0.9f}, {1, 0.3f}});
    }
}

// Tied hair: a smooth mass whose strands run from the hairline to the tie.
class DrawnHair {
public:
    // isHalf: it covers only the half of the head on which its tie is
    DrawnHair(const HairShape& shape, Vector3 tie, bool isHalf)
        : shape_(shape), tie_(tie), side_(Maths::Normalize(Maths::Cross({0, 1, 0}, tie))), up_(Maths::Cross(tie, side_)), isHalf_(isHalf),
          strands_(isHalf ? 20 : 28) {}

    Solid Make() const {
        constexpr int rows = 9;
        Solid mass;
        std::vector<std::vector<int>> rings(rows + 1);
        for (const float angle : Angles()) {
            const float strand = angle / (2 * Maths::Pi) * strands_, end = EndOf(angle);
            for (int row = 0; row <= rows; ++row) {
                const float t = float(row) / rows;  // 0 at the tie .. 1 at the hairline
                const Vector3 direction = At(angle, 2 + (end - 2) * t);
                const float ridge = 0.0001f - 0.0009f * std::cos(strand * Maths::Pi);
                Vertex vertex(shape_.Out(direction, Lift(t, At(angle, end)) + ridge), Bones::Head);
                if (row == rows && Up(direction) < -58) vertex.at = OnNape(vertex.at, FromFront(direction));
                vertex.uv = {shape_.StrandU(strand * 0.8f), std::max(shape_.AboveBand(vertex.at), -3.6f)};  // further down, lines would be wide
                vertex.normal = Maths::Normalize(direction + tie_ * (0.25f * (1 - t)));
                rings[row].push_back(mass.Add(vertex.Paint(shape_.style.color, 0.6f)));
            }
        }
        for (int row = 0; row < rows; ++row) mass.Bridge(rings[row], rings[row + 1], Solid::Open, Strands);
        return mass;
    }

private:
    static float FromFront(Vector3 direction) { return std::atan2(std::abs(direction.x), direction.z) * Maths::ToDegrees; }
    static float Up(Vector3 direction) { return std::asin(std::clamp(direction.y, -1.0f, 1.0f)) * Maths::ToDegrees; }
    // The height of the hairline, in degrees above the middle of the head. It runs down behind the ears, and then to the neck.
    static float Hairline(float fromFront) { return -18 - 50 * SmoothStep(96, 110, fromFront); }

    // Moves a point of the hairline down the neck, so that it is lowest in the middle.
    static Vector3 OnNape(Vector3 at, float fromFront) {
        constexpr float radius = 0.0250f, behind = -0.0165f;  // of the neck
        const float low = SmoothStep(104, 166, fromFront), angle = std::copysign(fromFront, at.x) * Maths::ToRadians;
        const Vector3 neck(radius * std::sin(angle), Maths::Lerp(at.y, Chin + 0.018f, low), behind + radius * std::cos(angle));
        return Maths::Lerp(at, neck, SmoothStep(0, 0.3f, low));
    }

    // The direction that is `degrees` away from the tie. angle: around the tie, in radians
    Vector3 At(float angle, float degrees) const {
        const Vector3 outward = side_ * std::cos(angle) + up_ * std::sin(angle);
        return tie_ * std::cos(degrees * Maths::ToRadians) + outward * std::sin(degrees * Maths::ToRadians);
    }
    // Both halves reach a little over the parting, so that no gap is between them.
    bool IsOnItsSide(Vector3 direction) const { return !isHalf_ || direction.x * (tie_.x < 0 ? -1 : 1) > -0.02f; }
    bool IsCovered(Vector3 direction) const {
        return direction.z < 0.45f && Up(direction) > Hairline(FromFront(direction)) && IsOnItsSide(direction);
    }
    // How many degrees away from the tie the hair ends.
    float EndOf(float angle) const {
        float end = 6;
        while (end < 170 && IsCovered(At(angle, end + 0.25f))) end += 0.25f;
        return end;
    }

    // Where the columns of vertices lie around the tie, in radians. More of them end at the nape, so that its hairline is smooth.
    std::vector<float> Angles() const {
        std::vector<float> angles;
        for (int i = 0; i <= strands_; ++i) angles.push_back(2 * Maths::Pi * i / strands_);
        for (int from = 108; from <= 252; from += 8) {
            const Vector3 end = DirectionAt(from, Hairline(std::min(from, 360 - from)));
            const float angle = std::atan2(Maths::Dot(end, up_), Maths::Dot(end, side_));
            if (IsOnItsSide(end)) angles.push_back(angle < 0 ? angle + 2 * Maths::Pi : angle);
        }
        std::ranges::sort(angles);
        return angles;
    }

    // How far it lies above the usual surface of hair. t: 0 at the tie .. 1 at its end, which lies in the direction `end`
    float Lift(float t, Vector3 end) const {
        const float bulge = 0.0055f * std::sin(std::pow(t, 0.7f) * Maths::Pi);
        const bool isAtParting = isHalf_ && end.z < 0 && std::abs(end.x) < 0.03f;
        if (isAtParting) return bulge + (0.0010f + 0.0065f * SmoothStep(36, 86, Up(end))) * SmoothStep(0.88f, 1, t);  // above the cap: see AddCap()
        return bulge - 0.0080f * SmoothStep(end.y > 0 ? 0.8f : 0.88f, 1, t);                                          // down to the skin
    }

    const HairShape& shape_;
    const Vector3 tie_, side_, up_;
    const bool isHalf_;
    const int strands_;
};

// The course of a lock of loose hair below the point where it leaves the head. In all functions, t goes from there (0) to the tip (1), and y is
// the height above the floor.
class LooseFall {
public:
    // around: where it leaves the head, in degrees from the front; lift: how far it lies above the lowest locks; low: the height of its tip;
    // isOver: it lies over other locks
    LooseFall(const HairStyle& style, Vector3 from, float around, float lift, float low, float flick, bool isOver)
        : style_(style), from_(from), around_(around), lift_(lift), drop_(std::max(from.y - low, 0.012f)), flick_(flick),
          turnsOut_(std::max(0.0f, flick)), turnsIn_(std::max(0.0f, 1 - turnsOut_)), isOver_(isOver),
          outward_(Maths::Normalize(Vector3(from.x, 0, from.z - SkullMiddle.z))), beside_((180 - std::abs(around)) / 96),
          side_(std::copysign(std::sin(beside_ * Maths::Pi / 2), around)) {}

    int Steps() const { return 4 + int(drop_ * 22); }

    Vector3 At(float t) const {
        const float y = from_.y - drop_ * (t - 0.16f * turnsOut_ * (t * t * t) * t);
        const float isBehind = SmoothStep(1.40f, 1.26f, y) * SmoothStep(0.04f, 0.14f, style_.back);
        return Maths::Lerp(BelowHead(t, y), BehindShoulders(y), isBehind);
    }

private:
    // How far waves move it to her right. Both sides bulge at about the same heights.
    float Wave(float y) const {
        const float fallen = from_.y - y, phase = Maths::Pi * (0.5f - 0.5f * side_) + 0.5f * Random(int(around_) * 3 + style_.seed);
        return style_.wave * std::sin(fallen * 26 - 0.6f + phase) * SmoothStep(0, 0.10f, fallen) * (isOver_ ? 0.5f : 1);
    }
    // How much nearer to the head straight hair hangs, so that the straight ends in front of it are seen.
    float Slim(float y) const { return style_.cut->isStraight ? 0.034f * beside_ * SmoothStep(0.08f, 0.3f, from_.y - y) : 0; }

    // Short hair is round. A bob bulges lower down, or its outline would have a corner where it leaves the head.
    float Belly(float t) const {
        const float late = style_.cut->isEven && !style_.cut->isStraight ? 1.6f : 0.8f, over = style_.cut->isWild ? 0.010f : 0.003f;
        return (0.012f * turnsIn_ + (isOver_ ? over : 0)) * std::sin(std::pow(t, late) * Maths::Pi) + 0.10f * (style_.volume - 1) * t;
    }
    // How far its end turns out, or in if it is below 0.
    float Turned(float t) const {
        const float inward = (0.018f + 0.030f * std::max(0.0f, -flick_)) * turnsIn_ * t * t;
        return (0.046f * (t * t * t) - 0.010f * std::sin(t * Maths::Pi)) * turnsOut_ - inward;
    }

    Vector3 BelowHead(float t, float y) const {
        const Vector3 across{outward_.z, 0, -outward_.x};
        const float jaw = 0.014f * turnsIn_ * std::sin(Maths::Pi * Maths::Clamp01((Chin + 0.07f - y) / 0.16f));  // it is closer to the jaw
        const float closer = (around_ < 0 ? 0.017f : -0.017f) * std::pow(t, 5.0f);                               // to the locks behind it
        return Vector3(from_.x + 0.017f * Wave(y), y, from_.z) + outward_ * (Belly(t) + Turned(t) - Slim(y) - jaw) + across * closer;
    }
    // There, long hair widens again.
    Vector3 BehindShoulders(float y) const {
        const float below = SmoothStep(1.24f, 0.95f, y), bows = 0.030f * SmoothStep(1.14f, 1.03f, y);  // it lies over the bows of dresses
        const float widest = 0.080f + (0.040f * below + 0.026f) * style_.volume - 1.1f * Slim(y);
        const float width = widest * std::sin(std::min(beside_ * 1.15f, 1.0f) * Maths::Pi / 2);
        return {std::copysign(width, side_) + 0.020f * Wave(y), y, -0.128f + 0.022f * beside_ * beside_ * (1 - below) - bows - 1.6f * lift_};
    }

    const HairStyle& style_;
    const Vector3 from_;  // where it leaves the head
    const float around_, lift_, drop_, flick_, turnsOut_, turnsIn_;
    const bool isOver_;
    const Vector3 outward_;
    const float beside_;  // 0 at the back .. 1 beside the face
    const float side_;    // -1 left .. 1 right
};

// The path of a lock of loose hair. The arguments are those of LooseFall.
std::vector<Vector3> Loose(const HairShape& shape, float around, float lift, float low, float flick, bool isOver = false) {
    std::vector<Vector3> path;
    const float rise = 0.0030f + 0.0012f * Random(int(around) + shape.style.seed);
    shape.Over(path, DirectionAt(around, isOver ? 52 : 86), DirectionAt(around, 6), 0, 0.006f + lift, isOver ? 3 : 4, rise);
    const LooseFall fall(shape.style, path.back(), around, lift, low, flick, isOver);
    for (int i = 1; i <= fall.Steps(); ++i) path.push_back(fall.At(float(i) / fall.Steps()));
    return path;
}

// Lets a lock sway with the hair of the back. angle: where it hangs, in degrees from the front
void Hang(Lock& lock, const BackChains& chains, float angle) {
    lock.chain = angle < 0 ? chains.left : chains.right;
    lock.other = chains.middle;
    lock.others = SmoothStep(130, 180, std::abs(angle));
    lock.swingFrom = 0.5f;
}

void AddLoose(HairMaker& hair) {
    const HairStyle& style = hair.style;
    const HairCut& cut = *style.cut;
    const float reach = Chin - style.back;
    const bool isLong = style.back > 0.10f;
    const int bones = !isLong ? 1 : style.back > 0.3f ? 4 : 3;
    const auto chain = [&](const char* name, float around) {
        return hair.Chain(name, Loose(hair.shape, around, 0, reach, style.flick), 0.5f, bones, isLong ? 0.0012f : 0.0040f);
    };
    const BackChains chains{chain("BACK_L", -130), chain("BACK_C", 180), chain("BACK_R", 130)};
    const int count = isLong ? 9 : 11;
    for (int i = 0; i < count; ++i) {
        const float share = i / (count - 1.0f) * 2 - 1;  // -1 left .. 1 right
        const float from = 84 + (1 - std::abs(share)) * 96, angle = share < 0 ? -from : from;
        const bool isUpper = i % 2;  // every other lock lies higher and is shorter
        const float ragged = (0.014f + 0.09f * SmoothStep(0.05f, 0.4f, style.back)) * ((isUpper ? 1.0f : 0.25f) + 0.25f * Random(i * 7 + style.seed));
        float low = reach + ragged * (cut.isEven ? 0.12f : 1);
        low += cut.slant * (0.024f - 0.060f * std::abs(std::cos(angle * Maths::ToRadians / 2))) + cut.wound * style.back;
        Lock lock;
        lock.path = Loose(hair.shape, angle, isUpper ? 0.0060f : 0, low, style.flick);
        lock.width = (isLong ? 0.70f : 0.68f) / count + 0.006f * Random(i * 5 + style.seed);
        if (isLong && !cut.isEven) lock.width *= isUpper ? 0.95f + 0.35f * Random(i * 11 + style.seed) : 1.2f;
        lock.thickness = 0.012f;
        if (cut.isStraight) lock.widths = {{0, 0.25f}, {0.3f, 0.85f}, {0.96f, 0.95f}, {1, 0.75f}};
        else if (cut.isEven) lock.widths = {{0, 0.25f}, {0.3f, 0.85f}, {0.7f, 1}, {0.88f, 0.86f}, {0.96f, 0.5f}, {1, 0}};
        else lock.widths = {{0, 0.25f}, {0.3f, 0.9f}, {0.55f, 1}, {0.75f, 0.82f}, {0.9f, 0.40f}, {1, 0}};
        Hang(lock, chains, angle);
        lock.tone = isUpper ? 1.01f : 0.94f;
        hair.Put(lock);
    }
    if (style.back < 0.03f) AddNape(hair);
    if (cut.addOver) cut.addOver(hair, chains);
}

// The ends of long hair are wound, and two more ringlets hang in front of the shoulders.
void AddCurls(HairMaker& hair, const BackChains& chains) {
    for (const float angle : {-108.0f, -144.0f, 180.0f, 144.0f, 108.0f}) {
        const std::vector<Vector3> path = Loose(hair.shape, angle, -0.004f, Chin - hair.style.back + 0.02f * Random(int(angle) + hair.style.seed), 0);
        AddRinglet(hair, path, 0.48f, 0.036f, angle == 180 ? chains.middle : angle < 0 ? chains.left : chains.right, 0.5f);
    }
    for (const float sign : {-1.0f, 1.0f}) {
        const std::vector<Vector3> path = OverShoulder(hair.shape, DirectionAt(sign * 92, -8), 0.12f);
        AddRinglet(hair, path, 0.25f, 0.026f, hair.Chain("CURL" + Bones::SuffixOf(sign > 0), path, 0.3f, 6, 0.0026f), 0.3f);
    }
}

// Adds shorter locks, which lie on the others. Their ends turn out, so that the outline has steps.
void AddLayers(HairMaker& hair, const BackChains& chains) {
    const HairStyle& style = hair.style;
    const bool isWild = style.cut->isWild, isLong = style.back > 0.10f;
    const std::vector<float> from = isWild ? std::vector<float>{90, 108, 128, 152} : std::vector<float>{84, 112};
    for (const float sign : {-1.0f, 1.0f})
        for (int i = 0; i < int(from.size()); ++i) {
            const int salt = i * 2 + (sign > 0) + style.seed;
            const float angle = sign * (from[i] + 5 * Random(salt));
            float low = isLong ? -0.005f - (0.070f + style.back * 0.1f) * i : 0.055f - 0.014f * i - std::min(0.02f, style.back);
            float flick = 0.45f + 0.2f * Random(salt);
            if (isWild) {
                low = (isLong ? 0.010f : 0.030f) + (i % 2 ? 0.030f : 0);
                flick = 0.9f + 0.4f * std::max(0.0f, style.flick - 0.8f) + 0.2f * Random(i * 3 + style.seed);
            }
            Lock lock{.width = isWild ? 0.060f : 0.050f, .thickness = 0.011f, .tone = 1.02f, .ends = 0.5f};
            lock.widths = {{0, 0.35f}, {0.25f, 0.9f}, {0.52f, 1}, {0.74f, 0.74f}, {0.9f, 0.34f}, {1, 0}};
            lock.path = Loose(hair.shape, angle, isLong ? 0.0085f : 0.0080f, Chin + low + 0.012f * Random(salt + 40), flick, true);
            if (!isLong) Hang(lock, chains, angle);
            hair.Put(lock);
        }
}

}  // namespace

const std::vector<HairCut> HairCuts{
    {.name = "", .addOver = AddLayers},
    {.name = "bob", .isEven = true},
    {.name = "curls", .wound = 0.5f, .addOver = AddCurls},
    {.name = "hime", .isEven = true, .isStraight = true},
    {.name = "layered", .isWild = true, .addOver = AddLayers},
    {.name = "slant", .isEven = true, .slant = 1},
};

bool IsLoose(const HairShape& shape) { return TiesOf(shape).empty() || shape.style.back >= 0.035f; }

void AddBack(HairMaker& hair) {
    if (IsLoose(hair.shape)) return AddLoose(hair);
    const std::vector<Vector3> ties = TiesOf(hair.shape);
    for (const Vector3& tie : ties) hair.PutFacing(DrawnHair(hair.shape, tie, ties.size() > 1).Make());
    hair.locks += 5;  // The light on a lock depends on its number. This keeps the light on all other locks as it is on the cards.
}

}  // namespace tools::figures
