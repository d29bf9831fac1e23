/*
 * Keeps a parsed JSON text as a flat array of nodes over one unescaped copy of the text, and
 * answers look-ups, conversions and writing from it. The parser sends its items to the tree, which
 * appends a node for each value, so the contents of a list or object follow it directly and
 * `after` skips them. A JsonValue is a shared pointer to that tree plus a node index, and the tree
 * doesn't change once it is parsed. Replay sends a value's items to a RecordReader or a JSON
 * writer, in the same calls that the tree got from the parser.
 */
#include "engine/data/JsonValue.h"

#include "engine/data/JsonText.h"
#include "engine/data/RecordReader.h"

// The text, unescaped in place, and its values in the order in which they stand there.
struct JsonTree {
    // For `[1,[2,3],4]` the nodes are the outer list, 1, the inner list, 2, 3 and 4. The inner
    // list has index 2, `count` 2 and `after` 5; the outer one has `count` 3 and `after` 6.
    struct Node {
        uint32_t text = 0, size = 0;  // position and length of a scalar's text; a flag has its value in `size`
        uint32_t key = 0, keySize = 0;
        uint32_t after = 0;  // index of the next node that isn't below it
        uint32_t count = 0;
        JsonValue::Kind kind = JsonValue::Kind::Missing;
    };
    std::string text;
    std::vector<Node> nodes;
    std::vector<uint32_t> lines;  // positions of the line breaks

    explicit JsonTree(std::string_view source) : text(JsonText::CopyWithRoom(source)) {
        // Nodes and `lines` hold positions in 32 bits.
        if (text.size() > UINT32_MAX) throw JsonError("More than 4 GB.", 1);
        // Must come before parsing, which moves characters and turns the escape \n into a real
        // line break.
        for (size_t at = text.find('\n'); at != text.npos; at = text.find('\n', at + 1)) lines.push_back(uint32_t(at));
        nodes.reserve(text.size() / 16 + 1);
        JsonText::Parse(text.data(), source, *this);
    }

    // ---- items, while parsing ----
    void Null() { Add(JsonValue::Kind::Null, {text.data(), 0}); }
    void Flag(bool flag) { Add(JsonValue::Kind::Flag, flag ? "true" : "false"); }
    void Number(std::string_view digits) { Add(JsonValue::Kind::Number, digits); }
    void Text(std::string_view content) { Add(JsonValue::Kind::Text, content); }
    void BeginObject() { Begin(JsonValue::Kind::Object); }
    void EndObject() { End(); }
    void BeginList() { Begin(JsonValue::Kind::List); }
    void EndList() { End(); }
    // Kept until the next Add, which gives it to the member's value.
    void Key(std::string_view name) { key_ = name; }

    std::string_view TextOf(const Node& node) const {
        if (node.kind == JsonValue::Kind::Flag) return node.size ? "true" : "false";
        return {text.data() + node.text, node.size};
    }
    std::string_view KeyOf(const Node& node) const { return {text.data() + node.key, node.keySize}; }

    // Sends a value and all below it to a reader or a writer.
    template <class Sink>
    void Replay(uint32_t index, Sink& sink) const {
        // The depth limit of the parser bounds this recursion, too.
        const Node& node = nodes[index];
        switch (node.kind) {
            case JsonValue::Kind::Null: sink.Null(); return;
            case JsonValue::Kind::Flag: sink.Flag(node.size); return;
            case JsonValue::Kind::Number: sink.Number(TextOf(node)); return;
            case JsonValue::Kind::Text: sink.Text(TextOf(node)); return;
            case JsonValue::Kind::List:
                sink.BeginList();
                for (uint32_t at = index + 1; at < node.after; at = nodes[at].after) Replay(at, sink);
                sink.EndList();
                return;
            case JsonValue::Kind::Object:
                sink.BeginObject();
                for (uint32_t at = index + 1; at < node.after; at = nodes[at].after) {
                    sink.Key(KeyOf(nodes[at]));
                    Replay(at, sink);
                }
                sink.EndObject();
                return;
            default: return;
        }
    }

    // A default JsonValue has no tree and gets a node of the kind Missing with `count` 0, so
    // callers can read kind and count without a check.
    static const JsonTree::Node& Of(const JsonValue& value) {
        static const Node missing;
        return value.tree_ ? value.tree_->nodes[value.node_] : missing;
    }

private:
    Node& Add(JsonValue::Kind kind, std::string_view content) {
        if (!open_.empty()) ++nodes[open_.back()].count;
        Node node;
        node.kind = kind;
        // The content of a flag is a literal outside `text`, so it has no position to store.
        if (kind == JsonValue::Kind::Flag) node.size = content == "true";
        else node.text = uint32_t(content.data() - text.data()), node.size = uint32_t(content.size());
        // Tests the pointer and not the length, since "" is a valid key.
        if (key_.data()) {
            node.key = uint32_t(key_.data() - text.data());
            node.keySize = uint32_t(key_.size());
            key_ = {};
        }
        // Right for a scalar. End sets it anew for a list or object, once all its contents have
        // been added.
        node.after = uint32_t(nodes.size() + 1);
        return nodes.emplace_back(node);
    }
    void Begin(JsonValue::Kind kind) {
        Add(kind, {text.data(), 0});
        open_.push_back(uint32_t(nodes.size() - 1));
    }
    void End() {
        nodes[open_.back()].after = uint32_t(nodes.size());
        open_.pop_back();
    }

