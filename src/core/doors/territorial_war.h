// The guilds' war for areas of the sea, and the cup that they sail for.
#pragma once

void OpenTerritorialWar();   // the screen that fits how far the war is
void OpenCupRecords();       // earlier cups
void OpenCupRounds();        // who meets whom
void OpenCupRoom();          // where the player's team gets ready
void LeaveCupRoom();         // the player's team is over, or he has left it: so has his voice
void OpenCupRewards();
void ShowCupResult();                    // whether his fleet goes on: the store's CwcupWinOrLose
void ReturnFromCupBattle(bool hasWon);   // to the rounds, with what has come of it
