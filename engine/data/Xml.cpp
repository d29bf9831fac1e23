/*
 * Wraps libxml2's reader and writer so that callers deal only with standard strings and XmlError.
 * Read moves the reader on, and Kind, Name, Value and Attributes then describe the item where it
 * stands. Errors that the library reports through its callback are kept in Work until Read throws
 * them. The writer collects the document in memory and checks the writing calls' results; Finish
 * hands the text out and must be the last call.
 */
#include "engine/data/Xml.h"

#include <libxml/xmlreader.h>
#include <libxml/xmlwriter.h>

namespace {
// Without this, the library prepares itself at its first use, which fails if several threads begin at once.
const bool isXmlReady = (xmlInitParser(), true);

// The pointer lives only as long as the string. A temporary is fine as an argument, since it lasts
// until the whole call expression ends.
const xmlChar* Chars(const std::string& text) { return reinterpret_cast<const xmlChar*>(text.c_str()); }
// The library returns null for a missing name or value, and a std::string must not be made from
// null.
std::string Text(const xmlChar* text) { return text ? reinterpret_cast<const char*>(text) : ""; }
}  // namespace

struct XmlReader::Work {
    std::string text;  // the reader uses it without a copy
    xmlTextReaderPtr reader = nullptr;
    std::string error;

    // Keeps the first error only, as later ones are often its consequences. Warnings are ignored.
    static void OnError(void* self, const xmlError* error) {
        auto& work = *static_cast<Work*>(self);
        if (error->level >= XML_ERR_ERROR && work.error.empty())
            work.error = "malformed XML in line " + std::to_string(error->line) + ": " + (error->message ?: "");
    }
};

XmlReader::XmlReader(std::string text) : work_(std::make_unique<Work>()) {
    // Moved before the reader is made, because the reader keeps pointing to the characters of this
    // member.
    work_->text = std::move(text);
    // XML_PARSE_NONET keeps the library from loading anything over the network for a document.
    work_->reader = xmlReaderForMemory(work_->text.data(), static_cast<int>(work_->text.size()), nullptr, nullptr, XML_PARSE_NONET);
    if (!work_->reader) throw XmlError("malformed XML");
    xmlTextReaderSetStructuredErrorHandler(work_->reader, reinterpret_cast<xmlStructuredErrorFunc>(reinterpret_cast<void*>(&Work::OnError)),
                                           work_.get());
}

XmlReader::~XmlReader() { xmlFreeTextReader(work_->reader); }

bool XmlReader::Read() {
    int state, type;
    do {
        state = xmlTextReaderRead(work_->reader);
        type = xmlTextReaderNodeType(work_->reader);
    } while (state == 1 && (type == XML_READER_TYPE_WHITESPACE || type == XML_READER_TYPE_SIGNIFICANT_WHITESPACE));
    // Both signs count: a stored error is thrown even if the state isn't negative, and a failure
    // without a stored error gets the general text.
    if (state < 0 || !work_->error.empty()) throw XmlError(work_->error.empty() ? "malformed XML" : work_->error);
    return state == 1;
}

XmlReader::Item XmlReader::Kind() const {
    switch (xmlTextReaderNodeType(work_->reader)) {
        case XML_READER_TYPE_ELEMENT: return Item::Element;
        case XML_READER_TYPE_END_ELEMENT: return Item::EndElement;
        // CDATA sections have a type of their own in the library, so they come out as Other, like
        // comments.
        case XML_READER_TYPE_TEXT: return Item::Text;
        default: return Item::Other;
    }
}

std::string XmlReader::Name() const { return Text(xmlTextReaderConstLocalName(work_->reader)); }
std::string XmlReader::Value() const { return Text(xmlTextReaderConstValue(work_->reader)); }
bool XmlReader::IsEmptyElement() const { return xmlTextReaderIsEmptyElement(work_->reader) == 1; }

std::vector<std::pair<std::string, std::string>> XmlReader::Attributes() const {
    std::vector<std::pair<std::string, std::string>> attributes;
    while (xmlTextReaderMoveToNextAttribute(work_->reader) == 1)
        attributes.emplace_back(Text(xmlTextReaderConstName(work_->reader)), Text(xmlTextReaderConstValue(work_->reader)));
    // The loop has left the reader on an attribute. Without this step, Name and Kind would
    // describe that attribute instead of the element.
    xmlTextReaderMoveToElement(work_->reader);
    return attributes;
}

struct XmlWriter::Work {
    xmlBufferPtr buffer = xmlBufferCreate();
    xmlTextWriterPtr writer = xmlNewTextWriterMemory(buffer, 0);
    // The writer goes first, since freeing it still writes to the buffer. It is null after Finish.
    ~Work() {
        if (writer) xmlFreeTextWriter(writer);
        xmlBufferFree(buffer);
    }
    // The library returns the number of bytes written or -1, so 0 is a success.
    void Check(int result) {
        if (result < 0) throw XmlError("this can't be written as XML");
    }
};

XmlWriter::XmlWriter(std::string_view encoding) : work_(std::make_unique<Work>()) {
    xmlTextWriterSetIndent(work_->writer, 1);
    xmlTextWriterSetIndentString(work_->writer, Chars("\t"));
    // An encoding that the library doesn't know fails here, so the constructor throws.
    work_->Check(xmlTextWriterStartDocument(work_->writer, nullptr, std::string(encoding).c_str(), nullptr));
}

XmlWriter::~XmlWriter() = default;

void XmlWriter::StartElement(std::string_view name) { work_->Check(xmlTextWriterStartElement(work_->writer, Chars(std::string(name)))); }
void XmlWriter::Attribute(std::string_view name, std::string_view value) {
    work_->Check(xmlTextWriterWriteAttribute(work_->writer, Chars(std::string(name)), Chars(std::string(value))));
}
void XmlWriter::Text(std::string_view text) { work_->Check(xmlTextWriterWriteString(work_->writer, Chars(std::string(text)))); }
void XmlWriter::EndElement() { work_->Check(xmlTextWriterEndElement(work_->writer)); }

std::string XmlWriter::Finish() {
    work_->Check(xmlTextWriterEndDocument(work_->writer));
    xmlFreeTextWriter(work_->writer);  // writes the rest to the buffer
    work_->writer = nullptr;
    return {reinterpret_cast<const char*>(xmlBufferContent(work_->buffer)), static_cast<size_t>(xmlBufferLength(work_->buffer))};
}
