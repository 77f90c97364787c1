// What the client remembers between runs, by names that stay: GamePrefs::GetIntValue(PrefsType_FPS, 30).
#pragma once
#include <string>

#include "engine/lang/list.h"

// Their numbers count too: the servers know settings by them.
// clang-format off
#define PREFS_TYPES(X) \
  X(PrefsType_OneStar) \
  X(PrefsType_TwoStar) \
  X(PrefsType_ThreeStar) \
  X(PrefsType_FourStar) \
  X(PrefsType_FiveStar) \
  X(PrefsType_CountStar) \
  X(PrefsType_GuideAbout) \
  X(PrefsType_GiveShipEffect) \
  X(PrefsType_Last_ServerID) \
  X(PrefsType_UserName) \
  X(PrefsType_Password) \
  X(PrefsType_GameQuality) \
  X(PrefsType_GameWaterReflect) \
  X(PrefsType_GameWaterQuality) \
  X(PrefsType_GamePostProcess) \
  X(PrefsType_GameEnableShadow) \
  X(PrefsType_GameLRHand) \
  X(PrefsType_GameAutoControllMode) \
  X(PrefsType_GameShowPlayerName) \
  X(PrefsType_GameNightVision) \
  X(PrefsType_GameAmplifyColorEffect) \
  X(PrefsType_GameAudioUIVolum) \
  X(PrefsType_GameAudioBGMVolum) \
  X(PrefsType_GameAudioBattleVolum) \
  X(PrefsType_GameCameraSpeed) \
  X(PrefsType_GameCameraYSpeed) \
  X(PrefsType_GameCollimationHelp) \
  X(PrefsType_GameCollimationHelpRightKey) \
  X(PrefsType_GameRealVoice) \
  X(PrefsType_PlayerSelectShipID) \
  X(PrefsType_ShowPlayerShipList) \
  X(PrefsType_DataMD5Hash) \
  X(PrefsType_CodeMD5Hash) \
  X(PrefsType_LoadingMD5Hash) \
  X(PrefsType_GameAnalyticsStep) \
  X(PrefsType_NoticeMD5Hash) \
  X(PrefsType_ResourceMD5Hash) \
  X(PrefsType_ResMultiLang) \
  X(PrefsType_ResMini) \
  X(PrefsType_DataLangMD5Hash) \
  X(PrefsType_FriendTeam) \
  X(PrefsType_GuildTeam) \
  X(PresfType_RecordVideo) \
  X(PrefsType_ServerIP) \
  X(PrefsTypes_OpenBroadcast) \
  X(PrefsTypes_LastLoginRoleID) \
  X(PrefsTypes_OpenHaptics) \
  X(RavelundLastLoginChannel) \
  X(PrefsType_GuestAccount) \
  X(PrefsType_GuestPassword) \
  X(PrefsType_SoundSwitch) \
  X(PrefsType_FirstGameMark) \
  X(PrefsType_NPGuide) \
  X(PrefsType_PushNotification_Building) \
  X(PrefsType_PushNotification_Research) \
  X(PrefsType_PushNotification_Harvest) \
  X(PrefsType_PushNotification_HorseRaceLamp) \
  X(PrefsType_Function_Preview) \
  X(PrefsType_Function_Enter) \
  X(PrefsType_ArenaUI_Layout) \
  X(PrefsType_ArenaUI_Diamond_Layout) \
  X(PrefsType_PCArenaUI_SettingKey_Flag) \
  X(PrefsType_PCArenaUI_SettingKey_Value) \
  X(PrefsType_RedPontState_Cashes) \
  X(PrefsType_RedPontState_Fund) \
  X(PrefsType_MondayShop_State) \
  X(PrefsType_SwitchQTBeFollow) \
  X(PrefsType_PetTopUId) \
  X(PrefsType_HandBookTaskFinished) \
  X(PrefsType_ActivityExchange) \
  X(PrefsType_FestivalResource) \
  X(PrefsType_DiggerRecord) \
  X(PrefsType_DiggerRecordRedPoint) \
  X(PrefsType_DiggerElasticFlag) \
  X(PrefsType_GuildBossShipAI) \
  X(PrefsType_FullScreen) \
  X(PrefsType_HangMuNewFireScene) \
  X(PrefsType_PresentationSystemInfo) \
  X(PrefsType_FPS) \
  X(PrefsType_OptionalGiftActive) \
  X(PrefsType_GachaMachine) \
  X(PrefsType_StarMap) \
  X(PrefsType_JumpVideo) \
  X(PrefsType_StarMapInlayAndPray) \
  X(PrefsType_LimitTimeGiftRedPoint) \
  X(PrefsType_LimitTimeGiftGiftID) \
  X(PrefsType_Flower) \
  X(PrefsType_Egg) \
  X(PrefsType_JumpVideo20220420) \
  X(PrefsType_ShowPendantInArena) \
  X(PrefsType_ShowCosplayInArena) \
  X(PrefsType_GameOpenEffect) \
  X(PrefsType_WeaponRefitReplace) \
  X(PrefsType_WeaponRefitTipsTodayRefit) \
  X(PrefsType_WeaponRefitTipsTodayTransfer) \
  X(PrefsType_BattleButtonAlpha) \
  X(PrefsType_BattleBuffAlpha) \
  X(PrefsType_PetRefitReplace) \
  X(PrefsType_PetRefitTipsTodayRefit) \
  X(PrefsType_PetRefitTipsTodayTransfer) \
  X(PrefsType_PetRefineryReplace) \
  X(PrefsType_PetRefineryTipsTodayRefit) \
  X(PrefsType_PetRefineryTipsTodayTransfer) \
  X(PrefsType_QuicklypurchaseQuickToggle) \
  X(PrefsType_ArenaItemNoEnoughTips) \
  X(PrefsType_OldWaterConfig)
