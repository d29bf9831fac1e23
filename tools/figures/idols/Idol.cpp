/*
 * Turns the entries of idols.json into Idol records, taking sizes and colours from chara_soul.json
 * beside it. ReadIdolEntries loads that table first, then goes through the idols in file order, so
 * an entry can only copy one listed above it. ReadIdol fills one record step by step, and the
 * order matters: later parts take their defaults from earlier ones, such as the eyes from the
 * hair. Errors are rethrown with the file and line of the entry. FigureOf later finds the finished
 * record that belongs to a game record.
 */
#include "tools/figures/idols/Idol.h"

#include <map>
#include <stdexcept>

#include "engine/core/Numbers.h"
#include "tools/figures/body/Body.h"
#include "tools/shared/BuildRecord.h"
#include "tools/shared/Curve.h"
#include "tools/shared/Details.h"
#include "tools/shared/ReadText.h"

namespace tools::figures {

namespace {

using Measure = std::pair<const char*, float FaceCut::*>;  // the word for it in idols.json
// Each row ties a word to the field it sets, so ReadEyes can read them all in one loop. A new
// measure needs only a new row here.
constexpr Measure EyeMeasures[] = {{"width", &FaceCut::eyeWidth},    {"height", &FaceCut::eyeHeight}, {"tilt", &FaceCut::eyeTilt},
                                   {"apart", &FaceCut::eyeApart},    {"lid", &FaceCut::lid},          {"under", &FaceCut::under},
                                   {"lash", &FaceCut::lash},         {"brow", &FaceCut::brow},        {"browWide", &FaceCut::browWide},
                                   {"browTilt", &FaceCut::browTilt}, {"browUp", &FaceCut::browUp},    {"browArch", &FaceCut::browArch}};
constexpr Measure FaceMeasures[] = {{"round", &FaceCut::round}, {"jaw", &FaceCut::jaw},         {"grown", &FaceCut::grown},
                                    {"nose", &FaceCut::nose},   {"ears", &FaceCut::ears},       {"blush", &FaceCut::blush},
                                    {"mouth", &FaceCut::mouth}, {"mouthUp", &FaceCut::mouthUp}, {"lips", &FaceCut::lips}};

void ReadEyes(const Details& eyes, Idol& idol) {
    static constexpr struct {
        std::string_view name;
        IrisLook::Pattern pattern;
    } patterns[] = {{"plain", IrisLook::Plain}, {"star", IrisLook::Star}, {"narrow", IrisLook::Narrow}, {"rings", IrisLook::Ringed}};
    // The field's present value is the default, so an entry names only what differs from the usual
    // face.
    for (const auto& [name, measure] : EyeMeasures) idol.face.*measure = eyes.Number(name, idol.face.*measure, -4, 4);
    idol.face.eyes = eyes.RowOf("shape", EyeOutlines).value;
    idol.face.lashes = eyes.RowOf("lashes", LashStyles).value;
    // Needs idol.hair to be filled already, as do the irises below. The colour of the light parts
    // in turn builds on the iris colour, so that one is read first.
    idol.face.lashColor = eyes.ColorOf("lashColor", Maths::Lerp(idol.hair.color * 0.30f, FromHex("#2A1A20"), 0.6f));
    idol.iris.color = eyes.ColorOf("color", idol.hair.color);
    idol.iris.light = eyes.ColorOf("light", Maths::Lerp(idol.iris.color, Color(1, 1, 1), 0.6f));
    idol.iris.pattern = eyes.RowOf("pattern", patterns).pattern;
    idol.iris.size = eyes.Number("iris", 1);
    idol.iris.isSharp = idol.manner == "cool";
    idol.iris.pupil = eyes.Number("pupil", 1);
    eyes.CheckAsked();
}

void ReadFace(const Details& text, FaceCut& face) {
    for (const auto& [name, measure] : FaceMeasures) face.*measure = text.Number(name, face.*measure, -4, 4);
    face.rest = text.RowOf("rest", RestingMouths).value;
    face.fang = text.Flag("fang");
    face.freckles = text.Flag("freckles");
    face.plaster = text.Flag("plaster");
    const JsonValue mole = text["mole"];
    // An idol without a mole passes; a list of any other length than two is refused before its
    // numbers are read.
    if (mole && mole.Size() != 2) throw std::runtime_error("\"mole\" has two numbers");
    face.mole = {float(mole[0].Number()), float(mole[1].Number())};
    text.CheckAsked();
}

// The numbers are factors for the mouth, brows and lids, then the share of a smile that goes to
// one side. With "cool", Felt turns a "mouth_smile" of 100 into 72, of which 54 stay a smile and
// 18 become "mouth_smirk".
Temper ReadTemper(const Details& temper, std::string_view manner) {
    const Temper usual = manner == "cool"      ? Temper{0.72f, 0.75f, 1.1f, 0.25f}
                         : manner == "passion" ? Temper{1.2f, 1.2f, 0.9f, 0}
                                               : Temper{0.95f, 1, 1, 0};
    const Temper own{temper.Number("mouth", usual.mouth), temper.Number("brows", usual.brows), temper.Number("lids", usual.lids),
                     temper.Number("lopsided", usual.lopsided)};
    temper.CheckAsked();
    return own;
}

using NamedValues = std::map<std::string, std::string>;

// The table from which the program reads sizes and colours, too: for each idol code, her values.
std::map<std::string, NamedValues> ReadSouls(const std::string& file) {
    std::map<std::string, NamedValues> souls;
    const JsonValue table = ReadUnrecordedJson(file), names = table["means"];
    for (const JsonValue& row : table["characters"]) {
        NamedValues values;
        // "means" holds the column names, and each row's "values" follow the same order.
        // Everything stays text until ReadIdol parses it.
        for (size_t i = 0; i < names.Size(); ++i) values[std::string(names[i].Text())] = row["values"][i].Text();
        // If a code occurs twice, the later row wins.
        souls[values["CharacterId"]] = values;
    }
    return souls;
}

// idols: the path of idols.json
std::string SoulsBeside(const std::string& idols) { return idols.substr(0, idols.rfind('/')) + "/../Bundles/chara_soul.engine3d/chara_soul.json"; }

// soul: her values in chara_soul.json
Idol ReadIdol(const Details& text, const NamedValues& soul) {
    Idol idol;
    idol.id = text["id"].Text();
    idol.manner = text.Choice("manner", {"cute", "cool", "passion"});
    idol.temper = ReadTemper(Details(text["temper"]), idol.manner);
    // A missing column gives the usual value, but one that is there and can't be parsed is an
    // error.
    const auto number = [&](const std::string& name, float usual) {
        if (!soul.contains(name)) return usual;
        const std::optional<float> value = Numbers::ParseFloat(soul.at(name));
        if (!value) throw std::runtime_error("the " + name + " of chara_soul.json is not a number: \"" + soul.at(name) + "\"");
        return *value;
    };
    idol.scale = number("BodyScale", 1);
    idol.size = number("BodySize", 0.5f);
    // The table counts colours from 0 to 255, the program from 0 to 1.
    idol.skin = Color(number("SkinColorR", 255), number("SkinColorG", 231), number("SkinColorB", 223), 255) * (1 / 255.0f);
    idol.color = Color(number("InherentColorR", 242), number("InherentColorG", 124), number("InherentColorB", 160), 255) * (1 / 255.0f);

    idol.wear = text["wear"].Text("blouse");
    idol.gown = text["gown"].Text("princess");
    // The seed depends on the id alone, so it is the same in each build. atoi stops at the first
    // character that isn't a digit: "012" gives 12 * 17 = 204.
    const int seed = std::atoi(idol.id.c_str()) * 17;
    // Needs the gown and her colour from above, and must come before ReadEyes, which falls back on
    // the hair's colour.
    idol.hair = ReadHairStyle(Details(text["hair"]), idol.gown, seed, idol.color);
    ReadEyes(Details(text["eyes"]), idol);
    FaceCut& face = idol.face;
    ReadFace(Details(text["face"]), face);
    // Known only once ReadFace has chosen the resting mouth. Felt and ShownBy then limit the
    // shapes that would shut it.
    idol.temper.restsOpen = face.rest.open > 0;
    face.hairShadow = FringeShadow(idol.hair);
    face.skin = UsualSkin;
    // The limits are in falling order: blue of 0.8 or more gives no tan, 0.5 or less the full one.
    // The usual 223 / 255 = 0.87 gives 0.
    face.tan = SmoothStep(0.8f, 0.5f, idol.skin.b);
    face.browColor = Maths::Lerp(idol.hair.color * 0.5f, FromHex("#5A3A34"), 0.3f);
    // Scaling the hair's colour can scale its alpha too, so both are made opaque again.
    face.browColor.a = face.lashColor.a = 1;
    return idol;
}

}  // namespace

std::vector<Idol> ReadIdols(const std::string& file) {
    BuildRecord::AddRead(file);
    // For "content/figures/idols.json" this is
    // "content/figures/../Bundles/chara_soul.engine3d/chara_soul.json".
    BuildRecord::AddRead(SoulsBeside(file));
    return ReadIdolEntries(file);
}

// Doesn't record the two files as read. Each idol carries her own source text in `entry` instead,
// which FaceOf hands to BuildRecord when her face is made.
std::vector<Idol> ReadIdolEntries(const std::string& file) {
    const std::map<std::string, NamedValues> souls = ReadSouls(SoulsBeside(file));
    std::vector<Idol> idols;
    for (const JsonValue& each : ReadUnrecordedJson(file)["idols"]) try {
            const Details text(each);
            const std::string id(text["id"].Text());
            // Idols are looked up by id and the first match is taken, so a second one would never
            // be found.
            if (std::ranges::count(idols, id, &Idol::id)) throw std::runtime_error("there is another " + id + " above");
            if (const JsonValue as = text["as"]) {  // a second model of an idol listed above
                const auto first = std::ranges::find(idols, as.Text(), &Idol::id);
                if (first == idols.end()) throw std::runtime_error("there is no idol " + std::string(as.Text()) + " above");
                // Copies everything, including size and colours, so this id needs no row in
                // chara_soul.json.
                Idol second = *first;
                second.id = id;
                // Keeps the text of the first idol and adds the id, so the two entries differ.
                second.entry += id;
                idols.push_back(std::move(second));
            } else {
                if (!souls.contains(id)) throw std::runtime_error("chara_soul.json has no " + id + ", so her size and colours are unknown");
                idols.push_back(ReadIdol(text, souls.at(id)));
                idols.back().entry = each.Write();
                // The map is sorted by name, so the order of columns in the table doesn't change
                // the entry.
                for (const auto& [name, value] : souls.at(id)) idols.back().entry += " " + name + "=" + value;
            }
            text.CheckAsked();
        } catch (const std::runtime_error& error) {
            throw std::runtime_error(file + ":" + std::to_string(each.Line()) + ": " + error.what());
        }
    return idols;
}

// The result points into `idols`, which must outlive it and not be changed meanwhile.
const Idol& FigureOf(const JsonValue& record, const std::vector<Idol>& idols) {
    const std::string id(record["resource_id"].Text());
    if (const auto idol = std::ranges::find(idols, id, &Idol::id); idol != idols.end()) return *idol;
    // The last idol who is on stage is named in the error as a pattern to copy for the new entry.
    std::string last;
    for (const Idol& idol : idols)
        if (idol.IsOnStage()) last = idol.id;
    throw std::runtime_error("content/figures/idols.json: add " + id + ", like " + last);
}

}  // namespace tools::figures
