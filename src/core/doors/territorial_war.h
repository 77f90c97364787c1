// The guilds' war for areas of the sea, and the cup that they sail for.
#pragma once

void OpenTerritorialWar();   // the screen that fits how far the war is
void OpenCupRecords();       // earlier cups
void OpenCupRounds();        // who meets whom
void OpenCupRoom();          // where the player's team gets ready
void OpenCupRewards();
