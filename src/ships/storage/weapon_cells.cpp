// Draws slots and extra effects of a weapon.
#include "ships/storage/weapon_cells.h"

#include "core/device/path_manager.h"
#include "core/doors/tips.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "data/gains/AProperty.h"
#include "data/global/ships/property_texts.h"
#include "data/global/ships/weapon_refits.h"
#include "data/global/ships/weapons.h"
#include "messages/PROTO_PLAYERSHARE.h"
#include "messages/PROTO_WEAPON.h"
#include "tables/StdCannonBall.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdPropShow.h"
#include "tables/StdWeapon.h"
using namespace WeaponSlotHelper;

// Fills the cells that present a weapon: its slots and their ammunition, extra effects, refit,
// summary and figures. Slot cells take their place in the grid as the slot's number, so grids are
// filled from slot 0 upwards, and server messages find the cell to flash in the same way.
// WeaponSlots remembers which weapon it shows to tell its own messages from others. WeaponFigures
// draws properties and effects either alone or beside those of another state or weapon, matching
// properties by id and effects by place.
void WeaponSlotStateCell::ReloadData(const Ref<AWeapon::Record>& weapon) {
  const std::uint32_t slot = std::uint32_t(Index());
  // Places past the opened slots are the ones to open next: with 2 opened, cells 0 and 1 are open
  // slots and cell 2 is a next one.
  const bool isNext = slot >= weapon->UnlockEquipSlot.size(), isOpen = GetIsSlotUnlock(weapon, slot);
  const bool isLoaded = isOpen && GetIsSlotEquipped(weapon, slot), isFree = isOpen && GetIsSlotCanUse(weapon, slot);
  SetUnlockEffectVisiable(isNext);
  mStateSprite->spriteName = isLoaded ? "槽位提示-开启状态png" : "槽位提示-未开启状态png";
  // A next slot shows only the unlock effect, and an open, usable but empty slot shows no mark.
  // The sprite for "not open" is therefore left for slots that cannot be used yet.
  mStateSprite.SetActive(!isNext && (isLoaded || !isFree));
}
void ShowSlots(GUIGrid<WeaponSlotStateCell>& grid, const AWeapon& weapon, int more) {
  const std::uint32_t kind = weapon.StdWeaponID();
  const int open = int(weapon.Weapon->UnlockEquipSlot.size());
  // Never more cells than the kind has slots: with 2 opened of 3 and more = 1 there are 3 cells,
  // and with all 3 opened there are still 3. A kind without slots gets none.
  grid.Fill(GetIsWeaponHaveSlot(kind) ? std::min(open + more, GetSlotCount(kind)) : 0,
            [&](WeaponSlotStateCell& cell, int) { cell.ReloadData(weapon.Weapon); });
}

void SlotCell::Init() {
  mOpened.SetActive(false);
  mReplaced.SetActive(false);
}

void SlotCell::ReloadData(const Ref<AWeapon::Record>& weapon) {
  // Slot() is built from mWeaponData, so this must come before its first use below; the click
  // handlers need it later as well.
  mWeaponData = weapon;
  const bool isOpen = GetIsSlotUnlock(weapon, Slot().slotId);
  mSlotNode.SetActive(isOpen);
  mUnlockNode.SetActive(!isOpen && !Datas<Weapons>().ShareData);
  // A closed slot has no contents to look up. It offers to be opened, unless ShareData is set.
  if (!isOpen) return;
  const std::uint32_t ballId = GetSlotCannonBall(weapon, Slot().slotId);
  const auto ball = GetMetaData<StdCannonBall>(int(ballId));
  // The slot gives the ball's id, the ball's row gives the background and the item, and the item's
  // row gives the icon. Where a link is missing, the path is left empty.
  const auto item = ball ? GetMetaData<StdItem_Stuff>(ball->ItemID) : Row<StdItem_Stuff>();
  mBg->path = ball ? PathManager::GetItemIconPath(ball->Background) : "";
  mIcon->path = item ? GameUtil::GetItemTexture2DPath(*item) : "";
  ShowProperties(mPropertysGrid, ball);
  // Cells are filled repeatedly, so the signs of an empty slot are cleared first; ShowEmpty then
  // switches on those that apply. Only the id 0 counts as empty.
  mLockIcon.SetActive(false);
  mAddIcon.SetActive(false);
  mUnLockTips.SetActive(false);
  if (ballId == 0) ShowEmpty();
}
void SlotCell::ShowEmpty() {
  // A usable slot invites loading; one that is not usable yet gets the lock and the tips instead.
  const bool canUse = GetIsSlotCanUse(mWeaponData, Slot().slotId);
  (canUse ? mAddIcon : mLockIcon).SetActive(true);
  mUnLockTips.SetActive(!canUse);
  mUnLockLabel->text =
      Localise("ID_WeaponSlot_OpenStage", GetWeaponSlotUnlockLevel(mWeaponData->StdWeaponID, Slot().slotId));
}

