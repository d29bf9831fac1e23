// The kinds of assets, and how each is made from its bytes in a bundle or in the built-in content.
//
// A kind is recognised by the ending of its assets' paths. Any source file can register one:
//
//   Asset<Object> ReadMaterial(AssetReader& reader) {
//       const JsonValue text = reader.Json();
//       auto material = Material::Make(reader.Get<Shader>(text["shader"]), reader.Name());
//       if (!material->Shader()) reader.Fault("names no shader", text["shader"]);
//       return material;
//   }
//   static const AssetKind materials({.ending = ".material", .type = &Material::Info, .read = ReadMaterial});
//
// The build runs the same functions over all content: there a fault fails the build with its file and line, while
// the program logs it and goes on. So these functions must report and skip all that is wrong, and must work without a device,
// window or sound. In the build, AssetReader::Get gives the real asset only for kinds that are marked isLight; for others it
// checks that the asset exists and gives null.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/Object.h"
#include "engine/data/Json.h"

// Gives the data of one asset to the function that reads it.
class AssetReader {
public:
    virtual ~AssetReader() = default;

    const std::string& Path() const { return path_; }  // with its ending
    std::string Name() const;                          // the path's last part, without the ending

    // The bytes are valid as long as the keeper lives: an asset that reads them later must hold it.
    std::string_view Bytes() const { return bytes_; }
    const std::shared_ptr<const void>& Keeper() const { return keeper_; }
    std::string_view Description() const { return description_; }  // JSON text stored with the bytes, such as a picture's sprites
    virtual JsonValue Json();                                      // the bytes as JSON; malformed text is a fault

    // If true, the reading function may return the asset and finish slow work in the background. True on the main thread, where a caller
    // waits. False on other threads, and in the build, which needs all faults before the function returns.
    virtual bool CanFinishLater() const { return false; }
    // True in the build, which checks the asset but doesn't use it: a picture is then only measured, not decoded.
    virtual bool IsOnlyChecked() const { return false; }

    // Another asset, by path: from the same bundle, else built in. "path#part" gives a part of an asset. A missing asset is a
    // fault; an empty path gives null. Only for kinds that are read on the main thread.
    template <class T> Asset<T> Get(std::string_view path, const JsonValue& place = {}) {
        Asset<Object> found = Get(path, T::Info(), place);
        return Asset<T>(static_cast<T*>(found.Held()));
    }
    template <class T> Asset<T> Get(const JsonValue& path) { return Get<T>(path.Text(), path); }
    virtual Asset<Object> Get(std::string_view path, const ClassInfo& type, const JsonValue& place = {}) = 0;

    // The text of another asset, to be read as a part of this one, such as a template that this template uses. Its references
    // are looked up in its own bundle, and its faults are reported with its own path. Null, and a fault, when it is missing.
    virtual AssetReader* Open(std::string_view path, const ClassInfo& type, const JsonValue& place = {}) = 0;

    // Reports something wrong, and where it is in the text.
    virtual void Fault(std::string_view what, const JsonValue& place = {}) = 0;

    // For an asset whose references may lead back to it: after this call, Get gives the unfinished asset for its path.
    virtual void Publish(const Asset<Object>& unfinished) = 0;

    // Adds a part, such as one of a picture's sprites. It is found by "path#name", and must hold a share of the asset to which
    // it belongs.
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
        std::string_view ending;              // the end of its assets' paths, such as ".material"
        const ClassInfo& (*type)();           // the class of its assets; null when each asset names its class in its member "type"
        Asset<Object> (*read)(AssetReader&);  // returns null when the bytes are useless
        const ClassInfo& (*partType)() = nullptr;
        bool onAnyThread = false;  // needs no other assets, so it can be read in the background
        bool isLight = false;      // quick to read, so the build reads it, too, when another asset refers to it (AssetReader::Get)
    };
    explicit AssetKind(const Data& data);

    // The kind for the ending of a path. A file with an unknown ending is a TextAsset.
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
