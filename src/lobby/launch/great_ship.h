// The great ship that the player casts lies off the lobby's harbour, too. A button turns the camera to her, and back.
#pragma once

void LookAtQuay();       // the camera leaves her: other screens show the ship that lies there
void CloseSuperShip();   // she is taken away when her casting is over
