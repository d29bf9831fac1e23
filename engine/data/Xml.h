// Reads and writes XML as a stream of items.
#pragma once
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

class XmlError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// Skips texts that are only white space. Read throws an XmlError when it reaches malformed text.
class XmlReader {
public:
    enum class Item { Element, Text, EndElement, Other };

    explicit XmlReader(std::string text);
    ~XmlReader();

    bool Read();  // moves to the next item; false at the end
    Item Kind() const;
    std::string Name() const;                                             // without prefix
    std::string Value() const;                                            // the characters of a Text item
    bool IsEmptyElement() const;                                          // closes itself: no EndElement follows
    std::vector<std::pair<std::string, std::string>> Attributes() const;  // names (with prefix) and values, in the document's order

private:
    struct Work;
    std::unique_ptr<Work> work_;
};

class XmlWriter {
public:
    explicit XmlWriter(std::string_view encoding = "UTF-8");  // indents by one tab
    ~XmlWriter();

    void StartElement(std::string_view name);
    void Attribute(std::string_view name, std::string_view value);
    void Text(std::string_view text);
    void EndElement();
    std::string Finish();  // returns the whole document

private:
    struct Work;
    std::unique_ptr<Work> work_;
};
