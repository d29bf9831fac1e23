/*
 * Plays clips on the objects below a root. Tie resolves the tracks of a clip once into indices of
 * `targets_`, a list that all tied clips share, so two clips that drive the same property meet in
 * the same entry of `mixes_`. Show samples one clip and writes it directly. A blend starts with
 * BeginBlend; then each frame calls MixOld, MixNew and WriteMix in this order, and `round_` tells
 * which mixes belong to the present frame. Objects are switched on and off last, after the values
 * are written.
 */
#include "engine/motion/Rig.h"

#include <algorithm>
#include <cstring>

#include "engine/core/Maths.h"

namespace {

using Track = Rig::Tied::Track;

// The last key at or before the time, or else the first. The search begins at `cursor`, since most frames advance by one key at most.
inline uint32_t FindKey(const Track& track, uint32_t stride, float time, uint32_t cursor) {
    // A key is `stride` floats: its time, then its values.
    const float* keys = track.keys;
    // The time went back, or the cursor doesn't fit this track. One key earlier is tried first,
    // and failing that the search starts again from the first key.
    if (cursor >= track.count || keys[cursor * stride] > time) {
        if (cursor < 1 || cursor >= track.count || keys[(cursor - 1) * stride] > time) cursor = 0;
        else return cursor - 1;
    }
    // Walks up to three keys ahead. If a fourth is also due, the time has jumped, and halving the
    // rest of the track is quicker.
    for (int steps = 0; cursor + 1 < track.count && keys[(cursor + 1) * stride] <= time; ++cursor) {
        if (++steps < 4) continue;
        uint32_t low = cursor + 1, high = track.count;  // the key `low` is at or before the time
        // Key `low` stays at or before the time, while `high` is later or the end of the track.
        // They close in until they are neighbours.
        while (high - low > 1) {
            const uint32_t middle = (low + high) / 2;
            (keys[middle * stride] <= time ? low : high) = middle;
        }
        return low;
    }
    return cursor;
}

// Turns from one rotation to the next at constant speed. Clip::AddTrack has made sure that their dot product isn't negative.
inline void Between(const float* a, const float* b, float t, float* out) {
    const float dot = a[0] * b[0] + a[1] * b[1] + a[2] * b[2] + a[3] * b[3];
    float wa = 1 - t, wb = t, scale = 1;
    // Below this limit the angle is at least 14 degrees, so the division by its sine is harmless.
    if (dot < 0.97f) {
        const float angle = std::acos(dot), sine = std::sin(angle);
        wa = std::sin(wa * angle) / sine;
        wb = std::sin(wb * angle) / sine;
    } else {
        // The rotations are so close that linear interpolation is good enough. `scale` is nearly 1 / length.
        const float missing = 2 * wa * wb * (1 - dot);
        // The mix has the squared length 1 - missing, and this is the start of the series for 1 /
        // sqrt(1 - missing). With t = 0.5 and dot = 0.98, `missing` is 0.01 and the scale 1.00504.
        scale = 1 + missing * (0.5f + missing * 0.375f);
    }
    for (int i = 0; i < 4; ++i) out[i] = (a[i] * wa + b[i] * wb) * scale;
}

// Blends two rotations the short way. Its speed isn't quite constant, which nobody sees.
inline void Blend(const float* a, const float* b, float t, float* out) {
    const float dot = a[0] * b[0] + a[1] * b[1] + a[2] * b[2] + a[3] * b[3];
    // A quaternion and its negative are the same rotation. Flipping the sign of b for a negative
    // dot product takes the shorter of the two ways.
    const float wa = 1 - t, wb = dot < 0 ? -t : t;
    // The squared length of the mix of two unit quaternions. For weights in 0..1 it is at least
    // 0.5, as the flipped sign keeps the last term from going negative.
    const float square = wa * wa + wb * wb + 2 * wa * wb * dot;
    const float scale = square > 1e-6f ? 1 / std::sqrt(square) : 1;
    for (int i = 0; i < 4; ++i) out[i] = (a[i] * wa + b[i] * wb) * scale;
}

// A smooth curve through the keys, with slopes given by their neighbours.
void SampleSmooth(const Track& track, uint32_t stride, uint32_t key, float time, float* out) {
    // The curve runs from b to c, so there must be a key after `key`; Sample checks that. At the
    // ends of the track, b or c stands in for the missing neighbour, and the slope becomes that of
    // the straight line from b to c.
    const float* b = track.keys + key * stride;
    const float* c = b + stride;
    const float* a = key > 0 ? b - stride : b;
    const float* d = key + 2 < track.count ? c + stride : c;
    const float span = c[0] - b[0], t = (time - b[0]) / span, t2 = t * t, t3 = t2 * t;
    for (uint32_t i = 1; i < stride; ++i) {
        const float slopeB = c[0] > a[0] ? (c[i] - a[i]) / (c[0] - a[0]) : 0;
        const float slopeC = d[0] > b[0] ? (d[i] - b[i]) / (d[0] - b[0]) : 0;
        // The slopes are per second, so they are scaled by `span`. Index 0 of a key is its time,
        // so the values land one place lower in `out`.
        out[i - 1] = (2 * t3 - 3 * t2 + 1) * b[i] + (t3 - 2 * t2 + t) * span * slopeB + (3 * t2 - 2 * t3) * c[i] + (t3 - t2) * span * slopeC;
    }
}

// Gives the value of a track at a time. The caller keeps the cursor from frame to frame, so that
// the next search starts where this one ended. `out` needs room for four floats, since angles
// become a quaternion.
inline void Sample(const Track& track, float time, uint32_t& cursor, float* out) {
    const uint32_t width = track.width, stride = width + 1;
    cursor = FindKey(track, stride, time, cursor);
    const float* a = track.keys + cursor * stride;
    const float* b = a + stride;
    // Holds the key's value after the last key, before the first one and in stepped tracks. Past
    // this test, b exists and is later than a, so the divisions below are by a positive span.
    if (cursor + 1 == track.count || time <= a[0] || track.shape == Clip::Shape::Stepped) {
        for (uint32_t i = 0; i < width; ++i) out[i] = a[i + 1];
    } else if (track.isRotation) {
        Between(a + 1, b + 1, (time - a[0]) / (b[0] - a[0]), out);
    } else if (track.shape == Clip::Shape::Smooth) {
        SampleSmooth(track, stride, cursor, time, out);
    } else {
        const float t = (time - a[0]) / (b[0] - a[0]);
        for (uint32_t i = 0; i < width; ++i) out[i] = a[i + 1] + (b[i + 1] - a[i + 1]) * t;
    }
    // Angles are interpolated as plain numbers and converted afterwards, so a track can turn by
    // more than half a circle between two keys.
    if (track.isAngles) {
        const Quaternion rotation = Maths::Euler(out[0], out[1], out[2]);
        std::memcpy(out, &rotation, sizeof rotation);
    }
}

// The node's first component of the class with that name, or of one derived from it.
SceneBehaviour* ComponentOf(SceneObject& node, std::string_view name) {
    // Walks from the component's own class up through its bases, and accepts the short or the full
    // name of each.
    for (SceneBehaviour* component : node.Components())
        for (const ClassInfo* info = &component->Class(); info; info = info->base)
            if (info->ShortName() == name || name == info->name) return component;
    return nullptr;
}

}  // namespace

