// A named motion: what it drives below the animated object, and events on the way. Shared by all who play it.
#pragma once
#include <span>
#include <string>
#include <vector>

#include "engine/core/NameId.h"
#include "engine/core/Object.h"
#include "engine/core/Fields.h"

class Clip : public Object {
    OBJECT(Clip, void)
public:
    // What a track drives at its node.
    enum class Drive : uint8_t {
        Position, Rotation, Angles, Scale,  // local; rotations go the short way, angles run in full
        AnchoredPosition, Size, Pivot, AnchorMin, AnchorMax, OffsetMin, OffsetMax,  // of its rectangle
        Active,
        Color, Alpha,                       // of its element or sprite; without one, the alpha of its group
        GroupAlpha,
        Field,                              // a number of a component, by name
    };
    enum class Shape : uint8_t { Linear, Smooth, Stepped };  // from key to key

    struct Track {
        std::string node;  // a path; empty is the object itself
        Drive drive = Drive::Position;
        std::string component, field;
        Shape shape = Shape::Linear;
        std::vector<float> keys;  // the time and Width() numbers of each, in order of time

        size_t Width() const;
        size_t Count() const { return keys.size() / (Width() + 1); }
    };
    // Calls the handlers of that name on the components of the animated object. They take a handle or nothing.
    struct Event {
        float time;
        NameId handler;
        Object* Argument() const { return argument_.Get(); }

    private:
        friend class Clip;
        Ref<Object> argument_;
        Asset<Object> share_;  // none when the argument is the clip itself: it must be able to end
    };

    static Asset<Clip> Make(std::string name, float length, bool loops = false);

    float Length() const { return length_; }  // in seconds
    bool Loops() const { return loops_; }

    // Before the clip is first played. Faulty keys are refused with a log line.
    bool AddTrack(Track track);
    std::span<const Track> Tracks() const { return tracks_; }

    // In order of time. One that is added acts for everybody who plays the clip.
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
