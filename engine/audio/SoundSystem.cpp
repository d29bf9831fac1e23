/*
 * Plays cues through a sound device. Play builds a Sound, whose voice the mixer reads, and later
 * changes reach the mixer as orders. In each frame BeginFrame chooses or replaces the device and
 * ends sounds that have been heard to their end; HandOver then compares each sound with what the
 * mixer was last told and sends the differences as one batch. An ended sound that the mixer knows
 * waits in leaving_ until its voice is released, because the mixer may still be reading it.
 */
#include "engine/audio/SoundSystem.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/MixSettings.h"
#include "engine/audio/SilentDevice.h"
#include "engine/audio/Sound.h"
#include "engine/audio/SoundSource.h"
#include "engine/audio/SystemDevice.h"
#include "engine/audio/WaveData.h"
#include "engine/core/Clock.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Log.h"
#include "engine/draw/Window.h"

namespace {
// A soft limit: MakeRoom ends only short sounds, so looping or compressed ones can exceed it.
// Mixer::MostVoices is the hard limit.
constexpr size_t MostSounds = 64;
constexpr int64_t Grace = Clock::Second;  // time for a lost output to come back, before the silent device replaces it
constexpr int64_t RetryEvery = Clock::Second / 4;
constexpr double Ahead = AudioDevice::Rate / 10;  // how many sample frames Heard() may be ahead of the produced ones
constexpr int LeaveMs = 300;                      // fade-out of a sound whose source is destroyed or whose sheet is removed

std::unique_ptr<SoundSystem> instance;

const bool isHooked = [] {
    // Programs without sound never create the system.
    FrameLoop::Add(FrameLoop::Phase::Clocks, [] {
        if (instance) instance->BeginFrame();
    });
    FrameLoop::Add(FrameLoop::Phase::Sounds, [] {
        if (instance) instance->HandOver();
    });
    return true;
}();

int64_t SamplesOf(int64_t ms) { return ms * (Cue::Rate / 1000); }

CuePlace StepOf(float cents) {
    // 1200 cents double the step and -1200 halve it. The clamp keeps it between a sixteenth of
    // PlaceOne and 16 times PlaceOne.
    return cents == 0 ? PlaceOne : static_cast<CuePlace>(std::exp2(std::clamp(cents, -4800.0f, 4800.0f) / 1200.0) * PlaceOne);
}

bool IsHeardIn(const CueTrack& track, const std::string& section) {
    return track.in.empty() || std::ranges::find(track.in, section) != track.in.end();
}
}  // namespace

SoundSystem& SoundSystem::Get() {
    if (!instance) instance.reset(new SoundSystem);
    return *instance;
}

SoundSystem::SoundSystem() {
    batch_.reserve(256);
    spare_.reserve(16);
}

// Members are destroyed in reverse order of declaration, so the sounds would go before the device,
// while the mixer could still be reading their voices for it.
SoundSystem::~SoundSystem() { device_ = nullptr; }

void SoundSystem::Reset() { instance = nullptr; }

int SoundSystem::LateBlocks() { return instance ? instance->mixer_.Late() : 0; }

// ---- device ----

void SoundSystem::ChooseDevice() {
    chosen_ = true;
    if (TestClock::IsUsed() || Window::IsOffScreen()) {
        // watchesSystem_ stays false here, so WatchDevice never tries to open a real output.
        device_ = std::make_unique<SilentDevice>(mixer_);
        return;
    }
    watchesSystem_ = true;
    surroundings_ = SystemDevice::Surroundings();
    device_ = SystemDevice::Open(mixer_);
    if (device_) return;
    Log::Info("there is no sound output; playing silently");
    FallSilent();
}

void SoundSystem::FallSilent() {
    device_ = std::make_unique<SilentDevice>(mixer_);
    isSilent_ = true;
    lostSince_ = 0;
}

void SoundSystem::WatchDevice(int64_t now) {
    if (device_ && device_->IsLost()) {
        Log::Warning("the sound output was disconnected");
        // Read while the device exists: without one, Heard returns this stored value, and the
        // sounds' places stand still.
        heard_ = Heard();
        device_ = nullptr;
        lostSince_ = triedAt_ = now;
    }
    if (!lostSince_ && !isSilent_) return;
    // After a loss, retries come at about 250, 500, 750 and 1000 ms. If the last fails too, Grace
    // is over and the silent device takes over; from then on the system is checked once a second.
    if (now - triedAt_ < (lostSince_ ? RetryEvery : Clock::Second)) return;
    triedAt_ = now;
    if (watchesSystem_) {
        // While the silent device is used, a real one is tried only if the system's devices have changed, as each attempt takes time.
        const uint64_t surroundings = SystemDevice::Surroundings();
        if (lostSince_ || surroundings != surroundings_) {
            surroundings_ = surroundings;
            if (auto device = SystemDevice::Open(mixer_)) {
                heard_ = Heard();
                device_ = std::move(device);
                isSilent_ = false;
                lostSince_ = 0;
                return;
            }
        }
    }
    if (lostSince_ && now - lostSince_ >= Grace) FallSilent();
}

