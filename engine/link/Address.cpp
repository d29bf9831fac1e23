/*
 * Takes web addresses apart and joins them with libcurl's URL parser. The functions share no
 * state: those that need the parser fill a Parts of their own, and a text that it refuses makes
 * them return "" or false.
 */
#include "engine/link/Address.h"

#include <cctype>
#include <memory>

#include <curl/curl.h>

#include "engine/core/Strings.h"

namespace {

struct Parts {
    std::unique_ptr<CURLU, void (*)(CURLU*)> url{curl_url(), curl_url_cleanup};

    bool Set(const std::string& text) { return !curl_url_set(url.get(), CURLUPART_URL, text.c_str(), CURLU_URLENCODE); }
    // A part that the address lacks gives "", just as a failure does. The text belongs to libcurl,
    // so it is copied before it is freed.
    std::string Get(CURLUPart part, unsigned flags = 0) const {
        char* text = nullptr;
        if (curl_url_get(url.get(), part, &text, flags)) return "";
        std::string copy = text;
        curl_free(text);
        return copy;
    }
};

}  // namespace

namespace Address {

std::string Scheme(std::string_view url) {
    std::string scheme;
    for (char letter : url) {
        if (letter == ':') return scheme;
        bool fits = std::isalpha(static_cast<unsigned char>(letter)) ||
                    (!scheme.empty() && (std::isdigit(static_cast<unsigned char>(letter)) || letter == '+' || letter == '-' || letter == '.'));
        // The slash in "a/b:c" ends the search before the colon, so a relative link has no scheme.
        if (!fits) break;
        scheme += static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    }
    return "";
}

std::string Origin(const std::string& url) {
    std::string scheme = Scheme(url);
    Parts parts;
    if ((scheme != "http" && scheme != "https") || !parts.Set(url)) return "";
    // The default port is filled in, so an https address without a port has the same origin as one
    // with :443.
    return scheme + "://" + Strings::Lower(parts.Get(CURLUPART_HOST)) + ":" + parts.Get(CURLUPART_PORT, CURLU_DEFAULT_PORT);
}

bool IsThisMachine(const std::string& url) {
    Parts parts;
    if (!parts.Set(url)) return false;
    const std::string host = Strings::Lower(parts.Get(CURLUPART_HOST));
    // The check for digits and dots keeps out host names that merely begin with "127.".
    return host == "localhost" || host == "[::1]" || (host.starts_with("127.") && host.find_first_not_of("0123456789.") == host.npos);
}

std::string Resolve(const std::string& page, const std::string& link) {
    if (!Scheme(link).empty()) return link;
    Parts parts;
    // The order matters: libcurl resolves a relative link against the address that the handle
    // already holds.
    if (!parts.Set(page) || !parts.Set(link)) return "";
    return parts.Get(CURLUPART_URL);
}

std::string Decode(std::string_view text) {
    // For a length of 0, libcurl would measure the text itself, but a view needn't end with a zero
    // byte.
    if (text.empty()) return "";
    int length = 0;
    const std::unique_ptr<char, void (*)(void*)> plain(curl_easy_unescape(nullptr, text.data(), int(text.size()), &length), curl_free);
    return plain ? std::string(plain.get(), size_t(length)) : "";
}

}  // namespace Address
