/*
 * Turns parser events, such as a key, a number or the end of a list, into writes to memory whose
 * layout a TypeInfo gives. Objects and lists that have a place get a frame on a stack, and the
 * next value goes where the innermost frame or the last key says. Values without a place are
 * dropped, and a counter tracks the depth inside dropped objects and lists, so begin and end calls
 * must be balanced. The scalar functions convert between numbers, flags and text. When an object
 * ends, shared records that it lacks may be added before its class's hook runs.
 */
#include "engine/data/RecordReader.h"

#include <strings.h>

#include <charconv>
#include <limits>

#include "engine/core/DateTime.h"

namespace {

// The whole text must be the number: 12.5 read as an integer stops at the point and fails.
// from_chars also refuses leading spaces and a plus sign, which is why SetText trims first.
template <class T>
bool Parse(std::string_view text, T& number) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size();
}

std::string_view Trimmed(std::string_view text) {
    while (!text.empty() && text.front() == ' ') text.remove_prefix(1);
    while (!text.empty() && text.back() == ' ') text.remove_suffix(1);
    if (text.size() > 1 && text.front() == '+') text.remove_prefix(1);
    return text;
}

template <class T>
bool Store(void* value, int64_t number) {
    // For an unsigned T the minimum is 0, so -1 fails here. 300 for a uint8_t passes this line and
    // fails the next, as 300 > 255. A refused number leaves the value as it was.
    if (number < int64_t(std::numeric_limits<T>::min())) return false;
    if (number > 0 && uint64_t(number) > uint64_t(std::numeric_limits<T>::max())) return false;
    const T narrow = T(number);
    std::memcpy(value, &narrow, sizeof narrow);
    return true;
}

bool StoreSigned(uint32_t size, void* value, int64_t number) {
    switch (size) {
        case 1: return Store<int8_t>(value, number);
        case 2: return Store<int16_t>(value, number);
        case 4: return Store<int32_t>(value, number);
        default: return Store<int64_t>(value, number);
    }
}

bool StoreUnsigned(uint32_t size, void* value, int64_t number) {
    switch (size) {
        case 1: return Store<uint8_t>(value, number);
        case 2: return Store<uint16_t>(value, number);
        case 4: return Store<uint32_t>(value, number);
        default: return Store<uint64_t>(value, number);
    }
}

// Describes a member of a plain struct of floats, integers or bytes.
template <class Owner, class Member>
fields::Member Part(const char* name, Member Owner::* member) {
    const Owner owner;
    const auto offset = reinterpret_cast<const char*>(&(owner.*member)) - reinterpret_cast<const char*>(&owner);
    return {{name, name, uint32_t(offset), &fields::typeInfo<Member>}, {}};
}

// Whether Complete must look for missing shared records in a field or record of this type.
bool HoldsShared(const ClassInfo& info);
// A shared field answers yes without a look inside it, which also ends the recursion for classes
// that refer to themselves. Lists, maps and optional values answer no, so Complete doesn't enter
// them from a record.
bool HoldsShared(const TypeInfo& type) {
    if (type.kind == Kind::Array) return HoldsShared(*type.element);
    return type.kind == Kind::Shared || (type.kind == Kind::Record && HoldsShared(type.record()));
}
bool HoldsShared(const ClassInfo& info) {
    int known = info.stored->holdsShared;
    if (known < 0) {
        known = 0;
        for (const auto& entry : info.stored->All()) known |= HoldsShared(*entry.field->type);
        info.stored->holdsShared = int8_t(known);
    }
    return known;
}

// The classes being completed, from the innermost outwards, linked through the call stack. If A
// has a shared B and B a shared A, the missing B is created inside A, but the A inside that B
// stays empty. A null record matches no class.
struct Chain {
    const ClassInfo* record;
    const Chain* outer;
    bool Has(const ClassInfo& other) const { return record == &other || (outer && outer->Has(other)); }
};
// Creates missing shared records, full of zeros, and those inside them, but none inside a record of its own class, or this would never end.
void Complete(const ClassInfo& info, void* record, const Chain* outer);
void Complete(const TypeInfo& type, void* value, const Chain& chain) {
    if (type.kind == Kind::Array || type.kind == Kind::List) {
        for (size_t i = 0, count = type.Count(value); i < count; ++i) Complete(*type.element, type.At(value, i), chain);
    } else if (type.kind == Kind::Record) {
        Complete(type.record(), value, &chain);
    } else if (type.kind == Kind::Shared && !type.Count(value) && !chain.Has(type.record())) {
        Complete(type.record(), type.Add(value), &chain);
    }
}
void Complete(const ClassInfo& info, void* record, const Chain* outer) {
    if (!HoldsShared(info)) return;
    const Chain chain{&info, outer};
    for (const auto& entry : info.stored->All())
        if (HoldsShared(*entry.field->type)) Complete(*entry.field->type, entry.field->In(record), chain);
}

}  // namespace

