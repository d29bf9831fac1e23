#include "tools/figures/things/Props.h"

#include <array>
#include <map>
#include <optional>
#include <stdexcept>

#include "tools/figures/form/Ornaments.h"
#include "tools/figures/things/Grip.h"
#include "tools/figures/things/PropForms.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// Builds a prop upright around the y axis, in metres. A thing in the closed hand has its grip at the height 0.
class PropMaker : PropForms {
public:
    PropMaker(std::string_view name, const Color& own) : PropForms(own) {
        const auto thing = All.find(name);
        if (thing == All.end()) throw std::runtime_error("there is nothing called \"" + std::string(name) + "\" to hold");
        (this->*thing->second)();
    }

    // Bends the pose's hand around it.
    Solid In(Model& body, PoseValues& pose, bool isLeft) {
        const Held held = Grip(body, pose, grasp_, isLeft);
        const auto placed = [&](Vector3 at) { return held.at + held.side * at.x + held.up * (at.y - grasp_.high) + held.ahead * at.z; };
        if (glass_) body.skeleton.Add(GlassBone, held.hand, placed(*glass_), held.up);
        if (lamp_) body.skeleton.Add(LampBone, held.hand, placed(*lamp_), held.up);
        solid_.Each([&](Vertex& vertex) {
            vertex.at = placed(vertex.at);
            vertex.normal = {};
            vertex.weights = held.hand;
            vertex.color.a = 0.8f;
        });
        return std::move(solid_);
    }

private:
    void MakeMic() {
        grasp_.radius = 0.0125f;
        const Color handle = Maths::Lerp(own_ * 0.5f, Color(0.13f, 0.14f, 0.24f), 0.6f);  // never the colour of wood
        Turned({{-0.105f, 0.008f, handle}, {0.040f, 0.0135f, handle}, {0.050f, 0.0165f, Gold}, {0.058f, 0.0165f, Gold}}, Glossy);
        Round({0, 0.078f, 0}, 0.024f, {0.80f, 0.83f, 0.90f}, Glossy);
    }
    // A microphone that might be cold
    void MakeScarf() {
        MakeMic();
        for (const float up : {0.036f, 0.052f})  // wound twice
            Turned({{up - 0.010f, 0.014f, Red}, {up - 0.007f, 0.025f, Red}, {up, 0.030f, Red}, {up + 0.007f, 0.025f, Red}, {up + 0.010f, 0.014f, Red}},
                Plain);
        for (const float side : {-1.0f, 1.0f}) {
            const Vector3 knot(0, 0.044f, 0.030f), end(side * 0.030f, -0.030f + side * 0.008f, 0.050f);
            Rope({knot, Maths::Lerp(knot, end, 0.5f) + Vector3(0, 0.004f, 0.008f), end}, {0.009f, 0.015f, 0.017f}, Red, 0.4f, Plain);
            Rope({Maths::Lerp(knot, end, 0.70f) + Vector3(0, 0, 0.004f), Maths::Lerp(knot, end, 0.82f) + Vector3(0, 0, 0.003f)}, {0.0172f, 0.0176f}, White,
                0.45f, Plain);
        }
        Round({0, 0.044f, 0.032f}, 0.013f, Red, Plain);
    }
    void MakeSparkler() {
        grasp_.radius = 0.003f, lamp_ = {0, 0.14f, 0};
        Stick(-0.12f, 0.13f, 0.0022f, Brown);
        for (int i = 0; i < 3; ++i) Append(Star({{0, 0.14f, 0}, Way(i * 60.0f, 20), {0, 1, 0}, {}}, i ? Yellow : White, 0.030f + i * 0.008f, Plain));
    }
    // Meadow flowers, bound with a ribbon
    void MakeBouquet() {
        grasp_.radius = 0.013f;
        for (int i = 0; i < 9; ++i) Stick(-0.11f - 0.008f * float(i % 3), 0.02f, 0.0035f, Green * (0.7f + 0.06f * float(i % 4)));
        Turned({{-0.022f, 0.012f, own_}, {-0.006f, 0.013f, own_}}, Glossy);
        for (int i = 0; i < 10; ++i) Leaf({0, 0.005f, 0}, i * 36.0f, 0.10f + 0.015f * float(i % 3), Green * (i % 2 ? 0.8f : 1.0f));
        for (const auto& [count, up, size] : {std::tuple{1, 90.0f, 0.036f}, {5, 58.0f, 0.034f}, {8, 26.0f, 0.031f}})
            for (int i = 0; i < count; ++i) {
                const Vector3 way = Way(i * 360.0f / count + up, up), at = way * Vector3(0.072f, 0.062f, 0.072f) + Vector3(0, 0.035f, 0);
                const Color colors[] = {own_, White, light_, {1, 0.82f, 0.40f}, {0.98f, 0.56f, 0.66f}};
                Append(Cord({{0, 0, 0}, at}, 0.0022f, {}, Green, Plain, 3));
                Append(Flower({at, way, std::abs(way.y) > 0.9f ? Vector3(0, 0, 1) : Vector3(0, 1, 0), {}}, colors[(i * 2 + count) % 5], size, Plain));
            }
    }
    void MakeLetter() {
        grasp_ = {Grasp::Closed, 0.003f, 0, 0.085f};
        Box({0.01f, 0.050f, 0}, {0.002f, 0.040f, 0.060f}, White);
        Append(Flower({{0.012f, 0.050f, 0}, {1, 0, 0}, {0, 1, 0}, {}}, Red, 0.011f, Plain));
    }
    // The navigator's plans for today
    void MakeFolder() {
        grasp_ = {Grasp::Closed, 0.004f, 0, 0.12f};
        const Color blue{0.42f, 0.56f, 0.94f};
        Box({0.010f, 0.095f, 0}, {0.0045f, 0.122f, 0.090f}, blue, Glossy);
        Box({0.012f, 0.099f, 0}, {0.0040f, 0.112f, 0.080f}, White);
        Box({0.017f, 0.205f, 0}, {0.0030f, 0.014f, 0.034f}, Gold, Glossy);
        Append(Star({{0.017f, 0.150f, 0}, {1, 0, 0}, {0, 1, 0}, {}}, {1, 0.56f, 0.70f}, 0.024f, Plain));
        for (int line = 0; line < 5; ++line)
            Box({0.0165f, 0.108f - line * 0.018f, 0}, {0.0008f, 0.0028f, line == 4 ? 0.035f : 0.060f}, {0.62f, 0.66f, 0.82f});
    }
    void MakeCard() {
        grasp_ = {Grasp::Closed, 0.003f, 0, 0.060f};
        Box({0.01f, 0.062f, 0}, {0.0015f, 0.050f, 0.036f}, White);
        Append(Star({{0.0115f, 0.062f, 0}, {1, 0, 0}, {0, 1, 0}, {}}, own_, 0.020f, Plain));
    }
    void MakeCup() {
        grasp_ = {Grasp::Closed, 0.036f, 0.034f};
        Turned({{0, 0.028f, White}, {0.008f, 0.034f, White}, {0.060f, 0.037f, White}, {0.062f, 0.0375f, own_}, {0.078f, 0.039f, own_},
                   {0.086f, 0.0395f, White}, {0.082f, 0.035f, {0.78f, 0.50f, 0.30f}}, {0.082f, 0.001f, {0.78f, 0.50f, 0.30f}}},
            Glossy);
        Append(Cord({{-0.036f, 0.070f, 0}, {-0.062f, 0.066f, 0}, {-0.064f, 0.032f, 0}, {-0.033f, 0.022f, 0}}, 0.0045f, {}, White, Glossy));
    }
    // A tower of cups, which doesn't shake
    void MakeCups() {
        grasp_ = {Grasp::Standing, 0.030f};
        Turned({{0, 0.028f, White}, {0.004f, 0.050f, White}, {0.010f, 0.070f, own_}, {0.012f, 0.066f, White}, {0.008f, 0.001f, White}}, Glossy, 28);
        for (int i = 0; i < 6; ++i) {
            const size_t first = Now();
            const Color band = i % 3 == 0 ? own_ : i % 3 == 1 ? Yellow : light_;
            Turned({{0, 0.024f, White}, {0.008f, 0.032f, White}, {0.040f, 0.043f, White}, {0.042f, 0.044f, band}, {0.058f, 0.047f, band},
                {0.066f, 0.049f, White},
                       {0.063f, 0.045f, White}, {0.060f, 0.001f, {0.80f, 0.54f, 0.34f}}},
                Glossy, 28);
            Append(Cord({{-0.044f, 0.054f, 0}, {-0.068f, 0.050f, 0}, {-0.068f, 0.022f, 0}, {-0.036f, 0.014f, 0}}, 0.0045f, {}, White, Glossy));
            Move(first, Maths::AngleAxis(i * 77.0f, {0, 1, 0}) * Maths::AngleAxis(i % 2 ? 4 : -4, {1, 0, 0.4f}),
                {0.004f * float(i * 5 % 4 - 1), 0.010f + i * 0.057f, 0.004f * float(i * 3 % 4 - 2)});
        }
    }
    void MakeCake() {
        grasp_ = {Grasp::Standing, 0.026f};
        Turned({{0, 0.026f, own_}, {0.034f, 0.036f, light_}, {0.036f, 0.042f, White}, {0.050f, 0.036f, White}, {0.062f, 0.022f, White},
                   {0.070f, 0.006f, White}},
            Plain);
        Round({0, 0.076f, 0}, 0.011f, Red, Glossy);
    }
    void Plate() {
        Turned({{0, 0.028f, White}, {0.004f, 0.034f, White}, {0.014f, 0.078f, White}, {0.017f, 0.080f, own_}, {0.016f, 0.074f, White},
                   {0.008f, 0.030f, White}, {0.008f, 0.001f, White}},
            Glossy);
    }
    void MakeBiscuits() {
        grasp_ = {Grasp::Standing, 0.080f};
        Plate();
        for (int i = 0; i < 7; ++i) {
            const Vector3 at = Way(i * 60.0f, 0) * (i < 6 ? 0.042f : 0.0f) + Vector3(0, i < 6 ? 0.022f : 0.036f, 0);
            Append(Star({at, Maths::Normalize(Vector3(at.x * 5, 1, at.z * 5)), Way(i * 47.0f, 10), {}},
                i % 2 ? Color{0.96f, 0.74f, 0.40f} : Color{0.90f, 0.62f, 0.32f}, 0.031f, Plain));
            Disc(at + Vector3(0, 0.010f, 0), {0.008f, 0.005f, 0.008f}, i % 3 ? own_ : Red, Glossy);
        }
    }
    // A triangle of bread, or of what lies on it
    void Wedge(Vector3 foot, float half, const Color& color) {
        Solid wedge;
        for (const float side : {-half, half})
            for (const auto& [high, ahead] : {std::pair{0.0f, -0.050f}, {0.0f, 0.050f}, {0.056f, 0.0f}}) {
                Vertex vertex(foot + Vector3(side, high, ahead));
                vertex.color = color;
                wedge.Add(vertex);
            }
        wedge.Triangle(0, 1, 2), wedge.Triangle(3, 5, 4);
        for (int i = 0; i < 3; ++i) wedge.Quad(i, i + 3, (i + 1) % 3 + 3, (i + 1) % 3);
        Outward(wedge, foot + Vector3(0, 0.02f, 0));
        Append(wedge);
    }
    void MakeSandwich() {
        grasp_ = {Grasp::Standing, 0.080f};
        Plate();
        for (int i = 0; i < 3; ++i) {
            const float aside = (i - 1) * 0.042f;
            const std::tuple<float, float, Color> layers[] = {{-0.013f, 0.0055f, {1, 0.95f, 0.84f}}, {-0.005f, 0.0025f, Green},
                {0.000f, 0.0025f, Red}, {0.005f, 0.0025f, Yellow}, {0.013f, 0.0055f, {1, 0.95f, 0.84f}}};
            for (const auto& [deep, half, color] : layers) Wedge({aside + deep, 0.012f, 0}, half, color);
        }
    }
    void MakeLemon() {
        grasp_ = {Grasp::Standing, 0.020f};
        Append(Ball({0, 0.023f, 0}, {0.031f, 0.023f, 0.023f}, {}, Yellow, Glossy, 16));
        Append(Ball({0.031f, 0.023f, 0}, {0.007f, 0.006f, 0.006f}, {}, Yellow * 0.95f, Glossy, 8));
    }
    void MakeBook() {
        grasp_ = {Grasp::Standing, 0.070f};
        Box({0, 0.015f, 0}, {0.058f, 0.013f, 0.080f}, White);
        Box({0, 0.030f, 0}, {0.062f, 0.002f, 0.084f}, own_);
        Box({0, 0.001f, 0}, {0.062f, 0.002f, 0.084f}, own_);
        Box({-0.061f, 0.015f, 0}, {0.002f, 0.015f, 0.084f}, own_ * 0.85f);
    }
    void MakeJar() {
        grasp_ = {Grasp::Closed, 0.036f, 0.035f};
        Turned({{0, 0.030f, {1, 0.72f, 0.36f}}, {0.004f, 0.036f, {1, 0.72f, 0.36f}}, {0.062f, 0.036f, {1, 0.80f, 0.46f}}, {0.070f, 0.030f, White},
                   {0.072f, 0.036f, own_}, {0.088f, 0.036f, own_}, {0.089f, 0.001f, own_}},
            Glossy);
    }
    void MakePearl() {
        grasp_ = {Grasp::Standing, 0.030f};
        Append(Ball({0, 0.008f, 0}, {0.046f, 0.010f, 0.038f}, {}, light_, Plain, 16));
        Round({0, 0.030f, 0}, 0.016f, White, Glossy);
    }
    void MakeCrane() {
        grasp_ = {Grasp::Standing, 0.020f};
        Fold({{0, 0.010f, -0.048f}, {0.024f, 0.030f, 0}, {0, 0.010f, 0.048f}, {-0.024f, 0.030f, 0}}, Red);
        for (float side : {-1.0f, 1.0f}) {
            Fold({{side * 0.006f, 0.020f, -0.038f}, {side * 0.088f, 0.078f, -0.016f}, {side * 0.006f, 0.020f, 0.038f}, {0, 0.032f, 0}},
                side > 0 ? Color{1, 0.72f, 0.70f} : Color{0.98f, 0.62f, 0.62f});
            Fold({{0, 0.010f, side * 0.020f}, {0.010f, 0.030f, side * 0.034f}, {0, 0.090f, side * 0.086f}, {-0.010f, 0.008f, side * 0.054f}}, Red * 0.92f);
        }
        Fold({{0, 0.090f, 0.086f}, {0.006f, 0.080f, 0.078f}, {0, 0.068f, 0.112f}, {-0.006f, 0.084f, 0.084f}}, White);
        solid_.Each([](Vertex& vertex) { vertex.at = Maths::AngleAxis(135.0f, {0, 1, 0}) * vertex.at; });  // turned so that its side is seen
    }
    void MakeQueen() {
        grasp_ = {Grasp::Standing, 0.022f};
        Turned({{0, 0.022f, White}, {0.008f, 0.022f, White}, {0.012f, 0.014f, White}, {0.050f, 0.008f, White}, {0.060f, 0.014f, own_},
                   {0.064f, 0.009f, White}, {0.080f, 0.015f, White}, {0.083f, 0.006f, White}},
            Glossy);
        Round({0, 0.090f, 0}, 0.007f, Gold, Glossy);
    }
    void MakeBrush() {
        grasp_.radius = 0.005f;
        Stick(-0.08f, 0.075f, 0.0045f, Brown);
        Turned({{0.070f, 0.006f, {0.8f, 0.83f, 0.9f}}, {0.088f, 0.007f, {0.8f, 0.83f, 0.9f}}, {0.092f, 0.009f, own_}, {0.108f, 0.008f, own_},
                   {0.124f, 0.001f, own_}},
            Plain);
    }
    // Two drumsticks in one hand
    void MakeSticks() {
        grasp_.radius = 0.008f;
        for (const float side : {-1.0f, 1.0f}) {
            const Vector3 tip(side * 0.002f, 0.20f, side * 0.050f);
            Append(Cord({{side * 0.002f, -0.09f, side * -0.018f}, tip}, 0.005f, {}, {0.94f, 0.76f, 0.50f}, Plain));
            Round(tip, 0.009f, {0.94f, 0.76f, 0.50f}, Plain);
        }
    }
    void MakeHammer() {
        grasp_.radius = 0.007f;
        Stick(-0.09f, 0.10f, 0.007f, Brown);
        Box({0.006f, 0.108f, 0}, {0.038f, 0.015f, 0.015f}, {0.62f, 0.66f, 0.76f}, Glossy);
    }
    void MakeBall() {
        grasp_ = {Grasp::Standing, 0.040f};
        Round({0, 0.098f, 0}, 0.098f, White, Glossy);
        for (int i = 0; i < 3; ++i) {
            std::vector<Vector3> line;
            for (int k = 0; k <= 16; ++k)
                line.push_back(Vector3(0, 0.098f, 0) + Maths::AngleAxis(i * 60.0f, {1, 0.4f, 0.2f}) *
                                                           Vector3(std::cos(k * Maths::Pi / 8), std::sin(k * Maths::Pi / 8), 0) * 0.0985f);
            Append(Cord(line, 0.004f, {}, i ? Yellow : own_, Plain, 32));
        }
    }
    // Wound in bundles of threads that cross each other; one end hangs down, and needles stick in it.
    void MakeYarn() {
        grasp_ = {Grasp::Standing, 0.030f};
        const Vector3 middle(0, 0.046f, 0);
        Round(middle, 0.042f, own_ * 0.8f, Plain);
        for (int bundle = 0; bundle < 6; ++bundle) {
            const Quaternion turn = Maths::AngleAxis(bundle * 61.0f, {0, 1, 0}) * Maths::AngleAxis(35.0f + bundle * 47, {1, 0, 0.4f});
            for (int thread = -3; thread <= 3; ++thread) {
                const float high = thread * 0.0068f, wide = std::sqrt(0.0455f * 0.0455f - high * high);
                std::vector<Vector3> line;
                for (int k = 0; k <= 12; ++k)
                    line.push_back(middle + turn * Vector3(std::cos(k * Maths::Pi / 6) * wide, high, std::sin(k * Maths::Pi / 6) * wide));
                Append(Cord(line, 0.0036f, {}, thread % 2 ? own_ : Maths::Lerp(own_, light_, 0.45f), Plain, 20, 5));
            }
        }
        Append(Cord({{0.03f, 0.010f, -0.03f}, {0.05f, -0.02f, -0.05f}, {0.035f, -0.10f, -0.045f}, {0.06f, -0.17f, -0.05f}, {0.04f, -0.26f, -0.04f}},
            0.0034f, {}, own_, Plain, 24));
        for (const float side : {-1.0f, 1.0f}) {
            const Vector3 tip = middle + Vector3(side * 0.085f, 0.090f, 0.01f);
            Append(Cord({middle - Vector3(side * 0.05f, 0.055f, 0), tip}, 0.0034f, {}, {0.86f, 0.66f, 0.44f}, Glossy));
            Round(tip, 0.0085f, Gold, Glossy);
        }
    }
    void MakeLens() {
        grasp_.radius = 0.009f;
        Turned({{-0.080f, 0.009f, Brown}, {-0.045f, 0.006f, Brown}, {0.036f, 0.006f, Brown}, {0.038f, 0.010f, Gold}, {0.046f, 0.010f, Gold},
                   {0.054f, 0.005f, Gold}},
            Glossy);
        glass_ = Vector3(0, 0.054f + GlassRadius, 0);
        Hoop(*glass_, GlassRadius + 0.003f, 0.0055f, Gold);
    }
    void MakeRose() {
        grasp_.radius = 0.003f;
        Stick(-0.15f, 0.062f, 0.0028f, Green * 0.85f);
        for (const float side : {0.0f, 1.0f}) Leaf({0, -0.01f + side * 0.025f, 0}, 70 + side * 170, 0.055f, Green * 0.9f);
        for (int i = 0; i < 5; ++i) Leaf({0, 0.060f, 0}, i * 72.0f, 0.024f, Green);
        Rose({0, 0.062f, 0}, 0.027f);
    }
    // Long-stemmed roses in paper whose edge is folded.
    void MakeRoses() {
        grasp_.radius = 0.017f;
        Turned({{-0.125f, 0.020f, light_ * 0.92f}, {-0.06f, 0.013f, light_ * 0.92f}, {-0.052f, 0.017f, Gold}, {-0.036f, 0.017f, Gold},
                   {-0.034f, 0.015f, light_}, {0.010f, 0.040f, light_}},
            Plain);
        for (int i = 0; i < 9; ++i) Petal({0, -0.035f, 0}, i * 40.0f, 30, 0.070f, i % 2 ? 0.112f : 0.098f, 0.28f, White);
        for (int i = 0; i < 7; ++i) Leaf({0, 0.055f, 0}, i * 51.4f + 20, 0.105f, Green * (i % 2 ? 0.8f : 0.95f));
        for (const auto& [count, away, high] : {std::tuple{6, 0.064f, 0.050f}, {4, 0.030f, 0.072f}, {1, 0.0f, 0.086f}})
            for (int i = 0; i < count; ++i)
                Rose(Vector3(0, high, 0) + Way(i * 360.0f / count + count * 11, 0) * away, 0.0235f,
                    i % 3 == 2 ? Color{0.98f, 0.42f, 0.52f} : Color{0.90f, 0.16f, 0.30f});
    }
    void MakeKey() {
        grasp_.radius = 0.0055f;
        Stick(-0.045f, 0.055f, 0.0055f, Gold);
        for (const float high : {-0.040f, -0.022f}) Box({0, high, 0.014f}, {0.003f, 0.005f, 0.012f}, Gold, Glossy);
        Hoop({0, 0.080f, 0}, 0.024f, 0.0055f, Gold);
        Append(Star({{0.004f, 0.080f, 0}, {1, 0, 0}, {0, 1, 0}, {}}, own_, 0.016f, Plain));
    }
    // A heap whose coins show their stars to all sides
    void MakeCoins() {
        grasp_ = {Grasp::Standing, 0.030f};
        const Color face{1, 0.88f, 0.44f}, mark{0.96f, 0.66f, 0.28f};
        for (int i = 0; i < 7; ++i) {
            const size_t first = Now();
            Turned({{-0.004f, 0.027f, mark}, {0.004f, 0.028f, Gold}, {0.005f, 0.024f, face}, {0.003f, 0.023f, Gold * 0.9f}, {0.0031f, 0.001f, face}}, Glossy, 24);
            Append(Star({{0, 0.003f, 0}, {0, 1, 0}, {0, 0, -1}, {}}, mark, 0.016f, Glossy));
            const Quaternion way = Maths::AngleAxis(i * 60.0f, {0, 1, 0});
            if (i == 6) Move(first, {}, {0, 0.058f, 0});
            else Move(first, way * Maths::AngleAxis(i % 2 ? 34 : 62, {1, 0, 0}), way * (i % 2 ? Vector3(0, 0.048f, 0.022f) : Vector3(0, 0.034f, 0.037f)));
        }
    }
    // A strip of film. The other hand holds it, too; behind that it curls down.
    void MakeFilm() {
        constexpr Color dark{0.26f, 0.20f, 0.24f};
        constexpr int frames = 15;
        grasp_ = {Grasp::Closed, 0.003f, -0.034f};
        const std::vector<Vector3> line{{0, 0, -0.06f}, {0, 0, 0}, {0, -0.016f, 0.09f}, {0, -0.018f, 0.18f}, {0, 0.002f, 0.28f}, {0, 0.02f, 0.40f},
            {0, -0.04f, 0.50f},
            {0, -0.17f, 0.53f}, {0, -0.26f, 0.48f}, {0, -0.30f, 0.40f}};
        const Path path(line);
        for (int i = 0; i < frames; ++i) {
            const float t = (i + 0.5f) / frames;
            const Vector3 middle = path(t), way = path(t + 0.02f) - path(t - 0.02f);
            const float half = path.Length() / frames / 2, angle = std::atan2(way.y, way.z) * Maths::ToDegrees;
            const size_t first = solid_.vertices.size();
            Box(middle, {0.0012f, 0.032f, half * 1.04f}, dark);
            Box(middle, {0.0022f, 0.020f, half * 0.80f}, i % 3 ? Color{1, 0.92f, 0.70f} : light_);
            for (const float side : {-1.0f, 1.0f})
                for (const float hole : {-0.5f, 0.5f}) Box(middle + Vector3(0, side * 0.0262f, hole * half), {0.0022f, 0.0028f, half * 0.22f}, White);
            const Quaternion turn = Maths::AngleAxis(-angle, {1, 0, 0});
            for (size_t k = first; k < solid_.vertices.size(); ++k) solid_.vertices[k].at = middle + turn * (solid_.vertices[k].at - middle);
        }
    }
    void MakeFlask() {
        grasp_ = {Grasp::Closed, 0.038f, 0.060f};
        Turned({{0, 0.034f, Red}, {0.006f, 0.038f, Red}, {0.130f, 0.038f, Red}, {0.150f, 0.026f, {0.84f, 0.87f, 0.92f}},
                   {0.162f, 0.026f, {0.84f, 0.87f, 0.92f}}, {0.164f, 0.020f, Yellow}, {0.164f, 0.001f, Yellow}},
            Glossy);
        for (const float high : {0.036f, 0.096f}) Turned({{high, 0.0388f, White}, {high + 0.010f, 0.0388f, White}}, Plain);
        Append(Flower({{0, 0.071f, -0.039f}, {0, 0, -1}, {0, 1, 0}, {}}, Yellow, 0.018f, Plain));
    }
    void MakeStar() {
        grasp_ = {Grasp::Standing, 0.020f}, lamp_ = {0, 0.072f, 0};
        for (const float side : {-1.0f, 1.0f}) Append(Star({{0, 0.072f, side * 0.006f}, {0, 0, side}, {0, 1, 0}, {}}, Yellow, 0.085f, Glossy));
    }
    // The same, for somebody who looks down at it
    void MakeWish() {
        MakeStar();
        Move(0, Maths::AngleAxis(45, {1, 0, 0}), {0, 0.02f, 0.02f});
        lamp_ = {0, 0.071f, 0.071f};
    }
    // The stage's own sun, carved and gilded: flames around a smiling face.
    void MakeSun() {
        grasp_ = {Grasp::Standing, 0.020f}, lamp_ = {0, 0.14f, 0};
        const Vector3 middle(0, 0.14f, 0);
        const Color flame{1, 0.66f, 0.20f}, face{1, 0.86f, 0.36f};
        for (int i = 0; i < 16; ++i) {
            const float a = i * 22.5f * Maths::ToRadians;
            const Vector3 way(std::cos(a), std::sin(a), 0);
            Spike(middle + way * 0.070f, middle + way * (i % 2 ? 0.122f : 0.158f), i % 2 ? 0.016f : 0.021f, i % 2 ? face : flame, Glossy);
        }
        Disc(middle, {0.088f, 0.088f, 0.030f}, flame, Glossy);
        for (const float side : {-1.0f, 1.0f}) {
            Disc(middle + Vector3(0, 0, side * 0.012f), {0.077f, 0.077f, 0.034f}, face, Glossy);
            for (const float eye : {-1.0f, 1.0f}) {
                Append(Cord({middle + Vector3(eye * 0.038f, 0.010f, side * 0.041f), middle + Vector3(eye * 0.026f, 0.021f, side * 0.044f),
                                middle + Vector3(eye * 0.014f, 0.010f, side * 0.046f)},
                    0.0028f, {}, Brown, Plain));
                Disc(middle + Vector3(eye * 0.044f, -0.012f, side * 0.036f), {0.011f, 0.008f, 0.004f}, {1, 0.60f, 0.42f}, Plain);
            }
            Append(Cord({middle + Vector3(-0.022f, -0.016f, side * 0.044f), middle + Vector3(0, -0.030f, side * 0.045f),
                            middle + Vector3(0.022f, -0.016f, side * 0.044f)},
                0.0028f, {}, Brown, Plain));
        }
    }
    void MakeSparrow() {
        grasp_ = {Grasp::Standing, 0.020f};
        const Color back{0.66f, 0.44f, 0.30f};
        Disc({0, 0.030f, 0}, {0.038f, 0.026f, 0.024f}, {0.98f, 0.92f, 0.82f}, Plain);
        Disc({-0.010f, 0.036f, 0}, {0.036f, 0.022f, 0.026f}, back, Plain);
        Round({0.030f, 0.056f, 0}, 0.021f, back, Plain);
        Disc({0.036f, 0.051f, 0}, {0.017f, 0.014f, 0.021f}, White, Plain);
        Disc({0.054f, 0.054f, 0}, {0.009f, 0.004f, 0.005f}, {0.95f, 0.66f, 0.26f}, Plain);
        for (const float side : {-1.0f, 1.0f}) Round({0.042f, 0.060f, side * 0.016f}, 0.0042f, {0.2f, 0.13f, 0.12f}, Glossy);
        Fold({{-0.035f, 0.040f, -0.010f}, {-0.085f, 0.056f, -0.014f}, {-0.085f, 0.056f, 0.014f}, {-0.035f, 0.040f, 0.010f}}, back * 0.8f);
    }

