#include "live/core/MusicClock.h"

#include <gtest/gtest.h>

#include <cmath>
#include <random>

namespace Ovra::Live {

namespace {

constexpr double Tick = 1 / 60.0;

// A song that is heard only some time after its start, and whose position is reported inexactly.
struct FakeSong {
    double startedAt = -1, from = 0, length = 60, lateness = 0.08, jitter = 0.004;
    std::minstd_rand random{7};

    double Heard(double now) const { return startedAt < 0 ? 0 : std::max(0.0, now - startedAt - lateness) + from; }
    MusicClock::Music Tell(double now) {
        const double heard = Heard(now);
        const double rough = heard > from ? heard + std::uniform_real_distribution(-jitter, jitter)(random) : from;
        return {startedAt >= 0 && heard < length, rough};
    }
};

// Drives the clock like SequencePlayer: with a stopwatch that is reset whenever the music sets the time.
struct Drive {
    MusicClock clock;
    FakeSong song;
    double now = 0, base = -1, since = 0, time = -1;

    Drive(double offset, double delay) {
        clock.Init(offset, delay);
        clock.JumpTo(-1);
    }
    void Step(double frame = Tick) {
        now += frame;
        const bool waited = clock.state() == MusicClock::State::WaitPlayTiming;
        const double before = time;
        time = clock.Job(base + now - since, song.Tell(now));
        EXPECT_GE(time, before) << "at " << now;
        if (waited && clock.state() == MusicClock::State::Playing) song.startedAt = now;
        if (clock.state() != MusicClock::State::Playing) return;
        base = time;
        since = now;
    }
};

}  // namespace

TEST(MusicClock, StaysWithinAFrameOfWhatIsHeard) {
    Drive run(2, 0.12);
    double start = 0;
    for (int i = 0; i < 1800; ++i) {
        const bool waited = run.clock.state() == MusicClock::State::WaitPlayTiming;
        run.Step(i % 97 == 0 ? 0.25 : Tick);  // some frames last a quarter of a second
        if (waited && run.clock.state() == MusicClock::State::Playing) start = run.time;
        if (run.clock.state() == MusicClock::State::Playing) EXPECT_NEAR(run.time, 1.88 + run.song.Heard(run.now), Tick);
    }
    EXPECT_DOUBLE_EQ(start, 1.88);  // the exact start, though it lies between two frames
    EXPECT_GT(run.time, 25);
}

TEST(MusicClock, GoesOnWithoutMusic) {
    Drive silent(0.5, 0);
    silent.song.length = -1;  // no music is heard
    for (int i = 0; i < 600; ++i) silent.Step();
    EXPECT_NEAR(silent.time, 9, 2 * Tick);

    Drive ended(0.5, 0);
    ended.song.length = 3;
    for (int i = 0; i < 600; ++i) ended.Step();
    EXPECT_NEAR(ended.time, 9 - ended.song.lateness, 3 * Tick);
}

TEST(MusicClock, JumpsWaitForTheMusicThere) {
    Drive run(2, 0);
    for (int i = 0; i < 300; ++i) run.Step();
    run.clock.JumpTo(30);
    run.song.startedAt = run.now;
    run.song.from = 28;
    run.time = run.base = 30;
    run.since = run.now;
    run.Step();
    EXPECT_DOUBLE_EQ(run.time, 30);  // the music isn't heard yet
    for (int i = 0; i < 60; ++i) run.Step();
    EXPECT_NEAR(run.time, 2 + run.song.Heard(run.now), Tick);

    run.clock.JumpTo(1);
    EXPECT_EQ(run.clock.state(), MusicClock::State::WaitPlayTiming);
    EXPECT_DOUBLE_EQ(run.clock.Job(1.5, {}), 1.5);
}

}  // namespace Ovra::Live
