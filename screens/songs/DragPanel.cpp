/*
 * Turns pointer events on one jacket into moves of the whole row. A drag goes through Carousel,
 * while a tap or the wheel starts a tween in JacketManager directly. isClick_ and isDragged_
 * describe the current press, and OnPointerUp clears both.
 */
#include "screens/songs/DragPanel.h"

#include <cmath>

#include "engine/core/SceneObject.h"
#include "screens/songs/Carousel.h"
#include "screens/songs/JacketManager.h"
#include "ui/core/SystemSounds.h"
#include "ui/core/VyxoGUI.h"

namespace Ovra::Lumeth::SongSelect {
namespace {

void PlayCursorSE() { SystemSounds::Play("cursor_sys"); }
float CentreX(SceneObject* object) {
    const Rect rect = Vyxo::VyxoGUI(object).GetRootRect();
    return rect.x + rect.width / 2;
}

}  // namespace

void DragPanel::OnPointerDown(const PointerEvent&) {
    // A press while the row is being dragged never becomes a tap.
    if (Carousel::Instance()->IsStop()) isClick_ = true;
}

void DragPanel::OnBeginDrag(const PointerEvent&) {
    const auto jackets = JacketManager::Instance();
    // A new drag needs a resting row and at least two songs.
    if (!Carousel::Instance()->IsStop() || isDragged_ || jackets->IsOnDrag() || jackets->GetSongList().size() < 2) return;
    PlayCursorSE();
    isDragged_ = true;
    Carousel::Instance()->BeginDrag();
}

void DragPanel::OnDrag(const PointerEvent& event) {
    // Divides by the parent's scale to get its own units: at scale 0.5, a movement of 30 shifts
    // the row by 60.
    if (isDragged_) JacketManager::Instance()->TranslateJacketX(event.movement.x / Host()->Parent()->place.Scale().x);
}

void DragPanel::OnEndDrag(const PointerEvent&) { Carousel::Instance()->EndDrag(); }

void DragPanel::OnPointerUp(const PointerEvent&) {
    if (!isDragged_ && isClick_ && irEnableClick_) {
        PlayCursorSE();
        const float d = (CentreX(Host()->Parent()) - CentreX(Host())) / Host()->Parent()->place.Scale().x;
        // Rounds down to whole jackets and then restores the direction: if a step were 100, a
        // distance of -250 would give a move of -200.
        const float steps = std::floor(std::abs(d) / JacketManager::clickScrollX);
        JacketManager::Instance()->TranslateJacketXTween(std::copysign(steps * JacketManager::clickScrollX, d));
    }
    isClick_ = isDragged_ = false;
}

// Moves by one jacket, however far the wheel was turned.
void DragPanel::OnWheel(const PointerEvent& event) {
    const auto jackets = JacketManager::Instance();
    const float x = std::copysign(JacketManager::clickScrollX, event.wheel);
    if (!Carousel::Instance()->IsStop() || jackets->IsOnDrag() || !jackets->IsTranslateOK(x) || jackets->GetSongList().size() < 2) return;
    PlayCursorSE();
    jackets->TranslateJacketXTween(x);
}

void DragPanel::OnPause(bool isPaused) {
    if (isPaused) return;
    // Ends a drag that the pause cut off. Otherwise IsStop would stay false and OnBeginDrag would
    // refuse further drags.
    if (isDragged_) Carousel::Instance()->EndDrag();
    isDragged_ = isClick_ = false;
}

}  // namespace Ovra::Lumeth::SongSelect

DESCRIBE(Ovra::Lumeth::SongSelect::DragPanel, FIELDS(irEnableClick_))
