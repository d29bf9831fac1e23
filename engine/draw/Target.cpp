/*
 * Manages textures that can be drawn to, together with their framebuffers, and a pool that lends
 * temporary ones. Make only records the description; Create makes the device objects when Buffer,
 * DeviceName or ReadBack first needs them, and Free drops them so that the next use creates them
 * again. With multisampling, drawing goes to renderbuffers, and Resolve copies the result to the
 * texture before it is read.
 */
#include "engine/draw/Target.h"

#include <epoxy/gl.h>

#include "engine/core/Log.h"
#include "engine/draw/Graphics.h"
#include "engine/draw/Screen.h"

DESCRIBE(Target)

namespace {

struct Lent {
    Asset<Target> target;
    bool isLent;
    // Calls of FreeUnused since the target was last borrowed, counted only while it isn't lent.
    int idleFrames;
};
std::vector<Lent>& Pool() {
    static std::vector<Lent> pool;
    // The sizes of most temporary targets depend on the screen's size. When the screen changes, unused targets are freed.
    static const uint64_t listener = Screen::Changed().Add([] { std::erase_if(pool, [](const Lent& lent) { return !lent.isLent; }); });
    (void)listener;
    return pool;
}
constexpr int KeptFrames = 30;

}  // namespace

Asset<Target> Target::Make(std::string name, const TargetSpec& spec) {
    Asset<Target> target(new Target);
    target->SetName(std::move(name));
    target->spec_ = spec;
    target->spec_.samples = spec.samples > 1 ? 4 : 1;
    target->width_ = target->deviceWidth_ = std::max(spec.width, 1);
    target->height_ = target->deviceHeight_ = std::max(spec.height, 1);
    target->isTarget_ = true;
    if (!target->HasColor()) target->filter_ = TextureFilter::Point;
    return target;
}

Target::~Target() { Free(); }

// The pool goes on owning the target, so the caller may use the pointer only until Return. A free
// target with an equal spec is reused before a new one is made.
Target* Target::Borrow(const TargetSpec& spec) {
    for (Lent& lent : Pool())
        if (!lent.isLent && lent.target && lent.target->spec_ == spec) {
            lent.isLent = true;
            lent.idleFrames = 0;
            return lent.target;
        }
    return Pool().emplace_back(Lent{Make("temporary", spec), true, 0}).target;
}

void Target::Return(Target* target) {
    for (Lent& lent : Pool())
        if (lent.target == target) {
            lent.isLent = false;
            target->SetFilter(TextureFilter::Bilinear);
        }
}

void Target::FreeUnused() {
    // idleFrames is raised before the comparison, so the 31st call without a borrower frees the
    // target.
    std::erase_if(Pool(), [](Lent& lent) { return !lent.isLent && ++lent.idleFrames > KeptFrames; });
}

void Target::SetDensity(float pixelsPerUnit) {
    // A width of 300 at 1.5 pixels per unit gives 450 device pixels, while width_ stays 300.
    SetDevicePixels(int(std::lround(float(width_) * pixelsPerUnit)), int(std::lround(float(height_) * pixelsPerUnit)));
}

void Target::SetDevicePixels(int width, int height) {
    width = std::max(width, 1);
    height = std::max(height, 1);
    // The same size keeps the contents; another size loses them.
    if (width == deviceWidth_ && height == deviceHeight_) return;
    Free();
    deviceWidth_ = width;
    deviceHeight_ = height;
}

void Target::Free() {
    using enum Graphics::Kind;
    // Each name becomes 0 as it is discarded, so nothing is discarded twice, and Create sees from
    // buffer_ that it must start afresh.
    for (uint32_t* buffer : {&buffer_, &resolveBuffer_, &sharedBuffer_}) Graphics::Discard(Framebuffer, std::exchange(*buffer, 0));
    for (uint32_t* store : {&colorStore_, &depthStore_}) Graphics::Discard(Renderbuffer, std::exchange(*store, 0));
    Graphics::Discard(Texture, std::exchange(device_, 0));
    sharedDepth_ = 0;
    isUnresolved_ = false;
}

// Attaches colour or depth to the bound framebuffer: the texture, if it holds this part and isn't multisampled, or else a renderbuffer.
void Target::Attach(bool color) {
    const GLenum place = color ? GL_COLOR_ATTACHMENT0 : GL_DEPTH_STENCIL_ATTACHMENT;
    if (spec_.samples == 1 && color == HasColor()) return glFramebufferTexture2D(GL_FRAMEBUFFER, place, GL_TEXTURE_2D, device_, 0);
    uint32_t& store = color ? colorStore_ : depthStore_;
    // Made once and then reused, also when another target shares this depth.
    if (!store) {
        glGenRenderbuffers(1, &store);
        glBindRenderbuffer(GL_RENDERBUFFER, store);
        const GLenum format = color ? GL_RGBA8 : GL_DEPTH24_STENCIL8;
        if (spec_.samples > 1) glRenderbufferStorageMultisample(GL_RENDERBUFFER, spec_.samples, format, deviceWidth_, deviceHeight_);
        else glRenderbufferStorage(GL_RENDERBUFFER, format, deviceWidth_, deviceHeight_);
    }
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, place, GL_RENDERBUFFER, store);
}

