/*
 * Steps a tree of 2D parts through its frames and draws the outermost motion, together with those
 * nested in it, as batches of textured quads. Build ties the parts in the data to objects below
 * the host. Play only records a range of frames; the next Move shows its start, and later ones
 * advance the time, play the cues they pass and let Show write the keys' values into the objects
 * and parts_, from which the shape draws. Parents must come before their sub-parts in the data, as
 * Build, Draw and SetHidden rely on it.
 */
#include "engine/motion/SpriteMotion.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Event.h"
#include "engine/core/Log.h"
#include "engine/core/Maths.h"
#include "engine/core/SceneObject.h"
#include "engine/draw/Batch.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Shape.h"
#include "engine/motion/Stepped.h"

static const bool isSpriteMotionStepped = Stepped<SpriteMotion>::Register(FrameLoop::Phase::Animation, 2);

// Draws an outermost motion with all that is nested in it, in the order that the keys say.
class SpriteMotionShape : public Shape {
    COMPONENT(SpriteMotionShape, Shape)
public:
    Box WorldBounds() const override { return {Place().Position(), {5000, 5000, 5000}}; }  // parts may move far away
    Material* PlainMaterial() const override {
        static const Asset<Material> plain = Material::Make("Engine/Sprite");
        return plain.Get();
    }
    using Shape::DrawPart;
    // Flush goes through the passes of each material itself, so only the call for pass 0 draws.
    // The closing Flush is needed because AddPicture flushes only when the material or texture
    // changes, which leaves the last batch waiting.
    void DrawPart(int, Material& material, int pass) override {
        const SpriteMotion* motion = Host()->Get<SpriteMotion>();
        if (pass != 0 || !motion) return;
        Draw(*motion, {1, 1, 1, 1}, material);
        Flush();
    }

private:
    // Works in two rounds: the first finds the colour and visibility of the parts in data order,
    // so that a parent's entry exists before its sub-parts read it; the second draws them in key
    // order. For a nested motion, `outer` is the colour of the part that holds it. Each call takes
    // its own entries off the stacks again, so those of its caller stay valid.
    void Draw(const SpriteMotion& motion, const Color& outer, Material& plain);
    void AddPicture(const SpriteMotion& motion, size_t part, const Color& color, Material& plain);
    void Flush();

    // The quads that the next Flush draws, all with one material and texture.
    std::vector<BatchVertex> vertices_;
    Material* material_ = nullptr;
    Texture* texture_ = nullptr;
    // Two stacks, with an entry for each part of the motions that are being drawn: the outermost motion first.
    struct Drawn {
        Color color;
        bool isHidden;
    };
    // Indexed by part from the motion's first entry on, while sorted_ holds part indices in
    // drawing order. Both grow and shrink together, so one start index serves for both.
    std::vector<Drawn> drawn_;
    std::vector<uint32_t> sorted_;
};
DESCRIBE(SpriteMotionShape)

void SpriteMotionShape::Draw(const SpriteMotion& motion, const Color& outer, Material& plain) {
    const SpriteMotionData::Animation* animation = motion.Now();
    if (!animation) return;
    const size_t first = drawn_.size(), count = motion.parts_.size();
    for (size_t i = 0; i < count; ++i) {
        const SpriteMotion::PartState& part = motion.parts_[i];
        const int parent = motion.data->parts[i].parent;
        const Drawn above = parent < 0 ? Drawn{outer, false} : drawn_[first + parent];
        // Hiding by keys, or absence from the animation, passes down to the sub-parts. The flag of
        // SetHidden doesn't, as SetHidden itself sets it in the sub-parts if asked.
        drawn_.push_back({above.color * part.color, above.isHidden || part.isHiddenByKeys || !animation->has[i]});
        sorted_.push_back(uint32_t(i));
    }
    // Equal orders fall back to the part index, because std::sort may swap equal entries: the
    // orders 1, 0, 1 draw the parts 1, 0, 2.
    std::sort(sorted_.end() - ptrdiff_t(count), sorted_.end(),
              [&](uint32_t a, uint32_t b) { return std::pair(motion.parts_[a].order, a) < std::pair(motion.parts_[b].order, b); });
    for (size_t i = 0; i < count; ++i) {
        const uint32_t place = sorted_[first + i];
        const SpriteMotion::PartState& part = motion.parts_[place];
        // A copy, because the Draw of a nested motion pushes entries and may reallocate drawn_.
        const Drawn drawn = drawn_[first + place];
        if (drawn.isHidden || part.isHidden || drawn.color.a <= 0 || !part.object || !part.object->IsActiveInTree()) continue;
        // A nested motion comes directly after its part's own picture, so its orders count only
        // among its own parts.
        if (part.picture) AddPicture(motion, place, drawn.color, plain);
        if (const SpriteMotion* nested = part.nested.Get(); nested && nested->wasPlayed_ && nested->Host()->IsActiveInTree())
            Draw(*nested, drawn.color, plain);
    }
    drawn_.resize(first);
    sorted_.resize(first);
}

