#include "engine/data/Json.h"

#ifdef __SSE2__
#define RAPIDJSON_SSE2
#endif
#include <rapidjson/error/en.h>
#include <rapidjson/prettywriter.h>
#include <rapidjson/reader.h>

#include <charconv>

#include "engine/data/RecordReader.h"

namespace {

constexpr int DepthLimit = 200;
constexpr unsigned ParseFlags = rapidjson::kParseInsituFlag | rapidjson::kParseNumbersAsStringsFlag | rapidjson::kParseTrailingCommasFlag;

std::string_view Core(std::string_view text) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);
    while (text.ends_with('\0')) text.remove_suffix(1);
    return text;
}

// Sends the items of a text to a sink. The text is overwritten.
template <class Sink>
class Events {
public:
    explicit Events(Sink& sink) : sink_(sink) {}
    bool Null() { return sink_.Null(), true; }
    bool Bool(bool flag) { return sink_.Flag(flag), true; }
    bool RawNumber(const char* text, unsigned size, bool) { return sink_.Number({text, size}), true; }
    bool Int(int) { return false; }
    bool Uint(unsigned) { return false; }
    bool Int64(int64_t) { return false; }
    bool Uint64(uint64_t) { return false; }
    bool Double(double) { return false; }
    bool String(const char* text, unsigned size, bool) { return sink_.Text({text, size}), true; }
    bool StartObject() { return sink_.BeginObject(), ++depth_ < DepthLimit; }
    bool Key(const char* text, unsigned size, bool) { return sink_.Key({text, size}), true; }
    bool EndObject(unsigned) { return sink_.EndObject(), --depth_, true; }
    bool StartArray() { return sink_.BeginList(), ++depth_ < DepthLimit; }
    bool EndArray(unsigned) { return sink_.EndList(), --depth_, true; }

private:
    Sink& sink_;
    int depth_ = 0;
};

// The parser looks ahead in blocks of 16 bytes.
std::string CopyWithRoom(std::string_view text) {
    std::string copy;
    copy.reserve(text.size() + 16);
    copy = text;
    return copy;
}

// Reads a copy of the source, which is overwritten on the way.
template <class Sink>
void Parse(char* text, std::string_view source, Sink& sink) {
    rapidjson::InsituStringStream stream(text);
    rapidjson::Reader reader;
    Events<Sink> events(sink);
    if (auto result = reader.Parse<ParseFlags>(stream, events); !result) {
        const bool isDeep = result.Code() == rapidjson::kParseErrorTermination;
        const int line = 1 + int(std::count(source.begin(), source.begin() + std::min(result.Offset(), source.size()), '\n'));
        throw JsonError("JSON, line " + std::to_string(line) + ": " +
                        (isDeep ? "Nested too deeply." : rapidjson::GetParseError_En(result.Code())), line);
    }
}

void ReadText(std::string_view text, const TypeInfo& type, void* value, bool over) {
    text = Core(text);
    std::string buffer = CopyWithRoom(text);
    RecordReader reader(type, value, over);
    Parse(buffer.data(), text, reader);
}

template <class Writer>
class RecordWriter {
public:
    explicit RecordWriter(Writer& writer) : writer_(writer) {}

    void Value(const TypeInfo& type, const void* value) {
        void* field = const_cast<void*>(value);
        switch (type.kind) {
            case Kind::Flag: writer_.Bool(*static_cast<const bool*>(value)); return;
            case Kind::Int: case Kind::Enum: Digits(Scalars::GetInt(type, value)); return;
            case Kind::Unsigned: Digits(uint64_t(Scalars::GetInt(type, value))); return;
            case Kind::Float:
                if (type.size == sizeof(float)) Real(*static_cast<const float*>(value));
                else Real(*static_cast<const double*>(value));
                return;
            case Kind::Text: String(*static_cast<const std::string*>(value)); return;
            case Kind::Record: Record(type.record(), value); return;
            case Kind::Shared: {
                if (!type.Count(value)) return None(type.record());
                const void* record = type.At(field, 0);
                if (type.record().classOf) Record(type.record().classOf(record), record, true);
                else Record(type.record(), record);
                return;
            }
            case Kind::Optional:
                if (type.Count(value)) Value(*type.element, type.At(field, 0));
                else Nothing(*type.element);
                return;
            case Kind::List: case Kind::Array:
                writer_.StartArray();
                for (size_t i = 0, count = type.Count(value); i < count; ++i) Value(*type.element, type.At(field, i));
                writer_.EndArray();
                return;
            case Kind::Map:
                writer_.StartObject();
                for (size_t i = 0, count = type.Count(value); i < count; ++i) {
                    const std::string key = type.KeyAt(value, i);
                    writer_.Key(key.data(), unsigned(key.size()));
                    Value(*type.element, type.At(field, i));
                }
                writer_.EndObject();
                return;
            default: Record(*MembersOf(type.kind), value);
        }
    }

private:
    static bool IsWritten(const TypeInfo& type) {
        if (type.element) return IsWritten(*type.element);
        return type.kind < Kind::DateTime || type.kind == Kind::Record || type.kind == Kind::Shared;
    }

