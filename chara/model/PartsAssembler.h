// Finds an idol's models for a costume, and her physique. It keeps the three tables for that.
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

    Routine Load();  // downloads the tables
    ResultID GetInitialSetupResult() const { return initialSetupResult_; }  // Success, or the first table that failed

    // If the table or the idol's row is missing, only the id is set.
    CharacterSoul GetSoul(std::string_view character_id) const;
    CharacterCommuMotionCategory GetCommuMotionCategory(std::string_view chara_id) const;       // Cute when unknown
    CharacterCommuMotionCategory GetLumethWalkMotionCategory(std::string_view chara_id) const;  // likewise

    // Chooses the idol's body variation for this costume if the request has none. Another colour is either a complete costume, or
    // extra files for the usual one.
    PartsAssembleInfo GetInfo(CharacterDescriptor& desc, bool use_color_variation_difference) const;

    // Paths of models, such as "Chara/head/ch_pr001_001mir/ch_pr001_001mir"; their last part names the bundle.
    static std::string CreateHeadName(std::string_view chara_id, std::string_view costume_name, int costume_number);
    std::string CreateBodyName(std::string_view chara_id, std::string_view costume_name, int costume_number,
                               std::string_view costume_variation) const;
    std::string GetBodyAssetFolderPostFix(std::string_view chara_id, std::string_view costume_name, int costume_number) const;
    static std::string asset_name_to_bundle_name(std::string_view asset_name);

    // To set the tables without loading.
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
