// A note field of plain discs: enough to play by.
#include <deque>

#include "engine/core/SceneObject.h"
#include "engine/toolkit/Image.h"
#include "live/core/EventNoteData.h"
#include "live/core/HoldCourse.h"
#include "live/core/LaneGeometry.h"
#include "live/core/NoteFieldParts.h"

namespace Ovra::Live {

namespace {

// Serves notes and holds from one fixed set of 128 Notes, each with two discs cloned from the
// blueprint. A Note whose course has nodes is treated as a hold and moves both discs; otherwise
// only the head is moved. Timing lines, hits, bounds and sparks get no picture.
class PlainNoteField final : public NoteField {
public:
    explicit PlainNoteField(const NoteFieldParts& parts) : layer_(parts.noteLayer), blueprint_(parts.sprites.Find("Note")), lanes_(parts.lanes) {
        for (int i = 0; i < 128; ++i) notes_.emplace_back(*this);
    }

    NotePiece* CreateNote(const EventNoteData& note, bool isDisp) override { return Take(note, isDisp); }
    HoldPiece* CreateHold(const EventNoteData& note, const NoteMgr& noteMgr, bool isDisp) override {
        Note* piece = Take(note, isDisp);
        // Take has emptied the course, so it can be filled only now. If all 128 Notes are in use,
        // there is none to fill and the result is null.
        if (piece) piece->course.Set(note, noteMgr);
        return piece;
    }
    TimingLinePiece* CreateTimingLine(NotePiece&, NotePiece&) override { return nullptr; }
    void ShowHit(Vector2, HitEffectType) override {}
    void ShowBound(Vector2, BoundCourse, Vector2) override {}
    void ShowSparks(Vector2, int) override {}
    void Begin() override {}
    void RequestDrawAll() override {}

private:
    struct Note final : HoldPiece {
        explicit Note(PlainNoteField& field) : field(field), head(Clone(field.blueprint_, &field.layer_)), tail(Clone(field.blueprint_, &field.layer_)) { Destroy(); }
        PlainNoteField& field;
        SceneObject *head, *tail;
        HoldCourse course;
        float start = 0, lane = 0;
        bool isUsed = false, isDisp = true;

        void Put(SceneObject& object, double atLane, double t) {
            // t is -1 when a disc sets out and 0 at its target, so one that is not hit goes on
            // until t = 0.5 before it vanishes.
            object.SetActive(isDisp && t >= -1 && t < 0.5);
            if (!object.IsActive()) return;
            PointInfo point;
            field.lanes_.GetPosFromLaneScaled(atLane, t, course.nodes.empty() ? start : atLane, atLane, point);
            object.place.SetLocalPosition({point.pos.x, point.pos.y});
            object.place.SetLocalScale({point.scale, point.scale, 1});
        }
        // While a hold is touched, its head stops at t = 0 but still follows the lanes of the
        // course, since GetTargetLane gets the real t. The tail is offset by the last node's time:
        // if that is -2, the tail appears when t reaches 1.
        double UpdateFromGame(double t) override {
            if (course.nodes.empty()) Put(*head, lane, t);
            else Put(*head, GetTargetLane(t), std::min(t, isTouching ? 0.0 : t)), Put(*tail, course.nodes.back().lane, course.nodes.back().time + t);
            return t;
        }
        double GetTargetLane(double t) override { return course.nodes.empty() ? lane : course.GetTargetLane(t); }
        Vector2 GetHeadPos(double) override { return {}; }
        void Destroy() override {
            // isTouching must not outlast this use, or the next hold could keep its head at the
            // target without a touch.
            isUsed = isTouching = false;
            head->SetActive(false);
            tail->SetActive(false);
        }
        double GetEndAbsTime() override { return course.endAbsTime; }
        NotePiece* GetChildNote(bool) override { return nullptr; }
        bool EnableHoldParticle() override { return false; }
    };

    Note* Take(const EventNoteData& data, bool isDisp) {
        for (Note& note : notes_) {
            if (note.isUsed) continue;
            note.isUsed = true;
            note.isDisp = isDisp;
            note.start = data.startPosx;
            note.lane = data.endPosx;
            // Nodes left from an earlier hold would make UpdateFromGame treat a plain note as a
            // hold.
            note.course.nodes.clear();
            constexpr Color colors[] = {{1, 0.5f, 0.75f, 1}, {1, 0.4f, 0.6f, 1}, {0.4f, 0.8f, 1, 1}, {0.5f, 1, 0.5f, 1}, {0.4f, 0.8f, 1, 1},
                                        {1, 0.85f, 0.4f, 1}, {0.8f, 0.6f, 1, 1}, {1, 0.7f, 0.3f, 1}, {1, 1, 1, 1}};
            // data.type is the index into the colours, so it must lie between 0 and 8.
            for (SceneObject* object : {note.head, note.tail}) object->Get<Image>()->color = colors[data.type];
            return &note;
        }
        return nullptr;
    }

    SceneObject& layer_;
    SceneObject* blueprint_;
    const LaneGeometry& lanes_;
    // CreateNote and CreateHold hand out pointers to these. A deque does not move its elements
    // when one is added at the end.
    std::deque<Note> notes_;
};

}  // namespace

// RhythmNoteField.cpp defines the same function, so a program can link only one of the two.
std::unique_ptr<NoteField> MakeNoteField(const NoteFieldParts& parts) { return std::make_unique<PlainNoteField>(parts); }

}  // namespace Ovra::Live
