// What screens begin with: things for the ship that the player has chosen in the lobby.
#pragma once

int TypeOfChosenShip();   // an EWarShipType
