// The platform's name for the content server, and the free disk space in bytes.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

namespace AssetBundles::Utility {

// Some devices get pictures of their own size. The login sets `subtarget` from the server's asset tag.
enum class SubTarget { iPhone5s, iPhone6, AndroidZ1, Normal };
inline SubTarget subtarget = SubTarget::Normal;

std::string GetPlatformName();
std::string GetPlatformForAssetBundles(std::string_view iPlatform, SubTarget iSubTarget);

int64_t GetFreeStorageSize(const std::string& iFolder);
int64_t GetFreePersistentDataSize();

}  // namespace AssetBundles::Utility
