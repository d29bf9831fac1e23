// Looks up the player's stories, their titles and pictures. StoryStart.h starts a story.
//
// Spans and pointers into the cached server replies are valid until the next refresh; a shared_ptr keeps its reply alive.
#pragma once
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "assets/SpriteAssetManager.h"
#include "engine/core/Routine.h"
#include "wire/Common.h"
#include "wire/Enums.h"

class Image;

namespace Ovra::Connection {
struct EventStoryStatus;
struct MainStoryStatus;
struct SpecialStoryStatus;
struct TopicsStatus;
}  // namespace Ovra::Connection

namespace Ovra::StoryUtility {

using Connection::CostumeAdvStatus;
using Connection::EpisodeStatus;
using Connection::EventStoryStatus;
using Connection::MainStoryStatus;
using Connection::MemorialStatus;
using Connection::RewardItemStatus;
using Connection::SpecialStoryStatus;

// ---- lists: empty before the server's replies have come ----

std::span<MainStoryStatus> GetMainStoryStatusList();
std::span<MemorialStatus> GetMemorialStatusList();
std::vector<MemorialStatus> GetMemorialStatusList(int iIdolId);
std::vector<EpisodeStatus> GetEpisodeList();  // only the episodes of cards that the player owns
std::vector<EpisodeStatus> GetEpisodelList(int iIdolId);
std::span<CostumeAdvStatus> GetBlogStoryList();
std::span<EventStoryStatus> GetEventStoryStatusList();
std::span<SpecialStoryStatus> GetExtraStoryStatusList();
Routine RequestEventStoryStatusList(std::function<void(std::span<EventStoryStatus>)> callback = {});

// ---- single records: null without a match. Before the server's reply has come: an empty record, for main stories null ----

const MainStoryStatus* GetMainStoryStatus(int iMstId, Connection::Chapter iChapter);
std::shared_ptr<MemorialStatus> GetMemorial(int iId);
std::shared_ptr<EpisodeStatus> GetEpisode(int iCardId);
std::shared_ptr<CostumeAdvStatus> GetBlogStory(int iCardId);
std::shared_ptr<EventStoryStatus> GetEventStory(int iEventId, int iNumber);
std::shared_ptr<SpecialStoryStatus> GetExtraStory(int iExtraId, int iNumber);

// ---- titles: a "title bundle" has the story's texts, whose keys begin with the bundle's name. Number 0 is an event's introduction. ----

std::string GetMainStoryTitleBundleName(int story, Connection::Chapter chapter);
std::string GetEpisodeTitleBundleName(int iCardId);  // empty if the player doesn't own the card
std::string GetBlogTitleBundleName(int iCardId);     // empty if the player doesn't own the card
std::string GetEventStoryTitleBundleName(int eventId, int number);
std::string GetEventStoryTitle(int mstEventId, int number);
std::string GetEventStoryNumberText(int eventId, int number);  // "Story 2"; "Prologue" for number 0, "Afterwards" for the last one
std::string GetExtraStoryTitleBundleName(int extraId, std::string_view cueName, int number);
std::string GetExtraStoryTitle(int extraId, std::string_view cueName, int number);

// ---- pictures: the image is empty until its picture has loaded ----

void AttachMainStoryThumbSprite(int iStoryId, int iChapter, Image* iTarget);
SpriteAssetManager::SharedData GetMainStoryThumbSpriteData(int iStoryId, int iChapter);  // the result's sprite is set once it has loaded
void AttachEventStoryTitleThumbSprite(int iEventId, Image* iTarget);
void AttachEventStoryThumbSprite(int iEventId, int storyNumber, Image* iTarget);
void AttachExtraStoryTitleThumbSprite(int iExtraId, Image* iTarget);
void AttachExtraStoryThumbSprite(int iExtraId, int storyNumber, Image* iTarget);
// A "hitokoma" is a topic that consists of one small comic.
void AttachHitokomaSprite(int iTopicId, Image* iTarget);
Asset<Sprite> GetHitokomaSprite(int iTopicId);  // null until it has been loaded
Routine LoadCardSprites(std::vector<int> iList);
inline Routine LoadHitokomaSprite(int iTopicId) { return LoadCardSprites({iTopicId}); }

// ---- NEW marks ----

bool IsIdolTopic(const Connection::TopicsStatus& topic);
bool IsLumethTopic(const Connection::TopicsStatus& topic);  // about the theatre, not about one idol
bool IsHitokoma(const Connection::TopicsStatus& topic);

bool IsNewIdol();
bool IsNewTopic();
bool IsNewEvent();
bool IsNewExtra();

}  // namespace Ovra::StoryUtility
