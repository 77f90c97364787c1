// The device's settings as the game reads them; each is kept in the preferences.
#pragma once
#include <memory>

#include "core/device/game_prefs.h"
#include "engine/lang.h"

enum EQuality { Quality_None = -1, Quality_Low, Quality_Middle, Quality_High, Quality_Ultra };

namespace GameQuality {
EQuality Quality();
void SetQuality(EQuality level);          // and what that level switches on
void SetQualityOtherChange();             // back to what the level switches on
inline Notification<> OnQualityChanged;   // whoever draws follows

// `if (GameQuality::ShowPlayerName())`, `GameQuality::ShowPlayerName.Set(false)`.
struct Switch {
  enum Kind { Kept, OfPicture, OfWater, Classic };   // a low picture has no fine water, and always the classic one
  PrefsType key;
  bool isOnAtFirst;
  Kind kind = Kept;
  bool operator()() const;
  void Set(bool isOn) const;
};
inline constexpr Switch EnableShadow{PrefsType_GameEnableShadow, false, Switch::OfPicture};
inline constexpr Switch EnableApplyColorEffect{PrefsType_GameAmplifyColorEffect, false, Switch::OfPicture};
inline constexpr Switch WaterReflect{PrefsType_GameWaterReflect, false, Switch::OfWater};
inline constexpr Switch WaterQualityE{PrefsType_GameWaterQuality, true, Switch::OfWater};
inline constexpr Switch OldWaterConfig{PrefsType_OldWaterConfig, false, Switch::Classic};   // a level sea
inline constexpr Switch GameOpenEffect{PrefsType_GameOpenEffect, true};
inline constexpr Switch ShowPlayerName{PrefsType_GameShowPlayerName, true};
inline constexpr Switch RightHandCam{PrefsType_GameLRHand, true};   // the hand that turns the view
inline constexpr Switch AutoCtlMode{PrefsType_GameAutoControllMode, true};
inline constexpr Switch CollimationHelp{PrefsType_GameCollimationHelp, true};
inline constexpr Switch CollimationHelpRightKey{PrefsType_GameCollimationHelpRightKey, true};
inline constexpr Switch SwitchQTBeFollow{PrefsType_SwitchQTBeFollow, false};   // the view follows a dived submarine
inline constexpr Switch RealVoice{PrefsType_GameRealVoice, false};
inline constexpr Switch HangMuNewFireScene{PrefsType_HangMuNewFireScene, false};

struct Amount {
  PrefsType key;
  float atFirst;
  float operator()() const { return GamePrefs::GetFloatValue(key, atFirst); }
  void Set(float value) const {
    GamePrefs::SetFloatValue(key, value);
    OnAmount();
  }
  static inline Notification<> OnAmount;   // the battle's screen follows
};
inline constexpr Amount BattleCamSpeed{PrefsType_GameCameraSpeed, 0.7f},
    BattleCamYSpeed{PrefsType_GameCameraYSpeed, 0.7f};
inline constexpr Amount BattleButtonAlpha{PrefsType_BattleButtonAlpha, 1},
    BattleBuffAlpha{PrefsType_BattleBuffAlpha, 1};

bool VolleyFire();   // a tap fires every loaded turret in turn, not only one
void SetVolleyFire(bool isOn);

// The window on a desktop.
enum EPCView { SmallView = 1, BigView, FullScreenView };
EPCView PCViewSet();
void SetPCViewSet(EPCView view);
inline Notification<> OnPCViewSet;

bool SoundSwitch();
void SetSoundSwitch(bool isOn);
// 0 to 1; 0 while sound is off, and then a new value is not taken.
float AudioUIVolum();
float AudioBGMVolum();
float AudioBattleVolum();
void SetAudioUIVolum(float volume);
void SetAudioBGMVolum(float volume);
void SetAudioBattleVolum(float volume);

// The music of the scene comes from the object "BGM" at the main camera. Without one, these do nothing.
void UpdateAudioBGMVolum();
void HushAudioBGMusic();   // under somebody's voice
void PauseAudioBGMusic();
void ResumeAudioBGMusic();
void ChangeAudioBGMMusic(const std::string& name);   // "bgm1"
void ResumeOldAudioBGMMusic();                       // what the latest change took away
void HeatAudioBGMusic();                             // guns are heard: battle music turns fierce for a while
}
