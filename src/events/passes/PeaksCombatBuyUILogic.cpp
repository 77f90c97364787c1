// Tracks that the mall doesn't sell: a pack each, with all that it brings.
#include "core/local_messages.h"
#include "core/scenes/effects_over.h"
#include "data/global/carnival/carnival_rewards.h"
#include "data/global/carnival/carnival_rules.h"
#include "engine/lang/localise.h"
#include "events/passes/pass.h"
#include "events/passes/shows.h"
#include "handlers/activities/carnival.h"
#include "messages/WARSHIP.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationGroup.h"
#include "ui/cells/currency_bars.h"
#include "ui/framework/screen.h"

// Offers up to two tracks of a pass side by side. OnOpen takes the number of the group, and
// ReloadDatas fills the texts, the packs and the best prize from it, again after each change of
// the pass that mChanges hears of. A pack keeps just the id of its track and looks the row up
// again when its button is pressed. The news that a track has opened goes to OnOpened, which shows
// what it brought.
class PeaksCombatBuyUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override {
    // Opened without a number, the page keeps the group it had.
    if (const int* group = param.TryGet<int>()) mGroup = *group;
  }
  void ReloadDatas() override;

 private:
  struct Pack : GUIGridCell {
    void Show(const StdInvitation& track);
    void OnBuy();
    int mTrack = 0;
    Child<Label> mName{this, "PackTitle"}, mState{this, "PackDesc"};
    Child<Texture> mBackground{this, "BgTexture"};
    GUIGrid<PrizeCell> mPrizes{this, "Grid", "RewardItem"};
    Click mBuy{this, "LockBtn", &Pack::OnBuy};
  };
  // The message must carry a Ref to a TInvitation, as the result is dereferenced directly.
  void OnOpened(const Any& track) { ShowOpenTrack(*track.Get<Ref<PROTO_CARNIVAL_PARTY::TInvitation>>()); }
  int mGroup = 0;
  Child<Label> mTitle{this, "Title", "ID_PeaksCombat_BuyTip"}, mName{this, "TitleName"}, mDesc{this, "TitleDesc"},
      mDesc2{this, "TitleDesc2"};
  Slot<BestPrize> mBest{this, "Best"};
  Slot<NewPlayerGoldDimaondUI> mMoney{this, "RoleCommon"};
  Slot<Pack> mPacks[2]{{this, "PackItem1"}, {this, "PackItem2"}};
  Click mCloseButton{this, "btnClose", &PeaksCombatBuyUILogic::Close};
  WhileShown mChanges{this, &PeaksCombatBuyUILogic::ReloadDatas, OnDelegateCarnivalInvationInfoUpdate,
                      OnDelegateCarnivalInvationInfo};
  WhileShown mTrackNews{this, &PeaksCombatBuyUILogic::OnOpened, MsgType_Logic, MsgCmd_Carnival_UnLockShow};
};
const TemplateOf<PeaksCombatBuyUILogic> kTemplate{"PeaksCombatBuyFrame"};

void PeaksCombatBuyUILogic::ReloadDatas() {
  const auto row = GetStdInvitationGroup(mGroup);
  if (!row) return;
  mName->text = Localise(row->Names);
  mDesc->text = Localise(row->UnLockTip1);
  mDesc2->text = Localise(row->UnLockTip2);
  mMoney->SetAllCurrency({WARSHIP::ECurrencyType_SuperDiamond, WARSHIP::ECurrencyType_Diamond});
  auto tracks = GetCarnivalInvitationsByLimitPreview(std::uint32_t(mGroup));
  const std::size_t shown = std::size(mPacks);
  // Keeps the last two in the order of the list: of three tracks the first is dropped.
  if (tracks.size() > shown) tracks.erase(tracks.begin(), tracks.end() - shown);   // those that are for sale
  for (std::size_t i = 0; i < shown; ++i) {
    // A pack without a track is hidden, and its old content stays unused until a later reload
    // fills it.
    mPacks[i]->SetRootActive(i < tracks.size());
    if (i < tracks.size()) mPacks[i]->Show(*tracks[i]);
  }
  mBest->Show(tracks);
}
void PeaksCombatBuyUILogic::Pack::OnBuy() {
  const auto track = GetMetaData<StdInvitation>(mTrack);
  // BuyTrack returning true ends it here. If it returns false, or the row is missing, this page
  // closes and the recharge page takes its place.
  if (track && BuyTrack(*track, IsSoldForCurrency(*track))) return;
  Owner<PeaksCombatBuyUILogic>().Close();
  OpenByName("RechargeUILogic");
}
void PeaksCombatBuyUILogic::Pack::Show(const StdInvitation& track) {
  mTrack = track.ID;
  // The lock of a track is read from the state of its reward at level 1. It takes an id because
  // the track named as a condition is tested the same way.
  const auto isLocked = [&](int id) {
    return StateOfLevel(std::uint32_t(track.invitationGroupID), std::uint32_t(id), 1) == LevelReward::Locked;
  };
  const bool isForSale = isLocked(track.ID);
  mName->text = track.name;
  GameUtil::ShowEffectOver(*mBackground, track.effect);
  mState.SetActive(!isForSale);
  // Seen when the track is open: one with a recharge was bought, one without is there for
  // everybody.
  mState->text = Localise(track.recharge > 0 ? "ID_PeaksCombat_HasBuy" : "ID_PeaksCombat_ForEverybody");
  mBuy.SetActive(isForSale);
  // UnlockCondition is the id of a track that has to be open first, 0 for none. With 7 there, the
  // button shows but stays disabled until track 7 is open.
  mBuy->isEnabled = !track.UnlockCondition || !isLocked(track.UnlockCondition);
  mBuy.SetText(PriceOfTrack(track, IsSoldForCurrency(track)));
  const auto items = GetStdInvitationAwardsAndBigSing(track.awardGroup, 0, true);
  mPrizes.Fill(items.size(), [&](PrizeCell& cell, int i) {
    cell.UpdateData(std::uint32_t(items[i].itemid), GameUtil::SpiltMoney(std::uint32_t(items[i].itemNum)));
  });
}
