// Draws with the game's own shaders, for tests that compare tools' pictures with it.
#pragma once
#include <filesystem>

#include "engine/data/Files.h"
#include "tests/support/Content.h"
#include "tests/support/Pictures.h"
#include "tools/shared/Picture.h"

struct GameShaders : Pictured {
    void SetUp() override {
        Pictured::SetUp();
        Texts shaders;
        // Keys are paths below content/, since just that prefix is cut off. The path is relative,
        // so the tests must run from the folder that holds content.
        for (const auto& file : std::filesystem::recursive_directory_iterator("content/Shaders"))
            if (file.is_regular_file())
                shaders.emplace_back(file.path().string().substr(std::string("content/").size()), Files::Read(file.path()).value());
        UseContent(shaders);
    }
    void TearDown() override {
        Pictured::TearDown();
        // Leaves no built-in store behind for the tests that follow.
        AssetStore::SetBuiltIn(nullptr);
    }
    static Asset<Texture> TextureOf(const tools::Picture& picture) {
        Asset<Texture> texture = Texture::Blank("picture", picture.width, picture.height);
        // Rows are flipped: in a picture 3 high, row 0 goes to texture row 2.
        for (int y = 0; y < picture.height; ++y)
            for (int x = 0; x < picture.width; ++x) texture->SetPixel(x, picture.height - 1 - y, picture.At(x, y));
        texture->Apply();
        return texture;
    }
};
