// What a skip of a cut does with each class of actors. A new class needs a place in one of the two lists.
#pragma once
#include <type_traits>

namespace Ovra {

// Numbers a list of actor types at compile time, so that a type can be turned into its place in
// the order of skipping. PlaceOf searches one list, and SkipPlace asks SkipOrder first and then
// makes sure that a type without a place there is in NeverSkipped. The types are only compared, so
// their declarations in the lists are enough and no actor's header is needed here.
template <class... Actors>
struct ActorClasses {
    template <class T>
    static constexpr int PlaceOf() {  // -1 if T isn't among them
        // The fold visits the types from left to right while `at` counts them. For PlaceOf<B> in
        // ActorClasses<A, B, C>, place is -1 after A, becomes 1 at B and keeps 1 at C. A type
        // listed twice would get its later place.
        int at = 0, place = -1;
        ((place = std::is_same_v<T, Actors> ? at : place, ++at), ...);
        return place;
    }
};

// Actors that begin in the same frame are skipped in this order.
using SkipOrder = ActorClasses<
    struct CameraDoRotateV2Actor, struct CameraDoRotateActor, struct VisibleVerticalPanorama2DBGActor, struct DoScaleVerticalPanorama2DBGActor,
    struct DoMoveVerticalPanorama2DBGActor, struct SetVertiaclPanorama2DActor, class ShowJobTitleActor, class Chmode2DBGActor,
    class Distance2DBGActor, struct Job2DBGActor, class Job2DStandActor, class ResetSwayActor, class FaceSymbolActor, class VisibleShadowActor,
    class VisibleItemActor, struct VisiblePanorama2DBGActor, struct Visible2DBGActor, class CameraBackgroundColorActor, class VisibleCharacterActor,
    class CameraSetTransformPresetActor, class CameraSetPositionLookAtActor, class CameraSetPositionActor, class CameraSetRotationActor,
    class LipActor, class CheekActor, class EyeDirectionCtrl, class EyeDirectionActor, class CharacterSetPositionPresetActor, class SetPositionActor,
    class SetRotationActor, struct SetPanorama2dBGActor, class Set2dBGActor, struct Set3dBGActor, class ChangeCostumeActor, struct LoadCharacterActor,
    class CreateCharacterActor, class PoseActor, class YesNoActor, class CharaDoRotateActor, class CameraMoveEaseActor, class EyeBlinkActor,
    struct DoScalePanorama2DBGActor, struct DoScale2DBGActor, struct DoMovePanorama2DBGActor, struct DoMove2DBGActor, struct LoadCuesheetActor,
    struct LoadCVaultActor, class ExecSceneChangeActor, class NVTextActor, class TextActor, class VoiceMouthCorvaultActor, class VoiceMouthActor,
    class DOShakePosActor, class VoiceActor, class FacialActor, class AnimrigTriggerActor, class IdolLayerActor, class ThreeDBGActor,
    class TwoDBGActor, class SoundActor, struct AutoFadeinOffActor, class DispLoadingActor, struct DebugPrintActor, struct WaitActor,
    class OpenCutAutoFadeInActor, class FadeActor>;
using NeverSkipped = ActorClasses<struct ADVDoorOpenActor, class ParticleActor, class ParticleClearActor, class ParticleTestActor,
                                  struct DoMoveParticleActor, struct DoRotateParticleActor>;

template <class Actor>
constexpr int SkipPlace() {  // -1: never skipped
    // CameraDoRotateV2Actor gives 0, CameraDoRotateActor gives 1, and ParticleActor gives -1.
    // Moving a type within SkipOrder changes these numbers, and with them the order.
    constexpr int place = SkipOrder::PlaceOf<Actor>();
    // An actor in neither list stops the build, so -1 can't come from a forgotten entry.
    static_assert(place >= 0 || NeverSkipped::PlaceOf<Actor>() >= 0, "add this actor to SkipOrder or NeverSkipped");
    return place;
}

}  // namespace Ovra
