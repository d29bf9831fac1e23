// Objects in the rooms that depend on date and time: posters (the server names them), white boards, and the hands of clocks.
#pragma once
#include <string>
#include <vector>

#include "rooms/LumethLoadUtil.h"
#include "session/RoomObjects.h"

class Texture;

namespace Ovra::Lumeth::Home {

// Shows the poster for the present time, chosen once, when the room is loaded. If there is none, the scene's picture stays.
class PosterObject : public SceneBehaviour {
    COMPONENT(PosterObject, SceneBehaviour)
public:
    using PosterData = Home::PosterData;

    void AddPosterData(const PosterData& data) { posterDataList_.push_back(data); }
    // The first poster whose period includes `now`, or null.
    static const PosterData* Find(const std::vector<PosterData>& list, DateTime now);

    void OnStart() override { StartRoutine(Show()); }

private:
    Routine Show();

    std::vector<PosterData> posterDataList_;
};

// The white boards' pictures for special days. Each sheet is for one room.
class WhiteboardTable : public Object {
    OBJECT(WhiteboardTable, void)
public:
    struct Param {
        RECORD(Param)
        int month = 0, day = 0;
        std::string assetName;
    };
    struct Sheet {
        RECORD(Sheet)
        std::string name;
        std::vector<Param> list;
    };
    std::vector<Sheet> sheets;

    std::string Find(std::string_view room_name, int month, int day) const;
};

// Shows the picture for today's date. If there is none, shows one of three, chosen at random each day.
class WhiteBoard : public SceneBehaviour {
    COMPONENT(WhiteBoard, SceneBehaviour)
public:
    void SetRoomId(int room_id) { roomId_ = room_id; }
    void SetDate(int month, int day) { targetMonth_ = month, targetDay_ = day; }

    void OnStart() override { StartRoutine(Show()); }

private:
    Routine Show();
    Routine ApplyDailyImage(int month, int day);
    Routine ApplyRandomImage(int tex_id);
    Routine ApplyImage(std::string asset_name);

    int roomId_ = 1, targetMonth_ = 0, targetDay_ = 0;
    Asset<Texture> newTex_;
};

// A clock hand that goes round `turns` times a day.
class ClockHand : public SceneBehaviour {
    COMPONENT(ClockHand, SceneBehaviour)
public:
    int turns = 2;

    void OnStep() override;
};

}  // namespace Ovra::Lumeth::Home
