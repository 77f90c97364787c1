// Lets the page and what it opens take turns.
#include "ships/page/ShipResearchBaseUILogic.h"

#include "core/scenes/CameraEffectManager.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapons.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "ships/page/ShipResearchUILogic.h"
#include "tables/StdHonorType.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/framework/ui_manager.h"

const TemplateOf<ShipResearchBaseUILogic> kTemplate{"ShipResearchFrame"};

static Ref<AWarship> ShipOf(const Any& argument) {   // the player's, else one to look at; none: the text is no ship
  int id = 0;
  if (!TryParse(QuickUI::TextIn(argument), id)) return nullptr;
  const Ref<AWarship> own = Datas<Warships>().GetWarship(id);
  return own ? own : AWarship::CreateDefaultWarship(std::uint32_t(id), true, 0);
}
const QuickUI::Jump kJumps[]{
    {QuickUI_QiangHua, [](const Any&) { Open<ShipResearchBaseUILogic>(Datas<Warships>().SelectPlayerShip()); }},
    {QuickUI_Specific_Ship, [](const Any& argument) {
       if (const Ref<AWarship> ship = ShipOf(argument))
         Open<ShipResearchBaseUILogic>(ship);
       else
         LogError(Ui, "QuickUI_Specific_Ship par err");
     }}};

ShipResearchBaseUILogic::ShipResearchBaseUILogic() = default;
ShipResearchBaseUILogic::~ShipResearchBaseUILogic() = default;

bool ShipResearchBaseUILogic::IsShared() const { return bool(Datas<Weapons>().ShareData); }
Ref<AWarship> ShipResearchBaseUILogic::PreviewShipData() const {
  if (!mPreviewShipData || IsShared()) return mPreviewShipData;
  const Ref<AWarship> own = Datas<Warships>().GetWarship(int(mPreviewShipData->StdWarshipID()));
  return own ? own : mPreviewShipData;
}
void ShipResearchBaseUILogic::SetPreviewShipData(const Ref<AWarship>& ship) { mPreviewShipData = ship; }

void ShipResearchBaseUILogic::ShowUI(const Any& param) {
  if (const auto* ship = param.TryGet<Ref<AWarship>>(); ship && *ship) mPreviewShipData = *ship;
  if (!mPreviewShipData) mPreviewShipData = Datas<Warships>().SelectPlayerShip();
  Screen::ShowUI(param);
  if (!bResetUIBase || !GetSubTopUI()) OnOpenSubUI(ShipResearchSub::Main);
}

void ShipResearchBaseUILogic::HideUI() {
  Screen::HideUI();
  CameraEffectManager::DisableCameraGray();
  CameraEffectManager::DisableCameraBlur();
  if (IsOpenByName("ShipResearchBaseUILogic")) return;   // something lies over it
  Datas<Weapons>().ClearlShareWeapon();
  Datas<Weapons>().ShareData = nullptr;
}

void ShipResearchBaseUILogic::ReloadDatas() {
  const Ref<AWarship> ship = PreviewShipData();
  mPlayerGoldDiamond->SetActive(!IsShared());
  if (!IsShared()) mPlayerGoldDiamond->UpdateGoldDiamond();
  const bool hasRanking = ship && !IsShared() && GetMetaData<StdHonorType>(int(ship->StdWarshipID()), false);
  mHonorTypeRank.SetActive(hasRanking), mHonorHelp.SetActive(hasRanking);
}

void ShipResearchBaseUILogic::OnOpenSubUI(ShipResearchSub type, const Any& param) {
  mCurrentSub = type;
  PopUIBase();
  switch (type) {
    case ShipResearchSub::Main: return PushUIBase(&*mMain, param);
    case ShipResearchSub::ShipResearchSub: return PushUIBase(&*mRise);
    default: NOT_BUILT_YET("the exchange of weapons and parts"), OnOpenSubUI(ShipResearchSub::Main);
  }
}

void ShipResearchBaseUILogic::OnClickCloseButton() {
  mCurrentSub == ShipResearchSub::Main ? Close() : OnOpenSubUI(ShipResearchSub::Main);
}
void ShipResearchBaseUILogic::OnClickHelpButton() { ShowHelp("ID_stdHonorType_shuomingmiaoshu"); }
void ShipResearchBaseUILogic::OnClickRankButton() { NOT_BUILT_YET("the ranking of her captains"); }
