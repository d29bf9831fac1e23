// A text that the player edits.
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "engine/core/Event.h"
#include "engine/toolkit/Control.h"
#include "engine/toolkit/Typing.h"

class EditMarks;
class Text;

enum class InputContent { Standard, Digits };
enum class InputLines { Single, Multiple };
ENUM_NAMES(InputContent)
ENUM_NAMES(InputLines)

// Editing starts on a click, or when code selects the field. This ends the editing of any other field.
class InputField : public Control, public IPointerClick, public IDragPress, public IDrag, public ISelect, public TypingReceiver {
    COMPONENT(InputField, Control)
public:
    Ref<::Text> textElement;   // shows the whole text; up to date when onChanged is raised
    Ref<Element> placeholder;  // shown while the text is empty
    InputContent content = InputContent::Standard;
    InputLines lines = InputLines::Single;
    int limit = 0;                                         // the greatest length, in UTF-16 units, as servers count it; 0: no limit
    std::function<std::string(const std::string&)> clean;  // replaces forbidden characters; text behind the caret must keep its length
    Event<std::string> onChanged;                          // only for changes by the player; a listener may rewrite the text
    Event<std::string> onEnded;

    const std::string& Text() const { return text; }
    void SetText(std::string text);  // raises no event

    bool IsEdited() const;
    void BeginEdit();
    void EndEdit();

    void SetTakesInput(bool takes) override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerClick(const PointerEvent& event) override;
    bool OnDragPress(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnSelected(bool byPress) override;
    void OnDeselected() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnTyped(std::string_view text) override;
    void OnComposing(std::string_view text, int caret) override;
    void OnEditKey(EditKey key, bool isSelecting) override;

private:
    std::string Accepted(std::string_view typed) const;
    void Insert(std::string_view typed);
    void Show();
    void Reveal(size_t place);
    size_t ByteAt(Vector2 position) const;

    std::string text;
    std::string composition_;  // what an input method is composing, in place of the selection
    size_t composedCaret_ = 0;
    size_t caret_ = 0, anchor_ = 0;  // in bytes; the selection lies between them
    Ref<EditMarks> marks_;
    std::optional<Vector2> home_;  // where the text element was before it was moved to show the caret
};
