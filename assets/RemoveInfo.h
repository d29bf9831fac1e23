// Progress of clearing the disk cache, in files.
#pragma once

namespace AssetBundles {

struct RemoveInfo {
    bool isDone = false;
    bool isError = false;  // some files could not be deleted
    int remove_total = 0;
    int removed_num = 0;
};

}  // namespace AssetBundles
