// The storage's tab of extra parts.
#include "ships/storage/StorgaeViceEquipUILogic.h"

#include <ranges>

#include "core/device/path_manager.h"
#include "core/lookups/feature_switches.h"
#include "core/lookups/ship_grades.h"
#include "data/global/items/extra_parts.h"
#include "data/global/player/server_settings.h"
#include "data/global/ships/property_texts.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_EXTRAPART.h"
#include "ships/storage/StorageUILogic.h"
#include "ships/storage/StorageViceEquipDialog.h"
#include "tables/StdExtraPart.h"

// Lists the extra parts of the chosen type and fills the summary at the side of their dialogs.
// ReloadDatas fetches the parts, sorts them and fills mGrid, whose row numbers index
// mCurrentSelectList. The cell and PartSummary both find the table row through RowOf and show an
// error text if there is none. A click passes the part's id on to StorageViceEquipDialog.
const TemplateOf<StorgaeViceEquipUILogic> kTemplate{"StorageFrameSub/ViceEquipSub"};
const TabOf<StorageUILogic> kTab{ViceEquipmentSub,
                                 "ViceEquipmentButton",
                                 "ID_ViceEquip_Titel",
                                 typeid(StorgaeViceEquipUILogic),
                                 [] { return Datas<LobbyFlags>().StorageViceEquipRedPoint; },
                                 [] { Datas<LobbyFlags>().StorageViceEquipRedPoint = false; },
                                 [] { return GameUtil::IsFunctionActive(FunctionSwitch::ExtraPartStorage); }};

// By the type of StdExtraPart
StorgaeViceEquipUILogic::StorgaeViceEquipUILogic()
    : StorageTab({{"Filter_All_Button", 0},
                  {"Filter_GuanCe_Button", 1},
                  {"Filter_WoLun_Button", 2},
                  {"Filter_PeiDianHe_Button", 3},
                  {"Filter_BianPinJi_Button", 4}}) {}

// The result may be empty, and the callers must test it before reading a column.
static Row<StdExtraPart> RowOf(const PROTO_EXTRAPART::ExtraPartUnit& part) {
  return FindMetaData<StdExtraPart>(int(part.stdpartid));
}

// Those that the rules don't know come last.
void StorgaeViceEquipUILogic::ReloadDatas() {
  mCurrentSelectList = Datas<ExtraParts>().GetViceEquipListByType(FilterKind());
  std::ranges::sort(mCurrentSelectList, {}, [](const Ref<Unit>& part) {
    const auto row = RowOf(*part);
    // The tuple compares from left to right, and false sorts before true, so known parts lead.
    // Level 1 with id 20 comes before level 2 with id 10. The sort isn't stable, so partid as the
    // last key keeps like parts from changing places between reloads.
    return std::tuple(!row, row ? row->level : 0, row ? row->id : 0, ToText(part->partid));
  });
  mGrid.Fill(mCurrentSelectList.size());
  ShowSearchTips(mCurrentSelectList.empty());
}

void StorgaeViceEquipUILogic::StorageViceEquipItem::UpdateItem(const Unit& part) {
  const auto row = RowOf(part);
  // The rank belongs to the part and not to its table row, so the rank sprites are set for unknown
  // parts too.
  const int rank = int(part.rank);
  mPartId = part.partid;
  mWeaponName->text = row ? ToText(row->name) : Localise("ID_Data_Error");
  // Parts show no level here: the label is emptied, and the nodes for ship type and slots are
  // hidden below.
  mWeaponLv->text = "";
  mTypeName->text = row ? PlayerShipHelper::GetExtraPartTypeName(row->type) : "";
  mWeaponIcon->path = row ? PathManager::GetExtraPartIconPath(row->icon) : "";
  mWeaponRank->spriteName = GameUtil::GetWeaponRankSprite(rank, 1);
  mStageStar->spriteName = PlayerShipHelper::GetShipStar(row ? row->level : 0);
  mWeaponStage->spriteName = PlayerShipHelper::GetShipRank(rank);
  mShipType.SetActive(false);
  mSlotGrid.SetActive(false);
}
// mPartId is set with or without a table row, so the dialog opens for unknown parts as well.
void StorgaeViceEquipUILogic::StorageViceEquipItem::OnClick() { Open<StorageViceEquipDialog>().ShowPart(mPartId); }

void PartSummary::Show(const PROTO_EXTRAPART::ExtraPartUnit& part) {
  const auto row = RowOf(part);
  const int rank = int(part.rank);
  // These go before the test of the row, so that they are hidden for an unknown part too.
  mLevel.SetActive(false);
  mMaxLevel.SetActive(false);
  mShipType.SetActive(false);
  if (!row) return ArmSummary::Show({.name = Localise("ID_Data_Error"), .about = Localise("ID_Data_Error")});
  // Present and last rank differ in the first argument alone: a part of rank 2 whose qualitymax is
  // 5 asks for the sprites of 2 and 5 at the same level.
  ArmSummary::Show({.name = ToText(row->name),
                    .about = GameUtil::GetUnitsDesc(row),
                    .kind = PlayerShipHelper::GetExtraPartTypeName(row->type),
                    .icon = row->icon,
                    .frame = PlayerShipHelper::SetInfoTyStage(rank, row->level),
                    .stars = PlayerShipHelper::GetHugeStar(row->level),
                    .rank = GameUtil::GetWeaponRankSprite(rank, row->level),
                    .lastRank = GameUtil::GetWeaponRankSprite(row->qualitymax, row->level)});
}
