/*
 * Packs small content folders and checks the faults, the bundles and the files left in the output.
 * Tests put sources in place with Write, run Pack and look inside the result with Open; Door gives
 * the blueprints objects, assets and an event to lead to. The output stays between the calls of
 * Pack within a test, so a later call shows what the packer makes again, keeps or removes after a
 * change.
 */
#include "tools/pack/Packer.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <map>

#include "engine/core/Event.h"
#include "engine/core/SceneObject.h"
#include "engine/data/Bundle.h"
#include "engine/data/Files.h"
#include "engine/data/MessagePack.h"
#include "engine/data/Resources.h"
#include "engine/link/Codecs.h"

namespace {

enum class Size { Small, Large };
ENUM_NAMES(Size)
DESCRIBE_ENUM(Size, Small, Large)

class Door : public SceneBehaviour {
    COMPONENT(Door, SceneBehaviour)
public:
    void Open(int) {}
    Ref<SceneObject> frame;
    Ref<Door> next;
    Size size = Size::Small;
    int width = 1;
    Event<int> onOpen;
    Asset<TextAsset> note;
    Asset<SceneObject> room;
};

// One bundle as the packer's catalogue lists it, read back to compare with the file on disk.
// Inside this record, Size is the length in bytes and hides the enum of that name.
struct Listed {
    RECORD(Listed)
    std::string Hash, Name;
    int64_t Size = 0;
};
struct Catalogue {
    RECORD(Catalogue)
    OrderedMap<std::string, Listed> assetbundles;
};

struct PackerTest : ::testing::Test {
    std::string folder = Files::Join(Files::TemporaryFolder(), "packer");
    std::string content = Files::Join(folder, "content"), output = Files::Join(folder, "output");
    std::string summary;

    void SetUp() override { Files::Delete(folder); }
    void Write(const std::string& path, std::string_view text) {
        const std::string file = Files::Join(content, path);
        Files::CreateFolder(file.substr(0, file.rfind('/')));
        ASSERT_TRUE(Files::Replace(file, text));
    }
    // Returns the faults, one per line, without the path of the folder.
    std::string Pack() {
        // A new Packer each time, so what it knows of an earlier run has to outlive the object.
        tools::pack::Packer packer({content}, output);
        const bool isFine = packer.Run();
        EXPECT_EQ(isFine, packer.Faults().empty());
        summary = packer.Summary();
        std::string all;
        // Cuts off the content folder and its slash, which works only for a fault that starts with
        // a path in there; substr throws if the fault is shorter than that.
        for (const std::string& fault : packer.Faults()) all += fault.substr(content.size() + 1) + "\n";
        return all;
    }
    Asset<Bundle> Open(const std::string& name) { return Bundle::Open(Files::Join(output, name)); }
};

constexpr std::string_view drawing =
    R"(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="20"><rect width="20" height="20" fill="red"/></svg>)";

}  // namespace
DESCRIBE(Door, FIELDS(frame, next, size, width, onOpen, note, room), HANDLERS(Open))
DESCRIBE(Listed, FIELDS(Hash, Name, Size))
DESCRIBE(Catalogue, FIELDS(assetbundles))

TEST_F(PackerTest, RefusesWhateverLeadsNowhere) {
    Write("Good.blueprint.json", R"({"Door": {"size": "Large", "note": "Note"}, "children": [{"name": "Child", "Door": {}}]})");
    Write("Note.txt", "a note");
    Write("Picture.svg", drawing);
    ASSERT_EQ(Pack(), "");

    // Each text is paired with the start of its fault. A name must lead to the right kind of
    // asset: Good exists, but as a blueprint, so it can't be a note. A value with $ is looked up
    // in UI/Kit.values.json.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"Window": {}})", "there is no class or property \"Window\""},
        {R"({"Door": {"height": 1}})", "Door has no field \"height\""},
        {R"({"Door": {"width": "wide"}})", "this must be a whole number in its range, not \"wide\""},
        {R"({"Door": {"size": "Huge"}})", "this must be one of Small, Large, not \"Huge\""},
        {R"({"Door": {"frame": "Nowhere"}})", "there is no object \"Nowhere\""},
        {R"({"Door": {"frame": ".."}})", "there is no object \"..\""},
        {R"({"Door": {"next": ":2"}})", "there is no Door at \":2\""},
        {R"({"Door": {"onOpen": [["", "Close"]]}})", "there is no handler \"Close\" at \"\""},
        {R"({"Door": {"note": "Nothing"}})", "there is no TextAsset \"Nothing\""},
        {R"({"Door": {"note": "Good"}})", "there is no TextAsset \"Good\""},
        {R"({"Door": {"width": "$wide"}})", "there is no TextAsset \"UI/Kit.values.json\""},
        {R"({"use": "Missing"})", "there is no SceneObject \"Missing\""},
        {R"({"use": "Bad"})", "\"Bad.blueprint\" uses itself"},
        {R"({"use": "Good", "set": {"Kid": {}}})", "there is no object \"Kid\""},
        {R"({"use": "Good", "drop": ["Kid"]})", "there is no object \"Kid\""},
        {R"({"anchor": "above"})", "there is no anchor \"above\""},
        {R"({"layer": "Nowhere"})", "there is no layer \"Nowhere\""},
        {R"({"size": [1]})", "this must be a list of 2 numbers"},
        {R"({"size": [1, 2]]})", "Missing a comma or '}' after an object member."},
    };
    for (const auto& [text, fault] : cases) {
        Write("Bad.blueprint.json", "\n" + std::string(text));
        const std::string found = Pack();
        EXPECT_TRUE(found.starts_with("Bad.blueprint.json:2: " + std::string(fault))) << text << "\n" << found;
    }
    // Bad is made valid again, since its fault would come ahead of the record's. Door is a class,
    // but not one of record assets; 58 is the length of the expected start.
    Write("Bad.blueprint.json", "{}");
    Write("Wrong.record.json", R"({"type": "Door"})");
    EXPECT_EQ(Pack().substr(0, 58), "Wrong.record.json:1: there is no class of record assets ca");
}

