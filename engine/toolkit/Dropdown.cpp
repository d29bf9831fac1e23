/*
 * Keeps a caption in step with the chosen option and builds the list of options anew each time it
 * opens. Open puts a blocker and a copy of the list under the canvas's root, then makes one toggle
 * per option. A toggle leads to Choose, which closes the list, stores the index and raises
 * onChanged; a press on the blocker leads straight to Close. The references to the copy and the
 * blocker are the only record of being open.
 */
#include "engine/toolkit/Dropdown.h"

#include "engine/core/SceneObject.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/ScrollView.h"
#include "engine/toolkit/Text.h"
#include "engine/toolkit/Toggle.h"
#include "engine/toolkit/TouchArea.h"

namespace {

// Lies behind the open list; a press on it closes the list.
class DropdownBlocker : public TouchArea, public IPointerDown {
    COMPONENT(DropdownBlocker, TouchArea)
public:
    Ref<Dropdown> dropdown;
    void OnPointerDown(const PointerEvent&) override {
        if (dropdown) dropdown->Close();
    }
};

}  // namespace
DESCRIBE(DropdownBlocker)
DESCRIBE(Dropdown, FIELDS(options, index, caption, list, onChanged))

void Dropdown::AddOptions(const std::vector<std::string>& more) {
    options.insert(options.end(), more.begin(), more.end());
    Refresh();
}

void Dropdown::ReplaceOptions(std::vector<std::string> all) {
    options = std::move(all);
    Refresh();
}

void Dropdown::ClearOptions() {
    options.clear();
    index = 0;
    Refresh();
}

void Dropdown::SetIndex(int next) {
    index = next;
    Refresh();
}

void Dropdown::Refresh() {
    // An index outside the options shows an empty caption and is kept. The sign is tested first,
    // because -1 would become a huge size_t.
    if (caption) caption->text = index >= 0 && size_t(index) < options.size() ? options[index] : "";
}

void Dropdown::OnPointerClick(const PointerEvent&) {
    if (takesInput) IsOpen() ? Close() : Open();
}

void Dropdown::Open() {
    Canvas* canvas = Canvas::Of(*Host());
    if (IsOpen() || !list || !canvas || options.empty()) return;
    // The list lies over everything else in its canvas.
    SceneObject* root = canvas->Root().Host();
    // Made before the list moves to the root, so that it comes earlier among the root's children
    // and lies behind the list.
    SceneObject* blocker = SceneObject::Create("DropdownBlocker", root);
    Rectangle& all = blocker->place.MakeRect();
    all.SetAnchors({0, 0}, {1, 1});
    all.SetOffsetMin({0, 0});
    all.SetOffsetMax({0, 0});
    blocker->Add<DropdownBlocker>()->dropdown = this;
    blocker_ = blocker;

    // The copy starts beside the original, so that its size and position can be read there before
    // it moves.
    SceneObject* opened = Clone(list.Get(), list->Parent());
    open_ = opened;
    if (Rectangle* rect = opened->place.Rect()) {  // keeps the list's place and size under the new parent
        const Vector2 size = rect->Size();
        const Vector3 position = opened->place.Position();
        opened->SetParent(root);
        // With both anchors at one point, the size delta is the size itself, whatever the size of
        // the root.
        rect->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
        rect->SetSizeDelta(size);
        opened->place.SetPosition(position);
    }

    auto* view = opened->GetBelow<ScrollView>();
    Toggle* pattern = view && view->content ? view->content->GetBelow<Toggle>() : nullptr;
    // Without a usable pattern, the blocker and the copy must go again, or the blocker would stay
    // over the canvas.
    if (!pattern || !pattern->Place().Rect()) return Close();
    const float height = pattern->Place().Rect()->Height();
    view->content->place.Rect()->SetHeight(height * options.size());
    for (size_t i = 0; i < options.size(); ++i) {
        // The pattern itself becomes the last item, so every clone is made before the pattern gets
        // a text or a listener of its own.
        Toggle* item = i + 1 < options.size() ? Clone(pattern, pattern->Host()->Parent()) : pattern;
        Rectangle& rect = *item->Place().Rect();
        rect.SetAnchors({rect.AnchorMin().x, 1}, {rect.AnchorMax().x, 1});
        rect.SetSizeDelta({rect.SizeDelta().x, height});
        // Rows hang from the top edge of the content. With height 40 and a pivot of 0.5, the first
        // lies at -20 and the second at -60.
        rect.SetAnchoredPosition({rect.AnchoredPosition().x, -height * (i + 1 - rect.Pivot().y)});
        item->Host()->SetActive(true);
        item->SetOn(int(i) == index);
        if (Text* text = item->Host()->GetBelow<Text>()) text->text = options[i];
        // Added after SetOn, so that marking the current option isn't taken as a choice. The
        // toggle's new value is ignored: a click on the option that is already on just closes the
        // list.
        item->onChanged.Add(this, [this, i](bool) { Choose(int(i)); });
    }
    opened->SetActive(true);

    // Scrolls so that the chosen option is in the middle, if possible.
    const float seen = view->content->Parent()->place.Rect()->Height(), hidden = height * options.size() - seen;
    // With 10 rows of 40 and 150 visible, 250 are hidden. Index 5 gives 220 - 75 = 145 above the
    // view, so the position is 1 - 145 / 250 = 0.42; 1 is the top. The inner max keeps clamp's
    // upper limit from falling below its lower one.
    const float above = std::clamp(height * (index + 0.5f) - seen / 2, 0.0f, std::max(hidden, 0.0f));
    view->SetPosition(1, hidden > 0 ? 1 - above / hidden : 1);
}

void Dropdown::Choose(int next) {
    Close();
    if (next == index) return;
    index = next;
    Refresh();
    // Comes last, so that listeners find the list closed and the index and caption up to date.
    onChanged(index);
}

void Dropdown::Close() {
    // The members are emptied before the objects are destroyed, so IsOpen is already false by
    // then.
    Destroy(std::exchange(open_, nullptr).Get());
    Destroy(std::exchange(blocker_, nullptr).Get());
}

void Dropdown::OnEnabled() {
    Control::OnEnabled();
    Refresh();
}
void Dropdown::OnDisabled() {
    Close();
    Control::OnDisabled();
}
