/*
 * Turns the text of a shader into a Shader, and supplies the pieces of code that shaders include.
 * Read passes the lines through Sections, which collects GLSL as it stands and gives other lines
 * to Head, for the whole shader, or to State, for the last pass. Fail throws out of any nested
 * call; Read catches it, logs it and returns null. Place sets the offsets at the end, once all
 * properties are known. A line `include` inserts sections during reading, while #include within
 * GLSL stays in the text until Complete replaces it.
 */
#include "engine/draw/ShaderReader.h"

#include <charconv>
#include <cmath>
#include <filesystem>

#include "engine/core/Log.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/data/Resources.h"

namespace {

using Names = std::pair<std::string_view, int>;
constexpr Names ComparisonNames[] = {{"off", 0},     {"never", 1},    {"less", 2},         {"equal", 3}, {"lessequal", 4},
                                     {"greater", 5}, {"notequal", 6}, {"greaterequal", 7}, {"always", 8}};
constexpr Names ActionNames[] = {{"keep", 0},     {"zero", 1},   {"replace", 2},      {"increase", 3},
                                 {"decrease", 4}, {"invert", 5}, {"increasewrap", 6}, {"decreasewrap", 7}};
// These numbers must agree with BlendFactor, because Blend writes either of them to the same
// fields.
constexpr Names FactorNames[] = {{"zero", 0},
                                 {"one", 1},
                                 {"targetcolor", 2},
                                 {"sourcecolor", 3},
                                 {"oneminustargetcolor", 4},
                                 {"sourcealpha", 5},
                                 {"oneminussourcecolor", 6},
                                 {"targetalpha", 7},
                                 {"oneminustargetalpha", 8},
                                 {"sourcealphasaturate", 9},
                                 {"oneminussourcealpha", 10}};
constexpr Names Culls[] = {{"off", 0}, {"front", 1}, {"back", 2}};
constexpr Names Switches[] = {{"off", 0}, {"on", 1}};
// The values combine as bits: 14 for rgb and 1 for a give 15 for rgba.
constexpr Names Masks[] = {{"off", 0}, {"a", 1}, {"rgb", 14}, {"rgba", 15}};

// The whole word must be a number: "2" gives 2, while "2x" and an empty word give nothing.
std::optional<float> ToNumber(std::string_view word) {
    float value = 0;
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), value);
    if (error != std::errc() || end != word.data() + word.size()) return std::nullopt;
    return value;
}

// content/Shaders in the source tree that contains the program, for tests without packed content.
std::filesystem::path SourceFolder() {
    std::error_code error;
    // Climbs from the program's folder towards the root, where no relative path is left. If the
    // link can't be read, the path is empty and the loop doesn't start.
    for (std::filesystem::path at = std::filesystem::read_symlink("/proc/self/exe", error).parent_path(); at.has_relative_path();
         at = at.parent_path())
        if (std::filesystem::is_directory(at / "content/Shaders", error)) return at / "content/Shaders";
    return {};
}

}  // namespace

// Packed content comes first; the source tree is searched only if that has no such file.
std::string ShaderReader::Piece(const std::string& path) {
    if (auto text = Resources::GetBytes("Shaders/" + path)) return *text;
    return Files::Read((SourceFolder() / path).string()).value_or("");
}

std::vector<std::pair<std::string, std::string>> ShaderReader::AllInSourceTree() {
    std::vector<std::pair<std::string, std::string>> all;
    std::error_code error;
    // With the error code, a missing folder gives an empty list instead of an exception.
    for (const auto& entry : std::filesystem::recursive_directory_iterator(SourceFolder(), error))
        if (entry.path().extension() == ".shader") all.emplace_back(entry.path().string(), Files::Read(entry.path().string()).value_or(""));
    // Directories are listed in no fixed order, so sorting by path makes the result repeatable.
    std::ranges::sort(all);
    return all;
}

