// The base class of the objects that handles point to, and the two kinds of handles: Ref and Asset.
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

// Raised when an empty handle is used.
struct NoneError : std::runtime_error {
    using std::runtime_error::runtime_error;
};
[[noreturn]] void RaiseNone(const char* mangledType);
std::string ReadableType(const char* mangled);  // takes what typeid(T).name() gives

// An object can end (be destroyed) before its memory is freed. From its end on, every handle to it is empty.
// The memory stays until the last share is released, so member functions that still run can finish.
class Object {
public:
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }

    bool IsAlive() const { return serial_ != 0; }
    virtual const ClassInfo& Class() const = 0;

    // True for loaded assets. Other code may use them, too, so Destroy only releases a share and doesn't end them.
    bool IsLoaded() const { return isLoaded_; }
    void SetLoaded() { isLoaded_ = true; }

    // Shares of the memory: releasing the last one deletes the object.
    void Retain() { shares_.fetch_add(1, std::memory_order_relaxed); }
    void Release() {
        if (shares_.fetch_sub(1, std::memory_order_acq_rel) == 1) delete this;
    }
    int Shares() const { return shares_.load(std::memory_order_relaxed); }

protected:
    Object();
    virtual ~Object();
    void End();  // all handles to it are empty from here on

private:
    template <class> friend class Ref;
    template <class T> friend void Destroy(Asset<T>& asset);
    friend class World;
    friend struct Slots;

    // A slot holds the serial number of the object that uses it now. By this number, handles see if their target is alive.
    // Slots are reused and never freed.
    struct Slot {
        std::atomic<uint64_t> serial;
        Slot* next;
    };
    struct Missing;  // the slot of handles that are empty because a search found nothing
    static const Slot* SlotOfMissing(std::string what);
    [[noreturn]] static void RaiseEmpty(const char* mangledType, const Slot* slot);

    std::string name_;
    Slot* slot_;
    uint64_t serial_;         // never used for another object; 0 once ended
    Object* copy_ = nullptr;  // its copy, while the tree around it is being copied
    std::atomic<int32_t> shares_{0};
    bool isLoaded_ = false;
};

// A weak handle: doesn't keep its target alive, and is empty once the target has ended. Safe in static variables, too.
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
        if (!IsAlive()) Object::RaiseEmpty(typeid(T).name(), slot_);
        return *target_;
    }
    explicit operator bool() const { return IsAlive(); }
    operator T*() const { return Get(); }

    // An empty handle. Using it raises an error with this text.
    static Ref Missing(std::string what) {
        Ref none;
        none.slot_ = Object::SlotOfMissing(std::move(what));
        return none;
    }

    // Two handles are equal when they were made for the same target, whether it still lives or not.
    bool operator==(const Ref& other) const { return serial_ == other.serial_; }
    template <class U>
        requires std::is_convertible_v<U*, const T*>
    bool operator==(U* other) const {
        return Get() == other;
    }
    bool operator==(std::nullptr_t) const { return !IsAlive(); }
    // Changes the target from an object in the original tree to that object's copy.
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

// A share: a counted reference to an object. Shares keep the object alive until something ends it, such as Destroy: then all of them are empty.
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
    T* Held() const { return target_; }  // returns the object even if it has ended
    bool operator==(const Asset& other) const { return Get() == other.Get(); }
    template <class U>
        requires std::is_convertible_v<U*, const T*>
    bool operator==(U* other) const {
        return Get() == other;
    }
    bool operator==(std::nullptr_t) const { return !Get(); }

private:
    T* target_ = nullptr;
};

// Ends the object for everybody. If it is a loaded asset, only this share is released, since other code may use the asset.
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
