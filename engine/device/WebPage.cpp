/*
 * Turns HTML or plain text into the paragraphs and runs of a WebPage. FromHtml lets libxml2 build
 * a tree, and Reader walks it depth first, adding words and pictures to the page. Block elements
 * only set a flag; Runs creates the paragraph when the next word or picture arrives, so empty
 * blocks leave none behind. The link, heading, id and pending blank are carried from node to node
 * in the Reader's fields.
 */
#include "engine/device/WebPage.h"

#include <algorithm>

#include <libxml/HTMLparser.h>
#include <strings.h>

#include "engine/core/Numbers.h"
#include "engine/link/Address.h"

namespace {

std::string Chars(const xmlChar* text) { return text ? reinterpret_cast<const char*>(text) : ""; }

bool IsOneOf(std::string_view name, std::initializer_list<std::string_view> names) { return std::ranges::find(names, name) != names.end(); }

// Each paragraph gets a run as soon as Runs has created it. Other methods rely on this when they
// call runs.back() after checking only that there are paragraphs.
class Reader {
public:
    explicit Reader(WebPage& page) : page_(page) {}

    void Walk(const xmlNode* node) {
        for (; node; node = node->next) {
            if (node->type == XML_TEXT_NODE || node->type == XML_CDATA_SECTION_NODE) Add(Chars(node->content));
            else if (node->type == XML_ELEMENT_NODE) Element(node);
        }
    }

private:
    void Element(const xmlNode* node) {
        std::string name = Chars(node->name);
        if (IsOneOf(name, {"script", "style", "template"})) return;
        if (name == "title") {
            // A second Reader collects the title in a page of its own, so its white space is
            // reduced as usual and its words stay out of the text.
            WebPage title;
            Reader(title).Walk(node->children);
            if (!title.paragraphs.empty()) page_.title = title.paragraphs[0].runs[0].text;
            return;
        }
        if (name == "br") return Break();
        if (name == "img") return AddPicture(node);
        // A caption without a picture directly before it goes on below and becomes ordinary text.
        if (name == "figcaption" && AddCaption(node)) return;
        if (name == "a") {
            // The outer link returns after the children, so words behind the element don't lead to
            // its address.
            std::string outer = std::exchange(link_, Address::Resolve(page_.url, Attribute(node, "href")));
            Walk(node->children);
            link_ = std::move(outer);
            return;
        }
        bool isHeading = name.size() == 2 && name[0] == 'h' && name[1] >= '1' && name[1] <= '6';
        // The id waits for the next new paragraph, and a later one replaces it: a word in <div
        // id="a"><p id="b"> gets "b".
        if (std::string id = Attribute(node, "id"); !id.empty()) id_ = std::move(id);
        bool isBlock =
            isHeading || IsOneOf(name, {"p",       "div",    "ul",     "ol",   "li",  "dl",   "dt",  "dd",         "table", "tr",  "section",
                                        "article", "header", "footer", "main", "nav", "form", "pre", "blockquote", "hr",    "body"});
        // Set before and after the children, the flag also separates text that follows the block.
        // Nested blocks merely set it again: <div><p>a</p></div> gives one paragraph.
        if (isBlock) starts_ = true;
        // "h2" gives 2. Elements inside a heading inherit its level, until the outer level is
        // restored.
        int outer = std::exchange(heading_, isHeading ? name[1] - '0' : heading_);
        if (name == "li") Add("・ ");
        Walk(node->children);
        heading_ = outer;
        if (isBlock) starts_ = true;
        // Keeps neighbouring cells apart: "a" and "b" in one row become "a b".
        if (IsOneOf(name, {"td", "th"})) Add(" ");
    }

    // A missing attribute gives "". The value is a copy made by libxml2, which xmlFree must
    // release.
    static std::string Attribute(const xmlNode* node, const char* name) {
        xmlChar* value = xmlGetProp(const_cast<xmlNode*>(node), reinterpret_cast<const xmlChar*>(name));
        std::string text = Chars(value);
        xmlFree(value);
        return text;
    }

    void AddPicture(const xmlNode* node) {
        const std::string source = Attribute(node, "src"), url = source.empty() ? "" : Address::Resolve(page_.url, source);
        if (Address::Origin(url).empty()) return Add(Attribute(node, "alt"));
        // Sizes are limited to 0 to 4096: "9000" becomes 4096, and text that isn't a number
        // becomes 0.
        const auto side = [&](const char* name) { return float(std::clamp(Numbers::ParseInt(Attribute(node, name)).value_or(0), 0, 4096)); };
        Runs().push_back({Attribute(node, "alt"), link_, url, {side("width"), side("height")}});
        blank_ = false;
    }

