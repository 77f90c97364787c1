// The server counts; the screen asks it again now and then.
#include "port/earnings/MoneyBuildingScreen.h"

#include "core/doors/toasts.h"
#include "data/global/player/money.h"
#include "data/global/port/port_buildings.h"
#include "data/global/port/port_works.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "port/earnings/NavalPortCollectDialog.h"
#include "port/place/enter_building.h"
#include "ui/framework/objects.h"
using namespace NavalPortHelper;

// Runs the screens and panels of three buildings that earn something; the subclasses differ only
// in the house they pass on. A screen draws what MoneyBuildings holds and asks the server for
// fresh numbers, at once and then every 30 seconds. Collecting goes from the button to the server,
// then to OnCollected, which opens a dialog, and at last to OnTaken, which shows what was gained.
const TemplateOf<NavalPortCommerceFrameUILogic> kCommerce{"NavalPortCommerceFrame"};
const TemplateOf<NavalPortMaterialsFrameUILogic> kMaterials{"NavalPortMaterialsFrame"};
const TemplateOf<NavalPortChemicalPlaneFrameUILogic> kChemistry{"NavalPortChemicalFrame"};
// The three panels share one frame and differ only in their class, and so in the building they
// stand for.
const TemplateOf<NavalPortCommerceBuildUpUILogic> kCommercePanel{"NavalPortCommerceMaterialsBuildingUpFrame"};
const TemplateOf<NavalPortMaterialsBuildUILogic> kMaterialsPanel{"NavalPortCommerceMaterialsBuildingUpFrame"};
const TemplateOf<NavalPortChemicalPlaneBuildUpUILogic> kChemistryPanel{"NavalPortCommerceMaterialsBuildingUpFrame"};
const PortDoor kDoors[] = {{SHANG_HUI, [] { Open<NavalPortCommerceFrameUILogic>(); }},
                           {WU_ZI_ZHONG_XIN, [] { Open<NavalPortMaterialsFrameUILogic>(); }},
                           {HUA_GONG_CHANG, [] { Open<NavalPortChemicalPlaneFrameUILogic>(); }}};

NavalPortCommerceBuildUpUILogic::NavalPortCommerceBuildUpUILogic() : MoneyBuildingPanel(SHANG_HUI) {}
NavalPortMaterialsBuildUILogic::NavalPortMaterialsBuildUILogic() : MoneyBuildingPanel(WU_ZI_ZHONG_XIN) {}
NavalPortChemicalPlaneBuildUpUILogic::NavalPortChemicalPlaneBuildUpUILogic() : MoneyBuildingPanel(HUA_GONG_CHANG) {}
std::string MoneyBuildingPanel::OutputAt(int level) const { return Localise(mHouse.speed, mHouse.outputAt(level)); }

NavalPortCommerceFrameUILogic::NavalPortCommerceFrameUILogic() : MoneyBuildingScreen(EarningHouseOf(SHANG_HUI)) {}
NavalPortMaterialsFrameUILogic::NavalPortMaterialsFrameUILogic()
    : MoneyBuildingScreen(EarningHouseOf(WU_ZI_ZHONG_XIN)) {}
NavalPortChemicalPlaneFrameUILogic::NavalPortChemicalPlaneFrameUILogic()
    : MoneyBuildingScreen(EarningHouseOf(HUA_GONG_CHANG)) {}
MoneyBuildingScreen::MoneyBuildingScreen(const EarningHouse& house)
    : BuildingScreen(house.buildingId, house.title), mHouse(house) {}

void MoneyBuildingScreen::ShowUI(const Any& Param) {
  BuildingScreen::ShowUI(Param);
  mCollectGlow.SetActive(false);
  // Draws the numbers already held, so that the screen isn't blank until the answer comes.
  ShowStore();
  AskForInfo();
}
void MoneyBuildingScreen::AskForInfo() {
  // Set on sending, not on the answer; otherwise OnUpdate would send again in every frame while an
  // answer is late.
  mAsked = gClock.seconds;
  SendToServerGetEarnings(mHouse.buildingId);
}
void MoneyBuildingScreen::OnUpdate() {
  constexpr double kUpdateCollectGoldTime = 30;
  BuildingScreen::OnUpdate();
  // Asked at second 100, it asks again in the first frame after 130.
  if (gClock.seconds > mAsked + kUpdateCollectGoldTime) AskForInfo();
}
void MoneyBuildingScreen::ShowStore() {
  const auto& buildings = Datas<MoneyBuildings>();
  const auto earned = ValueAt(buildings.EarnedDic, mHouse.buildingId);
  mRedPoint.SetActive(buildings.CanCollect(mHouse.buildingId));
  mCollectButton->isEnabled = earned.mCurCollectCount > 0;
  mStoreValue->text = GameUtil::SpiltMoney(earned.mCurCollectCount) + "/" + GameUtil::SpiltMoney(earned.mCollectLimit);
  // At least 1, since the limit may still be 0: 0 of 0 then gives an empty bar instead of a
  // division by zero.
  mStoreBar->Set(float(earned.mCurCollectCount) / float(std::max(1u, earned.mCollectLimit)));
}

void MoneyBuildingScreen::OnCollectButtonClick() {
  // Further clicks are ignored while a collection is under way, so that it isn't requested twice.
  if (Datas<MoneyBuildings>().IsCollecting(mBuildingId)) return;
  ShowHouse();
  SendToServerCollectEarnings(mHouse.buildingId);
}
void MoneyBuildingScreen::OnCollected(int building, std::uint32_t count) {
  if (building != mHouse.buildingId) return;
  // Kept for OnTaken, which is called without arguments.
  mCollectNum = count;
  // Starts the 30 seconds anew, as this result is as fresh as an answer.
  mAsked = gClock.seconds;
  ShowStore();
  Open<NavalPortCollectDialog>(Earnings{building, count, {this, &MoneyBuildingScreen::OnTaken}});
}
void MoneyBuildingScreen::OnTaken() {
  Replay(mCollectGlow);
  ReloadDatas();
  // With nothing collected, or a house without a text for it, the glow and the reload are all that
  // happens.
  if (mCollectNum == 0 || !mHouse.taken) return;
  ShowToast({.mDesc = Localise(mHouse.taken, mCollectNum),
             .mMsgType = Positive,
             .mItemToastData = ItemToastData{.itemId = mHouse.goods(), .mNumber = int(mCollectNum)}});
}
void MoneyBuildingScreen::OnClose() {
  // Stays open during a collection, so that the screen is still there to show the result.
  if (!Datas<MoneyBuildings>().IsCollecting(mBuildingId)) BuildingScreen::OnClose();
}
