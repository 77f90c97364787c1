// Three pop-ups over whatever screen of passes is open.
#include "events/passes/shows.h"

#include "data/global/carnival/carnival_rewards.h"
#include "data/global/carnival/carnival_rules.h"
#include "engine/lang/localise.h"
#include "events/passes/pass.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitation.h"
#include "ui/common/PopUp.h"

class PeaksCombatRewardLevelUpShowLogic : public PopUp {
 public:
  void ShowUI(const Any& param) override {
    if (const int* group = param.TryGet<int>()) mGroup = *group;
    PopUp::ShowUI(param);
  }
  void ReloadDatas() override;

 private:
  void OnBuy() {
    Close();
    OpenPassPurchase(mGroup);
  }
  int mGroup = 0;
  Child<Label> mTitle{this, "LevelUpDesc1", "ID_PeaksCombat_LevelShow"},
      mLevelDesc{this, "UpLevelDesc", "ID_PeaksCombat_Level"};
  Child<Label> mLevel{this, "UpLevel"}, mTip{this, "CloseTip", "ID_PeaksCombat_CloseTip"};
  GUIGrid<PassRow> mRows{this, "Rows", "Row"};
  Click mBuyButton{this, "UnLockBtn", &PeaksCombatRewardLevelUpShowLogic::OnBuy, "ID_PeaksCombat_GoBuy"};
  Click mMask{this, "Mask", &PeaksCombatRewardLevelUpShowLogic::Close};
};
const TemplateOf<PeaksCombatRewardLevelUpShowLogic> kLevels{"PeaksCombatLevelUpFrame"};

void PeaksCombatRewardLevelUpShowLogic::ReloadDatas() {
  const auto pass = Datas<Carnival>().GetCarnivalInviationInfo(std::uint32_t(mGroup));
  const int level = pass ? int(pass->Level) : 0, before = Datas<Carnival>().GetLastCarnivalLevel(std::uint32_t(mGroup));
  mLevel->text = ToText(level);
  const auto tracks = GetCarnivalInvitationsByLimitPreview(std::uint32_t(mGroup));
  bool isAnyLocked = false;
  mRows.Fill(tracks.size(), [&](PassRow& row, int i) {
    const bool isLocked =
        StateOfLevel(std::uint32_t(mGroup), std::uint32_t(tracks[i]->ID), level) == LevelReward::Locked;
    isAnyLocked |= isLocked;
    row.Show(*tracks[i], before, level,
             Localise(isLocked ? "ID_PeaksCombat_LevelRewardTip" : "ID_PeaksCombat_LevelReward", tracks[i]->name));
  });
  mBuyButton.SetActive(isAnyLocked);
}

class PeaksCombatUnLockUILogic : public PopUp {
 public:
  void ShowUI(const Any& param) override {
    PopUp::ShowUI(param);
    const int* id = param.TryGet<int>();
    const auto track = id ? GetMetaData<StdInvitation>(*id) : Row<StdInvitation>();
    if (track) mDesc->text = Localise("ID_PeaksCombat_UnLockShowTip", track->name);
  }

 private:
  Child<Label> mDesc{this, "Desc2"}, mTip{this, "Desc", "ID_PeaksCombat_CloseTip"};
  Click mMask{this, "Mask", &PeaksCombatUnLockUILogic::Close};
};
const TemplateOf<PeaksCombatUnLockUILogic> kOpened{"PeaksCombatUnLockFrame"};

class PeaksCombatRewardShowLogic : public PopUp {
 public:
  void ShowUI(const Any& param) override {
    PopUp::ShowUI(param);
    const auto* prizes = param.TryGet<List<CarnivalBigSignData>>();
    if (!prizes) return;
    mPrizes.Fill(prizes->size(), [&](PrizeCell& cell, int i) {
      const auto& prize = (*prizes)[i];
      cell.UpdateData(std::uint32_t(prize.itemid), GameUtil::SpiltMoney(std::uint32_t(prize.itemNum)));
    });
  }

 private:
  Child<Label> mTitle{this, "Desc2", "ID_PeaksCombat_RewardShowTitle"}, mTip{this, "Desc", "ID_PeaksCombat_CloseTip"};
  GUIGrid<PrizeCell> mPrizes{this, "RewardsGrid", "RewardItem"};
  Click mMask{this, "Mask", &PeaksCombatRewardShowLogic::Close};
};
const TemplateOf<PeaksCombatRewardShowLogic> kPrizes{"PeaksCombatRewardShowFrame"};

void ShowNewPassLevels(int group) { Open<PeaksCombatRewardLevelUpShowLogic>(group); }
void ShowOpenTrack(const PROTO_CARNIVAL_PARTY::TInvitation& track) {
  Open<PeaksCombatUnLockUILogic>(int(track.InvitationId));
}
void ShowPassPrizes(const List<CarnivalBigSignData>& prizes) { Open<PeaksCombatRewardShowLogic>(prizes); }
