/*
 * Shows a web page as clones of template objects, stacked from top to bottom in the content of a
 * scroll view. OnLateStep compares the view of WebPages with what was shown last and calls Show
 * when the page, the width or the completeness of the pictures has changed. Show goes through the
 * paragraphs, and AddText, AddButton and AddPictures each return the height they used, which moves
 * `top` down. They also fill links_, which OnPointerClick searches, and frames_, the pictures
 * still waiting for their sprites.
 */
#include "engine/toolkit/PageView.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/device/WebPages.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/Image.h"
#include "engine/toolkit/ScrollView.h"
#include "engine/toolkit/Text.h"

namespace {

// The index is the heading's level, and 0 is plain text; levels are clamped to 0 to 6 before use.
constexpr float HeadingSizes[] = {1, 1.6f, 1.3f, 1.15f, 1, 1, 1};  // relative to plain text
constexpr float Gap = 0.6f;                                        // between paragraphs and between pictures, relative to the font size

// Written in the form that Markup reads in a color tag, so pure red gives "#FF0000". The alpha is
// left out.
std::string Hex(Color color) {
    const Color32 bytes = Maths::ToColor32(color);
    return Format("#{0:X2}{1:X2}{2:X2}", int(bytes.r), int(bytes.g), int(bytes.b));
}

// A picture's size: as the page sets it, but no wider than `width`. What the page doesn't set comes from the sprite. (0, 0): unknown.
Vector2 SizeOf(const WebPage::Run& run, const Sprite* sprite, float width) {
    // With a width of 100 set by the page and a sprite of 400 x 200, the height becomes 100 * 200
    // / 400 = 50. If only 80 are available, both are scaled by 0.8 to 80 x 40.
    Vector2 size = run.size;
    const Vector2 own = sprite ? sprite->Size() : Vector2();
    if (size.x <= 0 && size.y <= 0) size = own;
    else if (size.x <= 0) size.x = own.y > 0 ? size.y * own.x / own.y : 0;
    else if (size.y <= 0) size.y = own.x > 0 ? size.x * own.y / own.x : 0;
    if (size.x <= 0 || size.y <= 0) return {};
    return size.x > width ? size * (width / size.x) : size;
}

}  // namespace

void PageView::OnLateStep() {
    const WebPageView& view = WebPages::Instance().View();
    SceneObject* list = &*scroll->content;
    list->SetActive(view.visible);
    if (!view.visible) return;
    const float width = list->place.Rect()->Width();
    const bool isNew = page_ != view.page || width_ != width;
    if (isNew || hasAllPictures_ != view.hasAllPictures) {
        // Pictures that arrive late move what is below them. A reader who hasn't scrolled still sees the place to which the address leads.
        Rectangle& place = *list->place.Rect();
        // Must be asked before Show, which computes begin_ anew; the position is compared with the
        // begin of the former layout.
        const bool isAtBegin = isNew || place.AnchoredPosition().y == begin_;
        page_ = view.page;
        width_ = width;
        hasAllPictures_ = view.hasAllPictures;
        Show(view);
        if (isNew) scroll->Stop();
        // A reader who has scrolled keeps the position; the others follow the begin to where it is
        // now.
        if (isAtBegin) place.SetAnchoredPosition({place.AnchoredPosition().x, begin_});
    } else if (!hasAllPictures_) {
        // While pictures are still arriving, they only fill the images that already have a place.
        // The layout is redone once, when all are there.
        for (const Frame& frame : frames_)
            if (const auto found = view.pictures.find(frame.picture); found != view.pictures.end()) frame.image->sprite = found->second;
    }
}

void PageView::Show(const WebPageView& view) {
    SceneObject* list = &*scroll->content;
    for (SceneObject* old : list->Children()) Destroy(old);
    links_.clear();
    frames_.clear();
    const std::string& url = view.page->url;
    const size_t mark = url.find('#');
    // The part of the address behind '#' names the paragraph at which the page opens.
    const std::string wanted = mark == url.npos ? "" : url.substr(mark + 1);
    float top = 0;
    begin_ = 0;
    for (const WebPage::Paragraph& each : view.page->paragraphs) {
        const float gap = paragraph->size * HeadingSizes[std::clamp(each.heading, 0, 6)] * Gap;
        // Headings get a second gap above them, except at the top of the page.
        if (each.heading > 0 && top > 0) top += gap;
        if (!each.id.empty() && each.id == wanted) begin_ = top;
        Runs rest = each.runs;
        // A plain paragraph that consists of a single text link becomes a button, if there is a
        // template for one.
        if (button && each.heading == 0 && rest.size() == 1 && !rest[0].link.empty() && rest[0].picture.empty()) {
            top += AddButton(rest[0], top);
            rest = {};
        }
        while (!rest.empty()) {
            const bool isText = rest[0].picture.empty();
            // Splits the paragraph into stretches of only text or only pictures: text, picture,
            // text gives three blocks below each other. A stretch has at least one run, so the
            // loop ends.
            const auto end = std::ranges::find_if(rest, [&](const WebPage::Run& run) { return run.picture.empty() != isText; });
            const Runs alike = rest.first(size_t(end - rest.begin()));
            top += isText ? AddText(alike, each.heading, top) : AddPictures(alike, view, top);
            rest = rest.subspan(alike.size());
        }
        top += gap;
    }
    Rectangle& place = *list->place.Rect();
    // Leaves enough room below the wanted paragraph to scroll it to the top: with begin_ at 900
    // and a window 600 high, the content is at least 1500 high.
    place.SetSizeDelta({place.SizeDelta().x, std::max(top, begin_ > 0 ? begin_ + list->Parent()->place.Rect()->Height() : 0)});
}

