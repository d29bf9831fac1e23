// Something that happens, with typed arguments, and whoever listens: operations bound by templates and
// functions added by code. Raised at once, in the order of adding.
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <variant>
#include <vector>

#include "engine/core/Fields.h"

// Runs the call. An exception that it raises is logged, with phase and object, and ends here.
void Guarded(const char* phase, const Object* who, const std::function<void()>& call);
void LogFailure(const char* phase, const Object* who);  // inside a catch block: the exception being handled; not a GiveUp
// Calls the listener with the log line of each failure: tests and scripts fail by it.
void SetFailureListener(std::function<void(const std::string& line)> listener);

class EventBase {
public:
    // A handler that a template bound: called with the event's own arguments, or with one constant.
    using Constant = std::variant<std::monostate, int64_t, double, std::string, Ref<Object>, Asset<Object>>;
    struct Binding {
        Ref<Object> target;
        const Handler* handler = nullptr;
        Constant constant;
    };

    EventBase() = default;
    EventBase(const EventBase& other) { *this = other; }
    EventBase& operator=(const EventBase& other);  // takes the bindings; what code added stays behind

    void Bind(Binding binding);
    size_t BindingCount() const;
    std::vector<Binding> Bindings() const;
    void ReplaceBindings(std::vector<Binding> bindings);

    bool Remove(uint64_t listener);
    void RemoveOwnedBy(const Object* owner);
    void Clear();  // both kinds

protected:
    struct Listener {
        uint64_t id;                  // 0 for a binding
        Ref<Object> owner;
        bool isOwned;
        std::shared_ptr<void> call;   // a std::function<void(Args...)>
        Binding binding;
    };
    using Listeners = std::vector<Listener>;

    uint64_t AddListener(const Object* owner, std::shared_ptr<void> call);
    Listeners& Writable();
    static void CallBinding(const Binding& binding, std::span<const TypeInfo* const> types, const void* const* arguments);

    // Shared with a raise that is under way; a change made meanwhile works on a copy.
    std::shared_ptr<Listeners> listeners_;
};

template <class... Args>
class Event : public EventBase {
public:
    using Call = std::function<void(Args...)>;

    // The answer removes the listener again.
    uint64_t Add(Call call) { return AddListener(nullptr, std::make_shared<Call>(std::move(call))); }
    // Falls silent when its owner ends.
    uint64_t Add(const Object* owner, Call call) { return AddListener(owner, std::make_shared<Call>(std::move(call))); }
    void operator()(Args... args) const { Raise(args...); }

    void Raise(Args... args) const {
        if (!listeners_) return;
        std::shared_ptr<Listeners> now = listeners_;
        static constexpr std::array<const TypeInfo*, sizeof...(Args)> types{&fields::typeInfo<std::decay_t<Args>>...};
        const std::array<const void*, sizeof...(Args)> arguments{static_cast<const void*>(std::addressof(args))...};
        for (const Listener& listener : *now) {
            if (listener.isOwned && !listener.owner) continue;
            try {
                if (listener.call) (*static_cast<Call*>(listener.call.get()))(args...);
                else CallBinding(listener.binding, types, arguments.data());
            } catch (...) {
                LogFailure("event", listener.isOwned ? listener.owner.Get() : listener.binding.target.Get());
            }
        }
    }
};
