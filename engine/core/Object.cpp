/*
 * Gives objects a slot and a serial number, by which handles see whether their target still lives.
 * Constructing an object takes a slot from a shared pool and writes the same new serial into both;
 * End sets the slot's serial to 0 and puts the slot back in the pool. A handle that kept the old
 * serial then no longer matches, even after another object has taken over the slot.
 */
#include "engine/core/Object.h"

#include <cxxabi.h>

#include <cstdlib>
#include <map>
#include <memory>
#include <mutex>

std::string ReadableType(const char* mangled) {
    int status = 0;
    // __cxa_demangle allocates with malloc, so free must release the text. On failure it is null.
    std::unique_ptr<char, decltype(&std::free)> text(abi::__cxa_demangle(mangled, nullptr, nullptr, &status), std::free);
    return text ? text.get() : mangled;
}

void RaiseNone(const char* mangledType) { throw NoneError("used an empty handle to " + ReadableType(mangledType)); }

struct Object::Missing : Slot {
    static constexpr uint64_t Serial = UINT64_MAX;  // no object ever has this number
    std::string what;
};

const Object::Slot* Object::SlotOfMissing(std::string what) {
    static auto& mutex = *new std::mutex;
    static auto& all = *new std::map<std::string, Missing>;  // never freed, since handles point there
    std::lock_guard lock(mutex);
    const auto [known, isNew] = all.try_emplace(what);
    if (isNew) {
        known->second.what = std::move(what);
        // A handle made by Ref::Missing keeps serial 0, so the slot must hold another number, or
        // the handle would count as alive.
        known->second.serial = Missing::Serial;
    }
    return &known->second;
}

void Object::RaiseEmpty(const char* mangledType, const Slot* slot) {
    if (slot && slot->serial == Missing::Serial) throw NoneError(static_cast<const Missing*>(slot)->what);
    RaiseNone(mangledType);
}

// The pool of slots. Assets may be made and dropped on worker threads, hence the lock.
struct Slots {
    static constexpr size_t Block = 1024;
    std::mutex mutex;
    Object::Slot* free = nullptr;
    uint64_t lastSerial = 0;

    static Slots& Pool() {
        static Slots* pool = new Slots;  // outlives every static handle
        return *pool;
    }

    void Take(Object& object) {
        std::lock_guard lock(mutex);
        if (!free) {
            auto* block = new Object::Slot[Block];
            for (size_t i = 0; i < Block; ++i) {
                block[i].serial = 0;
                block[i].next = i + 1 < Block ? block + i + 1 : nullptr;
            }
            free = block;
        }
        object.slot_ = free;
        free = free->next;
        object.serial_ = ++lastSerial;
        object.slot_->serial.store(object.serial_, std::memory_order_relaxed);
    }

    void Give(Object::Slot* slot) {
        std::lock_guard lock(mutex);
        slot->serial.store(0, std::memory_order_relaxed);
        slot->next = free;
        free = slot;
    }
};

Object::Object() { Slots::Pool().Take(*this); }

Object::~Object() { End(); }

void Object::End() {
    // Destroy may have ended the object already; the call from the destructor must not give the
    // slot back twice.
    if (!serial_) return;
    Slots::Pool().Give(slot_);
    slot_ = nullptr;
    serial_ = 0;
}
