#include "tests/engine/toolkit/Gallery.h"

class Looks : public Pictured {};

TEST_F(Looks, Texts) {
    SceneObject* canvas = MakeCanvas()->Host();
    MakeArea(canvas, {0, 0, 1280, 720}, {0.97f, 0.97f, 1});
    MakeText(canvas, {20, 660, 600, 40}, "The quick brown fox, 0123456789 — AVAWA fi", 24);
    MakeText(canvas, {20, 620, 600, 40}, "プロデューサーさん、今日もよろしくお願いします！", 24);
    MakeText(canvas, {20, 590, 600, 30}, "小さな文字も読めますか？ Small print stays legible (16)", 16);
    MakeText(canvas, {20, 565, 600, 20}, "もっと小さい字 12: 1,234,567 pt", 12);
    MakeText(canvas, {20, 500, 600, 60}, "<b>太字</b> <i>斜体 italic</i> <color=red>赤</color><color=#30A050>緑 green</color> <size=40>大</size><size=14>小</size> <u>?</u> ★♪♥①→", 24);
    Text* wrapped = MakeText(canvas, {660, 480, 280, 220},
        "「折り返し」は、行頭に句読点や小さい「っ」が来ないようにします。Long English words are wrapped at spaces, as everybody expects.", 22);
    MakeArea(wrapped->Host()->Parent(), {660, 480, 280, 220}, {1, 0.5f, 0.5f, 0.15f});
    const char* names[] = {"左上", "中上", "右上", "左中", "中央", "右中", "左下", "中下", "右下"};
    for (int i = 0; i < 9; ++i) {
        MakeArea(canvas, {960.0f + i % 3 * 105, 620.0f - i / 3 * 75, 100, 70}, {0.3f, 0.5f, 1, 0.2f});
        MakeText(canvas, {960.0f + i % 3 * 105, 620.0f - i / 3 * 75, 100, 70}, names[i], 20, TextAnchor(i));
    }
    MakeText(canvas, {20, 380, 600, 100}, "見出し Heading", 72)->style = FontStyle::Bold;
    MakeText(canvas, {20, 300, 600, 60}, "Bold ボタンのラベル 28", 28)->style = FontStyle::Bold;
    Text* shrunk = MakeText(canvas, {660, 400, 200, 40}, "枠に収まるまで縮む長い長いラベル", 30, TextAnchor::MiddleCentre);
    shrunk->wraps = false;
    shrunk->shrinks = true;
    MakeArea(canvas, {660, 400, 200, 40}, {0.3f, 0.8f, 0.3f, 0.2f});
    Text* cut = MakeText(canvas, {660, 320, 200, 60}, "一行目\n二行目\n三行目は見えない", 22);
    cut->cutsOff = true;
    MakeArea(canvas, {660, 320, 200, 60}, {0.3f, 0.8f, 0.3f, 0.2f});
    MakeText(canvas, {900, 320, 360, 60}, "表示途中の文字列です", 28)->shownCharacters = 5;
    Text* turned = MakeText(canvas, {660, 200, 200, 40}, "回転 turned 90", 24, TextAnchor::MiddleCentre);
    turned->Host()->place.SetLocalEuler({0, 0, 90});
    Text* slanted = MakeText(canvas, {760, 200, 200, 40}, "回転 turned 20", 24, TextAnchor::MiddleCentre);
    slanted->Host()->place.SetLocalEuler({0, 0, 20});
    Text* scaled = MakeText(canvas, {960, 200, 200, 40}, "拡大 scaled", 24, TextAnchor::MiddleCentre);
    scaled->Host()->place.SetLocalScale({1.7f, 1.7f, 1});
    MakeText(canvas, {20, 40, 1200, 100}, "豆腐: \xF0\x9F\x98\x80 | 全角　空白 | tab\tstop", 24);
    Frames(2);
}
