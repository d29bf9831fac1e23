// Checks the files of content/server strictly: what the normal reader would ignore is an error here, reported with file and line.
#pragma once
#include <map>
#include <set>
#include <string>

#include "engine/data/JsonValue.h"
#include "standin/World.h"

namespace StandIn {

class WorldCheck {
public:
    explicit WorldCheck(const std::string& content) : content_(content) {}  // the folder that holds server/ and texts/
    std::set<std::string> Faults();                                         // "file:line: what"
    std::set<std::string> MissingMembers() const;                           // members of World that no file sets; call Faults first

private:
    using Texts = std::set<std::string, std::less<>>;

    JsonValue ReadFile(const std::string& file);
    void Read(const std::string& folder);
    void Index(const JsonValue& world);
    void CheckLists(const JsonValue& record, const std::string& around, std::set<std::string>& known);
    void Check(const JsonValue& value, const TypeInfo& type, std::string_view member);
    void CheckRecord(const JsonValue& value, const ClassInfo& info);
    void CheckText(const JsonValue& value, std::string_view member);
    void CheckMeasure(const JsonValue& value, const std::string& measure);
    void CheckJump(const JsonValue& value, const std::string& jump, bool isOfBanner);
    void CheckNumber(const JsonValue& value, const TypeInfo& type, std::string_view member);
    std::map<std::string, std::string> CheckDuplicates(const JsonValue& record);  // finds numbers used twice; returns all numbers with their places
    void CheckTimes(const JsonValue& record);
    void CheckIdol(const JsonValue& record);

    void CheckPanels(const JsonValue& panels);
    void CheckSongs(const JsonValue& songs);
    void CheckGoods(const JsonValue& world);
    void CheckDivisors(const JsonValue& world);
    void CheckOwnMembers(const JsonValue& world);
    void CheckTurns(const JsonValue& events);
    void CheckPrices(const JsonValue& gashas);
    void CheckPlaces(const JsonValue& gashas);
    bool Overlap(const JsonValue& gasha, const JsonValue& other) const;
    void CheckMissions(const JsonValue& missions);
    void CheckJobs(const JsonValue& stories);
    void CheckLounges(const JsonValue& lounges);
    void CheckProducers(const JsonValue& producers, const World& world);
    void CheckMails(const JsonValue& world);
    void CheckChapters(const JsonValue& world);
    void CheckFigures(const JsonValue& world);
    void CheckWorld(const JsonValue& world);
    void CheckReferences();

    std::string PlaceOf(const JsonValue& value) const;
    void Add(const JsonValue& value, const std::string& what);

    const std::string content_;
    const Calendar calendar_{DateTime(2026, 1, 1)};        // the day doesn't matter
    std::map<std::string, JsonValue> worlds_;              // by file
    JsonValue figures_;                                    // content/figures/costumes.json
    std::string file_;                                     // the file that is being checked
    Texts texts_;                                          // keys of the texts in texts/mb
    std::map<std::string, JsonValue> idols_;               // by number
    std::map<int64_t, JsonValue> jobs_;                    // by number
    std::set<int64_t> events_, eventSongs_;                // those of event_master_list
    std::map<std::string, std::string> numbers_;           // all numbers that the files define, such as "mst_song_id 5", with their places
    std::set<std::pair<std::string, std::string>> named_;  // places that refer to a number, and the number
    std::set<std::string> faults_;
};

}  // namespace StandIn
