/*
 * Moves a face by writing blend shape weights to its mesh, and reddens the cheeks through a
 * material and a drawer. Setters such as SetFace, SetLip and SetCheek store a goal and start a
 * countdown, which Action runs down frame by frame; the Direct variants write at once. FaceCalc
 * mixes two expressions into the open and closed buffers and settles the expression's own mouth in
 * mouthMixBuff_. LipCalc must follow it, because it shows that mouth, or a sung sound in its
 * place, and clears lipChanged_. Without expressions both return at once.
 */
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
// A talking mouth stays in its open phase for 0.125 s and in its closed phase for 0.225 s. The
// movement takes the first 0.07 s of each phase.
constexpr float FlapOpenTime = 0.125f, FlapCloseTime = 0.225f, FlapTransTime = 0.07f;

// The mouth's blend shape and its weight, for each sound that ConvLip returns.
struct Lip {
    int shape;
    float weight;
};
// Entries 6 to 10 use the shapes of 0 to 4 at half the weight: shape 1 gets 38.5 instead of 77.
constexpr Lip Lips[] = {{0, 100}, {1, 77}, {2, 100}, {3, 100}, {4, 100}, {5, 100}, {0, 50}, {1, 38.5f}, {2, 50}, {3, 50}, {4, 50}};

// Between two positions, 0 and 1, an eye looks squashed. So lids start later than the rest of the face, and are faster.
float OfLids(float share) { return std::clamp(2.5f * share - 0.75f, 0.0f, 1.0f); }

using Mouth = std::array<float, MeshBlendParam::MouthShapes>;
// The sounds as full sets of mouth weights, so that LipShape can return a sound or the current
// mouth by the same kind of reference.
const std::array<Mouth, std::size(Lips)> LipShapes = [] {
    std::array<Mouth, std::size(Lips)> all{};
    for (size_t i = 0; i < all.size(); ++i) all[i][Lips[i].shape] = Lips[i].weight;
    return all;
}();

}  // namespace

// The empty entries keep the syllables in rows of five, because ConvLip takes the vowel from n %
// 5. "ユ" is at 37, and 37 % 5 = 2, the same as "ウ". Closing a gap would shift the vowels after it.
const std::array<std::string_view, 60> FaceCtrl::lipChar = {
    "ア", "イ", "ウ", "エ", "オ", "カ", "キ", "ク", "ケ", "コ", "サ", "シ", "ス", "セ", "ソ", "タ", "チ", "ツ", "テ", "ト",
    "ナ", "ニ", "ヌ", "ネ", "ノ", "ハ", "ヒ", "フ", "ヘ", "ホ", "マ", "ミ", "ム", "メ", "モ", "ヤ", "",   "ユ", "",   "ヨ",
    "ラ", "リ", "ル", "レ", "ロ", "ワ", "",   "",   "",   "ヲ", "ン", "",   "",   "",   "＿", "ァ", "ィ", "ゥ", "ェ", "ォ",
};

// The shape on "face" is preferred; "head" is used if that has none. If neither has one, render_
// stays null, and ShowEyes and ShowMouth do nothing.
FaceCtrl::FaceCtrl(std::string_view objName, const Live::DanceIdolInfo& info) : facialID_(info.facialID) {
    if (const auto model = info.model) eyes_ = model->EyeTarget;
    for (const char* mesh : {"/obj_head_GP/face", "/obj_head_GP/head"})
        if (SceneObject* face = Scenes::FindObject("/" + std::string(objName) + mesh); face && !render_) render_ = face->Get<SkinnedShape>();
}

void FaceCtrl::Init(std::span<const FaceBlendParam> param) {
    const auto own = std::ranges::find(param, facialID_, &FaceBlendParam::cid);
    if (own == param.end()) return;
    expressions_.assign(own->expressions.begin(), own->expressions.end());
    Begin();
}

// Needs a filled expressions_, since TakeMouth and TakeEyes index it unchecked. It only loads the
// buffers of expression 0; showing them is left to later calls.
void FaceCtrl::Begin() {
    TakeMouth(0);
    TakeEyes(0);
    SetCheek(0);
    eyesClose_ = talking_ = false;
}

