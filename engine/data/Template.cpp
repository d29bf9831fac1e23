/*
 * Registers the kinds of assets that are written as text and builds them: object trees through
 * TreeBuilder, records through FieldSetter. It also offers scenes by name from the open bundles
 * and the built-in content; such a source loads the scene's content first and then copies its
 * roots into the scene. Templates can be made from a given text as well, by the same path but with
 * a reader that has no store entry. At the end are the deep copies of records.
 */
#include "engine/data/Template.h"

#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/core/Strings.h"
#include "engine/data/AssetStore.h"
#include "engine/data/Bundle.h"
#include "engine/data/TreeBuilder.h"

namespace {

using Strings::Quoted;

// ---- kinds ----

Asset<Object> ReadTemplate(AssetReader& reader) {
    const JsonValue text = reader.Json();
    if (!text.Exists()) return nullptr;
    Asset<SceneObject> root = SceneObject::CreateTemplate(reader.Name());
    // The root is handed over before its tree is built, because building reads other assets, and
    // these may refer back to this one.
    reader.Publish(root);
    TreeBuilder(reader, *root).BuildRoot(text);
    return root;
}

// A scene's roots are below one object. So they are copied together, and references between them lead to the copies.
class SceneContent : public Object {
    OBJECT(SceneContent, void)
public:
    Asset<SceneObject> roots;
};

Asset<Object> ReadScene(AssetReader& reader) {
    const JsonValue text = reader.Json();
    if (!text.Exists()) return nullptr;
    Asset<SceneContent> scene = MakeAsset<SceneContent>();
    scene->SetName(reader.Name());
    scene->roots = SceneObject::CreateTemplate(reader.Name());
    reader.Publish(scene);
    TreeBuilder(reader, *scene->roots).BuildRoots(text["roots"]);
    return scene;
}

Asset<Object> ReadRecord(AssetReader& reader) {
    const JsonValue text = reader.Json();
    const ClassInfo* info = Classes::Find(text["type"].Text());
    // A record asset needs a class that can be created on its own, which excludes plain records
    // and components. If the text itself couldn't be read, the reader has already logged that, so
    // no second fault follows.
    if (!info || !info->create || info->IsRecord() || info->Is(SceneBehaviour::Info())) {
        if (text.Exists()) reader.Fault("there is no class of record assets called " + Quoted(text["type"].Text()), text);
        return nullptr;
    }
    Asset<Object> record(static_cast<Object*>(info->create()));
    record->SetName(reader.Name());
    reader.Publish(record);
    FieldSetter setter(reader);
    for (const JsonValue& member : text)
        if (member.Key() != "type") setter.SetField(*info, record.Get(), member, nullptr);
    return record;
}

const AssetKind templates({.ending = ".blueprint", .type = &SceneObject::Info, .read = ReadTemplate});
const AssetKind models({.ending = ".fbx", .type = &SceneObject::Info, .read = ReadTemplate});
const AssetKind scenes({.ending = ".scene", .type = &SceneContent::Info, .read = ReadScene});
// There is no common type, since each file names its own class.
const AssetKind records({.ending = ".record", .type = nullptr, .read = ReadRecord});

// ---- scenes by name ----

class ContentSource : public Scenes::Source {
public:
    ContentSource(AssetStore& store, std::string name) : store_(store.shared_from_this()), name_(std::move(name)) {}
    bool IsReady() override {
        // The first call starts the loading, later ones just ask whether it is done.
        if (!loading_) loading_ = Loading<SceneContent>(store_->Begin({Entry()}, name_, &SceneContent::Info(), AssetStore::By::LastPartToo));
        return loading_.IsDone();
    }
    float Progress() override { return loading_.Progress(); }
    bool Make(Scene& scene) override {
        const Asset<Object> content = store_->Get(name_, &SceneContent::Info(), AssetStore::By::LastPartToo);
        if (!content) return false;
        SceneObject* copy = CloneInto(static_cast<SceneContent*>(content.Get())->roots.Get(), scene);
        while (!copy->Children().empty()) copy->Child(0)->SetParent(nullptr, false);
        DestroyNow(copy);
        return true;
    }

private:
    size_t Entry() const { return store_->Find(name_, &SceneContent::Info(), AssetStore::By::LastPartToo); }
    std::shared_ptr<AssetStore> store_;
    std::string name_;
    Loading<SceneContent> loading_;
};

// The variable exists for its initializer, which registers the provider when static objects are
// initialized.
const bool provides = [] {
    Scenes::AddProvider([](std::string_view name) -> std::unique_ptr<Scenes::Source> {
        std::vector<AssetStore*> stores;
        for (Bundle* bundle : Bundle::AllOpen()) stores.push_back(&bundle->Store());
        stores.push_back(&AssetStore::BuiltIn());
        // Bundles come before the built-in content, so a scene in an open bundle takes precedence
        // over a built-in one of the same name. The list is made for each request and thus
        // includes bundles opened since the last one.
        for (AssetStore* store : stores)
            if (store->Find(name, &SceneContent::Info(), AssetStore::By::LastPartToo) != AssetStore::None)
                return std::make_unique<ContentSource>(*store, std::string(name));
        return nullptr;
    });
    return true;
}();

// ---- templates from a given text ----

class TextReader : public AssetReader {
public:
    TextReader(std::string_view text, std::string_view name) {
        path_ = std::string(name) + ".blueprint";
        bytes_ = text;
    }
    Asset<Object> Get(std::string_view path, const ClassInfo& type, const JsonValue& place) override {
        Asset<Object> found = AssetStore::BuiltIn().Get(path, &type, AssetStore::By::WholePath);
        // An empty path means no asset and is no fault.
        if (!found && !path.empty()) Fault("there is no " + std::string(type.ShortName()) + " " + Quoted(path), place);
        return found;
    }
    AssetReader* Open(std::string_view path, const ClassInfo& type, const JsonValue& place) override {
        AssetStore& store = AssetStore::BuiltIn();
        const size_t entry = store.Find(path, &type, AssetStore::By::WholePath);
        // The reader is kept in opened_, because TreeBuilder uses the plain pointer while it
        // builds.
        if (entry != AssetStore::None) return opened_.emplace_back(store.Reader(entry)).get();
        Fault("there is no " + std::string(type.ShortName()) + " " + Quoted(path), place);
        return nullptr;
    }
    void Fault(std::string_view what, const JsonValue& place = {}) override {
        Log::Warning(path_ + ":" + std::to_string(place.Line()) + ": " + std::string(what));
    }
    // The text isn't an entry of a store, so there is no place to put the unfinished template.
    void Publish(const Asset<Object>&) override {}

private:
    std::vector<std::unique_ptr<AssetReader>> opened_;
};

}  // namespace
DESCRIBE(SceneContent)