// ---- what is driven ----

bool Rig::Find(SceneObject& node, const Clip::Track& track, Target& target) const {
    using Drive = Clip::Drive;
    // Fills in where the values of a track go. The result is false if the node lacks the
    // component, field or rectangle, or if the field's type can't be driven; Tie then drops the
    // track.
    target.node = &node;
    target.width = uint8_t(track.Width());

    const auto field = [&](SceneBehaviour* component, const char* name, int offset = 0) {
        const Field* found = component ? component->Class().FindField(name) : nullptr;
        if (!found) return false;
        // `field` points into the component, so the component is remembered too: Write and Read
        // check that it still exists before they touch the pointer.
        target.component = component;
        target.field = static_cast<char*>(found->In(static_cast<Object*>(component))) + offset;
        target.size = uint8_t(found->type->size);
        switch (found->type->kind) {
            case ::Kind::Float: target.kind = found->type->size == 8 ? Kind::Double : Kind::Floats; return true;
            case ::Kind::Color: target.kind = Kind::Floats; return true;
            case ::Kind::Int:
            case ::Kind::Enum: target.kind = Kind::Int; return true;
            case ::Kind::Unsigned: target.kind = Kind::Unsigned; return true;
            case ::Kind::Flag: target.kind = Kind::Flag; return true;
            default: return false;
        }
    };
    const auto element = [&]() -> SceneBehaviour* {
        SceneBehaviour* found = ComponentOf(node, "Element");
        return found ? found : ComponentOf(node, "SpriteShape");
    };
    // Turning away nodes without a rectangle here is what lets Write and Read use Rect() without a
    // test.
    const auto rectangle = [&](Kind kind) {
        target.kind = kind;
        return node.place.Rect() != nullptr;
    };

    switch (track.drive) {
        case Drive::Position: target.kind = Kind::Position; return true;
        case Drive::Rotation:
        case Drive::Angles:
            target.kind = Kind::Rotation;
            // Tracks of angles have three values in a key, but Sample delivers a quaternion.
            target.width = 4;
            return true;
        case Drive::Scale: target.kind = Kind::Scale; return true;
        case Drive::AnchoredPosition: return rectangle(Kind::AnchoredPosition);
        case Drive::Size: return rectangle(Kind::Size);
        case Drive::Pivot: return rectangle(Kind::Pivot);
        case Drive::AnchorMin: return rectangle(Kind::AnchorMin);
        case Drive::AnchorMax: return rectangle(Kind::AnchorMax);
        case Drive::OffsetMin: return rectangle(Kind::OffsetMin);
        case Drive::OffsetMax: return rectangle(Kind::OffsetMax);
        case Drive::Active: target.kind = Kind::Active; return true;
        case Drive::Color: return field(element(), "color");
        case Drive::Alpha:
            // Drives just the last part of the color, which leaves red, green and blue alone.
            // Without a color to drive, the alpha of a group is tried.
            if (field(element(), "color", offsetof(Color, a))) return true;
            [[fallthrough]];
        case Drive::GroupAlpha: return field(ComponentOf(node, "Group"), "alpha");
        case Drive::Field: return field(ComponentOf(node, track.component), track.field.c_str());
    }
    return false;
}

