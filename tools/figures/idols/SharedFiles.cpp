// Makes shadows on the floor, and pictures that many models use. IdolModels.h declares WriteSharedFiles.
#include "tools/figures/idols/IdolModels.h"

#include "engine/draw/Mesh.h"
#include "tools/figures/body/Face.h"
#include "tools/figures/clothes/Prints.h"
#include "tools/figures/hair/Strands.h"
#include "tools/shared/Curve.h"
#include "tools/shared/Picture.h"
#include "tools/shared/WriteFile.h"

namespace tools::figures {

namespace {

// A horizontal square, one metre wide.
std::vector<uint8_t> FloorMesh(const char* name, float height) {
    const Asset<Mesh> mesh = Mesh::Make(name);
    mesh->EditPositions() = {{-0.5f, height, -0.5f}, {0.5f, height, -0.5f}, {-0.5f, height, 0.5f}, {0.5f, height, 0.5f}};
    mesh->EditNormals().assign(4, {0, 1, 0});
    mesh->EditCoordinates() = {{0, 0}, {1, 0}, {0, 1}, {1, 1}};
    mesh->SetTriangles({0, 3, 1, 3, 0, 2});
    return mesh->Encode();
}

// A white spot that is opaque up to the share `soft` of its radius, and fades out from there.
Picture SoftSpot(float soft) {
    constexpr int size = 64;
    Picture picture(size, size, {255, 255, 255, 0});
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            const float a = (x + 0.5f) / size * 2 - 1, b = (y + 0.5f) / size * 2 - 1;
            picture.At(x, y).a = uint8_t(255 * SmoothStep(0.96f, soft, std::sqrt(a * a + b * b)));
        }
    return picture;
}

void WriteShadows(const std::string& folder) {
    const std::string bundle = folder + "/chara_shadow.engine3d/Chara/Shadow/";
    const auto shadow = [&](const std::string& name, const std::string& shader, const std::string& picture, float size, float height = 0) {
        WriteFile(bundle + name + ".mesh", AsText(FloorMesh(name.c_str(), height)));
        WriteFile(bundle + name + ".material.json", JsonPart{{"shader", shader}, {"values", {{"_MainTex", "Chara/Shadow/" + picture}}}});
        WriteFile(bundle + name + ".blueprint.json",
                  JsonPart{{"scale", size}, {"MeshShape", {{"mesh", "Chara/Shadow/" + name}, {"materials", JsonList{"Chara/Shadow/" + name}}}}});
    };
    WriteFile(bundle + "round.png", SoftSpot(0.1f).Png());
    WriteFile(bundle + "pool.png", SoftSpot(0.0f).Png());
    shadow("sd_chara", "Custom/Chr_Shadow", "round", 1);
    shadow("sd_chara2", "Custom/Chr_Shadow", "round", 0.7f);
    shadow("ltmap_chara", "Custom/Chr_LightMap", "pool", 1.6f, 0.0095f);  // the program lowers it by half a centimetre
}

// Writes where cheeks blush, in the texture coordinates of the face, and the strands of hair.
void WriteTextures(const std::string& folder) {
    constexpr int size = 64;
    Picture cheeks(size, size, {0, 0, 0, 255});
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            const float side = std::abs((x + 0.5f) / size - 0.5f) * 0.2f, height = (1 - (y + 0.5f) / size) * HeadShape::Top;  // in metres
            const float a = (side - 0.047f) / 0.016f, b = (height - CheekHeight) / 0.010f;
            cheeks.At(x, y).r = uint8_t(255 * std::exp(-0.5f * (a * a + b * b)));
        }
    WriteFile(folder + "/figures/cheeks.png", cheeks.Png());
    WriteFile(folder + "/figures/strands.png", StrandPicture().Png());
    WriteFile(folder + "/figures/strands.json", JsonPart{{"wrap", "repeat"}});
}

}  // namespace

void WriteSharedFiles(const std::string& folder) {
    WriteShadows(folder);
    WriteTextures(folder);
    WritePrints(folder);
}

}  // namespace tools::figures
