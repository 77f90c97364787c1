// Lets the page and what it opens take turns.
#include "ships/page/ShipResearchBaseUILogic.h"

#include "core/doors/ships.h"
#include "core/scenes/CameraEffectManager.h"
#include "core/scenes/scene_objects.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/warships.h"
#include "data/global/ships/weapons.h"
#include "data/tables/meta_data.h"
#include "engine/lang/parse.h"
#include "lobby/showcase/DepotShipController.h"
#include "ships/equipment/ShipWeaponReplaceUILogic.h"
#include "ships/page/HonorTypeRankLogic.h"
#include "ships/page/ShipPartResearchUILogic.h"
#include "ships/page/ShipResearchUILogic.h"
#include "tables/StdHonorType.h"
#include "tables/StdWarship.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/framework/ui_manager.h"

// Keeps the ship on show and has one of four pages open on her: the main one, her rise, a part or
// a weapon. OnOpen settles the ship and the page, and ShowUI then draws the surroundings and opens
// that page. The pages ask for the ship through PreviewShipData. A shared ship is lent for as long
// as she is shown, and EndSharing takes her back when the page goes, when another screen finds it
// gone, or when an ordinary ship is opened.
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

// Jumps can take the page away without a word, so it looks whenever another screen comes.
ShipResearchBaseUILogic::ShipResearchBaseUILogic() {
  OnUIShown += {this, &ShipResearchBaseUILogic::OnOtherScreen};
  OnPushUIPlugin += {this, &ShipResearchBaseUILogic::OnOtherScreen};
}
ShipResearchBaseUILogic::~ShipResearchBaseUILogic() = default;

void ShipResearchMax::ShipMax(std::uint32_t shipId, std::uint32_t rank) {
  if (GetMetaData<StdWarship>(int(shipId))) Open<ShipResearchBaseUILogic>(ShipAtRank(shipId, rank));
}
void ShowSharedShip(const PROTO_PLAYERSHARE::TSM_PLAYERSHARE_SHAREDATA& data) {
  Open<ShipResearchBaseUILogic>(ShownShip(data));
}

bool ShipResearchBaseUILogic::IsShared() const { return mIsSharing; }
Ref<AWarship> ShipResearchBaseUILogic::PreviewShipData() const { return AsSheIsNow(mPreviewShipData); }
// Changes the ship under an open page and returns to the main one, so no sub page stays open on
// the ship before.
void ShipResearchBaseUILogic::ShowShip(const Ref<AWarship>& ship) {
  mPreviewShipData = ship;
  ReloadDatas();
  OnOpenSubUI(ShipResearchSub::Main);
}

void ShipResearchBaseUILogic::OnOpen(const Any& param) {
  if (const auto* ship = param.TryGet<Ref<AWarship>>(); ship && *ship) {
    // Must come before the new ship is set, because it clears mPreviewShipData if a shared one was
    // there.
    EndSharing();
    mPreviewShipData = *ship;
  } else if (const auto* shared = param.TryGet<SharedShip>()) {
    Lend(*shared);
    mIsSharing = true;
    mPreviewShipData = shared->ship;
  }
  // Reached with no ship on the first opening without an argument or after sharing has ended.
  // Otherwise such an opening keeps the ship from before.
  if (!mPreviewShipData) mPreviewShipData = Datas<Warships>().SelectPlayerShip();
  // The page from before is kept only when bResetUIBase is set and a sub page is still on top.
  if (!bResetUIBase || !GetSubTopUI()) mCurrentSub = ShipResearchSub::Main;
}
void ShipResearchBaseUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  ShowHead(true);
  if (const auto ship = PreviewShipData(); ship && ship->GetStdWarship()) ShowAtQuay();
  OnOpenSubUI(mCurrentSub);   // also when it comes back: it asks the servers anew
  // The action is taken out before it runs, so it runs for one showing only, and one that it sets
  // itself is kept for the next.
  if (const auto action = std::exchange(OnOpenAction, nullptr)) action(*this);
}
void ShipResearchBaseUILogic::ShowHead(bool isShown) {
  mHead.SetActive(isShown);
  mShades.SetActive(isShown);
}

