/*
 * Lets the player edit a text with keys, pointer and input method. The static `edited` refers to
 * the one field being edited, and BeginEdit ends the editing of the former one before it takes
 * over. Typed, pasted and erased text goes through Insert, which filters it, moves the caret,
 * shows the result and raises onChanged. Text that an input method is still composing waits in
 * composition_, apart from `text`, until it is inserted. Show brings the text element, the
 * placeholder and the marks in line with this state and has Reveal keep the caret visible.
 */
#include "engine/toolkit/InputField.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Strings.h"
#include "engine/core/Utf8.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/EditMarks.h"
#include "engine/toolkit/Pointer.h"
#include "engine/toolkit/Text.h"

DESCRIBE_ENUM(InputContent, Standard, Digits)
DESCRIBE_ENUM(InputLines, Single, Multiple)
DESCRIBE(InputField, FIELDS(text, textElement, placeholder, content, lines, limit, onChanged, onEnded))

static Ref<InputField> edited;

bool InputField::IsEdited() const { return edited == this; }

void InputField::BeginEdit() {
    if (!takesInput || !IsRunning() || IsEdited()) return;
    if (edited) edited->EndEdit();
    // Set before the selection below: if Select calls OnSelected, BeginEdit then returns at once
    // instead of starting twice.
    edited = this;
    Typing::Begin(*this);
    if (Pointer::Selected() != Host()) Pointer::Select(Host());
    caret_ = anchor_ = text.size();
    Show();
}

void InputField::EndEdit() {
    if (!IsEdited()) return;
    // Unfinished input is kept, not dropped. The exchange empties composition_ before Insert calls
    // Show, which would otherwise draw the same characters a second time.
    if (!composition_.empty()) Insert(std::exchange(composition_, {}));
    edited = nullptr;
    Typing::End(*this);
    Show();
    // Raised last, when the field is no longer edited, so a listener may start editing again or
    // set another text.
    onEnded(text);
}

void InputField::SetText(std::string next) {
    if (next == text) return;
    // If a listener rewrites the text while it is typed, the caret stays as far from the end as it was.
    const size_t behind = text.size() - caret_;
    text = std::move(next);
    // With "1234" and the caret after the 3, one byte is behind it; if a listener makes this
    // "1,234", the caret goes to 5 - 1 = 4, again after the 3. Bytes are counted here, so the loop
    // below steps back if the caret lands inside a UTF-8 character.
    caret_ = IsEdited() && behind <= text.size() ? text.size() - behind : text.size();
    while (caret_ > 0 && caret_ < text.size() && (uint8_t(text[caret_]) & 0xC0) == 0x80) --caret_;
    anchor_ = caret_;
    Show();
}

void InputField::SetTakesInput(bool takes) {
    // Ends the editing while the field still takes input; for a field that isn't edited this does
    // nothing.
    if (!takes) EndEdit();
    Control::SetTakesInput(takes);
}

// Filters typed or pasted text and cuts it to the room left under `limit`. Insert removes the
// selection first, so the selected characters don't count against the limit.
std::string InputField::Accepted(std::string_view typed) const {
    std::string accepted;
    for (size_t place = 0; place < typed.size();) {
        char32_t c = Utf8::Next(typed, place);
        if (content == InputContent::Digits) {
            // Full-width digits, as East Asian input methods type them, become ASCII digits; "a１2"
            // gives "12".
            if (c >= U'０' && c <= U'９') c = c - U'０' + U'0';
            if (c < '0' || c > '9') continue;
        }
        if (c == '\t' || (c == '\n' && lines == InputLines::Single)) c = ' ';  // so that pasted words stay apart
        // Drops the other control characters. The '\r' of a pasted "\r\n" goes too, which leaves
        // one line break, or one space in a single line.
        if (c < ' ' && c != '\n') continue;
        Utf8::Append(accepted, c);
    }
    return limit > 0 ? Strings::Cut(accepted, 0, limit - Strings::Length(text)) : accepted;
}

// Replaces the selection.
void InputField::Insert(std::string_view typed) {
    const size_t from = std::min(caret_, anchor_), to = std::max(caret_, anchor_);
    text.erase(from, to - from);
    const std::string accepted = Accepted(typed);
    text.insert(from, accepted);
    caret_ = from + accepted.size();
    if (clean) {
        // `clean` may change the length of what is before the caret, so the caret is found again
        // by the number of units behind it, which `clean` must keep.
        const int behind = Strings::Length(text.substr(caret_));
        text = clean(text);
        caret_ = Strings::Cut(text, 0, Strings::Length(text) - behind).size();
    }
    anchor_ = caret_;
    Show();
    // The caret and the shown text are settled by now, so a listener may call SetText. Nothing is
    // raised if nothing was selected and no typed character was accepted.
    if (from != to || !accepted.empty()) onChanged(text);
}

