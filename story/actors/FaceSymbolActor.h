// A small picture of a face in the message window, for a speaker who isn't visible.
#pragma once
#include "story/engine/ICutActorInterface.h"

namespace Ovra {

class FaceSymbolActor : public ICutActorInterface {
public:
    std::string sprite_id;
    explicit FaceSymbolActor(const Sequences& row) : ICutActorInterface(row), sprite_id(row.arg6 + "_" + row.arg7) {}
    void onEnter() override;
};

}  // namespace Ovra