void FaceCtrl::Init2() {
    if (!expressions_.empty()) Begin();
    singing_ = true;
    eyesBlink = talking_ = lipOpen_ = eyesClose_ = lastEyesClose_ = eyeToClose_ = mouthOpen_ = lipChanged_ = lipTestMode_ = false;
    lipValue_ = eyeTransTimer_ = cheekTransTimer_ = nextFlapTime_ = flapTransTimer_ = lipNextTime_ = faceNextTime_ = 0;
    // Has to happen before SetFaceDirectNow, which shows the expression's mouth only while curLip_
    // is -1.
    curLip_ = nextLip_ = -1;
    curFace_ = nextFace_ = 0;
    SetCheekDirect(0);  // a reused dancer may still blush from the previous live
    SetFaceDirectNow(0);
    // Comes last because SetFaceDirectNow sets this to 0. From 0, EyesBlink would pick a new wait
    // at once, and the first blink would come after 4 to 5 s.
    nextBlinkTime_ = 1.2f;
}

void FaceCtrl::Action() {
    const float delta = FrameTime::Delta();
    FaceCalc(delta);
    LipCalc(delta);
    CheekCalc(delta);
}

// ---- expression ----

void FaceCtrl::TakeMouth(int n) {
    std::copy_n(expressions_[n].param32open.begin(), mouthShapes, mouthOpenBuff_.begin());
    std::copy_n(expressions_[n].param32close.begin(), mouthShapes, mouthCloseBuff_.begin());
    mouthMixBuff_ = lipOpen_ ? mouthOpenBuff_ : mouthCloseBuff_;
}

void FaceCtrl::TakeEyes(int n) {
    std::copy_n(expressions_[n].param32open.begin() + mouthShapes, eyeOpenBuff_.size(), eyeOpenBuff_.begin());
    std::copy_n(expressions_[n].param32close.begin() + mouthShapes, eyeCloseBuff_.size(), eyeCloseBuff_.begin());
}

// Asking again for the current goal changes nothing, so a caller may repeat it each frame without
// restarting the blend. A new goal during a blend starts from the full weights of the previous
// goal.
void FaceCtrl::QueueFace(int n) {
    if (n == nextFace_) return;
    curFace_ = nextFace_;
    nextFace_ = n;
    faceNextTime_ = FaceTime;
}

void FaceCtrl::SetFace(int n) {
    if (Knows(n)) QueueFace(n);
}

void FaceCtrl::SetFaceDirectNow(int n) {
    if (!Knows(n)) return;
    curFace_ = nextFace_ = n;
    faceNextTime_ = nextBlinkTime_ = 0;
    TakeEyes(n);
    ShowEyes(eyesClose_ ? 1 : 0);
    ShowEyeSize();
    TakeMouth(n);
    if (curLip_ == -1) ShowMouth(mouthMixBuff_);
}

void FaceCtrl::FaceCalc(float delta) {
    if (expressions_.empty()) return;
    const bool isBlending = faceNextTime_ != 0;
    if (isBlending) {
        // The old expression's weight is the share of FaceTime that was left before this frame.
        float weight = faceNextTime_ / FaceTime;
        faceNextTime_ -= delta;
        // The timer must end at exactly 0, since that marks the absence of a blend. With frames of
        // 0.05 s, the old expression's weight is 1, then 0.625, then 0, because the third frame
        // uses up the remaining 0.033 s.
        if (faceNextTime_ <= 0) {
            faceNextTime_ = weight = 0;
            curFace_ = nextFace_;
        }
        const MeshBlendParam &from = expressions_[curFace_], &to = expressions_[nextFace_];
        // The buffer's size decides how many weights are mixed: 14 for the mouth, 19 for the eyes
        // with their size. first skips the mouth's weights in the table.
        const auto mix = [](auto& buffer, const auto& a, const auto& b, int first, float weight) {
            for (size_t i = 0; i < buffer.size(); ++i) buffer[i] = weight * a[first + i] + (1 - weight) * b[first + i];
        };
        mix(mouthOpenBuff_, from.param32open, to.param32open, 0, weight);
        mix(mouthCloseBuff_, from.param32close, to.param32close, 0, weight);
        mix(eyeOpenBuff_, from.param32open, to.param32open, mouthShapes, OfLids(weight));
        mix(eyeCloseBuff_, from.param32close, to.param32close, mouthShapes, OfLids(weight));
        mouthMixBuff_ = lipOpen_ ? mouthOpenBuff_ : mouthCloseBuff_;
        // Tells LipCalc, later in the same frame, to show the new mouth, unless a sung sound holds
        // it.
        lipChanged_ = true;
        ShowEyeSize();
    }
    EyesBlink(delta, isBlending);
    if (curLip_ == -1) MixMouth(delta);
}

