// Plays nothing, but takes samples at the clock's pace: lengths, positions and endings are those of a real output.
#pragma once
#include "engine/audio/AudioDevice.h"

class SilentDevice : public AudioDevice {
public:
    explicit SilentDevice(Producer& producer);
    void Advance(int64_t now) override;
    double Heard(int64_t now) const override;

private:
    static constexpr int Ahead = 2 * Block;

    Producer& producer_;
    int64_t start_;  // the clock's time at which `first_` was heard, plus all gaps that Advance has skipped
    const int64_t first_;
    int64_t last_;  // time of the previous Advance
};
