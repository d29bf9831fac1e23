// The poses that idols take in stories, and which idols have motions of their own. The tools that make stories and motions use these lists, too.
#pragma once
#include <algorithm>
#include <string_view>
#include <utility>

namespace Ovra {

// "p03" is held, "a10" is done once, the switch "a10_p11" leads from a10 to p11, "p18_..." is the idol's own.
struct CommuPoseName {
    std::string_view name, label;

    constexpr bool IsHeld() const { return name[0] == 'p' && !IsOwn(); }
    constexpr bool IsAction() const { return name[0] == 'a' && name.size() == 3; }
    constexpr bool IsSwitch() const { return name[0] == 'a' && name.size() > 3; }
    constexpr bool IsOwn() const { return name.starts_with("p18"); }
    // The two poses that a switch connects
    constexpr std::string_view From() const { return name.substr(0, 3); }
    constexpr std::string_view To() const { return name.substr(4); }
};
constexpr CommuPoseName CommuPoseNames[] = {
    {"p01", "基本待機"},
    {"p02", "アイドリング"},
    {"p03", "まじめ"},
    {"p04", "あいさつ"},
    {"p05", "考えている"},
    {"p06", "照れている"},
    {"p07", "悲しんでいる"},
    {"p08", "楽しんでいる"},
    {"p09", "焦っている"},
    {"a10", "喜ぶ"},
    {"p11", "喜んでいる"},
    {"a10_p11", "喜ぶ→喜んでいる"},
    {"a12", "怒る"},
    {"p13", "怒っている"},
    {"a12_p13", "怒る→怒っている"},
    {"a14", "驚く"},
    {"p15", "驚いている"},
    {"a14_p15", "驚く→驚いている"},
    {"a16", "拗ねる"},
    {"p17", "拗ねている"},
    {"a16_p17", "拗ねる→拗ねている"},
    {"p18_a", "キャラ固有アクション"},
    {"p18_p", "キャラ固有ポーズ"},
    {"p18_s", "キャラ固有スイッチ"},
    {"p18_e01", "キャラ固有その他１"},
    {"p18_e02", "キャラ固有その他２"},
    {"p18_e03", "キャラ固有その他３"},
    {"p18_e04", "キャラ固有その他４"},
    {"a19", "衣装披露"},
    {"a21", "喜ぶ２"},
    {"p22", "喜んでいる２"},
    {"a21_p22", "喜ぶ２→喜んでいる２"},
};

// Which motions an idol has that no other idol has. Idols who aren't listed have a pose and nods of their own.
enum class OwnMotions { PoseAndNods, Pose, ActionAndNods, All, AllAndMore, Scenes, Nothing };
constexpr OwnMotions OwnMotionsOf(std::string_view id) {
    using enum OwnMotions;
    // clang-format off
    constexpr std::pair<std::string_view, OwnMotions> Listed[] = {
        {"", Nothing}, {"901kei", Nothing}, {"902saw", Nothing}, {"908rit", Scenes},
        {"008fen", Pose}, {"019ves", Pose}, {"037zin", Pose},
        {"003sel", ActionAndNods}, {"012pel", ActionAndNods}, {"021isa", ActionAndNods}, {"030odi", ActionAndNods}, {"039gre", ActionAndNods},
        {"044lie", ActionAndNods}, {"051ama", ActionAndNods},
        {"001mir", All}, {"005rin", All}, {"009hik", AllAndMore}, {"014yuz", All}, {"023wyn", All}, {"034ire", All}, {"043koh", All}, {"047dan", All},
        {"049emb", All}, {"052per", All},};
    // clang-format on
    for (const auto& [idol, own] : Listed)
        if (idol == id) return own;
    return PoseAndNods;
}

}  // namespace Ovra
