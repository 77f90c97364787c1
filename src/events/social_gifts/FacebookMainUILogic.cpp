// Gifts for likes, invitations and shares.
#include "core/doors/sharing.h"
#include "core/doors/toasts.h"
#include "core/switches.h"
#include "data/global/activities/facebook_gifts.h"
#include "engine/lang/localise.h"
#include "events/cells/TaskButton.h"
#include "handlers/activities/facebook_gifts.h"
#include "messages/PROTO_FACEBOOK.h"
#include "tables/StdFacebook.h"
#include "ui/cells/PrizeCell.h"
#include "ui/common/help.h"
#include "ui/common/lobby_entries.h"
#include "ui/lists/TagUI.h"
using PROTO_FACEBOOK::TGift;

// Shows gifts in up to three tabs, takes the player to the matching social action, and asks the
// server for a reward when he takes one. ShowUI requests the gift list; its arrival, like a login,
// calls ReloadDatas through mNews, which redraws tabs, texts, button and gifts. This table holds
// the texts and the action of each kind. Since invitations can be switched off, an index of the
// tab row has to pass through Tab() before it may be used on the table.
static constexpr struct {
  const char *name, *text, *rules, *button;
  void (*action)();
} kTabs[] = {{"ID_Facebook_Like", "ID_Facebook_LikeDiscribe", "ID_Facebook_LikeRuleExplain", "ID_Facebook_Like",
              SocialNetwork::Like},
             {"ID_Facebook_Invitation", "ID_Facebook_InvitationDescribe", "ID_Facebook_InvitationRuleExplain",
              "ID_Facebook_InvitationFBFriend", SocialNetwork::InviteFriends},
             {"ID_Facebook_Share", "", "ID_Facebook_ShareRuleExplain", "", nullptr}};

class FacebookMainUILogic : public Screen {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void ReloadDatas() override;

 private:
  struct GiftItem : GUIGridCell {
    void Show(const TGift& gift);
    Child<Label> mTitle{this, "TitleName"}, mCount{this, "ExplainLabel"};
    GUIGrid<PrizeCell> mPrizes{this, "ItemGrid", "TaskContentItem"};
    Slot<TaskButton> mGet{this, "GoToButton"};
  };
  // These index the table above, so both must keep the same order.
  enum { Likes, Invitations, Shares };   // of kTabs
  // With invitations off the list is {0, 2}: the second tab of the row is then the third entry of
  // the table.
  static List<int> Tabs() {
    return gSwitches.FBSDKInvite ? List<int>{Likes, Invitations, Shares} : List<int>{Likes, Shares};
  }
  // Turns the place in the row into an index of kTabs. With invitations off, place 1 gives 2, the
  // shares; used directly it would give the invitations. The current index must be below the size
  // of Tabs().
  int Tab() const { return Tabs()[std::size_t(mTabs.CurTagIndex())]; }
  void OnTab(int tab);
  void OnClickAction();
  void OnClickRules() { ShowHelp(kTabs[Tab()].rules); }

  Child<Label> mTitle{this, "Title", "ID_Facebook_Title"}, mText{this, "DescribeLabel"};
  TagUI<LabelledTag> mTabs{this, "TagGrid", &FacebookMainUILogic::OnTab, "TagButton"};
  GUIGrid<GiftItem> mGifts{this, "RewardGrid", "RewardItem"};
  Click mAction{this, "LoginButton", &FacebookMainUILogic::OnClickAction};
  Click mRules{this, "ExplainButton", &FacebookMainUILogic::OnClickRules, "ID_Rank_LadderRuleDescription"};
  Click mCloseButton{this, "CloseButton", &FacebookMainUILogic::Close};
  WhileShown mNews{this, &FacebookMainUILogic::ReloadDatas, OnReceiveServerFBGiftList, SocialNetwork::OnLogin};
};
const TemplateOf<FacebookMainUILogic> kTemplate{"FacebookFrame"};
const LobbyEntry kEntry{
    "FacebookButton", "ID_Facebook_Title", "FacebookMainUILogic", 0, {.isDue = SocialNetwork::IsThere}};

