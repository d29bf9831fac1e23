// The shop for songs: the songs on sale, their prices and previews, and the purchase.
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
    static Routine Open();  // opens only if the list can be fetched, or to tell that the shop is closed
    static bool HasList() { return firstErrorCode == 0; }

    Ref<Vyxo::CustomGUI::VyxoScroll> irScroll_;
    Ref<SceneObject> irEmpryMsg_;  // shown in place of the list if it is empty or the shop is closed
    Ref<Text> irPaidJewelNum_, irFreeJewelNum_;
    Ref<SceneObject> irInputBlocker_;  // keeps touches from this popup while something is being bought

    void Initialize() override;
    void Terminate() override;

    // Songs that the player lacks come first. In both groups, the latest offers come first.
    static void SortSongs(std::vector<Connection::SalesSongStatus>& songs);

private:
    using Song = Connection::SalesSongStatus;

    static RoutineOf<int> CommGetSoundList();  // this and CommBuySong return the error code, or 0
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
