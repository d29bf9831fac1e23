// One description per class: its fields and its handlers, by name, as plain data.
//
//   // in the header                                // in the source file
//   class TitleMenu : public SceneBehaviour {       DESCRIBE(Ovra::Lumeth::TitleMenu,
//       COMPONENT(TitleMenu, SceneBehaviour)                 FIELDS(irClose),
//       Ref<VyxoButton> irClose;                             FIELD_AS(items_, "items"),
//       std::vector<Ref<SceneObject>> items_;                HANDLERS(OnClick))
//       void OnClick(int which);
//   };
//
//   struct CardStatus {                             DESCRIBE(Ovra::Connection::CardStatus,
//       RECORD(CardStatus)                                   FIELDS(card_id, level))
//       std::string card_id;
//       int level = 0;
//   };
//
// The same list serves templates, copies, animation curves, JSON and MessagePack.
#pragma once
#include <array>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <initializer_list>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/core/Object.h"
#include "engine/core/Vector.h"

struct ClassInfo;
class DateTime;
class EventBase;
class Routine;
class SceneBehaviour;
template <class K, class V> class OrderedMap;

// A flag that can stand in a list; std::vector<bool> has no elements to point to.
struct Flag {
    bool on = false;
    constexpr Flag() = default;
    constexpr Flag(bool on) : on(on) {}
    constexpr operator bool() const { return on; }
};

struct EnumInfo {
    struct Value {
        const char* name;
        int64_t number;
    };
    const char* name;
    std::vector<Value> values;  // several names may share a number; NameOf returns the first one

    const char* NameOf(int64_t number) const;                      // null when unknown
    std::optional<int64_t> NumberOf(std::string_view name) const;  // by exact name, else ignoring case, else from digits
};

enum class Kind : uint8_t {
    Flag,
    Int,
    Unsigned,
    Float,
    Text,
    Enum,
    Vector2,
    Vector3,
    Vector4,
    IntVector2,
    Quaternion,
    Color,
    Color32,
    Rect,
    DateTime,
    Handle,    // Ref<T>
    Asset,     // Asset<T>
    Record,    // by value
    Shared,    // std::shared_ptr<record>
    Optional,  // std::optional<T>
    List,
    Array,
    Map,
    Event,
    Opaque,  // any other type; copied if it is copyable, never stored
};

// Describes the type of a field to code that doesn't know it at compile time. Most functions are written once for each Kind,
// in Fields.cpp: templates for each type would make hundreds of records slow to compile.
struct TypeInfo {
    Kind kind = Kind::Opaque;
    bool isPlain = false;  // can be copied as bytes and needs no destructor
    bool canCopy = false;
    uint32_t size = 0;

    const TypeInfo* element = nullptr;       // the type of the elements of an Optional, List, Array or Map
    const ClassInfo& (*record)() = nullptr;  // the class of the record, or of a Handle's or Asset's target; null if not described
    const EnumInfo& (*names)() = nullptr;    // the names of a described Enum's values

    void Copy(void* to, const void* from) const;
    void Zero(void* value) const;  // sets 0, "" or none, even where the class declares another initial value

    // List, Array, Map, Optional, Shared: the number of elements there, and each one's address.
    size_t Count(const void* field) const;
    void* At(void* field, size_t index) const;
    void Clear(void* field) const;
    void* Add(void* field) const;                                 // List, Optional, Shared: a new element, all zero
    void* Insert(void* field, std::string_view key) const;        // Map: the element of that key, all zero
    std::string KeyAt(const void* field, size_t index) const;     // Map
    void Share(void* field, std::shared_ptr<void> record) const;  // Shared: the field then holds this record
    // Shared: replaces the record by a copy that only this field holds, and returns the copy. An empty field stays empty.
    void* Own(void* field, const ClassInfo** itsClass = nullptr) const;

    // Handle, Asset: get and set the field's target. If the target has the wrong type, `point` empties the field and returns false.
    Object* (*target)(const void* field) = nullptr;
    bool (*point)(void* field, Object* target) = nullptr;
    void (*follow)(void* field, Object* original, Object* copy) = nullptr;  // Handle; see Ref::Follow

