/*
 * Draws the editing marks as plain quads in an element of its own, a child that is stretched over
 * the text. Over finds or creates that child, and Show stores new places and restarts the
 * blinking. Build asks the text for the lines and the caret's position, so the marks follow its
 * layout.
 */
#include "engine/toolkit/EditMarks.h"

#include <cmath>

#include "engine/core/FrameTime.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Texture.h"
#include "engine/toolkit/Text.h"

DESCRIBE(EditMarks)

namespace {
constexpr double BlinkSeconds = 0.5;
constexpr Color SelectionColor{0.3f, 0.6f, 1, 0.35f};
}  // namespace

EditMarks& EditMarks::Over(Text& text) {
    for (SceneObject* child : text.Host()->Children())
        if (EditMarks* marks = child->Get<EditMarks>()) return *marks;
    SceneObject* object = SceneObject::Create("EditMarks", text.Host());
    Rectangle& rect = object->place.MakeRect();
    rect.SetAnchors({0, 0}, {1, 1});
    if (text.Place().Rect()) rect.SetPivot(text.Place().Rect()->Pivot());  // so both have the same origin
    rect.SetSizeDelta({0, 0});
    rect.SetAnchoredPosition({0, 0});
    auto* marks = object->Add<EditMarks>();
    marks->takesTouches = false;
    marks->text_ = &text;
    return *marks;
}

void EditMarks::Show(const Places& places) {
    places_ = places;
    // The caret is lit right after each change, so it stays visible while someone types.
    since_ = FrameTime::UnscaledTime();
    Rebuild();
}

// After 0.7 seconds, 0.7 / 0.5 gives 1, which is odd: unlit. From 1.0 seconds it is lit again.
bool EditMarks::IsCaretLit() const { return int((FrameTime::UnscaledTime() - since_) / BlinkSeconds) % 2 == 0; }

// The mesh is built again when the caret goes on or off, not in each frame of the blinking.
bool EditMarks::HasChanged(float pixels) { return Element::HasChanged(pixels) || isLit_ != IsCaretLit(); }

Texture* EditMarks::Build(ElementMesh& mesh, float) {
    if (!text_) return nullptr;
    isLit_ = IsCaretLit();
    const float size = text_->ShownSize(), above = size * Font::Ascent, below = size * Font::Descent;
    const Rect whole{0, 0, 1, 1};
    const auto mark = [&](size_t from, size_t to, float bottom, float height, Color32 color) {
        // A range over several lines gives one quad for each line.
        for (const auto& [begin, width] : text_->LinesBetween(from, to)) mesh.AddQuad({begin.x, begin.y + bottom, width, height}, whole, color);
    };
    mark(places_.selectionStart, places_.selectionEnd, -below, above + below, Maths::ToColor32(SelectionColor));
    const Color32 ink = Maths::ToColor32(text_->color);
    mark(places_.compositionStart, places_.compositionEnd, -below, 2, ink);
    if (isLit_) {
        const Vector2 caret = text_->CaretAt(places_.caret);
        // Two units wide and centred: a caret at x = 100 covers 99 to 101.
        mesh.AddQuad({caret.x - 1, caret.y - below, 2, above + below}, whole, ink);
    }
    return &Texture::White();
}
