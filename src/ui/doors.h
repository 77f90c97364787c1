// Ways from here into features that stand above: they fill these in, or define the function beside their screen.
#pragma once
#include <cstdint>
#include <string>

#include "core/callback.h"

struct StdWarship;

// The tutorial
inline int (*gForcedGuideStep)() = nullptr;      // the step that lets only its own layer be touched; 0: none
void StartTutorialBattle();                      // its scene is there: the player's ship, enemies, what leads on
void DoGuidTask(int id);            // of the tutorial, from the console
inline void (*gUpdateGuide)() = nullptr;         // in each frame of the lobby, the first battle and the world map
inline void (*gStartLobbyGuide)() = nullptr;     // the main screen came up: what there is to learn may begin
inline bool (*gOnBackKey)() = nullptr;           // true: it has answered the back key itself
inline bool (*gIsMainTaskGuiding)() = nullptr;   // true: the guide to the main tasks leads the way

// The start
void ShowLoadingScreen();
void OpenLoginScreens();
void OpenRoleSelection();   // an account with several roles
void ShowCreateActorUI();   // an account without any

// The lobby
void OpenLobbyScreens();    // the report of the battle that just ended, or the main screen
void UpdateLobbyPopUps();   // in each frame: opens at most one that is due
void ShowMatchUILogic();    // the search for a match again, if one is under way
inline bool (*gIsStraightUpWelfareOpen)() = nullptr;   // the offer that pops up once for each role
inline void (*gShowFunctionPreview)(int feature) = nullptr;
inline void (*gRevertDrawCards)() = nullptr;                      // the scene of a draw gives way to the harbour
void StartToMatchGame(int matchMode, std::uint32_t shipId = 0);   // queues the player; 0: with the ship at the quay
void ShowGetWarShip(Row<StdWarship> Ship, bool isHidePreUI = false);   // a ship that the player has just got

void OfferSceneDownload(const std::string& scene);   // a map that isn't here: NeedDownloadSceneFromRemote

// Battles
void ShowShipDesc(int step, const std::string& text);   // explains what one of the player's first battles is about
inline void (*gShowRollRewards)(bool isOpen) = nullptr;         // players roll for what a battle has left
inline void (*gShowWinRate)(std::uint32_t percent) = nullptr;   // that the server foresees
// What the server stages in a battle against the computer, by rows of the rules
inline void (*gShowPveDialog)(int dialog) = nullptr;   // StdPveDialog
inline void (*gPlayPveCamera)(int shot) = nullptr;     // Stdpvevideo
inline void (*gChangeBattleScene)(int change, bool isPlayed) = nullptr;   // StdSceneChange; false: it has happened
inline void (*gEditBattleLayout)() = nullptr;         // the player moves the controls of the battle's screen
inline void (*gSwitchAirforceView)() = nullptr;       // the camera goes to the player's aircraft, or back to the ship
inline float (*gBattleTimeLeft)() = nullptr;          // seconds on the clock
bool IsTeammateInBattle(const std::string& roleId);   // whose ship is there

// The world map
void StartWorldMap();   // its scene is there: asks the server for what stands on it

// Jumps from anywhere
void OpenQuickUI(int panel, const std::string& parameter);   // a screen by its number in the rules
void OpenCurrencyShop(int currencyType);                     // where the player can buy it

// Guilds
void UpdateGuildRedPoints();

// The web shop
int WebShopGoodsLeft(int goodsId);   // that the player may still buy; -1: they aren't sold
void BuyWebShopGoods(int goodsId, int count);