    // Functions made for this type alone. `life` and `holder` are null where the code that all types of a Kind share is enough.
    struct Life {
        void (*begin)(void* at);
        void (*end)(void* value);
        void (*move)(void* to, void* from);  // constructs `to`, destroys `from`
        void (*copy)(void* to, const void* from);
    };
    struct Holder {  // Optional, Map
        size_t (*count)(const void* field);
        void* (*at)(void* field, size_t index);
        void (*clear)(void* field);
        void* (*insert)(void* field, std::string_view key);
        std::string (*key)(const void* field, size_t index);
    };
    const Life* life = nullptr;
    const Holder* holder = nullptr;
};

struct Field {
    const char* name;
    const char* stored;  // its name in templates, JSON and MessagePack; null when it isn't stored
    uint32_t offset;
    const TypeInfo* type;

    void* In(void* owner) const { return static_cast<char*>(owner) + offset; }
    const void* In(const void* owner) const { return static_cast<const char*>(owner) + offset; }
};

// An operation that templates, clips and state graphs call by name.
struct Handler {
    const char* name;
    std::span<const TypeInfo* const> parameters;
    void (*call)(Object& self, const void* const* arguments);
};

// The stored fields of a class, those of its base classes first, with a fast search by stored name.
class StoredFields {
public:
    struct Entry {
        std::string_view name;
        const Field* field;
    };
    explicit StoredFields(const ClassInfo& info);

    const std::vector<Entry>& All() const { return entries_; }
    // `guess` is the index that is tried first, since most stored texts have the fields in the order of this list.
    const Entry* Find(std::string_view name, size_t guess = 0) const {
        if (guess < entries_.size() && entries_[guess].name == name) return &entries_[guess];
        return Search(name);
    }
    mutable std::atomic<int8_t> holdsShared{-1};  // 1 if the class contains Shared fields, else 0; -1: RecordReader.cpp hasn't checked yet

private:
    const Entry* Search(std::string_view name) const;

    std::vector<Entry> entries_;
    std::vector<uint16_t> places_;  // a hash table of entries_: 1 + the entry's index, or 0 for a free place
};

struct ClassInfo {
    const char* name;  // with its namespaces, except for class templates
    const ClassInfo* base;
    uint32_t size;
    void* (*create)();              // returns a new instance; for components and assets, as an Object*; null for abstract classes
    void (*destroy)(void* record);  // records only
    std::vector<Field> fields;      // without those of its base class; see AllFields
    std::vector<Handler> handlers;
    void (*beforeWrite)(void* record);                          // calls the record's BeforeWrite(); null if it has none
    void (*afterRead)(void* record);                            // the same for AfterRead()
    const ClassInfo& (*classOf)(const void* record) = nullptr;  // for a VARIANT_RECORD: returns the class of this record
    std::shared_ptr<void> (*share)(void* record) = nullptr;     // makes a new record shared; set only for classes with shared_from_this
    std::unique_ptr<const StoredFields> stored;

    // Components: which steps the class overrides, and their order numbers; see COMPONENT.
    bool steps = false, lateSteps = false, fixedSteps = false;
    int stepOrder = 0, lateStepOrder = 0, fixedStepOrder = 0;

    std::string_view ShortName() const;
    bool IsRecord() const { return destroy; }
    std::shared_ptr<void> CreateShared() const;
    bool Is(const ClassInfo& other) const;                // whether `other` is this class or a base class of it
    const Field* FindField(std::string_view name) const;  // by its name or its stored name; also searches the base classes
    const Handler* FindHandler(std::string_view name) const;

    // Calls `each` for all fields: those of the base class first, then the others in the order of the list.
    template <class F>
    void AllFields(F&& each) const {
        if (base) base->AllFields(each);
        for (const Field& field : fields) each(field);
    }
};

// The described classes. Find takes a full name, or its last part if only one class has that.
namespace Classes {
const ClassInfo* Find(std::string_view name);
std::vector<const ClassInfo*> All();
void Copy(const ClassInfo& from, const void* source, const ClassInfo& to, void* target);  // copies fields that match in name and type
void Zero(const ClassInfo& record, void* target);
}  // namespace Classes

