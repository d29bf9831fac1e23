/*
 * Sets up a test stage through the camera's colour control and connects a named slider with its
 * text. TestStageLoader registers the objects first, then applies the colours and calls the
 * stage's Init last.
 */
#include "debug/StageTools.h"

#include "chara/model/GlobalColorCtrl.h"
#include "engine/core/Scenes.h"
#include "engine/toolkit/Slider.h"
#include "engine/toolkit/Text.h"
#include "live/direction/UtilPelkin.h"
#include "live/stage/BGBake.h"
#include "live/stage/StageMgr.h"
#include "shell/boot/EarlyAdopter.h"

DESCRIBE(Ovra::Live::TestStageLoader, FIELDS(scene1, scene2))
DESCRIBE(Ovra::Live::TextSlider)
DESCRIBE(Ovra::Live::ScriptReloader)

namespace Ovra::Live {

void TestStageLoader::OnWake() { Host()->GetOrAdd<EarlyAdopter>(); }

void TestStageLoader::OnStart() {
    GlobalColorCtrl& colors = *Scenes::FindObject("Camera")->Get<GlobalColorCtrl>();
    StageMgr& stage = *StageMgr::stageMgr;
    colors.SetupObj(stage.stageObj(), GlobalColorCtrl::PlainObject, "", false);
    colors.SetupObj(stage.ctrlObj(), GlobalColorCtrl::StageControl, "", false);
    // The baked background is optional. A name such as "cyasub01Sil" matches; "cyasubSil" doesn't,
    // as \w+ needs a character in between.
    if (BGBake::bgbake)
        for (SceneObject* seats : UtilPelkin::FindPartsByName(BGBake::bgbake->Host(), "^cyasub\\w+Sil$", false, true))
            colors.SetupObj(seats, GlobalColorCtrl::PlainObject, "", false);
    colors.ApplyColor();
    stage.Init();
}

void TextSlider::OnWake() {
    text = Host()->Find("Text")->Get<Text>();
    slider = Host()->Find("Slider")->Get<Slider>();
    label = Host()->Name() + " ";
    // The label already ends in a space here, so the comparison needs one too.
    id = label == "nCyaL " ? 0 : 1;
}

}  // namespace Ovra::Live
