// Each side of a battle has a channel; among zombies everybody hears everybody.
#include "battle/hud/news/BattleVoiceRecordPlay.h"

#include "battle/hud/modes.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "messages/PROTO_ARENA_LOADING.h"
#include "teams/live_voice.h"
using namespace WARSHIP;

// Joins and leaves the battle's voice channel and shows whether the microphone is open.
// ReloadDatas asks HasVoice, which wants recording enabled, a loaded battle without GameWatch and
// a mode other than the two named, and joins only when in no channel yet. LiveVoice holds the
// state of the microphone; UpdateRecord merely reads it.
static bool HasVoice() {
  return LiveVoice::EnableRecord() && !Datas<Arena>().GameWatch && Datas<Arena>().ArenaLoadingInfo &&
         !IsOneOf(BattleMode(), {emBattleType_DiamondBattle, emBattleType_MyCareer});
}

std::string BattleVoiceRecordPlay::ChannelOfBattle() {
  const auto battle = Datas<Arena>().ArenaLoadingInfo;
  const std::string name = battle ? ToText(battle->battle_id) : "";
  if (name.empty()) return "";
  // Battle 812 gives 812-2 for camp 2, or plain 812 among zombies.
  return BattleMode() == emBattleType_Zombie ? name : Format("{0}-{1}", name, Datas<Arena>().GetMyLoadingCamp());
}

BattleVoiceRecordPlay::~BattleVoiceRecordPlay() { LiveVoice::SDKLeaveChannel(); }

void BattleVoiceRecordPlay::ReloadDatas() {
  if (!HasVoice())
    LiveVoice::SDKLeaveChannel();
  else if (!LiveVoice::IsInChannel())
    LiveVoice::SDKJoinChannel(ChannelOfBattle(), LiveVoice::IsMicOpen(), LiveVoice::IsListenOpen());
  UpdateRecord();
}

void BattleVoiceRecordPlay::UpdateRecord() {
  SetRootActive(HasVoice());
  mSpeaks.SetActive(LiveVoice::IsMicOpen());
  mTip->text = Localise(LiveVoice::IsMicOpen() ? "ID_RealVoice_End" : "ID_RealVoice_Start");
}

void BattleVoiceRecordPlay::OnVoiceClick() {
  // Mutes only in a channel with the microphone open. Outside one a tap opens it, even if the
  // setting already said open, and joins below.
  LiveVoice::SDKMuteLocalAudioStream(LiveVoice::IsInChannel() && LiveVoice::IsMicOpen());   // holds in later battles
  if (!LiveVoice::IsInChannel()) LiveVoice::SDKJoinChannel(ChannelOfBattle(), true, LiveVoice::IsListenOpen());
}
