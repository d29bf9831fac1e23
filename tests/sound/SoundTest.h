// The game's sound with generated cue sheets, a content server that offers them, and an output that the test advances.
#pragma once
#include <cmath>

#include "engine/audio/CueSheetFile.h"
#include "engine/audio/ManualDevice.h"
#include "engine/audio/SoundRegistry.h"
#include "engine/audio/SoundSystem.h"
#include "sound/SonexSoundUtility.h"
#include "sound/SoundManager.h"
#include "tests/support/ContentTest.h"

struct SoundTest : ContentTest {
    using Manager = Sonex::SoundManager;

    void SetUp() override {
        ContentTest::SetUp();
        SoundSystem::Reset();
        Manager::RemoveAllLocalFiles();
        for (const std::string& name : SoundRegistry::Names()) SoundRegistry::Remove(name);
        device = &SoundSystem::Get().Use<ManualDevice>();
        object = SceneObject::Create("Services");
        SceneObject::Create("DontDestroyObjects")->Keep();
        sounds = object->Add<Manager>();
        Run(sounds->initialize());
    }
    void TearDown() override {
        ContentTest::TearDown();
        for (const std::string& name : SoundRegistry::Names()) SoundRegistry::Remove(name);
        SoundSystem::Reset();
    }

    // Each cue plays a steady level of its own: 0.01, 0.02 and so on.
    static std::string Sheet(const std::vector<std::string>& cues, double seconds = 1, bool isStreamed = false) {
        std::vector<Cue> all;
        std::vector<CueSheetFile::NewWave> waves;
        for (const std::string& cue : cues) {
            all.push_back({.id = int(all.size()), .name = cue, .tracks = {{.wave = int(waves.size())}}});
            waves.push_back({.samples = std::vector<float>(size_t(seconds * AudioDevice::Rate), 0.01f * float(all.size())),
                             .channels = 1,
                             .streamed = isStreamed});
        }
        const auto bytes = CueSheetFile::Write(std::move(all), waves).sheet;
        return {bytes.begin(), bytes.end()};
    }
    // Offers a sheet as a bundle that can be downloaded.
    void Serve(const std::string& sheet, const std::vector<std::string>& cues) {
        server.Serve(sheet + ".cue", {{"Sounds/" + sheet + ".cue.bytes", Sheet(cues)}});
    }
    // Stores a sheet as a file that has been downloaded.
    static void Store(const std::string& sheet, const std::vector<std::string>& cues, double seconds = 1) {
        const std::string path = Ovra::SonexSoundUtility::GetSoundInfoByCuesheetname(sheet).VoiceFullPath;
        Files::CreateFolder(path.substr(0, path.rfind('/')));
        ASSERT_TRUE(Files::Replace(path, Sheet(cues, seconds)));
    }

    static constexpr int Faded = 25;  // frames until stopped music has faded out
    // The level that is heard after some frames, in hundredths.
    int Heard(int frames = 3) {
        std::vector<float> output;
        for (int i = 0; i < frames; ++i) {
            Frames(1);
            for (int block = 0; block < 3; ++block) device->Pull(Clock::Now(), &output);
        }
        return int(std::lround(output.back() * 100));
    }

    ManualDevice* device = nullptr;
    SceneObject* object = nullptr;
    Ref<Manager> sounds;
};
