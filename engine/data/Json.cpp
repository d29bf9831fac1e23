/*
 * Turns values into JSON and back, led by their type information instead of code for each class.
 * For writing, RecordWriter walks through a value and its members and feeds the writer that
 * JsonText::Written supplies. For reading, the text is prepared here and JsonText::Parse passes
 * its content to a RecordReader, which fills the value. Null records and empty optionals are
 * written as zeros or empty values, not as null.
 */
#include "engine/data/Json.h"

#include <charconv>

#include "engine/data/JsonText.h"
#include "engine/data/RecordReader.h"

namespace {

void ReadText(std::string_view text, const TypeInfo& type, void* value, bool over) {
    text = JsonText::Core(text);
    // Parse gets a writable buffer, so it works on a copy and the caller's text stays unchanged.
    std::string buffer = JsonText::CopyWithRoom(text);
    RecordReader reader(type, value, over);
    JsonText::Parse(buffer.data(), text, reader);
}

// `chain_` follows the walk through nested records, so one RecordWriter can't write two values at
// the same time.
template <class Writer>
class RecordWriter {
public:
    explicit RecordWriter(Writer& writer) : writer_(writer) {}

    void Value(const TypeInfo& type, const void* value) {
        void* field = const_cast<void*>(value);
        switch (type.kind) {
            case Kind::Flag: writer_.Bool(*static_cast<const bool*>(value)); return;
            case Kind::Int:
            case Kind::Enum: Digits(Scalars::GetInt(type, value)); return;
            // The cast makes the bits unsigned again, so that values from 2^63 up are written
            // without a minus sign.
            case Kind::Unsigned: Digits(uint64_t(Scalars::GetInt(type, value))); return;
            case Kind::Float:
                // Each size is written in its own type, as to_chars gives the shortest digits that
                // read back the same: 0.1f gives 0.1, but as a double it would give
                // 0.10000000149011612.
                if (type.size == sizeof(float)) Real(*static_cast<const float*>(value));
                else Real(*static_cast<const double*>(value));
                return;
            case Kind::Text: String(*static_cast<const std::string*>(value)); return;
            case Kind::DateTime: String(Scalars::DateText(value)); return;
            case Kind::Record: Record(type.record(), value); return;
            case Kind::Shared: {
                if (!type.Count(value)) return None(type.record());
                const void* record = type.At(field, 0);
                // The record may be of a class derived from the field's, so its own class chooses
                // the members and is named in "type".
                if (type.record().classOf) Record(type.record().classOf(record), record, true);
                else Record(type.record(), record);
                return;
            }
            case Kind::Optional:
                if (type.Count(value)) Value(*type.element, type.At(field, 0));
                else Nothing(*type.element);
                return;
            case Kind::List:
            case Kind::Array:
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
            // The result of MembersOf is used without a check, so a kind without members must not
            // get here. For the fields of records, IsWritten decides that beforehand.
            default: Record(*MembersOf(type.kind), value);
        }
    }

private:
    // Lists, maps and optionals count by what they hold in the end. The comparison depends on the
    // order of the kinds in their enum, as does the one in Nothing.
    static bool IsWritten(const TypeInfo& type) {
        if (type.element) return IsWritten(*type.element);
        return type.kind <= Kind::DateTime || type.kind == Kind::Record || type.kind == Kind::Shared;
    }

    template <class Number>
    void Digits(Number number) {
        // Room enough: a 64-bit whole number takes at most 20 characters and the shortest form of
        // a double at most 24.
        char digits[32];
        const char* end = std::to_chars(digits, digits + sizeof digits, number).ptr;
        writer_.RawValue(digits, size_t(end - digits), rapidjson::kNumberType);
    }
    template <class Number>
    void Real(Number number) {
        // JSON has no infinity and no NaN, so these become 0.
        if (std::isfinite(number)) Digits(number);
        else Digits(0);
    }
    void String(std::string_view text) { writer_.String(text.data(), unsigned(text.size())); }

    void Record(const ClassInfo& info, const void* record, bool namesClass = false) {
        // Comes before any member is read, so that what it updates in the record is written too.
        if (info.beforeWrite) info.beforeWrite(const_cast<void*>(record));
        const Chain outer = chain_;
        // Links this class to those around it, which live in the frames of the outer calls. The
        // old chain is put back at the end, so that records side by side don't see each other.
        chain_ = {&info, &outer};
        writer_.StartObject();
        if (namesClass) {
            writer_.Key("type");
            // The short name is used only if looking it up leads back to this very class;
            // otherwise the full name keeps them apart.
            String(Classes::Find(info.ShortName()) == &info ? info.ShortName() : info.name);
        }
        for (const auto& entry : info.stored->All()) {
            const TypeInfo& type = *entry.field->type;
            const void* value = entry.field->In(record);
            // A null record is written as one full of zeros. Inside a record of its own class it is left out, or this would never end.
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
        // Going through Record puts the class into the chain. A null `next` inside a record of
        // zeros of the same class is then left out, which ends the recursion.
        Record(info, zeros.get());
    }

    void Nothing(const TypeInfo& type) {
        switch (type.kind) {
            case Kind::Flag: writer_.Bool(false); return;
            case Kind::Text: String(""); return;
            case Kind::List: writer_.StartArray(), writer_.EndArray(); return;
            case Kind::Map: writer_.StartObject(), writer_.EndObject(); return;
            case Kind::Record:
            case Kind::Shared: None(type.record()); return;
            default:
                if (type.kind < Kind::Text || type.kind == Kind::Enum) return Digits(0);
                // Zeros stand in for the missing element. A kind larger than a Vector4 would need
                // more room here, as Value reads the whole element.
                alignas(16) const char zeros[sizeof(Vector4)] = {};
                Value(type, zeros);
        }
    }

    // The classes of the records that contain the value which is being written.
    struct Chain {
        const ClassInfo* record = nullptr;
        const Chain* outer = nullptr;
        bool Has(const ClassInfo& other) const { return record == &other || (outer && outer->Has(other)); }
    };

    Writer& writer_;
    Chain chain_;
};

}  // namespace

namespace Json {

std::string Write(const TypeInfo& type, const void* value, Style style) {
    return JsonText::Written(style, [&](auto& writer) { RecordWriter(writer).Value(type, value); });
}

void Read(std::string_view text, const TypeInfo& type, void* value) { ReadText(text, type, value, false); }
void ReadOver(std::string_view text, const TypeInfo& type, void* value) { ReadText(text, type, value, true); }

}  // namespace Json
