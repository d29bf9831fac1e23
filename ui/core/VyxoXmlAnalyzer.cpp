/*
 * Builds a node tree from the events of an XML reader, keeping a pointer to the node that is open.
 * A start tag hangs a new node below it and steps down, an end tag steps up. The tree stays local
 * until the text is read to its end, so an exception leaves no half-built one.
 */
#include "ui/core/VyxoXmlAnalyzer.h"

#include "engine/data/Files.h"
#include "engine/data/Xml.h"

namespace Vyxo {

void VyxoXmlAnalyzer::AnalyzeXml(std::string xml) {
    rootNode_ = nullptr;
    auto root = std::make_shared<VyxoXmlNode>(std::string(VyxoXmlNode::RootTag));
    VyxoXmlNode* current = root.get();
    XmlReader reader(std::move(xml));
    while (reader.Read()) {
        switch (reader.Kind()) {
            case XmlReader::Item::Element: {
                auto node = std::make_shared<VyxoXmlNode>(reader.Name());
                node->SetParentNode(current);
                for (auto& [name, value] : reader.Attributes()) node->NodeInfo.AttributeMap[name] = value;
                VyxoXmlNode* opened = node.get();
                current->AddChildNode(std::move(node));
                // An empty element brings no EndElement that would step up again, so it mustn't
                // become the open node.
                if (!reader.IsEmptyElement()) current = opened;
                break;
            }
            case XmlReader::Item::Text: current->NodeInfo.Value = reader.Value(); break;
            case XmlReader::Item::EndElement:
                if (current->GetChildNodeListValue()) current->NodeInfo.Value.clear();  // text between elements doesn't count
                current = current->GetParentNode();
                break;
            case XmlReader::Item::Other: break;
        }
    }
    rootNode_ = std::move(root);
}

void VyxoXmlAnalyzer::AnalyzeXmlFile(const std::string& path) {
    rootNode_ = nullptr;
    auto text = Files::Read(path);
    if (!text) throw XmlError("can't read " + path);
    AnalyzeXml(std::move(*text));
}

}  // namespace Vyxo
