// The popups that show what was received from the present box, or why it couldn't be.
#pragma once
#include "frame/popups/ViewPopupContentBase.h"
#include "screens/items/PresentParameter.h"

class Image;
class Text;

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

// An item or an achievement.
class GetItemContent : public ViewPopupContentBase {
    COMPONENT(GetItemContent, ViewPopupContentBase)
public:
    Ref<Text> goItemText;
    Ref<Image> goItemImage;
    void SetParam(const PresentParameter& row, const Asset<Sprite>& achievement);
};

// A new card.
class GetIdolContent : public ViewPopupContentBase {
    COMPONENT(GetIdolContent, ViewPopupContentBase)
public:
    Ref<Text> goItemText, goRarity;
    Ref<Image> goIdolType;
    void SetParam(const std::string& name, const Connection::CardStatus& card);
};

// A card that the player had already, and the two items that replace it.
class GetIdolExchangeContent : public ViewPopupContentBase {
    COMPONENT(GetIdolExchangeContent, ViewPopupContentBase)
public:
    Ref<SceneObject> goItem_1, goItem_2;
    void SetParam(const Connection::CardStatus& card, const std::vector<Connection::ItemStatus>& items);
};

// A present that exceeds the maximum that the player can hold.
class LimitItemContent : public ViewPopupContentBase {
    COMPONENT(LimitItemContent, ViewPopupContentBase)
public:
    Ref<Text> goText;
    void SetitemInfo(const Connection::PresentStatus& present);
};

class LimitAllItemContent : public ViewPopupContentBase {
    COMPONENT(LimitAllItemContent, ViewPopupContentBase)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    Ref<Text> goText_;
    std::string msgKey;

    void SetitemInfo(const std::vector<Connection::PresentStatus>& presents) { items_ = Grouped(presents); }
    static std::vector<Connection::ItemStatus> Grouped(const std::vector<Connection::PresentStatus>& presents);  // one for each kind
    void Initialize() override;
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    std::vector<Connection::ItemStatus> items_;
};

// The sum of many presents.
class ReceiveAllItemContent : public ViewPopupContentBase {
    COMPONENT(ReceiveAllItemContent, ViewPopupContentBase)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    Ref<SceneObject> goWarning_;  // some cards have become items

    void SetitemInfo(const std::vector<Connection::PresentStatus>& presents);
    struct Line {
        std::string text;
        int mst_item_id = 0;  // the item whose picture is shown; 0: a symbol
        std::string sign;
    };
    static std::vector<Line> Lines(const std::vector<Connection::PresentStatus>& presents);
    void Initialize() override;
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    std::vector<Line> lines_;
};

}  // namespace Ovra
