// All figures come from the one choice, so that what is shown is what is sent.
#include "port/casting/NavalPortCastShipSelectMaterialUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/lookups/ship_names.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/widgets/tween.h"
#include "handlers/port/ship_casting.h"
#include "messages/PROTO_SOCIAL_CASTSHIP.h"
#include "tables/StdCastitem.h"
#include "tables/StdCastshipItemFilter.h"
#include "tables/StdCastsys.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWeapon.h"

// Gathers materials for one system of a ship and sends them. mChoice holds the whole choice: the
// cells change it through Choose and read it back in ShowCount, ShowProgress draws its sum, and
// Give sends its items. OnOpen has to come before ReloadDatas, because it sets the target by which
// the system and its materials are found. An empty owner in that target means the player's own
// ship and decides the material group, the texts and the message.
const TemplateOf<NavalPortCastShipSelectMaterialUILogic> kTemplate{"NavalPortCastShipSelectMaterialUI"};

void NavalPortCastShipSelectMaterialUILogic::OnOpen(const Any& param) {
  if (const auto* target = param.TryGet<CastTarget>()) mTarget = *target;
  mChoice.Clear();
  mFilter->SetQuietly("");
}

void NavalPortCastShipSelectMaterialUILogic::ReloadDatas() {
  const bool isHelper = !mTarget.owner.empty();
  const auto system = GetMetaData<StdCastsys>(int(mTarget.system));
  if (!system) return Close();
  // Taken out before mChoice is replaced, and chosen again on the new state of the system, so that
  // a reload doesn't lose what the player has entered.
  const auto chosen = mChoice.Items();
  mChoice = CastChoice(system, GetCastShipCastingSysInfo(mTarget.system, mTarget.ship), isHelper);
  for (const auto& item : chosen) mChoice.Choose(*GetMetaData<StdCastitem>(int(item.StdID)), int(item.Count));
  mTitle->text = isHelper ? Localise("ID_CastShip_Fans_MaterialTitel", system->castname) : ToText(system->castname);
  mOKButton.SetText(Localise(isHelper ? "ID_CastShip_FansHelp" : "ID_Member_Advanced"));
  const auto materials =
      RowsWhere(&StdCastitem::CastitemGroupId, isHelper ? system->FansItemGroupId : system->SelfItemGroupid);
  mMaterials.Fill(materials.size(), [&](CastingShipMaterialItem& cell, int i) { cell.Show(materials[i]); });
  mFilter->items.clear();
  for (const auto& filter : EveryRow<StdCastshipItemFilter>()) mFilter->items.push_back(ToText(filter->name));
  // A filter that is still on the list stays chosen. The value has to be one of the items, as
  // OnClickSelectAllButton finds its row by this text.
  if (!mFilter->items.empty() && !mFilter->items.Contains(mFilter->Value())) mFilter->SetQuietly(mFilter->items[0]);
  ShowProgress();
}
void NavalPortCastShipSelectMaterialUILogic::ShowProgress() {
  mProgressLabel->text =
      Localise(mTarget.owner.empty() ? "ID_CastShip_CastSelfProgress" : "ID_CastShip_CastFansProgress", mChoice.Now(),
               mChoice.Target());
  // The share comes in ten-thousandths: 2500 fills a quarter of the bar.
  mProgress->Set(float(ShareOfCast(mChoice.Now(), mChoice.Target())) / 10'000);
}

// Asks for all that is held of each material whose quality lies within the filter's limits, both
// inclusive: with limits 2 and 4, a quality of 4 is taken and 5 is passed over.
void NavalPortCastShipSelectMaterialUILogic::OnClickSelectAllButton() {
  const auto filter = FirstRow<StdCastshipItemFilter>([&](auto& row) { return ToText(row.name) == mFilter->Value(); });
  if (!filter) return;
  const auto system = GetMetaData<StdCastsys>(int(mTarget.system));
  for (const auto& item : RowsWhere(&StdCastitem::CastitemGroupId,
                                    mTarget.owner.empty() ? system->SelfItemGroupid : system->FansItemGroupId))
    if (item->quality >= filter->lowerlimit && item->quality <= filter->toplimit) mChoice.Choose(*item, HeldOf(*item));
  // The rows are the same as before, so only the counts are drawn anew.
  for (int i = 0; i < mMaterials.Size(); ++i) mMaterials[i].ShowCount();
  ShowProgress();
}
void NavalPortCastShipSelectMaterialUILogic::OnClickOKButton() {
  if (mChoice.Items().empty()) return ShowToast(Localise("ID_CastShip_NoCastItem"));
  const int paid = mChoice.PaidPieces();
  ShowDialog(DialogData(paid ? Localise("ID_CastShip_HaveGold_Tips", paid, mChoice.Value())
                             : Localise("ID_CastShip_NotGold_Tips", mChoice.Value()),
                        Localise("ID_OK"), {this, &NavalPortCastShipSelectMaterialUILogic::Give},
                        Localise("ID_Cancel")));
}
// Runs once the question is answered with OK, and reads mChoice then, not as it was when the
// dialog opened.
void NavalPortCastShipSelectMaterialUILogic::Give() {
  const std::uint32_t ship = mTarget.ship->CastshipStdID;
  if (mTarget.owner.empty())
    SendToServerCastShipSelfCasting(ship, mTarget.system, mChoice.Items());
  else
    SendToServerCastShipFansCasting(mTarget.owner, ship, mTarget.system, mChoice.Items());
  Close();
}

// A material

NavalPortCastShipSelectMaterialUILogic::CastingShipMaterialItem::CastingShipMaterialItem()
    : ItemCell({.icon = "ItemIcon",
                .name = "ItemName",
                .count = "ItemCount",
                .star = "Star?",
                .limit = "LimitTime?",
                .limitValue = "LimitTimeValue?"}) {}
void NavalPortCastShipSelectMaterialUILogic::CastingShipMaterialItem::Init() {
  ItemCell::Init();
  mInput->onLeave += {this, &CastingShipMaterialItem::OnSubmitInputValue};
}
void NavalPortCastShipSelectMaterialUILogic::CastingShipMaterialItem::Show(const Row<StdCastitem>& item) {
  mCastItem = item;
  const auto& choice = Owner<NavalPortCastShipSelectMaterialUILogic>().mChoice;
  // Cells are filled again with other rows, so the mark of the last one is hidden first; it would
  // otherwise stay if ShowItem finds nothing.
  mShipType.SetActive(false);
  if (ShowItem(std::uint32_t(item->linkitem), ToText(HeldOf(*item)))) {
    mFrame->spriteName = GameUtil::GoodsFrame(Item()->item_quality);
    const bool isWeapon = Item()->item_type == EItemType_Weapon;
    // For a weapon the ship type comes from its StdWeapon row; other items, and a weapon without
    // such a row, use their own warship_type.
    const auto weapon = isWeapon ? FindMetaData<StdWeapon>(Item()->item_to_xxx_param1) : Row<StdWeapon>();
    mShipType->spriteName = GameUtil::GetUIShipType(weapon ? weapon->WarshipType1 : Item()->warship_type, 0);
    mShipType.SetActive(isWeapon || Item()->item_type == EItemType_Member);
  }
  // A material of which none is held stays in the list, but pale.
  SetAlphaOf(*mRoot, HeldOf(*item) ? 1 : 0.45f);
  mSigleValue->text = item->CostCountUnit > 1 ? Localise("ID_CastShip_CostCountUnit", item->CostCountUnit)
                                              : Localise("ID_CastShip_SigleCastNum");
  mSigleValueNum->text = ToText(choice.UnitValue(*item));
  ShowCount();
}
void NavalPortCastShipSelectMaterialUILogic::CastingShipMaterialItem::ShowCount() {
  mInput->SetQuietly(ToText(Owner<NavalPortCastShipSelectMaterialUILogic>().mChoice.CountOf(mCastItem->Id)));
}
// The buttons and the input all change the choice through here. The count is read back from
// mChoice afterwards, since it can differ from the one asked for.
void NavalPortCastShipSelectMaterialUILogic::CastingShipMaterialItem::Choose(int count) {
  auto& screen = Owner<NavalPortCastShipSelectMaterialUILogic>();
  screen.mChoice.Choose(*mCastItem, count);
  ShowCount();
  screen.ShowProgress();
}

// A unit; after each two seconds more that it is held, one more at once.
int NavalPortCastShipSelectMaterialUILogic::CastingShipMaterialItem::Step(const HeldButton& button) const {
  // With a unit of 5, a press of 2.9 seconds gives 1.9 / 2, cut to 0, so one unit, 5; after 5
  // seconds it is 4 / 2 = 2 more, so 15.
  return mCastItem->CostCountUnit * (1 + int(std::max(0.f, button.HeldSeconds() - 1) / 2));
}
void NavalPortCastShipSelectMaterialUILogic::CastingShipMaterialItem::OnAdd() {
  Choose(Owner<NavalPortCastShipSelectMaterialUILogic>().mChoice.CountOf(mCastItem->Id) + Step(mAddButton));
}
// The difference can fall below zero, as in 5 - 10 = -5, and goes to mChoice as it is.
void NavalPortCastShipSelectMaterialUILogic::CastingShipMaterialItem::OnMinus() {
  Choose(Owner<NavalPortCastShipSelectMaterialUILogic>().mChoice.CountOf(mCastItem->Id) - Step(mMinusButton));
}
void NavalPortCastShipSelectMaterialUILogic::CastingShipMaterialItem::OnMax() { Choose(HeldOf(*mCastItem)); }
// Text that is no number asks for 0, as the reset button does. A minus sign is dropped: "-12" asks
// for 12.
void NavalPortCastShipSelectMaterialUILogic::CastingShipMaterialItem::OnSubmitInputValue() {
  Choose(std::abs(ParseOrZero(mInput->Value())));
}