bool Target::Create() {
    if (buffer_) return true;
    if (!Graphics::IsReady()) return false;
    // Clears older errors, so that the check below reports only those of this creation.
    while (glGetError() != GL_NO_ERROR) {}
    glGenTextures(1, &device_);
    Graphics::EditTexture(device_);
    glTexStorage2D(GL_TEXTURE_2D, 1, HasColor() ? GL_RGBA8 : GL_DEPTH24_STENCIL8, deviceWidth_, deviceHeight_);
    isSamplingStale_ = true;

    glGenFramebuffers(1, &buffer_);
    Graphics::BindBuffer(buffer_);
    if (HasColor()) Attach(true);
    if (HasDepth()) Attach(false);
    bool isFine = glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE;
    if (isFine && spec_.samples > 1) {
        // The texture isn't multisampled, so it needs a framebuffer of its own to receive the
        // resolved picture.
        glGenFramebuffers(1, &resolveBuffer_);
        Graphics::BindBuffer(resolveBuffer_);
        glFramebufferTexture2D(GL_FRAMEBUFFER, HasColor() ? GL_COLOR_ATTACHMENT0 : GL_DEPTH_STENCIL_ATTACHMENT, GL_TEXTURE_2D, device_, 0);
    }
    if (!isFine || glGetError() != GL_NO_ERROR) {
        Log::Warning("Not enough graphics memory for the target " + Name());
        Free();
        return false;
    }
    static uint32_t creations = 0;
    // The device may reuse its names, but this number differs for each creation, so Buffer can
    // tell a recreated depth target from the old one. It starts at 1, as 0 in sharedDepth_ means
    // none.
    creation_ = ++creations;
    // New storage has undefined contents.
    Graphics::ClearNew(buffer_, HasColor(), HasDepth());
    MarkDrawn();
    return true;
}

uint32_t Target::Buffer(Target* depth) {
    if (!Create()) return 0;
    if (!depth || depth == this || !depth->HasDepth() || !depth->Create()) return buffer_;
    // Only the framebuffer for the latest depth target is kept, so switching between two of them
    // makes a new one each time.
    if (sharedBuffer_ && sharedDepth_ == depth->creation_) return sharedBuffer_;
    Graphics::Discard(Graphics::Kind::Framebuffer, std::exchange(sharedBuffer_, 0));
    glGenFramebuffers(1, &sharedBuffer_);
    Graphics::BindBuffer(sharedBuffer_);
    Attach(true);
    depth->Attach(false);
    sharedDepth_ = depth->creation_;
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE) return sharedBuffer_;
    Log::Once(Log::Level::Warning, "The targets " + Name() + " and " + depth->Name() + " can't be drawn to together: their sizes or formats differ");
    Graphics::Discard(Graphics::Kind::Framebuffer, std::exchange(sharedBuffer_, 0));
    return buffer_;
}

void Target::Resolve() {
    if (!isUnresolved_) return;
    isUnresolved_ = false;
    Graphics::CopyBuffer(buffer_, resolveBuffer_, deviceWidth_, deviceHeight_, HasColor());
}

uint32_t Target::DeviceName() {
    // If creation fails, the white texture is used in its place.
    if (!Create()) return White().DeviceName();
    Resolve();
    ApplySampling();
    return device_;
}

std::vector<Color32> Target::ReadBack() {
    std::vector<Color32> pixels(size_t(width_) * height_);
    if (!HasColor() || !Create()) return pixels;
    Resolve();
    std::vector<Color32> device(size_t(deviceWidth_) * deviceHeight_);
    // glReadPixels can't read colours from a multisampled framebuffer.
    Graphics::BindBuffer(spec_.samples > 1 ? resolveBuffer_ : buffer_);
    glReadPixels(0, 0, deviceWidth_, deviceHeight_, GL_RGBA, GL_UNSIGNED_BYTE, device.data());
    if (deviceWidth_ == width_ && deviceHeight_ == height_) return device;
    // Picks one device pixel for each pixel, rounding down: with a width of 100 and a device width
    // of 150, x = 10 reads column 15.
    for (int y = 0; y < height_; ++y)
        for (int x = 0; x < width_; ++x)
            pixels[size_t(y) * width_ + x] = device[size_t(y * deviceHeight_ / height_) * deviceWidth_ + x * deviceWidth_ / width_];
    return pixels;
}
