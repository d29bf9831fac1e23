/*
 * Loads templates, a scene and a record from texts held in memory, and checks where their
 * references lead. The fixture hands the texts over before each test, and the component types just
 * receive values, references and clicks. ExpectWindow is applied to a loaded template and to its
 * clones alike: it compares references with objects found by walking down from the given root, so
 * a clone that still pointed into its source would fail. The other tests cover a record shared
 * with a scene, and texts with faults in them.
 */
#include "engine/data/Template.h"

#include <gtest/gtest.h>

#include "engine/core/Event.h"
#include "engine/core/FrameLoop.h"
#include "engine/core/Scenes.h"
#include "engine/data/Resources.h"
#include "tests/support/Content.h"
#include "tests/support/Recorder.h"

namespace {

enum class Look { Plain, Loud };
ENUM_NAMES(Look)
DESCRIBE_ENUM(Look, Plain, Loud)

class Label : public SceneBehaviour {
    COMPONENT(Label, SceneBehaviour)
public:
    std::string text = "initial";
    Look look = Look::Plain;
    Color color;
};

class Choice : public Object {
    OBJECT(Choice, void)
public:
    int song = 3;
    // Naming Cut here also declares it in the enclosing namespace, and a shared_ptr may point to a
    // type that is defined later. Because the elements are pointers, copying just the vector would
    // leave two records sharing their cuts.
    std::vector<std::shared_ptr<struct Cut>> cuts;
};
struct Cut {
    RECORD(Cut)
    int at = 1;
};

struct Row {
    RECORD(Row)
    Ref<Label> label;
    int height = 30;
};

class Menu : public SceneBehaviour {
    COMPONENT(Menu, SceneBehaviour)
public:
    // Both handlers add to one sum, so a single number tells which calls came and with what
    // argument: 7 from OnClick and 100 from OnLook with Loud make 107.
    void OnClick(int which) { clicked += which; }
    void OnLook(Look look) { clicked += look == Look::Loud ? 100 : 0; }

    Ref<SceneObject> self, parent, secondChild;
    Ref<Label> title, second;
    std::vector<Row> rows;
    std::vector<Ref<Label>> labels;
    Event<int> onClick;
    Asset<SceneObject> row;
    Asset<Choice> choice;
    int clicked = 0;
};

}  // namespace
DESCRIBE(Label, FIELDS(text, look, color))
DESCRIBE(Cut, FIELDS(at))
DESCRIBE(Choice, FIELDS(song, cuts))
DESCRIBE(Row, FIELDS(label, height))
DESCRIBE(Menu, FIELDS(self, parent, secondChild, title, second, rows, labels, onClick, row, choice), UNSTORED(clicked), HANDLERS(OnClick, OnLook))

namespace {

// The texts use several forms of reference: "" is the object itself, ".." its parent, a leading
// "/" starts at the root, and ":2" picks the second match. UI/Window and UI/Row name each other on
// purpose, to form a cycle. "$accent" takes its value from UI/Kit.values.json.
const Texts content = {
    {"UI/Button.blueprint", R"({"size": [200, 60], "Label": {"text": "button"}, "Menu": {"self": "", "title": "Text", "onClick": [["", "OnClick"]]},
        "children": [{"name": "Text", "anchor": "stretch", "Label": {"text": "press"}}, {"name": "Shadow"}]})"},
    {"UI/Window.blueprint", R"({"anchor": "stretch", "margin": [10, 20, 30, 40], "layer": 5, "children": [
        {"name": "Close", "use": "UI/Button", "anchor": "top-right", "at": [-8, -8], "drop": ["Shadow"],
         "set": {"Text": {"Label": {"text": "close", "look": "loud"}}}, "Menu": {"onClick": [["/", "Menu.OnClick", 7], ["/", "OnLook", "Loud"]], "parent": ".."}},
        {"name": "Row", "Label": {"text": "1"}, "Label:2": {"text": "2", "color": "$accent", "enabled": false}},
        {"name": "Row", "active": false, "components": [["Label", {"text": "3"}]]}],
        "Menu": {"title": "Close/Text", "second": "Row:2", "secondChild": "Row:2", "labels": ["Row", "Close"],
                 "rows": [{"label": "Row"}, {"label": null, "height": 5}], "row": "UI/Row", "choice": "Data/Choice"}})"},
    {"UI/Row.blueprint", R"({"position": [1, 2, 3], "Menu": {"row": "UI/Window"}})"},
    {"UI/Kit.values.json", R"({"accent": "#FF000080"})"},
    {"Data/Choice.record", R"({"type": "Choice", "cuts": [{"at": 5}]})"},
    {"BuiltIn/Knob.txt", "always there"},
    {"Scenes/Home.scene", R"({"roots": [{"name": "A", "Menu": {"title": "/B/Text", "choice": "Data/Choice"}}, {"name": "B", "use": "UI/Button"}]})"},
};

