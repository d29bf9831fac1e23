#include "tools/stages/Stage.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Maths.h"

namespace tools::stages {

namespace {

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
    std::vector<uint32_t> before, now;
    for (int ring = 0; ring <= Rings; ++ring) {
        const float share = float(ring) / Rings, rise = Begin + (90 - Begin) * share * share * 0.55f + (90 - Begin) * share * 0.45f;
        const float up = Maths::Clamp01((rise - Begin) / (90 - Begin)) * float(colors.size() - 1);
        const size_t i = std::min(size_t(up), colors.size() - 2);
        const Color color = Maths::Lerp(colors[i], colors[i + 1], up - float(i));
        now.clear();
        for (int step = 0; step <= Steps; ++step) {
            const float turn = float(step) / Steps * 360;
            const Vector3 along = Maths::Euler(-rise, turn + 180, 0) * Vector3(0, 0, 1);  // step 0 is behind the stage
            const float behind = std::exp(-std::pow(Maths::DeltaAngle(0, turn) / 55, 2.0f)), low = std::exp(-std::pow(rise / 26, 2.0f));
            Shares own = shares;
            for (float& one : own) one *= behind * low;
            now.push_back(far.Add(along * radius, {1, 1, 1}, {color.r, color.g, color.b}, own));
        }
        for (size_t k = 0; ring > 0 && k < size_t(Steps); ++k) far.AddQuad(before[k], now[k], now[k + 1], before[k + 1]);
        before = now;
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
        const float r = Maths::Lerp(radius[0], radius.back(), chance()), angle = Maths::Lerp(turn[0], turn.back(), chance()) * Maths::ToRadians;
        const Vector3 at(r * std::sin(angle), Maths::Lerp(height[0], height.back(), chance()), -r * std::cos(angle));
        const float strength = glow * (0.5f + 0.7f * chance() * chance()), half = size * (0.4f + 0.6f * chance()) / 2;
        const Color color = colors[size_t(chance() * float(colors.size())) % colors.size()] * strength;
        const Vector3 across = Maths::Normalize(Maths::Cross({0, 1, 0}, at)) * half, up = Maths::Normalize(Maths::Cross(at, across)) * half;
        uint32_t last = 0;
        for (const Vector3 corner : {at - across, at + up, at + across, at - up}) last = far.Add(corner, {1, 1, 1}, {color.r, color.g, color.b}, {});
        far.AddQuad(last - 3, last - 2, last - 1, last);
    }
}

void AddRidge(LitMesh& far, const TextLine& line, shapes::Chance& chance) {
    const float radius = float(line.Number(1, "the radius"));
    const Color foot = ParseColor(line, line.Word(2, "the colour of its foot")), top = ParseColor(line, line.Word(3, "the colour of its top"));
    std::vector<float> height{2, 5}, turn{-180, 180};
    int steps = 60;
    float base = -3;
    bool isBlocks = false;
    Shares shares{};
    Options options = SharesOf(shares);
    options.merge(Options{{"height", &height}, {"turn", &turn}, {"steps", &steps}, {"base", &base}, {"blocks", &isBlocks}});
    ReadOptions(line, 4, options);
    const auto put = [&](float angle, float h, const Color& color, float share) {
        Shares own = shares;
        for (float& one : own) one *= share;
        return far.Add({radius * std::sin(angle), h, -radius * std::cos(angle)}, {1, 1, 1}, {color.r, color.g, color.b}, own);
    };
    const float phase = chance() * 9, around = float(steps) * 0.21f;
    const auto wave = [](float x) { return 0.5f + 0.28f * std::sin(x) + 0.16f * std::sin(x * 2.7f + 1) + 0.06f * std::sin(x * 7.1f); };
    const auto rise = [&](int step) {
        if (isBlocks) return Maths::Lerp(height[0], height.back(), chance());
        const float x = float(step) * 0.21f + phase, share = float(step) / float(steps);
        if (turn.back() - turn[0] > 359) return Maths::Lerp(height[0], height.back(), Maths::Lerp(wave(x), wave(x - around), Maths::Clamp01(share * 4 - 3)));  // a full circle ends at the height at which it began
        return Maths::Lerp(base, Maths::Lerp(height[0], height.back(), wave(x)), Maths::Clamp01(std::min(share, 1 - share) * 12));  // both ends come down to `base`
    };
    float last = rise(0);
    for (int step = 0; step < steps; ++step) {
        const auto angle = [&](int at) { return Maths::Lerp(turn[0], turn.back(), float(at) / float(steps)) * Maths::ToRadians; };
        const float next = rise(step + 1), a = last, b = isBlocks ? last : next;
        far.AddQuad(put(angle(step), base, foot, 1), put(angle(step), a, top, 0.35f), put(angle(step + 1), b, top, 0.35f), put(angle(step + 1), base, foot, 1));
        last = next;
    }
}

}  // namespace tools::stages
