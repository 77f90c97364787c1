// The way to the research of ships.
#pragma once

void OpenResearch(int shipType);   // EWarShipType
