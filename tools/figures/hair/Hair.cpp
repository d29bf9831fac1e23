#include "tools/figures/hair/Hair.h"

#include <map>

#include "tools/figures/hair/Crowns.h"
#include "tools/figures/hair/Tails.h"

namespace tools::figures {

namespace {

constexpr float HairLine = 162;  // millimetres above the chin
const Curve StrandWidth{{0, 0.4f}, {0.25f, 0.85f}, {0.48f, 1}, {0.64f, 0.86f}, {0.8f, 0.52f}, {0.92f, 0.2f}, {1, 0}};

// A lock of the fringe as seen from the front, in millimetres: x to her right, high above the chin.
struct Strand {
    float from;            // x at the hairline
    float x, high, width;  // x, high: of the tip
    float late = 1.8f;     // above 1, it falls straight and then turns aside; below 1, it is combed aside from the start
};

// Later strands lie on top.
const std::vector<Strand>& FringeOf(const std::string& kind) {
    static const std::map<std::string, std::vector<Strand>> fringes{
        {"straight", {{72, 82, 54, 34}, {-70, -82, 52, 34}, {55, 70, 82, 38}, {-52, -71, 84, 38}, {29, 42, 104, 42}, {-32, -44, 106, 40},
                      {0, -6, 93, 44}, {17, 22, 110, 17}}},
        {"parted", {{72, 82, 50, 34}, {-70, -82, 50, 34}, {56, 74, 80, 38}, {-46, -72, 82, 42}, {36, 58, 104, 40}, {-22, -50, 104, 46},
                    {16, 27, 112, 26}, {2, -18, 104, 30}}},
        {"swept", {{72, 80, 52, 32}, {-68, -82, 44, 36}, {58, 70, 86, 34}, {-48, -74, 74, 42}, {44, 50, 108, 34}, {-22, -54, 100, 50},
                   {30, 16, 108, 34}, {10, -18, 98, 46}}},
        {"veil", {{72, 81, 48, 34}, {-68, -82, 40, 38}, {58, 73, 82, 36}, {-50, -76, 60, 46}, {46, 56, 104, 36}, {-26, -62, 74, 54},
                  {34, 20, 106, 34}, {2, -38, 82, 54}, {20, -8, 100, 40}}},
        {"short", {{72, 82, 70, 32}, {-72, -82, 72, 32}, {54, 74, 94, 36}, {-54, -72, 92, 38}, {30, 48, 108, 38}, {-32, -48, 104, 40},
                   {4, 16, 98, 44}, {-14, -18, 112, 24}}},
        {"choppy", {{72, 82, 60, 34}, {-72, -82, 64, 34}, {56, 72, 90, 36}, {-55, -73, 86, 34}, {36, 41, 107, 34}, {-38, -42, 103, 36},
                    {17, 19, 99, 32}, {-18, -20, 108, 32}, {0, -2, 103, 30}}},
        {"center", {{70, 82, 50, 34}, {-70, -82, 50, 34}, {52, 74, 80, 38}, {-52, -74, 80, 38}, {30, 56, 104, 42}, {-30, -56, 104, 42},
                    {12, 32, 114, 28}, {-12, -32, 114, 28}, {0, 3, 84, 26}}},
        {"curtain", {{70, 84, 26, 34}, {-70, -84, 26, 34}, {48, 82, 52, 40, 1}, {-48, -82, 52, 40, 1}, {26, 73, 78, 42, 0.85f},
                     {-26, -73, 78, 42, 0.85f}, {8, 52, 99, 32, 0.8f}, {-8, -52, 99, 32, 0.8f}, {2, 22, 106, 13, 1}}},
        {"wings", {{70, 88, 58, 36, 1.2f}, {-70, -88, 58, 36, 1.2f}, {46, 88, 84, 42, 1.1f}, {-46, -88, 84, 42, 1.1f}, {20, 72, 101, 44, 1},
                   {-20, -72, 101, 44, 1}, {4, 44, 114, 34, 0.9f}, {-4, -44, 114, 34, 0.9f}, {3, -6, 108, 14}}},
        {"blunt", {{-68, -68, 99.4f, 21}, {-51, -51, 103.6f, 24}, {-34, -34, 106.6f, 21}, {-17, -17, 108.4f, 24}, {0, 0, 109, 21},
                   {17, 17, 108.4f, 24}, {34, 34, 106.6f, 21}, {51, 51, 103.6f, 24}, {68, 68, 99.4f, 21}}},
    };
    return fringes.at(kind);
}

class HairMaker : public TailMaker {
public:
    HairMaker(const HairStyle& style, const FaceCut& cut, Skeleton& skeleton) : TailMaker(style, cut, skeleton) {}

