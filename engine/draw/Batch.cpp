/*
 * Collects a canvas's elements as triangles and draws them back to front in few draw calls. Each
 * addition is tested against the open clip planes, cut if needed, given an item in draws_ and
 * appended to shared vertex and index lists. As an element may join an earlier item, an item's
 * triangles can lie in several pieces, which Send gathers into one range before they are drawn.
 * Draw then walks the items in order and marks and unmarks masks around their content. Clips and
 * masks are stacks that affect only what is added while they are open.
 */
#include "engine/draw/Batch.h"

#include "engine/core/Log.h"
#include "engine/core/Maths.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Material.h"
#include "engine/draw/Shape.h"
#include "engine/draw/Target.h"

namespace {

constexpr size_t LookBack = 24;      // how many of the latest draws are searched for one that an element can join
constexpr float FlatWithin = 0.01f;  // the vertices of flat elements are at most this far from the canvas's plane
// Serves as infinity: AreaOf starts with it reversed, so that the first vertex replaces it, and
// CopyBehind recognizes an unbounded area by it.
constexpr float Everywhere = 1e9f;
// Ends a chain of Areas, whose links are indices.
constexpr uint32_t None = ~0u;

Material& PlainMaterial() {
    static const Asset<Material> material = Material::Make("Engine/Element");
    return *material;
}
// Marks the pixels inside a mask: with soft edges, where its picture isn't transparent, otherwise where it is at least half opaque.
Material& MaskMaterial(bool isSoft) {
    // There are two materials, so "_Least" is set once for each and not again between draws.
    static const auto make = [](float least) {
        Asset<Material> material = Material::Make("Engine/Mask");
        material->SetFloat("_Least", least);
        return material;
    };
    static const Asset<Material> soft = make(0.01f), hard = make(0.5f);
    return isSoft ? *soft : *hard;
}
Material& EdgeMaterial() {
    static const Asset<Material> material = Material::Make("Engine/MaskEdge");
    return *material;
}

uint8_t Mix(uint8_t a, uint8_t b, float t) { return uint8_t(float(a) + (float(b) - float(a)) * t + 0.5f); }

BatchVertex Between(const BatchVertex& a, const BatchVertex& b, float t) {
    return {a.position + (b.position - a.position) * t,
            {Mix(a.color.r, b.color.r, t), Mix(a.color.g, b.color.g, t), Mix(a.color.b, b.color.b, t), Mix(a.color.a, b.color.a, t)},
            a.coordinate + (b.coordinate - a.coordinate) * t};
}

// The exact comparisons work because `min` and `max` were taken from these same vertices. A
// texture counts as opaque if its format has no alpha or if it is the white one.
bool IsOpaqueRectangle(std::span<const BatchVertex> vertices, Vector2 min, Vector2 max, const Texture& texture) {
    if (vertices.size() != 4 || (texture.Format() != PixelFormat::Rgb && &texture != &Texture::White())) return false;
    int corners = 0;
    for (const BatchVertex& vertex : vertices) {
        const Vector3& p = vertex.position;
        if (vertex.color.a != 255 || (p.x != min.x && p.x != max.x) || (p.y != min.y && p.y != max.y)) return false;
        // Each corner has a bit of its own, so 15 means that all four were found. Two vertices on
        // one corner leave a gap, and a rectangle without width reaches only 4 + 8 = 12.
        corners |= 1 << (int(p.x == max.x) * 2 + int(p.y == max.y));
    }
    return corners == 15;
}

}  // namespace

Batch::~Batch() {
    Graphics::Discard(Graphics::Kind::VertexArray, array_);
    Graphics::Discard(Graphics::Kind::Buffer, vertexBuffer_);
    Graphics::Discard(Graphics::Kind::Buffer, indexBuffer_);
}

// Also forgets clips and masks that are still open. quadTriangles_ stays, since its indices are
// the same for any quads.
void Batch::Clear() {
    vertices_.clear();
    triangles_.clear();
    draws_.clear();
    areas_.clear();
    opaque_.clear();
    pieces_.clear();
    planes_.clear();
    masks_.clear();
    ignoredMasks_ = 0;
    isSent_ = false;
}

