#include "tools/figures/hair/Tails.h"

namespace tools::figures {

std::vector<Vector3> TailMaker::Ties() const {
    const std::string& kind = style_.tails;
    const float high = style_.high;
    const auto both = [&](float around, float up) { return std::vector{Way(-around, up + high), Way(around, up + high)}; };
    if (kind == "twin" || kind == "drills") return both(122, 26);
    if (kind == "low-twin") return both(122, -34);
    if (kind == "braids") return both(140, -24);
    if (kind == "loops") return both(116, -14);
    if (kind == "buns") return both(112, 42);
    if (kind == "pony") return {Way(153 * flip_, 34 + high)};  // aside, so that it can be seen from the front
    if (kind == "low-pony") return {Way(140 * flip_, -34 + high)};
    if (kind == "side-pony") return {Way(102 * flip_, 12 + high)};
    if (kind == "braid") return {Way(180, -20 + high)};
    if (kind == "bun") return {Way((180 + std::min(high, 0.0f)) * flip_, 46 + high)};  // a low one lies behind an ear
    return {};
}

bool TailMaker::IsTied() const { return !Ties().empty() && style_.back < 0.035f; }

// A smooth mass around each tie, whose strands meet there. With two ties it is parted between them.
void TailMaker::Drawn() {
    const std::vector<Vector3> ties = Ties();
    for (const Vector3& tie : ties) {
        const auto isCovered = [&](Vector3 way) {
            const float from = std::atan2(std::abs(way.x), way.z) * Maths::ToDegrees, up = std::asin(std::clamp(way.y, -1.0f, 1.0f)) * Maths::ToDegrees;
            return way.z < 0.45f && up > Edge(from) - 1 && (ties.size() < 2 || way.x * tie.x > 0);
        };
        constexpr int columns = 24, rows = 10;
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
                const float lift = 0.0055f * std::sin(std::pow(t, 0.7f) * Maths::Pi) - 0.0080f * SmoothStep(0.8f, 1, t);
                const Vector3 place = way(2 + (end - 2) * t);
                Vertex vertex(Out(place, lift + (column % 2 ? 0.0010f : -0.0008f)), Bones::Atama);
                vertex.place = {column * 0.5f, AboveBand(vertex.at)};
                vertex.normal = Maths::Normalize(place + tie * (0.25f * (1 - t)));
                vertex.color = style_.color;
                vertex.color.a = 0.6f;
                rings[row].push_back(mass.Add(vertex));
            }
        }
        for (int row = 0; row < rows; ++row) mass.Bridge(rings[row], rings[row + 1], false, Strands);
        PutFacing(std::move(mass));
    }
    Nape();
}

void TailMaker::Nape() {
    const auto put = [&](std::vector<Vector3> path, float width, const Curve& wide) {
        Lock lock;
        lock.path = std::move(path);
        lock.width = width;
        lock.thick = 0.006f;
        lock.wide = wide;
        lock.ends = 0.3f;
        lock.tone = 0.97f;
        Put(lock);
    };
    for (int i = -1; i <= 1; ++i) {
        const float around = 180 + 30.0f * i, out = std::sin(around * Maths::ToRadians), aside = std::abs(float(i));
        std::vector<Vector3> path;
        Over(path, Way(around, -28), Way(around, -56), -0.006f, 0.0030f, 3);
        path.push_back({out * 0.036f, Chin + 0.004f + 0.006f * aside + 0.008f * Random(i + 9 + seed_), -0.056f + 0.010f * aside});
        put(std::move(path), 0.040f, {{0, 0.4f}, {0.45f, 1}, {0.7f, 0.7f}, {1, 0}});
    }
    for (const float side : {-1.0f, 1.0f}) {  // along the hairline, from behind the ear to the nape
        std::vector<Vector3> path;
        Over(path, Way(side * 106, -6), Way(side * 146, -52), -0.002f, 0.0010f, 4);
        path.push_back({side * 0.016f, Chin + 0.014f, -0.060f});
        put(std::move(path), 0.034f, {{0, 0.3f}, {0.35f, 1}, {0.55f, 0.9f}, {0.8f, 0.35f}, {1, 0}});
    }
}

// The direction in which a tail leaves the head. Ponytails fall over one shoulder, where they can be seen from the front.
static Vector3 Away(Vector3 tie, const HairStyle& style) {
    return Maths::Normalize(Vector3(tie.x * (style.tails.ends_with("pony") ? 2.6f : 1), 0, tie.z));
}

