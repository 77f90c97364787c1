// What others change aboard a captain's ships; his client is told.
#pragma once
#include "tools/standin/servers/world/room.h"

namespace PROTO_WARSHIP {
struct TWarshipData;
enum EFIGHT_CAPACITY_TYPE : std::int32_t;
}
namespace PROTO_WEAPON {
struct TWeaponData;
}

namespace standin {
struct Sailor;

inline const NumberName kTestDrives{"test drives"};   // of ships that he may not have
void GiveShip(Room& room, std::uint32_t shipId);      // or what comes in her place, if he has her
void Mount(Room& room, std::uint32_t shipId, std::uint32_t slot,
           std::uint32_t weaponId);                                                      // 0: takes down what is there
void Load(Room& room, std::uint32_t weaponId, std::uint32_t slot, std::uint32_t ball);   // 0: the slot is emptied
void Unload(Room& room, const PROTO_WEAPON::TWeaponData& weapon);                        // all that it holds goes back

Ref<PROTO_WARSHIP::TWarshipData> WarshipOf(Room& room, std::uint32_t id);   // none: he hasn't got her
Ref<PROTO_WEAPON::TWeaponData> WeaponOf(Room& room, std::uint32_t id);
std::uint32_t PowerOf(Room& room, std::uint32_t shipId);         // her whole score
constexpr std::uint32_t kRankPower = 1200;                       // what each rank adds to it
void UndoLeaps(Room& room, PROTO_WARSHIP::TWarshipData& ship);   // most of what they cost comes back
void RaisePower(Room& room, std::uint32_t shipId, PROTO_WARSHIP::EFIGHT_CAPACITY_TYPE part, std::int64_t by,
                bool isLeap = false);   // before what raises it
void TellPowers(Room& room);            // of what counts for all ships of a type, where it has changed
std::uint32_t ScoreOf(const PROTO_WEAPON::TWeaponData& weapon);   // what it adds to its ship's
void TellWeaponScores(Room& room, std::uint32_t shipId);
Sailor OwnEscort(Room& room, std::uint32_t ship, std::uint32_t action = 0);   // who takes her along; her order

// What is kept by a ship's number goes with her: `const Belongings kPets{FollowShip};` `to` is what she becomes; 0: she
// is broken up, and all that she carried is free.
struct Belongings {
  explicit Belongings(void (*follow)(Room& room, std::uint32_t from, std::uint32_t to));
};
void MoveBelongings(Room& room, std::uint32_t from, std::uint32_t to);

// collections.cpp
void CountInAlbum(Room& room, std::uint32_t newShip);
void ReviewAlbums(Room& room);                                                             // ships have come or gone
void LogBattle(Room& room, std::uint32_t ship, std::uint32_t match, std::uint32_t type);   // EMATCH_TYPE, BATTLE_TYPE

void RefuseShip(Room& room, std::uint32_t error);   // PROTO_ERROR::eError_…, as modules of ships and weapons say it
void RefuseWeapon(Room& room, std::uint32_t error);
}
