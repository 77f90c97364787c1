/*
 * Opens the login screen and clicks its rules button from code, to reach what the button leads to.
 */
#include "engine/widgets/events.h"
#include "login/overseas/RavelundLoginUILogic.h"
#include "tools/uicheck/opener.h"

static void ReadTheRules() {
  auto& screen = Open<RavelundLoginUILogic>();
  EventListener::Get(*GetUIGameObject(*screen.GetGameObject(), "UserRulesButton")).Click();
}
static const Opener kRules{"RavelundLoginUILogic", ReadTheRules};
