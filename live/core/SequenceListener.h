// What the clock of a live tells the game that runs on it, in the order of a frame.
#pragma once

namespace Ovra::Live {

struct EventNoteData;
struct EventScenarioData;
class NoteMgr;

class SequenceListener {
public:
    virtual void OnReset(NoteMgr& noteMgr) = 0;
    virtual void OnUpdate(double curTime) = 0;
    virtual void OnNoteEvent(const EventNoteData& ev) = 0;  // a note comes into view
    virtual void OnScenarioEvent(const EventScenarioData& ev) = 0;
    virtual void OnTempoChangeEvent(double time, double tempo) = 0;
    virtual void OnSeek(double curTime) = 0;

protected:
    ~SequenceListener() = default;
};

}  // namespace Ovra::Live
