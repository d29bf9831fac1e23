// Round pictures of all faces: see Pictures.h.
#include "tools/figures/pictures/Pictures.h"

#include <algorithm>

#include "tools/shared/BuildRecord.h"

namespace tools::figures {

namespace {

// Staff who can write mails and appear in the home: their idol codes, and the ids that they have there.
const std::map<std::string, std::string> Staff{{"902saw", "101"}, {"908rit", "102"}};

// Her face before a disc of her colour with a white rim.
Picture Round(const Picture& face, Color color) {
    const int size = face.width / 2;
    const Color32 back = Maths::ToColor32(Maths::Lerp(color, Color(1, 1, 1), 0.66f));
    Picture round(size * 2, size * 2);
    for (int y = 0; y < size * 2; ++y)
        for (int x = 0; x < size * 2; ++x) {
            const float away = Maths::Length(Vector2(x + 0.5f - size, y + 0.5f - size)) / size;
            if (away >= 0.97f) continue;
            Color32& pixel = round.At(x, y);
            pixel = away < 0.9f ? back : Color32{255, 255, 255, 255};
            if (const Color32 over = face.At(x, y); over.a && away < 0.9f) {
                const auto blend = [&](uint8_t o, uint8_t u) { return uint8_t((o * over.a + u * (255 - over.a)) / 255); };
                pixel = {blend(over.r, pixel.r), blend(over.g, pixel.g), blend(over.b, pixel.b), 255};
            }
        }
    return round;
}

std::vector<std::string> IconNames(const std::string& code) {
    std::vector<std::string> names{code};
    if (Ovra::IsOfStaff(code)) names.push_back(code.substr(0, 3));
    if (const auto staff = Staff.find(code); staff != Staff.end()) names.push_back(staff->second);
    return names;
}

}  // namespace

// "DefaultIcons" has "icon_CODE" and "chat_icon_NUMBER" for each idol; staff, with codes from 900 on, also have "icon_NUMBER".
void WriteFaceIcons(const CardTexts& texts, const std::string& folder) {
    constexpr int size = 120, columns = 8;
    const std::vector<Idol>& idols = texts.pictures.idols;
    const int rows = (int(idols.size()) + columns - 1) / columns;
    Picture all(size * columns, size * rows);
    std::vector<Piece> pieces;
    std::vector<std::string> icons, chats;
    for (int i = 0; i < int(idols.size()); ++i) {
        const Card face{idols[i].id, i, Card::Face};
        BuildRecord::AddUsed(texts.EntryOf(face, false));
        const Portrait her = DrawPortrait(texts.pictures, texts.WholePortraitOf(face, false, CardWidth / 2, CardHeight / 2));
        const int column = i % columns, row = i / columns;
        all.Cover(Round(FaceIn(her.figure, her.face, size * 2), idols[i].color).Scaled(size, size), column * size, row * size);
        const auto put = [&](const std::string& name, std::vector<std::string>& list) {
            const std::string path = "UI/SpritePack/DefaultIcons#" + name;
            if (std::ranges::count(list, path)) return;  // an idol's second model has the same number
            pieces.push_back({name, {column * size, (rows - 1 - row) * size, size, size}});
            list.push_back(path);
        };
        const std::vector<std::string> names = IconNames(idols[i].id);
        for (const std::string& name : names) put("icon_" + name, icons);
        put("chat_icon_" + names.back().substr(0, 3), chats);
    }
    WriteFile(folder + "/DefaultIcons.png", all.Png());
    WriteFile(folder + "/DefaultIcons.json", Pieces(pieces).Add("multiplied", false));
    WriteFile(folder + "/DefaultIconSpritePack.record.json", JsonPart{{"type", "SpritePack"}, {"list_", icons}});
    WriteFile(folder + "/ChatIconSpritePack.record.json", JsonPart{{"type", "SpritePack"}, {"list_", chats}});
}

}  // namespace tools::figures
