#include "catalog/IdolUtility.h"
#include "catalog/SongUtility.h"
#include "engine/core/Random.h"
#include "tests/live/scene/LiveScene.h"

namespace Ovra::Live {

TEST_F(LiveScene, AnyFiveDanceInAnyDresses) {
    constexpr std::pair<const char*, int> dresses[] = {{"sr", 1}, {"sr", 101}, {"sr", 201}, {"ss", 1}, {"ex", 2}, {"tr", 1}};
    Random::Seed(3);
    std::vector<Connection::IdolStatus> idols(IdolUtility::GetStatusList().begin(), IdolUtility::GetStatusList().end());
    for (const Connection::SongStatus& song : SongUtility::GetStatusList()) {
        LiveTrial::Fill(Param(), song.mst_song_id, 2, 0);
        Param().liveVisualMode = VisualMode::UltraSimple3D;
        std::string unit;
        for (size_t i = 0; i < Param().idolIds.size(); ++i) {
            std::swap(idols[i], idols[size_t(Random::Int(int(i), int(idols.size())))]);
            Param().idolIds[i] = idols[i].mst_idol_id;
            std::tie(Param().costumeName[i], Param().costumeNumber[i]) = dresses[Random::Int(0, std::size(dresses))];
            unit += idols[i].resource_id + " " + Param().costumeName[i] + std::to_string(Param().costumeNumber[i]) + ", ";
        }
        SCOPED_TRACE(unit);
        Load();
        if (HasFatalFailure()) return;
        Scenes::Load("Lumeth");
        Frames(3);
    }
}

}  // namespace Ovra::Live
