// Ways back into the battle for who has been sunk.
#pragma once
#include <cstdint>

class ShipController;

inline namespace NetDataReceiver_Arena {
void OnSendToServerRelivePlayerNow(int index);            // of the ships that the player brought
void OnSendToServerReliveWorldBoss(std::uint32_t type);   // 1: the ships that the computer sails; 2: the player's
}
std::uint32_t EagleHits(const ShipController& owner, const ShipController& struck);   // that her eagle has counted
void ForgetSkillAttacks();   // of the last battle: such hits, and depth charges that were to go off below
