// Finds an idol's physique, the categories of her motions, and her models for a costume. The data comes from three downloaded tables.
#pragma once
#include <string>
#include <string_view>

#include "chara/model/CharacterSoul.h"
#include "chara/model/MotionAttributeDatas.h"
#include "chara/model/PartsAssembleInfo.h"
#include "chara/model/PartsSetDatas.h"
#include "chara/model/SoulDatas.h"
#include "chara/runtime/CharacterResult.h"
#include "engine/core/Routine.h"

namespace Ovra {

class CharacterDescriptor;

namespace CharaInternal {

class PartsAssembler {
public:
    using ResultID = CharacterResult::ID;

    Routine Load();                                                         // downloads the tables
    ResultID GetInitialSetupResult() const { return initialSetupResult_; }  // after Load: Success, or the error of the first failed table

    // If the table or the idol's row is missing, only the id is set.
    CharacterSoul GetSoul(std::string_view character_id) const;
    CharacterCommuMotionCategory GetCommuMotionCategory(std::string_view chara_id) const;       // Cute when unknown
    CharacterCommuMotionCategory GetLumethWalkMotionCategory(std::string_view chara_id) const;  // Cute when unknown

    // Sets an empty desc.costumeVariation from the table. With use_color_variation_difference, a costume in another colour consists of the
    // usual models and extra files for the colour; without, it consists of complete models in that colour.
    PartsAssembleInfo GetInfo(CharacterDescriptor& desc, bool use_color_variation_difference) const;

    // Paths of models, such as "Chara/head/ch_pr001_001mir/ch_pr001_001mir"; their last part names the bundle.
    static std::string CreateHeadName(std::string_view chara_id, std::string_view costume_name, int costume_number);
    std::string CreateBodyName(std::string_view chara_id, std::string_view costume_name, int costume_number,
                               std::string_view costume_variation) const;
    std::string GetBodyAssetFolderPostFix(std::string_view chara_id, std::string_view costume_name, int costume_number) const;
    static std::string asset_name_to_bundle_name(std::string_view asset_name);

    // These set a table without loading it.
    void SetCostumes(PartsSetDatas data) { partsData_ = std::move(data); }
    void SetMotions(MotionAttributeDatas data);

private:
    const PartsSetDataCostume* FindCostume(std::string_view costume_name, int costume_number) const;

    ResultID initialSetupResult_ = ResultID::None;
    PartsSetDatas partsData_;
    SoulDatas soulData_;
    MotionAttributeDatas motionAttributeData_;
    MotionAttributeDataCharacter::Params means_;
};

}  // namespace CharaInternal
}  // namespace Ovra
