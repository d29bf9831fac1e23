// Reads content/figures/cards/cards.txt, which says what cards and other pictures of single idols show.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "tools/figures/painting/Portrait.h"
#include "tools/figures/painting/Scene.h"
#include "tools/shared/Lines.h"

namespace tools::figures {

constexpr int CardWidth = 640, CardHeight = 800, WideCard = 1280;  // an SSR card's picture is wide; the card shows the middle of it

struct Card {
    // The last three aren't cards, but pictures without a setting.
    enum Rarity { N = 1, R, SR, SSR, Standing, Face, Receiving };
    // As texts name them.
    static constexpr std::string_view Rarities[] = {"", "N", "R", "SR", "SSR", "standing", "face", "receiving"};
    std::string id;  // the resource id
    int idol = 0;    // her index in the list of idols
    int rarity = N;
};

// What a picture shows, in the words of cards.txt.
struct CardLook {
    using Words = std::map<std::string, std::string, std::less<>>;
    std::string set = "studio", wear = "tr001", pose = "stand", prop, face = "smile", shot = "half", side = "0", seat, eyes;

    static std::vector<std::string_view> Names();  // of the words
    void Change(const Words& words);               // another pose drops the prop, the seat and what she looks at
    bool IsMirrored() const { return pose.ends_with('!'); }
};

class CardTexts {
public:
    explicit CardTexts(const std::string& folder);  // content/figures

    const PictureTexts pictures;
    std::vector<Card> cards;

    const Idol& IdolOf(const Card& card) const { return pictures.idols[card.idol]; }
    int TypeOf(const Idol& idol) const { return types_[size_t(&idol - pictures.idols.data())]; }  // 0 princess, 1 fairy, 2 angel
    CardLook LookOf(const Card& card, bool isAwakened = false) const;
    PortraitRequest PortraitOf(const Idol& idol, const CardLook& look, int width, int height) const;
    PortraitRequest WholePortraitOf(const Card& card, bool isAwakened, int width, int height) const;  // nothing that matters is cut off
    SvgTemplate::Words ColorsOf(const Idol& idol) const;
    void Check(const NamedLine& line) const;  // raises an error if one of its words names something that doesn't exist

    // Entries, as of other texts: what one picture shows, and all cards of an idol.
    std::string EntryOf(const Card& card, bool isAwakened) const;
    std::string EntryOf(int idol) const;

private:
    struct Line {
        std::string who, rarity;  // who: an idol code, type or manner. An empty value means all
        bool isAwakened = false;
        CardLook::Words words;
    };
    struct NamedShot {
        std::vector<TextLine> lines;  // its own, after those of the shots that it is like
        Shot shot;
    };
    void AddCard(int idol, int rarity);
    void Read(const std::vector<TextLine>& lines);
    void CheckPoses(const std::string& file) const;
    Line ReadCard(const NamedLine& line);

    std::vector<int> types_;  // by idol
    std::vector<Line> lines_;
    std::map<std::string, NamedShot, std::less<>> shots_;
};

}  // namespace tools::figures