// The tables are built together on the first call and stay until the program ends, so callers may
// keep the pointers. The order of the parts matters: BeginList fills them by position, so the list
// 1, 2, 3 sets x, y and z of a Vector3.
const ClassInfo* MembersOf(Kind kind) {
    using fields::Build;
    static const ClassInfo vector2 = Build("Vector2", nullptr, sizeof(Vector2), {Part("x", &Vector2::x), Part("y", &Vector2::y)});
    static const ClassInfo vector3 =
        Build("Vector3", nullptr, sizeof(Vector3), {Part("x", &Vector3::x), Part("y", &Vector3::y), Part("z", &Vector3::z)});
    static const ClassInfo vector4 =
        Build("Vector4", nullptr, sizeof(Vector4), {Part("x", &Vector4::x), Part("y", &Vector4::y), Part("z", &Vector4::z), Part("w", &Vector4::w)});
    static const ClassInfo intVector2 = Build("IntVector2", nullptr, sizeof(IntVector2), {Part("x", &IntVector2::x), Part("y", &IntVector2::y)});
    static const ClassInfo quaternion =
        Build("Quaternion", nullptr, sizeof(Quaternion),
              {Part("x", &Quaternion::x), Part("y", &Quaternion::y), Part("z", &Quaternion::z), Part("w", &Quaternion::w)});
    static const ClassInfo color =
        Build("Color", nullptr, sizeof(Color), {Part("r", &Color::r), Part("g", &Color::g), Part("b", &Color::b), Part("a", &Color::a)});
    static const ClassInfo color32 =
        Build("Color32", nullptr, sizeof(Color32), {Part("r", &Color32::r), Part("g", &Color32::g), Part("b", &Color32::b), Part("a", &Color32::a)});
    static const ClassInfo rect =
        Build("Rect", nullptr, sizeof(Rect), {Part("x", &Rect::x), Part("y", &Rect::y), Part("width", &Rect::width), Part("height", &Rect::height)});
    switch (kind) {
        case Kind::Vector2: return &vector2;
        case Kind::Vector3: return &vector3;
        case Kind::Vector4: return &vector4;
        case Kind::IntVector2: return &intVector2;
        case Kind::Quaternion: return &quaternion;
        case Kind::Color: return &color;
        case Kind::Color32: return &color32;
        case Kind::Rect: return &rect;
        default: return nullptr;
    }
}

