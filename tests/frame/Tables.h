// Stored tables made of plain texts, built in and for download.
#pragma once
#include <gtest/gtest.h>

#include "engine/core/SceneObject.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "frame/data/TableCipher.h"
#include "frame/data/TextManager.h"
#include "tests/support/Content.h"
#include "tests/support/Frames.h"
#include "tests/support/Recorder.h"

struct TableTest : World0 {
    std::string folder = Files::Join(Files::TemporaryFolder(), "bundles");

    void SetUp() override {
        World0::SetUp();
        Files::Delete(folder);
        Files::CreateFolder(folder);
        Settings::Set("BundleFolder", folder);
    }
    void TearDown() override {
        World0::TearDown();
        AssetStore::SetBuiltIn(nullptr);
        Settings::Set("BundleFolder", "");
    }

    static void BuildIn(const std::string& path, std::string_view plain) { UseContent({{path, Ovra::TableCipher::Encrypt(plain)}}); }
    void Serve(const std::string& name, const Texts& files) const {
        Files::Replace(Files::Join(folder, name + ".engine3d"), Packed(name + ".engine3d", files));
    }
    void Serve(const std::string& name, std::string_view plain) const { Serve(name, {{name, Ovra::TableCipher::Encrypt(plain)}}); }

    template <class T> static T* Make() { return SceneObject::Create("manager")->Add<T>(); }
    static void Run(Routine routine) { routine.RunToEnd(); }

    static Ovra::TextManager* MakeTexts(std::string_view plain) {
        BuildIn("TextAsset/jp/BI_jp.gtx", plain);
        auto* texts = Make<Ovra::TextManager>();
        texts->Initialize();
        return texts;
    }
};