namespace fields {

template <class T> struct IsVector : std::false_type {};
template <class T> struct IsVector<std::vector<T>> : std::true_type {};
template <class T> struct IsArray : std::false_type {};
template <class T, size_t N> struct IsArray<std::array<T, N>> : std::true_type {};
template <class T> struct IsOptional : std::false_type {};
template <class T> struct IsOptional<std::optional<T>> : std::true_type {};
template <class T> struct IsShared : std::false_type {};
template <class T> struct IsShared<std::shared_ptr<T>> : std::true_type {};
template <class T> struct IsMap : std::false_type {};
template <class K, class V> struct IsMap<OrderedMap<K, V>> : std::true_type {};
template <class T> struct IsRef : std::false_type {};
template <class T> struct IsRef<Ref<T>> : std::true_type {
    using Target = T;
};
template <class T> struct IsAsset : std::false_type {};
template <class T> struct IsAsset<Asset<T>> : std::true_type {
    using Target = T;
};

template <class T> constexpr bool IsRecord = requires { typename T::DescribedRecord; };
template <class T> constexpr bool IsDescribed = requires { T::Info(); };

template <class T>
constexpr Kind KindOf() {
    if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, Flag>) return Kind::Flag;
    else if constexpr (std::is_enum_v<T>) return Kind::Enum;
    else if constexpr (std::is_floating_point_v<T>) return Kind::Float;
    else if constexpr (std::is_integral_v<T>) return std::is_signed_v<T> ? Kind::Int : Kind::Unsigned;
    else if constexpr (std::is_same_v<T, std::string>) return Kind::Text;
    else if constexpr (std::is_same_v<T, Vector2>) return Kind::Vector2;
    else if constexpr (std::is_same_v<T, Vector3>) return Kind::Vector3;
    else if constexpr (std::is_same_v<T, Vector4>) return Kind::Vector4;
    else if constexpr (std::is_same_v<T, IntVector2>) return Kind::IntVector2;
    else if constexpr (std::is_same_v<T, Quaternion>) return Kind::Quaternion;
    else if constexpr (std::is_same_v<T, Color>) return Kind::Color;
    else if constexpr (std::is_same_v<T, Color32>) return Kind::Color32;
    else if constexpr (std::is_same_v<T, Rect>) return Kind::Rect;
    else if constexpr (std::is_same_v<T, DateTime>) return Kind::DateTime;
    else if constexpr (IsRef<T>::value) return Kind::Handle;
    else if constexpr (IsAsset<T>::value) return Kind::Asset;
    else if constexpr (IsShared<T>::value) return Kind::Shared;
    else if constexpr (IsOptional<T>::value) return Kind::Optional;
    else if constexpr (IsVector<T>::value) return Kind::List;
    else if constexpr (IsArray<T>::value) return Kind::Array;
    else if constexpr (IsMap<T>::value) return Kind::Map;
    else if constexpr (std::is_base_of_v<EventBase, T>) return Kind::Event;
    else if constexpr (IsRecord<T>) return Kind::Record;
    else return Kind::Opaque;
}

template <class T> constexpr TypeInfo Make();
template <class T> inline constexpr TypeInfo typeInfo = Make<T>();

template <class T>
constexpr TypeInfo::Life MakeLife() {
    TypeInfo::Life life{};
    if constexpr (std::is_default_constructible_v<T>) life.begin = [](void* at) { new (at) T(); };
    life.end = [](void* value) { static_cast<T*>(value)->~T(); };
    if constexpr (std::is_move_constructible_v<T>)
        life.move = [](void* to, void* from) {
            new (to) T(std::move(*static_cast<T*>(from)));
            static_cast<T*>(from)->~T();
        };
    if constexpr (std::is_copy_assignable_v<T>) life.copy = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    return life;
}
template <class T> inline constexpr TypeInfo::Life lifeOf = MakeLife<T>();

