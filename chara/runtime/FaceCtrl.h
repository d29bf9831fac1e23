// Controls one idol's face: expression, eyelids, mouth and cheeks. Its owner calls Action once a frame.
#pragma once
#include <array>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "chara/runtime/FaceBlendParam.h"
#include "engine/core/Object.h"

class Material;
class SkinnedShape;

namespace Ovra {

class EyeTracking;
namespace Live {
struct DanceIdolInfo;
}
namespace ModelLib {
class CharacterDrawer;
}

class FaceCtrl {
public:
    // Names of the expressions
    static constexpr std::array<std::string_view, FaceBlendParam::Expressions> facialMenu = {
        "通常", "明るい", "興味",     "安堵",   "照れる",     "微笑み",   "泣き笑い",   "困り笑い",  "真剣", "不敵な笑い",
        "企み", "考える", "きょとん", "驚き",   "超驚き",     "呆れ",     "不機嫌",     "怒り",      "不安", "哀しみ",
        "泣き", "痛い",   "拗ねる",   "嫌そう", "つまらない", "がっかり", "右ウィンク", "左ウィンク"};
    static const std::array<std::string_view, 60> lipChar;  // syllables for SetLip, some of them empty

    // Looks for the face below the scene object called objName.
    FaceCtrl(std::string_view objName, const Live::DanceIdolInfo& info);

    // Loads the idol's expressions from the table. If she isn't in it, her face doesn't move.
    void Init(std::span<const FaceBlendParam> param);
    void Init2();  // resets the face when a live begins
    void Action();

    // Expressions are indices into facialMenu, 0 to 27.
    void SetFace(int n);  // blends within 8/60 s
    void SetFaceDirectNow(int n);

    bool eyesBlink = false;  // the eyes blink by themselves; SetEyeClose moves the lids only while this is off
    void SetEyeClose(bool sw);
    void SetEyeCloseDirect(bool sw);
    void SetLastEyesClose(bool sw);

    // The mouth follows SetTestLip (a story's recorded lip movements), singing or talking; use only one of these at a time. Else, SetLipOpen.
    void SetTestLipEnable(bool enabled);
    void SetTestLip(float val);  // 0 closed, 1 open
    void SetSinging(bool sw);
    void SetLip(int n);  // index into lipChar; ignored while singing is off
    void SetLipDirect(int n);
    void SetTalking(bool sw);
    void SetLipOpen(bool sw);
    void SetLipOpenDirect(bool sw);
    static int ConvLip(int n);  // returns the sound of lipChar[n]: -1 for "＿", 0 to 4 vowels, 5 n, 6 to 10 small vowels

    void SetCheek(int lv);  // 0 none, 1 light, 2 full
    void SetCheekDirect(int lv);
    float GetCheekValue(int lv) const;
    void SetCheekValue(float val);
    float cheekBaseIntensity = 0.2f;

    // The material that shows red cheeks. Null: the face's first one, which others may share.
    void SetFaceMaterial(Material* material);
    void SetCharacterDrawer(ModelLib::CharacterDrawer* drawer);

    SkinnedShape* Face() const { return render_; }

private:
    static constexpr int mouthShapes = MeshBlendParam::MouthShapes, eyeShapes = MeshBlendParam::EyeShapes;
    using Mouth = std::array<float, mouthShapes>;
    using Eyes = std::array<float, eyeShapes + 1>;  // weights of the eye shapes, then the size of the eyes

    bool Knows(int n) const { return n >= 0 && size_t(n) < expressions_.size(); }
    void Begin();
    void QueueFace(int n);
    void TakeMouth(int n);
    void TakeEyes(int n);
    void FaceCalc(float delta);
    void EyesBlink(float delta, bool changed);
    void ShowEyes(float closed);
    void MixMouth(float delta);
    void Mix(float open);
    void LipCalc(float delta);
    void CheekCalc(float delta);
    void ApplyCheek(float value, bool on);
    void QueueLip(int code);
    const Mouth& LipShape(int code) const;
    void ShowMouth(const Mouth& weights);
    void ShowEyeSize();

    std::string facialID_;
    Ref<EyeTracking> eyes_;
    Ref<SkinnedShape> render_;
    Ref<Material> faceMaterial_;
    Ref<ModelLib::CharacterDrawer> drawer_;
    std::vector<MeshBlendParam> expressions_;  // empty before Init, and if the idol isn't in the table

    bool singing_ = true, talking_ = false, lipOpen_ = false, lipChanged_ = false;
    bool eyesClose_ = false, lastEyesClose_ = false, eyeToClose_ = false, lidsChanged_ = false;
    float eyeTransTimer_ = 0, nextBlinkTime_ = 1.2f;
    int cheekLV_ = 0, cheekLastLV_ = 0;
    float cheekTransTimer_ = 0;
    Mouth mouthOpenBuff_{}, mouthCloseBuff_{}, mouthMixBuff_{};
    Eyes eyeOpenBuff_{}, eyeCloseBuff_{};
    bool mouthOpen_ = false;
    float nextFlapTime_ = 0, flapTransTimer_ = 0, flapOpenScale_ = 0;
    int curLip_ = -1, nextLip_ = -1;
    float lipNextTime_ = 0;
    int curFace_ = 0, nextFace_ = 0;
    float faceNextTime_ = 0;
    bool lipTestMode_ = false;
    float lipValue_ = 0;
};

}  // namespace Ovra