double SoundSystem::Heard() const {
    // Never goes back, even if a new device's clock starts lower. The minimum limits a device that
    // runs ahead: with 48000 frames produced at a rate of 48000, a claimed 60000 counts as 52800.
    if (device_) heard_ = std::max(heard_, std::min(device_->Heard(Clock::Now()), mixer_.Produced() + Ahead));
    return heard_;
}

// ---- frames ----

void SoundSystem::BeginFrame() {
    const int64_t now = Clock::Now();
    ++frame_;
    if (!chosen_) ChooseDevice();
    WatchDevice(now);
    if (device_) device_->Advance(now);

    const double heard = Heard();
    for (size_t i = 0; i < sounds_.size();) {
        Sound& sound = *sounds_[i];
        const int64_t end = sound.voice.end.load(std::memory_order_acquire);
        const bool isPaused = sound.isPaused || (sound.source && sound.source->IsPaused());
        // Even the shortest sound is reported as playing for at least one frame.
        if (end >= 0 && heard >= end && !isPaused && frame_ >= sound.seenFrom + 2) End(sound, !sound.isStopping);
        else ++i;
    }
    std::erase_if(leaving_, [&](auto& sound) {
        // Until released is set, the mixer may read the streams and the sheet's samples. Dropping
        // the sheet afterwards keeps a spare Sound from holding wave data in memory.
        if (!sound->voice.released.load(std::memory_order_acquire)) return false;
        for (auto& stream : sound->streams) decoder_.Remove(stream);
        sound->streams.clear();
        sound->sheet = nullptr;
        if (spare_.size() < spare_.capacity()) spare_.push_back(std::move(sound));
        return true;
    });
    mixer_.Touches().Clean();
}

void SoundSystem::HandOver() {
    using Kind = Mixer::Order::Kind;
    for (auto& sound : sounds_) Update(*sound);
    for (auto& sound : leaving_) {
        // told.kind makes each order go out once: Stop while the end isn't known, Release when it
        // is. A sound that has already ended gets Release alone.
        if (sound->told.kind == Kind::Release) continue;
        if (sound->voice.end.load(std::memory_order_acquire) >= 0) sound->told.kind = Kind::Release;
        else if (sound->told.kind != Kind::Stop) sound->told.kind = Kind::Stop;
        else continue;
        batch_.push_back({.kind = sound->told.kind, .voice = &sound->voice, .fade = static_cast<int>(SamplesOf(sound->fadeOutMs))});
    }
    // A batch that the mixer doesn't take stays, and the next frame's orders are appended, so
    // their sequence is kept.
    if (!batch_.empty() && mixer_.Hand(batch_)) batch_.clear();
}

// Adds what has changed in this frame to the batch for the mixer.
void SoundSystem::Update(Sound& sound) {
    using Kind = Mixer::Order::Kind;
    Mixer::Order wanted{.kind = Kind::Change, .voice = &sound.voice};
    const SoundSource* source = sound.source;
    wanted.paused = sound.isPaused || (source && source->IsPaused());
    wanted.gain = sound.cue->volume;
    for (const float* volume : sound.categories) wanted.gain *= *volume;
    if (source) {
        wanted.gain *= source->Volume();
        wanted.step = StepOf(source->Pitch());
    }
    // EndOfBatch marks a sound that the mixer hasn't been told of. It is overwritten below, so
    // Start is sent once.
    const bool isNew = sound.told.kind == Kind::EndOfBatch;
    if (isNew) {
        wanted.kind = Kind::Start;
        wanted.fade = static_cast<int>(SamplesOf(sound.fadeInMs));
    }
    if (isNew || wanted.paused != sound.told.paused || wanted.gain != sound.told.gain || wanted.step != sound.told.step) batch_.push_back(wanted);
    sound.told = wanted;
    sound.told.kind = Kind::Change;

    if (sound.sectionChanged) {
        Mixer::Order order{.kind = Kind::Switch, .voice = &sound.voice, .fade = isNew ? 0 : static_cast<int>(SamplesOf(sound.sectionFadeMs))};
        // Bit i stands for voice.tracks[i], as Play fills them in the cue's order. With tracks 0
        // and 2 heard, the mask is 5.
        for (size_t i = 0; i < sound.cue->tracks.size(); ++i)
            if (IsHeardIn(sound.cue->tracks[i], sound.section)) order.tracks |= 1u << i;
        batch_.push_back(order);
        sound.sectionChanged = false;
    }
    if (sound.isStopping && sound.fadeOutMs >= 0) {
        batch_.push_back({.kind = Kind::Stop, .voice = &sound.voice, .fade = static_cast<int>(SamplesOf(sound.fadeOutMs))});
        // Marks the Stop order as sent: it isn't repeated in the next frame, and Leave can tell
        // that the fade has begun.
        sound.fadeOutMs = -1;
    }
}

