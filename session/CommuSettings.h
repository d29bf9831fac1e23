// Settings shared by stories and the screens that start them. They outlive all scenes.
#pragma once
#include <array>
#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "engine/core/Vector.h"
#include "session/LumethADVScenario.h"

namespace Ovra {

class CommuSettings {
    static inline std::shared_ptr<LumethADVScenario> ticket_;
    static inline CommuType way_ = CommuType::debug;

public:
    // ---- the story that runs, or ran last ----
    static inline const std::shared_ptr<LumethADVScenario>& lumethAdvScenario = ticket_;
    static inline const CommuType& commuType = way_;  // decides what follows the story

    // Call this before loading the scene "LumethCommu".
    static void SetStory(std::shared_ptr<LumethADVScenario> ticket, CommuType way) {
        ticket_ = std::move(ticket);
        way_ = way;
    }
    static void ForgetStory() { ticket_ = nullptr; }  // so that the archive doesn't open at this story

    static inline std::string scenarioName;  // the name of the story that runs
    // Whether voices are heard. This is decided while the story loads. They aren't if the player doesn't want them (see the ticket) or has
    // muted them, or if their files are missing.
    static inline bool isVoice = true;
    static inline bool AutoMessage = true;  // cuts go on without a tap
    static inline bool CinemaMode = false;  // lines with a voice show no text, except those with a FaceSymbolActor
    static inline bool DownloadUI = true;   // off: uses the UI pictures that ship with the program

    // ---- time ----
    static inline int TARGET_FRAME_RATE = 60;          // frames a second in the cuts that are played: 60, or 30 for developers
    static constexpr int COMMUEDITOR_FRAME_RATE = 60;  // frames a second in scenarios, which count time in frames
    static inline float TEXT_1CHAR_SPEED_SEC = 0.1f;
    static constexpr float TEXT_LETTER_SHARE = 0.4f;  // a character of a text in Latin letters takes this share of TEXT_1CHAR_SPEED_SEC
    // The pause after a line with a voice, and after one without, in seconds.
    static inline float NEXT_SPEED_SECOND_VOICE_WAIT = 1, NEXT_SPEED_SECOND_SYSTEM_VOICE_WAIT = 2.5f;
    static inline float SleepWaitSeconds = 60;   // the time after which the device may sleep while a choice is open
    static inline bool CVaultLoadLocal = false;  // uses lip movements that ship with the program
    static inline bool ParamsLocal = false;      // uses tables of places, heights and lights that ship with the program
    static inline int CVaultFrameRate = 16;      // mouth movements a second, roughly: 16 means one every 3 frames, at 60 frames a second

    // ---- preset places; commu_preset_transform.json may change them ----
    static inline Vector3 VEC3_CHARACTER_POSITON_SOLO, VEC3_CHARACTER_ROTATION_SOLO;
    static inline Vector3 VEC3_CHARACTER_POSITON_DUO_1{0.3f, 0, 0}, VEC3_CHARACTER_ROTATION_DUO_1{0, -9, 0};
    static inline Vector3 VEC3_CHARACTER_POSITON_DUO_2{-0.3f, 0, 0}, VEC3_CHARACTER_ROTATION_DUO_2{0, 9, 0};
    static inline Vector3 VEC3_CHARACTER_POSITON_TRIO_1{0.4f, 0, 0}, VEC3_CHARACTER_ROTATION_TRIO_1;
    static inline Vector3 VEC3_CHARACTER_POSITON_TRIO_2, VEC3_CHARACTER_ROTATION_TRIO_2;
    static inline Vector3 VEC3_CHARACTER_POSITON_TRIO_3{-0.4f, 0, 0}, VEC3_CHARACTER_ROTATION_TRIO_3;
    static inline Vector3 VEC3_CHARACTER_POSITON_SOLO_SIT, VEC3_CHARACTER_ROTATION_SOLO_SIT;
    static inline Vector3 VEC3_CAMERA_PRESET_POSITION{0, 1.3f, 2.5f}, VEC3_CAMERA_PRESET_ROTATION{0, 180, 0};
    static inline Vector3 VEC3_CAMERA_PRESET_POSITION_SOLO{0, 1.3f, 2.5f}, VEC3_CAMERA_PRESET_LOOKATPOS_SOLO{0, 180, 0};
    static inline Vector3 VEC3_CAMERA_PRESET_POSITION_DUO{0, 1.3f, 2.5f}, VEC3_CAMERA_PRESET_LOOKATPOS_DUO{0, 180, 0};
    static inline Vector3 VEC3_CAMERA_PRESET_POSITION_TRIO{0, 1.3f, 2.5f}, VEC3_CAMERA_PRESET_LOOKATPOS_TRIO{0, 180, 0};
    static inline Vector3 VEC3_CAMERA_PRESET_POSITION_SOLO_SIT{0, 1.2f, 2.1f}, VEC3_CAMERA_PRESET_LOOKATPOS_SOLO_SIT{0, 1.1f, 0};

    // Where the buttons are when there are three choices.
    static constexpr Vector3 Select3Button1Position{-285, 0, 0}, Select3Button2Position{0, 176, 0}, Select3Button3Position{285, 0, 0};

    // Depths of field, in metres: blurred up to the first and from the last on, sharp between the middle two.
    using Depths = std::array<float, 4>;
    static constexpr Depths DOF_ALL_A{0, 0, 200, 200}, DOF_ALL_B{0, 200, 200, 200}, DOF_ALL_C{200, 200, 200, 200};
    static constexpr Depths DOF_BG2D_ONLY_B{0, 0, 50, 150}, DOF_BG2D_ONLY_C{0, 0, 50, 50};
    static constexpr Depths DOF_CHARA_ONLY_B{0, 20, 200, 200}, DOF_CHARA_ONLY_C{20, 20, 200, 200};

    static constexpr std::string_view MESSAGE_PRODUCER_TAG = "{$P$}";  // in a line: the name by which the speaker calls the producer
};

}  // namespace Ovra
