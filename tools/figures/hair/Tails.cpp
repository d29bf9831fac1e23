// Makes tails, braids, buns and ringlets. HairParts.h declares these functions.
#include "tools/figures/hair/HairParts.h"

namespace tools::figures {

// How far waves bend a tail aside, `fallen` metres below its tie. They are long, and wider toward the tip.
static float Waved(const HairStyle& style, float fallen) {
    return (0.6f + style.wave) * 0.018f * std::sin(fallen * 25) * SmoothStep(0, 0.20f, fallen);
}

std::vector<Vector3> OverShoulder(const HairShape& shape, Vector3 tie, float length) {
    const float sign = tie.x < 0 ? -1.0f : 1.0f;
    const Vector3 root = shape.Out(tie, 0.002f);
    std::vector<Vector3> path{root - tie * 0.010f, root + Vector3(sign * 0.014f, -0.008f, 0.006f)};
    path.insert(path.end(), {{sign * 0.094f, Chin - 0.030f, 0.008f}, {sign * 0.091f, Chin - 0.085f, 0.056f}});
    const int steps = 3 + int(length * 28);
    for (int i = 1; i <= steps; ++i) {
        const float t = float(i) / steps, offset = 0.091f - 0.012f * t + 0.020f * t * t * t + Waved(shape.style, length * t);
        path.push_back({sign * offset, Chin - 0.085f - length * t, 0.080f + 0.025f * std::sqrt(t)});
    }
    return path;
}

namespace {

// The direction in which a tail leaves the head. Single tails fall over one shoulder, where they can be seen from the front.
Vector3 Away(const HairStyle& style, Vector3 tie) { return Maths::Normalize(Vector3(tie.x * (style.tails->ties == 1 ? 2.6f : 1), 0, tie.z)); }

// The path of a tail, which arches out of its tie, falls, and turns out at its end. rise: how far it stands off the head.
std::vector<Vector3> Falling(const HairShape& shape, Vector3 tie, float length, float rise = 1) {
    const HairStyle& style = shape.style;
    const Vector3 root = shape.Out(tie, 0.002f), side = Away(style, tie);
    const float arch = (0.026f + 0.009f * style.tailWidth) * rise, height = arch * (0.6f + 0.7f * SmoothStep(0.3f, 0.85f, tie.y));
    std::vector<Vector3> path{root - tie * 0.010f};
    for (const float angle : {0.3f, 0.9f, 1.6f, 2.4f})
        path.push_back(root + side * (arch * (1 - std::cos(angle))) + Vector3(0, height * std::sin(angle), 0));
    const int steps = 4 + int(length * 28);
    for (int i = 1; i <= steps; ++i) {
        const float t = float(i) / steps;
        const float offset = arch * 2 + length * (0.11f * std::sin(t * 4.4f) * rise + 0.20f * t * t * t) + Waved(style, length * t);
        path.push_back(root + side * offset - Vector3(0, length * t * (1 - 0.06f * t * t), 0));
    }
    return path;
}

// A bow behind the beginning of a tail, or else a ring around it. t: where the ring is, as a share of the path
void TieTail(HairMaker& hair, Vector3 tie, const Path& path, float t, float radius) {
    const HairStyle& style = hair.style;
    if (style.ribbon.a > 0) {
        // A bow at the side of the head faces forward, one at the back faces backward.
        const Vector3 direction = Maths::Normalize(std::abs(tie.x) > 0.3f ? Vector3(tie.x * 0.75f, 0.35f, 0.75f) : Vector3(0, 0.3f, -1));
        const float ahead = 0.034f * std::max(1.0f, 0.8f * style.tailWidth);  // before thick tails, too
        hair.solid.Append(Bow({hair.shape.Out(tie, 0.012f) + direction * ahead, direction, {0, 1, 0}, Bones::Head}, style.ribbon, 0.058f, Ornaments));
        return;
    }
    const Vector3 direction = UnitVector(path(t + 0.02f) - path(t - 0.02f)), side = Maths::Normalize(Maths::Cross(direction, {0, 0.2f, 1}));
    std::vector<Vector3> ring;
    for (int i = 0; i <= 10; ++i) ring.push_back(path(t) + Maths::AngleAxis(i * 36.0f, direction) * side * radius);
    const bool isReplaced = style.hasRose && style.ornament->isOnTop;  // the ring has the colour of what she wears
    hair.solid.Append(Cord(ring, 0.0048f, Bones::Head, isReplaced ? style.own : style.ornamentColor, Ornaments, 12, 5));
}

struct TailForm {
    float swingFrom, shine;  // the shares of its path at which it begins to sway, and at which a band of light lies on it
    Curve widths;            // along its path; 1 is the radius that HairStyle::tailWidth asks for
    float stiff = 0.0011f;
};

// A tail: a round mass that ends in a point, and locks that lie on it and leave it toward their tips. In all functions, t is a share of its course.
class Tail {
public:
    const Path course;