void InputField::OnTyped(std::string_view typed) {
    // The finished text takes the place of the composed one, so the latter must not be shown or
    // inserted as well.
    composition_.clear();
    Insert(typed);
}

// Only stores and shows the composed text; `text` stays as it is and onChanged isn't raised until
// the input method's text is inserted.
void InputField::OnComposing(std::string_view composed, int caret) {
    composition_ = composed;
    composedCaret_ = std::clamp<size_t>(caret, 0, composition_.size());
    Show();
}

void InputField::OnEditKey(EditKey key, bool isSelecting) {
    if (!composition_.empty()) return;  // the input method handles it
    const size_t from = std::min(caret_, anchor_), to = std::max(caret_, anchor_);
    const auto go = [&](size_t place) {
        caret_ = place;
        if (!isSelecting) anchor_ = place;
        Show();
    };
    // Without a selection, selects from the caret to `place` and lets Insert erase that. At either
    // end of the text `place` equals the caret, so nothing happens and no event is raised.
    const auto eraseUpTo = [&](size_t place) {
        if (from == to) anchor_ = place;
        if (caret_ != anchor_) Insert({});
    };
    size_t next = caret_;
    if (next < text.size()) Utf8::Next(text, next);
    // Finds the byte one line above (1) or below (-1) by position, since lines may also be
    // wrapped. The 0.3 of the font size lifts the point from the baseline into the letters of that
    // line. Nothing is being composed here, so offsets in the shown text are also offsets in
    // `text`.
    const auto line = [&](int way) {
        if (!textElement) return caret_;
        const Vector2 place = textElement->CaretAt(caret_);
        const float height = textElement->ShownSize() * Font::LineHeight * textElement->lineFactor;
        return textElement->ByteAt({place.x, place.y + way * height + textElement->ShownSize() * 0.3f});
    };
    switch (key) {
        // Without selecting, a selection collapses to its left end instead of moving the caret one
        // character on; Right does the same with the right end.
        case EditKey::Left: return go(from != to && !isSelecting ? from : Utf8::Before(text, caret_));
        case EditKey::Right: return go(from != to && !isSelecting ? to : next);
        case EditKey::Up: return go(lines == InputLines::Multiple ? line(1) : 0);
        case EditKey::Down: return go(lines == InputLines::Multiple ? line(-1) : text.size());
        // In "ab\ncd" with the caret at 5, the break is found at 2 and the line starts at 3. In
        // the first line rfind returns npos, and npos + 1 is 0. A caret at 0 is handled apart
        // because 0 - 1 would search the whole text.
        case EditKey::Start: return go(caret_ == 0 ? 0 : text.rfind('\n', caret_ - 1) + 1);
        case EditKey::End: return go(std::min(text.find('\n', caret_), text.size()));
        case EditKey::Backspace: return eraseUpTo(Utf8::Before(text, caret_));
        case EditKey::Delete: return eraseUpTo(next);
        case EditKey::Enter: return lines == InputLines::Multiple ? Insert("\n") : EndEdit();
        case EditKey::Escape: return EndEdit();
        case EditKey::SelectAll:
            anchor_ = 0;
            caret_ = text.size();
            return Show();
        case EditKey::Copy:
        case EditKey::Cut:
            if (from == to) return;
            // Copied before Insert erases it; `from` and `to` still hold the old selection.
            Typing::SetClipboard(text.substr(from, to - from));
            if (key == EditKey::Cut) Insert({});
            return;
        case EditKey::Paste: return Insert(Typing::Clipboard());
    }
}

void InputField::Show() {
    if (placeholder) placeholder->SetEnabled(text.empty() && composition_.empty());
    if (!textElement) return;
    ::Text& shown = *textElement;
    // Tags that a player types are shown as plain characters, so that byte offsets in the shown
    // text match the carets here.
    shown.hasMarkup = false;
    shown.text = text;
    if (!IsEdited()) {
        if (marks_) marks_->SetEnabled(false);
        return;
    }
    const size_t at = std::min(caret_, anchor_);
    // Only the shown copy gets the composed text; `text` keeps the selection until Insert replaces
    // it.
    if (!composition_.empty()) shown.text.replace(at, std::max(caret_, anchor_) - at, composition_);
    if (!marks_) marks_ = &EditMarks::Over(shown);
    marks_->SetEnabled(true);
    EditMarks::Places places;
    // The caret is moved to its place within the composed text, the selection is left empty, and
    // the last two places bound the composed part.
    if (composition_.empty()) places = {caret_, at, std::max(caret_, anchor_)};
    else places = {at + composedCaret_, 0, 0, at, at + composition_.size()};
    marks_->Show(places);
    Reveal(places.caret);
}

