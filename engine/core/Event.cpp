/*
 * Keeps an event's listeners in one list, where an entry with a `call` is a function added by code
 * and an entry without one is a binding. Methods that edit the list get it from Writable, while
 * Clear and assignment just let go of it, so a Raise that holds the old list can finish with it.
 * For a binding, Raise comes to CallBinding, which finds the target and gives each parameter
 * either the event's own argument or a value that Convert makes from the constant.
 */
#include "engine/core/Event.h"

#include <string>

EventBase& EventBase::operator=(const EventBase& other) {
    // Without this test, assigning an event to itself would drop the functions added by code,
    // since only bindings are carried over.
    if (this == &other) return *this;
    std::vector<Binding> bindings = other.Bindings();
    listeners_ = nullptr;
    if (!bindings.empty()) ReplaceBindings(std::move(bindings));
    return *this;
}

EventBase::Listeners& EventBase::Writable() {
    // A count above 1 means that a Raise is iterating over this list or another holder has it.
    // Adding to it in place could move the elements under that loop. The running Raise therefore
    // doesn't see listeners added meanwhile, and still sees removed ones.
    if (!listeners_) listeners_ = std::make_shared<Listeners>();
    else if (listeners_.use_count() > 1) listeners_ = std::make_shared<Listeners>(*listeners_);
    return *listeners_;
}

void EventBase::Bind(Binding binding) { Writable().push_back({0, {}, false, nullptr, std::move(binding)}); }

size_t EventBase::BindingCount() const {
    size_t count = 0;
    if (listeners_)
        for (const Listener& listener : *listeners_) count += !listener.call;
    return count;
}

std::vector<EventBase::Binding> EventBase::Bindings() const {
    std::vector<Binding> bindings;
    if (listeners_)
        for (const Listener& listener : *listeners_)
            if (!listener.call) bindings.push_back(listener.binding);
    return bindings;
}

void EventBase::ReplaceBindings(std::vector<Binding> bindings) {
    Listeners& listeners = Writable();
    // Functions stay and the new bindings go behind them, so Raise then calls those functions
    // first, even if the old bindings stood before them.
    std::erase_if(listeners, [](const Listener& listener) { return !listener.call; });
    for (Binding& binding : bindings) listeners.push_back({0, {}, false, nullptr, std::move(binding)});
}

uint64_t EventBase::AddListener(const Object* owner, std::shared_ptr<void> call) {
    // One counter serves all events and the first number given is 1, which leaves 0 to mark
    // bindings.
    static uint64_t last = 0;
    Listeners& listeners = Writable();
    // Removes listeners whose owners have been destroyed, before the list grows.
    if (listeners.size() == listeners.capacity())
        std::erase_if(listeners, [](const Listener& listener) { return listener.isOwned && !listener.owner; });
    // `isOwned` is kept apart from `owner` because the reference reads as empty once the owner is
    // destroyed, and would then look like that of a listener that never had one.
    listeners.push_back({++last, const_cast<Object*>(owner), owner != nullptr, std::move(call), {}});
    return last;
}

bool EventBase::Remove(uint64_t id) {
    // Each binding has the id 0, so searching for 0 would remove them all.
    if (!listeners_ || !id) return false;
    return std::erase_if(Writable(), [&](const Listener& listener) { return listener.id == id; }) > 0;
}

void EventBase::RemoveOwnedBy(const Object* owner) {
    if (listeners_) std::erase_if(Writable(), [&](const Listener& listener) { return listener.isOwned && listener.owner == owner; });
}

void EventBase::Clear() { listeners_ = nullptr; }

namespace {

// Memory for a constant, converted to the type that a handler expects.
struct Converted {
    const TypeInfo& type;
    alignas(16) unsigned char small[64] = {};
    std::string text;

    explicit Converted(const TypeInfo& type) : type(type) {}
    ~Converted() {
        if (type.kind == Kind::Asset) type.point(small, nullptr);  // releases the asset that `small` holds
    }
};

// An argument for the handler, made from a stored constant. If that is of an unsuitable type, the argument is 0 or empty.
const void* Convert(const EventBase::Constant& constant, Converted& room) {
    const TypeInfo& type = room.type;
    auto store = [&]<class T>(T value) {
        std::memcpy(room.small, &value, sizeof value);
        return static_cast<const void*>(room.small);
    };
    const int64_t* whole = std::get_if<int64_t>(&constant);
    const double* real = std::get_if<double>(&constant);
    switch (type.kind) {
        case Kind::Flag: return store(whole && *whole != 0);
        case Kind::Int:
        case Kind::Unsigned:
        // Writes all 8 bytes, and the handler reads as many of the low ones as its type has: 300
        // arrives as 300 in an int, but as 44 in a uint8_t.
        case Kind::Enum: return store(whole ? *whole : int64_t(0));  // little-endian: fits all sizes
        case Kind::Float: {
            double value = real ? *real : whole ? double(*whole) : 0;
            return type.size == 4 ? store(float(value)) : store(value);
        }
        case Kind::Text:
            if (auto* text = std::get_if<std::string>(&constant)) room.text = *text;
            return &room.text;
        case Kind::Handle:
        case Kind::Asset: {
            // All Ref<T> have the same layout, and so have all Asset<T>; if all bytes are 0, they are empty.
            static_assert(sizeof(Ref<Object>) <= sizeof room.small && sizeof(Asset<Object>) <= sizeof room.small);
            Object* target = nullptr;
            // A Handle parameter accepts an Asset constant and the other way round. A target of
            // the wrong class leaves the argument empty.
            if (auto* handle = std::get_if<Ref<Object>>(&constant)) target = handle->Get();
            if (auto* asset = std::get_if<Asset<Object>>(&constant)) target = asset->Get();
            type.point(room.small, target);
            return room.small;
        }
        default: return room.small;
    }
}

}  // namespace

void EventBase::CallBinding(const Binding& binding, std::span<const TypeInfo* const> types, const void* const* arguments) {
    Object* target = binding.target.Get();
    if (!target || !binding.handler) return;
    const Handler& handler = *binding.handler;
    static const Constant none;
    const bool hasConstant = !std::holds_alternative<std::monostate>(binding.constant);
    const size_t count = handler.parameters.size();
    std::vector<const void*> given(count);
    std::vector<std::unique_ptr<Converted>> rooms(count);
    for (size_t i = 0; i < count; ++i) {
        // Types are compared by address, as each type has a single TypeInfo. There is no
        // conversion between event and handler: if an event passes an int and the handler takes a
        // float, the handler gets 0.
        if (!hasConstant && i < types.size() && types[i] == handler.parameters[i]) {
            given[i] = arguments[i];
        } else {
            rooms[i] = std::make_unique<Converted>(*handler.parameters[i]);
            // The constant goes to the first parameter only; further ones get 0 or empty. `rooms`
            // must live until the call returns, because `given` points into it.
            given[i] = Convert(i == 0 ? binding.constant : none, *rooms[i]);
        }
    }
    Asset<Object> share(target);  // keeps the target's memory: its handler may destroy it
    handler.call(*target, given.data());
}
