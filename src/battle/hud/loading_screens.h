// Some kinds of battle are loaded behind a picture of their own, which says how they are played.
#pragma once
void ShowBattleLoadingScreen();   // the one that suits the battle
