/*
 * Lists the fields of the live's parameters, puts them back to their starting values, and converts
 * them to a compact byte format and back. LiveSceneParameterData writes its own members and hands
 * the same writer to rhythmGameData, whose block has its own version and sits before the last two
 * flags. The bytes carry no member names, so Serialize and Deserialize must go through the members
 * in the same order. A change of layout needs a higher VER and a version check in the reader, or
 * stored records are read shifted.
 */
#include "session/LiveSceneParameter.h"

#include "session/Bytes.h"
#include "session/UtilTervel.h"

DESCRIBE(Ovra::Live::RhythmGameParameterData,
         FIELDS(course, lane, difficulty, rankThreshold, speedMul, noteDesign, noteDelay, seType, touchSe, timingLine,
                expandTarget6, inputMode, exRetuenView, appeal, life, unitCardIds, guestUserId, guestCardId,
                guestCenterEffectAttribute, guestCenterEffectIdolType, guestCenterEffectValue, boundEffect, invincible, evalSe,
                first, returnToDebugMenu, dispTapDiff))
DESCRIBE(Ovra::Live::LiveSceneParameterData,
         FIELDS(gameMode, screenMode, landscapeDirection, liveVisualMode, mvVisualMode, portraitCameraMode, playMode,
                specialDirection, songId, bgmVolume, seVolume, tapVolume, soundDelay, bg2dBright, bg2dBlendColor, bg3dBright,
                bg3dAlwaysFiltered, numIdol, idolIds, costumeName, costumeNumber, specialAppealTreatment, use, rhythmGameData,
                httpsLoad, MVLyricOFF, MVTitleOFF))
DESCRIBE(Ovra::Live::LiveSceneParameter, FIELDS(data))

