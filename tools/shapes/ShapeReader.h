// Reads the lines by which texts describe shapes, such as "box wood 1,0.5,0.4 at 0,0,2 turn 30". content/rooms/SHAPES.md tells how they are written.
#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "tools/shapes/Shapes.h"
#include "tools/shared/Lines.h"

namespace tools::shapes {

class ShapeReader {
public:
    explicit ShapeReader(uint32_t seed, bool isCoarse = false) : chance(seed), isCoarse_(isCoarse) {}  // isCoarse: see Form

    void AddPaint(const TextLine& line, size_t number);  // line: "paint NAME ...". number: what its faces get
    // Reads "part NAME" and the indented lines below it. Returns false for other lines.
    bool ReadPart(const TextLine& line);
    // Adds a shape, or "use PART", at all its places.
    void Add(Form& form, const TextLine& line, const PaintNames& names = {});
    Form MakePart(const TextLine& line, const std::string& name, const PaintNames& names = {});
    // Reads the words that place a shape, such as "at x,y,z" or "copies n". Returns a matrix for each copy, also for the mirrored ones.
    // more: further options that the line may have
    std::vector<Matrix> PlacesOf(const TextLine& line, size_t from, Options more = {});
    int PaintOf(const std::string& name, const PaintNames& names = {}) const;

    Chance chance;

private:
    void CheckIsNew(const TextLine& line);  // a text can replace the paints and parts of texts that it includes, but not its own

    std::set<std::array<std::string, 3>> names_;  // of all paints and parts, with their files
    std::map<std::string, int, std::less<>> paints_;
    std::map<std::string, std::vector<TextLine>> parts_;
    std::vector<TextLine>* part_ = nullptr;  // the one that is being read
    const bool isCoarse_;
};

}  // namespace tools::shapes
