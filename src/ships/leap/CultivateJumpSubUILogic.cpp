// The workshop's page of leaps.
#include "ships/leap/LeapScreen.h"
#include "ships/workshop/CultivateUILogic.h"

namespace {
class CultivateJumpSubUILogic : public LeapScreen {
 public:
  void OnClose() override { UIBase::OnClose(); }   // the way back leaves the workshop

 private:
  Ref<AWarship> Ship() const override { return Owner<CultivateUILogic>().PreviewShipData(); }
};
}

const TemplateOf<CultivateJumpSubUILogic> kTemplate{"Cultivate/CultivateJumpSubFrame"};
const WorkshopPage kPage{"Jump", typeid(CultivateJumpSubUILogic)};