// ---- eyes ----

void FaceCtrl::EyesBlink(float delta, bool changed) {
    if (eyesBlink) {
        // Stays set while blinking is on, so that the first frame after it is switched off puts
        // the lids back where eyesClose_ wants them.
        lidsChanged_ = true;
        // Counts down to the end of a blink: 0.15 s left gives half closed, 0.1 fully closed, 0.05
        // half closed again. At 0 the eyes are open, and the next wait of 4 to 5 s begins.
        const float left = nextBlinkTime_ -= delta;
        if (left <= 0) nextBlinkTime_ = 4 + Random::Value();
        // The eyes close within a tenth of a second, and open within the next one.
        ShowEyes(left <= 0 ? 0 : left <= EyeTime ? left / EyeTime : std::max(0.0f, (2 * EyeTime - left) / EyeTime));
        return;
    }
    // SetEyeClose only stores the wish; the change is noticed here and starts a movement of 0.1 s.
    if (eyesClose_ != lastEyesClose_) {
        lastEyesClose_ = eyeToClose_ = eyesClose_;
        eyeTransTimer_ = EyeTime;
    }
    if (eyeTransTimer_ > 0) {
        eyeTransTimer_ = std::max(0.0f, eyeTransTimer_ - delta);
        const float left = eyeTransTimer_ / EyeTime;
        ShowEyes(eyeToClose_ ? 1 - left : left);
    } else if (changed || lidsChanged_) {
        ShowEyes(eyesClose_ ? 1 : 0);
    }
    lidsChanged_ = false;
}

void FaceCtrl::ShowEyes(float closed) {
    if (!render_) return;
    // Below 0.3 the lids are fully open, from 0.7 on fully closed; 0.4 becomes 0.25.
    closed = OfLids(closed);
    for (int i = 0; i < eyeShapes; ++i) render_->SetBlendWeight(mouthShapes + i, (1 - closed) * eyeOpenBuff_[i] + closed * eyeCloseBuff_[i]);
}

void FaceCtrl::ShowEyeSize() {
    if (!eyes_) return;
    const float percent = (eyesClose_ ? eyeCloseBuff_ : eyeOpenBuff_).back();
    // The scale is the inverse of the size: 80 percent gives 1 / 0.8 = 1.25. A size of 0 gives 0
    // instead of a division by zero.
    eyes_->scale = percent == 0 ? 0 : 1 / (percent * 0.01f);
}

void FaceCtrl::SetEyeClose(bool sw) { eyesClose_ = sw; }

void FaceCtrl::SetEyeCloseDirect(bool sw) {
    // Setting both keeps EyesBlink from seeing a change and animating it.
    eyesClose_ = lastEyesClose_ = sw;
    eyeTransTimer_ = nextBlinkTime_ = 0;
    if (expressions_.empty()) return;
    ShowEyes(sw ? 1 : 0);
    ShowEyeSize();
}

