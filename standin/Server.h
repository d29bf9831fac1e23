// A game server and its content server for one machine, on the loopback address alone.
//
//   POST auth/<call>, rpc/<call>, rpc/MakeCacheBatchRequest[_label]   the game's calls
//   GET, HEAD assets/<file>                                           the catalogue and the bundles
//   GET web/<page>, pictures/<file>                                   web pages, and pictures of banners and cards
//   POST control                                                      test commands, if the options allow them: see Faults.h
//                                                                     "time now+1d" moves the clock, "time season+14d" to the next such moment
//                                                                     "data now" brings new master data at such a moment
//                                                                     "give 71 9" gives each player so many of an item
//                                                                     "luck 3" settles what is drawn by lot from then on
#pragma once
#include <mutex>
#include <string>

#include "engine/link/HttpServer.h"
#include "standin/Calls.h"
#include "standin/Faults.h"

namespace StandIn {

class Server {
public:
    struct Options {
        std::string texts;    // as in content/server
        std::string bundles;  // the packed ones, with their catalogue
        std::string state;    // the players' files
        int port = 0;         // 0: any free one
        bool hasTutorial = false;  // new players start with the tutorial. Otherwise they own what one collects in some weeks
        std::string pictures;
        int seed = 0;  // of the random generator; 0: a random one
        int experience = 0;  // of new players
        bool takesOrders = false;  // also by "control"
    };
    explicit Server(const Options& options);

    std::string Address() const { return http_.Address(); }
    bool Order(std::string_view line);

    std::vector<std::string> TakeLog();  // the calls received since the last TakeLog, in order; the items of a batch follow it

private:
    void Answer(const HttpServer::Request& request, HttpServer::Answer& answer);
    void AnswerCall(const HttpServer::Request& request, HttpServer::Answer& answer);
    void AnswerFile(const HttpServer::Request& request, HttpServer::Answer& answer);
    void Note(const std::string& call);
    bool GiveAll(std::string_view line);
    std::string Run(const JsonValue& envelope, Player* player, std::string_view body);  // empty body: an item of a batch
    Session SessionOf(Player* player);
    DateTime Now() const { return DateTime::UtcNow() + ahead_; }
    World ReadWorld() const;
    void Remember(const std::string& call);

    const Options options_;
    TimeSpan ahead_;
    World world_;
    Accounts accounts_;
    ContentFiles content_;
    Faults faults_;
    Calls calls_;
    std::mt19937 chance_{std::random_device()()};
    std::string dataDate_;  // when new master data last arrived; "": never
    std::vector<std::string> log_;
    std::mutex lock_;  // one call at a time
    HttpServer http_;  // last member: it starts to answer as soon as it is constructed
};

// Sends a page of the game's web site as HTML; most are files in the folder. The page "transfer" lets anybody who can reach the
// server take over any linked account: run it for one user only.
void SendWebPage(Session& session, const std::string& folder, const std::string& path, const std::string& query, HttpServer::Answer& answer);

}  // namespace StandIn
