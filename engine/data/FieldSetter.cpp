/*
 * Writes JSON values into the fields of objects and records, led by the type information of each
 * field. SetField finds a field by the value's key and Set branches on the kind of its type,
 * coming back to itself or to SetField for elements and members; SetPlain takes the kinds without
 * a branch of their own. A value that doesn't fit is reported through the shared reader, and the
 * work goes on with the next one. `holder` is handed down through all levels because the paths of
 * objects start from it.
 */
#include "engine/data/FieldSetter.h"

#include <charconv>

#include "engine/core/Event.h"
#include "engine/core/Maths.h"
#include "engine/core/Strings.h"
#include "engine/data/RecordReader.h"

namespace {

constexpr std::string_view SharedValues = "UI/Kit.values.json";

using Strings::Quoted;

// Words for the general fault at the end of Set; kinds without a case of their own share the last
// text.
const char* Wanted(Kind kind) {
    switch (kind) {
        case Kind::Flag: return "true or false";
        case Kind::Int:
        case Kind::Unsigned: return "a whole number in its range";
        case Kind::Float: return "a number";
        case Kind::Text: return "a text";
        case Kind::DateTime: return "a date";
        case Kind::Handle: return "the path of an object";
        case Kind::Asset: return "the path of an asset";
        case Kind::List:
        case Kind::Array: return "a list";
        case Kind::Event: return "a list of [path, handler, constant]";
        default: return "an object with members";
    }
}

// Splits "Name:2": returns the name, puts the number into `which`.
std::string_view TakeNumber(std::string_view name, int& which) {
    const size_t colon = name.rfind(':');
    if (colon == name.npos || colon + 1 == name.size()) return name;
    int number = 0;
    auto [end, error] = std::from_chars(name.data() + colon + 1, name.data() + name.size(), number);
    // The digits must reach the end and give at least 1. Otherwise the whole text counts as the
    // name and `which` keeps its value: "Row:2" gives "Row" and 2, but "Row:0" and "Row:2b" stay
    // whole.
    if (error != std::errc() || end != name.data() + name.size() || number < 1) return name;
    which = number;
    return name.substr(0, colon);
}

}  // namespace

JsonValue FieldSetter::Resolve(const JsonValue& value) {
    if (!value.IsText() || !value.Text().starts_with('$')) return value;
    if (AssetReader* values = reader_.Open(SharedValues, TextAsset::Info(), value)) {
        JsonValue shared = values->Json()[value.Text().substr(1)];
        // The shared value is returned as it stands: if it starts with '$' itself, this call
        // doesn't look it up again.
        if (shared.Exists()) return shared;
        reader_.Fault(std::string(SharedValues) + " has no " + Quoted(value.Text().substr(1)), value);
    }
    // Set stops at a value that doesn't exist, so the field keeps what it had.
    return {};
}

bool FieldSetter::Numbers(const JsonValue& given, float* numbers, size_t least, size_t most) {
    const JsonValue list = Resolve(given);
    // The caller's array needs room for `most` numbers only, so the size has to be known to fit
    // before anything is stored.
    bool fits = list.IsList() && list.Size() >= least && list.Size() <= most;
    size_t count = 0;
    if (fits)
        for (const JsonValue& item : list) {
            const JsonValue number = Resolve(item);
            // One wrong item fails the whole list, yet the loop goes on. After false, `numbers`
            // may be partly filled and must not be used.
            fits = fits && number.IsNumber();
            numbers[count++] = float(number.Number());
        }
    if (!fits) {
        std::string counts = std::to_string(least);
        if (most != least) counts += " to " + std::to_string(most);
        reader_.Fault("this must be a list of " + counts + " numbers", given);
    }
    return fits;
}