// Adds one quad around the part's pivot. With twice the default pixels per unit, a size of 200 by
// 100 becomes 100 by 50, and a pivot of (0.5, 0.5) then gives corners from (-50, -25) to (50, 25).
// A missing material falls back to `plain`.
void SpriteMotionShape::AddPicture(const SpriteMotion& motion, size_t place, const Color& color, Material& plain) {
    const SpriteMotion::PartState& part = motion.parts_[place];
    const int number = motion.data->parts[place].material;
    Material* material = &plain;
    Texture* texture = part.picture->Texture();
    Rect coordinates = part.picture->Coordinates();
    if (number >= 0 && number < int(motion.materials_.size()) && motion.materials_[number]) {
        material = motion.materials_[number].Get();
        // If the material has another texture than the picture, the whole of that texture is shown, at the picture's size.
        if (material->MainTexture() != texture) coordinates = {0, 0, 1, 1};
        texture = material->MainTexture();
    }
    if (!texture) return;
    // Flush uses material_ and texture_, so it must run before they change. For the first picture
    // it returns early, as there are no vertices yet, and doesn't touch the null material_.
    if (material != material_ || texture != texture_) Flush();
    material_ = material;
    texture_ = texture;
    // A picture with a higher resolution isn't drawn larger.
    const Vector2 size = part.picture->Size() * (Sprite::DefaultPixelsPerUnit / part.picture->PixelsPerUnit()), low = -(part.picture->Pivot() * size),
                  high = low + size;
    const Matrix& toWorld = part.object->place.ToWorld();
    const Color32 shown = Maths::ToColor32(color);
    const float right = coordinates.x + coordinates.width, top = coordinates.y + coordinates.height;
    // The four corners go around the quad and are already in world space, so parts with different
    // objects can share a batch.
    vertices_.push_back({Maths::Point(toWorld, {low.x, low.y}), shown, {coordinates.x, coordinates.y}});
    vertices_.push_back({Maths::Point(toWorld, {low.x, high.y}), shown, {coordinates.x, top}});
    vertices_.push_back({Maths::Point(toWorld, {high.x, high.y}), shown, {right, top}});
    vertices_.push_back({Maths::Point(toWorld, {high.x, low.y}), shown, {right, coordinates.y}});
}

// Draws the batch in all passes before another batch begins, which keeps the parts' order across
// materials.
void SpriteMotionShape::Flush() {
    if (vertices_.empty()) return;
    const int passes = int(material_->DrawingShader().Passes().size());
    for (int pass = 0; pass < passes; ++pass)
        if (Graphics::Use(*material_, pass, texture_)) Graphics::DrawQuadsNow(vertices_, Matrix());
    vertices_.clear();
}

// ---- parts ----

void SpriteMotion::SetData(Asset<SpriteMotionData> next) {
    data = std::move(next);
    Build();
}

void SpriteMotion::OnWake() {
    // SetData may have built the parts before this call.
    if (parts_.empty()) Build();
}
void SpriteMotion::OnEnabled() { Stepped<SpriteMotion>::Add(*this); }
void SpriteMotion::OnDisabled() { Stepped<SpriteMotion>::Remove(*this); }

// Finds the objects of the parts, which a cloned motion already has, and creates the missing ones.
void SpriteMotion::Build() {
    // Rebuilding also resets what SetHidden has set, and the materials that were replaced through
    // Materials().
    parts_.clear();
    if (!data || Host()->IsTemplate()) return;
    materials_ = data->Materials();
    outer_ = Host()->Parent() ? Host()->Parent()->GetAbove<SpriteMotion>() : nullptr;
    parts_.resize(data->parts.size());
    for (size_t i = 0; i < parts_.size(); ++i) {
        const SpriteMotionData::Part& part = data->parts[i];
        SceneObject* above = part.parent < 0 ? Host() : parts_[part.parent].object.Get();
        SceneObject* object = above->At(part.name);
        if (!object) object = SceneObject::Create(part.name, above);
        parts_[i].object = object;
        if (!part.nested) continue;
        for (SceneObject* child : object->Children())
            if (SpriteMotion* nested = child->Part<SpriteMotion>()) parts_[i].nested = nested;
        if (parts_[i].nested) continue;
        SpriteMotion* nested = SceneObject::Create(part.nested->Name(), object)->Add<SpriteMotion>();
        nested->SetData(part.nested);
        parts_[i].nested = nested;
    }
    // Only the outermost motion gets a shape; a nested one would otherwise be drawn twice.
    if (!outer_) Host()->GetOrAdd<SpriteMotionShape>();
    frame_ = 0;
    Show();
}

