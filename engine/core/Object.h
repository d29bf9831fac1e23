// Everything that a handle can point to, and the two kinds of handle.
#pragma once
#include <atomic>
#include <compare>
#include <cstdint>
#include <functional>
#include <stdexcept>
#include <string>
#include <type_traits>
#include <utility>

struct ClassInfo;
template <class T> class Asset;

// Raised when a handle that reads none is used.
class NoneError : public std::runtime_error {
public:
    explicit NoneError(const char* type);
};
[[noreturn]] void RaiseNone(const char* mangledType);

// A thing with a name and a life. It ends once, at a definite moment; from then on every handle to it reads
// none. Its memory goes with its last share, so code that still runs in it can finish.
class Object {
public:
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }

    bool IsAlive() const { return serial_ != 0; }
    virtual const ClassInfo& Class() const = 0;

    // Loaded things are shared with whoever else got them; made ones belong to their maker.
    bool IsLoaded() const { return isLoaded_; }
    void SetLoaded() { isLoaded_ = true; }

    // Shares of the memory; the last one given back deletes the object.
    void Retain() { shares_.fetch_add(1, std::memory_order_relaxed); }
    void Release() {
        if (shares_.fetch_sub(1, std::memory_order_acq_rel) == 1) delete this;
    }
    int Shares() const { return shares_.load(std::memory_order_relaxed); }

protected:
    Object();
    virtual ~Object();
    void End();  // all handles read none from here on

private:
    template <class> friend class Ref;
    template <class T> friend void Destroy(Asset<T>& asset);
    friend class World;
    friend struct Slots;

    // A cell that outlives the object and tells who uses it now. Cells are reused and never freed.
    struct Slot {
        std::atomic<uint64_t> serial;
        Slot* next;
    };

    std::string name_;
    Slot* slot_;
    uint64_t serial_;         // unique for the run; 0 once ended
    Object* copy_ = nullptr;  // while a copy of the tree around it is being made
    std::atomic<int32_t> shares_{0};
    bool isLoaded_ = false;
};

// A weak handle: does not keep its target alive, and reads none once the target has ended, in statics too.
// It can point to an interface that an object implements.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : target_(target) {
        if (!target) return;
        const Object* object;
        if constexpr (std::is_base_of_v<Object, T>) object = target;
        else object = dynamic_cast<const Object*>(target);
        slot_ = object->slot_;
        serial_ = object->serial_;
    }
    template <class U>
        requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
    Ref(const Ref<U>& other) : target_(other.target_), slot_(other.slot_), serial_(other.serial_) {}

    T* Get() const { return IsAlive() ? target_ : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!IsAlive()) RaiseNone(typeid(T).name());
        return *target_;
    }
    explicit operator bool() const { return IsAlive(); }
    operator T*() const { return Get(); }

    // Two handles are equal when they were made for the same target, whether it still lives or not.
    bool operator==(const Ref& other) const { return serial_ == other.serial_; }
    template <class U>
        requires std::is_convertible_v<U*, const T*>
    bool operator==(U* other) const { return Get() == other; }
    bool operator==(std::nullptr_t) const { return !IsAlive(); }
    // In a copied tree: from a target in the original to the same place in that target's copy.
    void Follow(Object* original, Object* copy) {
        target_ = reinterpret_cast<T*>(reinterpret_cast<char*>(target_) + (reinterpret_cast<char*>(copy) - reinterpret_cast<char*>(original)));
        slot_ = copy->slot_;
        serial_ = copy->serial_;
    }
    std::strong_ordering operator<=>(const Ref& other) const { return serial_ <=> other.serial_; }
    uint64_t Serial() const { return serial_; }

private:
    template <class> friend class Ref;
    bool IsAlive() const { return slot_ && slot_->serial.load(std::memory_order_relaxed) == serial_; }

    T* target_ = nullptr;
    const Object::Slot* slot_ = nullptr;
    uint64_t serial_ = 0;
};

template <class T>
struct std::hash<Ref<T>> {
    size_t operator()(const Ref<T>& ref) const { return std::hash<uint64_t>()(ref.Serial()); }
};

// A share of a loaded or made thing: it lives while anyone holds it. One that was ended on purpose reads none.
template <class T>
class Asset {
public:
    Asset() = default;
    Asset(std::nullptr_t) {}
    explicit Asset(T* target) : target_(target) {
        if (target_) target_->Retain();
    }
    Asset(const Asset& other) : Asset(other.target_) {}
    Asset(Asset&& other) noexcept : target_(std::exchange(other.target_, nullptr)) {}
    template <class U>
        requires(!std::is_same_v<U, T> && std::is_convertible_v<U*, T*>)
    Asset(const Asset<U>& other) : Asset(static_cast<T*>(other.Held())) {}
    ~Asset() {
        if (target_) target_->Release();
    }
    Asset& operator=(Asset other) noexcept {
        std::swap(target_, other.target_);
        return *this;
    }

    T* Get() const { return target_ && target_->IsAlive() ? target_ : nullptr; }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* target = Get();
        if (!target) RaiseNone(typeid(T).name());
        return *target;
    }
    explicit operator bool() const { return Get(); }
    operator T*() const { return Get(); }
    T* Held() const { return target_; }  // also when ended
    bool operator==(const Asset& other) const { return Get() == other.Get(); }
    template <class U>
        requires std::is_convertible_v<U*, const T*>
    bool operator==(U* other) const { return Get() == other; }
    bool operator==(std::nullptr_t) const { return !Get(); }

private:
    T* target_ = nullptr;
};

// A loaded thing gives back this share only: others may use it. One that code made ends for everybody.
template <class T>
void Destroy(Asset<T>& asset) {
    if (T* target = asset.Get(); target && !target->IsLoaded()) static_cast<Object*>(target)->End();
    asset = nullptr;
}

template <class T, class... Args>
Asset<T> MakeAsset(Args&&... args) {
    return Asset<T>(new T(std::forward<Args>(args)...));
}

template <class T>
struct std::hash<Asset<T>> {
    size_t operator()(const Asset<T>& asset) const { return std::hash<T*>()(asset.Held()); }
};
