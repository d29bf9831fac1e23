#include "live/hud/NoteDrawMgr.h"

#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Resources.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Window.h"
#include "live/core/EventNoteData.h"
#include "live/hud/SpritePool.h"

DESCRIBE(Ovra::Live::NoteDrawMgr)

namespace Ovra::Live {

namespace {

using Type = NoteDrawMgr::Type;

constexpr float LeastAlpha = 1.0f / 9;  // what is fainter isn't worth drawing

// The picture of a type: in the atlas of the design or the one for all of them, else in the sprite pool.
struct Source {
    std::string_view key;       // in the pool, where some have the design's suffix
    std::string_view name;      // in an atlas
    bool isCommon = false;
} constexpr Sources[] = {
    {},
    {"NoteNormalS", "live_note_s"},
    {"NoteNormalB", "live_note_b"},
    {"NoteFlickU", "live_note_arrow_u"},
    {"NoteFlickL", "live_note_arrow_l"},
    {"NoteFlickR", "live_note_arrow_r"},
    {"NoteSpecial", "live_note_11", true},
    {"TimingLine", "live_note_line"},
    {"BoundEffect0", "live_rebound_1"},
    {"BoundEffect1", "live_rebound_2"},
    {"BoundEffect2", "live_rebound_3"},
    {"BoundEffect3", "live_rebound_4"},
    {"BoundEffect4", "live_rebound_5"},
    {"BoundEffect5", "live_rebound_6"},
    {"NoteHold", "", true},
};
static_assert(std::size(Sources) == size_t(Type::NUM));

constexpr std::string_view CommonAtlas = "live_big_note_01";
std::string_view AtlasOf(std::string_view designSuffix) {
    return designSuffix == "1" ? "live_note_04" : designSuffix == "2" ? "live_note_05" : designSuffix == "3Pr" ? "live_note_03"
         : designSuffix == "3An" ? "live_note_01" : "live_note_02";
}

bool IsSpark(Type type) { return type >= Type::BoundEffect0 && type <= Type::BoundEffect5; }

}  // namespace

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
        case NoteDesignType::SongGroup: return songType == Princess ? "3Pr" : songType == Fairy ? "3Fe" : songType == Angel ? "3An" : "1";
        case NoteDesignType::SongGroupTestPr: return "3Pr";
        case NoteDesignType::SongGroupTestAn: return "3An";
        case NoteDesignType::SongGroupTestFe: return "3Fe";
        default: return "1";
    }
}

void NoteDrawMgr::Initialize(const SpritePool& sprites, NoteDesignType noteDesign, Connection::IdolType songType) {
    const std::string_view suffix = DesignSuffix(noteDesign, songType);
    const auto find = [&](const Source& source) {
        const std::string atlas = "RhythmGameNotes/" + std::string(source.isCommon ? CommonAtlas : AtlasOf(suffix));
        if (!source.name.empty())
            if (auto sprite = Resources::Get<Sprite>(atlas + "#" + std::string(source.name))) return sprite;
        return sprites.Get(std::string(source.key) + std::string(source.isCommon ? "" : suffix));
    };
    for (size_t i = 1; i < pictures_.size(); ++i) {
        Picture& picture = pictures_[i];
        picture.sprite = find(Sources[i]);
        if (!picture.sprite) continue;  // its type is never drawn
        const Vector2 size = picture.sprite->Size() / picture.sprite->PixelsPerUnit();
        picture.place = {-size.x * picture.sprite->Pivot().x, -size.y * picture.sprite->Pivot().y, size.x, size.y};
        picture.coordinates = picture.sprite->Coordinates();
        if (Window::IsOpen()) picture.sprite->Texture()->DeviceName();  // there before the first note
    }
    // One unit long and high each way: whoever asks for a line says where it ends.
    pictures_[size_t(Type::TimingLine)].place = {-1, -1, 2, 2};
    for (List* list : {&sparks_, &heads_}) {
        list->requests.reserve(256);
        list->vertices.reserve(1024);
        list->runs.reserve(64);
    }
    ribbonVertices_.reserve(8192);
    ribbonTriangles_.reserve(24576);
}

