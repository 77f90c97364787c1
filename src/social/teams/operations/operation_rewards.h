// What a battle against the computer pays: one entry for each occasion.
#pragma once
#include "engine/lang.h"

struct StdGlobalPVE;

struct SocialPveRewardData {
  std::uint32_t id = 0;   // StdItem_Stuff
  int count = 0;
  bool isHot = false;   // likelier in hot hours
};
struct OperationReward {
  std::string title, about;
  List<SocialPveRewardData> items;
};
List<OperationReward> RewardsOf(const StdGlobalPVE& battle);
List<SocialPveRewardData> PreviewOf(const StdGlobalPVE& battle);   // of the next victory, or the highest step
