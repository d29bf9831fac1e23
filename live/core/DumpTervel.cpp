/*
 * Writes engine objects and raw bytes as plain text. DumpObject goes through the loaded objects,
 * lets Describe make one line for each, and stores the collected text with a single call. DumpBuf
 * is independent of that and just returns its text.
 */
#include "live/core/DumpTervel.h"

#include "engine/core/Format.h"
#include "engine/core/Scenes.h"
#include "engine/data/Files.h"
#include "engine/data/Resources.h"
#include "engine/draw/Material.h"
#include "engine/draw/Mesh.h"
#include "engine/draw/MeshShape.h"
#include "engine/draw/Sprite.h"
#include "engine/toolkit/Image.h"

namespace Ovra::Live::UtilTervel {

namespace {

uint64_t InstanceOf(const Object& object) { return Ref<const Object>(&object).Serial(); }

// Checks the class before the cast and gives null if it doesn't match, so callers can test and use
// the result in one condition.
template <class T> const T* As(const Object& object) { return object.Class().Is(T::Info()) ? static_cast<const T*>(&object) : nullptr; }

std::string NameOf(const Object* object) { return object ? object->Name() : "null"; }

std::string Describe(const Object& object) {
    std::string line = Format("class:{0}, name:{1}, InstanceID:{2}", object.Class().name, object.Name(), InstanceOf(object));
    // These tests are no else branches: an object that fits several classes collects the details
    // of each.
    if (const auto* node = As<SceneObject>(object)) line += Format(", scene:{0}, active:{1}", NameOf(node->InScene()), node->IsActive());
    if (const auto* component = As<SceneBehaviour>(object))
        line += Format(", sceneObject:{0}, enabled:{1}", InstanceOf(*component->Host()), component->IsEnabled());
    if (const auto* image = As<Image>(object)) line += Format(", sprite:{0}", NameOf(image->sprite.Get()));
    if (const auto* shape = As<MeshShape>(object)) line += Format(", mesh:{0}", NameOf(shape->Mesh()));
    if (const auto* material = As<Material>(object)) line += Format(", shader:{0}", NameOf(material->Shader()));
    if (const auto* sprite = As<Sprite>(object)) line += Format(", texture:{0}", NameOf(sprite->Texture()));
    if (const auto* texture = As<Texture>(object)) line += Format(", width:{0}, height:{1}", texture->Width(), texture->Height());
    return line;
}

}  // namespace

bool DumpObject(std::string_view filename) {
    // The name is treated as outside input. If it can't be joined to the folder, the result is
    // false and nothing is written.
    const auto path = Files::JoinUntrusted(Files::PersistentFolder(), filename);
    if (!path) return false;
    std::string lines;
    for (const Object* object : Resources::AllLoaded()) lines += Describe(*object) + "\n";
    return Files::Replace(*path, lines);
}

std::string DumpBuf(std::span<const uint8_t> buf) {
    std::string lines;
    for (size_t i = 0; i < buf.size(); ++i) {
        if (i % 16 == 0) lines += Format("{0,4:x4}", i);
        lines += Format(" {0,2:x2}", buf[i]);
        // Ends a line after its sixteenth byte or after the last one. Eighteen bytes give two
        // lines, with offsets 0000 and 0010; an empty buffer gives an empty text.
        if (i % 16 == 15 || i + 1 == buf.size()) lines += "/\n";
    }
    return lines;
}

}  // namespace Ovra::Live::UtilTervel
