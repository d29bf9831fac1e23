// The kinds of assets: how each comes from the bytes that a bundle or the built-in content keeps for it.
//
// A kind goes by the ending of its assets' paths and registers itself in its own source file:
//
//   Asset<Object> ReadMaterial(AssetReader& reader) {
//       const JsonValue text = reader.Json();
//       auto material = Material::Make(reader.Name(), reader.Get<Shader>(text["shader"]));
//       if (!material->Shader()) reader.Fault("names no shader", text["shader"]);
//       return material;
//   }
//   static const AssetKind materials({.ending = ".material", .type = &Material::Info, .read = ReadMaterial});
//
// The build runs the same functions over all content: there a fault fails the build with its file and line, while
// the program logs it and goes on. So a reader reports all that is wrong, skips it, and needs no device, window or
// sound. In the build, Get gives the real thing only for kinds that are marked light; for others it checks that the
// thing is there and gives none.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Object.h"
#include "engine/data/Json.h"

// What one asset is read from.
class AssetReader {
public:
    virtual ~AssetReader() = default;

    const std::string& Path() const { return path_; }  // with its ending
    std::string Name() const;                          // its last part, without the ending

    // Valid as long as the keeper lives, which a loaded thing may hold to unpack later.
    std::string_view Bytes() const { return bytes_; }
    const std::shared_ptr<const void>& Keeper() const { return keeper_; }
    std::string_view Description() const { return description_; }  // text kept beside the bytes: a picture's pieces
    virtual JsonValue Json();                                      // the bytes as JSON; text that is none is a fault

    // Whether somebody waits for the asset on the main thread: what costs time may then go on in the background after it
    // was given. The build wants to hear of every fault at once.
    virtual bool CanFinishLater() const { return false; }
    // Whether the thing won't be used. What its own tools paint needn't be unpacked then, only measured.
    virtual bool IsOnlyChecked() const { return false; }

    // Another asset, by path: from the same bundle, else built in. "path#part" is a part of one. Missing ones are a
    // fault; the empty path is none. Only for kinds that are read on the main thread.
    template <class T> Asset<T> Get(std::string_view path, const JsonValue& place = {}) {
        Asset<Object> found = Get(path, T::Info(), place);
        return Asset<T>(static_cast<T*>(found.Held()));
    }
    template <class T> Asset<T> Get(const JsonValue& path) { return Get<T>(path.Text(), path); }
    virtual Asset<Object> Get(std::string_view path, const ClassInfo& type, const JsonValue& place = {}) = 0;

    // The text of another asset, to be read as a part of this one: a template that a template uses. What it leads to
    // is looked for where it lies, and its faults are reported as its own. None, and a fault, when it is missing.
    virtual AssetReader* Open(std::string_view path, const ClassInfo& type, const JsonValue& place = {}) = 0;

    // Something wrong, and where in the text.
    virtual void Fault(std::string_view what, const JsonValue& place = {}) = 0;

    // For things that may lead back to themselves: from here on this is what others get for the path.
    virtual void Publish(const Asset<Object>& unfinished) = 0;

    // Further things that the asset consists of, found by "path#name" and in this order: a picture's sprites. Each
    // holds the asset that it is a part of.
    void AddPart(Asset<Object> part) { parts_.push_back(std::move(part)); }
    const std::vector<Asset<Object>>& Parts() const { return parts_; }

protected:
    std::string path_, description_;
    std::string_view bytes_;
    std::shared_ptr<const void> keeper_;
    std::vector<Asset<Object>> parts_;
};

class AssetKind {
public:
    struct Data {
        std::string_view ending;             // of the stored path: ".material"
        const ClassInfo& (*type)();          // of what it gives; none when each names its own class as its "type"
        Asset<Object> (*read)(AssetReader&);  // none when the bytes are worth nothing
        const ClassInfo& (*partType)() = nullptr;
        bool onAnyThread = false;            // reads its own bytes alone, so it can be read in the background
        bool isLight = false;                // quick to read: the build does so for whoever refers to it
    };
    explicit AssetKind(const Data& data);

    // By the ending of a path. What has an ending of no kind is a TextAsset.
    static const Data& Of(std::string_view path);
    static bool IsKnown(std::string_view path);
};

// A text, or any other file kept as it is.
class TextAsset : public Object {
    OBJECT(TextAsset, void)
public:
    TextAsset() = default;
    TextAsset(std::string name, std::string_view bytes, std::shared_ptr<const void> keeper = nullptr);

    std::string_view Bytes() const { return bytes_; }
    std::string Text() const;  // without a byte-order mark

private:
    std::string own_;
    std::string_view bytes_;
    std::shared_ptr<const void> keeper_;
};
