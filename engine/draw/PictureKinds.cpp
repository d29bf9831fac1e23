// Reads stored shaders, materials, and pictures with their sprites.
#include "engine/data/AssetKinds.h"
#include "engine/draw/Material.h"
#include "engine/draw/Sprite.h"

namespace {

// Takes {"x": 1, "y": 2} or [1, 2]. The fallback is for values that are neither an object nor a
// list of two, not for an object that lacks a member.
Vector2 Pair(const JsonValue& value, Vector2 fallback = {}) {
    if (value.IsObject()) return {float(value["x"].Number()), float(value["y"].Number())};
    return value.Size() == 2 ? Vector2(float(value[0].Number()), float(value[1].Number())) : fallback;
}

template <class T> std::vector<T> Pairs(const JsonValue& list) {
    std::vector<T> pairs;
    // An entry of another form becomes a default pair instead of being left out, so the indices in
    // "triangles" still match the entries after it.
    for (const JsonValue& value : list) pairs.push_back(Pair(value));
    return pairs;
}

// A picture can have a description: {"ppu": 1, "wrap": "repeat", "filter": "point", "sprites": [{"name": "a", "rect": [0, 0, 8, 8],
//   "pivot": {"x": 0, "y": 0}, "borders": [left, bottom, right, top], "vertices": [[x, y]], "coordinates": [[u, v]], "triangles": [0, 1, 2]}]}
// Without "sprites" there is one sprite: the whole picture, named like it. "multiplied": true multiplies the colours by alpha
// when they are read; that is the default for pictures with "sprites".
Asset<Object> ReadPicture(AssetReader& reader) {
    const std::string_view description = reader.Description();
    JsonValue text;
    if (!description.empty()) try {
            text = JsonValue::Parse(description);
        } catch (const JsonError& error) {
            // The fault doesn't end the reading: `text` stays empty, and the picture is read as if
            // it had no description.
            reader.Fault(error.what());
        }
    const std::string_view bytes = reader.Bytes();
    const TextureWrap wrap = text["wrap"].Text() == "repeat" ? TextureWrap::Repeat : TextureWrap::Clamp;
    // Only a view of the reader's bytes, which keeps nothing alive. That is why DecodeLater also
    // gets the reader's keeper.
    const std::span pixels(reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size());
    const bool isMultiplied = text["multiplied"].Flag(bool(text["sprites"]));
    // A mere check comes first, even if the reader could finish later. Whichever way is taken, the
    // sprites below need the texture's size at once, even when its pixels come later.
    Asset<Texture> texture = reader.IsOnlyChecked()    ? Texture::Measure(reader.Name(), pixels, wrap, isMultiplied)
                             : reader.CanFinishLater() ? Texture::DecodeLater(reader.Name(), pixels, reader.Keeper(), wrap, isMultiplied)
                                                       : Texture::Decode(reader.Name(), pixels, wrap, isMultiplied);
    if (!texture) {
        reader.Fault("this picture can't be read");
        return nullptr;
    }
    if (text["filter"].Text() == "point") texture->SetFilter(TextureFilter::Point);

    // The default for all sprites of the picture. A piece can replace it with its own "ppu".
    const float pixelsPerUnit = float(text["ppu"].Number(Sprite::DefaultPixelsPerUnit));
    if (!text["sprites"]) {
        const Rect all{0, 0, texture->Size().x, texture->Size().y};
        reader.AddPart(Sprite::Make(texture->Name(), texture, all, Pair(text["pivot"], {0.5f, 0.5f}), pixelsPerUnit));
    }
    for (const JsonValue& piece : text["sprites"]) {
        const JsonValue r = piece["rect"], b = piece["borders"];
        const auto number = [](const JsonValue& list, size_t i) { return float(list[i].Number()); };
        const Rect rect{number(r, 0), number(r, 1), number(r, 2), number(r, 3)};
        // A sprite may touch the edge: in a picture 16 wide, x 8 with width 8 ends at 16 and
        // passes, while width 9 is a fault. A sprite that fails is left out, and the others are
        // still read.
        if (rect.x < 0 || rect.y < 0 || rect.x + rect.width > texture->Size().x || rect.y + rect.height > texture->Size().y) {
            reader.Fault("the sprite \"" + std::string(piece["name"].Text()) + "\" is partly outside the picture", r);
            continue;
        }
        Asset<Sprite> sprite = Sprite::Make(std::string(piece["name"].Text()), texture, rect, Pair(piece["pivot"], {0.5f, 0.5f}),
                                            float(piece["ppu"].Number(pixelsPerUnit)), {number(b, 0), number(b, 1), number(b, 2), number(b, 3)});
        if (piece["vertices"]) {
            std::vector<uint16_t> triangles;
            // The indices are stored in 16 bits, so an outline can address vertices 0 to 65535.
            for (const JsonValue& index : piece["triangles"]) triangles.push_back(uint16_t(index.Int()));
            sprite->SetOutline(Pairs<Vector2>(piece["vertices"]), Pairs<Vector2>(piece["coordinates"]), std::move(triangles));
        }
        reader.AddPart(sprite);
    }
    return texture;
}

// A shader named "Custom/Face" must be in "Shaders/Custom/Face.shader", because ReadMaterial
// builds the path from the shader's name. A shader in the wrong place is reported but still
// returned.
Asset<Object> ReadShader(AssetReader& reader) {
    Asset<Shader> shader = Shader::Parse(reader.Bytes(), reader.Path());
    if (!shader) reader.Fault("this shader can't be read");
    else if (const std::string file = "Shaders/" + shader->Name() + ".shader"; file != reader.Path())
        reader.Fault("the file must be \"" + file + "\", like the shader's name");
    return shader;
}

// {"shader": "Custom/Chr_Face", "values": {"_MainTex": "face", "_Outline": 0.0008}, "keywords": [], "queue": 2000}; a
// texture with tiling is {"texture": "face", "tiling": [1, 1], "offset": [0, 0]}.
Asset<Object> ReadMaterial(AssetReader& reader) {
    const JsonValue text = reader.Json();
    const std::string shader(text["shader"].Text());
    // The material is made even if its shader can't be found. It keeps the shader's name, and its
    // values are then stored without a check of their names.
    Asset<Material> material =
        Material::Make(reader.Get<Shader>("Shaders/" + shader, text["shader"]), shader, std::string(text["name"].Text(reader.Name())));
    for (const JsonValue& value : text["values"]) {
        const std::string_view name = value.Key();
        // An unknown name is a fault only when there is a shader to compare with. The value is
        // skipped, and the rest of the material is still read.
        if (material->Shader() && !material->Has(name)) {
            reader.Fault("the shader has no \"" + std::string(name) + "\"", value);
            continue;
        }
        // The form of the value decides what is set: a text is a texture, an object is a texture
        // with tiling and offset, a list of lists is an array of vectors, a plain list is an array
        // of numbers or one vector, and anything else is a number.
        if (value.IsText()) material->SetTexture(name, reader.Get<Texture>(value));
        else if (value.IsObject()) {
            material->SetTexture(name, reader.Get<Texture>(value["texture"]));
            material->SetTiling(name, Pair(value["tiling"], {1, 1}));
            material->SetOffset(name, Pair(value["offset"]));
        } else if (value.IsList() && value[0].IsList()) {
            std::vector<Vector4> vectors;
            for (const JsonValue& each : value)
                vectors.push_back({float(each[0].Number()), float(each[1].Number()), float(each[2].Number()), float(each[3].Number())});
            material->SetVectorArray(name, vectors);
        } else if (value.IsList()) {
            // A plain list can mean an array of numbers or a single vector, and only the shader's
            // property tells which. Without a shader or such a property, it is a vector.
            const ShaderProperty* property = material->Shader() ? material->Shader()->Property(name) : nullptr;
            std::vector<float> numbers;
            for (const JsonValue& each : value) numbers.push_back(float(each.Number()));
            if (property && property->type == PropertyType::Numbers) material->SetFloatArray(name, numbers);
            else {
                // [1, 0.5, 0] becomes 1, 0.5, 0, 1, but [2, 3] becomes 2, 3, 0, 0. A longer list
                // keeps its length here, and the numbers after the fourth are ignored.
                numbers.resize(std::max<size_t>(numbers.size(), 4), numbers.size() == 3 ? 1.0f : 0.0f);  // three numbers are an opaque colour
                material->SetVector(name, {numbers[0], numbers[1], numbers[2], numbers[3]});
            }
        } else material->SetFloat(name, float(value.Number()));
    }
    for (const JsonValue& keyword : text["keywords"]) material->SetKeyword(keyword.Text(), true);
    // Without "queue", the material keeps the queue that it already has at this point.
    material->SetQueue(int(text["queue"].Int(material->Queue())));
    return material;
}

// ReadPicture serves both picture endings and doesn't look at the ending itself. As these kinds
// allow any thread, it must not touch state that belongs to one thread; the readers of shaders and
// materials aren't marked so.
const AssetKind pictures({.ending = ".png", .type = &Texture::Info, .read = ReadPicture, .partType = &Sprite::Info, .onAnyThread = true});
const AssetKind photos({.ending = ".jpg", .type = &Texture::Info, .read = ReadPicture, .partType = &Sprite::Info, .onAnyThread = true});
const AssetKind shaders({.ending = ".shader", .type = &Shader::Info, .read = ReadShader, .isLight = true});
const AssetKind materials({.ending = ".material", .type = &Material::Info, .read = ReadMaterial});

}  // namespace
