/*
 * Collects the notes, sparks, lines and hold ribbons of a frame and draws them in a few calls.
 * After Initialize has found a picture for each type, a frame goes through Begin, then Put and
 * PutMesh as often as needed, then End, which sorts the requests and turns them into triangles;
 * DrawPart draws what End left. Sparks come first, then ribbons, then the insides of heads, then
 * heads and lines. In opaque mode, a head that overlaps nothing is split: its inside is drawn with
 * a material of its own, and only its rim with the usual one.
 */
#include "live/hud/NoteDrawMgr.h"

#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Resources.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Window.h"
#include "live/core/EventNoteData.h"
#include "live/hud/SpritePool.h"

DESCRIBE(Ovra::Live::NoteOutline, FIELDS(corners))
DESCRIBE(Ovra::Live::NoteDrawMgr)

namespace Ovra::Live {

namespace {

using Type = NoteDrawMgr::Type;

constexpr float LeastAlpha = 1.0f / 9;  // fainter sprites aren't drawn
constexpr float TrialScale = 0.001f;

// Where to find the picture of a type: in the design's atlas or the common atlas. If it isn't there, it is taken from the sprite pool.
struct Source {
    std::string_view key;           // name in the sprite pool; unless isCommon, the design's suffix is added
    std::string_view name;          // name in the atlas
    std::string_view outline = {};  // asset with the outline of the picture's inside; the asset with "_A" added has the outline of the whole
    bool isCommon = false;
} constexpr Sources[] = {
    {},
    {"NoteNormalS", "live_note_s", "live_note"},
    {"NoteNormalB", "live_note_b", "live_note_b"},
    {"NoteFlickU", "live_note_arrow_u", "live_note_arrow_u"},
    {"NoteFlickL", "live_note_arrow_l", "live_note_arrow_l"},
    {"NoteFlickR", "live_note_arrow_r", "live_note_arrow_r"},
    {"NoteSpecial", "live_note_11", "", true},
    {"TimingLine", "live_note_line"},
    {"BoundEffect0", "live_rebound_1"},
    {"BoundEffect1", "live_rebound_2"},
    {"BoundEffect2", "live_rebound_3"},
    {"BoundEffect3", "live_rebound_4"},
    {"BoundEffect4", "live_rebound_5"},
    {"BoundEffect5", "live_rebound_6"},
    {"NoteHold", "", "", true},
};
// Rows are found by the number of their Type, so they must follow the enum's order. This checks
// their count, not their order.
static_assert(std::size(Sources) == size_t(Type::NUM));

constexpr std::string_view CommonAtlas = "live_big_note_01";
// "3Fe" has no case of its own and gets the last atlas.
std::string_view AtlasOf(std::string_view designSuffix) {
    return designSuffix == "1"     ? "live_note_04"
           : designSuffix == "2"   ? "live_note_05"
           : designSuffix == "3Pr" ? "live_note_03"
           : designSuffix == "3An" ? "live_note_01"
                                   : "live_note_02";
}

// Relies on the six BoundEffect types being consecutive in the enum.
bool IsSpark(Type type) { return type >= Type::BoundEffect0 && type <= Type::BoundEffect5; }

}  // namespace

// Unknown numbers become None, which Put ignores.
Type NoteDrawMgr::ConvertNoteTypeToDrawType(int noteType) {
    switch (noteType) {
        case EventNoteData::SMALL: return Type::Small;
        case EventNoteData::LARGE: return Type::Large;
        case EventNoteData::FLICK_LEFT: return Type::FlickLeft;
        case EventNoteData::FLICK_UP: return Type::FlickUp;
        case EventNoteData::FLICK_RIGHT: return Type::FlickRight;
        case EventNoteData::SPECIAL: return Type::Special;
        default: return Type::None;
    }
}

std::string_view NoteDrawMgr::DesignSuffix(NoteDesignType noteDesign, Connection::IdolType songType) {
    using enum Connection::IdolType;
    switch (noteDesign) {
        case NoteDesignType::GoodVisibility: return "2";
        // A song of any other type gets the design "1".
        case NoteDesignType::SongGroup: return songType == Princess ? "3Pr" : songType == Fairy ? "3Fe" : songType == Angel ? "3An" : "1";
        case NoteDesignType::SongGroupTestPr: return "3Pr";
        case NoteDesignType::SongGroupTestAn: return "3An";
        case NoteDesignType::SongGroupTestFe: return "3Fe";
        default: return "1";
    }
}

void NoteDrawMgr::Initialize(const SpritePool& sprites, NoteDesignType noteDesign, Connection::IdolType songType, bool opaqueMode) {
    opaqueMode_ = opaqueMode;
    const std::string_view suffix = DesignSuffix(noteDesign, songType);
    // With the suffix "3Pr", NoteFlickU is sought as live_note_arrow_u in live_note_03, then as
    // NoteFlickU3Pr in the pool. Common pictures keep their plain key, and NoteHold, which has no
    // atlas name, goes straight to the pool.
    const auto find = [&](const Source& source) {
        const std::string atlas = "RhythmGameNotes/" + std::string(source.isCommon ? CommonAtlas : AtlasOf(suffix));
        if (!source.name.empty())
            if (auto sprite = Resources::Get<Sprite>(atlas + "#" + std::string(source.name))) return sprite;
        return sprites.Get(std::string(source.key) + std::string(source.isCommon ? "" : suffix));
    };
    // Starts at 1, as row 0 is the empty one of Type::None.
    for (size_t i = 1; i < pictures_.size(); ++i) {
        Picture& picture = pictures_[i];
        picture.sprite = find(Sources[i]);
        if (!picture.sprite) continue;  // its type is never drawn
        const Vector2 size = picture.sprite->Size() / picture.sprite->PixelsPerUnit();
        // The picture's rectangle in units around its pivot, which lies at the request's position.
        // 100 by 50 pixels at 100 per unit, with the pivot in the middle, give {-0.5, -0.25, 1,
        // 0.5}.
        picture.place = {-size.x * picture.sprite->Pivot().x, -size.y * picture.sprite->Pivot().y, size.x, size.y};
        if (Type(i) == Type::TimingLine) picture.place = {-1, -1, 2, 2};  // callers of Put pass half the line's length and height as its scale
        picture.coordinates = picture.sprite->Coordinates();
        const Vector2 low = picture.place.Min(), high = picture.place.Max();
        // Listed in order around the edge, as Fill and the rim in Build need them.
        picture.corners = {low, {low.x, high.y}, high, {high.x, low.y}};
        // The outlines fit the atlas picture, so a substitute from the pool keeps its rectangle
        // and has no inside. Both outlines must have equally many corners in matching order, since
        // Build pairs them by index.
        if (const std::string outline(Sources[i].outline); !outline.empty() && picture.sprite->Name() == Sources[i].name) {
            picture.inside = Resources::Get<NoteOutline>("RhythmGameNotes/" + outline)->corners;
            picture.corners = Resources::Get<NoteOutline>("RhythmGameNotes/" + outline + "_A")->corners;
        }
        // The farthest extent from the pivot on each axis, for the overlap test in IsAlone.
        for (const Vector2 corner : picture.corners)
            picture.reach = {std::max(picture.reach.x, std::abs(corner.x)), std::max(picture.reach.y, std::abs(corner.y))};
        if (Window::IsOpen()) picture.sprite->Texture()->DeviceName();  // sends the texture to the device before the first note needs it
    }
    // Clearing the vectors keeps their capacity, so frames within these sizes don't allocate.
    for (List* list : {&sparks_, &heads_}) list->requests.reserve(256);
    for (Triangles* triangles : std::initializer_list<Triangles*>{&sparks_, &heads_, &insides_}) triangles->Reserve();
    ribbonVertices_.reserve(8192);
    ribbonTriangles_.reserve(24576);
}

void NoteDrawMgr::Begin() {
    for (List* list : {&sparks_, &heads_}) list->requests.clear();
    ribbonVertices_.clear();
    ribbonTriangles_.clear();
}

void NoteDrawMgr::Put(Type type, Vector3 pos, float xScale, float yScale, float alpha) {
    // Holds are meshes and come through PutMesh instead.
    if (type == Type::None || type == Type::Hold || !pictures_[size_t(type)].sprite || alpha <= LeastAlpha) return;
    List& list = IsSpark(type) ? sparks_ : heads_;
    // Alpha is limited because AddCorners converts it to a byte. The last field is the request's
    // number in its list, which settles ties in the sorting.
    list.requests.push_back({type, std::min(alpha, 1.0f), pos, {xScale, yScale}, int(list.requests.size())});
}

void NoteDrawMgr::PutMesh(std::span<const BatchVertex> vertices, std::span<const uint32_t> triangles) {
    if (!pictures_[size_t(Type::Hold)].sprite) return;
    // Indices count from the start of each mesh. If 40 vertices are there already, index 3 becomes
    // 43.
    const uint32_t first = uint32_t(ribbonVertices_.size());
    const Rect& within = pictures_[size_t(Type::Hold)].coordinates;
    for (BatchVertex vertex : vertices) {
        // Maps the ribbon's 0 to 1 onto the picture's part of its texture: if that part starts at
        // 0.5 and is 0.25 wide, 0.4 becomes 0.6.
        vertex.coordinate = within.Min() + vertex.coordinate * Vector2(within.width, within.height);
        ribbonVertices_.push_back(vertex);
    }
    for (uint32_t index : triangles) ribbonTriangles_.push_back(first + index);
}

void NoteDrawMgr::End() {
    // While trials_ lasts, a tiny note and a tiny spark are drawn, so both lists are put to use
    // even if the frame has no notes.
    if (trials_ > 0) {
        --trials_;
        for (const Type type : {Type::Small, Type::BoundEffect0}) Put(type, {}, TrialScale, TrialScale);
    }
    // Build clears just the list it is given, but adds to insides_ as well.
    insides_.Clear();
    Build(sparks_);
    Build(heads_);
}

void NoteDrawMgr::Build(List& list) {
    list.Clear();
    // Greater z is drawn first and so lies behind. The sort isn't stable, so `order` keeps
    // requests of equal z in the order they were put.
    std::ranges::sort(list.requests, [](const Request& a, const Request& b) { return a.pos.z != b.pos.z ? a.pos.z > b.pos.z : a.order < b.order; });
    for (const Request& request : list.requests) {
        const Picture& picture = pictures_[size_t(request.type)];
        const auto count = uint32_t(picture.corners.size());
        const uint32_t outer = list.AddCorners(request, picture, picture.corners);
        // Unless all the conditions for a split are met, the whole outline is filled as one piece.
        // Sparks have no inside and end here before IsAlone is asked.
        if (!opaqueMode_ || tint.a < 1 || picture.inside.empty() || !IsAlone(request)) {
            list.Fill(outer, count);
            continue;
        }
        insides_.Fill(insides_.AddCorners(request, picture, picture.inside), count);
        // The inner corners are added a second time, because the rim's indices can only refer to
        // vertices of their own list.
        const uint32_t inner = list.AddCorners(request, picture, picture.inside);
        // Two triangles for each side of the rim. `last` begins at the final corner, which closes
        // the ring: with 4 corners, the first round joins corners 3 and 0, and 8 triangles result.
        for (uint32_t i = 0, last = count - 1; i < count; last = i++)
            list.indices.insert(list.indices.end(), {outer + last, outer + i, inner + i, outer + last, inner + i, inner + last});
    }
}

// Whether a head overlaps no other head or line. Otherwise a head or line behind it would cover its inside, which is drawn first.
bool NoteDrawMgr::IsAlone(const Request& head) const {
    // Compares boxes around the positions, not outlines. Two heads that reach 0.5 each overlap
    // when 0.9 apart at the same height, but not when 1 apart.
    const auto reach = [this](const Request& request) { return pictures_[size_t(request.type)].reach * request.scale; };
    return std::ranges::none_of(heads_.requests, [&](const Request& other) {
        const Vector2 apart = Vector2(other.pos) - Vector2(head.pos), both = reach(other) + reach(head);
        // `head` is recognised by its address, so it must be the element of heads_.requests and
        // not a copy.
        return &other != &head && std::abs(apart.x) < both.x && std::abs(apart.y) < both.y;
    });
}

void NoteDrawMgr::Triangles::Reserve() {
    vertices.reserve(2048);
    indices.reserve(6144);
    runs.reserve(64);
}

void NoteDrawMgr::Triangles::Clear() {
    vertices.clear();
    indices.clear();
    runs.clear();
}

uint32_t NoteDrawMgr::Triangles::AddCorners(const Request& request, const Picture& picture, std::span<const Vector2> corners) {
    Texture* texture = picture.sprite->Texture();
    // A run begins where the texture changes and notes the first index that uses it. The corners'
    // indices must therefore be added after this call, before corners of another picture.
    if (runs.empty() || runs.back().texture != texture) runs.push_back({texture, indices.size()});
    const auto first = uint32_t(vertices.size());
    // Sparks add light to what is behind them without covering it: their alpha is 0.
    const uint8_t shown = uint8_t(request.alpha * 255 + 0.5f);
    // The colour is already multiplied by alpha: 0.5 gives 128 in each channel.
    const Color32 color{shown, shown, shown, IsSpark(request.type) ? uint8_t(0) : shown};
    // Converts a distance within the picture's rectangle to one in its texture, so that corners
    // inside the rectangle get the matching spot.
    const Vector2 toPicture(picture.coordinates.width / picture.place.width, picture.coordinates.height / picture.place.height);
    for (const Vector2 corner : corners)
        vertices.push_back(
            {Vector2(request.pos) + corner * request.scale, color, picture.coordinates.Min() + (corner - picture.place.Min()) * toPicture});
    return first;
}

void NoteDrawMgr::Triangles::Fill(uint32_t first, size_t count) {
    // A fan around the first corner: 4 corners give 0-1-2 and 0-2-3. This fills the shape
    // correctly if it is convex; fewer than 3 corners add nothing.
    for (uint32_t i = 2; i < count; ++i) indices.insert(indices.end(), {first, first + i - 1, first + i});
}

// A fixed, very large box, so the bounds need not follow the notes from frame to frame.
Box NoteDrawMgr::WorldBounds() const { return {Place().Position(), {10000, 10000, 10000}}; }

Material* NoteDrawMgr::PlainMaterial() const {
    static const Asset<Material> plain = Material::Make("Live/Note");
    return plain.Get();
}

void NoteDrawMgr::DrawPart(int, Material& material, int pass) {
    static const Asset<Material> opaque = Material::Make("CustomForOpaqueNotes");
    Draw(sparks_, material, pass);
    // Ribbon triangles exist only if PutMesh found the Hold picture, so the sprite isn't null
    // here.
    if (!ribbonTriangles_.empty() && Graphics::Use(material, pass, pictures_[size_t(Type::Hold)].sprite->Texture()))
        Graphics::DrawNow(ribbonVertices_, ribbonTriangles_, Place().ToWorld());
    // Insides come after the ribbons, to cover them, and before all heads and lines, which is why
    // IsAlone is needed.
    Draw(insides_, *opaque, pass);
    Draw(heads_, material, pass);
}

void NoteDrawMgr::Draw(const Triangles& triangles, Material& material, int pass) const {
    const std::span<const uint32_t> indices = triangles.indices;
    for (size_t i = 0; i < triangles.runs.size(); ++i) {
        const auto& [texture, from] = triangles.runs[i];
        // A run ends where the next begins, the last one at the end of the indices: runs from 0
        // and 18 among 30 indices draw 18 and then 12.
        const size_t to = i + 1 < triangles.runs.size() ? triangles.runs[i + 1].index : indices.size();
        if (Graphics::Use(material, pass, texture)) Graphics::DrawNow(triangles.vertices, indices.subspan(from, to - from), Place().ToWorld());
    }
}

}  // namespace Ovra::Live
