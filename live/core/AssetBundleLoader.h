// The bundles of one live, by position: every part of the stage finds its own there.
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
    enum AB_LABELS {
        SongScrObj, DanceAnimBase, CameraAnimBase, idolhead0, idolbody0 = idolhead0 + 5, dances0 = idolbody0 + 5,
        MayaCamera = dances0 + 5, Live3D, StageScene, StageSceneST,
        FirstOptional, FacialParam = FirstOptional, CharaShadow, CLight, Option,  // a live goes on without them; the last are the stage's textures
    };
    struct ABNamInst {
        std::string name;  // without extension; none when it isn't downloaded
        Asset<Bundle> bundle;
    };
    // A texture that the song's direction shows on the stage.
    struct StageTexSet {
        std::string name;
        int inx = 0;  // of its bundle
        bool isOnScreen = false;  // on the LED screen; otherwise on the floor
        Asset<Texture> texture;
    };

    static AssetBundleLoader& inst();
    static void DisposeAll();  // unloads all and begins anew

    bool isLoadJsonOnly = false;  // nothing but the chart and the direction: a 2D stage needs no more
    // For developers: what ships with the program takes the place of these bundles. Charts then come with texts that name the stage's textures.
    bool local_idolhead = false, local_idolbody = false, local_dances = false, local_MayaCamera = false, local_Live3D = false;
    bool local_StageScene = false, local_StageSceneST = false, local_StageTex = false, local_Json = false;

    std::vector<ABNamInst> bundles;
    std::vector<StageTexSet> ABSets;
    bool err = false;

    Asset<Bundle> BundleAt(int label) const { return label < int(bundles.size()) ? bundles[label].bundle : nullptr; }

    // In this order, with the downloads before Load: one of ornaments, one of all else.
    Routine MakeLoadList(const LiveParams& names);
    void AssetBundleRequest(AssetBundleDownloader& downloader);
    void Load(const AssetBundleDownloader& downloader);

    // What a song needs apart from its idols.
    RoutineOf<std::vector<std::string>> GetPreLoadList(std::string songID);

private:
    static void Add(std::vector<ABNamInst>& list, bool isLocal, const std::string& path);
    Routine AddSongBundles(const LiveParams& names, bool hasIdols, std::vector<ABNamInst>& list);
    Routine AddStageTextures(const LiveParams& names, std::vector<ABNamInst>& list);
    RoutineOf<Asset<ScenarioScrObj>> LoadScenario(const LiveParams& names);
};

}  // namespace Ovra::Live
