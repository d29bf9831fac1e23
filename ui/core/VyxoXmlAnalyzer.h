// Reads XML into a tree of nodes.
#pragma once
#include "ui/core/VyxoXmlNode.h"

namespace Vyxo {

class VyxoXmlAnalyzer {
public:
    // Raise an XmlError for malformed text and for files that can't be read; there is no tree then.
    void AnalyzeXml(std::string xml);
    void AnalyzeXmlFile(const std::string& path);

    // The child of this node is the document's top element.
    const VyxoXmlNode::Node& GetRootNode() const { return rootNode_; }

private:
    VyxoXmlNode::Node rootNode_;
};

}  // namespace Vyxo
