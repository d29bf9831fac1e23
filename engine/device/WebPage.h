// A web page reduced to its texts and links, and where the web view shows it.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Vector.h"

struct WebPage {
    struct Run {
        std::string text;  // may hold line feeds
        std::string link;  // the whole address it leads to, or ""
    };
    struct Paragraph {
        int heading = 0;  // 1 the largest to 6, 0 plain text
        std::vector<Run> runs;
        std::string id;    // an address that ends in "#id" leads here
    };

    std::string url;
    std::string title;
    std::vector<Paragraph> paragraphs;

    static WebPage FromHtml(std::string url, std::string_view html, const std::string& encoding = "");
    static WebPage FromText(std::string url, std::string_view text);
};

struct WebPageView {
    bool visible = false;
    Rect area;  // logical units, y from the top
    float left = 0, top = 0, right = 0, bottom = 0;  // padding inside the area
    std::shared_ptr<const WebPage> page;  // another object whenever another page is shown; never none
};
