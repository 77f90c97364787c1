// Ships on a page of their own.
#pragma once
#include "engine/lang.h"

namespace PROTO_PLAYERSHARE {
struct TSM_PLAYERSHARE_SHAREDATA;
}
namespace PROTO_WARSHIP {
struct TSM_FIGHT_CAPACITY_WARSHIP;
}

namespace ShipResearchMax {
void ShipMax(std::uint32_t shipId, std::uint32_t rank);   // any ship at that rank, with the best parts, to be looked at
}
void ShowSharedShip(const PROTO_PLAYERSHARE::TSM_PLAYERSHARE_SHAREDATA& data);   // that another player shows
// A leap changes her score: its celebration counts up to it. Told before the change is stored.
void TellLeapScore(const PROTO_WARSHIP::TSM_FIGHT_CAPACITY_WARSHIP& change);
