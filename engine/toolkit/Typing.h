// Passes typed text to the field that is edited. The window and scripts report it through TypingSource.
#pragma once
#include <string>
#include <string_view>

#include "engine/core/Fields.h"

enum class EditKey : uint8_t { Left, Right, Up, Down, Start, End, Backspace, Delete, Enter, Escape, SelectAll, Copy, Cut, Paste };
ENUM_NAMES(EditKey)

class TypingReceiver {
public:
    virtual ~TypingReceiver() = default;
    virtual void OnTyped(std::string_view text) = 0;
    // The text that an input method is composing, and the caret's byte offset in it. An empty text ends the composition.
    virtual void OnComposing(std::string_view text, int caret) = 0;
    virtual void OnEditKey(EditKey key, bool isSelecting) = 0;
};

namespace Typing {

void Begin(TypingReceiver& receiver);
void End(TypingReceiver& receiver);
bool IsActive();
int Session();  // changes each time that editing begins or ends
Rect Place();   // the caret's rectangle, in logical units: the input method shows its suggestions there
void SetPlace(Rect place);

std::string Clipboard();
void SetClipboard(const std::string& text);

void Update();  // passes what has been typed to the receiver; called once a frame

}  // namespace Typing

namespace TypingSource {
void Type(std::string_view text);
void Compose(std::string_view text, int caret);
void Press(EditKey key, bool isSelecting = false);
}  // namespace TypingSource