// Another player's weapon is only looked at.
void SlotCell::OnClickSlotIcon() {
  if (Datas<Weapons>().ShareData || !GetIsSlotUnlock(mWeaponData, Slot().slotId)) return;
  // An open slot that may not be used yet ignores the touch.
  if (GetIsSlotCanUse(mWeaponData, Slot().slotId)) OpenByName("CannonBallWareUILogic", Slot());
}
void SlotCell::OnClickUnlockButton() { OpenByName("WeaponUnlockSlotUILogic", Slot()); }

// The timer's function holds a reference to the effect for half a second after this returns, so
// pass a member of the cell, not a local Node.
void SlotCell::Flash(const Node& effect) {
  effect.SetActive(true);
  Owner<UIBase>().RegisteAndStartTimer(0.5f, {this, [&effect] { effect.SetActive(false); }});
}

void WeaponSlots::Show(const AWeapon& weapon) {
  const std::uint32_t kind = weapon.StdWeaponID();
  const int opened = int(weapon.Weapon->UnlockEquipSlot.size());
  // One more than the opened slots, up to what the kind has: 1 opened of 3 gives 2 cells, 3 of 3
  // gives 3. A count of 0 hides the whole node.
  const int count = GetIsWeaponHaveSlot(kind) ? std::min(GetSlotCount(kind), opened + 1) : 0;
  mWeaponId = weapon.WeaponID();
  SetRootActive(count > 0);
  mGrid.Fill(std::size_t(count), [&](SlotCell& cell, int) { cell.ReloadData(weapon.Weapon); });
}
// Only flashes the cell; the new contents come with the next Show. Messages about other weapons,
// or slots beyond the drawn cells, are passed over.
void WeaponSlots::OnLoaded(const PROTO_WEAPON::TSM_WEAPON_CHANGE_CANNONBALL& msg) {
  if (msg.WeaponID == mWeaponId && int(msg.EquipSlot) < mGrid.Size()) mGrid[int(msg.EquipSlot)].ShowReplaceEffect();
}
void WeaponSlots::OnSlotOpened(const PROTO_WEAPON::TSM_SLOTOPEN& msg) {
  if (msg.WeaponID == mWeaponId && int(msg.WeaponSlotID) < mGrid.Size())
    mGrid[int(msg.WeaponSlotID)].ShowUnlockEffect();
}

void WeaponBuffItem::InitWeaponBuff(const WeaponBuff& buff, std::uint32_t weaponRank) {
  // MBuffId 0 marks a place without an effect. MBuffUnlockId is compared with the rank, so an
  // effect that needs 5 is dark at rank 4 and lit at rank 5.
  const bool isThere = buff.MBuffId != 0, isLocked = isThere && int(weaponRank) < buff.MBuffUnlockId;
  mBg->spriteName = isThere ? "buff_bitu" : "buff_wu";
  mBuffIcon.SetActive(isThere);
  mBuffIcon->path = isThere ? PathManager::GetBuffIconPath(buff.MBuffIcon) : "";
  mBuffIcon->color = isLocked ? Colour4{0, 0, 0, 1} : Colour4{};
  mBuffDesc->text = isThere ? buff.MBuffDesc + " " + buff.MBuffAtt : "";
  mBuffDesc->color = isLocked ? Colour4{0.5f, 0.5f, 0.5f, 1} : Colour4{};
  mLockLV.SetActive(isLocked);
  mNew.SetActive(false);
  mLockLV->spriteName = GameUtil::GetWeaponRankSprite(buff.MBuffUnlockId, 1);
}

void WeaponBuffItem::Compare(const WeaponBuff& buff, const WeaponBuff* before) {
  const auto marked = [](const std::string& text, bool isChanged) {
    return isChanged ? Format("[ffc834]{0}[-]", text) : text;
  };
  // Drawn as if at the highest rank. This must come first, because it hides mNew and writes the
  // plain text that the lines below replace.
  InitWeaponBuff(buff, AWeapon::kMaxRank);
  if (!buff.MBuffId) return;
  mNew.SetActive(!before || !before->MBuffId);
  // Description and figure are compared apart, so if only the figure changed, only that is
  // coloured. With nothing before, the text stays plain and mNew alone marks it.
  if (before)
    mBuffDesc->text = marked(buff.MBuffDesc, buff.MBuffDesc != before->MBuffDesc) + " " +
                      marked(buff.MBuffAtt, buff.MBuffAtt != before->MBuffAtt);
}

void WeaponRefitProperties::Show(const AWeapon& weapon) {
  const RefitProperties properties = RareFirst(weapon.Weapon->ChangeProps);
  SetRootActive(!properties.empty());
  mScore.Set(&Label::text, Localise("ID_StdWeaponChange_Score", ScoreOfRefit(weapon)));
  mPropertys.Fill(properties.size(), [&](PropertyCell& cell, int i) {
    const RefitLine line = RefitLineOf(*properties[i]);
    cell.mName->text = line.name;
    cell.mValue->text = line.value;
  });
}

