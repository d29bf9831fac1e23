/*
 * Fills the shared tables from JSON and answers questions about their records. Load fetches the
 * bundle and hands it to ExtractAssetbundle, which replaces Title and List or sets Error. The
 * tables differ in their file name and record type, which the template takes from its parameters.
 * CommuPresetTransformList goes one step further: Bind, called after loading, writes its places
 * into CommuSettings.
 */
#include "story/actors/CommuParams.h"

#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "engine/core/Log.h"
#include "engine/data/AssetKinds.h"
#include "engine/data/Json.h"
#include "engine/data/Resources.h"
#include "session/CommuSettings.h"
#include "story/actors/CommuConfig.h"

namespace Ovra {

template <class T, class Record>
void CommuTable<T, Record>::ExtractAssetbundle(Bundle* bundle) {
    // With ParamsLocal, the built-in file comes first, and the bundle is the fallback if that file
    // is missing. If neither has the text, the table keeps its contents and Error isn't set.
    Asset<TextAsset> text = CommuSettings::ParamsLocal ? Resources::Get<TextAsset>("Commu/param/" + std::string(T::File)) : nullptr;
    if (!text && bundle) text = bundle->Get<TextAsset>(T::File);
    if (!text) return;
    try {
        const JsonValue table = JsonValue::Parse(text->Text());
        // This check comes before the assignments, so a file without a list changes neither Title
        // nor List. The exception goes to the handler below, like a parsing error.
        if (!table["List"].IsList()) throw JsonError("it has no list", 1);
        Title = table["Title"].Text();
        // The records are read into a new vector before the assignment. If one of them is broken,
        // the old List survives, but Title is already the new one.
        List = table["List"].template Read<std::vector<Record>>();
    } catch (const JsonError& error) {
        Error = std::string(T::File) + ": " + error.what();
        Log::Error(Error);
    }
}

template <class T, class Record>
Routine CommuTable<T, Record>::Load() {
    // Clears the error of an earlier attempt, so that after this routine a text in Error belongs
    // to this load.
    Error.clear();
    const Asset<Bundle> bundle =
        co_await AssetBundleDownloader::LoadOne(Wanted::Needed, std::string(T::BundleName), AssetBundles::AssetBundleTag::Default);
    if (bundle) ExtractAssetbundle(bundle);
    else Error = "ab is null";
}

// The template's method bodies are in this .cpp file, so other files can't instantiate them. A new
// table needs its own line here, or its calls to Load and ExtractAssetbundle won't link.
template class CommuTable<CommuPresetTransformList, CommuPresetTransformRecord>;
template class CommuTable<CommuCharaYCorrectionList, CommuCharaYCorrection>;
template class CommuTable<CommuLightList, CommuLightRecord>;
template class CommuTable<CommuMouthList, CommuMouthRecord>;
template class CommuTable<MemorialScriptOptionList, MemorialScriptOption>;
template class CommuTable<CommuJobtext2DBGList, CommuJobtext2DBGRecord>;

void CommuPresetTransformList::Bind() const {
    using Settings = CommuSettings;
    // The members are references to the variables in CommuSettings, so an assignment through a
    // const Place still changes the setting itself.
    struct Place {
        const char* id;
        Vector3 &position, &second;  // second: the rotation; for cameras, the point at which they look
    };
    static const Place places[] = {
        {"solo", Settings::VEC3_CHARACTER_POSITON_SOLO, Settings::VEC3_CHARACTER_ROTATION_SOLO},
        {"duo_1", Settings::VEC3_CHARACTER_POSITON_DUO_1, Settings::VEC3_CHARACTER_ROTATION_DUO_1},
        {"duo_2", Settings::VEC3_CHARACTER_POSITON_DUO_2, Settings::VEC3_CHARACTER_ROTATION_DUO_2},
        {"trio_1", Settings::VEC3_CHARACTER_POSITON_TRIO_1, Settings::VEC3_CHARACTER_ROTATION_TRIO_1},
        {"trio_2", Settings::VEC3_CHARACTER_POSITON_TRIO_2, Settings::VEC3_CHARACTER_ROTATION_TRIO_2},
        {"trio_3", Settings::VEC3_CHARACTER_POSITON_TRIO_3, Settings::VEC3_CHARACTER_ROTATION_TRIO_3},
        {"solo_camera", Settings::VEC3_CAMERA_PRESET_POSITION_SOLO, Settings::VEC3_CAMERA_PRESET_LOOKATPOS_SOLO},
        {"duo_camera", Settings::VEC3_CAMERA_PRESET_POSITION_DUO, Settings::VEC3_CAMERA_PRESET_LOOKATPOS_DUO},
        {"trio_camera", Settings::VEC3_CAMERA_PRESET_POSITION_TRIO, Settings::VEC3_CAMERA_PRESET_LOOKATPOS_TRIO},
    };
    // The loop goes through the known places, not the records. A record with another id is
    // therefore ignored, and of two records with the same id the first counts.
    for (const Place& place : places) {
        const auto record = std::ranges::find(List, place.id, &CommuPresetTransformRecord::id);
        if (record == List.end()) continue;
        place.position = {record->position_x, record->position_y, record->position_z};
        // The end of the id decides what the second vector means: "duo_camera" takes the lookat
        // values, "duo_1" the rotation values.
        place.second = record->id.ends_with("_camera") ? Vector3(record->lookat_x, record->lookat_y, record->lookat_z)
                                                       : Vector3(record->rotation_x, record->rotation_y, record->rotation_z);
    }
}

const CommuCharaYCorrection* CommuCharaYCorrectionList::GetCharaYCorrection(std::string_view idle6id) const {
    const auto found = std::ranges::find(List, idle6id, &CommuCharaYCorrection::idle6id);
    return found == List.end() ? nullptr : &*found;
}

bool CommuMouthList::OpensMouth(std::string_view idle6id) const {
    const auto found = std::ranges::find(List, idle6id, &CommuMouthRecord::idle6id);
    // The test for the end must come first, as there is no record to read for an unlisted idol. A
    // listed idol gets her own bMouth.
    return found == List.end() || found->bMouth;
}

}  // namespace Ovra

DESCRIBE(Ovra::CommuPresetTransformRecord,
         FIELDS(id, position_x, position_y, position_z, rotation_x, rotation_y, rotation_z, lookat_x, lookat_y, lookat_z))
DESCRIBE(Ovra::CommuCharaYCorrection, FIELDS(idle6id, height, correction_value))
DESCRIBE(Ovra::CommuLightRecord, FIELDS(id, LumethColor, bRimUse, RimColor, outline, IdoleLightVec, LightDirection, bOverrideLight, DiffuseColor))
DESCRIBE(Ovra::CommuMouthRecord, FIELDS(idle6id, bMouth))
DESCRIBE(Ovra::CommuJobtext2DBGRecord, FIELDS(GroupId, BG2DId))
DESCRIBE(Ovra::CommuPresetTransformList)
DESCRIBE(Ovra::CommuCharaYCorrectionList)
DESCRIBE(Ovra::CommuLightList)
DESCRIBE(Ovra::CommuMouthList)
DESCRIBE(Ovra::CommuJobtext2DBGList)
