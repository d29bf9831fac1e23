/*
 * Turns the costumes' JSON into body models and into the table of who wears what. MakeBodyModel
 * finds the costume and colour whose folder name begins the asked name, builds up a palette in
 * layers, has a Tailor put the pieces, and makes one part of the result, with blend moves and
 * sway. BodyNames, BodyNameOf and MakeBodyModel must spell names alike, as a body is found by its
 * name alone. BodyOf keeps the models it has built for later calls.
 */
#include "tools/figures/Costume.h"

#include <stdexcept>

#include "engine/core/Format.h"
#include "tools/figures/Idol.h"
#include "tools/figures/Picture.h"
#include "tools/figures/Sway.h"
#include "tools/figures/Tailor.h"

namespace Figures {

namespace {

// Makes a colour greyer and lighter, as cloth is.
Color Muted(const Color& c, float grey, float light) {
    // The tone weighs green most, as the eye does. Red (1, 0, 0) with grey 0.38 and light 0.22 has
    // the tone 0.3, becomes (0.734, 0.114, 0.114) and then about (0.79, 0.31, 0.31).
    const float tone = c.r * 0.3f + c.g * 0.59f + c.b * 0.11f;
    Color muted = Maths::Lerp(Maths::Lerp(c, Color(tone, tone, tone), grey), Color(1, 1, 1), light);
    muted.a = 1;
    return muted;
}

bool IsOwn(std::string_view category) { return category == "pr" || category == "ss"; }  // each idol has a version of her own

// Finds a costume by the name that the game server's texts use: "sr201" is another colour of "sr001".
JsonValue CostumeNamed(const JsonValue& costumes, const std::string& name) {
    // Holds the costume that the error gives as an example: the latest of the same category, or
    // the list's first as long as none has matched.
    JsonValue last;
    for (const JsonValue& costume : costumes["costumes"]) {
        const bool isOfKind = costume["category"].Text() == name.substr(0, 2);
        // The hundreds are the colour: "sr201" gives 201 % 100 = 1 and so finds number 1.
        if (isOfKind && costume["number"].Int() == std::atoi(name.c_str() + 2) % 100) return costume;
        if (isOfKind || !last) last = costume;
    }
    throw std::runtime_error(Format("content/figures/costumes.json:{0}: add {1} here, like {2}{3:D3}", last.Line(), name, last["category"].Text(), last["number"].Int()));
}

int ColorsOf(const JsonValue& costume) { return std::max(1, int(costume["colors"].Size())); }

std::string FolderName(const JsonValue& costume, int number) { return Format("cb_{0}{1:D3}", costume["category"].Text(), number); }

}  // namespace

std::vector<std::string> BodyNames(const JsonValue& costumes, const std::vector<Idol>& idols) {
    std::vector<std::string> names;
    for (const JsonValue& costume : costumes["costumes"]) {
        const int number = int(costume["number"].Int()), colors = ColorsOf(costume);
        const std::string_view category = costume["category"].Text();
        for (int color = 0; color < colors; ++color) {
            // Number 1 with three colours gives the numbers 1, 101 and 201, thus a costume's own
            // number has to stay below 100.
            const std::string stem = FolderName(costume, number + color * 100) + "_";
            // An id ending in "_v2" gets no body, because BodyNameOf cuts an id at its first
            // underscore and so leads to the body of the plain id.
            if (IsOwn(category)) {
                for (const Idol& idol : idols)
                    if (!idol.id.ends_with("_v2") && (idol.IsOnStage() || category == "pr")) names.push_back(stem + idol.id);
            } else
                for (const JsonValue& cut : costume["cuts"]) names.push_back(stem + std::string(cut["name"].Text()));
        }
    }
    return names;
}

bool IsFor(const JsonValue& costume, const JsonValue& idol) {
    bool isListed = false;
    for (const JsonValue& one : costume["idols"]) isListed |= one.Int() == idol["mst_idol_id"].Int();
    return isListed || costume["idols"].Size() == 0;
}

// Keeps only the materials that polygons use.
static void DropUnused(Part& part) {
    // Old index to new one, -1 for a material without polygons. If polygons use only 0 and 3, this
    // becomes 0, -1, -1, 1 and so on: the order is kept.
    std::vector<int> places(part.materials.size(), -1);
    std::vector<std::string> used;
    for (int material = 0; material < int(places.size()); ++material)
        for (const Polygon& polygon : part.solid.polygons)
            if (polygon.material == material) {
                places[material] = int(used.size());
                used.push_back(part.materials[material]);
                break;
            }
    for (Polygon& polygon : part.solid.polygons) polygon.material = places[polygon.material];
    part.materials = used;
}

Model MakeBodyModel(const JsonValue& costumes, const std::vector<Idol>& idols, const std::string& name) {
    Model model;
    model.name = name;
    const auto fail = [&](const JsonValue& at, const std::exception& error) {
        throw std::runtime_error("content/figures/costumes.json:" + std::to_string(at.Line()) + ": " + error.what() + " (" + name + ")");
    };
    for (const JsonValue& costume : costumes["costumes"]) {
        const int number = int(costume["number"].Int()), colors = ColorsOf(costume);
        for (int color = 0; color < colors; ++color) {
            const std::string stem = FolderName(costume, number + color * 100) + "_";
            // "cb_sr201_a" matches number 1 in colour 2; "a" remains, which is a cut, or the
            // idol's id for costumes of which each has her own.
            if (!name.starts_with(stem)) continue;
            const std::string rest = name.substr(stem.size());
            // The layers overwrite each other by key, so their order matters: these basics, the
            // costume's palette, then either the idol's colours and her outfit's palette or the
            // cut's palette, and at last the chosen colour's.
            std::map<std::string, Color> palette{{"white", {0.98f, 0.975f, 0.99f}}, {"black", {0.17f, 0.15f, 0.20f}}, {"dark", {0.30f, 0.24f, 0.32f}}, {"sole", {0.93f, 0.90f, 0.90f}},
                                                 {"gold", {0.98f, 0.82f, 0.42f}}, {"silver", {0.84f, 0.87f, 0.94f}}, {"skin", UsualSkin}};
            const auto dye = [&](const JsonValue& colors) {
                for (const JsonValue& each : colors) try {
                        palette[std::string(each.Key())] = FromHex(each.Text());
                    } catch (const std::runtime_error& error) {
                        fail(each, error);
                    }
            };
            dye(costume["palette"]);
            const JsonValue shades = costume["colors"];
            JsonValue pieces = costume["pieces"];
            if (IsOwn(costume["category"].Text())) {
                const Idol* idol = nullptr;
                for (const Idol& each : idols)
                    if (each.id == rest) idol = &each;
                if (!idol) throw std::runtime_error("there is no idol " + rest);
                // The outfit that idols.json names for her, in her own colours.
                const JsonValue outfit = costumes["outfits"][std::string_view(costume["category"].Text() == "ss" ? idol->gown : idol->wear)];
                if (!outfit.Exists()) throw std::runtime_error("there is no outfit for " + rest);
                // A cloth colour with alpha 0 counts as not given; one made from the idol's
                // colour, or a fixed cream for "second", replaces it.
                palette["main"] = idol->cloth[0].a > 0 ? idol->cloth[0] : Muted(idol->color, 0.38f, 0.22f);
                palette["second"] = idol->cloth[1].a > 0 ? idol->cloth[1] : Color(0.97f, 0.955f, 0.93f);
                // Multiplying the colour by itself lowers weak channels more than strong ones: 0.9
                // becomes 0.81, but 0.5 becomes 0.25.
                palette["accent"] = idol->cloth[2].a > 0 ? idol->cloth[2] : Muted(idol->color * idol->color * 0.72f, 0.28f, 0.05f);
                if (costume["category"].Text() == "ss") palette["main"] = Muted(idol->color, 0.12f, 0.12f), palette["second"] = Color(0.985f, 0.975f, 0.99f), palette["accent"] = Muted(idol->color * idol->color * 0.95f, 0.05f, 0.02f);
                // Made from "main" as it is now; a "main" in the outfit's palette or in the chosen
                // colour's doesn't change it any more.
                palette["light"] = Muted(palette["main"], 0, 0.55f);
                dye(outfit["palette"]);
                pieces = outfit["pieces"];
            } else
                for (const JsonValue& cut : costume["cuts"])
                    if (cut["name"].Text() == rest) {
                        dye(cut["palette"]);
                        // Pieces of a cut replace the costume's whole list and aren't added to it.
                        if (cut["pieces"]) pieces = cut["pieces"];
                    }
            if (shades) dye(shades[color]);

            if (!pieces.Size()) fail(costume, std::runtime_error("\"pieces\" is missing or empty"));
            Tailor tailor(palette, model.skeleton);
            for (const JsonValue& piece : pieces) try {
                    tailor.Put(piece);
                } catch (const std::runtime_error& error) {
                    fail(piece, error);
                }
            // Polygons refer to materials by their place in this list, so its order must match the
            // numbers that the tailor gives them.
            Part part{"body", tailor.Finish(), {"figures/mat_skin_body", "figures/mat_cloth", "figures/mat_own", "figures/mat_cloth_gloss", "figures/mat_cloth_plaid", "figures/mat_cloth_span",
                      "figures/mat_cloth_glow", "figures/mat_cloth_lace"}, {}};
            DropUnused(part);
            BlendMove slight{"body_sle", {}}, full{"body_gla", {}};
            // Offsets too small to be seen are left out.
            const auto seen = [](Vector3 move) { return Maths::Length(move) > 0.0003f ? move : Vector3(); };
            // Both lists need one entry for each vertex, in the order of the vertices, therefore
            // small offsets become zero vectors instead of being dropped.
            for (const Vertex& vertex : part.solid.vertices) slight.moves.push_back(seen(vertex.slight)), full.moves.push_back(seen(vertex.full));
            part.blends = {slight, full};
            part.FindNormals();
            model.parts.push_back(std::move(part));
            model.bow = tailor.bow;
            model.sway = BodySway(model, tailor.skirt, tailor.ribbons);
            return model;
        }
    }
    throw std::runtime_error("content/figures/costumes.json: there are no \"colors\" for " + name);
}

// The name of the cut for the idol's manner; "" for costumes of which each idol has a version of her own.
static std::string CutOf(const Idol& idol, const JsonValue& costume) {
    const std::string_view category = costume["category"].Text();
    if (IsOwn(category)) return "";
    // In "tr" the manners lie three cuts apart, so cool takes cut 3 and passion cut 6 there, but 1
    // and 2 elsewhere. Other manners take cut 0.
    const size_t manner = idol.manner == "cool" ? 1 : idol.manner == "passion" ? 2 : 0;
    const JsonValue cut = costume["cuts"][manner * (category == "tr" ? 3 : 1)];
    if (!cut) throw std::runtime_error(Format("content/figures/costumes.json:{0}: add the \"cuts\" a, b and c of {1}{2:D3}, for cute, cool and passionate idols", costume.Line(), category, costume["number"].Int()));
    return std::string(cut["name"].Text());
}

static std::string BodyNameOf(const Idol& idol, const std::string& name, const JsonValue& costumes) {
    const std::string cut = CutOf(idol, CostumeNamed(costumes, name));
    return "cb_" + name + "_" + (cut.empty() ? idol.id.substr(0, idol.id.find('_')) : cut);
}

JsonPart ReleaseTable(const JsonValue& costumes, const std::vector<Idol>& idols) {
    JsonList list;
    for (const JsonValue& costume : costumes["costumes"])
        for (int color = 0; color < ColorsOf(costume); ++color) {
            const std::string category(costume["category"].Text());
            const bool isSpecial = category == "sr" || category == "ss";
            JsonList characters;
            // The values follow the order of `means` below: the idol, her cut, then the head's
            // type, category and number. Only "sr" and "ss" name a special head.
            for (const Idol& idol : idols) characters.Add({{"values", isSpecial ? JsonList{idol.id, CutOf(idol, costume), "imp", category, "1"} : JsonList{idol.id, CutOf(idol, costume), "def", "", ""}}});
            const JsonList means{"CharacterId", "BodyVariation", "HeadModelType", "HeadCategory", "HeadNumber"};
            list.Add({{"category", category}, {"number", Format("{0:D3}", costume["number"].Int() + color * 100)}, {"dir_post", ""}, {"characters", {{"means", means}, {"characters", characters}}}});
        }
    return {{"costumes", list}};
}

const Model& BodyOf(const Idol& idol, const std::string& costume, const JsonValue& costumes, const std::vector<Idol>& idols) {
    // A std::map never moves its entries, so references returned earlier stay valid as it grows.
    // The texts matter only when a name is first asked for.
    static std::map<std::string, Model> known;
    const auto [body, isNew] = known.try_emplace(BodyNameOf(idol, costume, costumes));
    if (isNew) body->second = MakeBodyModel(costumes, idols, body->first);
    return body->second;
}

}  // namespace Figures
