/*
 * Turns XML into a compact outline to check the reader, and feeds the writer's result through the
 * same outline to check that both agree. Faults in a document surface as XmlError while the
 * outline is being built.
 */
#include "engine/data/Xml.h"

#include <gtest/gtest.h>

namespace {
// End tags are written without a name, and items of kind Other as "~", so that the expected
// strings stay short.
std::string Outline(const std::string& text) {
    XmlReader reader(text);
    std::string out;
    while (reader.Read()) {
        switch (reader.Kind()) {
            case XmlReader::Item::Element:
                out += "<" + reader.Name();
                for (auto& [name, value] : reader.Attributes()) out += " " + name + "=" + value;
                out += reader.IsEmptyElement() ? "/>" : ">";
                break;
            case XmlReader::Item::Text: out += reader.Value(); break;
            case XmlReader::Item::EndElement: out += "</>"; break;
            case XmlReader::Item::Other: out += "~"; break;
        }
    }
    return out;
}
}  // namespace

TEST(Xml, ReadsAStreamOfItems) {
    // Elements lose their prefix but attributes keep it. The declaration and the blanks between
    // elements yield no item.
    EXPECT_EQ(Outline("<?xml version='1.0'?>\n<p:a xmlns:p='u' z='2' p:b='1 &amp; 2'>\n  <c>5 &lt; 6</c> <d/><!-- x -->\n</p:a>"),
              "<a xmlns:p=u z=2 p:b=1 & 2><c>5 < 6</><d/>~</>");
    for (auto text : {"", "<a>", "<a></b>", "<a/><b/>", "text", "<a b=1/>"}) EXPECT_THROW(Outline(text), XmlError) << text;
}

TEST(Xml, WritesWhatItReads) {
    XmlWriter writer;
    writer.StartElement("a");
    writer.Attribute("x", "\"<1>\"");
    writer.StartElement("b");
    writer.Text("5 & 6");
    writer.EndElement();
    writer.EndElement();
    std::string text = writer.Finish();
    // Children are indented on lines of their own, but text stays unbroken within its element.
    EXPECT_NE(text.find("\n\t<b>5 &amp; 6</b>\n"), text.npos) << text;
    EXPECT_EQ(Outline(text), "<a x=\"<1>\"><b>5 & 6</></>");
}

// A document can't make the reader fetch files.
TEST(Xml, OutsideEntitiesStayClosed) {
    std::string text = "<!DOCTYPE a [<!ENTITY e SYSTEM 'file:///etc/hostname'>]><a>&e;</a>";
    EXPECT_EQ(Outline(text), "~<a>~</>");
}
