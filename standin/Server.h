// A game server and its content server for one machine, on the loopback address alone.
//
//   POST auth/<call>, rpc/<call>, rpc/MakeCacheBatchRequest[_label]   the game's calls
//   GET, HEAD assets/<file>                                           the catalogue and the bundles
//   GET web/<page>, pictures/<file>                                   web pages, and pictures such as banners and card icons
//   POST control                                                      test commands, if the options allow them:
//                                                                     "time now+1d" moves the clock forward by a day
//                                                                     "time season+14d" moves it to a season's 15th day
//                                                                     "data now" tells clients that new master data came at that moment
//                                                                     "give 71 9" gives each player 9 of item 71
//                                                                     "luck 3" seeds the random generator with 3
//                                                                     Faults.h describes the others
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
        std::string texts;         // folder of texts like those in content/server
        std::string bundles;       // folder of the packed bundles and their catalogue
        std::string state;         // folder of the players' files
        int port = 0;              // 0: any free port
        bool hasTutorial = false;  // new players start with the tutorial. Otherwise they own what one collects in some weeks
        std::string pictures;
        int seed = 0;              // seed of the random generator; 0: a random seed
        int experience = 0;        // experience points with which new players start
        bool takesOrders = false;  // accepts test commands sent to "control"
    };
    explicit Server(const Options& options);

    std::string Address() const { return http_.Address(); }
    bool Order(std::string_view line);

    std::vector<std::string> TakeLog();  // the calls received since the previous TakeLog, in order; a batch is followed by its calls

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
    std::string dataDate_;  // clients are told that new master data came at this time; "": nothing is told
    std::vector<std::string> log_;
    std::mutex lock_;  // only one call is executed at a time
    HttpServer http_;  // last member: it starts to answer as soon as it is constructed
};

// Answers a request for a page of the game's web site; some pages are files in the folder. The page "transfer" lets anybody who can
// reach the server take over any account: run the server for one user only.
void SendWebPage(Session& session, const std::string& folder, const std::string& path, const std::string& query, HttpServer::Answer& answer);

}  // namespace StandIn
