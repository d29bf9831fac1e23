#include "engine/motion/ClipFile.h"

#include <cstring>

#include "engine/data/AssetKinds.h"

namespace {

using Drive = Clip::Drive;

constexpr std::pair<std::string_view, Drive> drives[] = {
    {"position", Drive::Position}, {"rotation", Drive::Rotation}, {"scale", Drive::Scale}, {"at", Drive::AnchoredPosition},
    {"size", Drive::Size}, {"pivot", Drive::Pivot}, {"anchorMin", Drive::AnchorMin}, {"anchorMax", Drive::AnchorMax},
    {"offsetMin", Drive::OffsetMin}, {"offsetMax", Drive::OffsetMax}, {"active", Drive::Active}, {"color", Drive::Color},
    {"alpha", Drive::Alpha}, {"groupAlpha", Drive::GroupAlpha},
};
constexpr std::string_view shapes[] = {"linear", "smooth", "stepped"};

// "CLIP", the number of bytes of the header, the header, the numbers of all keys. The header is the record of a clip.
constexpr std::string_view Tag = "CLIP";

struct PackedTrack {
    RECORD(PackedTrack)
    std::string node, component, field;
    int drive = 0, shape = 0;
    uint32_t numbers = 0;
};
struct PackedEvent {
    RECORD(PackedEvent)
    float time = 0;
    std::string handler;
};
struct PackedClip {
    RECORD(PackedClip)
    float length = 0;
    bool loops = false;
    std::vector<PackedTrack> tracks;
    std::vector<PackedEvent> events;
};

void ReadTrack(Clip& clip, const JsonValue& text, const ClipFile::Fault& fault) {
    Clip::Track track;
    track.node = text["node"].Text();
    const std::string_view driven = text["drives"].Text();
    const JsonValue keys = text["keys"];
    track.drive = Drive::Field;
    for (const auto& [name, drive] : drives)
        if (name == driven) track.drive = drive;
    if (track.drive == Drive::Field) {
        const size_t dot = driven.rfind('.');
        if (dot == driven.npos) return fault("a track can't drive \"" + std::string(driven) + "\"", text["drives"]);
        track.component = driven.substr(0, dot);
        track.field = driven.substr(dot + 1);
        const ClassInfo* info = Classes::Find(track.component);
        if (!info || !info->FindField(track.field)) return fault("there is no field \"" + std::string(driven) + "\"", text["drives"]);
    }
    if (track.drive == Drive::Rotation && keys[0].Size() == 4) track.drive = Drive::Angles;
    if (const JsonValue shape = text["shape"]) {
        size_t found = 0;
        while (found < std::size(shapes) && shapes[found] != shape.Text()) ++found;
        if (found == std::size(shapes)) return fault("wants linear, smooth or stepped", shape);
        track.shape = Clip::Shape(found);
    }
    for (const JsonValue& key : keys) {
        if (key.Size() != track.Width() + 1) return fault("wants a time and " + std::to_string(track.Width()) + " numbers", key);
        for (const JsonValue& number : key) track.keys.push_back(float(number.Number()));
    }
    if (!clip.AddTrack(std::move(track))) fault("wants keys in order of time", keys);
}

Asset<Clip> Unpack(std::string_view bytes, std::string name) {
    uint32_t headerSize = 0;
    if (bytes.size() < Tag.size() + sizeof headerSize) return nullptr;
    std::memcpy(&headerSize, bytes.data() + Tag.size(), sizeof headerSize);
    bytes.remove_prefix(Tag.size() + sizeof headerSize);
    if (headerSize > bytes.size()) return nullptr;
    PackedClip packed;
    try {
        packed = Json::Read<PackedClip>(bytes.substr(0, headerSize));
    } catch (const JsonError&) {
        return nullptr;
    }
    bytes.remove_prefix(headerSize);

    Asset<Clip> clip = Clip::Make(std::move(name), packed.length, packed.loops);
    for (PackedTrack& track : packed.tracks) {
        const size_t size = track.numbers * sizeof(float);
        if (size > bytes.size() || uint32_t(track.drive) > uint32_t(Drive::Field) || uint32_t(track.shape) >= std::size(shapes)) return nullptr;
        std::vector<float> keys(track.numbers);
        if (size) std::memcpy(keys.data(), bytes.data(), size);
        bytes.remove_prefix(size);
        clip->AddTrack({std::move(track.node), Drive(track.drive), std::move(track.component), std::move(track.field),
                        Clip::Shape(track.shape), std::move(keys)});
    }
    for (const PackedEvent& event : packed.events) clip->AddEvent(event.time, event.handler);
    return clip;
}

Asset<Object> ReadAsset(AssetReader& reader) {
    return ClipFile::Read(reader.Bytes(), reader.Name(), [&](std::string_view what, const JsonValue& place) { reader.Fault(what, place); });
}
const AssetKind clips({.ending = ".clip", .type = &Clip::Info, .read = ReadAsset, .onAnyThread = true});

}  // namespace

Asset<Clip> ClipFile::FromText(const JsonValue& text, std::string name, const Fault& fault) {
    Asset<Clip> clip = Clip::Make(std::move(name), float(text["length"].Number()), text["loop"].Flag());
    for (const JsonValue& member : text) {
        const std::string_view key = member.Key();
        if (key != "length" && key != "loop" && key != "tracks" && key != "events") fault("a clip has no \"" + std::string(key) + "\"", member);
    }
    for (const JsonValue& track : text["tracks"]) ReadTrack(*clip, track, fault);
    for (const JsonValue& event : text["events"]) clip->AddEvent(float(event[0].Number()), event[1].Text());
    return clip;
}

std::string ClipFile::Pack(const Clip& clip) {
    PackedClip packed{clip.Length(), clip.Loops(), {}, {}};
    std::string numbers;
    for (const Clip::Track& track : clip.Tracks()) {
        packed.tracks.push_back({track.node, track.component, track.field, int(track.drive), int(track.shape), uint32_t(track.keys.size())});
        numbers.append(reinterpret_cast<const char*>(track.keys.data()), track.keys.size() * sizeof(float));
    }
    for (const Clip::Event& event : clip.Events()) packed.events.push_back({event.time, event.handler.Name()});
    const std::string header = Json::Write(packed);
    const uint32_t headerSize = uint32_t(header.size());
    std::string bytes(Tag);
    bytes.append(reinterpret_cast<const char*>(&headerSize), sizeof headerSize);
    return bytes + header + numbers;
}

Asset<Clip> ClipFile::Read(std::string_view bytes, std::string name, const Fault& fault) {
    if (bytes.starts_with(Tag)) {
        Asset<Clip> clip = Unpack(bytes, std::move(name));
        if (!clip) fault("is damaged", {});
        return clip;
    }
    try {
        return FromText(JsonValue::Parse(bytes), std::move(name), fault);
    } catch (const JsonError& error) {
        fault(error.what(), {});
        return nullptr;
    }
}

DESCRIBE(PackedTrack, FIELDS(node, component, field, drive, shape, numbers))
DESCRIBE(PackedEvent, FIELDS(time, handler))
DESCRIBE(PackedClip, FIELDS(length, loops, tracks, events))
