// The background pictures of the story that is played, and the scales at which they are shown.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Sprite.h"
#include "story/engine/ADVSingletonSceneBehaviour.h"

class Bundle;

namespace Ovra {

// One picture in two sprites: its left part, and the rest of it, rotated by 90 degrees.
struct ADV2DBG {
    std::string Name;
    Asset<Sprite> Main, Sub;
};

class ADV2DBGManager {
public:
    static inline std::vector<ADV2DBG> List;
    static inline std::string LastBg2dID;  // the background that the latest Set2dBGActor has set
    static inline Vector2 Scale{1, 1}, PanoramaScale{1, 1};

    static void Clear();
    static const ADV2DBG* Find(std::string_view name);  // null if it wasn't loaded
};

class Commu2DBGLoader : public ADVSingletonSceneBehaviour<Commu2DBGLoader> {
    COMPONENT(Commu2DBGLoader, SceneBehaviour)
public:
    std::string Error;  // of the latest Extract that failed
    void Extract(Bundle* bundle, const std::string& bgid);
};

}  // namespace Ovra