    Hair Make() {
        Cap();
        if (IsTied()) Drawn();
        else Back();
        Tails();
        Sides();
        Fringe();
        Parting();
        Strays();
        Adorn();
        return std::move(hair_);
    }

private:
    bool Has(std::string_view cut) const { return style_.cut == cut; }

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
                const Vector3 skin = shape_.Toward(Way(around, up), 0.009f), hair = Parted(Way(around, up), -0.0005f + 0.0070f * SmoothStep(58, 84, up));
                Vertex vertex(Maths::Lerp(skin, hair, SmoothStep(0, 0.3f, float(row) / rows)), Bones::Atama);
                vertex.place = {0.37f, AboveBand(vertex.at)};  // between the lines of a strand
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

    void Fringe() {
        const bool isBlunt = style_.fringe == "blunt";
        const std::optional<float> parting = PartedAt();
        int order = 0;
        for (const Strand& s : FringeOf(style_.fringe)) {
            const float from = s.from * flip_, x = s.x * flip_, high = s.high + (isBlunt ? 1.1f : 1.5f) * Random(order + seed_);
            const float over = isBlunt ? 0.0016f * (order % 2) : 0.0018f * order;  // how far it lies above the first one
            ++order;
            Lock lock;
            const float edge = std::asin(from / 100) * Maths::ToDegrees;  // the angle at the hairline
            const Vector3 root = parting ? Way(*parting, 50 + 34 * std::min(std::abs(edge - *parting) / 50, 1.0f)) : Way(edge * 0.9f, 86);
            const float rise = IsPressed() ? 0.0015f : 0.0050f + 0.0035f * Random(order * 7 + seed_);
            Over(lock.path, root, Way(edge, 38), parting ? -0.0045f : IsPressed() ? 0.0035f : 0, 0.0030f + over, 3, rise);
            const Vector3 brow = Way(edge, 19);
            const float stands = Maths::Distance(Out(brow, 0.0030f + over), shape_.Toward(brow));  // how far the hair stands off the forehead
            const int steps = high > 90 ? 4 : 5;
            for (int i = 0; i <= steps; ++i) {
                const float t = float(i) / steps, aside = from + (x - from) * std::pow(t, s.late), up = HairLine + (high - HairLine) * t;
                lock.path.push_back(shape_.OnFront(aside * 0.001f, up * 0.001f, stands + (0.0095f + 0.6f * over - stands) * t * t));
            }
            lock.width = s.width * 0.00115f;
            lock.thick = 0.0045f;
            lock.wide = isBlunt ? Curve{{0, 0.35f}, {0.3f, 0.8f}, {0.6f, 1}, {0.95f, 0.98f}, {1, 0.80f}} : StrandWidth;
            lock.ends = 0.45f;
            if (parting) lock.lineFrom = 0.35f;  // else the roots look like scratches beside the parting
            lock.tone = 1 + 0.02f * Random(order);
            Put(lock);
        }
    }

    // A thin dark line where the hair is parted, from the whorl to the fringe.
    void Parting() {
        const std::optional<float> parting = PartedAt();
        if (!parting) return;
        Lock line;
        Over(line.path, Way(*parting, 80), Way(*parting, 32), 0.0090f, 0.0110f, 4, 0.0020f);
        line.width = 0.0018f;
        line.thick = 0.0014f;
        line.wide = {{0, 0.3f}, {0.5f, 1}, {1, 0}};
        line.line = line.ends = 0;
        line.shine = 9;
        line.tone = 0.90f;
        Put(line);
    }

    static float UsualCheek(float high) {
        static const HeadShape usual{FaceCut()};
        return usual.Plain(1.2f, high).x;
    }

