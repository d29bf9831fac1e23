// The players that the server knows, each kept in a file of its own.
#pragma once
#include <map>
#include <stdexcept>
#include <string>

#include "engine/data/Files.h"
#include "standin/World.h"

namespace StandIn {

// Raised by Save when the disk is full or can't be written to.
struct NotSaved : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Accounts {
public:
    Accounts(std::string folder, const World& world);

    Player& Create(const Player& start);
    Player* Find(std::string_view userId);
    Player* LoggedIn(std::string_view token);
    Player* Answered(std::string_view body);  // the player who has already sent a call whose body began like this
    void Save(const Player& player);          // raises NotSaved if the file can't be written
    void Forget(const Player& player);        // removes a player who was never saved

    const std::map<std::string, Player, std::less<>>& All() const { return players_; }  // key: the user id
    std::map<std::string, Player, std::less<>>& All() { return players_; }

private:
    std::string PathOf(const std::string& userId) const { return Files::Join(folder_, userId + ".json"); }

    std::string folder_;
    std::map<std::string, Player, std::less<>> players_;
};

std::string NewSecret();

}  // namespace StandIn
