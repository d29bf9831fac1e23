/*
 * Draws pictures by which figures, poses, motions and cards can be judged, and prints what is
 * wrong with hands. PreviewCommands ties each command to its function, which gets the command's
 * words with the folder of texts first. Required words are read by index, so their number must be
 * settled before the call; optional ones mostly go through At and NumberAt. The usual path is to
 * dress a figure, pose it, draw it with Seen and collect the pictures in a Sheet, which is written
 * once at the end.
 */
#include "tools/figures/Previews.h"

#include <cstdio>
#include <stdexcept>

#include "engine/core/Numbers.h"
#include "engine/core/Strings.h"
#include "engine/data/Files.h"
#include "engine/motion/ClipFile.h"
#include "tools/figures/idols/IdolModels.h"
#include "tools/figures/motions/Clips.h"
#include "tools/figures/motions/MotionBundles.h"
#include "tools/figures/motions/Playing.h"
#include "tools/figures/painting/PosedFigure.h"
#include "tools/figures/painting/Scene.h"
#include "tools/figures/pictures/Pictures.h"
#include "tools/shared/FaceNames.h"

namespace tools::figures {

namespace {

std::string At(const Words& words, size_t i, const char* usual) { return i < words.size() ? words[i] : usual; }
// The usual value is a text too, so it takes the same way through the parser.
float NumberAt(const Words& words, size_t i, const char* usual = "0") {
    const std::string text = At(words, i, usual);
    if (const auto number = Numbers::ParseFloat(text)) return *number;
    throw std::runtime_error("\"" + text + "\" is not a number");
}

// Pictures of one size in rows, from the top left.
class Sheet {
public:
    // Rows are rounded up: 25 pictures in 12 columns give (25 + 11) / 12 = 3 rows. `columns` must
    // not be 0. The ground is opaque and shows wherever a picture is transparent.
    Sheet(int columns, int count, int width, int height)
        : columns_(columns), width_(width), height_(height), all_(width * columns, height * ((count + columns - 1) / columns), {238, 238, 247, 255}) {
    }
    void Add(const Picture& picture) {
        // The running number gives column and row: with 12 columns, number 12 begins the second
        // row. Pictures beyond `count` may find no row left.
        all_.Cover(picture, next_ % columns_ * width_, next_ / columns_ * height_);
        ++next_;
    }
    void Write(const std::string& file) const { WriteFile(file, all_.Png()); }

private:
    int columns_, width_, height_, next_ = 0;
    Picture all_;
};

PosedFigure Dressed(const PictureTexts& texts, const Idol& idol, const std::string& costume) {
    return {idol, HeadOf(idol, costume), BodyOf(idol, costume, texts.costumes, texts.idols)};
}

// What a camera at `eye` sees, whose line of sight meets the figure's axis at the height `middle`. So many metres fit into the picture.
Picture Seen(const PosedFigure& figure, int width, int height, Vector3 eye, float middle, float metres, float turn = 0) {
    // `turn` turns the figure while the camera stays. `metres` sets the height of the view.
    Raster raster;
    raster.Begin(width, height, {.eye = eye, .target = {0, middle, 0}, .height = metres});
    figure.Draw(raster, turn);
    return raster.Finish();
}
// Five metres ahead and 5 cm above the point it looks at, so it looks down by about half a degree.
Vector3 Before(float middle) { return {0, middle + 0.05f, 5}; }  // a camera in front of a figure

MotionBook AllPoses(const PictureTexts& texts) {
    // The poses of cards are added for looking at poses only; LookAtMotions reads its book without
    // them, as motions can't use them.
    MotionBook book = ReadMotions(texts.folder + "/motions");
    book.Read(texts.cards + "/poses.txt");
    return book;
}

// Two views of the head, three of the figure, and three expressions; or one large view of a chosen part.
void LookAtIdol(const Words& words) {
    const PictureTexts texts(words[0]);
    PosedFigure shown = Dressed(texts, texts.IdolOf(words[1]), At(words, 3, "ex002"));
    shown.SetPose(Standing());
    Picture all(1500, 1000, {238, 238, 247, 255});
    const auto draw = [&](int x, int y, int width, int height, float turn, float middle, float metres) {
        all.Cover(Seen(shown, width, height, Before(middle), middle, metres, turn), x, y);
    };
    // A single view needs turn, middle and height together; if one is missing, the others have no
    // effect and the whole sheet is drawn. The pose comes after them, so it can't be given alone.
    if (words.size() > 6) {
        if (words.size() > 7) shown.SetPose(AllPoses(texts).GetPose(words[7]), 0.5f);
        all = all.Cropped(0, 0, 900, 900);
        draw(0, 0, 900, 900, NumberAt(words, 4), NumberAt(words, 5), NumberAt(words, 6));
        return WriteFile(words[2], all.Png());
    }
    // Two heads of 500 pixels stand on the left. To their right are three columns of 333, with
    // figures 660 high above faces 340 high, which adds up to the sheet's 1000. The figures are
    // turned by -25, 50 and 125 degrees.
    draw(0, 0, 500, 500, 0, 1.42f, 0.42f);
    draw(0, 500, 500, 500, 35, 1.42f, 0.42f);
    for (int i = 0; i < 3; ++i) draw(500 + i * 333, 0, 333, 660, -25.0f + i * 75, 0.8f, 1.72f);
    const std::vector<FaceWeights> faces = {{{"mouth_laugh", 80}, {"eye_happy_r", 100}, {"eye_happy_l", 100}},
                                            {{"mouth_smile", 100}, {"brow_arch", 60}},
                                            {{"mouth_down", 100}, {"brow_sad", 100}, {"eye_half", 30}}};
    // `draw` refers to `shown`, so each call draws the face that was set just before it.
    for (int i = 0; i < 3; ++i) {
        shown.SetFace(faces[i]);
        draw(500 + i * 333, 660, 333, 340, i * -15.0f, 1.42f, 0.36f);
    }
    WriteFile(words[2], all.Png());
}

// All FaceNames, each with open and with closed eyes and mouth.
void LookAtFaces(const Words& words) {
    const PictureTexts texts(words[0]);
    PosedFigure shown = Dressed(texts, texts.IdolOf(words[1]), "tr001");
    shown.SetPose(Standing());
    constexpr int size = 200;
    constexpr float middle = 1.40f;
    // The camera is first raised about the x axis, then carried around the vertical one; the other
    // way round, the raising would no longer go straight up from where it stands. 30 up and 0
    // around put it 2.5 above and 4.33 ahead of the face.
    const Vector3 eye = Maths::AngleAxis(NumberAt(words, 3), {0, 1, 0}) * (Maths::AngleAxis(-NumberAt(words, 4), {1, 0, 0}) * Vector3(0, 0, 5));
    // Two pictures for each face in eight columns keep the pairs side by side, four faces to a
    // row.
    Sheet sheet(8, int(std::size(FaceNames)) * 2, size, size);
    for (const std::string_view face : FaceNames)
        for (const bool isOpen : {true, false}) {
            shown.SetFace(face, isOpen);
            sheet.Add(Seen(shown, size, size, Vector3(0, middle, 0) + eye, middle, 0.25f));
        }
    sheet.Write(words[2]);
}

void LookAtAll(const Words& words) {
    const PictureTexts texts(words[0]);
    constexpr int width = 160, height = 190;
    // The presence of a fourth word decides, whatever it says. A turn comes after it, so it goes
    // with whole figures.
    const bool isWhole = words.size() > 3;
    const float middle = isWhole ? 0.82f : 1.40f;
    Sheet sheet(12, int(texts.idols.size()), width, height);
    for (size_t i = 0; i < texts.idols.size(); ++i) {
        PosedFigure shown = Dressed(texts, texts.idols[i], At(words, 2, "ex002"));
        shown.SetPose(Standing(), 0.7f);
        // Without a turn given, neighbours look to different sides, by -22 and 28 degrees.
        sheet.Add(Seen(shown, width, height, Before(middle), middle, isWhole ? 1.75f : 0.50f, NumberAt(words, 4, i % 2 ? "28" : "-22")));
    }
    sheet.Write(words[1]);
}

Pose PoseAt(const Clip& clip, float time) {
    // Bones without a track stay at rest, as the pose starts from there.
    Pose pose = Skeleton::Standard().Rest();
    for (const Clip::Track& track : clip.Tracks()) {
        // A track names its bone by a path. The part after the last slash counts, or the whole
        // text if there is none.
        const int bone = Skeleton::Standard().Find(track.node.substr(track.node.rfind('/') + 1));
        if (bone < 0) throw std::runtime_error("the clip moves \"" + track.node + "\", which figures don't have");
        // The keys lie in one row of numbers, each a time followed by its values, so key n begins
        // at n * width.
        const size_t width = track.Width() + 1;
        // Becomes the first key later than `time`. With keys at 0, 0.5 and 1 and a time of 0.6, it
        // is 2, and t is 0.2. Before the first key and from the last one on, `before` and `after`
        // are the same key, so t is 0 and its value holds. A track needs at least one key.
        size_t next = 0;
        while (next < track.Count() && track.keys[next * width] <= time) ++next;
        const float* const before = &track.keys[(next ? next - 1 : 0) * width];
        const float* const after = &track.keys[std::min(next, track.Count() - 1) * width];
        const float t = after[0] > before[0] ? (time - before[0]) / (after[0] - before[0]) : 0;
        if (track.drive == Clip::Drive::Rotation)
            pose.turns[bone] = Maths::Slerp({before[1], before[2], before[3], before[4]}, {after[1], after[2], after[3], after[4]}, t);
        else pose.moves[bone] = Maths::Lerp(Vector3(before[1], before[2], before[3]), Vector3(after[1], after[2], after[3]), t);
    }
    return pose;
}

// A stored clip in sixteen pictures.
void LookAtClip(const Words& words) {
    const PictureTexts texts(words[0]);
    // Throws, so reading ends at the first error and no half-read clip is drawn.
    const auto fail = [](std::string_view what, const JsonValue&) { throw std::runtime_error(std::string(what)); };
    const Asset<Clip> clip = ClipFile::Read(ReadText(words[2]), "clip", fail);
    PosedFigure shown = Dressed(texts, texts.IdolOf(words[1]), At(words, 4, "ex002"));
    // The end is cut to the clip's length, which is why a large usual value stands for the whole
    // clip.
    const float from = NumberAt(words, 5), to = std::min(NumberAt(words, 6, "1000"), clip->Length());
    constexpr int count = 16, width = 200, height = 400;
    Sheet sheet(8, count, width, height);
    // A loop of 2 seconds is shown from 0 to 1.875. Other clips have 15 steps, so their last
    // picture shows the very end.
    const int steps = clip->Loops() ? count : count - 1;  // the end of a loop looks like its beginning
    for (int i = 0; i < count; ++i) {
        shown.SetPose(PoseAt(*clip, from + (to - from) * i / steps), 0.5f);
        sheet.Add(Seen(shown, width, height, {3.4f, 1.1f, 4}, 0.85f, 1.95f));
    }
    sheet.Write(words[3]);
}

// A row of pictures for each motion. A single one is drawn larger.
void LookAtMotions(const Words& words) {
    const PictureTexts texts(words[0]);
    const Idol& idol = texts.IdolOf(words[1]);
    const MotionBook book = ReadMotions(texts.folder + "/motions", StanceOf(texts.folder, idol.id));
    PosedFigure shown = Dressed(texts, idol, words[3]);
    const Words names(words.begin() + 4, words.end());
    const bool isLarge = names.size() == 1;
    const int width = isLarge ? 230 : 170, height = isLarge ? 406 : 300, count = isLarge ? 21 : 12;
    // There are as many columns as pictures of a motion, so each motion gets its own row; a single
    // one fills three rows of seven.
    Sheet sheet(isLarge ? 7 : 12, count * int(names.size()), width, height);
    for (const std::string& name : names) {
        const Motion& motion = book.Get(name);
        // The motion is made into a clip and read back by PoseAt, so the pictures also show what
        // MakeClip does to the poses.
        const Asset<Clip> clip = MakeClip(name, Frames{.poses = Played(motion, MannerOf(idol.manner)), .loops = motion.loops});
        for (int i = 0; i < count; ++i) {
            // The beginning is left out and the end is shown: twelve pictures go from 1/12 to
            // 12/12 of the length.
            shown.SetPose(PoseAt(*clip, clip->Length() * (i + 1) / count), 0.5f);
            sheet.Add(Seen(shown, width, height, {1.2f, 1.1f, 5}, 0.92f, 2.05f));
        }
    }
    sheet.Write(words[2]);
}

// Poses, sorted by name. Up to ten are drawn larger, without the legs.
void LookAtPoses(const Words& words) {
    const PictureTexts texts(words[0]);
    const MotionBook book = AllPoses(texts);
    PosedFigure shown = Dressed(texts, texts.IdolOf(words[1]), "ex002");
    Words names;
    for (const auto& [name, ignored] : book.poses)
        if (name.starts_with(At(words, 3, ""))) names.push_back(name);
    if (names.empty()) throw std::runtime_error(NoSuch("pose", words[3], book.poses));
    const bool isLarge = names.size() <= 10;
    const int columns = isLarge ? 5 : 10, width = isLarge ? 320 : 160, height = isLarge ? 400 : 300;
    Sheet sheet(columns, int(names.size()), width, height);
    for (size_t i = 0; i < names.size(); ++i) {
        // Names are printed in the sheet's own rows and columns, so a picture can be named by its
        // place.
        std::printf("%s%s", names[i].c_str(), (i + 1) % columns ? " " : "\n");
        shown.SetPose(book.GetPose(names[i]), 0.5f);
        sheet.Add(isLarge ? Seen(shown, width, height, {0.5f, 1.3f, 5}, 1.28f, 0.8f) : Seen(shown, width, height, {1.6f, 1.3f, 5}, 0.85f, 1.8f));
    }
    std::printf("\n");
    sheet.Write(words[2]);
}

// The card with this name, and whether it is the awakened one: 001mir0033+ is.
std::pair<const Card&, bool> CardNamed(const CardTexts& texts, const std::string& name) {
    // The plus isn't part of the id, so it is taken off for the search and looked at again for the
    // result. The pair refers to a card inside `texts`, which must outlive it.
    const auto card = std::ranges::find(texts.cards, Strings::WithoutEnd(name, "+"), &Card::id);
    if (card == texts.cards.end()) throw std::runtime_error(NoSuch("card", name, texts.cards, &Card::id) + " (an SR card is named like 001mir0033)");
    return {*card, name.ends_with('+')};
}

// Cards with their icons. A single card is drawn in its full size.
void LookAtCards(const Words& words) {
    const CardTexts texts(words[0]);
    constexpr int width = 320, height = 400;
    // At least one card is needed, since the count becomes the sheet's number of columns and Sheet
    // divides by it.
    const int count = int(words.size()) - 2;
    Sheet sheet(std::min(count, 6), count, width, height);
    for (const std::string& name : Words(words.begin() + 2, words.end())) {
        const auto [card, isAwakened] = CardNamed(texts, name);
        const auto [art, face] = PaintCard(texts, card, isAwakened);
        // Returns before the sheet is written, so the file holds the large picture instead.
        if (count == 1) return WriteFile(words[1], art.Png());
        // The middle is cut out, so that wide cards fill the same cell as the others. The icon
        // then lies in the upper left corner.
        Picture small = art.Cropped((art.width - CardWidth) / 2, 0, CardWidth, CardHeight).Scaled(width, height);
        small.Cover(FaceIn(art, face, 64));
        sheet.Add(small);
    }
    sheet.Write(words[1]);
}

// What is wrong with the hands on these cards, or on all.
void CheckHands(const Words& words) {
    const CardTexts texts(words[0]);
    Words names(words.begin() + 1, words.end());
    // Without names, each card is checked in both its states.
    if (names.empty())
        for (const Card& card : texts.cards)
            for (const char* plus : {"", "+"}) names.push_back(card.id + plus);
    std::vector<std::pair<float, std::string>> lines;
    for (const std::string& name : names) {
        const auto [card, isAwakened] = CardNamed(texts, name);
        // The portrait is laid out at the width its card has, which is larger for SSR.
        const int width = card.rarity == Card::SSR ? WideCard : CardWidth;
        float weight = 0;
        std::string line = name + " ";
        for (const HandFault& fault : HandFaultsOf(texts.pictures, texts.WholePortraitOf(card, isAwakened, width, CardHeight))) {
            line += (weight > 0 ? "; " : " ") + fault.what;
            weight += fault.weight;
        }
        if (weight > 0) lines.emplace_back(weight, line);
    }
    // Pairs compare by weight first, so the worst card leads. Those without faults were left out
    // above.
    std::ranges::sort(lines, std::greater());
    for (const auto& [weight, line] : lines) std::printf("%4.1f  %s\n", weight, line.c_str());
}

// An idol in a setting, as cards show her: from both sides, from ahead and from above.
void LookAtSetting(const Words& words) {
    const PictureTexts texts(words[0]);
    texts.Check("set", words[1]);
    const Idol& idol = texts.IdolOf(At(words, 3, texts.idols[0].id.c_str()));
    constexpr Shot shots[] = {{.around = -35, .up = 5, .height = 0.9f, .at = {0, -0.15f}},
                              {.around = 35, .up = 5, .height = 0.9f, .at = {0, -0.15f}},
                              {.up = 3, .distance = 3, .height = 2, .at = {0, -0.6f}},
                              {.around = 15, .up = 35, .distance = 2.4f, .height = 1.6f, .at = {0, -0.4f}}};
    Sheet sheet(4, 4, CardWidth, CardHeight);
    for (const Shot& shot : shots) {
        // Made anew for each shot, because it depends on the camera's side and height. Portrait
        // and backdrop get the same one, so that they fit together.
        const Setting setting = texts.SettingOf(words[1], shot.around, shot.up);
        const Portrait her = DrawPortrait(texts, {.idol = idol,
                                                  .costume = "ex002",
                                                  .pose = "stand",
                                                  .face = {{"mouth_smile", 100}},
                                                  .shot = shot,
                                                  .setting = setting,
                                                  .width = CardWidth,
                                                  .height = CardHeight});
        // `left` places the card's width in the middle of the wide scene, with equal parts cut off
        // on both sides.
        const Backdrop around{.set = words[1],
                              .setting = setting,
                              .width = CardWidth,
                              .height = CardHeight,
                              .colors = Tinted(idol.color, idol.color),
                              .left = (WideCard - CardWidth) / 2,
                              .top = 0,
                              .shownWidth = CardWidth};
        sheet.Add(PaintScene(texts, around, {her}));
    }
    sheet.Write(words[2]);
}

}  // namespace

std::vector<Command> PreviewCommands() {
    // The words stand in the order in which the functions index them, so a change here needs the
    // same change there. Brackets mark optional words; to give one, those before it must be given
    // too.
    return {
        {"look", "TEXTS CODE FILE.png [COSTUME] [TURN] [MIDDLE] [HEIGHT] [POSE]",
         "an idol in a costume, and her faces; or a part of her (metres) from one side (degrees), also in a pose", LookAtIdol},
        {"faces", "TEXTS CODE FILE.png [TURN] [UP]", "her expressions, seen from so many degrees to her left and above her", LookAtFaces},
        {"all", "TEXTS FILE.png [COSTUME] [whole] [TURN]", "all idols: their heads, or whole figures", LookAtAll},
        {"poses", "TEXTS CODE FILE.png [BEGINNING]", "all poses whose names begin so; motions can't use those of cards/poses.txt", LookAtPoses},
        {"acts", "TEXTS CODE FILE.png COSTUME MOTION...", "motions, a row of pictures each; a single one is drawn larger", LookAtMotions},
        {"clip", "TEXTS CODE FILE.clip FILE.png [COSTUME] [FROM] [TO]", "a clip that the build has made; from and to in seconds", LookAtClip},
        {"setting", "TEXTS NAME FILE.png [CODE]", "an idol in a setting, seen from four sides", LookAtSetting},
        {"hands", "TEXTS [CARD]...", "what is wrong with the hands on cards, the worst first", CheckHands},
        {"art", "TEXTS FILE.png CARD...", "cards, such as 001mir0044; with a plus as awakened", LookAtCards},
    };
}

}  // namespace tools::figures
