/*
 * Builds a small coloured mesh for a named prop and adds it to a copy of a body as one more part,
 * fixed to the right hand. Holding makes a PropMaker, whose constructor looks the name up in a
 * table of member functions and runs the one it finds. That function puts simple shapes together
 * in solid_, with y = 0 at the grip or the palm, and may set isLying_. Held then moves the result
 * into the hand's place and gives it away, so a maker serves for one prop only.
 */
#include "tools/figures/Props.h"

#include <map>
#include <stdexcept>

#include "tools/figures/Curve.h"
#include "tools/figures/Ornaments.h"

namespace Figures {

namespace {

// Used as material numbers of the polygons; their order must match the two material names that
// Holding gives the part.
enum { Plain, Glossy };
constexpr Color White{0.99f, 0.98f, 0.97f}, Gold{0.98f, 0.82f, 0.42f}, Brown{0.62f, 0.40f, 0.28f}, Green{0.42f, 0.72f, 0.40f}, Red{0.92f, 0.32f, 0.38f}, Yellow{1, 0.86f, 0.34f};

// Builds a prop upright around the y axis, in metres; Held puts it into her hand.
class PropMaker {
public:
    // The body of the constructor already builds the prop, so own_ and light_ have to be ready
    // before it runs. light_ goes 60% of the way to White: a red of 0.50 becomes 0.50 + 0.6 * 0.49
    // = 0.794.
    PropMaker(std::string_view name, const Color& own) : own_(own), light_(Maths::Lerp(own, White, 0.6f)) {
        const auto thing = Things.find(name);
        if (thing == Things.end()) throw std::runtime_error("there is nothing called \"" + std::string(name) + "\" to hold");
        (this->*thing->second)();
    }

