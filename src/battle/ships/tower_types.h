// Types that only the "ships" of a tower guard have, beside those of EWarShipType.
#pragma once

enum TowerGuardType : int {
  kUpperTower = 50,
  kMainTower = 51,
  kLowerTower = 52,
  kFirstTransport = 53,
  kSecondTransport = 54
};
