/*
 * Assembles developers' controls from scene objects, pictures and texts, and implements the
 * dropdown and the updown controls. The builders name the child objects, and the components find
 * them again by those names, so a name has to change in both places. User input reaches a
 * component through listeners connected in OnWake or by the builders; the component then stores
 * the value, refreshes what is shown and raises onValueChanged where needed. An open dropdown also
 * owns two temporary objects on the canvas, which are destroyed when it closes.
 */
#include "live/core/DebugControls.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/toolkit/AspectFitter.h"
#include "engine/toolkit/Button.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/InputField.h"
#include "engine/toolkit/Mask.h"
#include "engine/toolkit/ScrollView.h"
#include "engine/toolkit/Slider.h"
#include "engine/toolkit/Text.h"
#include "engine/toolkit/Toggle.h"
#include "engine/toolkit/ToggleGroup.h"
#include "session/UtilTervel.h"

DESCRIBE(Ovra::Live::UtilTervel::Dropdown2, FIELDS(textList, valueInst, onValueChanged))
DESCRIBE(Ovra::Live::UtilTervel::UpdownBase, FIELDS(valueInst, max, min, onValueChanged))
DESCRIBE(Ovra::Live::UtilTervel::Updown)
DESCRIBE(Ovra::Live::UtilTervel::UpdownSlider)