namespace Ovra::Live {

// Starts from a default object and carries over only the members copied below, so a new member is
// reset unless it is added to them.
void RhythmGameParameterData::Reset() {
    RhythmGameParameterData fresh;
    fresh.course = course;
    fresh.rankThreshold = rankThreshold;
    // Moving is fine here because the assignment at the end gives the text back to this object.
    fresh.guestUserId = std::move(guestUserId);
    fresh.guestCenterEffectAttribute = guestCenterEffectAttribute;
    fresh.guestCenterEffectIdolType = guestCenterEffectIdolType;
    fresh.guestCenterEffectValue = guestCenterEffectValue;
    fresh.first = first;
    fresh.returnToDebugMenu = returnToDebugMenu;
    fresh.dispTapDiff = dispTapDiff;
    *this = std::move(fresh);
}

// The members inputMode, exRetuenView, invincible, first, returnToDebugMenu and dispTapDiff are
// not written; after Deserialize they still have the values they had before.
void RhythmGameParameterData::Serialize(ByteWriter& writer) const {
    writer.Byte(VER);
    writer.Choice(course);
    writer.Byte(lane);
    writer.Byte(difficulty);
    // The count goes first so that the reader can compare it with the size of its own array before
    // it fills it.
    writer.Byte(int(rankThreshold.size()));
    for (int threshold : rankThreshold) writer.Write(threshold);
    writer.Write(speedMul);
    writer.Choice(noteDesign);
    writer.Write(noteDelay);
    writer.Choice(seType);
    writer.Flag(touchSe);
    writer.Flag(timingLine);
    writer.Flag(expandTarget6);
    writer.Write(appeal);
    writer.Write(life);
    writer.Byte(int(unitCardIds.size()));
    for (int card : unitCardIds) writer.Write(card);
    // The text has no end mark, so its length in bytes must come before it.
    writer.Write(int(guestUserId.size()));
    writer.Text(guestUserId);
    writer.Write(guestCardId);
    writer.Write(guestCenterEffectAttribute);
    writer.Write(guestCenterEffectIdolType);
    writer.Write(guestCenterEffectValue);
    writer.Flag(boundEffect);
    writer.Flag(evalSe);
}

void RhythmGameParameterData::Deserialize(ByteReader& reader) {
    // Fills the first count elements and leaves the others as they were. A count above the array's
    // size, such as 7 for the six thresholds, marks the reader as failed instead of writing past
    // the end.
    const auto readList = [&](auto& list) {
        const size_t count = size_t(reader.Byte());
        if (count > list.size()) reader.Fail();
        else
            for (size_t i = 0; i < count; ++i) list[i] = reader.Read<int>();
    };
    // The oldest format has no version and begins with the course.
    constexpr int HighestCourse = 31;
    // A first byte of 33 is a version, and the course is in the next byte; a first byte of 5 is
    // itself the course, and the version counts as 0. This works only while courses stay at 31 or
    // below and versions above it.
    const int first = reader.Byte(), version = first > HighestCourse ? first : 0;
    course = Connection::LiveCourse(version ? reader.Byte() : first);
    lane = reader.Byte();
    difficulty = reader.Byte();
    readList(rankThreshold);
    speedMul = reader.Read<float>();
    noteDesign = reader.Choice<NoteDesignType>();
    noteDelay = reader.Read<float>();
    seType = reader.Choice<TapSeType>();
    touchSe = reader.Flag();
    timingLine = reader.Flag();
    // The flag exists from version 33 on. The version is tested first so that no byte is consumed
    // from older data, which would shift everything after it.
    expandTarget6 = version > 32 && reader.Flag();
    appeal = reader.Read<int>();
    life = reader.Read<int>();
    readList(unitCardIds);
    guestUserId = reader.Text(reader.Read<int>());
    guestCardId = reader.Read<int>();
    guestCenterEffectAttribute = reader.Read<int>();
    guestCenterEffectIdolType = reader.Read<int>();
    guestCenterEffectValue = reader.Read<int>();
    boundEffect = reader.Flag();
    evalSe = reader.Flag();
}

// Copies member by member from a new object, so what isn't named here keeps its value:
// bg3dAlwaysFiltered, httpsLoad, MVLyricOFF and MVTitleOFF.
void LiveSceneParameterData::Reset() {
    const Asset<LiveSceneParameterData> initial = MakeAsset<LiveSceneParameterData>();
    gameMode = initial->gameMode;
    screenMode = initial->screenMode;
    landscapeDirection = initial->landscapeDirection;
    liveVisualMode = initial->liveVisualMode;
    mvVisualMode = initial->mvVisualMode;
    portraitCameraMode = initial->portraitCameraMode;
    playMode = initial->playMode;
    specialDirection = initial->specialDirection;
    songId = initial->songId;
    bgmVolume = initial->bgmVolume;
    seVolume = initial->seVolume;
    tapVolume = initial->tapVolume;
    soundDelay = initial->soundDelay;
    bg2dBright = initial->bg2dBright;
    bg2dBlendColor = initial->bg2dBlendColor;
    bg3dBright = initial->bg3dBright;
    numIdol = initial->numIdol;
    idolIds = initial->idolIds;
    costumeName = initial->costumeName;
    costumeNumber = initial->costumeNumber;
    specialAppealTreatment = initial->specialAppealTreatment;
    use = initial->use;
    // Its own Reset is called instead of copying the initial one, because the course, the guest's
    // id and some others must survive.
    rhythmGameData.Reset();
}

// Leaves out use and httpsLoad, which a reader therefore doesn't change.
std::string LiveSceneParameterData::Serialize() const {
    ByteWriter writer;
    writer.Byte(VER);
    writer.Choice(gameMode);
    writer.Choice(screenMode);
    writer.Choice(landscapeDirection);
    writer.Choice(liveVisualMode);
    writer.Choice(mvVisualMode);
    writer.Choice(portraitCameraMode);
    writer.Choice(playMode);
    writer.Choice(specialDirection);
    writer.Write(songId);
    writer.Write(bgmVolume);
    writer.Write(seVolume);
    writer.Write(tapVolume);
    writer.Write(soundDelay);
    writer.Write(bg2dBright);
    writer.Write(UtilTervel::ToInt(bg2dBlendColor));
    writer.Write(bg3dBright);
    writer.Flag(bg3dAlwaysFiltered);
    writer.Byte(numIdol);
    // All five places are written whatever numIdol is, so this part has a fixed length.
    for (size_t i = 0; i < idolIds.size(); ++i) {
        writer.Byte(idolIds[i]);
        // A costume name takes exactly two bytes: "ex" is stored as it is, a shorter name is
        // filled up with zeros and a longer one is cut. The reader relies on this width.
        for (size_t letter = 0; letter < 2; ++letter) writer.Byte(letter < costumeName[i].size() ? costumeName[i][letter] : 0);
        writer.Write(costumeNumber[i]);
    }
    writer.Choice(specialAppealTreatment);
    rhythmGameData.Serialize(writer);
    writer.Flag(MVLyricOFF);
    writer.Flag(MVTitleOFF);
    return writer.Bytes();
}

int LiveSceneParameterData::Deserialize(std::span<const uint8_t> bytes) {
    // Values go straight into the members as they are read, so a failure halfway leaves a mixture
    // of old and new ones.
    ByteReader reader(bytes);
    // The oldest format has no version and begins with the mode.
    const int first = reader.Byte(), version = first > 127 ? first : 0;
    // With a first byte of 134 the mode is in the next byte; with a first byte of 1 that byte is
    // the mode and the version is 0, which makes the checks below choose the oldest layout.
    gameMode = GameMode(version ? reader.Byte() : first);
    screenMode = reader.Choice<ScreenMode>();
    landscapeDirection = reader.Choice<LandscapeDirection>();
    liveVisualMode = reader.Choice<VisualMode>();
    // Data before version 132 has a single visual mode, which then applies to both.
    mvVisualMode = version > 131 ? reader.Choice<VisualMode>() : liveVisualMode;
    // Version 133 has one more byte here that no member takes; it must be skipped to stay in step.
    if (version == 133) reader.Byte();
    portraitCameraMode = reader.Choice<PortraitCameraMode>();
    playMode = reader.Choice<PlayMode>();
    // For version 129 and older the member keeps its present value.
    if (version > 129) specialDirection = reader.Choice<SpecialDirection>();
    songId = reader.Read<int>();
    bgmVolume = reader.Read<float>();
    seVolume = reader.Read<float>();
    tapVolume = reader.Read<float>();
    soundDelay = reader.Read<float>();
    bg2dBright = reader.Read<float>();
    bg2dBlendColor = UtilTervel::IntToColor32(reader.Read<int>());
    // Before version 131 neither the brightness nor the filter flag was stored; full brightness
    // without the filter takes their place.
    bg3dBright = version > 130 ? reader.Read<float>() : 1;
    bg3dAlwaysFiltered = version > 130 && reader.Flag();
    numIdol = version > 128 ? reader.Byte() : 5;
    for (size_t i = 0; i < idolIds.size(); ++i) {
        idolIds[i] = reader.Byte();
        costumeName[i] = reader.Text(2);
        costumeNumber[i] = reader.Read<int>();
    }
    specialAppealTreatment = reader.Choice<SpecialAppealTreatment>();
    rhythmGameData.Deserialize(reader);
    MVLyricOFF = reader.Flag();
    MVTitleOFF = reader.Flag();
    // One check at the end is enough, since rhythmGameData uses the same reader and its failures
    // show here too.
    return reader.HasFailed() ? 0 : int(reader.Place());
}

}  // namespace Ovra::Live