template <class T>
constexpr TypeInfo::Holder MakeHolder() {
    if constexpr (IsOptional<T>::value)
        return {[](const void* field) -> size_t { return static_cast<const T*>(field)->has_value(); },
                [](void* field, size_t) -> void* { return &**static_cast<T*>(field); }, [](void* field) { static_cast<T*>(field)->reset(); },
                [](void* field, std::string_view) -> void* { return &static_cast<T*>(field)->emplace(); }, nullptr};
    else
        return {[](const void* field) { return static_cast<const T*>(field)->size(); },
                [](void* field, size_t index) -> void* { return &static_cast<T*>(field)->At(index).second; },
                [](void* field) { static_cast<T*>(field)->clear(); },
                [](void* field, std::string_view key) -> void* { return &static_cast<T*>(field)->Insert(key); },
                [](const void* field, size_t index) { return static_cast<const T*>(field)->KeyText(index); }};
}
template <class T> inline constexpr TypeInfo::Holder holderOf = MakeHolder<T>();

template <class T>
constexpr TypeInfo Make() {
    TypeInfo type;
    type.kind = KindOf<T>();
    type.size = sizeof(T);
    type.isPlain = std::is_trivially_copyable_v<T>;
    type.canCopy = std::is_copy_assignable_v<T>;
    constexpr bool isShared = IsShared<T>::value, isVector = IsVector<T>::value;
    if constexpr (!std::is_trivially_copyable_v<T> && !isShared && !isVector && !std::is_same_v<T, std::string>) type.life = &lifeOf<T>;

    if constexpr (std::is_enum_v<T>) {
        if constexpr (requires { DescribeEnum(T()); }) type.names = []() -> const EnumInfo& { return DescribeEnum(T()); };
    } else if constexpr (IsRecord<T>) {
        type.record = &T::Info;
    } else if constexpr (isVector || IsArray<T>::value) {
        using Element = typename T::value_type;
        static_assert(!std::is_same_v<Element, bool>, "use std::vector<Flag>");
        static_assert(alignof(Element) <= __STDCPP_DEFAULT_NEW_ALIGNMENT__);
        type.element = &typeInfo<Element>;
        type.canCopy = type.element->canCopy;
    } else if constexpr (isShared) {
        static_assert(IsRecord<typename T::element_type>, "only records are shared");
        type.record = &T::element_type::Info;
    } else if constexpr (IsOptional<T>::value || IsMap<T>::value) {
        if constexpr (IsMap<T>::value) type.element = &typeInfo<typename T::Value>;
        else type.element = &typeInfo<typename T::value_type>;
        type.holder = &holderOf<T>;
    } else if constexpr (IsRef<T>::value) {
        using Target = typename IsRef<T>::Target;
        if constexpr (IsDescribed<Target>) type.record = &Target::Info;
        type.target = [](const void* field) -> Object* {
            if constexpr (std::is_base_of_v<Object, Target>) return static_cast<const T*>(field)->Get();
            else return dynamic_cast<Object*>(static_cast<const T*>(field)->Get());
        };
        type.point = [](void* field, Object* target) {
            auto* cast = dynamic_cast<Target*>(target);
            *static_cast<T*>(field) = T(cast);
            return cast || !target;
        };
        type.follow = [](void* field, Object* original, Object* copy) { static_cast<T*>(field)->Follow(original, copy); };
    } else if constexpr (IsAsset<T>::value) {
        using Target = typename IsAsset<T>::Target;
        if constexpr (IsDescribed<Target>) type.record = &Target::Info;
        type.target = [](const void* field) -> Object* { return static_cast<const T*>(field)->Get(); };
        type.point = [](void* field, Object* target) {
            auto* cast = dynamic_cast<Target*>(target);
            *static_cast<T*>(field) = T(cast);
            return cast || !target;
        };
    }
    return type;
}

// A smaller TypeInfo, enough to write a value or to read into an existing one. With it, code that sends or reads a record
// needn't compile how the record is created and copied.
template <class T>
constexpr TypeInfo MakeBare() {
    if constexpr (IsRecord<T>) return {.kind = Kind::Record, .size = sizeof(T), .record = &T::Info};
    else return Make<T>();
}
template <class T> inline constexpr TypeInfo bareInfo = MakeBare<T>();

// One entry of a DESCRIBE list.
struct Member {
    Field field{};
    Handler handler{};
};

void RunHandlerRoutine(Object& self, Routine routine);

