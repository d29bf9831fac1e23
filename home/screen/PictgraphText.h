// Lines of text with small pictures in them, as idols write: "See you \heart\". A line that begins with [c] is centred, one with
// [r] is aligned to the right.
#pragma once
#include <map>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"
#include "engine/toolkit/Font.h"
#include "ui/core/VyxoGUI.h"

class ScrollView;

namespace Ovra {

class PictgraphText : public SceneBehaviour {
    COMPONENT(PictgraphText, SceneBehaviour)
public:
    // Changes of these appear with the next Refresh.
    std::string PictgraphTexturePath;  // the asset that has the small pictures as sprites
    Asset<::Font> Font;                // null: the default font
    int FontSize = 24;
    ::Color Color{0.16f, 0.16f, 0.16f, 1};
    float LineSpacing = 0;
    std::string Text;

    void Refresh();
    float FieldHeight() const;  // the height of all lines
    float FirstWidth() const;   // the width of the first line

private:
    SceneObject* AddLine(std::string line, const ::Text& measure);
    void AddPictgraph(SceneObject* line, int number, const Asset<Sprite>& sprite, float x) const;
    SceneObject* AddSpace(int lines);
    float BlockHeight() const;

    Ref<SceneObject> lineField_;
    Vector2 emptySize_;  // the size of one wide space
    std::vector<Ref<SceneObject>> lineList_;
    std::map<std::string, Asset<Sprite>, std::less<>> imageList_;
};

// A scrolling column of such texts and any other objects.
class MultiLineScrollView : public SceneBehaviour {
    COMPONENT(MultiLineScrollView, SceneBehaviour)
public:
    ScrollView* scrollRect() const;
    SceneObject* contentGO() const;
    void AddContent(SceneObject* object);
    void ClearContents();
};

}  // namespace Ovra
