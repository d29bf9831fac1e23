/*
 * Turns keys with arguments into text and back, then runs keyed labels against a small text
 * source. Join and Split must undo each other, and Split must refuse text without arguments. The
 * labels read TextSource::current, so the last test sets, uses and destroys the source in that
 * order. Tables marks its answers as "[ok]" or "sum:2" to show which of its methods was asked.
 */
#include "ui/core/TextSource.h"

#include <gtest/gtest.h>

#include "tests/support/Recorder.h"
#include "ui/core/VyxoText.h"

using namespace Vyxo;

TEST(KeysWithArguments, ComeBackAsTheyWere) {
    // These arguments hold characters that the key syntax uses itself, and {""} must come back as
    // one empty argument, not as none.
    for (const std::vector<std::string>& arguments :
         std::vector<std::vector<std::string>>{{"3", "x"}, {"1,234"}, {"a\\", "b"}, {" edge ", ""}, {"(in)", ")"}, {""}}) {
        KeyWithArguments read;
        const std::string text = KeyWithArguments{"key", arguments}.Join();
        ASSERT_TRUE(KeyWithArguments::Split(text, read)) << text;
        EXPECT_EQ(read.key, "key");
        EXPECT_EQ(read.arguments, arguments) << text;
    }
    EXPECT_EQ(JoinKey("k", 3, "x"), "k(3,x)");
    EXPECT_EQ(JoinKey("k"), "k");

    KeyWithArguments read;
    EXPECT_FALSE(KeyWithArguments::Split("plain", read));
    EXPECT_FALSE(KeyWithArguments::Split("", read));
    ASSERT_TRUE(KeyWithArguments::Split("k( 1 , two words )", read));  // as people write it in templates
    // Plain outer spaces are trimmed here, so Join has to mark those of " edge " above to keep
    // them.
    EXPECT_EQ(read.arguments, (std::vector<std::string>{"1", "two words"}));
}

namespace {
class Tables : public SceneBehaviour, public TextSource {
    COMPONENT(Tables, SceneBehaviour)
public:
    std::string GetGUIText(std::string_view key) override { return "[" + std::string(key) + "]"; }
    std::string GetText(std::string_view key, std::span<const FormatValue> values) override {
        return std::string(key) + ":" + std::to_string(values.size());
    }
};
}  // namespace
DESCRIBE(Tables)

struct KeyedLabels : World0 {};

TEST_F(KeyedLabels, ShowTheirTextOnceThereAreTables) {
    const auto label = [](bool isNormal) {
        auto* text = SceneObject::Create("label")->Add<Ovra::VyxoText>();
        text->TextKey = "ok";
        text->text = "written";
        text->UsebleNormalText = isNormal;
        return text;
    };
    auto *early = label(false), *literal = label(true);
    // Without a source, a keyed label loses its written text unless UsebleNormalText is set.
    Frames(1);
    EXPECT_EQ(early->text, "");
    EXPECT_EQ(literal->text, "written");

    auto* tables = SceneObject::Create("tables")->Add<Tables>();
    TextSource::current = tables;
    auto* late = label(false);
    Frames(1);
    EXPECT_EQ(late->text, "[ok]");
    late->SetText("sum", 1, 2);
    EXPECT_EQ(late->text, "sum:2");
    DestroyNow(tables->Host());
    EXPECT_THROW(late->SetText("ok"), NoneError);
}