    // bones: the name of its chain
    Tail(HairMaker& hair, Vector3 tie, const std::string& bones, const std::vector<Vector3>& path, const TailForm& form)
        : course(path), hair_(hair), form_(form), radius_(0.029f * hair.style.tailWidth), winding_(tie.x < 0 ? -1.9f : 1.9f) {
        const float length = hair.style.tailLength;
        const int count = length > 0.3f ? 5 : length > 0.2f ? 4 : 3;
        chain_ = hair.Chain(bones, path, form.swingFrom, count, form.stiff, std::min(0.75f * radius_, 0.034f));  // its surface may sink in a little
        Vector3 across = Maths::Cross(Away(hair.style, tie), {0, 1, 0});
        for (int i = 0; i <= Steps; ++i) {
            const Vector3 along = Direction(i / float(Steps));
            across_[i] = across = Maths::Normalize(across - along * Maths::Dot(across, along));
        }
    }

    float RadiusAt(float t) const { return radius_ * form_.widths(t); }
    Weights SwingingAt(float t) const { return Swinging(chain_, (t - form_.swingFrom) / (1 - form_.swingFrom)); }

    void Put() const {
        PutMass();
        constexpr LockOnIt locks[] = {{0.10f, 0.99f, 1.10f, 0.1f}, {0.16f, 0.80f, 0.90f, 1.1f}, {0.10f, 0.93f, 1.10f, 2.1f},
                                      {0.18f, 0.74f, 0.80f, 3.2f}, {0.12f, 0.97f, 1.05f, 4.2f}, {0.14f, 0.86f, 0.95f, 5.3f}};
        for (int i = 0; i < int(std::size(locks)); ++i) PutLock(locks[i], 0.02f * Random(i * 5 + hair_.style.seed), i % 2 ? 0.97f : 1.02f);
    }

private:
    static constexpr int Steps = 96;
    struct LockOnIt {
        float from, to;       // t of its root and of its tip
        float width, around;  // width: relative to the tail's radius; around: see Outward()
    };

    Vector3 Direction(float t) const { return UnitVector(course(std::min(t + 0.02f, 1.0f)) - course(std::max(t - 0.02f, 0.0f))); }
    // A direction away from the course. It turns on the way down, so that all hair winds around the course. around: at t = 0, in radians
    Vector3 Outward(float t, float around) const {
        const Vector3 across = across_[std::lround(t * Steps)];
        const float turned = around + winding_ * t;
        return across * std::cos(turned) + Maths::Cross(across, Direction(t)) * std::sin(turned);
    }

    void PutMass() const {
        Lock mass{.width = 2 * radius_,
                  .widths = form_.widths,
                  .isRound = true,
                  .strands = 8,
                  .line = 0.4f,
                  .tone = 0.97f,
                  .shine = form_.shine,
                  .chain = chain_,
                  .swingFrom = form_.swingFrom};
        for (float t = 0; t <= 1; t += 1 / 16.0f) {
            mass.path.push_back(course(t));
            mass.axis.push_back(course(t) - Outward(t, 0) * 0.05f);  // its outer side faces away from there: so its strands wind, too
        }
        hair_.Put(mass);
    }

