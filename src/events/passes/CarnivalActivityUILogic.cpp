// The carnival's pass: the season's pass in another dress, with packs of levels and a preview track by track. The
// peaks' and the ladder's passes have tabs here, and frames of their own.
#include "core/lookups/global_variables.h"
#include "core/lookups/items.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/dates.h"
#include "data/global/activities/activity_entries.h"
#include "data/global/carnival/carnival_rewards.h"
#include "data/global/carnival/carnival_rules.h"
#include "data/global/carnival/open_combat_param.h"
#include "data/global/carnival/war_orders.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/records.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "events/passes/InvationCostDialogUILogic.h"
#include "events/passes/PassScreen.h"
#include "messages/PROTO_ACTIVITY.h"
#include "messages/PROTO_CARNIVAL_PARTY.h"
#include "tables/StdInvitation.h"
#include "tables/StdInvitationAward.h"
#include "tables/StdInvitationGroup.h"
#include "tables/StdLevelPackage.h"
#include "ui/common/PopUp.h"

// Sells packs of levels for one pass. OnOpen takes the group, ShowUI asks the server for the level
// packs, and mChanges redraws the cells when their numbers arrive or change.
class BuyCarnivalInvationUILogic : public PopUp {
 public:
  void OnOpen(const Any& param) override {
    if (const int* group = param.TryGet<int>()) mGroup = *group;
  }
  void ShowUI(const Any& param) override {
    PopUp::ShowUI(param);
    SendServerCarnivalListInfo(PROTO_CARNIVAL_PARTY::eLevelPackage);
  }
  void ReloadDatas() override {
    const auto packages = GetCarnivalLevelPackages(mGroup);
    mPackages.Fill(packages.size(), [&](Package& cell, int i) { cell.Show(*packages[i]); });
  }

 private:
  struct Package : GUIGridCell {
    void Show(const StdLevelPackage& package);
    void OnBuy() { SendServerBuyCarnivalBuyLevel(std::uint32_t(mPackage), 1); }
    // Kept by Show for OnBuy, which has no row at hand.
    int mPackage = 0;
    Child<Texture> mIcon{this, "ItemIcon"};
    Child<Label> mName{this, "ItemName"}, mLimit{this, "ItemDesc"};
    Child<Sprite> mCurrency{this, "Buy/MoneyType"};
    Click mBuy{this, "Buy", &Package::OnBuy};
  };
  int mGroup = 0;
  Child<Label> mTitle{this, "Title", "ID_CarnivalInvation_BuyLevelTitle"};
  GUIGrid<Package> mPackages{this, "DragArea", "Item"};
  Click mCloseButton{this, "CloseButton", &BuyCarnivalInvationUILogic::Close};
  WhileShown mChanges{this, &BuyCarnivalInvationUILogic::ReloadDatas, OnDelegateCarnivalBuyLevelInfo,
                      OnDelegateCarnivalBuyLevelInfoUpdate};
};
const TemplateOf<BuyCarnivalInvationUILogic> kPackages{"BuyCarnivalInvationFrame"};

void BuyCarnivalInvationUILogic::Package::Show(const StdLevelPackage& package) {
  // 0 picks the text for a limit over the whole pass and 1 the one for a daily limit. Any other
  // value leaves the label empty.
  enum { InAll, EachDay };   // buyType
  mPackage = package.ID;
  const auto bought =
      Datas<::Carnival>().GetCarnivalBuyLevelInfoNum(std::uint32_t(package.invitationGroup), std::uint32_t(package.ID));
  mIcon->path = GameUtil::GetItemIcon(package.item);
  mName->text = ToText(package.name) + ToText(package.text);
  mLimit->text = package.buyType == InAll     ? Localise("ID_CarnivalIvation_BuyLevelLimit", bought, package.count)
                 : package.buyType == EachDay ? Localise("ID_CarnivalIvation_BuyLevelDay", bought, package.count)
                                              : "";
  mCurrency->spriteName = GameUtil::GetNewCurrencyIcon(package.consume_type);
  mBuy.SetText(ToText(package.consume_num));
}

// Leafs through the tracks of one pass. The arrows just move mTrack and redraw; ReloadDatas brings
// the number back into range and decides which arrows are shown.
class CarnivalInvationPreviewLogic : public Screen {
 public:
  void OnOpen(const Any& param) override {
    // std::exchange stores the new group and returns the old one. Opened again for the same pass,
    // the window stays at the track last looked at; another pass starts at its first track.
    if (const int* group = param.TryGet<int>(); group && std::exchange(mGroup, *group) != *group) mTrack = 0;
  }
  void ReloadDatas() override;

