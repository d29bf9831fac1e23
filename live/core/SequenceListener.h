// What the clock of a live tells its game. In a frame, notes come first, then events of the direction, then OnUpdate.
#pragma once

namespace Ovra::Live {

struct EventNoteData;
struct EventScenarioData;
class NoteMgr;

class SequenceListener {
public:
    virtual void OnReset(NoteMgr& noteMgr) = 0;
    virtual void OnUpdate(double curTime) = 0;
    virtual void OnNoteEvent(const EventNoteData& ev) {}  // a note comes into view
    virtual void OnScenarioEvent(const EventScenarioData& ev) = 0;
    virtual void OnTempoChangeEvent(double time, double tempo) {}
    virtual void OnSeek(double curTime) {}

protected:
    ~SequenceListener() = default;
};

}  // namespace Ovra::Live
