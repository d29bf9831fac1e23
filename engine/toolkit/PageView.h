// Shows what the web view holds: a page's texts, one below the other. Touched links are followed.
#pragma once
#include <memory>
#include <vector>

#include "engine/core/SceneBehaviour.h"
#include "engine/core/Vector.h"
#include "engine/toolkit/PointerEvents.h"

class ScrollView;
class Text;
struct WebPage;

class PageView : public SceneBehaviour, public IPointerClick {
    COMPONENT(PageView, SceneBehaviour)
public:
    Ref<ScrollView> scroll;      // its content holds the texts and is made as high as they are
    Ref<Text> paragraph;         // copied for each; its size is that of plain text
    Color headingColor{0, 0, 0, 1}, linkColor{0, 0, 1, 1};

    void OnLateStep() override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    struct Link {
        Ref<Text> text;
        size_t begin, end;  // in the text, in bytes
        std::string url;
    };
    void Show(const WebPage& page);

    std::shared_ptr<const WebPage> page_;
    float width_ = 0;
    std::vector<Link> links_;
};