// ---- sounds ----

Playback SoundSystem::Play(const Start& start) {
    MakeRoom();
    // Leaving sounds still occupy voices, even the one that MakeRoom may just have ended.
    if (sounds_.size() + leaving_.size() >= Mixer::MostVoices) {
        Log::Once(Log::Level::Warning, "too many sounds at once; the newest stay silent");
        return {};
    }
    auto made = Make();
    Sound& sound = *made;
    sound.serial = ++lastSerial_;
    sound.source = start.source;
    sound.sheet = start.sheet;
    sound.cue = start.cue;
    sound.fadeInMs = start.fadeInMs;
    sound.seenFrom = frame_;
    for (const std::string& category : start.cue->categories) sound.categories.push_back(&MixSettings::VolumeOf(category));

    MixVoice& voice = sound.voice;
    voice.course = {start.cue->length, start.cue->loopBegin, start.cue->loopEnd};
    // The cue's own loop has precedence. With a loop from 0 to a length of 48000, Fold(50000)
    // gives 2000.
    if (start.loop && !voice.course.Loops()) voice.course.loopEnd = voice.course.length;
    voice.bus = start.cue->bus;
    voice.place = static_cast<CuePlace>(SamplesOf(std::max<int64_t>(0, start.ms))) << PlaceBits;
    // Lets Place answer with the start until the voice's trail has an entry.
    sound.lastPlace = static_cast<double>(voice.place >> PlaceBits);
    sound.isShort = !voice.course.Loops();
    for (const CueTrack& track : start.cue->tracks) {
        const CueWave& wave = start.sheet->Waves()[track.wave];
        MixTrack& part = voice.tracks[voice.trackCount++];
        part.length = wave.samples;
        part.channels = wave.channels;
        part.rate = wave.rate;
        part.offset = track.offset;
        part.volume = track.volume;
        part.fade.To(track.in.empty() ? 1 : 0, 0);
        if (!wave.compressed) {
            // Points into the sheet's data, which sound.sheet must keep alive until the voice is
            // released.
            part.samples = start.sheet->Data().Samples(wave);
            continue;
        }
        sound.isShort = false;
        sound.streams.push_back(std::make_shared<SoundStream>(start.sheet, track, voice.course, sound.lastPlace));
        part.stream = sound.streams.back().get();
        decoder_.Add(sound.streams.back());
    }
    // The newest serial is the highest, so adding at the end keeps the order that Find's binary
    // search needs.
    sounds_.push_back(std::move(made));
    return Playback(sound.serial);
}

// Sound effects start and end all the time, so the Sound objects are reused.
std::unique_ptr<SoundSystem::Sound> SoundSystem::Make() {
    if (spare_.empty()) return std::make_unique<Sound>();
    auto sound = std::move(spare_.back());
    spare_.pop_back();
    auto categories = std::move(sound->categories);
    // Rebuilding in place resets every member, including the voice's atomics. The categories are
    // taken out first to reuse their memory.
    std::destroy_at(sound.get());
    std::construct_at(sound.get());
    categories.clear();
    sound->categories = std::move(categories);
    return sound;
}

// If there are too many sounds, ends the oldest of those that neither loop nor are compressed.
void SoundSystem::MakeRoom() {
    if (sounds_.size() < MostSounds) return;
    auto oldest = std::ranges::find_if(sounds_, &Sound::isShort);
    if (oldest != sounds_.end()) End(**oldest, true);
}

void SoundSystem::End(Sound& sound, bool byItself, int fadeOutMs) {
    const SoundSource* source = sound.source;
    if (source) source->lastTime_ = static_cast<int64_t>(Place(sound)) * 1000 / Cue::Rate;
    auto at = std::ranges::find(sounds_, &sound, &std::unique_ptr<Sound>::get);
    // Taken out before the erase, so that the reference stays valid in this function. Afterwards
    // the object may be gone, and callers must not use it.
    auto ended = std::move(*at);
    sounds_.erase(at);
    ended->source = nullptr;
    ended->fadeOutMs = fadeOutMs;
    if (ended->told.kind != Mixer::Order::Kind::EndOfBatch) leaving_.push_back(std::move(ended));
    else
        for (auto& stream : ended->streams) decoder_.Remove(stream);  // the mixer doesn't know the sound yet
    // Asked after the removal, so the source's last sound decides the flag.
    if (source && !HasSounds(*source)) source->endedByItself_ = byItself;
}

