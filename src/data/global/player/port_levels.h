// What the levels of the player's port bring.
#pragma once

inline namespace GlobalDatas {
int FuelOfPortLevels(int before, int level);   // given once for each level above `before`
}
