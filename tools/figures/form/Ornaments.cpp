/*
 * Builds the meshes of bows, flowers, stars, buttons, balls and cords. Apart from balls and cords,
 * they are laid out in a spot's own axes (sideways, toward its top, outward) and take over its
 * bone weights and its offsets for slighter and fuller figures, so that an ornament moves with
 * what it sits on. Rings of vertices are added first, then bridged and capped; most pieces are
 * finally given outward directions through Face, before Append joins them into a larger thing.
 * Nothing is kept between calls except constant tables.
 */
#include "tools/figures/form/Ornaments.h"

#include "tools/figures/form/Folds.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

// Besides the weights, `slight` and `full` are copied, so that the vertex shifts with the cloth on
// other figures.
Vertex VertexOn(const Spot& spot, float side, float top, float out, const Color& color) {
    Vertex vertex(spot.On(side, top, out), spot.weights);
    vertex.slight = spot.slight;
    vertex.full = spot.full;
    return vertex.Paint(color, 0.8f);
}
// Returns the new vertex's index, from which the callers build their rings.
int Put(Solid& solid, const Spot& spot, float side, float top, float out, const Color& color) {
    return solid.Add(VertexOn(spot, side, top, out, color));
}

// A ball that sits on the spot, `out` metres from the cloth.
Solid Bead(const Spot& spot, float out, Vector3 radii, const Color& color, int material, int around) {
    // The radii lie along the model's axes, not the spot's: on a spot that faces sideways, the z
    // radius does not point outward.
    Solid bead = Ball(spot.On(0, 0, out), radii, spot.weights, color, material, around);
    // Ball() gets weights but no spot, so the offsets for other figures are added here.
    for (Vertex& v : bead.vertices) {
        v.slight = spot.slight;
        v.full = spot.full;
    }
    return bead;
}

// A flat piece. `rim` is its outline, relative to its middle; `domed`: how far the middle stands out.
Solid Plate(const Spot& spot, const std::vector<Vector2>& rim, float thickness, const Color& color, int material, float domed = 0) {
    Solid solid;
    // Each ring has one vertex for each point of the rim, in the same order, so that Bridge joins
    // corners that belong together.
    std::vector<int> back, front, inner;
    for (Vector2 p : rim) {
        back.push_back(Put(solid, spot, p.x, p.y, 0, color * 0.85f));
        front.push_back(Put(solid, spot, p.x, p.y, thickness, color));
        // At 55% of the outline, the plate already has 80% of its dome. A star of size 1 rises
        // from 0.18 at the rim to 0.356 here and 0.40 in the middle: steep outside, nearly flat
        // inside.
        inner.push_back(Put(solid, spot, p.x * 0.55f, p.y * 0.55f, thickness + domed * 0.8f, color));
    }
    solid.Bridge(back, front, Solid::Closed, material);
    solid.Bridge(front, inner, Solid::Closed, material);
    solid.Cap(inner, Solid::Last, material);
    // Cap has added the middle as the last vertex. It must be moved before anything else is added.
    solid.vertices.back().at = spot.On(0, 0, thickness + domed);
    solid.Face(solid.vertices.size() - 1, spot.out);
    return solid;
}

