// Types that the calls of the bundle system share: priorities, tags and errors.
#pragma once
#include <string>

#include "engine/core/Fields.h"

namespace AssetBundles {

// Only files of priority Low are deleted to make room for others.
enum class CachePriority { Low = 0, High = 5 };
ENUM_NAMES(CachePriority)

// Each type except DontSave stores a downloaded bundle on the disk.
enum class CacheType { Save, SaveAndCreateMemory, SaveRaw, DontSave };

// Callers hold bundles under a tag; a bundle stays loaded while any tag holds it.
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
    Downloader,  // released at every change of screen
};
ENUM_NAMES(AssetBundleTag)

enum class AssetBundleErrorCode {
    None = 0,
    NotFoundError = -404,        // the catalogue doesn't list the bundle
    HTTPError = -20001,          // the server can't be reached, or refuses
    StorageError = -20101,       // the disk is full or can't be written
    AssetBundleBroken = -20102,  // the file is empty or damaged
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
