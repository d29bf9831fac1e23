// The bundles of one live. AB_LABELS are indices into `bundles`.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "assets/AssetBundleTypes.h"
#include "engine/core/Routine.h"
#include "engine/data/Bundle.h"
#include "engine/draw/Texture.h"

namespace Ovra {
class AssetBundleDownloader;
}

namespace Ovra::Live {

class LiveParams;
class ScenarioScrObj;

class AssetBundleLoader {
public:
    // clang-format off
    enum AB_LABELS {
        SongScrObj, DanceAnimBase, CameraAnimBase, idolhead0, idolbody0 = idolhead0 + 5, dances0 = idolbody0 + 5,
        MayaCamera = dances0 + 5, Live3D, StageScene, StageSceneST,
        FirstOptional, FacialParam = FirstOptional, CharaShadow, CLight, Option,  // from Option on: the stage's textures
    };
    // clang-format on
    struct ABNamInst {
        std::string name;  // without extension; empty: nothing to download
        Asset<Bundle> bundle;
    };
    // A texture that the song's direction shows on the stage.
    struct StageTexSet {
        std::string name;
        int inx = 0;              // index of its bundle in `bundles`
        bool isOnScreen = false;  // on the LED screen; otherwise on the floor
        Asset<Texture> texture;
    };

    static AssetBundleLoader& inst();
    static void DisposeAll();  // unloads the bundles of the live; inst() then starts with an empty list

    bool isLoadJsonOnly = false;  // lists only the bundle of chart and direction; set by VisualManager2d, which loads its pictures itself
    // For developers: true replaces these bundles by built-in files. With local_Json, a built-in text lists the stage's textures.
    bool local_idolhead = false, local_idolbody = false, local_dances = false, local_MayaCamera = false, local_Live3D = false;
    bool local_StageScene = false, local_StageSceneST = false, local_StageTex = false, local_Json = false;

    std::vector<ABNamInst> bundles;
    std::vector<StageTexSet> ABSets;
    bool err = false;  // the file that names the stage's textures can't be loaded; the player was told

    Asset<Bundle> BundleAt(int label) const { return label < int(bundles.size()) ? bundles[label].bundle : nullptr; }

    // Call MakeLoadList first. Required and optional bundles are two downloads: call AssetBundleRequest before each, Load after it.
    Routine MakeLoadList(const LiveParams& names);
    void AssetBundleRequest(AssetBundleDownloader& downloader);
    void Load(const AssetBundleDownloader& downloader);

    // The files that a song needs whichever idols perform it.
    RoutineOf<std::vector<std::string>> GetPreLoadList(std::string songID);

private:
    static void Add(std::vector<ABNamInst>& list, bool isLocal, const std::string& path);
    Routine AddSongBundles(const LiveParams& names, bool hasIdols, std::vector<ABNamInst>& list);
    Routine AddStageTextures(const LiveParams& names, std::vector<ABNamInst>& list);
    RoutineOf<Asset<ScenarioScrObj>> LoadScenario(const LiveParams& names);
};

}  // namespace Ovra::Live
