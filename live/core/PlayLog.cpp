/*
 * Keeps the events of a live in a coded file and passes them to a callback, either as they arrive
 * or as they are read back. SaveSetting starts the file with a key and the settings, and must run
 * before recording, which only appends to an existing file. While recording, OnUpdate queues each
 * event and hands it to the callback; a thread codes the queued events and writes them. Three
 * counters connect the two threads: events queued, events announced and events handled. Reading
 * decodes the whole file, cuts off a damaged end and hands the events out by time.
 */
#include "live/core/PlayLog.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <filesystem>

#include "engine/core/DateTime.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Preferences.h"
#include "frame/data/PlayerPrefsKey.h"
#include "live/core/RhythmGameResult.h"
#include "live/core/XorShift.h"
#include "net/ConnectionUtility.h"
#include "session/Bytes.h"
#include "session/LiveSceneParameter.h"

namespace Ovra::Live {

namespace {

using EventType = PlayLog::EventType;
using LoggedEvent = PlayLog::EventData;

// The signature shows whether decoding gave a play record. The version is written, but Uncover
// skips it.
constexpr int32_t Signature = 0x51524b56, Version = 1;
// The key stands uncoded at the start of the file; everything after it is coded.
constexpr size_t KeySize = 4;
constexpr int QueueDepth = 512;
constexpr double LongestSilence = 1;  // seconds without an event, after which an empty one is recorded
constexpr TypeInfo ResultInfo{.kind = Kind::Record, .size = sizeof(RhythmGameResultData), .record = &RhythmGameResultData::Info};

std::span<uint8_t> AsBytes(std::string& text) { return {reinterpret_cast<uint8_t*>(text.data()), text.size()}; }

// Decides which fields are stored, for writing and reading alike. It relies on the touch types
// being neighbours in EventType, whose numbers are also what the file holds.
bool HasPlace(EventType type) { return (type >= EventType::TouchDown && type <= EventType::TouchHold) || type == EventType::Bomb; }
bool HasSkill(EventType type) { return type == EventType::SkillOn || type == EventType::SkillOff; }

// The layout must match ReadEvent field by field, as no lengths are stored. `skillId` is not
// written, so it is 0 in events that were read back.
void WriteEvent(ByteWriter& writer, const LoggedEvent& event) {
    writer.Choice(event.type);
    writer.Write(event.time);
    if (HasPlace(event.type)) {
        writer.Write(event.pos.x);
        writer.Write(event.pos.y);
        writer.Write(int32_t(event.touchId));
    } else if (HasSkill(event.type)) {
        writer.Byte(event.idolIndex);
        writer.Byte(event.skillIndex);
    }
}

// None if the event is incomplete or invalid.
std::optional<LoggedEvent> ReadEvent(ByteReader& reader) {
    LoggedEvent event;
    event.type = reader.Choice<EventType>();
    event.time = reader.Read<double>();
    if (HasPlace(event.type)) {
        event.pos.x = reader.Read<float>();
        event.pos.y = reader.Read<float>();
        event.touchId = reader.Read<int32_t>();
    } else if (HasSkill(event.type)) {
        event.idolIndex = reader.Byte();
        event.skillIndex = reader.Byte();
    }
    // Checked once after all the reads. An event cut off in the middle fails here, as does a type
    // from NullState upwards or a time that is infinite or NaN.
    if (reader.HasFailed() || event.type >= EventType::NullState || !std::isfinite(event.time)) return {};
    return event;
}

// Checks the settings that could break the game.
bool IsPlayable(const RhythmGameParameterData& game) {
    const bool hasLanes = game.lane == 1 || game.lane == 2 || game.lane == 4 || game.lane == 6;
    // The speed must be positive because lead times are divided by it.
    return hasLanes && game.difficulty <= 3 && std::isfinite(game.speedMul) && game.speedMul > 0 && std::isfinite(game.noteDelay);
}

// A decrypted play record, without its key. Its events begin after `headerSize` bytes. Uncover returns none if the file is invalid.
struct Record {
    std::string bytes;
    size_t headerSize;
};
// Decodes the file and fills `param` from its settings. `param` may have changed even if the
// result is none.
std::optional<Record> Uncover(std::string file, LiveSceneParameterData& param) {
    if (file.size() <= KeySize + 8) return {};
    // Code works in place and serves both directions, so the same key restores the bytes.
    XorShift(ByteReader(AsBytes(file)).Read<int32_t>()).Code(AsBytes(file).subspan(KeySize));
    Record record{file.substr(KeySize), 0};
    ByteReader reader(AsBytes(record.bytes));
    if (reader.Read<int32_t>() != Signature) return {};
    reader.Read<int32_t>();  // version
    reader.Read<int32_t>();  // length of the settings; Deserialize returns it, too
    if (reader.HasFailed()) return {};
    const int settings = param.Deserialize(AsBytes(record.bytes).subspan(reader.Place()));
    if (settings == 0 || !IsPlayable(param.rhythmGameData)) return {};
    // Counts from behind the key: three numbers of 4 bytes and 500 bytes of settings make 512, so
    // the events begin at byte 516 of the file.
    record.headerSize = reader.Place() + size_t(settings);
    return record;
}

}  // namespace

// The file, open for adding events at its end.
class PlayLog::File {
public:
    // Null if there is no record to continue.
    static std::unique_ptr<File> Open() {
        // This mode opens only an existing file and keeps its contents.
        std::FILE* file = std::fopen(path().c_str(), "r+b");
        if (!file) return nullptr;
        uint8_t key[KeySize];
        // Seeking to the end is also what C requires between reading from a stream and writing to
        // it.
        const bool hasKey = std::fread(key, 1, KeySize, file) == KeySize && std::fseek(file, 0, SEEK_END) == 0;
        const long size = hasKey ? std::ftell(file) : -1;
        if (size < 0) {
            std::fclose(file);
            return nullptr;
        }
        // The coder has to continue at the position where the file ends, not counting the key: a
        // file of 516 bytes starts it at 512. Otherwise the new events couldn't be decoded
        // together with the old ones.
        return std::unique_ptr<File>(new File(file, XorShift(ByteReader(key).Read<int32_t>(), uint64_t(size) - KeySize)));
    }
    ~File() { std::fclose(file_); }

