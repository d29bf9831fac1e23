#include "tools/synth/Sheet.h"

#include <algorithm>
#include <filesystem>
#include <functional>
#include <future>
#include <semaphore>
#include <sstream>

#include "tools/synth/Effects.h"

namespace tools::synth {

namespace {
constexpr int Seats = 2;  // scores computed at once; each can take hundreds of megabytes

std::vector<std::string> Names(const std::string& text) {
    std::vector<std::string> names;
    std::istringstream stream(text);
    for (std::string name; std::getline(stream, name, ',');) names.push_back(name);
    return names;
}
}  // namespace

struct Sheet::Recipe {
    TextLine line;
    std::vector<TextLine> notes;
    Cue cue;
    std::string score;
    std::string like;           // the earlier cue whose sound this one shares
    bool repeats = false;       // the whole sound repeats for ever
    MixOptions mix{.loud = -18};
    float room = 0, echo = 0, peak = -3;
    double fade = 0;     // seconds in which the end fades
    double loop = 0;     // above 0: the sound is a loop of this many seconds
    bool isMono = false;
    std::string switches;       // the first part of the names of its switch cues
    std::vector<std::string> sections;
    int switchFade = 1000;
};

Sheet::Sheet(const std::string& path) : folder_(std::filesystem::path(path).parent_path()) {
    files_.push_back(path);
    const std::vector<TextLine> lines = ReadLines(path);
    std::vector<Recipe> recipes;
    for (size_t i = 0; i < lines.size(); ++i) {
        const TextLine& line = lines[i];
        const std::string& word = line.words[0];
        if (line.isIndented) {
            if (recipes.empty()) line.Fail("a line \"cue\" must come before this");
            recipes.back().notes.push_back(line);
        } else if (word == "category") {
            categories_ = Names(line.Word(1, "the category"));
        } else if (word == "bus") {
            bus_ = int(line.Number(1, "the bus"));
        } else if (word == "cue") {
            recipes.push_back(ReadRecipe(line));
        } else {
            line.Fail("\"" + word + "\" is unknown here");
        }
    }

    // Scores take seconds each, so several are played at once.
    struct Played {
        Score score;
        Mixdown mixdown;
    };
    std::counting_semaphore<> seats(Seats);
    std::vector<std::future<Played>> scores(recipes.size());
    for (size_t i = 0; i < recipes.size(); ++i) {
        if (recipes[i].score.empty()) continue;
        scores[i] = std::async(std::launch::async, [&recipe = recipes[i], &seats, this] {
            seats.acquire();
            std::unique_ptr<void, std::function<void(void*)>> leave(&seats, [&](void*) { seats.release(); });
            Score score(std::filesystem::absolute(std::filesystem::path(folder_) / recipe.score).lexically_normal());
            Mixdown mixdown = Play(score, recipe.mix);
            return Played{std::move(score), std::move(mixdown)};
        });
    }
    for (size_t i = 0; i < recipes.size(); ++i) {
        Recipe& recipe = recipes[i];
        recipe.cue.id = int(cues_.size());
        if (!recipe.like.empty()) {
            auto earlier = std::ranges::find(cues_, recipe.like, &Cue::name);
            if (earlier == cues_.end()) recipe.line.Fail("there is no cue \"" + recipe.like + "\" above");
            recipe.cue.tracks = earlier->tracks;
        } else if (scores[i].valid()) {
            Played played = scores[i].get();
            AddScore(recipe, played.score, std::move(played.mixdown));
        } else {
            AddRecipe(recipe);
        }
        if (recipe.repeats) recipe.cue.loopEnd = Length(recipe.cue);
        cues_.push_back(recipe.cue);
        AddSwitches(recipe);
    }
}

Sheet::Recipe Sheet::ReadRecipe(const TextLine& line) const {
    Recipe recipe;
    recipe.line = line;
    recipe.cue.name = line.Word(1, "the cue's name");
    recipe.cue.categories = categories_;
    recipe.cue.bus = bus_;
    EachOption(line, 2, [&](const std::string& name, const std::string& value) {
        auto number = [&] { return float(ParseNumber(line, value)); };
        if (name == "score") recipe.score = value;
        else if (name == "like") recipe.like = value;
        else if (name == "repeat") recipe.repeats = number() != 0;
        else if (name == "loud") recipe.mix.loud = number();
        else if (name == "peak") recipe.peak = number();
        else if (name == "room") recipe.room = number();
        else if (name == "echo") recipe.echo = number();
        else if (name == "fade") recipe.fade = number();
        else if (name == "loop") recipe.loop = number();
        else if (name == "mono") recipe.isMono = number() != 0;
        else if (name == "from") recipe.mix.from = number();
        else if (name == "to") recipe.mix.to = number();
        else if (name == "only") recipe.mix.only = Names(value);
        else if (name == "without") recipe.mix.without = Names(value);
        else if (name == "category") recipe.cue.categories = Names(value);
        else if (name == "data") recipe.cue.userData = value;
        else if (name == "switches") recipe.switches = value;
        else if (name == "sections") recipe.sections = Names(value);
        else if (name == "switchfade") recipe.switchFade = int(number());
        else return false;
        return true;
    });
    return recipe;
}

int64_t Sheet::Length(const Cue& cue) const {
    int64_t length = 0;
    for (const CueTrack& track : cue.tracks) {
        const CueSheetFile::NewWave& wave = waves_[track.wave];
        length = std::max(length, int64_t(wave.samples.size()) / wave.channels);
    }
    return length;
}

int Sheet::AddWave(const Stereo& sound, bool isLong) {
    CueSheetFile::NewWave wave{.compressed = isLong};
    // An uncompressed sound that is nearly the same on both sides is stored as mono.
    double middle = 0, side = 0;
    for (size_t i = 0; !isLong && i < sound.Size(); ++i) {
        const float sum = sound.left[i] + sound.right[i], difference = sound.left[i] - sound.right[i];
        middle += sum * sum;
        side += difference * difference;
    }
    wave.channels = !isLong && side < middle * 0.03 ? 1 : 2;
    wave.samples.resize(sound.Size() * wave.channels);
    for (size_t i = 0; i < sound.Size(); ++i) {
        if (wave.channels == 1) {
            wave.samples[i] = (sound.left[i] + sound.right[i]) * 0.5f;
        } else {
            wave.samples[i * 2] = sound.left[i];
            wave.samples[i * 2 + 1] = sound.right[i];
        }
    }
    waves_.push_back(std::move(wave));
    return int(waves_.size()) - 1;
}

void Sheet::AddScore(Recipe& recipe, const Score& score, Mixdown mixdown) {
    for (const auto* names : {&recipe.mix.only, &recipe.mix.without})
        for (const std::string& name : *names)
            if (!std::ranges::count(score.players, name, &Score::Player::name)) recipe.line.Fail("there is no part \"" + name + "\"");
    files_.insert(files_.end(), score.files.begin(), score.files.end());
    recipe.cue.loopBegin = mixdown.loopBegin;
    recipe.cue.loopEnd = mixdown.loopEnd;
    for (Mixdown::Layer& layer : mixdown.layers) {
        if (!recipe.cue.Loops()) {
            effects::Trim(layer.sound);
            effects::FadeEnd(layer.sound, std::max(0.2, recipe.fade));
        }
        if (layer.sound.Size() == 0) recipe.line.Fail("the score is silent");
        recipe.cue.tracks.push_back({.wave = AddWave(layer.sound, true), .in = layer.in});
    }
}

// Lines of notes: INSTRUMENT SECONDS PITCH LENGTH VELOCITY, and options.
void Sheet::AddRecipe(Recipe& recipe) {
    Stereo sound;
    for (const TextLine& line : recipe.notes) {
        const Instrument* instrument = FindInstrument(line.words[0]);
        if (!instrument) line.Fail("there is no instrument \"" + line.words[0] + "\"");
        Note note{line.Number(1, "the time", 0), line.Number(3, "the length", 0), 0, float(line.Number(4, "the velocity")), {}};
        float pan = 0;
        if (line.words[0] == "drums") note.word = line.Word(2, "the drum");
        else note.pitch = ParsePitch(line, line.Word(2, "the pitch"));
        EachOption(line, 5, [&](const std::string& name, const std::string& value) {
            if (name == "word") return note.word = value, true;
            if (name == "glide") return note.glide = float(ParseNumber(line, value)), true;
            if (name == "pan") return pan = float(ParseNumber(line, value)), true;
            return false;
        });
        if (line.words[0] == "drums" && !IsDrum(note.word)) line.Fail("there is no drum \"" + note.word + "\"");
        sound.Add(Perform(*instrument, {note}), 0, std::min(1.0f, 1 - pan), std::min(1.0f, 1 + pan));
    }
    if (sound.Size() == 0) recipe.line.Fail("the cue is silent");
    if (recipe.loop > 0) {
        // The part of the sound that is beyond the loop's end is added to the loop's beginning.
        const size_t length = Samples(recipe.loop);
        for (std::vector<float>* side : {&sound.left, &sound.right})
            for (size_t i = length; i < side->size(); ++i) (*side)[i % length] += (*side)[i];
        sound.Resize(length);
        if (recipe.room > 0) {
            Stereo twice = sound;
            twice.Add(sound, int64_t(length));
            Stereo room;
            effects::Reverberate(twice, 1.2f, 0.5f, room);
            effects::Crossfade(room, int64_t(length), int64_t(2 * length));  // the room's sound varies over time, so its ends don't fit each other by themselves
            for (size_t i = 0; i < length; ++i) {
                sound.left[i] += room.left[length + i] * recipe.room;
                sound.right[i] += room.right[length + i] * recipe.room;
            }
        }
        recipe.cue.loopEnd = int64_t(length);
    } else {
        const Stereo dry = sound;
        if (recipe.echo > 0) effects::Echo(dry, 0.16, 0.3f, sound, recipe.echo);
        if (recipe.room > 0) effects::Reverberate(dry, 1.2f, 0.6f, sound, recipe.room);
    }
    effects::Limit(sound, Db(recipe.mix.loud - effects::Loudness(sound)), recipe.peak);
    if (recipe.loop <= 0) {
        effects::Trim(sound);
        effects::FadeEnd(sound, std::max(recipe.fade, std::min(0.03, sound.Size() * 0.1 / Rate)));
    }
    if (recipe.isMono)
        for (size_t i = 0; i < sound.Size(); ++i) sound.left[i] = sound.right[i] = (sound.left[i] + sound.right[i]) * 0.5f;
    constexpr size_t Long = 8 * Rate, Edge = Rate / 10;
    if (recipe.loop > 0 && sound.Size() > Long) {
        // Compression changes both ends of a sound, so the loop points are moved inwards.
        recipe.cue.loopBegin += Edge;
        recipe.cue.loopEnd += Edge;
        const Stereo once = sound;
        sound.Add(once, int64_t(once.Size()));
        sound.Resize(once.Size() + 2 * Edge);
    }
    recipe.cue.tracks.push_back({.wave = AddWave(sound, sound.Size() > Long)});
}

void Sheet::AddSwitches(const Recipe& recipe) {
    for (const std::string& section : recipe.sections) {
        Cue change;
        change.id = int(cues_.size());
        change.name = recipe.switches + section;
        change.categories = recipe.cue.categories;
        change.switchTo = section;
        change.fadeMs = recipe.switchFade;
        cues_.push_back(std::move(change));
    }
}

std::vector<Sheet::Sound> Sheet::Sounds() const {
    std::vector<Sound> sounds;
    for (const Cue& cue : cues_)
        for (size_t i = 0; i < cue.tracks.size(); ++i)
            sounds.push_back({cue.name + (i ? "." + cue.tracks[i].in.front() : ""), &waves_[cue.tracks[i].wave]});
    return sounds;
}

}  // namespace tools::synth
