#include "app/Drive.h"

#include <algorithm>
#include <cstdio>
#include <map>
#include <optional>
#include <random>
#include <sstream>

#include <unistd.h>

#include "engine/core/Application.h"
#include "engine/core/Clock.h"
#include "engine/core/Event.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Window.h"
#include "engine/link/HttpRequest.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Element.h"
#include "engine/toolkit/InputScript.h"
#include "engine/toolkit/Pointer.h"
#include "engine/toolkit/ScrollView.h"
#include "engine/toolkit/Text.h"

namespace Drive {
namespace {

struct Line {
    std::string text;
    std::vector<std::string> words;
    std::string file;
    int number;
    double within = 20;
    bool isOptional = false;

    const std::string& Word(size_t at) const {
        if (at >= words.size()) throw std::runtime_error("a word is missing after \"" + words.back() + "\"");
        return words[at];
    }
};

std::vector<Line> lines;
size_t next = 0;
std::optional<double> begun;      // when the present line's time limit began to count, in seconds
int framesLeft = -1;              // frames that `wait frames` still waits; -1: not begun
std::optional<Vector2> aim;       // a place on the object, which must stay touchable there for a few frames before the tap
int framesAimed = 0;
std::string hindrance;            // the reason why the object can't be touched
std::shared_ptr<HttpRequest> order;  // the request that carries a command to the stand-in server
bool hasOrdered = false;
std::function<bool()> putsOffTaps;
std::string complaint;            // only the first one is kept
std::map<std::string, std::function<bool(std::string_view)>, std::less<>>& Conditions() {
    static std::map<std::string, std::function<bool(std::string_view)>, std::less<>> conditions;
    return conditions;
}

bool IsNumber(const std::string& word) { return !word.empty() && word.find_first_not_of("-.0123456789") == word.npos; }

using Test = std::function<bool(SceneObject&)>;

SceneObject* FindShown(std::string_view path, const Test& isMeant = nullptr) {
    SceneObject* found = Scenes::FindObject(path, isMeant);
    return found && !found->IsDoomed() ? found : nullptr;
}

SceneObject* FindText(std::string_view wanted, const Test& isMeant = nullptr) {
    for (Text* text : Scenes::FindAll<Text>())
        if (text->text.find(wanted) != std::string::npos && (!isMeant || isMeant(*text->Host()))) return text->Host();
    return nullptr;
}

// Returns the canvas's touch camera, or null if the canvas is in front of all cameras. Without a canvas, or if its touch camera is
// missing, returns the last camera that draws to the screen; if none does, the last camera of all.
Camera* LooksAt(Canvas* canvas) {
    if (canvas && (canvas->TouchCamera() || canvas->Root().IsOverCameras())) return canvas->TouchCamera();
    Camera *last = nullptr, *onScreen = nullptr;
    for (Camera* camera : Camera::All()) {
        last = camera;
        if (!camera->Target()) onScreen = camera;
    }
    return onScreen ? onScreen : last;
}

Vector2 MiddleOf(SceneObject& object) {
    const Rectangle* rect = object.place.Rect();
    return Canvases::ToScreen(object.place.PointToWorld(rect ? Vector3(rect->Local().Centre()) : Vector3()), LooksAt(Canvas::Of(object)));
}

// Scrolls all scroll views that contain the object, so that its middle can be seen.
void Reveal(SceneObject& object) {
    for (SceneObject* above = object.Parent(); above; above = above->Parent()) {
        ScrollView* view = above->Part<ScrollView>();
        if (!view || !view->content || !object.IsBelow(view->content)) continue;
        const Rect content = view->content->place.Rect()->Local(), window = view->content->Parent()->place.Rect()->Local();
        const Vector3 middle = view->content->place.PointToLocal(object.place.PointToWorld(Vector3(object.place.Rect()->Local().Centre())));
        const Vector2 room = content.Max() - content.Min() - (window.Max() - window.Min());
        const Vector2 offset = Vector2(middle) - content.Min() - (window.Max() - window.Min()) * 0.5f;
        view->Stop();
        if (view->isHorizontal && room.x > 0) view->SetPosition(0, std::clamp(offset.x / room.x, 0.0f, 1.0f));
        if (view->isVertical && room.y > 0) view->SetPosition(1, std::clamp(offset.y / room.y, 0.0f, 1.0f));
    }
}

std::string Place(Vector2 place) { return std::to_string(place.x) + " " + std::to_string(place.y); }

bool Wait(const Line& line) {
    const std::string& kind = line.Word(1);
    const std::string what = line.words.size() > 2 ? line.words[2] : "";
    const bool hasPlace = kind == "text" && line.words.size() == 5 && line.words[3] == "in";
    if (line.words.size() > (hasPlace ? 5 : kind == "gone" && what == "text" ? 4 : 3)) throw std::runtime_error("unexpected word \"" + line.words.back() + "\"");
    if (kind == "object") return FindShown(line.Word(2));
    if (kind == "gone") return what == "text" ? !FindText(line.Word(3)) : !FindShown(line.Word(2));
    if (kind == "text") {
        if (!hasPlace) return FindText(line.Word(2));
        const SceneObject* place = FindShown(line.words[4]);
        return place && FindText(what, [place](SceneObject& object) { return object.IsBelow(place); });
    }
    if (kind == "seconds") return Clock::Now() / double(Clock::Second) - *begun >= std::stod(what);
    if (kind == "frames") {
        if (framesLeft < 0) framesLeft = std::stoi(what);
        return framesLeft-- == 0;
    }
    auto condition = Conditions().find(kind);
    if (condition == Conditions().end()) throw std::runtime_error("unknown condition");
    return condition->second(what);
}

// A random input, mostly a touch on an object that handles touches.
std::string RandomAction(std::mt19937& chance) {
    const auto below = [&](size_t end) { return int(chance() % end); };
    Vector2 place(below(1280), below(720));
    std::string name;
    auto touchable = Scenes::FindAll<SceneBehaviour>();
    std::erase_if(touchable, [](auto* one) { return !dynamic_cast<IPointerClick*>(one) && !dynamic_cast<IPointerDown*>(one); });
    if (below(4) && !touchable.empty()) {
        SceneObject& object = *touchable[below(touchable.size())]->Host();
        place = MiddleOf(object);
        for (SceneObject* above = &object; above; above = above->Parent()) name = "/" + above->Name() + name;
        name = " # " + name;
    }
    const std::string at = Place(place);
    switch (below(16)) {
        case 0: return "key Escape";
        case 1: return "tap " + at + "; tap " + at + name;
        case 2: return "hold " + at + " 50" + name;
        case 3: case 4: return "drag " + at + " " + Place(Vector2(below(1280), below(720))) + " " + std::to_string(1 + below(20)) + name;
        case 5: return "wait " + std::to_string(below(200));
        case 6: return "type " + std::to_string(below(1000));
        case 7: {
            const std::string other = Place(Vector2(below(1280), below(720)));
            return "press 1 " + at + "; press 2 " + other + "; wait 3; move 1 " + other + "; lift 2; wait 3; " + (below(2) ? "lift" : "cancel") + " 1" + name;
        }
        default: return "tap " + at + "; wait " + std::to_string(below(40)) + name;
    }
}

bool Monkey(const Line& line) {
    static std::mt19937 chance;
    static int left = 0;
    if (InputScript::IsPlaying()) return false;
    if (left == 0) {
        chance.seed(unsigned(std::stoul(line.Word(1))));
        left = std::stoi(line.Word(2)) + 1;
    }
    if (--left == 0) return true;
    begun = Clock::Now() / double(Clock::Second);  // the time limit counts for each action, not for the whole line
    const std::string action = RandomAction(chance);
    std::printf("%s\n", action.c_str());
    std::fflush(stdout);
    InputScript::Play(action.substr(0, action.find('#')));
    return false;
}

std::string PathOf(const SceneObject& object) { return (object.Parent() ? PathOf(*object.Parent()) + "/" : "") + object.Name(); }

// Returns the object if it handles touches, or else its nearest ancestor that does.
SceneObject* TakerOf(SceneObject* object) {
    for (; object; object = object->Parent())
        if (object->Part<IPointerClick>() || object->Part<IPointerDown>()) return object;
    return nullptr;
}

// Reports clickable objects that are partly covered by others of the same canvas. Not reported: buttons that cover objects larger
// than half the screen, and things outside a scroll view that cover objects in it.
std::string CoveredTouches() {
    std::string told;
    std::vector<Element*> hit;
    const auto touchable = Scenes::FindAll<SceneBehaviour>();
    for (SceneBehaviour* one : touchable) {
        SceneObject& object = *one->Host();
        Canvas* canvas = Canvas::Of(object);
        if (!dynamic_cast<IPointerClick*>(one) || !object.place.Rect() || !canvas) continue;
        const Rect area = object.place.Rect()->Local();
        const ScrollView* list = object.GetAbove<ScrollView>();
        const bool isLarge = area.width * area.height > Screen::Width() * Screen::Height() / 2;
        std::string covers;
        int free = 0;
        for (const float x : {0.125f, 0.5f, 0.875f}) {
            for (const float y : {0.125f, 0.5f, 0.875f}) {
                const Vector3 point(area.x + area.width * x, area.y + area.height * y, 0);
                const Vector2 place = Canvases::ToScreen(object.place.PointToWorld(point), LooksAt(canvas));
                hit.clear();
                Canvases::ElementsAt(place, hit);
                if (hit.empty()) continue;
                SceneObject* top = hit[0]->Host();
                if (top->IsBelow(&object)) {
                    ++free;
                    continue;
                }
                if (&Canvas::Of(*top)->Root() != &canvas->Root()) continue;
                if ((isLarge && TakerOf(top)) || (list && !top->IsBelow(list->Host()))) continue;
                covers = PathOf(*top) + " at " + Place(place);
            }
        }
        if (free && !covers.empty()) told += PathOf(object) + " is covered by " + covers + "\n";
    }
    return told;
}

// The reason why a touch at this place doesn't reach the object or its parents; empty if it does.
std::string Hindrance(SceneObject& object, Vector2 place) {
    // Labels take no touches. Here the object takes them for a moment, so that the topmost element is the object or one that covers it.
    Element* own = object.Part<Element>();
    const bool tookTouches = own && std::exchange(own->takesTouches, true);
    const SceneObject *top = Pointer::Topmost(place), *taker = TakerOf(&object);
    if (own) own->takesTouches = tookTouches;
    if (top) return top->IsBelow(taker ? taker : &object) ? "" : PathOf(*top) + " covers it";
    return taker || object.GetBelow<IPointerClick>() ? "it can't be touched" : "";  // without handlers, the game reads the touches itself
}

// If several objects have that name or text, prefers one that can be touched.
SceneObject* FindToTouch(const std::string& name, bool byText) {
    const auto find = [&](const Test& isMeant) { return byText ? FindText(name, isMeant) : FindShown(name, isMeant); };
    SceneObject* free = find([](SceneObject& object) { return Hindrance(object, MiddleOf(object)).empty(); });
    return free ? free : find(nullptr);
}

// Whether the object has been touchable at the same place for a few frames. Without this check, a tap could miss a moving object.
bool IsAimedAt(SceneObject& object) {
    constexpr int Frames = 3;
    if (aim) hindrance = Hindrance(object, *aim);
    if (!aim || !hindrance.empty()) {
        aim = MiddleOf(object);
        framesAimed = 0;
    }
    return framesAimed++ >= Frames;
}

// Reads a place from the words that begin at index `at`, and sets `at` to the next word. None while the object is missing or isn't ready.
std::optional<Vector2> Where(const Line& line, size_t& at, bool isHasty) {
    if (at + 1 < line.words.size() && IsNumber(line.words[at])) {
        at += 2;
        return Vector2(std::stof(line.words[at - 2]), std::stof(line.words[at - 1]));
    }
    const bool byText = line.Word(at) == "text";
    if (byText) ++at;
    const std::string& name = line.Word(at++);
    SceneObject* object = !isHasty ? FindToTouch(name, byText) : byText ? FindText(name) : FindShown(name);
    if (!object) {  // the old hindrance no longer counts
        aim.reset();
        hindrance.clear();
    }
    const bool isReady = object && (isHasty ? !putsOffTaps || !putsOffTaps() : IsAimedAt(*object));
    return isReady ? std::optional(MiddleOf(*object)) : std::nullopt;
}

bool SendOrder(const Line& line) {
    hasOrdered = true;
    if (!order) {
        order = HttpRequest::Post(Settings::Text("ServerRoot") + "control");
        order->SetBody(line.text);
        order->Send();
    }
    if (!order->IsDone()) return false;
    const bool worked = order->Response() && order->Response()->status == 200;
    order = nullptr;
    if (!worked) throw std::runtime_error("the stand-in server refused this command");
    return true;
}

bool TakePicture(const std::string& path) {
    if (Drawing::isOnDemand) Drawing::Frame();
    return Window::SavePicture(path);
}

// Fails if the pictures differ in more than 5 % of the pixels. Smaller differences may come from moving objects.
void Compare(const std::string& path, const std::string& other) {
    constexpr int Seen = 32;
    constexpr double Most = 0.05;
    const auto read = [](const std::string& file) {
        const std::string bytes = Files::Read(file).value_or("");
        return DecodePicture({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()}).value_or(PictureData());
    };
    const PictureData a = read(path), b = read(other);
    size_t differing = 0;
    for (size_t i = 0; i < std::min(a.rgba.size(), b.rgba.size()); i += 4)
        differing += std::abs(a.rgba[i] - b.rgba[i]) > Seen || std::abs(a.rgba[i + 1] - b.rgba[i + 1]) > Seen || std::abs(a.rgba[i + 2] - b.rgba[i + 2]) > Seen;
    const double share = a.rgba.empty() || a.width != b.width || a.height != b.height ? 1 : double(differing) / (double(a.width) * a.height);
    std::printf("%s differs by %.1f %%\n", path.c_str(), share * 100);
    if (share > Most) throw std::runtime_error("the picture differs from " + other);
}

// "tap PLACE until WHAT": repeats the tap until the condition is true.
bool TapUntil(const Line& line, size_t until) {
    constexpr int FramesBetween = 20;
    static int left = 0;
    Line wait = line, tap = line;
    wait.words.assign(line.words.begin() + ptrdiff_t(until), line.words.end());
    tap.words.resize(until);
    if (InputScript::IsPlaying() || Wait(wait)) return !InputScript::IsPlaying();
    if (left-- > 0) return false;
    left = FramesBetween;
    size_t at = 1;
    if (const auto place = Where(tap, at, true)) InputScript::Play("tap " + Place(*place));
    return false;
}

// Restarts the program without any clean-up. The script continues with the next line.
void Crash() {
    const std::string told = Files::Read("/proc/self/cmdline").value_or("");
    std::vector<std::string> words;
    for (size_t at = 0; at < told.size(); at += words.back().size() + 1) words.push_back(told.c_str() + at);
    words.push_back("--ScriptLine=" + std::to_string(next + 1));
    std::vector<char*> arguments;
    for (std::string& word : words) arguments.push_back(word.data());
    arguments.push_back(nullptr);
    execv("/proc/self/exe", arguments.data());
    throw std::runtime_error("the program can't be restarted");
}

// Tries a line of the script. True once it is done.
bool Try(const Line& line) {
    const std::string& command = line.words[0];
    if (const size_t until = size_t(std::ranges::find(line.words, "until") - line.words.begin()); command == "tap" && until < line.words.size()) return TapUntil(line, until);
    size_t at = 1;
    if (command == "wait") return !InputScript::IsPlaying() && Wait(line);  // waits until earlier input has been handled
    if (command == "fail" || command == "time" || command == "data" || command == "give" || command == "luck") return SendOrder(line);
    if (command == "window") return Window::Resize(std::stoi(line.Word(1)), std::stoi(line.Word(2))), true;
    if (command == "monkey") return Monkey(line);
    if (command == "crash") Crash();
    if (command == "picture") {
        const std::string name = line.Word(1) + ".png", others = Settings::Text("Like");
        const auto path = Files::JoinUntrusted(Settings::Text("Pictures", "."), name);
        if (!path || !TakePicture(*path)) throw std::runtime_error("the picture can't be written");
        if (!others.empty()) Compare(*path, Files::Join(others, name));
        return true;
    }
    if (command == "touches") {
        const std::string covered = CoveredTouches();
        if (!covered.empty()) throw std::runtime_error(covered);
        return true;
    }
    if (command == "read") {
        SceneObject* object = FindShown(line.Word(1));
        if (!object) return false;
        for (Text* text : object->GetAllBelow<Text>(Search::ActiveOnly)) std::printf("%s\n", text->text.c_str());
        std::fflush(stdout);
        return true;
    }
    if (command == "reveal") {
        if (InputScript::IsPlaying()) return false;
        SceneObject* object = line.Word(1) == "text" ? FindText(line.Word(2)) : FindShown(line.words[1]);
        if (object) Reveal(*object);
        return object;
    }
    if (command == "tap" || command == "hold" || command == "drag") {
        if (InputScript::IsPlaying()) return false;
        const auto place = Where(line, at, line.isOptional);
        if (!place) return false;
        std::string played = command + " " + Place(*place);
        for (; at < line.words.size(); ++at) played += " " + line.words[at];
        InputScript::Play(played);
        return true;
    }
    if (command == "key" && putsOffTaps && putsOffTaps()) return false;
    InputScript::Play(line.text);
    return true;
}

void Fail(const Line& line, const std::string& why) {
    const std::string picture = Files::Join(Settings::Text("Pictures", "."), "failed.png");
    TakePicture(picture);
    std::printf("%s:%d: %s: %s (picture: %s)\n", line.file.c_str(), line.number, line.text.c_str(), why.c_str(), picture.c_str());
    std::fflush(stdout);
    next = lines.size() + 1;
    Application::Quit(1);
}

void Step() {
    if (!complaint.empty() && next <= lines.size()) return Fail(lines[std::min(next, lines.size() - 1)], complaint);
    while (next < lines.size()) {
        const Line& line = lines[next];
        const double now = Clock::Now() / double(Clock::Second);
        if (!begun) begun = now;
        try {
            if (!Try(line)) {
                if (now - *begun <= line.within) return;
                if (!line.isOptional) return Fail(line, "timed out" + (hindrance.empty() ? "" : ": " + hindrance));
            }
        } catch (const std::exception& error) {
            return Fail(line, error.what());
        }
        begun.reset();
        framesLeft = -1;
        aim.reset();
        hindrance.clear();
        ++next;
    }
    if (next == lines.size() && !InputScript::IsPlaying()) Application::Quit(0);
}

}  // namespace

bool HasOrdered() { return hasOrdered; }

void AddCondition(std::string word, std::function<bool(std::string_view)> test) {
    Conditions()[std::move(word)] = std::move(test);
}

void Complain(const std::string& why) {
    if (complaint.empty()) complaint = why;
}

void PutOffTaps(std::function<bool()> test) { putsOffTaps = std::move(test); }

static void Read(const std::string& path) {
    const auto text = Files::Read(path);
    if (!text) throw std::runtime_error("There is no script " + path);
    std::istringstream stream(*text);
    std::string one;
    for (int number = 1; std::getline(stream, one); ++number) {
        one.erase(0, one.find_first_not_of(" \t"));
        if (one.empty() || one[0] == '#') continue;
        Line line{one, {}, path, number};
        if (int length = 0; std::sscanf(one.c_str(), "within %lf %n", &line.within, &length) == 1) line.text.erase(0, size_t(length));
        if (constexpr std::string_view maybe = "maybe "; line.text.starts_with(maybe)) {
            line.text.erase(0, maybe.size());
            line.isOptional = true;
            line.within = 1;
        }
        const auto words = Strings::Words(line.text);
        line.words.assign(words.begin(), words.end());
        if (line.words.empty()) throw std::runtime_error(path + ":" + std::to_string(number) + ": the command is missing");
        const size_t end = size_t(words.back().data() + words.back().size() - line.text.data());
        line.text.resize(end + (line.text[end] == '"'));  // without a remark
        if (line.words.size() > 2 && line.words[0] == "wait" && line.words[1] == "seconds") line.within += std::stod(line.words[2]);
        if (line.words[0] == "include") {
            const std::string& part = line.Word(1);
            Read((part.starts_with('/') ? "" : path.substr(0, path.rfind('/') + 1)) + part + ".drive");
        }
        else lines.push_back(std::move(line));
    }
}

void Begin(const std::string& path) {
    Read(path);
    Files::CreateFolder(Settings::Text("Pictures", "."));
    next = size_t(Settings::Int("ScriptLine"));
    Drawing::isOnDemand = Settings::Flag("Quick");
    SetFailureListener(Complain);
    FrameLoop::Add(FrameLoop::Phase::AfterDrawing, Step);
}

}  // namespace Drive