namespace Scalars {

bool SetInt(const TypeInfo& type, void* value, int64_t number) {
    switch (type.kind) {
        case Kind::Flag: return Store<uint8_t>(value, number != 0);
        case Kind::Int:
        case Kind::Enum: return StoreSigned(type.size, value, number);
        case Kind::Unsigned: return StoreUnsigned(type.size, value, number);
        case Kind::Float: return SetReal(type, value, double(number));
        case Kind::Text: *static_cast<std::string*>(value) = std::to_string(number); return true;
        default: return false;
    }
}

bool SetReal(const TypeInfo& type, void* value, double number) {
    if (type.kind == Kind::Float) {
        if (type.size == sizeof(float)) *static_cast<float*>(value) = float(number);
        else *static_cast<double*>(value) = number;
        return true;
    }
    if (type.kind == Kind::Text) {
        // The shortest form that reads back as the same double has at most 24 characters, so 32
        // are enough. to_chars writes no final null; its end pointer gives the length.
        char digits[32];
        *static_cast<std::string*>(value) = std::string(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
        return true;
    }
    // Converting a double outside the range of int64_t is undefined, so the limit lies a little
    // below 2^63, about 9.22e18. NaN fails the comparison too. The fraction is cut off: 2.7 gives
    // 2, and 0.5 makes a flag false.
    return std::abs(number) < 9e18 && SetInt(type, value, int64_t(number));
}

bool SetNumber(const TypeInfo& type, void* value, std::string_view digits) {
    if (type.kind == Kind::Text) {
        static_cast<std::string*>(value)->assign(digits);
        return true;
    }
    if (type.kind == Kind::Float) {
        // A float is parsed directly, so that it is rounded once and not twice. A number outside
        // its range is tried again as a double below: 1e-50 then ends up as 0.
        if (type.size == sizeof(float) && Parse(digits, *static_cast<float*>(value))) return true;
    } else {
        // Integers are tried before double, which would round 9007199254740993 to
        // 9007199254740992. Forms such as 1e3 fail here and reach the double below, which gives
        // 1000.
        int64_t whole;
        if (Parse(digits, whole)) return SetInt(type, value, whole);
        uint64_t large;
        if (type.kind == Kind::Unsigned && type.size == sizeof large && Parse(digits, large)) {
            *static_cast<uint64_t*>(value) = large;
            return true;
        }
    }
    double number;
    return Parse(digits, number) && SetReal(type, value, number);
}

bool SetText(const TypeInfo& type, void* value, std::string_view text) {
    switch (type.kind) {
        case Kind::Text: static_cast<std::string*>(value)->assign(text); return true;
        case Kind::Enum: {
            if (!type.names) return SetNumber(type, value, Trimmed(text));
            auto number = type.names().NumberOf(text);
            return number && SetInt(type, value, *number);
        }
        case Kind::Flag:
        case Kind::Int:
        case Kind::Unsigned:
        case Kind::Float: {
            text = Trimmed(text);
            // The length is tested first because a string_view may lack a final null. True is
            // stored as 1, so a float gets 1.0. Empty text matches neither word, fails to parse as
            // a number and leaves the field alone.
            const bool isTrue = text.size() == 4 && !strncasecmp(text.data(), "true", 4);
            if (isTrue || (text.size() == 5 && !strncasecmp(text.data(), "false", 5))) return SetInt(type, value, isTrue);
            return SetNumber(type, value, text);
        }
        case Kind::DateTime: {
            const auto date = DateTime::Parse(text);
            if (date) *static_cast<DateTime*>(value) = *date;
            return date.has_value();
        }
        default: return false;
    }
}

std::string DateText(const void* value) { return static_cast<const DateTime*>(value)->ToUtc().Text("yyyy-MM-ddTHH:mm:ss.FFFFFFF") + "Z"; }

int64_t GetInt(const TypeInfo& type, const void* value) {
    const bool isSigned = type.kind == Kind::Int || type.kind == Kind::Enum;
    switch (type.size) {
        case 1: return isSigned ? *static_cast<const int8_t*>(value) : *static_cast<const uint8_t*>(value);
        case 2: return isSigned ? *static_cast<const int16_t*>(value) : *static_cast<const uint16_t*>(value);
        case 4:  // not with ?:, which would convert the signed number to unsigned
            if (isSigned) return *static_cast<const int32_t*>(value);
            return *static_cast<const uint32_t*>(value);
        default: return *static_cast<const int64_t*>(value);
    }
}

}  // namespace Scalars

void SetInitialValues(const TypeInfo& type, void* value) {
    if (type.kind == Kind::Record) type.Copy(value, type.record().CreateShared().get());
}

RecordReader::RecordReader(const TypeInfo& type, void* value, bool over) : slot_{&type, value}, isOver_(over) {
    if (!over) type.Zero(value);
    // Nesting deeper than this makes the vector reallocate, so a reference to a frame must not be
    // used after another frame is pushed.
    frames_.reserve(16);
}

void* RecordReader::Begun(const TypeInfo& holder, void* element) const {
    // Tests the mode of the whole reader, not that of a frame: list and map frames have isOver
    // false, yet their new elements need initial values when the reader has it true.
    if (isOver_) SetInitialValues(*holder.element, element);
    return element;
}

// Uses up the place it returns, so it must run once for each value: a list grows by one element,
// while an array, or a record read as a list, moves on to its next position.
RecordReader::Slot RecordReader::Take() {
    if (frames_.empty()) return std::exchange(slot_, {});
    Frame& frame = frames_.back();
    switch (frame.mode) {
        case Frame::List: return {frame.type->element, Begun(*frame.type, frame.type->Add(frame.value))};
        case Frame::Array:
            if (frame.next >= frame.type->Count(frame.value)) return {};
            return {frame.type->element, frame.type->At(frame.value, frame.next++)};
        case Frame::Fields: {
            if (frame.next >= frame.fields->All().size()) return {};
            const Field& field = *frame.fields->All()[frame.next++].field;
            return {field.type, field.In(frame.value)};
        }
        // For records and maps, Key has set the slot. Emptying it keeps a second value without a
        // key from overwriting the first.
        default: return std::exchange(slot_, {});
    }
}

RecordReader::Slot RecordReader::Open() {
    // Returns before Take, so that values inside a skipped list don't use up places in the frame
    // around it.
    if (skipped_) return {};
    Slot slot = Take();
    if (slot.type && slot.type->kind == Kind::Optional)
        return {slot.type->element, Begun(*slot.type, slot.type->Add(slot.value)), slot.type, slot.value};
    return slot;
}

void RecordReader::Null() {
    if (skipped_) return;
    // Take and not Open, because null must empty an Optional itself, not the element inside it.
    const Slot slot = Take();
    if (!slot.type) return;
    slot.type->Zero(slot.value);
    // The chain starts with the class of the record around the value, so a null field of that same
    // class stays empty, which lets a chain of linked records end. Other shared fields get a zero
    // record, even with `over`.
    Complete(*slot.type, slot.value, Chain{frames_.empty() ? nullptr : frames_.back().record, nullptr});
}

void RecordReader::Flag(bool flag) {
    Put([flag](const TypeInfo& type, void* value) {
        return type.kind == Kind::Text ? Scalars::SetText(type, value, flag ? "true" : "false") : Scalars::SetInt(type, value, flag);
    });
}

void RecordReader::Number(std::string_view digits) {
    Put([digits](const TypeInfo& type, void* value) { return Scalars::SetNumber(type, value, digits); });
}

void RecordReader::Int(int64_t number) {
    Put([number](const TypeInfo& type, void* value) { return Scalars::SetInt(type, value, number); });
}

void RecordReader::Real(double number) {
    Put([number](const TypeInfo& type, void* value) { return Scalars::SetReal(type, value, number); });
}

void RecordReader::Text(std::string_view text) {
    if (isChoosing_) {
        isChoosing_ = false;
        Frame& frame = frames_.back();
        const ClassInfo* chosen = Classes::Find(text);
        const ClassInfo& declared = frame.type->record();
        // The named class is used only if it is a record class that passes Is for the declared
        // one, since the field would otherwise point to an unrelated type. Any other name gives
        // the declared class.
        Decide(frame, chosen && chosen->IsRecord() && chosen->Is(declared) ? *chosen : declared);
        return;
    }
    Put([text](const TypeInfo& type, void* value) { return Scalars::SetText(type, value, text); });
}

void RecordReader::BeginRecord(const ClassInfo& record, void* value, Frame::Mode mode, bool isOver) {
    frames_.push_back({mode, isOver, 0, nullptr, value, &record, record.stored.get()});
}

// Other fields may share the same record: they keep the old one, and this field gets its own.
void* RecordReader::Renew(const Slot& shared, const ClassInfo& record, bool isOver) {
    const TypeInfo& type = *shared.type;
    if (!isOver || !type.Count(shared.value)) {
        std::shared_ptr<void> made = record.CreateShared();
        if (!isOver_) Classes::Zero(record, made.get());
        type.Share(shared.value, made);
        return made.get();
    }
    return type.Own(shared.value);
}

void RecordReader::Decide(Frame& frame, const ClassInfo& record) {
    // Until now frame.value is the address of the shared field; from here on it is the record
    // itself. Renew must therefore see it first, and Decide may run only once for a frame, which
    // the change of mode below ensures.
    frame.value = Renew({frame.type, frame.value}, record, false);
    frame.record = &record;
    frame.fields = record.stored.get();
    frame.mode = Frame::Record;
}

void RecordReader::BeginObject() {
    // Taken from the frame around the object: directly inside a list or map it is false, as the
    // elements there are new.
    const bool isOver = frames_.empty() ? isOver_ : frames_.back().isOver;
    if (Slot slot = Open(); slot.type) {
        const TypeInfo& type = *slot.type;
        if (type.kind == Kind::Record) return BeginRecord(type.record(), slot.value, Frame::Record, isOver);
        if (type.kind == Kind::Shared) {
            const ClassInfo& record = type.record();
            // Without classOf the class is certain. With it, no record is created until a class
            // name, another key or the end of the object settles the class.
            if (!record.classOf) return BeginRecord(record, Renew(slot, record, isOver), Frame::Record, isOver);
            frames_.push_back({Frame::Undecided, false, 0, &type, slot.value, nullptr, nullptr});
            return;
        }
        if (type.kind == Kind::Map) {
            type.Clear(slot.value);
            frames_.push_back({Frame::Map, false, 0, &type, slot.value, nullptr, nullptr});
            return;
        }
        if (const ClassInfo* members = MembersOf(type.kind)) return BeginRecord(*members, slot.value, Frame::Record, isOver);
        // Open has already put an element into the Optional. An object doesn't fit that element,
        // so the Optional is emptied again.
        if (slot.optional) slot.optional->Clear(slot.around);
    }
    // Also reached while already skipping, to count nested levels: an object with a list inside
    // it, under an unknown key, takes the counter through 1, 2, 1, 0.
    ++skipped_;
}

void RecordReader::Key(std::string_view key) {
    if (skipped_) return;
    isChoosing_ = false;
    Frame& frame = frames_.back();
    if (frame.mode == Frame::Map) {
        slot_ = {frame.type->element, Begun(*frame.type, frame.type->Insert(frame.value, key))};
        return;
    }
    if (frame.mode == Frame::Undecided) {
        // The class name must come before the other keys. Any other key settles on the declared
        // class, and a later `type` is then looked up like a normal field.
        if (key == "type") {
            isChoosing_ = true;
            return;
        }
        Decide(frame, frame.type->record());
    }
    const StoredFields::Entry* entry = frame.fields->Find(key, frame.next);
    if (!entry) {
        slot_ = {};
        return;
    }
    frame.next = uint32_t(entry - frame.fields->All().data()) + 1;
    slot_ = {entry->field->type, entry->field->In(frame.value)};
}

void RecordReader::EndObject() {
    if (skipped_) {
        --skipped_;
        return;
    }
    if (frames_.back().mode == Frame::Undecided) Decide(frames_.back(), frames_.back().type->record());
    const Frame frame = frames_.back();
    frames_.pop_back();
    isChoosing_ = false;
    if (!frame.record) return;  // a map
    // With `over`, a missing shared record stays missing. The hook comes last, so that it sees the
    // completed record; records read inside this one have ended earlier, so their hooks ran first.
    if (!frame.isOver) Complete(*frame.record, frame.value, nullptr);
    if (frame.record->afterRead) frame.record->afterRead(frame.value);
}

void RecordReader::BeginList(bool mayBeRecord) {
    const bool isOver = frames_.empty() ? isOver_ : frames_.back().isOver;
    if (Slot slot = Open(); slot.type) {
        const TypeInfo& type = *slot.type;
        if (type.kind == Kind::List) {
            type.Clear(slot.value);
            frames_.push_back({Frame::List, false, 0, &type, slot.value, nullptr, nullptr});
            return;
        }
        if (type.kind == Kind::Array) {
            // Unlike a list, an array isn't cleared: elements that the text doesn't reach keep
            // their values, and surplus ones in the text are skipped.
            frames_.push_back({Frame::Array, isOver, 0, &type, slot.value, nullptr, nullptr});
            return;
        }
        // The fields are filled by position: the list 1, 2 sets x and y of a Vector3 and leaves z
        // as it was. No class can be named here, so a new shared record has the declared class.
        if (mayBeRecord) {
            if (type.kind == Kind::Record) return BeginRecord(type.record(), slot.value, Frame::Fields, isOver);
            if (type.kind == Kind::Shared) return BeginRecord(type.record(), Renew(slot, type.record(), isOver), Frame::Fields, isOver);
            if (const ClassInfo* members = MembersOf(type.kind)) return BeginRecord(*members, slot.value, Frame::Fields, isOver);
        }
        if (slot.optional) slot.optional->Clear(slot.around);
    }
    ++skipped_;
}

void RecordReader::EndList() {
    if (skipped_) {
        --skipped_;
        return;
    }
    const Frame frame = frames_.back();
    if (frame.mode == Frame::Fields) return EndObject();
    frames_.pop_back();
    // Fills elements that have no record: those that the text of an array didn't reach, and those
    // that a list added for a value that didn't fit, such as the number 5.
    if (frame.type->element->kind == Kind::Shared) Complete(*frame.type, frame.value, Chain{nullptr, nullptr});
}
