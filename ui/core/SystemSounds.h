// The sounds of the user interface, such as clicks.
#pragma once
#include <string_view>

#include "engine/core/Fields.h"
#include "engine/core/Object.h"

namespace Ovra {

enum class SEType { None, Decide, Cancel, DecideLevel, Work_gauge, Work_item_get, Ticket_w, Get_item };
ENUM_NAMES(SEType)

// LumethSoundManager implements it and sets itself as the current one. Without one, clicks are silent.
class SystemSounds {
public:
    virtual ~SystemSounds() = default;
    virtual void PlaySE(SEType type, bool isOneShot) = 0;  // LumethSoundManager::StopSE doesn't stop one-shots
    virtual void PlaySE(std::string_view name, bool isOneShot) = 0;

    static inline Ref<SystemSounds> current;
    static void Play(SEType type) {
        if (type != SEType::None && current) current->PlaySE(type, false);
    }
    static void Play(std::string_view name) {
        if (current) current->PlaySE(name, false);
    }
    static void PlayOneShot(SEType type) {
        if (type != SEType::None && current) current->PlaySE(type, true);
    }
    static void PlayOneShot(std::string_view name) {
        if (current) current->PlaySE(name, true);
    }
};

}  // namespace Ovra