uint32_t Rig::Add(const Target& target) {
    // Starts after the target found last and wraps around. A second clip that lists the same
    // properties in the same order thus finds each on the first try: with three targets and
    // `lastFound_` at 2, the next look is at 0.
    for (size_t i = 0; i < targets_.size(); ++i) {
        if (++lastFound_ >= targets_.size()) lastFound_ = 0;
        if (targets_[lastFound_] == target) return uint32_t(lastFound_);
    }
    targets_.push_back(target);
    // Both lists grow together, as one index serves for both.
    mixes_.emplace_back();
    return uint32_t(lastFound_ = targets_.size() - 1);
}

std::unique_ptr<Rig::Tied> Rig::Tie(SceneObject& root, Clip& clip) {
    auto tied = std::make_unique<Tied>();
    tied->clip = &clip;
    tied->tracks.reserve(clip.Tracks().size());
    const std::string* path = nullptr;
    SceneObject* node = nullptr;
    for (const Clip::Track& track : clip.Tracks()) {
        // Neighbouring tracks often drive the same node, so the lookup is repeated only when the
        // path changes. A failed lookup is remembered in the same way.
        if (!path || *path != track.node) {
            path = &track.node;
            node = root.Find(*path);
        }
        Target target;
        if (!node || !Find(*node, track, target)) continue;
        const bool isAngles = track.drive == Clip::Drive::Angles;
        // Points to the clip's own keys and doesn't copy them, so a Tied can be sampled only while
        // its clip exists with its keys in place. Show and the mixing methods check `clip` for
        // that reason.
        tied->tracks.push_back({track.keys.data(), uint32_t(track.Count()), Add(target), uint8_t(track.Width()), track.shape,
                                track.drive == Clip::Drive::Rotation, isAngles});
    }
    return tied;
}

void Rig::Forget() {
    // Each Tied made before holds indices into this list, so clips must be tied again afterwards.
    // `lastFound_` can stay, since Add wraps it when it is too large.
    targets_.clear();
    mixes_.clear();
}