// Null without data or if `animation`, which anyone may set, is out of range.
const SpriteMotionData::Animation* SpriteMotion::Now() const {
    return data && animation >= 0 && animation < int(data->animations.size()) ? &data->animations[animation] : nullptr;
}

// An empty name gives -1 without a message.
static int Unknown(const char* what, std::string_view name, const Object& who) {
    if (!name.empty()) Log::Once(Log::Level::Info, "motion \"" + who.Name() + "\" has no " + what + " \"" + std::string(name) + "\"");
    return -1;
}

int SpriteMotion::Label(std::string_view name) const {
    for (size_t i = 0; data && i < data->labels.size(); ++i)
        if (data->labels[i].name == name) return int(i);
    return Unknown("label", name, *this);
}

int SpriteMotion::Part(std::string_view name) const {
    for (size_t i = 0; data && i < data->parts.size(); ++i)
        if (data->parts[i].name == name) return int(i);
    return Unknown("part", name, *this);
}

bool SpriteMotion::SetHidden(int part, bool isHidden, bool withSubParts) {
    if (part < 0 || part >= int(parts_.size())) return false;
    parts_[part].isHidden = isHidden;
    // Climbs from each later part through its parents, so deeper levels are found too: if 2 lies
    // in 1 and 1 in 0, hiding 0 also reaches 2. This overwrites what was set for the sub-parts
    // singly.
    for (size_t i = size_t(part) + 1; withSubParts && i < parts_.size(); ++i)
        for (int above = data->parts[i].parent; above >= 0; above = data->parts[above].parent)
            if (above == part) parts_[i].isHidden = isHidden;
    return true;
}

// ---- time ----

void SpriteMotion::Play(int fromLabel, int fromOffset, int toLabel, int toOffset) {
    const SpriteMotionData::Animation* now = Now();
    if (!now) return;
    const int last = now->length - 1;
    const auto frameOf = [&](int label, int otherwise) {
        return label >= 0 && label < int(data->labels.size()) ? data->labels[label].frame : otherwise;
    };
    // With a length of 30, a label at frame 10 and an offset of 5 start at 15, and an offset of 40
    // is cut to 29.
    from_ = std::clamp(frameOf(fromLabel, 0) + fromOffset, 0, last);
    to_ = std::clamp(frameOf(toLabel, last) + toOffset, 0, last);
    frame_ = from_;
    passes_ = 0;
    ++orders_;
    isPlaying_ = from_ < to_;
    isFresh_ = wasPlayed_ = true;
}

void SpriteMotion::Stop() {
    // Clearing isFresh_ also cancels a Play whose start hasn't been shown.
    isPlaying_ = isFresh_ = false;
    ++orders_;
}

void SpriteMotion::Move(double delta) {
    // A nested motion can be moved by its inner motions as well as by its own step, but time must
    // pass only once in a frame.
    if (steppedIn_ == FrameTime::Count()) return;
    steppedIn_ = FrameTime::Count();
    if (outer_ && outer_->IsRunning()) outer_->Move(delta);  // the outer motion may start this one
    if (!isPlaying_ && !isFresh_) return;
    const bool isFirst = std::exchange(isFresh_, false);
    // With a damaged rate or speed, Advance would never end.
    const double passed = std::max(0.0, std::min(1000.0, delta * data->rate * std::max(speed, 0.0f)));
    Advance(frame_ + (isFirst ? 0 : passed), isFirst);
    Show();
}

// Plays all frames up to the target. If the callback onText starts the motion elsewhere, only the first frame there is played.
void SpriteMotion::Advance(double target, bool isFirst) {
    constexpr int MostJumps = 16;
    for (int jumps = 0; jumps < MostJumps;) {
        if (!Now()) return;
        if (!PlayCues(std::min<double>(target, to_), isFirst)) {
            // Play in the callback has set isFresh_ again. Taking it here shows the new start now,
            // and the next Move lets time pass from there.
            if (!IsAlive() || !std::exchange(isFresh_, false)) return;  // destroyed or stopped
            ++jumps;
            target = frame_;
            isFirst = true;
            continue;
        }
        // With 2 loops over the frames 0 to 9, the first pass ends at 10 and the second at 9. A
        // target of 12.5 in the first pass thus becomes 2.5 in the second.
        const bool isLastPass = loops > 0 && passes_ + 1 >= loops;
        const int end = isLastPass ? to_ : to_ + 1;  // before another pass, the last frame lasts as long as the others
        if (!isPlaying_ || target < end) {
            frame_ = isPlaying_ ? target : std::min(target, double(to_));
            return;
        }
        if (isLastPass) {
            frame_ = to_;
            isPlaying_ = false;
            return;
        }
        ++passes_;
        target -= end - from_;
        frame_ = from_;
        // The cues of the start frame must play again in the new pass.
        isFirst = true;
    }
    Log::Once(Log::Level::Warning, "motion \"" + Name() + "\" jumps in an endless loop");
}

