// Makes bodies in the clothes that content/figures/costumes.json lists. IdolModels.h declares these functions.
#include "tools/figures/idols/IdolModels.h"

#include <set>
#include <stdexcept>

#include "engine/core/Format.h"
#include "engine/core/Numbers.h"
#include "tools/figures/clothes/Outfit.h"
#include "tools/shared/BuildRecord.h"
#include "tools/shared/Picture.h"

namespace tools::figures {

namespace {

using NamedColors = std::map<std::string, Color>;

// Hue, saturation and value: 0 .. 1 each.
struct Shade {
    float hue, saturation, value;

    explicit Shade(const Color& c) {
        const auto [low, high] = std::minmax({c.r, c.g, c.b});
        const float span = std::max(high - low, 1e-5f);
        hue = (high == c.r ? (c.g - c.b) / span : high == c.g ? 2 + (c.b - c.r) / span : 4 + (c.r - c.g) / span) / 6;
        hue -= std::floor(hue);
        saturation = (high - low) / std::max(high, 1e-5f);
        value = high;
    }
    // The same with a hue between its own and another one: 0 .. 1.
    Shade Toward(float other, float share) const {
        Shade turned = *this;
        turned.hue += std::remainder(other - hue, 1.0f) * share;
        turned.hue -= std::floor(turned.hue);
        return turned;
    }
    Color With(float saturation, float value) const { return Maths::HueToRgb(hue, std::min(saturation, 1.0f), std::min(value, 1.0f)); }
};

// The colours of cloth that suit an idol's own colour. As in paintings, dark ones are cooler and light ones warmer.
NamedColors PaletteOf(const Color& own) {
    constexpr float violet = 0.74f, yellow = 0.14f, leafGreen = 0.36f;
    const Shade shade(own), paler = shade.Toward(yellow, 0.07f);
    const bool isLime = shade.hue > 0.17f && shade.hue < 0.24f;  // on its way to violet there is brown
    const Shade deeper = isLime ? shade.Toward(leafGreen, 0.5f) : shade.Toward(violet, 0.16f);
    const float green = std::exp(-std::pow((shade.hue - 0.33f) / 0.11f, 2.0f));  // cloth in strong green looks cheap
    const float strong = std::clamp(shade.saturation * 0.78f, 0.28f, 0.59f) * (1 - 0.28f * green);
    return {{"main", shade.With(strong, std::clamp(shade.value, 0.80f, 0.94f) * (1 - 0.10f * green))},
            {"light", paler.With(strong * 0.46f, 0.985f)},
            {"pale", paler.With(strong * 0.17f, 0.99f)},
            {"deep", deeper.With(std::min(0.78f, strong * 1.3f), 0.56f)},
            {"night", deeper.With(std::min(0.62f, strong), 0.30f)},
            {"near", shade.Toward(shade.hue + (shade.hue > 0.2f && shade.hue < 0.7f ? -0.10f : 0.08f), 1).With(strong * 0.72f, 0.97f)}};
}

// Whether each idol has a version of her own. In the categories pr, sr and ss, this is always so.
bool IsOwn(const JsonValue& costume) {
    const std::string_view category = costume["category"].Text();
    return category == "pr" || IsFestive(category) || costume["isOwn"].Flag();
}

int NumberOf(const Idol& idol) { return std::atoi(idol.id.c_str()); }
size_t MannerIndex(const Idol& idol) { return idol.manner == "cool" ? 1 : idol.manner == "passion" ? 2 : 0; }
std::string CodeOf(const Idol& idol) { return idol.id.substr(0, idol.id.find('_')); }  // the same for all of her models

// Finds a costume by the name that the game server's texts use: "sr201" is another colour of "sr001".
JsonValue CostumeNamed(const JsonValue& costumes, const std::string& name) {
    JsonValue last;
    for (const JsonValue& costume : costumes["costumes"]) {
        const bool isOfKind = costume["category"].Text() == name.substr(0, 2);
        if (isOfKind && name.size() == 5 && costume["number"].Int() == std::atoi(name.c_str() + 2) % 100) return costume;
        if (isOfKind || !last) last = costume;
    }
    throw std::runtime_error(
        Format("content/figures/costumes.json:{0}: add {1} here, like {2}{3:D3}", last.Line(), name, last["category"].Text(), last["number"].Int()));
}

// The cut that lists her, by the number her code begins with; else that of her manner.
JsonValue OwnCutOf(const Idol& idol, const JsonValue& costume) {
    for (const JsonValue& cut : costume["cuts"])
        for (const JsonValue& worn : cut["idols"])
            if (worn.Int() == NumberOf(idol)) return cut;
    return costume["cuts"][costume["isOwn"].Flag() ? MannerIndex(idol) : 0];
}

int ColorsOf(const JsonValue& costume) { return std::max(1, int(costume["colors"].Size())); }

// What the name of her body model ends with: her code or the name of a cut. Of the categories pr and ss, the program adds her code itself.
std::string BodyVariationOf(const Idol& idol, const JsonValue& costume) {
    const std::string_view category = costume["category"].Text();
    if (IsOwn(costume)) return category == "pr" || category == "ss" ? "" : CodeOf(idol);
    const size_t manner = MannerIndex(idol);
    // There are three outfits to train in for each manner; her number chooses one.
    const JsonValue cut = costume["cuts"][category == "tr" ? manner * 3 + size_t(NumberOf(idol)) / 3 % 3 : manner];
    if (!cut)
        throw std::runtime_error(
            Format("content/figures/costumes.json:{0}: add the \"cuts\" a, b and c of {1}{2:D3}, for cute, cool and passionate idols", costume.Line(),
                   category, costume["number"].Int()));
    return std::string(cut["name"].Text());
}

// What a body wears.
struct Dress {
    std::string body;   // its asset name
    JsonValue costume;  // in costumes.json
    NamedColors palette{{"white", {0.935f, 0.96f, 1}},    {"ivory", {0.99f, 0.965f, 0.925f}}, {"black", {0.17f, 0.15f, 0.20f}},
                        {"dark", {0.30f, 0.24f, 0.32f}},  {"sole", {0.93f, 0.90f, 0.90f}},    {"gold", {0.98f, 0.82f, 0.42f}},
                        {"silver", {0.84f, 0.87f, 0.94f}}};
    std::vector<JsonValue> pieces;