    // The path of a lock in front of an ear. It follows the cheek, and falls over the shoulder to the front. low: metres above the chin
    std::vector<Vector3> Beside(float side, float behind, float low) const {
        // By height above the chin: x, z.
        static const Curve out{{-0.20f, 0.068f}, {-0.07f, 0.066f}, {0, 0.068f}, {0.03f, 0.0775f}, {0.06f, 0.0880f}, {0.10f, 0.0925f}, {0.13f, 0.0880f}};
        static const Curve ahead{{-0.20f, 0.092f}, {-0.13f, 0.080f}, {-0.07f, 0.046f}, {0, 0.030f}, {0.05f, 0.029f}, {0.10f, 0.029f}, {0.13f, 0.033f}};
        std::vector<Vector3> way;
        Over(way, Way(side * (48 + 14 * behind), 87), Way(side * (61 + 14 * behind), 24), 0, 0.0070f, 3);
        constexpr float top = 0.135f;
        const int steps = 4 + int((top - low) * 22);
        for (int i = 1; i <= steps; ++i) {
            const float t = float(i) / steps, tip = t * t * t, high = top + (low - top) * t;
            const float wave = style_.wave * 0.011f * std::sin((top - high) * 27 - 0.6f) * SmoothStep(0.02f, 0.12f, top - high);
            const float bow = 0.009f * std::sin(t * Maths::Pi) - (Has("hime") ? 0.004f : 0.010f) * tip;  // it frames the cheek
            const float cheek = std::abs(shape_.Plain(1.2f, std::max(high, 0.020f)).x) - UsualCheek(std::max(high, 0.020f));
            const float x = out(high) + cheek + bow + 0.009f * behind + wave + (0.022f * style_.flick + 0.008f * behind) * tip;
            const float curl = 0.012f * std::sin(t * t * 2 * Maths::Pi) * (1 - 0.5f * behind) * SmoothStep(0.10f, 0.18f, top - low);
            way.push_back({side * x, Chin + high, ahead(high) - 0.022f * behind + 0.5f * wave + 0.008f * tip - curl});
        }
        return way;
    }

    void Sides() {
        const bool isHime = Has("hime");
        const float reach = isHime ? 0.022f : -style_.side;
        struct Side {
            float behind, up, width;
        };
        static const std::vector<Side> pointed{{1.0f, 0.030f, 0.038f}, {0, 0, 0.034f}, {-0.6f, 0.034f, 0.013f}};
        static const std::vector<Side> straight{{0.9f, 0.005f, 0.040f}, {-0.05f, 0, 0.038f}};
        for (const float side : {-1.0f, 1.0f}) {
            const SwayChain* chain = nullptr;
            if (reach < 0.04f) chain = Chain(side > 0 ? "SIDE_R" : "SIDE_L", Beside(side, 0, reach), 0.5f, reach < -0.06f ? 3 : 2, reach > -0.03f ? 0.006f : 0.0022f);
            int order = 0;
            for (const auto& [behind, up, width] : isHime ? straight : pointed) {
                Lock lock;
                lock.path = Beside(side, behind, reach + up);
                lock.width = width * (isHime ? 1 : 1 + 0.5f * SmoothStep(0.08f, 0.2f, style_.side));  // long ones are fuller
                lock.thick = 0.0075f;
                lock.ahead = 0.05f;
                lock.line = behind > 0 ? 0.8f : behind < -0.5f ? 0 : 1;
                if (isHime) lock.wide = {{0, 0.3f}, {0.4f, 0.9f}, {0.8f, 1}, {0.96f, 0.92f}, {1, 0.72f}};
                else lock.wide = {{0, 0.3f}, {0.3f, 0.85f}, {0.5f, 1}, {0.7f, 0.76f}, {0.88f, 0.34f}, {1, 0}};
                lock.chain = chain;
                lock.swingFrom = 0.5f;
                lock.tone = 1 + 0.02f * Random(++order + (side > 0 ? 5 : 0));
                Put(lock);
            }
        }
    }