// Replaces each #include "path" by the text of that piece, whose own includes are completed first.
// It works on plain text and knows neither comments nor #if, and a piece named twice is inserted
// twice.
std::string ShaderReader::Complete(std::string_view code, int depth) {
    constexpr std::string_view directive = "#include \"";
    std::string complete;
    for (size_t at; (at = code.find(directive)) != code.npos;) {
        complete += code.substr(0, at);
        code.remove_prefix(at + directive.size());
        const std::string path(code.substr(0, code.find('"')));
        // Skips the path and its closing quotation mark. If the mark is missing, the path is all
        // the remaining text, and the minimum keeps the removal within it.
        code.remove_prefix(std::min(path.size() + 1, code.size()));
        // The limit ends the recursion when pieces include each other. Such a piece is then logged
        // like a missing or empty one, and the rest of the code is still completed.
        const std::string piece = depth < 8 ? Piece(path) : "";
        if (piece.empty()) Log::Error("There is no \"" + path + "\" for shaders to include");
        complete += Complete(piece, depth + 1);
    }
    return complete.append(code);
}

// Throws, so that nested readers need no error results. During an include, place_ and line_ are
// those of the included file.
void ShaderReader::Fail(const std::string& what) { throw std::runtime_error(place_ + ":" + std::to_string(line_) + ": " + what); }

template <size_t N>
BoundNumber ShaderReader::Word(std::string_view word, const Names (&names)[N]) {
    // The fixed words win over properties, so a property named like one of them can't be used in
    // that state.
    for (const Names& name : names)
        if (name.first == word) return {float(name.second), {}};
    return Number(word);
}

// Returns a plain number without a name, or a property's name with the number to add: "Base+2"
// gives {2, Base}, "Base" gives {0, Base}. The property must be declared above this line, since
// only those read so far are found.
BoundNumber ShaderReader::Number(std::string_view word) {
    // Tried before the search for a plus sign, so "1e+5" is read as one number.
    if (auto number = ToNumber(word)) return {*number, {}};
    const size_t plus = word.find('+');
    const std::string_view name = word.substr(0, plus);
    const auto more = plus == word.npos ? 0 : ToNumber(word.substr(plus + 1));
    if (!shader_->Property(name) || !more) Fail("unknown word or property \"" + std::string(word) + "\"");
    return {*more, name};
}

// The reader holds only a view of the text, which the caller must keep until this returns.
Asset<Shader> ShaderReader::Read() {
    shader_ = Asset<Shader>(new Shader);
    try {
        Sections(text_);
        if (shader_->Name().empty()) Fail("a shader without name");
        // Must follow Sections, as a later line can still add a property or change its type.
        Place();
    } catch (const std::runtime_error& error) {
        Log::Error(error.what());
        return nullptr;
    }
    return std::move(shader_);
}

// Takes one line at a time and keeps in `code` where GLSL goes, or null outside of it. As a letter
// in the first column ends the code, GLSL lines that begin with a letter must be indented; "#" and
// "}" may stand at the margin.
void ShaderReader::Sections(std::string_view text) {
    // May point into an element of passes_. That is valid because a `pass` line is handled only
    // while this is null, so passes_ never grows under it.
    std::string* code = nullptr;
    while (!text.empty()) {
        size_t end = text.find('\n');
        std::string_view line = text.substr(0, end);
        text.remove_prefix(end == text.npos ? text.size() : end + 1);
        ++line_;
        // Code begins after a line `vertex`, `fragment` or `code`. It ends at the next line that begins with a letter or a quotation mark.
        bool isSection = !line.empty() && (std::isalpha((unsigned char)line[0]) || line[0] == '"');
        if (isSection) code = nullptr;
        if (code) {
            // Sections of the same kind add up: a second `code`, perhaps from an included file, is
            // appended to the first.
            code->append(line) += '\n';
            continue;
        }
        std::vector<std::string_view> words = Strings::Words(line);
        if (words.empty()) continue;
        if (words[0] == "code") code = &shader_->common_;
        else if (words[0] == "include" && words.size() > 1) Include(std::string(words[1]));
        else if (words[0] == "pass") {
            shader_->passes_.emplace_back().name = words.size() > 1 ? words[1] : "";
        } else if (words[0] == "vertex" || words[0] == "fragment") {
            if (shader_->passes_.empty()) Fail("code before the first pass");
            ShaderPass& pass = shader_->passes_.back();
            code = words[0] == "vertex" ? &pass.vertex : &pass.fragment;
        } else if (isSection) Head(words);
        else if (shader_->passes_.empty()) Fail("a state before the first pass");
        else State(words);
    }
}

