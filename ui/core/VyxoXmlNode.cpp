/*
 * Searches, describes, copies and writes a tree in which nodes own their children through shared
 * pointers and know their parent by a plain pointer. The two links are set separately: lookups by
 * path follow the child lists down, while depth, root and full path follow the parents up, so a
 * node needs both. Lookups give null or an empty list for missing nodes; the checks, and the
 * conversions without a fallback, throw instead.
 */
#include "ui/core/VyxoXmlNode.h"

#include <optional>

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/Xml.h"

namespace Vyxo {
namespace {

// Empty names are dropped, so "/a//b/" means the same as "a/b", and "/" gives no names at all.
std::vector<std::string> Names(std::string_view path) {
    std::vector<std::string> names = Strings::Split(path, "/");
    std::erase(names, "");
    return names;
}

std::optional<bool> ParseBool(std::string_view text) {
    const std::string word = Strings::Upper(Strings::Trim(text));
    if (word == "TRUE") return true;
    if (word == "FALSE") return false;
    return {};
}

}  // namespace

// Children that other code still holds become root nodes.
VyxoXmlNode::~VyxoXmlNode() {
    // A child can be listed here and still name another parent, as AddChildNode doesn't touch that
    // link; such a link is left alone.
    for (const Node& child : childNodeList_)
        if (child->parentNode_ == this) child->parentNode_ = nullptr;
}

void VyxoXmlNode::AddChildNode(Node child) {
    if (child.get() != this) childNodeList_.push_back(std::move(child));
}

// Goes down one level per name, takes the first match and doesn't turn back: if the first a has no
// b, "a/b" gives null even if a second a has one. An empty path gives null, not this node.
VyxoXmlNode::Node VyxoXmlNode::operator[](std::string_view path) const {
    Node found;
    for (const std::string& name : Names(path)) {
        const auto& children = found ? found->childNodeList_ : childNodeList_;
        Node next;
        for (const Node& child : children)
            if (child->NodeInfo.TagName == name) {
                next = child;
                break;
            }
        if (!next) return nullptr;
        found = next;
    }
    return found;
}

std::vector<VyxoXmlNode::Node> VyxoXmlNode::GetChildNodeList(std::string_view path) const {
    const std::vector<std::string> names = Names(path);
    std::vector<Node> found;
    if (names.empty()) return found;
    const VyxoXmlNode* parent = this;
    Node above;
    // For "a/b/c", way becomes "a/b/" and finds the one parent whose c children are collected.
    // With a single name, the parent is this node.
    if (names.size() > 1) {
        std::string way;
        for (size_t i = 0; i + 1 < names.size(); ++i) way += names[i] + "/";
        above = (*this)[way];
        parent = above.get();
    }
    if (!parent) return found;
    for (const Node& child : parent->childNodeList_)
        if (child->NodeInfo.TagName == names.back()) found.push_back(child);
    return found;
}

const VyxoXmlNode* VyxoXmlNode::GetRootNode() const {
    const VyxoXmlNode* node = this;
    while (node->parentNode_) node = node->parentNode_;
    return node;
}

int VyxoXmlNode::GetNodeNest() const { return parentNode_ ? parentNode_->GetNodeNest() + 1 : 0; }

std::string VyxoXmlNode::GetNodePath() const {
    // The root made for a document adds nothing, so an item in config gives "config/item". Another
    // node without a parent, such as a clone, starts the path with its own name.
    if (!parentNode_) return NodeInfo.TagName == RootTag ? "" : NodeInfo.TagName;
    const std::string above = parentNode_->GetNodePath();
    return above.empty() ? NodeInfo.TagName : above + "/" + NodeInfo.TagName;
}

void VyxoXmlNode::CheckNodePath(std::string_view path, std::string_view message) const {
    if (!(*this)[path]) throw XmlError(Strings::Replace(message, "{Path}", GetNodePath() + "/" + std::string(path)));
}
void VyxoXmlNode::CheckAttribute(const std::string& name, std::string_view message) const {
    if (!NodeInfo.AttributeMap.contains(name)) throw XmlError(Strings::Replace(message, "{Path}", GetNodePath() + "/" + name));
}

void VyxoXmlNode::RaiseUnreadable(std::string_view type) const {
    throw XmlError(Format("このノードに含まれる要素は{0}型に変換出来ません\nノードパス : {1}\n要素 : {2}\n", type, GetNodePath(), NodeInfo.Value));
}

int VyxoXmlNode::GetIntValue() const {
    const auto value = Numbers::ParseInt(NodeInfo.Value);
    // RaiseUnreadable throws, so the 0 is never returned; it only gives the expression its type.
    return value ? *value : (RaiseUnreadable("int"), 0);
}
int VyxoXmlNode::GetIntValue(int fallback) const { return Numbers::ParseInt(NodeInfo.Value).value_or(fallback); }
float VyxoXmlNode::GetFloatValue() const {
    const auto value = Numbers::ParseFloat(NodeInfo.Value);
    return value ? *value : (RaiseUnreadable("float"), 0.0f);
}
float VyxoXmlNode::GetFloatValue(float fallback) const { return Numbers::ParseFloat(NodeInfo.Value).value_or(fallback); }
bool VyxoXmlNode::GetBoolalueValue() const {
    const auto value = ParseBool(NodeInfo.Value);
    return value ? *value : (RaiseUnreadable("bool"), false);
}
bool VyxoXmlNode::GetBoolalueValue(bool fallback) const { return ParseBool(NodeInfo.Value).value_or(fallback); }

VyxoXmlNode::Node VyxoXmlNode::Clone() const {
    auto copy = std::make_shared<VyxoXmlNode>();
    copy->NodeInfo = NodeInfo;
    for (const Node& child : childNodeList_) {
        Node below = child->Clone();
        // The parent is the new node, so paths in the copy don't lead into the old tree.
        below->parentNode_ = copy.get();
        copy->childNodeList_.push_back(std::move(below));
    }
    return copy;
}

// Leaves out the node itself, which keeps the root's made-up tag out of the document. An element's
// text comes before its children, and its attributes are sorted by name, as the map keeps them.
void VyxoXmlNode::Write(XmlWriter& writer) const {
    for (const Node& child : childNodeList_) {
        writer.StartElement(child->NodeInfo.TagName);
        for (const auto& [name, value] : child->NodeInfo.AttributeMap) writer.Attribute(name, value);
        if (!child->NodeInfo.Value.empty()) writer.Text(child->NodeInfo.Value);
        child->Write(writer);
        writer.EndElement();
    }
}

void VyxoXmlNode::WriteXmlFile(const std::string& path, std::string_view encoding) const {
    XmlWriter writer(encoding);
    Write(writer);
    // The document is complete in memory before the file is touched.
    if (!Files::Replace(path, writer.Finish())) throw XmlError("can't write " + path);
}

}  // namespace Vyxo
