// An ordered set of small pictures that ships with the program, such as marks and icons.
//
//   SpritePack::Load("IdolTypeSpritePack")->Paste(int(song.idol_type), icon.Image);
//
// A pack is a record asset, content/UI/SpritePack/<name>.record.json; screens rely on the order of its list.
#pragma once
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/draw/Sprite.h"

class Image;

namespace Ovra {

class SpritePack : public Object {
    OBJECT(SpritePack, void)
public:
    // Never null: a missing pack is returned as an empty one. To find its sprites by name, set iCreateDictionary.
    static Asset<SpritePack> Load(std::string_view iName, bool iCreateDictionary = false);
    static Asset<Sprite> Get(std::string_view iName, std::string_view iSpriteName);  // null when missing
    static void Paste(std::string_view iName, std::string_view iSpriteName, Image* iTarget);

    // Return an empty sprite if the pack lacks the requested one.
    Asset<Sprite> Get(int iIndex) const;
    Asset<Sprite> Get(std::string_view iSpriteName) const;

    // If the pack lacks the sprite, the image becomes transparent.
    void Paste(int iIndex, Image* iTarget) const;
    void Paste(std::string_view iSpriteName, Image* iTarget) const;

    const std::vector<Asset<Sprite>>& GetList() const { return list_; }
    void SetList(std::vector<Asset<Sprite>> iList) { list_ = std::move(iList); }
    void CreateDictionary();  // if several sprites share a name, it has the first

private:
    std::vector<Asset<Sprite>> list_;
    std::unordered_map<std::string, Asset<Sprite>> name2Sprite_;
};

}  // namespace Ovra
