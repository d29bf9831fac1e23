/*
 * Builds the small data files and pictures that go beside the models, and writes them under the
 * folder it is given. The tables are JSON put together as text: each idol becomes a row of unnamed
 * values, and a list called "means" tells what each position holds, so rows and lists must change
 * together. Floor shadows are one flat square drawn with soft round spots, joined by a mesh, a
 * material and a blueprint that refer to each other by path. The blush picture is painted from
 * distances on the face.
 */
#include "tools/figures/Tables.h"

#include <cstdio>
#include <stdexcept>

#include "engine/core/Format.h"
#include "engine/data/Files.h"
#include "engine/draw/Mesh.h"
#include "tools/figures/Curve.h"
#include "tools/figures/Picture.h"

namespace Figures {

namespace {

constexpr float UsualHeight = 158;

// Values go in unescaped, so they must hold no quotes or backslashes. Empty ones still take their
// place as "", which keeps the later positions right.
std::string Row(const std::vector<std::string>& values) {
    std::string text;
    for (const std::string& value : values) text += (text.empty() ? "\"" : ",\"") + value + "\"";
    return "{\"values\":[" + text + "]}";
}

// Keeps three significant digits: a height of 165 gives 165 / 158 = 1.0443, written as 1.04.
std::string Short(float value) {
    char text[16];
    std::snprintf(text, sizeof text, "%.3g", double(value));
    return text;
}

// Lying on the floor, one metre wide.
std::string FloorMesh(const char* name) {
    const Asset<Mesh> mesh = Mesh::Make(name);
    mesh->EditPositions() = {{-0.5f, 0, -0.5f}, {0.5f, 0, -0.5f}, {-0.5f, 0, 0.5f}, {0.5f, 0, 0.5f}};
    mesh->EditNormals().assign(4, {0, 1, 0});
    mesh->EditCoordinates() = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
    // Both triangles share the diagonal from 0 to 3 and wind the same way, so that their cross
    // products point up like the normals.
    mesh->SetTriangles({0, 3, 1, 3, 0, 2});
    const std::vector<uint8_t> bytes = mesh->Encode();
    return {bytes.begin(), bytes.end()};
}

Picture Spot(float soft) {
    constexpr int size = 64;
    // White even where it is transparent, so that blending between pixels brings in no darker rim.
    Picture picture(size, size, {255, 255, 255, 0});
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            // Pixel centres run from -0.984 to 0.984. The outermost thus lie beyond 0.96, where
            // the spot has faded out, and the square's edge doesn't show.
            const float a = (x + 0.5f) / size * 2 - 1, b = (y + 0.5f) / size * 2 - 1;
            picture.At(x, y).a = uint8_t(255 * SmoothStep(0.96f, soft, std::sqrt(a * a + b * b)));
        }
    return picture;
}

}  // namespace

