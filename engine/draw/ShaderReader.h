// Finds and reads shader texts.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Shader.h"

class ShaderReader {
public:
    ShaderReader(std::string_view text, std::string place) : text_(text), place_(std::move(place)) {}
    Asset<Shader> Read();

    // The text of a file in the folder of shaders; empty if it is missing.
    static std::string Piece(const std::string& path);
    static std::vector<std::pair<std::string, std::string>> AllInSourceTree();  // paths and texts
    // Inserts the files that the code includes.
    static std::string Complete(std::string_view code, int depth = 0);

private:
    void Sections(std::string_view text);
    void Include(const std::string& path);
    void Head(const std::vector<std::string_view>& words);
    void Property(const std::vector<std::string_view>& words);
    void State(const std::vector<std::string_view>& words);
    void Blend(const std::vector<std::string_view>& words, ShaderPass& pass);
    void Stencil(const std::vector<std::string_view>& words, ShaderPass& pass);
    void Place();  // computes the offset of each property in the uniform block Values
    void AddKeyword(NameId keyword);
    float Value(std::string_view word);
    int WholeValue(std::string_view word);
    BoundNumber Number(std::string_view word);  // a number, a property, or both: NAME+NUMBER
    template <size_t N> BoundNumber Word(std::string_view word, const std::pair<std::string_view, int> (&names)[N]);
    [[noreturn]] void Fail(const std::string& what);

    std::string_view text_;
    std::string place_;
    int line_ = 0, depth_ = 0;
    Asset<Shader> shader_;
};