bool FieldSetter::Color(const JsonValue& given, ::Color& color) {
    const JsonValue value = Resolve(given);
    if (value.IsText()) {
        const std::string_view text = value.Text();
        uint32_t bits = 0;
        // Parsing starts behind the '#', and the minimum keeps that start inside an empty text.
        // from_chars stops without an error at the first character that is no hex digit, hence the
        // check of `end` below.
        auto [end, error] = std::from_chars(text.data() + std::min<size_t>(1, text.size()), text.data() + text.size(), bits, 16);
        if (text.starts_with('#') && (text.size() == 7 || text.size() == 9) && error == std::errc() && end == text.data() + text.size()) {
            // Six digits get a full alpha: "#FF8000" becomes 0xFF8000FF, which is red 1, green
            // 128/255, blue 0 and alpha 1.
            if (text.size() == 7) bits = bits << 8 | 0xFF;
            color = {float(bits >> 24) / 255, float(bits >> 16 & 0xFF) / 255, float(bits >> 8 & 0xFF) / 255, float(bits & 0xFF) / 255};
            return true;
        }
        reader_.Fault("this must be a colour: \"#RRGGBB\", \"#RRGGBBAA\" or [r, g, b, a]", given);
        return false;
    }
    // Numbers stores only what the list holds, so the alpha stays 1 when there are three numbers.
    float parts[4] = {0, 0, 0, 1};
    if (!Numbers(value, parts, 3, 4)) return false;
    color = {parts[0], parts[1], parts[2], parts[3]};
    return true;
}

void FieldSetter::SetField(const ClassInfo& info, void* owner, const JsonValue& value, SceneObject* holder) {
    // The names of the stored entries come first, then the class's own lookup. Whichever finds the
    // field, it can only be set if it is marked as stored.
    const StoredFields::Entry* entry = info.stored->Find(value.Key());
    const Field* field = entry ? entry->field : info.FindField(value.Key());
    if (!field || !field->stored) {
        reader_.Fault(std::string(info.name) + " has no field " + Quoted(value.Key()), value);
        return;
    }
    Set(*field->type, field->In(owner), value, holder);
}

// Keeps both `given` and the resolved value: the general fault at the end belongs to the place
// where the value was given, not to the shared values.
void FieldSetter::Set(const TypeInfo& type, void* field, const JsonValue& given, SceneObject* holder) {
    // Texts aren't resolved, so a text that begins with '$' arrives unchanged.
    const JsonValue value = type.kind == Kind::Text ? given : Resolve(given);
    if (!value.Exists()) return;
    // A case that returns has dealt with the value, faults included. One that breaks, or a false
    // from SetPlain, leads to the general fault below the switch.
    switch (type.kind) {
        case Kind::Handle: return SetHandle(type, field, value, holder);
        case Kind::Asset: {
            // Null is a valid value here: it empties the field without asking the reader for an
            // asset.
            const Asset<Object> asset = value.Type() == JsonValue::Kind::Null ? nullptr : reader_.Get(value.Text(), type.record(), value);
            type.point(field, asset.Get());
            return;
        }
        case Kind::Event:
            if (value.IsList()) return SetEvent(field, value, holder);
            break;
        case Kind::Optional:
            if (value) {
                void* element = type.Add(field);
                // Has to run before Set, so that the given members overwrite the initial values
                // and those not mentioned keep them.
                SetInitialValues(*type.element, element);
                Set(*type.element, element, value, holder);
            } else type.Clear(field);
            return;
        case Kind::Record:
            if (value.IsObject()) return SetRecord(type.record(), field, value, holder);
            // A record with a field "value" may be given as just that value.
            if (const StoredFields::Entry* inner = type.record().stored->Find("value"))
                return Set(*inner->field->type, inner->field->In(field), value, holder);
            break;
        case Kind::Shared:
            if (value.IsObject() || !value) return SetShared(type, field, value, holder);
            break;
        case Kind::List:
            if (!value.IsList()) break;
            // The new list replaces the old one. An item that doesn't fit still takes its place,
            // with initial values, so the positions of the later items don't shift.
            type.Clear(field);
            for (const JsonValue& item : value) {
                void* element = type.Add(field);
                SetInitialValues(*type.element, element);
                Set(*type.element, element, item, holder);
            }
            return;
        case Kind::Array:
            // A longer list is refused as a whole. A shorter one sets the first elements and
            // leaves the others as they are: two values for an array of three don't touch the
            // last.
            if (!value.IsList() || value.Size() > type.Count(field)) break;
            for (size_t i = 0; i < value.Size(); ++i) Set(*type.element, type.At(field, i), value[i], holder);
            return;
        case Kind::Map:
            if (!value.IsObject()) break;
            // Emptied first, so that no key of the old map outlives a new object which lacks it.
            type.Clear(field);
            for (const JsonValue& item : value) {
                void* element = type.Insert(field, item.Key());
                SetInitialValues(*type.element, element);
                Set(*type.element, element, item, holder);
            }
            return;
        default:
            if (SetPlain(type, field, value)) return;
    }
    if (type.kind == Kind::Enum && type.names) {
        std::string names;
        // Joins the known names with commas; the fault shows the first 200 characters of them, so
        // a long list may end in the middle of a name.
        for (const auto& known : type.names().values) names += (names.empty() ? "" : ", ") + std::string(known.name);
        reader_.Fault("this must be one of " + names.substr(0, 200) + ", not " + value.Write(), given);
    } else reader_.Fault("this must be " + std::string(Wanted(type.kind)) + ", not " + value.Write().substr(0, 60), given);
}

