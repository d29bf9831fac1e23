// The popups that show what was received from the present box, or why it couldn't be received.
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

// A card that the player had already, and the items that replace it, at most two.
class GetIdolExchangeContent : public ViewPopupContentBase {
    COMPONENT(GetIdolExchangeContent, ViewPopupContentBase)
public:
    Ref<SceneObject> goItem_1, goItem_2;
    void SetParam(const Connection::CardStatus& card, const std::vector<Connection::ItemStatus>& items);
};

// A present that wasn't received, since the player can't hold more of its kind.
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
    static std::vector<Connection::ItemStatus> Grouped(const std::vector<Connection::PresentStatus>& presents);  // the total of each item
    void Initialize() override;
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    std::vector<Connection::ItemStatus> items_;
};

// Many presents, summed by type.
class ReceiveAllItemContent : public ViewPopupContentBase {
    COMPONENT(ReceiveAllItemContent, ViewPopupContentBase)
public:
    Ref<Vyxo::CustomGUI::VyxoScroll> scroll_;
    Ref<SceneObject> goWarning_;  // shown if some cards were replaced by items

    void SetitemInfo(const std::vector<Connection::PresentStatus>& presents);
    struct Line {
        std::string text;
        int mst_item_id = 0;  // the item whose picture is shown; 0: the icon named by `sign` is shown
        std::string sign;
    };
    static std::vector<Line> Lines(const std::vector<Connection::PresentStatus>& presents);
    void Initialize() override;
    void RefreshElement(int iElementIndex, int iPageIndex, Ref<SceneObject> iElementObject);

private:
    std::vector<Line> lines_;
};

}  // namespace Ovra
