// Shows the page of the web view (WebPages): its texts, one below the other, and its pictures in rows. Touched links are followed.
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
    Ref<ScrollView> scroll;  // its content gets the page's texts and pictures, and their height
    Ref<Text> paragraph;     // copied for each piece of text; its font size is that of plain text
    Ref<Image> picture;      // copied for each picture; the text of its child is the caption
    Ref<Image> button;       // copied for each paragraph (not heading) that is only a text link; null: such links are shown as text
    Color headingColor{0, 0, 0, 1}, linkColor{0, 0, 1, 1};

    void OnLateStep() override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    struct Link {
        Ref<Element> element;
        size_t begin, end;  // the link's range in a text, in bytes
        std::string url;
    };
    struct Frame {
        Ref<Image> image;
        std::string picture;
    };
    using Runs = std::span<const WebPage::Run>;
    void Show(const WebPageView& view);
    float AddText(Runs runs, int heading, float top);  // the three Add functions return the height of what they add
    float AddButton(const WebPage::Run& link, float top);
    float AddPictures(Runs runs, const WebPageView& view, float top);

    std::shared_ptr<const WebPage> page_;
    float width_ = 0, begin_ = 0;  // begin_: the place that the address's #id leads to
    bool hasAllPictures_ = false;
    std::vector<Link> links_;
    std::vector<Frame> frames_;  // images whose pictures may still arrive
};
