// A web page reduced to its texts, pictures and links, and the state of the web view that shows it.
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
        std::string text;     // may hold line feeds
        std::string link;     // the whole address to which it leads, or ""
        std::string picture;  // the whole address of a picture, or ""; if it can't be loaded, the caption is shown, or else the text
        Vector2 size;         // the picture's size as the page sets it; a side that the page doesn't set is 0
        std::string caption;  // below the picture
    };
    struct Paragraph {
        int heading = 0;  // 1 (the largest) to 6; 0 is plain text
        std::vector<Run> runs;
        std::string id;  // an address that ends in "#id" leads to this paragraph
    };

    std::string url;
    std::string title;
    std::vector<Paragraph> paragraphs;

    static WebPage FromHtml(std::string url, std::string_view html, const std::string& encoding = "");
    static WebPage FromText(std::string url, std::string_view text);
};

struct WebPageView {
    bool visible = false;
    Rect area;                                       // logical units, y from the top
    float left = 0, top = 0, right = 0, bottom = 0;  // padding inside the area
    std::shared_ptr<const WebPage> page;             // a new object for each page that is shown; never null
    // By address, added when they arrive; null for those that can't be shown.
    std::unordered_map<std::string, Asset<Sprite>> pictures;
    bool hasAllPictures = true;
};