void NoteDrawMgr::Begin() {
    for (List* list : {&sparks_, &heads_}) list->requests.clear();
    ribbonVertices_.clear();
    ribbonTriangles_.clear();
}

void NoteDrawMgr::Put(Type type, Vector3 pos, float xScale, float yScale, float alpha) {
    if (type == Type::None || type == Type::Hold || !pictures_[size_t(type)].sprite || alpha <= LeastAlpha) return;
    List& list = IsSpark(type) ? sparks_ : heads_;
    list.requests.push_back({type, std::min(alpha, 1.0f), pos, {xScale, yScale}, int(list.requests.size())});
}

void NoteDrawMgr::PutMesh(std::span<const BatchVertex> vertices, std::span<const uint32_t> triangles) {
    if (!pictures_[size_t(Type::Hold)].sprite) return;
    const uint32_t first = uint32_t(ribbonVertices_.size());
    const Rect& within = pictures_[size_t(Type::Hold)].coordinates;
    for (BatchVertex vertex : vertices) {
        vertex.coordinate = within.Min() + vertex.coordinate * Vector2(within.width, within.height);
        ribbonVertices_.push_back(vertex);
    }
    for (uint32_t index : triangles) ribbonTriangles_.push_back(first + index);
}

void NoteDrawMgr::End() {
    Build(sparks_);
    Build(heads_);
}

void NoteDrawMgr::Build(List& list) {
    list.vertices.clear();
    list.runs.clear();
    std::sort(list.requests.begin(), list.requests.end(),
              [](const Request& a, const Request& b) { return a.pos.z != b.pos.z ? a.pos.z > b.pos.z : a.order < b.order; });
    for (const Request& request : list.requests) {
        const Picture& picture = pictures_[size_t(request.type)];
        Texture* texture = picture.sprite->Texture();
        if (list.runs.empty() || list.runs.back().texture != texture) list.runs.push_back({texture, 0});
        list.runs.back().count += 4;

        // Light shines without covering what lies behind: its colour comes without alpha.
        const uint8_t shown = uint8_t(request.alpha * 255 + 0.5f);
        const Color32 color{shown, shown, shown, IsSpark(request.type) ? uint8_t(0) : shown};
        const Vector2 at(request.pos), low = at + picture.place.Min() * request.scale, high = at + picture.place.Max() * request.scale;
        const Vector2 from = picture.coordinates.Min(), to = picture.coordinates.Max();
        list.vertices.insert(list.vertices.end(), {{low, color, from},
                                                   {{low.x, high.y}, color, {from.x, to.y}},
                                                   {high, color, to},
                                                   {{high.x, low.y}, color, {to.x, from.y}}});
    }
}

Box NoteDrawMgr::WorldBounds() const { return {Place().Position(), {10000, 10000, 10000}}; }

Material* NoteDrawMgr::PlainMaterial() const {
    static const Asset<Material> plain = Material::Make("Live/Note");
    return plain.Get();
}

void NoteDrawMgr::DrawPart(int, Material& material, int pass) {
    Draw(sparks_, material, pass);
    if (!ribbonTriangles_.empty() && Graphics::Use(material, pass, pictures_[size_t(Type::Hold)].sprite->Texture()))
        Graphics::DrawNow(ribbonVertices_, ribbonTriangles_, Place().ToWorld());
    Draw(heads_, material, pass);
}

void NoteDrawMgr::Draw(const List& list, Material& material, int pass) const {
    std::span<const BatchVertex> left = list.vertices;
    for (const Run& run : list.runs) {
        if (Graphics::Use(material, pass, run.texture)) Graphics::DrawQuadsNow(left.first(run.count), Place().ToWorld());
        left = left.subspan(run.count);
    }
}

}  // namespace Ovra::Live