    [[noreturn]] void Fail(const JsonValue& at, std::string_view what) const {
        throw std::runtime_error(Format("content/figures/costumes.json:{0}: {1} ({2})", at.Line(), what, body));
    }
    // Adds colours to the palette. Each is "#RRGGBB", or a word that was in the palette before this call.
    void AddColors(const JsonValue& colors) {
        const NamedColors known = palette;
        for (const JsonValue& each : colors) try {
                const auto named = known.find(std::string(each.Text()));
                palette[std::string(each.Key())] = named != known.end() ? named->second : FromHex(each.Text());
            } catch (const std::runtime_error& error) {
                Fail(each, error.what());
            }
    }

    // turn: a number by which idols get different choices
    JsonValue Chosen(const JsonValue& choices, int turn) const {
        if (!choices.Size()) Fail(choices, Format("\"{0}\" is empty", choices.Key()));
        return choices[size_t(turn) % choices.Size()];
    }

    // turn: chooses one of several pieces, or lists of pieces, for each "either"
    void AddPieces(const JsonValue& list, int turn = 0) {
        int choices = 0;
        for (const JsonValue& piece : list) {
            const JsonValue either = piece["either"], chosen = either ? Chosen(either, turn / ++choices) : piece;
            if (!chosen.IsList()) pieces.push_back(chosen);
            else
                for (const JsonValue& each : chosen) pieces.push_back(each);
        }
    }

    // An idol's own version of a costume.
    void ReadOwn(const JsonValue& costumes, const JsonValue& costume, const Idol& idol) {
        const std::string_view category = costume["category"].Text();
        const std::string_view worn = category == "ss" ? idol.gown : idol.wear;
        const JsonValue outfit = costume["cuts"] ? OwnCutOf(idol, costume) : costumes["outfits"][worn];
        const int turn = NumberOf(idol) / 3;  // every third idol has the same manner
        if (!outfit.Exists() && costume["cuts"]) Fail(costume, Format("\"cuts\" has none for {0} idols", idol.manner));
        if (!outfit.Exists()) Fail(costumes["outfits"], NoSuch("outfit", worn, costumes["outfits"], &JsonValue::Key));
        for (const auto& [name, color] : PaletteOf(idol.color)) palette[name] = color;
        palette["second"] = palette["ivory"];
        palette["accent"] = palette["deep"];
        // Everyday clothes are calmer than those for the stage.
        if (category == "pr") palette["main"] = Maths::Lerp(palette["main"], palette["ivory"], 0.2f);
        AddColors(outfit["palette"]);
        if (const JsonValue palettes = outfit["palettes"]) AddColors(Chosen(palettes, turn));
        AddPieces(outfit["pieces"], turn);
    }
    // A cut that several idols share. Instead of its pieces, it can name another cut: it has the same pieces and colours, but its own palette may
    // exchange some colours.
    void ReadCut(const JsonValue& costume, std::string_view name) {
        const auto cutNamed = [&](std::string_view wanted) {
            for (const JsonValue& cut : costume["cuts"])
                if (cut["name"].Text() == wanted) return cut;
            Fail(costume, NoSuch("cut", wanted, costume["cuts"], [](const JsonValue& cut) { return cut["name"].Text(); }));
        };
        const JsonValue cut = cutNamed(name);
        if (!cut["pieces"].IsText()) {
            AddColors(cut["palette"]);
            return AddPieces(cut["pieces"]);
        }
        const JsonValue other = cutNamed(cut["pieces"].Text());
        AddColors(other["palette"]);
        for (const JsonValue& color : cut["palette"])  // a misspelt one would exchange nothing
            if (!palette.contains(std::string(color.Key()))) Fail(color, NoSuch("colour", color.Key(), palette));
        AddColors(cut["palette"]);
        AddPieces(other["pieces"]);
    }

