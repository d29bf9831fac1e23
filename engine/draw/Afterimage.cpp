/*
 * Lays a copy of the window's last picture over the new ones, first at full strength and then
 * fading out. Keep takes the copy, Draw paints it, and Step, run in each AfterDrawing phase,
 * counts down and finally drops it.
 */
#include "engine/draw/Afterimage.h"

#include <algorithm>
#include <limits>

#include "engine/core/FrameLoop.h"
#include "engine/core/FrameTime.h"
#include "engine/draw/Drawing.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Material.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Target.h"
#include "engine/draw/Window.h"

namespace Afterimage {
namespace {

constexpr float LongestStep = 0.05f;  // in seconds; longer frames, as at a scene's start, count as this long, so that the fading is seen

constexpr const char* Text = R"(shader "Hidden/Afterimage"
texture _MainTex white
pass
  blend one oneminussourcealpha
  cull off
  depthtest off
  depthwrite off
vertex
  out vec2 place;
  void main() {
      place = Coordinate;
      gl_Position = ViewProjection * vec4(Position, 1.0);
  }
fragment
  in vec2 place;
  void main() { Result = vec4(texture(_MainTex, place).rgb, 1.0) * Tint; }
)";

class Afterimage : public DrawGroup {
public:
    void Keep(int newFrames, float seconds) {
        picture_ = Window::CopyPicture();
        turn_ = Screen::Turn();
        frames_ = newFrames;
        fade_ = left_ = seconds;
    }

    // A copy taken before Screen::Turn() changed no longer counts, even before Step drops it.
    bool IsOverAll() const override { return picture_ && turn_ == Screen::Turn(); }
    bool IsSeenBy(const Camera&) const override { return false; }
    int SortingLayer() const override { return std::numeric_limits<int>::max(); }
    void Draw(const Camera*, const View&) override {
        static const Asset<Shader> shader = Shader::Parse(Text, "afterimage");
        static const Asset<Material> material = Material::Make(shader.Get());
        // With a fade of 0.5 seconds and 0.2 left, the share is 0.4.
        const float share = frames_ > 0 ? 1 : left_ / fade_;
        Painter painter;
        painter.SetUnitView();
        // The shader adds the tinted picture to the rest of what lies below, so colour and alpha
        // need the same share: 0.4 of the copy covers 0.6 of the new picture.
        Graphics::SetTint({share, share, share, share});
        if (painter.SetPass(*material, 0, picture_.Get())) painter.DrawQuad();
        // The tint is set outside this object, so it has to return to white for whatever is drawn
        // next.
        Graphics::SetTint({1, 1, 1, 1});
    }

    void Step() {
        if (!picture_) return;
        // The fade begins only when the full frames are used up: Keep(2, 0.1f) lasts two steps,
        // then at least two more of up to 0.05 seconds.
        if (frames_ > 0) --frames_;
        else left_ -= std::min(FrameTime::UnscaledDelta(), LongestStep);
        if ((frames_ <= 0 && left_ <= 0) || !IsOverAll()) picture_ = nullptr;
    }

private:
    Asset<Target> picture_;
    int frames_ = 0, turn_ = 0;
    float fade_ = 0, left_ = 0;
};

Afterimage& Only() {
    static Afterimage only;
    return only;
}

// The constant exists only so that its initialiser registers the step at program start.
const bool isRegistered = (FrameLoop::Add(FrameLoop::Phase::AfterDrawing, [] { Only().Step(); }), true);

}  // namespace

void Keep(int frames, float fadeSeconds) {
    // Otherwise the call is ignored, and a picture kept earlier goes on counting down.
    if (Window::IsOpen() && !Drawing::isOnDemand) Only().Keep(frames, fadeSeconds);
}

}  // namespace Afterimage
