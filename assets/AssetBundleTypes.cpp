/*
 * Names the enum values, so that ToString can turn an error's type into text.
 */
#include "assets/AssetBundleTypes.h"

namespace AssetBundles {

DESCRIBE_ENUM(CachePriority, Low, High)
DESCRIBE_ENUM(AssetBundleTag, Default, Live3D, Live3D_Scene, Live2D, Live_Common, Chara_Resident, Chara_Model, Chara_Motion, UISprite, UITexture2d,
              Downloader)
DESCRIBE_ENUM(AssetBundleErrorCode, None, NotFoundError, HTTPError, StorageError, AssetBundleBroken, RequestError)

std::string RequestError::ToString() const {
    // The name can be null, which std::string can't be built from. HTTPError with the text "x"
    // gives "[HTTPError] x".
    const char* name = DescribeEnum(type).NameOf(int64_t(type));
    return "[" + std::string(name ? name : "") + "] " + text;
}

}  // namespace AssetBundles
