// Writes the items of a JSON text or a MessagePack message, one after another, into a value that a TypeInfo describes.
#pragma once
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"

class RecordReader {
public:
    // With `over`, fields that the text lacks keep their values. Lists, maps, optional values and VARIANT_RECORDs in the text replace
    // the old ones, and new records begin with their class's initial values. Without `over`, all starts as zero, "" and empty.
    RecordReader(const TypeInfo& type, void* value, bool over);

    void Null();
    void Flag(bool flag);
    void Number(std::string_view digits);
    void Int(int64_t number);
    void Real(double number);
    void Text(std::string_view text);
    void BeginObject();
    void Key(std::string_view key);
    void EndObject();
    void BeginList(bool mayBeRecord = false);  // the list may be a record's fields, in their order
    void EndList();

private:
    struct Slot {
        const TypeInfo* type = nullptr;  // null for a value that is skipped
        void* value = nullptr;
        const TypeInfo* optional = nullptr;  // type of the Optional that holds the value, if any
        void* around = nullptr;              // that Optional
    };
    struct Frame {
        enum Mode : uint8_t { Record, Fields, Undecided, Map, List, Array } mode;
        bool isOver;
        uint32_t next;
        const TypeInfo* type;
        void* value;
        const ClassInfo* record;
        const StoredFields* fields;
    };

    // With `over`, gives a new element its class's initial values.
    void* Begun(const TypeInfo& holder, void* element) const;
    Slot Take();  // where the next value goes
    Slot Open();  // the same, inside an Optional if there is one
    template <class Set> void Put(Set set) {
        if (const Slot slot = Open(); slot.type && !set(*slot.type, slot.value) && slot.optional) slot.optional->Clear(slot.around);
    }
    void BeginRecord(const ClassInfo& record, void* value, Frame::Mode mode, bool isOver);
    void Decide(Frame& frame, const ClassInfo& record);
    void* Renew(const Slot& shared, const ClassInfo& record, bool isOver);

    Slot slot_;
    uint32_t skipped_ = 0;  // depth inside a value that is skipped
    bool isChoosing_ = false;
    bool isOver_;
    std::vector<Frame> frames_;
};

// Gives a new record its class's initial values.
void SetInitialValues(const TypeInfo& type, void* value);

// Describes vectors, colours and the like as records; null for other kinds.
const ClassInfo* MembersOf(Kind kind);

namespace Scalars {
bool SetText(const TypeInfo& type, void* value, std::string_view text);  // false when the text is no value of this type
bool SetNumber(const TypeInfo& type, void* value, std::string_view digits);
bool SetInt(const TypeInfo& type, void* value, int64_t number);
bool SetReal(const TypeInfo& type, void* value, double number);
int64_t GetInt(const TypeInfo& type, const void* value);  // the value must be a flag, an integer or an enumeration
std::string DateText(const void* value);                  // a DateTime in UTC, as JSON and MessagePack contain it
}  // namespace Scalars
