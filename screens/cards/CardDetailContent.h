// A popup with a card's art, values, skill and centre effect, the idol's profile, and a line that she says. A tap on the art enlarges it.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Common.h"

class Text;

namespace Ovra {

class CardDetailContent : public ViewPopupContentBase {
    COMPONENT(CardDetailContent, ViewPopupContentBase)
public:
    // ---- set in the template ----
    std::vector<Ref<SceneObject>> IdolTypeIconList;  // Princess, Fairy, Angel
    std::vector<Ref<SceneObject>> RarityList;        // two each for N, R, SR, SSR: plain and awakened
    std::vector<Ref<SceneObject>> MasterRankList;    // the badge and its number
    Ref<Text> CardNameText;
    Ref<SceneObject> CardObject;  // its children Parts0 to Parts5 are the layers of the art
    Ref<Text> MessageText;
    std::vector<Ref<SceneObject>> StatusObjectList;  // the experience bar, the awakening bar, the mark of an awakened card
    std::vector<Ref<Text>> StatusTextList;           // see _StatusTexts
    std::vector<Ref<Text>> ProfileTextList;          // see _ProfileTexts

    bool Awakening = false;  // whether to show the awakened picture; can still be set right after Show

    static Ref<CardDetailContent> Show(const Connection::CardStatus& iCardStatus) { return Show(iCardStatus, iCardStatus.is_awakened); }
    static Ref<CardDetailContent> Show(const Connection::CardStatus& iCardStatus, bool iAwaking);

    void Initialize() override;
    void OnClickButton(PopupAnswer answer) override;
    void Terminate() override;

    void OnClickCard();
    void OnClickPlayVoice();

private:
    void ShowHeader();
    void ShowBars();
    std::vector<std::string> _StatusTexts() const;
    std::vector<std::string> _ProfileTexts() const;

    Connection::CardStatus cardStatus_;
    int needExp_ = 0;  // experience missing for the next level
};

}  // namespace Ovra
