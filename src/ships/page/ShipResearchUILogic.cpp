// Shows a rank before it is paid, and celebrates it afterwards.
#include "ships/page/ShipResearchUILogic.h"

#include "core/device/path_manager.h"
#include "core/scenes/scene_objects.h"
#include "core/sound/ui_sound_player.h"
#include "data/global/ships/AProperty.h"
#include "data/global/ships/AWarship.h"
#include "data/global/ships/advancement.h"
#include "data/global/ships/research_costs.h"
#include "data/global/ships/ship_gains.h"
#include "engine/lang/localise.h"
#include "engine/widgets/tween.h"
#include "ships/page/ShipResearchBaseUILogic.h"
#include "ships/page/page_buttons.h"
#include "ships/page/rise.h"
#include "tables/StdWarship.h"
#include "tables/StdWarshipEquipSlot.h"
#include "tables/StdWeapon.h"
#include "ui/cells/prices.h"

const TemplateOf<ShipResearchUILogic> kTemplate{"ShipResearchFrameSub/ShipResearchSub"};

constexpr int kSixStars = 6;

void ShipResearchUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  for (int i = 0; i < mPropertyList.Size(); ++i) mPropertyList[i].StopAnimation();
}

void ShipResearchUILogic::OnClose() { Owner<ShipResearchBaseUILogic>().OnClickCloseButton(); }

void ShipResearchUILogic::ReloadDatas() {
  const Ref<AWarship> ship = Owner<ShipResearchBaseUILogic>().PreviewShipData();
  const auto row = ship ? ship->GetStdWarship() : Row<StdWarship>();
  if (!row) return;
  const std::string caption = RaiseTextOf(*ship);
  const bool isLast = int(ship->Rank()) >= row->rank_max, canRise = !isLast && caption != "ID_Check";
  mFace->Show(*ship, ShipFace::Page);
  mButton.SetActive(canRise), mButton.SetText(Localise(caption));
  mGold.SetActive(canRise), mGoldValue.SetActive(canRise);
  ShowPrice(ShipResearchUtil::CostOfRank(*ship), *mGoldValue, *mGold);
  mGlow.SetActive(canRise && ShipAdvancement::CanRaise(*ship));
  const bool isSix = row->level >= kSixStars;
  mMax.SetActive(isLast), mShipWeaponUnlockPanel.SetActive(!isLast && !isSix);
  mSixStarGains.SetActive(!isLast && isSix);
  if (isSix) mSixStarGains->Show(*ship, ShipResearchUtil::CostOfRank(*ship));
  ShowWeapons(*ship);
  ShowProperties(*ship);
}

void ShipResearchUILogic::ShowProperties(AWarship& ship) {
  const Ref<AProperty> next = ship.GetWarShipNextProperty();
  const List<Ref<PropDetail>> own = InOrderOfDisplay(*ship.GetWarShipProperty());
  mPropertyList.Fill(own.size(), [&](PropertyItem& cell, int i) {
    cell.Init(*own[i], next->GetPropDetailWithPropId(own[i]->mId), 1, false, true);
  });
}

void ShipResearchUILogic::ShowWeapons(const AWarship& ship) {
  List<Row<StdWarshipEquipSlot>> opened;
  for (std::uint32_t slot = 1; slot <= AWarship::MAX_SLOT_NUMBER; ++slot)
    if (const auto row = ship.GetStdWarshipEquipSlotByWeaponSlotID(slot, false);
        row && row->unlock_rank == int(ship.Rank()) + 1)
      opened.push_back(row);
  mWeaponItem.Fill(opened.size(), [&](WarshipRankWeaponItem& cell, int i) {
    const auto weapon = GetMetaData<StdWeapon>(opened[i]->init_weapon_id, false);
    cell.mName->text = ShipResearchUtil::GetWeaponSlotStr(opened[i]->equip_weapontype_vec_weapontype1);
    cell.mIcon->path = weapon ? PathManager::GetItemIconPath(ToText(weapon->icon_id)) : "";
  });
}

void ShipResearchUILogic::OnClickWarshipLevelUp() {
  const Ref<AWarship> ship = Owner<ShipResearchBaseUILogic>().PreviewShipData();
  mSixStarGains->Remember();
  if (ship) RaiseShip(*ship);
}

void ShipResearchUILogic::OnReceiveWarShipRankUp() {
  constexpr int kRisen = 54;   // in StdUiSound
  GameUtil::CreateParticle(mEffects, "YRLA_ui_chuanjinjie");
  UISoundPlayer::PlayUISound(kRisen);
  for (int i = 0; i < mPropertyList.Size(); ++i) mPropertyList[i].PlayAnimation(1);
  ReloadDatas();
  mSixStarGains->Celebrate();
}