    // Empties solid_, so a second call would have no prop to return.
    Solid Held() {
        // The prop is placed against the hand of the standard skeleton, not against the body that
        // was passed to Holding.
        const Bone& hand = Skeleton::Standard().bones[Bones::TeR];
        // Some props are held in the fist, their upper end on the side of the thumb; others lie on the palm.
        const Vector3 up = isLying_ ? Vector3(0, 1, 0) : Vector3(0, 0, -1), side = isLying_ ? Vector3(0, 0, 1) : Vector3(1, 0, 0), ahead = Maths::Cross(side, up);
        // An offset from the hand bone in the hand's own axes; hand.turn and hand.at below carry
        // it into the space of the skeleton. As ahead is the cross product of side and up, the
        // prop is turned but never mirrored, and its surfaces keep facing outward.
        const Vector3 place = isLying_ ? Vector3(0.070f, 0.016f, 0) : Vector3(0.068f, 0.024f, 0);
        solid_.Each([&](Vertex& vertex) {
            vertex.at = hand.at + hand.turn * (place + side * vertex.at.x + up * vertex.at.y + ahead * vertex.at.z);
            // Normals from before the turn would no longer fit. Holding has them found anew for
            // the whole part.
            vertex.normal = {};
            // One bone for every vertex, so the prop stays stiff and follows the hand.
            vertex.weights = Bones::TeR;
            // Raster takes the alpha of a vertex colour as a factor for the width of outlines, not
            // as opacity.
            vertex.color.a = 0.8f;
        });
        // A member isn't moved by a plain return; without std::move the whole mesh would be
        // copied.
        return std::move(solid_);
    }

private:
    void MakeMic() {
        // The rings go from the bottom up. The last one, at 0.058, ends inside the ball, whose
        // lowest point is 0.078 - 0.024 = 0.054, so no gap shows between them.
        Turned({{-0.105f, 0.008f, own_ * 0.55f}, {0.040f, 0.0135f, own_ * 0.55f}, {0.050f, 0.0165f, Gold}, {0.058f, 0.0165f, Gold}}, Glossy);
        Round({0, 0.078f, 0}, 0.024f, {0.80f, 0.83f, 0.90f}, Glossy);
    }
    void MakeSparkler() {
        Stick(-0.05f, 0.13f, 0.0022f, Brown);
        // Three stars share one middle and face 0, 60 and 120 degrees around, so that some points
        // are seen from each side. They grow from 0.030 to 0.046, and only the first is white.
        for (int i = 0; i < 3; ++i) Append(Star({{0, 0.14f, 0}, Way(i * 60.0f, 20), {0, 1, 0}, {}}, i ? Yellow : White, 0.030f + i * 0.008f, Plain));
    }
    void MakeBouquet() {
        Turned({{-0.075f, 0.010f, light_}, {-0.03f, 0.014f, light_}, {0.045f, 0.055f, light_}, {0.050f, 0.060f, White}}, Plain);
        for (int i = 0; i < 9; ++i) {
            // The first flower looks straight up, the others lean out at 30, 48 or 66 degrees.
            // Steps of 51 degrees nearly meet again after seven flowers, but the eighth after the
            // first differs in height: i = 1 stands at 48 degrees, i = 8 at 66.
            const Vector3 way = Way(i * 51.0f, i ? 30.0f + i % 3 * 18 : 90);
            // The third vector must not run along the way the flower faces, or it couldn't settle
            // how the flower is turned. At 66 degrees way.y is already 0.91, so those flowers take
            // the z axis like the upright one.
            Append(Flower({Vector3(0, 0.045f, 0) + way * Vector3(0.052f, 0.045f, 0.052f), way, std::abs(way.y) > 0.9f ? Vector3(0, 0, 1) : Vector3(0, 1, 0), {}}, i % 3 ? i % 2 ? own_ : White : light_, 0.026f, Plain));
        }
    }
    void MakeLetter() {
        // The second argument holds half sizes: the front lies at x = 0.01 + 0.002 = 0.012, just
        // where the flower is put.
        Box({0.01f, 0.060f, 0}, {0.002f, 0.042f, 0.062f}, White);
        Append(Flower({{0.012f, 0.060f, 0}, {1, 0, 0}, {0, 1, 0}, {}}, Red, 0.011f, Plain));
    }
    void MakeCard() {
        Box({0.01f, 0.062f, 0}, {0.0015f, 0.045f, 0.031f}, White);
        Append(Star({{0.0115f, 0.062f, 0}, {1, 0, 0}, {0, 1, 0}, {}}, own_, 0.020f, Plain));
    }
    void MakeCup() {
        // Only Held reads this, after the shape is finished, so it could be set at any point in
        // the method.
        isLying_ = true;
        // After the rim at 0.054 the outline turns inward and down to 0.050, which makes the
        // surface of the drink. The last radius is 0.001, so the closing cap is too small to
        // notice.
        Turned({{0, 0.022f, White}, {0.006f, 0.027f, White}, {0.030f, 0.036f, White}, {0.036f, 0.037f, own_}, {0.048f, 0.039f, own_}, {0.054f, 0.0395f, White}, {0.050f, 0.035f, {0.78f, 0.50f, 0.30f}}, {0.050f, 0.001f, {0.78f, 0.50f, 0.30f}}}, Glossy);
        // The upper end of the handle starts at 0.036, inside the wall, which is about 0.038 wide
        // at that height; the lower end touches the wall by its thickness.
        Append(Cord({{0.036f, 0.042f, 0}, {0.058f, 0.040f, 0}, {0.060f, 0.022f, 0}, {0.033f, 0.016f, 0}}, 0.0045f, {}, White, Glossy));
    }
    void MakeCake() {
        isLying_ = true;
        Turned({{0, 0.026f, own_}, {0.034f, 0.036f, light_}, {0.036f, 0.042f, White}, {0.050f, 0.036f, White}, {0.062f, 0.022f, White}, {0.070f, 0.006f, White}}, Plain);
        Round({0, 0.076f, 0}, 0.011f, Red, Glossy);
    }
    void MakeLemon() {
        isLying_ = true;
        // The height of the middle equals the radius upward, so the fruit rests on y = 0. Other
        // round props keep to this too.
        Append(Ball({0, 0.030f, 0}, {0.040f, 0.030f, 0.030f}, {}, Yellow, Glossy, 16));
        Append(Ball({0.040f, 0.030f, 0}, {0.008f, 0.007f, 0.007f}, {}, Yellow * 0.95f, Glossy, 8));
    }
    void MakeBook() {
        isLying_ = true;
        // The pages are 4 mm smaller than the covers to each side, so the covers stand out around
        // them.
        Box({0, 0.015f, 0}, {0.058f, 0.013f, 0.080f}, White);
        Box({0, 0.030f, 0}, {0.062f, 0.002f, 0.084f}, own_);
        Box({0, 0.001f, 0}, {0.062f, 0.002f, 0.084f}, own_);
        Box({-0.061f, 0.015f, 0}, {0.002f, 0.015f, 0.084f}, own_ * 0.85f);
    }
    void MakeJar() {
        isLying_ = true;
        Turned({{0, 0.030f, {1, 0.72f, 0.36f}}, {0.004f, 0.036f, {1, 0.72f, 0.36f}}, {0.062f, 0.036f, {1, 0.80f, 0.46f}}, {0.070f, 0.030f, White}, {0.072f, 0.036f, own_}, {0.088f, 0.036f, own_}, {0.089f, 0.001f, own_}}, Glossy);
    }
    void MakePearl() {
        isLying_ = true;
        Append(Ball({0, 0.008f, 0}, {0.046f, 0.010f, 0.038f}, {}, light_, Plain, 16));
        Round({0, 0.030f, 0}, 0.016f, White, Glossy);
    }
    void MakeCrane() {
        isLying_ = true;
        Fold({{0, 0.010f, -0.048f}, {0.024f, 0.030f, 0}, {0, 0.010f, 0.048f}, {-0.024f, 0.030f, 0}}, Red);
        for (float side : {-1.0f, 1.0f}) {
            // For the side of -1 the x coordinates are mirrored; a darker red tells the two wings
            // apart.
            Fold({{side * 0.008f, 0.020f, -0.036f}, {side * 0.056f, 0.108f, -0.020f}, {side * 0.008f, 0.020f, 0.036f}, {0, 0.030f, 0}}, side > 0 ? Red : Red * 0.84f);
            // The same strip serves at both ends of the body. The white fold below is set on the
            // tip at z = 0.086, which makes that end the head.
            Fold({{0, 0.010f, side * 0.020f}, {0.010f, 0.030f, side * 0.034f}, {0, 0.090f, side * 0.086f}, {-0.010f, 0.008f, side * 0.054f}}, Red * 0.92f);
        }
        Fold({{0, 0.090f, 0.086f}, {0.006f, 0.080f, 0.078f}, {0, 0.068f, 0.112f}, {-0.006f, 0.084f, 0.084f}}, White);
        solid_.Each([](Vertex& vertex) { vertex.at = Maths::AngleAxis(135.0f, {0, 1, 0}) * vertex.at; });  // turned so that its side is seen
    }
    void MakeSprout() {
        isLying_ = true;
        // The last two rings are the soil: it begins 2 mm below the rim and rises to 0.052 in the
        // middle, so the stem, starting at 0.05, grows out of it.
        Turned({{0, 0.024f, {0.85f, 0.52f, 0.36f}}, {0.040f, 0.036f, {0.85f, 0.52f, 0.36f}}, {0.042f, 0.040f, {0.92f, 0.60f, 0.42f}}, {0.052f, 0.040f, {0.92f, 0.60f, 0.42f}}, {0.050f, 0.034f, Brown * 0.8f}, {0.052f, 0.001f, Brown * 0.8f}}, Plain);
        Append(Cord({{0, 0.05f, 0}, {0.003f, 0.075f, 0}, {0, 0.095f, 0}}, 0.003f, {}, Green, Plain));
        for (float side : {-1.0f, 1.0f}) Append(Ball({side * 0.024f, 0.104f, 0}, {0.024f, 0.005f, 0.012f}, {}, Green, Plain, 10));
    }
    void MakeQueen() {
        isLying_ = true;
        Turned({{0, 0.022f, White}, {0.008f, 0.022f, White}, {0.012f, 0.014f, White}, {0.050f, 0.008f, White}, {0.060f, 0.014f, own_}, {0.064f, 0.009f, White}, {0.080f, 0.015f, White}, {0.083f, 0.006f, White}}, Glossy);
        Round({0, 0.090f, 0}, 0.007f, Gold, Glossy);
    }
    void MakeBrush() {
        Stick(-0.08f, 0.075f, 0.0045f, Brown);
        Turned({{0.070f, 0.006f, {0.8f, 0.83f, 0.9f}}, {0.088f, 0.007f, {0.8f, 0.83f, 0.9f}}, {0.092f, 0.009f, own_}, {0.108f, 0.008f, own_}, {0.124f, 0.001f, own_}}, Plain);
    }
    void MakeHammer() {
        Stick(-0.09f, 0.10f, 0.007f, Brown);
        // Reaches from 0.093 to 0.123 and so encloses the end of the handle at 0.10.
        Box({0.006f, 0.108f, 0}, {0.038f, 0.015f, 0.015f}, {0.62f, 0.66f, 0.76f}, Glossy);
    }
    void MakeBall() {
        isLying_ = true;
        Round({0, 0.098f, 0}, 0.098f, White, Glossy);
        for (int i = 0; i < 3; ++i) {
            std::vector<Vector3> line;
            // 17 points in steps of an eighth of Pi: the last falls on the first and closes the
            // loop. The radius is half a millimetre more than the ball's, so the cord lies partly
            // sunk in the surface.
            for (int k = 0; k <= 16; ++k) line.push_back(Vector3(0, 0.098f, 0) + Maths::AngleAxis(i * 60.0f, {1, 0.4f, 0.2f}) * Vector3(std::cos(k * Maths::Pi / 8), std::sin(k * Maths::Pi / 8), 0) * 0.0985f);
            Append(Cord(line, 0.004f, {}, i ? Yellow : own_, Plain, 32));
        }
    }
    void MakeYarn() {
        isLying_ = true;
        Round({0, 0.040f, 0}, 0.040f, own_, Plain);
        for (int i = 0; i < 7; ++i) {
            std::vector<Vector3> line;
            // Each loop is tilted by another angle about another axis, so the threads cross
            // instead of lying side by side. The 13 points again make a full circle.
            for (int k = 0; k <= 12; ++k) line.push_back(Vector3(0, 0.040f, 0) + Maths::AngleAxis(i * 41.0f, Way(i * 77.0f, 25)) * Vector3(std::cos(k * Maths::Pi / 6), std::sin(k * Maths::Pi / 6), 0) * 0.0405f);
            Append(Cord(line, 0.0035f, {}, i % 2 ? light_ : own_ * 0.9f, Plain, 24));
        }
    }
    void MakeLens() {
        Turned({{-0.10f, 0.008f, Brown}, {-0.01f, 0.010f, Brown}, {0, 0.008f, Gold}, {0.020f, 0.006f, Gold}}, Glossy);
        Disc({0, 0.066f, 0}, {0.003f, 0.043f, 0.043f}, {0.66f, 0.86f, 0.98f}, Plain);
        Disc({0.004f, 0.078f, 0.014f}, {0.002f, 0.010f, 0.016f}, White, Plain);
        // Covers the edge of the glass. Its lowest point, 0.066 - 0.046 = 0.020, is where the
        // handle ends.
        Hoop({0, 0.066f, 0}, 0.046f, {1, 0, 0}, 0.0055f, Gold);
    }
    void MakeRose() {
        Stick(-0.13f, 0.06f, 0.003f, Green);
        for (const float side : {-1.0f, 1.0f}) Disc({0.004f, 0.010f + side * 0.012f, side * 0.024f}, {0.004f, 0.010f, 0.022f}, Green, Plain);
        Rose({0, 0.074f, 0}, 0.019f);
    }
    void MakeRoses() {
        Turned({{-0.105f, 0.012f, light_}, {-0.05f, 0.016f, light_}, {-0.045f, 0.020f, Gold}, {-0.030f, 0.020f, Gold}, {-0.029f, 0.022f, light_}, {0.055f, 0.078f, light_}, {0.060f, 0.086f, White}}, Plain);
        // Ten roses in three rounds, each nearer to the middle and higher than the one before.
        for (const auto& [count, away, high] : {std::tuple{6, 0.070f, 0.062f}, {3, 0.036f, 0.082f}, {1, 0.0f, 0.094f}})
            for (int i = 0; i < count; ++i) Rose(Vector3(0, high, 0) + Way(i * 360.0f / count, 0) * away, 0.017f);
    }
    void MakeKey() {
        Stick(-0.045f, 0.055f, 0.0055f, Gold);
        for (const float high : {-0.040f, -0.022f}) Box({0, high, 0.014f}, {0.003f, 0.005f, 0.012f}, Gold, Glossy);
        Hoop({0, 0.080f, 0}, 0.024f, {1, 0, 0}, 0.0055f, Gold);
        Append(Star({{0.004f, 0.080f, 0}, {1, 0, 0}, {0, 1, 0}, {}}, own_, 0.016f, Plain));
    }
    void MakeCoins() {
        isLying_ = true;
        for (int i = 0; i < 12; ++i) {
            // i / 4 is a whole number, so it gives three layers of four coins, at 0.004, 0.013 and
            // 0.022. A coin is 10 mm thick and a layer only 9 mm higher than the last, so they
            // touch.
            const float high = 0.004f + i / 4 * 0.009f, away = i < 4 ? 0.034f : i < 8 ? 0.022f : 0.008f;
            const Vector3 at = Way(i * 97.0f, 0) * away;
            Disc({at.x, high, at.z}, {0.021f, 0.005f, 0.021f}, Gold * (i % 3 ? 1.0f : 0.9f), Glossy);
        }
    }
    // A strip of film, pulled off its reel. The other hand holds the reel below.
    void MakeFilm() {
        constexpr Color dark{0.26f, 0.20f, 0.24f}, steel{0.84f, 0.86f, 0.92f};
        constexpr float reel = -0.43f;
        for (int i = 0; i < 8; ++i) {
            // A piece is 0.052 high but the next begins 0.050 lower; the overlap of 2 mm makes one
            // unbroken strip.
            const float high = 0.035f - i * 0.050f;
            Box({0.010f, high, 0}, {0.0015f, 0.026f, 0.036f}, dark);
            // A little thicker than the dark strip, so the picture stands out on both faces and
            // doesn't lie in the same plane. The holes below do likewise.
            Box({0.010f, high, 0}, {0.0025f, 0.019f, 0.023f}, i % 3 ? Color{1, 0.92f, 0.70f} : light_);
            for (const float side : {-1.0f, 1.0f})
                for (const float hole : {-0.014f, 0.010f}) Box({0.010f, high + hole, side * 0.0295f}, {0.0025f, 0.005f, 0.003f}, White);
        }
        Disc({0, reel, 0}, {0.012f, 0.078f, 0.078f}, dark, Glossy);
        for (const float side : {-1.0f, 1.0f}) {
            Disc({side * 0.010f, reel, 0}, {0.006f, 0.066f, 0.066f}, steel, Glossy);
            for (int i = 0; i < 5; ++i) Disc(Vector3(side * 0.014f, reel, 0) + Vector3(0, std::cos(i * 72 * Maths::ToRadians), std::sin(i * 72 * Maths::ToRadians)) * 0.040f, {0.003f, 0.016f, 0.016f}, dark, Plain);
            Disc({side * 0.015f, reel, 0}, {0.003f, 0.012f, 0.012f}, own_, Plain);
        }
        Hoop({0, reel, 0}, 0.080f, {1, 0, 0}, 0.006f, steel);
    }
    void MakeFlask() {
        isLying_ = true;
        Turned({{0, 0.034f, Red}, {0.006f, 0.038f, Red}, {0.130f, 0.038f, Red}, {0.150f, 0.026f, {0.84f, 0.87f, 0.92f}}, {0.162f, 0.026f, {0.84f, 0.87f, 0.92f}}, {0.164f, 0.020f, Yellow}, {0.164f, 0.001f, Yellow}}, Glossy);
        // Bands 0.8 mm wider than the body. Turned closes them with caps, but those lie hidden
        // inside the flask. The flower sits halfway between them: (0.046 + 0.096) / 2 = 0.071.
        for (const float high : {0.036f, 0.096f}) Turned({{high, 0.0388f, White}, {high + 0.010f, 0.0388f, White}}, Plain);
        Append(Flower({{0, 0.071f, -0.039f}, {0, 0, -1}, {0, 1, 0}, {}}, Yellow, 0.018f, Plain));
    }
    void MakeStar() {
        isLying_ = true;
        // Two pairs back to back, so the star looks the same from the front and from behind.
        for (const float side : {-1.0f, 1.0f}) {
            Append(Star({{0, 0.115f, side * 0.006f}, {0, 0, side}, {0, 1, 0}, {}}, Yellow, 0.085f, Glossy));
            Append(Star({{0, 0.115f, side * 0.016f}, {0, 0, side}, {0, 1, 0}, {}}, White, 0.045f, Plain));
        }
    }
    void MakeSun() {
        isLying_ = true;
        for (int i = 0; i < 12; ++i) {
            const float a = i * 30 * Maths::ToRadians;
            const Vector3 way(std::cos(a), std::sin(a), 0);
            // Even rays are long, odd ones short. The ray that points straight down is i = 9, a
            // short one, and ends at 0.13 - 0.125 = 0.005; a long one would end below the palm.
            Append(Cord({Vector3(0, 0.13f, 0) + way * 0.105f, Vector3(0, 0.13f, 0) + way * (i % 2 ? 0.125f : 0.145f)}, 0.007f, {}, Yellow, Plain));
        }
        Round({0, 0.13f, 0}, 0.088f, {1, 0.90f, 0.48f}, Glossy);
    }
    void MakeSparrow() {
        isLying_ = true;
        const Color back{0.66f, 0.44f, 0.30f};
        Disc({0, 0.030f, 0}, {0.038f, 0.026f, 0.024f}, {0.98f, 0.92f, 0.82f}, Plain);
        Disc({-0.010f, 0.036f, 0}, {0.036f, 0.022f, 0.026f}, back, Plain);
        Round({0.030f, 0.056f, 0}, 0.021f, back, Plain);
        Disc({0.036f, 0.051f, 0}, {0.017f, 0.014f, 0.021f}, White, Plain);
        Disc({0.054f, 0.054f, 0}, {0.009f, 0.004f, 0.005f}, {0.95f, 0.66f, 0.26f}, Plain);
        for (const float side : {-1.0f, 1.0f}) Round({0.042f, 0.060f, side * 0.016f}, 0.0042f, {0.2f, 0.13f, 0.12f}, Glossy);
        Fold({{-0.035f, 0.040f, -0.010f}, {-0.085f, 0.056f, -0.014f}, {-0.085f, 0.056f, 0.014f}, {-0.035f, 0.040f, 0.010f}}, back * 0.8f);
    }

