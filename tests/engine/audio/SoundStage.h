// A base for sound tests: it writes cue sheets, makes sources, and advances the clock and the sound output. The output can ask
// for its blocks late, as on a busy machine.
#pragma once
#include <cmath>
#include <filesystem>
#include <fstream>
#include <random>

#include "engine/audio/CueSheetFile.h"
#include "engine/audio/ManualDevice.h"
#include "engine/audio/MixSettings.h"
#include "engine/audio/SilentDevice.h"
#include "engine/audio/SoundRegistry.h"
#include "engine/audio/SoundSource.h"
#include "engine/audio/SoundSystem.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Files.h"
#include "tests/support/Recorder.h"

struct SoundStage : World0 {
    static constexpr int Rate = AudioDevice::Rate;

    void SetUp() override {
        World0::SetUp();
        SoundSystem::Reset();
        folder = Files::Join(Files::TemporaryFolder(), "sound");
        std::filesystem::create_directories(folder);
        object = SceneObject::Create("Sound");
    }
    void TearDown() override {
        for (const std::string& name : SoundRegistry::Names()) SoundRegistry::Remove(name);
        World0::TearDown();
        SoundSystem::Reset();
        std::filesystem::remove_all(folder);
    }

    std::string Path(const std::string& file) const { return folder / file; }
    static void Write(const std::string& path, const std::vector<uint8_t>& bytes) {
        std::ofstream(path, std::ios::binary).write(reinterpret_cast<const char*>(bytes.data()), bytes.size());
    }
    void AddSheet(const std::string& name, std::vector<Cue> cues, const std::vector<CueSheetFile::NewWave>& waves) {
        const CueSheetFile::Written files = CueSheetFile::Write(std::move(cues), waves);
        Write(Path(name + ".cue"), files.sheet);
        if (!files.bank.empty()) Write(Path(name + ".wvb"), files.bank);
        ASSERT_TRUE(SoundRegistry::Add(name, Path(name + ".cue"), Path(name + ".wvb")));
    }
    SoundSource* Source(const std::string& sheet, const std::string& cue) {
        auto* source = object->Add<SoundSource>();
        source->SetCueSheet(sheet);
        source->SetCueName(cue);
        return source;
    }

    // ---- a wave whose samples hold their own numbers ----
    static CueSheetFile::NewWave Ruler(double seconds) {
        CueSheetFile::NewWave wave;
        for (int i = 0; i < seconds * Rate; ++i) {
            wave.samples.push_back((i / 1000 + 1) / 32767.0f);
            wave.samples.push_back((i % 1000 + 1) * 20 / 32767.0f);
        }
        return wave;
    }
    // Returns the number that the sample holds, or -1 for silence.
    static double ReadRuler(const float* sample) {
        const double high = sample[0] * 32768.0, low = sample[1] * 32768.0 / 20;
        return high < 0.5 ? -1 : (std::round(high) - 1) * 1000 + low - 1;
    }

    // ---- the output ----
    // Runs the clock to the next frame; meanwhile the device asks for its blocks, up to `late` nanoseconds late.
    void NextFrame(ManualDevice& device, int64_t late = 0, int64_t length = TestClock::Frame) {
        const int64_t end = Clock::Now() + length;
        for (;;) {
            const int64_t due = firstPull + pulled * int64_t{AudioDevice::Block} * Clock::Second / Rate;
            const int64_t at = std::max(Clock::Now(), due + (late ? int64_t(random() % late) : 0));
            if (at >= end) break;
            TestClock::Advance(at - Clock::Now());
            device.Pull(Clock::Now(), &output);
            ++pulled;
        }
        TestClock::Advance(end - Clock::Now());
        FrameLoop::Frame();
    }
    // The sample that the loudspeaker plays now: the device's delay is taken into account.
    const float* HeardSample() const {
        const double frame = double(Clock::Now() - firstPull) * Rate / Clock::Second - ManualDevice::Latency;
        const size_t at = size_t(std::max(0.0, frame)) * 2;
        static constexpr float silence[2] = {};
        return frame < 0 || at + 1 >= output.size() ? silence : &output[at];
    }

    std::filesystem::path folder;
    SceneObject* object = nullptr;
    std::vector<float> output;
    int64_t firstPull = TestClock::Frame, pulled = 0;
    std::minstd_rand random{7};
};
