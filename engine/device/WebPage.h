// A web page reduced to its texts, pictures and links, and where the web view shows it.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/core/Vector.h"
#include "engine/draw/Sprite.h"

struct WebPage {
    struct Run {
        std::string text;  // may hold line feeds
        std::string link;  // the whole address it leads to, or ""
        std::string picture;  // the whole address of one, or ""; the text stands in for it
        Vector2 size;         // of the picture as the page wants it; 0: its own
        std::string caption;  // below the picture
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
    std::unordered_map<std::string, Asset<Sprite>> pictures;  // of the page, as they come; none for those that can't be shown
    bool hasAllPictures = true;
};