// How far waves bend a tail aside, `fallen` metres below its tie. They are long, and wider toward the tip.
float TailMaker::Waved(float fallen) const { return style_.wave * 0.020f * std::sin(fallen * 27) * SmoothStep(0, 0.20f, fallen); }

// The path of a tail, which arches out of its tie, falls, and turns out at its end. rise: how far it stands off the head.
std::vector<Vector3> TailMaker::Falling(Vector3 tie, float length, float rise) const {
    const Vector3 root = Out(tie, 0.002f), side = Away(tie, style_);
    const float arch = (0.026f + 0.009f * style_.tailWidth) * rise, high = arch * (0.6f + 0.7f * SmoothStep(0.3f, 0.85f, tie.y));
    std::vector<Vector3> path{root - tie * 0.010f};
    for (const float angle : {0.3f, 0.9f, 1.6f, 2.4f}) path.push_back(root + side * (arch * (1 - std::cos(angle))) + Vector3(0, high * std::sin(angle), 0));
    const int steps = 4 + int(length * 28);
    for (int i = 1; i <= steps; ++i) {
        const float t = float(i) / steps;
        const float out = arch * 2 + length * (0.11f * std::sin(t * 4.4f) * rise + 0.20f * t * t * t) + Waved(length * t);
        path.push_back(root + side * out - Vector3(0, length * t * (1 - 0.06f * t * t), 0));
    }
    return path;
}

std::vector<Vector3> TailMaker::OverShoulder(Vector3 tie, float length) const {
    const float out = tie.x < 0 ? -1.0f : 1.0f;
    const Vector3 root = Out(tie, 0.002f);
    std::vector<Vector3> path{root - tie * 0.010f, root + Vector3(out * 0.014f, -0.008f, 0.006f)};
    path.insert(path.end(), {{out * 0.094f, Chin - 0.030f, 0.008f}, {out * 0.091f, Chin - 0.085f, 0.056f}});
    const int steps = 3 + int(length * 28);
    for (int i = 1; i <= steps; ++i) {
        const float t = float(i) / steps;
        path.push_back({out * (0.091f - 0.012f * t + 0.020f * t * t * t + Waved(length * t)), Chin - 0.085f - length * t, 0.080f + 0.025f * std::sqrt(t)});
    }
    return path;
}

// One mass of wide locks around a middle, which part toward their tips, and slim ones that leave it earlier.
void TailMaker::Tail(const std::string& name, Vector3 tie) {
    const float length = style_.tailLength, radius = 0.024f * style_.tailWidth;
    const std::vector<Vector3> path = IsLow() ? OverShoulder(tie, length) : Falling(tie, length, tie.y > 0 ? 1.0f : 0.45f);
    const Vector3 side = Away(tie, style_), across = Maths::Normalize(Maths::Cross(side, {0, 1, 0}));
    const float hangs = IsLow() ? 0.13f : 0.17f;  // the share of the path at which it begins to swing
    const SwayChain* chain = Chain(name, path, hangs, length > 0.3f ? 5 : length > 0.2f ? 4 : 3, 0.0011f, 0.018f + 0.006f * style_.tailWidth);
    static const Curve high{{0, 0.30f}, {0.08f, 0.42f}, {0.34f, 1}, {0.6f, 0.86f}, {0.82f, 0.46f}, {1, 0.2f}};
    static const Curve low{{0, 0.50f}, {LowTied, 0.30f}, {0.45f, 1}, {0.65f, 0.90f}, {0.84f, 0.50f}, {1, 0.2f}};
    const Curve& mass = IsLow() ? low : high;
    const Path along(path);
    // end: the share of the path at which it ends; out: how far its tip leaves the mass.
    const auto put = [&](float angle, float end, float out, float width, const Curve& wide) {
        Lock lock;
        for (int k = 0; k <= 14; ++k) {
            const float t = k / 14.0f, turned = angle + 1.3f * t * (tie.x < 0 ? -1 : 1);  // they wind around the middle a little
            const Vector3 way = across * std::cos(turned) + side * std::sin(turned);
            lock.axis.push_back(along(t * end));
            lock.path.push_back(lock.axis.back() + way * (radius * mass(t) + out * t * t * t));
        }
        lock.width = width * radius;
        lock.thick = 0.010f * style_.tailWidth;
        lock.bend = 0.3f / radius;
        lock.wide = wide;
        lock.chain = chain;
        lock.swingFrom = hangs / end;
        lock.shine = (IsLow() ? 0.36f : 0.27f) / end;
        lock.line = 0.6f;
        lock.tone = 1 + 0.02f * Random(int(angle * 10) + seed_);
        Put(lock);
    };
    static const Curve broad{{0, 0.32f}, {0.08f, 0.44f}, {0.34f, 1}, {0.6f, 0.88f}, {0.8f, 0.55f}, {1, 0}};
    static const Curve late{{0, 0.50f}, {LowTied, 0.30f}, {0.45f, 1}, {0.65f, 0.90f}, {0.84f, 0.55f}, {1, 0}};
    static const Curve slim{{0, 0.3f}, {0.5f, 0.9f}, {0.7f, 1}, {0.88f, 0.5f}, {1, 0}};
    constexpr int count = 5;
    for (int i = 0; i < count; ++i)
        put(2 * Maths::Pi * i / count + 0.4f, 0.90f + 0.10f * Random(i * 5 + seed_), 0.012f + 0.012f * Random(i * 3 + seed_), 2.1f, IsLow() ? late : broad);
    put(1.1f, 0.80f, 0.035f, 0.9f, slim);
    put(-0.6f, 0.70f, 0.030f, 0.8f, slim);
    Lock tied;
    tied.chain = chain, tied.swingFrom = hangs;
    Tie(tie, path, Swing(tied, LowTied));
}