// With blinking off, a value other than eyesClose_ makes the next EyesBlink move the lids from
// this state to the wanted one. An equal value just has them shown again.
void FaceCtrl::SetLastEyesClose(bool sw) {
    lastEyesClose_ = sw;
    lidsChanged_ = true;
    // This is the moment of a blink when the eyes are shut, so with blinking on they only open.
    nextBlinkTime_ = EyeTime;
}

// ---- mouth ----

void FaceCtrl::Mix(float open) {
    for (int i = 0; i < mouthShapes; ++i) mouthMixBuff_[i] = mouthOpenBuff_[i] * open + mouthCloseBuff_[i] * (1 - open);
}

// FaceCalc calls this only while no sung sound holds the mouth. The test value takes precedence
// over talking.
void FaceCtrl::MixMouth(float delta) {
    if (lipTestMode_) return Mix(lipValue_);
    if (!talking_) return;
    if (nextFlapTime_ <= 0) {
        mouthOpen_ = !mouthOpen_;
        flapTransTimer_ = FlapTransTime;
        nextFlapTime_ = mouthOpen_ ? FlapOpenTime : FlapCloseTime;
        // Drawn once per opening and kept, so that the mouth closes from the height it had
        // reached.
        if (mouthOpen_) flapOpenScale_ = Random::Float(0.2f, 1);
    }
    if (flapTransTimer_ > 0) {
        const float left = flapTransTimer_ / FlapTransTime, open = mouthOpen_ ? 1 - left : left;
        for (int i = 0; i < mouthShapes; ++i) mouthMixBuff_[i] = mouthOpenBuff_[i] * open * flapOpenScale_ + mouthCloseBuff_[i] * (1 - open);
        flapTransTimer_ -= delta;
        // left was taken before this frame's time was subtracted, so the last step sets the end
        // position itself.
        if (flapTransTimer_ < 0) {
            flapTransTimer_ = 0;
            for (int i = 0; i < mouthShapes; ++i) mouthMixBuff_[i] = mouthOpen_ ? mouthOpenBuff_[i] * flapOpenScale_ : mouthCloseBuff_[i];
        }
    }
    nextFlapTime_ -= delta;
}

void FaceCtrl::LipCalc(float delta) {
    if (expressions_.empty()) return;
    if (lipTestMode_) {
        lipChanged_ = true;
    } else if (lipNextTime_ != 0) {
        float weight = lipNextTime_ / LipTime;
        lipNextTime_ -= delta;
        if (lipNextTime_ <= 0) {
            lipNextTime_ = weight = 0;
            curLip_ = nextLip_;
        }
        const Mouth &from = LipShape(curLip_), &to = LipShape(nextLip_);
        Mouth mixed;
        for (int i = 0; i < mouthShapes; ++i) mixed[i] = weight * from[i] + (1 - weight) * to[i];
        ShowMouth(mixed);
        // The mixture is already on the face. While curLip_ is -1, a flag left by FaceCalc would
        // make the line below overwrite it.
        lipChanged_ = false;
    } else if (curLip_ == -1 && talking_) {
        lipChanged_ = true;
    }
    if (lipChanged_ && (curLip_ == -1 || lipTestMode_)) ShowMouth(mouthMixBuff_);
    lipChanged_ = false;
}

// Code -1 stands for the expression's own mouth, so singing can blend out of it and back. Other
// codes index LipShapes unchecked.
const FaceCtrl::Mouth& FaceCtrl::LipShape(int code) const { return code == -1 ? mouthMixBuff_ : LipShapes[code]; }

void FaceCtrl::ShowMouth(const Mouth& weights) {
    if (!render_) return;
    for (int i = 0; i < mouthShapes; ++i) render_->SetBlendWeight(i, weights[i]);
}

// For example, 37 gives 2, 50 gives 5 and 56 gives 7.
int FaceCtrl::ConvLip(int n) {
    switch (n) {
        case 50: return 5;
        case 54: return -1;
        case 55:
        case 56:
        case 57:
        case 58:
        case 59: return n - 49;
        default: return n % 5;
    }
}

void FaceCtrl::QueueLip(int code) {
    if (code == nextLip_) return;
    curLip_ = nextLip_;
    nextLip_ = code;
    lipNextTime_ = LipTime;
}