// Half of a bow, with folds painted on it: a soft cushion that widens from the knot, or a flat band whose end is open.
Solid Loop(const Spot& spot, const Color& color, float size, int material, float side, const Hanging& ends) {
    // The cross-section that all rings share. `up` and `out` are multiplied by a ring's height and
    // thickness; the last two points are the back.
    constexpr struct {
        float up, out, tone;
    } around[] = {{1, 0, 0.96f},          {0.56f, 0.88f, 1.03f}, {0, 1, 1}, {-0.56f, 0.88f, 0.95f}, {-1, 0, 0.86f},
                  {-0.5f, -0.75f, 0.84f}, {0.5f, -0.75f, 0.84f}};
    // Lengths are relative to the bow's size. As `up` of the cross-section goes from -1 to 1,
    // `height` is half of the ring's full height.
    struct Ring {
        float away, up, height, thickness, slant = 0, tone = 1;  // slant: how much nearer to the knot its front is
    };
    static const std::vector<Ring> cushion{
        {0.05f, 0.01f, 0.11f, 0.08f}, {0.25f, 0.055f, 0.25f, 0.13f}, {0.50f, 0.11f, 0.37f, 0.17f}, {0.76f, 0.15f, 0.44f, 0.16f},
        {0.96f, 0.16f, 0.41f, 0.12f}, {1.09f, 0.155f, 0.29f, 0.07f}, {1.15f, 0.15f, 0.12f, 0.02f},
    };
    // The last two rings are its inside, which is darker.
    static const std::vector<Ring> band{{0.05f, 0.01f, 0.13f, 0.08f},
                                        {0.32f, 0.07f, 0.25f, 0.13f},
                                        {0.66f, 0.11f, 0.36f, 0.15f, 0.03f},
                                        {0.98f, 0.08f, 0.41f, 0.13f, 0.09f},
                                        {0.98f, 0.08f, 0.39f, 0.11f, 0.09f, 0.74f},
                                        {0.80f, 0.09f, 0.30f, 0.06f, 0.03f, 0.66f}};
    const std::vector<Ring>& rings = ends.isOpen ? band : cushion;
    // A flat bow's rings sink by 0.55 of their distance from the knot: the cushion's ring at 0.96
    // goes from 0.16 up to 0.16 - 0.528 = -0.368.
    const float droops = ends.isFlat ? 0.55f : 0, deep = ends.isFlat ? 0.45f : 1;
    Solid loop;
    // The last ring's indices are kept, for the cap that closes the loop there.
    const std::vector<int> end =
        loop.AddRows(int(rings.size()), int(std::size(around)), Solid::Closed, material,
                     [&](int row, int column) {
                         const Ring& ring = rings[row];
                         const auto& edge = around[column];
                         // Darkest at the knot, with a factor of 0.84 at 0.05, and without this
                         // shade from 0.4 on.
                         const float shade = Maths::Lerp(0.84f, 1.0f, SmoothStep(0.05f, 0.4f, ring.away)) * edge.tone * ring.tone;
                         // The 0.12 holds the loop off the cloth: the back of the cushion's
                         // thickest ring comes to 0.12 - 0.75 * 0.17 = -0.0075 sizes, which just
                         // reaches it.
                         const float up = ring.up - droops * ring.away + edge.up * ring.height, outward = deep * (0.12f + edge.out * ring.thickness);
                         // With a slant of 0.09, the band's end lies at 0.98 - 0.09 = 0.89 in
                         // front but at about 1.05 behind, so that its opening shows from the
                         // front.
                         Vertex vertex = VertexOn(spot, side * size * (ring.away - ring.slant * edge.out), size * up, size * outward, color * shade);
                         // 1.15 is where the cushion's last ring lies, so its texture uses the
                         // panel's full length; the band ends at 0.98 / 1.15, about 0.85.
                         vertex.uv = OnPanel(Panel::Bow, 0.5f + 0.5f * edge.up, ring.away / 1.15f);
                         return vertex;
                     })
            .back();
    loop.Cap(end, Solid::Last, material);
    // Outward is away from the middle of a corner's own ring, so this must repeat the droop and
    // the 0.12 from above. The vertex that Cap added has no ring; the minimum counts it to the
    // last one.
    loop.Face([&](size_t corner) {
        const Ring& ring = rings[std::min(corner / std::size(around), rings.size() - 1)];
        return loop.vertices[corner].at - spot.On(side * size * ring.away, size * (ring.up - droops * ring.away), size * deep * 0.12f);
    });
    return loop;
}

// How deep the deepest of these vertices lies inside the cloth below.
float Sunk(const Hanging& ends, const Solid& ribbon, const std::vector<int>& ring) {
    if (!ends.sunk) return 0;
    // Negative depths are kept, so a ring that floats above the cloth is drawn down to it, by one
    // metre at most.
    float deepest = -1;
    for (const int corner : ring) deepest = std::max(deepest, ends.sunk(ribbon.vertices[corner].at));
    return deepest;
}

