/*
 * Handles values whose type is known only from a TypeInfo, and looks up classes, fields and
 * handlers by name. Begin, End, Move and Reserve manage raw memory for list elements, and
 * TypeInfo's methods build on them, using `life` or `holder` where a type needs functions of its
 * own. Records are copied and zeroed field by field through Classes, which calls back into
 * TypeInfo for each field, so nested values are handled by recursion. Descriptions are made late:
 * a Registration only queues a function, and the next Find or All runs the queue.
 */
#include "engine/core/Fields.h"

#include <strings.h>

#include <bit>
#include <charconv>
#include <mutex>
#include <unordered_map>

const char* EnumInfo::NameOf(int64_t number) const {
    for (const Value& value : values)
        if (value.number == number) return value.name;
    return nullptr;
}

namespace {
size_t Hash(std::string_view name) {
    // Starts from the length and mixes in one byte at a time. The last step folds high bits into
    // the low ones, since the table's mask uses only those.
    uint32_t hash = uint32_t(name.size());
    for (char c : name) hash = (hash ^ uint8_t(c)) * 16777619u;
    return hash ^ hash >> 15;
}
}  // namespace

std::optional<int64_t> EnumInfo::NumberOf(std::string_view text) const {
    // Exact matches have a pass of their own, so that of two names differing only in case, each is
    // found by its own spelling.
    for (const Value& value : values)
        if (text == value.name) return value.number;
    for (const Value& value : values)
        if (text.size() == strlen(value.name) && !strncasecmp(text.data(), value.name, text.size())) return value.number;
    int64_t number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    // The digits must fill the whole text: "12" and "-3" pass, "12a" doesn't. The number needn't
    // belong to a named value.
    if (error == std::errc() && end == text.data() + text.size() && !text.empty()) return number;
    return std::nullopt;
}

// ---- values of any type ----

namespace {

// All std::vector types except std::vector<bool> have the same layout, and so have all std::shared_ptr types.
struct List {
    // The start, the end of the elements and the end of the allocated memory. This relies on the
    // standard library's vector holding these three pointers in this order; the assertion below
    // checks only the size.
    char *begin, *end, *room;
};
static_assert(sizeof(List) == sizeof(std::vector<int>) && sizeof(List) == sizeof(std::vector<std::string>));
using SharedRecord = std::shared_ptr<void>;
static_assert(sizeof(SharedRecord) == sizeof(std::shared_ptr<int>));

List& ListAt(void* field) { return *static_cast<List*>(field); }
const List& ListAt(const void* field) { return *static_cast<const List*>(field); }

// Expects raw memory, without a living value in it: nothing is destroyed first.
void Begin(const TypeInfo& type, void* at) {
    if (type.life) type.life->begin(at);
    else if (type.kind == Kind::Text) new (at) std::string;
    else std::memset(at, 0, type.size);  // 0, or an empty list or shared pointer
}

void End(const TypeInfo& type, void* value) {
    if (type.life) return type.life->end(value);
    if (type.kind == Kind::Text) return std::destroy_at(static_cast<std::string*>(value));
    if (type.kind == Kind::Shared) return std::destroy_at(static_cast<SharedRecord*>(value));
    if (type.kind != Kind::List) return;
    type.Clear(value);
    List& list = ListAt(value);
    if (list.begin) ::operator delete(list.begin, size_t(list.room - list.begin));
}

// Leaves `from` as raw memory, which must not be passed to End. For lists and shared pointers,
// copying the bytes hands over ownership without touching a reference count.
void Move(const TypeInfo& type, void* to, void* from) {
    if (type.life) type.life->move(to, from);
    else if (type.kind == Kind::Text) {
        new (to) std::string(std::move(*static_cast<std::string*>(from)));
        std::destroy_at(static_cast<std::string*>(from));
    } else std::memcpy(to, from, type.size);
}

void Reserve(const TypeInfo& element, List& list, size_t count) {
    if (size_t(list.room - list.begin) >= count * element.size) return;
    char* wider = static_cast<char*>(::operator new(count * element.size));
    char* end = wider;
    for (char* at = list.begin; at != list.end; at += element.size, end += element.size) Move(element, end, at);
    // Move has already ended the old elements, so only their memory is released. The size must be
    // that of the allocation, up to `room`, not up to `end`.
    if (list.begin) ::operator delete(list.begin, size_t(list.room - list.begin));
    list = {wider, end, wider + count * element.size};
}

}  // namespace

void TypeInfo::Copy(void* to, const void* from) const {
    if (isPlain) std::memcpy(to, from, size);
    else if (life) life->copy(to, from);
    else if (kind == Kind::Text) *static_cast<std::string*>(to) = *static_cast<const std::string*>(from);
    else if (kind == Kind::Shared) *static_cast<SharedRecord*>(to) = *static_cast<const SharedRecord*>(from);
    else if (to != from) {
        Clear(to);
        const List& source = ListAt(from);
        List& list = ListAt(to);
        Reserve(*element, list, Count(from));
        if (element->isPlain) {
            if (source.end != source.begin) std::memcpy(list.begin, source.begin, size_t(source.end - source.begin));
            list.end = list.begin + (source.end - source.begin);
            return;
        }
        for (const char* at = source.begin; at != source.end; at += element->size) {
            Begin(*element, list.end);
            // The element is counted before it is filled, so if Copy throws, the list still owns
            // it and destroys it later.
            list.end += element->size;
            element->Copy(list.end - element->size, at);
        }
    }
}