    void PutLock(const LockOnIt& form, float longer, float tone) const {
        const float share = std::min(form.to + longer, 1.0f) - form.from;
        const float apart = 0.006f + 0.03f * (1 - form.to);  // from the mass to the lock's tip: a little, else the lock would hang by itself
        const auto within = [&](float t) { return (t - form.from) / share; };
        Lock lock{.width = form.width * radius_,
                  .thickness = 0.25f * radius_,
                  .widths = {{0, 0}, {0.2f, 0.6f}, {0.45f, 1}, {0.65f, 0.88f}, {0.84f, 0.45f}, {1, 0}},
                  .bend = 0.5f / radius_,
                  .line = 0.4f,
                  .tone = tone,
                  .shape = 0.2f,
                  .shine = within(form_.shine),
                  .chain = chain_,
                  .swingFrom = within(form_.swingFrom),
                  .swingTo = within(1)};
        for (float u = 0; u <= 1; u += 1 / 16.0f) {
            const float t = form.from + share * u;
            lock.axis.push_back(course(t));
            const float out = 0.86f + 0.14f * SmoothStep(0, 0.35f, u);  // its root is in the mass; below, the mass would cut off its edges
            lock.path.push_back(course(t) + Outward(t, form.around) * (out * RadiusAt(t) + apart * u * u * u));
        }
        hair_.Put(lock);
    }

    HairMaker& hair_;
    const TailForm& form_;
    const float radius_;   // where TailForm::widths is 1
    const float winding_;  // how far all hair turns around the course, in radians
    std::vector<int> chain_;
    std::array<Vector3, Steps + 1> across_;  // perpendicular to the course, at even distances along it
};

void AddTail(HairMaker& hair, Vector3 tie, const std::string& bones) {
    static const TailForm form{0.17f, 0.27f, {{0, 0.30f}, {0.08f, 0.42f}, {0.30f, 1}, {0.45f, 1}, {0.62f, 0.80f}, {0.80f, 0.42f}, {1, 0}}};
    const Tail tail(hair, tie, bones, Falling(hair.shape, tie, hair.style.tailLength, tie.y > 0 ? 1.0f : 0.45f), form);
    tail.Put();
    const float tied = 0.026f / tail.course.Length();
    TieTail(hair, tie, tail.course, tied, tail.RadiusAt(tied));
}

// A tail that lies on her shoulder and is tied there.
void AddLowTail(HairMaker& hair, Vector3 tie, const std::string& bones) {
    constexpr float tied = 0.24f;
    static const TailForm form{0.13f,
                               0.36f,
                               {{0, 0.46f}, {tied, 0.30f}, {0.36f, 0.52f}, {0.54f, 0.84f}, {0.64f, 0.84f}, {0.76f, 0.66f}, {0.87f, 0.38f}, {1, 0}},
                               0.0030f};  // it would bend sharply below the chest
    const Tail tail(hair, tie, bones, OverShoulder(hair.shape, tie, hair.style.tailLength), form);
    tail.Put();
    if (hair.style.ribbon.a <= 0) return TieTail(hair, tie, tail.course, form.swingFrom, tail.RadiusAt(form.swingFrom));
    const Vector3 direction = Maths::Normalize(Vector3(tie.x * 0.8f, 0.15f, 1));
    const Vector3 at = tail.course(tied) + direction * (0.010f + 0.012f * hair.style.tailWidth);
    hair.solid.Append(Bow({at, direction, {tie.x * 0.3f, 1, 0}, tail.SwingingAt(tied)}, hair.style.ribbon, 0.040f, Ornaments, 1.3f));
}

void AddDrill(HairMaker& hair, Vector3 tie, const std::string& bones) {
    const std::vector<Vector3> path = Falling(hair.shape, tie, hair.style.tailLength);
    AddRinglet(hair, path, 0.05f, 0.038f * hair.style.tailWidth, hair.Chain(bones, path, 0.2f, 3, 0.0022f), 0.2f);
    TieTail(hair, tie, Path(path), 0.05f, 0.0125f + 0.0075f * hair.style.tailWidth);
}

// A braid: locks that pass to its middle from both sides in turn. In all functions, t is a share of its path.
class Braid {
public:
    // bones: the name of its chain; if it is empty, the braid doesn't sway. fat: how thick it is; 1 is usual
    Braid(HairMaker& hair, const std::string& bones, const std::vector<Vector3>& path, float fat)
        : hair_(hair), curve_(path), fat_(fat), chain_(bones.empty() ? std::vector<int>() : hair.Chain(bones, path, SwingFrom, 6, 0.0019f)) {
        const Vector3 middle = (path.front() + path.back()) / 2;
        const bool isAtNape = std::abs(path.front().x) < 0.01f;
        front_ = Maths::Normalize(Vector3(middle.x, 0, middle.z - SkullMiddle.z + (isAtNape ? 0 : 0.02f)) * 10);
    }

