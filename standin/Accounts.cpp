/*
 * Keeps the players in a map that is filled from a folder of JSON files at the start. After that,
 * the calls work on the map alone: Create adds a player without writing a file, and only Save
 * writes one. A std::map doesn't move its elements, so a reference to a player stays valid until
 * that player is erased.
 */
#include "standin/Accounts.h"

#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Pattern.h"
#include "engine/core/Random.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/link/Codecs.h"
#include "standin/EarlierPlayers.h"

namespace StandIn {

std::string NewSecret() {
    // 16 bytes become 32 hexadecimal digits.
    uint8_t bytes[16];
    Random::StrongBytes(bytes);
    return Codecs::ToHex({reinterpret_cast<const char*>(bytes), std::size(bytes)});
}

// Raises an error, which ends the server: without this file, it wouldn't know the player.
static void CheckRead(bool isRead, const std::string& path) {
    if (!isRead) throw std::runtime_error(path + ": cannot be read: " + std::strerror(errno));
}

Accounts::Accounts(std::string folder, const World& world) : folder_(std::move(folder)) {
    Files::CreateFolder(folder_);
    // Listing the folder takes R_OK, and opening the files in it takes X_OK.
    CheckRead(access(folder_.c_str(), R_OK | X_OK) == 0, folder_);
    for (const std::string& path : Files::List(folder_)) {
        if (!path.ends_with(".json")) continue;
        // Copies beside a player's own file, such as "player-0001 copy.json", are ignored, whether they can be read or not.
        const auto isCopyOf = [&](const std::string& id) { return Files::NameOf(path) != id + ".json" && Files::Exists(PathOf(id)); };
        if (const auto id = Pattern("^player-[0-9]+").Find(Files::NameOf(path)); id && isCopyOf(id->Text())) continue;
        try {
            const auto file = Files::Read(path);
            // This error isn't a JsonError, so it leaves the constructor, while a file with
            // damaged JSON is just logged.
            CheckRead(file.has_value(), path);
            auto player = Json::Read<Player>(*file);
            ConvertOldFile(world, *file, player);
            std::string id = player.self.user_id;
            // Here the id inside the file counts, not the file's name, which also finds copies
            // with quite different names. The id must be usable as a file name, because Save
            // builds the path from it.
            if (!Files::IsFileName(id) || isCopyOf(id)) continue;
            players_.emplace(std::move(id), std::move(player));
        } catch (const JsonError& error) {  // the other accounts still work
            Log::Error(error.In(path));
        }
    }
}

Player& Accounts::Create(const Player& start) {
    // `id` reads the current number on each call, so the loop below tries player-0007, player-0008
    // and so on.
    int number = int(players_.size()) + 1;
    const auto id = [&] { return Format("player-{0:D4}", number); };
    while (Find(id()) || Files::Exists(PathOf(id()))) ++number;  // doesn't overwrite damaged files, which may still be repaired
    Player player = start;
    player.secret = NewSecret();
    player.self.user_id = id();
    // The remainder is taken before the sum, so the result lies between 31415926 and 91415925 and
    // has eight digits. Number 1 gives 34134207; number 23 gives 62520463, of which 2520463
    // remains, and so 33936389.
    player.self.search_id = Format("{0:D8}", 31'415'926 + number * 2'718'281LL % 60'000'000);
    player.profile.id = player.self.user_id;
    return players_.emplace(player.self.user_id, std::move(player)).first->second;
}

Player* Accounts::Find(std::string_view userId) {
    const auto found = players_.find(userId);
    return found == players_.end() ? nullptr : &found->second;
}

Player* Accounts::LoggedIn(std::string_view token) {
    // An empty token would match a player whose own token is empty.
    if (token.empty()) return nullptr;
    for (auto& [id, player] : players_)
        if (player.token == token) return &player;
    return nullptr;
}

Player* Accounts::Answered(std::string_view body) {
    for (auto& [id, player] : players_)
        if (std::ranges::find(player.answered_list, body, &AnsweredCall::body) != player.answered_list.end()) return &player;
    return nullptr;
}

void Accounts::Save(const Player& player) {
    const std::string path = PathOf(player.self.user_id);
    if (!Files::ReplaceSecret(path, Json::Write(player))) throw NotSaved(path + ": cannot be written");
}

// The player must be in the map, since erasing end() is undefined. If `player` refers to the
// element in the map, it is gone after this call.
void Accounts::Forget(const Player& player) { players_.erase(players_.find(player.self.user_id)); }

}  // namespace StandIn
