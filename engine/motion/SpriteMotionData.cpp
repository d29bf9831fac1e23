/*
 * Reads a motion's JSON text into a SpriteMotionData and makes its materials when they are first
 * asked for. The reader goes from materials to animations, down the tree of parts, and on to the
 * keys of each part, where every value lands in a track or a cue. Parts belong to the whole motion
 * and are matched by name, so an animation adds its own tracks to parts that an earlier one may
 * have introduced. Nested motions are read by the same reader, which remembers them by name.
 */
#include "engine/motion/SpriteMotionData.h"

#include <algorithm>

#include "engine/data/AssetKinds.h"
#include "engine/draw/Material.h"

const std::vector<Asset<Material>>& SpriteMotionData::Materials() {
    // Equal sizes mean that the materials have been made, or that there are none to make.
    if (materials_.size() == materialNames_.size()) return materials_;
    for (size_t i = 0; i < materialNames_.size(); ++i) {
        Asset<Material> material = Material::Make(materialNames_[i].shader, materialNames_[i].name);
        // If several parts use one material, the picture of the last of them stays as its texture.
        // Pictures set by keys play no part here.
        for (const Part& part : parts)
            if (part.material == int(i) && part.picture) material->SetMainTexture(part.picture->TextureAsset());
        materials_.push_back(std::move(material));
    }
    return materials_;
}

class SpriteMotionReader {
public:
    // The table is that of the file's root, so a nested motion finds its own nested motions there
    // too.
    explicit SpriteMotionReader(AssetReader& reader) : reader_(reader), motions_(reader.Json()["motions"]) {}

    Asset<SpriteMotionData> Read(const JsonValue& text, std::string name) {
        Asset<SpriteMotionData> data = MakeAsset<SpriteMotionData>();
        data->SetName(std::move(name));
        data->rate = float(text["rate"].Number(60));
        // Materials come before the animations because ReadParts checks material indices against
        // this list.
        for (const JsonValue& material : text["materials"]) {
            const std::string_view named = material.IsText() ? material.Text() : material["name"].Text();
            data->materialNames_.push_back({std::string(named), std::string(material["shader"].Text("Engine/Sprite"))});
        }
        for (const JsonValue& animation : text["animations"]) {
            // This reference stays valid through ReadParts: nested motions are read into data of
            // their own, so this list doesn't grow meanwhile.
            SpriteMotionData::Animation& read = data->animations.emplace_back();
            read.length = std::max(int(animation["length"].Int()), 1);
            if (data->animations.size() == 1)
                for (const JsonValue& label : animation["labels"]) data->labels.push_back({std::string(label.Key()), int(label.Int())});
            ReadParts(*data, read, animation["parts"], -1);
            read.has.resize(data->parts.size());
        }
        if (data->animations.empty()) reader_.Fault("there are no animations", text);
        // A later animation may have added parts. If the first one knew 2 parts and the second
        // brings a third, the first one's list grows to 3 here, with false for the new part.
        for (auto& animation : data->animations) animation.has.resize(data->parts.size());
        return data;
    }

private:
    using Data = SpriteMotionData;
    using Property = Data::Property;

    struct KeyedProperty {
        std::string_view name;
        Property property;
        size_t count;  // how many numbers it has
    };
    static constexpr KeyedProperty KeyedProperties[] = {
        {"place", Property::Place, 2}, {"turn", Property::Turn, 1},   {"scale", Property::Scale, 2},   {"alpha", Property::Alpha, 1},
        {"color", Property::Tint, 3},  {"order", Property::Order, 1}, {"hidden", Property::Hidden, 1},
    };

    // Goes through the tree depth first and adds a part before its children, which keeps each
    // parent's index lower than the child's. Names are looked up in the whole motion, not just
    // among siblings. Parent, material, picture and nested motion come from the first mention of a
    // name; later animations contribute keys.
    void ReadParts(Data& data, Data::Animation& animation, const JsonValue& parts, int parent) {
        for (const JsonValue& part : parts) {
            const std::string_view name = part["name"].Text();
            if (name.empty()) {
                reader_.Fault("a part needs a name", part);
                continue;
            }
            int id = 0;
            while (id < int(data.parts.size()) && data.parts[id].name != name) ++id;
            // `has` reaches only to the highest part met so far in this animation, hence the check
            // of its size first.
            if (id < int(animation.has.size()) && animation.has[id]) reader_.Fault("there are two parts with this name", part["name"]);
            if (id == int(data.parts.size())) {
                Data::Part& added = data.parts.emplace_back();
                added.name = name;
                added.parent = parent;
                added.material = int(part["material"].Int(-1));
                if (added.material >= int(data.materialNames_.size()))
                    reader_.Fault("there is no material " + std::to_string(added.material), part["material"]);
                if (part["picture"]) added.picture = reader_.Get<Sprite>(part["picture"]);
                if (part["nested"]) added.nested = ReadNested(part["nested"]);
            }
            animation.has.resize(std::max(animation.has.size(), size_t(id) + 1));
            animation.has[id] = true;
            // Starts below 0 so that a first key at frame 0 passes; a second key at 0 would then
            // be a fault.
            float frame = -1;
            for (const JsonValue& key : part["keys"]) {
                if (float(key["at"].Number()) <= frame) reader_.Fault("keys must be in order of time, and at most one in a frame", key);
                frame = float(key["at"].Number());
                ReadKey(data, animation, id, key);
            }
            ReadParts(data, animation, part["parts"], id);
        }
    }

