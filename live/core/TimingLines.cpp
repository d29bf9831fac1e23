/*
 * Keeps one line piece for each pair of neighbouring heads that belong together. Join collects the
 * heads of the present frame, sorts them so that partners become neighbours, and compares the
 * pairs with the lines it already has. Known pairs keep their piece, new ones get one from the
 * NoteField, and the others disappear. Update moves the pieces and drops those that are no longer
 * active.
 */
#include "live/core/TimingLines.h"

#include <algorithm>
#include <tuple>

#include "live/core/NoteField.h"
#include "session/UtilTervel.h"

namespace Ovra::Live {

namespace {
NotePiece* HeadOf(const LiveNote& note, bool isEnd) { return note.hold ? note.hold->GetChildNote(isEnd) : note.piece; }
}  // namespace

TimingLines::TimingLines(NoteField& field) : field_(field) {
    heads_.reserve(256);
    lines_.reserve(128);
}

bool TimingLines::Head::IsWith(const Head& other) const {
    return UtilTervel::NearlyEqual(time, other.time) && UtilTervel::NearlyEqual(note->data->speed, other.note->data->speed);
}

void TimingLines::Join(double time, std::vector<LiveNote>& notes) {
    heads_.clear();
    for (LiveNote& note : notes) {
        if (note.toDelete) continue;
        for (const bool isEnd : {false, true}) {
            if (isEnd && !note.hold) continue;
            // t is -1 when VisibleTime is left until the head is due, and 0 when it is due. With 3
            // seconds left of a VisibleTime of 2, t is -1.5, and the end of a hold is skipped.
            const double due = isEnd ? note.EndTime() : note.data->absTime, t = (time - due) / note.data->VisibleTime();
            NotePiece* head = HeadOf(note, isEnd);
            if (!head || (isEnd && t < -1)) continue;
            heads_.push_back({&note, isEnd, due, head->GetHeadPos(t).x});
        }
    }
    // Three heads due together give two lines, left to middle and middle to right. The id settles
    // ties, so that equal places don't swap between frames.
    const auto order = [](const Head& head) { return std::tuple(head.time, head.note->data->speed, head.place, head.Id()); };
    std::ranges::sort(heads_, [&](const Head& a, const Head& b) { return order(a) < order(b); });

    for (Line& line : lines_) line.isWanted = false;
    for (size_t i = 1; i < heads_.size(); ++i) {
        const Head &left = heads_[i - 1], &right = heads_[i];
        if (!left.IsWith(right)) continue;
        const auto known = std::ranges::find_if(lines_, [&](const Line& line) { return line.left == left.Id() && line.right == right.Id(); });
        if (known != lines_.end()) {
            known->isWanted = true;
        } else if (TimingLinePiece* piece = field_.CreateTimingLine(*HeadOf(*left.note, left.isEnd), *HeadOf(*right.note, right.isEnd))) {
            lines_.push_back({piece, left.Id(), right.Id(), left.note->data->leadTime, true});
        }
    }
    RemoveIf([](const Line& line) { return !line.isWanted; });
}

void TimingLines::Update(double time) {
    for (const Line& line : lines_) line.piece->UpdateFromGame(time, line.leadTime);
    RemoveIf([](const Line& line) { return !line.piece->IsActive(); });
}

void TimingLines::Remove(const LiveNote& note) {
    // Halving an id gives the serial number for both ends: note 7 has the ids 14 and 15.
    RemoveIf([&](const Line& line) { return line.left / 2 == note.serialNo || line.right / 2 == note.serialNo; });
}

template <class F>
void TimingLines::RemoveIf(F&& isOver) {
    std::erase_if(lines_, [&](const Line& line) {
        if (!isOver(line)) return false;
        line.piece->Disappear();
        return true;
    });
}

}  // namespace Ovra::Live