// Without vertices the area stays reversed, meets no other and counts as flat. This happens to a
// mask that was cut away completely.
Batch::Area Batch::AreaOf(std::span<const BatchVertex> vertices, bool& isFlat) {
    Area area{{Everywhere, Everywhere}, {-Everywhere, -Everywhere}};
    float off = 0;
    for (const BatchVertex& vertex : vertices) {
        const Vector3& p = vertex.position;
        area.min = {std::min(area.min.x, p.x), std::min(area.min.y, p.y)};
        area.max = {std::max(area.max.x, p.x), std::max(area.max.y, p.y)};
        off = std::max(off, std::abs(p.z));
    }
    isFlat = off < FlatWithin;
    return area;
}

// The area around the whole item is a quick first test. It also spans the gaps between distant
// elements, so their single areas decide. Areas that merely touch don't meet.
bool Batch::Meets(const Item& item, const Area& area) const {
    if (!item.area.Meets(area)) return false;
    for (uint32_t chain = item.areas; chain != None; chain = areas_[chain].next) {
        const Areas& some = areas_[chain];
        bool meets = false;
        for (uint32_t i = 0; i < some.count; ++i) meets |= some.areas[i].Meets(area);
        if (meets) return true;
    }
    return false;
}

void Batch::Cover(Item& item, const Area& area) {
    item.area.min = {std::min(item.area.min.x, area.min.x), std::min(item.area.min.y, area.min.y)};
    item.area.max = {std::max(item.area.max.x, area.max.x), std::max(item.area.max.y, area.max.y)};
    // The 17th area starts a new block that links back to the full one. Links are indices because
    // push_back can move the blocks; for the same reason, `last` is taken only afterwards.
    if (item.areas == None || areas_[item.areas].count == std::size(areas_[item.areas].areas)) {
        areas_.push_back({{}, 0, item.areas});
        item.areas = uint32_t(areas_.size() - 1);
    }
    Areas& last = areas_[item.areas];
    last.areas[last.count++] = area;
}

// Joining an older item puts the element behind everything added since, so the search may only
// pass items that it doesn't overlap. If A and C share a texture and B between them has another, C
// joins A unless it meets B. Overlapping A itself is no obstacle, as C's triangles follow A's
// within the item.
uint32_t Batch::ItemFor(Kind kind, Texture* texture, Material* material, const Area& area) {
    if (kind == Kind::Elements) {
        for (size_t back = 0; back < std::min(LookBack, draws_.size()); ++back) {
            Item& item = draws_[draws_.size() - 1 - back];
            // Nothing may move across a shape or the start or end of a mask. This also ensures
            // that the items searched have the same masks around them as the new element.
            if (item.kind != Kind::Elements) break;
            if (item.texture == texture && item.hasMaterial == (material != nullptr) && (!material || item.material == material)) {
                Cover(item, area);
                return uint32_t(draws_.size() - 1 - back);
            }
            if (Meets(item, area)) break;
        }
    }
    // PushMask extends masks_ only after its item exists, so a Mark counts the masks around it,
    // but not itself.
    draws_.push_back({kind, uint8_t(masks_.size()), texture, material, material != nullptr, nullptr, area, None, 0, 0});
    Cover(draws_.back(), area);
    return uint32_t(draws_.size() - 1);
}

void Batch::Append(uint32_t item, std::span<const BatchVertex> vertices, std::span<const uint16_t> triangles) {
    // The given indices start at 0 for each element. With 100 vertices already stored, 0 1 2
    // becomes 100 101 102.
    const uint32_t base = uint32_t(vertices_.size()), first = uint32_t(triangles_.size());
    vertices_.insert(vertices_.end(), vertices.begin(), vertices.end());
    triangles_.resize(first + triangles.size());
    for (size_t i = 0; i < triangles.size(); ++i) triangles_[first + i] = base + triangles[i];
    // The last piece ends where triangles_ ended before, so it can simply grow if the item is the
    // same. Additions to the items A, B and A again give three pieces.
    if (!pieces_.empty() && pieces_.back().item == item) pieces_.back().count += uint32_t(triangles.size());
    else pieces_.push_back({item, first, uint32_t(triangles.size())});
    draws_[item].count += uint32_t(triangles.size());
    isSent_ = false;
}

