/*
 * Converts MessagePack to records and back, guided by their TypeInfo. For reading, msgpack calls
 * the Visitor for each item, and the Visitor passes it to a RecordReader, telling keys from values
 * by a flag that is set around each map key. A callback that returns false stops the parse and
 * makes Read fail. For writing, Packer walks the value recursively and puts the count of each
 * list, map or record before its contents.
 */
#include "engine/data/MessagePack.h"

#include <msgpack.hpp>

#include "engine/data/RecordReader.h"

namespace {

constexpr int DepthLimit = 200;

class Visitor : public msgpack::null_visitor {
public:
    Visitor(RecordReader& reader, size_t size) : reader_(reader), size_(size) {}

    bool visit_nil() { return reader_.Null(), true; }
    bool visit_boolean(bool flag) { return reader_.Flag(flag), true; }
    bool visit_positive_integer(uint64_t number) {
        // Keys are passed on as text, so the integer key 7 becomes "7".
        if (isKey_) return Text(std::to_string(number));
        // A number beyond the signed range, such as 18446744073709551615, goes on as decimal text,
        // since the cast would make it negative.
        if (number <= INT64_MAX) reader_.Int(int64_t(number));
        else reader_.Number(std::to_string(number));
        return true;
    }
    bool visit_negative_integer(int64_t number) {
        if (isKey_) return Text(std::to_string(number));
        return reader_.Int(number), true;
    }
    bool visit_float32(float number) { return reader_.Real(number), true; }
    bool visit_float64(double number) { return reader_.Real(number), true; }
    bool visit_str(const char* text, uint32_t size) { return Text({text, size}); }
    bool visit_bin(const char* bytes, uint32_t size) { return Text({bytes, size}); }
    // Extension types aren't interpreted: their content is dropped and counts as null.
    bool visit_ext(const char*, uint32_t) { return reader_.Null(), true; }
    // A list or map can't be a key. Enter comes first, so the reader never hears of a list that is
    // refused.
    bool start_array(uint32_t count) { return !isKey_ && Enter(count) && (reader_.BeginList(true), true); }
    bool end_array() { return --depth_, reader_.EndList(), true; }
    bool start_map(uint32_t count) { return !isKey_ && Enter(count) && (reader_.BeginObject(), true); }
    bool end_map() { return --depth_, reader_.EndObject(), true; }
    // The assignment is also the result: true, so the parse goes on.
    bool start_map_key() { return isKey_ = true; }
    bool end_map_key() { return isKey_ = false, true; }
    void parse_error(size_t, size_t) {}
    void insufficient_bytes(size_t, size_t) {}

private:
    bool Text(std::string_view text) {
        if (isKey_) reader_.Key(text);
        else reader_.Text(text);
        return true;
    }
    // Ten bytes that announce a million elements fail here, before the reader sees them. At most
    // 199 levels can be open at once.
    bool Enter(uint32_t count) { return count <= size_ && ++depth_ < DepthLimit; }

    RecordReader& reader_;
    size_t size_;  // size of the whole input; no count can be larger, as each element takes at least a byte
    int depth_ = 0;
    bool isKey_ = false;
};

// What msgpack::packer needs as its target: a `write` member.
struct Output {
    std::string bytes;
    void write(const char* data, size_t size) { bytes.append(data, size); }
};

class Packer {
public:
    Packer(Output& output, MessagePack::Form form) : out_(output), form_(form) {}

