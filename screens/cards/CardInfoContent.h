// A short description of a card: its effects, or the idol's line.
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

    static Ref<CardInfoContent> ShowPopup(Mode iMode, int iCardId);  // mst_card_id of one that the player has

    void Initialize() override;

private:
    Mode mode_ = Mode::Status;
    int cardId_ = 0;
};

}  // namespace Ovra
