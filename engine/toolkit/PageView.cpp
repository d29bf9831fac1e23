#include "engine/toolkit/PageView.h"

#include <algorithm>

#include "engine/core/Format.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/device/WebPages.h"
#include "engine/toolkit/Canvas.h"
#include "engine/toolkit/ScrollView.h"
#include "engine/toolkit/Text.h"

namespace {

constexpr float HeadingSizes[] = {1, 1.6f, 1.3f, 1.15f, 1, 1, 1};  // to plain text
constexpr float Gap = 0.6f;                                        // below a paragraph, to its size

std::string Hex(Color color) {
    const Color32 bytes = Maths::ToColor32(color);
    return Format("#{0:X2}{1:X2}{2:X2}", int(bytes.r), int(bytes.g), int(bytes.b));
}

}  // namespace

void PageView::OnLateStep() {
    const WebPageView& view = WebPages::Instance().View();
    SceneObject* list = &*scroll->content;
    list->SetActive(view.visible);
    const float width = list->place.Rect()->Width();
    if (!view.visible || (page_ == view.page && width_ == width)) return;
    page_ = view.page;
    width_ = width;
    Show(*page_);
}

void PageView::Show(const WebPage& page) {
    SceneObject* list = &*scroll->content;
    for (SceneObject* old : list->Children()) Destroy(old);
    links_.clear();
    const size_t mark = page.url.find('#');
    const std::string wanted = mark == page.url.npos ? "" : page.url.substr(mark + 1);
    float top = 0, begin = 0;  // where the address leads
    for (const WebPage::Paragraph& each : page.paragraphs) {
        Text* text = Clone(&*paragraph, list);
        text->Host()->SetActive(true);
        text->hasMarkup = std::ranges::any_of(each.runs, [](const WebPage::Run& run) { return !run.link.empty(); });
        text->size *= HeadingSizes[std::clamp(each.heading, 0, 6)];
        if (each.heading > 0) {
            text->style = FontStyle::Bold;
            text->color = headingColor;
            if (top > 0) top += text->size * Gap;
        }
        if (!each.id.empty() && each.id == wanted) begin = top;
        for (const WebPage::Run& run : each.runs) {
            const size_t begin = text->text.size();
            text->text += run.link.empty() ? run.text : "<color=" + Hex(linkColor) + ">" + run.text + "</color>";
            if (!run.link.empty()) links_.push_back({text, begin, text->text.size(), run.link});
        }
        Rectangle& place = *text->Place().Rect();
        place.SetAnchoredPosition({place.AnchoredPosition().x, -top});
        const float height = text->PreferredHeight();
        place.SetSizeDelta({place.SizeDelta().x, height});
        top += height + text->size * Gap;
    }
    Rectangle& place = *list->place.Rect();
    place.SetSizeDelta({place.SizeDelta().x, std::max(top, begin > 0 ? begin + list->Parent()->place.Rect()->Height() : 0)});
    scroll->Stop();
    place.SetAnchoredPosition({place.AnchoredPosition().x, begin});
}

void PageView::OnPointerClick(const PointerEvent& event) {
    for (const Link& link : links_) {
        const auto local = link.text ? Canvases::ToLocal(*link.text->Host(), event.position) : std::nullopt;
        if (!local || !link.text->Place().Rect()->Local().Contains(*local)) continue;
        const size_t byte = link.text->ByteAt(*local);
        if (byte >= link.begin && byte <= link.end) return WebPages::Instance().Follow(link.url);
    }
}

DESCRIBE(PageView, FIELDS(scroll, paragraph, headingColor, linkColor))
