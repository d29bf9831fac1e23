// The sprites of a picture, a folder or a bundle, by name.
#pragma once
#include <string>
#include <unordered_map>

#include "engine/data/Bundle.h"
#include "engine/draw/Sprite.h"

namespace Ovra::Live {

class MultiSpriteMgr {
public:
    explicit MultiSpriteMgr(std::string_view path);  // path: a picture or folder of the built-in content
    explicit MultiSpriteMgr(Bundle& bundle);

    Asset<Sprite> getSprite(const std::string& name) const;  // the last one of that name; null if there is none

private:
    void Add(const std::vector<Asset<Sprite>>& sprites);

    std::unordered_map<std::string, Asset<Sprite>> sprites_;
};

}  // namespace Ovra::Live