struct Templates : World0 {
    void SetUp() override {
        World0::SetUp();
        UseContent(content);
    }
};

void ExpectWindow(SceneObject& window) {
    Menu* menu = window.Get<Menu>();
    SceneObject* close = window.Child(0);
    ASSERT_TRUE(menu && close);
    // The blueprint of the button is expanded inside the window, so "Close/Text" has to reach an
    // object that the window's own text never lists as a child.
    EXPECT_EQ(menu->title, close->Find("Text")->Get<Label>());
    EXPECT_EQ(menu->title->text, "close");
    EXPECT_EQ(menu->title->look, Look::Loud);
    // "Row:2" depends on the type of the field. For a Label it is the second Label on the first
    // Row, while for a SceneObject, as in secondChild below, it is the second child named Row.
    EXPECT_EQ(menu->second, window.Child(1)->GetAll<Label>()[1]);
    EXPECT_EQ(menu->second->color, Color(1, 0, 0, 128 / 255.0f));
    EXPECT_FALSE(menu->second->IsEnabled());
    EXPECT_EQ(menu->secondChild, window.Child(2));
    EXPECT_FALSE(window.Child(2)->IsActive());
    // The window's "set" changes just the Label of the child Text, so the Label on the button
    // itself keeps the text from UI/Button.
    EXPECT_EQ(menu->labels[1]->text, "button");
    EXPECT_EQ(menu->rows[0].label, window.Child(1)->Get<Label>());
    // The first row gives no height and keeps the default 30; the second gives 5.
    EXPECT_EQ(menu->rows[0].height + menu->rows[1].height, 35);
    // Checks the references that UI/Button sets, and those that UI/Window changes.
    Menu* button = close->Get<Menu>();
    // UI/Button has two children, and "drop" takes Shadow away.
    EXPECT_EQ(close->Children().size(), 1u);
    EXPECT_EQ(button->self, close);
    EXPECT_EQ(button->parent, &window);
    EXPECT_EQ(button->title, close->Child(0)->Get<Label>());
    // The same menu may be checked more than once, so the sum starts again from zero.
    menu->clicked = 0;
    button->onClick(1);
    // The window's onClick list replaces the button's own, which is why the button's menu counts
    // nothing. The arguments stored in the list win over the 1 passed here: 7 + 100 = 107.
    EXPECT_EQ(menu->clicked, 107);
    EXPECT_EQ(button->clicked, 0);
}

}  // namespace

