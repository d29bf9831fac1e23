#include "home/screen/SceneTransitionView.h"

#include "catalog/ProfileUtility.h"
#include "engine/core/Scenes.h"
#include "home/scene/LumethLog.h"
#include "net/ConnectionManager.h"
#include "net/RequestWriter.h"
#include "shell/scenes/SceneTransitionManager.h"
#include "shell/views/UIManager.h"
#include "wire/Account.h"
#include "wire/Events.h"
#include "wire/Stories.h"

namespace Ovra::Lumeth {
namespace {

using Server = Connection::Connection;
using TargetScene = SceneTransitionTable::TargetScene;

// Who goes to the title before there is an answer hears of it after the next login: it goes out in the same bytes. What the server
// refuses is over.
template <class Reply, class Args>
Routine Send(Connection::RequestHandle& sent, std::optional<Args>& pending, Connection::Sent<Reply> (Connection::ServerCalls::*call)(Args),
             std::type_identity_t<std::function<void(const Reply&)>> onReply) {
    const Args args = *pending;
    const auto forget = [&] {
        pending.reset();
        sent = nullptr;
    };
    co_await ConnectionManager::Instance()->Request<Reply>(
        [&](Server& server) {
            sent = sent ? Connection::RequestWriter::SendAgain(*sent) : (server.*call)(args);
            return Connection::Sent<Reply>(sent);
        },
        0,
        [&](const Reply& reply) {
            forget();
            onReply(reply);
        },
        [&](int errorCode) {
            if (!Connection::IsConnectionError(errorCode)) forget();
            return true;
        });
}

template <class Reply>
auto Shared(const Reply& reply) { return std::make_shared<Reply>(reply); }

}  // namespace

Routine SceneTransitionView::OnInitialize() {
    if (SceneTransitionManager::GetCurrentTransitionId() == SceneTransitionTable::TID::None) {
        co_await EndOfFrame();
        CancelView = true;
        co_return;
    }
    const auto transitions = SceneTransitionManager::Instance();
    const TargetScene target = transitions->GetTargetScene();
    const auto data = GameData::Instance();
    if (data) co_await SendFinished(*data);  // what that brings waits for the home
    co_await transitions->ExecEnterFunc();

    switch (target) {
        case TargetScene::ADV: Scenes::LoadInBackground("LumethCommu"); break;
        case TargetScene::Live: Scenes::Load("LiveLoader"); break;
        case TargetScene::StorySelect: JumpView(Ovra::ViewType::StorySelect); break;
        case TargetScene::EventView: JumpView(data->contactInfo.viewType, true); break;
        default: JumpHome();
    }
    co_await EndOfFrame();
    CancelView = true;
}

Routine SceneTransitionView::SendFinished(GameData& data) {
    GameData::ApiRequest& pending = data.apiRequest;
    bool hasSent = false;
    if (pending.finishContactArgs) {
        hasSent = true;
        co_await Send(pending.sent, pending.finishContactArgs, &Server::FinishContact, [&](auto& reply) {
            data.rewardList.push_back({.contactReply = Shared(reply)});
        });
    }
    if (pending.finishEventStoryArgs) {
        hasSent = true;
        co_await Send(pending.sent, pending.finishEventStoryArgs, &Server::FinishEventStory, [&](auto& reply) {
            data.rewardList.push_back({.eventStoryReply = Shared(reply)});
        });
    }
    if (pending.finishMainStoryArgs) {
        hasSent = true;
        const bool isIntro = pending.finishMainStoryArgs->chapter == Connection::Chapter::Prologue;
        co_await Send(pending.sent, pending.finishMainStoryArgs, &Server::FinishMainStory, [&](auto& reply) {
            mConnection->UpdateSongListCache(reply.song);
            data.rewardList.push_back({.mainStoryReply = Shared(reply)});
            if (isIntro) data.openGotoMainStoryFlag = true;
        });
    }
    if (pending.finishCostumeAdvArgs) {
        hasSent = true;
        co_await Send(pending.sent, pending.finishCostumeAdvArgs, &Server::FinishCostumeAdv, [&](auto& reply) {
            data.rewardList.push_back({.costumeAdvReply = Shared(reply)});
        });
    }
    if (!hasSent) co_return;
    using Flag = Server::MakeCacheFlag;
    co_await ConnectionManager::Instance()->Refresh(
        Flag::Self | Flag::ItemList | Flag::IdolList | Flag::StoryList | Flag::GashaMedal | Flag::Jewel | Flag::EventStoryList, "SceneTransitionView");
    if (const auto log = Home::LumethLog::Instance()) co_await log->SendToServer();
}

// By way of what the player's new fans have brought about.
void SceneTransitionView::JumpHome() {
    const auto data = GameData::Instance();
    const auto self = ProfileUtility::GetSelf();
    const bool hasNewFans = data && self && self->lumeth_fan > data->prevHomeVisitFan;
    UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::Comic;
    JumpView(hasNewFans ? Ovra::ViewType::Offer : Ovra::ViewType::Home);
}

void SceneTransitionView::OnJumpViewing(Ovra::ViewType to) {
    if (to == Ovra::ViewType::Home) UIManager::Instance()->NowLoading->DisplayLoadingType = LoadingType::Comic;
}

}  // namespace Ovra::Lumeth

DESCRIBE(Ovra::Lumeth::SceneTransitionView)
