/*
 * Checks controls that follow a finger or the keyboard: dragged pieces, swipes, input fields, and
 * texts and colours that change by themselves. Most tests play a script and then compare
 * positions, texts or the trace that event listeners write to. The scripts wait a frame between
 * movements because the controls judge the distance covered from one frame to the next. The
 * gradient needs no screen and is applied directly to a mesh.
 */
#include <gtest/gtest.h>

#include "engine/toolkit/Text.h"
#include "frame/data/TextManager.h"
#include "tests/support/TouchScreen.h"
#include "ui/controls/InputFieldWrap.h"
#include "ui/controls/VyxoDragger.h"
#include "ui/controls/VyxoEffectGradient.h"
#include "ui/controls/VyxoInputFieldTabMovement.h"
#include "ui/controls/VyxoScrollText.h"
#include "ui/controls/VyxoSwipe.h"

using namespace Vyxo::Components;

struct Dragging : TouchScreen {};

TEST_F(Dragging, KeepsToItsLimitsAndGoesBack) {
    SceneObject* object = Place("piece", root, {100, 100, 100, 100});
    auto* dragger = object->Add<VyxoDragger>();
    // The limits allow x from 100 to 200 and hold y at 100.
    dragger->LimitPosition = {{100, 100}, {200, 100}};
    const Rectangle& place = *object->place.Rect();
    // The first movement only starts the drag and moves nothing. From 200 to 240 the piece follows
    // by 40, so x becomes 140, while the limits keep y where it was.
    Play("press 0 150 150; wait 1; move 0 200 200; wait 1; move 0 240 300; wait 1");
    EXPECT_EQ(place.AnchoredPosition(), Vector2(140, 100));
    EXPECT_EQ(Pointer::Topmost({190, 150}), nullptr);  // while dragged, it takes no touches
    // x would reach 400 and is held at 200.
    Play("move 0 500 150; wait 1; lift 0");
    EXPECT_EQ(place.AnchoredPosition(), Vector2(200, 100));
    EXPECT_EQ(Pointer::Topmost({250, 150}), object);
    dragger->RollBackPosition();
    EXPECT_EQ(place.AnchoredPosition(), Vector2(100, 100));
}

TEST_F(Dragging, OneFastMovementIsASwipe) {
    auto* swipe = Place("area", root, {0, 0, 1280, 720})->Add<VyxoSwipe>();
    swipe->SwipeEvent.Add([](VyxoSwipe::SwipeDirection direction) { trace.push_back(DescribeEnum(direction).NameOf(int(direction))); });
    // Steady steps of 20 are too slow for a swipe, however far they lead in total.
    Play("press 0 200 200; wait 1; move 0 220 200; wait 1; move 0 240 200; wait 1; move 0 260 200; wait 1; lift 0");
    EXPECT_EQ(Traced(), "");
    // The step of 100 to the right is the swipe. The longer step back in the same touch isn't told
    // as a second one.
    Play("press 0 200 200; wait 1; move 0 220 200; wait 1; move 0 320 200; wait 1; move 0 100 200; wait 1; lift 0");
    EXPECT_EQ(Traced(), "Right");
    swipe->IgnoreVertical = true;
    // The diagonal step of 70 by 70 gives no event and doesn't use up the touch, so the step of 90
    // to the left still counts.
    Play("press 0 200 200; wait 1; move 0 220 200; wait 1; move 0 290 270; wait 1; move 0 200 270; wait 1; lift 0");
    EXPECT_EQ(Traced(), "Left");
}

TEST_F(Dragging, FieldsAreKnownByTheSelection) {
    auto* list = root->Add<VyxoInputFieldTabMovement>();
    for (int i = 0; i < 2; ++i) list->InputFieldList.push_back(Place("field", root, {100, 100 + 100.0f * float(i), 100, 50})->Add<InputField>());
    EXPECT_EQ(list->GetSelectFieldInputIndex(), -1);
    list->SetSelectFieldInputIndex(1);
    // There are only two fields, so index 2 is ignored and the selection stays.
    list->SetSelectFieldInputIndex(2);
    EXPECT_EQ(list->GetSelectFieldInputIndex(), 1);
    Play("tap 150 125");
    EXPECT_EQ(list->GetSelectFieldInputIndex(), 0);
    Pointer::Select(nullptr);
    EXPECT_EQ(list->GetSelectFieldInputIndex(), -1);
}