// The first tab is the one that OnTab allows without a login, so the screen can open on it for
// everybody.
void FacebookMainUILogic::OnOpen(const Any&) { mTabs.SetCurTagIndex(0); }
void FacebookMainUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // Only sends the question. The answer comes later as OnReceiveServerFBGiftList, and mNews then
  // redraws the screen.
  SendToServerAskFBGiftList();
}
void FacebookMainUILogic::ReloadDatas() {
  const auto tabs = Tabs();
  mTabs.Fill(tabs.size(), [&](LabelledTag& tab, int i) { tab.mLabel->text = Localise(kTabs[tabs[i]].name); });
  const int chosen = Tab();
  const auto& tab = kTabs[chosen];
  mText->text = Localise(tab.text);
  // Tests the first character: an empty caption, as the shares have, hides the button. That also
  // keeps OnClickAction away from their null action.
  mAction.SetActive(*tab.button);
  // Without a login the caption has to offer one, because OnClickAction then logs in whatever the
  // tab is.
  mAction.SetText(Localise(SocialNetwork::IsLoggedIn() ? tab.button : "ID_Facebook_Login"));
  // GiftsOf is asked with kinds counted from 1, while the table counts from 0. For shares chosen
  // is 2 and the call asks for 3, even when they stand second in the row.
  const auto gifts = Datas<FacebookData>().GiftsOf(chosen + 1);
  mGifts.Fill(gifts.size(), [&](GiftItem& cell, int i) { cell.Show(*gifts[std::size_t(i)]); });
}

void FacebookMainUILogic::OnTab(int tab) {
  // The tabs after the first need a login. ReloadDatas runs after a refusal too, and as it reads
  // the tab row afresh, it draws the likes.
  if (tab > 0 && !SocialNetwork::IsLoggedIn()) {
    mTabs.SetCurTagIndex(0);
    ShowToast(Localise("eError_Facebook_NotLogin"), Refusal);
  }
  ReloadDatas();
}
void FacebookMainUILogic::OnClickAction() {
  SocialNetwork::IsLoggedIn() ? kTabs[Tab()].action() : SocialNetwork::LogIn();
}

static std::string NameOf(const TGift& gift, const StdFacebook& row) {
  using namespace PROTO_FACEBOOK;
  // Counting on from 9 makes Achievement 10 and Warship 11. A share gift with any other id gets
  // the text of a won fight.
  enum { Victory = 9, Achievement, Warship };
  if (gift.type == EGiftType_Like) return Localise("ID_Facebook_LikeItemDesrible", row.condition);
  if (gift.type == EGiftType_Invite) return Localise("ID_Facebook_InvitationItemDesrible", row.condition);
  return Localise(gift.id == Warship       ? "ID_Facebook_ShareWarshipInfo"
                  : gift.id == Achievement ? "ID_Facebook_ShareAchievement"
                                           : "ID_Facebook_ShareFightWin");
}
static List<CostItem> PrizesOf(const StdFacebook& row) {
  List<CostItem> prizes;
  // A pair without an item or with a count of 0 is left out and the rest close up: if only the
  // first and third are filled, the list has two entries.
  for (const auto& [item, count] :
       {std::pair(row.item_id, row.Num), {row.item_id1, row.Num1}, {row.item_id2, row.Num2}, {row.item_id3, row.Num3}})
    if (item > 0 && count > 0) prizes.push_back({item, count});
  return prizes;
}
void FacebookMainUILogic::GiftItem::Show(const TGift& gift) {
  const auto row = FindMetaData<StdFacebook>(int(gift.id));
  if (!row) return SetRootActive(false);
  // An earlier gift without a row may have switched this cell off, so it is switched on again
  // before it is filled.
  SetRootActive(true);
  const bool isShare = gift.type == PROTO_FACEBOOK::EGiftType_Share;
  mTitle->text = NameOf(gift, *row);
  const auto counted = [](const char* name, std::uint32_t count, const char* unit) {
    return Format("{0} {1} {2}", Localise(name), count, Localise(unit));
  };
  mCount->text = isShare
                     ? Localise("ID_Facebook_ShareRewardNum", row->receive) +
                           counted("ID_Facebook_ShareNum", gift.have_count, "ID_Facebook_ShareUnit") + "  ·  " +
                           counted("ID_Facebook_ShareGerRewardNum", gift.can_get_count, "ID_Facebook_ShareRewardUnit")
                     : "";
  ShowPrizes(mPrizes, PrizesOf(*row));
  // Statuses 0 and 1 both give 0, 2 gives 1 and 3 gives 2. The cast comes before the subtraction
  // so that 0 becomes -1, which max lifts to 0, and cannot wrap around.
  const Prize state = Prize(std::max(int(gift.status) - 1, 0));   // two of its states mean that it runs
  mGet->Show(state);
  // Stands after Show so that this text is the last one set on the button.
  if (state == Prize::NotYet && gift.type == PROTO_FACEBOOK::EGiftType_Like && !gift.have_count)
    mGet->Say("ID_Facebook_ShareNone");
  // Keeps a copy of the id alone, because the gift is a reference that need not outlive this call.
  mGet->onTake = [id = gift.id] { SendToServerAskGetReward(id); };
}