// Clips triangles by one plane after the other. The results are in cutVertices_ and cutTriangles_.
bool Batch::Cut(std::span<const BatchVertex> vertices, std::span<const uint16_t> triangles) {
    cutVertices_.clear();
    cutTriangles_.clear();
    // The polygon is read from one row and written to the other; `now` is the row to read. A plane
    // adds at most one corner to a convex polygon, so going on only with 30 or fewer keeps within
    // the 32 places.
    BatchVertex corners[2][32];
    for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
        int count = 3, now = 0;
        for (int c = 0; c < 3; ++c) corners[0][c] = vertices[triangles[i + c]];
        for (const Plane& plane : planes_) {
            int next = 0;
            for (int c = 0; c < count; ++c) {
                const BatchVertex &a = corners[now][c], &b = corners[now][(c + 1) % count];
                const float da = Maths::Dot(plane.normal, a.position) - plane.distance, db = Maths::Dot(plane.normal, b.position) - plane.distance;
                if (da >= 0) corners[!now][next++] = a;
                // A corner on the plane counts as inside. Where an edge crosses, the crossing
                // point is added: distances of 3 and -1 give t = 3 / 4. One distance is negative
                // and the other isn't, so the divisor can't be zero.
                if ((da >= 0) != (db >= 0)) corners[!now][next++] = Between(a, b, da / (da - db));
            }
            now = !now;
            if ((count = next) < 3) break;
            if (count > 30) break;
        }
        if (count < 3) continue;
        const size_t base = cutVertices_.size();
        if (base + count > 65535) break;
        cutVertices_.insert(cutVertices_.end(), corners[now], corners[now] + count);
        // The polygon becomes a fan around its first corner: five corners give 0 1 2, 0 2 3 and 0
        // 3 4.
        for (int c = 2; c < count; ++c)
            for (size_t corner : {base, base + c - 1, base + c}) cutTriangles_.push_back(uint16_t(corner));
    }
    return !cutTriangles_.empty();
}

// Elements and masks both come through here. Empty input returns without an item, which PushMask
// has to make up for.
void Batch::AddItem(Kind kind, std::span<const BatchVertex> vertices, std::span<const uint16_t> triangles, Texture* texture, Material* material) {
    if (vertices.empty() || triangles.empty()) return;
    if (!texture) texture = &Texture::White();
    bool isFlat, isCut = false;
    Area area = AreaOf(vertices, isFlat);
    const Vector2 middle = (area.min + area.max) * 0.5f, reach = (area.max - area.min) * 0.5f;
    for (const Plane& plane : planes_) {
        bool isOutside;
        if (isFlat) {
            // Tests the area instead of each vertex, with z taken as 0. For the normal (1, 0) and
            // distance 10, an element from x = 4 to 12 has its middle at -2 and reaches 4 to both
            // sides: -2 + 4 isn't below 0, so it isn't outside, but -2 - 4 is, so it must be cut.
            const float distance = plane.normal.x * middle.x + plane.normal.y * middle.y - plane.distance;
            const float around = std::abs(plane.normal.x) * reach.x + std::abs(plane.normal.y) * reach.y;
            isOutside = distance + around < 0;
            isCut |= distance - around < 0;
        } else {
            size_t outside = 0;
            for (const BatchVertex& vertex : vertices) outside += Maths::Dot(plane.normal, vertex.position) < plane.distance;
            isOutside = outside == vertices.size();
            isCut |= outside > 0;
        }
        // A mask goes on even if it is outside, because its item is needed; Cut then leaves it
        // without triangles.
        if (isOutside && kind == Kind::Elements) return;
    }
    if (isCut) {
        if (!Cut(vertices, triangles) && kind == Kind::Elements) return;
        // From here on the spans refer to members that the next Cut overwrites, so Append must
        // copy them before that. The area is measured again, as a smaller one meets fewer items
        // and allows more merging.
        vertices = cutVertices_;
        triangles = cutTriangles_;
        area = AreaOf(vertices, isFlat);
    }
    // An element outside the canvas's plane can appear in front of any part of the canvas, depending on the camera.
    if (!isFlat) area = {{-Everywhere, -Everywhere}, {Everywhere, Everywhere}};
    const uint32_t item = ItemFor(kind, texture, material, area);
    // With a material of its own or inside a mask, an element may leave pixels uncovered, so it
    // can't count as hiding what is behind it.
    if (kind == Kind::Elements && !material && masks_.empty() && isFlat && IsOpaqueRectangle(vertices, area.min, area.max, *texture))
        opaque_.push_back({area, item});
    Append(item, vertices, triangles);
}

