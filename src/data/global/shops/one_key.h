// Rewards from many places that can be taken at once: VIP, sign-in, tasks, cards, friends. The rules say which, and in
// which order.
#pragma once
#include "data/global/items/cost.h"

struct OneKeyReward {
  enum Kind { Vip = 1, Activity, Card, Fuel };   // moduleType of StdLoginOneKey
  int kind = 0, project = 0;                     // project: the activity, or one of the cards
  std::uint32_t task = 0;                        // of an activity
  std::string title;
  List<CostItem> prizes;
  bool canTake = false;   // false: the player lacks the card, or the VIP level
};
List<OneKeyReward> OneKeyRewards();
bool IsOneKeyDue();   // one of them can be taken: the lobby has a button

int CardOfProject(int project);                 // ECardId
List<std::uint32_t> FriendsToThankWithFuel();   // relations, as many as the player may still give fuel to today