    void Value(const TypeInfo& type, const void* value) {
        // The cast is for At, which is given a non-const pointer. Value itself only reads, but
        // beforeWrite may change a record.
        void* field = const_cast<void*>(value);
        switch (type.kind) {
            case Kind::Flag: out_.pack(*static_cast<const bool*>(value)); return;
            case Kind::Int:
            case Kind::Enum: out_.pack(Scalars::GetInt(type, value)); return;
            // GetInt's result is turned back to unsigned, so that the largest 64-bit number isn't
            // written as -1.
            case Kind::Unsigned: out_.pack(uint64_t(Scalars::GetInt(type, value))); return;
            case Kind::Float:
                if (type.size == sizeof(float)) out_.pack(*static_cast<const float*>(value));
                else out_.pack(*static_cast<const double*>(value));
                return;
            case Kind::Text: Text(*static_cast<const std::string*>(value)); return;
            case Kind::DateTime: Text(Scalars::DateText(value)); return;
            case Kind::Record: Record(type.record(), value); return;
            case Kind::Shared:
            case Kind::Optional:
                // Empty becomes nil. With `element` the content is written as a value of that
                // type; without it, it is a record, which also gets its class name if the type has
                // a classOf.
                if (!type.Count(value)) out_.pack_nil();
                else if (type.element) Value(*type.element, type.At(field, 0));
                else if (const void* record = type.At(field, 0); type.record().classOf) Variant(type.record().classOf(record), record);
                else Record(type.record(), record);
                return;
            case Kind::List:
            case Kind::Array:
                // Exactly as many values as announced must follow, or the reader would misread the
                // bytes after them.
                out_.pack_array(uint32_t(type.Count(value)));
                for (size_t i = 0, count = type.Count(value); i < count; ++i) Value(*type.element, type.At(field, i));
                return;
            case Kind::Map:
                out_.pack_map(uint32_t(type.Count(value)));
                for (size_t i = 0, count = type.Count(value); i < count; ++i) {
                    Text(type.KeyAt(value, i));
                    Value(*type.element, type.At(field, i));
                }
                return;
            default:
                // Even a kind without members writes nil, so that the count of an enclosing array
                // or map stays right.
                if (const ClassInfo* members = MembersOf(type.kind)) Record(*members, value);
                else out_.pack_nil();
        }
    }

private:
    void Text(std::string_view text) {
        out_.pack_str(uint32_t(text.size()));
        out_.pack_str_body(text.data(), uint32_t(text.size()));
    }
    void Record(const ClassInfo& info, const void* record) {
        // Must run before the fields are read, as it may change the record.
        if (info.beforeWrite) info.beforeWrite(const_cast<void*>(record));
        if (form_ == MessagePack::Form::Maps) return Members(info, record, false);
        // Without names, only a value's place tells its field. A new order of the stored fields
        // therefore changes the meaning of bytes written earlier.
        out_.pack_array(uint32_t(info.stored->All().size()));
        for (const auto& entry : info.stored->All()) Value(*entry.field->type, entry.field->In(record));
    }
    // Always a map, since only a map can name the record's class.
    void Variant(const ClassInfo& info, const void* record) {
        if (info.beforeWrite) info.beforeWrite(const_cast<void*>(record));
        Members(info, record, true);
    }
    void Members(const ClassInfo& info, const void* record, bool namesClass) {
        // `namesClass` counts as 1: three fields and the class name make a map of 4.
        out_.pack_map(uint32_t(info.stored->All().size() + namesClass));
        if (namesClass) Text("type"), Text(info.name);
        for (const auto& entry : info.stored->All()) {
            Text(entry.name);
            Value(*entry.field->type, entry.field->In(record));
        }
    }

    msgpack::packer<Output> out_;
    MessagePack::Form form_;
};

}  // namespace

namespace MessagePack {

bool Read(std::string_view bytes, const TypeInfo& type, void* value) {
    RecordReader reader(type, value, false);
    Visitor visitor(reader, bytes.size());
    size_t offset = 0;
    // Bytes after the first complete value don't make it fail. After a failure `value` may be
    // partly filled.
    return msgpack::parse(bytes.data(), bytes.size(), offset, visitor);
}

std::string Write(const TypeInfo& type, const void* value, Form form) {
    Output output;
    Packer(output, form).Value(type, value);
    // A plain return would copy the string, as it is a member of a local object.
    return std::move(output.bytes);
}

}  // namespace MessagePack