// False leaves the fault to Set. Colours, quaternions and vectors return true even when they fail,
// since Color or Numbers has already reported it and a second fault would follow.
bool FieldSetter::SetPlain(const TypeInfo& type, void* field, const JsonValue& value) {
    switch (type.kind) {
        case Kind::Flag: return value.Type() == JsonValue::Kind::Flag && Scalars::SetInt(type, field, value.Flag());
        case Kind::Int:
        case Kind::Unsigned:
        // The number goes on as text and not as a double, which can't hold every 64-bit whole
        // number exactly.
        case Kind::Float: return value.IsNumber() && Scalars::SetNumber(type, field, value.Text());
        case Kind::Text:
        case Kind::DateTime: return value.IsText() && Scalars::SetText(type, field, value.Text());
        case Kind::Enum: {
            // A single name or number goes to SetText. Only a list, and only for a type with known
            // names, has its bits combined: names with the numbers 1 and 4 give 5, an empty list
            // gives 0.
            if (!value.IsList() || !type.names) return (value.IsText() || value.IsNumber()) && Scalars::SetText(type, field, value.Text());
            int64_t all = 0;  // the bits of all names in the list, such as layers
            for (const JsonValue& name : value) {
                const auto bits = type.names().NumberOf(name.Text());
                // One unknown name refuses the whole list before the field is touched.
                if (!bits) return false;
                all |= *bits;
            }
            return Scalars::SetInt(type, field, all);
        }
        case Kind::Color: Color(value, *static_cast<::Color*>(field)); return true;
        case Kind::Color32: {
            ::Color color;
            if (!Color(value, color)) return true;
            // Clamps first, as a list may hold parts outside 0 to 1, then rounds to the nearest
            // step: 0.5 gives 127.5 + 0.5 = 128, and 1.2 gives 255.
            const auto byte = [](float part) { return uint8_t(std::clamp(part, 0.0f, 1.0f) * 255 + 0.5f); };
            *static_cast<Color32*>(field) = {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
            return true;
        }
        case Kind::Quaternion: {
            float parts[4];
            // Three numbers go through Maths::Euler, four are taken as the quaternion's own parts.
            // With three, the last part stays unset and isn't read.
            if (!Numbers(value, parts, 3, 4)) return true;
            *static_cast<Quaternion*>(field) =
                value.Size() == 3 ? Maths::Euler({parts[0], parts[1], parts[2]}) : Quaternion{parts[0], parts[1], parts[2], parts[3]};
            return true;
        }
        default: {
            const ClassInfo* members = MembersOf(type.kind);
            if (!members) return false;
            // The zeros matter for a Vector3, which may be given as two numbers: [4, 5] becomes 4,
            // 5, 0. Other kinds need exactly as many numbers as they have members. No kind with
            // more than four members may get here, or the array is too small.
            float parts[4] = {};
            const size_t count = members->fields.size();
            if (!Numbers(value, parts, type.kind == Kind::Vector3 ? 2 : count, count)) return true;
            for (size_t i = 0; i < count; ++i) Scalars::SetReal(*members->fields[i].type, members->fields[i].In(field), parts[i]);
            return true;
        }
    }
}

void FieldSetter::SetRecord(const ClassInfo& info, void* record, const JsonValue& value, SceneObject* holder) {
    // In a class with classOf, "type" names the record's class and is no field; in others it is
    // set like any member.
    for (const JsonValue& member : value)
        if (!info.classOf || member.Key() != "type") SetField(info, record, member, holder);
    // Runs after the last member, so it can build on all of them. It also runs when some members
    // were faulty.
    if (info.afterRead) info.afterRead(record);
}

void FieldSetter::SetShared(const TypeInfo& type, void* field, const JsonValue& value, SceneObject* holder) {
    // Emptied before anything can fail, so a wrong class name doesn't leave the old record in
    // place.
    type.Clear(field);
    if (!value) return;
    const ClassInfo* record = &type.record();
    if (const JsonValue named = value["type"]; record->classOf && named.Exists()) {
        const ClassInfo* chosen = Classes::Find(named.Text());
        // The named class must be the field's own or derive from it, because the field will treat
        // whatever it shares as a record of its own class.
        if (!chosen || !chosen->IsRecord() || !chosen->Is(*record)) {
            reader_.Fault("there is no " + std::string(record->ShortName()) + " called " + Quoted(named.Text()), named);
            return;
        }
        record = chosen;
    }
    const std::shared_ptr<void> made = record->CreateShared();
    SetRecord(*record, made.get(), value, holder);
    // The field gets the record only now, when its members are set and afterRead has run.
    type.Share(field, made);
}

// Walks the path one name at a time and gives null as soon as a step fails. An empty path is the
// holder itself, and a path that starts with a slash gives null when there is no root.
SceneObject* FieldSetter::Find(std::string_view path, SceneObject* holder, int* which) {
    SceneObject* object = holder;
    if (path.starts_with('/')) {
        object = root_;
        path.remove_prefix(1);
    }
    while (object && !path.empty()) {
        const size_t slash = path.find('/');
        std::string_view name = path.substr(0, slash);
        path = slash == path.npos ? "" : path.substr(slash + 1);
        if (name == "..") {
            object = object == root_ ? nullptr : object->Parent();
            continue;
        }
        int number = 1;
        const std::string_view plain = TakeNumber(name, number);
        // At the last name, the number goes to a caller that asked for it and the first child of
        // that name is taken. For "Row:2" this finds the first Row and stores 2, which SetHandle
        // then counts down over the components.
        if (path.empty() && which) {
            *which = number;
            number = 1;
        }
        SceneObject* found = nullptr;
        // `number` only drops at children of the right name. For "A:2" among A, B, A it falls to 1
        // at the first, stays at the second and reaches 0 at the third, which is taken.
        for (SceneObject* child : object->Children())
            if (child->Name() == plain && --number == 0) {
                found = child;
                break;
            }
        object = found;
    }
    return object;
}

void FieldSetter::SetHandle(const TypeInfo& type, void* field, const JsonValue& value, SceneObject* holder) {
    // Emptied first, so that each fault below leaves no reference instead of an old one.
    type.point(field, nullptr);
    if (value.Type() == JsonValue::Kind::Null) return;
    if (!holder || !value.IsText()) {
        reader_.Fault(holder ? "this must be the path of an object" : "a record can't refer to objects", value);
        return;
    }
    // For a field that holds the object itself, a number at the end of the path counts children;
    // for others it counts fitting components on the object found.
    const bool isObject = type.record && &type.record() == &SceneObject::Info();
    std::string_view path = value.Text();
    int which = 1;
    // ":2" has no name in front of the number. The path left is empty, which Find answers with the
    // holder, so this means the holder's second fitting component.
    if (path.starts_with(':')) path = TakeNumber(path, which);
    SceneObject* target = Find(path, holder, isObject ? nullptr : &which);
    if (!target) {
        reader_.Fault("there is no object " + Quoted(value.Text()), value);
        return;
    }
    // `point` tells whether the target suits the field's type. The object itself is tried first,
    // then its components in order.
    if (type.point(field, target)) return;
    for (SceneBehaviour* component : target->Components())
        if (type.point(field, component) && --which == 0) return;
    // The loop stores each fitting component while it counts, so for ":3" with only two of them
    // the second would remain without this.
    type.point(field, nullptr);
    reader_.Fault("there is no " + std::string(type.record ? type.record().ShortName() : "such component") + " at " + Quoted(value.Text()), value);
}

// Collects the bindings and replaces the event's old ones in a single step at the end. Items with
// an unknown object or handler are reported and left out, without holding up the others.
void FieldSetter::SetEvent(void* field, const JsonValue& value, SceneObject* holder) {
    auto& event = *static_cast<EventBase*>(field);
    std::vector<EventBase::Binding> bindings;
    for (const JsonValue& item : value) {
        SceneObject* target = item.IsList() && item.Size() >= 2 && holder ? Find(item[0].Text(), holder) : nullptr;
        if (!target) {
            reader_.Fault(
                item.IsList() && item.Size() >= 2 ? "there is no object " + Quoted(item[0].Text()) : "this must be [path, handler, constant]", item);
            continue;
        }
        // "Class.Handler" chooses among components that have handlers of the same name.
        std::string_view name = item[1].Text();
        const size_t dot = name.find('.');
        const ClassInfo* wanted = dot == name.npos ? nullptr : Classes::Find(name.substr(0, dot));
        if (dot != name.npos) name = name.substr(dot + 1);
        EventBase::Binding binding;
        // The first candidate with the handler wins, as later calls return at once when it is set.
        // The object comes before its components, so it takes precedence over them.
        const auto test = [&](Object* candidate) {
            if (binding.handler || (dot != name.npos && wanted && !candidate->Class().Is(*wanted))) return;
            binding.handler = candidate->Class().FindHandler(name);
            if (binding.handler) binding.target = candidate;
        };
        test(target);
        for (SceneBehaviour* component : target->Components()) test(component);
        if (!binding.handler) {
            reader_.Fault("there is no handler " + Quoted(item[1].Text()) + " at " + Quoted(item[0].Text()), item[1]);
            continue;
        }
        // A constant goes to the handler's first parameter. If the handler takes none, the fault
        // is reported but the binding is still added, without a constant.
        if (item.Size() > 2) {
            if (binding.handler->parameters.empty()) reader_.Fault(Quoted(name) + " takes no argument", item[2]);
            else SetConstant(*binding.handler->parameters[0], &binding.constant, item[2], holder);
        }
        bindings.push_back(std::move(binding));
    }
    event.ReplaceBindings(std::move(bindings));
}

// The kind of the handler's parameter decides what the constant holds: whole numbers and flags, a
// number, a text, a reference to an object or an asset.
void FieldSetter::SetConstant(const TypeInfo& type, void* into, const JsonValue& value, SceneObject* holder) {
    auto& constant = *static_cast<EventBase::Constant*>(into);
    switch (type.kind) {
        case Kind::Flag:
        case Kind::Int:
        case Kind::Unsigned:
        case Kind::Enum: {
            // Starts at zero because Set leaves it alone when the value doesn't exist, and the
            // constant is read from it in any case.
            int64_t whole = 0;
            Set(type, &whole, value, holder);  // `whole` has room for each of these types; GetInt reads as many bytes as Set has written
            constant = Scalars::GetInt(type, &whole);
            return;
        }
        case Kind::Float: {
            if (value.IsNumber()) constant = value.Number();
            else reader_.Fault("this must be a number", value);
            return;
        }
        case Kind::Text: {
            std::string text;
            Set(type, &text, value, holder);
            constant = std::move(text);
            return;
        }
        case Kind::Handle: {
            alignas(16) char handle[sizeof(Ref<Object>)] = {};  // all Ref<T> have the same layout; zeros mean none
            SetHandle(type, handle, value, holder);
            // `target` reads the typed handle back as a plain object, so the constant holds a
            // Ref<Object> whatever class the parameter asks for.
            constant = Ref<Object>(type.target(handle));
            return;
        }
        case Kind::Asset: constant = reader_.Get(value.Text(), type.record(), value); return;
        default: reader_.Fault("a template can't give this handler a value", value);
    }
}
