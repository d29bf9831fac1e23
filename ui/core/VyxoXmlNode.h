// An XML document as a tree of names, attributes and texts.
#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

class XmlWriter;

namespace Vyxo {

// Paths are tag names joined by "/". Those passed to a node begin with one of its children, those of GetNodePath with the top element.
class VyxoXmlNode {
public:
    using Node = std::shared_ptr<VyxoXmlNode>;
    static constexpr std::string_view RootTag = "__SYS_ROOT__";

    struct VyxoXmlNodeInfo {
        std::string TagName;
        std::string Value;
        std::map<std::string, std::string> AttributeMap;
    };
    VyxoXmlNodeInfo NodeInfo;

    explicit VyxoXmlNode(std::string tagName = {}, std::string value = {}) : NodeInfo{std::move(tagName), std::move(value), {}} {}
    VyxoXmlNode(const VyxoXmlNode&) = delete;
    ~VyxoXmlNode();

    VyxoXmlNode* GetParentNode() const { return parentNode_; }
    void SetParentNode(VyxoXmlNode* parent) { parentNode_ = parent; }
    void AddChildNode(Node child);  // doesn't set the child's parent
    const std::vector<Node>& GetChildNodeList() const { return childNodeList_; }
    int GetChildNodeListValue() const { return int(childNodeList_.size()); }

    Node operator[](size_t index) const { return index < childNodeList_.size() ? childNodeList_[index] : nullptr; }
    Node operator[](std::string_view path) const;                     // for "a/b": the first b in the first a, or null
    std::vector<Node> GetChildNodeList(std::string_view path) const;  // for "a/b": all b in the first a

    const VyxoXmlNode* GetRootNode() const;
    int GetNodeNest() const;  // the number of nodes above
    std::string GetNodePath() const;

    // Raise an XmlError if the node or attribute doesn't exist. In the message, {Path} is replaced by its path.
    void CheckNodePath(std::string_view path, std::string_view message = "Not Exist Node Path\nNodeFullPath : {Path}") const;
    void CheckAttribute(const std::string& name, std::string_view message = "Not Exist Attribute Name\nNodeFullPath : {Path}") const;

    // If the text can't be converted to the type, functions with errorReturnValue return that value; the others raise an XmlError.
    const std::string& GetStringValue() const { return NodeInfo.Value; }
    int GetIntValue() const;
    int GetIntValue(int errorReturnValue) const;
    float GetFloatValue() const;
    float GetFloatValue(float errorReturnValue) const;
    bool GetBoolalueValue() const;
    bool GetBoolalueValue(bool errorReturnValue) const;

    Node Clone() const;  // copies all nodes below it, too; the copy has no parent
    // Writes the children as a document. Raises an error if it can't.
    void WriteXmlFile(const std::string& path, std::string_view encoding = "UTF-8") const;

private:
    [[noreturn]] void RaiseUnreadable(std::string_view type) const;
    void Write(XmlWriter& writer) const;

    VyxoXmlNode* parentNode_ = nullptr;
    std::vector<Node> childNodeList_;
};

}  // namespace Vyxo
