// Whom one may feed to somebody else of the crew, so that he grows.
#pragma once
#include "engine/lang.h"

namespace PROTO_MEMBER {
struct TMemberProp;
}

constexpr int kMostEaten = 6;   // at a time

// Everybody ashore but himself and those who train in the port, the cheapest first. memberType -1: of every post.
List<Ref<PROTO_MEMBER::TMemberProp>> GetFoodFor(const std::string& eater, int memberType = -1,
                                                const List<int>& withoutShipTypes = {});
std::string WhyNotEaten(const PROTO_MEMBER::TMemberProp& member);   // for the player; empty: he may be
// Lines for him: ranks, and posts that nobody else can take. Empty: others like them are left.
std::string LossesWith(const List<Ref<PROTO_MEMBER::TMemberProp>>& spent);
