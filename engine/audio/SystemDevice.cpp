#include "engine/audio/SystemDevice.h"

#include <SDL.h>
#include <sys/stat.h>

#include <cstdlib>
#include <cstring>
#include <string>

#include "engine/core/Clock.h"

namespace {
// If an output requests no data for this long, it is lost. Some take a while to start, or request two seconds of sound in advance.
constexpr int64_t Silence = 3 * Clock::Second;
}  // namespace

std::unique_ptr<AudioDevice> SystemDevice::Open(Producer& producer) {
    // Without an output, the attempt would take time, and the system's library would log many messages.
    if (!Surroundings() && !std::getenv("SDL_AUDIODRIVER") && !std::getenv("PULSE_SERVER")) return nullptr;
    if (!SDL_WasInit(SDL_INIT_AUDIO) && SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return nullptr;
    std::unique_ptr<SystemDevice> device(new SystemDevice(producer));
    SDL_AudioSpec wanted{}, got{};
    wanted.freq = Rate;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = Block;
    wanted.callback = &SystemDevice::Fill;
    wanted.userdata = device.get();
    device->id_ = SDL_OpenAudioDevice(nullptr, 0, &wanted, &got, 0);
    if (!device->id_) {
        // Lets the next attempt use another driver.
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
        return nullptr;
    }
    device->lastAsked_ = Clock::Now();
    SDL_PauseAudioDevice(device->id_, 0);
    return device;
}

SystemDevice::~SystemDevice() {
    if (id_) SDL_CloseAudioDevice(id_);
}

bool SystemDevice::IsLost() const { return SDL_GetAudioDeviceStatus(id_) == SDL_AUDIO_STOPPED || Clock::Now() - lastAsked_ > Silence; }

void SystemDevice::Fill(void* self, uint8_t* bytes, int size) {
    auto& device = *static_cast<SystemDevice*>(self);
    constexpr int BlockBytes = Block * 2 * sizeof(float);
    for (; size >= BlockBytes; size -= BlockBytes, bytes += BlockBytes) {
        const int64_t now = Clock::Now();
        device.lastAsked_.store(now, std::memory_order_relaxed);
        device.clock_.Asked(now, device.producer_.Produced());
        device.producer_.Produce(reinterpret_cast<float*>(bytes));
    }
    std::memset(bytes, 0, size);
}

uint64_t SystemDevice::Surroundings() {
    uint64_t sum = 0;
    auto look = [&](const std::string& path) {
        struct stat info;
        if (stat(path.c_str(), &info) == 0) sum = sum * 31 + info.st_ino + info.st_mtim.tv_sec;
    };
    look("/dev/snd");
    if (const char* folder = std::getenv("XDG_RUNTIME_DIR")) {
        look(std::string(folder) + "/pulse/native");
        look(std::string(folder) + "/pipewire-0");
    }
    return sum;
}