void Batch::Add(std::span<const BatchVertex> vertices, std::span<const uint16_t> triangles, Texture* texture, Material* material) {
    AddItem(Kind::Elements, vertices, triangles, texture, material);
}

void Batch::AddQuads(std::span<const BatchVertex> vertices, Texture* texture, Material* material) {
    // A multiple of 4, so that no quad is split between two parts, and small enough for 16-bit
    // indices.
    constexpr size_t Most = 65532;
    for (; !vertices.empty(); vertices = vertices.subspan(std::min(vertices.size(), Most))) {
        const auto part = vertices.first(std::min(vertices.size(), Most));
        // The list only grows and is reused by later calls. If it holds one quad, the next starts
        // at 6 / 6 * 4 = 4 and gets 4 5 6 4 6 7. One to three vertices left over at the end get no
        // triangles.
        while (quadTriangles_.size() < part.size() / 4 * 6) {
            const uint16_t base = uint16_t(quadTriangles_.size() / 6 * 4);
            for (int corner : {0, 1, 2, 0, 2, 3}) quadTriangles_.push_back(uint16_t(base + corner));
        }
        AddItem(Kind::Elements, part, std::span(quadTriangles_).first(part.size() / 4 * 6), texture, material);
    }
}

void Batch::AddShape(Shape& shape) {
    // ItemFor merges only elements, so each shape gets its own item. The empty area doesn't
    // matter, since the search for an item to join stops at a shape before looking at it.
    const uint32_t item = ItemFor(Kind::Shape, nullptr, nullptr, {});
    draws_[item].shape = &shape;
}

// Makes a plane through each edge, upright on the rectangle, with its normal towards the middle. A
// point is inside if its product with each normal is at least the plane's distance. For x from 0
// to 10, the right edge has the normal (-1, 0, 0) and distance -10, so x = 12 gives -12 and is
// outside.
void Batch::PushClip(const ClipRectangle& rectangle) {
    const Vector3* c = rectangle.corners;
    const Vector3 middle = (c[0] + c[1] + c[2] + c[3]) * 0.25f;
    const Vector3 face = Maths::Cross(c[1] - c[0], c[3] - c[0]);
    for (int i = 0; i < 4; ++i) {
        Vector3 normal = Maths::Normalize(Maths::Cross(face, c[(i + 1) % 4] - c[i]));
        float distance = Maths::Dot(normal, c[i]);
        // Negating both keeps the plane but swaps its sides, so the corners may run either way
        // around.
        if (Maths::Dot(normal, middle) < distance) normal = -normal, distance = -distance;
        // A rectangle without area hides everything.
        if (normal == Vector3()) distance = 1;
        planes_.push_back({normal, distance});
    }
}

// The last four planes belong to the innermost rectangle. Without an open one, nothing changes.
void Batch::PopClip() { planes_.resize(planes_.size() < 4 ? 0 : planes_.size() - 4); }

