/*
 * Turns the idol list and cards.txt into the cards that exist and into what their pictures show.
 * The constructor first makes the cards, then takes the lines from top to bottom, because a card
 * line is checked against the cards and shots known by then, and last compares the poses. From
 * then on the methods only read: LookOf() lays the matching lines over the default look and picks
 * one choice for each word, PortraitOf() turns that look into a request for a painting, and
 * EntryOf() writes it as text, by which Changes.cpp can tell whether something is different.
 */
#include "tools/figures/pictures/CardTexts.h"

#include <algorithm>
#include <iterator>
#include <stdexcept>

#include "engine/core/Format.h"
#include "engine/core/Strings.h"
#include "tools/figures/pictures/Changes.h"
#include "tools/shared/BuildRecord.h"
#include "tools/shared/ReadText.h"
#include "wire/CardNames.h"

namespace tools::figures {

namespace {

// TypeOf() is an index into this list, and the colours in ColorsOf() follow the same order.
constexpr std::string_view Types[] = {"Princess", "Fairy", "Angel"};

// Names(), Change(), LookOf() and EntryOf() go through this table, so a new word needs a row here
// and a member in CardLook. The order of the rows is also the order of words in an entry: moving
// one alters the recorded texts.
constexpr std::pair<std::string_view, std::string CardLook::*> LookWords[] = {
    {"set", &CardLook::set},   {"wear", &CardLook::wear}, {"pose", &CardLook::pose}, {"prop", &CardLook::prop}, {"face", &CardLook::face},
    {"shot", &CardLook::shot}, {"side", &CardLook::side}, {"seat", &CardLook::seat}, {"eyes", &CardLook::eyes}};

// One of the choices in a text like "wave,bow,point". The idols get them in turn, beginning with number `first`.
std::string ChoiceFor(int idol, size_t first, const std::string& text) {
    const std::vector<std::string> choices = Strings::Split(text, ",");
    // Each begins one choice later: otherwise, idols with the same pose would have the same face.
    const size_t rounds = size_t(idol) / choices.size();
    // With three choices and first = 0, idols 0, 1 and 2 get choices 0, 1 and 2. Idol 3 is in the
    // second round and gets (0 + 3 + 1) % 3 = 1, idol 4 gets 2 and idol 5 gets 0.
    return choices[(first + size_t(idol) + rounds) % choices.size()];
}

// An unknown name gives the length of the list, which callers must check before they use the
// result as an index.
int IndexOf(std::span<const std::string_view> names, std::string_view name) { return int(std::ranges::find(names, name) - names.begin()); }

// moved: how far she is from where the camera looks, in metres
void CheckIsSeen(const TextLine& line, const std::vector<float>& moved) {
    // The limit holds to both sides, and exactly 5 is still allowed.
    constexpr float most = 5;
    if (std::ranges::any_of(moved, [](float distance) { return std::abs(distance) > most; })) line.Fail("she is moved too far to be seen");
}

// usual: what the line doesn't change
Shot ReadShot(const NamedLine& line, const Shot& usual) {
    // The zeros for the wind only fill the list: a line without that word keeps the usual wind
    // below, which can also be none at all.
    const std::vector<float> at = line.NumbersOf("at", {usual.at.x, usual.at.y}), wind = line.NumbersOf("wind", {0, 0, 0});
    CheckIsSeen(line, at);
    return {.around = line.NumberOf("around", usual.around),
            .up = line.NumberOf("up", usual.up),
            .tilt = line.NumberOf("tilt", usual.tilt),
            .distance = line.NumberOf("away", usual.distance, 0.1f),
            .height = line.NumberOf("high", usual.height, 0.1f),
            .at = {at[0], at[1]},
            .wind = line.values.contains("wind") ? std::optional(Vector3(wind[0], wind[1], wind[2])) : usual.wind};
}

}  // namespace

std::vector<std::string_view> CardLook::Names() {
    // The views point to the literals in LookWords, so they stay valid after the return.
    std::vector<std::string_view> names;
    for (const auto& [name, ignored] : LookWords) names.push_back(name);
    return names;
}

void CardLook::Change(const Words& words) {
    // This must come before the loop, so that a prop, seat or eyes in the same line as the pose
    // survive. They are dropped even if the line repeats the pose that was set before.
    if (words.contains("pose")) prop = seat = eyes = "";
    for (const auto& [name, member] : LookWords)
        if (const auto word = words.find(name); word != words.end()) this->*member = word->second;
}

CardTexts::CardTexts(const std::string& folder) : pictures(folder), types_(pictures.idols.size()) {
    // AllEntries() in Changes.cpp builds this text and the next one with the same calls. If the
    // forms differed, steps that use them would count as changed in each build.
    BuildRecord::AddUsed(CodesOf(pictures.idols));
    BuildRecord::AddUsed(pictures.EntryOnServer("idols"));  // for their types
    for (const JsonValue& one : ReadUnrecordedJson(folder + "/../server/idols.json")["idol_list"]) {
        const Idol& idol = FigureOf(one, pictures.idols);
        // This needs a reference into pictures.idols itself, not to a copy; TypeOf() relies on the
        // same.
        const int index = int(&idol - pictures.idols.data());
        types_[size_t(index)] = IndexOf(Types, one["idol_type"].Text());
        if (types_[size_t(index)] == std::size(Types))
            throw std::runtime_error("content/server/idols.json: " + idol.id + " has an unknown idol_type");
        for (const JsonValue& card : one["cards"]) AddCard(index, IndexOf(Card::Rarities, card.Text()));
    }
    const std::string file = pictures.cards + "/cards.txt";
    // Needs all cards, because ReadCard() refuses a line for a card that an idol doesn't have.
    Read(ReadEntries(file));
    CheckPoses(file);
}

void CardTexts::AddCard(int idol, int rarity) {
    const std::string& code = pictures.idols[idol].id;
    const auto fail = [&](const std::string& what) { throw std::runtime_error("content/server/idols.json: " + code + what); };
    // An unknown rarity arrives as 8, the length of Rarities, and is refused here, as are the
    // names of pictures that aren't cards.
    if (rarity > Card::SSR) fail(" has a card of an unknown rarity");
    size_t others = 0;  // of this idol
    for (const Card& card : cards) {
        if (card.idol != idol) continue;
        if (card.rarity == rarity) fail(Format(" has two {0} cards, whose pictures would be the same", Card::Rarities[rarity]));
        ++others;
    }
    // The count of her earlier cards goes into the making of the id, so the order of her cards in
    // idols.json matters.
    cards.push_back({Ovra::Connection::CardResourceId(code, others, Card::Rarities[rarity]), idol, rarity});
}

// No two SR or SSR pictures may have the same pose.
void CardTexts::CheckPoses(const std::string& file) const {
    std::map<std::string, std::string> taken;  // the picture, by its pose
    for (const Card& card : cards)
        for (const bool isAwakened : {false, true}) {
            if (card.rarity < Card::SR) continue;
            // Poses are compared after the choice for this idol, and with their "!": "bow" and
            // "bow!" count as different. A card's plain and awakened pictures are compared with
            // each other, too.
            const std::string pose = LookOf(card, isAwakened).pose, name = card.id + (isAwakened ? "+" : "");
            if (const auto [first, isNew] = taken.emplace(pose, name); !isNew)
                throw std::runtime_error(file + ": " + first->second + " and " + name + " have the same pose, \"" + pose + "\"");
        }
}

// Reads "shot NAME ...", "card [WHO] [RARITY][+] key=choice,choice ...".
void CardTexts::Read(const std::vector<TextLine>& lines) {
    std::vector<std::string_view> ofCards = CardLook::Names();
    ofCards.push_back("wind");
    // "wind" is allowed for cards but is no member of CardLook, so Change() passes over it;
    // ReadCard() puts it into a shot instead.
    const Keys keys{{"shot", {"like", "at", "high", "around", "up", "tilt", "away", "wind"}}, {"card", ofCards}};
    EachLine(lines, [&](const TextLine& text) {
        const NamedLine line(text, keys);
        if (line.words[0] == "card") {
            lines_.push_back(ReadCard(line));
            return;
        }
        const std::string& name = line.Word(1, "its name");
        line.MustEnd(2);
        NamedShot shot;
        // A shot can only be like one that stands above it. The copy brings the lines of that shot
        // along, so if "near" is like "half", its lines are those of "half" and then its own.
        if (line.values.contains("like")) shot = FindNamed(shots_, "shot", line.Text("like"));
        shot.lines.push_back(text);
        shot.shot = ReadShot(line, shot.shot);
        if (!shots_.insert({name, shot}).second) line.Fail("there is another \"" + name + "\" above");
    });
}

void CardTexts::Check(const NamedLine& line) const {
    // Each choice is checked, even one that no idol would get at present.
    for (const auto& [key, choices] : line.values)
        for (const std::string& choice : Strings::Split(choices, ",")) {
            if (key == "shot") FindNamed(shots_, "shot", choice);
            else if (key == "side") CheckIsSeen(line, {float(ParseNumber(line, choice))});
            else if (key == "eyes" && choice != "hand") line.Fail("eyes look at the viewer, or at her hand: \"eyes=hand\"");
            else pictures.Check(key, choice);
        }
}

CardTexts::Line CardTexts::ReadCard(const NamedLine& line) {
    Line card{.words = line.values};
    for (size_t i = 1; i < line.words.size(); ++i) {
        std::string word = line.words[i];
        if (word.ends_with('+')) {
            card.isAwakened = true;
            word.pop_back();
        }
        // Rarities begins with an empty name, so without the first test a lone "+" would pass for
        // a rarity.
        const bool isRarity = !word.empty() && std::ranges::count(Card::Rarities, word);
        const auto isSheOrHers = [&](const Idol& idol) { return idol.id == word || idol.manner == word; };
        // Words are sorted by what they are, not by their place, so "SR 016kae" means the same as
        // "016kae SR".
        if (!isRarity && std::ranges::none_of(pictures.idols, isSheOrHers) && !std::ranges::count(Types, word))
            line.Fail("\"" + word + "\" is not an idol, a manner, a type or a rarity");
        (isRarity ? card.rarity : card.who) = word;
    }
    const int rarity = IndexOf(Card::Rarities, card.rarity);
    const auto isMeant = [&](const Card& one) { return one.rarity == rarity && IdolOf(one).id == card.who; };
    // Only a line that names both an idol and a real card's rarity can miss its card. Without a
    // rarity the index is 0, and standing, face and receiving lie above SSR as they are never in
    // the list of cards.
    if (rarity > 0 && rarity <= Card::SSR && std::ranges::count(pictures.idols, card.who, &Idol::id) && std::ranges::none_of(cards, isMeant))
        line.Fail(card.who + " has no card " + card.rarity);
    Check(line);
    if (const auto set = line.values.find("set"); set != line.values.end())  // photos and posters can have a drawing behind them, too
        for (const std::string& name : Strings::Split(set->second, ","))
            if (name != "none" && !HasPlace(pictures.settings, name)) line.Fail("cards need a place: \"" + name + "\" is a drawing for photos");
    if (line.values.contains("wind")) {  // the line gets a shot of its own, which is like the one that it names
        // The whole text is looked up as one name, so a list such as "half,full" isn't found.
        const auto named = shots_.find(line.Text("shot"));
        if (named == shots_.end()) line.Fail("\"wind\" needs a single shot in the same line, such as \"shot=half\"");
        NamedShot own = named->second;
        own.shot = ReadShot(line, own.shot);
        std::string& name = card.words["shot"];
        // With "wind=1,0,0", "half" becomes "half wind=1 0 0". As the name is part of the look,
        // another wind also changes the entry of the picture.
        name += " wind=" + Strings::Replace(line.Text("wind"), ",", " ");  // a comma would separate two choices
        // If another line made the same shot with the same wind, the first one stays, which is
        // equal.
        shots_.insert({name, own});
    }
    return card;
}

// Later lines win. Where a line names several choices, each idol gets one of them.
CardLook CardTexts::LookOf(const Card& card, bool isAwakened) const {
    const Idol& idol = IdolOf(card);
    CardLook look;
    for (const Line& line : lines_) {
        // An empty value matches everything. Lines with "+" count only for awakened pictures,
        // lines without it for both.
        const bool isHers = line.who.empty() || line.who == idol.id || line.who == Types[TypeOf(idol)] || line.who == idol.manner;
        if (isHers && (line.rarity.empty() || line.rarity == Card::Rarities[card.rarity]) && (isAwakened || !line.isAwakened))
            look.Change(line.words);
    }
    // Varies the choice between pictures of one idol. For idol 0, an SR card's pose starts at 3 +
    // 4 = 7 and its set at 3 + 3 = 6: from three choices, these are numbers 1 and 0. Awakening
    // adds 3, a full round in a list of three, so there both pictures get the same choice.
    const size_t picture = size_t(card.rarity) + (isAwakened ? 3 : 0);
    for (const auto& [name, member] : LookWords) look.*member = ChoiceFor(card.idol, picture + name.size(), look.*member);
    return look;
}

PortraitRequest CardTexts::PortraitOf(const Idol& idol, const CardLook& look, int width, int height) const {
    const bool isMirrored = look.IsMirrored();
    // A copy, so that the changes below leave the named shot as it is for other pictures. The look
    // must hold single choices, as LookOf() returns them: a list would not be found here.
    auto [lines, shot] = FindNamed(shots_, "shot", look.shot);
    for (const TextLine& line : lines) Use(line);
    if (isMirrored) {
        shot.around = -shot.around;
        shot.tilt = -shot.tilt;
        shot.at.x = -shot.at.x;
    }
    // Added after the mirroring, so its sign stays: with x = 0.1 in the shot and side = 0.2, she
    // is at 0.3, or at 0.1 if mirrored.
    shot.at.x += std::stof(look.side);
    return {.idol = idol,
            .costume = look.wear,
            .pose = Strings::WithoutEnd(look.pose, "!"),
            .face = pictures.FaceOf(look.face),
            .shot = shot,
            .setting = pictures.SettingOf(look.set, shot.around, shot.up),
            .width = width,
            .height = height,
            .isMirrored = isMirrored,
            .prop = look.prop,
            .seat = look.seat,
            .looksAtHand = look.eyes == "hand"};
}

PortraitRequest CardTexts::WholePortraitOf(const Card& card, bool isAwakened, int width, int height) const {
    PortraitRequest wanted = PortraitOf(IdolOf(card), LookOf(card, isAwakened), width, height);
    // Wide pictures show tiaras, but screens cut something off their top. SR frames have large corners.
    if (width > CardWidth) wanted.margins = {(width - CardWidth) / 2, 64, CardWidth, 0.06f, 0.29f};
    else wanted.margins = {0, 0, width, card.rarity == Card::SR ? 0.085f : 0.06f, 0.21f};
    return wanted;
}

SvgTemplate::Words CardTexts::ColorsOf(const Idol& idol) const {
    constexpr std::string_view types[] = {"#FF6F9F", "#5E86F5", "#FFB02E"};
    return Tinted(idol.color, FromHex(types[TypeOf(idol)]));
}

// "001mir SR+ set=gala wear=sr001 ...": all that cards.txt says of this picture
std::string CardTexts::EntryOf(const Card& card, bool isAwakened) const {
    // The entry holds the choices made, not the lines they come from, so an edit that leaves this
    // picture's words alone leaves its entry alone.
    const CardLook look = LookOf(card, isAwakened);
    std::string entry = IdolOf(card).id + " " + std::string(Card::Rarities[card.rarity]) + (isAwakened ? "+" : "");
    for (const auto& [name, member] : LookWords)
        if (const std::string& word = look.*member; !word.empty()) entry += " " + std::string(name) + "=" + word;
    return entry;
}

std::string CardTexts::EntryOf(int idol) const {
    // These two have no resource id, and EntryOf() doesn't need one. The face picture isn't
    // included; AllEntries() adds it separately.
    std::vector<Card> hers{{"", idol, Card::Standing}, {"", idol, Card::Receiving}};
    std::ranges::copy_if(cards, std::back_inserter(hers), [&](const Card& card) { return card.idol == idol; });
    std::string entry;
    for (const Card& card : hers)
        for (const bool isAwakened : {false, true}) entry += EntryOf(card, isAwakened) + "; ";
    return entry;
}

}  // namespace tools::figures