// A bow, or a ring around the beginning of a tail.
void TailMaker::Tie(Vector3 tie, const std::vector<Vector3>& path, const Weights& swings) {
    if (style_.ribbon.a > 0 && IsLow()) {  // a small bow lies on the tail, beside the neck
        const Vector3 way = Maths::Normalize(Vector3(tie.x * 0.8f, 0.15f, 1));
        const Vector3 at = Path(path)(LowTied) + way * (0.010f + 0.012f * style_.tailWidth);
        hair_.solid.Append(Bow({at, way, {tie.x * 0.3f, 1, 0}, swings}, style_.ribbon, 0.040f, Ornaments, 1.3f));
        return;
    }
    if (style_.ribbon.a > 0) {
        // A bow at the side of the head faces forward, one at the back faces backward.
        const Vector3 way = Maths::Normalize(std::abs(tie.x) > 0.3f ? Vector3(tie.x * 0.75f, 0.35f, 0.75f) : Vector3(0, 0.3f, -1));
        hair_.solid.Append(Bow({Out(tie, 0.012f) + way * 0.034f, way, {0, 1, 0}, Bones::Atama}, style_.ribbon, 0.058f, Ornaments));
        return;
    }
    const Vector3 at = (path[1] + path[2]) / 2, way = Maths::Normalize((path[2] - path[1]) * 100), side = Maths::Normalize(Maths::Cross(way, {0, 0.2f, 1}));
    std::vector<Vector3> ring;
    for (int i = 0; i <= 10; ++i) ring.push_back(at + Maths::AngleAxis(i * 36.0f, way) * side * (0.0125f + 0.0075f * style_.tailWidth));
    hair_.solid.Append(Cord(ring, 0.0048f, Bones::Atama, style_.ornamentColor, Ornaments, 12, 5));
}

// The paths of plaits, which hang over a shoulder to the front, or freely if they are tied high.
std::vector<Vector3> TailMaker::PlaitedFrom(Vector3 tie) const {
    const float length = style_.tailLength, out = tie.x < 0 ? -1.0f : 1.0f;
    if (style_.tails == "loops") {  // back to the tie
        const Vector3 root = Out(tie, 0.004f);
        const float low = Chin + 0.045f - length;
        return {root, {out * 0.100f, low + 0.035f, -0.052f}, {out * 0.101f, low, -0.020f}, {out * 0.103f, low + 0.035f, 0.012f},
                {out * 0.100f, root.y + 0.004f, 0.004f}, root + Vector3(0, 0.006f, 0.006f)};
    }
    if (style_.tails == "braid") {  // from the neck
        const float end = Chin - 0.10f - length * 0.45f;
        return {Out(tie, 0.002f), {flip_ * 0.052f, Chin - 0.028f, -0.058f}, {flip_ * 0.092f, Chin - 0.050f, -0.004f},
                {flip_ * 0.087f, Chin - 0.105f, 0.060f}, {flip_ * 0.080f, end, 0.084f}};
    }
    if (tie.y > 0) return Falling(tie, length);
    const Vector3 root = Out(tie, style_.back > 0.1f ? -0.022f : 0.003f);  // long loose hair lies over the root
    const float end = Chin - 0.10f - length * 0.6f;
    return {root, root + Vector3(out * 0.020f, -0.035f, 0.018f), {out * 0.088f, Chin - 0.055f, 0.020f}, {out * 0.086f, Chin - 0.11f, 0.062f},
            {out * 0.080f, end, 0.082f}};
}