// Objects to switch on or off once the pose is written. Switching runs callbacks of their components, which may do anything.
static std::vector<std::pair<Ref<SceneObject>, bool>> toSwitch;

void Rig::SwitchObjects() {
    while (!toSwitch.empty()) {
        // The entry is copied and removed before the switch, because a callback may show another
        // pose, which adds to this list and empties it. The callback may also destroy objects that
        // are still waiting, hence the test of `node`.
        const auto [node, isActive] = toSwitch.front();
        toSwitch.erase(toSwitch.begin());
        if (node) node->SetActive(isActive);
    }
}

inline void Rig::Write(const Target& target, const float* v) {
    // Copies as many bytes as the field has, but no more than the value has.
    const auto number = [&]<class T>(T value) { std::memcpy(target.field, &value, std::min(size_t(target.size), sizeof value)); };
    if (target.field) {
        if (!target.component) return;
        switch (target.kind) {
            case Kind::Floats: std::memcpy(target.field, v, target.width * sizeof(float)); return;
            case Kind::Double: return number(double(*v));
            // Negative values become 0 first, since converting a negative float to an unsigned
            // integer is undefined.
            case Kind::Unsigned: return number(uint64_t(std::max(*v, 0.0f)));
            case Kind::Flag: return number(*v != 0);
            default: return number(int64_t(*v));  // little-endian, so smaller fields take the lower bytes
        }
    }
    SceneObject* node = target.node.Get();
    if (!node) return;
    Placement& place = node->place;
    switch (target.kind) {
        case Kind::Position: return place.SetLocalPosition({v[0], v[1], v[2]});
        case Kind::Rotation: return place.SetLocalRotation({v[0], v[1], v[2], v[3]});
        case Kind::Scale: return place.SetLocalScale({v[0], v[1], v[2]});
        case Kind::Active:
            // Just noted here; SwitchObjects does it later, so that no callback runs in the middle
            // of a pose.
            if (node->IsActive() != (*v != 0)) toSwitch.emplace_back(node, *v != 0);
            return;
        case Kind::AnchoredPosition: return place.Rect()->SetAnchoredPosition({v[0], v[1]});
        case Kind::Size: return place.Rect()->SetSizeDelta({v[0], v[1]});
        case Kind::Pivot: return place.Rect()->SetPivot({v[0], v[1]});
        case Kind::AnchorMin: return place.Rect()->SetAnchorMin({v[0], v[1]});
        case Kind::AnchorMax: return place.Rect()->SetAnchorMax({v[0], v[1]});
        case Kind::OffsetMin: return place.Rect()->SetOffsetMin({v[0], v[1]});
        case Kind::OffsetMax: return place.Rect()->SetOffsetMax({v[0], v[1]});
        default: return;
    }
}

// The reverse of Write: fetches the present value as floats. If the component or node is gone, `v`
// is left as it was.
void Rig::Read(const Target& target, float* v) {
    // `value` comes in as zero, so the upper bytes stay zero when the field is smaller.
    const auto number = [&]<class T>(T value) {
        std::memcpy(&value, target.field, std::min(size_t(target.size), sizeof value));
        *v = float(value);
    };
    const auto put = [&](auto value) { std::memcpy(v, &value, sizeof value); };
    if (target.field) {
        if (!target.component) return;
        switch (target.kind) {
            case Kind::Floats: std::memcpy(v, target.field, target.width * sizeof(float)); return;
            case Kind::Double: return number(double());
            case Kind::Unsigned:
            case Kind::Flag: return number(uint64_t());
            default:
                // Read at its own size to keep the sign: in a zeroed 64-bit integer, a 4-byte -1
                // would become 4294967295.
                if (target.size == 4) return number(int32_t());
                return number(int64_t());
        }
    }
    SceneObject* node = target.node.Get();
    if (!node) return;
    const Placement& place = node->place;
    switch (target.kind) {
        case Kind::Position: return put(place.LocalPosition());
        case Kind::Rotation: return put(place.LocalRotation());
        case Kind::Scale: return put(place.LocalScale());
        case Kind::Active: *v = node->IsActive(); return;
        case Kind::AnchoredPosition: return put(place.Rect()->AnchoredPosition());
        case Kind::Size: return put(place.Rect()->SizeDelta());
        case Kind::Pivot: return put(place.Rect()->Pivot());
        case Kind::AnchorMin: return put(place.Rect()->AnchorMin());
        case Kind::AnchorMax: return put(place.Rect()->AnchorMax());
        case Kind::OffsetMin: return put(place.Rect()->OffsetMin());
        case Kind::OffsetMax: return put(place.Rect()->OffsetMax());
        default: return;
    }
}

