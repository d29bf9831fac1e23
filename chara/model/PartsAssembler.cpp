/*
 * Turns an idol's id and costume into the paths and bundle names of her models, and looks up her
 * physique and motion categories. Load fills three tables from downloaded JSON; until then the
 * lookups give their fallbacks. GetInfo finds the costume's row, lets the idol's row in it choose
 * the head and the body variation, and builds the paths with CreateHeadName and CreateBodyName.
 * The bundle names are then cut from these paths.
 */
#include "chara/model/PartsAssembler.h"

#include <algorithm>

#include "assets/AssetBundleDownloader.h"
#include "chara/runtime/CharacterDescriptor.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/data/AssetKinds.h"
#include "engine/data/Json.h"

namespace Ovra::CharaInternal {

namespace {

constexpr const char *SoulTable = "chara_soul", *CostumeTable = "chara_costume_release", *MotionTable = "chara_motion";
// The idol whose head bundle has textures that all other idols need, too, for "sr" costumes in another colour.
constexpr std::string_view SrReferenceIdol = "001mir";

// Whether each idol has a body model of her own for the costume.
bool is_chr_unique_costume(std::string_view costume_name) { return costume_name == "pr" || costume_name == "ss"; }

// Pads the number to three digits: "pr" and 1 give "pr001".
std::string Numbered(std::string_view costume_name, int costume_number) {
    return std::string(costume_name) + FormatValue(costume_number).Text("000");
}

// False if the bundle failed or has no valid table.
template <class Table>
bool Read(const AssetBundleDownloader& downloader, const char* name, Table& table) {
    const auto* loaded = downloader.Result[name];
    if (!loaded || loaded->ErrorCode || !loaded->Asset) return false;
    const Asset<TextAsset> text = loaded->Asset->Get<TextAsset>(name);
    if (!text) return false;
    try {
        // If the text can't be parsed, the table keeps its old content. A table that is parsed
        // replaces it even if IsValid then returns false.
        table = Json::Read<Table>(text->Text());
    } catch (const JsonError& error) {
        Log::Warning(std::string(name) + ": " + error.what());
        return false;
    }
    return table.IsValid();
}

// The idol's row, or null.
template <class Table>
auto RowOf(const Table& table, std::string_view chara_id) {
    // The first row with this id wins. The result points into the table, so it must not be used
    // after the table is replaced.
    const auto found = std::ranges::find_if(table.characters, [&](const auto& row) { return row.GetCharacterId(table.means) == chara_id; });
    return found == table.characters.end() ? nullptr : &*found;
}

}  // namespace

Routine PartsAssembler::Load() {
    // This stands until the download has ended, so a result from an earlier Load isn't taken for
    // the new one.
    initialSetupResult_ = ResultID::Error;
    // The files are optional for the downloader; Read checks below what has arrived and sets the
    // error code.
    AssetBundleDownloader downloader(Wanted::Optional);
    downloader.UseDefaultProgress();
    downloader.IsProgressTouchOK = true;
    downloader.AddFile({SoulTable, CostumeTable, MotionTable}, true, AssetBundles::CachePriority::Low, AssetBundles::AssetBundleTag::Chara_Resident);
    // The routine writes to members after this wait, so the PartsAssembler must exist until it
    // ends.
    co_await downloader.Run();

    // The chain stops at the first table that fails; the tables after it aren't read and keep
    // their content.
    if (!Read(downloader, SoulTable, soulData_)) initialSetupResult_ = ResultID::Error_SoulBundleNotFound;
    else if (!Read(downloader, CostumeTable, partsData_)) initialSetupResult_ = ResultID::Error_CostumeBundleNotFound;
    else if (!Read(downloader, MotionTable, motionAttributeData_)) initialSetupResult_ = ResultID::Error_MotionAttributeBundleNotFound;
    else initialSetupResult_ = ResultID::Success;
    // means_ must be renewed whenever the motion table changes, or cells would be read from the
    // wrong columns. SetMotions does the same.
    means_ = MotionAttributeDataCharacter::ParamsOf(motionAttributeData_.means);
}

void PartsAssembler::SetMotions(MotionAttributeDatas data) {
    motionAttributeData_ = std::move(data);
    means_ = MotionAttributeDataCharacter::ParamsOf(motionAttributeData_.means);
}

CharacterSoul PartsAssembler::GetSoul(std::string_view character_id) const {
    const SoulDataCharacter* row = RowOf(soulData_, character_id);
    return row ? CharacterSoul(character_id, *row, soulData_.means) : CharacterSoul(character_id);
}

CharacterCommuMotionCategory PartsAssembler::GetCommuMotionCategory(std::string_view chara_id) const {
    // Searches with means_ instead of RowOf, which would compare column names for every row.
    for (const MotionAttributeDataCharacter& row : motionAttributeData_.characters)
        if (row.GetCharacterId(means_) == chara_id) return std::max(row.GetCommuCategory(means_), CharacterCommuMotionCategory::Cute);
    return CharacterCommuMotionCategory::Cute;
}

CharacterCommuMotionCategory PartsAssembler::GetLumethWalkMotionCategory(std::string_view chara_id) const {
    const MotionAttributeDataCharacter* row = RowOf(motionAttributeData_, chara_id);
    // None is lower than Cute, so max turns an empty or unknown category into Cute.
    return row ? std::max(row->GetLumethWalkCategory(motionAttributeData_.means), CharacterCommuMotionCategory::Cute)
               : CharacterCommuMotionCategory::Cute;
}

const PartsSetDataCostume* PartsAssembler::FindCostume(std::string_view costume_name, int costume_number) const {
    const auto found = std::ranges::find_if(partsData_.costumes, [&](const auto& costume) { return costume.IsEqual(costume_name, costume_number); });
    return found == partsData_.costumes.end() ? nullptr : &*found;
}

// Colours from 2 on add 100 per step to the number. Costume 1 in colour 3 has the step 200:
// without the difference, all names use 201; with it, the models use 1 and the extra files 201.
// For colours below 2 the step isn't used.
PartsAssembleInfo PartsAssembler::GetInfo(CharacterDescriptor& desc, bool use_color_variation_difference) const {
    const bool isOtherColor = desc.costumeColor >= 2;
    const int colorStep = (desc.costumeColor - 1) * 100;
    const int number = desc.costumeNumber + (isOtherColor && !use_color_variation_difference ? colorStep : 0);

    // Without a row for the idol, the head has the same costume and number as the body.
    std::string headCostume = desc.costumeName;
    int headNumber = number;
    const PartsSetDataCostume* costume = FindCostume(desc.costumeName, number);
    if (const PartsSetDataCharacter* row = costume ? RowOf(costume->characters, desc.id) : nullptr) {
        const ColumnNames& means = costume->characters.means;
        // This must come before CreateBodyName below, which needs the variation. A variation set
        // by the caller is kept.
        if (desc.costumeVariation.empty()) desc.costumeVariation = row->GetBodyVariation(means);
        switch (row->GetHeadModelType(means)) {
            // The head comes from "pr" 1, whatever the body wears.
            case PartsSetDataCharacter::HeadModelType::Default: headCostume = "pr", headNumber = 1; break;
            case PartsSetDataCharacter::HeadModelType::Implicit:
                // The row names the costume and the number of the head itself.
                headCostume = row->GetHeadCategory(means), headNumber = row->GetHeadNumber(means);
                break;
            default: break;
        }
    }

    PartsAssembleInfo info;
    info.head_asset_name = CreateHeadName(desc.id, headCostume, headNumber);
    info.body_asset_name = CreateBodyName(desc.id, desc.costumeName, number, desc.costumeVariation);
    info.head_bundle_name = asset_name_to_bundle_name(info.head_asset_name);
    info.body_bundle_name = asset_name_to_bundle_name(info.body_asset_name);
    if (use_color_variation_difference && isOtherColor) {
        // The colour step is added to the head's own number, which may differ from the body's
        // after the switch above.
        info.head_additional_asset_names = {CreateHeadName(desc.id, headCostume, headNumber + colorStep)};
        if (desc.costumeName == "sr" && desc.id != SrReferenceIdol)
            info.head_additional_asset_names.push_back(CreateHeadName(SrReferenceIdol, headCostume, headNumber + colorStep));
        info.body_additional_asset_names = {CreateBodyName(desc.id, desc.costumeName, number + colorStep, desc.costumeVariation)};
        // The bundle names are in the same order as the asset names, so equal positions belong
        // together.
        for (const std::string& name : info.head_additional_asset_names) info.head_additional_bundle_names.push_back(asset_name_to_bundle_name(name));
        for (const std::string& name : info.body_additional_asset_names) info.body_additional_bundle_names.push_back(asset_name_to_bundle_name(name));
    }
    return info;
}

std::string PartsAssembler::CreateHeadName(std::string_view chara_id, std::string_view costume_name, int costume_number) {
    // The name serves as folder and as file, and its last part becomes the bundle's name.
    const std::string name = "ch_" + Numbered(costume_name, costume_number) + "_" + std::string(chara_id);
    return "Chara/head/" + name + "/" + name;
}

std::string PartsAssembler::CreateBodyName(std::string_view chara_id, std::string_view costume_name, int costume_number,
                                           std::string_view costume_variation) const {
    const std::string name = "cb_" + Numbered(costume_name, costume_number);
    // A costume with a body for each idol has her id at the end of the name; the others have the
    // variation there.
    const std::string_view variation = is_chr_unique_costume(costume_name) ? RemoveV2FromCharacterID(chara_id) : costume_variation;
    // For 201 the folder's suffix comes from the row of "sr" 1, while the name remains "cb_sr201".
    const int ownNumber = costume_name == "sr" ? costume_number % 100 : costume_number;  // in "sr" numbers, the hundreds digit is the colour
    return "Chara/body/" + name + GetBodyAssetFolderPostFix(chara_id, costume_name, ownNumber) + "/" + name + "_" + std::string(variation);
}

std::string PartsAssembler::GetBodyAssetFolderPostFix(std::string_view chara_id, std::string_view costume_name, int costume_number) const {
    if (is_chr_unique_costume(costume_name)) return "_" + std::string(RemoveV2FromCharacterID(chara_id));
    // Other costumes may have a suffix in the table. If the costume isn't found or has none, the
    // folder's name gets nothing added.
    const PartsSetDataCostume* costume = FindCostume(costume_name, costume_number);
    return costume && !costume->dir_post.empty() ? "_" + costume->dir_post : std::string();
}

std::string PartsAssembler::asset_name_to_bundle_name(std::string_view asset_name) {
    // Without a slash, find_last_of returns npos, and npos + 1 is 0, so the whole text is taken.
    // Likewise, a name without a dot remains whole. "Chara/head/ch_pr001_001mir/ch_pr001_001mir"
    // gives "ch_pr001_001mir".
    const std::string_view name = asset_name.substr(asset_name.find_last_of("/\\") + 1);
    return std::string(name.substr(0, name.rfind('.')));
}

}  // namespace Ovra::CharaInternal