void TypeInfo::Zero(void* value) const {
    // Comes before the isPlain case, so that even a plain record is zeroed through its described
    // fields and its other members keep their values.
    if (kind == Kind::Record) return Classes::Zero(record(), value);
    if (kind == Kind::Array) {
        for (size_t i = 0; i < Count(value); ++i) element->Zero(At(value, i));
    } else if (isPlain) {
        std::memset(value, 0, size);
    } else if (kind == Kind::Text) {
        static_cast<std::string*>(value)->clear();
    } else if (kind == Kind::List || kind == Kind::Shared) {
        Clear(value);
    } else if (life->begin) {
        life->end(value);
        life->begin(value);
    }
}

size_t TypeInfo::Count(const void* field) const {
    switch (kind) {
        case Kind::List: return size_t(ListAt(field).end - ListAt(field).begin) / element->size;
        case Kind::Array: return size / element->size;
        case Kind::Shared: return *static_cast<const SharedRecord*>(field) != nullptr;
        default: return holder->count(field);
    }
}

// The index isn't checked. For Shared it is ignored, and the result is null if the field is empty.
void* TypeInfo::At(void* field, size_t index) const {
    switch (kind) {
        case Kind::List: return ListAt(field).begin + index * element->size;
        case Kind::Array: return static_cast<char*>(field) + index * element->size;
        case Kind::Shared: return static_cast<SharedRecord*>(field)->get();
        default: return holder->at(field, index);
    }
}

void TypeInfo::Clear(void* field) const {
    if (kind == Kind::Shared) static_cast<SharedRecord*>(field)->reset();
    else if (kind == Kind::List) {
        List& list = ListAt(field);
        if (!element->isPlain)
            for (char* at = list.begin; at != list.end; at += element->size) End(*element, at);
        // The memory is kept, so refilling the list up to its old capacity allocates nothing.
        list.end = list.begin;
    } else if (holder) holder->clear(field);
}

void* TypeInfo::Add(void* field) const {
    if (kind == Kind::Shared) {
        auto& shared = *static_cast<SharedRecord*>(field);
        shared = record().CreateShared();
        Classes::Zero(record(), shared.get());
        return shared.get();
    }
    if (kind != Kind::List) return Insert(field, {});
    List& list = ListAt(field);
    // Capacity goes from 0 to 4, 8, 16 and so on. Growing moves the elements, so addresses that At
    // or Add returned earlier become invalid.
    if (list.end == list.room) Reserve(*element, list, std::max<size_t>(4, 2 * Count(field)));
    void* added = list.end;
    Begin(*element, added);
    list.end += element->size;
    // Begin may have run a constructor that sets other initial values, also for records inside an
    // array. The other kinds are already empty or 0.
    if (element->kind == Kind::Record || element->kind == Kind::Array) element->Zero(added);
    return added;
}

void* TypeInfo::Insert(void* field, std::string_view key) const {
    void* inserted = holder->insert(field, key);
    element->Zero(inserted);
    return inserted;
}

std::string TypeInfo::KeyAt(const void* field, size_t index) const { return holder->key(field, index); }

void TypeInfo::Share(void* field, std::shared_ptr<void> shared) const { *static_cast<SharedRecord*>(field) = std::move(shared); }

void* TypeInfo::Own(void* field, const ClassInfo** itsClass) const {
    const void* original = At(field, 0);
    if (!original) return nullptr;
    // For a variant, the copy is made with the record's actual class, so fields of a derived class
    // aren't lost.
    const ClassInfo& info = record().classOf ? record().classOf(original) : record();
    std::shared_ptr<void> own = info.CreateShared();
    // Only described fields are copied. Shared fields inside the copy still point to the same
    // records as those of the original.
    Classes::Copy(info, original, info, own.get());
    Share(field, own);
    if (itsClass) *itsClass = &info;
    return own.get();
}

StoredFields::StoredFields(const ClassInfo& info) {
    info.AllFields([&](const Field& field) {
        if (field.stored) entries_.push_back({field.stored, &field});
    });
    // A power of two, so that a mask can replace the modulo, and over half of the places stay
    // free, so that Search always meets one and ends. Five fields give 11, rounded up to 16
    // places.
    places_.resize(std::bit_ceil(entries_.size() * 2 + 1));
    for (size_t i = 0; i < entries_.size(); ++i) {
        // On a collision the next free place is taken. If a derived class repeats a stored name,
        // the base's entry comes first and is the one that Search finds.
        size_t place = Hash(entries_[i].name);
        while (places_[place & (places_.size() - 1)]) ++place;
        places_[place & (places_.size() - 1)] = uint16_t(i + 1);
    }
}

