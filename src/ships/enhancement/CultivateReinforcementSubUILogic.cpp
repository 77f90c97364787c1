// The workshop's page of enhancement.
#include "data/global/ships/AWarship.h"
#include "ships/enhancement/EnhancementScreen.h"
#include "ships/workshop/CultivateUILogic.h"

namespace {
// Supplies the enhancement page with the ship that the workshop is previewing, and leaves the
// drawing and sending to the base class.
class CultivateReinforcementSubUILogic : public EnhancementScreen {
 public:
  void OnClose() override { UIBase::OnClose(); }   // the way back leaves the workshop

 private:
  std::uint32_t ShipId() const override {
    const Ref<AWarship> ship = Owner<CultivateUILogic>().PreviewShipData();
    // Zero stands for no ship in preview; the base class passes it on like any id.
    return ship ? ship->StdWarshipID() : 0;
  }

  Click mHelp{this, "Help", &CultivateReinforcementSubUILogic::ClickHelp};
};
}

const TemplateOf<CultivateReinforcementSubUILogic> kTemplate{"Cultivate/ShipIncreaseFrame"};
const WorkshopPage kPage{"Reinforcement", typeid(CultivateReinforcementSubUILogic)};
