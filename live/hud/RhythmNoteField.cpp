// The note field of a live: pools of all that moves on it, and the objects that draw it.
#include "live/core/LaneGeometry.h"
#include "live/core/NoteFieldParts.h"
#include "live/core/SceneTervel.h"
#include "live/hud/BoundEffects.h"
#include "live/hud/HitEffects.h"
#include "live/hud/HoldMesh.h"
#include "live/hud/SpritePool.h"
#include "live/hud/TimingLine.h"

namespace Ovra::Live {

namespace {

// Ties the pools to the one NoteDrawMgr. Begin starts its list, and RequestDrawAll adds sparks,
// heads and lines and then ends the list. Holds have no loop there: a HoldMesh gets the drawing,
// the ribbon, the pool of heads and the floating targets through holdField_.
class RhythmNoteField final : public NoteField {
public:
    explicit RhythmNoteField(const NoteFieldParts& parts)
        : lanes_(parts.lanes), layer_(&parts.noteLayer), targetBlueprint_(SpritePool(parts.sprites).GetSceneObject("TargetBlueprint")),
          drawing_(UtilTervel::CreateSceneObjectWithTransformOnly("Notes", parts.noteLayer).Add<NoteDrawMgr>()),
          hitEffects_(parts.effectLayer, SpritePool(parts.sprites)), boundEffects_(parts.visualMode) {
        const SpritePool sprites(parts.sprites);
        drawing_->Initialize(sprites, parts.noteDesign, parts.songType, parts.opaqueNotes);
        targetSprite_ = sprites.Get("Target" + std::string(NoteDrawMgr::DesignSuffix(parts.noteDesign, parts.songType)));
        // Must follow the choice of targetSprite_, which BindTarget gives to each target. Cloning
        // the first 8 here saves that work during the live.
        for (FloatingTarget& target : targets_) BindTarget(target);
        holdField_.appearMode = parts.appearMode;
    }
    ~RhythmNoteField() override {
        if (drawing_) Destroy(drawing_->Host());
    }

    NotePiece* CreateNote(const EventNoteData& note, bool isDisp) override {
        NoteMesh& head = heads_.Take();
        // Take does not mark the head as used; Begin does, through isActive. A second Take before
        // it would return the same head.
        head.Begin(NoteMesh::Way(note), isDisp, lanes_);
        return &head;
    }
    HoldPiece* CreateHold(const EventNoteData& note, const NoteMgr& noteMgr, bool isDisp) override {
        HoldMesh& hold = holds_.Take();
        hold.Begin(note, noteMgr, isDisp, holdField_);
        return &hold;
    }
    TimingLinePiece* CreateTimingLine(NotePiece& left, NotePiece& right) override {
        TimingLine& line = lines_.Take();
        // The casts are unchecked, so both pieces must be heads, never holds.
        line.Begin(static_cast<NoteMesh&>(left), static_cast<NoteMesh&>(right));
        return &line;
    }

    void ShowHit(Vector2 pos, HitEffectType type) override { hitEffects_.Create(pos, type); }
    void ShowBound(Vector2 pos, BoundCourse course, Vector2 dir) override { boundEffects_.Create(pos, course, dir); }
    void ShowSparks(Vector2 pos, int count) override { boundEffects_.CreateMulti(pos, count); }

    void Begin() override { drawing_->Begin(); }
    void RequestDrawAll() override {
        // Comes after the game has updated its notes, since a head is drawn at the point of its
        // last UpdateFromGame. The loops can run over whole pools because RequestDraw skips heads
        // that are not active.
        boundEffects_.UpdateAndRequestDrawAll(*drawing_);
        for (const NoteMesh& head : heads_) head.RequestDraw(*drawing_);
        for (const TimingLine& line : lines_) line.RequestDraw(*drawing_);
        drawing_->End();
    }

private:
    void BindTarget(FloatingTarget& target) {
        SceneObject& object = *Clone(targetBlueprint_.Get(), layer_.Get());
        object.SetFirst();  // drawn before the notes, so they cover it
        target.Bind(object, targetSprite_);
    }
    FloatingTarget& TakeTarget() {
        FloatingTarget& target = targets_.Take();
        // The constructor has bound only the first 8 targets. Those that the pool adds when it
        // grows get their object here, at their first use.
        if (!target.IsBound()) BindTarget(target);
        target.Begin();
        return target;
    }

    // Only a reference is kept, so the geometry must outlive the field.
    const LaneGeometry& lanes_;
    Ref<SceneObject> layer_, targetBlueprint_;
    Asset<Sprite> targetSprite_;
    Ref<NoteDrawMgr> drawing_;
    HitEffects hitEffects_;
    BoundEffects boundEffects_;
    // A 257th head in use at once makes this pool grow to 512. Its deque grows at the end, which
    // leaves the pointers held by the game valid.
    Pool<NoteMesh> heads_{256};
    Pool<HoldMesh> holds_{64};
    Pool<TimingLine> lines_{64};
    Pool<FloatingTarget> targets_{8};
    HoldRibbon ribbon_{lanes_};
    // Declared last because it is built from lanes_, ribbon_, drawing_ and heads_, and members are
    // built in the order of their declaration.
    HoldMesh::Field holdField_{lanes_, ribbon_, *drawing_, heads_, [this]() -> FloatingTarget& { return TakeTarget(); }};
};

}  // namespace

std::unique_ptr<NoteField> MakeNoteField(const NoteFieldParts& parts) { return std::make_unique<RhythmNoteField>(parts); }

}  // namespace Ovra::Live
