// The guide to ships that win: how each ranks, and how its best players equip it. All of it comes from StdWinningRate.
#pragma once
#include "data/global/store.h"

struct WeaponBuff;

struct StdExtraPartPropertyGroup;
struct StdWinningRate;

inline namespace GlobalDatas {
enum WinningRatePropertyType {
  Property_Member = 1,
  Property_Commander,
  Property_Weapon,
  Property_WarShip,
  Property_RoleTitle,
  Property_Fitting,
  Property_Paint
};

// One line: a property, a skill, a rating.
struct WinningRatePropertyData {
  int RootID = 0;                           // what it belongs to: ship, weapon, part, member …
  int Level = 0, Quality = 0;               // of that
  int UnlockLevel = 0, UnlockQuality = 0;   // needed for this line; 0: none
  float Value = 0;
  std::string Name, RootName, Symbol, Desc, IconName;
  int PropShowId = 0;
  Row<StdExtraPartPropertyGroup> PropertyGroup;
};
using WinningRateLines = List<WinningRatePropertyData>;

struct WinningRateShipRank {
  int WinningRate = 0, Hard = 0, Ranking = 0, GetWay = 0, StarLv = 0, Quality = 0, ID = 0, Banner = 0;
  std::string Name, Desc;
  WinningRateShipRank(const StdWinningRate& data, int ranking);
};
struct WinningRateShipPartner {
  int ID = 0, StarLv = 0, Banner = 0, Quality = 0, Tacit = 0, Type = 0;
  std::string Name;
  WinningRateShipPartner(const StdWinningRate& data, int index);   // 1 or 2
};
struct WinningRateRoleTitle {
  std::string Name, BGCenter, BGLeft, BGRight;   // the plate's sprites
  WinningRateLines PropertyDatas;
  explicit WinningRateRoleTitle(const StdWinningRate& data);
};
struct WinningRateShipInfo {   // with her standard parts
  WinningRateLines PropertyDatas;
  explicit WinningRateShipInfo(const StdWinningRate& data);
};
struct WinningRateShipConfig {
  int Range = 0, Armor = 0, Maneuver = 0, Antiaircraft = 0;
  WinningRateLines PropertyDatas;   // roles in words, then her weapon slots by type
  explicit WinningRateShipConfig(const StdWinningRate& data);
};

struct WinningRateWeaponBuff {
  int BuffLock = 0;   // the quality that it needs
  int BuffID = 0;
  std::string BuffSymbol, BuffDesc, BuffIcon;
  explicit WinningRateWeaponBuff(const WeaponBuff& data);
};
// The index of these counts from 1.
struct WinningRateWeaponInfo {
  int ID = 0, Lv = 0, Quality = 0, Star = 0, Type = 0;
  std::string Name, Icon;
  List<WinningRateWeaponBuff> BuffData;
  WinningRateLines PropertyDatas;
  WinningRateWeaponInfo(const StdWinningRate& data, int index);
};
struct WinningRateFitting {
  int ID = 0, Star = 0, Quality = 0;
  std::string Name, IconName;
  WinningRateLines PropertyDatas;
  WinningRateFitting(const StdWinningRate& data, int index);
};
struct WinningRateMember {
  int ID = 0, Lv = 0, Star = 0, Type = 0, Quality = 0;
  std::string Name, Icon, SkillName, SkillDesc;
  WinningRateLines PropertyDatas;       // buffs to unlock
  WinningRateLines ShipPropertyDatas;   // what the level gives, then those
  WinningRateMember(const StdWinningRate& data, int index);
};
struct WinningRateCommander {
  int ID = 0, LV = 0, Quality = 0;
  std::string Name, SkillName, SkillDesc;   // of the best active skill at that level
  WinningRateLines PropertyDatas;           // passive skills
  explicit WinningRateCommander(const StdWinningRate& data);
};
}