    void Put() const {
        const int count = int(std::lround(curve_.Length() * Tied / (0.0195f * fat_)));
        const float step = Tied / count;
        for (int i = 0; i < count; ++i) PutCrossing(i * step, step, i % 2 ? 1.0f : -1.0f);
        for (const float side : {-1.0f, 0.0f, 1.0f}) PutEnd(side);
        const int bone = chain_.empty() ? int(Bones::Head) : chain_[chain_.size() - 2];
        hair_.solid.Append(Ball(curve_(Tied), Vector3(0.0105f, 0.0065f, 0.0105f) * fat_, bone, hair_.style.TieColor(), Ornaments, 8));
    }

private:
    static constexpr float SwingFrom = 0.38f;  // the part that lies over the shoulder doesn't swing
    static constexpr float Tied = 0.86f;       // where its tie is

    // A point beside its middle line.
    Vector3 At(float t, float aside) const {
        const Vector3 direction = UnitVector(curve_(t + 0.03f) - curve_(t - 0.03f));
        return curve_(t) + Maths::Normalize(Maths::Cross(front_, direction)) * aside;
    }

    // A lock that comes from one side at t and goes to the middle.
    void PutCrossing(float t, float step, float sign) const {
        const float size = fat_ * (1 - 0.35f * t) * 0.0165f, side = sign * size, from = t - 0.5f * step, to = t + 1.7f * step;
        PutLock({At(from, side * 0.3f), At(t + 0.2f * step, side * 0.72f), At(t + 0.9f * step, side * 0.55f), At(to, side * -0.25f)}, from, to,
                size * 1.35f, size * 0.72f, {{0, 0.5f}, {0.4f, 1}, {0.7f, 0.85f}, {1, 0.25f}}, 0.45f);
    }
    // One of the locks below the tie.
    void PutEnd(float side) const {
        PutLock({At(Tied, 0), At(Tied + 0.06f, side * 0.007f * fat_), At(1 - 0.03f * std::abs(side), side * 0.011f * fat_)}, Tied, 1, 0.016f * fat_,
                0.006f * fat_, {{0, 0.4f}, {0.45f, 1}, {1, 0}}, -1);
    }
    void PutLock(const std::vector<Vector3>& path, float from, float to, float width, float thickness, const Curve& widths, float shine) const {
        hair_.Put({.path = path,
                   .width = width,
                   .thickness = thickness,
                   .widths = widths,
                   .isRound = true,
                   .bend = 0,
                   .around = curve_((from + to) / 2) - front_ * 0.3f,
                   .shine = shine,
                   .chain = chain_,
                   .swingFrom = (SwingFrom - from) / (to - from),
                   .swingTo = (1 - from) / (to - from)});
    }