    // Adds a caption to the picture that directly precedes it. False if no picture does.
    bool AddCaption(const xmlNode* node) {
        if (starts_ || page_.paragraphs.empty() || page_.paragraphs.back().runs.back().picture.empty()) return false;
        WebPage words;
        Reader(words).Walk(node->children);
        std::string& caption = page_.paragraphs.back().runs.back().caption;
        // Only the words are kept, without links; paragraphs "A" and "B" become "A\nB".
        for (const WebPage::Paragraph& paragraph : words.paragraphs) {
            if (!caption.empty()) caption += '\n';
            for (const WebPage::Run& run : paragraph.runs) caption += run.text;
        }
        return true;
    }

    std::vector<WebPage::Run>& Runs() {
        if (starts_ || page_.paragraphs.empty()) page_.paragraphs.push_back({heading_, {}, std::exchange(id_, {})});
        starts_ = false;
        return page_.paragraphs.back().runs;
    }

    // White space of any length counts as one blank between words.
    void Add(const std::string& text) {
        // White space is only noted in blank_, which Put writes before the next word. So "a  b "
        // gives "a b", and the last blank waits for a word that may come from another node.
        for (size_t at = 0; at < text.size();) {
            size_t word = text.find_first_not_of(" \t\r\n\f", at);
            if (word > at) blank_ = true;
            if (word == text.npos) return;
            size_t end = std::min(text.size(), text.find_first_of(" \t\r\n\f", word));
            Put(text.substr(word, end - word));
            at = end;
        }
    }

    void Put(const std::string& word) {
        auto& runs = Runs();
        const bool isBehindPicture = !runs.empty() && !runs.back().picture.empty();
        // No blank is written at a paragraph's start, behind a picture or after a line feed.
        bool blank = blank_ && !runs.empty() && !isBehindPicture && !runs.back().text.ends_with('\n');
        if (runs.empty() || isBehindPicture || runs.back().link != link_) {
            // The blank goes to the end of the old run, so that a link doesn't begin with one:
            // "see <a>this</a>" gives the runs "see " and "this".
            if (blank) runs.back().text += ' ';
            runs.push_back({"", link_});
        } else if (blank) {
            runs.back().text += ' ';
        }
        runs.back().text += word;
        blank_ = false;
    }

    void Break() {
        // A break at the start of a paragraph or behind a picture adds nothing.
        if (!starts_ && !page_.paragraphs.empty() && page_.paragraphs.back().runs.back().picture.empty())
            page_.paragraphs.back().runs.back().text += '\n';
        blank_ = false;
    }

    WebPage& page_;
    std::string link_;
    std::string id_;  // the id that the next paragraph gets
    int heading_ = 0;
    bool starts_ = true;  // the next word or picture begins a new paragraph
    bool blank_ = false;
};

}  // namespace

WebPage WebPage::FromHtml(std::string url, std::string_view html, const std::string& encoding) {
    WebPage page{.url = std::move(url)};
    // Pages are UTF-8 unless they or their server say otherwise.
    constexpr std::string_view mark = "charset=";
    std::string_view head = html.substr(0, 1024);
    // Only the page's letters are lowered, so the mark itself must be in lower case. "CHARSET=" is
    // found, too.
    bool saysSo = std::ranges::search(head, mark, [](char a, char b) { return std::tolower(a) == b; }).begin() != head.end();
    // The caller's encoding comes first. A null decoder leaves it to libxml2 to find the one that
    // the page declares.
    const char* decoder = !encoding.empty() ? encoding.c_str() : saysSo ? nullptr : "UTF-8";
    constexpr int options = HTML_PARSE_RECOVER | HTML_PARSE_NOERROR | HTML_PARSE_NOWARNING | HTML_PARSE_NONET;
    htmlDocPtr tree = htmlReadMemory(html.data(), static_cast<int>(html.size()), nullptr, decoder, options);
    if (!tree) return page;
    Reader(page).Walk(xmlDocGetRootElement(tree));
    xmlFreeDoc(tree);
    return page;
}

WebPage WebPage::FromText(std::string url, std::string_view text) {
    WebPage page{.url = std::move(url)};
    // The whole text becomes one run with its line feeds. Empty text adds no paragraph.
    if (!text.empty()) page.paragraphs.push_back({0, {{std::string(text), ""}}});
    return page;
}