    std::string_view key_;
    std::vector<uint32_t> open_;
};

// Node 0 is the root. It exists after each successful parse, as a text without a value is an
// error.
JsonValue JsonValue::Parse(std::string_view text) { return {std::make_shared<JsonTree>(JsonText::Core(text)), 0}; }

JsonValue::Kind JsonValue::Type() const { return JsonTree::Of(*this).kind; }

// A number or text is returned as a view into the tree, so it is valid only while some JsonValue
// keeps that tree alive.
std::string_view JsonValue::Text(std::string_view fallback) const {
    const JsonTree::Node& node = JsonTree::Of(*this);
    const bool isScalar = node.kind == Kind::Flag || node.kind == Kind::Number || node.kind == Kind::Text;
    return isScalar ? tree_->TextOf(node) : fallback;
}

namespace {
template <class T>
T ScalarOf(std::string_view text, T fallback) {
    T value;
    // `value` is read only if SetText succeeds. Missing values, null, lists and objects arrive as
    // an empty text and give the fallback.
    return !text.empty() && Scalars::SetText(fields::typeInfo<T>, &value, text) ? value : fallback;
}
}  // namespace

int64_t JsonValue::Int(int64_t fallback) const { return ScalarOf(Text(), fallback); }
double JsonValue::Number(double fallback) const { return ScalarOf(Text(), fallback); }
bool JsonValue::Flag(bool fallback) const { return ScalarOf(Text(), fallback); }

size_t JsonValue::Size() const { return JsonTree::Of(*this).count; }
std::string_view JsonValue::Key() const { return tree_ ? tree_->KeyOf(JsonTree::Of(*this)) : std::string_view(); }

// Walks from sibling to sibling, so the cost grows with the index; iterate to visit all. A
// negative int arrives as a huge size_t and gives a missing value.
JsonValue JsonValue::operator[](size_t index) const {
    if (index >= Size()) return {};
    uint32_t at = node_ + 1;
    while (index--) at = tree_->nodes[at].after;
    return {tree_, at};
}

// Of members with the same name the first is found, whereas Replay sends them all.
JsonValue JsonValue::operator[](std::string_view member) const {
    if (!IsObject()) return {};
    for (uint32_t at = node_ + 1, end = tree_->nodes[node_].after; at < end; at = tree_->nodes[at].after)
        if (tree_->KeyOf(tree_->nodes[at]) == member) return {tree_, at};
    return {};
}

// The first child stands right behind its parent. Iterators compare only the number of elements
// left, so for a scalar or an empty list begin() equals end().
JsonValue::Iterator JsonValue::begin() const { return {Size() ? JsonValue(tree_, node_ + 1) : JsonValue(), Size()}; }
JsonValue::Iterator JsonValue::end() const { return {{}, 0}; }

JsonValue::Iterator& JsonValue::Iterator::operator++() {
    // Doesn't move on from the last element, whose `after` may lie beyond the array.
    if (--left_) value_.node_ = value_.tree_->nodes[value_.node_].after;
    return *this;
}

int JsonValue::Line() const {
    if (!tree_) return 0;
    // Uses the position of the key or else of the text or number. Other values have no position, so the next node that has one is used.
    const JsonTree::Node* node = &JsonTree::Of(*this);
    while (!node->keySize && !node->text && node != &tree_->nodes.back()) ++node;
    const uint32_t at = node->keySize ? node->key : node->text;
    return int(std::ranges::lower_bound(tree_->lines, at) - tree_->lines.begin()) + 1;
}

namespace {
template <class Writer>
struct ValueWriter {
    Writer& writer;
    void Null() { writer.Null(); }
    void Flag(bool flag) { writer.Bool(flag); }
    // Copies the digits as they stand, so 1.10 keeps its zero and a long number isn't rounded.
    void Number(std::string_view digits) { writer.RawValue(digits.data(), digits.size(), rapidjson::kNumberType); }
    void Text(std::string_view text) { writer.String(text.data(), unsigned(text.size())); }
    void BeginObject() { writer.StartObject(); }
    void Key(std::string_view key) { writer.Key(key.data(), unsigned(key.size())); }
    void EndObject() { writer.EndObject(); }
    void BeginList() { writer.StartArray(); }
    void EndList() { writer.EndArray(); }
};
}  // namespace

std::string JsonValue::Write(Json::Style style) const {
    // A missing value gives an empty text, whereas null gives "null".
    if (!tree_) return {};
    return JsonText::Written(style, [&](auto& writer) {
        ValueWriter<std::decay_t<decltype(writer)>> sink{writer};
        tree_->Replay(node_, sink);
    });
}

void JsonValue::Read(const TypeInfo& type, void* value) const {
    // With false, absent fields become 0 or empty; ReadOver passes true to keep them.
    RecordReader reader(type, value, false);
    if (tree_) tree_->Replay(node_, reader);
}

void JsonValue::ReadOver(const TypeInfo& type, void* value) const {
    RecordReader reader(type, value, true);
    if (tree_) tree_->Replay(node_, reader);
}
