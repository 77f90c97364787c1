// The ship at the quay, for the lobby's main screen. Whoever shows another ship in 3D uses DepotShipController.h.
#pragma once

void ShowSelectedShip();           // the chosen one; none chosen: the quay stays empty
void ShowShip(int stdWarshipID);   // chooses her, if she can sail
void ShowNextShip();               // through the player's fleet, round and round
void ShowPreviousShip();
