// What the game hands to the note field when a live is set up.
#pragma once
#include <memory>

#include "frame/data/LiveModes.h"
#include "live/core/NoteField.h"
#include "session/GameModes.h"
#include "wire/Enums.h"

class SceneObject;

namespace Ovra::Live {

class LaneGeometry;

struct NoteFieldParts {
    SceneObject& noteLayer;    // PreCamera/NoteCanvas/GamePanel/NoteTopPanel
    SceneObject& effectLayer;  // UICamera/EffectCanvas/GamePanel/EffectTopPanel
    SceneObject& sprites;      // the scene object of the sprite pool
    const LaneGeometry& lanes;
    NoteDesignType noteDesign = NoteDesignType::Default;
    Connection::IdolType songType = Connection::IdolType::None;
    VisualMode visualMode = VisualMode::Simple2D;  // how the stage behind the notes is drawn
    AppearMode appearMode = AppearMode::Point;
    bool opaqueNotes = false;  // draws the notes' insides without blending, which is faster on a graphics card
};

std::unique_ptr<NoteField> MakeNoteField(const NoteFieldParts& parts);

}  // namespace Ovra::Live