// Inserts the sections of another file. Mistakes in it are reported with its own name and lines.
void ShaderReader::Include(const std::string& path) {
    const std::string piece = Piece(path);
    if (piece.empty()) Fail("there is no \"" + path + "\" to include");
    // Eight nested files are allowed; the ninth fails, which also stops a file that includes
    // itself.
    if (++depth_ > 8) Fail("pieces include each other");
    // Saved here and put back after Sections, so that later mistakes are reported at the including
    // file's lines.
    const std::string place = std::exchange(place_, path);
    const int line = std::exchange(line_, 0);
    Sections(piece);
    place_ = place;
    line_ = line;
    --depth_;
}

float ShaderReader::Value(std::string_view word) {
    const auto value = ToNumber(word);
    if (!value) Fail("not a number: " + std::string(word));
    return *value;
}

// Drops the fraction: 2.9 gives 2 and -2.9 gives -2.
int ShaderReader::WholeValue(std::string_view word) {
    const float value = Value(word);
    // Keeps the conversion to int within its range. The negated comparison also rejects NaN, for
    // which a plain >= would be false.
    if (!(std::abs(value) < 1e6f)) Fail("too large a number: " + std::string(word));
    return int(value);
}

// Repeated keywords are ignored, so an included file and its includer can name the same one. The
// limit fits the 32 bits in which ShaderProgram takes its set.
void ShaderReader::AddKeyword(NameId keyword) {
    auto& keywords = shader_->keywords_;
    if (std::ranges::find(keywords, keyword) == keywords.end()) keywords.push_back(keyword);
    if (keywords.size() > 32) Fail("more than 32 keywords");
}

// Any first word that isn't listed here is taken for the type of a property, so Property reports
// the unknown ones.
void ShaderReader::Head(const std::vector<std::string_view>& words) {
    if (words.size() < 2) Fail("a line without value");
    const std::string_view kind = words[0], name = words[1];
    if (kind == "shader") shader_->SetName(std::string(name));
    else if (kind == "queue") shader_->queue_ = WholeValue(name);
    else if (kind == "tag") shader_->tags_.emplace_back(name, words.size() > 2 ? words[2] : "");
    else if (kind == "keyword") AddKeyword(name);
    else if (kind == "global") shader_->globals_.push_back(name);
    else Property(words);
}

void ShaderReader::Property(const std::vector<std::string_view>& words) {
    using enum PropertyType;
    static constexpr std::pair<std::string_view, PropertyType> Kinds[] = {
        {"texture", Texture}, {"number", Number},   {"toggle", Number},   {"vector", Vector},
        {"color", Vector},    {"numbers", Numbers}, {"vectors", Vectors},
    };
    const std::string_view kind = words[0], name = words[1];
    const auto found = std::ranges::find(Kinds, kind, &std::pair<std::string_view, PropertyType>::first);
    if (found == std::end(Kinds)) Fail("unknown word \"" + std::string(kind) + "\"");

    // A shader can declare a property of an included file again, to give it another default.
    const auto known = std::ranges::find(shader_->properties_, NameId(name), &ShaderProperty::name);
    ShaderProperty& property = known != shader_->properties_.end() ? *known : shader_->properties_.emplace_back();
    property.name = name;
    property.type = found->second;
    const bool hasDefault = words.size() > 2;
    switch (property.type) {
        case Texture: property.texture = hasDefault ? words[2] : "white"; break;
        case Number:
            property.value.x = hasDefault ? Value(words[2]) : 0;
            // A toggle is a number that also brings a keyword: `toggle Glow` adds GLOW_ON.
            if (kind == "toggle") AddKeyword(Strings::Upper(name) + "_ON");
            break;
        case Vector: {
            Vector4& value = property.value;
            // Makes colours opaque unless a fourth number follows: `color Base 1 0 0` gives (1, 0,
            // 0, 1).
            if (kind == "color") value.w = 1;
            float* parts[] = {&value.x, &value.y, &value.z, &value.w};
            for (size_t i = 2; i < std::min<size_t>(words.size(), 6); ++i) *parts[i - 2] = Value(words[i]);
            break;
        }
        case Numbers:
        case Vectors:
            // For arrays the third word is the number of entries, not a default, so leaving it out
            // fails.
            property.count = hasDefault ? WholeValue(words[2]) : 0;
            if (property.count < 1 || property.count > 256) Fail("an array needs 1 to 256 entries");
            break;
    }
}

