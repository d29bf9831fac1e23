// The cards' pictures, defined in content/figures/cards: each shows an idol in a setting, with a pose, a face and a light.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "tools/figures/idols/Idol.h"
#include "tools/figures/painting/PosedFigure.h"
#include "tools/figures/painting/Raster.h"
#include "tools/figures/painting/Scene.h"
#include "tools/figures/poses/MotionBook.h"

namespace tools::figures {

class CardPainter {
public:
    CardPainter(const std::string& texts, const std::vector<Idol>& idols, const JsonValue& costumes);  // raises an error for lines that it can't read

    struct Card {
        std::string id;      // the resource id
        int idol = 0;        // its index in the list of idols
        int type = 0;        // 0 princess, 1 fairy, 2 angel
        int rarity = 1;
    };
    const std::vector<Card>& All() const { return cards_; }
    // What the texts say about a card under `key`, such as "set", "pose" or "prop"; `usual` if they say nothing.
    std::string Told(const Card& card, bool isAwakened, const std::string& key, const char* usual = "") const;

    // Paints a card's picture without its frame. An SSR card's picture is wide; the card shows the middle of it.
    const Picture& Paint(const Card& card, bool isAwakened);
    // Several idols side by side in one wide setting. Values that aren't given for an idol (wear, pose, face, shot, side)
    // are those of her R card.
    using Words = std::map<std::string, std::string, std::less<>>;
    const Picture& PaintTogether(const std::string& set, const std::vector<Words>& idols);
    Vector2 FaceMiddle() const { return face_.middle; }  // in the picture painted last
    // Cuts the face out of the picture painted last.
    Picture Face(int size) const;

    void Write(const Card& card, const std::string& folder);
    void WriteStanding(int idol, const std::string& folder);
    void WriteIcons(const std::string& folder);
    void WriteProfiles(const std::string& folder);  // the three idols whom a new player meets first

    static constexpr int R = 2, SR = 3, SSR = 4, Standing2d = 5, Face2d = 6;  // the last two aren't rarities, but pictures without a setting
    static constexpr int Width = 640, Height = 800, Wide = 1280;

private:
    struct Line {
        std::string who, rarity;  // who: an idol code, type or manner. An empty value means all
        bool isAwakened = false;
        Words words;
    };
    static Scene::Part Behind(const NamedLine& shot, int width);
    Portrait Pose(const Card& card, bool isAwakened, int width, int height);  // without a background
    void FitHands(const PosedFigure& shown, int width, int height, float margin, Shot& shot);
    // Writes an SSR card's teasers: the bundles "CARD_silhouette" and "CARD_cut"; the latter has pictures of her eyes, gown and smile.
    void WriteGlimpses(const Card& card, const std::string& folder);
    const NamedLine& Named(const std::string& kind, const std::string& name) const;
    SvgTemplate::Words ColorsOf(const Card& card) const;
    void Read(const std::string& file);
    const Picture& FrameOf(const Card& card);

    std::string folder_;
    const std::vector<Idol>& idols_;
    const JsonValue& costumes_;
    MotionBook poses_;
    std::vector<Card> cards_;
    std::vector<Line> lines_;
    Settings settings_;
    std::map<std::string, std::map<std::string, NamedLine, std::less<>>, std::less<>> named_;  // by kind (face, shot, with) and name
    std::map<std::string, Picture> frames_;
    const Words* own_ = nullptr;  // if set: overrides values of the texts for the present picture
    Raster raster_;
    Picture painted_;
    FacePlace face_;
    std::vector<std::pair<Vector2, Vector2>> shadows_;  // of her feet, if the camera looks from above: their middles and radii
};

}  // namespace tools::figures