// One of the two ends that hang from a bow. It is folded along its middle and notched.
Solid Ribbon(const Spot& spot, const Color& color, float size, int material, float side, const Hanging& ends) {
    // Needs a direction of length one that isn't parallel to the spot's outward direction, or
    // nothing would be left to normalize.
    const Vector3 away = Maths::Normalize(spot.out - ends.direction * Maths::Dot(spot.out, ends.direction));  // away from the cloth below the ends
    // Two edges, and between them the crease's front and back, slightly off the middle.
    constexpr struct {
        float across, out, tone;
    } around[] = {{1, 0, 0.98f}, {0.1f, 1, 0.84f}, {-1, 0, 0.92f}, {0.1f, -0.3f, 0.84f}};
    const float length = size * ends.length * 1.15f;
    // A bow of size 0.1 with ends of length 1 has 0.115 m of ribbon and so 4 steps, or 16 if fine.
    const int steps = (length > 0.12f ? 7 : 4) * (ends.isFine ? 4 : 1);
    Solid ribbon;
    std::vector<int> last;
    std::vector<Vector3> middles;
    for (int row = 0; row <= steps; ++row) {
        // The power puts the rows closer together near the knot: the first of 4 steps is at 0.14
        // rather than 0.25. `side` shifts the wave's phase, so the two ends aren't mirror images.
        const float t = std::pow(float(row) / steps, 1.4f), wave = std::sin(t * 7 + side) * 0.035f * t;  // the cloth below bends most near the knot
        const Vector3 hung = ends.direction * (length * t) + away * (size * (0.06f + 0.03f * std::sin(t * 6)));
        const Vector3 middle = spot.On(side * size * (0.07f + 0.30f * t + wave), 0, 0) + hung;
        std::vector<int> next;
        for (const auto& edge : around) {
            // The vertex is made at the spot only for its weights, offsets and colour; its place
            // is set next. The knot's shade fades out over the first third.
            Vertex v = VertexOn(spot, 0, 0, 0, color * Maths::Lerp(0.8f, edge.tone, std::min(1.0f, t * 3)));
            v.at = middle + spot.Side() * (side * edge.across * (size * (0.07f + 0.11f * t))) + away * (edge.out * size * 0.05f);
            // In the last row, only the crease is drawn back toward the knot, which leaves the two
            // edges as points.
            if (row == steps && edge.out != 0) v.at -= ends.direction * (size * 0.13f);
            // It is thin, so that its narrow sides and its end have no shade.
            v.normal = Maths::Normalize(away + spot.Side() * (side * edge.across * 0.4f));
            next.push_back(ribbon.Add(v));
        }
        // The ring is moved as a whole, so that it keeps its shape. From t = 1/8 on, it gets the
        // full correction.
        const Vector3 lifted = away * (Sunk(ends, ribbon, next) * std::min(1.0f, t * 8));  // the knot stays in place
        for (int corner : next) {
            Vertex& v = ribbon.vertices[corner];
            v.at += lifted;
            // Asked only after the lift, so that the weights fit the final place.
            if (ends.weights) v.weights = ends.weights(v.at, t);
        }
        // Must include the lift, as Face measures the outward directions from these middles.
        middles.push_back(middle + lifted);
        if (row) ribbon.Bridge(last, next, Solid::Closed, material);
        last = next;
    }
    // The tip is closed without a further vertex, so a corner's index divided by 4 remains its
    // row.
    ribbon.Quad(last[0], last[1], last[2], last[3], material);
    ribbon.Face([&](size_t corner) { return ribbon.vertices[corner].at - middles[corner / std::size(around)]; });
    return ribbon;
}

}  // namespace

// Here the ends hang along the spot's own downward direction, which follows a tilted cloth instead
// of pointing straight down.
Solid Bow(const Spot& spot, const Color& color, float size, int material, float hanging) {
    return Bow(spot, color, size, material, {hanging, -spot.Top(), {}});
}

