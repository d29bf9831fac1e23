// How far a clearing of the cache has come.
#pragma once

namespace AssetBundles {

struct RemoveInfo {
    bool isDone = false;
    bool isError = false;  // some files could not be deleted; they stay in use
    int remove_total = 0;
    int removed_num = 0;
};

}  // namespace AssetBundles
