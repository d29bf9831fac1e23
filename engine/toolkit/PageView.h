// Shows what the web view holds: a page's texts, one below the other, and its pictures in rows. Touched links are followed.
#pragma once
#include <memory>
#include <span>
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/core/Vector.h"
#include "engine/device/WebPage.h"
#include "engine/toolkit/PointerEvents.h"

class Element;
class Image;
class ScrollView;
class Text;

class PageView : public SceneBehaviour, public IPointerClick {
    COMPONENT(PageView, SceneBehaviour)
public:
    Ref<ScrollView> scroll;      // its content holds the texts and is made as high as they are
    Ref<Text> paragraph;         // copied for each; its size is that of plain text
    Ref<Image> picture;          // copied for each; the text below it is its caption
    Ref<Image> button;           // copied for each paragraph that is only a link, with its words; none: it looks like others
    Color headingColor{0, 0, 0, 1}, linkColor{0, 0, 1, 1};

    void OnLateStep() override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    struct Link {
        Ref<Element> element;
        size_t begin, end;  // in a text, in bytes
        std::string url;
    };
    struct Frame {
        Ref<Image> image;
        std::string picture;
    };
    using Runs = std::span<const WebPage::Run>;
    void Show(const WebPageView& view);
    float AddText(Runs runs, int heading, float top);  // these return how high it is
    float AddButton(const WebPage::Run& link, float top);
    float AddPictures(Runs runs, const WebPageView& view, float top);

    std::shared_ptr<const WebPage> page_;
    float width_ = 0, begin_ = 0;  // where the address leads
    bool hasAllPictures_ = false;
    std::vector<Link> links_;
    std::vector<Frame> frames_;  // of pictures that may still come
};