// Plaited hair; without a name it doesn't swing. From both sides, locks pass to the middle in turn.
void TailMaker::Braid(const std::string& name, const std::vector<Vector3>& path, float fat) {
    constexpr float swingFrom = 0.38f;  // the part that lies over the shoulder doesn't swing
    const SwayChain* chain = name.empty() ? nullptr : Chain(name, path, swingFrom, 4, 0.0022f);
    const Path along(path);
    const Vector3 middle = (path.front() + path.back()) / 2;
    const Vector3 front = Maths::Normalize(Vector3(middle.x, 0, middle.z - SkullMiddle.z + (std::abs(path.front().x) < 0.01f ? 0 : 0.02f)) * 10);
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
    constexpr float tied = 0.86f;
    const int count = int(std::lround(along.Length() * tied / (0.0195f * fat)));
    const float step = tied / count;
    for (int i = 0; i < count; ++i) {
        const float t = i * step, size = fat * (1 - 0.35f * t) * 0.0165f, side = i % 2 ? size : -size;
        const float from = t - 0.5f * step, to = t + 1.7f * step;
        put({at(from, side * 0.3f), at(t + 0.2f * step, side * 0.72f), at(t + 0.9f * step, side * 0.55f), at(to, side * -0.25f)}, from, to, size * 1.35f,
            size * 0.72f, {{0, 0.5f}, {0.4f, 1}, {0.7f, 0.85f}, {1, 0.25f}}, 0.45f);
    }
    for (const float side : {-1.0f, 0.0f, 1.0f})  // what is left below the tie
        put({at(tied, 0), at(tied + 0.06f, side * 0.007f * fat), at(1 - 0.03f * std::abs(side), side * 0.011f * fat)}, tied, 1, 0.016f * fat, 0.006f * fat,
            {{0, 0.4f}, {0.45f, 1}, {1, 0}}, -1);
    const int bone = chain ? chain->bones[chain->bones.size() - 2] : int(Bones::Atama);
    hair_.solid.Append(Ball(along(tied), Vector3(0.0105f, 0.0065f, 0.0105f) * fat, bone, TieColor(), Ornaments, 8));
}

// A ball of hair, wound around its middle.
void TailMaker::Bun(Vector3 tie, float size) {
    const Vector3 at = Out(tie, size * 0.55f), side = Maths::Normalize(Maths::Cross({0, 1, 0}, tie)), up = Maths::Cross(tie, side);
    constexpr int columns = 18, rows = 7, strands = 6;
    Solid ball;
    std::vector<int> last;
    for (int row = 0; row <= rows; ++row) {
        std::vector<int> next;
        const float t = float(row) / rows, from = (6 + 134 * t) * Maths::ToRadians;  // from its outer end
        for (int column = 0; column <= columns; ++column) {
            const float turn = float(column) / columns, angle = 2 * Maths::Pi * (turn + 0.30f * t * flip_);
            const Vector3 way = (side * std::cos(angle) + up * std::sin(angle)) * std::sin(from) + tie * (std::cos(from) * (0.90f + 0.10f * std::sin(from)));
            Vertex vertex(at + way * (size * (column % 3 ? 1.03f : 0.97f)), Bones::Atama);
            vertex.place = {turn * strands, (way.y - 0.78f) * 5 + 0.4f * t};
            vertex.normal = way;
            vertex.color = style_.color;
            vertex.color.a = 0.8f;
            next.push_back(ball.Add(vertex));
        }
        if (row) ball.Bridge(last, next, false, Strands);
        last = next;
    }
    PutFacing(std::move(ball));
    if (style_.ribbon.a <= 0) return;
    const Vector3 below = Out(tie, 0.004f) - up * (size * 0.95f) + tie * (size * 0.3f);
    hair_.solid.Append(Bow({below, Maths::Normalize(tie - up * 0.4f), up, Bones::Atama}, style_.ribbon, size * 0.95f, Ornaments, 0.8f));
}