const StoredFields::Entry* StoredFields::Search(std::string_view name) const {
    for (size_t place = Hash(name);; ++place) {
        const uint16_t found = places_[place & (places_.size() - 1)];
        if (!found) return nullptr;
        if (entries_[found - 1].name == name) return &entries_[found - 1];
    }
}

std::string_view ClassInfo::ShortName() const {
    std::string_view full = name;
    size_t colon = full.rfind(':');
    return colon == full.npos ? full : full.substr(colon + 1);
}

// Without `share`, all classes use the same type of control block: a type for each class would take long to compile.
std::shared_ptr<void> ClassInfo::CreateShared() const {
    // A class with shared_from_this needs a shared_ptr made from its real type; one made from a
    // void pointer would leave its internal weak reference unset.
    if (share) return share(create());
    return {create(), destroy};
}

bool ClassInfo::Is(const ClassInfo& other) const {
    for (const ClassInfo* info = this; info; info = info->base)
        if (info == &other) return true;
    return false;
}

const Field* ClassInfo::FindField(std::string_view wanted) const {
    // Starts at the class itself, so its own field hides one of the same name in a base class.
    for (const ClassInfo* info = this; info; info = info->base)
        for (const Field& field : info->fields)
            if (wanted == field.name || (field.stored && wanted == field.stored)) return &field;
    return nullptr;
}

const Handler* ClassInfo::FindHandler(std::string_view wanted) const {
    for (const ClassInfo* info = this; info; info = info->base)
        for (const Handler& handler : info->handlers)
            if (wanted == handler.name) return &handler;
    return nullptr;
}

namespace {

// Static initialisers only add functions to `waiting`. The next look-up calls these functions, which describe the classes.
struct Registry {
    std::vector<const ClassInfo& (*)()> waiting;
    std::vector<const ClassInfo*> all;
    std::unordered_map<std::string_view, const ClassInfo*> byName;  // null for an ambiguous short name

    // A local static is created on first use, so it exists for each Registration, whichever source
    // file is initialised first.
    static Registry& Get() {
        static Registry registry;
        return registry;
    }
    Registry& Filled() {
        static std::mutex mutex;  // JSON and MessagePack are read on any thread
        std::lock_guard lock(mutex);
        for (size_t i = 0; i < waiting.size(); ++i) {
            const ClassInfo& info = waiting[i]();
            all.push_back(&info);
            byName[info.name] = &info;
            // The short name goes to the first class that has it. With A::Card and then B::Card,
            // "Card" becomes null and only the full names work. A class whose full name is "Card"
            // keeps that entry, whether it comes before or after them.
            auto [entry, isNew] = byName.try_emplace(info.ShortName(), &info);
            if (!isNew && entry->second != &info && std::string_view(info.name) != info.ShortName()) {
                bool taken = entry->second && std::string_view(entry->second->name) == info.ShortName();
                if (!taken) entry->second = nullptr;
            }
        }
        waiting.clear();
        return *this;
    }
};

}  // namespace

// Null means either an unknown name or an ambiguous short one.
const ClassInfo* Classes::Find(std::string_view name) {
    auto& byName = Registry::Get().Filled().byName;
    auto found = byName.find(name);
    return found == byName.end() ? nullptr : found->second;
}

std::vector<const ClassInfo*> Classes::All() { return Registry::Get().Filled().all; }

void Classes::Copy(const ClassInfo& from, const void* source, const ClassInfo& to, void* target) {
    from.AllFields([&](const Field& field) {
        // Within one class the field is its own match, which saves the search. Otherwise, fields
        // without a partner of exactly the same type are skipped and the target keeps its values
        // there.
        const Field* same = &from == &to ? &field : to.FindField(field.name);
        if (same && same->type == field.type && field.type->canCopy) field.type->Copy(same->In(target), field.In(source));
    });
}

void Classes::Zero(const ClassInfo& record, void* target) {
    record.AllFields([&](const Field& field) { field.type->Zero(field.In(target)); });
}

fields::Registration::Registration(const ClassInfo& (*info)()) { Registry::Get().waiting.push_back(info); }

ClassInfo fields::Build(const char* name, const ClassInfo* base, uint32_t size, std::initializer_list<Member> members) {
    ClassInfo info{name, base, size, nullptr, nullptr, {}, {}, nullptr, nullptr, nullptr, nullptr, nullptr};
    for (const Member& member : members) {
        // A handler's Member has an empty Field, so a missing field name tells the two apart.
        if (member.field.name) info.fields.push_back(member.field);
        else info.handlers.push_back(member.handler);
    }
    // Must come after the loop, as StoredFields keeps pointers to the elements of `fields`. Moving
    // the ClassInfo leaves them valid, but adding a field later could not.
    info.stored = std::make_unique<StoredFields>(info);
    return info;
}
