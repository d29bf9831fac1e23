/*
 * Reads and writes sheet files and wave banks, which share one layout: a header, a JSON index, and
 * waves that start on a multiple of 16 bytes. Read takes a whole sheet into memory and tests
 * checksum, waves and cues before it fills the CueSheet, and a failed Check ends in a warning and
 * null. Streamed waves stay in the bank, of which only the open descriptor is kept. Write makes
 * the bank first, because the sheet's index stores the bank's checksum to tie the two together.
 */
#include "engine/audio/CueSheetFile.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zlib.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <future>
#include <stdexcept>

#include "engine/audio/Mixer.h"
#include "engine/audio/WaveData.h"
#include "engine/core/Log.h"
#include "engine/data/Json.h"

namespace {
constexpr char SheetTag[] = "LCUE", BankTag[] = "LWVB";
constexpr uint32_t Version = 1;
constexpr int64_t Longest = int64_t{1} << 30;  // samples, more than six hours; beyond 2^31 the decoder seeks endlessly

// Copied to and from the file byte for byte, so a change to its fields changes the format. The
// checksum leaves out tag and version, which are compared directly.
struct Header {
    char tag[4];
    uint32_t version;
    uint32_t indexBytes;
    uint32_t check;
};

// The JSON index of a sheet file, which follows the header.
struct SheetIndex {
    RECORD(SheetIndex)
    std::vector<Cue> cues;
    std::vector<CueWave> waves;
    uint32_t bank = 0;  // the checksum of the sheet's wave bank; 0: there is no bank
};

// Rounds up to a multiple of 16: 100 becomes 112, and 112 stays.
size_t Align(size_t size) { return (size + 15) & ~size_t{15}; }

// Thrown by Check. Both public readers catch it as a runtime_error, so it doesn't reach their
// callers.
struct Damaged : std::runtime_error {
    using runtime_error::runtime_error;
};
void Check(bool good, const char* what) {
    if (!good) throw Damaged(what);
}

// The checksum also covers the length of the index, as all positions depend on it.
uLong SumOfHeader(const Header& header) { return crc32_z(0, reinterpret_cast<const uint8_t*>(&header.indexBytes), sizeof header.indexBytes); }
uint32_t Sum(const Header& header, const std::vector<uint8_t>& file) {
    // OpenBank adds up the same bytes in the same order, piece by piece. The two must stay alike.
    return static_cast<uint32_t>(crc32_z(SumOfHeader(header), file.data() + sizeof header, file.size() - sizeof header));
}

// Owns the descriptor. The size stays -1 if the path can't be opened or is not a regular file.
struct File {
    explicit File(const std::string& path) : handle(open(path.c_str(), O_RDONLY | O_CLOEXEC)) {
        struct stat info;
        if (handle >= 0 && fstat(handle, &info) == 0 && S_ISREG(info.st_mode)) size = info.st_size;
    }
    ~File() {
        if (handle >= 0) close(handle);
    }
    bool Read(void* target, size_t count, size_t offset) const {
        // pread may return fewer bytes than asked for, so it is repeated. The end of the file
        // before count bytes counts as a failure.
        for (size_t done = 0; done < count;) {
            const ssize_t got = pread(handle, static_cast<char*>(target) + done, count - done, offset + done);
            if (got <= 0) return false;
            done += got;
        }
        return true;
    }
    // Hands the descriptor to the caller, and the destructor then has nothing to close.
    int Release() { return std::exchange(handle, -1); }
    int handle;
    int64_t size = -1;
};

void CheckWave(const CueWave& wave, uint64_t room) {
    Check(wave.samples >= 0 && wave.samples < Longest, "a wave has no length");
    Check(wave.rate >= 8000 && wave.rate <= 192000, "a wave has no rate");
    Check(wave.channels == 1 || wave.channels == 2, "a wave is neither mono nor stereo");
    Check(wave.offset % 16 == 0, "a wave does not lie on its step");
    // Written without offset + bytes, which could overflow. With a room of 100 and 60 bytes, the
    // offset may be at most 40. Streamed waves are measured against the bank in OpenBank.
    Check(wave.streamed || (wave.bytes <= room && wave.offset <= room - wave.bytes), "a wave lies outside");
    // Other waves hold 16-bit samples, so 1000 stereo samples must take exactly 4000 bytes, and
    // they can't be streamed.
    if (wave.compressed) Check(wave.rate == Cue::Rate, "a long wave has another rate");
    else Check(!wave.streamed && wave.bytes == static_cast<uint64_t>(wave.samples) * wave.channels * 2, "a wave has another size than its samples");
}

void CheckCue(Cue& cue, const std::vector<CueWave>& waves) {
    Check(!cue.name.empty() && cue.bus >= 0 && cue.bus < Mixer::Buses && cue.fadeMs >= 0, "a cue is incomplete");
    Check(cue.tracks.size() <= MixVoice::MostTracks, "a cue has too many tracks");
    cue.length = 0;
    for (const CueTrack& track : cue.tracks) {
        Check(track.wave >= 0 && track.wave < static_cast<int>(waves.size()), "a track has no wave");
        Check(track.offset >= 0 && track.offset < Longest, "a track begins nowhere");
        const CueWave& wave = waves[track.wave];
        // Converts to the cue's rate and rounds up, so the end isn't cut off: 1000 samples at
        // 44100 are 1088.4 at 48000, counted as 1089.
        cue.length = std::max(cue.length, track.offset + (wave.samples * Cue::Rate + wave.rate - 1) / wave.rate);
    }
    if (cue.loopBegin == 0 && cue.loopEnd == 0) return;
    // The shortest loop is 480 samples, a hundredth of a second.
    Check(cue.loopBegin >= 0 && cue.loopEnd <= cue.length && cue.loopEnd - cue.loopBegin >= Cue::Rate / 100,
          "a loop lies outside its cue, or is too short");
    // What lies behind the end of the loop is never reached, so it doesn't count.
    cue.length = cue.loopEnd;
}

// Checks the header and returns the index. `start` becomes the place where the waves begin.
std::string_view ReadIndex(const uint8_t* bytes, size_t size, const char* tag, size_t& start) {
    Header header;
    Check(size >= sizeof header, "it is cut short");
    std::memcpy(&header, bytes, sizeof header);
    Check(std::memcmp(header.tag, tag, 4) == 0 && header.version == Version, "it is another kind of file");
    // The length comes from the file, so it is compared before a view of that size is made. The
    // size was tested above, so the subtraction can't wrap.
    Check(header.indexBytes <= size - sizeof header, "it is cut short");
    // May lie behind the end of the data if no wave follows the index.
    start = Align(sizeof header + header.indexBytes);
    // Points into the caller's bytes, which must outlive the view.
    return {reinterpret_cast<const char*>(bytes) + sizeof header, header.indexBytes};
}

std::vector<uint8_t> Assemble(const char* tag, const std::string& index, const std::vector<uint8_t>& waves) {
    Header header{{tag[0], tag[1], tag[2], tag[3]}, Version, static_cast<uint32_t>(index.size()), 0};
    std::vector<uint8_t> file(Align(sizeof header + index.size()));
    std::memcpy(file.data() + sizeof header, index.data(), index.size());
    file.insert(file.end(), waves.begin(), waves.end());
    // Needs index and waves in place. The header's own bytes at the front are still zero, but Sum
    // skips them.
    header.check = Sum(header, file);
    std::memcpy(file.data(), &header, sizeof header);
    return file;
}

// A bank may be very large, so it is checked in pieces.
void OpenBank(WaveData& data, const std::vector<CueWave>& waves, const std::string& path, uint32_t wanted) {
    File file(path);
    Check(file.size >= static_cast<int64_t>(sizeof(Header)), "its wave bank is missing");
    Header header;
    // Comparing the stored checksum with the sheet's refuses a wrong bank before the long read.
    Check(file.Read(&header, sizeof header, 0) && std::memcmp(header.tag, BankTag, 4) == 0 && header.version == Version && header.check == wanted,
          "its wave bank belongs to another sheet");
    uLong sum = SumOfHeader(header);
    std::vector<uint8_t> piece(1 << 18);
    for (int64_t at = sizeof header; at < file.size; at += piece.size()) {
        const size_t size = std::min<int64_t>(piece.size(), file.size - at);
        Check(file.Read(piece.data(), size, at), "its wave bank cannot be read");
        sum = crc32_z(sum, piece.data(), size);
    }
    Check(sum == header.check, "its wave bank is damaged");
    data.bankStart = Align(sizeof header + header.indexBytes);
    // The comparisons stand in this order so that no subtraction drops below zero: first the size,
    // then the offset, then the start of the waves.
    for (const CueWave& wave : waves)
        Check(!wave.streamed || (wave.bytes <= static_cast<uint64_t>(file.size) && wave.offset <= file.size - wave.bytes &&
                                 data.bankStart <= file.size - wave.bytes - wave.offset),
              "a wave lies outside the wave bank");
    // Only now does the WaveData get the descriptor. If a check fails earlier, File closes it.
    data.bank = file.Release();
}
}  // namespace