void FaceCtrl::SetLip(int n) {
    // The remainder of a negative n can be as low as -4, and LipShape accepts nothing below -1.
    if (singing_) QueueLip(std::max(ConvLip(n), -1));
}

void FaceCtrl::SetLipDirect(int n) {
    SetLip(n);
    if (!singing_ || expressions_.empty()) return;
    curLip_ = nextLip_;
    lipNextTime_ = 0;
    ShowMouth(curLip_ == -1 ? mouthCloseBuff_ : LipShape(curLip_));
}

void FaceCtrl::SetSinging(bool sw) {
    // Only the change from on to off sends the mouth back to the expression, over 0.2 s.
    if (singing_ && !sw) QueueLip(-1);
    singing_ = sw;
}

void FaceCtrl::SetTalking(bool sw) {
    // MixMouth runs only while curLip_ is -1, so a sound still held has to give way.
    if (sw) curLip_ = -1;
    talking_ = sw;
}

void FaceCtrl::SetLipOpen(bool sw) {
    lipOpen_ = sw;
    // Talking may have left the mouth half open.
    mouthMixBuff_ = lipOpen_ ? mouthOpenBuff_ : mouthCloseBuff_;
    lipChanged_ = true;
}

void FaceCtrl::SetLipOpenDirect(bool sw) {
    SetLipOpen(sw);
    if (!expressions_.empty() && curLip_ == -1) ShowMouth(mouthMixBuff_);
}

void FaceCtrl::SetTestLipEnable(bool enabled) { lipTestMode_ = enabled; }
void FaceCtrl::SetTestLip(float val) { lipValue_ = val; }

// ---- cheeks ----

float FaceCtrl::GetCheekValue(int lv) const { return lv < 1 ? 0 : lv == 1 ? cheekBaseIntensity * 0.5f : cheekBaseIntensity; }

void FaceCtrl::SetCheek(int lv) {
    if (lv == cheekLV_) return;
    cheekLastLV_ = cheekLV_;
    cheekLV_ = lv;
    cheekTransTimer_ = CheekTime;
}

void FaceCtrl::SetCheekDirect(int lv) {
    cheekLV_ = cheekLastLV_ = lv;
    cheekTransTimer_ = 0;
    ApplyCheek(lv == 1 ? cheekBaseIntensity * 0.33333f : GetCheekValue(lv), lv != 0);
}

void FaceCtrl::CheekCalc(float delta) {
    // Nothing is written without a transition, so a value from SetCheekValue or SetCheekDirect
    // stays. From level 0 to 2 with a base of 0.2, 0.04 s leave a share of 0.6 and give 0.4 * 0.2
    // = 0.08.
    if (cheekTransTimer_ == 0) return;
    cheekTransTimer_ = std::max(0.0f, cheekTransTimer_ - delta);
    const float left = cheekTransTimer_ / CheekTime;
    SetCheekValue(left * GetCheekValue(cheekLastLV_) + (1 - left) * GetCheekValue(cheekLV_));
}

void FaceCtrl::SetCheekValue(float val) { ApplyCheek(val, val != 0); }

void FaceCtrl::ApplyCheek(float value, bool on) {
    static const NameId reddish = "_IsReddish", reddishOn = "_ISREDDISH_ON", intensity = "_ReddishIntensity";
    Material* material = faceMaterial_;
    if (!material && render_) material = render_->FirstMaterial();
    if (material) {
        material->SetFloat(intensity, value);
        CustomShaderUtility::SetMaterialToggle(*material, reddish, reddishOn, on);
    }
    if (drawer_) {
        drawer_->SetCheekReddenEnable(on);
        drawer_->SetCheekReddenIntensity(value);
    }
}

void FaceCtrl::SetFaceMaterial(Material* material) { faceMaterial_ = material; }
void FaceCtrl::SetCharacterDrawer(ModelLib::CharacterDrawer* value) { drawer_ = value; }

}  // namespace Ovra
