/*
 * Decodes and encodes sound through libsndfile, libopus and libogg without named files. For
 * reading, libsndfile calls back into a Source, which covers either a span of memory or a part of
 * an open file; for writing FLAC, it calls back into a Sink, which collects the bytes. Open is the
 * last step of both constructors, and a sound it can't use leaves file_ null, which makes Seek and
 * Read fail quietly. Opus is written directly with libopus, and libogg packs its packets into
 * pages.
 */
#include "engine/audio/WaveFile.h"

#include <ogg/ogg.h>
#include <opus/opus.h>
#include <sndfile.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <memory>
#include <stdexcept>

struct WaveFileCalls {
    using Source = WaveFile::Source;

    static sf_count_t Length(void* user) { return static_cast<Source*>(user)->bytes; }
    static sf_count_t Tell(void* user) { return static_cast<Source*>(user)->place; }
    // Places count from the start of the wave, not of the bank's file. They are clamped to 0 and
    // the wave's length, so Read never gets a negative remainder.
    static sf_count_t Seek(sf_count_t offset, int whence, void* user) {
        auto& source = *static_cast<Source*>(user);
        const int64_t from = whence == SEEK_CUR ? source.place : whence == SEEK_END ? source.bytes : 0;
        return source.place = std::clamp<int64_t>(from + offset, 0, source.bytes);
    }
    static sf_count_t Read(void* target, sf_count_t count, void* user) {
        auto& source = *static_cast<Source*>(user);
        // At the end of the wave this gives 0. Without it, a read from a bank would run on into
        // the next wave.
        count = std::min<sf_count_t>(count, source.bytes - source.place);
        if (source.memory) std::memcpy(target, source.memory + source.place, count);
        else count = std::max<ssize_t>(0, pread(source.file, target, count, source.offset + source.place));
        source.place += count;
        return count;
    }
    static sf_count_t Write(const void*, sf_count_t, void*) { return 0; }

    // A growing buffer, for writing.
    struct Sink {
        std::vector<uint8_t> bytes;
        size_t place = 0;
    };
    static sf_count_t SinkLength(void* user) { return static_cast<Sink*>(user)->bytes.size(); }
    static sf_count_t SinkTell(void* user) { return static_cast<Sink*>(user)->place; }
    static sf_count_t SinkSeek(sf_count_t offset, int whence, void* user) {
        auto& sink = *static_cast<Sink*>(user);
        return sink.place = offset + (whence == SEEK_CUR ? sink.place : whence == SEEK_END ? sink.bytes.size() : 0);
    }
    static sf_count_t SinkRead(void*, sf_count_t, void*) { return 0; }
    static sf_count_t SinkWrite(const void* data, sf_count_t count, void* user) {
        auto& sink = *static_cast<Sink*>(user);
        // Only a write past the end makes the buffer grow: with 100 bytes and place 90, 20 bytes
        // make it 110 long. Writes further back replace bytes, as when an encoder completes its
        // header at the end.
        if (sink.bytes.size() < sink.place + count) sink.bytes.resize(sink.place + count);
        std::memcpy(sink.bytes.data() + sink.place, data, count);
        sink.place += count;
        return count;
    }
};

WaveFile::WaveFile(std::span<const uint8_t> memory) {
    // The bytes aren't copied; they must stay valid as long as this object.
    source_.memory = memory.data();
    source_.bytes = static_cast<int64_t>(memory.size());
    Open();
}

WaveFile::WaveFile(int file, uint64_t offset, uint64_t bytes) {
    // The descriptor is only borrowed: the destructor closes the decoder, not the file.
    source_.file = file;
    source_.offset = offset;
    source_.bytes = static_cast<int64_t>(bytes);
    Open();
}

void WaveFile::Open() {
    using Calls = WaveFileCalls;
    SF_VIRTUAL_IO calls{Calls::Length, Calls::Seek, Calls::Read, Calls::Write, Calls::Tell};
    SF_INFO info{};
    // libsndfile copies the table of calls but keeps the pointer to source_, so source_ must not
    // move before sf_close.
    file_ = sf_open_virtual(&calls, SFM_READ, &info, &source_);
    if (!file_) return;
    if (info.channels < 1 || info.channels > 2) {
        sf_close(file_);
        file_ = nullptr;
        return;
    }
    channels_ = info.channels;
    rate_ = info.samplerate;
    frames_ = info.frames;
}

WaveFile::~WaveFile() {
    if (file_) sf_close(file_);
}

// A seek counts as successful only if it lands on exactly the wanted frame.
bool WaveFile::Seek(int64_t frame) { return file_ && sf_seek(file_, frame, SEEK_SET) == frame; }

int64_t WaveFile::Read(float* samples, int64_t frames) { return file_ ? std::max<sf_count_t>(0, sf_readf_float(file_, samples, frames)) : 0; }