    template <class Number>
    void Digits(Number number) {
        char digits[32];
        const char* end = std::to_chars(digits, digits + sizeof digits, number).ptr;
        writer_.RawValue(digits, size_t(end - digits), rapidjson::kNumberType);
    }
    template <class Number>
    void Real(Number number) {
        if (std::isfinite(number)) Digits(number);
        else Digits(0);
    }
    void String(std::string_view text) { writer_.String(text.data(), unsigned(text.size())); }

    void Record(const ClassInfo& info, const void* record, bool namesClass = false) {
        if (info.beforeWrite) info.beforeWrite(const_cast<void*>(record));
        const Chain outer = chain_;
        chain_ = {&info, &outer};
        writer_.StartObject();
        if (namesClass) {
            writer_.Key("type");
            String(Classes::Find(info.ShortName()) == &info ? info.ShortName() : info.name);
        }
        for (const auto& entry : info.stored->All()) {
            const TypeInfo& type = *entry.field->type;
            const void* value = entry.field->In(record);
            // None becomes a record full of zeros, unless that would hold itself.
            if (!IsWritten(type) || (type.kind == Kind::Shared && !type.Count(value) && chain_.Has(type.record()))) continue;
            writer_.Key(entry.name.data(), unsigned(entry.name.size()));
            Value(type, value);
        }
        writer_.EndObject();
        chain_ = outer;
    }

    void None(const ClassInfo& info) {
        std::shared_ptr<void> zeros = info.CreateShared();
        Classes::Zero(info, zeros.get());
        Record(info, zeros.get());
    }

    void Nothing(const TypeInfo& type) {
        switch (type.kind) {
            case Kind::Flag: writer_.Bool(false); return;
            case Kind::Text: String(""); return;
            case Kind::List: writer_.StartArray(), writer_.EndArray(); return;
            case Kind::Map: writer_.StartObject(), writer_.EndObject(); return;
            case Kind::Record: case Kind::Shared: None(type.record()); return;
            default:
                if (type.kind < Kind::Text || type.kind == Kind::Enum) return Digits(0);
                alignas(16) const char zeros[sizeof(Vector4)] = {};
                Value(type, zeros);
        }
    }

    // The classes of the records around what is being written.
    struct Chain {
        const ClassInfo* record = nullptr;
        const Chain* outer = nullptr;
        bool Has(const ClassInfo& other) const { return record == &other || (outer && outer->Has(other)); }
    };

    Writer& writer_;
    Chain chain_;
};

template <class Write>
std::string Written(Json::Style style, Write write) {
    rapidjson::StringBuffer buffer;
    if (style == Json::Style::Indented) {
        rapidjson::PrettyWriter<rapidjson::StringBuffer> writer(buffer);
        write(writer);
    } else {
        rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
        write(writer);
    }
    return {buffer.GetString(), buffer.GetSize()};
}

}  // namespace

namespace Json {

std::string Write(const TypeInfo& type, const void* value, Style style) {
    return Written(style, [&](auto& writer) { RecordWriter(writer).Value(type, value); });
}

void Read(std::string_view text, const TypeInfo& type, void* value) { ReadText(text, type, value, false); }
void ReadOver(std::string_view text, const TypeInfo& type, void* value) { ReadText(text, type, value, true); }

}  // namespace Json

// The text, unescaped in place, and its values in the order in which they stand there.
struct JsonTree {
    struct Node {
        uint32_t text = 0, size = 0;  // of a scalar
        uint32_t key = 0, keySize = 0;
        uint32_t after = 0;  // the first node behind it and all below it
        uint32_t count = 0;
        JsonValue::Kind kind = JsonValue::Kind::Missing;
    };
    std::string text;
    std::vector<Node> nodes;
    std::vector<uint32_t> lines;  // where each begins

