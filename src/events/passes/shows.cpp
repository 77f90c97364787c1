// Three pop-ups over whatever screen of passes is open.
#include "events/passes/shows.h"

#include "data/global/carnival/carnival_rewards.h"
#include "data/global/carnival/carnival_rules.h"
#include "engine/lang/localise.h"
#include "events/passes/pass.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitation.h"
#include "ui/cells/GainedItem.h"
#include "ui/common/OneByOne.h"
#include "ui/common/PopUp.h"

namespace {
// Opens three pop-ups: levels gained, a track opened, and prizes received. The functions at the
// end pack what each needs into the parameter, and OnOpen takes it out by its exact type, doing
// nothing if the type differs. The pop-up for levels joins a new rise to the one still on the
// screen, while the other two are built on OneByOne. Only the level before the rise is carried
// along; the present one is read from the pass when the rows are drawn.
struct Rise {
  int group = 0, before = 0;   // the level that he had
};
}

class PeaksCombatRewardLevelUpShowLogic : public PopUp {
 public:
  void OnOpen(const Any& param) override {
    if (const Rise* rise = param.TryGet<Rise>()) Add(*rise);
  }
  void OnPushedAgain(const Any& param) override { ShowUI(param); }
  void ReloadDatas() override;

 private:
  void Add(const Rise& rise) {   // to one that he still reads
    // Both tests are needed: a rise already closed has been read, and the levels of another pass
    // can't be joined to this one.
    const bool isOne = IsVisible() && mRise.group == rise.group;
    // If 3 to 5 is still shown when a rise from 5 comes, the lower start, 3, is kept. With the
    // pass now at 6, the rows cover 3 to 6 and nothing unread is lost.
    mRise = {rise.group, isOne ? std::min(mRise.before, rise.before) : rise.before};
  }
  void OnBuy() {
    Close();
    OpenPassPurchase(mRise.group);
  }
  Rise mRise;
  Child<Label> mTitle{this, "LevelUpDesc1", "ID_PeaksCombat_LevelShow"},
      mLevelDesc{this, "UpLevelDesc", "ID_PeaksCombat_Level"};
  Child<Label> mLevel{this, "UpLevel"}, mTip{this, "CloseTip", "ID_PeaksCombat_CloseTip"};
  GUIGrid<PassRow> mRows{this, "Rows", "Row"};
  Click mBuyButton{this, "UnLockBtn", &PeaksCombatRewardLevelUpShowLogic::OnBuy, "ID_PeaksCombat_GoBuy"};
  Click mMask{this, "Mask", &PeaksCombatRewardLevelUpShowLogic::Close};
};
const TemplateOf<PeaksCombatRewardLevelUpShowLogic> kLevels{"PeaksCombatLevelUpFrame"};

void PeaksCombatRewardLevelUpShowLogic::ReloadDatas() {
  const auto group = std::uint32_t(mRise.group);
  const auto pass = Datas<Carnival>().GetCarnivalInviationInfo(group);
  // A pass that isn't known counts as level 0.
  const int level = pass ? int(pass->Level) : 0;
  mLevel->text = ToText(level);
  const auto tracks = GetCarnivalInvitationsByLimitPreview(group);
  bool isAnyLocked = false;
  mRows.Fill(tracks.size(), [&](PassRow& row, int i) {
    // The state at the level just reached picks the title: one text for a locked track, another
    // for an open one.
    const bool isLocked = StateOfLevel(group, std::uint32_t(tracks[i]->ID), level) == LevelReward::Locked;
    isAnyLocked |= isLocked;
    row.Show(*tracks[i], mRise.before, level,
             Localise(isLocked ? "ID_PeaksCombat_LevelRewardTip" : "ID_PeaksCombat_LevelReward", tracks[i]->name));
  });
  // Buying is offered only while at least one track is locked; the flag is gathered as the rows
  // are filled, so this must come after them.
  mBuyButton.SetActive(isAnyLocked);
}

class PeaksCombatUnLockUILogic : public OneByOne<PopUp> {
 public:
  void OnOpen(const Any& param) override {
    // The type must be int, as ShowOpenTrack passes it; with any other, or an ID without a row,
    // the text is left as it was.
    const int* id = param.TryGet<int>();
    const auto track = id ? GetMetaData<StdInvitation>(*id) : Row<StdInvitation>();
    if (track) mDesc->text = Localise("ID_PeaksCombat_UnLockShowTip", track->name);
  }

 private:
  Child<Label> mDesc{this, "Desc2"}, mTip{this, "Desc", "ID_PeaksCombat_CloseTip"};
  Click mMask{this, "Mask", &PeaksCombatUnLockUILogic::Close};
};
const TemplateOf<PeaksCombatUnLockUILogic> kOpened{"PeaksCombatUnLockFrame"};

class PeaksCombatRewardShowLogic : public OneByOne<PopUp> {
 public:
  void OnOpen(const Any& param) override {
    const auto* prizes = param.TryGet<List<CarnivalBigSignData>>();
    // Without a list the grid isn't touched; an empty list fills it with no cells.
    if (!prizes) return;
    mPrizes.Fill(prizes->size(), [&](PrizeCell& cell, int i) {
      const auto& prize = (*prizes)[i];
      cell.UpdateData(std::uint32_t(prize.itemid), GameUtil::SpiltMoney(std::uint32_t(prize.itemNum)));
    });
  }

 private:
  Child<Label> mTitle{this, "Desc2", "ID_PeaksCombat_RewardShowTitle"}, mTip{this, "Desc", "ID_PeaksCombat_CloseTip"};
  GUIGrid<GainedItem<PrizeCell>> mPrizes{this, "RewardsGrid", "RewardItem"};
  Click mMask{this, "Mask", &PeaksCombatRewardShowLogic::Close};
};
const TemplateOf<PeaksCombatRewardShowLogic> kPrizes{"PeaksCombatRewardShowFrame"};

void ShowNewPassLevels(int group, int before) { Open<PeaksCombatRewardLevelUpShowLogic>(Rise{group, before}); }
void ShowOpenTrack(const PROTO_CARNIVAL_PARTY::TInvitation& track) {
  // The cast matters: OnOpen looks for an int and would not find the ID under another type.
  Open<PeaksCombatUnLockUILogic>(int(track.InvitationId));
}
void ShowPassPrizes(const List<CarnivalBigSignData>& prizes) { Open<PeaksCombatRewardShowLogic>(prizes); }