// The ship must be there, which ShowUI checks before it calls. A rank of 0 counts as not owned and
// turns the scene grey, unless isAlone is set.
void ShipResearchBaseUILogic::ShowAtQuay(bool isAlone) const {
  const Ref<AWarship> ship = PreviewShipData();
  const bool isOwned = ship->Rank() > 0;
  if (isOwned || isAlone)
    CameraEffectManager::DisableCameraGray();
  else
    CameraEffectManager::EnableCameraGray();
  DepotShipController::NewDepotShipController(ship, !isOwned);
}

void ShipResearchBaseUILogic::HideUI() {
  mMain->LetGo();
  Screen::HideUI();
  CameraEffectManager::DisableCameraGray();
  CameraEffectManager::DisableCameraBlur();
  if (!IsOpenByName("ShipResearchBaseUILogic")) EndSharing();   // else something lies over it
}
void ShipResearchBaseUILogic::EndSharing() {
  // Ends the lending once, however many of its callers come by; without a shared ship it leaves
  // the player's own choice untouched.
  if (!std::exchange(mIsSharing, false)) return;
  EndLending();
  mPreviewShipData = nullptr;
}
void ShipResearchBaseUILogic::OnOtherScreen() {
  // Being hidden isn't enough, as another screen may just lie over the page. The ship is given
  // back only when the page is no longer open either.
  if (mIsSharing && !IsVisible() && !IsOpenByName("ShipResearchBaseUILogic")) EndSharing();
}

void ShipResearchBaseUILogic::OpenExclusivePanelFromSecretary() {
  if (mMain->CanShowExclusive()) mMain->ClickExclusive();
}

void ShipResearchBaseUILogic::ReloadDatas() {
  const Ref<AWarship> ship = PreviewShipData();
  mPlayerGoldDiamond->SetActive(!IsShared());
  // The ranking goes by the ship's id and needs a row in StdHonorType; a shared ship gets none
  // even if there is one.
  const bool hasRanking = ship && !IsShared() && FindMetaData<StdHonorType>(int(ship->StdWarshipID()));
  mHonorTypeRank.SetActive(hasRanking);
  mHonorHelp.SetActive(hasRanking);
}

void ShipResearchBaseUILogic::OnOpenSubUI(ShipResearchSub type, const Any& param) {
  mCurrentSub = type;
  // The page before is taken off first, so they don't pile up. Asking for the current page again
  // therefore opens it anew, which ShowUI relies on.
  PopUIBase();
  switch (type) {
    case ShipResearchSub::Main: return PushUIBase(&*mMain, param);
    case ShipResearchSub::ShipResearchSub: return PushUIBase(&*mRise);
    case ShipResearchSub::ShipPartsResearchSub: return PushUIBase(&*mPartResearch, param);
    case ShipResearchSub::ShipWeaponReplaceSub: return PushUIBase(&*mWeaponReplace, param);
  }
}

// Goes back one step at a time: from a sub page to the main one, then from what lies over the main
// page, and only then out.
void ShipResearchBaseUILogic::OnClickCloseButton() {
  if (mCurrentSub != ShipResearchSub::Main) return OnOpenSubUI(ShipResearchSub::Main);
  if (mMain->GetSubTopUI()) return mMain->PopUIBase();   // a weapon that is looked at
  GameUtil::PlayAnimation(&*mCloseAnimation, GameUtil::EAnimationType::CloseUI);
  Close();
}
void ShipResearchBaseUILogic::OnClickHelpButton() { ShowHelp("ID_stdHonorType_shuomingmiaoshu"); }
void ShipResearchBaseUILogic::OnClickRankButton() {
  if (const Ref<AWarship> ship = PreviewShipData()) Open<HonorTypeRankLogic>(int(ship->StdWarshipID()));
}