Solid Bow(const Spot& spot, const Color& color, float size, int material, const Hanging& ends) {
    Solid bow;
    for (const float sign : {-1.0f, 1.0f}) {
        bow.Append(Loop(spot, color, size, material, sign, ends));
        // A length of 0 gives a bow without ends.
        if (ends.length > 0) bow.Append(Ribbon(spot, color, size, material, sign, ends));
    }
    // The knot hides where the halves begin: 0.05 and 0.07 sizes from the middle, within its
    // radius of 0.13.
    bow.Append(Bead(spot, size * 0.14f, Vector3(0.13f, 0.17f, 0.14f) * size, color * 0.94f, material, 6));
    return bow;
}

Solid Knot(const Spot& spot, const Color& color, float size, int material, const Hanging& ends) {
    Solid knot = Bead(spot, size * 0.10f, Vector3(0.22f, 0.26f, 0.18f) * size, color * 0.96f, material, 8);
    for (const float sign : {-1.0f, 1.0f}) knot.Append(Ribbon(spot, color, size, material, sign, ends));
    return knot;
}

// Two wreaths of petals around a yellow middle. The inner wreath is smaller, lighter, and turned by half a petal.
Solid Flower(const Spot& spot, const Color& color, float size, int material) {
    constexpr int petals = 5;
    // `turn` is a share of one petal's angle, `far` is relative to the wreath's width, and `up` to
    // the flower's size.
    constexpr struct {
        float turn, far, up, tone;
        // clang-format off
    } rim[] = {
        {0.00f, 0.48f, 0.06f, 0.74f},  // between two petals
        {0.14f, 0.84f, 0.16f, 0.96f},
        {0.36f, 1.03f, 0.16f, 1.02f},
        {0.64f, 1.03f, 0.16f, 1.02f},
        {0.86f, 0.84f, 0.16f, 0.94f},
    };
    // clang-format on
    Solid flower;
    for (const bool isInner : {false, true}) {
        const float width = size * (isInner ? 0.62f : 1), low = size * (isInner ? 0.10f : 0);
        const Color own = isInner ? Maths::Lerp(color, Color(1, 1, 1), 0.20f) : color;
        Solid wreath;
        std::vector<int> front, back;
        for (int petal = 0; petal < petals; ++petal)
            for (const auto& [turn, far, up, tone] : rim) {
                // Petal 1 with a turn of 0.36 is at 360 * 1.36 / 5, about 98 degrees from the top.
                // The inner wreath is 36 degrees further.
                const float angle = 2 * Maths::Pi * (petal + turn + (isInner ? 0.5f : 0)) / petals;
                const float x = std::sin(angle) * width * far, y = std::cos(angle) * width * far;
                front.push_back(Put(wreath, spot, x, y, low + size * up, own * tone));
                if (!isInner) back.push_back(Put(wreath, spot, x * 0.96f, y * 0.96f, low + size * (up - 0.07f), own * 0.8f));
            }
        if (!isInner) wreath.Bridge(back, front, Solid::Closed, material);  // the inner one lies on the other, so it needs no thickness
        wreath.Cap(front, Solid::Last, material);
        Vertex& middle = wreath.vertices.back();
        // The middle lies lower than the petals (0.05 against 0.16), which makes each wreath a
        // shallow cup.
        middle.Paint(own * 0.66f, 0.8f).at = spot.On(0, 0, low + size * 0.05f);
        wreath.Face(wreath.vertices.size() - 1, spot.out);
        flower.Append(wreath);
    }
    // It reaches from 0.08 to 0.32 sizes on a spot that faces ahead, and so covers the inner
    // wreath's middle at 0.15.
    flower.Append(Bead(spot, size * 0.20f, Vector3(0.17f, 0.17f, 0.12f) * size, {1, 0.86f, 0.45f}, material, 6));
    return flower;
}

Solid Star(const Spot& spot, const Color& color, float size, int material) {
    std::vector<Vector2> rim;
    for (int i = 0; i < 10; ++i) {
        // Even corners are the five tips, odd ones the notches between them. The first tip is at
        // 90 degrees, which is the spot's top.
        const float angle = Maths::Pi / 2 + 2 * Maths::Pi * i / 10, r = size * (i % 2 ? 0.48f : 1);
        rim.push_back({std::cos(angle) * r, std::sin(angle) * r});
    }
    return Plate(spot, rim, size * 0.18f, color, material, size * 0.22f);
}

