// The batch request that refreshes the cached replies.
#include <algorithm>

#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Workers.h"
#include "engine/data/Json.h"
#include "engine/link/HttpRequest.h"
#include "net/API.h"
#include "net/Connection.h"
#include "net/Records.h"
#include "net/RequestWriter.h"
#include "wire/BodyCipher.h"
#include "wire/Methods.h"

namespace Ovra::Connection {
namespace {

// The error code starts as ParseError, so an item that was asked for but is absent from the
// server's list counts as failed.
struct ItemReply {
    int errorCode = ErrorClient::ParseError;
    std::shared_ptr<void> record;
};

// Describes one cached reply without its type: the function pointers hide Args and Reply, so that
// all kinds fit into one constant table. The record travels as shared_ptr<void> between read and
// store, and both must come from the same Make call for the cast back to be valid.
struct Item {
    uint32_t flag;
    const char* method;
    const char* id;
    std::string (*write)(const Item&);
    ItemReply (*read)(const JsonValue&);
    void (*store)(Cache&, std::shared_ptr<void>);
    // Tells whether the cache still has an older reply to fall back on.
    bool (*isKept)(const Cache&);
};

// Slot is a template argument rather than a parameter, so the lambdas can use it without a
// capture. With a capture they couldn't become plain function pointers.
template <auto Slot, class Args, class Reply>
constexpr Item Make(uint32_t flag, const Method::Call<Args, Reply>& method, const char* id) {
    return {flag,
            method.name,
            id,
            [](const Item& item) { return RequestWriter::CreateJsonRequest(item.method, Args(), item.id); },
            [](const JsonValue& text) -> ItemReply {
                auto response = text.Read<JsonResponse<Reply>>();
                // A record is made even if the server refused the item; MakeCache looks at the
                // code first and then drops it.
                return {response.GetErrorCode(), std::make_shared<Reply>(std::move(response.result))};
            },
            [](Cache& cache, std::shared_ptr<void> record) { cache.*Slot = std::static_pointer_cast<Reply>(std::move(record)); },
            [](const Cache& cache) { return bool(cache.*Slot); }};
}

using namespace Method;
using Flag = Connection::MakeCacheFlag;

// Replies with the player's own data, which the game needs. It is no error if the server refuses one of the others.
constexpr uint32_t Own = Flag::Self | Flag::GameSetting | Flag::CardList | Flag::IdolList | Flag::ItemList | Flag::UnitList | Flag::StoryList |
                         Flag::Jewel | Flag::GashaMedal;

// All cached replies, in the order in which they are requested and stored.
constexpr Item Items[] = {
    Make<&Cache::getSelfReply>(Flag::Self, UserService::GetSelf, "Self"),
    Make<&Cache::getCardListReply>(Flag::CardList, CardService::GetCardList, "CardList"),
    Make<&Cache::getItemListReply>(Flag::ItemList, ItemService::GetItemList, "ItemList"),
    Make<&Cache::getEventListReply>(Flag::EventList, EventService::GetEventList, "EventList"),
    Make<&Cache::getIdolListReply>(Flag::IdolList, IdolService::GetIdolList, "IdolList"),
    Make<&Cache::getGashaListReply>(Flag::GashaList, GashaService::GetGashaList, "GashaList"),
    Make<&Cache::getJobListReply>(Flag::JobList, JobService::GetJobList, "JobList"),
    Make<&Cache::getSongListReply>(Flag::SongList, SongService::GetSongList, "SongList"),
    Make<&Cache::getUnitListReply>(Flag::UnitList, UnitService::GetUnitList, "UnitList"),
    Make<&Cache::getStoryListReply>(Flag::StoryList, StoryService::GetStoryList, "StoryList"),
    Make<&Cache::getSettingReply>(Flag::GameSetting, GameSettingService::GetSetting, "Setting"),
    Make<&Cache::getCampaignListReply>(Flag::CampaignList, CampaignService::GetCampaignList, "CampaignList"),
    Make<&Cache::getGashaMedalReply>(Flag::GashaMedal, GashaMedalService::GetGashaMedal, "GashaMedal"),
    Make<&Cache::getJewelReply>(Flag::Jewel, JewelService::GetJewel, "Jewel"),
    Make<&Cache::getItemDaysReply>(Flag::ItemDays, GameSettingService::GetItemDays, "ItemDays"),
    Make<&Cache::getRecordTimeListReply>(Flag::RecordTimeList, UserService::GetRecordTimeList, "RecordTimeList"),
    Make<&Cache::getTopicsListReply>(Flag::TopicsList, StoryService::GetTopicsList, "TopicsList"),
    Make<&Cache::getMapLevelReply>(Flag::MapLevel, OfferService::GetMapLevel, "MapLevel"),
    Make<&Cache::getBannerListReply>(Flag::BannerList, BannerService::GetBannerList, "BannerList"),
    Make<&Cache::getMissionListReply>(Flag::MissionList, MissionService::GetMissionList, "MissionList"),
    Make<&Cache::getEventLiveInfoReply>(Flag::EventLiveInfo, EventService::GetEventLiveInfo, "EventLiveInfo"),
    Make<&Cache::getEventMacaroonReply>(Flag::EventMacaroon, EventService::GetEventMacaroon, "EventMacaroon"),
    Make<&Cache::getEventStoryListReply>(Flag::EventStoryList, EventService::GetEventStoryList, "EventStoryList"),
    Make<&Cache::getSpecialStoryListReply>(Flag::SpecialStoryList, StoryService::GetSpecialStoryList, "SpecialStoryList"),
};

// The error code concerns the list as a whole. The items have the order of the request, whatever
// the order of the reply, and carry their own codes.
struct BatchReply {
    int errorCode = 0;
    std::vector<ItemReply> items;
};

// Reads a list of replies, and finds the Item of each by its id. At login the list has megabytes, so this runs on a worker thread.
BatchReply ReadBatch(const HttpResponse& response, const std::vector<const Item*>& asked) {
    const auto json = BodyCipher::DecryptStringFromBytes(response.data, BodyCipher::BatchEnd);
    if (!json) return {ErrorClient::DecryptError, {}};
    BatchReply reply;
    try {
        const JsonValue list = JsonValue::Parse(*json);
        if (!list.IsList()) return {ErrorClient::ParseError, {}};
        reply.items.resize(asked.size());
        std::vector<std::string_view> ids;
        for (const JsonValue& text : list) {
            const std::string_view id = text["id"].Text();
            // A missing or repeated id spoils the whole list: with two entries called "Self",
            // nothing would tell which one to store.
            if (!text["id"].IsText() || std::ranges::find(ids, id) != ids.end()) return {ErrorClient::ParseError, {}};
            ids.push_back(id);
            // The position in the request decides the place of the result: if Self and Jewel were
            // asked for, the id "Jewel" goes to index 1 even if it arrives first. Unknown ids are
            // skipped.
            const auto item = std::ranges::find(asked, id, &Item::id);
            if (item != asked.end()) reply.items[size_t(item - asked.begin())] = (*item)->read(text);
        }
    } catch (const JsonError&) {
        // A JsonError in one entry discards the entries read before it too, so MakeCache gets no
        // partial list.
        return {ErrorClient::ParseError, {}};
    }
    return reply;
}

}  // namespace

// Writes to the cache only after a whole reply has been read and no call has changed the state
// meanwhile. If the request as a whole fails, the cached replies stay as they were and errorCode
// tells why. Both pointers are written after suspensions, so their targets must live until the
// routine ends.
Routine Connection::MakeCache(uint32_t flag, std::string label, int* errorCode, uint32_t* refused) {
    std::vector<const Item*> asked;
    std::string body;
    for (const Item& item : Items) {
        // With flag 0x8 and an earlier refusal of 0x4, both the item list and the card list are
        // requested.
        if (!((flag | cache.refused) & item.flag)) continue;
        asked.push_back(&item);
        body += (body.empty() ? "" : ",") + item.write(item);
    }
    BatchReply reply;
    // The -1 differs from the counter's start at 0, so the request is sent at least once. If
    // NoteStateChange raises the counter from 4 to 5 during the wait, the reply may describe the
    // state before that change; 4 and 5 differ, and the same body is sent again.
    for (int before = -1; before != stateChanges_;) {
        before = stateChanges_;
        const RequestHandle request = RequestWriter::CreateRequest(API::GetRpcURL() + "/MakeCacheBatchRequest" + (label.empty() ? "" : "_" + label));
        request->SetBody(BodyCipher::EncryptStringToBytes("[" + body + "]"));
        request->Send();
        co_await StartConnectionCoroutine(request);

        *errorCode = API::GetClientErrorFromResponse(*request);
        if (*errorCode) co_return;
        // The worker gets its own copies, so it doesn't depend on the variables of this routine,
        // which may be stopped meanwhile. The Item pointers lead to the constant table and stay
        // valid.
        auto work = Workers::Run([response = request->Response(), asked] { return ReadBatch(*response, asked); });
        co_await work;
        reply = std::move(work.Get());
        *errorCode = reply.errorCode;
        // Stays out of ReadBatch because it writes to the Connection singleton, which the worker
        // must not touch.
        if (!*errorCode) *errorCode = API::ReadHeaders(*request);
        if (*errorCode) co_return;
    }
    for (size_t i = 0; i < asked.size(); ++i) {
        const Item& item = *asked[i];
        const int code = reply.items[i].errorCode;
        if (!code) {
            // Without this, the item would be added to every later batch although it has arrived.
            cache.refused &= ~item.flag;
            item.store(cache, std::move(reply.items[i].record));
            continue;
        }
        // Makes the next batch ask for this item again, whatever flags its caller passes.
        cache.refused |= item.flag;
        Log::Warning(Format("MakeCache:[{0}] error. errorCode={1}", item.id, code));
        if (!(item.flag & Own)) continue;
        // The loop goes on after a refusal, so the remaining items are still stored. If several of
        // the player's own replies are refused and have no older copy, errorCode ends up with the
        // code of the last one.
        if (!item.isKept(cache)) *errorCode = code;
        else if (refused) *refused |= item.flag;
    }
    co_await NextFrame();
}

}  // namespace Ovra::Connection