void WriteTables(const std::vector<Idol>& idols, const std::string& costumes, const std::string& folder) {
    // Expects 0 to 1 and rounds to the nearest: 0.5 becomes 128.
    const auto byte = [](float value) { return std::to_string(int(std::lround(value * 255))); };
    std::string souls, motions;
    for (const Idol& idol : idols) {
        // These thirteen values follow the order of "means" in chara_soul below.
        souls += (souls.empty() ? "" : ",\n") + Row({idol.id, Short(idol.height / UsualHeight), Short(idol.size), byte(idol.cheeks.r), byte(idol.cheeks.g), byte(idol.cheeks.b), "0.6",
                                                     byte(idol.skin.r), byte(idol.skin.g), byte(idol.skin.b), byte(idol.color.r), byte(idol.color.g), byte(idol.color.b)});
        const std::string manner = idol.manner == "cool" ? "col" : idol.manner == "passion" ? "pas" : "cut";
        motions += (motions.empty() ? "" : ",\n") + Row({idol.id, manner, manner});
    }
    const auto table = [&](const std::string& name, const std::string& text) { WriteFile(folder + "/" + name + ".engine3d/" + name + ".json", text); };
    table("chara_soul", "{\"date\":\"\",\"means\":[\"CharacterId\",\"BodyScale\",\"BodySize\",\"CheekReddenColorR\",\"CheekReddenColorG\",\"CheekReddenColorB\",\"CheekReddenIntensity\","
                        "\"SkinColorR\",\"SkinColorG\",\"SkinColorB\",\"InherentColorR\",\"InherentColorG\",\"InherentColorB\"],\"characters\":[\n" + souls + "]}\n");
    table("chara_motion", "{\"date\":\"\",\"means\":[\"CharacterId\",\"CommuCategory\",\"LumethWalkCategory\"],\"characters\":[\n" + motions + "]}\n");

    // Who wears which cut of a shared costume: by her type.
    const auto text = Files::Read(costumes);
    if (!text) throw std::runtime_error(costumes + " can't be read");
    std::string all;
    for (const JsonValue& costume : JsonValue::Parse(*text)["costumes"]) {
        std::string rows;
        for (const Idol& idol : idols) {
            const JsonValue cuts = costume["cuts"];
            // Any manner but cool and passion takes the first cut, just as it gets "cut" in the
            // motions above.
            const size_t type = idol.manner == "cool" ? 1 : idol.manner == "passion" ? 2 : 0;
            rows += (rows.empty() ? "" : ",") + Row({idol.id, std::string(cuts[type].Text("a")), std::string(costume["head"].Text("def")), "", ""});
        }
        all += (all.empty() ? "" : ",\n") + ("{\"category\":\"" + std::string(costume["category"].Text()) + "\",\"number\":\"" + std::to_string(costume["number"].Int()) +
               "\",\"dir_post\":\"\",\"characters\":{\"means\":[\"CharacterId\",\"BodyVariation\",\"HeadModelType\",\"HeadCategory\",\"HeadNumber\"],\"characters\":[" + rows + "]}}");
    }
    table("chara_costume_release", "{\"date\":\"\",\"costumes\":[\n" + all + "]}\n");
    WriteFile(folder + "/facial_chara.engine3d/facial_chara_sobj.json", FaceTable(idols));
}

void WriteShadows(const std::string& folder) {
    const std::string bundle = folder + "/chara_shadow.engine3d/Chara/Shadow/";
    // The mesh is one metre wide, so the blueprint's scale is the shadow's width in metres.
    const auto shadow = [&](const std::string& name, const std::string& shader, const std::string& picture, float size) {
        WriteFile(bundle + name + ".mesh", FloorMesh(name.c_str()));
        WriteFile(bundle + name + ".material.json", "{\"shader\":\"" + shader + "\",\"values\":{\"_MainTex\":\"Chara/Shadow/" + picture + "\"}}\n");
        WriteFile(bundle + name + ".blueprint.json", "{\"scale\":" + Short(size) + ",\"MeshShape\":{\"mesh\":\"Chara/Shadow/" + name + "\",\"materials\":[\"Chara/Shadow/" + name + "\"]}}\n");
    };
    WriteFile(bundle + "round.png", Spot(0.1f).Png());
    WriteFile(bundle + "pool.png", Spot(0.0f).Png());
    shadow("sd_chara", "Custom/Chr_Shadow", "round", 1);
    shadow("sd_chara2", "Custom/Chr_Shadow", "round", 0.55f);
    shadow("ltmap_chara", "Custom/Chr_LightMap", "pool", 1.6f);
}

void WriteShared(const std::string& folder) {
    // Where cheeks blush, as the face's own places go.
    Picture cheeks(64, 64, {0, 0, 0, 255});
    for (int y = 0; y < 64; ++y)
        for (int x = 0; x < 64; ++x) {
            // Taking the distance from the middle paints both cheeks at once: 0.047 of a width of
            // 0.2 is 15 pixels to each side. Rows count from the top, so the height is turned
            // over.
            const float across = std::abs((x + 0.5f) / 64 - 0.5f) * 0.2f, up = (1 - (y + 0.5f) / 64) * HeadShape::Top;
            const float a = (across - 0.047f) / 0.016f, b = (up - 0.061f) / 0.010f;
            // Fades as a bell curve: 255 in the middle of a cheek, 154 at 0.016 to its side.
            cheeks.At(x, y).r = uint8_t(255 * std::exp(-0.5f * (a * a + b * b)));
        }
    WriteFile(folder + "/figures/cheeks.png", cheeks.Png());
}

}  // namespace Figures