    static const std::map<std::string_view, void (PropMaker::*)()> Things;
    // One level of a turned shape: its height, its distance from the y axis and the colour of its
    // edge.
    struct Ring {
        float high, radius;
        Color color;
    };
    // A vector of length 1 from two angles in degrees. Way(0, 0) is the z axis, Way(90, 0) the x
    // axis, and 90 for up gives the y axis whatever around is.
    static Vector3 Way(float around, float up) {
        const float a = around * Maths::ToRadians, e = up * Maths::ToRadians;
        return {std::sin(a) * std::cos(e), std::sin(e), std::cos(a) * std::cos(e)};
    }
    void Append(const Solid& other) { solid_.Append(other); }

    // Turns an outline around the y axis. Needs at least one ring. Each ring is joined to the one
    // before; the first and the last are closed with caps, so four rings give three bands and two
    // caps.
    void Turned(const std::vector<Ring>& rings, int material) {
        constexpr int around = 18;
        Solid piece;
        std::vector<int> last;
        for (size_t ring = 0; ring < rings.size(); ++ring) {
            std::vector<int> next;
            for (int i = 0; i < around; ++i) {
                const float angle = 2 * Maths::Pi * i / around;
                Vertex vertex({std::cos(angle) * rings[ring].radius, rings[ring].high, std::sin(angle) * rings[ring].radius});
                vertex.color = rings[ring].color;
                next.push_back(piece.Add(vertex));
            }
            if (ring) piece.Bridge(last, next, true, material);
            else piece.Cap(next, true, material);
            last = next;
        }
        piece.Cap(last, false, material);
        // Done for the piece alone, before it joins solid_: the test needs a middle that belongs
        // to this one shape.
        Outward(piece, {0, (rings.front().high + rings.back().high) / 2, 0});
        Append(piece);
    }
    // Flips a piece whose surface faces inward.
    static void Outward(Solid& piece, Vector3 middle) {
        float sum = 0;
        for (const Polygon& polygon : piece.polygons) {
            const auto& c = polygon.corners;
            const Vector3 a = piece.vertices[c[0]].at, normal = Maths::Cross(piece.vertices[c[1]].at - a, piece.vertices[c[2]].at - a);
            // Adds up signed volumes, measured from the middle by the first three corners of each
            // polygon. The total decides, so a few surfaces that rightly look toward the middle,
            // such as the inside of a rim, don't turn the piece over. The polygons must agree with
            // each other beforehand, as they are only flipped together.
            sum += Maths::Dot(normal, a - middle);
        }
        if (sum < 0) piece.Flip();
    }

