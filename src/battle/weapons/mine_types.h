// What a ship has laid, as the server tells it: TSM_INIT_MINE::type.
#pragma once
#include <cstdint>

enum EBulletMineType : std::uint32_t {
  eBulletMineUntold,   // of a rack, like the next one
  eBulletMineNormal,
  eBulletMineDetective,   // of a skill, like the next ones
  eDetectionDetective,
  eDetectionBuoy,
  eBulletMinPretend,
  eBulletMineMove,        // sails to its place
  eBulletMineDrawn = 8,   // of a rack; ships draw it
};
