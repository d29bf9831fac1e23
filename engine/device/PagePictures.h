// Downloads the pictures of the page that the web view shows, a few at a time.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/device/WebPage.h"
#include "engine/link/Transfer.h"

class PagePictures {
public:
    using Headers = std::function<HttpHeaders(const std::string& url)>;
    PagePictures(WebPageView& view, Headers headers);
    ~PagePictures();
    PagePictures(const PagePictures&) = delete;
    PagePictures& operator=(const PagePictures&) = delete;

private:
    void GoOn();
    void Fetch(const std::string& picture, const std::string& url, int redirects);
    void Take(const std::string& picture, const std::string& url, int redirects, Transfer::Result& result);
    Asset<Sprite> Read(const std::string& bytes);

    WebPageView& view_;
    Headers headers_;
    std::vector<std::string> waiting_;  // in reverse order: the next one is at the end
    std::unordered_map<std::string, std::shared_ptr<Transfer>> running_;
    int64_t room_;  // pixels that the remaining pictures may have together
};