template <auto Operation, class Class, class Result, class... Args>
struct HandlerOf {
    static constexpr std::array<const TypeInfo*, sizeof...(Args)> parameters{&typeInfo<std::decay_t<Args>>...};
    static void Call(Object& self, const void* const* arguments) { Call(static_cast<Class&>(self), arguments, std::index_sequence_for<Args...>()); }
    template <size_t... I>
    static void Call(Class& self, [[maybe_unused]] const void* const* arguments, std::index_sequence<I...>) {
        if constexpr (std::is_same_v<Result, Routine>)
            RunHandlerRoutine(self, (self.*Operation)(*static_cast<const std::decay_t<Args>*>(arguments[I])...));
        else (self.*Operation)(*static_cast<const std::decay_t<Args>*>(arguments[I])...);
    }
};

template <auto Operation, class Class, class Result, class... Args>
constexpr Member MakeHandler(const char* name, Result (Class::*)(Args...)) {
    using H = HandlerOf<Operation, Class, Result, Args...>;
    return {{}, {name, H::parameters, [](Object& self, const void* const* arguments) { H::Call(self, arguments); }}};
}

ClassInfo Build(const char* name, const ClassInfo* base, uint32_t size, std::initializer_list<Member> members);

template <class T>
void DescribeSteps(ClassInfo& info) {
    using None = void (SceneBehaviour::*)();
    info.steps = !std::is_same_v<decltype(&T::OnStep), None>;
    info.lateSteps = !std::is_same_v<decltype(&T::OnLateStep), None>;
    info.fixedSteps = !std::is_same_v<decltype(&T::OnFixedStep), None>;
    if constexpr (requires { T::StepOrder; }) info.stepOrder = T::StepOrder;
    if constexpr (requires { T::LateStepOrder; }) info.lateStepOrder = T::LateStepOrder;
    if constexpr (requires { T::FixedStepOrder; }) info.fixedStepOrder = T::FixedStepOrder;
}

template <class T>
ClassInfo Describe(const char* name, std::initializer_list<Member> members) {
    const ClassInfo* base = nullptr;
    if constexpr (!std::is_void_v<typename T::DescribedBase>) base = &T::DescribedBase::Info();
    ClassInfo info = Build(name, base, sizeof(T), members);
    if constexpr (std::is_base_of_v<Object, T>) {
        if constexpr (!std::is_abstract_v<T> && std::is_default_constructible_v<T>)
            info.create = []() -> void* { return static_cast<Object*>(new T); };
    } else if constexpr (!std::is_abstract_v<T>) {
        info.create = []() -> void* { return new T; };
        info.destroy = [](void* record) { delete static_cast<T*>(record); };
        if constexpr (requires(T& t) { t.shared_from_this(); })
            info.share = [](void* record) -> std::shared_ptr<void> { return std::shared_ptr<T>(static_cast<T*>(record)); };
    }
    if constexpr (requires(T& t) { t.BeforeWrite(); }) info.beforeWrite = [](void* record) { static_cast<T*>(record)->BeforeWrite(); };
    if constexpr (requires(T& t) { t.AfterRead(); }) info.afterRead = [](void* record) { static_cast<T*>(record)->AfterRead(); };
    if constexpr (IsRecord<T> && requires(const T& t) { t.Class(); })
        info.classOf = [](const void* record) -> const ClassInfo& { return static_cast<const T*>(record)->Class(); };
    if constexpr (std::is_base_of_v<SceneBehaviour, T>) DescribeSteps<T>(info);
    return info;
}

struct Registration {
    explicit Registration(const ClassInfo& (*info)());
};

}  // namespace fields

// In a record's body. VARIANT_RECORD is for records of several classes in one list: each is stored with the name of its class.
#define RECORD(T) RECORD_OF(T, void)
#define RECORD_OF(T, Base)      \
    using Self = T;             \
    using DescribedRecord = T;  \
    using DescribedBase = Base; \
    static const ClassInfo& Info();
#define VARIANT_RECORD(T, Base)                                                                                                               \
    RECORD_OF(T, Base)                                                                                                                        \
    _Pragma("clang diagnostic push") _Pragma("clang diagnostic ignored \"-Winconsistent-missing-override\"") virtual const ClassInfo& Class() \
        const {                                                                                                                               \
        return Info();                                                                                                                        \
    }                                                                                                                                         \
    _Pragma("clang diagnostic pop")