    HairMaker& hair_;
    const Path curve_;
    const float fat_;
    const std::vector<int> chain_;
    Vector3 front_;  // where it faces
};

// A braid that leads back to its tie.
void AddLoop(HairMaker& hair, Vector3 tie, const std::string&) {
    const Vector3 root = hair.shape.Out(tie, 0.004f);
    const float low = Chin + 0.045f - hair.style.tailLength, sign = tie.x < 0 ? -1.0f : 1.0f;
    const std::vector<Vector3> path{root,
                                    {sign * 0.100f, low + 0.035f, -0.052f},
                                    {sign * 0.101f, low, -0.020f},
                                    {sign * 0.103f, low + 0.035f, 0.012f},
                                    {sign * 0.100f, root.y + 0.004f, 0.004f},
                                    root + Vector3(0, 0.006f, 0.006f)};
    Braid(hair, {}, path, 1.05f * hair.style.tailWidth).Put();
}

// A braid from the neck over a shoulder to the front.
void AddBraid(HairMaker& hair, Vector3 tie, const std::string& bones) {
    const float end = Chin - 0.10f - hair.style.tailLength * 0.45f, sign = hair.shape.flip;
    const std::vector<Vector3> path{hair.shape.Out(tie, 0.002f),
                                    {sign * 0.052f, Chin - 0.028f, -0.058f},
                                    {sign * 0.092f, Chin - 0.050f, -0.004f},
                                    {sign * 0.087f, Chin - 0.105f, 0.060f},
                                    {sign * 0.080f, end, 0.084f}};
    Braid(hair, bones, path, 1.2f * hair.style.tailWidth).Put();
}

// A braid on each side. It hangs over the shoulder to the front, or freely if it is tied high.
void AddBraids(HairMaker& hair, Vector3 tie, const std::string& bones) {
    const HairStyle& style = hair.style;
    if (tie.y > 0) return Braid(hair, bones, Falling(hair.shape, tie, style.tailLength), 1.1f * style.tailWidth).Put();
    const Vector3 root = hair.shape.Out(tie, style.back > 0.1f ? -0.022f : 0.003f);  // long loose hair lies over the root
    const float end = Chin - 0.10f - style.tailLength * 0.6f, sign = tie.x < 0 ? -1.0f : 1.0f;
    const std::vector<Vector3> path{root,
                                    root + Vector3(sign * 0.020f, -0.035f, 0.018f),
                                    {sign * 0.088f, Chin - 0.055f, 0.020f},
                                    {sign * 0.086f, Chin - 0.11f, 0.062f},
                                    {sign * 0.080f, end, 0.082f}};
    Braid(hair, bones, path, 1.1f * style.tailWidth).Put();
}

void AddSideBraid(HairMaker& hair, Vector3, const std::string& bones) {
    const HairShape& shape = hair.shape;
    const float sign = shape.flip;
    const Vector3 root = shape.On(sign * 92, -20, 0.008f);
    Braid(hair, bones, {root, {sign * 0.088f, Chin - 0.03f, 0.018f}, {sign * 0.082f, Chin - 0.09f, 0.052f}, {sign * 0.076f, Chin - 0.19f, 0.082f}},
          0.85f)
        .Put();
    const Spot tie{shape.On(sign * 96, 6, 0.026f), DirectionAt(sign * 96, 6), {0, 1, 0}, Bones::Head};
    hair.solid.Append(Bow(tie, hair.style.TieColor(), 0.026f, Ornaments, OnHair(shape, 1)));
}

// A ball of hair, wound around its middle.
void AddBun(HairMaker& hair, Vector3 tie, const std::string&) {
    const HairShape& shape = hair.shape;
    const HairStyle& style = hair.style;
    const float size = (style.tails->ties == 1 ? 0.046f : 0.042f) * style.tailWidth;
    const Vector3 at = shape.Out(tie, size * 0.55f), side = Maths::Normalize(Maths::Cross({0, 1, 0}, tie)), up = Maths::Cross(tie, side);
    constexpr int columns = 18, rows = 7, strands = 6;
    Solid ball;
    ball.AddRows(rows + 1, columns + 1, Solid::Open, Strands, [&](int row, int column) {
        const float t = float(row) / rows, from = (1 + 139 * t) * Maths::ToRadians;  // from its outer end
        const float turn = float(column) / columns, angle = 2 * Maths::Pi * (turn + 0.30f * t * shape.flip);
        const Vector3 direction =
            (side * std::cos(angle) + up * std::sin(angle)) * std::sin(from) + tie * (std::cos(from) * (0.90f + 0.10f * std::sin(from)));
        Vertex vertex(at + direction * (size * (column % 3 ? 1.03f : 0.97f)), Bones::Head);
        vertex.uv = {shape.StrandU(turn * strands), (direction.y - 0.78f) * 5 + 0.4f * t};
        vertex.normal = direction;
        vertex.Paint(style.color, 0.8f);
        return vertex;
    });
    hair.PutFacing(std::move(ball));
    if (style.ribbon.a <= 0) return;
    const Vector3 below = shape.Out(tie, 0.004f) - up * (size * 0.95f) + tie * (size * 0.3f);
    hair.solid.Append(Bow({below, Maths::Normalize(tie - up * 0.4f), up, Bones::Head}, style.ribbon, size * 0.95f, Ornaments, 0.8f));
}

}  // namespace

void AddRinglet(HairMaker& hair, const std::vector<Vector3>& path, float from, float radius, const std::vector<int>& chain, float swingFrom) {
    const Path curve(path);
    const int turns = std::max(2, int(std::lround(curve.Length() * (1 - from) / (1.5f * radius)))), columns = radius > 0.037f ? 11 : 8;
    const Vector3 middle = curve(0.5f), side = Maths::Normalize(Vector3(middle.x, 0, middle.z - SkullMiddle.z)), across{side.z, 0, -side.x};
    static const Curve mass{{0, 0.1f}, {0.08f, 0.6f}, {0.28f, 1}, {0.65f, 0.84f}, {1, 0.05f}};
    constexpr struct {
        float begin, width;  // begin: where in a turn the row is; width: a factor for the radius
        float up, above;     // up: how far its normals point up; above: how far it lies above the band of light
    } rows[] = {{0, 0.66f, 0.5f, 1.4f}, {0.40f, 1, 0.1f, 0}, {0.88f, 0.92f, -0.7f, -1.9f}};  // of each turn, which lies a little over the next
    Solid coil;
    coil.AddRows((turns + 1) * 3 + 1, columns + 1, Solid::Open, Strands, [&](int row, int column) {
        const auto& [begin, width, up, above] = rows[row % 3];
        const int whole = column / columns;  // the last column lies exactly on the next turn's first one
        const float turn = float(column % columns) / columns, angle = 2 * Maths::Pi * turn * hair.shape.flip;
        const float t = std::clamp((row / 3 + whole - 1 + begin + turn) / turns, 0.0f, 1.0f), along = from + (1 - from) * t;
        const Vector3 outward = side * std::cos(angle) + across * std::sin(angle);
        Vertex vertex(curve(along) + outward * (radius * mass(t) * width), Swinging(chain, (along - swingFrom) / (1 - swingFrom)));
        vertex.uv = {hair.shape.StrandU(0.2f + 0.6f * (turn + whole)), above};  // strands have dark edges near 0 and 1
        vertex.normal = Maths::Normalize(outward + Vector3(0, up, 0));
        vertex.Paint(Maths::Lerp(hair.style.color, hair.style.tip, 0.5f * SmoothStep(0.1f, 1, t)), 0.8f * SmoothStep(0.08f, 0.2f, t));
        return vertex;
    });
    hair.PutFacing(std::move(coil));
}

const std::vector<TailKind> TailKinds{
    {""},
    {"twin", 2, 122, 26, AddTail},
    {"low-twin", 2, 122, -34, AddLowTail},
    {"pony", 1, 153, 34, AddTail},  // aside, so that it can be seen from the front
    {"low-pony", 1, 140, -34, AddLowTail},
    {"side-pony", 1, 102, 12, AddTail},
    {"braids", 2, 140, -24, AddBraids},
    {"braid", 1, 180, -20, AddBraid},
    {"side-braid", 0, 0, 0, AddSideBraid},
    {"buns", 2, 112, 42, AddBun},
    {"bun", 1, 180, 46, AddBun},
    {"drills", 2, 122, 26, AddDrill},
    {"loops", 2, 116, -14, AddLoop},
};

std::vector<Vector3> TiesOf(const HairShape& shape) {
    const auto& [name, ties, around, up, add] = *shape.style.tails;
    const float high = shape.style.high;
    if (ties == 2) return {DirectionAt(-around, up + high), DirectionAt(around, up + high)};
    const float shift = add == AddBun ? std::min(high, 0.0f) : 0;  // a low bun lies behind an ear
    return ties ? std::vector{DirectionAt((around + shift) * shape.flip, up + high)} : std::vector<Vector3>();
}

void AddTails(HairMaker& hair) {
    const TailKind& kind = *hair.style.tails;
    if (kind.ties == 0 && kind.add) kind.add(hair, {}, "TAIL");
    for (const Vector3& tie : TiesOf(hair.shape)) kind.add(hair, tie, kind.ties == 1 ? "TAIL" : "TAIL" + Bones::SuffixOf(tie.x > 0));
}

}  // namespace tools::figures