// ---- poses ----

void Rig::Show(const Tied& tied, float time, Cursors& cursors) {
    if (!tied.clip) return;
    // One cursor for each tied track, not for each track of the clip, as Tie may have dropped
    // some. New cursors start at 0.
    cursors.resize(tied.tracks.size());
    float value[4];
    for (size_t i = 0; i < tied.tracks.size(); ++i) {
        Sample(tied.tracks[i], time, cursors[i], value);
        Write(targets_[tied.tracks[i].target], value);
    }
    // Comes after the loop, so callbacks see the whole pose and can't change `targets_` while it
    // is being walked.
    SwitchObjects();
}

// Fixes the values that a blend starts from. With `fromMix`, that is the pose mixed last, so a
// blend that interrupts another goes on from there without a jump. This must run before the next
// MixOld, which raises `round_` and makes that pose count as old.
void Rig::BeginBlend(const Tied* to, bool fromMix) {
    for (Mix& mix : mixes_) {
        mix.hasStart = fromMix && mix.round == round_;
        if (mix.hasStart) std::memcpy(mix.start, mix.value, sizeof mix.value);
    }
    if (!to) return;
    // What the new clip drives but the last mix didn't starts from its present value in the scene.
    for (const Tied::Track& track : to->tracks) {
        Mix& mix = mixes_[track.target];
        if (mix.hasStart) continue;
        Read(targets_[track.target], mix.start);
        mix.hasStart = true;
    }
}

void Rig::MixOld(const Tied* from, float time, Cursors& cursors) {
    // Makes the mixes of earlier frames out of date at once, without clearing them.
    ++round_;
    // Without an old clip, the blend comes from the still pose that BeginBlend stored. Otherwise
    // the old clip is sampled anew, so it keeps moving during the blend.
    if (!from) {
        for (Mix& mix : mixes_) {
            if (!mix.hasStart) continue;
            std::memcpy(mix.value, mix.start, sizeof mix.value);
            mix.round = round_;
        }
        return;
    }
    if (!from->clip) return;
    cursors.resize(from->tracks.size());
    for (size_t i = 0; i < from->tracks.size(); ++i) {
        Mix& mix = mixes_[from->tracks[i].target];
        Sample(from->tracks[i], time, cursors[i], mix.value);
        mix.round = round_;
    }
}

void Rig::MixNew(const Tied* to, float time, Cursors& cursors, float weight) {
    if (!to || !to->clip) return;
    cursors.resize(to->tracks.size());
    float value[4];
    for (size_t i = 0; i < to->tracks.size(); ++i) {
        const Tied::Track& track = to->tracks[i];
        const Target& target = targets_[track.target];
        Mix& mix = mixes_[track.target];
        Sample(track, time, cursors[i], value);
        // Mixes with the old pose where it drives this target in the present round, or else with
        // the start value from BeginBlend.
        const float* from = mix.round == round_ ? mix.value : mix.start;
        mix.round = round_;
        // Stepped and on/off values have nothing in between, so the new one counts at once,
        // whatever the weight. Rotations take the short way, and the rest is linear: from 2 to 6
        // at weight 0.25 gives 3.
        if (track.shape == Clip::Shape::Stepped || target.kind == Kind::Active || target.kind == Kind::Flag)
            std::memcpy(mix.value, value, sizeof value);
        else if (target.kind == Kind::Rotation) Blend(from, value, weight, mix.value);
        else
            for (int k = 0; k < target.width; ++k) mix.value[k] = from[k] + (value[k] - from[k]) * weight;
    }
}

void Rig::WriteMix() {
    // Targets that only the old clip drives are written with its full value. Those that neither
    // side touched in this round are skipped, so the scene keeps what it has.
    for (size_t i = 0; i < targets_.size(); ++i)
        if (mixes_[i].round == round_) Write(targets_[i], mixes_[i].value);
    SwitchObjects();
}