    // The path of a lock of loose hair. `around`: where it leaves the head, in degrees from the front; low: the height of its tip;
    // isOver: it lies over other locks.
    std::vector<Vector3> Loose(float around, float lift, float low, float flick, bool isOver = false) const {
        std::vector<Vector3> way;
        const float rise = 0.0030f + 0.0035f * Random(int(around) + seed_);
        if (isOver) Over(way, Way(around, 52), Way(around, 6), 0, 0.006f + lift, 3, rise);
        else Over(way, Way(around, 86), Way(around, 6), 0, 0.006f + lift, 4, rise);
        const Vector3 from = way.back(), side = Maths::Normalize(Vector3(from.x, 0, from.z - SkullMiddle.z)), aside{side.z, 0, -side.x};
        const float drop = std::max(from.y - low, 0.012f), behind = (180 - std::abs(around)) / 96;  // behind: 0 at the back .. 1 beside the face
        const float out = std::max(0.0f, flick), in = std::max(0.0f, 1 - out);
        const float place = std::copysign(std::sin(behind * Maths::Pi / 2), around);  // -1 left .. 1 right
        // Both sides bulge at about the same heights.
        const float phase = Maths::Pi * (0.5f - 0.5f * place) + 0.5f * Random(int(around) * 3 + seed_);
        const int steps = 4 + int(drop * 22);
        for (int i = 1; i <= steps; ++i) {
            const float t = float(i) / steps, tip = t * t * t, y = from.y - drop * (t - 0.16f * out * tip * t), fallen = from.y - y;
            const float wave = style_.wave * std::sin(fallen * 26 - 0.6f + phase) * SmoothStep(0, 0.10f, fallen) * (isOver ? 0.5f : 1);  // to her right
            // Short hair is round, and its ends turn in or out.
            const float belly = (0.012f * in + (isOver ? 0.010f : 0)) * std::sin(std::pow(t, 0.8f) * Maths::Pi) + 0.10f * (style_.volume - 1) * t;
            const float turned = (0.046f * tip - 0.010f * std::sin(t * Maths::Pi)) * out - (0.018f + 0.030f * std::max(0.0f, -flick)) * in * t * t;
            const float slim = Has("hime") ? 0.034f * behind * SmoothStep(0.08f, 0.3f, fallen) : 0;  // the outline shows the straight ends before it
            const float jaw = 0.014f * in * std::sin(Maths::Pi * Maths::Clamp01((Chin + 0.07f - y) / 0.16f));  // it comes in there
            const float closer = (around < 0 ? 0.017f : -0.017f) * std::pow(t, 5.0f);
            const Vector3 hanging = Vector3(from.x + 0.017f * wave, y, from.z) + side * (belly + turned - slim - jaw) + aside * closer;
            const float isBehind = SmoothStep(1.40f, 1.26f, y) * SmoothStep(0.04f, 0.14f, style_.back);
            way.push_back(Maths::Lerp(hanging, Behind(place, behind, y, wave, slim), isBehind));
        }
        return way;
    }

    // Long hair falls behind the shoulders, and widens again.
    Vector3 Behind(float place, float behind, float y, float wave, float slim) const {
        const float far = SmoothStep(1.24f, 0.95f, y), bows = 0.030f * SmoothStep(1.14f, 1.03f, y);  // it lies over the bows of dresses
        const float widest = 0.080f + (0.040f * far + 0.026f) * style_.volume - 1.1f * slim;
        const float wide = widest * std::sin(std::min(behind * 1.15f, 1.0f) * Maths::Pi / 2);
        return {std::copysign(wide, place) + 0.020f * wave, y, -0.128f + 0.022f * behind * behind * (1 - far) - bows};
    }

