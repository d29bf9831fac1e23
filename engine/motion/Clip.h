// A named motion. It has events, and tracks that drive the animated object and the objects below it. All who play it share it.
#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/NameId.h"
#include "engine/core/Object.h"

class Clip : public Object {
    OBJECT(Clip, void)
public:
    // What a track drives at its node.
    // clang-format off
    enum class Drive : uint8_t {
        Position, Rotation, Angles, Scale,  // local; Rotation turns the short way, Angles pass all degrees between two keys
        AnchoredPosition, Size, Pivot, AnchorMin, AnchorMax, OffsetMin, OffsetMax,  // of the node's rectangle
        Active,
        Color, Alpha,                       // of the node's element or sprite; if it has neither, Alpha does the same as GroupAlpha
        GroupAlpha,
        Field,                              // a number in a component, found by the names `component` and `field`
    };
    // clang-format on
    enum class Shape : uint8_t { Linear, Smooth, Stepped };  // how the value changes between keys

    struct Track {
        std::string node;  // path from the animated object; empty: that object itself
        Drive drive = Drive::Position;
        std::string component, field;
        Shape shape = Shape::Linear;
        std::vector<float> keys;  // for each key its time and Width() numbers; sorted by time

        size_t Width() const;
        size_t Count() const { return keys.size() / (Width() + 1); }
    };
    // At `time`, the functions named `handler` of the animated object's components are called. They can take the argument, as a Ref or Asset.
    struct Event {
        float time;
        NameId handler;
        Object* Argument() const { return argument_.Get(); }

    private:
        friend class Clip;
        Ref<Object> argument_;
        Asset<Object> share_;  // keeps the argument; null if that is the clip itself, which would otherwise never be freed
    };

    static Asset<Clip> Make(std::string name, float length, bool loops = false);

    float Length() const { return length_; }  // in seconds
    bool Loops() const { return loops_; }

    // Call it before the clip is first played. Faulty keys are refused with a log line.
    bool AddTrack(Track track);
    std::span<const Track> Tracks() const { return tracks_; }

    // In order of time. An added event counts for all who play the clip.
    std::span<const Event> Events() const { return events_; }
    void AddEvent(float time, NameId handler, Object* argument = nullptr);

protected:
    Clip() = default;

private:
    float length_ = 0;
    bool loops_ = false;
    std::vector<Track> tracks_;
    std::vector<Event> events_;
};