    // The lower end is a fifth thinner: a width of 0.007 starts at 0.0056.
    void Stick(float from, float to, float width, const Color& color) { Turned({{from, width * 0.8f, color}, {to, width, color}}, Plain); }
    void Disc(Vector3 at, Vector3 radii, const Color& color, int material) { Append(Ball(at, radii, {}, color, material, 18)); }
    void Round(Vector3 at, float radius, const Color& color, int material) { Disc(at, {radius, radius, radius}, color, material); }
    // Petals lie around the bud, the outer ones lower.
    void Rose(Vector3 at, float petal) {
        // Measured in petals, so the flower can be scaled: the tops of the outer petals reach 1,
        // those of the inner ones 1.5 and the bud 1.89 above the given point.
        for (int i = 0; i < 5; ++i) Round(at + Way(i * 72.0f, 0) * (petal * 1.25f), petal, Red * (i % 2 ? 0.88f : 0.82f), Plain);
        for (int i = 0; i < 4; ++i) Round(at + Way(i * 90.0f, 0) * (petal * 0.75f) + Vector3(0, petal * 0.6f, 0), petal * 0.9f, Red * (i % 2 ? 1.0f : 0.94f), Plain);
        Round(at + Vector3(0, petal * 1.15f, 0), petal * 0.74f, Red * 0.8f, Plain);
    }
    void Hoop(Vector3 middle, float radius, Vector3 axis, float width, const Color& color) {
        // The axis should be level and of length 1. One along y would make side zero and flatten
        // the hoop to a line.
        const Vector3 side = Maths::Cross(axis, {0, 1, 0});
        std::vector<Vector3> line;
        for (int i = 0; i <= 16; ++i) line.push_back(middle + (side * std::cos(i * Maths::Pi / 8) + Vector3(0, 1, 0) * std::sin(i * Maths::Pi / 8)) * radius);
        Append(Cord(line, width, {}, color, Glossy, 32));
    }

