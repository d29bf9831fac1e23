// Reads shader texts and knows where they lie.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Shader.h"

class ShaderReader {
public:
    ShaderReader(std::string_view text, std::string place) : text_(text), place_(std::move(place)) {}
    Asset<Shader> Read();

    // A text below the folder of shaders; empty when missing.
    static std::string Piece(const std::string& path);
    static std::vector<std::pair<std::string, std::string>> AllInSourceTree();  // paths and texts
    // Code with the pieces that it includes.
    static std::string Complete(std::string_view code, int depth = 0);

private:
    void Sections(std::string_view text);
    void Include(const std::string& path);
    void Head(const std::vector<std::string_view>& words);
    void State(const std::vector<std::string_view>& words);
    void Place();  // gives the properties their places in the block of values
    BoundNumber Number(std::string_view word);
    template <size_t N> BoundNumber Word(std::string_view word, const std::pair<std::string_view, int> (&names)[N]);
    [[noreturn]] void Fail(const std::string& what);

    std::string_view text_;
    std::string place_;
    int line_ = 0, depth_ = 0;
    Asset<Shader> shader_;
};
