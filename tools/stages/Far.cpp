// What lies far behind a stage: its sky, its lights and its hills, declared in Stage.h.
#include "tools/stages/Stage.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Maths.h"

namespace tools::stages {

namespace {

// Stops at the first word that doesn't begin with #. Callers add the number of colours to `from`
// to find where the options begin.
std::vector<Color> ReadColors(const TextLine& line, size_t from) {
    std::vector<Color> colors;
    for (size_t word = from; word < line.words.size() && line.words[word][0] == '#'; ++word) colors.push_back(ParseColor(line, line.words[word]));
    return colors;
}

}  // namespace

void AddSky(LitMesh& far, const TextLine& line) {
    const float radius = float(line.Number(1, "the radius"));
    const std::vector<Color> colors = ReadColors(line, 2);
    if (colors.size() < 2) line.Fail("a sky needs at least two colours, from bottom to top");
    Shares shares{};
    ReadOptions(line, 2 + colors.size(), SharesOf(shares));
    constexpr float Begin = -12;  // where the dome begins, in degrees above the horizon
    constexpr int Rings = 14, Steps = 28;
    std::vector<uint32_t> below, ring;  // the vertices of two rings
    for (int i = 0; i <= Rings; ++i) {
        // Rings are closer together near the horizon: halfway through them the rise is about 25
        // degrees, not 39. The factors 0.55 and 0.45 add up to 1, so the last ring lies at 90.
        const float share = float(i) / Rings, rise = Begin + (90 - Begin) * share * share * 0.55f + (90 - Begin) * share * 0.45f;
        const float up = Maths::Clamp01((rise - Begin) / (90 - Begin)) * float(colors.size() - 1);
        // At the zenith `up` equals the last index. The limit keeps band + 1 inside the list, and
        // the share of the last colour is then 1.
        const size_t band = std::min(size_t(up), colors.size() - 2);
        const Color color = Maths::Lerp(colors[band], colors[band + 1], up - float(band));
        // In the first round `below` is empty, so no quads are added until there are two rings.
        below = std::move(ring);
        ring.clear();
        // The last vertex lies where the first one does, so 29 vertices close the circle with 28
        // quads.
        for (int step = 0; step <= Steps; ++step) {
            const float turn = float(step) / Steps * 360;
            const Vector3 direction = Maths::Euler(-rise, turn + 180, 0) * Vector3(0, 0, 1);  // step 0 is behind the stage
            // The line's shares apply most behind the stage and at the horizon. They fall to about
            // 37% at 55 degrees to the side, or at a rise of 26 degrees.
            const float behind = std::exp(-std::pow(Maths::DeltaAngle(0, turn) / 55, 2.0f)), low = std::exp(-std::pow(rise / 26, 2.0f));
            ring.push_back(far.Add(direction * radius, {1, 1, 1}, {color.r, color.g, color.b}, shares * (behind * low)));
        }
        for (size_t k = 0; k + 1 < below.size(); ++k) far.AddQuad(below[k], ring[k], ring[k + 1], below[k + 1]);
    }
}

void AddLights(LitMesh& far, const TextLine& line, shapes::Chance& chance) {
    const int count = ParseCount(line, line.Word(1, "how many there are"));
    const std::vector<Color> colors = ReadColors(line, 2);
    if (colors.empty()) line.Fail("the lights' colour is missing");
    std::vector<float> radius{40, 60}, height{2, 30}, turn{-180, 180};
    float size = 0.2f, glow = 1;
    ReadOptions(line, 2 + colors.size(), {{"radius", &radius}, {"height", &height}, {"turn", &turn}, {"size", &size}, {"glow", &glow}});
    for (int i = 0; i < count; ++i) {
        // back() lets a list with a single number serve as both ends of its range.
        const float distance = Maths::Lerp(radius[0], radius.back(), chance()), degrees = Maths::Lerp(turn[0], turn.back(), chance());
        const Vector3 at = shapes::Around(degrees, distance, Maths::Lerp(height[0], height.back(), chance()));
        // The product of two rolls is mostly small, so bright lights are rare: strength goes from
        // 0.5 to 1.2 times the glow.
        const float strength = glow * (0.5f + 0.7f * chance() * chance()), half = size * (0.4f + 0.6f * chance()) / 2;
        // The remainder keeps the index inside the list even if chance() returns 1.
        const Color color = colors[size_t(chance() * float(colors.size())) % colors.size()] * strength;
        // Both directions are at right angles to the line from the centre, so the light faces the
        // centre. Its corners lie on these axes, which makes it a diamond.
        const Vector3 across = Maths::Normalize(Maths::Cross({0, 1, 0}, at)) * half, up = Maths::Normalize(Maths::Cross(at, across)) * half;
        for (const Vector3 corner : {at - across, at + up, at + across, at - up}) far.Add(corner, {1, 1, 1}, {color.r, color.g, color.b}, {});
        far.AddQuadOfLastFour();
    }
}

// Hills, or the roofs of houses, on a part of a circle.
struct Ridge {
    std::vector<float> height{2, 5}, turn{-180, 180};
    int steps = 60;
    float base = -3;
    bool isBlocks = false;  // houses

