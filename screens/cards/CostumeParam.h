// A costume for icons and lists.
#pragma once
#include <string>

#include "engine/core/DateTime.h"
#include "wire/Common.h"

namespace Ovra {

struct CostumeParam {
    int CostumeID = -1;            // mst_costume_id
    std::string CostumeResouceID;  // empty: the icon shows no costume
    int IdolMstID = -1;
    DateTime ReleaseDate;  // far in the future if the server sends none
    int SortID = -1;
    int Category = -1;  // the first two digits of the sort id; 0 if the id has fewer than three

    CostumeParam() = default;
    explicit CostumeParam(const Connection::CostumeStatus& iCostumeStatus);
    virtual ~CostumeParam() = default;
    CostumeParam(const CostumeParam&) = default;
    CostumeParam& operator=(const CostumeParam&) = default;

    virtual void Reset();
};

}  // namespace Ovra
