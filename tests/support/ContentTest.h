// A world with a content server. Frames are simulated; while the server is still to answer they last as long as real ones.
#pragma once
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

    // To its end, one step a frame.
    static void Run(Routine routine) {
        int frames = 0;
        while (routine.Step()) {
            ASSERT_LT(++frames, 3000) << "it doesn't end";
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
