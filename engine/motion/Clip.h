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
    // What a track drives at its node. Fields are numbers of a component, by name.
    enum class Drive : uint8_t {
        Position, Rotation, Angles, Scale,                                 // local; angles run in full, rotations the short way
        AnchoredPosition, Size, Pivot, AnchorMin, AnchorMax, OffsetMin, OffsetMax,  // of the rectangle
        Active, Color, Alpha, GroupAlpha,
        Field,
    };
    enum class Shape : uint8_t { Linear, Smooth, Stepped };

    struct Track {
        std::string node;  // a path; empty is the object itself
        Drive drive = Drive::Position;
        std::string component, field;  // for fields
        Shape shape = Shape::Linear;
        std::vector<float> times;
        std::vector<float> values;  // Width() for each time

        int Width() const;
    };
    // Calls the handler of that name on the components of the animated object.
    struct Event {
        float time;
        std::string handler;
        Object* Argument() const { return held_ ? held_.Get() : argument_.Get(); }

    private:
        friend class Clip;
        Ref<Object> argument_;
        Asset<Object> held_;  // none when the argument is the clip itself: it must be able to end
    };

    static Asset<Clip> Make(std::string name, float length, bool loops = false);

    float Length() const { return length_; }  // in seconds
    bool Loops() const { return loops_; }
    void SetLoops(bool loops) { loops_ = loops; }

    // Add tracks before the clip is first played. A track without keys is left out.
    void AddTrack(Track track);
    std::span<const Track> Tracks() const { return tracks_; }

    // In order of time. One that is added acts for everybody who plays the clip.
    std::span<const Event> Events() const { return events_; }
    void AddEvent(float time, std::string handler, Object* argument = nullptr);

protected:
    Clip() = default;

private:
    float length_ = 0;
    bool loops_ = false;
    std::vector<Track> tracks_;
    std::vector<Event> events_;
};
