#include "app/Drive.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <optional>
#include <sstream>

#include <unistd.h>

#include "app/RandomInput.h"
#include "app/TouchTargets.h"
#include "engine/core/Application.h"
#include "engine/core/Clock.h"
#include "engine/core/Event.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Scenes.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/Window.h"
#include "engine/link/HttpRequest.h"
#include "engine/toolkit/InputScript.h"
#include "engine/toolkit/Text.h"

namespace Drive {
namespace {

using TouchTargets::FindNamed, TouchTargets::FindText;

struct Line {
    std::string text;
    std::vector<std::string> words;
    std::string file;
    int number;
    double within = 20;  // time limit in seconds
    bool isOptional = false;

    const std::string& Word(size_t at) const {
        if (at >= words.size()) throw std::runtime_error("a word is missing after \"" + words.back() + "\"");
        return words[at];
    }
    void CheckLength(size_t most) const {
        if (words.size() > most) throw std::runtime_error("unexpected word \"" + words.back() + "\"");
    }
};

// What the present line has done so far.
struct Progress {
    std::optional<double> begin;           // when its time limit began to count, in seconds
    std::optional<int> framesLeft;         // of `wait frames`
    std::optional<Vector2> place;          // where the object was found; see IsSteady
    int framesSteady = 0;                  // how long it could be touched there
    std::string obstacle;                  // why it can't be touched
    int framesToTap = 0;                   // of `tap ... until`: how long until the next tap
    std::optional<int> inputsLeft;         // of `monkey`
    std::shared_ptr<HttpRequest> request;  // to the stand-in server
};

std::vector<Line> lines;
size_t next = 0;
Progress progress;
bool hasFailed = false;
std::string complaint;  // only the first one is kept
bool hasSentCommands = false;
std::function<bool()> mustTapsWait = [] { return false; };

std::map<std::string, Condition> conditions;  // by the word after `wait`

double Now() { return Clock::Now() / double(Clock::Second); }

// ---- what is touched ----

// A line's second word and those after it: "640 360", "Window/Close" or "text Start".
struct Target {
    std::optional<Vector2> place;
    std::string name;
    bool isText = false;
    size_t end = 0;  // index of the first word after it

