/*
 * Lays out text as a stack of child objects, one for each line or run of blank lines, and draws
 * sprites where the text names them between backslashes. Refresh discards the old children and
 * builds all of them anew, so the heights and widths that callers read are those of the last
 * Refresh. A temporary Text object serves both to measure and as the template that AddLine clones.
 * The second class fills and empties the content of a scroll view.
 */
#include "home/screen/PictgraphText.h"

#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "engine/data/Resources.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/ScrollView.h"
#include "engine/toolkit/Text.h"
#include "ui/core/Extensions.h"

namespace Ovra {

namespace {

// Centred and AtRight must have the same length, because Refresh removes Centred.size() characters
// for either of them.
constexpr std::string_view WideSpace = "\u3000", Centred = "[c]", AtRight = "[r]";
constexpr Vector2 TopLeft{0, 1}, Top{0.5f, 1}, TopRight{1, 1};

// Anchor and pivot share one point, so an x of 0 lines up the left edges, the middles or the right
// edges of the lines. The y is kept.
void Hang(Rectangle& rect, Vector2 from) {
    rect.SetAnchors(from, from);
    rect.SetPivot(from);
    rect.SetAnchoredPosition({0, rect.AnchoredPosition().y});
}

}  // namespace

float PictgraphText::FieldHeight() const { return Place().Rect()->Height(); }
float PictgraphText::FirstWidth() const { return lineList_.empty() ? 0 : lineList_.front()->place.Rect()->Width(); }

void PictgraphText::Refresh() {
    // The loop below relies on DestroyNow taking the child off the list at once; with a delayed
    // removal it wouldn't end.
    lineField_ = Host()->Find("LineField");
    while (!lineField_->Children().empty()) DestroyNow(lineField_->Children().back());
    // BlockHeight reads the last entry, so the old lines must be gone before the first new one is
    // placed.
    lineList_.clear();

    // The work object hangs under the host, not under the line field, so it isn't one of the
    // lines.
    SceneObject* work = SceneObject::Create("Work", Host());
    work->place.MakeRect();
    Hang(*work->place.Rect(), TopLeft);
    ::Text& measure = *work->Add<::Text>();
    measure.font = Font;
    measure.size = float(FontSize);
    measure.color = Color;
    // Without wrapping, a line is measured as a single row. Without markup, tags in the text stay
    // plain characters.
    measure.wraps = measure.hasMarkup = measure.takesTouches = false;
    measure.text = WideSpace;
    // This height is used for blank lines and for scaling the pictures.
    emptySize_ = measure.PreferredSize();
    measure.text.clear();

    imageList_.clear();
    for (const Asset<Sprite>& sprite : Resources::GetParts<Sprite>(PictgraphTexturePath)) imageList_[sprite->Name()] = sprite;

    // Trimming the whole text first keeps blank lines at its beginning and end from adding height.
    const std::vector<std::string> lines = Strings::Split(Strings::Trim(Text), "\n");
    for (size_t i = 0; i < lines.size(); ++i) {
        std::string line = Strings::Trim(lines[i]);
        const Vector2 from = line.starts_with(Centred) ? Top : line.starts_with(AtRight) ? TopRight : TopLeft;
        // A line that has only the marker is empty from here on and is laid out as a blank line.
        if (from != TopLeft) line.erase(0, Centred.size());
        SceneObject* block;
        if (line.empty()) {
            int count = 1;
            while (i + 1 < lines.size() && lines[i + 1].empty()) ++count, ++i;
            block = AddSpace(count);
        } else {
            block = AddLine(std::move(line), measure);
            Hang(*block->place.Rect(), from);
        }
        block->SetName("Line" + std::to_string(lineList_.size()));
        Rectangle& rect = *block->place.Rect();
        rect.SetAnchoredPosition({rect.AnchoredPosition().x, -BlockHeight() - (lineList_.empty() ? 0 : LineSpacing)});
        lineList_.push_back(block);
    }
    Place().Rect()->SetHeight(BlockHeight());
    // Comes last, because AddLine clones this object for each line of text.
    DestroyNow(work);
}

// Gives the distance from the top to the bottom of the last block: a height of 30 at y -34 gives
// 30 + 34 = 64. This needs pivots at the top, which Hang and AddSpace set.
float PictgraphText::BlockHeight() const {
    if (lineList_.empty()) return 0;
    const Rectangle& last = *lineList_.back()->place.Rect();
    return last.Height() - last.AnchoredPosition().y;
}

SceneObject* PictgraphText::AddSpace(int lines) {
    SceneObject* space = SceneObject::Create("", lineField_);
    Rectangle& rect = space->place.MakeRect();
    // The anchors span the full width, so the size delta of 0 below makes the space as wide as the
    // field.
    rect.SetAnchors(TopLeft, TopRight);
    rect.SetPivot(Top);
    // Spacing counts only between the blank lines: three of them, 30 high with a spacing of 4,
    // give 90 + 8 = 98.
    rect.SetSizeDelta({0, float(lines) * emptySize_.y + float(lines - 1) * LineSpacing});
    return space;
}

SceneObject* PictgraphText::AddLine(std::string line, const ::Text& measure) {
    SceneObject* object = Clone(measure.Host(), lineField_);
    ::Text& text = *object->Get<::Text>();
    // Replaces "\name\" by a wide space, and puts the picture there. Other backslashes are text: the player's name may have some.
    int number = 0;
    // An unknown name moves the search on by one character, so its closing backslash can open the
    // next name. In "a\b\heart\", if b isn't a picture, heart is still found.
    for (size_t at = 0; (at = line.find('\\', at)) != line.npos; ++at) {
        const size_t end = line.find('\\', at + 1);
        if (end == line.npos) break;
        const auto sprite = imageList_.find(line.substr(at + 1, end - at - 1));
        if (sprite == imageList_.end()) continue;
        // The text before the name is set only to measure where the picture goes. Earlier pictures
        // in it are already wide spaces, so their room is included.
        text.text = line.substr(0, at);
        AddPictgraph(object, number++, sprite->second, text.text.empty() ? 0 : text.PreferredWidth());
        line.replace(at, end + 1 - at, WideSpace);
    }
    // Replaces the partial text left by the measuring above, so the line gets its final size from
    // the whole text.
    text.text = std::move(line);
    object->place.Rect()->SetSize(text.PreferredSize());
    return object;
}

void PictgraphText::AddPictgraph(SceneObject* line, int number, const Asset<Sprite>& sprite, float x) const {
    SceneObject* object = SceneObject::Create("Pictgraph" + std::to_string(number), line);
    Rectangle& rect = object->place.MakeRect();
    Image& image = *object->Add<Image>();
    image.takesTouches = false;
    image.sprite = sprite;
    // Anchors and pivot at the lower left make x the distance from the line's left edge, which is
    // how AddLine measures it.
    rect.SetAnchors({}, {});
    rect.SetPivot({});
    rect.SetSize(sprite->Size());
    rect.SetAnchoredPosition({x, 0});
    // Fits the picture to the height of a wide space and keeps its proportions: a sprite 64 high
    // with a space 32 high is scaled by 0.5.
    const float scale = emptySize_.y / sprite->Size().y;
    object->place.SetLocalScale({scale, scale, scale});
}

// ---- the column ----

ScrollView* MultiLineScrollView::scrollRect() const { return Host()->Get<ScrollView>(); }
SceneObject* MultiLineScrollView::contentGO() const { return Host()->Find("Viewport/Content"); }

void MultiLineScrollView::AddContent(SceneObject* object) {
    object->SetParent(contentGO(), false);
    // Set after the move, so the object is shown at scale 1 within the content, whatever its scale
    // was before.
    object->place.SetLocalScale({1, 1, 1});
}

void MultiLineScrollView::ClearContents() {
    SceneObject* content = contentGO();
    while (!content->Children().empty()) DestroyNow(content->Children().back());
}

}  // namespace Ovra

DESCRIBE(Ovra::PictgraphText, FIELDS(PictgraphTexturePath, Font, FontSize, Color, LineSpacing, Text))
DESCRIBE(Ovra::MultiLineScrollView)
