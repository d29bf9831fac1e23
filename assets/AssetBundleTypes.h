// What the bundle system's calls share: priorities, groups of holders, and errors.
#pragma once
#include <string>

#include "engine/core/Fields.h"

namespace AssetBundles {

// Low files may go to make room for others; High ones stay until the cache is cleared.
enum class CachePriority { Low = 0, High = 5 };
ENUM_NAMES(CachePriority)

// Whether a downloaded bundle is kept on the disk. All but the last do.
enum class CacheType { Save, SaveAndCreateMemory, SaveRaw, DontSave };

// Under which a caller holds a bundle; a bundle stays loaded while any tag holds it.
enum class AssetBundleTag {
    Default,
    Live3D,
    Live3D_Scene,
    Live2D,
    Live_Common,
    Chara_Resident,
    Chara_Model,
    Chara_Motion,
    UISprite,
    UITexture2d,
    Downloader,  // given back at every change of view
};
ENUM_NAMES(AssetBundleTag)

enum class AssetBundleErrorCode {
    None = 0,
    NotFoundError = -404,        // the catalogue doesn't list it
    HTTPError = -20001,          // the server can't be reached, or refuses
    StorageError = -20101,       // no room on the disk, or it can't be written
    AssetBundleBroken = -20102,  // what came is empty or damaged
    RequestError = -20300,       // asked without a name, or before there was a catalogue
};
ENUM_NAMES(AssetBundleErrorCode)

struct RequestError {
    AssetBundleErrorCode type = AssetBundleErrorCode::None;
    std::string text;
    explicit operator bool() const { return type != AssetBundleErrorCode::None; }
    std::string ToString() const;
};

}  // namespace AssetBundles
