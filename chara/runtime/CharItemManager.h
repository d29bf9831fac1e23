// Loads the items that idols hold or wear, by their names in the list of items, and keeps them until they are unloaded.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "chara/runtime/CharItem.h"
#include "engine/core/OrderedMap.h"
#include "engine/data/Bundle.h"
#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

class CharItemManager : public Vyxo::SceneBehaviourSingleton<CharItemManager> {
    COMPONENT(CharItemManager, SceneBehaviour)
public:
    std::string Error;  // why the latest LoadCharItemAsync failed; "" if it succeeded

    static Routine Init();  // loads the list of items
    static Routine LoadCharItemAsync(std::string item_id, bool progress_bar = true);
    static std::shared_ptr<CharItem> GetCharItem(const std::string& item_id);  // null before it is loaded
    static std::vector<std::string> GetCharItemList();                         // the names of all items; empty before the list is loaded

    static void UnloadCharItem(const std::string& item_id);
    static void UnloadCharItemAll();  // their bundles stay loaded
    static void ReleaseBundleDataAll();
    static void Exit();  // unloads items, bundles and the list
    static void Reset() { Exit(); }

    void OnWake() override;

private:
    Routine LoadList();
    Routine LoadItem(std::string item_id, bool progress_bar);
    Routine LoadModel(std::shared_ptr<CharItem> item, bool progress_bar);
    void ReleaseUnusedBundles();

    bool hasList_ = false;
    std::vector<CharItemData> mstCharItemDataList_;
    OrderedMap<std::string, std::shared_ptr<CharItem>> charItems_;
    OrderedMap<std::string, Asset<Bundle>> bundleHandles_;  // bundles by their models' names
};

}  // namespace Ovra
