// The game's content must have these sounds, since the code plays them by name.
#include "catalog/LumethSoundManager.h"
#include "catalog/SoundUtility.h"
#include "engine/audio/SoundRegistry.h"
#include "engine/core/Format.h"
#include "engine/data/Bundle.h"
#include "engine/data/Files.h"
#include "sound/IdolCodes.h"
#include "sound/SonexGeneralSoundUtility.h"

using namespace Ovra;

namespace {

// Writes the first asset of the named bundle to one temporary file and loads it from there, as
// CueSheet::Load is given a path. Each call replaces the file of the one before. A bundle that
// doesn't open, has no bytes or can't be written out gives null.
std::shared_ptr<const CueSheet> SheetOf(const std::string& name) {
    const auto bundle = Bundle::Open(Files::Join(Files::BuiltInFolder(), "bundles/" + name + ".cue.engine3d"));
    const auto bytes = bundle ? bundle->GetBytes(bundle->AssetPaths().at(0)) : std::nullopt;
    const std::string path = Files::Join(Files::TemporaryFolder(), "sheet.cue");
    return bytes && Files::Replace(path, *bytes) ? CueSheet::Load(path) : nullptr;
}
// The assertion leaves only this function, so a missing sheet is reported once and the test goes
// on with the next sheet.
void Expect(const std::string& name, const std::vector<std::string>& cues) {
    const auto sheet = SheetOf(name);
    ASSERT_TRUE(sheet) << name;
    for (const std::string& cue : cues) EXPECT_TRUE(sheet->Find(cue)) << name << ": " << cue;
}

}  // namespace

TEST(SoundContentTest, AllNamesAreThere) {
    for (const std::string& name : SonexGeneralSoundUtility::GetCueSheetList()) EXPECT_TRUE(SheetOf(name)) << name;
    Expect("se_system", {"decide_level", "work_gauge", "work_item_get", "gacha_w_ticket", "get_item"});
    std::vector<std::string> cues{"lesson", "awakening", "masterlesson"};
    // Three times and eight sections make 24 names, from "lumeth_main_day" for the empty section
    // to "lumeth_main_night_sw_lounge". With the three above, 27 cues are looked up.
    for (const char* time : {"day", "sunset", "night"})
        for (const char* section : {"", "_sw_room0", "_sw_idol", "_sw_story", "_sw_work", "_sw_navi", "_sw_colleague", "_sw_lounge"})
            cues.push_back(Format("lumeth_main_{0}{1}", time, section));
    Expect("bgm_system", cues);

    cues = {"title_call_all"};
    for (const std::string_view idol : IdolCodes) cues.push_back(Format("title_call_{0}", idol));
    Expect("se_titlecall", cues);
    cues.clear();
    for (int line = 0; line < int(SoundUtility::NaviVoice::Num); ++line) cues.push_back(SoundUtility::GetNaviVoiceKey(SoundUtility::NaviVoice(line)));
    Expect(SoundUtility::GetNaviCueSheetName(), cues);

    const std::string card = "001mir0044";
    cues.clear();
    // MasterMax is a type with a cue of its own, so the loop includes it, while the loop over
    // NaviVoice ends before Num.
    for (int type = 0; type <= int(CardVoiceType::MasterMax); ++type)
        cues.push_back(LumethSoundManager::GetCardVoiceCueName(card, CardVoiceType(type)));
    Expect(LumethSoundManager::GetCardVoiceCueSheetName(card), cues);
    // For these only the bundle file has to exist. Neither the sheet nor its cues are read.
    for (const std::string_view idol : IdolCodes)
        for (const char* kind : {"lesson", "live", "room", "storyidol"})
            EXPECT_TRUE(Files::Exists(Files::Join(Files::BuiltInFolder(), Format("bundles/system_{0}_{1}.cue.engine3d", kind, idol))));
}
