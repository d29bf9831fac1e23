/*
 * Stacks a picture from a drawn backdrop, the figures on it and a foreground over them. Settings
 * tells how a drawing is lit, Portray renders one figure with the place of its face, and a Scene
 * takes such portraits in turn. The foreground stays apart until Finish, so that each Add can
 * still open it at a face. A Scene only refers to its Setting, which must outlive it.
 */
#include "tools/figures/Scene.h"

#include "tools/figures/Wind.h"

namespace Figures {

Settings::Settings(const std::string& folder) {
    const tools::Keys keys{{"set", {"light", "rim", "shade", "wind", "near", "ground"}}};
    for (const tools::TextLine& told : tools::ReadLines(folder + "/settings.txt")) {
        const tools::NamedLine line(told, keys);
        // A name listed twice shares one entry: light and wind keep their earlier values unless
        // given again, the rest returns to the defaults.
        Setting& set = all_[line.Word(1, "its name")];
        const auto vector = [&](const char* key, Vector3 usual) {
            const std::vector<float> numbers = line.NumbersOf(key, {usual.x, usual.y, usual.z});
            return Vector3(numbers[0], numbers[1], numbers[2]);
        };
        set.light = vector("light", set.light), set.wind = vector("wind", set.wind);
        const std::string rim = line.Text("rim", "#FFFFFF,0.35");
        set.rim = tools::ParseColor(line, rim.substr(0, 7));
        // In "#FFFFFF,0.35" the colour takes characters 0 to 6 and the strength starts at 8, after
        // the comma. The minimum keeps substr from throwing on a shorter text.
        set.rim.a = float(tools::ParseNumber(line, rim.substr(std::min<size_t>(8, rim.size()))));
        set.shade = tools::ParseColor(line, line.Text("shade", "#F0ECFF"));
        set.near = line.Text("near"), set.isGround = line.NumberOf("ground", 0) != 0;
    }
}

const Setting& Settings::Of(const std::string& name) const {
    static const Setting usual;
    const auto found = all_.find(name);
    return found == all_.end() ? usual : found->second;
}

Portrait Portray(Raster& raster, const PosedFigure& figure, const View& upright, const Quaternion& lean, int width, int height) {
    raster.Begin(width, height, Leaning(upright, lean));
    figure.Draw(raster);
    const Vector3 middle(0, 0.072f, 0.04f);  // of the face, from the head
    // Corrects the head's place by how far the lean swings the middle of the face; without a lean
    // the two terms cancel.
    const FacePlace face = raster.FaceOf(figure.PlaceOf(Bones::Atama) + lean * middle - middle);
    return {raster.Finish(), face};
}

Scene::Scene(const std::string& folder, const std::string& drawing, const Setting& setting, const SvgTemplate::Words& colors, const Part& part, int width, int height) : setting_(setting), scale_(float(width) / part.wide) {
    const SvgTemplate backdrop(folder, drawing, colors);
    const auto layer = [&](const SvgTemplate& of, const std::string& name, int blur) {  // blurred because it is drawn small, then enlarged in steps
        // With blur 8 and width 800 this is drawn 100 wide, then enlarged to 200, 400 and 800.
        // With blur 1 nothing is enlarged.
        Picture drawn = of.Draw(name, part.left, part.top, part.wide, width / blur, height / blur, part.turn);
        while ((blur /= 2) > 0) drawn = Enlarged(drawn, width / blur, height / blur);
        return drawn;
    };
    art_ = Painted(layer(backdrop, "back", part.blur), scale_);
    Deepen(art_);
    front_ = Painted(layer(backdrop, "front", 1), scale_);
    if (!setting.near.empty()) front_.Cover(layer(SvgTemplate(folder, "near", colors), setting.near, 8));
}

void Scene::Add(const Portrait& portrait, int x) {
    // The shade goes in before the figure, which then covers it.
    if (setting_.isGround) ShadeBelow(art_, portrait.lit, x);
    AddFigure(art_, portrait.lit, x);
    FacePlace face = portrait.face;
    face.middle.x += float(x);
    front_.Uncover(face);
}

Picture Scene::Finish() {
    art_.Cover(front_);
    Shine(art_, 0.4f);
    return std::move(art_);
}

}  // namespace Figures
