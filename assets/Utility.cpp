/*
 * Builds the platform name from the device and `subtarget`, and asks Files for the free space.
 */
#include "assets/Utility.h"

#include "engine/data/Files.h"
#include "engine/device/DeviceInfo.h"

namespace AssetBundles::Utility {

// Reads `subtarget` at each call, so the name can change once the login has set it.
std::string GetPlatformName() { return GetPlatformForAssetBundles(DeviceInfo::Get().platform, subtarget); }

// A subtarget counts only on its own platform: "iOS" with AndroidZ1 stays "iOS".
std::string GetPlatformForAssetBundles(std::string_view iPlatform, SubTarget iSubTarget) {
    if (iPlatform == "iOS" && iSubTarget == SubTarget::iPhone6) return "iOS6";
    if (iPlatform == "iOS" && iSubTarget == SubTarget::iPhone5s) return "iOS5s";
    if (iPlatform == "Android" && iSubTarget == SubTarget::AndroidZ1) return "AndroidZ1";
    return std::string(iPlatform);
}

int64_t GetFreeStorageSize(const std::string& iFolder) { return Files::FreeBytes(iFolder); }
int64_t GetFreePersistentDataSize() { return GetFreeStorageSize(Files::PersistentFolder()); }

}  // namespace AssetBundles::Utility
