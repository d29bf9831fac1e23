/*
 * Looks up which cached replies a server call makes stale, and returns them as one bit mask.
 * ConnectionManager::Run asks for the mask after a successful call and adds it to the bits it has
 * gathered, which a later batch fetches. A method without a row counts as changing nothing. So a
 * new call that alters cached data needs a row here, or screens go on showing the old values until
 * something else refreshes them.
 */
#include "net/CallEffects.h"

#include <algorithm>

#include "net/Connection.h"
#include "wire/Methods.h"

namespace Ovra::Connection {

using namespace Method;
using Flag = Connection::MakeCacheFlag;

// Each method should have a single row that names all its changes: the search stops at the first
// match, so a second row for the same method would have no effect.
struct CallEffect {
    // The view doesn't own its text, so the name must last as long as the table; the rows take it
    // from the constants in Method.
    std::string_view method;
    // The flags are joined with OR: a normal lesson has Self and ItemList, 0x1 | 0x8 = 0x9.
    uint32_t changes;
};

// A new card gives its idol a costume. A player who already has the card usually gets items instead.
static constexpr uint32_t NewCard = Flag::ItemList | Flag::IdolList;

// GetSelfLounge is listed although it is read-only: a lounge may have accepted the player since the last refresh.
static constexpr CallEffect CallEffects[] = {
    // ---- lives and jobs ----
    {LiveService::StartSong, Flag::Self},
    {LiveService::ContinueSong, Flag::Jewel},
    {LiveService::FinishSong, Flag::Self | Flag::StoryList | Flag::GashaMedal | Flag::EventMacaroon},
    {LiveService::BreakSong, Flag::Self | Flag::ItemList | Flag::SongList | Flag::Jewel | Flag::EventMacaroon},
    {LiveService::StartRehearsal, Flag::Self},
    {LiveService::FinishRehearsal, Flag::Self},
    {LiveService::BreakRehearsal, Flag::Self | Flag::SongList},
    {JobService::FinishJob, Flag::Self | Flag::CardList | Flag::ItemList | Flag::IdolList | Flag::GashaMedal},
    // ---- cards ----
    {LessonService::NormalLesson, Flag::Self | Flag::ItemList},
    {LessonService::MasterLesson, Flag::ItemList | Flag::IdolList},
    {LessonService::AwakeLesson, Flag::ItemList | Flag::IdolList},
    {GashaService::CastGasha, NewCard | Flag::GashaMedal | Flag::Jewel | Flag::BannerList},
    {GashaService::CastGashaTicket, NewCard},
    {SelectionTicketService::UseSelectionTicket, NewCard},
    // ---- goods; some of them become live tickets, whose number is in Self ----
    {SelectionTicketService::BuyTicket, Flag::Self | Flag::ItemList | Flag::Jewel},
    {EventService::CastCoinGasha, Flag::Self | Flag::ItemList | Flag::Jewel},
    {SongService::BuySong, Flag::Jewel},
    {UserService::RecoverVitalityByItem, Flag::Self | Flag::ItemList},
    {UserService::RecoverVitalityByJewel, Flag::Self | Flag::ItemList | Flag::Jewel},
    {PresentService::ReceivePresent, NewCard | Flag::Self | Flag::GashaMedal | Flag::Jewel | Flag::BannerList},
    {EventLoginBonusService::ExecuteEventLoginBonus, Flag::Self | Flag::ItemList | Flag::Jewel | Flag::EventMacaroon | Flag::BannerList},
    // ---- stories, talks and mails ----
    {LumethService::FinishContact, Flag::Self | Flag::ItemList | Flag::IdolList | Flag::GashaMedal},
    {StoryService::FinishMainStory, Flag::Self | Flag::ItemList | Flag::SongList | Flag::StoryList | Flag::Jewel},
    {StoryService::FinishCostumeAdv, Flag::Self | Flag::ItemList | Flag::IdolList | Flag::Jewel},
    {StoryService::FinishMemorial, Flag::Self | Flag::ItemList | Flag::IdolList | Flag::Jewel},
    {StoryService::FinishEpisode, Flag::Self | Flag::ItemList | Flag::IdolList | Flag::Jewel},
    {StoryService::FinishSpecialStory, Flag::Self | Flag::ItemList | Flag::Jewel | Flag::SpecialStoryList},
    {EventService::FinishEventStory, Flag::Self | Flag::ItemList | Flag::Jewel | Flag::EventStoryList},
    {MailService::ReadMail, Flag::IdolList},
    {BlogService::LikeBlog, Flag::IdolList},
    // ---- the player and her lounge ----
    {UserService::SetSelfProfile, Flag::Self},
    {LoungeService::GetSelfLounge, Flag::Self},
    {LoungeService::CreateLounge, Flag::Self},
    {LoungeService::SetLoungeInfo, Flag::Self},
    {LoungeService::JoinLounge, Flag::Self},
    {LoungeService::LeaveLounge, Flag::Self},
    {LoungeService::DeleteLounge, Flag::Self},
};

// The comparison is exact, so the name must be spelled as in Method, with nothing before or after
// it.
uint32_t ChangedBy(std::string_view method) {
    const auto effect = std::ranges::find(CallEffects, method, &CallEffect::method);
    // Buying a song gives 0x8000, the bit for jewels. A method that isn't listed gives 0, which
    // leaves the caller's gathered bits unchanged when it is added with OR.
    return effect == std::end(CallEffects) ? 0 : effect->changes;
}

}  // namespace Ovra::Connection
