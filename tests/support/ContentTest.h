// A world with a content server. Frames are simulated, but take real time while the server hasn't answered.
#pragma once
#include <chrono>
#include <functional>

#include "engine/data/Files.h"
#include "tests/support/ContentServer.h"
#include "tests/support/Recorder.h"

struct ContentTest : World0 {
    void SetUp() override {
        World0::SetUp();
        for (const char* path : {"Cache00", "Cache05", "e821415207bf0601ed040cb438d526c478a22873", "45e9e3ebfec8aac484f8c7855160355825cd390f"})
            Files::Delete(Files::Join(Files::PersistentFolder(), path));
        server.Use();
    }

    // Runs a routine to its end, one step a frame. The time limit allows for slow answers on a busy machine.
    static void Run(Routine routine, const std::function<void()>& each = {}) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
        while (routine.Step()) {
            ASSERT_LT(std::chrono::steady_clock::now(), end) << "it doesn't end";
            if (each) each();
            Frames(1);
        }
    }
    void StartUp() {
        Run(AssetBundles::AssetBundleManager::InitDefaultSettings(true));
        ASSERT_TRUE(AssetBundles::AssetBundleManager::IsInitCompleted());
        server.Asked();
    }

    ContentServer server;
};