// clang-format on

enum PrefsType {
  // The enumerators count on from here, so PrefsType_OneStar is 13, PrefsType_TwoStar 14 and
  // PrefsType_GameQuality 24. Because the numbers matter outside the client, a new name belongs at
  // the end of the list: one put in the middle, or one taken out, would shift the number of each
  // name behind it.
  PrefsTypeBeforeFirst = 12,
// Turns each X(name) of the list into "name,", and is undefined right after so that the short word
// stays free for others. The same list can be expanded again with another macro. Odd spellings
// such as PresfType_RecordVideo have to stay, since values are remembered by these names.
#define MEMBER(name) name,
  PREFS_TYPES(MEMBER)
#undef MEMBER
};
const char* ToText(PrefsType key);

namespace GamePrefs {
void LoadGamePrefs();   // from the folder that the client may write to
// The setters of GameQuality and KeepLoginChannel do not call this after a change; they rely on
// the saving that goes on by itself.
void SaveGamePrefs();   // changes reach the disk within half a second anyway
void SaveChanges();     // in each frame

// Ask this before the first GetIntValue or GetBoolValue of a key. That read stores its default,
// and afterwards a default can no longer be told from a choice of the player.
bool HasPrefsType(PrefsType key);
void ClearKey(PrefsType key);
void ClearPrefs();

// The first default that a whole number or a switch is read with is stored, and holds from then on.
int GetIntValue(PrefsType key, int fallback);
// If a key is first read with true, a later read with false as its fallback still gives true. So
// all who read one key should pass the same default, and a default changed in the code does not
// reach players who already have the key stored.
bool GetBoolValue(PrefsType key, bool fallback);
// Fractions stand outside the rule above, which speaks of whole numbers and switches.
float GetFloatValue(PrefsType key, float fallback);
// With the usual fallback, a missing key and a stored empty text look alike; LastLoginChannel
// takes both as no channel.
std::string GetStringValue(PrefsType key, const std::string& fallback = "");   // accounts are kept encrypted
List<std::string> GetArrayString(PrefsType key);                               // empty when nothing is stored
List<int> GetArrayInt(PrefsType key);

// Switches are stored through this as well: SetSoundSwitch and Switch::Set pass a bool, which
// becomes 0 or 1, and their readers compare with 0.
void SetIntValue(PrefsType key, int value);
void SetBoolValue(PrefsType key, bool value);
void SetFloatValue(PrefsType key, float value);
void SetStringValue(PrefsType key, const std::string& value);
void SetArrayString(PrefsType key, const List<std::string>& values);
void SetArrayInt(PrefsType key, const List<int>& values);

// Those that have a name but no number.
int GetInt(const std::string& name, int fallback = 0);
// The name is the whole key, so a changed literal loses what the player had chosen.
// "PrefsType_PCViewSet" looks like a member of the enum, but there is none of that name: it is
// reached by its text alone.
void SetInt(const std::string& name, int value);
std::string GetString(const std::string& name);   // empty when nothing is stored
void SetString(const std::string& name, const std::string& value);
void Remove(const std::string& name);
}
