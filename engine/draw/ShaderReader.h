// Reads shader texts and knows where they lie.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Shader.h"

class ShaderReader {
public:
    ShaderReader(std::string_view text, std::string place) : text_(text), place_(std::move(place)) {}
    Asset<Shader> Read();

    // Texts by path below the folder of shaders. Without a source, they are read from the program's content.
    struct Source {
        std::function<std::string(const std::string& path)> read;  // empty when missing
        std::function<std::vector<std::string>()> list;
    };
    static void SetSource(Source source);
    static const Source& CurrentSource();

private:
    void Head(const std::vector<std::string_view>& words);
    void State(const std::vector<std::string_view>& words);
    void Place();  // gives the properties their places in the block of values
    std::string WithIncludes(std::string_view line, int depth);
    BoundNumber Number(std::string_view word);
    template <size_t N> BoundNumber Word(std::string_view word, const std::pair<std::string_view, int> (&names)[N]);
    [[noreturn]] void Fail(const std::string& what);

    std::string_view text_;
    std::string place_;
    int line_ = 0;
    Asset<Shader> shader_;
};