// A low cone of eight sides without a back, as it lies on the cloth.
Solid Button(const Spot& spot, const Color& color, float size, int material) {
    Solid button;
    std::vector<int> rim;
    for (int i = 0; i < 8; ++i)
        rim.push_back(Put(button, spot, std::sin(Maths::Pi * i / 4) * size, std::cos(Maths::Pi * i / 4) * size, 0, color * 0.82f));
    button.Cap(rim, Solid::Last, material);
    Vertex& middle = button.vertices.back();
    middle.Paint(color, 0.8f).at = spot.On(0, 0, size * 0.55f);
    // 8 is the middle's index, after the rim's 0 to 7: change it together with the number of
    // corners.
    button.Face(8, spot.out);
    return button;
}

Solid Ball(Vector3 at, Vector3 radii, const Weights& weights, const Color& color, int material, int around) {
    Solid ball;
    // At least 2, so that there is a ring between the poles. With 6 around, there are 3 rows:
    // rings at -30 and 30 degrees, and 14 vertices.
    const int rows = std::max(around / 2, 2);
    const auto vertexAt = [&](float up, float turn) {
        return Vertex(at + Vector3(std::cos(turn) * std::cos(up), std::sin(up), std::sin(turn) * std::cos(up)) * radii, weights).Paint(color, 0.8f);
    };
    const int bottom = ball.Add(vertexAt(-Maths::Pi / 2, 0));
    // These triangles name vertices that don't exist yet: the first ring must be added right after
    // the bottom.
    for (int i = 0; i < around; ++i) ball.Triangle(bottom, bottom + 1 + (i + 1) % around, bottom + 1 + i, material);
    // The turn is negative to set the sense in which the rings run. Ball doesn't call Face, so the
    // sides of its polygons depend on this order.
    const std::vector<int> last =
        ball.AddRows(rows - 1, around, Solid::Closed, material,
                     [&](int row, int i) { return vertexAt(Maths::Pi * (row + 1) / rows - Maths::Pi / 2, -2 * Maths::Pi * i / around); })
            .back();
    const int top = ball.Add(vertexAt(Maths::Pi / 2, 0));
    for (int i = 0; i < around; ++i) ball.Triangle(last[i], last[(i + 1) % around], top, material);
    return ball;
}

Solid Cord(const std::vector<Vector3>& path, float width, const Weights& weights, const Color& color, int material, int rings, int around) {
    Solid cord;
    std::vector<int> last;
    Vector3 side;
    for (int ring = 0; ring <= rings; ++ring) {
        const float t = float(ring) / rings;
        // The direction is taken between points 2% of the path before and behind, or on one side
        // only at the ends. The factor lengthens a tiny difference before it is normalized.
        const Vector3 at = Along(path, t),
                      direction = Maths::Normalize((Along(path, std::min(t + 0.02f, 1.0f)) - Along(path, std::max(t - 0.02f, 0.0f))) * 1000);
        // The first side may be any that isn't nearly parallel to the path, so a steep start takes
        // z instead of y.
        if (ring == 0) side = std::abs(direction.y) < 0.9f ? Vector3(0, 1, 0) : Vector3(0, 0, 1);
        // Each ring starts from the previous ring's side and only makes it perpendicular again.
        // Choosing it anew would let the tube twist between rings.
        side = Maths::Normalize(side - direction * Maths::Dot(side, direction));
        const Vector3 other = Maths::Cross(direction, side);
        std::vector<int> next;
        for (int i = 0; i < around; ++i) {
            const float angle = 2 * Maths::Pi * i / around;
            next.push_back(cord.Add(Vertex(at + (side * std::cos(angle) + other * std::sin(angle)) * width, weights).Paint(color, 0.7f)));
        }
        if (ring) cord.Bridge(last, next, Solid::Closed, material);
        else cord.Cap(next, Solid::First, material);
        last = next;
    }
    cord.Cap(last, Solid::Last, material);
    cord.Face([&](size_t corner) { return cord.vertices[corner].at - Along(path, std::min(1.0f, float(corner / around) / rings)); });
    return cord;
}

}  // namespace tools::figures
