// The stage of a 2D live: a backdrop with a still picture of each idol. To save time, the whole stage is drawn once into a texture,
// which is then shown in each frame. It is drawn again when the window's shape changes. A second texture shows the stage in full
// light, for the special appeal.
#pragma once
#include <string>
#include <vector>

#include "live/direction/VisualManagerInterface.h"
#include "session/LiveSceneParameter.h"

class Camera;
class Image;
class Picture;
class Sprite;
class Target;

namespace Ovra::Live {

class VisualManager2d : public VisualManagerInterface {
public:
    using Sprites = std::vector<Asset<Sprite>>;
    static constexpr float idolImageWidth = 720, idolImageHeight = 1361;

    static inline VisualManager2d* instance = nullptr;

    Routine InitializeOne(SceneBehaviour& caller, LiveSceneParameterData& param, AssetBundleDownloader& downloader) override;
    Routine InitializeTwo(SceneBehaviour& caller, AssetBundleDownloader& downloader) override;
    void Prepare() override;
    void OnUpdate(double time) override;
    void OnPostUpdate(double) override {}
    void OnScenarioEvent(const EventScenarioData& ev) override;
    void OnTempoChangeEvent(double, double) override {}
    void Pause() override {}
    void Resume() override;
    void Seek(double sec, ScenarioMgr& scenarioMgr) override;
    void Reset() override { EndAppeal(); }
    bool RequestSpecialAppeal(SpecialAppealType type) override;
    bool IsOnSpecialAppeal() override { return onAppeal_; }
    void OnDestroy() override;
    LoadError GetLastError() override { return err_; }

private:
    enum class FadeMode { None, FadeIn, FadeOut };

    bool HasIdols() const { return param_->playMode != PlayMode::TutorialExplain && param_->playMode != PlayMode::Calibration; }
    bool IsPortrait() const { return param_->screenMode == ScreenMode::Portrait; }
    std::string PictureOf(int place) const;  // the bundle with the picture of an idol in her costume
    void ShowBackground(const Sprites& sprites);
    void ShowIdols(const AssetBundleDownloader& downloader);
    SceneObject& AddUprightHolder(SceneObject& panel);
    SceneObject& AddColumn(SceneObject& panel, int place);
    void AddLines(SceneObject& panel, int count);
    static void AddParts(SceneObject& holder, const std::string& name, const Sprites& sprites);
    Routine Prerender();
    void DrawPictures();
    void ShowLight();
    void EndAppeal();
    void SetFade(float value);

    Asset<LiveSceneParameterData> param_;
    Ref<SceneObject> root_, bgPanel_;
    Ref<Picture> prerender_;
    Asset<Target> litStage_, dimmedStage_;
    Ref<Camera> stageCamera_;
    Ref<Image> faderPanel_;
    std::string stageBaseName_;
    std::vector<std::string> idolAbNames_;
    std::vector<Ref<SceneObject>> stageParts_;  // hidden once the whole stage has been drawn into textures
    bool onAppeal_ = false;
    FadeMode fadeMode_ = FadeMode::None;
    float fade_ = 0;  // 1 is black
    Ref<SceneObject> effectCameraObj_, effApLoopObj_, effApEndObj_;
    LoadError err_ = LoadError::None;
};

}  // namespace Ovra::Live
