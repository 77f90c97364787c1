// The people on board: crew, and commanders.
#pragma once
#include <string>

enum class COMMANDER_VIEW_TYPE { INFO = 1, LEVELUP, UPGRADE, Equip, EquipBag };   // tabs of a commander's page

void ShowCommanderInfo(const std::string& commander, COMMANDER_VIEW_TYPE view);   // the player's, by his obj_id
void ShowCommanderList(bool isRecommend);                                         // true: whom to begin with
void ShowCommanderBattle(int shipType);                                           // who is to lead that type
void ShowMemberBreach(const std::string& member);                                 // he goes beyond his highest level
