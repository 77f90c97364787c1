// For a short while: parts of the player's state that are declared, and being written. What is defined elsewhere wins.
#include "data/global/activities/activity_entries.h"
#include "data/global/guild/guild.h"
#include "data/global/matches/battle_peaks.h"
#include "data/global/matches/match_records.h"
#include "data/global/minigames/jackpot.h"
#include "data/global/minigames/lucky_shoot_data.h"
#include "data/global/player/second_password.h"
#include "data/global/player/server_settings.h"
#include "data/global/port/building_tasks.h"
#include "data/global/records.h"
#include "data/global/ships/weapons.h"
#include "data/global/social/red_packet_options.h"
#include "data/tables/meta_data.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CLIENT_ARENA_RANDOM_TASK.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/PROTO_INDIVIDUAL_RACE.h"
#include "messages/PROTO_JACKPOT.h"
#include "messages/PROTO_LUCKYSHOOTING.h"
#include "messages/PROTO_PVE_ROOM.h"
#include "messages/PROTO_SECOND_PASSWORD.h"
#include "messages/PROTO_SETTING.h"
#include "ships/AWeapon.h"
#include "tables/StdJackpotRewardEx.h"
// Gives weak definitions for members and functions that headers declare, so that the program
// links. The linker takes an ordinary definition of the same symbol instead, without complaining
// of a duplicate. That needs exactly the same signature: an overload with other parameters leaves
// the weak one in use. Some bodies do real work on the facet's own data, such as the weapon list,
// the guild's members and the settings, while others return a fixed or empty result.
#define WEAK __attribute__((weak))

WEAK BattlePeaksData::BattlePeaksData() {}
// Both parts begin as value-initialised messages.
WEAK PveInfo::PveInfo() : pve(PROTO_PVE_ROOM::TPVE{}), Cd(PROTO_PVE_ROOM::TPlayerCD{}) {}
WEAK RandomTaskConditionData::RandomTaskConditionData() {}
WEAK LuckyShootData::LuckyShootData() : mShootingInfo(PROTO_LUCKYSHOOTING::TSM_LUCKYSHOOTING_INFO{}) {}
WEAK RedPacketShannelData::RedPacketShannelData(const List<Row<StdRedPackage>>&) {
  NOT_BUILT_YET("what red packets may hold");
}
WEAK List<Row<StdJackpotRewardEx>> JackPotData::JackPotRewardExs() const { return {}; }

WEAK int BuildingTaskTTask::GetWeight() const { return 0; }
WEAK void BuildingTaskData::UpdateRedPointState() { NOT_BUILT_YET("the home port's tasks"); }
WEAK void BuildingTaskData::AutoSetNowZhuXianTask() {}
// The answer is 1 whatever the building.
WEAK int BuildingTaskData::GetBuildingLimitedLevelByID(int) const { return 1; }
WEAK Dict<int, List<int>> GlobalDatas::DicBuildZuHe() { return {}; }

// The result is null for every id, so a caller must be ready for that.
WEAK Ref<PROTO_ACTIVITY::TActivity> Activities::GetActivityEntryByActivityId(int) const {
  NOT_BUILT_YET("the activities that are on");
  return nullptr;
}

// Takes the first match. AddWeapon keeps ids unique, so there is one at most among the weapons
// that came through it.
WEAK Ref<AWeapon> Weapons::GetWeapon(int id) const {
  for (const Ref<AWeapon>& weapon : mWeaponList)
    if (int(weapon->WeaponID()) == id) return weapon;
  return nullptr;
}
WEAK void Weapons::AddWeapon(const Ref<AWeapon>& weapon, bool) {
  // The old entry with this id goes first, so adding a weapon again replaces it and moves it to
  // the end of the list.
  RemoveWeapon(int(weapon->WeaponID()));
  mWeaponList.push_back(weapon);
}
WEAK void Weapons::RemoveWeapon(int id) {
  // An id that isn't in the list changes nothing.
  std::erase_if(mWeaponList, [=](const Ref<AWeapon>& weapon) { return int(weapon->WeaponID()) == id; });
}

WEAK Ref<PROTO_CLIENT_FLEET::TMember> Guild::GetFleetMemberInfo(const std::string& id) const {
  // Null can mean that there is no guild or that nobody in it has this id.
  return GuildInfo ? FindBy(GuildInfo->member, &Member::role_id, id) : nullptr;
}
WEAK void SecondPassword::SetPasswordInfo(const PROTO_SECOND_PASSWORD::TSM_PASSWORD_INFO& info) { mPasswordInfo = info; }
WEAK void ServerSettings::AddServerSetting(const Ref<PROTO_SETTING::TCltSetting>& setting, bool) {
  // A setting with the same Id is replaced. The flag has no effect here.
  mSettings[setting->Id] = setting;
}
WEAK Ref<PROTO_SETTING::TCltSetting> ServerSettings::GetServerSetting(PrefsType key) const {
  return ValueAt(mSettings, key);
}
WEAK void ServerSettings::AddAllSettings(const PROTO_SETTING::TSM_SETTING2&) { NOT_BUILT_YET("settings of all devices"); }