// For a sound whose source is destroyed or whose sheet is removed: it fades out, or continues a fade-out that has begun.
void SoundSystem::Leave(Sound& sound) {
    // The Stop order has already been sent; noting it in told keeps HandOver from sending another.
    if (sound.isStopping && sound.fadeOutMs < 0) sound.told.kind = Mixer::Order::Kind::Stop;
    End(sound, false, sound.isStopping ? sound.fadeOutMs : LeaveMs);
}

void SoundSystem::Stop(Sound& sound) {
    const SoundSource* source = sound.source;
    const bool isPaused = sound.isPaused || (source && source->IsPaused());
    const bool isNew = sound.told.kind == Mixer::Order::Kind::EndOfBatch;
    // Without a fade-out to play, the sound ends at once. Otherwise it stays in sounds_ while it
    // fades, and still counts as a sound of its source.
    if (!source || source->FadeOut() <= 0 || isPaused || isNew) return End(sound, false);
    // A repeated call must not restart the fade.
    if (sound.isStopping) return;
    sound.isStopping = true;
    sound.fadeOutMs = source->FadeOut();
}

void SoundSystem::Stop(const SoundSource& source) {
    // Backwards, because Stop can erase element i; those before it keep their index.
    for (size_t i = sounds_.size(); i-- > 0;)
        if (sounds_[i]->source == &source) Stop(*sounds_[i]);
}

void SoundSystem::Forget(const SoundSource& source) {
    // A source may be destroyed after Reset, and must not create a new system.
    if (!instance) return;
    auto& sounds = instance->sounds_;
    for (size_t i = sounds.size(); i-- > 0;)
        if (sounds[i]->source == &source) instance->Leave(*sounds[i]);
}

void SoundSystem::EndSheet(const CueSheet& sheet) {
    for (size_t i = sounds_.size(); i-- > 0;)
        if (sounds_[i]->sheet.get() == &sheet) Leave(*sounds_[i]);
}

void SoundSystem::Unpause(const SoundSource& source) {
    for (auto& sound : sounds_) {
        if (sound->source != &source) continue;
        sound->isPaused = false;
        // Counted anew, so a sound whose end has been heard is still reported as playing after the
        // pause.
        sound->seenFrom = frame_;
    }
}

void SoundSystem::Switch(const SoundSource& source, const std::shared_ptr<const CueSheet>& sheet, const Cue& cue) {
    // Only the newest sound that isn't stopping is switched. After several calls in a frame,
    // Update sends just the last section.
    for (auto sound = sounds_.rbegin(); sound != sounds_.rend(); ++sound) {
        if ((*sound)->source != &source || (*sound)->sheet != sheet || (*sound)->isStopping) continue;
        if ((*sound)->section == cue.switchTo) return;
        (*sound)->section = cue.switchTo;
        (*sound)->sectionFadeMs = cue.fadeMs;
        (*sound)->sectionChanged = true;
        return;
    }
}

bool SoundSystem::HasSounds(const SoundSource& source) const {
    return std::ranges::any_of(sounds_, [&](auto& sound) { return sound->source == &source; });
}

bool SoundSystem::IsFadingOut(const SoundSource& source) const {
    // all_of is also true for a source without sounds, hence the first condition.
    return HasSounds(source) && std::ranges::all_of(sounds_, [&](auto& sound) { return sound->source != &source || sound->isStopping; });
}

SoundSystem::Sound* SoundSystem::Find(uint64_t serial) const {
    auto found = std::ranges::lower_bound(sounds_, serial, {}, [](auto& sound) { return sound->serial; });
    return found != sounds_.end() && (*found)->serial == serial ? found->get() : nullptr;
}

double SoundSystem::Place(const Sound& sound) const {
    double place;
    const CueCourse& course = sound.voice.course;
    // Without an entry for this time, the last known place counts. lastPlace keeps growing through
    // loops and never goes back.
    if (sound.voice.trail.Find(Heard(), place)) {
        if (!course.Loops()) place = std::min(place, static_cast<double>(course.length));
        sound.lastPlace = std::max(sound.lastPlace, place);
    }
    const auto whole = static_cast<int64_t>(sound.lastPlace);
    // Only whole samples are folded. With a loop from 1000 to 5000, 9500.25 becomes 1000 + 8500 %
    // 4000 + 0.25 = 1500.25.
    return static_cast<double>(course.Fold(whole)) + (sound.lastPlace - static_cast<double>(whole));
}

int64_t SoundSystem::StreamBytes() const {
    int64_t streams = 0;
    for (auto* list : {&sounds_, &leaving_})
        for (auto& sound : *list) streams += static_cast<int64_t>(sound->streams.size());
    // One ring takes 32768 * 2 * 4 = 262144 bytes. Leaving sounds count too, as they still hold
    // theirs.
    return streams * SoundStream::Capacity * 2 * static_cast<int64_t>(sizeof(float));
}
