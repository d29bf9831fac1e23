/*
 * Queues typed text, compositions and editing keys, and hands them in order to the one receiver
 * that is active when Update runs. Begin and End choose the receiver and raise the session number,
 * by which others notice a change even if the same receiver begins again. Reports that find no
 * receiver are discarded.
 */
#include "engine/toolkit/Typing.h"

#include <SDL.h>

#include <vector>

#include "engine/core/Event.h"

DESCRIBE_ENUM(EditKey, Left, Right, Up, Down, Start, End, Backspace, Delete, Enter, Escape, SelectAll, Copy, Cut, Paste)

namespace {

struct TypingReport {
    enum Kind { Text, Composition, EditKey } kind;
    std::string text;
    int caret = 0;
    ::EditKey key{};
    bool isSelecting = false;
};

TypingReceiver* receiver = nullptr;
int session = 0;
std::vector<TypingReport> reports, taken;
Rect place;

}  // namespace

namespace Typing {

void Begin(TypingReceiver& next) {
    receiver = &next;
    ++session;
}
void End(TypingReceiver& last) {
    // A field that has already been replaced by another must not end the other's editing.
    if (receiver != &last) return;
    receiver = nullptr;
    ++session;
}
bool IsActive() { return receiver; }
int Session() { return session; }
Rect Place() { return place; }
void SetPlace(Rect value) { place = value; }

std::string Clipboard() {
    char* text = SDL_GetClipboardText();
    std::string copy = text ? text : "";
    // SDL allocated the text, so SDL must free it, after the copy is made.
    SDL_free(text);
    return copy;
}
void SetClipboard(const std::string& text) { SDL_SetClipboardText(text.c_str()); }

void Update() {
    // Callbacks may report more typing; it lands in `reports` for the next Update and leaves the
    // vector of this loop alone.
    taken.swap(reports);
    for (const TypingReport& report : taken) {
        // Checked for each report, since a callback may call End or Begin. After Begin, the rest
        // goes to the new receiver.
        if (!receiver) break;
        try {
            if (report.kind == TypingReport::Text) receiver->OnTyped(report.text);
            else if (report.kind == TypingReport::Composition) receiver->OnComposing(report.text, report.caret);
            else receiver->OnEditKey(report.key, report.isSelecting);
        } catch (...) {
            // One failing report is logged, and those after it are still delivered.
            LogFailure("typing", nullptr);
        }
    }
    taken.clear();
}

}  // namespace Typing

namespace TypingSource {
void Type(std::string_view text) { reports.push_back({TypingReport::Text, std::string(text)}); }
void Compose(std::string_view text, int caret) { reports.push_back({TypingReport::Composition, std::string(text), caret}); }
void Press(EditKey key, bool isSelecting) { reports.push_back({TypingReport::EditKey, {}, 0, key, isSelecting}); }
}  // namespace TypingSource