    // Loose hair.
    void Back() {
        const float reach = Chin - style_.back;
        const bool isLong = style_.back > 0.10f, isEven = Has("hime") || Has("bob") || Has("slant");
        // Three chains move it: one behind, and one on each side.
        const SwayChain* chains[3];
        constexpr struct {
            const char* name;
            float around;
        } hung[] = {{"BACK_L", -130}, {"BACK_C", 180}, {"BACK_R", 130}};
        const int bones = !isLong ? 1 : style_.back > 0.3f ? 4 : 3;
        for (int i = 0; i < 3; ++i) chains[i] = Chain(hung[i].name, Loose(hung[i].around, 0, reach, style_.flick), 0.5f, bones, isLong ? 0.0012f : 0.0040f);
        const auto hang = [&](Lock& lock, float angle) {
            lock.chain = chains[angle < 0 ? 0 : 2], lock.other = chains[1];
            lock.others = SmoothStep(130, 180, std::abs(angle));
            lock.swingFrom = 0.5f;
        };
        const int count = isLong ? 9 : 11;
        for (int i = 0; i < count; ++i) {
            const float share = i / (count - 1.0f) * 2 - 1;  // -1 left .. 1 right
            const float from = 84 + (1 - std::abs(share)) * 96, angle = share < 0 ? -from : from;
            const bool isUpper = i % 2;  // every other lock lies higher and is shorter
            const float ragged = (0.014f + 0.09f * SmoothStep(0.05f, 0.4f, style_.back)) * ((isUpper ? 1.0f : 0.25f) + 0.25f * Random(i * 7 + seed_));
            float low = reach + ragged * (isEven ? 0.12f : 1);
            if (Has("slant")) low += 0.024f - 0.060f * std::abs(std::cos(angle * Maths::ToRadians / 2));  // short at the nape, long beside the face
            if (Has("curls")) low += 0.5f * style_.back;
            Lock lock;
            lock.path = Loose(angle, isUpper ? 0.0060f : 0, low, style_.flick);
            lock.width = (isLong ? 0.70f : 0.68f) / count + 0.006f * Random(i * 5 + seed_);
            if (isLong && !isEven) lock.width *= isUpper ? 0.95f + 0.35f * Random(i * 11 + seed_) : 1.2f;
            lock.thick = 0.012f;
            if (Has("hime")) lock.wide = {{0, 0.25f}, {0.3f, 0.85f}, {0.96f, 0.95f}, {1, 0.75f}};
            else if (isEven) lock.wide = {{0, 0.25f}, {0.3f, 0.85f}, {0.7f, 1}, {0.88f, 0.86f}, {0.96f, 0.5f}, {1, 0}};
            else lock.wide = {{0, 0.25f}, {0.3f, 0.9f}, {0.55f, 1}, {0.75f, 0.82f}, {0.9f, 0.40f}, {1, 0}};
            hang(lock, angle);
            lock.tone = isUpper ? 1.02f : 0.98f;
            Put(lock);
        }
        if (style_.back < 0.03f) Nape();
        if (Has("curls")) Curls(reach, chains);
        else if (!isEven) Layers(isLong, hang);
    }

    // The ends of long hair are wound, and two more ringlets hang before the shoulders.
    void Curls(float reach, const SwayChain* const* chains) {
        for (const float angle : {-108.0f, -144.0f, 180.0f, 144.0f, 108.0f}) {
            const std::vector<Vector3> path = Loose(angle, -0.004f, reach + 0.02f * Random(int(angle) + seed_), 0);
            Ringlet(path, 0.48f, 0.036f, chains[angle == 180 ? 1 : angle < 0 ? 0 : 2], 0.5f);
        }
        for (const float out : {-1.0f, 1.0f}) {
            const std::vector<Vector3> path = OverShoulder(Way(out * 92, -8), 0.12f);
            Ringlet(path, 0.25f, 0.026f, Chain(out > 0 ? "CURL_R" : "CURL_L", path, 0.3f, 4, 0.0022f), 0.3f);
        }
    }

    // Shorter locks that lie on the others. Their ends turn out, and are steps in the outline.
    void Layers(bool isLong, const auto& hang) {
        const bool isWild = Has("layered");
        const std::vector<float> from = isWild ? std::vector<float>{90, 108, 128, 152} : std::vector<float>{84, 112};
        for (const float out : {-1.0f, 1.0f})
            for (int i = 0; i < int(from.size()); ++i) {
                const int salt = i * 2 + (out > 0) + seed_;
                const float angle = out * (from[i] + 5 * Random(salt));
                float low = isLong ? -0.005f - (0.070f + style_.back * 0.1f) * i : 0.055f - 0.014f * i - std::min(0.02f, style_.back);
                float flick = 0.45f + 0.2f * Random(salt);
                if (isWild) {
                    low = (isLong ? 0.010f : 0.030f) + (i % 2 ? 0.030f : 0);
                    flick = 0.9f + 0.4f * std::max(0.0f, style_.flick - 0.8f) + 0.2f * Random(i * 3 + seed_);
                }
                Lock lock;
                lock.path = Loose(angle, 0.0080f, Chin + low + 0.012f * Random(salt + 40), flick, true);
                lock.width = isWild ? 0.060f : 0.050f;
                lock.thick = 0.011f;
                lock.wide = {{0, 0.35f}, {0.25f, 0.9f}, {0.52f, 1}, {0.74f, 0.74f}, {0.9f, 0.34f}, {1, 0}};
                lock.ends = 0.5f;
                if (!isLong) hang(lock, angle);
                lock.tone = 1.02f;
                Put(lock);
            }
    }

