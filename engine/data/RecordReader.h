// Puts what a text or a message says into described values, one item after another. Json and MessagePack use it.
#pragma once
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"

class RecordReader {
public:
    // Over: what the text doesn't mention stays, and records that it adds begin with their class's initial values. Else
    // all starts as zero, "" and empty, whatever the initial values.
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
    void BeginList(bool mayBeRecord = false);  // a record as the list of its fields
    void EndList();

private:
    struct Slot {
        const TypeInfo* type = nullptr;  // none for a value that nobody wants
        void* value = nullptr;
        const TypeInfo* optional = nullptr;  // around it
        void* around = nullptr;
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

    void* Begun(const TypeInfo& holder, void* element) const;  // a new element of it
    Slot Take();    // where the next value goes
    Slot Open();    // same, an Optional made ready
    template <class Set> void Put(Set set) {
        if (const Slot slot = Open(); slot.type && !set(*slot.type, slot.value) && slot.optional) slot.optional->Clear(slot.around);
    }
    void BeginRecord(const ClassInfo& record, void* value, Frame::Mode mode, bool isOver);
    void Decide(Frame& frame, const ClassInfo& record);
    void* Renew(const Slot& shared, const ClassInfo& record, bool isOver);

    Slot slot_;
    uint32_t skipped_ = 0;  // depth inside a value that nobody wants
    bool isChoosing_ = false;
    bool isOver_;
    std::vector<Frame> frames_;
};

// Gives a new record its class's initial values.
void SetInitialValues(const TypeInfo& type, void* value);

// The members of vectors, colours and the like, seen as a record; none for other kinds.
const ClassInfo* MembersOf(Kind kind);

namespace Scalars {
bool SetText(const TypeInfo& type, void* value, std::string_view text);  // false: not a value of this type
bool SetNumber(const TypeInfo& type, void* value, std::string_view digits);
bool SetInt(const TypeInfo& type, void* value, int64_t number);
bool SetReal(const TypeInfo& type, void* value, double number);
int64_t GetInt(const TypeInfo& type, const void* value);  // of flags, integers and enumerations
std::string DateText(const void* value);  // as texts hold dates: in UTC
}  // namespace Scalars