float PageView::AddText(Runs runs, int heading, float top) {
    Text* text = Clone(&*paragraph, &*scroll->content);
    text->Host()->SetActive(true);
    // Tags are read only if a link needs its colour; in other paragraphs a '<' stays a '<'.
    text->hasMarkup = std::ranges::any_of(runs, [](const WebPage::Run& run) { return !run.link.empty(); });
    text->size *= HeadingSizes[std::clamp(heading, 0, 6)];
    if (heading > 0) {
        text->style = FontStyle::Bold;
        text->color = headingColor;
    }
    for (const WebPage::Run& run : runs) {
        // The range is counted in bytes of the whole text, tags included, to be compared with
        // Text::ByteAt on a click.
        const size_t begin = text->text.size();
        text->text += run.link.empty() ? run.text : "<color=" + Hex(linkColor) + ">" + run.text + "</color>";
        if (!run.link.empty()) links_.push_back({text, begin, text->text.size(), run.link});
    }
    Rectangle& place = *text->Place().Rect();
    place.SetAnchoredPosition({place.AnchoredPosition().x, -top});
    // Measured after the text, size and style are set, since all of them affect the height.
    const float height = text->PreferredHeight();
    place.SetSizeDelta({place.SizeDelta().x, height});
    return height;
}

float PageView::AddButton(const WebPage::Run& link, float top) {
    Image* image = Clone(&*button, &*scroll->content);
    image->Host()->SetActive(true);
    Text* words = image->Host()->Child(0)->Get<Text>();
    words->text = link.text;
    words->hasMarkup = false;
    Rectangle& place = *image->Place().Rect();
    place.SetAnchoredPosition({place.AnchoredPosition().x, -top});
    // Leaves one button height free on either side of the words, but is no narrower than the
    // template and no wider than the page. Words 100 wide on a button 40 high need 180; on a page
    // 150 wide the button gets 150.
    place.SetSizeDelta({std::min(std::max(words->PreferredWidth() + 2 * place.Height(), place.Width()), width_), place.Height()});
    // The range covers any byte, so a click anywhere on the button follows the link.
    links_.push_back({image, 0, SIZE_MAX, link.link});
    return place.Height();
}

float PageView::AddPictures(Runs runs, const WebPageView& view, float top) {
    const float space = paragraph->size * Gap;
    float left = 0, row = 0, above = 0;  // left: x of the next picture; row: height of its row; above: how far it is below the first row
    for (const WebPage::Run& run : runs) {
        const auto found = view.pictures.find(run.picture);
        const Sprite* sprite = found == view.pictures.end() ? nullptr : found->second.Get();
        // A picture that isn't in the map is still awaited; one that is there without a sprite
        // couldn't be had.
        const bool isMissing = found != view.pictures.end() && !sprite;
        Vector2 size = SizeOf(run, sprite, width_);
        if (!isMissing && size.x <= 0) continue;  // its size isn't known yet; it is placed once all pictures have arrived
        const std::string& words = isMissing && run.caption.empty() ? run.text : run.caption;

        Image* image = Clone(&*picture, &*scroll->content);
        image->Host()->SetActive(true);
        if (sprite) image->sprite = found->second;
        else if (!isMissing) frames_.push_back({image, run.picture});
        // The template's first child must have a Text, which serves as the caption; the button
        // template needs one for its words.
        Text* caption = image->Host()->Child(0)->Get<Text>();
        caption->text = words;
        caption->hasMarkup = false;
        if (!run.link.empty()) caption->color = linkColor;
        // A missing picture has no height: its caption or alternative text is shown in its place.
        if (isMissing) size = {size.x > 0 ? size.x : std::min(caption->PreferredWidth() + 1, width_), 0};
        // The first picture of a row is placed even if it is too wide, so no row stays empty. With
        // a width of 300, a space of 10 and pictures 140 wide, two fit at 0 and 150, and the third
        // would start at 300 and so begins a new row.
        if (left > 0 && left + size.x > width_) {
            above += row + space;
            left = row = 0;
        }
        Rectangle& place = *image->Place().Rect();
        place.SetAnchoredPosition({left, -top - above});
        // Set before the caption is measured, because a caption stretched across the picture wraps
        // at this width.
        place.SetSizeDelta(size);
        Rectangle& below = *caption->Place().Rect();
        below.SetSizeDelta({below.SizeDelta().x, words.empty() ? 0 : caption->PreferredHeight()});
        if (!run.link.empty())
            for (Element* element : {static_cast<Element*>(image), static_cast<Element*>(caption)})
                links_.push_back({element, 0, SIZE_MAX, run.link});
        left += size.x + space;
        // The caption hangs below the picture, so its y is negative and is subtracted: a picture
        // 100 high with a caption 20 high at -4 takes 124.
        row = std::max(row, size.y + (words.empty() ? 0 : below.SizeDelta().y - below.AnchoredPosition().y));
    }
    return above + row;
}

void PageView::OnPointerClick(const PointerEvent& event) {
    for (const Link& link : links_) {
        // The element may have been destroyed since the link was stored; its Ref is then empty and
        // the link is skipped.
        const auto local = link.element ? Canvases::ToLocal(*link.element->Host(), event.position) : std::nullopt;
        if (!local || !link.element->Place().Rect()->Local().Contains(*local)) continue;
        Text* text = Cast<Text>(&*link.element);
        const size_t byte = text ? text->ByteAt(*local) : 0;
        // Several links may share one text, so the byte under the pointer decides. An image counts
        // as byte 0, which its full range contains. The search ends at the first match, as
        // following a link may change the page.
        if (byte >= link.begin && byte <= link.end) return WebPages::Instance().Follow(link.url);
    }
}

DESCRIBE(PageView, FIELDS(scroll, paragraph, picture, button, headingColor, linkColor))
