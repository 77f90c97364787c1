// A ship that the computer sails for the player, and what she shall do in the battle. The device remembers the last
// order of each ship.
#pragma once
#include "engine/lang.h"

class AWarship;

struct GuildBossShipActionData {
  int ActionId = 0;
  std::string Name, Des, Texture;   // Texture: path of its icon
};
List<GuildBossShipActionData> OrdersFor(int shipType);   // EWarShipType

class GuildBossShipAIData {
 public:
  explicit GuildBossShipAIData(const Ref<AWarship>& ship);
  GuildBossShipAIData(const Ref<AWarship>& ship, int action);
  const Ref<AWarship> ShipData;
  const std::uint32_t ShipId;
  int ActionId() const { return mActionId; }
  void SetActionId(int id);
  std::string OrderName() const;

 private:
  int mActionId = 0;
};
