/*
 * Builds a clip and keeps its lists in the form that players rely on. Make sets the length, never
 * below 0, and AddEvent later clamps event times to it. AddTrack takes over a flat list of numbers
 * only if it forms whole keys in order of time. Events are inserted at their place, so their list
 * is sorted after each call.
 */
#include "engine/motion/Clip.h"

#include <algorithm>

#include "engine/core/Log.h"

size_t Clip::Track::Width() const {
    switch (drive) {
        case Drive::Position:
        case Drive::Angles:
        case Drive::Scale: return 3;
        case Drive::Rotation:
        case Drive::Color: return 4;
        case Drive::AnchoredPosition:
        case Drive::Size:
        case Drive::Pivot:
        case Drive::AnchorMin:
        case Drive::AnchorMax:
        case Drive::OffsetMin:
        case Drive::OffsetMax: return 2;
        case Drive::Active:
        case Drive::Alpha:
        case Drive::GroupAlpha:
        case Drive::Field: return 1;
    }
    return 1;
}

Asset<Clip> Clip::Make(std::string name, float length, bool loops) {
    Asset<Clip> clip(new Clip);
    clip->SetName(std::move(name));
    clip->length_ = std::max(length, 0.0f);
    clip->loops_ = loops;
    return clip;
}

bool Clip::AddTrack(Track track) {
    const size_t stride = track.Width() + 1;
    bool isSound = !track.keys.empty() && track.keys.size() % stride == 0;
    // Position has a stride of 4, so 8 numbers are two keys with times at 0 and 4. Equal times
    // pass; a track without keys doesn't.
    for (size_t i = stride; isSound && i < track.keys.size(); i += stride) isSound = track.keys[i] >= track.keys[i - stride];
    if (!isSound) {
        Log::Warning("clip \"" + Name() + "\": bad keys for \"" + track.node + "\"");
        return false;
    }
    // A quaternion and its negative are the same rotation. Each key gets the one nearer to the previous key, so playing turns the short way.
    if (track.drive == Drive::Rotation)
        for (size_t i = stride; i < track.keys.size(); i += stride) {
            float *a = &track.keys[i - stride + 1], *b = &track.keys[i + 1];
            // After (0, 0, 0, 1), the key (0, 0, 0, -1) gives -1 and is negated. Going forwards
            // matters: each key is compared with one whose sign is settled.
            if (a[0] * b[0] + a[1] * b[1] + a[2] * b[2] + a[3] * b[3] < 0)
                for (int k = 0; k < 4; ++k) b[k] = -b[k];
        }
    track.keys.shrink_to_fit();
    tracks_.push_back(std::move(track));
    return true;
}

void Clip::AddEvent(float time, NameId handler, Object* argument) {
    Event event;
    event.time = std::clamp(time, 0.0f, length_);
    event.handler = handler;
    event.argument_ = argument;
    if (argument != this) event.share_ = Asset<Object>(argument);
    // Behind events of the same time, so these keep the order in which they were added.
    const auto place = std::ranges::upper_bound(events_, event.time, {}, &Event::time);
    events_.insert(place, std::move(event));
}

DESCRIBE(Clip)
