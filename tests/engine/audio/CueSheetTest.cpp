/*
 * Writes cue sheets and wave banks to files, loads them back, and checks what is kept and what is
 * refused. CueSheetFile::Write turns cues and waves into two byte blocks: the sheet, and a bank
 * that is empty when no wave is streamed. The tests put these on disk whole, without the bank,
 * damaged, or with values out of range, and load them through SoundRegistry or CueSheet. A refused
 * load must give null and leave nothing in the registry.
 */
#include "engine/core/Log.h"
#include "tests/engine/audio/SoundStage.h"

namespace {

// Many loads here fail by design, so the log is silent during each test and is switched on again
// afterwards for the tests that follow.
struct CueSheetTest : SoundStage {
    void SetUp() override {
        SoundStage::SetUp();
        Log::SetSilent(true);
    }
    void TearDown() override {
        Log::SetSilent(false);
        SoundStage::TearDown();
    }
    // Makes a quiet sine tone. A length that isn't a whole number of samples is rounded up by the
    // comparison with a double.
    static CueSheetFile::NewWave Tone(double seconds, bool compressed, bool streamed) {
        CueSheetFile::NewWave wave{.channels = 1, .compressed = compressed, .streamed = streamed};
        for (int i = 0; i < seconds * Rate; ++i) wave.samples.push_back(0.3f * std::sin(i * 0.05f));
        return wave;
    }
};

TEST_F(CueSheetTest, TellsAllAboutItsCuesWithoutTheBank) {
    Cue theme{.id = 3,
              .name = "theme",
              .type = "Polyphonic",
              .userData = "note",
              .loopBegin = 4800,
              .loopEnd = 48000,
              .categories = {"bgm_option"},
              .bus = 1,
              .volume = 0.5f,
              .tracks = {{.wave = 0}, {.wave = 1, .offset = 480, .volume = 0.25f, .in = {"idol"}}}};
    Cue change{.id = 4, .name = "theme_sw_idol", .switchTo = "idol", .fadeMs = 700};
    Cue blip{.id = 9, .name = "blip", .tracks = {{.wave = 2}}};
    // A cue's `wave` is an index into this list. Only the first is streamed, which is why this
    // pair of files needs its bank.
    const std::vector<CueSheetFile::NewWave> waves{Tone(1, true, true), Tone(1, true, false), Tone(0.25, false, false)};
    const CueSheetFile::Written files = CueSheetFile::Write({theme, change, blip}, waves);
    Write(Path("a.cue"), files.sheet);
    // The sheet alone is enough to answer this, before the bank exists.
    EXPECT_TRUE(CueSheet::IsStreaming(Path("a.cue")));
    EXPECT_FALSE(SoundRegistry::Add("a", Path("a.cue"), Path("a.wvb")));  // the bank, which holds the streamed wave, is missing
    EXPECT_EQ(SoundRegistry::Count(), 0);

    Write(Path("a.wvb"), files.bank);
    const SoundRegistry::Entry* entry = SoundRegistry::Add("a", Path("a.cue"), Path("a.wvb"));
    ASSERT_TRUE(entry);
    const Cue* read = entry->sheet->Find("theme");
    ASSERT_TRUE(read);
    // The second track's offset of 480 adds nothing to the length of the cue, which is that of the
    // one-second waves.
    EXPECT_EQ(read->Milliseconds(), 1000);
    EXPECT_EQ(std::tie(read->id, read->type, read->userData, read->categories, read->bus, read->volume, read->loopBegin),
              std::tie(theme.id, theme.type, theme.userData, theme.categories, theme.bus, theme.volume, theme.loopBegin));
    EXPECT_EQ(read->tracks[1].in, std::vector<std::string>{"idol"});
    EXPECT_EQ(read->tracks[1].offset, 480);
    // Cues are found by number as well as by name. This one has no tracks and only names its
    // switch target.
    EXPECT_EQ(entry->sheet->Find(4)->switchTo, "idol");
    // The quarter-second tone gives 250 ms.
    EXPECT_EQ(SoundRegistry::FindCue("a", "blip")->Milliseconds(), 250);
    EXPECT_TRUE(entry->sheet->Waves()[0].streamed);
    EXPECT_FALSE(SoundRegistry::FindCue("a", "none"));
    EXPECT_FALSE(SoundRegistry::FindCue("none", "blip"));
    // The path "gone" doesn't exist, which shows that a known name is answered without loading.
    EXPECT_EQ(SoundRegistry::Add("a", "gone"), entry);  // a known name gives the existing entry
}

// The only wave is compressed but not streamed, so it lies in the sheet. The bank is empty and is
// never written to disk, and the sheet must load all the same.
TEST_F(CueSheetTest, ABankThatIsNotNeededMayBeMissing) {
    const auto files = CueSheetFile::Write({{.name = "song", .tracks = {{.wave = 0}}}}, std::vector{Tone(0.5, true, false)});
    Write(Path("b.cue"), files.sheet);
    EXPECT_TRUE(files.bank.empty());
    EXPECT_FALSE(CueSheet::IsStreaming(Path("b.cue")));
    EXPECT_TRUE(SoundRegistry::Add("b", Path("b.cue"), Path("b.wvb")));
}

TEST_F(CueSheetTest, RefusesDamagedFiles) {
    // One wave of each kind, streamed, plain and compressed, so that damage can hit each form of
    // storage.
    const auto files = CueSheetFile::Write({{.name = "song", .loopEnd = 4800, .tracks = {{.wave = 0}, {.wave = 1}, {.wave = 2}}}},
                                           std::vector{Tone(0.2, true, true), Tone(0.1, false, false), Tone(0.1, true, false)});
    const std::string sheet = Path("c.cue"), bank = Path("c.wvb");
    Write(sheet, files.sheet);
    Write(bank, files.bank);
    // The undamaged pair has to load first, or the refusals below would prove nothing.
    ASSERT_TRUE(CueSheet::Load(sheet, bank));

    // One file is damaged at a time while the other stays good, so each must notice its own
    // damage.
    for (auto [path, good] : {std::pair{sheet, files.sheet}, {bank, files.bank}}) {
        for (int i = 0; i < 300; ++i) {
            std::vector<uint8_t> bad = good;
            // Every third round cuts the file short, possibly to nothing. The others flip a single
            // bit, in the first 64 bytes up to round 150 and anywhere after that. Both files must
            // therefore have at least 64 bytes.
            if (i % 3 == 0) bad.resize(random() % bad.size());
            else bad[i < 150 ? random() % 64 : random() % bad.size()] ^= 1 << (random() % 8);
            Write(path, bad);
            ASSERT_FALSE(SoundRegistry::Add("c", sheet, bank)) << path << " " << i;
            ASSERT_EQ(SoundRegistry::Count(), 0);
            // The answer doesn't matter here; the call only has to cope with a damaged sheet.
            CueSheet::IsStreaming(sheet);
        }
        // The good file goes back before the other one is damaged.
        Write(path, good);
    }
    EXPECT_FALSE(CueSheet::Load(Path("missing.cue")));
    // A folder in place of a file is refused like a missing one.
    EXPECT_FALSE(CueSheet::Load(folder));
}

// The checksum is right, but a value isn't allowed.
TEST_F(CueSheetTest, RefusesNumbersThatLeadOutside) {
    auto refused = [&](Cue cue) {
        const std::vector waves{Tone(0.1, false, false)};
        Write(Path("d.cue"), CueSheetFile::Write({std::move(cue)}, waves).sheet);
        return !CueSheet::Load(Path("d.cue"));
    };
    // This plain cue must load, which shows that the cases below are refused for the one value
    // they change.
    EXPECT_FALSE(refused({.name = "x", .tracks = {{.wave = 0}}}));
    EXPECT_TRUE(refused({.name = "", .tracks = {{.wave = 0}}}));
    EXPECT_TRUE(refused({.name = "x", .tracks = {{.wave = 1}}}));
    EXPECT_TRUE(refused({.name = "x", .tracks = {{.wave = -1}}}));
    EXPECT_TRUE(refused({.name = "x", .bus = 8, .tracks = {{.wave = 0}}}));
    // 4801 is one sample past the end of the 0.1 s wave.
    EXPECT_TRUE(refused({.name = "x", .loopBegin = 0, .loopEnd = 4801, .tracks = {{.wave = 0}}}));
    // The end at 4800 is allowed, but a loop of only 100 samples is not.
    EXPECT_TRUE(refused({.name = "x", .loopBegin = 4700, .loopEnd = 4800, .tracks = {{.wave = 0}}}));
    EXPECT_TRUE(refused({.name = "x", .tracks = {{.wave = 0, .offset = -1}}}));
    EXPECT_TRUE(refused({.name = "x", .tracks = std::vector<CueTrack>(17)}));
}

}  // namespace