// At the head of a class that derives from Object but isn't a component, such as an asset.
#define OBJECT(T, Base)                                        \
public:                                                        \
    using Self = T;                                            \
    using DescribedBase = Base;                                \
    static const ClassInfo& Info();                            \
    const ClassInfo& Class() const override { return Info(); } \
                                                               \
private:

// At the head of a component's class. The class may declare when its steps are called, compared with other components:
// static constexpr int StepOrder, LateStepOrder, FixedStepOrder. Smaller ones come first; the default is 0.
#define COMPONENT(T, Base) OBJECT(T, Base)

// In the class's source file, at global scope: its full name, then FIELDS, FIELD_AS, UNSTORED and HANDLERS.
#define DESCRIBE(T, ...)                                                      \
    const ClassInfo& T::Info() {                                              \
        static const ClassInfo info = fields::Describe<T>(#T, {__VA_ARGS__}); \
        return info;                                                          \
    }                                                                         \
    static const fields::Registration FIELDS_JOIN(describedClass, __COUNTER__)(&T::Info);
// For a class template, in its header: template <class T> const ClassInfo& Bound<T>::Info() { DESCRIBE_BODY("Bound", FIELDS(value)) }
#define DESCRIBE_BODY(name, ...)                                               \
    static const ClassInfo info = fields::Describe<Self>(name, {__VA_ARGS__}); \
    return info;

#define FIELD_AS(member, storedName)                                                                           \
    fields::Member {                                                                                           \
        {#member, storedName, uint32_t(offsetof(Self, member)), &fields::typeInfo<decltype(Self::member)>}, {} \
    }
#define FIELD(member) FIELD_AS(member, #member)
#define UNSTORED(member) FIELD_AS(member, nullptr)
#define HANDLER(operation) fields::MakeHandler<&Self::operation>(#operation, &Self::operation)
#define FIELDS(...) FIELDS_EACH(FIELD, __VA_ARGS__)
#define HANDLERS(...) FIELDS_EACH(HANDLER, __VA_ARGS__)

// Names of an enumeration. In its header, in its namespace: ENUM_NAMES(ViewType). In a source file, in the
// same namespace: DESCRIBE_ENUM(ViewType, Initialize, Title, ...); more names for the same numbers may follow.
#define ENUM_NAMES(E) const EnumInfo& DescribeEnum(E);
#define DESCRIBE_ENUM(E, ...)                                                          \
    const EnumInfo& DescribeEnum(E) {                                                  \
        using Described = E;                                                           \
        static const EnumInfo info{#E, {FIELDS_EACH(FIELDS_ENUM_VALUE, __VA_ARGS__)}}; \
        return info;                                                                   \
    }
#define FIELDS_ENUM_VALUE(value) \
    EnumInfo::Value { #value, int64_t(Described::value) }

#define FIELDS_JOIN(a, b) FIELDS_JOIN_(a, b)
#define FIELDS_JOIN_(a, b) a##b
#define FIELDS_PARENS ()
#define FIELDS_EXPAND(...) FIELDS_EXPAND4(FIELDS_EXPAND4(FIELDS_EXPAND4(FIELDS_EXPAND4(__VA_ARGS__))))
#define FIELDS_EXPAND4(...) FIELDS_EXPAND3(FIELDS_EXPAND3(FIELDS_EXPAND3(FIELDS_EXPAND3(__VA_ARGS__))))
#define FIELDS_EXPAND3(...) FIELDS_EXPAND2(FIELDS_EXPAND2(FIELDS_EXPAND2(FIELDS_EXPAND2(__VA_ARGS__))))
#define FIELDS_EXPAND2(...) FIELDS_EXPAND1(FIELDS_EXPAND1(FIELDS_EXPAND1(FIELDS_EXPAND1(__VA_ARGS__))))
#define FIELDS_EXPAND1(...) __VA_ARGS__
#define FIELDS_EACH(macro, ...) __VA_OPT__(FIELDS_EXPAND(FIELDS_STEP(macro, __VA_ARGS__)))
#define FIELDS_STEP(macro, first, ...) macro(first) __VA_OPT__(, FIELDS_AGAIN FIELDS_PARENS(macro, __VA_ARGS__))
#define FIELDS_AGAIN() FIELDS_STEP