void TailMaker::Ringlet(const std::vector<Vector3>& path, float from, float radius, const SwayChain* chain, float swingFrom) {
    const Path along(path);
    Lock lock;
    lock.chain = chain, lock.swingFrom = swingFrom;
    const int turns = std::max(2, int(std::lround(along.Length() * (1 - from) / (1.5f * radius)))), columns = radius > 0.037f ? 11 : 8;
    const Vector3 middle = along(0.5f), side = Maths::Normalize(Vector3(middle.x, 0, middle.z - SkullMiddle.z)), across{side.z, 0, -side.x};
    static const Curve mass{{0, 0.1f}, {0.08f, 0.6f}, {0.28f, 1}, {0.65f, 0.84f}, {1, 0.05f}};
    constexpr struct {
        float place, wide, up, above;
    } rows[] = {{0, 0.66f, 0.5f, 1.4f}, {0.40f, 1, 0.1f, 0}, {0.88f, 0.92f, -0.7f, -1.9f}};  // of each turn, which lies a little over the next
    Solid coil;
    std::vector<int> last;
    for (int row = 0; row <= (turns + 1) * 3; ++row) {
        const auto& [place, wide, up, above] = rows[row % 3];
        std::vector<int> next;
        for (int column = 0; column <= columns; ++column) {
            const int whole = column / columns;  // the last column lies exactly on the next turn's first one
            const float turn = float(column % columns) / columns, angle = 2 * Maths::Pi * turn * flip_;
            const float t = std::clamp((row / 3 + whole - 1 + place + turn) / turns, 0.0f, 1.0f);
            const Vector3 out = side * std::cos(angle) + across * std::sin(angle);
            Vertex vertex(along(from + (1 - from) * t) + out * (radius * mass(t) * wide), Swing(lock, from + (1 - from) * t));
            vertex.place = {0.2f + 0.6f * (turn + whole), above};  // strands have dark edges near 0 and 1
            vertex.normal = Maths::Normalize(out + Vector3(0, up, 0));
            vertex.color = Maths::Lerp(style_.color, style_.tip, SmoothStep(0.1f, 1, t));
            vertex.color.a = 0.8f * SmoothStep(0.08f, 0.2f, t);
            next.push_back(coil.Add(vertex));
        }
        if (row) coil.Bridge(last, next, false, Strands);
        last = next;
    }
    PutFacing(std::move(coil));
}

void TailMaker::SideBraid() {
    const float out = flip_;
    const Vector3 root = On(out * 92, -20, 0.008f);
    Braid("TAIL", {root, {out * 0.088f, Chin - 0.03f, 0.018f}, {out * 0.082f, Chin - 0.09f, 0.052f}, {out * 0.076f, Chin - 0.19f, 0.082f}}, 0.85f);
    hair_.solid.Append(Bow({On(out * 96, 6, 0.026f), Way(out * 96, 6), {0, 1, 0}, Bones::Atama}, TieColor(), 0.026f, Ornaments, OnHair(onLocks_, 1)));
}

// Two locks lead from the temples to a bow behind.
void TailMaker::HalfUp() {
    const Vector3 tie = Way(180, 22 + style_.high);
    hair_.solid.Append(Bow({Out(tie, 0.024f), tie, {0, 1, 0}, Bones::Atama}, TieColor(), 0.070f, Ornaments, OnHair(onLocks_, 1.3f)));
    for (const float out : {-1.0f, 1.0f}) {
        Lock lock;
        Over(lock.path, Way(out * 78, 22 + style_.high * 0.4f), tie, 0.011f, 0.016f, 5);
        lock.width = 0.026f;
        lock.thick = 0.008f;
        lock.wide = {{0, 0.3f}, {0.2f, 1}, {0.9f, 0.8f}, {1, 0.5f}};
        Put(lock);
    }
}

void TailMaker::Tails() {
    const std::string& kind = style_.tails;
    const std::vector<Vector3> ties = Ties();
    for (const Vector3& tie : ties) {
        const std::string name = ties.size() == 1 ? "TAIL" : tie.x > 0 ? "TAIL_R" : "TAIL_L";
        if (kind == "buns" || kind == "bun") Bun(tie, (kind == "bun" ? 0.046f : 0.042f) * style_.tailWidth);
        else if (kind == "loops") Braid({}, PlaitedFrom(tie), 1.05f * style_.tailWidth);
        else if (kind.starts_with("braid")) Braid(name, PlaitedFrom(tie), (kind == "braid" ? 1.2f : 1.1f) * style_.tailWidth);
        else if (kind == "drills") {
            const std::vector<Vector3> path = Falling(tie, style_.tailLength);
            Ringlet(path, 0.05f, 0.038f * style_.tailWidth, Chain(name, path, 0.2f, 3, 0.0022f), 0.2f);
            Tie(tie, path, Bones::Atama);
        } else Tail(name, tie);
    }
    if (kind == "side-braid") SideBraid();
    if (kind == "half-up") HalfUp();
}

}  // namespace tools::figures
