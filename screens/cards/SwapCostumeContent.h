// Asks whether to replace one costume by another.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Common.h"

namespace Ovra {

class SwapCostumeContent : public ViewPopupContentBase {
    COMPONENT(SwapCostumeContent, ViewPopupContentBase)
public:
    // ---- set these right after opening the popup ----
    std::string MessageTextKey;
    Connection::CostumeStatus FromCostumeStatus, ToCostumeStatus;

    void Initialize() override;
};

}  // namespace Ovra