namespace Ovra::Live::UtilTervel {

namespace {

// A built-in picture whose borders keep their size.
Image& CreateBox(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::string_view picture) {
    // An empty name gives a box without a sprite.
    const Asset<Sprite> sprite = picture.empty() ? nullptr : Resources::Get<Sprite>("BuiltIn/" + std::string(picture));
    Image& image = CreateImage(std::move(name), parent, anchorMin, anchorMax, sprite);
    image.type = ImageType::Sliced;
    return image;
}

}  // namespace

// ---- Dropdown2 ----

void Dropdown2::OnWake() {
    // The component has to sit on the button's own object. Without a button it connects nothing
    // and leaves the label alone.
    Button* button = Host()->Get<Button>();
    if (!button) return;
    button->onClick.Add(this, [this] { OnDoropdownButtonClicked(); });
    ShowText();
}

// Leaves the label as it is when the index has no entry, as with an empty list.
void Dropdown2::ShowText() {
    SceneObject* label = Host()->Find("Text");
    if (label && valueInst >= 0 && valueInst < int(textList.size())) label->Get<Text>()->text = textList[valueInst];
}

void Dropdown2::SetValue(int value) {
    const bool isThere = value >= 0 && value < int(textList.size());
    // Stored before the event is raised, so a listener that reads value() already gets 0.
    valueInst = isThere ? value : 0;
    if (!isThere) onValueChanged(0);
    ShowText();
}

void Dropdown2::OnDoropdownButtonClicked() {
    SceneObject& canvas = *Canvas::Of(*Host())->Host();
    const Vector2 size = canvas.place.Rect()->Size();
    // The blocker spans the whole canvas, and a click on it closes the list.
    Button& blocker = CreateButton("Blocker", canvas, {0, 0}, {1, 1}, "", [this] { OnBlockerAreaClicked(); });
    blocker.Host()->Get<Image>()->color = {0, 0, 0, 0.4f};
    blocker_ = blocker.Host();

    // The list opens below the button. If it would leave the canvas, it is moved up. It scrolls if it is higher than the canvas.
    const Rect rect = GetRectInCanvas(*Host());
    // The rectangle is measured from the canvas's centre, anchors from its lower left corner,
    // hence the 0.5. On a canvas 1000 high, a button at y -300 with height 50 and six entries
    // gives height 300, top 0.2 and bottom -0.1. The list then spans 0 to 0.3 and so keeps its
    // full height. An empty list still gets the height of one entry.
    const float height = rect.height * float(std::max<size_t>(textList.size(), 1));
    const float top = rect.y / size.y + 0.5f, bottom = (rect.y - height) / size.y + 0.5f;
    ScrollView& list = CreateScrollRect("Dropdown List", canvas, {rect.x / size.x + 0.5f, std::max(bottom, 0.0f)},
                                        {rect.Max().x / size.x + 0.5f, bottom >= 0 ? top : std::min(top - bottom, 1.0f)});
    list.isHorizontal = false;
    list.movement = ScrollMovement::Clamped;
    Rectangle& content = *list.content->place.Rect();
    // With both vertical anchors at the top edge, the height no longer follows the view, so the
    // content can be higher than the view and scroll. The pivot at the top makes it extend
    // downwards.
    content.SetAnchors({content.AnchorMin().x, 1}, {content.AnchorMax().x, 1});
    content.SetPivot({content.Pivot().x, 1});
    content.SetHeight(height);
    ToggleGroup& group = CreateToggleGroup("ToggleGroup", *list.content, {0, 0}, {1, 1}, textList, [this](int index) { OnSelect(index); });
    // The toggles were created in the order of textList, so the value is also the child's index.
    if (SceneObject* chosen = group.Host()->Child(size_t(valueInst))) chosen->Get<Toggle>()->SetOn(true);
    dropdownList_ = list.Host();
}

void Dropdown2::OnBlockerAreaClicked() {
    Destroy(blocker_.Get());
    Destroy(dropdownList_.Get());
    blocker_ = dropdownList_ = nullptr;
}

// SetValue is silent for a valid index, so the event is raised here. Listeners run before the new
// value is stored: they have to use the argument, because value() still gives the old choice.
void Dropdown2::OnSelect(int index) {
    onValueChanged(index);
    SetValue(index);
    OnBlockerAreaClicked();
}

// ---- Updown ----

void UpdownBase::OnWake() {
    // A missing button is skipped. The lambda copies `step`, as the pairs no longer exist when a
    // click comes.
    for (const auto& [name, step] : {std::pair("DownButton", -1), std::pair("UpButton", 1)})
        if (SceneObject* button = Host()->Find(name)) button->Get<Button>()->onClick.Add(this, [this, step = step] { SetValue(valueInst + step); });
    Show();
}

// The test for an equal value also ends the circle between number and slider: Show moves the
// slider, and if its listener calls SetValue again, the value is already stored and nothing more
// happens.
void UpdownBase::Change(int value) {
    if (value == valueInst) return;
    valueInst = value;
    Show();
    onValueChanged(value);
}

// With limits 0 and 9, 12 becomes 9 and -1 becomes 0. The upper limit is applied last, so it wins
// if it is below the lower one.
void UpdownBase::SetValue(int value) { Change(std::min(std::max(value, min), max)); }

// A value of 8 drops to a new maximum of 5 and raises the event; a value of 3 stays and raises
// nothing.
void UpdownBase::SetMaxValue(int value) {
    max = value;
    Change(std::min(valueInst, max));
}

void Updown::Show() {
    if (SceneObject* text = Host()->Find("FrameImage/Text")) text->Get<Text>()->text = std::to_string(value());
}

void UpdownSlider::OnWake() {
    // The base runs first and sets the slider through Show. The slider's listener is connected
    // afterwards, so this first setting can't come back as a user's change.
    UpdownBase::OnWake();
    if (SceneObject* slider = Host()->Find("Slider")) slider->Get<Slider>()->onChanged.Add(this, [this](float place) { SetValue(int(place)); });
}

void UpdownSlider::Show() {
    SceneObject* object = Host()->Find("Slider");
    if (!object) return;
    Slider& slider = *object->Get<Slider>();
    // Passed on at every call, since SetMaxValue can change the range.
    slider.SetRange(float(minValue()), float(maxValue()));
    slider.SetValue(float(value()));
}

// ---- builders ----

Toggle& CreateToggle(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::string text,
                     std::function<void(bool)> callback) {
    SceneObject& object = CreateSceneObject(std::move(name), parent, anchorMin, anchorMax);
    Toggle& toggle = *object.Add<Toggle>();
    CreateBox("WholeBG", object, {0, 0}, {1, 1}, "");
    Image& box = CreateBox("Background", object, {0.1f, 0}, {0.1f, 1}, "UISprite");
    // Both horizontal anchors are 0.1, so the box has no width of its own; it gets it from its
    // height and is square.
    SetAspectRatio(*box.Host(), RectAspect::HeightSetsWidth, 1);
    toggle.target = &box;
    toggle.checkMark = &CreateImage("Checkmark", *box.Host(), {0, 0}, {1, 1}, Resources::Get<Sprite>("BuiltIn/Checkmark"));
    CreateText("Label", object, {0.2f, 0}, {1, 1}, std::move(text)).anchor = TextAnchor::MiddleLeft;
    if (callback) toggle.onChanged.Add(std::move(callback));
    return toggle;
}

ToggleGroup& CreateToggleGroup(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, const std::vector<std::string>& texts,
                               std::function<void(int)> callback) {
    SceneObject& object = *CreateImage(std::move(name), parent, anchorMin, anchorMax, nullptr).Host();
    ToggleGroup& group = *object.Add<ToggleGroup>();
    const float count = float(texts.size());
    for (int i = 0; i < int(texts.size()); ++i) {
        // Anchors count from below, entries from above: of four entries, the first spans 0.75 to 1
        // and the last 0 to 0.25. An empty list never reaches the division.
        Toggle& toggle = CreateToggle("Item" + std::to_string(i), object, {0, 1 - float(i + 1) / count}, {1, 1 - float(i) / count}, texts[i]);
        // Switched off before it joins the group and before the callback is connected, so the
        // setup reaches neither.
        toggle.SetOn(false);
        toggle.SetGroup(&group);
        if (callback)
            toggle.onChanged.Add([callback, i](bool isOn) {
                // Choosing another entry also switches the old one off; that change isn't
                // reported.
                if (isOn) callback(i);
            });
    }
    return group;
}

ScrollBar& CreateScrollbar(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, SlideDirection direction,
                           std::function<void(float)> callback) {
    SceneObject& object = *CreateBox(std::move(name), parent, anchorMin, anchorMax, "Background").Host();
    ScrollBar& bar = *object.Add<ScrollBar>();
    bar.direction = direction;
    Image& handle = CreateBox("Handle", CreateSceneObject("Sliding Area", object, {0, 0}, {1, 1}), {0, 0}, {0, 0}, "UISprite");
    bar.handle = handle.Host();
    bar.target = &handle;
    if (callback) bar.onChanged.Add(std::move(callback));
    return bar;
}

Slider& CreateSlider(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::function<void(float)> callback) {
    SceneObject& object = CreateSceneObject(std::move(name), parent, anchorMin, anchorMax);
    Slider& slider = *object.Add<Slider>();
    CreateBox("Background", object, {0, 0.25f}, {1, 0.75f}, "Background");
    slider.fill = &CreateBox("Fill", CreateSceneObject("Fill Area", object, {0, 0.25f}, {1, 0.75f}), {0, 0}, {1, 1}, "UISprite");
    Image& handle =
        CreateImage("Handle", CreateSceneObject("Handle Slide Area", object, {0, 0}, {1, 1}), {0, 0}, {1, 1}, Resources::Get<Sprite>("BuiltIn/Knob"));
    SetAspectRatio(*handle.Host(), RectAspect::HeightSetsWidth, 1);
    slider.handle = handle.Host();
    slider.target = &handle;
    Text& text = CreateText("Text", object, {0.4f, 0}, {0.6f, 1}, "");
    // The label starts empty and gets its text with the slider's first change. It is connected
    // before the caller's callback.
    slider.onChanged.Add(&text, [&text](float value) { text.text = Numbers::ToText(value); });
    if (callback) slider.onChanged.Add(std::move(callback));
    return slider;
}

ScrollView& CreateScrollRect(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax) {
    SceneObject& object = *CreateBox(std::move(name), parent, anchorMin, anchorMax, "Background").Host();
    ScrollView& view = *object.Add<ScrollView>();
    SceneObject& port = *CreateBox("ViewPort", object, {0, 0}, {1, 1}, "UIMask").Host();
    SetMask(port);
    // Lies inside the masked view port, which clips it. It fills the port at first; callers that
    // need scrolling give it a height.
    view.content = &CreateSceneObject("Content", port, {0, 0}, {1, 1});
    view.horizontalBar = &CreateScrollbar("Scrollbar Horizontal", object, {0, 0.9f}, {1, 1}, SlideDirection::RightToLeft);
    view.verticalBar = &CreateScrollbar("Scrollbar Vertical", object, {0.9f, 0}, {1, 1}, SlideDirection::BottomToTop);
    return view;
}

ScrollView& CreateScrolledText(SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::string_view text, int lineLimit) {
    ScrollView& view = CreateScrollRect("ScrollRect", parent, anchorMin, anchorMax);
    view.movement = ScrollMovement::Clamped;
    int lines = 1 + int(std::ranges::count(text, '\n'));
    // Drops lines from the front: "a\nb\nc" with a limit of 2 becomes "b\nc". More lines than the
    // limit means that a line break is left, so find succeeds. A line break at the end counts as
    // starting one more, empty line.
    for (; lineLimit > 0 && lines > lineLimit; --lines) text.remove_prefix(text.find('\n') + 1);

    Text& shown = CreateText("Text", *view.content, {0, 0}, {1, 1}, std::string(text));
    shown.anchor = TextAnchor::UpperLeft;
    Rectangle& content = *view.content->place.Rect();
    content.SetAnchors({0, 1}, {1, 1});
    content.SetPivot({0, 1});
    // Leaves room for ten more lines than counted; three lines get the height of thirteen. Lines
    // that wrap aren't in the count.
    content.SetHeight((shown.size + shown.lineFactor) * float(lines + 10));
    return view;
}

InputField& CreateInputField(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::function<void(std::string)> callback) {
    Image& box = CreateBox(std::move(name), parent, anchorMin, anchorMax, "UISprite");
    InputField& field = *box.Host()->Add<InputField>();
    field.target = &box;
    field.textElement = &CreateText("Text", *box.Host(), anchorMin, anchorMax, "");
    field.onEnded.Add(std::move(callback));
    return field;
}

Dropdown2& CreateDropdown(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::vector<std::string> texts,
                          std::function<void(int)> callback) {
    // The first entry becomes the label here, because the component gets its list only after it is
    // added. The list must not be empty, as at(0) would throw, and it has to be read before it is
    // moved below.
    Button& button = CreateButton(std::move(name), parent, anchorMin, anchorMax, texts.at(0));
    Dropdown2& dropdown = *button.Host()->Add<Dropdown2>();
    dropdown.textList = std::move(texts);
    dropdown.onValueChanged.Add(std::move(callback));
    return dropdown;
}

// Updown and UpdownSlider look for their children in OnWake, so these components are added after the children.
Updown& CreateUpdown(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::function<void(int)> callback) {
    SceneObject& object = CreateSceneObject(std::move(name), parent, anchorMin, anchorMax);
    CreateButton("DownButton", object, {0, 0}, {0.25f, 1}, "▼");
    SceneObject& frame = *CreateBox("FrameImage", object, {0.25f, 0}, {0.75f, 1}, "UISprite").Host();
    CreateText("Text", frame, {0.1f, 0.1f}, {0.9f, 0.9f}, "").anchor = TextAnchor::MiddleRight;
    CreateButton("UpButton", object, {0.75f, 0}, {1, 1}, "▲");
    Updown& updown = *object.Add<Updown>();
    if (callback) updown.onValueChanged.Add(std::move(callback));
    return updown;
}

UpdownSlider& CreateUpdownSlider(std::string name, SceneObject& parent, Vector2 anchorMin, Vector2 anchorMax, std::function<void(int)> callback) {
    SceneObject& object = CreateSceneObject(std::move(name), parent, anchorMin, anchorMax);
    CreateButton("DownButton", object, {0, 0}, {0.25f, 1}, "▼");
    // Whole steps match the int that UpdownSlider makes of the slider's place.
    CreateSlider("Slider", object, {0.3f, 0}, {0.7f, 1}).SetWhole(true);
    CreateButton("UpButton", object, {0.75f, 0}, {1, 1}, "▲");
    UpdownSlider& updown = *object.Add<UpdownSlider>();
    if (callback) updown.onValueChanged.Add(std::move(callback));
    return updown;
}

}  // namespace Ovra::Live::UtilTervel