    // How high it is where each step begins, and where the last one ends.
    std::vector<float> Outline(shapes::Chance& chance) const {
        constexpr float stride = 0.21f;  // of the waves, for each step
        // The factors of the sines add up to 0.5, so a wave stays between 0 and 1 and the height
        // within its range.
        const auto wave = [](float x) { return 0.5f + 0.28f * std::sin(x) + 0.16f * std::sin(x * 2.7f + 1) + 0.06f * std::sin(x * 7.1f); };
        // A random phase gives each ridge another section of the waves. `length` is how far x
        // moves from the first step to the last.
        const float phase = chance() * 9, length = float(steps) * stride;
        const bool isCircle = turn.back() - turn[0] > 359;
        std::vector<float> outline;
        for (int step = 0; step <= steps; ++step) {
            const float x = float(step) * stride + phase, share = float(step) / float(steps);
            // On a full circle the last quarter blends into the wave one length earlier: not at
            // all at share 0.75, half at 0.875, and wholly at 1, where x - length is the phase
            // again.
            const float high = isBlocks   ? chance()
                               : isCircle ? Maths::Lerp(wave(x), wave(x - length), Maths::Clamp01(share * 4 - 3))  // it ends as high as it began
                                          : wave(x);
            const float y = Maths::Lerp(height[0], height.back(), high);
            const bool comesDown = !isBlocks && !isCircle;  // at both ends
            // Open ridges rise from the base over the first twelfth and sink to it over the last
            // one, which is 5 of the usual 60 steps.
            outline.push_back(comesDown ? Maths::Lerp(base, y, Maths::Clamp01(std::min(share, 1 - share) * 12)) : y);
        }
        return outline;
    }
};

void AddRidge(LitMesh& far, const TextLine& line, shapes::Chance& chance) {
    const float radius = float(line.Number(1, "the radius"));
    const Color foot = ParseColor(line, line.Word(2, "the colour of its foot")), top = ParseColor(line, line.Word(3, "the colour of its top"));
    Ridge ridge;
    Shares shares{};
    Options options = SharesOf(shares);
    options.merge(
        Options{{"height", &ridge.height}, {"turn", &ridge.turn}, {"steps", &ridge.steps}, {"base", &ridge.base}, {"blocks", &ridge.isBlocks}});
    ReadOptions(line, 4, options);
    // Adds a vertex at the place where a step begins; `share` scales the line's shares, which are
    // weaker at the top than at the foot.
    const auto put = [&](int step, float y, const Color& color, float share) {
        const float degrees = Maths::Lerp(ridge.turn[0], ridge.turn.back(), float(step) / float(ridge.steps));
        return far.Add(shapes::Around(degrees, radius, y), {1, 1, 1}, {color.r, color.g, color.b}, shares * share);
    };
    const std::vector<float> outline = ridge.Outline(chance);
    // Steps don't share vertices, so neighbouring houses can differ in height without a slope
    // between them.
    for (int step = 0; step < ridge.steps; ++step) {
        put(step, ridge.base, foot, 1);
        put(step, outline[step], top, 0.35f);
        // A house keeps its height to the end of its step, which gives a flat roof. A hill goes on
        // to the next height in the outline, which has one more entry than there are steps.
        put(step + 1, outline[ridge.isBlocks ? step : step + 1], top, 0.35f);
        put(step + 1, ridge.base, foot, 1);
        far.AddQuadOfLastFour();
    }
}

}  // namespace tools::stages
