// A row of the present box: a present, one that was received, or a card of a gasha.
#pragma once
#include <string>
#include <vector>

#include "assets/SpritePack.h"
#include "engine/core/DateTime.h"
#include "wire/Items.h"

class SceneObject;

namespace Ovra {

struct PresentParameter {
    std::string id;  // of the present, or of its place in the history
    Connection::PresentType kind = Connection::PresentType::None;
    Connection::ItemType ItemType = Connection::ItemType::None;
    std::string title, detail;
    int amount = 0;
    std::vector<Connection::ItemStatus> exchangeItemList;  // what a card that the player had has become
    DateTime timeLimit, acquireDate;                       // local times
    int itemId = 0;
    Connection::CardStatus cardStatus;
    bool isTicket = false;  // shown as a ticket, since the player had the card

    // Without those that can't be received here: costumes.
    static std::vector<PresentParameter> Of(const std::vector<Connection::PresentStatus>& presents);
    static std::vector<PresentParameter> Of(const std::vector<Connection::PresentHistoryStatus>& history);
    static std::vector<PresentParameter> Of(const std::vector<Connection::GashaCardHistoryStatus>& history);

    static constexpr std::string_view NumString_Red = "<color=#FF0098>{0}</color>", NumString_Blue = "<color=#1149FF>{0}</color>";
    std::string GetItemCounter(std::string_view format) const;                    // the amount with its unit; empty for things without one
    std::string GetName(std::string_view format, std::string_view gap) const;     // with its amount; for money the amount alone
    static std::string SetTimeLimitText(const DateTime& limit, const DateTime& now);

    // Picture, name and description, on children named as in the present list.
    void Show(SceneObject* element, const SpritePack& types, const Asset<Sprite>& achievement) const;

private:
    static bool Read(const Connection::PresentStatus& present, PresentParameter& row);
    void ShowCard(SceneObject* element, const SpritePack& types) const;
};

}  // namespace Ovra