    // A lamp that hangs from its handle
    void MakeLantern() {
        grasp_ = {Grasp::Hanging, 0.0035f};
        constexpr Color iron{0.40f, 0.28f, 0.36f};
        const float high = -0.045f;
        lamp_ = {0, high - 0.10f, 0};
        std::vector<Vector3> handle{{0, high - 0.046f, 0.053f}};  // from the roof's edge to the other one
        for (int i = 0; i <= 10; ++i) handle.push_back({0, high + 0.045f * std::sin(i * Maths::Pi / 10), 0.052f * std::cos(i * Maths::Pi / 10)});
        handle.push_back({0, high - 0.046f, -0.053f});
        Append(Cord(handle, 0.0035f, {}, iron, Plain, 20));
        Turned({{high - 0.175f, 0.050f, iron}, {high - 0.160f, 0.054f, iron}, {high - 0.152f, 0.044f, iron}}, Plain);
        Turned({{high - 0.152f, 0.040f, {1, 0.86f, 0.50f}}, {high - 0.10f, 0.052f, {1, 0.96f, 0.76f}}, {high - 0.048f, 0.040f, {1, 0.90f, 0.58f}}}, Glossy);
        Turned({{high - 0.050f, 0.056f, iron}, {high - 0.040f, 0.052f, iron}, {high - 0.012f, 0.016f, iron}, {high, 0.010f, Gold}}, Plain);
        for (int i = 0; i < 4; ++i)
            Append(
                Cord({Vector3(0, high - 0.152f, 0) + Way(i * 90.0f + 45, 0) * 0.046f, Vector3(0, high - 0.10f, 0) + Way(i * 90.0f + 45, 0) * 0.056f,
                         Vector3(0, high - 0.046f, 0) + Way(i * 90.0f + 45, 0) * 0.046f},
                    0.0035f, {}, iron, Plain));
    }
    void MakeUmbrella() {
        grasp_.radius = 0.007f;
        constexpr int ribs = 8;
        Stick(-0.10f, 0.50f, 0.0055f, Brown);
        Append(Cord({{0, -0.10f, 0}, {0, -0.135f, 0.012f}, {0, -0.130f, 0.036f}, {0, -0.108f, 0.042f}}, 0.008f, {}, Brown, Plain));
        for (const bool isInside : {false, true})
            for (int rib = 0; rib < ribs; ++rib) {
                Solid cloth;
                constexpr int rows = 6, columns = 6;
                for (int row = 0; row <= rows; ++row)
                    for (int column = 0; column <= columns; ++column) {
                        const float down = float(row) / rows, aside = float(column) / columns, hang = 4 * aside * (1 - aside);
                        const float away = 0.42f * std::sin(down * 1.35f) * (1 - 0.07f * hang * down);
                        Vertex vertex(
                            Way((rib + aside) * 360.0f / ribs, 0) * away +
                            Vector3(0, 0.48f - 0.22f * (1 - std::cos(down * 1.5f)) + 0.022f * hang * down * down - (isInside ? 0.003f : 0.0f), 0));
                        vertex.color = row == rows ? White : isInside ? own_ * 0.75f : rib % 2 ? own_ : Maths::Lerp(own_, White, 0.28f);
                        cloth.Add(vertex);
                    }
                for (int row = 0; row < rows; ++row)
                    for (int column = 0; column < columns; ++column) {
                        const int first = row * (columns + 1) + column, next = first + columns + 1;
                        if (isInside) cloth.Quad(first, first + 1, next + 1, next);
                        else cloth.Quad(first, next, next + 1, first + 1);
                    }
                Append(cloth);
            }
        Spike({0, 0.47f, 0}, {0, 0.54f, 0}, 0.010f, Gold, Glossy);
    }
    // A record, held at its edge
    void MakeRecord() {
        grasp_ = {Grasp::Closed, 0.003f, 0, 0.17f};
        constexpr Color black{0.20f, 0.16f, 0.28f};
        const size_t first = Now();
        Turned({{-0.0015f, 0.144f, black}, {0, 0.146f, black}, {0.0015f, 0.144f, black}, {0.002f, 0.001f, black}}, Glossy, 64);
        Move(first, Maths::AngleAxis(-90, {0, 0, 1}), {0.012f, 0.115f, 0});
        for (const float radius : {0.075f, 0.100f, 0.125f}) Hoop({0.0135f, 0.115f, 0}, radius, 0.0012f, {0.42f, 0.36f, 0.56f});
        Disc({0.0145f, 0.115f, 0}, {0.002f, 0.052f, 0.052f}, own_, Plain);
        Append(Star({{0.0165f, 0.115f, 0}, {1, 0, 0}, {0, 1, 0}, {}}, White, 0.030f, Plain));
    }
    // A red thread from her finger to somebody who sits behind the viewer
    void MakeThread() {
        grasp_.radius = 0.002f;
        Append(Cord({{0, 0, 0}, {0.06f, -0.05f, 0.02f}, {0.16f, -0.05f, -0.06f}, {0.26f, 0.02f, 0.02f}, {0.34f, 0.01f, 0.12f}, {0.44f, -0.10f, 0.10f},
            {0.70f, -0.25f, 0.3f}}, 0.0032f, {},
            Red, Plain, 48));
        Append(Cord({{0, -0.10f, 0.03f}, {0.02f, -0.05f, 0.01f}, {0, 0, 0}}, 0.0032f, {}, Red, Plain));
        Round({0, 0, 0}, 0.007f, Red, Plain);
    }
    void MakeMask() {
        grasp_.radius = 0.004f;
        Stick(-0.12f, 0.075f, 0.0035f, Gold);
        for (const float side : {-1.0f, 1.0f}) {
            Disc({0.004f, 0.090f, side * 0.040f}, {0.006f, 0.034f, 0.047f}, own_, Glossy);
            Disc({0.010f, 0.088f, side * 0.038f}, {0.003f, 0.014f, 0.022f}, {0.20f, 0.12f, 0.26f}, Plain);
            for (int i = 0; i < 3; ++i)
                Spike({0.004f, 0.105f, side * (0.052f + i * 0.012f)}, {-0.01f, 0.200f - i * 0.022f, side * (0.060f + i * 0.036f)}, 0.016f,
                    i % 2 ? White : light_, Plain);
            Append(Flower({{0.012f, 0.112f, side * 0.066f}, {1, 0, 0}, {0, 1, 0}, {}}, Gold, 0.014f, Glossy));
        }
    }
    void MakeSpyglass() {
        grasp_.radius = 0.018f;
        Turned({{-0.11f, 0.017f, Gold}, {-0.10f, 0.015f, Brown}, {0.02f, 0.016f, Brown}, {0.022f, 0.021f, Gold}, {0.035f, 0.021f, Gold},
            {0.036f, 0.020f, own_}, {0.125f, 0.022f, own_},
                   {0.127f, 0.028f, Gold}, {0.150f, 0.028f, Gold}, {0.146f, 0.022f, {0.62f, 0.84f, 1}}, {0.146f, 0.001f, {0.85f, 0.95f, 1}}},
            Glossy);
    }
    void MakeFlag() {
        grasp_.radius = 0.010f;
        Stick(-0.45f, 0.62f, 0.009f, Brown);
        Round({0, 0.63f, 0}, 0.018f, Gold, Glossy);
        Sheet(12, 5, [](float along, float up) { return Vector3(0.05f * std::sin(along * 8) * along - 0.04f, 0.36f + up * 0.24f - 0.05f * along,
            0.46f * along); },
            [&](int, int row) { return row == 2 ? White : own_; });
    }
    // Cloths fly from her hand behind her back.
    static Vector3 Flying(float along, float up, float high) {
        const float behind = 0.42f * SmoothStep(0, 0.3f, along);
        return {0.06f * std::sin(along * 9 + up * 2) * along - behind, (up - 0.85f) * high * (0.5f + 0.5f * SmoothStep(0, 0.3f, along)) - 0.10f * along,
            1.05f * along - 0.04f};
    }
    void MakeTablecloth() {
        grasp_.radius = 0.012f;
        Sheet(16, 9, [](float along, float up) { return Flying(along, up, 0.62f); },
            [&](int column, int row) { return column % 2 && row % 2 ? Red : column % 2 || row % 2 ? Maths::Lerp(Red, White, 0.52f) : White; });
    }
    // A piece of the evening sky, by the metre
    void MakeSkycloth() {
        grasp_.radius = 0.012f;
        const auto at = [](float along, float up) { return Flying(along, up, 0.50f); };
        Sheet(22, 6, at, [](int, int row) { return Maths::Lerp(Color(0.95f, 0.62f, 0.70f), Color(0.30f, 0.26f, 0.66f), row / 5.0f); });
        for (int i = 0; i < 30; ++i) {
            const float along = 0.05f + 0.031f * i, up = 0.12f + 0.76f * float(i * 7 % 11) / 10;
            Append(Star({at(along, up) + Vector3(0.006f, 0, 0), {1, 0, 0}, {0, 1, 0}, {}}, i % 3 ? Yellow : White, 0.012f + 0.004f * float(i % 4), Glossy));
        }
    }
    void MakeMaple() {
        grasp_.radius = 0.002f;
        Stick(-0.035f, 0.030f, 0.0018f, Brown);
        for (const auto& [angle, length] : {std::pair{0.0f, 0.085f}, {50.0f, 0.078f}, {-50.0f, 0.078f}, {102.0f, 0.050f}, {-102.0f, 0.050f}}) {
            const float a = angle * Maths::ToRadians;
            const Vector3 foot(0.002f, 0.028f, 0), way(0, std::cos(a), std::sin(a)), side(0, -std::sin(a), std::cos(a));
            Fold({foot, foot + way * (length * 0.5f) + side * (length * 0.27f), foot + way * length, foot + way * (length * 0.5f) - side * (length * 0.27f)},
                angle == 0 ? Color{1, 0.46f, 0.24f} : Color{0.95f, 0.36f, 0.22f});
        }
    }
    // A biscuit in the shape of a star
    void MakeBiscuit() {
        grasp_ = {Grasp::Closed, 0.004f, 0, 0.05f};
        for (const float side : {-1.0f, 1.0f})
            Append(Star({{0.010f + side * 0.003f, 0.045f, 0}, {side, 0, 0}, {0, 1, 0}, {}}, {0.96f, 0.72f, 0.38f}, 0.062f, Plain));
        Append(Star({{0.020f, 0.045f, 0}, {1, 0, 0}, {0, 1, 0}, {}}, White, 0.040f, Glossy));
    }
    void MakeHat() {
        grasp_.radius = 0.004f;
        const size_t first = Now();
        constexpr Color black{0.24f, 0.18f, 0.34f};
        Turned({{0, 0.125f, black}, {0.006f, 0.125f, black}, {0.008f, 0.080f, black}, {0.010f, 0.078f, own_}, {0.038f, 0.078f, own_},
            {0.040f, 0.077f, black}, {0.150f, 0.088f, black},
                   {0.152f, 0.001f, black}},
            Glossy, 28);
        Append(Star({{0, 0.028f, 0.080f}, {0, 0, 1}, {0, 1, 0}, {}}, Gold, 0.022f, Glossy));
        Move(first, Maths::AngleAxis(90, {0, 1, 0}), {0, 0, 0.12f});
    }
    // Playing cards, spread like a fan
    void MakeFan() {
        grasp_.radius = 0.005f;
        for (int i = 0; i < 7; ++i) {
            const size_t first = Now();
            Box({0, 0.085f, 0}, {0.0012f, 0.052f, 0.034f}, White);
            if (i % 2) Append(Star({{0.0016f, 0.085f, 0}, {1, 0, 0}, {0, 1, 0}, {}}, own_, 0.018f, Plain));
            else Disc({0.0016f, 0.085f, 0}, {0.0008f, 0.018f, 0.014f}, Red, Plain);
            Move(first, Maths::AngleAxis((i - 3) * 17.0f, {1, 0, 0}), {0.0035f * i, 0, 0});
        }
    }
    void MakeSuitcase() {
        grasp_ = {Grasp::Hanging, 0.009f};
        const Color leather{0.76f, 0.46f, 0.30f};
        Append(Cord({{0, -0.05f, 0.05f}, {0, 0, 0.04f}, {0, 0, -0.04f}, {0, -0.05f, -0.05f}}, 0.009f, {}, leather * 0.6f, Plain, 16));
        Box({0, -0.18f, 0}, {0.060f, 0.13f, 0.19f}, leather);
        for (const float side : {-1.0f, 1.0f}) {
            Box({0, -0.18f, side * 0.11f}, {0.063f, 0.133f, 0.014f}, leather * 0.62f);
            Append(Star({{side * 0.062f, -0.15f, 0.02f}, {side, 0, 0}, {0, 1, 0}, {}}, Yellow, 0.040f, Plain));
            Append(Flower({{side * 0.062f, -0.24f, -0.05f}, {side, 0, 0}, {0, 1, 0}, {}}, own_, 0.034f, Plain));
        }
    }
    // A beam of the new roof, with flowers on it
    void MakeBeam() {
        grasp_ = {Grasp::Standing, 0.040f};
        Box({0, 0.050f, 0.25f}, {0.055f, 0.050f, 1.0f}, {0.92f, 0.70f, 0.44f});
        for (int i = 0; i < 12; ++i) {
            const float ahead = -0.5f + i * 0.14f;
            Leaf({0, 0.10f, ahead}, i * 97.0f, 0.09f, Green * (i % 2 ? 0.85f : 1.0f));
            Append(Flower({{0.03f * float(i % 3 - 1), 0.115f, ahead}, {0, 1, 0.3f}, {0, 0, 1}, {}}, i % 3 ? i % 2 ? own_ : White : Yellow, 0.040f, Plain));
        }
    }
    // A rope or a pole from far below to far above
    void MakeRope() { MakeTwisted(0.0065f, 16, {0.95f, 0.80f, 0.56f}, {0.66f, 0.46f, 0.30f}, Plain); }
    void MakePole() { MakeTwisted(0.014f, 3.2f, Gold, White, Glossy); }
    void MakeTwisted(float radius, float turns, const Color& color, const Color& line, int material) {  // so many turns in a metre
        grasp_.radius = radius;
        constexpr float from = -1.4f, high = 3;
        Append(Cord({{0, from, 0}, {0, from + high, 0}}, radius, {}, color, material));
        std::vector<Vector3> around;
        const int count = int(high * turns * 12);
        for (int i = 0; i <= count; ++i) {
            const float angle = i * Maths::Pi / 6;
            around.push_back({radius * std::cos(angle), from + i * high / count, radius * std::sin(angle)});
        }
        Append(Cord(around, radius / 3, {}, line, material, count, 5));
    }
    void MakeRake() {
        grasp_.radius = 0.010f;
        Stick(-0.95f, 0.50f, 0.010f, {0.86f, 0.64f, 0.42f});
        Box({0, -0.95f, 0}, {0.016f, 0.014f, 0.17f}, Brown);
        for (int i = -4; i <= 4; ++i) Box({0, -0.99f, i * 0.038f}, {0.006f, 0.035f, 0.006f}, Brown);
    }
    // One lemon in the hand, and the others on their way to the other one
    void MakeLemons() {
        grasp_ = {Grasp::Standing, 0.020f};
        for (int i = 0; i < 7; ++i) {
            const float share = i / 6.0f;
            const size_t first = Now();
            Append(Ball({}, {0.034f, 0.025f, 0.025f}, {}, i % 2 ? Yellow : Color{1, 0.80f, 0.30f}, Glossy, 16));
            Append(Ball({0.034f, 0, 0}, {0.008f, 0.007f, 0.007f}, {}, Yellow * 0.95f, Glossy, 8));
            Move(first, Maths::AngleAxis(i * 71.0f, {0.3f, 0.2f, 1}),
                {share * 0.46f, 0.025f + 0.42f * std::sin(share * Maths::Pi), 0.03f * std::sin(i * 2.0f)});
        }
    }

