/*
 * Plays the template's stick movements on a ClipPlayer. An event number is a row of the table
 * `motion`, which gives the clip's name, its length and a colour. setChemicalLightEvent checks the
 * numbers and chooses one; setChemicalLightEventSub sets the clip's speed by the song's tempo and
 * starts it. pause and resume work on the clip that was started last. Without a ClipPlayer none of
 * these do anything.
 */
#include "live/stage/ChemicalLightMotion.h"

#include "engine/motion/ClipPlayer.h"
#include "live/core/MainLoop.h"
#include "live/core/SequencePlayer.h"
#include "live/stage/CyaGen.h"

namespace Ovra::Live {

// Events address rows by position: 7 plays "0401". Rows without a clip hold their place with an
// empty name, and removing one would shift all later numbers. The names don't follow the order of
// the rows, so row 36 is "0504". The length is used as the index for motion_adjust.
const std::array<MotionCell, 75> ChemicalLightMotion::motion{{
    {"00 待機4", "0101", GRID_04, {0.8f, 0.8f, 0.85f}},
    {"01 待機2", "0102", GRID_02, {0.8f, 0.8f, 0.85f}},
    {"02 待機1", "0103", GRID_01, {0.8f, 0.8f, 0.85f}},
    {"03 打ち下4裏", "0201", GRID_04, {1, 0.6f, 0.5f}},
    {"04 打ち上4裏", "0202", GRID_04, {1, 0.6f, 0.5f}},
    {"-- 捧げ（短）", "", GRID_08},
    {"-- 捧げ（長）", "", GRID_16},
    {"07 横頭右2", "0401", GRID_02, {0.7f, 1, 0.6f}},
    {"08 横頭左2", "0402", GRID_02, {0.7f, 1, 0.6f}},
    {"09 横右左4", "0403", GRID_04, {0.7f, 1, 0.6f}},
    {"10 横左右4", "0404", GRID_04, {0.7f, 1, 0.6f}},
    {"11 横右尻2", "0405", GRID_02, {0.7f, 1, 0.6f}},
    {"12 横左尻2", "0406", GRID_02, {0.7f, 1, 0.6f}},
    {"13 横長頭右4", "0407", GRID_04, {0.7f, 1, 0.6f}},
    {"14 横長頭左4", "0408", GRID_04, {0.7f, 1, 0.6f}},
    {"15 横長右左16", "0409", GRID_16, {0.7f, 1, 0.6f}},
    {"16 横長左右16", "0410", GRID_16, {0.7f, 1, 0.6f}},
    {"17 横長右尻4", "0411", GRID_04, {0.7f, 1, 0.6f}},
    {"18 横長左尻4", "0412", GRID_04, {0.7f, 1, 0.6f}},
    {"-- 上段（短）", "", GRID_02},
    {"20 上段8", "0501", GRID_08, {0.5f, 1, 0.9f}},
    {"21 上段頭2", "0502", GRID_02, {0.5f, 1, 0.9f}},
    {"22 上段中4", "0503", GRID_04, {0.5f, 1, 0.9f}},
    {"23 上段尻2", "0505", GRID_02, {0.5f, 1, 0.9f}},
    {"24 ジャンプ", "0506", GRID_04, {0.5f, 1, 0.9f}},
    {"25 FUWA頭4", "0601", GRID_04, {0.5f, 0.8f, 1}},
    {"26 FUWA中4", "0602", GRID_04, {0.5f, 0.8f, 1}},
    {"27 FUWA尻4", "0603", GRID_04, {0.5f, 0.8f, 1}},
    {"28 腕伸頭4", "0701", GRID_04, {0.6f, 0.65f, 1}},
    {"29 腕伸止4", "0702", GRID_04, {0.6f, 0.65f, 1}},
    {"30 腕伸振4", "0703", GRID_04, {0.6f, 0.65f, 1}},
    {"31 腕伸尻2", "0704", GRID_02, {0.6f, 0.65f, 1}},
    {"32 PPPH16", "0801", GRID_16, {0.85f, 0.6f, 1}},
    {"33 手振頭4", "0901", GRID_04, {1, 0.6f, 0.9f}},
    {"34 手振中2", "0902", GRID_02, {1, 0.6f, 0.9f}},
    {"35 手振尻4", "0903", GRID_04, {1, 0.6f, 0.9f}},
    {"36 上段後中4", "0504", GRID_04, {0.5f, 1, 0.9f}},
    {"37 打ち前2", "0203", GRID_02, {1, 0.6f, 0.5f}},
    {"38 捧げ短6", "0301", GRID_06, {1, 0.85f, 0.5f}},
    {"39 捧げ短1", "0302", GRID_01, {1, 0.85f, 0.5f}},
    {"40 捧げ短2", "0303", GRID_02, {1, 0.85f, 0.5f}},
    {"41 捧げ短2", "0304", GRID_02, {1, 0.85f, 0.5f}},
    {"42 捧げ長11", "0305", GRID_11, {1, 0.85f, 0.5f}},
    {"43 捧げ長1", "0306", GRID_01, {1, 0.85f, 0.5f}},
    {"44 捧げ長2", "0307", GRID_02, {1, 0.85f, 0.5f}},
    {"45 捧げ長5", "0308", GRID_05, {1, 0.85f, 0.5f}},
    {"46 横左右8", "0413", GRID_08, {0.7f, 1, 0.6f}},
    {"47 横右左8", "0414", GRID_08, {0.7f, 1, 0.6f}},
    {"48 上段中1", "0507", GRID_01, {0.5f, 1, 0.9f}},
    {"49 上段中2", "0508", GRID_02, {0.5f, 1, 0.9f}},
    {"50 上段後中2", "0509", GRID_02, {0.5f, 1, 0.9f}},
    {"51 腕伸頭8", "0705", GRID_08, {0.6f, 0.65f, 1}},
    {"52 腕伸頭16", "0706", GRID_16, {0.6f, 0.65f, 1}},
    {"53 腕伸止1", "0707", GRID_01, {0.6f, 0.65f, 1}},
    {"54 腕伸止2", "0708", GRID_02, {0.6f, 0.65f, 1}},
    {"55 手振X頭2", "0904", GRID_02, {1, 0.6f, 0.9f}},
    {"56 手振X中4", "0905", GRID_04, {1, 0.6f, 0.9f}},
    {"57 手振X尻2", "0906", GRID_02, {1, 0.6f, 0.9f}},
    {"-- FuFu4", "", GRID_04},
    {"59 クラップ頭1", "1101", GRID_01, {1, 1, 0.6f}},
    {"60 クラップ中2", "1102", GRID_02, {1, 1, 0.6f}},
    {"61 クラップ尻3", "1103", GRID_03, {1, 1, 0.6f}},
    {"62 クラップ頭2", "1104", GRID_02, {1, 1, 0.6f}},
    {"63 クラップ中4", "1105", GRID_04, {1, 1, 0.6f}},
    {"64 クラップ尻6", "1106", GRID_06, {1, 1, 0.6f}},
    {"65 クラップ頭4", "1107", GRID_04, {1, 1, 0.6f}},
    {"66 クラップ中8", "1108", GRID_08, {1, 1, 0.6f}},
    {"67 クラップ尻12", "1109", GRID_12, {1, 1, 0.6f}},
    {"68 捧げ前振中2", "0309", GRID_08, {1, 0.85f, 0.5f}},
    {"69 捧げ前後中4", "0310", GRID_16, {1, 0.85f, 0.5f}},
    {"70 FuFu頭4", "1001", GRID_04, {1, 0.75f, 0.75f}},
    {"71 FuFu中4", "1002", GRID_04, {1, 0.75f, 0.75f}},
    {"72 FuFu尻2", "1003", GRID_02, {1, 0.75f, 0.75f}},
    {"73 打ち下8裏", "0204", GRID_08, {1, 0.6f, 0.5f}},
    {"74 打ち上8裏", "0205", GRID_08, {1, 0.6f, 0.5f}},
}};

ChemicalLightMotion::ChemicalLightMotion(SceneObject* animObj) {
    if (!animObj) animObj = CyaGen::getAnim();
    anim_ = animObj ? animObj->Get<ClipPlayer>() : nullptr;
}

// A paramPend of 0 or more replaces param, and a negative one means there is none. Both have to
// name a row with a clip: (3, -1) plays row 3 and (3, 7) row 7, but (5, 7) is ignored because row
// 5 is empty. An ignored event leaves the present clip running.
void ChemicalLightMotion::setChemicalLightEvent(int param, int paramPend) {
    const auto hasClip = [](int number) { return number >= 0 && size_t(number) < motion.size() && !motion[size_t(number)].mid.empty(); };
    if (!hasClip(param) || (paramPend >= 0 && !hasClip(paramPend))) return;
    setChemicalLightEventSub(paramPend >= 0 ? paramPend : param);
}

void ChemicalLightMotion::setChemicalLightEventSub(int param) {
    constexpr double UsualTempo = 120;  // the tempo for which the clips are made
    if (!anim_ || param < 0 || size_t(param) >= motion.size()) return;
    // Stopped before the lookup, so an event whose clip the player lacks ends the present
    // movement.
    anim_->Stop();
    const MotionCell& cell = motion[size_t(param)];
    PlayedClip* clip = anim_->Find(cell.mid);
    if (!clip) return;
    const SequencePlayer* player = MainLoop::player;
    const float own = player ? player->anime_scale : 0;
    // A scale of 0, also used when there is no player, means that the factor comes from the clip's
    // length.
    const double factor = own != 0 ? own : motion_adjust[size_t(cell.len)];
    // With a factor of 1, a tempo of 150 gives 150 / 120 = 1.25. Without a player the tempo
    // cancels out and the factor alone remains. The speed is set once for each event, so a later
    // change of tempo takes effect with the next one.
    clip->speed = float(factor * (player ? player->noteMgr.curTempo() : UsualTempo) / UsualTempo);
    // Play takes no name, so the clip is made the default first. resume relies on this too: its
    // Play starts the same clip.
    anim_->defaultClip = cell.mid;
    anim_->Play();
}

bool ChemicalLightMotion::isPlaying() const { return anim_ && anim_->IsPlaying(); }

void ChemicalLightMotion::pause() {
    // If nothing is playing, the flag isn't set, and resume won't start a movement that wasn't
    // running.
    if (!isPlaying()) return;
    resumef_ = true;
    anim_->Stop();
}

void ChemicalLightMotion::resume() {
    // The exchange clears the flag, so a second resume without a new pause does nothing.
    if (std::exchange(resumef_, false) && anim_) anim_->Play();
}

}  // namespace Ovra::Live
