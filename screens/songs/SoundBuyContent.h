// The shop for songs: what is on sale, what it costs, a taste of each, and the purchase.
#pragma once
#include "engine/core/DateTime.h"
#include "frame/popups/ViewPopupContentBase.h"
#include "wire/Lives.h"

class Text;

namespace Vyxo::CustomGUI {
class VyxoScroll;
}

namespace Ovra {

class SpritePack;

class SoundBuyContent : public ViewPopupContentBase {
    COMPONENT(SoundBuyContent, ViewPopupContentBase)
public:
    static Routine Open();  // nothing opens without the list, unless the shop is closed
    static bool HasList() { return firstErrorCode == 0; }

    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<SceneObject> irEmpryMsg_;      // in place of the list
    Ref<Text> irPaidJewelNum_, irFreeJewelNum_;
    Ref<SceneObject> irInputBlocker_;  // takes every touch while something is being bought

    void Initialize() override;
    void Terminate() override;

    // Those that the player lacks first, then by the begin of their sale, the latest first.
    static void SortSongs(std::vector<Connection::SalesSongStatus>& songs);

private:
    using Song = Connection::SalesSongStatus;

    static RoutineOf<int> CommGetSoundList();  // these two tell the error, 0 without one
    RoutineOf<int> CommBuySong(Song song);
    static bool IsMaintenanceErrorCode(int errorCode);
    static bool IsBuySongErrorCode(int errorCode);

    void ShowSongList(int errorCode);
    void SetJewelNum();
    void RefreshElementEvent(int iElementIndex, SceneObject* iElementObject);

    Routine OnBuyButtonClickEvent(Song song);
    RoutineOf<bool> Confirm(Song song);
    Routine BuySong(Song song);

    static std::vector<Song> soundData_;
    static int firstErrorCode;

    DateTime lastOpenedDateTime_;
    Asset<SpritePack> songTypeIcon_;
};

}  // namespace Ovra
