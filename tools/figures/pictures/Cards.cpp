#include "tools/figures/pictures/Cards.h"

#include <cmath>
#include <stdexcept>

#include "engine/core/Format.h"
#include "tools/figures/idols/Costume.h"
#include "tools/figures/things/Props.h"
#include "tools/figures/things/Seats.h"
#include "tools/shared/Curve.h"

namespace tools::figures {

namespace {

constexpr std::string_view Rarities[] = {"", "N", "R", "SR", "SSR", "standing", "face"}, Types[] = {"Princess", "Fairy", "Angel"};

// Staff who can write mails and appear in the home: their idol codes, and the ids that they have there.
const std::map<std::string, std::string> Staff{{"902saw", "101"}, {"908rit", "102"}};

// The dark shape of a figure before a bright light, which shines around her edges.
Picture Outlined(const Picture& figure, const Color& own) {
    constexpr int reach = 10, step = 2;
    const Color dark(0.10f, 0.05f, 0.18f), light = Maths::Lerp(own, Color(1, 0.96f, 0.86f), 0.65f);
    struct Near {
        int aside, down;
        float share;
    };
    std::vector<Near> around;
    float all = 0;
    for (int down = -reach; down <= reach; down += step)
        for (int aside = -reach; aside <= reach; aside += step)
            if (const float share = 1 - std::hypot(float(down), float(aside)) / reach; share > 0) around.push_back({aside, down, share}), all += share;
    Picture shape(figure.width, figure.height);
    for (int y = 0; y < figure.height; ++y)
        for (int x = 0; x < figure.width; ++x) {
            const uint8_t alpha = figure.At(x, y).a;
            if (!alpha) continue;
            float open = 0;
            for (const auto& [aside, down, share] : around)
                open += share * (1 - figure.At(std::clamp(x + aside, 0, figure.width - 1), std::clamp(y + down, 0, figure.height - 1)).a / 255.0f);
            const Color32 seen = figure.At(x, y);
            const Color within = dark + Color(seen.r / 255.0f, seen.g / 255.0f, seen.b / 255.0f) * 0.15f;  // one nearly recognises her
            const Color32 tone = Maths::ToColor32(Maths::Lerp(within, light, SmoothStep(0.04f, 0.34f, open / all)));
            shape.At(x, y) = {tone.r, tone.g, tone.b, alpha};
        }
    return shape;
}

constexpr int Magnified = 2;  // how many times larger things are in a magnifying glass

// Draws what a magnifying glass shows, a little paler. `larger` is the same picture, `Magnified` times as large.
void Magnify(Picture& picture, const Picture& larger, Vector2 middle, float radius) {
    for (int y = std::max(0, int(middle.y - radius)); y < std::min(picture.height, int(middle.y + radius) + 1); ++y)
        for (int x = std::max(0, int(middle.x - radius)); x < std::min(picture.width, int(middle.x + radius) + 1); ++x) {
            const Vector2 from = Vector2(float(x), float(y)) - middle, at = middle * float(Magnified) + from;
            if (Maths::Length(from) > radius) continue;
            Color32 seen = larger.At(std::clamp(int(at.x), 0, larger.width - 1), std::clamp(int(at.y), 0, larger.height - 1));
            const float glint = SmoothStep(0.08f, 0.04f, std::abs(Maths::Length(from) / radius - 0.82f)) * SmoothStep(0.2f, 0.6f, -(from.x + from.y) / radius);
            for (uint8_t* part : {&seen.r, &seen.g, &seen.b}) *part = uint8_t(*part + (255 - *part) * (0.08f + 0.8f * glint));
            picture.At(x, y) = seen;
        }
}

}  // namespace

CardPainter::CardPainter(const std::string& texts, const std::vector<Idol>& idols, const JsonValue& costumes)
    : folder_(texts + "/cards"), idols_(idols), costumes_(costumes), settings_(folder_) {
    poses_.Read(texts + "/motions/poses.txt");
    poses_.Read(folder_ + "/poses.txt");
    const std::string list = texts + "/../server/idols.json";
    const JsonValue told = ReadJson(list);
    for (const JsonValue& one : told["idol_list"]) {
        const Idol& idol = FigureOf(one, idols);
        int place = 0;  // the card's place in her list; it is part of the card's id
        for (const JsonValue& card : one["cards"]) {
            const int rarity = int(std::find(std::begin(Rarities), std::end(Rarities), card.Text()) - std::begin(Rarities));
            const int type = int(std::find(std::begin(Types), std::end(Types), one["idol_type"].Text()) - std::begin(Types));
            if (rarity > SSR || type > 2) throw std::runtime_error(list + ": " + idol.id + "'s cards");
            cards_.push_back({idol.id + "00" + std::to_string(++place) + std::to_string(rarity), int(&idol - idols.data()), type, rarity});
        }
    }
    Read(folder_ + "/cards.txt");
    // No two great pictures may have the same pose.
    std::map<std::string, std::string> taken;
    for (const Card& card : cards_)
        for (const bool isAwakened : {false, true}) {
            if (card.rarity < SR) continue;
            const std::string pose = Told(card, isAwakened, "pose");
            if (const auto [first, isNew] = taken.emplace(pose, card.id); !isNew)
                throw std::runtime_error(folder_ + "/cards.txt: " + first->second + " and " + card.id + " have the same pose, \"" + pose + "\"");
        }
}

// Reads "face NAME move=percent ...", "shot NAME ...", "with POSE prop=NAME", "card [WHO] [RARITY][+] key=choice,choice ...".
// Later lines win. A line with a plus is only for awakened cards.
void CardPainter::Read(const std::string& file) {
    const Keys keys{{"face", FaceKeys()}, {"shot", {"at", "high", "around", "up", "tilt", "away", "wind"}}, {"with", {"prop"}},
                           {"card", {"set", "wear", "pose", "prop", "face", "shot", "side", "seat", "corner"}}};
    for (const TextLine& told : ReadLines(file)) {
        NamedLine line(told, keys);
        const std::string& kind = line.words[0];
        if (kind == "card") {
            Line& card = lines_.emplace_back();
            for (size_t i = 1; i < line.words.size(); ++i) {
                std::string word = line.words[i];
                if (word.ends_with('+')) card.isAwakened = true, word.pop_back();
                const bool isRarity = std::find(std::begin(Rarities) + 1, std::end(Rarities), word) != std::end(Rarities);
                const auto isSheOrHers = [&](const Idol& idol) { return idol.id == word || idol.manner == word; };
                if (!isRarity && std::ranges::none_of(idols_, isSheOrHers) && std::ranges::find(Types, word) == std::end(Types))
                    line.Fail("\"" + word + "\" is not an idol, a manner, a type or a rarity");
                (isRarity ? card.rarity : card.who) = word;
            }
            const auto rarity = std::ranges::find(Rarities, card.rarity) - std::begin(Rarities);
            const auto isMeant = [&](const Card& one) { return one.rarity == rarity && idols_[one.idol].id == card.who; };
            if (rarity > 0 && rarity <= SSR && std::ranges::count(idols_, card.who, &Idol::id) && std::ranges::none_of(cards_, isMeant))
                line.Fail(card.who + " has no card " + card.rarity);
            for (const char* number : {"side", "corner"})
                if (const std::string told = line.Text(number); !told.empty()) ParseNumbers(line, told);
            card.words = std::move(line.values);
        } else {
            const std::string name = line.Word(1, "its name");
            named_[kind].insert_or_assign(name, std::move(line));
        }
    }
}

std::string CardPainter::Told(const Card& card, bool isAwakened, const std::string& key, const char* usual) const {
    if (own_) {
        if (const auto told = own_->find(key); told != own_->end()) return told->second;
        if ((key == "prop" || key == "seat") && own_->contains("pose")) return usual;
    }
    std::string choices = usual;
    for (const Line& line : lines_) {
        if (line.isAwakened && !isAwakened) continue;
        if (!line.who.empty() && line.who != idols_[card.idol].id && line.who != Types[card.type] && line.who != idols_[card.idol].manner) continue;
        if (!line.rarity.empty() && line.rarity != Rarities[card.rarity]) continue;
        if (const auto told = line.words.find(key); told != line.words.end()) choices = told->second;
        else if ((key == "prop" || key == "seat") && line.words.contains("pose")) choices = usual;  // a line with another pose drops earlier things
    }
    // Distributes the choices among the idols.
    const size_t count = std::count(choices.begin(), choices.end(), ',') + 1;
    size_t chosen = (card.idol + card.idol / count + isAwakened * 3 + card.rarity + key.size()) % count;
    size_t from = 0;
    while (chosen--) from = choices.find(',', from) + 1;
    return choices.substr(from, choices.find(',', from) - from);
}

const NamedLine& CardPainter::Named(const std::string& kind, const std::string& name) const {
    const auto& all = named_.at(kind);
    const auto found = all.find(name);
    if (found == all.end()) throw std::runtime_error("cards: there is no " + kind + " " + name);
    return found->second;
}

SvgTemplate::Words CardPainter::ColorsOf(const Card& card) const {
    const Color own = idols_[card.idol].color, white{1, 1, 1}, types[] = {FromHex("#FF6F9F"), FromHex("#5E86F5"), FromHex("#FFB02E")};
    return {{"$main", ToHex(own)}, {"$light", ToHex(Maths::Lerp(own, white, 0.62f))}, {"$deep", ToHex(own * 0.5f)},
            {"$type", ToHex(types[card.type])}, {"$pale", ToHex(Maths::Lerp(types[card.type], white, 0.6f))}, {"$dark", ToHex(types[card.type] * 0.7f)}};
}

Portrait CardPainter::Pose(const Card& card, bool isAwakened, int width, int height) {
    const auto told = [&](const char* key, const char* usual) { return Told(card, isAwakened, key, usual); };
    const Idol& idol = idols_[card.idol];
    const Setting& set = settings_.Of(told("set", "studio"));
    const NamedLine& angle = Named("shot", told("shot", "half"));

    const std::string wear = told("wear", "tr001");
    std::string pose = told("pose", "stand");
    const bool isMirrored = pose.ends_with('!');
    if (isMirrored) pose.pop_back();
    // Some poses need a prop.
    const auto held = named_["with"].find(pose);
    const PoseValues* const found = poses_.FindPose(pose);
    if (!found) throw std::runtime_error("cards: there is no pose " + pose);
    PoseValues dials = isMirrored ? Mirrored(*found) : *found;
    Model body = Holding(BodyOf(idol, wear, costumes_, idols_), dials,
        told("prop", held == named_["with"].end() ? "" : held->second.Text("prop").c_str()), idol.color, isMirrored);
    SetOn(body, told("seat", ""), dials, idol.color);
    PosedFigure shown(idol, HeadOf(idol, wear), body);

    const float side = isMirrored ? -1.0f : 1.0f;
    const Quaternion way = Maths::AngleAxis(angle.NumberOf("around", 0) * side, {0, 1, 0}) * Maths::AngleAxis(-angle.NumberOf("up", 0), {1, 0, 0});
    const std::vector<float> wind = angle.NumbersOf("wind", {set.wind.x, set.wind.y, set.wind.z}), at = angle.NumbersOf("at", {0, 0});
    Shot shot(shown, body.skeleton, dials, set, way, {wind[0], wind[1], wind[2]});
    shot.Aim(shot.PlaceOf(Bones::Atama) + Vector3(0, at[1], 0) + way * Vector3(at[0] * side + std::stof(told("side", "0")), 0, 0),
        angle.NumberOf("away", 1.7f));
    shot.view.height = angle.NumberOf("high", 0.8f);
    shot.view.tilt = angle.NumberOf("tilt", 0) * side;
    // The margin between a finger's last joint and the picture's edge leaves room for the frame. SR frames have large corners.
    if (!own_) FitHands(shown, width, height, card.rarity == SR ? 0.085f : 0.06f, shot);

    shown.SetFace(ReadFace(Named("face", told("face", "smile"))));
    Portrait portrait = shot.Take(raster_, width, height);
    face_ = portrait.face;
    const auto sizeOf = [&](Vector3 middle, float metres) {  // on the picture
        return Maths::Length(raster_.PlaceOf(middle + shot.OnPicture({0, metres, 0})) - raster_.PlaceOf(middle));
    };
    if (const int lamp = body.skeleton.Find(LampBone); lamp >= 0) {
        const Vector3 middle = shown.PlaceOf(lamp);
        portrait.glows.push_back({raster_.PlaceOf(middle), sizeOf(middle, 0.42f)});
    }
    shadows_.clear();
    const float above = std::sin(angle.NumberOf("up", 0) * Maths::ToRadians);
    for (const int foot : {int(Dials::Left), int(Dials::Right)}) {
        if (above < 0.2f || dials[Dials::SeatY] > 0 || dials[Dials::HipY] > 4 || dials[foot + Dials::FootUp] > 8) continue;
        const Vector3 toes = shown.PlaceOf(Bones::Side(Bones::TsumasakiL, foot == Dials::Right));
        const Vector2 at = raster_.PlaceOf(toes);
        const float wide = sizeOf(toes, 0.17f);
        shadows_.push_back({at, {wide, wide * above}});
    }
    if (const int glass = body.skeleton.Find(GlassBone); glass >= 0) {
        const Vector3 middle = shown.PlaceOf(glass);
        const Vector2 at = raster_.PlaceOf(middle);
        const float radius = sizeOf(middle, GlassRadius);
        Magnify(portrait.figure, shot.Take(raster_, width * Magnified, height * Magnified).figure, at, radius);
    }
    return portrait;
}

// Moves the visible area, and enlarges it if that isn't enough, so that neither hands nor head are cut off at the top or the sides.
// Ignores hands that are far outside at the sides or below. An SSR picture's middle is what the card shows.
void CardPainter::FitHands(const PosedFigure& shown, int width, int height, float margin, Shot& shot) {
    constexpr float far = 0.3f, cheek = 0.13f;
    const float crown = width > Width ? 0.29f : 0.21f;  // wide pictures show tiaras
    raster_.Begin(width, height, shot.Seen());
    const float metre = shot.view.height / float(height), from = float(width - std::min(width, Width)) / 2 * metre,
                wide = float(std::min(width, Width)) * metre;
    const float cut = width > Width ? 64 * metre : 0;  // screens cut this off the top of wide pictures
    float above = -1, left = -1, right = -1;  // how far outside
    const auto see = [&](Vector3 at, float room) {
        const Vector2 place = raster_.PlaceOf(at) * metre - Vector2(from, 0);
        above = std::max(above, room + cut - place.y);
        if (place.x < -far || place.x > wide + far || place.y > shot.view.height) return;
        left = std::max(left, room - place.x), right = std::max(right, room + place.x - wide);
    };
    for (const int first : {Bones::FingersL, Bones::FingersR})
        for (int i = 0; i < 16; ++i) see(shown.PlaceOf(first + i), margin);
    const Vector3 head = shown.PlaceOf(Bones::Atama), up = shot.OnPicture({0, 1, 0});
    see(head + up * crown, 0.02f), see(head + up * 0.09f, cheek);
    const float more = std::max(0.0f, (left + right) * float(height) / float(std::min(width, Width)));
    const float shift = left + right > 0 ? (left - right) / 2 : left > 0 ? left : right > 0 ? -right : 0;
    shot.Move(shift, std::max(0.0f, above - more / 2));
    shot.view.height += more;
}

// The part of a drawing that the camera sees behind her. It turns with the camera, shows the floor from above and the sky from below.
Scene::Part CardPainter::Behind(const NamedLine& shot, int width) {
    constexpr float most = 14;
    const float turn = std::clamp(shot.NumberOf("tilt", 0), -most, most), up = shot.NumberOf("up", 0), high = shot.NumberOf("high", 0.8f);
    const float slant = std::abs(turn) * Maths::ToRadians;
    const float needed = std::cos(slant) + std::sin(slant) * float(width) / Height;  // so that no corner is empty
    const float zoom = needed + std::min(std::abs(up - 4) * 0.006f, 0.2f), wide = float(width) / zoom, tall = Height / zoom;
    const float free = Height - Height / zoom * needed;
    return {(Wide - wide) / 2, (Height - tall) / 2 + free / 2 * std::clamp((up - 4) / 20, -1.0f, 1.0f), wide, turn, high < 0.6f ? 8 : high < 1.05f ? 4 : 2};
}

const Picture& CardPainter::Paint(const Card& card, bool isAwakened) {
    const int width = card.rarity == SSR ? Wide : Width;
    const std::string set = Told(card, isAwakened, "set", "studio");
    Scene::Part behind = Behind(Named("shot", Told(card, isAwakened, "shot", "half")), width);
    if (Told(card, isAwakened, "pose").ends_with('!')) behind.turn = -behind.turn;
    behind.left += std::stof(Told(card, isAwakened, "corner", "0"));
    Scene scene(folder_, set, settings_.Of(set), ColorsOf(card), behind, width, Height);
    const Portrait her = Pose(card, isAwakened, width, Height);
    for (const auto& [at, radii] : shadows_) scene.ShadeFloor(at, radii);
    scene.Add(her);
    return painted_ = scene.Finish();
}

const Picture& CardPainter::PaintTogether(const std::string& set, const std::vector<Words>& idols) {
    const auto cardOf = [&](const Words& words) {
        const std::string& who = words.at("who");
        for (const Card& card : cards_)
            if (card.rarity == R && idols_[card.idol].id == who) return card;
        for (size_t i = 0; i < idols_.size(); ++i)
            if (idols_[i].id == who) return Card{who, int(i), 0, R};
        throw std::runtime_error("photos: there is no idol \"" + who + "\"");
    };
    Setting plain = settings_.Of(set);
    plain.near.clear();  // it would cover friends
    Scene scene(folder_, set, plain, ColorsOf(cardOf(idols.at(0))), {0, 0, Wide}, Wide, Height);
    for (const Words& words : idols) {
        Words own = words;
        own.emplace("set", set);  // the figures get this setting's light
        own_ = &own;
        scene.Add(Pose(cardOf(words), false, Wide, Height));
        own_ = nullptr;
    }
    return painted_ = scene.Finish();
}

Picture CardPainter::Face(int size) const {
    const int side = std::min({int(face_.size), painted_.width, painted_.height});
    const int x = std::clamp(int(face_.middle.x) - side / 2, 0, painted_.width - side),
              y = std::clamp(int(face_.middle.y) - side * 54 / 100, 0, painted_.height - side);
    return painted_.Cropped(x, y, side, side).Scaled(size, size);
}

const Picture& CardPainter::FrameOf(const Card& card) {
    const std::string rarity(Rarities[card.rarity]), name = rarity + std::string(Types[card.type]);
    auto frame = frames_.find(name);
    if (frame == frames_.end()) frame = frames_.emplace(name, SvgTemplate(folder_, "frames", ColorsOf(card)).Draw(rarity, 0, 0, Width, Width, Height)).first;
    return frame->second;
}

void CardPainter::Write(const Card& card, const std::string& folder) {
    constexpr int iconSize = 200, quality = 84;
    Picture icons(iconSize * 2, iconSize);
    std::vector<Piece> iconPieces;
    for (int awakened = 0; awakened < 2; ++awakened) {
        const Picture& all = Paint(card, awakened);
        icons.Cover(Face(iconSize), awakened * iconSize);
        for (const char* size : {"m", "l"})
            iconPieces.push_back({card.id + "_" + std::to_string(awakened) + "_" + size, {awakened * iconSize, 0, iconSize, iconSize}});

        const std::string name = card.id + "_" + std::to_string(awakened), path = folder + "/" + name + ".engine3d/" + name;
        const Picture art = all.Cropped((all.width - Width) / 2, 0, Width, Height);
        Picture both(Width * 2, Height);
        both.Cover(art);
        both.Cover(art, Width);
        both.Cover(FrameOf(card), Width);
        // Six pieces without and six with the frame, from the top left. Their rectangles are measured from the bottom.
        std::vector<Piece> pieces;
        for (int i = 0; i < 12; ++i) {
            const int piece = i % 6, half = Width / 2, high = piece < 4 ? half : Height - Width;
            const int below = piece < 2 ? Height - half : piece < 4 ? Height - Width : 0;
            pieces.push_back({Format("{0}_{1:D2}", name, i), {i / 6 * Width + piece % 2 * half, below, half, high}});
        }
        WriteFile(path + ".jpg", both.Jpeg(quality));
        WriteFile(path + ".json", Pieces(pieces));
        if (card.rarity == SSR) {
            // Two pieces; the narrow one is turned by 90 degrees.
            constexpr int high = 720, first = 1024, rest = Wide - first;
            const std::string wide = name + "_bg", widePath = folder + "/" + wide + ".engine3d/" + wide;
            const Picture whole = all.Cropped(0, (Height - high) / 2, Wide, high);
            Picture pieces(first + high, high);
            pieces.Cover(whole.Cropped(0, 0, first, high));
            for (int y = 0; y < high; ++y)
                for (int x = 0; x < rest; ++x)
                    pieces.pixels[size_t(high - rest + x) * pieces.width + first + high - 1 - y] = whole.pixels[size_t(y) * Wide + first + x];
            WriteFile(widePath + ".jpg", pieces.Jpeg(quality));
            WriteFile(widePath + ".json", Pieces({{wide + "_0", {0, 0, first, high}}, {wide + "_1", {first, 0, high, rest}}}));
        }
    }
    if (card.rarity == SSR) WriteGlimpses(card, folder);
    const std::string icon = "icon_" + card.id;
    WriteFile(folder + "/" + icon + ".engine3d/" + icon + ".jpg", icons.Jpeg(88));
    WriteFile(folder + "/" + icon + ".engine3d/" + icon + ".json", Pieces(iconPieces));
}

void CardPainter::WriteGlimpses(const Card& card, const std::string& folder) {
    constexpr int width = 640, height = 360;
    const auto glimpse = [&](Words own, int scale) {
        own.emplace("side", "0");
        own_ = &own;
        Picture figure = Pose(card, false, width * scale, height * scale).figure;
        own_ = nullptr;
        return figure;
    };
    const Picture shape = Outlined(glimpse({{"shot", "outline"}, {"pose", "outline"}, {"face", "calm"}}, 2), idols_[card.idol].color);
    WriteFile(folder + "/" + card.id + "_silhouette.engine3d/" + card.id + "_silhouette.png", shape.SmallPng());

    const SvgTemplate setting(folder_, Told(card, false, "set", "studio"), ColorsOf(card));
    const std::string cut = folder + "/" + card.id + "_cut.engine3d/" + card.id;
    WriteFile(cut + "_setting.jpg", Painted(setting.Draw("back", 0, 40, Wide, width, height), 0.5f).Jpeg(88));  // behind her model when she is drawn
    const Picture back = Painted(setting.Draw("back", 320, 150, 640, width, height), 1);
    constexpr const char* parts[][2] = {{"eyes", "calm"}, {"gown", "calm"}, {"lips", "beam"}};
    for (int i = 0; i < 3; ++i) {
        Picture art = back;
        art.Cover(glimpse({{"shot", parts[i][0]}, {"face", parts[i][1]}}, 1));
        Develop(art);
        WriteFile(cut + "_cut" + std::to_string(i + 1) + ".jpg", art.Jpeg(86));
    }
}

// Pictures of standing idols: bundles with one sprite, "main". The navigator also has one that smiles.
void CardPainter::WriteStanding(int idol, const std::string& folder) {
    const bool isNavigator = idols_[idol].id.starts_with("908");
    for (int smiles = 0; smiles < 1 + isNavigator; ++smiles) {
        painted_ = Pose({idols_[idol].id, idol, 0, Standing2d}, smiles, Width, Height).figure;
        const std::string name = "chara2d_00" + std::to_string(1 + smiles) + "_" + idols_[idol].id, path = folder + "/" + name + ".engine3d/" + name;
        WriteFile(path + ".png", painted_.SmallPng());
        WriteFile(path + ".json", Pieces({{"main", {0, 0, Width, Height}}}).Add("multiplied", false));
    }
}

// Writes round pictures of all faces. Their names are "icon_CODE" and "chat_icon_NUMBER"; staff, with codes from 900 on, also have "icon_NUMBER".
void CardPainter::WriteIcons(const std::string& folder) {
    constexpr int size = 120, columns = 8;
    const int rows = (int(idols_.size()) + columns - 1) / columns;
    Picture all(size * columns, size * rows);
    std::vector<Piece> pieces;
    std::vector<std::string> list, chats;
    for (int idol = 0; idol < int(idols_.size()); ++idol) {
        painted_ = Pose({idols_[idol].id, idol, 0, Face2d}, false, Width / 2, Height / 2).figure;
        const Picture face = Face(size * 2);
        Picture round(size * 2, size * 2);
        const Color32 back = Maths::ToColor32(Maths::Lerp(idols_[idol].color, Color(1, 1, 1), 0.66f));
        for (int y = 0; y < size * 2; ++y)
            for (int x = 0; x < size * 2; ++x) {
                const float away = Maths::Length(Vector2(x + 0.5f - size, y + 0.5f - size)) / size;
                if (away < 0.97f) round.At(x, y) = away < 0.9f ? back : Color32{255, 255, 255, 255};
            }
        for (int y = 0; y < size * 2; ++y)
            for (int x = 0; x < size * 2; ++x)
                if (const Color32 over = face.At(x, y); over.a && Maths::Length(Vector2(x + 0.5f - size, y + 0.5f - size)) / size < 0.9f) {
                    Color32& under = round.At(x, y);
                    const auto blend = [&](uint8_t o, uint8_t u) { return uint8_t((o * over.a + u * (255 - over.a)) / 255); };
                    under = {blend(over.r, under.r), blend(over.g, under.g), blend(over.b, under.b), 255};
                }
        const int column = idol % columns, row = idol / columns;
        all.Cover(round.Scaled(size, size), column * size, row * size);
        const auto put = [&](const std::string& name, std::vector<std::string>& to) {
            pieces.push_back({name, {column * size, (rows - 1 - row) * size, size, size}});
            to.push_back("UI/SpritePack/DefaultIcons#" + name);
        };
        std::vector<std::string> names{idols_[idol].id};
        if (idols_[idol].id[0] == '9') names.push_back(idols_[idol].id.substr(0, 3));
        if (const auto staff = Staff.find(idols_[idol].id); staff != Staff.end()) names.push_back(staff->second);
        for (const std::string& name : names) put("icon_" + name, list);
        const std::string chat = "chat_icon_" + names.back().substr(0, 3);  // an idol's second model has the same
        if (!std::ranges::count(chats, "UI/SpritePack/DefaultIcons#" + chat)) put(chat, chats);
    }
    WriteFile(folder + "/DefaultIcons.png", all.Png());
    WriteFile(folder + "/DefaultIcons.json", Pieces(pieces).Add("multiplied", false));
    WriteFile(folder + "/DefaultIconSpritePack.record.json", JsonPart{{"type", "SpritePack"}, {"list_", list}});
    WriteFile(folder + "/ChatIconSpritePack.record.json", JsonPart{{"type", "SpritePack"}, {"list_", chats}});
}

void CardPainter::WriteProfiles(const std::string& folder) {
    constexpr std::string_view met[] = {"016kae", "014yuz", "015bre"};
    for (const Card& card : cards_) {
        const auto* place = std::ranges::find(met, card.id.substr(0, 6));
        if (place == std::end(met) || card.rarity != R) continue;
        WriteFile(folder + "/tutorial_prof_00" + std::to_string(place - met + 1) + ".engine3d/picture.jpg", Paint(card, false).Jpeg(88));
    }
}

}  // namespace tools::figures
