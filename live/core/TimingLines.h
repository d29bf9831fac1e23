// Draws lines between neighbouring heads of notes that are due at the same time. A hold has a head at each end.
#pragma once
#include <vector>

#include "live/core/LiveNote.h"

namespace Ovra::Live {

class NoteField;

class TimingLines {
public:
    explicit TimingLines(NoteField& field);

    void Join(double time, std::vector<LiveNote>& notes);  // once a frame
    void Update(double time);
    void Remove(const LiveNote& note);

private:
    struct Head {
        LiveNote* note;
        bool isEnd;
        double time;
        float place;                           // x on the note layer
        bool IsWith(const Head& other) const;  // due at the same time, with the same speed
        int Id() const { return note->serialNo * 2 + isEnd; }
    };
    struct Line {
        TimingLinePiece* piece;
        int left, right;  // ids of its heads
        double leadTime;
        bool isWanted;
    };
    template <class F> void RemoveIf(F&& isOver);

    NoteField& field_;
    std::vector<Head> heads_;
    std::vector<Line> lines_;
};

}  // namespace Ovra::Live