    SceneObject* Find(const TouchTargets::Filter& filter = nullptr) const { return isText ? FindText(name, filter) : FindNamed(name, filter); }
};

bool IsNumber(const std::string& word) { return !word.empty() && word.find_first_not_of("-.0123456789") == word.npos; }

Target ReadTarget(const Line& line) {
    const std::string& first = line.Word(1);
    if (IsNumber(first) && line.words.size() > 2) return {.place = Vector2(std::stof(first), std::stof(line.words[2])), .end = 3};
    if (first == "text") return {.name = line.Word(2), .isText = true, .end = 3};
    return {.name = first, .end = 2};
}

// If several objects have that name or text, prefers one that can be touched.
SceneObject* FindTouchable(const Target& target) {
    SceneObject* free = target.Find([](SceneObject& object) { return TouchTargets::Obstacle(object, TouchTargets::MiddleOf(object)).empty(); });
    return free ? free : target.Find();
}

// Whether the object has been touchable at the same place for a few frames. Without this check, a tap could miss a moving object.
bool IsSteady(SceneObject& object) {
    constexpr int FramesNeeded = 3;
    if (progress.place) progress.obstacle = TouchTargets::Obstacle(object, *progress.place);
    if (!progress.place || !progress.obstacle.empty()) {
        progress.place = TouchTargets::MiddleOf(object);
        progress.framesSteady = 0;
    }
    return progress.framesSteady++ >= FramesNeeded;
}

// The place to touch once the object is there and steady; none until then.
std::optional<Vector2> SteadyPlaceOf(const Target& target) {
    if (target.place) return target.place;
    SceneObject* object = FindTouchable(target);
    if (!object) {
        progress.place.reset();
        progress.obstacle.clear();
    }
    return object && IsSteady(*object) ? std::optional(TouchTargets::MiddleOf(*object)) : std::nullopt;
}

// The same for lines with `maybe` or `until`, which don't wait until the object is steady.
std::optional<Vector2> PresentPlaceOf(const Target& target) {
    if (target.place) return target.place;
    SceneObject* object = target.Find();
    return object && !mustTapsWait() ? std::optional(TouchTargets::MiddleOf(*object)) : std::nullopt;
}

// ---- conditions of `wait` ----

bool IsGone(const Line& line) {
    const bool isText = line.Word(2) == "text";
    line.CheckLength(isText ? 4 : 3);
    return isText ? !FindText(line.Word(3)) : !FindNamed(line.Word(2));
}

bool IsTextShown(const Line& line) {
    const std::string& text = line.Word(2);
    const bool hasPlace = line.words.size() > 4 && line.words[3] == "in";
    line.CheckLength(hasPlace ? 5 : 3);
    if (!hasPlace) return FindText(text);
    const SceneObject* place = FindNamed(line.words[4]);
    return place && FindText(text, [place](SceneObject& object) { return object.IsBelow(place); });
}

bool HaveFramesPassed(int frames) {
    if (!progress.framesLeft) progress.framesLeft = frames;
    return (*progress.framesLeft)-- == 0;
}

// Looks at the words after the first one, which is `wait` or `until`.
bool IsTrue(const Line& line) {
    const std::string& kind = line.Word(1);
    if (kind == "gone") return IsGone(line);
    if (kind == "text") return IsTextShown(line);
    line.CheckLength(3);
    if (kind == "object") return FindNamed(line.Word(2));
    if (kind == "seconds") return Now() - *progress.begin >= std::stod(line.Word(2));
    if (kind == "frames") return HaveFramesPassed(std::stoi(line.Word(2)));
    const auto condition = conditions.find(kind);
    if (condition == conditions.end()) throw std::runtime_error("unknown condition");
    return condition->second(line.words.size() > 2 ? line.words[2] : "");
}

// ---- commands: each is called in every frame until it returns true ----

bool Wait(const Line& line) { return !InputScript::IsPlaying() && IsTrue(line); }  // earlier input comes first

// "tap PLACE until WHAT": repeats the tap until the condition is true.
bool TapUntil(const Line& line, size_t until) {
    constexpr int FramesBetween = 20;
    if (InputScript::IsPlaying()) return false;
    Line condition = line, tap = line;
    condition.words.erase(condition.words.begin(), condition.words.begin() + ptrdiff_t(until));
    tap.words.resize(until);
    if (IsTrue(condition)) return true;
    if (progress.framesToTap-- > 0) return false;
    progress.framesToTap = FramesBetween;
    if (const auto place = PresentPlaceOf(ReadTarget(tap))) InputScript::Play("tap " + TouchTargets::TextOf(*place));
    return false;
}

bool Touch(const Line& line) {
    if (InputScript::IsPlaying()) return false;
    const Target target = ReadTarget(line);
    const auto place = line.isOptional ? PresentPlaceOf(target) : SteadyPlaceOf(target);
    if (!place) return false;
    std::string input = line.words[0] + " " + TouchTargets::TextOf(*place);
    for (size_t i = target.end; i < line.words.size(); ++i) input += " " + line.words[i];
    InputScript::Play(input);
    return true;
}

bool Tap(const Line& line) {
    const size_t until = size_t(std::ranges::find(line.words, "until") - line.words.begin());
    return until < line.words.size() ? TapUntil(line, until) : Touch(line);
}

bool PressKey(const Line& line) {
    if (mustTapsWait()) return false;
    InputScript::Play(line.text);
    return true;
}

bool Reveal(const Line& line) {
    if (InputScript::IsPlaying()) return false;
    SceneObject* object = ReadTarget(line).Find();
    if (object) TouchTargets::ScrollTo(*object);
    return object;
}

// "monkey SEED COUNT"
bool PlayRandomInputs(const Line& line) {
    static std::mt19937 chance;
    if (InputScript::IsPlaying()) return false;
    if (!progress.inputsLeft) {
        chance.seed(unsigned(std::stoul(line.Word(1))));
        progress.inputsLeft = std::stoi(line.Word(2));
    }
    if ((*progress.inputsLeft)-- == 0) return true;
    progress.begin = Now();  // the time limit counts for each input, not for the whole line
    const std::string input = RandomInput(chance);
    std::printf("%s\n", input.c_str());
    std::fflush(stdout);
    InputScript::Play(input.substr(0, input.find('#')));
    return false;
}

bool SendToServer(const Line& line) {
    hasSentCommands = true;
    std::shared_ptr<HttpRequest>& request = progress.request;
    if (!request) {
        request = HttpRequest::Post(Settings::Text("ServerRoot") + "control");
        request->SetBody(line.text);
        request->Send();
    }
    if (!request->IsDone()) return false;
    if (!request->Response() || request->Response()->status != 200) throw std::runtime_error("the stand-in server refused this command");
    return true;
}

bool ResizeWindow(const Line& line) {
    Window::Resize(std::stoi(line.Word(1)), std::stoi(line.Word(2)));
    return true;
}

bool SavePicture(const std::string& path) {
    if (Drawing::isOnDemand) Drawing::Frame();
    return Window::SavePicture(path);
}

// The share of pixels that differ visibly; 1 if the pictures have different sizes or can't be read.
double DifferingShare(const std::string& path, const std::string& other) {
    constexpr int VisibleStep = 32;  // of 255
    const auto read = [](const std::string& file) {
        const std::string bytes = Files::Read(file).value_or("");
        return DecodePicture({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()}).value_or(PictureData());
    };
    const PictureData a = read(path), b = read(other);
    if (a.rgba.empty() || a.width != b.width || a.height != b.height) return 1;
    const auto differs = [&](size_t at) { return std::abs(a.rgba[at] - b.rgba[at]) > VisibleStep; };
    size_t differing = 0;
    for (size_t pixel = 0; pixel < a.rgba.size(); pixel += 4) differing += differs(pixel) || differs(pixel + 1) || differs(pixel + 2);
    return double(differing) / (double(a.width) * a.height);
}

void Compare(const std::string& path, const std::string& other) {
    constexpr double MostDiffering = 0.05;  // moving objects may cause smaller differences
    const double share = DifferingShare(path, other);
    std::printf("%s differs by %.1f %%\n", path.c_str(), share * 100);
    if (share > MostDiffering) throw std::runtime_error("the picture differs from " + other);
}

bool TakePicture(const Line& line) {
    const std::string name = line.Word(1) + ".png", others = Settings::Text("Like");
    const auto path = Files::JoinUntrusted(Settings::Text("Pictures", "."), name);
    if (!path || !SavePicture(*path)) throw std::runtime_error("the picture can't be written");
    if (!others.empty()) Compare(*path, Files::Join(others, name));
    return true;
}

bool CheckTouches(const Line&) {
    const std::string covered = TouchTargets::CoveredButtons();
    if (!covered.empty()) throw std::runtime_error(covered);
    return true;
}

bool PrintTexts(const Line& line) {
    SceneObject* object = FindNamed(line.Word(1));
    if (!object) return false;
    for (Text* text : object->GetAllBelow<Text>(Search::ActiveOnly)) std::printf("%s\n", text->text.c_str());
    std::fflush(stdout);
    return true;
}

// Restarts the program without any clean-up. The script continues with the next line.
bool Crash(const Line&) {
    const std::string commandLine = Files::Read("/proc/self/cmdline").value_or("");  // each word ends in a zero byte
    std::vector<std::string> words;
    for (size_t at = 0; at < commandLine.size(); at += words.back().size() + 1) words.push_back(commandLine.c_str() + at);
    words.push_back("--ScriptLine=" + std::to_string(next + 1));
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    execv("/proc/self/exe", arguments.data());
    throw std::runtime_error("the program can't be restarted");
}

bool PlayInput(const Line& line) {
    InputScript::Play(line.text);
    return true;
}

bool Execute(const Line& line) {
    static const std::map<std::string_view, bool (*)(const Line&)> commands = {
        {"wait", Wait},
        {"tap", Tap},
        {"hold", Touch},
        {"drag", Touch},
        {"key", PressKey},
        {"reveal", Reveal},
        {"monkey", PlayRandomInputs},
        {"fail", SendToServer},
        {"time", SendToServer},
        {"data", SendToServer},
        {"give", SendToServer},
        {"luck", SendToServer},
        {"window", ResizeWindow},
        {"picture", TakePicture},
        {"touches", CheckTouches},
        {"read", PrintTexts},
        {"crash", Crash},
    };
    const auto command = commands.find(line.words[0]);
    return command == commands.end() ? PlayInput(line) : command->second(line);
}

// ---- running ----

void Fail(const Line& line, const std::string& why) {
    const std::string picture = Files::Join(Settings::Text("Pictures", "."), "failed.png");
    SavePicture(picture);
    std::printf("%s:%d: %s: %s (picture: %s)\n", line.file.c_str(), line.number, line.text.c_str(), why.c_str(), picture.c_str());
    std::fflush(stdout);
    hasFailed = true;
    Application::Quit(1);
}

// Executes lines until one must wait for a later frame.
void Step() {
    if (hasFailed) return;
    if (!complaint.empty()) return Fail(lines[std::min(next, lines.size() - 1)], complaint);
    while (next < lines.size()) {
        const Line& line = lines[next];
        const double now = Now();
        if (!progress.begin) progress.begin = now;
        try {
            if (!Execute(line)) {
                if (now - *progress.begin <= line.within) return;
                if (!line.isOptional) return Fail(line, "timed out" + (progress.obstacle.empty() ? "" : ": " + progress.obstacle));
            }
        } catch (const std::exception& error) {
            return Fail(line, error.what());
        }
        progress = {};
        ++next;
    }
    if (!InputScript::IsPlaying()) Application::Quit(0);
}

// ---- reading the script ----

// Moves "within 60" and "maybe" from the text to the fields that they set.
void TakeOptions(Line& line) {
    if (int length = 0; std::sscanf(line.text.c_str(), "within %lf %n", &line.within, &length) == 1) line.text.erase(0, size_t(length));
    if (constexpr std::string_view maybe = "maybe "; line.text.starts_with(maybe)) {
        line.text.erase(0, maybe.size());
        line.isOptional = true;
        line.within = 1;
    }
}

void SplitWords(Line& line) {
    const auto words = Strings::Words(line.text);
    if (words.empty()) throw std::runtime_error(line.file + ":" + std::to_string(line.number) + ": the command is missing");
    line.words.assign(words.begin(), words.end());
    const size_t end = size_t(words.back().data() + words.back().size() - line.text.data());
    line.text.resize(end + (line.text[end] == '"'));  // removes a remark; the last word may be in quotation marks
}

void Read(const std::string& path) {
    const auto text = Files::Read(path);
    if (!text) throw std::runtime_error("There is no script " + path);
    std::istringstream stream(*text);
    std::string one;
    for (int number = 1; std::getline(stream, one); ++number) {
        one.erase(0, one.find_first_not_of(" \t"));
        if (one.empty() || one[0] == '#') continue;
        Line line{one, {}, path, number};
        TakeOptions(line);
        SplitWords(line);
        if (line.words.size() > 2 && line.words[0] == "wait" && line.words[1] == "seconds") line.within += std::stod(line.words[2]);
        if (line.words[0] == "include") {
            const std::string& part = line.Word(1);
            Read((part.starts_with('/') ? "" : path.substr(0, path.rfind('/') + 1)) + part + ".drive");
        } else lines.push_back(std::move(line));
    }
}

}  // namespace

bool HasSentCommands() { return hasSentCommands; }

void AddCondition(std::string word, Condition condition) { conditions[std::move(word)] = std::move(condition); }

void Complain(const std::string& why) {
    if (complaint.empty()) complaint = why;
}

void HoldTapsWhile(std::function<bool()> test) { mustTapsWait = std::move(test); }

void Begin(const std::string& path) {
    Read(path);
    Files::CreateFolder(Settings::Text("Pictures", "."));
    next = size_t(Settings::Int("ScriptLine"));
    Drawing::isOnDemand = Settings::Flag("Quick");
    SetFailureListener(Complain);
    FrameLoop::Add(FrameLoop::Phase::AfterDrawing, Step);
}

}  // namespace Drive