std::shared_ptr<const CueSheet> CueSheetFile::Read(const std::string& sheetPath, const std::string& bankPath) {
    try {
        File file(sheetPath);
        if (file.size < 0) {
            Log::Warning("cue sheet " + sheetPath + " is missing");
            return nullptr;
        }
        // The constructor is private, so make_shared could not call it.
        std::shared_ptr<CueSheet> sheet(new CueSheet);
        WaveData& data = *sheet->data_;
        data.bytes.resize(file.size);
        Check(file.Read(data.bytes.data(), data.bytes.size(), 0), "it cannot be read");
        const std::string_view text = ReadIndex(data.bytes.data(), data.bytes.size(), SheetTag, data.start);
        Header header;
        std::memcpy(&header, data.bytes.data(), sizeof header);
        // Tested before the JSON is parsed, so a damaged index doesn't get that far.
        Check(header.check == Sum(header, data.bytes), "its checksum is wrong");

        SheetIndex index = Json::Read<SheetIndex>(text);
        // For a file of 66 bytes without waves, start is rounded up to 80. The min makes the room
        // 0 instead of letting it wrap.
        const uint64_t room = data.bytes.size() - std::min(data.start, data.bytes.size());
        for (const CueWave& wave : index.waves) CheckWave(wave, room);
        for (Cue& cue : index.cues) CheckCue(cue, index.waves);
        // A sheet without streamed waves loads even if the bank's path is empty or wrong.
        if (std::ranges::any_of(index.waves, &CueWave::streamed)) OpenBank(data, index.waves, bankPath, index.bank);
        sheet->cues_ = std::move(index.cues);
        sheet->waves_ = std::move(index.waves);
        return sheet;
    } catch (const std::runtime_error& error) {
        Log::Warning("cue sheet " + sheetPath + " can't be used: " + error.what());
        return nullptr;
    }
}