// Moves a text that is too long for its parent object, so that the caret is visible. Tells the input method where the caret is.
void InputField::Reveal(size_t place) {
    Rectangle* rect = textElement->Place().Rect();
    SceneObject* window = textElement->Host()->Parent();
    if (!rect || !window || !window->place.Rect()) return;
    const float size = textElement->ShownSize();
    const Vector2 caret = textElement->CaretAt(place);
    const Vector3 origin = textElement->Place().LocalPosition();
    const Rect area = window->place.Rect()->Local();
    const float left = origin.x + caret.x, bottom = origin.y + caret.y - size * Font::Descent;
    // Returns how far to shift a span so that it lies within the limits, or 0 if it does already.
    // With a window from 0 to 200 and the caret at 230, the span 229 to 231 gives 200 - 231 = -31,
    // which brings the caret to 199.
    const auto into = [](float low, float high, float min, float max) { return low < min ? min - low : high > max ? max - high : 0; };
    // Remembered once, before the first move, so that later moves don't shift the place to return
    // to.
    if (!home_) home_ = rect->AnchoredPosition();
    Vector2 moved = rect->AnchoredPosition();
    moved.x += into(left - 1, left + 1, area.x, area.x + area.width);
    if (lines == InputLines::Multiple) moved.y += into(bottom, bottom + size * Font::LineHeight, area.y, area.y + area.height);
    const float width = textElement->CaretAt(text.size() + composition_.size()).x - textElement->CaretAt(0).x;
    // A single line that fits, with one unit to spare on each side for the caret, goes back to its
    // first place; several lines do so only when they are empty.
    if (lines != InputLines::Multiple ? width <= area.width - 2 : text.empty() && composition_.empty()) moved = *home_;
    rect->SetAnchoredPosition(moved);

    const Canvas* canvas = Canvas::Of(*Host());
    const Vector2 screen = Canvases::ToScreen(textElement->Place().PointToWorld(Vector3(caret)), canvas ? canvas->TouchCamera() : nullptr);
    Typing::SetPlace({screen.x, screen.y - size * Font::Descent, 2, size * Font::LineHeight});
}

size_t InputField::ByteAt(Vector2 position) const {
    const auto local = textElement ? Canvases::ToLocal(*textElement->Host(), position) : std::nullopt;
    // Without a text element, or if the position can't be brought into its plane, the end of the
    // text is taken.
    return local ? textElement->ByteAt(*local) : text.size();
}

void InputField::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    if (!IsEdited()) return;
    // Committed before the caret moves, since it belongs at the old caret. Insert also shows the
    // new text, so ByteAt measures what the player now sees.
    if (!composition_.empty()) Insert(std::exchange(composition_, {}));
    caret_ = anchor_ = ByteAt(event.position);
    Show();
}

void InputField::OnPointerClick(const PointerEvent& event) {
    // While the field is edited, OnPointerDown has already placed the caret.
    if (IsEdited()) return;
    BeginEdit();
    // BeginEdit may have refused. For a negative finger the caret stays at the end, where
    // BeginEdit put it.
    if (!IsEdited() || event.finger < 0) return;
    caret_ = anchor_ = ByteAt(event.position);
    Show();
}

bool InputField::OnDragPress(const PointerEvent&) { return IsEdited(); }

void InputField::OnDrag(const PointerEvent& event) {
    if (!IsEdited()) return;
    // Only the caret moves. The anchor stays where OnPointerDown put it, so the selection grows
    // between the two.
    caret_ = ByteAt(event.position);
    Show();
}

void InputField::OnSelected(bool byPress) {
    // A press alone doesn't start editing; OnPointerClick does that once the press has become a
    // click.
    if (!byPress) BeginEdit();
}
void InputField::OnDeselected() { EndEdit(); }

void InputField::OnEnabled() {
    Control::OnEnabled();
    Show();
}
void InputField::OnDisabled() {
    EndEdit();
    Control::OnDisabled();
}