 private:
  void OnLeft() {
    --mTrack;
    ReloadDatas();
  }
  void OnRight() {
    ++mTrack;
    ReloadDatas();
  }
  static void Show(PrizeCell& cell, const CarnivalBigSignData& item) {
    cell.UpdateData(std::uint32_t(item.itemid), GameUtil::SpiltMoney(std::uint32_t(item.itemNum)));
  }
  // Takes its list by value because it sorts and shortens it: 20, 10, 20 become "10/20". The sort
  // has to come first, as std::unique removes only neighbouring repeats.
  static std::string TextOf(List<int> levels) {   // "10/20/30"
    std::sort(levels.begin(), levels.end());
    levels.erase(std::unique(levels.begin(), levels.end()), levels.end());
    std::string text;
    for (const int level : levels) text += (text.empty() ? "" : "/") + ToText(level);
    return text;
  }
  int mGroup = 0, mTrack = 0;
  Child<Label> mTitle{this, "Title", "ID_Carnival_InvationPreview"}, mName{this, "CarnivalNameLabel"};
  Child<Label> mText{this, "PackDesc"}, mLevels{this, "PreDescLabel"};
  Child<Texture> mArt{this, "CarnivalSp"};
  struct GreatPrize : PrizeCell {
    Child<Label> mLevels{this, "Levels"};
  };
  GUIGrid<GreatPrize> mGreat{this, "Special", "PreviewItem"};
  GUIGrid<PrizeCell> mPrizes{this, "Grid", "PreviewItem"};
  Click mLeft{this, "LeftArrow", &CarnivalInvationPreviewLogic::OnLeft};
  Click mRight{this, "RightArrow", &CarnivalInvationPreviewLogic::OnRight};
  Click mCloseButton{this, "CloseButton", &CarnivalInvationPreviewLogic::Close};
};
const TemplateOf<CarnivalInvationPreviewLogic> kPreview{"CarnivalInivationPreviewFarme"};

void CarnivalInvationPreviewLogic::ReloadDatas() {
  const auto tracks = GetCarnivalInvitationsByLimitPreview(std::uint32_t(mGroup));
  // The inner max keeps the upper bound at 0 when there are no tracks; std::clamp must not get an
  // upper bound below the lower one.
  mTrack = std::clamp(mTrack, 0, std::max(int(tracks.size()) - 1, 0));
  // Both arrows are set before the early return, so that they are hidden when there are no tracks.
  mLeft.SetActive(mTrack > 0);
  mRight.SetActive(mTrack + 1 < int(tracks.size()));
  if (tracks.empty()) return;
  const StdInvitation& track = *tracks[mTrack];
  List<CarnivalBigSignData> great;
  // Signs 1 and 2 make up the great prizes, in that order. Sign 0 fills the plain grid at the end.
  for (const int sign : {1, 2})
    for (const auto& item : GetStdInvitationAwardsAndBigSing(track.awardGroup, sign, false)) great.push_back(item);
  List<int> levels;
  // One line names the levels of all great prizes together; TextOf drops a level that two of them
  // share.
  for (const auto& item : great) levels.insert(levels.end(), item.level.begin(), item.level.end());
  mName->text = track.name;
  mText->text = ToText(track.text);
  mLevels->text = great.empty() ? "" : Localise("ID_CarnivalInvation_PreviewLevel", TextOf(levels));
  mArt->path = Format("Gui/Textures/pass_{0}", mGroup);
  mGreat.Fill(great.size(), [&](GreatPrize& cell, int i) {
    Show(cell, great[i]);
    // With a single great prize the line above already gives its levels, so the cell shows none.
    cell.mLevels->text = great.size() > 1 ? Localise("ID_UtilityLV_1", TextOf(great[i].level)) : "";
  });
  const auto prizes = GetStdInvitationAwardsAndBigSing(track.awardGroup, 0, false);
  mPrizes.Fill(prizes.size(), [&](PrizeCell& cell, int i) { Show(cell, prizes[i]); });
}

// Adds a greeting, a row of balloons for experience and the tabs of other passes to PassScreen.
// The overrides below tell the base which passes have tabs, how its pages are called and what its
// buttons open, all for the current mGroup.
class CarnivalActivityUILogic : public PassScreen {
 public:
  CarnivalActivityUILogic() : PassScreen(Levels) {}
  void OnOpen(const Any& param) override {
    constexpr int kWelcome = 8;   // of StdUiSound
    UISoundPlayer::PlayUISound(kWelcome);
    PassScreen::OnOpen(param);
  }
  void ReloadDatas() override {
    PassScreen::ReloadDatas();
    const auto pass = Datas<::Carnival>().GetCarnivalInviationInfo(std::uint32_t(mGroup));
    const auto row = GetStdInvitationGroup(mGroup);
    // Having every great prize goes before the pass's own greeting, and the general welcome is
    // left for a group without a row.
    mGreeting->text = HasEveryGreatPrize(mGroup) ? Localise("ID_CarnivalInvation_NoneRewardTips")
                      : row                      ? Localise(row->Describe)
                                                 : Localise("ID_Yaoqinghan_Huanyingyu");
    // One balloon for each point in ExpPoints, kept between 1 and 10: with ExpPoints at 5 and Exp
    // at 3, the first three of five are full. Without a row there are ten, and without pass data
    // none is full.
    mBalloons.Fill(std::size_t(row ? std::clamp(row->ExpPoints, 1, 10) : 10),
                   [&](Balloon& balloon, int i) { balloon.mFull.SetActive(pass && int(pass->Exp) > i); });
  }
  // Covers the signs 1 and 2, which the preview puts among its great prizes.
  bool IsGreat(const StdInvitationAward& award) const override { return award.showSign > 0; }
  void OfferTrack(const StdInvitation& track) const override {   // unless the mall sells it
    IsPassInMall(mGroup) ? PassScreen::OfferTrack(track) : InvationCostDialogUILogic::Ask(Row<StdInvitation>(&track));
  }

