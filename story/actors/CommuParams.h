// Tables that all stories share, from the bundle "commu_params": where idols and cameras stand, how tall idols are, how backgrounds
// light them, whose mouths VoiceMouthActor keeps closed, and from which backgrounds the one for a job text is chosen at random.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Vector.h"
#include "story/engine/ADVSingletonSceneBehaviour.h"

class Bundle;

namespace Ovra {

// A file is {"Title": text, "List": [records]}. If it is broken, the old List stays. With CommuSettings::ParamsLocal, the built-in
// file "Commu/param/..." is used instead, if there is one.
template <class T, class Record>
class CommuTable : public ADVSingletonSceneBehaviour<T> {
public:
    std::string Title;
    std::vector<Record> List;
    std::string Error;  // set if the file is broken, or if Load can't get the bundle; only Load resets it
    static constexpr std::string_view BundleName = "commu_params.engine3d";

    void ExtractAssetbundle(Bundle* bundle);
    Routine Load();
};

struct CommuPresetTransformRecord {
    RECORD(CommuPresetTransformRecord)
    std::string id;  // "duo_1" for an idol, "duo_camera" for the camera
    float position_x = 0, position_y = 0, position_z = 0;
    float rotation_x = 0, rotation_y = 0, rotation_z = 0;
    float lookat_x = 0, lookat_y = 0, lookat_z = 0;
};
class CommuPresetTransformList : public CommuTable<CommuPresetTransformList, CommuPresetTransformRecord> {
    COMPONENT(CommuPresetTransformList, SceneBehaviour)
public:
    static constexpr std::string_view File = "commu_preset_transform.json";
    void Bind() const;  // copies the table's places into CommuSettings, and leaves all other places there unchanged
};

struct CommuCharaYCorrection {
    RECORD(CommuCharaYCorrection)
    std::string idle6id;
    float height = 0, correction_value = 0;  // correction_value: metres by which she is raised when she is alone; negative for tall idols
};
class CommuCharaYCorrectionList : public CommuTable<CommuCharaYCorrectionList, CommuCharaYCorrection> {
    COMPONENT(CommuCharaYCorrectionList, SceneBehaviour)
public:
    static constexpr std::string_view File = "commu_chara_height.json";
    const CommuCharaYCorrection* GetCharaYCorrection(std::string_view idle6id) const;  // null for an unknown idol
};

struct CommuLightRecord {
    RECORD(CommuLightRecord)
    std::string id;
    Color LumethColor{0.5f, 0.5f, 0.5f, 1};  // grey changes nothing
    bool bRimUse = false;
    Color RimColor{1, 1, 1, 1};
    double outline = 0.0004;
    Vector3 IdoleLightVec;
    std::string LightDirection;  // "left" reverses IdoleLightVec.x
    bool bOverrideLight = false;
    Color DiffuseColor{1, 1, 1, 1};
};
class CommuLightList : public CommuTable<CommuLightList, CommuLightRecord> {
    COMPONENT(CommuLightList, SceneBehaviour)
public:
    static constexpr std::string_view File = "commu_light.json";
};

struct CommuMouthRecord {
    RECORD(CommuMouthRecord)
    std::string idle6id;
    bool bMouth = false;
};
class CommuMouthList : public CommuTable<CommuMouthList, CommuMouthRecord> {
    COMPONENT(CommuMouthList, SceneBehaviour)
public:
    static constexpr std::string_view File = "commu_mouth.json";
    bool OpensMouth(std::string_view idle6id) const;  // for VoiceMouthActor; true for idols who aren't listed
};

struct CommuJobtext2DBGRecord {
    RECORD(CommuJobtext2DBGRecord)
    int GroupId = 0;
    std::string BG2DId;
};
class CommuJobtext2DBGList : public CommuTable<CommuJobtext2DBGList, CommuJobtext2DBGRecord> {
    COMPONENT(CommuJobtext2DBGList, SceneBehaviour)
public:
    static constexpr std::string_view File = "commu_jobtext_bg2d.json";
};

}  // namespace Ovra
