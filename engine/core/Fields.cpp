#include "engine/core/Fields.h"

#include <strings.h>

#include <bit>
#include <charconv>
#include <unordered_map>

const char* EnumInfo::NameOf(int64_t number) const {
    for (const Value& value : values)
        if (value.number == number) return value.name;
    return nullptr;
}

namespace {
size_t Hash(std::string_view name) {
    uint32_t hash = uint32_t(name.size());
    for (char c : name) hash = (hash ^ uint8_t(c)) * 16777619u;
    return hash ^ hash >> 15;
}
}  // namespace

std::optional<int64_t> EnumInfo::NumberOf(std::string_view text) const {
    for (const Value& value : values)
        if (text == value.name) return value.number;
    for (const Value& value : values)
        if (text.size() == strlen(value.name) && !strncasecmp(text.data(), value.name, text.size())) return value.number;
    int64_t number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error == std::errc() && end == text.data() + text.size() && !text.empty()) return number;
    return std::nullopt;
}

StoredFields::StoredFields(const ClassInfo& info) {
    info.AllFields([&](const Field& field) {
        if (field.stored) entries_.push_back({field.stored, &field});
    });
    places_.resize(std::bit_ceil(entries_.size() * 2 + 1));
    for (size_t i = 0; i < entries_.size(); ++i) {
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

bool ClassInfo::Is(const ClassInfo& other) const {
    for (const ClassInfo* info = this; info; info = info->base)
        if (info == &other) return true;
    return false;
}

const Field* ClassInfo::FindField(std::string_view wanted) const {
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

// Classes are described on first use, after all static initialisers have run.
struct Registry {
    std::vector<const ClassInfo& (*)()> waiting;
    std::vector<const ClassInfo*> all;
    std::unordered_map<std::string_view, const ClassInfo*> byName;  // a short name that two share leads to none

    static Registry& Get() {
        static Registry registry;
        return registry;
    }
    Registry& Filled() {
        for (size_t i = 0; i < waiting.size(); ++i) {
            const ClassInfo& info = waiting[i]();
            all.push_back(&info);
            byName[info.name] = &info;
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

const ClassInfo* Classes::Find(std::string_view name) {
    auto& byName = Registry::Get().Filled().byName;
    auto found = byName.find(name);
    return found == byName.end() ? nullptr : found->second;
}

std::vector<const ClassInfo*> Classes::All() { return Registry::Get().Filled().all; }

void Classes::Copy(const ClassInfo& from, const void* source, const ClassInfo& to, void* target) {
    from.AllFields([&](const Field& field) {
        const Field* same = &from == &to ? &field : to.FindField(field.name);
        if (same && same->type == field.type && field.type->copy) field.type->copy(same->In(target), field.In(source));
    });
}

void Classes::Zero(const ClassInfo& record, void* target) {
    record.AllFields([&](const Field& field) { field.type->zero(field.In(target)); });
}

fields::Registration::Registration(const ClassInfo& (*info)()) { Registry::Get().waiting.push_back(info); }

ClassInfo fields::Build(const char* name, const ClassInfo* base, uint32_t size, std::initializer_list<Member> members) {
    ClassInfo info{name, base, size, nullptr, nullptr, {}, {}, nullptr, nullptr, nullptr, nullptr};
    for (const Member& member : members) {
        if (member.field.name) info.fields.push_back(member.field);
        else info.handlers.push_back(member.handler);
    }
    info.stored = std::make_unique<StoredFields>(info);
    return info;
}
