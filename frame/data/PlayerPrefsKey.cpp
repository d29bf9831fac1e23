#include "frame/data/PlayerPrefsKey.h"

#include <map>

#include "engine/data/Preferences.h"

namespace PlayerPrefsKey {
namespace {

// Old versions stored values under keys without a player's id. The first player who logs in to a newer version gets them; this key stores her id.
constexpr std::string_view FirstPlayer = "first player";

std::string player;
std::map<std::string, std::string, std::less<>> keys;

}  // namespace

OfPlayer::operator std::string_view() const {
    if (player.empty()) return name;
    if (const auto known = keys.find(name); known != keys.end()) return known->second;
    const std::string& key = keys.emplace(name, std::string(name) + "@" + player).first->second;
    if (IsFirstPlayer()) Preferences::MoveKey(name, key);
    return key;
}

void SetPlayer(std::string userId) {
    player = std::move(userId);
    keys.clear();
    if (!player.empty() && !Preferences::HasKey(FirstPlayer)) Preferences::SetString(FirstPlayer, player);
}

bool IsFirstPlayer() { return Preferences::GetString(FirstPlayer) == player; }

void ForgetPlayer() {
    if (!player.empty()) Preferences::DeleteKeysWithEnd("@" + player);
}

}  // namespace PlayerPrefsKey