 private:
  struct Balloon : GUIGridCell {
    Node mFull{this, "Full"};
  };
  List<int> Passes() const override {   // the others are there by the calendar, whatever the server has told of them
    using namespace FunctionPreviewHelper;
    List<int> passes;
    for (const auto& group : Datas<::Carnival>().GetCarnivalInviationGroupsByType(kLobbyPasses))
      if (const int id = int(group->GroupID); id != kLadderPass && id != SeasonPass()) passes.push_back(id);
    if (GetIsFunctionVisible(PeaksBattle) && PeaksPass()) passes.push_back(SeasonPass());
    if (GetIsFunctionUnlock(TianTi) && LadderPass()) passes.push_back(kLadderPass);
    return passes;
  }
  std::string Dates() const override;
  std::string NameOf(Page page) const override;
  std::string Help() const override { return "ID_CarnivalInvation_Help"; }
  void OnPass(int tab) override {
    // The list is built anew at each touch, so its order has to match the one that the tabs were
    // made from.
    const int group = Passes()[tab];
    if (group != kLadderPass && group != SeasonPass()) return PassScreen::OnPass(tab);
    Close();
    // The shared frame is for the ladder's pass alone, and just while PassStyle is 0. The season's
    // pass goes to PeaksCombatUILogic whatever the variable says.
    const bool isTogether = group == kLadderPass && GameUtil::GetStdGlobalVariablesInt(Variable::PassStyle) == 0;
    OpenByName(isTogether ? "IntegrationWarorderUILogic" : "PeaksCombatUILogic", OpenCombatParam{.groupId = group});
  }
  void OnAddLevels() override { Open<BuyCarnivalInvationUILogic>(mGroup); }
  void OnPreview() override { Open<CarnivalInvationPreviewLogic>(mGroup); }
  void OnRanking() override { OpenByName("CarnivalActivityRankUILogic", mGroup); }
  void OnUnlock() override {   // the first track that he hasn't got
    const auto tracks = GetCarnivalInvitationsByLimitPreview(std::uint32_t(mGroup));
    const auto next = std::ranges::find_if(tracks, [](auto& track) { return IsTrackLocked(*track); });
    // When no track is locked, the base class decides what the button does.
    next == tracks.end() ? PassScreen::OnUnlock() : OfferTrack(**next);
  }
  Child<Label> mGreeting{this, "TalkLabel"};
  GUIGrid<Balloon> mBalloons{this, "Balloons", "Balloon"};
};
const TemplateOf<CarnivalActivityUILogic> kCarnival{"CarnivalActivityFrame"};

std::string CarnivalActivityUILogic::Dates() const {   // until its ranking is settled
  const auto row = GetStdInvitationGroup(mGroup);
  // Without a row the activity is null too, so the return below also protects the later use of
  // `row`.
  const auto activity = row ? Datas<Activities>().GetActivityEntryByActivityId(row->ActivityID) : nullptr;
  if (!activity) return "";
  return Localise("ID_CarnivalInvation_CarnivalTime") + "\n" +
         SpanText(activity->StartTime, std::int64_t(activity->StopTime) - row->RankSettleTime, "yyyy.MM.dd HH:mm");
}
std::string CarnivalActivityUILogic::NameOf(Page page) const {
  const auto row = GetStdInvitationGroup(mGroup);
  // The column is passed as a pointer to member, so the rule for all pages stands in one place: a
  // missing row or an empty column falls back to the usual text.
  const auto nameIn = [&](std::string StdInvitationGroup::* column, const char* usual) {
    return Localise(row && !((*row).*column).empty() ? (*row).*column : usual);
  };
  // The columns aren't named after the pages: Level names the tasks, Details the levels, and Prize
  // whatever page remains.
  switch (page) {
    case Tasks: return nameIn(&StdInvitationGroup::Level, "ID_Carnival_InvationTask");
    case Levels: return nameIn(&StdInvitationGroup::Details, "ID_Carnival_Invation");
    default: return nameIn(&StdInvitationGroup::Prize, "ID_Carnival_InvationLottery");
  }
}