void Batch::PushMask(std::span<const BatchVertex> vertices, std::span<const uint16_t> triangles, Texture* texture) {
    // A mask beyond the limit is only counted, so that its PopMask lowers the count instead of
    // closing the mask around it.
    if (masks_.size() == Graphics::MaxMasks) {
        Log::Once(Log::Level::Warning, "Too many nested masks");
        ++ignoredMasks_;
        return;
    }
    // A mask without any visible triangle is added, too: then nothing inside is drawn.
    const uint32_t item = uint32_t(draws_.size());
    AddItem(Kind::Mark, vertices, triangles, texture, nullptr);
    // AddItem adds nothing for empty input, but masks_ and PopMask need an item to refer to.
    if (draws_.size() == item) ItemFor(Kind::Mark, texture, nullptr, {});
    masks_.push_back(item);
}

void Batch::PopMask() {
    // Ignored masks are the innermost ones, so they end first.
    if (ignoredMasks_ > 0) {
        --ignoredMasks_;
        return;
    }
    if (masks_.empty()) return;
    const uint32_t mark = masks_.back();
    masks_.pop_back();
    // This is a copy because push_back can move draws_. It keeps the number of masks around the
    // Mark, so Draw undoes the mark at the same level.
    Item unmark = draws_[mark];
    unmark.kind = Kind::Unmark;
    unmark.first = mark;  // index of the mask's item, whose triangles are drawn again
    draws_.push_back(unmark);
}

// Sorts the triangles by item. The counts first give each item its range, then start again from 0
// as writing positions. With 6 indices for A, 3 for B and 6 more for A, B starts at 12 and A's
// second piece goes to 6. Pieces are copied in the order of adding, so later elements of an item
// stay in front.
void Batch::Send() {
    if (isSent_) return;
    isSent_ = true;
    uint32_t next = 0;
    for (Item& item : draws_) {
        // Its `first` is the index of its Mark and must not be overwritten.
        if (item.kind == Kind::Unmark) continue;
        item.first = next;
        next += item.count;
        item.count = 0;
    }
    ordered_.resize(next);
    for (const Piece& piece : pieces_) {
        Item& item = draws_[piece.item];
        std::copy_n(triangles_.begin() + piece.first, piece.count, ordered_.begin() + item.first + item.count);
        item.count += piece.count;
    }
    Graphics::FillBuffer(vertexBuffer_, vertices_.data(), vertices_.size() * sizeof(BatchVertex));
    Graphics::FillBuffer(indexBuffer_, ordered_.data(), ordered_.size() * sizeof(uint32_t));
    if (!array_) array_ = Graphics::MakeBatchArray(vertexBuffer_, indexBuffer_);
}

// Copies the part of the picture that a mask's content will cover. Null if Graphics::CopyPart can't copy it.
Target* Batch::CopyBehind(const Item& mask, const Matrix& toWorld) const {
    const View& view = Graphics::CurrentView();
    const Matrix toClip = view.projection * view.toView * toWorld;
    Vector2 low{1, 1}, high{-1, -1};
    for (const Vector2 corner :
         {mask.area.min, Vector2(mask.area.min.x, mask.area.max.y), mask.area.max, Vector2(mask.area.max.x, mask.area.min.y)}) {
        const float* m = toClip.m;
        // The sum is the corner's w. At 0 or below, the corner isn't in front of the viewer and
        // its projection would be meaningless, so the whole picture is copied, as for an unbounded
        // area.
        if (std::abs(corner.x) >= Everywhere || m[3] * corner.x + m[7] * corner.y + m[15] <= 0) {
            low = {-1, -1}, high = {1, 1};
            break;
        }
        const Vector3 at = Maths::Project(toClip, corner);
        low = {std::min(low.x, at.x), std::min(low.y, at.y)};
        high = {std::max(high.x, at.x), std::max(high.y, at.y)};
    }
    return Graphics::CopyPart(low, high);
}

