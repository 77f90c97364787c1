// The first thing that the lobby shows after a battle.
#pragma once

bool OpenLateReport();   // of a battle that ended while the line to the lobby was lost; false: there is none
