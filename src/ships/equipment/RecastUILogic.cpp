// Lets the player choose two weapons, and shows what their recast costs.
#include "ships/equipment/RecastUILogic.h"

#include "core/device/path_manager.h"
#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_grades.h"
#include "data/global/player/money.h"
#include "data/global/ships/recasts.h"
#include "data/global/ships/weapons.h"
#include "ships/equipment/NavalPortWeaponUpSelectUILogic.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWeapon.h"
#include "ui/common/help.h"

// Keeps the ids of two weapons, mFrom and mTo, and draws the whole page from them in ReloadDatas.
// Choosing a weapon on either side changes the ids in a callback and redraws. The recast button
// checks that both are set, asks for confirmation and then sends them. Success comes back through
// OnRecast, which redraws and starts the flicker and a timer, and when that runs out Reset empties
// both sides.
const TemplateOf<RecastUILogic> kTemplate{"RecastFrame"};

static Ref<AWeapon> WeaponOf(std::uint32_t id) { return Datas<Weapons>().GetWeapon(int(id)); }

void RecastUILogic::OnOpen(const Any&) {
  mLeft->mTitle->text = Localise("ID_StdWeaponRecoin_Chongzhu002");
  mRight->mTitle->text = Localise("ID_StdWeaponRecoin_Chongzhu003");
  mFrom = mTo = 0;
  mFlicker.SetActive(false);
}

void RecastUILogic::ReloadDatas() {
  const Ref<AWeapon> from = WeaponOf(mFrom), to = WeaponOf(mTo);
  mLeft->Show(from);
  mRight->Show(to);
  // The costs depend on the target alone, so they are shown even while the source is still to be
  // chosen. Without a target the list is empty and the grid gets no cells.
  const List<CostItem> costs = to ? CostOfRecast(*to) : List<CostItem>();
  mCosts.Fill(costs.size(), [&](RecastlMaterialItem& cell, int i) { cell.RefreshMaterial(costs[i]); });
  mRecast->normalSprite = from && to ? "primary" : "secondary";
}

void RecastUILogic::Side::Show(const Ref<AWeapon>& weapon) {
  const auto row = weapon ? weapon->GetStdWeapon() : Row<StdWeapon>();
  mNull.SetActive(!row);
  mHave.SetActive(bool(row));
  if (!row) return;
  const int level = int(weapon->Level()), stars = row->weapon_star;
  mIcon->path = PathManager::GetItemIconPath(row->icon_id);
  mRank->spriteName = GameUtil::GetWeaponRankSprite(int(weapon->Rank()), stars);
  mLevel->text = Format("{0}{1}{2}", PlayerShipHelper::GetRankColor(level, stars, 0), Localise("ID_Rank_Level"), level);
}
void RecastUILogic::RecastlMaterialItem::RefreshMaterial(const CostItem& cost) {
  const auto item = FindMetaData<StdItem_Stuff>(cost.itemId);
  if (!item) return;
  mName->text = item->item_name;
  mCount->text = HeldOfNeeded(cost);
  mStuffIcon->path = GameUtil::GetItemTexture2DPath(item);
}

// Another source takes the target along: it may not suit her.
void RecastUILogic::OnClickSelectWeapon(const Side& side) {
  const bool isLeft = &side == &*mLeft;
  Open<NavalPortWeaponUpSelectUILogic>(WeaponChoice{isLeft ? WeaponChoice::HandsOn : WeaponChoice::TakesOver,
                                                    [this, isLeft](std::uint32_t weapon) {
                                                      if (isLeft) mFrom = weapon;
                                                      // With 5 and 8 chosen, picking 7 on the left gives 7
                                                      // and 0, while picking 9 on the right gives 5 and 9.
                                                      mTo = isLeft ? 0 : weapon;
                                                      ReloadDatas();
                                                    },
                                                    mFrom});
}

void RecastUILogic::OnRecastl() {
  if (!mFrom && !mTo) return ShowToast(Localise("ID_StdWeaponRecoin_Chongzhu0015"));
  if (!mFrom || !mTo)
    return ShowToast(Localise(mFrom ? "ID_StdWeaponRecoin_Chongzhu0014" : "ID_StdWeaponRecoin_Chongzhu0013"));
  // Both ids are copied into the dialog's action, so what is sent is the pair that stood there
  // when the button was pressed, whatever the fields hold by then.
  ShowDialog(DialogData(Localise("ID_StdWeaponRecoin_Chongzhu004"), Localise("ID_OK"),
                        {this, [from = mFrom, to = mTo] { OnSendToServerWeaponRecoin(from, to); }},
                        Localise("ID_Cancel")));
}
void RecastUILogic::OnClickHelpButton() { ShowHelp("ID_StdWeaponRecoin_Chongzhu005"); }

void RecastUILogic::OnRecast() {
  ReloadDatas();
  // Reset takes the active flicker as its sign that there is something to clear. OnOpen turns it
  // off, so a timer left from an earlier visit does not wipe a new choice.
  mFlicker.SetActive(true);
  RegisteAndStartTimer(1.7f, {this, &RecastUILogic::Reset});
}
void RecastUILogic::Reset() {
  if (!mFlicker.IsActive()) return;   // another visit has begun
  mFrom = mTo = 0;
  mFlicker.SetActive(false);
  ReloadDatas();
}