Asset<SceneObject> Template::FromText(std::string_view text, std::string_view name) {
    TextReader reader(text, name);
    return Asset<SceneObject>(static_cast<SceneObject*>(ReadTemplate(reader).Held()));
}

namespace {

// Gives a copied value its own copies of the shared records in it.
void Separate(const TypeInfo& type, void* value) {
    if (type.kind == Kind::Record) {
        type.record().AllFields([&](const Field& field) { Separate(*field.type, field.In(value)); });
    } else if (type.kind == Kind::Shared) {
        const ClassInfo* info = nullptr;
        if (void* own = type.Own(value, &info)) info->AllFields([&](const Field& field) { Separate(*field.type, field.In(own)); });
    } else if (type.element && type.element->kind >= Kind::Record) {
        for (size_t i = 0, count = type.Count(value); i < count; ++i) Separate(*type.element, type.At(value, i));
    }
}

}  // namespace

Asset<Object> CopyRecord(const Object& record) {
    const ClassInfo& info = record.Class();
    Asset<Object> copy(static_cast<Object*>(info.create()));
    copy->SetName(record.Name());
    // The plain copy comes first and still shares inner records with the original. The pass over
    // all fields after it ends this sharing; without it, a change to an inner record of the copy
    // would show in the original. The class must have a create function, which isn't tested here.
    Classes::Copy(info, &record, info, copy.Get());
    info.AllFields([&](const Field& field) { Separate(*field.type, field.In(copy.Get())); });
    return copy;
}
