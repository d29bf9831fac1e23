// The example in engine/data/Template.h, from which new screens start, works.
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/core/SceneObject.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "tools/pack/Packer.h"

namespace {

class TitleMenu : public SceneBehaviour {
    COMPONENT(TitleMenu, SceneBehaviour)
public:
    void OnClick(int) {}
    Ref<SceneObject> irClear;
    std::vector<Ref<SceneObject>> irRows;
};

}  // namespace
DESCRIBE(TitleMenu, FIELDS(irClear, irRows), HANDLERS(OnClick))

TEST(Template, TheExampleHoldsTogether) {
    const std::string folder = Files::Join(Files::TemporaryFolder(), "example");
    std::string example;
    // Lines before the first one that starts with "//   { " are skipped, bare "//" lines too. From
    // there on, the next bare "//" ends the example. Cutting two characters removes the slashes
    // but keeps the indentation.
    for (const std::string& line : Strings::Split(Files::Read("engine/data/Template.h").value(), "\n")) {
        if (example.empty() && !line.starts_with("//   { ")) continue;
        if (line == "//") break;
        example += line.substr(2) + "\n";
    }
    // If the start of the example isn't found, the text stays empty and the test stops here,
    // before it writes files.
    ASSERT_NE(example.find("TitleMenu"), example.npos) << example;
    std::filesystem::create_directories(folder + "/content/UI");
    ASSERT_TRUE(Files::Replace(folder + "/content/TitleMenu.blueprint.json", example));
    // These paths are relative, so the test must run in the folder that holds content.
    for (const char* used : {"UI/Kit", "UI/Kit.values.json"})
        std::filesystem::copy(std::string("content/") + used, folder + "/content/" + used, std::filesystem::copy_options::recursive);
    tools::pack::Packer packer({folder + "/content"}, folder + "/output");
    packer.Run();
    // Comparing with an empty set, rather than asking for emptiness, makes a failure print the
    // faults themselves.
    EXPECT_EQ(packer.Faults(), std::set<std::string>());
}
