/*
 * Loads the pictures named in a page's runs into the view, in the page's order. GoOn fills the
 * free places with transfers; Take follows a redirect or stores the result and calls GoOn again,
 * until nothing waits. A failed picture is stored as null, which also keeps it from being fetched
 * again.
 */
#include "engine/device/PagePictures.h"

#include <algorithm>

#include "engine/draw/PictureFile.h"
#include "engine/link/Address.h"

namespace {

constexpr size_t AtOnce = 6, MostBytes = 4 << 20;
// Four pictures of 2048 x 2048 pixels use it up exactly.
constexpr int64_t MostPixels = 16 << 20;  // limit for all pictures of a page together: a small file can unpack to very many pixels
constexpr int MostRedirects = 5;
constexpr double Patience = 20;  // seconds for each request

}  // namespace

PagePictures::PagePictures(WebPageView& view, Headers headers) : view_(view), headers_(std::move(headers)), room_(MostPixels) {
    view_.pictures.clear();
    for (const WebPage::Paragraph& paragraph : view_.page->paragraphs)
        for (const WebPage::Run& run : paragraph.runs)
            if (!run.picture.empty()) waiting_.push_back(run.picture);
    std::ranges::reverse(waiting_);
    GoOn();
}

PagePictures::~PagePictures() {
    // The callbacks hold a pointer to this object, so they must not run after its end.
    for (auto& [picture, transfer] : running_) transfer->Cancel();
}

void PagePictures::GoOn() {
    while (running_.size() < AtOnce && !waiting_.empty()) {
        const std::string picture = std::move(waiting_.back());
        waiting_.pop_back();
        if (!view_.pictures.contains(picture) && !running_.contains(picture)) Fetch(picture, picture, 0);
    }
    // The loop ends with no transfer running only if nothing waits either, so this test covers
    // both.
    view_.hasAllPictures = running_.empty();
}

// The picture stays the key under which the page knows it, while url changes with each redirect.
void PagePictures::Fetch(const std::string& picture, const std::string& url, int redirects) {
    running_[picture] = Transfer::Start({.url = url, .headers = headers_(url), .limit = Patience, .mostBytes = MostBytes},
                                        [this, picture, url, redirects](Transfer::Result& result) { Take(picture, url, redirects, result); });
}

void PagePictures::Take(const std::string& picture, const std::string& url, int redirects, Transfer::Result& result) {
    const bool isFinished = result.end == Transfer::End::Finished;
    const std::string target = result.headers.Get("Location");
    // After five redirects, a sixth such answer counts as a failure and gives null.
    if (isFinished && result.status / 100 == 3 && !target.empty() && redirects < MostRedirects)
        return Fetch(picture, Address::Resolve(url, target), redirects + 1);
    running_.erase(picture);
    view_.pictures[picture] = isFinished && result.status == 200 ? Read(result.data) : nullptr;
    GoOn();
}

Asset<Sprite> PagePictures::Read(const std::string& data) {
    const std::span bytes(reinterpret_cast<const uint8_t*>(data.data()), data.size());
    // Measured before decoding, so that a picture too large for the room is refused without being
    // unpacked.
    const auto measures = MeasurePicture(bytes);
    // Widened before the multiplication: 65536 x 65536 doesn't fit into 32 bits.
    const int64_t pixels = measures ? int64_t(measures->width) * measures->height : 0;
    if (!pixels || pixels > room_) return nullptr;
    const Asset<Texture> texture = Texture::Decode("web page", bytes);
    if (!texture) return nullptr;
    room_ -= pixels;
    return Sprite::Make("web page", texture);
}