// The index of the first item to draw: items behind an opaque element that fills the picture are skipped.
size_t Batch::FirstSeen(const Matrix& toWorld) const {
    // Slightly less than 1, so that rounding doesn't make an element that fills the picture miss
    // its edge.
    constexpr float Edge = 0.9999f;
    const View& view = Graphics::CurrentView();
    const Matrix toClip = view.projection * view.toView * toWorld;
    // With these four values at 0, w is constant and the sides stay parallel to the picture's, so
    // two opposite corners describe the whole projected rectangle.
    const float* m = toClip.m;
    if (m[3] != 0 || m[7] != 0 || m[1] != 0 || m[4] != 0) return 0;  // seen at an angle, or turned
    // Starts with the latest rectangle, which tends to have the most behind it. All of them lie
    // outside masks, so drawing never begins between a Mark and its Unmark.
    for (size_t i = opaque_.size(); i-- > 0;) {
        const Vector3 a = Maths::Project(toClip, opaque_[i].area.min), b = Maths::Project(toClip, opaque_[i].area.max);
        if (std::min(a.x, b.x) <= -Edge && std::min(a.y, b.y) <= -Edge && std::max(a.x, b.x) >= Edge && std::max(a.y, b.y) >= Edge)
            return opaque_[i].item;
    }
    return 0;
}

// Draws the same range once for each pass of the shader, leaving out passes for which Use returns
// false.
void Batch::DrawItem(const Item& item, Material& material, const Matrix& toWorld) {
    const int passes = int(material.DrawingShader().Passes().size());
    for (int pass = 0; pass < passes; ++pass)
        if (Graphics::Use(material, pass, item.texture.Get())) Graphics::DrawArray(array_, item.first, item.count, toWorld);
}

void Batch::Draw(const Matrix& toWorld, bool testsDepth) {
    if (draws_.empty()) return;
    Send();
    Graphics::ForceDepthTest(testsDepth);
    static const NameId behind("_Behind");
    Target* copies[Graphics::MaxMasks] = {};  // for each open mask, a copy of what lies behind it
    for (const Item& item : std::span(draws_).subspan(testsDepth ? 0 : FirstSeen(toWorld))) {
        using enum Graphics::MaskWork;
        if (item.kind == Kind::Shape) {
            Graphics::SetMasks(item.masks);
            if (item.shape) item.shape->DrawAll();
            continue;
        }
        // An Unmark draws its Mark's triangles, because Send sets the range only there.
        const Item& source = item.kind == Kind::Unmark ? draws_[item.first] : item;
        // A texture or material can be gone by now. hasMaterial tells a lost material from none,
        // so the item is left out instead of being drawn with the plain one. A mask without
        // triangles marks no pixels.
        if (!source.texture || !source.count || (source.hasMaterial && !source.material)) continue;
        if (item.kind == Kind::Elements) {
            Graphics::SetMasks(item.masks);
            DrawItem(source, source.hasMaterial ? *source.material : PlainMaterial(), toWorld);
            continue;
        }
        // Open masks differ in the number of masks around them, so each has its own place here,
        // and an Unmark finds its Mark's copy.
        Target*& copy = copies[item.masks];
        if (item.kind == Kind::Mark) copy = CopyBehind(item, toWorld);
        else if (copy) {
            // For pixels that are only partly inside the mask, the rest is taken from the copy.
            EdgeMaterial().SetTexture(behind, Asset<Texture>(copy));
            // The same setting as for the mask's content, so this must come before the mask is
            // unmarked.
            Graphics::SetMasks(item.masks + 1);
            DrawItem(source, EdgeMaterial(), toWorld);
            EdgeMaterial().SetTexture(behind, nullptr);  // Target::Return gives the copy back below, so the material must not keep it
        }
        Graphics::SetMasks(item.masks, item.kind == Kind::Mark ? Mark : Unmark);
        // With a copy, faint pixels are marked too, since the edge is blended later; without one,
        // a hard edge is used. The copy is returned only after unmarking, so that both steps
        // choose the same material and cover the same pixels.
        DrawItem(source, MaskMaterial(copy), toWorld);
        if (item.kind == Kind::Unmark && copy) Target::Return(std::exchange(copy, nullptr));
    }
    Graphics::SetMasks(0);
    Graphics::ForceDepthTest(false);
}