TEST_F(PackerTest, PicturesKeepTheirPieces) {
    Write("Bundles/art.engine3d/Stars.svg", drawing);
    // Scale 2 doubles the drawing of 40 x 20 and the rectangles with it: clear starts at 20 here
    // and at 40 in the packed description.
    Write("Bundles/art.engine3d/Stars.json",
          R"({"scale": 2, "sprites": [{"name": "red", "rect": [0, 0, 20, 20]}, {"name": "clear", "rect": [20, 0, 20, 20]}]})");
    ASSERT_EQ(Pack(), "");
    Asset<Bundle> art = Open("bundles/art.engine3d");
    ASSERT_TRUE(art);
    EXPECT_EQ(art->AssetPaths(), std::vector<std::string>{"Stars.png"});
    const std::string png = *art->GetBytes("Stars");
    // A PNG holds its width and height in the eight bytes from 16 on, highest byte first. The
    // length 8 is given because the text would otherwise end at its first zero byte.
    EXPECT_EQ(png.substr(16, 8), std::string("\0\0\0\x50\0\0\0\x28", 8));  // 80 x 40
    const AssetStore::Entry& entry = art->Store().Entries()[0];
    EXPECT_EQ(entry.parts, (std::vector<std::string>{"red", "clear"}));
    EXPECT_EQ(entry.description, R"({"ppu":200,"sprites":[{"name":"red","rect":[0,0,40,40]},{"name":"clear","rect":[40,0,40,40]}]})");

    const std::string picture = Files::Join(output, "converted/art.engine3d/Stars.png");
    EXPECT_TRUE(Files::Exists(picture));
    for (const char* file : {"Stars.svg", "Stars.json"}) Files::Delete(Files::Join(content, "Bundles/art.engine3d/" + std::string(file)));
    EXPECT_EQ(Pack(), "");
    EXPECT_FALSE(Files::Exists(picture)) << "its source is gone";
}

TEST_F(PackerTest, DrawingsHaveWordsInHandwriting) {
    // Gives the bytes of the picture, or the faults if there are any, so one call serves both
    // kinds of check.
    const auto title = [&](const std::string& path) {
        Write("Bundles/title.engine3d/Title.svg",
              R"(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="20"><path d=")" + path + R"(" stroke="red"/></svg>)");
        const std::string faults = Pack();
        return faults.empty() ? *Open("bundles/title.engine3d")->GetBytes("Title") : faults;
    };
    Write("figures/letters.txt", "I 5 0,0 10,0\n& 5 0,0 10,0");
    // In the SVG, &amp; stands for the & that has its own line in letters.txt. The path M0 0 draws
    // nothing, so the pictures differ only if the words were drawn.
    const std::string written = title("write I &amp;"), empty = title("M0 0");
    EXPECT_TRUE(written.starts_with("\x89PNG")) << written;
    EXPECT_NE(written, empty);
    Write("figures/letters.txt", "I 5 0,0 20,0\n& 5 0,0 10,0");
    EXPECT_NE(title("write I &amp;"), written);
    EXPECT_TRUE(title("write You").ends_with("figures/letters.txt has no Y\n"));
}