TEST_F(Dragging, TypedTextsAreCleanedOnce) {
    root->Add<Ovra::TextManager>();
    auto* wrap = Place("field", root, {100, 100, 100, 50})->Add<Ovra::Lumeth::InputFieldWrap>();
    wrap->textComponent = Place("text", wrap->Host(), {0, 0, 100, 50})->Add<Text>();
    wrap->inputField().limit = 4;
    wrap->onValueChanged.Add([](std::string text) { trace.push_back(text); });
    // The limit of 4 cuts the text to "a<b>" before the cleaning removes the brackets, which
    // leaves "ab". The listener hears only the cleaned text.
    Play("tap 150 125; wait 2; type a<b>cdef");
    EXPECT_EQ(Traced(), "ab");  // without text tables, "<" and ">" are removed instead of replaced
    EXPECT_EQ(wrap->text(), "ab");
    wrap->useCheckInputText = false;
    wrap->SetText("");
    Play("type <b>");
    EXPECT_EQ(Traced(), "<b>");
}

TEST_F(Dragging, AFullTextKeepsItsLetters) {
    root->Add<Ovra::TextManager>();
    SceneObject* field = Place("field", root, {100, 100, 100, 50});
    // The object stays inactive until the limit is set, so the field wakes up with it in place.
    field->SetActive(false);
    auto* wrap = field->Add<Ovra::Lumeth::InputFieldWrap>();
    wrap->characterLimit = 4;
    field->SetActive(true);
    // With four letters the field is full. New ones are refused at the caret rather than pushing
    // out the last letters.
    Play("tap 150 125; wait 2; type abcd; wait 2; edit Start; wait 2; type 1; wait 2; type 2; wait 2");
    EXPECT_EQ(wrap->text(), "abcd");
    Play("edit Delete; wait 2; type 1; wait 2");  // typed at the start, where the caret has stayed
    EXPECT_EQ(wrap->text(), "1bcd");
    // Backspace removes the "1" and leaves three letters. Two more would make five, so the emoji
    // is refused as a whole.
    Play("edit Backspace; edit Start; wait 2; type 🎤; wait 2");  // the emoji counts as two characters
    EXPECT_EQ(wrap->text(), "bcd");
    Play("edit SelectAll; wait 2");
    // The line break of two characters becomes a single space, and the pasted text replaces the
    // selection.
    wrap->inputField().OnTyped("a\r\nb");  // pasted
    EXPECT_EQ(wrap->text(), "a b");
}

TEST_F(Dragging, TextsRevealThemselvesAndLoop) {
    auto* text = Place("line", root, {0, 0, 400, 40})->Add<Text>();
    auto* scroll = text->Host()->Add<VyxoScrollText>();
    scroll->DisplayText = "あいうえおかきくけこ";
    scroll->Loop = true;
    // About one second shows five of the ten letters.
    Frames(62);
    EXPECT_EQ(text->text, "あいうえお");
    // While stopped, the text keeps its letters, and playing goes on from there rather than from
    // the start.
    scroll->IsPlay = false;
    Frames(62);
    EXPECT_EQ(text->text, "あいうえお");
    scroll->IsPlay = true;
    Frames(62);
    EXPECT_EQ(text->text, scroll->DisplayText);
    Frames(64);
    EXPECT_EQ(text->text, "");
    // A new text starts from its first letter. Braces are shown as they are, not filled in.
    scroll->DisplayText = "{0}";
    Frames(40);
    EXPECT_EQ(text->text, "{0}");
}

TEST(Gradients, RunFromEdgeToEdge) {
    VyxoEffectGradient& gradient = *new VyxoEffectGradient;
    Asset<Object> owned(&gradient);
    gradient.TopColor = {200, 0, 0, 255};
    gradient.BottomColor = {0, 100, 0, 55};
    ElementMesh mesh;
    // The two quads reach from y -20 to 20 together, and the gradient runs over the whole mesh,
    // not over each quad. Vertex 1 at y 0 lies in the middle and gets the mean of both colours,
    // such as (255 + 55) / 2 = 155 for alpha. The colours given here are replaced.
    mesh.AddQuad({0, -20, 10, 20}, {}, {1, 2, 3, 4});
    mesh.AddQuad({0, 0, 30, 20}, {}, {1, 2, 3, 4});
    gradient.Modify(mesh);
    EXPECT_EQ(mesh.vertices[0].color, (Color32{0, 100, 0, 55}));
    EXPECT_EQ(mesh.vertices[1].color, (Color32{100, 50, 0, 155}));
    EXPECT_EQ(mesh.vertices[5].color, (Color32{200, 0, 0, 255}));
    // Sideways, TopColor is at the left edge, x 0, and BottomColor at the right edge, x 30.
    gradient.VerticalEffect = false;
    gradient.Modify(mesh);
    EXPECT_EQ(mesh.vertices[0].color, gradient.TopColor);
    EXPECT_EQ(mesh.vertices[7].color, gradient.BottomColor);
}
