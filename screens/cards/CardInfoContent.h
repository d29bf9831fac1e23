// The popup with a short text about a card: its centre effect, or a line that the idol says.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"

class Text;

namespace Ovra {

class CardInfoContent : public ViewPopupContentBase {
    COMPONENT(CardInfoContent, ViewPopupContentBase)
public:
    enum class Mode { Status, Profile };

    Ref<SceneObject> icon;
    Ref<Text> name, comment;

    static Ref<CardInfoContent> ShowPopup(Mode iMode, int iCardId);  // iCardId: the mst_card_id of a card that the player has

    void Initialize() override;

private:
    Mode mode_ = Mode::Status;
    int cardId_ = 0;
};

}  // namespace Ovra
