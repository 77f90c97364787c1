// The pages of the workshop. Each stands beside its class, with a template of its own, and asks its frame for the ship:
//   const TemplateOf<CultivateJumpSubUILogic> kTemplate{"Cultivate/CultivateJumpSubFrame"};
//   const WorkshopPage kPage{"Jump", typeid(CultivateJumpSubUILogic)};
//   const Ref<AWarship> ship = Owner<ShipScreen>().PreviewShipData();
// Derive it from TabPage: the way back leaves the workshop. Its parameter is the ship's id.
#pragma once
#include "ui/lists/TabPage.h"

enum class PageFun { Info, Strengthen, Weapon, Part, Reinforcement, Paint, Max };
enum class PageFunSecond { Advanced, Jump, Improvement };   // behind Strengthen

struct WorkshopPage {
  WorkshopPage(const char* name, const std::type_info& page);   // the name of its PageFun or PageFunSecond
};
const std::type_info* WorkshopPageNamed(const std::string& name);   // none: there is no such page