    // The file's own motions go before other files. Each of them is read once, and all parts that
    // name it share the result.
    Asset<Data> ReadNested(const JsonValue& name) {
        const JsonValue own = motions_[name.Text()];
        if (!own.Exists()) return reader_.Get<Data>(name);
        for (const auto& [known, data] : nested_)
            if (known == name.Text()) {
                if (!data) reader_.Fault("a motion can't contain itself", name);
                return data;
            }
        // An entry without data marks a motion that is still being read; meeting it again further
        // down means that the motion contains itself. The place is kept as an index, since Read
        // may add entries and so move the others in memory.
        const size_t place = nested_.size();
        nested_.emplace_back(name.Text(), nullptr);
        Asset<Data> data = Read(own, std::string(name.Text()));
        nested_[place].second = data;
        return data;
    }

    void ReadKey(Data& data, Data::Animation& animation, int part, const JsonValue& key) {
        constexpr double last = 1 << 24;  // a float can count exactly up to here
        const float frame = float(std::clamp(key["at"].Number(), -last, last));
        const Ease ease = ReadEase(key["ease"]);
        // One key may set several things: with "place" and "alpha" it adds a key to two tracks,
        // both with the same frame and ease.
        for (const JsonValue& value : key) {
            const std::string_view name = value.Key();
            const auto keyed = std::ranges::find(KeyedProperties, name, &KeyedProperty::name);
            if (keyed != std::end(KeyedProperties)) {
                TrackOf(animation, part, keyed->property).keys.push_back(ReadValue(value, keyed->count, frame, ease));
            } else if (name == "picture") {
                // The value is the picture's index in `pictures`, so the size must be taken before
                // the picture is added: the first one gets 0.
                TrackOf(animation, part, Property::Picture).keys.push_back({frame, {float(data.pictures.size())}, ease});
                data.pictures.push_back(reader_.Get<Sprite>(value));
            } else if (name == "text" || name == "play") {
                auto& cues = animation.cues;
                // Parts are read one after another, so frames don't arrive in order. With cues at
                // 0 and 10, a new one at 0 goes between them, after its equal. A fraction of a
                // frame is cut off.
                const auto place = std::ranges::upper_bound(cues, int(frame), {}, &Data::Cue::frame);
                cues.insert(place, {int(frame), part, name == "play", std::string(value.Text())});
            } else if (name != "at" && name != "ease") reader_.Fault("a key has no \"" + std::string(name) + "\"", value);
        }
    }

    Ease ReadEase(const JsonValue& name) {
        if (!name) return {};
        if (const auto found = DescribeEnum(EaseType()).NumberOf(name.Text())) return EaseType(*found);
        reader_.Fault("there is no ease \"" + std::string(name.Text()) + "\"", name);
        return {};
    }

    // A list of `count` numbers, or one number for all.
    Data::Key ReadValue(const JsonValue& value, size_t count, float frame, Ease ease) {
        // Numbers beyond `count` stay 0. A scale of 2 becomes 2, 2, 0, and so does the list [2,
        // 2].
        Data::Key key{frame, {}, ease};
        if (value.IsList() && value.Size() != count) reader_.Fault("this must be " + std::to_string(count) + " numbers", value);
        for (size_t i = 0; i < count; ++i) key.value[i] = float(value.IsList() ? value[i].Number() : value.Number());
        return key;
    }

    // Each part has at most one track for a property in an animation. The reference holds until
    // the next track is added, so callers use it at once.
    static Data::Track& TrackOf(Data::Animation& animation, int part, Property property) {
        for (Data::Track& track : animation.tracks)
            if (track.part == part && track.property == property) return track;
        return animation.tracks.emplace_back(Data::Track{part, property, {}});
    }

    AssetReader& reader_;
    JsonValue motions_;
    // The file's own motions by name, finished or still being read.
    std::vector<std::pair<std::string, Asset<Data>>> nested_;
};

static Asset<Object> ReadMotion(AssetReader& reader) {
    const JsonValue text = reader.Json();
    return text.Exists() ? SpriteMotionReader(reader).Read(text, reader.Name()) : nullptr;
}
static const AssetKind motions({.ending = ".motion", .type = &SpriteMotionData::Info, .read = ReadMotion});

DESCRIBE(SpriteMotionData)
