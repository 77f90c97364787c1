// Battles.
#pragma once
#include <cstdint>
#include <string>

void ShowShipDesc(int step, const std::string& text);   // explains what one of the player's first battles is about
bool HasOwnShip();                                      // the player steers one
bool IsTeammateInBattle(const std::string& roleId);     // whose ship is there
void OpenBattleSettings();                              // the way out is among them
void TurnBattleChat();                                  // opens or closes it; Enter begins a line besides
void EditBattleLayout();                                // the player moves the controls of the battle's screen
void ShowRollRewards(bool isOpen);                      // players roll for what a battle has left
void ShowWinRate(std::uint32_t percent);                // that the server foresees

// What the server stages in a battle against the computer, by rows of the rules
void ShowPveDialog(int dialog, float left = 0);      // StdPveDialog; seconds for its countdown, if it has one
void PlayPveCamera(int shot);                        // Stdpvevideo
void ChangeBattleScene(int change, bool isPlayed);   // StdSceneChange; false: it has happened
