/*
 * Records games played on a LiveRig, then cuts or damages the record and checks what can be
 * resumed from it. Player turns the judge's notes into fingers, the log writes the resulting
 * events behind the settings, and Resume plays them back into a new rig. Now takes the score, life
 * and combo by which the two games are compared. The tests that record or resume share the one
 * file at PlayLog::path(), so they first write, replace or delete it. Settings must be saved
 * before recording starts, because events are appended to them.
 */
#include <map>

#include "engine/core/DateTime.h"
#include "engine/core/Random.h"
#include "engine/data/Files.h"
#include "live/core/XorShift.h"
#include "tests/live/core/LiveRig.h"
#include "tests/support/Allocations.h"

namespace Ovra::Live {

namespace {

// Forty notes, half a second apart, from second 1 to 20.5, in lanes 0, 3, 2, 1 and so on. Holds
// last 0.75 seconds and so overlap the next note, which is in another lane. Every other hold ends
// with a flick: the first, at i = 1, does, and the next, at i = 6, doesn't.
std::vector<EventNoteData> MixedNotes() {
    std::vector<EventNoteData> notes;
    for (int i = 0; i < 40; ++i) {
        const double time = 1 + i * 0.5;
        const int lane = i * 3 % 4;
        if (i % 5 == 1)
            notes.push_back(MakeNote(9, time, lane, EventNoteData::HOLD, 0.75, i % 2 ? EventNoteData::END_FLICK_UP : EventNoteData::END_NORMAL));
        else notes.push_back(MakeNote(9, time, lane, i % 5 == 3 ? EventNoteData::FLICK_LEFT : EventNoteData::SMALL));
    }
    return notes;
}

// Both skills have a chance of 70 percent, so whether they fire is random. A resumed game can then
// match the first only by taking the skill events from the record.
std::vector<std::optional<SkillMgr::Card>> Cards() {
    SkillMgr::Card card;
    auto& skill = card.status.card_skill_list.emplace_back();
    skill = {.effect_id = int(SkillType::ScoreUp), .duration = 2, .interval = 3, .probability = 70, .value = 25};
    SkillMgr::Card keeper = card;
    keeper.status.card_skill_list[0].effect_id = int(SkillType::ComboContinue);
    return {card, keeper};
}

// Equality is exact, floats included: a resumed game must do the same sums in the same order. The
// stream operator makes failed comparisons readable.
struct State {
    float score, life;
    int combo;
    bool operator==(const State&) const = default;
    friend std::ostream& operator<<(std::ostream& out, const State& s) {
        return out << s.score << " points, life " << s.life << ", combo " << s.combo;
    }
};
State Now(const LiveRig& rig) { return {rig.score.score(), rig.life.life(), rig.score.combo()}; }

// Touches most notes, at slightly wrong times, and leaves out some at random.
class Player {
public:
    // Makes one frame's fingers from the notes that the judge holds now. A finger that ended was
    // shown as such for one frame and is dropped first; the others become Moved, then new ones are
    // pressed and finished ones lifted. The result is a view of fingers_, valid until the next
    // call.
    std::span<const RhythmGameInput::Finger> Look(LiveRig& rig, double time) {
        std::erase_if(fingers_, [](auto& finger) { return finger.phase == TouchPhase::Ended; });
        for (auto& finger : fingers_) finger.phase = TouchPhase::Moved;
        for (const LiveNote& note : rig.judge.Notes()) {
            Plan& plan = plans_[note.serialNo];
            // An error of -15 to 20 frames, drawn once per note. Against windows of 10 to 25
            // frames this gives judgements from the best down to misses.
            if (!plan.error) plan.error = double(int(Next() % 36) - 15) * Frame;
            // Notes 3 and 11 share finger 3, so the later one isn't pressed while that finger is
            // down. This is why fingers without a note have to be lifted below.
            const int id = note.serialNo % 8;
            const auto finger = std::find_if(fingers_.begin(), fingers_.end(), [&](auto& one) { return one.id == id; });
            if (!plan.isDown && time >= note.data->absTime + *plan.error && finger == fingers_.end()) {
                // Set even if the touch is then left out, which happens to about one note in
                // eight. Otherwise the note would get another chance in the next frame.
                plan.isDown = true;
                if (Next() % 8 != 0) fingers_.push_back({id, TouchPhase::Began, rig.At(note.data->endPosx)});
            } else if (plan.isDown && finger != fingers_.end() && finger->phase == TouchPhase::Moved) {
                // A tap ends at its own time, so its finger is lifted in a frame after the press.
                // A hold is kept until its end, with the same error applied again.
                const double end = note.hold ? note.EndTime() : note.data->absTime;
                if (time < end + *plan.error) continue;
                // The last movement makes the flick. It goes left or up because MixedNotes has
                // only these directions.
                if (note.data->IsFlick()) finger->pos += Vector2(-60, 0);
                if (note.data->EndsWithFlick()) finger->pos += Vector2(0, 60);
                finger->phase = TouchPhase::Ended;
            }
        }
        for (auto& finger : fingers_)  // lifts fingers whose note has gone
            if (finger.phase == TouchPhase::Moved &&
                std::none_of(rig.judge.Notes().begin(), rig.judge.Notes().end(), [&](auto& note) { return note.serialNo % 8 == finger.id; }))
                finger.phase = TouchPhase::Ended;
        return fingers_;
    }

private:
    struct Plan {
        // Empty until the note is first seen. Zero can't stand for that, as it is a possible
        // error.
        std::optional<double> error;
        bool isDown = false;
    };
    uint32_t Next() { return stream_.GetNext() >> 8; }
    // The fixed seed gives the same errors and omissions in each run.
    XorShift stream_{7};
    std::map<int, Plan> plans_;
    std::vector<RhythmGameInput::Finger> fingers_;
};

// Resumes the live from its record, and returns its state at the record's end.
State Resume(LiveRig& rig, Asset<NoteScrObj> chart) {
    rig.param->rhythmGameData.inputMode = InputMode::Resume;
    rig.Start(std::move(chart), Cards());
    // The modes are set after Start, which initialises the skills and gives them the log, and
    // before the events are played back.
    rig.skills.SetMode(SkillMgr::Mode::Resume);
    rig.playLog->SetMode(PlayLog::Mode::Resume);
    const double end = rig.playLog->GetLastRecordTime();
    // The callback brings in the notes due by an event's time, so that the event finds the notes
    // it was meant for.
    rig.input.Resume([&](double time) { rig.GiveNotes(time); });
    // A note that ran out before the record's end may have left no event, so it has to be counted
    // as missed here. The recording test does the same before it takes a state.
    rig.judge.CheckMiss(end);
    return Now(rig);
}

}  // namespace

TEST(PlayRecord, SettingsOfEveryVersionAreRead) {
    auto param = MakeAsset<LiveSceneParameterData>();
    param->gameMode = GameMode::RhythmGame;
    param->songId = 77;
    param->costumeName[2] = "ssr";
    param->rhythmGameData.guestUserId = "プロ";
    param->rhythmGameData.lane = 6;
    const std::string bytes = param->Serialize();
    // The text in guestUserId takes 6 bytes: two characters of three UTF-8 bytes each.
    ASSERT_EQ(bytes.size(), 174u + 6);
    EXPECT_EQ(bytes.substr(33, 4), std::string("\x19\0\0\xFF", 4));  // bg2dBlendColor as blue, green, red, alpha

    const auto read = [](std::string text, LiveSceneParameterData& into) {
        return into.Deserialize({reinterpret_cast<const uint8_t*>(text.data()), text.size()});
    };
    auto copy = MakeAsset<LiveSceneParameterData>();
    // Reading returns the number of bytes used and leaves what follows alone. In a record, the
    // events follow.
    EXPECT_EQ(read(bytes + "more", *copy), int(bytes.size()));
    // The name comes back as its first two letters. With the full name restored, the copy writes
    // the same bytes as the original.
    EXPECT_EQ(copy->costumeName[2], "ss");
    copy->costumeName[2] = "ssr";
    EXPECT_EQ(copy->Serialize(), bytes);
    EXPECT_EQ(copy->rhythmGameData.guestUserId, "プロ");

    // Older versions of the format have other fields.
    const auto form = [&](int version) {
        // Derives the older forms from the current bytes; the first byte is the version. The
        // second erase runs after byte 5 has gone, so its offset 36 means bytes 37 to 41 of the
        // current form.
        std::string old = bytes;
        old[0] = char(version);
        if (version == 133) old.insert(6, 1, '\0');
        if (version <= 131) old.erase(5, 1);
        if (version <= 130) old.erase(36, 5);
        return old;
    };
    for (const int version : {133, 131, 130}) {
        auto old = MakeAsset<LiveSceneParameterData>();
        // Set to something else beforehand, so that the check below proves that reading overwrites
        // it.
        old->mvVisualMode = VisualMode::Simple2D;
        EXPECT_EQ(read(form(version), *old), int(form(version).size())) << version;
        EXPECT_EQ(old->mvVisualMode, VisualMode::Normal3D) << version;
        EXPECT_EQ(old->rhythmGameData.lane, 6) << version;
    }
    // A text cut at any byte is refused with 0, not read in part.
    for (size_t length = 0; length < bytes.size(); ++length) EXPECT_EQ(read(bytes.substr(0, length), *copy), 0) << length;
    std::string tooMany = bytes;
    tooMany[83] = 7;  // the number of rank thresholds, of which there are only six
    EXPECT_EQ(read(tooMany, *copy), 0);
}

TEST(PlayRecord, KeepsEventsAsItShould) {
    LiveRig rig(2);
    PlayLog::SaveSetting(*rig.param);
    const std::string start = *Files::Read(PlayLog::path());
    rig.Start(MakeChart({MakeNote(1, 1, 0)}));
    rig.playLog->SetMode(PlayLog::Mode::Record);
    rig.playLog->OnTouchEvent(PlayLog::EventType::TouchDown, 2.5, {100, 200}, 3);
    rig.playLog->OnSkillEvent(PlayLog::EventType::SkillOn, 2.5, 2, 1, 5);
    rig.playLog->FlushWriteBuffer(2.6);
    rig.playLog->FlushWriteBuffer(3);    // writes nothing
    rig.playLog->FlushWriteBuffer(3.5);  // after a second without events, it records the time
    std::string file = *Files::Read(PlayLog::path());
    // A touch takes 1 byte for its type, 8 for the time, 8 for the position and 4 for the finger.
    // A skill event has two single bytes after the time, and a bare time has nothing more.
    ASSERT_EQ(file.size(), start.size() + 21 + 11 + 9);
    EXPECT_EQ(file.substr(0, start.size()), start);

    int32_t key;
    std::memcpy(&key, file.data(), 4);
    // The first four bytes are the key, and coding the rest again with it gives back the plain
    // bytes. It has to start at byte 4 and run through the settings, because the events continue
    // the same stream. This changes the text in place, so the comparison with start comes before
    // it.
    XorShift(key).Code({reinterpret_cast<uint8_t*>(file.data()) + 4, file.size() - 4});
    EXPECT_EQ(file.substr(4, 8), std::string("VKRQ\1\0\0\0", 8));
    // Type 1, then 2.5 as a double, 100 and 200 as floats and finger 3, all with the lowest byte
    // first.
    const std::string touch("\1\0\0\0\0\0\0\4\x40\0\0\xC8\x42\0\0\x48\x43\3\0\0\0", 21);
    EXPECT_EQ(file.substr(start.size(), 21), touch);
    EXPECT_EQ(file.substr(start.size() + 21, 11), std::string("\x8\0\0\0\0\0\0\4\x40\2\1", 11));

    auto settings = MakeAsset<LiveSceneParameterData>();
    EXPECT_TRUE(PlayLog::GetSetting(*settings));
    EXPECT_EQ(settings->rhythmGameData.life, 300);
}

TEST(PlayRecord, WhatIsNoneIsDeletedAndALiveGoesOnWithoutOne) {
    LiveRig rig(2);
    PlayLog::Delete();
    rig.Start(MakeChart({MakeNote(1, 1, 0)}));
    // Without saved settings there is no file to append to. The log reports an error, but the
    // frame below is still judged and counts for the combo.
    rig.playLog->SetMode(PlayLog::Mode::Record);
    EXPECT_TRUE(rig.playLog->errorOccurred());
    // Needed because Frame judges touches before it brings in new notes.
    rig.GiveNotes(1);
    const RhythmGameInput::Finger finger[] = {{0, TouchPhase::Began, rig.At(0)}};
    rig.Frame(1, finger);
    EXPECT_EQ(rig.score.combo(), 1);

    PlayLog::SaveSetting(*rig.param);
    std::string good = *Files::Read(PlayLog::path());
    auto badLane = MakeAsset<LiveSceneParameterData>();
    badLane->rhythmGameData.lane = 5;
    PlayLog::SaveSetting(*badLane);
    // The list is built once, before the loop, so its first entry is the record with five lanes
    // and not a text written by the loop. The last entry ends within the settings.
    for (const std::string& bytes : {*Files::Read(PlayLog::path()), std::string("junk"), std::string(200, 'x'), good.substr(0, 60)}) {
        Files::Replace(PlayLog::path(), bytes);
        rig.playLog->SetMode(PlayLog::Mode::Resume);
        // Checked before IsExist, because that call deletes a record it can't use.
        EXPECT_EQ(Files::Size(PlayLog::path()), int64_t(bytes.size()));  // the file hasn't been cut
        EXPECT_FALSE(PlayLog::IsExist());
        EXPECT_FALSE(Files::Exists(PlayLog::path()));
    }
}

TEST(PlayRecord, IsPutAsideAndBroughtBack) {
    PlayLog::SaveSetting(*MakeAsset<LiveSceneParameterData>());
    const std::string bytes = PlayLog::GetPlayLog();
    ASSERT_GT(bytes.size(), 100u);
    // The name of the file put aside is made from its last write time, in local time, so the test
    // sets that time itself.
    ASSERT_TRUE(Files::SetLastWrite(PlayLog::path(), DateTime(2026, 1, 2, 3, 4, 5)));
    PlayLog::RotateLog();
    EXPECT_FALSE(Files::Exists(PlayLog::path()));
    const std::string aside = PlayLog::path() + DateTime(2026, 1, 2, 3, 4, 5).ToLocal().Text("_yyyyMMdd_HHmmss00");
    EXPECT_EQ(Files::Read(aside), bytes);
    Files::Delete(aside);
    EXPECT_EQ(PlayLog::GetPlayLog(), "");
    PlayLog::SetPlayLog(bytes);
    EXPECT_TRUE(PlayLog::IsExist());
}

TEST(PlayRecord, FramesOfARecordedLiveAllocateNothing) {
    LiveRig rig(4);
    // Otherwise the lists of heard sounds would grow and be counted as allocations.
    rig.sounds.listens = false;
    PlayLog::SaveSetting(*rig.param);
    std::vector<EventNoteData> notes;
    for (int i = 0; i < 80; ++i) notes.push_back(MakeNote(9, 2 + i / 8.0, i % 4, i % 3 ? EventNoteData::SMALL : EventNoteData::HOLD, 0.25));
    rig.Start(MakeChart(notes), Cards());
    rig.playLog->SetMode(PlayLog::Mode::Record);
    size_t before = 0;
    for (int frame = 0; frame < 12 * 60; ++frame) {
        // One finger taps lane after lane for ten frames each and drifts by up to 36 units while
        // it is down.
        const int lane = frame / 10 % 4, age = frame % 10;
        const RhythmGameInput::Finger finger[] = {{0,
                                                   age == 0   ? TouchPhase::Began
                                                   : age == 9 ? TouchPhase::Ended
                                                              : TouchPhase::Moved,
                                                   rig.At(lane) + Vector2(float(age * 4), 0)}};
        // The first five seconds may allocate, so that pools and buffers reach their full size.
        // Notes start at second 2, so play is well under way when counting begins.
        if (frame == 5 * 60) before = AllocationCount();
        rig.Frame(frame * Frame, finger);
    }
    EXPECT_EQ(AllocationCount(), before);
    // Shows that notes were really judged, as an idle game would pass the check above too.
    EXPECT_GT(rig.score.totalCount(), 60);
}

// An event in a record, and the record's length up to the event's end.
struct Mark {
    size_t length;
    PlayLog::EventType type;
    double time;
};
// Decodes its own copy of the file and walks through the events from start, the length of the
// settings. An event's type alone decides its length: 21 bytes for touches, 11 for skills and 9
// for the rest.
std::vector<Mark> MarksOf(std::string file, size_t start) {
    using enum PlayLog::EventType;
    std::vector<Mark> marks;
    int32_t key;
    std::memcpy(&key, file.data(), 4);
    XorShift(key).Code({reinterpret_cast<uint8_t*>(file.data()) + 4, file.size() - 4});
    while (start < file.size()) {
        Mark& mark = marks.emplace_back();
        mark.type = PlayLog::EventType(file[start]);
        std::memcpy(&mark.time, &file[start + 1], sizeof mark.time);
        start += mark.type >= TouchDown && mark.type <= TouchHold ? 21 : mark.type == SkillOn || mark.type == SkillOff ? 11 : 9;
        mark.length = start;
    }
    return marks;
}

TEST(PlayRecord, AnInterruptedLiveGoesOnWhereItStood) {
    // Makes the skills' random chances repeatable in the recorded game.
    Random::Seed(3);
    std::vector<State> afterEvents;
    // Looking up a double works here because the record holds the very bits of the frame's time.
    std::map<double, State> inFrames;
    std::string whole;
    size_t start;
    {
        LiveRig rig(4);
        PlayLog::SaveSetting(*rig.param);
        start = size_t(Files::Size(PlayLog::path()));
        rig.Start(MakeChart(MixedNotes()), Cards());
        rig.playLog->SetMode(PlayLog::Mode::Record);
        // The callback has to pass the event on to the input itself. The state it keeps is the one
        // right after that event, before the rest of the frame.
        rig.playLog->SetReplayCallback([&](const PlayLog::EventData& event) {
            rig.input.OnReplayEvent(event);
            afterEvents.push_back(Now(rig));
        });
        Player player;
        for (double time = 0; time < 23; time += Frame) {
            // Resume ends with the same call, so both sides have counted the same misses when
            // their states are compared.
            rig.judge.CheckMiss(time);
            inFrames[time] = Now(rig);
            rig.Frame(time, player.Look(rig, time));
        }
        // Events are written from a queue, so the file is complete only after this wait.
        rig.playLog->WaitQueueEmpty();
        EXPECT_GT(rig.score.peakCombo(), 5);
        EXPECT_GT(rig.score.count(Evaluation::MISS), 3);
        whole = *Files::Read(PlayLog::path());
    }

    const std::vector<Mark> marks = MarksOf(whole, start);
    auto after = afterEvents.begin();
    int checked = 0;
    // Stops before the last event, since each cut needs a following event to cut into.
    for (size_t i = 0; i + 1 < marks.size(); ++i) {
        const Mark& mark = marks[i];
        // A bare time has no state of its own from the callback, so the one from the start of its
        // frame is used. The iterator must advance for each other event, which is why this comes
        // before the check that skips most of them.
        const State& state = mark.type == PlayLog::EventType::Nop ? inFrames.at(mark.time) : *after++;
        if (i % 41 != 0 && mark.type != PlayLog::EventType::Nop) continue;
        for (const size_t cut : {mark.length, marks[i + 1].length - 1}) {  // after the event, and within the next one
            Files::Replace(PlayLog::path(), whole.substr(0, cut));
            LiveRig rig(4);
            ASSERT_EQ(Resume(rig, MakeChart(MixedNotes())), state) << "cut at " << cut;
            // Resuming also shortens the file to its last whole event, so that new events can be
            // appended there.
            ASSERT_EQ(size_t(Files::Size(PlayLog::path())), mark.length);
            ++checked;
        }
    }
    EXPECT_GT(checked, 30);

    // A resumed live can be recorded further, and resumed again.
    {
        LiveRig rig(4);
        // Leaves three bytes of the next event, which resuming must remove before anything is
        // appended.
        Files::Replace(PlayLog::path(), whole.substr(0, marks[marks.size() / 2].length + 3));
        Resume(rig, MakeChart(MixedNotes()));
        rig.playLog->SetMode(PlayLog::Mode::Append);
        rig.playLog->OnEvent(PlayLog::EventType::LifeRecover, 50);
        rig.playLog->FlushWriteBuffer(50);
    }
    LiveRig rig(4);
    Resume(rig, MakeChart(MixedNotes()));
    // The appended recovery is the last event in the record, so life is back at the 300 that
    // LiveRig sets.
    EXPECT_EQ(rig.life.life(), 300);
    EXPECT_EQ(rig.input.numContinue, 2);
}

}  // namespace Ovra::Live
