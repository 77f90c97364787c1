// One participant of a battle: what the server told of the role and of the ship, and the running report. The messages
// that arrived are the records themselves: later ones write into them, and everyone reads them here.
#pragma once
#include "core/lookups/report_fields.h"
#include "engine/lang.h"

class SceneObject;
class ShipController;
namespace PROTO_ARENA_LOGIC {
struct TReportField;
struct TSM_INIT_ROLE;
struct TSM_INIT_WARSHIP;
}

class NetPlayerInfo {
 public:
  Ref<PROTO_ARENA_LOGIC::TSM_INIT_ROLE> Role;
  Ref<PROTO_ARENA_LOGIC::TSM_INIT_WARSHIP> Warship;   // none before it came
  Weak<ShipController> Controller;
  bool ZombieChange = false;   // became one before there was a ship

  int GetValue(std::uint32_t id) const;   // by EReportFieldID; 0: never reported
  void UpdateReport(const List<Ref<PROTO_ARENA_LOGIC::TReportField>>& rep);
  int GetPlayerKillCount() const { return GetValue(EReportField_AtkKill); }
  int GetPlayerDamageCount() const { return GetValue(EReportField_AtkOut); }
  int GetPlayerZhuGongCount() const { return GetValue(EReportField_Assist); }
  int GetPlayerCureCount() const { return GetValue(EReportField_AddHP); }
  static bool IsBetter(const Ref<NetPlayerInfo>& one, const Ref<NetPlayerInfo>& other);   // for rankings
  int mContinuousKill = 0, mContinuousDeath = 0, mBounty = 0;

  Ref<NetPlayerInfo> Clone() const;      // for a decoy: without report and ship
  std::string GetWarShipSkins() const;   // texts of what she wears and carries
  std::string GetWarShipWeapons() const;

 private:
  Dict<std::uint32_t, int> mReport;
};
std::unique_ptr<ShipController> CreateShipController(const Ref<NetPlayerInfo>& info, int mainPlayerIndex);
SceneObject& ShipControllerRoot();   // holds all ships of the battle