// Executes the cues after the present frame up to the frame `last`; with `isFirst`, also those of the present frame. False if the callback onText has
// called Play or Stop or destroyed the motion: then the other cues are skipped.
bool SpriteMotion::PlayCues(double last, bool isFirst) {
    // The callback may call SetData, so the loop and the texts passed on use this copy.
    const Asset<SpriteMotionData> held = data;
    const uint32_t orders = orders_;
    // Kept apart, as frame_ changes with the cues below.
    const double before = frame_;
    for (const SpriteMotionData::Cue& cue : Now()->cues) {
        // Relies on cues sorted by frame. From 2.5 to 5, those at 3, 4 and 5 play.
        if (cue.frame > last) break;
        if (isFirst ? cue.frame < before : cue.frame <= before) continue;
        if (cue.plays) {
            // An empty or unknown label gives -1, which plays from the beginning.
            if (SpriteMotion* nested = parts_[cue.part].nested.Get()) nested->Play(nested->Label(cue.text));
            continue;
        }
        // Lets the callback see the cue's own frame; if it calls Stop, the motion stays there.
        frame_ = cue.frame;
        if (!onText) continue;
        const auto call = onText;  // it may be replaced during the call
        Guarded("motion text", this, [&] { call({*this, held->parts[cue.part].name, cue.frame, cue.text}); });
        if (orders != orders_ || !IsAlive()) return false;
    }
    return true;
}

void SpriteMotion::Show() {
    const SpriteMotionData::Animation* now = Now();
    if (!now || parts_.empty()) return;
    // Clears what another animation's tracks have left. Position, rotation and scale aren't reset,
    // so without a track they stay as they are.
    for (size_t i = 0; i < parts_.size(); ++i) {
        parts_[i].picture = data->parts[i].picture.Get();
        parts_[i].color = {1, 1, 1, 1};
        parts_[i].order = 0;
        parts_[i].isHiddenByKeys = false;
    }
    // Before another pass, frame_ can exceed the last frame: 9.7 with a length of 10 shows frame
    // 9.
    const float frame = float(std::min(frame_, double(now->length - 1)));
    for (const SpriteMotionData::Track& track : now->tracks) {
        PartState& part = parts_[track.part];
        // Finds the first key after the frame; the one before it applies. Keys must be sorted and
        // not empty. Before the first key, that key's value holds.
        const auto next = std::ranges::upper_bound(track.keys, frame, {}, &SpriteMotionData::Key::frame);
        const SpriteMotionData::Key& key = next == track.keys.begin() ? *next : next[-1];
        float value[3] = {key.value[0], key.value[1], key.value[2]};
        // Properties from Order on switch at their key instead of blending. With linear easing,
        // keys of 0 at frame 0 and 100 at frame 10 give 25 at frame 2.5. The divisor is above
        // zero, as `next` lies after the frame and `key` doesn't.
        if (next != track.keys.begin() && next != track.keys.end() && track.property < SpriteMotionData::Property::Order) {
            const float t = key.ease((frame - key.frame) / (next->frame - key.frame));
            for (int i = 0; i < 3; ++i) value[i] += (next->value[i] - value[i]) * t;
        }
        SceneObject* object = part.object.Get();
        switch (track.property) {
            case SpriteMotionData::Property::Place:
                if (object) object->place.SetLocalPosition({value[0], value[1], object->place.LocalPosition().z});
                break;
            case SpriteMotionData::Property::Turn:
                if (object) object->place.SetLocalRotation(Maths::AngleAxis(value[0], {0, 0, 1}));
                break;
            case SpriteMotionData::Property::Scale:
                if (object) object->place.SetLocalScale({value[0], value[1], 1});
                break;
            case SpriteMotionData::Property::Alpha: part.color.a = value[0]; break;
            // Keeps the alpha, so the Alpha and Tint tracks may come in either order.
            case SpriteMotionData::Property::Tint: part.color = {value[0], value[1], value[2], part.color.a}; break;
            case SpriteMotionData::Property::Order: part.order = int(value[0]); break;
            case SpriteMotionData::Property::Hidden: part.isHiddenByKeys = value[0] != 0; break;
            case SpriteMotionData::Property::Picture: part.picture = data->pictures[size_t(value[0])].Get(); break;
        }
    }
}

DESCRIBE(SpriteMotion, FIELDS(data, animation, loops, speed))
