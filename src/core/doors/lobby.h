// The lobby.
#pragma once
#include "core/callback.h"
#include "engine/lang.h"

class AWarship;
class ShipController;
struct StdWarship;

void OpenLobbyScreens();          // the report of the battle that just ended, or the main screen
void ReturnFromBattle();          // to the player's team, his room, or the main screen
void UpdateLobbyPopUps();         // in each frame: opens at most one that is due
void WhenAshore(Callback show);   // what would cover a battle waits for its end; else at once
void ShowFunctionPreview(int feature);
void RevertDrawCards();                                                // the scene of a draw gives way to the harbour
void ShowGetWarShip(Row<StdWarship> ship, bool isHidePreUI = false);   // a ship that the player has just got
Weak<ShipController> ShowShipAtQuay(const Ref<AWarship>& ship);        // in place of the one that was there
void WatchEnterWaterEffect(int shipId);                                // the launch of a great ship, of StdWarship
