/*
 * Fills the From and To sides by the same steps, each with a costume's icon and name, and then
 * writes the question. Both costumes and MessageTextKey must be set before Initialize runs, since
 * it reads them just once.
 */
#include "screens/cards/SwapCostumeContent.h"

#include "catalog/CostumeUtility.h"
#include "frame/data/TextManager.h"
#include "screens/cards/CostumeIconL.h"
#include "ui/core/Extensions.h"

namespace Ovra {

void SwapCostumeContent::Initialize() {
    ViewPopupContentBase::Initialize();
    const auto show = [this](std::string_view side, const Connection::CostumeStatus& costume) {
        const auto gui = Vyxo::GetGUI(this, side);
        gui.GetGUI("CostumeIconL").GetComponent<CostumeIconL>()->SetCostumeParam(CostumeParam(costume));
        gui.GetGUI("Name").SetText(CostumeUtility::GetName(costume.mst_costume_id));
    };
    show("From", FromCostumeStatus);
    show("To", ToCostumeStatus);
    Vyxo::GetGUI(this, "Message").SetText(TextOf(MessageTextKey));
}

}  // namespace Ovra

DESCRIBE(Ovra::SwapCostumeContent)
