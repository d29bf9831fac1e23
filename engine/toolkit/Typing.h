// Brings typed text to whoever edits one. The window or a script reports it here.
#pragma once
#include <string>
#include <string_view>

#include "engine/core/Fields.h"

enum class EditKey : uint8_t {
    Left, Right, Up, Down, Start, End, Backspace, Delete, Enter, Escape, SelectAll, Copy, Cut, Paste
};
ENUM_NAMES(EditKey)

class TypingReceiver {
public:
    virtual ~TypingReceiver() = default;
    virtual void OnTyped(std::string_view text) = 0;
    // What an input method is composing, with its caret in bytes; empty when that has ended.
    virtual void OnComposing(std::string_view text, int caret) = 0;
    virtual void OnEditKey(EditKey key, bool isSelecting) = 0;
};

namespace Typing {

void Begin(TypingReceiver& receiver);
void End(TypingReceiver& receiver);
bool IsActive();
int Session();  // another number each time that somebody begins or ends
Rect Place();  // of the caret, in logical units: candidates are shown beside it
void SetPlace(Rect place);

std::string Clipboard();
void SetClipboard(const std::string& text);

void Update();  // hands on what has been typed; once a frame

}  // namespace Typing

namespace TypingSource {
void Type(std::string_view text);
void Compose(std::string_view text, int caret);
void Press(EditKey key, bool isSelecting = false);
}  // namespace TypingSource