    explicit JsonTree(std::string_view source) : text(CopyWithRoom(source)) {
        if (text.size() > UINT32_MAX) throw JsonError("JSON: more than 4 GB", 0);
        for (size_t at = text.find('\n'); at != text.npos; at = text.find('\n', at + 1)) lines.push_back(uint32_t(at));
        nodes.reserve(text.size() / 16 + 1);
        Parse(text.data(), source, *this);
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
    void Key(std::string_view name) { key_ = name; }

    std::string_view TextOf(const Node& node) const {
        if (node.kind == JsonValue::Kind::Flag) return node.size ? "true" : "false";
        return {text.data() + node.text, node.size};
    }
    std::string_view KeyOf(const Node& node) const { return {text.data() + node.key, node.keySize}; }

    // Sends a value and all below it to a reader or a writer.
    template <class Sink>
    void Replay(uint32_t index, Sink& sink) const {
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

    static const JsonTree::Node& Of(const JsonValue& value) {
        static const Node missing;
        return value.tree_ ? value.tree_->nodes[value.node_] : missing;
    }

private:
    Node& Add(JsonValue::Kind kind, std::string_view content) {
        if (!open_.empty()) ++nodes[open_.back()].count;
        Node node;
        node.kind = kind;
        if (kind == JsonValue::Kind::Flag) node.size = content == "true";
        else node.text = uint32_t(content.data() - text.data()), node.size = uint32_t(content.size());
        if (key_.data()) {
            node.key = uint32_t(key_.data() - text.data());
            node.keySize = uint32_t(key_.size());
            key_ = {};
        }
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

JsonValue JsonValue::Parse(std::string_view text) { return {std::make_shared<JsonTree>(Core(text)), 0}; }

JsonValue::Kind JsonValue::Type() const { return JsonTree::Of(*this).kind; }

std::string_view JsonValue::Text(std::string_view fallback) const {
    const JsonTree::Node& node = JsonTree::Of(*this);
    const bool isScalar = node.kind == Kind::Flag || node.kind == Kind::Number || node.kind == Kind::Text;
    return isScalar ? tree_->TextOf(node) : fallback;
}

namespace {
template <class T>
T ScalarOf(std::string_view text, T fallback) {
    T value;
    return !text.empty() && Scalars::SetText(fields::typeInfo<T>, &value, text) ? value : fallback;
}
}  // namespace

int64_t JsonValue::Int(int64_t fallback) const { return ScalarOf(Text(), fallback); }
double JsonValue::Number(double fallback) const { return ScalarOf(Text(), fallback); }
bool JsonValue::Flag(bool fallback) const { return ScalarOf(Text(), fallback); }

size_t JsonValue::Size() const { return JsonTree::Of(*this).count; }
std::string_view JsonValue::Key() const { return tree_ ? tree_->KeyOf(JsonTree::Of(*this)) : std::string_view(); }

JsonValue JsonValue::operator[](size_t index) const {
    if (index >= Size()) return {};
    uint32_t at = node_ + 1;
    while (index--) at = tree_->nodes[at].after;
    return {tree_, at};
}

JsonValue JsonValue::operator[](std::string_view member) const {
    if (!IsObject()) return {};
    for (uint32_t at = node_ + 1, end = tree_->nodes[node_].after; at < end; at = tree_->nodes[at].after)
        if (tree_->KeyOf(tree_->nodes[at]) == member) return {tree_, at};
    return {};
}

JsonValue::Iterator JsonValue::begin() const { return {Size() ? JsonValue(tree_, node_ + 1) : JsonValue(), Size()}; }
JsonValue::Iterator JsonValue::end() const { return {{}, 0}; }

JsonValue::Iterator& JsonValue::Iterator::operator++() {
    if (--left_) value_.node_ = value_.tree_->nodes[value_.node_].after;
    return *this;
}

int JsonValue::Line() const {
    if (!tree_) return 0;
    // An object or a list stands where the first text in or at it does.
    const JsonTree::Node* node = &JsonTree::Of(*this);
    while (!node->keySize && !node->text && node != &tree_->nodes.back()) ++node;
    const uint32_t at = node->keySize ? node->key : node->text;
    return int(std::lower_bound(tree_->lines.begin(), tree_->lines.end(), at) - tree_->lines.begin()) + 1;
}

namespace {
template <class Writer>
struct ValueWriter {
    Writer& writer;
    void Null() { writer.Null(); }
    void Flag(bool flag) { writer.Bool(flag); }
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
    if (!tree_) return {};
    return Written(style, [&](auto& writer) {
        ValueWriter<std::decay_t<decltype(writer)>> sink{writer};
        tree_->Replay(node_, sink);
    });
}

void JsonValue::Read(const TypeInfo& type, void* value) const {
    RecordReader reader(type, value, false);
    if (tree_) tree_->Replay(node_, reader);
}

void JsonValue::ReadOver(const TypeInfo& type, void* value) const {
    RecordReader reader(type, value, true);
    if (tree_) tree_->Replay(node_, reader);
}
