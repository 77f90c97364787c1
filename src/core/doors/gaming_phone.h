// Phones for players light up and shake at great moments, and work as hard as the game needs. Others hear nothing.
#pragma once
#include "engine/lang/list.h"

namespace GamingPhone {
enum Light : int { Victory = 2, MatchFound, Defeat, Gift = 6, Arrival };   // the numbers are the phone's
enum Scene { Ashore, Loading, Calm, Sunk, Fight = 5 };                     // Ashore: the lobby, or the world map
void TellScene(Scene scene);
void LightUp(Light light, int milliseconds);
void Shake(const List<std::int64_t>& pattern);   // milliseconds of rest and of shaking, by turns
void UsePower(int level);                        // of its processors: 1 in the lobby, 3 in a battle
void Obey(const std::string& chatLine);          // "@redmagic setlighteffect 2 1000", "@redmagic gameshake"
}
