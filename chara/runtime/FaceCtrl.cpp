#include "chara/runtime/FaceCtrl.h"

#include <algorithm>

#include "chara/model/CharacterDrawer.h"
#include "chara/model/CustomShaderUtility.h"
#include "chara/model/DanceIdolInfo.h"
#include "chara/model/JointBodyHead.h"
#include "chara/runtime/EyeTracking.h"
#include "engine/core/FrameTime.h"
#include "engine/core/Random.h"
#include "engine/core/Scenes.h"
#include "engine/draw/SkinnedShape.h"

namespace Ovra {
namespace {

// Seconds.
constexpr float CheekTime = 0.1f, EyeTime = 0.1f, LipTime = 0.2f, FaceTime = 8 / 60.0f;
constexpr float FlapOpenTime = 0.125f, FlapCloseTime = 0.225f, FlapTransTime = 0.07f;

// The shape and its weight for each sung sound.
struct Lip {
    int shape;
    float weight;
};
constexpr Lip Lips[] = {{0, 100}, {1, 77}, {2, 100}, {3, 100}, {4, 100}, {5, 100}, {0, 50}, {1, 38.5f}, {2, 50}, {3, 50}, {4, 50}};

using Mouth = std::array<float, MeshBlendParam::MouthShapes>;
const std::array<Mouth, std::size(Lips)> LipShapes = [] {
    std::array<Mouth, std::size(Lips)> all{};
    for (size_t i = 0; i < all.size(); ++i) all[i][Lips[i].shape] = Lips[i].weight;
    return all;
}();

}  // namespace

const std::array<std::string_view, FaceBlendParam::Expressions> FaceCtrl::facialMenu = {
    "通常",   "明るい", "興味",   "安堵", "照れる", "微笑み", "泣き笑い", "困り笑い", "真剣", "不敵な笑い", "企み",       "考える",   "きょとん",   "驚き",
    "超驚き", "呆れ",   "不機嫌", "怒り", "不安",   "哀しみ", "泣き",     "痛い",     "拗ねる", "嫌そう", "つまらない", "がっかり", "右ウィンク", "左ウィンク"};

const std::array<std::string_view, 60> FaceCtrl::lipChar = {
    "ア", "イ", "ウ", "エ", "オ", "カ", "キ", "ク", "ケ", "コ", "サ", "シ", "ス", "セ", "ソ", "タ", "チ", "ツ", "テ", "ト",
    "ナ", "ニ", "ヌ", "ネ", "ノ", "ハ", "ヒ", "フ", "ヘ", "ホ", "マ", "ミ", "ム", "メ", "モ", "ヤ", "",   "ユ", "",   "ヨ",
    "ラ", "リ", "ル", "レ", "ロ", "ワ", "",   "",   "",   "ヲ", "ン", "",   "",   "",   "＿", "ァ", "ィ", "ゥ", "ェ", "ォ"};

FaceCtrl::FaceCtrl(std::string_view objname, const Live::DanceIdolInfo& info) : facialID(info.facialID) {
    if (const auto model = info.model) eyes = model->EyeTarget;
    for (const char* mesh : {"/obj_head_GP/face", "/obj_head_GP/head"})
        if (SceneObject* face = Scenes::FindObject("/" + std::string(objname) + mesh); face && !render) render = face->Get<SkinnedShape>();
}

void FaceCtrl::Init(std::span<const FaceBlendParam> param) {
    const auto own = std::ranges::find(param, facialID, &FaceBlendParam::cid);
    if (own == param.end()) return;
    expressions.assign(own->expressions.begin(), own->expressions.end());
    Begin();
}

void FaceCtrl::Begin() {
    TakeMouth(0);
    TakeEyes(0);
    SetCheek(0);
    eyesClose = talking = false;
}

void FaceCtrl::Init2() {
    if (!expressions.empty()) Begin();
    singing = true;
    eyesBlink = talking = lipOpen = eyesClose = lastEyesClose = eyeToClose = mouthopen = lipChanged = lipTestMode = false;
    lipValue = eyeTransTimer = cheektranstimer = nextflaptime = flaptranstimer = lipNexttime = faceNexttime = 0;
    curLip = nextLip = -1;
    curFace = nextFace = 0;
    SetCheekDirect(0);  // a dancer is kept for the next live
    SetFaceDirectNow(0);
    nextblinktime = 1.2f;
}

void FaceCtrl::Action() {
    const float delta = FrameTime::Delta();
    FaceCalc(delta);
    LipCalc(delta);
    CheekCalc(delta);
}

// ---- expression ----

void FaceCtrl::TakeMouth(int n) {
    std::copy_n(expressions[n].param32open.begin(), mouthShapes, mouthOpenBuff.begin());
    std::copy_n(expressions[n].param32close.begin(), mouthShapes, mouthCloseBuff.begin());
    mouthMixBuff = lipOpen ? mouthOpenBuff : mouthCloseBuff;
}

void FaceCtrl::TakeEyes(int n) {
    std::copy_n(expressions[n].param32open.begin() + mouthShapes, eyeOpenBuff.size(), eyeOpenBuff.begin());
    std::copy_n(expressions[n].param32close.begin() + mouthShapes, eyeCloseBuff.size(), eyeCloseBuff.begin());
}

void FaceCtrl::QueueFace(int n) {
    if (n == nextFace) return;
    curFace = nextFace;
    nextFace = n;
    faceNexttime = FaceTime;
}

void FaceCtrl::SetFace(int n) {
    if (Knows(n)) QueueFace(n);
}

void FaceCtrl::SetFaceDirectNow(int n) {
    if (!Knows(n)) return;
    curFace = nextFace = n;
    faceNexttime = nextblinktime = 0;
    TakeEyes(n);
    ShowEyes(eyesClose ? 1 : 0);
    ShowEyeSize();
    TakeMouth(n);
    if (curLip == -1) ShowMouth(mouthMixBuff);
}

void FaceCtrl::FaceCalc(float delta) {
    if (expressions.empty()) return;
    const bool isBlending = faceNexttime != 0;
    if (isBlending) {
        // Weighs by the time that was left before this frame.
        float weight = faceNexttime / FaceTime;
        faceNexttime -= delta;
        if (faceNexttime <= 0) {
            faceNexttime = weight = 0;
            curFace = nextFace;
        }
        const MeshBlendParam &from = expressions[curFace], &to = expressions[nextFace];
        const auto mix = [weight](auto& buffer, const auto& a, const auto& b, int first) {
            for (size_t i = 0; i < buffer.size(); ++i) buffer[i] = weight * a[first + i] + (1 - weight) * b[first + i];
        };
        mix(mouthOpenBuff, from.param32open, to.param32open, 0);
        mix(mouthCloseBuff, from.param32close, to.param32close, 0);
        mix(eyeOpenBuff, from.param32open, to.param32open, mouthShapes);
        mix(eyeCloseBuff, from.param32close, to.param32close, mouthShapes);
        mouthMixBuff = lipOpen ? mouthOpenBuff : mouthCloseBuff;
        lipChanged = true;
        ShowEyeSize();
    }
    EyesBlink(delta, isBlending);
    if (curLip == -1) MixMouth(delta);
}

// ---- eyes ----

void FaceCtrl::EyesBlink(float delta, bool changed) {
    if (eyesBlink) {
        lidsChanged = true;
        const float left = nextblinktime -= delta;
        if (left <= 0) nextblinktime = 4 + Random::Value();
        // Closes over a tenth of a second and opens over the last one.
        ShowEyes(left <= 0 ? 0 : left <= EyeTime ? left / EyeTime : std::max(0.0f, (2 * EyeTime - left) / EyeTime));
        return;
    }
    if (eyesClose != lastEyesClose) {
        lastEyesClose = eyeToClose = eyesClose;
        eyeTransTimer = EyeTime;
    }
    if (eyeTransTimer > 0) {
        eyeTransTimer = std::max(0.0f, eyeTransTimer - delta);
        const float left = eyeTransTimer / EyeTime;
        ShowEyes(eyeToClose ? 1 - left : left);
    } else if (changed || lidsChanged) {
        ShowEyes(eyesClose ? 1 : 0);
    }
    lidsChanged = false;
}

void FaceCtrl::ShowEyes(float closed) {
    if (!render) return;
    for (int i = 0; i < eyeShapes; ++i) render->SetBlendWeight(mouthShapes + i, (1 - closed) * eyeOpenBuff[i] + closed * eyeCloseBuff[i]);
}

void FaceCtrl::ShowEyeSize() {
    if (!eyes) return;
    const float percent = (eyesClose ? eyeCloseBuff : eyeOpenBuff).back();
    eyes->scale = percent == 0 ? 0 : 1 / (percent * 0.01f);
}

void FaceCtrl::SetEyeClose(bool sw) { eyesClose = sw; }

void FaceCtrl::SetEyeCloseDirect(bool sw) {
    eyesClose = lastEyesClose = sw;
    eyeTransTimer = nextblinktime = 0;
    if (expressions.empty()) return;
    ShowEyes(sw ? 1 : 0);
    ShowEyeSize();
}

void FaceCtrl::SetLastEyesClose(bool sw) {
    lastEyesClose = sw;
    lidsChanged = true;
    nextblinktime = EyeTime;
}

// ---- mouth ----

void FaceCtrl::Mix(float open) {
    for (int i = 0; i < mouthShapes; ++i) mouthMixBuff[i] = mouthOpenBuff[i] * open + mouthCloseBuff[i] * (1 - open);
}

void FaceCtrl::MixMouth(float delta) {
    if (lipTestMode) return Mix(lipValue);
    if (!talking) return;
    if (nextflaptime <= 0) {
        mouthopen = !mouthopen;
        flaptranstimer = FlapTransTime;
        nextflaptime = mouthopen ? FlapOpenTime : FlapCloseTime;
        if (mouthopen) flapopenscale = Random::Float(0.2f, 1);
    }
    if (flaptranstimer > 0) {
        const float left = flaptranstimer / FlapTransTime, open = mouthopen ? 1 - left : left;
        for (int i = 0; i < mouthShapes; ++i) mouthMixBuff[i] = mouthOpenBuff[i] * open * flapopenscale + mouthCloseBuff[i] * (1 - open);
        flaptranstimer -= delta;
        if (flaptranstimer < 0) {
            flaptranstimer = 0;
            for (int i = 0; i < mouthShapes; ++i) mouthMixBuff[i] = mouthopen ? mouthOpenBuff[i] * flapopenscale : mouthCloseBuff[i];
        }
    }
    nextflaptime -= delta;
}

void FaceCtrl::LipCalc(float delta) {
    if (expressions.empty()) return;
    if (lipTestMode) {
        lipChanged = true;
    } else if (lipNexttime != 0) {
        float weight = lipNexttime / LipTime;
        lipNexttime -= delta;
        if (lipNexttime <= 0) {
            lipNexttime = weight = 0;
            curLip = nextLip;
        }
        const Mouth &from = LipShape(curLip), &to = LipShape(nextLip);
        Mouth mixed;
        for (int i = 0; i < mouthShapes; ++i) mixed[i] = weight * from[i] + (1 - weight) * to[i];
        ShowMouth(mixed);
        lipChanged = false;
    } else if (curLip == -1 && talking) {
        lipChanged = true;
    }
    if (lipChanged && (curLip == -1 || lipTestMode)) ShowMouth(mouthMixBuff);
    lipChanged = false;
}

const FaceCtrl::Mouth& FaceCtrl::LipShape(int code) const { return code == -1 ? mouthMixBuff : LipShapes[code]; }

void FaceCtrl::ShowMouth(const Mouth& weights) {
    if (!render) return;
    for (int i = 0; i < mouthShapes; ++i) render->SetBlendWeight(i, weights[i]);
}

int FaceCtrl::ConvLip(int n) {
    switch (n) {
        case 50: return 5;
        case 54: return -1;
        case 55: case 56: case 57: case 58: case 59: return n - 49;
        default: return n % 5;
    }
}

void FaceCtrl::QueueLip(int code) {
    if (code == nextLip) return;
    curLip = nextLip;
    nextLip = code;
    lipNexttime = LipTime;
}

void FaceCtrl::SetLip(int n) {
    if (singing) QueueLip(std::max(ConvLip(n), -1));
}

void FaceCtrl::SetLipDirect(int n) {
    SetLip(n);
    if (!singing || expressions.empty()) return;
    curLip = nextLip;
    lipNexttime = 0;
    ShowMouth(curLip == -1 ? mouthCloseBuff : LipShape(curLip));
}

void FaceCtrl::SetSinging(bool sw) {
    if (singing && !sw) QueueLip(-1);
    singing = sw;
}

void FaceCtrl::SetTalking(bool sw) {
    if (sw) curLip = -1;
    talking = sw;
}

void FaceCtrl::SetLipOpen(bool sw) {
    lipOpen = sw;
    // Talking may have left the mouth half open.
    mouthMixBuff = lipOpen ? mouthOpenBuff : mouthCloseBuff;
    lipChanged = true;
}

void FaceCtrl::SetLipOpenDirect(bool sw) {
    SetLipOpen(sw);
    if (!expressions.empty() && curLip == -1) ShowMouth(mouthMixBuff);
}

void FaceCtrl::SetTestLipEnable(bool enabled) { lipTestMode = enabled; }
void FaceCtrl::SetTestLip(float val) { lipValue = val; }

// ---- cheeks ----

float FaceCtrl::GetCheekValue(int lv) const { return lv < 1 ? 0 : lv == 1 ? cheekBaseIntensity * 0.5f : cheekBaseIntensity; }

void FaceCtrl::SetCheek(int lv) {
    if (lv == cheekLV) return;
    cheeklastLV = cheekLV;
    cheekLV = lv;
    cheektranstimer = CheekTime;
}

void FaceCtrl::SetCheekDirect(int lv) {
    cheekLV = cheeklastLV = lv;
    cheektranstimer = 0;
    ApplyCheek(lv == 1 ? cheekBaseIntensity * 0.33333f : GetCheekValue(lv), lv != 0);
}

void FaceCtrl::CheekCalc(float delta) {
    if (cheektranstimer == 0) return;
    cheektranstimer = std::max(0.0f, cheektranstimer - delta);
    const float left = cheektranstimer / CheekTime;
    SetCheekValue(left * GetCheekValue(cheeklastLV) + (1 - left) * GetCheekValue(cheekLV));
}

void FaceCtrl::SetCheekValue(float val) { ApplyCheek(val, val != 0); }

void FaceCtrl::ApplyCheek(float value, bool on) {
    static const NameId reddish = "_IsReddish", reddishOn = "_ISREDDISH_ON", intensity = "_ReddishIntensity";
    Material* material = face_material;
    if (!material && render) material = render->FirstMaterial();
    if (material) {
        material->SetFloat(intensity, value);
        CustomShaderUtility::SetMaterialToggle(*material, reddish, reddishOn, on);
    }
    if (drawer) {
        drawer->SetCheekReddenEnable(on);
        drawer->SetCheekReddenIntensity(value);
    }
}

void FaceCtrl::SetFaceMaterial(Material* material) { face_material = material; }
void FaceCtrl::SetCharacterDrawer(ModelLib::CharacterDrawer* value) { drawer = value; }

}  // namespace Ovra