    // All that the texts say of this body. That includes the order of the cuts, which decides who wears a shared one.
    std::string Entry() const {
        std::string entry = body;
        if (!IsOwn(costume))
            for (const JsonValue& cut : costume["cuts"]) entry += " " + std::string(cut["name"].Text());
        for (const auto& [name, color] : palette)
            entry += " " + name + "=" + Numbers::ToText(color.r) + "," + Numbers::ToText(color.g) + "," + Numbers::ToText(color.b);
        for (const JsonValue& piece : pieces) entry += " " + piece.Write();
        return entry;
    }
};

Dress DressOf(const JsonValue& costumes, const std::vector<Idol>& idols, const std::string& body) {
    const std::string number = body.substr(3, 5), wearer = body.substr(9);  // "sr201" and "001mir" in "cb_sr201_001mir"
    Dress dress{body, CostumeNamed(costumes, number)};
    const JsonValue& costume = dress.costume;
    const int color = std::atoi(number.c_str() + 2) / 100;
    if (color >= ColorsOf(costume)) throw std::runtime_error("content/figures/costumes.json: there are no \"colors\" for " + body);
    if (IsOwn(costume)) {
        const auto idol = std::ranges::find(idols, wearer, &Idol::id);
        if (idol == idols.end()) throw std::runtime_error(NoSuch("idol", wearer, idols, &Idol::id));
        dress.ReadOwn(costumes, costume, *idol);
    } else dress.ReadCut(costume, wearer);
    dress.AddColors(costume["colors"][color]);
    if (dress.pieces.empty()) dress.Fail(costume, "\"pieces\" is missing or empty");
    return dress;
}

// Refuses tops that could be taken for bare skin.
void CheckTops(const Dress& dress, const Outfit& outfit, const std::vector<Idol>& idols) {
    const std::string_view variation = std::string_view(dress.body).substr(9);
    for (const int number : PiecesInFront(outfit)) {
        const JsonValue piece = dress.pieces[number];
        if (piece["piece"].Text() != "top") continue;
        const Dye dye = outfit.DyeOf(piece["color"]);
        for (const Idol& idol : idols) {
            const bool wearsIt = (IsOwn(dress.costume) ? CodeOf(idol) : BodyVariationOf(idol, dress.costume)) == variation;
            if (wearsIt && LookAlike(dye.material == int(Cloth::OwnColor) ? idol.color : dye.color, idol.skin))
                dress.Fail(piece, Format("the colour \"{0}\" of this top looks like the skin of {1}", piece["color"].Text("main"), idol.id));
        }
    }
}

Part BodyIn(const Outfit& outfit) {
    Part part{"body", outfit.Finish(), {}, {}};
    std::set<int> used;  // materials are numbers in Cloths at first
    for (const Polygon& polygon : part.solid.polygons) used.insert(polygon.material);
    for (Polygon& polygon : part.solid.polygons) polygon.material = int(std::distance(used.begin(), used.find(polygon.material)));
    for (const int cloth : used) part.materials.push_back("figures/mat_" + std::string(Cloths[cloth].material));
    // Offsets too small to be seen are left out.
    const auto seen = [](Vector3 move) { return Maths::Length(move) > 0.0003f ? move : Vector3(); };
    part.blends = {{"body_sle", {}}, {"body_gla", {}}};
    for (const Vertex& vertex : part.solid.vertices) {
        part.blends[0].moves.push_back(seen(vertex.slight));
        part.blends[1].moves.push_back(seen(vertex.full));
    }
    part.FindNormals();
    return part;
}

}  // namespace

JsonValue ReadCostumes(const std::string& file) {
    BuildRecord::AddRead(file);
    return ReadCostumeEntries(file);
}

JsonValue ReadCostumeEntries(const std::string& file) {
    const JsonValue costumes = ReadUnrecordedJson(file);
    const auto check = [&](const JsonValue& object, std::initializer_list<std::string_view> known) {
        for (const JsonValue& member : object)
            if (!std::ranges::count(known, member.Key()))
                throw std::runtime_error(Format("{0}:{1}: \"{2}\" is unknown here", file, member.Line(), member.Key()));
    };
    for (const JsonValue& costume : costumes["costumes"]) {
        check(costume, {"category", "number", "isOwn", "colors", "cuts"});
        for (const JsonValue& cut : costume["cuts"]) check(cut, {"name", "idols", "palette", "palettes", "pieces"});
    }
    for (const JsonValue& outfit : costumes["outfits"]) check(outfit, {"palette", "palettes", "pieces"});
    return costumes;
}

std::vector<std::string> BodyNames(const JsonValue& costumes, const std::vector<Idol>& idols) {
    std::vector<std::string> names;
    for (const JsonValue& costume : costumes["costumes"]) {
        const std::string_view category = costume["category"].Text();
        for (int color = 0; color < ColorsOf(costume); ++color) {
            const std::string stem = Format("cb_{0}{1:D3}_", category, costume["number"].Int() + color * 100);
            if (IsOwn(costume)) {
                for (const Idol& idol : idols)
                    if (!idol.id.ends_with("_v2") && (idol.IsOnStage() || !IsFestive(category))) names.push_back(stem + idol.id);
            } else
                for (const JsonValue& cut : costume["cuts"]) names.push_back(stem + std::string(cut["name"].Text()));
        }
    }
    return names;
}

std::string BodyEntry(const JsonValue& costumes, const std::vector<Idol>& idols, const std::string& name) {
    return DressOf(costumes, idols, name).Entry();
}

bool IsFor(const JsonValue& costume, const JsonValue& idol) {
    bool isListed = costume["idols"].Size() == 0;  // those of a costume without a list are all idols
    for (const JsonValue& one : costume["idols"]) isListed |= one.Int() == idol["mst_idol_id"].Int();
    return isListed;
}

Model MakeBodyModel(const JsonValue& costumes, const std::vector<Idol>& idols, const std::string& name, bool isForPictures) {
    const Dress dress = DressOf(costumes, idols, name);
    BuildRecord::AddUsed(dress.Entry());
    Model model;
    model.name = name;
    Outfit outfit(dress.palette, model.skeleton);
    outfit.isForPictures = isForPictures;
    for (const JsonValue& piece : dress.pieces) try {
            AddPiece(outfit, piece);
        } catch (const std::runtime_error& error) {
            dress.Fail(piece, error.what());
        }
    CheckTops(dress, outfit, idols);
    model.parts.push_back(BodyIn(outfit));
    model.swaying = {.skirt = outfit.skirts.chains, .ribbons = outfit.ribbons, .drops = outfit.drops, .bow = outfit.bow};
    model.hem = outfit.skirts.FrontHem();
    return model;
}

void WriteRelease(const JsonValue& costumes, const std::vector<Idol>& idols, const std::string& folder) {
    JsonList list;
    for (const JsonValue& costume : costumes["costumes"])
        for (int color = 0; color < ColorsOf(costume); ++color) {
            const std::string category(costume["category"].Text());
            JsonList characters;
            for (const Idol& idol : idols) {
                const std::string body = BodyVariationOf(idol, costume);
                characters.Add(
                    {{"values", IsFestive(category) ? JsonList{idol.id, body, "imp", category, "1"} : JsonList{idol.id, body, "def", "", ""}}});
            }
            const JsonList means{"CharacterId", "BodyVariation", "HeadModelType", "HeadCategory", "HeadNumber"};
            list.Add({{"category", category},
                      {"number", Format("{0:D3}", costume["number"].Int() + color * 100)},
                      {"dir_post", ""},
                      {"characters", {{"means", means}, {"characters", characters}}}});
        }
    WriteFile(folder + "/chara_costume_release.engine3d/chara_costume_release.json", JsonPart{{"costumes", list}});
    // A costume's further colours share the head of the first, but the program asks for a bundle for each.
    for (const JsonValue& costume : costumes["costumes"])
        for (size_t color = 1; color < costume["colors"].Size(); ++color)
            for (const Idol& idol : idols) {
                const std::string_view category = costume["category"].Text();
                const std::string name = Format("ch_{0}{1}01_{2}", category, color, idol.id);
                if (idol.IsOnStage()) WriteFile(Format("{0}/{1}.engine3d/{1}.txt", folder, name), Format("As ch_{0}001\n", category));
            }
}

const Model& BodyOf(const Idol& idol, const std::string& costume, const JsonValue& costumes, const std::vector<Idol>& idols) {
    static std::map<std::string, Model> bodies;
    const std::string variation = BodyVariationOf(idol, CostumeNamed(costumes, costume));
    const std::string name = Format("cb_{0}_{1}", costume, variation.empty() ? CodeOf(idol) : variation);
    const auto body = bodies.find(name);
    return body != bodies.end() ? body->second : bodies.emplace(name, MakeBodyModel(costumes, idols, name, true)).first->second;
}

}  // namespace tools::figures
