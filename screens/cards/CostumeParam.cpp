/*
 * Reduces a costume's status to the values by which lists sort and filter.
 */
#include "screens/cards/CostumeParam.h"

#include "engine/core/Numbers.h"
#include "frame/data/TimeUtility.h"

namespace Ovra {
namespace {

// The category is the first two digits of the sort id: 3012 gives 30. Ids with fewer than three
// digits give 0.
int CategoryOf(int sortId) {
    const std::string digits = std::to_string(sortId);
    return digits.size() < 3 ? 0 : Numbers::ParseInt(digits.substr(0, 2)).value_or(0);
}

}  // namespace

// A costume without a release date gets the last day of 2099, which places it after those with
// earlier dates.
CostumeParam::CostumeParam(const Connection::CostumeStatus& iCostumeStatus)
    : CostumeID(iCostumeStatus.mst_costume_id), CostumeResouceID(iCostumeStatus.resource_id), IdolMstID(iCostumeStatus.mst_idol_id),
      ReleaseDate(iCostumeStatus.release_date.empty() ? DateTime(2099, 12, 31) : TimeUtility::GetDateTime(iCostumeStatus.release_date)),
      SortID(iCostumeStatus.sort_id), Category(CategoryOf(iCostumeStatus.sort_id)) {}

// ReleaseDate keeps its value.
void CostumeParam::Reset() {
    CostumeID = IdolMstID = SortID = Category = -1;
    CostumeResouceID.clear();
}

}  // namespace Ovra
