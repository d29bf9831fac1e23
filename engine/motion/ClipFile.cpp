/*
 * Packs clips into bytes, and reads them from those or from JSON text. ClipFile::Read tells the
 * forms apart by their first four bytes: a deflated clip is inflated and then treated as a plain
 * packed one, and what has no tag is parsed as text. Both ways build the clip with Clip::Make,
 * AddTrack and AddEvent, so keys are checked and events sorted alike. The packed header describes
 * the tracks, but holds no offsets to their keys, so writer and reader must go through the tracks
 * in the same order.
 */
#include "engine/motion/ClipFile.h"

#include <cstring>

#include "engine/data/AssetKinds.h"
#include "engine/data/Deflate.h"

namespace {

using Drive = Clip::Drive;

// Angles has no name here: ReadTrack chooses it for a rotation given in three numbers. Field has
// none either, which lets ReadTrack use it as the mark for "no name matched".
constexpr std::pair<std::string_view, Drive> drives[] = {
    {"position", Drive::Position},   {"rotation", Drive::Rotation},     {"scale", Drive::Scale},         {"at", Drive::AnchoredPosition},
    {"size", Drive::Size},           {"pivot", Drive::Pivot},           {"anchorMin", Drive::AnchorMin}, {"anchorMax", Drive::AnchorMax},
    {"offsetMin", Drive::OffsetMin}, {"offsetMax", Drive::OffsetMax},   {"active", Drive::Active},       {"color", Drive::Color},
    {"alpha", Drive::Alpha},         {"groupAlpha", Drive::GroupAlpha},
};
// In the order of Clip::Shape, because ReadTrack casts the index to it. Unpack takes the length of
// this list as the limit for a packed shape.
constexpr std::string_view shapes[] = {"linear", "smooth", "stepped"};

// A packed clip: "CLIP", the size of the header in bytes, the header (a PackedClip as JSON), the numbers of all keys.
constexpr std::string_view Tag = "CLIP";
// What PackSmall writes: "CLIZ", then a packed clip, deflated.
constexpr std::string_view SmallTag = "CLIZ";

// PackWith fills this by position, so the order of the members matters there.
struct PackedTrack {
    RECORD(PackedTrack)
    std::string node, component, field;
    int drive = 0, shape = 0;
    // Counts the floats of Track::keys, times included, even if the keys are stored small. Ten
    // rotation keys give 50, from which Unpack gets back 50 / 5 = 10 keys.
    uint32_t numbers = 0;
    float step = 0;  // above 0: AddSmall has packed the keys; times are counted in steps of this length, in seconds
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

// A small key holds its time in steps, then its numbers as floats. But of a rotation's four numbers it holds only three, in 16 bits each.
// The one farthest from 0 is left out (if negative, all signs are changed). The others are below 0.7072; their lowest bits say which is missing.
void AddSmall(std::string& bytes, const Clip::Track& track, size_t key, float step) {
    const size_t width = track.Width();
    const float* from = &track.keys[key * (width + 1)];
    const auto put = [&](auto value) { bytes.append(reinterpret_cast<const char*>(&value), sizeof value); };
    // With a step of 0.01, a time of 1.234 becomes 123 and is read back as 1.23. The count must
    // fit into 16 bits, so this step reaches up to 655.35 seconds.
    put(uint16_t(std::lround(from[0] / step)));
    if (track.drive != Drive::Rotation) return void(bytes.append(reinterpret_cast<const char*>(from + 1), width * sizeof(float)));
    size_t largest = 0;
    for (size_t i = 1; i < 4; ++i)
        if (std::abs(from[1 + i]) > std::abs(from[1 + largest])) largest = i;
    // Changing all signs keeps the rotation and makes the omitted number positive, so ReadSmall
    // can take the positive root. The sign that this loses between neighbouring keys is chosen
    // anew by AddTrack.
    const float sign = from[1 + largest] < 0 ? -1.0f : 1.0f;
    size_t place = 0;
    for (size_t i = 0; i < 4; ++i) {
        if (i == largest) continue;
        // Scaled by the root of 2, the range becomes -1..1, and `whole` 1..32767. That leaves one
        // of the 16 bits free after the shift.
        const int whole = int(std::lround(std::clamp(from[1 + i] * sign * 1.41421356f, -1.0f, 1.0f) * 16383)) + 16384;
        // For (0, 0, 0.7071, 0.7071) the third number is left out, as a tie goes to the first, so
        // `largest` is 2. The others become 32768, 32769 and 65534: the second carries the set bit
        // of 2. The third one's lowest bit is always 0.
        put(uint16_t(whole << 1 | (largest >> place++ & 1)));
    }
}

// Must agree with what AddSmall appends: 8 bytes for a rotation key, 14 for a position key. Unpack
// checks the remaining bytes with it before ReadSmall, which doesn't check them itself.
size_t SmallSize(Drive drive, size_t width) { return sizeof(uint16_t) + (drive == Drive::Rotation ? 3 * sizeof(uint16_t) : width * sizeof(float)); }

void ReadSmall(std::string_view& bytes, std::vector<float>& keys, Drive drive, size_t width, float step) {
    for (size_t key = 0; key < keys.size() / (width + 1); ++key) {
        float* to = &keys[key * (width + 1)];
        uint16_t whole[4];
        // Copied rather than cast, since the keys may begin at an odd address. A rotation fills
        // all four places, the time and three numbers; other drives need only the time here.
        std::memcpy(whole, bytes.data(), drive == Drive::Rotation ? sizeof whole : sizeof *whole);
        to[0] = whole[0] * step;
        if (drive == Drive::Rotation) {
            const size_t largest = (whole[1] & 1) | (whole[2] & 1) << 1;
            float rest = 1;
            for (size_t i = 0, place = 1; i < 4; ++i) {
                if (i == largest) continue;
                const float part = float(int(whole[place++] >> 1) - 16384) / 16383 / 1.41421356f;
                to[1 + i] = part;
                rest -= part * part;
            }
            // The squares of a unit quaternion add up to 1. With 0, 0 and 0.7071 read, 0.5 is
            // left, whose root is 0.7071. Rounding could bring the rest just below 0, hence the
            // limit.
            to[1 + largest] = std::sqrt(std::max(rest, 0.0f));
        } else std::memcpy(to + 1, bytes.data() + sizeof *whole, width * sizeof(float));
        bytes.remove_prefix(SmallSize(drive, width));
    }
}

// Adds one track from text. At the first fault it reports the place and leaves the whole track
// out, while FromText goes on with the next.
void ReadTrack(Clip& clip, const JsonValue& text, const ClipFile::Fault& fault) {
    Clip::Track track;
    track.node = text["node"].Text();
    const std::string_view driven = text["drives"].Text();
    const JsonValue keys = text["keys"];
    track.drive = Drive::Field;
    for (const auto& [name, drive] : drives)
        if (name == driven) track.drive = drive;
    if (track.drive == Drive::Field) {
        // The last dot separates class and field: "CamLookAt.camCut" gives "CamLookAt" and
        // "camCut".
        const size_t dot = driven.rfind('.');
        if (dot == driven.npos) return fault("a track can't drive \"" + std::string(driven) + "\"", text["drives"]);
        track.component = driven.substr(0, dot);
        track.field = driven.substr(dot + 1);
        const ClassInfo* info = Classes::Find(track.component);
        if (!info || !info->FindField(track.field)) return fault("there is no field \"" + std::string(driven) + "\"", text["drives"]);
    }
    // The size includes the time, so 4 means three angles. The first key decides for the track; a
    // later key of another size is refused below.
    if (track.drive == Drive::Rotation && keys[0].Size() == 4) track.drive = Drive::Angles;
    if (const JsonValue shape = text["shape"]) {
        size_t found = 0;
        while (found < std::size(shapes) && shapes[found] != shape.Text()) ++found;
        if (found == std::size(shapes)) return fault("this must be linear, smooth or stepped", shape);
        track.shape = Clip::Shape(found);
    }
    for (const JsonValue& key : keys) {
        if (key.Size() != track.Width() + 1) return fault("this must be a time and " + std::to_string(track.Width()) + " numbers", key);
        for (const JsonValue& number : key) track.keys.push_back(float(number.Number()));
    }
    if (!clip.AddTrack(std::move(track))) fault("keys must be in order of time", keys);
}

// Returns null if the header or a track's description doesn't fit the bytes. `bytes` shrinks from
// the front as parts are read, so it begins at the next track's keys each time.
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
        // As unsigned numbers, negative values become huge, so one comparison refuses both ends.
        // Field is the last Drive.
        if (uint32_t(track.drive) > uint32_t(Drive::Field) || uint32_t(track.shape) >= std::size(shapes)) return nullptr;
        const Drive drive = Drive(track.drive);
        const size_t width = Clip::Track{.drive = drive}.Width();
        const bool isSmall = track.step > 0;
        // Comes before the vector is made, so a damaged count is refused instead of allocated. Ten
        // rotation keys need 80 bytes if small, otherwise 200.
        if ((isSmall ? track.numbers / (width + 1) * SmallSize(drive, width) : track.numbers * sizeof(float)) > bytes.size()) return nullptr;
        std::vector<float> keys(track.numbers);
        if (isSmall) {
            ReadSmall(bytes, keys, drive, width, track.step);
        } else if (track.numbers) {
            std::memcpy(keys.data(), bytes.data(), track.numbers * sizeof(float));
            bytes.remove_prefix(track.numbers * sizeof(float));
        }
        clip->AddTrack({std::move(track.node), Drive(track.drive), std::move(track.component), std::move(track.field), Clip::Shape(track.shape),
                        std::move(keys)});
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
    // Reports a misspelt member, such as "loops", which would otherwise have no effect. Reading
    // goes on if `fault` returns.
    for (const JsonValue& member : text) {
        const std::string_view key = member.Key();
        if (key != "length" && key != "loop" && key != "tracks" && key != "events") fault("a clip has no \"" + std::string(key) + "\"", member);
    }
    for (const JsonValue& track : text["tracks"]) ReadTrack(*clip, track, fault);
    for (const JsonValue& event : text["events"]) clip->AddEvent(float(event[0].Number()), event[1].Text());
    return clip;
}

namespace {
// A step of 0 stores the keys as plain floats. The step is written with each track, and Unpack
// chooses the way to read by it.
std::string PackWith(const Clip& clip, float step) {
    PackedClip packed{clip.Length(), clip.Loops(), {}, {}};
    std::string numbers;
    for (const Clip::Track& track : clip.Tracks()) {
        packed.tracks.push_back({track.node, track.component, track.field, int(track.drive), int(track.shape), uint32_t(track.keys.size()), step});
        if (step > 0)
            for (size_t key = 0; key < track.Count(); ++key) AddSmall(numbers, track, key, step);
        else numbers.append(reinterpret_cast<const char*>(track.keys.data()), track.keys.size() * sizeof(float));
    }
    for (const Clip::Event& event : clip.Events()) packed.events.push_back({event.time, event.handler.Name()});
    const std::string header = Json::Write(packed);
    const uint32_t headerSize = uint32_t(header.size());
    std::string bytes(Tag);
    bytes.append(reinterpret_cast<const char*>(&headerSize), sizeof headerSize);
    return bytes + header + numbers;
}
}  // namespace

std::string ClipFile::Pack(const Clip& clip) { return PackWith(clip, 0); }
std::string ClipFile::PackSmall(const Clip& clip, float step) { return std::string(SmallTag) + Deflate::Pack(PackWith(clip, step)); }

Asset<Clip> ClipFile::Read(std::string_view bytes, std::string name, const Fault& fault) {
    // Declared out here because `bytes` becomes a view of it and is used until the end.
    std::string plain;
    if (bytes.starts_with(SmallTag)) {
        plain = Deflate::Unpack(bytes.substr(SmallTag.size()));
        bytes = plain;
    }
    // Empty input goes to Unpack, too, which refuses it, so it is reported as damaged and not as
    // faulty JSON.
    if (bytes.starts_with(Tag) || bytes.empty()) {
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

DESCRIBE(PackedTrack, FIELDS(node, component, field, drive, shape, numbers, step))
DESCRIBE(PackedEvent, FIELDS(time, handler))
DESCRIBE(PackedClip, FIELDS(length, loops, tracks, events))
