// Rewards appear one after another; ships and officers then have their own show.
#include "ui/common/rewards/ItemToastUILogic.h"

#include "core/doors/lobby.h"
#include "core/lookups/items.h"
#include "data/global/crew/support_officers.h"
#include "data/global/ships/warships.h"
#include "data/tables/meta_data.h"
#include "engine/widgets/tween.h"
#include "tables/StdItem_Stuff.h"
#include "tables/StdWarship.h"
#include "ui/common/rewards.h"
#include "ui/framework/touch.h"

const TemplateOf<ItemToastUILogic> kTemplate{"ItemToastFrame"};

void ShowItemToast(const List<ToastData>& data, bool bIsheap) {
  auto& screen = GetUI<ItemToastUILogic>();
  // Must come before PushUI(), as the rewards are added there by this setting.
  screen.SetIsheap(bIsheap);
  PushUI(screen, data);
}

// Used by both reward screens. Only support officers and warships have a show of their own; for
// other items nothing happens.
void ShowSpecialItem(const StdItem_Stuff& item) {
  if (item.item_type == EItemType_SupportOfficer)
    OpenByName("SupportOfficerGetUILogic",
               List<Ref<PROTO_SUPPORT_OFFICER::TSupportOfficerData>>{
                   Datas<SupportOfficers>().GetSupportOfficerData(item.item_to_xxx_param1)});
  if (item.item_type != EItemType_Warship) return;
  Row<StdWarship>& waiting = Datas<Warships>().CackAppendWarship;   // another one goes on to wait for the lobby
  // The ship shown here is taken off the waiting place, so that it isn't shown once more.
  if (waiting && waiting->id == item.item_to_xxx_param1) waiting = {};
  ShowGetWarShip(GetMetaData<StdWarship>(item.item_to_xxx_param1));
}

void ItemToastUILogic::ShowUI(const Any& Param) {
  if (const auto* toasts = Param.TryGet<List<ToastData>>()) mRewards.Add(*toasts, mbIsheap);
  if (mRewards.main.empty()) return End();   // also when what covered them has gone
  Screen::ShowUI(Param);
  mGrid.Fill(0, [](ObtainToastItem&, int) {});
  mGrid.SetActive(false);   // a list on show would say that it is empty
  PlayLights();
}

// Stacking goes back to its default, and with mAppeared at 0 the rewards of the next opening all
// get their entrance.
void ItemToastUILogic::HideUI() {
  Screen::HideUI();
  mRewards.Clear();
  mAppeared = 0;
  mbIsheap = true;
}

void ItemToastUILogic::OnPushedAgain(const Any& Param) {
  mRewards.Add(Param.Get<List<ToastData>>(), mbIsheap);
  // While the lights run, adding is enough, because their end calls ShowRewards() for the whole
  // list. Later the grid must be filled again here.
  if (!AreLightsRunning()) ShowRewards();
}

// Built from the collected list and not from the parameter, so it also holds what joined after the
// opening.
List<Any> ItemToastUILogic::ToTellAgain(const Any&) const {
  List<ToastData> toasts;
  for (const ItemToastData& one : mRewards.main) toasts.push_back({.mItemToastData = one});
  return {toasts};
}

// The first touch cuts the lights short and brings the rewards; only one after that closes, by
// End(), so that the listeners hear of it.
void ItemToastUILogic::OnClose() { AreLightsRunning() ? RewardPanel::OnClose() : End(); }
void ItemToastUILogic::End() {
  Close();
  OnDelegateReceiveItemToastClickClose();
}

void ItemToastUILogic::ShowRewards() {
  // Only what is new makes an entrance. If 3 have appeared and 2 more come, old is 3 and mAppeared
  // becomes 5; cells 3 and 4 then enter as places 0 and 1.
  const int old = std::exchange(mAppeared, int(mRewards.main.size()));
  mGrid.SetActive(true);
  mGrid.Fill(mRewards.main.size(), [&](ObtainToastItem& cell, int i) {
    const ItemToastData& reward = mRewards.main[i];
    cell.UpdateData(reward.itemId, ToText(reward.mNumber));
    // A reward with a picture of its own, such as a pet, replaces the item's icon.
    if (!reward.picture.empty()) cell.TxtIcon()->path = reward.picture;
  });
  mGrid.ShowFromStart();   // by their size at rest
  for (int i = old; i < mGrid.Size(); ++i) mGrid[i].Appear(i - old);
}

void ItemToastUILogic::ObtainToastItem::Init() {
  GainedItem::Init();
  AddClickCallback(mRoot, {this, &ObtainToastItem::OnTap});
}
// A tap on an item that GetTipsShowType() gives a kind of tip for doesn't close the panel, nor
// does letting go after a hold.
void ItemToastUILogic::ObtainToastItem::OnTap() {
  const bool isBox = Item() && GameUtil::GetTipsShowType(Item()->id) != 0;
  if (!isBox && !WasHeld()) Owner<ItemToastUILogic>().OnClose();
}

// From larger to its size; what lies below the view is there at once.
void ItemToastUILogic::ObtainToastItem::Appear(int place) {
  constexpr int kSeen = 20;
  mEffect.SetActive(false);
  // The cell with index 19 is the last to grow; from 20 on they stand at their full size.
  if (Index() >= kSeen) return;
  mRoot->scale = glm::vec3(1.3f);
  SetAlphaOf(*mRoot, 0);
  auto& growth = TweenScale::Begin(*mRoot, 0.3f, glm::vec3(1));
  growth.onFinished = {this, &ObtainToastItem::OnTeenScaleFinished};
  // Both tweens get the same delay, so a cell fades in while it shrinks: place 0 starts after 0.2
  // seconds, place 4 after 0.6.
  growth.delay = TweenAlpha::Begin(*mRoot, 0.1f, 1).delay = 0.2f + 0.1f * float(place);
}

// The effect and the item's own show wait for this moment, so that they don't start on a cell that
// is still moving.
void ItemToastUILogic::ObtainToastItem::OnTeenScaleFinished() {
  mEffect.SetActive(Item()->effect_type == 1);
  ShowSpecialItem(*Item());
}
