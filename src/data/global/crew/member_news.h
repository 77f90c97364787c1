// Whether the crew has something to do: red points, for each type of ship (1 to 6) and for all.
#pragma once
#include "data/global/crew/members.h"

namespace MemberHelp {
struct StageInfo {   // what a member's next stage eats: members, or an item for each of them
  StageInfo(std::uint32_t stdId, std::uint32_t stage);
  int ItemInstead = 0, ItemInsteadNum = 0;
  std::uint32_t EatMemberId = 0;
  int EatMemberNum = 0;
};
bool GetIsCanUpStage(const PROTO_MEMBER::TMemberProp& member);

bool GetReplaceRedPoint(const PROTO_MEMBER::TMemberProp& member);   // a better one has nothing to do
bool HasTagRedPoint(int shipType);
bool GetCommanderListRedPointState();   // a commander can be had now
bool HasCrewRedPoint();
}

// For the lobby's button, and whoever else asks
bool HasMemberNews();
