#include "engine/audio/CueSheetFile.h"

#include <fcntl.h>
#include <rapidjson/writer.h>
#include <sys/stat.h>
#include <unistd.h>
#include <zlib.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <stdexcept>

#include "engine/audio/Mixer.h"
#include "engine/audio/SoundIndex.h"
#include "engine/audio/WaveData.h"
#include "engine/core/Log.h"

namespace {
constexpr char SheetTag[] = "LCUE", BankTag[] = "LWVB";
constexpr uint32_t Version = 1;
constexpr int64_t Longest = int64_t{1} << 36;  // samples; keeps all sums far from their limits

struct Header {
    char tag[4];
    uint32_t version;
    uint32_t indexBytes;
    uint32_t check;
};

size_t Align(size_t size) { return (size + 15) & ~size_t{15}; }

struct Damaged : std::runtime_error {
    using runtime_error::runtime_error;
};
void Check(bool good, const char* what) {
    if (!good) throw Damaged(what);
}

// Begins with the index length, which decides where everything lies.
uLong SumOfHeader(const Header& header) {
    return crc32_z(0, reinterpret_cast<const uint8_t*>(&header.indexBytes), sizeof header.indexBytes);
}
uint32_t Sum(const Header& header, const std::vector<uint8_t>& file) {
    return static_cast<uint32_t>(
        crc32_z(SumOfHeader(header), file.data() + sizeof header, file.size() - sizeof header));
}

struct File {
    explicit File(const std::string& path) : handle(open(path.c_str(), O_RDONLY | O_CLOEXEC)) {
        struct stat info;
        if (handle >= 0 && fstat(handle, &info) == 0 && S_ISREG(info.st_mode)) size = info.st_size;
    }
    ~File() {
        if (handle >= 0) close(handle);
    }
    bool Read(void* target, size_t count, size_t offset) const {
        for (size_t done = 0; done < count;) {
            const ssize_t got = pread(handle, static_cast<char*>(target) + done, count - done, offset + done);
            if (got <= 0) return false;
            done += got;
        }
        return true;
    }
    int Release() { return std::exchange(handle, -1); }
    int handle;
    int64_t size = -1;
};

int64_t Integer(const SoundIndex& value, const char* name, int64_t absent = 0) {
    const SoundIndex& member = value[name];
    Check(member.IsNone() || member.isWhole, "a number is missing");
    return member.IsNone() ? absent : static_cast<int64_t>(member.number);
}
float Number(const SoundIndex& value, const char* name, float absent) {
    const SoundIndex& member = value[name];
    Check(member.IsNone() || member.kind == SoundIndex::Kind::Number, "a number is missing");
    return member.IsNone() ? absent : static_cast<float>(member.number);
}

Wave ReadWave(const SoundIndex& value) {
    Wave wave;
    wave.samples = Integer(value, "samples");
    wave.rate = static_cast<int>(Integer(value, "rate", Cue::Rate));
    wave.channels = static_cast<int>(Integer(value, "channels", 2));
    wave.compressed = value["compressed"].IsTrue();
    wave.streamed = value["streamed"].IsTrue();
    wave.offset = static_cast<uint64_t>(Integer(value, "offset"));
    wave.bytes = static_cast<uint64_t>(Integer(value, "bytes"));
    Check(wave.samples >= 0 && wave.samples < Longest, "a wave has no length");
    Check(wave.rate >= 8000 && wave.rate <= 192000, "a wave has no rate");
    Check(wave.channels == 1 || wave.channels == 2, "a wave is neither mono nor stereo");
    Check(wave.offset % 16 == 0, "a wave does not lie on its step");
    if (wave.compressed) Check(wave.rate == Cue::Rate, "a long wave has another rate");
    else Check(!wave.streamed && wave.bytes == static_cast<uint64_t>(wave.samples) * wave.channels * 2,
               "a wave has another size than its samples");
    return wave;
}

Cue ReadCue(const SoundIndex& value, const std::vector<Wave>& waves) {
    Cue cue;
    cue.id = static_cast<int>(Integer(value, "id"));
    cue.name = value["name"].text;
    cue.type = value["type"].text;
    cue.userData = value["userData"].text;
    for (const SoundIndex& category : value["categories"].members) cue.categories.push_back(category.text);
    cue.bus = static_cast<int>(Integer(value, "bus"));
    cue.volume = Number(value, "volume", 1);
    cue.switchTo = value["switch"].text;
    cue.fadeMs = static_cast<int>(Integer(value, "fadeMs"));
    Check(!cue.name.empty() && cue.bus >= 0 && cue.bus < Mixer::Buses && cue.fadeMs >= 0, "a cue is incomplete");

    Check(value["tracks"].members.size() <= Voice::MostTracks, "a cue has too many tracks");
    for (const SoundIndex& entry : value["tracks"].members) {
        CueTrack track;
        track.wave = static_cast<int>(Integer(entry, "wave", -1));
        track.offset = Integer(entry, "offset");
        track.volume = Number(entry, "volume", 1);
        for (const SoundIndex& section : entry["in"].members) track.in.push_back(section.text);
        Check(track.wave >= 0 && track.wave < static_cast<int>(waves.size()), "a track has no wave");
        Check(track.offset >= 0 && track.offset < Longest, "a track begins nowhere");
        cue.tracks.push_back(std::move(track));
    }
    if (auto& loop = value["loop"].members; !loop.empty()) {
        Check(loop.size() == 2 && loop[0].isWhole && loop[1].isWhole, "a loop is incomplete");
        cue.loopBegin = static_cast<int64_t>(loop[0].number);
        cue.loopEnd = static_cast<int64_t>(loop[1].number);
        Check(cue.loopBegin >= 0 && cue.loopEnd - cue.loopBegin >= Cue::Rate / 100, "a loop is too short");
    }
    for (const CueTrack& track : cue.tracks) {
        const Wave& wave = waves[track.wave];
        const int64_t length = (wave.samples * Cue::Rate + wave.rate - 1) / wave.rate;
        cue.length = std::max(cue.length, track.offset + length);
    }
    Check(cue.loopEnd <= cue.length, "a loop ends after its cue");
    if (cue.Loops()) cue.length = cue.loopEnd;
    return cue;
}

// Reads and checks the head of a file, and its index.
SoundIndex ReadIndex(const uint8_t* bytes, size_t size, const char* tag, size_t& start) {
    Header header;
    Check(size >= sizeof header, "it is cut short");
    std::memcpy(&header, bytes, sizeof header);
    Check(std::memcmp(header.tag, tag, 4) == 0 && header.version == Version, "it is another kind of file");
    Check(header.indexBytes <= size - sizeof header, "it is cut short");
    start = Align(sizeof header + header.indexBytes);
    auto index = SoundIndex::Parse({reinterpret_cast<const char*>(bytes) + sizeof header, header.indexBytes});
    Check(index && index->kind == SoundIndex::Kind::Record, "its index is no JSON");
    return std::move(*index);
}

std::vector<uint8_t> Assemble(const char* tag, const std::string& index, const std::vector<uint8_t>& waves) {
    Header header{{tag[0], tag[1], tag[2], tag[3]}, Version, static_cast<uint32_t>(index.size()), 0};
    std::vector<uint8_t> file(Align(sizeof header + index.size()));
    std::memcpy(file.data() + sizeof header, index.data(), index.size());
    file.insert(file.end(), waves.begin(), waves.end());
    header.check = Sum(header, file);
    std::memcpy(file.data(), &header, sizeof header);
    return file;
}

// A bank is as large as it likes, so it is checked piece by piece.
void OpenBank(WaveData& data, const std::vector<Wave>& waves, const std::string& path, uint32_t wanted) {
    File file(path);
    Check(file.size >= static_cast<int64_t>(sizeof(Header)), "its wave bank is missing");
    Header header;
    Check(file.Read(&header, sizeof header, 0) && std::memcmp(header.tag, BankTag, 4) == 0 &&
              header.version == Version && header.check == wanted,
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
    for (const Wave& wave : waves)
        Check(!wave.streamed || (wave.bytes <= static_cast<uint64_t>(file.size) &&
                                 wave.offset <= file.size - wave.bytes &&
                                 data.bankStart <= file.size - wave.bytes - wave.offset),
              "a wave lies outside the wave bank");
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
        std::shared_ptr<CueSheet> sheet(new CueSheet);
        WaveData& data = *sheet->data_;
        data.bytes.resize(file.size);
        Check(file.Read(data.bytes.data(), data.bytes.size(), 0), "it cannot be read");
        const SoundIndex index = ReadIndex(data.bytes.data(), data.bytes.size(), SheetTag, data.start);
        Header header;
        std::memcpy(&header, data.bytes.data(), sizeof header);
        Check(header.check == Sum(header, data.bytes), "its checksum is wrong");

        Check(!index["cues"].IsNone(), "it has no cues");
        bool streamed = false;
        const uint64_t room = data.bytes.size() - std::min(data.start, data.bytes.size());
        for (const SoundIndex& value : index["waves"].members) {
            Wave wave = ReadWave(value);
            Check(wave.streamed || (wave.bytes <= room && wave.offset <= room - wave.bytes), "a wave lies outside");
            streamed |= wave.streamed;
            sheet->waves_.push_back(wave);
        }
        for (const SoundIndex& value : index["cues"].members) sheet->cues_.push_back(ReadCue(value, sheet->waves_));
        if (streamed)
            OpenBank(data, sheet->waves_, bankPath, static_cast<uint32_t>(Integer(index, "bank")));
        return sheet;
    } catch (const Damaged& error) {
        Log::Warning("cue sheet " + sheetPath + " is refused: " + error.what());
        return nullptr;
    }
}

std::optional<bool> CueSheetFile::IsStreaming(const std::string& sheetPath) {
    try {
        File file(sheetPath);
        Header header;
        if (file.size < static_cast<int64_t>(sizeof header) || !file.Read(&header, sizeof header, 0)) return {};
        std::vector<uint8_t> head(std::min<int64_t>(file.size, sizeof header + int64_t{header.indexBytes}));
        if (!file.Read(head.data(), head.size(), 0)) return {};
        size_t start;
        const SoundIndex index = ReadIndex(head.data(), head.size(), SheetTag, start);
        return std::ranges::any_of(index["waves"].members,
                                   [](const SoundIndex& wave) { return wave["streamed"].IsTrue(); });
    } catch (const Damaged&) {
        return {};
    }
}

CueSheetFile::Written CueSheetFile::Write(std::vector<Cue> cues, std::span<const NewWave> waves) {
    std::vector<uint8_t> own, bank;
    rapidjson::StringBuffer text;
    rapidjson::Writer<rapidjson::StringBuffer> json(text);
    auto Put = [&](const char* name, int64_t value) {
        json.Key(name);
        json.Int64(value);
    };
    auto PutText = [&](const char* name, const std::string& value) {
        if (value.empty()) return;
        json.Key(name);
        json.String(value.data(), static_cast<rapidjson::SizeType>(value.size()));
    };
    auto PutTexts = [&](const char* name, const std::vector<std::string>& values) {
        if (values.empty()) return;
        json.Key(name);
        json.StartArray();
        for (const std::string& value : values) json.String(value.data(), static_cast<rapidjson::SizeType>(value.size()));
        json.EndArray();
    };
    auto PutVolume = [&](float volume) {
        if (volume == 1) return;
        json.Key("volume");
        json.Double(std::round(volume * 1e6) / 1e6);
    };

    json.StartObject();
    json.Key("waves");
    json.StartArray();
    for (const NewWave& wave : waves) {
        std::vector<uint8_t>& target = wave.streamed ? bank : own;
        const size_t offset = Align(target.size());
        target.resize(offset);
        if (wave.compressed) {
            const std::vector<uint8_t> bytes = WaveFile::Compress(wave.samples, wave.channels, wave.quality);
            target.insert(target.end(), bytes.begin(), bytes.end());
        } else {
            for (const float sample : wave.samples) {
                const int16_t value = static_cast<int16_t>(std::lrint(std::clamp(sample, -1.0f, 1.0f) * 32767));
                target.push_back(static_cast<uint8_t>(value));
                target.push_back(static_cast<uint8_t>(value >> 8));
            }
        }
        json.StartObject();
        Put("samples", static_cast<int64_t>(wave.samples.size()) / wave.channels);
        if (wave.rate != Cue::Rate) Put("rate", wave.rate);
        if (wave.channels != 2) Put("channels", wave.channels);
        for (auto [name, value] : {std::pair{"compressed", wave.compressed}, {"streamed", wave.streamed}}) {
            if (!value) continue;
            json.Key(name);
            json.Bool(true);
        }
        Put("offset", static_cast<int64_t>(offset));
        Put("bytes", static_cast<int64_t>(target.size() - offset));
        json.EndObject();
    }
    json.EndArray();

    json.Key("cues");
    json.StartArray();
    for (const Cue& cue : cues) {
        json.StartObject();
        Put("id", cue.id);
        PutText("name", cue.name);
        PutText("type", cue.type);
        PutText("userData", cue.userData);
        PutTexts("categories", cue.categories);
        if (cue.bus) Put("bus", cue.bus);
        PutVolume(cue.volume);
        PutText("switch", cue.switchTo);
        if (cue.fadeMs) Put("fadeMs", cue.fadeMs);
        if (cue.Loops()) {
            json.Key("loop");
            json.StartArray();
            json.Int64(cue.loopBegin);
            json.Int64(cue.loopEnd);
            json.EndArray();
        }
        if (!cue.tracks.empty()) {
            json.Key("tracks");
            json.StartArray();
            for (const CueTrack& track : cue.tracks) {
                json.StartObject();
                Put("wave", track.wave);
                if (track.offset) Put("offset", track.offset);
                PutVolume(track.volume);
                PutTexts("in", track.in);
                json.EndObject();
            }
            json.EndArray();
        }
        json.EndObject();
    }
    json.EndArray();

    Written written;
    if (!bank.empty()) {
        written.bank = Assemble(BankTag, "{}", bank);
        Header header;
        std::memcpy(&header, written.bank.data(), sizeof header);
        Put("bank", header.check);  // tells a bank that belongs to another edition of the sheet
    }
    json.EndObject();
    written.sheet = Assemble(SheetTag, {text.GetString(), text.GetSize()}, own);
    return written;
}
