#include "engine/audio/WaveFile.h"

#include <gtest/gtest.h>

#include <cmath>
#include <tuple>

namespace {

// 840 samples and the encoder's delay of 120 fill one Opus frame. At such lengths, a sample is lost or added most easily.
TEST(WaveFile, GivesBackWhatItCompressed) {
    for (const int channels : {1, 2})
        for (const int frames : {0, 1, 839, 840, 841, 960, 4800, 48000, 300'007}) {
            std::vector<float> samples(size_t(frames * channels));
            for (size_t i = 0; i < samples.size(); ++i) samples[i] = i % size_t(channels) ? 0 : 0.5f * std::sin(float(i / size_t(channels)) * 0.3f);
            const std::vector<uint8_t> packed = WaveFile::Compress(samples, channels, 0.27);
            WaveFile file(packed);
            ASSERT_TRUE(file.IsOpen()) << frames;
            EXPECT_EQ(std::tuple(file.Channels(), file.Rate(), file.Frames()), std::tuple(channels, 48000, frames));
            std::vector<float> read(samples.size() + 9600);
            ASSERT_EQ(file.Read(read.data(), frames + 4800), frames);
            double apart = 0;
            for (size_t i = 0; i < samples.size(); ++i) apart += std::pow(read[i] - samples[i], 2);
            EXPECT_LE(apart, 0.002 * double(samples.size())) << frames;  // a shift by one sample would give more than twice this limit
            if (frames < 48000) continue;
            ASSERT_TRUE(file.Seek(frames - 1000));
            EXPECT_EQ(file.Read(read.data(), 4800), 1000);
        }
}

}  // namespace
