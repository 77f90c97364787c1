// Whom answers about the crew are about.
#pragma once
#include <optional>

#include "tools/standin/servers/world/room.h"

namespace PROTO_MEMBER {
struct MEMBER_EXPEND_ITEM;
struct TMemberEquipInfo;
struct TMemberProp;
}

namespace standin {
struct Boarding;
struct Substitute;
constexpr std::uint32_t kCommander = 10;   // member_type

Ref<PROTO_MEMBER::TMemberProp> Member(Room& room, const Text& id);    // none: he hasn't got him
void RefuseCrew(Room& room, std::uint32_t error);                     // PROTO_ERROR::eError_Member_…
void AddMember(Room& room, int stdId);                                // as he begins
Substitute InsteadOfCommander(Room& room, std::uint32_t stdItemId);   // what his card brings again; none: he comes
bool Serves(Room& room, const PROTO_MEMBER::TMemberProp& member);
List<Ref<PROTO_MEMBER::TMemberProp>> CrewOf(Room& room, std::uint32_t shipType);   // who serves there, with him:
Ref<PROTO_MEMBER::TMemberProp> CommanderOf(Room& room, std::uint32_t shipType);    // none serves there
Ref<PROTO_MEMBER::TMemberProp> CommanderAboard(Boarding& boarding);                // or who was chosen for the battle
List<Ref<PROTO_MEMBER::TMemberEquipInfo>> WornBy(Room& room, const PROTO_MEMBER::TMemberProp& commander);
void RemoveMembers(Room& room, const List<Text>& ids);
// All of them, for their experience. None: he lacks some, and has been told.
std::optional<std::int64_t> TakeManuals(Room& room, const List<Ref<PROTO_MEMBER::MEMBER_EXPEND_ITEM>>& manuals);
void TeachCrew(Room& room, PROTO_MEMBER::TMemberProp& member, std::int64_t exp);
void RewardCountry(Room& room, int country);   // commanders.cpp: when all who lead there are his
void RaiseStage(Room& room, PROTO_MEMBER::TMemberProp& member);
void TeachCommander(Room& room, PROTO_MEMBER::TMemberProp& member, std::int64_t exp);
}
