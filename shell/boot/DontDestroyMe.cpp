/*
 * The first one to wake takes _instance; a copy goes in OnWake, before its OnStart could keep it.
 */
#include "shell/boot/DontDestroyMe.h"

#include "engine/core/Scenes.h"

namespace Ovra {

void DontDestroyMe::OnWake() {
    if (_instance) return DestroyNow(Host());
    _instance = this;
    if (const Scene* scene = Host()->InScene()) bornIn = scene->Name();
}

}  // namespace Ovra

DESCRIBE(Ovra::DontDestroyMe)
