// Hands out idols in turn instead of by lot, so that few models have to be loaded at a time: each room has a window of ten
// of them, which moves on with each change of rooms. Idols that live in a room stand before the others.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "ui/core/SceneBehaviourSingleton.h"

namespace Ovra {

class LumethCharacterScheduler : public Vyxo::SceneBehaviourSingleton<LumethCharacterScheduler> {
    COMPONENT(LumethCharacterScheduler, SceneBehaviour)
public:
    class DispatchQueue {
    public:
        struct Chara {
            std::string id;          // her code
            int regident_room = -1;  // where she lives
        };

        static constexpr int haunt_max = 10;

        void Clear();  // all idols; then their rooms are set
        void Start();  // puts those who live somewhere first
        void ChangeRoom(int room_index);
        Chara* GetFront() { return GetChara(next); }
        int GetFrontIndex() const { return next; }
        void Progress();

        int GetRegidentCount() const { return resident_start < 0 ? 0 : resident_end - resident_start; }
        Chara* GetResident(int index) { return resident_start + index < resident_end ? GetChara(resident_start + index) : nullptr; }
        int GetCurrentRoomIndex() const { return current_room_index; }
        int GetCharaCount() const { return int(charas.size()); }
        int GetActiveStartCharaIndex() const { return active_start; }
        int GetActiveEndCharaIndex() const { return active_end; }  // behind the last; before the start when it wraps
        Chara* FindChara(std::string_view chr_id);
        Chara* GetChara(int index) { return index >= 0 && index < GetCharaCount() ? &charas[index] : nullptr; }

    private:
        std::vector<Chara> charas;
        int current_room_index = 0;
        int active_start = -1, active_end = -1, next = -1;
        int haunt_start = -1;  // from here on they take turns
        int resident_start = -1, resident_end = -1;
    };

    DispatchQueue& GetDispatchQueue() { return dispatch_queue; }

    void OnWake() override { dispatch_queue.Clear(); }

private:
    DispatchQueue dispatch_queue;
};

}  // namespace Ovra
