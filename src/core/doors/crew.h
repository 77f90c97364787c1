// The people on board: crew, and commanders.
#pragma once
#include <string>

namespace PROTO_PLAYERSHARE {
struct TSM_PLAYERSHARE_SHAREDATA;
}

enum class COMMANDER_VIEW_TYPE { INFO = 1, LEVELUP, UPGRADE, Equip, EquipBag };   // tabs of a commander's page

void ShowCommanderInfo(const std::string& commander, COMMANDER_VIEW_TYPE view);       // the player's, by his obj_id
void ShowSharedCommander(const PROTO_PLAYERSHARE::TSM_PLAYERSHARE_SHAREDATA& data);   // that another player shows
void ShowCommanderList(bool isRecommend);                                             // true: whom to begin with
void ShowCommanderBattle(int shipType);                                               // who is to lead that type