    void Box(Vector3 middle, Vector3 half, const Color& color, int material = Plain) {
        Solid box;
        for (int i = 0; i < 8; ++i) {
            // The bits of i choose the signs of x, y and z: corner 5 is 1 + 4, so it lies at +x,
            // -y, +z.
            Vertex vertex(middle + half * Vector3(i & 1 ? 1 : -1, i & 2 ? 1 : -1, i & 4 ? 1 : -1));
            vertex.color = color;
            box.Add(vertex);
        }
        // Neighbours in each list differ in one bit, so the sides are walked around and never
        // crossed. All six run in the same sense, which Outward relies on.
        for (const auto& [a, b, c, d] : {std::array{0, 1, 3, 2}, {4, 6, 7, 5}, {0, 4, 5, 1}, {2, 3, 7, 6}, {0, 2, 6, 4}, {1, 5, 7, 3}}) box.Quad(a, b, c, d, material);
        Outward(box, middle);
        Append(box);
    }
    // Paper, folded between the second and the fourth corner.
    void Fold(const std::vector<Vector3>& corners, const Color& color) {
        Solid paper;
        for (int i = 0; i < 4; ++i) {
            Vertex vertex(corners[i]);
            vertex.color = i % 2 ? color : color * 0.9f;
            paper.Add(vertex);
        }
        // Both triangles share the edge from 1 to 3, the crease. A sheet has no inside, so Outward
        // isn't asked.
        paper.Triangle(0, 1, 3), paper.Triangle(1, 2, 3);
        Append(paper);
    }

