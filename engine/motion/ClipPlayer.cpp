#include "engine/motion/ClipPlayer.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/motion/ClipEvents.h"
#include "engine/motion/Rig.h"
#include "engine/motion/Stepped.h"

static ClipEvents events;

struct ClipPlayer::Player {
    Rig rig;
    std::vector<std::unique_ptr<Rig::Tied>> tied;  // one for each clip
    int playing = -1;
    double shown = -1;       // PlayedClip::time after the previous step. If it differs at the next step, code has set it: a jump
    bool hasLanded = false;  // after a jump: events exactly at the new time are still to be reported
    Rig::Cursors cursors;

    void Show(int index, const PlayedClip& clip) {
        const double length = clip.Length();
        double place = clip.time;
        if (place > length) place = clip.clip->Loops() && length > 0 ? std::fmod(place, length) : length;
        rig.Show(*tied[index], float(place == 0 && clip.time > 0 ? length : place), cursors);
    }
};

static const bool isStepped = Stepped<ClipPlayer>::Register(FrameLoop::Phase::Animation, 1);

ClipPlayer::ClipPlayer() = default;
ClipPlayer::~ClipPlayer() = default;

// Binds the clips that aren't bound yet: at first those loaded or cloned with the object, later added ones.
ClipPlayer::Player& ClipPlayer::Need() {
    if (!player_) {
        player_ = std::make_unique<Player>();
        for (PlayedClip& clip : clips) {
            if (clip.name.empty() && clip.clip) clip.name = clip.clip->Name();
            clip.isEnabled = false;
            clip.time = clip.weight = 0;
        }
    }
    for (size_t i = player_->tied.size(); i < clips.size(); ++i)
        player_->tied.push_back(clips[i].clip ? player_->rig.Tie(*Host(), *clips[i].clip) : std::make_unique<Rig::Tied>());
    return *player_;
}

void ClipPlayer::Add(Asset<Clip> clip, const std::string& alias) {
    if (!clip) return;
    PlayedClip added;
    added.name = alias.empty() ? clip->Name() : alias;
    added.clip = std::move(clip);
    if (PlayedClip* old = Find(added.name)) {
        const size_t place = old - clips.data();
        if (player_ && player_->playing == int(place)) Stop();
        *old = std::move(added);
        if (player_) player_->tied[place] = player_->rig.Tie(*Host(), *old->clip);
    } else {
        clips.push_back(std::move(added));
    }
    if (!Host()->IsTemplate()) Need();
}

PlayedClip* ClipPlayer::Find(std::string_view alias) {
    for (PlayedClip& clip : clips)
        if (clip.name == alias || (clip.name.empty() && clip.clip && clip.clip->Name() == alias)) return &clip;
    return nullptr;
}

bool ClipPlayer::Play(std::string_view alias) {
    Player& player = Need();
    if (alias.empty()) alias = defaultClip;
    PlayedClip* clip = alias.empty() && !clips.empty() ? &clips[0] : Find(alias);
    if (!clip || !clip->clip) {
        Log::Once(Log::Level::Warning, "\"" + Name() + "\" has no clip \"" + std::string(alias) + "\"");
        return false;
    }
    const int place = int(clip - clips.data());
    if (player.playing == place) return true;
    Stop();
    player.playing = place;
    player.shown = -1;
    player.cursors.clear();
    clip->time = 0;
    clip->isEnabled = true;
    clip->weight = 1;
    return true;
}

void ClipPlayer::Stop() {
    if (!IsPlaying()) return;
    PlayedClip& clip = clips[std::exchange(player_->playing, -1)];
    clip.time = clip.weight = 0;
    clip.isEnabled = false;
}

bool ClipPlayer::IsPlaying() const { return player_ && player_->playing >= 0; }

void ClipPlayer::JumpToEnd() {
    for (PlayedClip& clip : clips)
        if (clip.isEnabled && clip.weight > 0) clip.time = clip.Length();
}

void ClipPlayer::Evaluate() {
    if (IsPlaying()) player_->Show(player_->playing, clips[player_->playing]);
}

void ClipPlayer::Bind() {
    if (!player_) return;
    player_->rig.Forget();
    player_->tied.clear();
    Need();
}

void ClipPlayer::Move(double delta) {
    if (!IsPlaying()) return;
    Player& player = *player_;
    const int index = player.playing;
    PlayedClip& played = clips[index];
    const Asset<Clip> clip = played.clip;
    if (!clip) return Stop();
    const bool hasJumped = played.time != player.shown;
    const double from = played.time;
    if (!hasJumped) played.time = std::max(0.0, played.time + delta * played.speed);
    const bool ends = !clip->Loops() && played.time >= clip->Length();
    if (ends) played.time = clip->Length();
    // After a jump, events exactly at the new time are reported by the next step, or by this one if the clip ends.
    if (hasJumped) player.hasLanded = true;
    if (ends || played.time > from) events.Gather(*clip, from, std::max(from, played.time), std::exchange(player.hasLanded, false));
    player.shown = played.time;
    if (ends) {
        player.playing = -1;
        played.isEnabled = false;
        played.weight = 0;
    }
    const Ref<SceneObject> host = Host();
    player.Show(index, played);  // comes last: it may switch objects on, and their components may use this player or destroy it
    events.Call(host.Get());
}

void ClipPlayer::OnWake() {
    Need();
    if (startsByItself && !IsPlaying() && !clips.empty()) Play();
}
void ClipPlayer::OnEnabled() { Stepped<ClipPlayer>::Add(*this); }
void ClipPlayer::OnDisabled() { Stepped<ClipPlayer>::Remove(*this); }

DESCRIBE(PlayedClip, FIELDS(name, clip))
DESCRIBE(ClipPlayer, FIELDS(defaultClip, startsByItself, clips))
