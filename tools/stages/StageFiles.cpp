/*
 * Turns a stage into two bundles: the set, and a control bundle with lamps, moving parts and
 * templates. WriteStage writes the meshes, then the scenes, which refer to meshes only by name.
 * Those names are formed separately in SetScene and ControlScene, so a change to one must be made
 * in both places. Beams differ: LampScenes writes their meshes while it builds the scene.
 * WriteCards stands apart and makes quads that don't depend on a stage.
 */
#include "tools/stages/StageFiles.h"

#include <algorithm>

#include "tools/shared/WriteFile.h"
#include "tools/shared/WriteJson.h"
#include "tools/stages/Meshes.h"

namespace tools::stages {

namespace {

// Returns the object it was given, so that calls can be chained.
JsonPart& Place(JsonPart& object, Vector3 at, const Quaternion& turn = {}) {
    object.Add("position", Rounded(at));
    return turn == Quaternion() ? object : object.Add("rotation", Rounded(Maths::EulerAngles(turn)));
}
JsonPart MeshShape(const std::string& mesh, const std::string& material) { return {{"mesh", mesh}, {"materials", JsonList{material}}}; }
JsonPart Drawn(const std::string& name, const std::string& mesh, const std::string& material) {
    return {{"name", name}, {"MeshShape", MeshShape(mesh, material)}};
}
JsonPart Used(const Template& one) {
    JsonPart object{{"name", one.name}, {"use", one.use}};
    return Place(object, one.at, Maths::Euler(one.turn)).Add("scale", Rounded(one.size));
}

// One mesh can serve several objects: `deck` is drawn as Ground and Deck, and `screen` three
// times, with another material or scale.
JsonPart SetScene(const Stage& stage) {
    JsonList hall;
    for (size_t i = 0; i < stage.seats.size(); ++i) {
        const std::string number = std::to_string(i);
        const JsonPart plan{{"nYokos", stage.seats[i].across}, {"nTates", stage.seats[i].along}};
        hall.Add(Drawn("Floor" + number, "seats" + number, "stage_parts/scenery").Add("SeatPlan", plan));
    }
    JsonList children{Drawn("Far", "far", "stage_parts/far"), Drawn("Scenery", "scenery", "stage_parts/scenery"),
                      Drawn("Ground", "deck", "stage_parts/ground"), Drawn("Mirrored", "mirrored", "stage_parts/mirrored"),
                      Drawn("Deck", "deck", "deck")};
    // WriteStage writes this mesh under the same condition; otherwise the scene would name a mesh
    // that isn't there.
    if (!stage.scenery.halos.empty()) children.Add(Drawn("Halos", "halos", "stage_parts/halo"));
    children.Add(Drawn("monitor_vj", "screen", "screen"));
    children.Add(Drawn("Marks", "screen", "stage_parts/mark"));
    // Flipped about y = 0, the screen's own mesh serves as its reflection.
    children.Add(Drawn("monitor_vj_mirrored", "screen", "screen").Add("scale", JsonList{1, -1, 1}));
    for (const auto& [picture, faces] : stage.panels)
        for (const std::string& name : {"panel_" + picture, "mirrored_" + picture}) children.Add(Drawn(name, name, "stage_parts/" + picture));
    children.Add({{"name", "BGBake"}, {"BGBake", JsonPart()}, {"children", JsonList{JsonPart{{"name", "Zaseki"}, {"children", hall}}}}});
    children.Add({{"name", "Audience"}, {"use", "stage_parts/Audience"}});
    const JsonPart root{{"name", "Stage"}, {"use", "stage_parts/Stage"}, {"StageShine", {{"marks", "Marks"}}}, {"children", children}};
    return {{"roots", JsonList{root}}};
}

// The beam's mesh points along -x, and a fixed lamp is turned from there straight to its aim. In a
// moving lamp, the parts inside Head are first turned to point down, and the lamp's own turn leads
// from -y to the aim. The turn of the parts and the lamp's starting direction must therefore
// change together.
JsonPart LampScene(const Beam& beam, const std::string& name, const std::string& mesh) {
    const bool isGobo = beam.group == "gobo";
    const auto part = [&](const char* name, const std::string& mesh, const std::string& material) {
        JsonPart object{{"name", name}};
        return (beam.isMoving ? Place(object, {}, Maths::Arc({-1, 0, 0}, {0, -1, 0})) : object).Add("MeshShape", MeshShape(mesh, material));
    };
    const JsonList parts{part(isGobo ? "lt_glow_gobo" : "lt_glow_beam", mesh, beam.hasRays ? "stage_parts/rays" : "stage_parts/beam"),
                         part("lt_glow_center", "stage_parts/lens", "stage_parts/lens")};
    JsonPart lamp{{"name", name}};
    Place(lamp, beam.at, Maths::Arc(beam.isMoving ? Vector3(0, -1, 0) : Vector3(-1, 0, 0), Maths::Normalize(beam.aim - beam.at)));
    if (beam.isMoving) lamp.Add("StateController", {{"controller", isGobo ? "stage_parts/Gobo" : "stage_parts/Search"}});
    // Mirrors what happens inside the lamp. The beam lies along y here, so flipping x doesn't
    // change where it points.
    if (beam.isMoving && beam.at.x < 0) lamp.Add("scale", JsonList{-1, 1, 1});
    return lamp.Add("children", beam.isMoving ? JsonList{JsonPart{{"name", "Head"}, {"children", parts}}} : parts);
}

// Each group of lamps becomes an object. Beams of equal size share a mesh, which is written here.
JsonList LampScenes(const Stage& stage, const std::string& folder) {
    // A size's place in this list is the number in its mesh's name. Beams of sizes A, B, A get
    // beam0, beam1, beam0, and two meshes are written.
    std::vector<Vector3> sizes;
    const auto meshOf = [&](const Beam& beam) {
        const Vector3 size(beam.length, beam.startWidth, beam.endWidth);
        const auto found = std::ranges::find(sizes, size);
        // For a new size `found` is the end, which gives the next free number. This must come
        // before push_back, which makes `found` invalid.
        const std::string name = "beam" + std::to_string(found - sizes.begin());
        if (found != sizes.end()) return name;
        sizes.push_back(size);
        MakeBeam(beam).Write(folder + name + ".mesh", name);
        return name;
    };
    JsonList groups;
    // A group without beams still gets its object, with no children.
    for (const auto& [name, group] : LampGroups) {
        JsonList lamps;
        int count = 0;
        for (const Beam& beam : stage.beams)
            if (beam.group == name) lamps.Add(LampScene(beam, "Lamp" + std::to_string(count++), meshOf(beam)));
        groups.Add({{"name", group.object}, {"children", lamps}});
    }
    return groups;
}

// `folder` must end in a slash, because LampScenes puts the names of meshes right behind it.
JsonPart ControlScene(const Stage& stage, const std::string& folder) {
    JsonList all = LampScenes(stage, folder);
    // Collected by name first, so that templates of the group stage_obj share one object with the
    // moving parts.
    std::map<std::string, JsonList> groups;
    for (size_t i = 0; i < stage.movingParts.size(); ++i) {
        const std::string number = std::to_string(i);
        const JsonPart move{{"name", "Move"}, {"children", JsonList{Drawn("Shape", "piece" + number, "stage_parts/scenery")}}};
        JsonPart piece{{"name", "Piece" + number}};
        Place(piece, stage.movingParts[i].at).Add("StateController", {{"controller", "stage_parts/" + stage.movingParts[i].controller}});
        piece.Add("children", JsonList{move});
        groups["stage_obj"].Add(piece);
    }
    for (const Template& one : stage.templates) groups[one.group].Add(Used(one));
    for (const auto& [group, children] : groups) all.Add({{"name", group}, {"children", children}});
    return {{"roots", JsonList{JsonPart{{"name", "Ts_Controll"}, {"children", all}}}}};
}

}  // namespace

void WriteStage(const Stage& stage, const std::string& folder) {
    const std::string set = folder + "/" + stage.name + ".engine3d/", control = folder + "/" + stage.name + "_ts01.engine3d/";
    const auto write = [](const std::string& bundle, const std::string& name, const LitMesh& mesh) { mesh.Write(bundle + name + ".mesh", name); };
    // Built once, as it gathers the whole stage; scenery, deck and moving parts are all lit from
    // it.
    const StageLight light(stage);
    write(set, "scenery", MakeLitMesh(stage, stage.scenery.faces, light, stage.grain));
    write(set, "deck", MakeLitMesh(stage, stage.deck.faces, light, 0.7f));
    for (size_t i = 0; i < stage.movingParts.size(); ++i) {
        const MovingPart& part = stage.movingParts[i];
        // `part.at` is also the position of the piece in ControlScene, so both must use the same
        // point.
        write(control, "piece" + std::to_string(i), MakeLitMesh(stage, part.faces, light, stage.grain, part.at));
    }
    for (const auto& [picture, faces] : stage.panels) {
        write(set, "panel_" + picture, MakePanel(stage, picture, Mirrored::No));
        write(set, "mirrored_" + picture, MakePanel(stage, picture, Mirrored::Yes));
    }
    write(set, "mirrored", MakeReflection(stage));
    write(set, "far", stage.far);
    if (!stage.scenery.halos.empty()) write(set, "halos", MakeHalos(stage));
    write(set, "screen", MakeScreen(stage));
    for (size_t i = 0; i < stage.seats.size(); ++i) MakeSeats(stage.seats[i]).Write(set + "seats" + std::to_string(i) + ".mesh", "seats");
    WriteFile(set + "screen.material.json", JsonPart{{"shader", "Custom/Bg_Led"}, {"values", {{"_MainTex", "sheet"}}}});
    WriteFile(set + "sheet.png", stage.film.Png());
    WriteFile(set + stage.name + ".scene.json", SetScene(stage));
    WriteFile(control + stage.name + "_ts01.scene.json", ControlScene(stage, control));
}

void WriteCards(const std::string& folder) {
    // `up` sets the plane: (0, 1, 0) gives an upright card, (0, 0, 1) one that lies flat, where
    // the corner (-1, 1) becomes (-1, 0, 1).
    const auto write = [&](const char* name, Vector3 up) {
        LitMesh card;
        for (const Vector2 corner : {Vector2(-1, -1), Vector2(-1, 1), Vector2(1, 1), Vector2(1, -1)})
            card.Add(Vector3(corner.x, 0) + up * corner.y, {1, 1, 1}, {}, {}, corner);
        card.AddQuadOfLastFour();
        card.Write(folder + "/stage_parts/" + name + ".mesh", name);
    };
    write("lens", {0, 1, 0});
    write("pool", {0, 0, 1});
}

}  // namespace tools::stages
