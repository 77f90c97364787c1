// Draws the commander in service.
#include "crew/CommanderItem.h"

#include "core/device/path_manager.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "crew/NewMemberServiceUI.h"
#include "data/global/crew/commander_equips.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_MEMBER.h"
#include "tables/StdMemberCEquipItem.h"
#include "tables/StdMemberProp.h"
#include "ui/cells/commander_pictures.h"

constexpr int kEquipSlots = 4;

void CellCommanderEquip::Reload(const Ref<PROTO_MEMBER::TMemberEquipSlotInfo>& slots, int i) {
  std::string worn;
  // Slots are numbered from 1 and cells from 0. Without slots, or without a match, `worn` stays
  // empty and the cell is drawn as a free slot.
  if (slots)
    for (const auto& slot : slots->EquipInfo)
      if (int(slot->SlotID) == i + 1) worn = slot->EquipSID;
  const auto equip = Datas<CommanderEquips>().GetCommanderEquipInfo(worn);
  const auto row = equip ? GetMetaData<StdMemberCEquipItem>(int(equip->EquipStdID)) : Row<StdMemberCEquipItem>();
  // Both pictures are set in either case, so a cell that showed equipment before doesn't keep it.
  mTexture->path = row ? PathManager::GetCommanderEquipIconPath(row->EquipIcon) : "";
  mGround->spriteName = row ? GameUtil::GetCommanderEquipColor(row->EquipColor, true) : "slot";
}

void CommanderItem::ReloadDatas(const Ref<PROTO_MEMBER::TMemberProp>& info) {
  const auto row = info ? GetMetaData<StdMemberProp>(int(info->std_id)) : Row<StdMemberProp>();
  // These parts show the commander and appear together; mNull takes their place when there is
  // none, or when the table doesn't know the id.
  for (const NodeMember* node : std::initializer_list<const NodeMember*>{&mIconTexture, &mQualitySprite,
                                                                         &mCommanderName, &mLevelValue, &mEquips})
    node->SetActive(bool(row));
  mNull.SetActive(!row);
  mBGQualitySprite->SetAlpha(row ? 1 : 0.5f);
  // A row is looked up only when there is `info`, so from here on both can be used without another
  // test.
  if (!row) return;
  CommanderHelper::SetStdMemberSkin(*mIconTexture, info->obj_id, CommanderHelper::CrewCell);
  mCommanderName->text = ToText(row->member_name);
  mLevelValue->text = Format("{0}{1}", Localise("ID_Level"), info->level);
  mQualitySprite->spriteName = GameUtil::GetWeaponRankSprite(int(info->stage), 1);
  const auto worn = Datas<CommanderEquips>().GetCommanderEquipSlotInfo(info->obj_id);
  // All four cells are filled even if nothing is known of the slots; each then draws itself as
  // free.
  mEquips.Fill(kEquipSlots, [&](CellCommanderEquip& cell, int i) { cell.Reload(worn, i); });
}

void CommanderItem::SetHighlight(bool active) { mCommanderBox->spriteName = active ? "成员_底框选中" : "装饰边框_黄2"; }
void CommanderItem::SetNews(bool hasNews, bool isNeedAdd) {
  // The point lights up for either reason, the two effects only when something is to be added.
  mRedPoint.SetActive(hasNews || isNeedAdd);
  mSelectedEffect.SetActive(isNeedAdd);
  mEffect.SetActive(isNeedAdd);
}
void CommanderItem::OnClickItem() { Owner<NewMemberServiceUI>().OnClickCommander(); }
