// A row of the present box: a present to receive, a present received earlier, or a card from a gasha.
#pragma once
#include <string>
#include <vector>

#include "assets/SpritePack.h"
#include "engine/core/DateTime.h"
#include "wire/Items.h"

class SceneObject;

namespace Ovra {

struct PresentParameter {
    std::string id;  // the id of the present or of its entry in the history; empty for a card from a gasha
    Connection::PresentType kind = Connection::PresentType::None;
    Connection::ItemType ItemType = Connection::ItemType::None;
    std::string title, detail;
    int amount = 0;
    std::vector<Connection::ItemStatus> exchangeItemList;  // items given instead of a card that the player had already
    DateTime timeLimit, acquireDate;                       // local times
    int itemId = 0;
    Connection::CardStatus cardStatus;
    bool isTicket = false;  // true if this row shows an item that a gasha gave instead of a card that the player had already

    // These functions make the rows of the three lists. Costumes among the presents are left out.
    static std::vector<PresentParameter> Of(const std::vector<Connection::PresentStatus>& presents);
    static std::vector<PresentParameter> Of(const std::vector<Connection::PresentHistoryStatus>& history);
    static std::vector<PresentParameter> Of(const std::vector<Connection::GashaCardHistoryStatus>& history);

    static constexpr std::string_view NumString_Red = "<color=#FF0098>{0}</color>", NumString_Blue = "<color=#1149FF>{0}</color>";
    std::string GetItemCounter(std::string_view format) const;                 // an item's amount, for money with its name; "" for all else
    std::string GetName(std::string_view format, std::string_view gap) const;  // an item's name and GetItemCounter; for all else the title
    static std::string SetTimeLimitText(const DateTime& limit, const DateTime& now);

    // Shows picture, name and description. The element's children are named as in the rows of the present list.
    void Show(SceneObject* element, const SpritePack& types, const Asset<Sprite>& achievement) const;

private:
    static bool Read(const Connection::PresentStatus& present, PresentParameter& row);
    void ShowCard(SceneObject* element, const SpritePack& types) const;
};

}  // namespace Ovra
