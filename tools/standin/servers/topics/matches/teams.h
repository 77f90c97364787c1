// Teams of captains, for whatever they want to fight.
#pragma once
#include "messages/PROTO_SOCIAL_TEAM.h"
#include "tools/standin/servers/topics/matches/seats.h"
#include "tools/standin/servers/topics/social/bonds.h"

namespace standin {
using PROTO_SOCIAL_TEAM::stTeam;
using PROTO_SOCIAL_TEAM::stTeamMember;

Ref<stTeam> TeamOf(Room& room, const std::string& role);   // none: he is in no team
Ref<stTeam> OfCaptain(Room& room);                         // none: he leads none, and has been told
bool MaySail(Room& captain, const stTeam& team);           // else he has been told why not, and who lacks what
List<TeamMate> MatesOf(Room& room, const stTeam& team);
void SetReady(Room& room, const stTeam& team, stTeamMember& member, bool isReady);
void FoundTeam(Room& room, std::uint32_t mode, std::uint32_t ship);   // ship 0: he chooses one later
void JoinAnyTeam(Room& room, std::uint32_t mode, std::uint32_t match, std::uint32_t ship,
                 std::uint32_t replaces = 0);   // after a search

void AskBeforeSailing(Room& room, const Ref<stTeam>& team);   // coop.cpp: against the computer only those who agree

void TellAll(Room& room, const stTeam& team, auto command, const auto&... body) {
  for (const auto& member : team.Members)
    if (IsPlayed(room, member->Role->RoleID)) room.To(member->Role->RoleID).Send(command, body...);
}
}