    // A lock that stands up. behind: the direction of its inner side
    void Stray(Vector3 root, const std::vector<Vector3>& moves, float size, float width, const Curve& wide, Vector3 behind) {
        Lock lock;
        lock.path = {root - Vector3(0, 0.008f, 0)};
        for (Vector3 move : moves) lock.path.push_back(root + move * size);
        lock.width = width * size;
        lock.thick = lock.width * 0.16f;
        lock.wide = wide;
        lock.shine = 0.5f;
        lock.around = root + behind;
        lock.shape = 0.62f;
        Put(lock);
    }

    void Strays() {
        const Curve leaf{{0, 0.45f}, {0.28f, 1}, {0.55f, 0.80f}, {0.8f, 0.36f}, {1, 0}}, ear{{0, 1}, {0.45f, 0.82f}, {0.75f, 0.45f}, {1, 0}};
        for (int i = 0; i < style_.strays; ++i) {
            const float out = (i % 2 ? -1.0f : 1.0f) * flip_, size = i ? 0.62f : 1.05f;
            const std::vector<Vector3> bent{{out * 0.001f, 0.014f, 0.004f}, {out * 0.011f, 0.029f, 0.010f}, {out * 0.030f, 0.036f, 0.018f},
                                            {out * 0.056f, 0.029f, 0.024f}};
            Stray(On(out * 20, 83), bent, size, 0.028f, leaf, {0, -0.02f, -0.08f});
        }
        for (const float out : {-1.0f, 1.0f}) {
            const std::vector<Vector3> high{{out * 0.004f, 0.014f, 0}, {out * 0.011f, 0.038f, -0.002f}, {out * 0.020f, 0.064f, -0.006f}};
            const std::vector<Vector3> wide{{out * 0.003f, 0.020f, 0}, {out * 0.014f, 0.036f, 0.004f}, {out * 0.034f, 0.036f, 0.010f}};
            if (style_.tufts) Stray(On(out * 58, 50, -0.002f), high, 1, 0.070f, ear, {0, 0, -0.08f});
            if (style_.sprout) Stray(On(0, 86), wide, 1, 0.022f, leaf, {0, -0.08f, 0});
        }
    }

    void Adorn() {
        const std::string& usual = style_.ornament;
        const bool isOnTop = usual == "band" || usual == "bandana" || usual == "beret" || usual == "hat";  // a festive ornament replaces it
        const auto put = [&](const std::string& kind, const Color& color, float side) {
            hair_.solid.Append(Headwear(kind, color, side, onLocks_, shape_, Ornaments));
        };
        if (!usual.empty() && (style_.festive.empty() || !isOnTop)) put(usual, style_.ornamentColor, -flip_);
        if (style_.festive.empty()) return;
        if (style_.festive == "rose") return put("rose", style_.festiveColor, flip_);
        const float higher = PartedAt() ? 0.0065f : 0.0030f;
        hair_.solid.Append(Crown(style_.festive, style_.festiveColor, [&](Vector3 way, float lift) { return Out(way, lift + higher); }, Metal));
    }
};

// How far above the chin the fringe ends, `x` to her right, in millimetres.
float FringeEnd(const std::string& kind, float x) {
    float end = HairLine;
    for (const Strand& s : FringeOf(kind))
        for (float t = 0; t <= 1; t += 0.05f) {
            const float middle = s.from + (s.x - s.from) * std::pow(t, s.late), wide = s.width * (kind == "blunt" ? 1 : StrandWidth(0.5f + 0.5f * t));
            if (std::abs(middle - x) < 0.55f * wide) end = std::min(end, HairLine + (s.high - HairLine) * t);
        }
    return end;
}

}  // namespace

HairEdge FringeShadow(const HairStyle& style) {
    HairEdge shadow;
    const int count = int(shadow.size());
    for (int i = 0; i < count; ++i) shadow[i] = FringeEnd(style.fringe, (i - count / 2) * (style.isMirrored ? -10.0f : 10.0f)) * 0.001f - 0.012f;
    return shadow;
}

Hair MakeHair(const HairStyle& style, const FaceCut& cut, Skeleton& skeleton) { return HairMaker(style, cut, skeleton).Make(); }

}  // namespace tools::figures