TEST_F(PackerTest, DrawingsShareShapes) {
    // Changes shared.svg but not Comic.svg, so red and blue differ only if a drawing is made again
    // when the shapes it shares change.
    const auto comic = [&](const std::string& color) {
        Write("Bundles/comics.engine3d/shared.svg",
              R"(<svg xmlns="http://www.w3.org/2000/svg" width="1" height="1"><defs><path id="box" d="M0 0h9v9H0z" fill=")" + color +
                  R"("/></defs></svg>)");
        return Pack().empty() ? *Open("bundles/comics.engine3d")->GetBytes("Comic") : "";
    };
    Write("Bundles/comics.engine3d/Comic.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="20"><shared/><use href="#box"/></svg>)");
    EXPECT_TRUE(Pack().ends_with("there is no shared.svg beside it\n"));
    const std::string red = comic("red");
    EXPECT_NE(red, comic("blue"));
    EXPECT_EQ(Open("bundles/comics.engine3d")->AssetPaths(), std::vector<std::string>{"Comic.png"});
    // Each name in a class attribute is looked up by itself, so day passes and dusk doesn't. The
    // last case must pass: the use inside the comment doesn't count, and single quotes and CDATA
    // are understood.
    const std::pair<std::string, std::string> cases[] = {
        {R"(<use href="#bax"/>)", "there is no shape \"bax\"; did you mean \"box\"?"},
        {R"(<style>.day{}</style><path class="day dusk"/>)", "there is no class \"dusk\""},
        {"<!-- <use href='#old'/> --><style type='text/css'><![CDATA[.day\t{}]]></style><path\n\tid='sun' class='day'/><use href='#sun'/>", ""},
    };
    for (const auto& [used, fault] : cases) {
        Write("Bundles/comics.engine3d/Comic.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="40" height="20"><shared/>)" + used + "</svg>");
        EXPECT_EQ(Pack(), fault.empty() ? "" : "Bundles/comics.engine3d/Comic.svg: " + fault + "\n");
    }
}

TEST_F(PackerTest, ACopyOfTheFolderLeavesTheOriginalAlone) {
    Write("Stars.svg", drawing);
    ASSERT_EQ(Pack(), "");
    const std::string picture = Files::Join(output, "converted/Stars.png"), copy = folder + "-copy";
    // The copy lies beside the folder that SetUp clears, so one from an earlier run has to go, or
    // copying onto its files would fail.
    Files::Delete(copy);
    std::filesystem::copy(folder, copy, std::filesystem::copy_options::recursive);
    // The copied output carries along what the first run left there; this run must not take the
    // original's pictures for leftovers and delete them.
    EXPECT_TRUE(tools::pack::Packer({Files::Join(copy, "content")}, Files::Join(copy, "output")).Run());
    EXPECT_TRUE(Files::Exists(picture));

    Files::Delete(picture);  // a lost one is made again
    Write("Note.txt", "a note");
    EXPECT_EQ(Pack(), "");
    EXPECT_TRUE(Files::Exists(picture));
}

TEST_F(PackerTest, BundlesTakeWhatTheyLeadTo) {
    // Hall leads to Cellar and Cellar to Note, so both come along from the folder halls, which is
    // no bundle itself; Unused stays out.
    Write("Bundles/rooms.engine3d/b/Hall.blueprint.json", R"({"Door": {"room": "halls/Cellar"}})");
    Write("Bundles/rooms.engine3d/a/First.txt", "1");
    // Puts Hall ahead of a/First, which isn't listed and follows; the assets from halls come last.
    Write("Bundles/rooms.engine3d/order.txt", "b/Hall.blueprint\n");
    Write("Bundles/halls/Cellar.blueprint.json", R"({"Door": {"note": "halls/Note"}})");
    Write("Bundles/halls/Note.txt", "deep below");
    Write("Bundles/halls/Unused.txt", "");
    Write("Title.txt", "built in");
    ASSERT_EQ(Pack(), "");
    Asset<Bundle> rooms = Open("bundles/rooms.engine3d");
    ASSERT_TRUE(rooms);
    EXPECT_EQ(rooms->AssetPaths(), (std::vector<std::string>{"b/Hall.blueprint", "a/First.txt", "halls/Cellar.blueprint", "halls/Note.txt"}));
    EXPECT_EQ(rooms->Get<SceneObject>("Hall")->Get<Door>()->room->Get<Door>()->note->Text(), "deep below");
    ASSERT_TRUE(Resources::Open(Files::Join(output, "resources.engine3d")));
    EXPECT_EQ(Resources::Get<TextAsset>("Title")->Text(), "built in");
    // What lies below Bundles stays out of the built-in resources.
    EXPECT_FALSE(Resources::Get<TextAsset>("halls/Note"));

    const auto catalogue = MessagePack::Read<Catalogue>(*Files::Read(Files::Join(output, "bundles/catalogue")));
    ASSERT_TRUE(catalogue && catalogue->assetbundles.size() == 1);
    const Listed& listed = catalogue->assetbundles.begin()->second;
    const std::string bytes = *Files::Read(Files::Join(output, "bundles/" + listed.Name));
    EXPECT_EQ(catalogue->assetbundles.begin()->first, "rooms.engine3d");
    EXPECT_EQ(listed.Hash, Codecs::ToHex(Codecs::Md5(bytes)));
    EXPECT_EQ(listed.Size, int64_t(bytes.size()));
}

TEST_F(PackerTest, WritesLaterWhatCouldNotBeWritten) {
    // A folder at this path keeps the packer from writing the new bundle there, so the Pack after
    // it must report a fault.
    const std::string obstacle = Files::Join(output, "bundles/art.engine3d.new");
    Write("Bundles/art.engine3d/Note.txt", "old");
    ASSERT_EQ(Pack(), "");
    Write("Bundles/art.engine3d/Note.txt", "the new one");
    ASSERT_TRUE(Files::CreateFolder(obstacle));
    EXPECT_NE(Pack(), "");
    ASSERT_TRUE(Files::Delete(obstacle));
    // No source has changed since the failed run, so the packer must not have noted the bundle as
    // done.
    EXPECT_EQ(Pack(), "");
    EXPECT_EQ(Open("bundles/art.engine3d")->Get<TextAsset>("Note")->Text(), "the new one");
}

TEST_F(PackerTest, ACopiedDrawingStaysWhenTheOriginalIsDeleted) {
    Write("Bundles/art.engine3d/Stars.svg", drawing);
    ASSERT_EQ(Pack(), "");
    const std::string picture = *Open("bundles/art.engine3d")->GetBytes("Stars");
    // The folder new isn't part of the bundle's name, so both drawings would be Stars.png in
    // art.engine3d.
    Write("Bundles/new/art.engine3d/Stars.svg", drawing);
    EXPECT_TRUE(Pack().ends_with("another file is already packed as \"Stars.png\"\n"));
    Files::Delete(Files::Join(content, "Bundles/new/art.engine3d/Stars.svg"));
    Write("Bundles/new/art.engine3d/stars.svg", drawing);
    EXPECT_TRUE(Pack().ends_with("another file is already packed as \"Stars.png\": their names must differ in more than case\n"));
    // Where file names ignore case, Stars.png and stars.png are one file, so clearing up after the
    // deleted drawing must not take the picture of the one that stays.
    Files::Delete(Files::Join(content, "Bundles/art.engine3d/Stars.svg"));
    EXPECT_EQ(Pack(), "");
    EXPECT_TRUE(Open("bundles/art.engine3d")->GetBytes("Stars") == picture);
}

TEST_F(PackerTest, MakesAgainWhatAPowerCutLeftEmpty) {
    Write("Stars.svg", drawing);
    Write("Bundles/art.engine3d/Stars.svg", drawing);
    ASSERT_EQ(Pack(), "");
    std::map<std::string, std::string> before;
    // The sources stay as they are, so the packer has to notice the empty files by looking at the
    // output itself.
    for (const char* path : {"converted/Stars.png", "converted/art.engine3d/Stars.png", "bundles/art.engine3d", "resources.engine3d"}) {
        const std::string file = Files::Join(output, path);
        before[file] = Files::Read(file).value_or("");
        ASSERT_TRUE(Files::Replace(file, ""));
    }
    EXPECT_EQ(Pack(), "");
    // This also asks that packing the same sources gives the same bytes.
    for (const auto& [file, bytes] : before) EXPECT_TRUE(Files::Read(file) == bytes) << file;
}

TEST_F(PackerTest, WorksOnlyOnWhatHasChanged) {
    Write("A.blueprint.json", R"({"use": "B"})");
    Write("B.blueprint.json", R"({"children": [{"name": "Child", "Door": {}}]})");
    Write("C.blueprint.json", R"({"Door": {"note": "Note"}})");
    Write("Note.txt", "");
    EXPECT_EQ(Pack(), "");
    EXPECT_EQ(Pack(), "");
    EXPECT_TRUE(summary.starts_with("4 assets, 0 sources changed, 0 checked, 0 files written")) << summary;
    // When a template changes, the templates that use it are checked again.
    Write("A.blueprint.json", R"({"use": "B", "set": {"Child": {}}})");
    EXPECT_EQ(Pack(), "");
    Write("B.blueprint.json", R"({"children": [{"name": "Kid", "Door": {}}]})");
    EXPECT_EQ(Pack(), "A.blueprint.json:1: there is no object \"Child\"\n");
    // Nothing has changed since, yet the fault must be told again and not be lost because A needs
    // no new check.
    EXPECT_EQ(Pack(), "A.blueprint.json:1: there is no object \"Child\"\n");
    Write("A.blueprint.json", R"({"use": "B"})");
    Files::Delete(Files::Join(content, "Note.txt"));
    // C is unchanged, but the asset it leads to is gone. A's old fault must have vanished, as this
    // is the only one expected.
    EXPECT_EQ(Pack(), "C.blueprint.json:1: there is no TextAsset \"Note\"\n");
}
