#include "story/engine/ADVActorList.h"

#include <cxxabi.h>

#include <algorithm>
#include <typeindex>
#include <unordered_map>

#include "engine/core/Event.h"
#include "engine/core/Log.h"

namespace Ovra {
namespace {

// The order in which a skip handles actors that begin in the same frame. A skip ignores particles and doors.
constexpr std::string_view skipOrder[] = {
    "CameraDoRotateV2Actor", "CameraDoRotateActor", "VisibleVerticalPanorama2DBGActor", "DoScaleVerticalPanorama2DBGActor",
    "DoMoveVerticalPanorama2DBGActor", "SetVertiaclPanorama2DActor", "ShowJobTitleActor", "Chmode2DBGActor", "Distance2DBGActor",
    "Job2DBGActor", "Job2DStandActor", "ResetSwayActor", "FaceSymbolActor", "VisibleShadowActor", "VisibleItemActor",
    "VisiblePanorama2DBGActor", "Visible2DBGActor", "CameraBackgroundColorActor", "VisibleCharacterActor",
    "CameraSetTransformPresetActor", "CameraSetPositionLookAtActor", "CameraSetPositionActor", "CameraSetRotationActor", "LipActor",
    "CheekActor", "EyeDirectionCtrl", "EyeDirectionActor", "CharacterSetPositionPresetActor", "SetPositionActor", "SetRotationActor",
    "SetPanorama2dBGActor", "Set2dBGActor", "Set3dBGActor", "ChangeCostumeActor", "LoadCharacterActor", "CreateCharacterActor",
    "PoseActor", "YesNoActor", "CharaDoRotateActor", "CameraMoveEaseActor", "EyeBlinkActor", "DoScalePanorama2DBGActor",
    "DoScale2DBGActor", "DoMovePanorama2DBGActor", "DoMove2DBGActor", "LoadCuesheetActor", "LoadCVaultActor", "ExecSceneChangeActor",
    "NVTextActor", "TextActor", "VoiceMouthCorvaultActor", "VoiceMouthActor", "DOShakePosActor", "VoiceActor", "FacialActor", "AnimrigTriggerActor",
    "IdolLayerActor", "ThreeDBGActor", "TwoDBGActor", "SoundActor", "AutoFadeinOffActor", "DispLoadingActor", "DebugPrintActor", "WaitActor",
    "OpenCutAutoFadeInActor", "FadeActor"};

std::string FullName(const std::type_info& type) {
    const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), std::free);
    return name ? name.get() : type.name();
}

int SkipPlace(const std::type_info& type) {  // index in skipOrder; -1: a skip ignores this class
    static std::unordered_map<std::type_index, int> places;
    const auto [place, isNew] = places.try_emplace(type, -1);
    if (isNew) {
        const std::string full = FullName(type), name = full.substr(full.rfind(':') + 1);
        const auto* found = std::ranges::find(skipOrder, name);
        if (found != std::end(skipOrder)) place->second = int(found - skipOrder);
        else if (name != "ADVDoorOpenActor" && name.find("Particle") == name.npos) Log::Error("Skipping a story ignores " + name + ": add it to skipOrder");
    }
    return place->second;
}

}  // namespace

int ADVActorList::getMaxTo() const {
    int last = 0;
    for (const auto& actor : Actors) last = std::max(last, actor->to);
    return last;
}

void ADVActorList::WordSkipExecute() {
    struct Turn {
        int from, place, to;
        ICutActorInterface* actor;
    };
    std::vector<Turn> turns;
    for (const auto& owned : Actors) {
        ICutActorInterface* actor = owned.get();
        if (const int place = SkipPlace(typeid(*actor)); place >= 0) turns.push_back({actor->from_cut, place, actor->to, actor});
    }
    std::ranges::stable_sort(turns, {}, [](const Turn& turn) { return std::tie(turn.from, turn.place, turn.to); });

    for (const Turn& turn : turns) {
        ICutActorInterface& actor = *turn.actor;
        if (actor.isExit) continue;
        CallActor(actor, actor.isEnter ? &ICutActorInterface::onBreak : &ICutActorInterface::onSkip);
        actor.isExit = true;
    }
}

void CallActor(ICutActorInterface& actor, void (ICutActorInterface::*callback)()) {
    try {
        (actor.*callback)();
    } catch (...) {
        LogFailure(("the story's cut " + actor.cutId + ", " + ClassName(actor)).c_str(), nullptr);
    }
}

std::string ClassName(const ICutActorInterface& actor) {
    const std::string full = FullName(typeid(actor));
    return full.substr(full.rfind(':') + 1);
}

}  // namespace Ovra
