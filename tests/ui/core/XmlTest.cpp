/*
 * Parses small documents, reads them by path and type, and sends one through a file and back. The
 * root node lies above the document's own element, so paths start with that element's name, as in
 * "a/b". Wrong input and missing required items throw XmlError, while plain lookups return an
 * empty result.
 */
#include <gtest/gtest.h>

#include "engine/data/Files.h"
#include "engine/data/Xml.h"
#include "ui/core/VyxoXmlAnalyzer.h"

using namespace Vyxo;

TEST(XmlTree, ReadsLooksUpAndWrites) {
    VyxoXmlAnalyzer analyzer;
    analyzer.AnalyzeXml("<?xml version='1.0'?><!-- note --><a x='1'>dropped<b>5</b><b> true </b><c><d/></c></a>");
    const VyxoXmlNode& root = *analyzer.GetRootNode();
    const auto a = root[0];
    EXPECT_EQ(a->NodeInfo.AttributeMap.at("x"), "1");
    EXPECT_EQ(a->GetStringValue(), "");
    // Extra slashes are ignored, and the first of several matches is taken.
    EXPECT_EQ(root["/a//b/"]->GetIntValue(), 5);
    const auto both = root.GetChildNodeList("a/b");
    ASSERT_EQ(both.size(), 2u);
    EXPECT_TRUE(both[1]->GetBoolalueValue());
    EXPECT_EQ(both[1]->GetIntValue(7), 7);
    EXPECT_THROW(both[1]->GetIntValue(), XmlError);
    EXPECT_EQ(root["a/c/d"]->GetNodePath(), "a/c/d");
    EXPECT_EQ(both[1]->GetNodeNest(), 2);
    EXPECT_FALSE(root["a/x"]);
    EXPECT_TRUE(root.GetChildNodeList("x/b").empty());
    try {
        a->CheckNodePath("x/y");
        FAIL();
    } catch (const XmlError& error) {
        EXPECT_STREQ(error.what(), "Not Exist Node Path\nNodeFullPath : a/x/y");
    }
    EXPECT_THROW(a->CheckAttribute("y"), XmlError);

    const std::string path = Files::Join(Files::TemporaryFolder(), "tree.xml");
    root.Clone()->WriteXmlFile(path);
    analyzer.AnalyzeXmlFile(path);
    // The file was read into a new tree, so the root is fetched again.
    EXPECT_EQ((*analyzer.GetRootNode())["a/b"]->GetIntValue(), 5);

    EXPECT_THROW(analyzer.AnalyzeXml("<a><b></a>"), XmlError);
    // A failed parse leaves no earlier tree behind.
    EXPECT_FALSE(analyzer.GetRootNode());
    EXPECT_THROW(analyzer.AnalyzeXmlFile(path + ".missing"), XmlError);
}