    static const std::map<std::string_view, void (PropMaker::*)()> All;
    Grasp grasp_;
    std::optional<Vector3> glass_, lamp_;  // the middle of a magnifying glass, and of what shines
};

const std::map<std::string_view, void (PropMaker::*)()> PropMaker::All{
    {"mic", &PropMaker::MakeMic}, {"sparkler", &PropMaker::MakeSparkler}, {"bouquet", &PropMaker::MakeBouquet}, {"letter", &PropMaker::MakeLetter},
    {"card", &PropMaker::MakeCard}, {"cup", &PropMaker::MakeCup}, {"cake", &PropMaker::MakeCake}, {"lemon", &PropMaker::MakeLemon},
    {"book", &PropMaker::MakeBook}, {"jar", &PropMaker::MakeJar}, {"pearl", &PropMaker::MakePearl}, {"crane", &PropMaker::MakeCrane},
    {"queen", &PropMaker::MakeQueen}, {"brush", &PropMaker::MakeBrush}, {"hammer", &PropMaker::MakeHammer}, {"ball", &PropMaker::MakeBall},
    {"yarn", &PropMaker::MakeYarn}, {"lens", &PropMaker::MakeLens}, {"rose", &PropMaker::MakeRose}, {"roses", &PropMaker::MakeRoses},
    {"key", &PropMaker::MakeKey}, {"coins", &PropMaker::MakeCoins}, {"film", &PropMaker::MakeFilm}, {"flask", &PropMaker::MakeFlask},
    {"star", &PropMaker::MakeStar}, {"sun", &PropMaker::MakeSun}, {"sparrow", &PropMaker::MakeSparrow}, {"scarf", &PropMaker::MakeScarf},
    {"biscuits", &PropMaker::MakeBiscuits}, {"sandwich", &PropMaker::MakeSandwich}, {"lantern", &PropMaker::MakeLantern},
    {"umbrella", &PropMaker::MakeUmbrella}, {"sticks", &PropMaker::MakeSticks}, {"folder", &PropMaker::MakeFolder}, {"cups", &PropMaker::MakeCups},
    {"wish", &PropMaker::MakeWish}, {"record", &PropMaker::MakeRecord}, {"thread", &PropMaker::MakeThread}, {"mask", &PropMaker::MakeMask},
    {"spyglass", &PropMaker::MakeSpyglass}, {"flag", &PropMaker::MakeFlag}, {"tablecloth", &PropMaker::MakeTablecloth},
    {"skycloth", &PropMaker::MakeSkycloth}, {"maple", &PropMaker::MakeMaple}, {"biscuit", &PropMaker::MakeBiscuit}, {"hat", &PropMaker::MakeHat},
    {"fan", &PropMaker::MakeFan}, {"suitcase", &PropMaker::MakeSuitcase}, {"beam", &PropMaker::MakeBeam}, {"rope", &PropMaker::MakeRope},
    {"pole", &PropMaker::MakePole}, {"rake", &PropMaker::MakeRake}, {"lemons", &PropMaker::MakeLemons}};

}  // namespace

Model Holding(const Model& body, PoseValues& pose, std::string_view prop, const Color& own, bool isLeft) {
    Model model = body;
    if (!prop.empty() && prop != "none") PropForms::AddTo(model, PropMaker(prop, own).In(model, pose, isLeft));
    return model;
}

}  // namespace tools::figures
