// An event with typed arguments. It has two kinds of listeners: handlers bound by templates, and functions added by code.
// Raise calls them at once, in the order in which they were added.
#pragma once
#include <cstdint>
#include <functional>
#include <memory>
#include <variant>
#include <vector>

#include "engine/core/Fields.h"

// Runs the call. If it throws, catches the exception and calls LogFailure.
void Guarded(const char* phase, const Object* who, const std::function<void()>& call);
void LogFailure(const char* phase, const Object* who);  // for catch blocks: logs the caught exception, unless it is a GiveUp (Routine.h)
// The listener gets the log line of each failure, so that tests and scripts can fail.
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
    EventBase& operator=(const EventBase& other);  // copies the bindings, but no functions added by code

    void Bind(Binding binding);
    size_t BindingCount() const;
    std::vector<Binding> Bindings() const;
    void ReplaceBindings(std::vector<Binding> bindings);

    bool Remove(uint64_t listener);
    void RemoveOwnedBy(const Object* owner);
    void Clear();  // bindings and functions

protected:
    struct Listener {
        uint64_t id;  // 0 for a binding
        Ref<Object> owner;
        bool isOwned;
        std::shared_ptr<void> call;  // a std::function<void(Args...)>
        Binding binding;
    };
    using Listeners = std::vector<Listener>;

    uint64_t AddListener(const Object* owner, std::shared_ptr<void> call);
    Listeners& Writable();
    static void CallBinding(const Binding& binding, std::span<const TypeInfo* const> types, const void* const* arguments);

    // Shared with a Raise that is under way: a change made meanwhile replaces this list by a changed copy.
    std::shared_ptr<Listeners> listeners_;
};

template <class... Args>
class Event : public EventBase {
public:
    using Call = std::function<void(Args...)>;

    // Returns the number with which Remove removes the listener.
    uint64_t Add(Call call) { return AddListener(nullptr, std::make_shared<Call>(std::move(call))); }
    // The listener is no longer called once its owner has been destroyed.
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
