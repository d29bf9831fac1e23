// What the content server wants to know of the platform, and how much room the disk has.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace AssetBundles::Utility {

// Some devices get pictures of their own size; the login sets it from the server's asset tag.
enum class SubTarget { iPhone5s, iPhone6, AndroidZ1, Normal };
inline SubTarget subtarget = SubTarget::Normal;

std::string GetPlatformName();
std::string GetPlatformForAssetBundles(std::string_view iPlatform, SubTarget iSubTarget);

int64_t GetFreeStorageSize(const std::string& iFolder);
int64_t GetFreePersistentDataSize();

}  // namespace AssetBundles::Utility
