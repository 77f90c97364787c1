// The screen that leads to a festival's activities: what it looks like, and where its buttons go.
#pragma once
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "engine/lang/list.h"

struct ActivityNavigationButtonData {
  int ActivityID = 0;
  std::string JumpTo, Partical, ButtonName, BGName;   // where it leads, an effect, and sprites
  glm::vec3 ButtonPos{}, BGPos{};
  glm::vec2 BGSize{};
  int TitleScale = 0;
  List<std::string> FunctionResources;
};
struct ActivityNavigationData {
  int ThemeID = 0;
  std::string ThemeName;
  std::int64_t EndTime = 0;
  bool IsActivityOpen = false;
  std::string BGName, ActivityPic, ActivityJumpTo = "107_15", ShopJumpTo = "107_51", Shop1JumpTo = "107_17", RankJumpTo,
                                   Rank1JumpTo;
  List<ActivityNavigationButtonData> ButtonList;
};

ActivityNavigationData ReadActivityNavigation(const std::string& json);   // what it lacks stays as it is above
const ActivityNavigationData& GetActivityNavigationData();                // as it came with the client
List<std::string> GetActivityFunctionResources(int activityId);

// For the lobby's button, and whoever else asks
bool IsNavigationDue();
bool HasNavigationNews();
