// The functions that answer the game's calls. A call for which there is no function gets an empty reply.
#pragma once
#include <map>
#include <random>
#include <stdexcept>
#include <string>

#include "engine/data/Json.h"
#include "standin/Accounts.h"
#include "standin/ContentFiles.h"
#include "wire/ErrorCodes.h"
#include "wire/Methods.h"

namespace StandIn {

// Raised by a call in place of an answer.
struct CallError : std::runtime_error {
    int code;

    explicit CallError(int code) : std::runtime_error("error " + std::to_string(code)), code(code) {}
};

// One call under way, or the request for a web page.
struct Session {
    World& world;
    Accounts& accounts;
    ContentFiles& content;
    std::string root;  // the server's address
    DateTime now;
    std::mt19937& chance;
    Player* player;            // who calls; null if unknown, as for most calls before a login
    int actionCount = 1;       // how often missions count this call; 0, for example, for a story that was read before
    bool reportsNews = false;  // set by a query that reports news only once: unless batched, its reply is stored, so a retry gets it, too

    Player& You() const;  // raises an error if the caller is unknown
};

class Calls {
public:
    Calls();

    // Returns the reply record as JSON, or raises a CallError.
    std::string Answer(const std::string& method, Session& session, const JsonValue& arguments) const;

    bool Knows(std::string_view method) const { return answers_.contains(method); }

    //   calls.On(UserService::GetSelf, [](Session& session, const GetSelfArgs&) { return session.You().self; });
    template <class Args, class Reply>
    void On(const Ovra::Connection::Method::Call<Args, Reply>& method, std::type_identity_t<Reply (*)(Session&, const Args&)> answer) {
        answers_[method.name] = {reinterpret_cast<Any>(answer), [](Any call, Session& session, const JsonValue& arguments) {
                                     return Json::Write(reinterpret_cast<Reply (*)(Session&, const Args&)>(call)(session, arguments.Read<Args>()));
                                 }};
    }

private:
    using Any = void (*)();
    struct Entry {  // plain function pointers: hundreds of std::function types would compile slowly
        Any call;
        std::string (*run)(Any call, Session&, const JsonValue& arguments);
    };
    std::map<std::string, Entry, std::less<>> answers_;
};

// ---- one function for each family of calls, defined in standin/calls ----
void AddAccountCalls(Calls& calls);
void AddCardCalls(Calls& calls);
void AddCoinGashaCalls(Calls& calls);
void AddEventCalls(Calls& calls);
void AddGashaCalls(Calls& calls);
void AddGrowthCalls(Calls& calls);
void AddHomeCalls(Calls& calls);
void AddItemCalls(Calls& calls);
void AddJobCalls(Calls& calls);
void AddLiveCalls(Calls& calls);
void AddLoungeCalls(Calls& calls);
void AddMissionCalls(Calls& calls);
void AddNoticeCalls(Calls& calls);
void AddOfferCalls(Calls& calls);
void AddPaymentCalls(Calls& calls);
void AddPhoneCalls(Calls& calls);
void AddPresentCalls(Calls& calls);
void AddSocialCalls(Calls& calls);
void AddSongCalls(Calls& calls);
void AddStoryCalls(Calls& calls);

}  // namespace StandIn
