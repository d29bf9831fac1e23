#include <gmock/gmock.h>

#include "engine/draw/Screen.h"
#include "engine/toolkit/Text.h"
#include "frame/data/LocalData.h"
#include "frame/data/SettingUtility.h"
#include "net/Connection.h"
#include "tests/scenes/MainScene.h"
#include "wire/Stories.h"

using namespace Ovra;

struct LoadingScreen : MainScene {
    void SetUp() override {
        MainScene::SetUp();
        Open(ViewType::Friend);
        loading = UIManager::Instance()->NowLoading;
    }
    // Shows the loading screen once. Returns the texts of its panel, and "bare" if the character is missing.
    std::string Shown(LoadingType type) {
        loading->DisplayLoadingType = type;
        loading->Show(0.1f);
        std::string all;
        for (const auto* list : {&loading->TipsSceneObjectList, &loading->RumorSceneObjectList, &loading->ComicSceneObjectList,
                                 &loading->TutorialSceneObjectList, &loading->IntoLumethSceneObjectList})
            if (list->at(0)->IsActive())
                for (const auto& part : *list)
                    if (const Text* text = part->Get<Text>()) all += text->text + "|";
        if (!loading->LoadingCharacter->Host()->IsActive()) all += "bare";
        loading->Hidden(0);
        Frames(5);
        return all;
    }
    Ref<UINowLoading> loading;
};

TEST_F(LoadingScreen, ShowsWhatWasAskedForOnce) {
    EXPECT_THAT(Shown(LoadingType::Tips), testing::StartsWith("Tip|"));
    EXPECT_THAT(Shown(LoadingType::Rumor), testing::StartsWith("Heard backstage|"));
    EXPECT_EQ(Shown(LoadingType::Comic), "A moment in the troupe|");
    EXPECT_EQ(Shown(LoadingType::Gasha), "bare");
    EXPECT_EQ(Shown(LoadingType::IntoLumeth), "bare");
    EXPECT_EQ(Shown(LoadingType::None), "");
    EXPECT_EQ(loading->DisplayLoadingType, LoadingType::Default);

    // A topic of the server without an end date is never shown.
    const auto topics = Connection::Connection::Instance()->cache.getTopicsListReply = std::make_shared<Connection::GetTopicsListReply>();
    Connection::TopicsStatus& topic = topics->topics_status_list.emplace_back();
    topic.mst_topics_id = 99;
    topic.topics_category = Connection::TopicsCategoryType::Tips;
    EXPECT_THAT(Shown(LoadingType::Tips), testing::StartsWith("Tip|"));
}

TEST_F(LoadingScreen, KeepsTheDeviceAwakeOnlyWhileItIsThere) {
    SettingUtility::SetSleepTimeoutSecond(60);
    loading->Show(0);
    loading->Show(0);
    EXPECT_EQ(Screen::SleepTimeout(), SettingUtility::NeverSleep);
    loading->Hidden(0);
    EXPECT_EQ(Screen::SleepTimeout(), 60);
    loading->Hidden(0);
    loading->Show(0);  // shown again in the frame in which it was hidden
    Frames(3);
    EXPECT_TRUE(loading->IsShow());

    // A second loading screen, as stories have, restores the former state at its end.
    const auto second = UINowLoading::Create(loading->Host()->Parent());
    second->Show(0);
    second->Hidden(0);
    EXPECT_EQ(Screen::SleepTimeout(), SettingUtility::NeverSleep);
    Scenes::Load("Lumeth");  // the scene changes while the loading screen is shown
    Frames(2);
    EXPECT_EQ(Screen::SleepTimeout(), 60);
}