// Ogg Opus. libsndfile could write it, too, but always searches for the best encoding of each part, which takes three times as long.
std::vector<uint8_t> WaveFile::Compress(std::span<const float> samples, int channels, double quality) {
    // At 48000 samples a second, this is 20 ms for each channel.
    constexpr int Frame = 960;  // samples; the longest frame that Opus has for music
    const std::unique_ptr<OpusEncoder, decltype(&opus_encoder_destroy)> encoder(
        opus_encoder_create(48000, channels, OPUS_APPLICATION_RESTRICTED_LOWDELAY, nullptr), opus_encoder_destroy);
    if (!encoder) throw std::runtime_error("sound cannot be encoded");
    int ahead = 0;
    opus_encoder_ctl(encoder.get(), OPUS_SET_COMPLEXITY(0));
    // In bits a second: quality 0.5 in stereo gives (6000 + 125000) * 2 = 262000.
    opus_encoder_ctl(encoder.get(), OPUS_SET_BITRATE(static_cast<int>((6000 + 250000 * quality) * channels)));
    opus_encoder_ctl(encoder.get(), OPUS_SET_LSB_DEPTH(16));  // what is too quiet for 16 bits counts as silence
    // The encoder delays the sound by this many samples. The header tells the decoder to drop as
    // many at the start.
    opus_encoder_ctl(encoder.get(), OPUS_GET_LOOKAHEAD(&ahead));

    std::vector<uint8_t> file;
    ogg_stream_state stream;
    ogg_stream_init(&stream, 1);
    // Appends each page that `next` yields. ogg_stream_pageout holds packets back until a page is
    // well filled; ogg_stream_flush puts out what is there at once.
    const auto write = [&](uint8_t* packet, size_t size, int64_t place, bool isLast, int (*next)(ogg_stream_state*, ogg_page*)) {
        ogg_packet whole{.packet = packet, .bytes = static_cast<long>(size), .e_o_s = isLast, .granulepos = place};
        ogg_stream_packetin(&stream, &whole);
        for (ogg_page page; next(&stream, &page);) {
            file.insert(file.end(), page.header, page.header + page.header_len);
            file.insert(file.end(), page.body, page.body + page.body_len);
        }
    };
    // clang-format off
    uint8_t head[] = {
        'O', 'p', 'u', 's', 'H', 'e', 'a', 'd', 1,
        static_cast<uint8_t>(channels), static_cast<uint8_t>(ahead), static_cast<uint8_t>(ahead >> 8),
        0x80, 0xbb, 0, 0,  // 48000 samples a second
        0, 0, 0};
    // clang-format on
    uint8_t tags[] = {'O', 'p', 'u', 's', 'T', 'a', 'g', 's', 0, 0, 0, 0, 0, 0, 0, 0};
    // Ogg Opus wants the header alone on the first page and the sound to begin on a new page after
    // the tags, so both are flushed.
    write(head, sizeof head, 0, false, ogg_stream_flush);
    write(tags, sizeof tags, 0, false, ogg_stream_flush);

    // The delay is added so that the last samples still get out of the encoder. With ahead = 120
    // and 2000 frames, end is 2120: packets begin at 0, 960 and 1920, the last one is marked as
    // ending at 2120, and the decoder keeps 2120 - 120 = 2000 frames.
    const int64_t end = ahead + static_cast<int64_t>(samples.size()) / channels;
    std::vector<float> rest;  // the last frame, filled up with silence
    std::vector<uint8_t> packet(4000);
    for (int64_t place = 0; place < end; place += Frame) {
        // The last frame may begin at or past the end of the samples, because of the delay; the
        // limit then gives an empty span, which is filled up below.
        std::span<const float> frame = samples.subspan(std::min<size_t>(place * channels, samples.size()));
        if (frame.size() < size_t(Frame) * channels) {
            rest.assign(frame.begin(), frame.end());
            rest.resize(size_t(Frame) * channels);
            frame = rest;
        }
        const int size = opus_encode_float(encoder.get(), frame.data(), Frame, packet.data(), static_cast<int>(packet.size()));
        if (size < 0) throw std::runtime_error(std::string("sound cannot be encoded: ") + opus_strerror(size));
        const bool isLast = place + Frame >= end;
        write(packet.data(), size, std::min(place + Frame, end), isLast, isLast ? ogg_stream_flush : ogg_stream_pageout);
    }
    ogg_stream_clear(&stream);
    return file;
}

std::vector<uint8_t> WaveFile::Pack(std::span<const float> samples, int channels) {
    using Calls = WaveFileCalls;
    Calls::Sink sink;
    SF_VIRTUAL_IO calls{Calls::SinkLength, Calls::SinkSeek, Calls::SinkRead, Calls::SinkWrite, Calls::SinkTell};
    SF_INFO info{};
    info.samplerate = 48000;
    info.channels = channels;
    info.format = SF_FORMAT_FLAC | SF_FORMAT_PCM_16;
    SNDFILE* file = sf_open_virtual(&calls, SFM_WRITE, &info, &sink);
    if (!file) throw std::runtime_error(std::string("sound cannot be encoded: ") + sf_strerror(nullptr));
    const int64_t frames = static_cast<int64_t>(samples.size()) / channels;
    const int64_t written = sf_writef_float(file, samples.data(), frames);
    // Closing writes what the encoder still holds, so it must come before sink.bytes is taken. It
    // also comes before the check, so that a failure doesn't leave the file open.
    sf_close(file);
    if (written != frames) throw std::runtime_error("sound could not be encoded");
    return std::move(sink.bytes);
}