TEST_F(Templates, AreCopiedWithAllThatLeadsInside) {
    Asset<SceneObject> window = Resources::Get<SceneObject>("UI/Window");
    ASSERT_TRUE(window);
    ExpectWindow(*window);
    SceneObject* copy = Clone(window.Get());
    ExpectWindow(*copy);
    // A copy of a copy must hold together just as well as a copy of the template.
    ExpectWindow(*Clone(copy));
    EXPECT_EQ(copy->Layer(), 5);
    // Only the window states a layer; the button and its text take it over from there.
    EXPECT_EQ(copy->Child(0)->Child(0)->Layer(), 5);
    // Templates may refer to each other; each is loaded only once.
    EXPECT_EQ(window->Get<Menu>()->row->Get<Menu>()->row, window);
    EXPECT_EQ(window->Get<Menu>()->row->place.LocalPosition(), Vector3(1, 2, 3));

    SceneObject* screen = SceneObject::Create("screen");
    screen->place.MakeRect().SetSize({1280, 720});
    copy->SetParent(screen, false);
    // The margin is left, bottom, right, top. In a parent of 1280 x 720 that leaves 1280 - 10 - 30
    // = 1240 and 720 - 20 - 40 = 660.
    EXPECT_EQ(copy->place.Rect()->Size(), Vector2(1240, 660));
    EXPECT_EQ(copy->place.Rect()->OffsetMin(), Vector2(10, 20));
    EXPECT_EQ(copy->Child(0)->place.Rect()->Size(), Vector2(200, 60));
    // With the anchor "top-right", "at" places the upper right corner of the button, 8 units
    // inside the window's.
    EXPECT_EQ(copy->Child(0)->place.Rect()->OffsetMax(), Vector2(-8, -8));
    window->Get<Menu>()->row = nullptr;  // breaks the reference cycle, so that the templates are freed
}

TEST_F(Templates, ScenesShareTheRecordsOfTheRun) {
    // The path is found whatever its case. The test keeps no reference to the record, yet the
    // changed song must outlast both FreeUnused and the loading of the scene.
    Resources::Get<Choice>("data/choice")->song = 42;
    Resources::FreeUnused();
    Scenes::Load("Home");
    Frames(2);
    Menu* a = Scenes::FindObject("/A")->Get<Menu>();
    // A path with a leading "/" can lead from one root of the scene to another, even to one listed
    // later.
    EXPECT_EQ(a->title, Scenes::FindObject("/B/Text")->Get<Label>());
    EXPECT_EQ(a->choice->song, 42);
    EXPECT_EQ(Scenes::Find("Home")->Roots().size(), 2u);
    // FindLoaded takes the bare name, without the folders of the path.
    EXPECT_EQ(Resources::FindLoaded<Choice>("Choice"), a->choice.Get());
    EXPECT_EQ(Resources::FindLoaded<SceneObject>("Text"), Scenes::FindObject("/B/Text"));
    EXPECT_TRUE(Resources::FindLoaded<TextAsset>("Knob")) << "nobody has asked for it";

    Asset<Choice> copy = CopyRecord(a->choice);
    // The change goes through a pointer, so the original's 5 survives only if CopyRecord has
    // copied the Cut as well. The song is copied as it stands now, 42, and not as the text or the
    // default has it.
    copy->cuts[0]->at = 9;
    copy->cuts.clear();
    EXPECT_EQ(a->choice->cuts.at(0)->at, 5);
    EXPECT_EQ(copy->song, 42);
}

// Each faulty entry stands beside a good one, and the good one must still take effect. A value
// that can't be read leaves the field's default, and a reference that leads nowhere stays null.
TEST_F(Templates, FaultsCostOnlyTheirOwnValue) {
    Asset<SceneObject> object = Template::FromText(R"({"Nothing": {}, "Label": {"text": 5, "look": "no", "unknown": 1, "color": "#FF0000"},
        "Menu": {"title": "Nowhere", "self": "", "row": "UI/Missing", "onClick": [["", "No"], ["", "OnClick", 2]]}, "use": "UI/Missing",
        "children": [{"name": "Child", "use": "UI/Button"}, 5]})");
    ASSERT_TRUE(object);
    EXPECT_EQ(object->Get<Label>()->text, "initial");
    EXPECT_EQ(object->Get<Label>()->color, Color(1, 0, 0));
    Menu* menu = object->Get<Menu>();
    EXPECT_EQ(menu->self, object);
    EXPECT_FALSE(menu->title || menu->row);
    menu->onClick(1);
    // The entry for the unknown handler "No" is left out, while the one after it still calls
    // OnClick with its stored 2.
    EXPECT_EQ(menu->clicked, 2);
    EXPECT_TRUE(object->Find("Child/Text"));
}
