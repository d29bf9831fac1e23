/*
 * Turns lines of commands into a queue of small steps and plays them into TouchSource, KeySource
 * and TypingSource. Play parses its whole text at once through Line and Read, so a mistake shows
 * up there and not in the middle of playing. Update then runs steps until it meets a null one,
 * which stands for the end of a frame. Commands without a Wait between them therefore happen in
 * the same frame.
 */
#include "engine/toolkit/InputScript.h"

#include <deque>
#include <sstream>

#include "engine/core/Fields.h"
#include "engine/toolkit/Keys.h"
#include "engine/toolkit/Touches.h"
#include "engine/toolkit/Typing.h"

namespace {

// What the script still has to do. A null step ends the frame.
std::deque<std::function<void()>> steps;

// Zero or less adds nothing.
void Wait(int frames) {
    for (; frames > 0; --frames) steps.push_back(nullptr);
}

// One command and its values, read from left to right. A missing or unreadable value throws, and
// Play adds the command's text to the message.
struct Line {
    std::istringstream words;

    template <class T>
    T Take() {
        T value;
        if (!(words >> value)) throw std::runtime_error("a value is missing");
        return value;
    }
    Vector2 Point() {
        const float x = Take<float>();
        return {x, Take<float>()};
    }
    int64_t Finger() {
        const auto word = Take<std::string>();
        return word == "mouse" ? TouchSource::Mouse : std::stoll(word);
    }
    template <class E>
    E Name() {
        const auto word = Take<std::string>();
        const auto number = DescribeEnum(E()).NumberOf(word);
        if (!number) throw std::runtime_error("there is no " + word);
        return E(*number);
    }
    // Skips the spaces in front but keeps those within and at the end. The text can't contain a
    // semicolon or a line break, as Play splits there.
    std::string Rest() {
        std::string rest;
        std::getline(words >> std::ws, rest);
        return rest;
    }
};

void Press(Key key) {
    static const std::pair<Key, EditKey> edits[] = {
        {Key::Left, EditKey::Left}, {Key::Right, EditKey::Right}, {Key::Up, EditKey::Up}, {Key::Down, EditKey::Down}, {Key::Escape, EditKey::Escape}};
    // Reported before the edit key: while a text is edited KeySource ignores the Escape, and this
    // order keeps it so even if the edit key ends the editing at once.
    KeySource::Press(key);
    for (auto [pressed, edit] : edits)
        if (pressed == key) TypingSource::Press(edit);
}

// Presses, moves in equal parts once a frame, and lifts in the frame of the last move. From y 500
// to 200 in 8 frames, each move is 37.5 down, and the last one lands exactly on `to`. The Wait at
// the end keeps the next command out of the frame of the lift.
void TouchAlong(Vector2 from, Vector2 to, int frames) {
    steps.push_back([=] { TouchSource::Press(0, from); });
    for (int i = 1; i <= frames; ++i) {
        Wait(1);
        if (!(from == to)) steps.push_back([=] { TouchSource::Move(0, from + (to - from) * (float(i) / frames)); });
    }
    steps.push_back([] { TouchSource::Lift(0); });
    Wait(1);
}

void Read(Line& line) {
    const auto command = line.Take<std::string>();
    // The steps capture values that are read now, while the line still exists; nothing is parsed
    // when they run.
    const auto then = [](auto step) { steps.push_back(step); };
    if (command == "press" || command == "move") {
        const int64_t finger = line.Finger();
        const Vector2 point = line.Point();
        // The mouse is brought to the point before it is pressed or moved there.
        if (finger == TouchSource::Mouse) then([=] { TouchSource::Hover(point); });
        if (command == "press") then([=] { TouchSource::Press(finger, point); });
        else then([=] { TouchSource::Move(finger, point); });
    } else if (command == "lift") then([finger = line.Finger()] { TouchSource::Lift(finger); });
    else if (command == "cancel") then([finger = line.Finger()] { TouchSource::Cancel(finger); });
    else if (command == "tap") {
        const Vector2 point = line.Point();
        TouchAlong(point, point, 2);
    } else if (command == "hold") {
        const Vector2 point = line.Point();
        TouchAlong(point, point, line.Take<int>());
    } else if (command == "drag") {
        const Vector2 from = line.Point(), to = line.Point();
        TouchAlong(from, to, line.Take<int>());
    } else if (command == "hover") then([point = line.Point()] { TouchSource::Hover(point); });
    else if (command == "leave") then([] { TouchSource::Hover(std::nullopt); });
    else if (command == "wheel") then([notches = line.Take<float>()] { TouchSource::Wheel(notches); });
    else if (command == "wait") Wait(line.Take<int>());
    else if (command == "keydown") then([key = line.Name<Key>()] { Press(key); });
    else if (command == "keyup") then([key = line.Name<Key>()] { KeySource::Release(key); });
    else if (command == "key") {
        const Key key = line.Name<Key>();
        then([key] { Press(key); });
        // Keeps the key down for one frame. The release falls into the next one, together with
        // whatever command follows.
        Wait(1);
        then([key] { KeySource::Release(key); });
    } else if (command == "edit") then([key = line.Name<EditKey>()] { TypingSource::Press(key); });
    else if (command == "type") then([text = line.Rest()] { TypingSource::Type(text); });
    else if (command == "compose") {
        const int caret = line.Take<int>();
        then([caret, text = line.Rest()] { TypingSource::Compose(text, caret); });
    } else throw std::runtime_error("there is no such command");
}

}  // namespace

namespace InputScript {

void Play(std::string_view commands) {
    while (!commands.empty()) {
        const size_t end = std::min(commands.find_first_of(";\n"), commands.size());
        const std::string text(commands.substr(0, end));
        // Skips the separator too, but not beyond the end if the last command has none.
        commands.remove_prefix(std::min(end + 1, commands.size()));
        if (text.find_first_not_of(" \t\r") == std::string::npos) continue;
        Line line{std::istringstream(text)};
        try {
            Read(line);
        } catch (const std::exception& error) {
            // Commands before the invalid one are already queued and stay so; a caller who doesn't
            // want them played calls Reset.
            throw std::runtime_error("\"" + text + "\" in an input script: " + error.what());
        }
    }
}

bool IsPlaying() { return !steps.empty(); }

void Update() {
    while (!steps.empty()) {
        const auto step = std::move(steps.front());
        // Taken out before it runs, so that a step may itself call Play or Reset, and one that
        // throws isn't repeated.
        steps.pop_front();
        if (!step) return;
        step();
    }
}

void Reset() { steps.clear(); }

}  // namespace InputScript
