// An ordered set of small pictures that ships with the program: badges, marks, frames.
//
//   SpritePack::Load("CardRaritySpritePack")->Paste(int(card.rarity), frame.Image);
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
    // Never none: a missing pack is an empty one. Looking up by name needs the dictionary.
    static Asset<SpritePack> Load(std::string_view iName, bool iCreateDictionary = false);
    static Asset<Sprite> Get(std::string_view iName, std::string_view iSpriteName);  // none when missing
    static void Paste(std::string_view iName, std::string_view iSpriteName, Image* iTarget);

    // An empty sprite when missing.
    Asset<Sprite> Get(int iIndex) const;
    Asset<Sprite> Get(std::string_view iSpriteName) const;

    // Without such a sprite the image becomes transparent.
    void Paste(int iIndex, Image* iTarget) const;
    void Paste(std::string_view iSpriteName, Image* iTarget) const;

    const std::vector<Asset<Sprite>>& GetList() const { return list_; }
    void SetList(std::vector<Asset<Sprite>> iList) { list_ = std::move(iList); }
    void CreateDictionary();  // of sprites that share a name, the first

private:
    std::vector<Asset<Sprite>> list_;
    std::unordered_map<std::string, Asset<Sprite>> name2Sprite_;
};

}  // namespace Ovra
