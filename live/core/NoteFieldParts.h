// What the game hands to the note field when a live is set up. The sizes follow by SetMetrics, again with each change of the
// window.
#pragma once
#include "live/core/FieldMetrics.h"
#include "live/core/GameModes.h"
#include "live/core/LiveModes.h"
#include "net/wire/Enums.h"

class SceneObject;

namespace Ovra::Live {

class LaneGeometry;
class SpritePool;

struct NoteFieldParts {
    SceneObject& noteLayer;    // PreCamera/NoteCanvas/GamePanel/NoteTopPanel
    SceneObject& effectLayer;  // UICamera/EffectCanvas/GamePanel/EffectTopPanel
    SpritePool& sprites;
    const LaneGeometry& lanes;
    NoteDesignType noteDesign;
    Connection::IdolType songType;
    bool isPortrait;
    VisualMode visualMode;  // of the stage behind
};

}  // namespace Ovra::Live