void ShaderReader::State(const std::vector<std::string_view>& words) {
    ShaderPass& pass = shader_->passes_.back();
    const std::string_view kind = words[0];
    if (words.size() < 2) Fail("a state without value");
    if (kind == "cull") pass.cull = Word(words[1], Culls);
    else if (kind == "depthwrite") pass.depthWrite = Word(words[1], Switches);
    else if (kind == "depthtest") pass.depthTest = Word(words[1], ComparisonNames);
    else if (kind == "colormask") pass.colorMask = Word(words[1], Masks);
    else if (kind == "blend") Blend(words, pass);
    else if (kind == "stencil") Stencil(words, pass);
    else if (kind == "offset" && words.size() > 2) {
        // Both numbers may be bound to properties; with only one value the line ends up as an
        // unknown state.
        pass.offsetFactor = Number(words[1]);
        pass.offsetUnits = Number(words[2]);
    } else Fail("unknown state \"" + std::string(kind) + "\"");
}

// Takes `off`, a shorthand, or factors by name. Two factors serve colour and alpha alike; four set
// alpha apart, as in `blend sourcealpha one zero one`.
void ShaderReader::Blend(const std::vector<std::string_view>& words, ShaderPass& pass) {
    const auto set = [&](BlendFactor source, BlendFactor target) {
        pass.blendSource.value = float(source);
        pass.blendTarget.value = float(target);
    };
    pass.hasBlend = words[1] != "off";
    if (!pass.hasBlend) return;
    if (words[1] == "alpha") return set(BlendFactor::SourceAlpha, BlendFactor::OneMinusSourceAlpha);
    if (words[1] == "multiplied") return set(BlendFactor::One, BlendFactor::OneMinusSourceAlpha);
    if (words[1] == "add") return set(BlendFactor::SourceAlpha, BlendFactor::One);
    // The count includes the word `blend` itself, hence 3 and 5.
    if (words.size() != 3 && words.size() != 5) Fail("blend needs two or four factors");
    pass.blendSource = Word(words[1], FactorNames);
    pass.blendTarget = Word(words[2], FactorNames);
    if (words.size() == 3) return;
    pass.hasAlphaBlend = true;
    pass.alphaSource = Word(words[3], FactorNames);
    pass.alphaTarget = Word(words[4], FactorNames);
}

void ShaderReader::Stencil(const std::vector<std::string_view>& words, ShaderPass& pass) {
    pass.hasStencil = true;
    // Reads pairs of a part and its value, in any order, as in `stencil ref 1 test equal pass
    // replace`.
    for (size_t i = 1; i + 1 < words.size(); i += 2) {
        const std::string_view part = words[i], value = words[i + 1];
        if (part == "ref") pass.stencilRef = Number(value);
        else if (part == "read") pass.stencilRead = Number(value);
        else if (part == "write") pass.stencilWrite = Number(value);
        else if (part == "test") pass.stencilTest = Word(value, ComparisonNames);
        else if (part == "pass") pass.stencilPass = Word(value, ActionNames);
        else if (part == "fail") pass.stencilFail = Word(value, ActionNames);
        else if (part == "depthfail") pass.stencilDepthFail = Word(value, ActionNames);
        else Fail("unknown word \"" + std::string(part) + "\"");
    }
}

// Must agree with the block that ShaderProgram declares from the same list. Two numbers, an array
// of 3 and a number lie at 0, 4, 16 and 64; the end at 68 is rounded up to a size of 80.
void ShaderReader::Place() {
    // The rules of std140: single numbers take 4 bytes, everything else begins at a multiple of 16.
    int offset = 0;
    auto align = [&] { offset = (offset + 15) / 16 * 16; };
    for (ShaderProperty& property : shader_->properties_) {
        if (property.type != PropertyType::Number) align();
        property.offset = offset;
        // Each entry of an array takes 16 bytes, even a single float.
        offset += property.type == PropertyType::Number ? 4 : 16 * property.count;
    }
    align();
    shader_->blockSize_ = offset;
}