// Empty if the file can't be read or is no sheet. The checksum isn't tested, as it covers the
// waves and would need the whole file.
std::optional<bool> CueSheetFile::IsStreaming(const std::string& sheetPath) {
    try {
        File file(sheetPath);
        Header header;
        if (file.size < static_cast<int64_t>(sizeof header) || !file.Read(&header, sizeof header, 0)) return {};
        // Limited to the file's size, so a wrong length in the header can't ask for a huge buffer.
        std::vector<uint8_t> head(std::min<int64_t>(file.size, sizeof header + int64_t{header.indexBytes}));
        if (!file.Read(head.data(), head.size(), 0)) return {};
        size_t start;
        const auto index = Json::Read<SheetIndex>(ReadIndex(head.data(), head.size(), SheetTag, start));
        return std::ranges::any_of(index.waves, &CueWave::streamed);
    } catch (const std::runtime_error&) {
        return {};
    }
}

// Lets a caller compress in advance. Write then takes the packed bytes as they are.
void CueSheetFile::NewWave::Pack() { packed = WaveFile::Compress(samples, channels, quality); }

CueSheetFile::Written CueSheetFile::Write(std::vector<Cue> cues, std::span<const NewWave> waves) {
    std::vector<uint8_t> own, bank;
    SheetIndex index{.cues = std::move(cues)};
    std::vector<std::future<std::vector<uint8_t>>> compressed;  // compressed in parallel, as it takes long
    // One future for each wave, so the indices match. Those with nothing to compress are deferred
    // and start no thread.
    for (const NewWave& wave : waves)
        compressed.push_back(std::async(wave.compressed && wave.packed.empty() ? std::launch::async : std::launch::deferred, [&wave] {
            return wave.compressed && wave.packed.empty() ? WaveFile::Compress(wave.samples, wave.channels, wave.quality) : wave.packed;
        }));
    for (size_t i = 0; i < waves.size(); ++i) {
        const NewWave& wave = waves[i];
        std::vector<uint8_t>& target = wave.streamed ? bank : own;
        const size_t offset = Align(target.size());
        target.resize(offset);
        if (wave.compressed) {
            // Waits in the order of the waves, so the layout doesn't depend on which one is
            // finished first.
            const std::vector<uint8_t> bytes = compressed[i].get();
            target.insert(target.end(), bytes.begin(), bytes.end());
        } else {
            for (const float sample : wave.samples) {
                // Clamped first, as a louder sample would wrap around in 16 bits. 1 becomes 32767
                // and -1 becomes -32767.
                const auto value = static_cast<int16_t>(std::lrint(std::clamp(sample, -1.0f, 1.0f) * 32767));
                // The low byte comes first: 258 is written as 2, 1.
                target.push_back(static_cast<uint8_t>(value));
                target.push_back(static_cast<uint8_t>(value >> 8));
            }
        }
        // The samples of the channels are interleaved, so 96000 stereo values are 48000 samples.
        index.waves.push_back({static_cast<int64_t>(wave.samples.size()) / wave.channels, wave.rate, wave.channels, wave.compressed, wave.streamed,
                               offset, target.size() - offset});
    }
    Written written;
    if (!bank.empty()) {
        // The bank's own index is empty, since the sheet lists the waves of both files.
        written.bank = Assemble(BankTag, "{}", bank);
        Header header;
        std::memcpy(&header, written.bank.data(), sizeof header);
        index.bank = header.check;
    }
    written.sheet = Assemble(SheetTag, Json::Write(index), own);
    return written;
}

// A cue's length is not stored, as CheckCue works it out from the tracks at each load.
DESCRIBE(CueWave, FIELDS(samples, rate, channels, compressed, streamed, offset, bytes))
DESCRIBE(CueTrack, FIELDS(wave, offset, volume, in))
DESCRIBE(Cue, FIELDS(id, name, type, userData, loopBegin, loopEnd, categories, bus, volume, tracks, switchTo, fadeMs))
DESCRIBE(SheetIndex, FIELDS(cues, waves, bank))