    bool Write(const LoggedEvent& event) {
        writer_.Clear();
        WriteEvent(writer_, event);
        const std::span<uint8_t> bytes = writer_.Writable();
        // Advances the coder by the event's bytes, so events have to be written in exactly the
        // order in which they are coded. After a failed write WriteQueue gives the file up.
        coder_.Code(bytes);
        return std::fwrite(bytes.data(), 1, bytes.size(), file_) == bytes.size();
    }
    bool Flush() { return std::fflush(file_) == 0; }

private:
    File(std::FILE* file, XorShift coder) : file_(file), coder_(coder) {}

    std::FILE* file_;
    XorShift coder_;
    ByteWriter writer_;
};

std::string PlayLog::path() {
    const std::string& folder = Files::PersistentFolder();
    // If the name with the account's number yields no path, the common name is used. TakeOver then
    // finds both paths equal and does nothing.
    return Files::JoinUntrusted(folder, Format("playdata{0}.dat", ConnectionUtility::UserId())).value_or(Files::Join(folder, "playdata.dat"));
}

void PlayLog::TakeOver() {
    const std::string former = Files::Join(Files::PersistentFolder(), "playdata.dat");
    // A record that the account already has under its own name is never overwritten.
    if (PlayerPrefsKey::IsFirstPlayer() && Files::Exists(former) && !Files::Exists(path())) Files::Move(former, path());
}

// Writes the key, then the coded header of signature, version, length and settings. Events are
// later appended by File.
void PlayLog::SaveSetting(const LiveSceneParameterData& param) {
    DeleteEnd();  // a stored result belongs to an earlier live, whose play record was lost
    const std::string settings = param.Serialize();
    ByteWriter header;
    header.Write(Signature);
    header.Write(Version);
    header.Write(int32_t(settings.size()));
    header.Text(settings);

    const int32_t key = Random::Int(0, INT32_MAX);
    XorShift(key).Code(header.Writable());
    ByteWriter file;
    file.Write(key);
    file.Text(header.Bytes());
    if (!Files::Replace(path(), file.Bytes())) Log::Warning("The play record could not be started");
}

// A file that can't be read is left alone, since it may be accessible later. One that was read but
// is invalid is deleted together with the stored result.
bool PlayLog::GetSetting(LiveSceneParameterData& param) {
    std::optional<std::string> file = Files::Read(path());
    if (!file) return false;  // missing, or not accessible now
    if (Uncover(std::move(*file), param)) return true;
    Delete();
    return false;
}

// Reads and decodes the whole file into temporary settings, and like GetSetting it deletes an
// invalid one.
bool PlayLog::IsExist() { return GetSetting(*MakeAsset<LiveSceneParameterData>()); }

void PlayLog::Delete() {
    Files::Delete(path());
    DeleteEnd();
}

// The report must not be empty: GetEnd and DeleteEnd take an empty one to mean that no result is
// stored.
void PlayLog::SaveEnd(const RhythmGameResultData& result, const std::string& report) {
    Preferences::SetString(PlayerPrefsKey::LiveEnd, Json::Write(ResultInfo, &result));
    Preferences::SetString(PlayerPrefsKey::LiveReport, report);
    Preferences::Save();
}

std::string PlayLog::GetReport() { return Preferences::GetString(PlayerPrefsKey::LiveReport); }

bool PlayLog::GetEnd(RhythmGameResultData& result) {
    if (GetReport().empty() || !IsExist()) return false;
    try {
        Json::ReadOver(Preferences::GetString(PlayerPrefsKey::LiveEnd), ResultInfo, &result);
        return true;
    } catch (const JsonError&) {
        return false;
    }
}

void PlayLog::DeleteEnd() {
    // Comes before the early return, so that a waiting payment is forgotten even if there is no
    // report.
    SetRecovery(0);
    if (GetReport().empty()) return;
    Preferences::DeleteKey(PlayerPrefsKey::LiveEnd);
    Preferences::DeleteKey(PlayerPrefsKey::LiveReport);
    Preferences::Save();
}

void PlayLog::SetRecovery(int number) {
    if (number == GetRecovery()) return;
    Preferences::SetInt(PlayerPrefsKey::LiveRecovery, number);
    Preferences::Save();
}

int PlayLog::GetRecovery() { return Preferences::GetInt(PlayerPrefsKey::LiveRecovery); }

std::string PlayLog::GetPlayLog() { return Files::Read(path()).value_or(""); }

void PlayLog::SetPlayLog(std::string_view bytes) {
    if (!Files::Replace(path(), bytes)) Log::Warning("The play record could not be replaced");
}

// The time follows the extension. Afterwards nothing lies at path(), so there is no record to
// resume until a new one starts.
void PlayLog::RotateLog() {
    if (Files::Exists(path())) Files::Move(path(), path() + Files::LastWrite(path()).ToLocal().Text("_yyyyMMdd_HHmmssff"));
}

// The thread starts here and uses the other shared members at once, so `thread_` has to stay the
// last member declared.
PlayLog::PlayLog() : queue_(QueueDepth), thread_([this] { WriteQueue(); }) { events_.reserve(256); }

// The thread first finishes the queued events. The flag is set before the counter rises, because
// the thread sleeps until `sent_` changes and only then looks at the flag.
PlayLog::~PlayLog() {
    WaitQueueEmpty();
    isEnding_ = true;
    ++sent_;
    sent_.notify_one();
    thread_.join();
}

// Drops events that haven't been handed out, so resumed ones must be through before Append. Append
// becomes Record here, and mode() never returns it.
void PlayLog::SetMode(Mode mode) {
    mode_ = mode == Mode::Append ? Mode::Record : mode;
    errorOccurred_ = false;
    events_.clear();
    next_ = 0;
    if (mode_ == Mode::Resume || mode_ == Mode::Play) ReadAll();
    if (mode_ == Mode::Record) OpenFile();
}

void PlayLog::OpenFile() {
    // Lets the thread finish with the old file first. A failure it reports meanwhile is then
    // cleared below and doesn't count against the new file.
    WaitQueueEmpty();
    const std::scoped_lock lock(fileLock_);
    hasWriteFailed_ = false;
    file_.reset();  // closes the file, which writes all bytes, before it is opened again
    file_ = File::Open();
    if (!file_) AbortRecord();
}

void PlayLog::AbortRecord() {
    Log::Warning("The live continues without a play record");
    mode_ = Mode::Through;
    errorOccurred_ = true;
}

// Leaves the list empty if the file is missing or invalid. The settings are discarded here;
// GetSetting supplies them.
void PlayLog::ReadAll() {
    std::optional<std::string> file = Files::Read(path());
    if (!file) return;
    const std::optional<Record> record = Uncover(std::move(*file), *MakeAsset<LiveSceneParameterData>());
    if (!record) return;

    std::string bytes = record->bytes.substr(record->headerSize);
    ByteReader reader(AsBytes(bytes));
    size_t end = 0;
    while (!reader.IsAtEnd()) {
        const std::optional<LoggedEvent> event = ReadEvent(reader);
        if (!event) break;
        events_.push_back(*event);
        // Moves only after a valid event, so it marks where the intact part ends.
        end = reader.Place();
    }
    if (end == bytes.size()) return;
    // The first incomplete or invalid event is cut off with all that follows it, so that new events come after valid ones.
    std::error_code error;
    // `end` counts from the first event and `headerSize` from behind the key, so all three add up
    // to the place in the file: 4 + 512 + 90 = 606. File::Open later continues the coding from
    // this shorter size.
    std::filesystem::resize_file(path(), KeySize + record->headerSize + end, error);
    if (error) Log::Warning("The play record could not be truncated: " + error.message());
}

void PlayLog::Add(const LoggedEvent& event) {
    if (mode_ != Mode::Record && mode_ != Mode::Through) return;
    events_.push_back(event);
    prevTime_ = event.time;
}

void PlayLog::OnUpdate(double time) {
    if (mode_ == Mode::Play) HandOut(time);
    // The thread only raises the flag; the mode changes here, on the main thread.
    if (mode_ == Mode::Record && hasWriteFailed_) AbortRecord();
    if (mode_ != Mode::Record && mode_ != Mode::Through) return;

    const bool isRecording = mode_ == Mode::Record;
    while (next_ < events_.size()) {  // the callback may add events; if it throws, the remaining ones follow in the next frame
        // A copy, because an event added by the callback can move the list's memory. The index
        // advances first, so an event whose callback throws isn't repeated.
        const LoggedEvent event = events_[next_++];
        // Queued before the callback runs, so the file holds the event even if the callback
        // throws.
        if (isRecording) Enqueue(event);
        if (callback_) callback_(event);
    }
    events_.clear();
    next_ = 0;
    if (!isRecording) return;
    // After an event at 10.0 seconds, an empty one follows in the first frame from 11.0 on. The
    // file thus shows how far a quiet live had come.
    if (time >= prevTime_ + LongestSilence) {
        Enqueue({.type = EventType::Nop, .time = time, .touchId = -1});
        prevTime_ = time;
    }
    Send();
}

// Includes events exactly at `until`. They stay in the list afterwards, so GetLastRecordTime and
// GetMaxTouchId still cover the whole file.
void PlayLog::HandOut(double until) {
    while (next_ < events_.size() && events_[next_].time <= until) {
        const LoggedEvent event = events_[next_++];
        if (callback_) callback_(event);
    }
}

// In the mode Resume this is the only way events are handed out; OnUpdate does nothing then.
void PlayLog::UpdateForResume(double time) {
    if (mode_ == Mode::Resume) HandOut(time);
}

std::optional<double> PlayLog::NextTime() const { return next_ < events_.size() ? std::optional(events_[next_].time) : std::nullopt; }

double PlayLog::GetLastRecordTime() const { return events_.empty() ? std::numeric_limits<double>::lowest() : events_.back().time; }

// Bombs have a place but are left out. The result is at least 0, also without touches.
int PlayLog::GetMaxTouchId() const {
    int most = 0;
    for (const LoggedEvent& event : events_)
        if (HasPlace(event.type) && event.type != EventType::Bomb) most = std::max(most, event.touchId);
    return most;
}

// Waits for room instead of dropping the event when the queue is full. Send is needed inside the
// loop, as the thread may be asleep and unaware of the events that fill the queue.
void PlayLog::Enqueue(const LoggedEvent& event) {
    while (!queue_.TryEnqueue(event)) {
        Send();
        std::this_thread::yield();
    }
    ++enqueued_;
}

void PlayLog::Send() {
    if (sent_ == enqueued_) return;
    sent_ = enqueued_;
    sent_.notify_one();
}

// Each change of `written_` may cover just a part of the events, hence the loop. Events count as
// handled even if writing failed, so this returns after a failure too.
void PlayLog::WaitQueueEmpty() {
    Send();
    for (uint64_t written = written_; written < enqueued_; written = written_) written_.wait(written);
}

void PlayLog::WriteQueue() {
    uint64_t taken = 0;
    while (true) {
        // Returns at once if the count already differs, so a wake-up sent while the thread was
        // writing isn't lost.
        sent_.wait(taken);
        if (isEnding_) return;
        {
            const std::scoped_lock lock(fileLock_);
            bool isFine = true;
            LoggedEvent event;
            // After a failure, or without a file, the remaining events are still taken out but not
            // written. That keeps the queue moving and the count right.
            for (const uint64_t sent = sent_; taken < sent && queue_.TryDequeue(event); ++taken) isFine = isFine && (!file_ || file_->Write(event));
            // One flush for the whole batch passes its bytes to the system, so they outlast a
            // crash of the game.
            if (!isFine || (file_ && !file_->Flush())) {
                file_.reset();
                hasWriteFailed_ = true;
            }
        }
        // Published after the flush and the failure flag, so whoever waited for the queue finds
        // both settled.
        written_ = taken;
        written_.notify_all();
    }
}

}  // namespace Ovra::Live
