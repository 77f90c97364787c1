// The guide to ships that win: how each ranks, and how its best players equip it. All of it comes from StdWinningRate,
// and is worked out when it is made.
#pragma once
#include "engine/lang.h"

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
  Row<StdExtraPartPropertyGroup> PropertyGroup = Row<StdExtraPartPropertyGroup>();
};
using WinningRateLines = List<WinningRatePropertyData>;
using WinningRateRow = Row<StdWinningRate>;

struct WinningRateShipRank {
  int WinningRate = 0;   // percent of her battles
  int Hard = 0;          // to sail well: 1 to 5
  int Ranking = 0;
  int GetWay = 0;   // the feature where players get her; below 1: none
  int StarLv = 0, Quality = 0, ID = 0;
  int Banner = 0;   // her country
  std::string Name, Desc;
  WinningRateShipRank(WinningRateRow data, int ranking);
};
struct WinningRateRoleTitle {
  std::string Name, BGCenter, BGLeft, BGRight;   // the plate's sprites
  WinningRateLines PropertyDatas;
  explicit WinningRateRoleTitle(WinningRateRow data);
};
struct WinningRateShipInfo {   // with her standard parts
  WinningRateLines PropertyDatas;
  explicit WinningRateShipInfo(WinningRateRow data);
};
struct WinningRateShipConfig {
  int Range = 0, Armor = 0, Maneuver = 0, Antiaircraft = 0;   // ratings of 100
  WinningRateLines PropertyDatas;                             // roles in words, then her weapon slots by type
  explicit WinningRateShipConfig(WinningRateRow data);
};
struct WinningRateCommander {
  int ID = 0, LV = 0, Quality = 0;
  std::string Name, SkillName, SkillDesc;   // of the best active skill at that level
  WinningRateLines PropertyDatas;           // passive skills
  explicit WinningRateCommander(WinningRateRow data);
};

// What the row lists under numbers: the index counts from 1.
struct WinningRateShipPartner {
  int ID = 0, StarLv = 0, Banner = 0, Quality = 0, Type = 0;
  int Tacit = 0;   // how well the two sail together, of 100
  std::string Name;
  WinningRateShipPartner(WinningRateRow data, int index);   // 1 or 2
};
struct WinningRateWeaponBuff {
  int BuffLock = 0;   // the quality that it needs
  int BuffID = 0;
  std::string BuffSymbol, BuffDesc, BuffIcon;
  explicit WinningRateWeaponBuff(const WeaponBuff& data);
};
struct WinningRateWeaponInfo {
  int ID = 0, Lv = 0, Quality = 0, Star = 0;
  int Type = 0;   // of the ships that carry it
  std::string Name, Icon;
  List<WinningRateWeaponBuff> BuffData;
  WinningRateLines PropertyDatas;
  WinningRateWeaponInfo(WinningRateRow data, int index);
};
struct WinningRateFitting {
  int ID = 0, Star = 0, Quality = 0;
  std::string Name, IconName;
  WinningRateLines PropertyDatas;
  WinningRateFitting(WinningRateRow data, int index);
};
struct WinningRateMember {
  int ID = 0, Lv = 0, Star = 0, Type = 0, Quality = 0;
  std::string Name, Icon, SkillName, SkillDesc;
  WinningRateLines PropertyDatas;       // buffs to unlock
  WinningRateLines ShipPropertyDatas;   // what the level gives, then those
  WinningRateMember(WinningRateRow data, int index);
};
struct WinningRatePaint {
  int ID = 0, Quality = 0;
  std::string Name, Icon;
  std::string ZhuanShuName;   // the only ship or type that may wear it; empty: any may
  WinningRateLines PropertyDatas;
  WinningRatePaint(WinningRateRow data, int index);
};

// All that the guide lists for a ship.
List<WinningRatePaint> GetWinningRatePaints(WinningRateRow data);
List<WinningRateMember> GetWinningRateMembers(WinningRateRow data);
List<WinningRateFitting> GetWinningRateFittings(WinningRateRow data);
List<WinningRateWeaponInfo> GetWinningRateWeapons(WinningRateRow data);
}
