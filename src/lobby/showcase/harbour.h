// The quay behind the lobby.
#pragma once

void MoveQuayBeside(float heading, float beam);   // of the ship that lies there; degrees, units of the scene