    const Color own_, light_;
    Solid solid_;
    // False means held in the fist; the methods for props that lie on the palm set it.
    bool isLying_ = false;
};

// A new prop needs a method above and an entry here. The names are literals, so the views stay
// valid as long as the program runs.
const std::map<std::string_view, void (PropMaker::*)()> PropMaker::Things{
    {"mic", &PropMaker::MakeMic}, {"sparkler", &PropMaker::MakeSparkler}, {"bouquet", &PropMaker::MakeBouquet},
    {"letter", &PropMaker::MakeLetter}, {"card", &PropMaker::MakeCard}, {"cup", &PropMaker::MakeCup},
    {"cake", &PropMaker::MakeCake}, {"lemon", &PropMaker::MakeLemon}, {"book", &PropMaker::MakeBook},
    {"jar", &PropMaker::MakeJar}, {"pearl", &PropMaker::MakePearl}, {"crane", &PropMaker::MakeCrane},
    {"sprout", &PropMaker::MakeSprout}, {"queen", &PropMaker::MakeQueen}, {"brush", &PropMaker::MakeBrush},
    {"hammer", &PropMaker::MakeHammer}, {"ball", &PropMaker::MakeBall}, {"yarn", &PropMaker::MakeYarn},
    {"lens", &PropMaker::MakeLens}, {"rose", &PropMaker::MakeRose}, {"roses", &PropMaker::MakeRoses},
    {"key", &PropMaker::MakeKey}, {"coins", &PropMaker::MakeCoins}, {"film", &PropMaker::MakeFilm},
    {"flask", &PropMaker::MakeFlask}, {"star", &PropMaker::MakeStar}, {"sun", &PropMaker::MakeSun},
    {"sparrow", &PropMaker::MakeSparrow}};

}  // namespace

Model Holding(const Model& body, std::string_view prop, const Color& own) {
    // All work is done on this copy; if the name is unknown and an error is raised, body is
    // unchanged.
    Model model = body;
    if (prop.empty() || prop == "none") return model;
    Part& part = model.parts.emplace_back(Part{"prop", PropMaker(prop, own).Held(), {"figures/mat_cloth", "figures/mat_cloth_gloss"}});
    part.FindNormals();
    return model;
}

}  // namespace Figures
