// Compressed sound that is decoded piece by piece, from memory or from a part of a file.
#pragma once
#include <cstdint>
#include <span>
#include <string>
#include <vector>

struct sf_private_tag;

class WaveFile {
public:
    explicit WaveFile(std::span<const uint8_t> memory);
    WaveFile(int file, uint64_t offset, uint64_t bytes);
    WaveFile(const WaveFile&) = delete;
    WaveFile& operator=(const WaveFile&) = delete;
    ~WaveFile();

    bool IsOpen() const { return file_; }
    int Channels() const { return channels_; }
    int Rate() const { return rate_; }
    int64_t Frames() const { return frames_; }

    bool Seek(int64_t frame);
    int64_t Read(float* samples, int64_t frames);  // interleaved; returns how many frames it has read: fewer at the end or at damaged data

    // Compresses interleaved samples. `quality` goes from 0 (smallest) to 1.
    static std::vector<uint8_t> Compress(std::span<const float> samples, int channels, double quality);
    static std::vector<uint8_t> Pack(std::span<const float> samples, int channels);  // as FLAC, with 16-bit samples

private:
    struct Source {
        const uint8_t* memory = nullptr;
        int file = -1;
        uint64_t offset = 0;
        int64_t bytes = 0, place = 0;
    };
    friend struct WaveFileCalls;
    void Open();

    Source source_;
    sf_private_tag* file_ = nullptr;
    int channels_ = 0, rate_ = 0;
    int64_t frames_ = 0;
};
