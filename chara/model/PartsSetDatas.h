// The table "chara_costume_release": for each costume, which body model and which head model each idol has.
#pragma once
#include "chara/model/TableRow.h"

namespace Ovra::CharaInternal {

struct PartsSetDataCharacter : TableRow {
    RECORD(PartsSetDataCharacter)
    enum class Param { None = -1, CharacterId, BodyVariation, HeadModelType, HeadCategory, HeadNumber, Num };
    enum class HeadModelType {
        None = -1,
        Default,        // "def": the head for costume "pr" 1
        SameAsCostume,  // "cos": the head for this costume
        Implicit,       // "imp": the head for the costume in HeadCategory and HeadNumber
    };

    PartsSetDataCharacter() { values.resize(int(Param::Num)); }
    static ColumnNames CreateMeans() { return ColumnNamesOf<Param>(); }

    // The setters need a row that has all columns in the standard order.
    void SetCharacterId(std::string_view id) { Cell(Param::CharacterId) = id; }
    void SetBodyVariation(std::string_view text) { Cell(Param::BodyVariation) = text; }
    void SetHeadModelType(HeadModelType type);
    void SetHeadCategory(std::string_view text) { Cell(Param::HeadCategory) = text; }
    void SetHeadNumber(int number) { Cell(Param::HeadNumber) = std::to_string(number); }

    std::string GetCharacterId(const ColumnNames& means) const { return get_string_value(means, Param::CharacterId, ""); }
    std::string GetBodyVariation(const ColumnNames& means) const { return get_string_value(means, Param::BodyVariation, ""); }
    HeadModelType GetHeadModelType(const ColumnNames& means) const;
    std::string GetHeadCategory(const ColumnNames& means) const { return get_string_value(means, Param::HeadCategory, ""); }
    int GetHeadNumber(const ColumnNames& means) const { return get_int_value(means, Param::HeadNumber, -1); }

private:
    std::string& Cell(Param param) { return values[int(param)]; }
};
ENUM_NAMES(PartsSetDataCharacter::Param)

struct PartsSetDataCharacters {
    RECORD(PartsSetDataCharacters)
    ColumnNames means;
    std::vector<PartsSetDataCharacter> characters;
};

struct PartsSetDataCostume {
    RECORD(PartsSetDataCostume)
    std::string category;  // "pr", "ss", "sr" and the like
    std::string number;    // such as "001"
    std::string dir_post;  // suffix of the body's folder name
    PartsSetDataCharacters characters;

    PartsSetDataCostume() = default;
    PartsSetDataCostume(std::string_view costume_category, int costume_number) : category(costume_category), number(std::to_string(costume_number)) {}

    bool IsValid() const { return !category.empty() && !number.empty(); }
    bool IsEqual(std::string_view costume_category, int costume_number) const {
        return category == costume_category && Numbers::ParseInt(number) == costume_number;
    }
};

struct PartsSetDatas {
    RECORD(PartsSetDatas)
    std::string date;
    std::vector<PartsSetDataCostume> costumes;

    bool IsValid() const { return !costumes.empty(); }
};

}  // namespace Ovra::CharaInternal