void WeaponSummary::Show(const AWeapon& weapon, int owned) {
  const auto row = weapon.GetStdWeapon();
  // Without a row the summary keeps what it showed before.
  if (!row) return;
  ArmSummary::Show({.name = ToText(row->name),
                    .colour = GameUtil::GetShipNameColor(row->weapon_star),
                    .about = GameUtil::GetWeaponDesc(weapon),
                    .kind = PlayerShipHelper::GetWeaponTypeName(row->Type),
                    .icon = ToText(row->icon_id),
                    .frame = PlayerShipHelper::SetInfoTyStage(int(weapon.Rank()), row->weapon_star),
                    .stars = PlayerShipHelper::GetHugeStar(row->weapon_star),
                    .rank = GameUtil::GetWeaponRankSprite(int(weapon.Rank()), row->weapon_star),
                    .lastRank = GameUtil::GetWeaponRankSprite(AWeapon::kMaxRank, row->weapon_star),
                    .level = int(weapon.Level()),
                    .shipType = row->WarshipType1,
                    .owned = owned});
}

void ShowWeaponTip(const Ref<AWeapon>& weapon, SceneObject& pressed) {
  const auto row = weapon->GetStdWeapon();
  if (!row) return;
  TipData tip;
  tip.Tex = PathManager::GetItemIconPath(row->icon_id);
  tip.mType = Tip_Auto;
  tip.mSize = 120;
  tip.Name = row->name;
  tip.Star = row->weapon_star;
  tip.Desc = Format("{0}\n{1}", Localise("ID_Rank_And_Level", weapon->Rank(), weapon->Level()),
                    GameUtil::GetWeaponDesc(weapon));
  ShowTip(tip, &pressed);
}

static List<Ref<PropDetail>> DetailsOf(AWeapon& weapon) {
  const Ref<AProperty> property = weapon.GetWeaponProperty();
  List<Ref<PropDetail>> details;
  // Places without a detail are skipped, so an index in the result need not be the index in
  // MProperDic. That is why callers look up the counterpart by mId.
  for (int i = 0; i < int(property->MProperDic.Count()); ++i)
    if (const auto detail = property->GetPropDetail(i)) details.push_back(detail);
  return details;
}

void WeaponFigures::Show(AWeapon& weapon, bool showsNext) {
  const Ref<AProperty> next = weapon.GetWeaponNextProperty();
  const List<Ref<PropDetail>> details = DetailsOf(weapon);
  mPropertyList.Fill(details.size(), [&](PropertyItem& cell, int i) {
    if (showsNext)
      cell.Init(*details[i], next->GetPropDetailWithPropId(details[i]->mId), 1, false, true);
    else
      cell.Init(*details[i]);
  });
  ShowBuffs(weapon);
}
void WeaponFigures::ShowCompared(AWeapon& weapon, const Ref<AProperty>& now) {
  const List<Ref<PropDetail>> details = DetailsOf(weapon);
  mPropertyList.Fill(details.size(), [&](PropertyItem& cell, int i) {
    // With nothing to compare, each property gets a null counterpart.
    cell.Init(*details[i], now ? now->GetPropDetailWithPropId(details[i]->mId) : nullptr, -1, true, true);
  });
}
// Effects are drawn at the weapon's own rank here, so those it has not reached stay dark;
// ShowRaised shows them lit.
void WeaponFigures::Compare(AWeapon& weapon, const Ref<AWeapon>& other) {
  ShowCompared(weapon, other ? other->GetWeaponProperty() : nullptr);
  ShowBuffs(weapon);
}
void WeaponFigures::ShowRaised(AWeapon& weapon, AWeapon& before) {
  ShowCompared(weapon, before.GetWeaponProperty());
  const auto buffs = weapon.GetWeaponBuff().MWeaponBuffs, old = before.GetWeaponBuff().MWeaponBuffs;
  mBuffItems.Fill(buffs.size(), [&](WeaponBuffItem& cell, int i) {
    // Effects are matched by place. If there were 2 and now there are 3, the third gets null and
    // is marked as new. The pointer leads into the local list, so Compare must not keep it.
    cell.Compare(buffs[i], std::size_t(i) < old.size() ? &old[i] : nullptr);
  });
}
void WeaponFigures::ShowBuffs(const AWeapon& weapon) {
  const auto buffs = weapon.GetWeaponBuff().MWeaponBuffs;
  mBuffItems.Fill(buffs.size(), [&](WeaponBuffItem& cell, int i) { cell.InitWeaponBuff(buffs[i], weapon.Rank()); });
}
void WeaponFigures::PlayAnimation() {
  for (int i = 0; i < mPropertyList.Size(); ++i) mPropertyList[i].PlayAnimation(1);
}
