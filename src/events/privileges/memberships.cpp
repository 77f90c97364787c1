// What members of the platform get, and what everybody gets who came through its game hall.
#include "core/device/services.h"
#include "core/doors/account.h"
#include "core/doors/links.h"
#include "core/doors/toasts.h"
#include "core/lookups/player_names.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "events/privileges/PrivilegeScreen.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_ROLE.h"
#include "ui/common/lobby_entries.h"
using P = PrivilegePackage;
using SDKConnectorManager::IsFromQQHall;

// An empty address means that there is no shop: the button for more is hidden then, and outside
// the game hall the lobby entry is not due.
static std::string MembershipShop() { return Services::Address("membership", "/?ADTAG=VIP.WEB.yrla"); }
// Sends both requests together, renewal first. Used after the shop was opened in a browser and
// after a successful payment.
static void AskAnew() {
  SendToServerBlueDiamondRenew();
  SendToServerBlueDiamondPowerOpen();
}
// In the game hall the platform is told and the function ends there, without asking the server.
// Elsewhere the shop opens in the browser and the server is asked anew.
static void BuyMembership() {
  if (IsFromQQHall()) return SDKConnectorManager::TellPlatform("OpenVIP");
  OpenInBrowser(MembershipShop());
  AskAnew();
}

// The full list for members. Showing it asks the server, and the answer comes back through mNews
// of the base class; that holds a pointer to the virtual ReloadDatas, so the override here runs
// and the two buttons follow the new state too.
class BlueDiamondUILogic : public PrivilegeScreen {
 public:
  BlueDiamondUILogic() : PrivilegeScreen("ID_QQ_BlueDiamond_Title", SendToServerBlueDiamondPowerGetReward) {}
  void ShowUI(const Any& param) override {
    PrivilegeScreen::ShowUI(param);
    SendToServerBlueDiamondPowerOpen();
  }
  void ReloadDatas() override {
    PrivilegeScreen::ReloadDatas();
    mMore.SetActive(!MembershipShop().empty());
    // One button for both cases: members read "continue", others "open".
    mRegister.SetText(
        Localise(Datas<PlatformPrivileges>().IsMember() ? "ID_MonthCard_Continute" : "ID_QQ_BlueDiamond_Open"));
  }

 protected:
  List<Chapter> Chapters() const override {
    // The order here is the order on the screen. The last chapter joins three short lists,
    // newcomer first, so its first package that waits is sought in that order as well.
    return {{"ID_QQ_BlueDiamond_DayTitle", MemberPackages(P::Normal, P::Daily)},
            {"ID_QQ_BlueDiamond_GrowTitle", MemberPackages(P::Normal, P::Growth)},
            {"ID_QQ_OtherGifts", Join({MemberPackages(P::Normal, P::Newcomer), MemberPackages(P::Super, P::Daily),
                                       MemberPackages(P::Yearly, P::Daily)})}};
  }
  static List<PrivilegePackage> Join(std::initializer_list<List<PrivilegePackage>> lists) {
    List<PrivilegePackage> all;
    for (const auto& list : lists) all.insert(all.end(), list.begin(), list.end());
    return all;
  }

 private:
  // Runs only while this screen is shown, through mBought.
  void OnBought() { AskAnew(); }
  void OnClickMoreInfo() {
    // Where a renewal is called for, this button goes straight to buying; otherwise it only opens
    // the shop's page.
    if (Datas<PlatformPrivileges>().HasToRenew()) return BuyMembership();
    OpenInBrowser(MembershipShop());
  }
  Child<Label> mBenefit{this, "TitleLabelLeft", "ID_QQ_BlueDiamondPowerDescLeft"},
      mDiscount{this, "8discountLabel", "ID_QQ_BlueDiamondPowerDescNum"},
      mBenefitEnd{this, "TitleLabelRight", "ID_QQ_BlueDiamondPowerDescRight"};
  static void OnClickRegister() {
    // A renewal goes by way of the reminder screen, whose own button then calls BuyMembership.
    if (Datas<PlatformPrivileges>().HasToRenew())
      OpenByName("BlueDiamondRenewUILogic");
    else
      BuyMembership();
  }
  Click mRegister{this, "RegisteredButton", [] { OnClickRegister(); }};
  WhileShown mBought{this, &BlueDiamondUILogic::OnBought, OnReceiveRechargeSuccess};
  Click mMore{this, "MoreButton", &BlueDiamondUILogic::OnClickMoreInfo, "ID_QQ_BlueDiamondPowerMoreLabel"};
};
const TemplateOf<BlueDiamondUILogic> kMembers{"QQDiamondFrame"};

// The same in short: what concerns his own level, and the next two steps of growth. Each has its place.
class BlueDiamondPowerUILogic : public Screen {
 public:
  bool IsHidePreUI() const override { return false; }
  void ShowUI(const Any& param) override {
    Screen::ShowUI(param);
    SendToServerBlueDiamondPowerOpen();
  }
  void ReloadDatas() override;

 private:
  struct Place : GUIGridCell {
    void Show(const PrivilegePackage& package);
    void OnReceive();
    Child<Label> mName{this, "Name"};
    Child<Texture> mRank{this, "MilitaryRankIcon"};
    GUIGrid<PrizeCell> mPrizes{this, "RewardGoods", "GoodsUIWidget"};
    Click mReceive{this, "ReceiveButton", &Place::OnReceive, "ID_Receive"};
    Node mTaken{this, "AlreadyReceive"};
    PrivilegePackage mPackage;
  };
  struct Line : GUIGridCell {   // a further privilege
    Child<Label> mName{this, "RewardLabel"}, mGain{this, "RewardNumberLabel"};
  };
  Child<Label> mTitle{this, "Title", "ID_QQ_BlueDiamondPowerTitle"},
      mBenefit{this, "TitleLabel", "ID_QQ_BlueDiamondPowerDesc"},
      mDiscount{this, "8discountLabel", "ID_QQ_BlueDiamondPowerDescNum"},
      mGrowth{this, "RewardItem6Label", "ID_QQ_BlueDiamondPowerLabelOfGrowUp"};
  // Filled from the front by ReloadDatas. With one package in each of the four lists that come
  // before growth, the growth steps get indexes 4 and 5; if a list is empty, those after it move
  // up.
  Slot<Place> mPlaces[6]{{this, "Reward1"}, {this, "Reward2"}, {this, "Reward3"},
                         {this, "Reward4"}, {this, "Reward5"}, {this, "Reward6"}};
  GUIGrid<Line> mLines{this, "OtherPowers", "OtherPower"};
  Click mRenew{this, "RenewButton", [] { BuyMembership(); }, "ID_MonthCard_Continute"},
      mRegister{this, "RegisteredButton", [] { BuyMembership(); }, "ID_QQ_BlueDiamond_Open"};
  Click mCloseButton{this, "CloseButton", &BlueDiamondPowerUILogic::Close};
  WhileShown mNews{this, &BlueDiamondPowerUILogic::ReloadDatas, OnReceivePlatformPrivileges};
};
const TemplateOf<BlueDiamondPowerUILogic> kInShort{"QQDiamondPowerFrame"};

void BlueDiamondPowerUILogic::ReloadDatas() {
  const auto& he = Datas<PlatformPrivileges>();
  // Level 0 counts as 1, so a player without a level sees what the first one would bring.
  const int level = std::max(int(he.BlueVipLevel), 1);
  auto growth = MemberPackages(P::Normal, P::Growth);   // the step that he is at, and the next one
  // Drops steps from the front that are both reached and taken, but keeps at least two. Of five
  // steps with the first two taken, three remain and the third stops the loop; with all five
  // taken, the last two stay. This relies on the list being in order of growth.
  while (growth.size() > 2 && growth[0].rank <= Datas<Player>().MilitaryRank() && IsTaken(growth[0]))
    growth.erase(growth.begin());
  // The minimum matters: a bare resize to 2 would add blank packages to a shorter list.
  growth.resize(std::min(growth.size(), std::size_t(2)));
  List<PrivilegePackage> packages =
      Where(MemberPackages(P::Normal, P::Daily), [=](auto& package) { return package.level == level; });
  for (const auto& list : {MemberPackages(P::Super, P::Daily), MemberPackages(P::Yearly, P::Daily),
                           MemberPackages(P::Normal, P::Newcomer), growth})
    packages.insert(packages.end(), list.begin(), list.end());
  // Places without a package are hidden, and packages beyond the sixth are not shown.
  for (std::size_t i = 0; i < std::size(mPlaces); ++i) {
    mPlaces[i].SetActive(i < packages.size());
    if (i < packages.size()) mPlaces[i]->Show(packages[i]);
  }
  // The keys count from 1, so row 0 takes the texts that end in 1 and row 3 those that end in 4.
  mLines.Fill(4, [](Line& line, int i) {
    line.mName->text = Localise(Format("ID_QQ_BlueDiamondPowerOtherPower{0}", i + 1));
    line.mGain->text = Localise(Format("ID_QQ_BlueDiamondPowerOtherPowerNum{0}", i + 1));
  });
  // Exactly one of the two shows. Both lead to BuyMembership; only the caption differs.
  mRenew.SetActive(he.IsMember());
  mRegister.SetActive(!he.IsMember());
}
void BlueDiamondPowerUILogic::Place::Show(const PrivilegePackage& package) {
  mPackage = package;
  const bool isTaken = IsTaken(package);
  mName->text = NameOf(package);
  mRank->path = package.kind == P::Growth ? GameUtil::GetMilitaryRankIcon(package.rank) : "";
  ShowPrizes(mPrizes, package.items);
  // The button stays for whatever is not taken, even if it cannot be had yet; OnReceive then
  // explains.
  mReceive.SetActive(!isTaken);
  mTaken.SetActive(isTaken);
}
// Asks WhyNot again at the click and sends the id only if nothing stands against it. The refusal
// has its own texts: the package's kind of membership decides first, and only for the remaining
// packages does it matter whether he is a member. A member refused a yearly package therefore gets
// text 3, not text 4.
void BlueDiamondPowerUILogic::Place::OnReceive() {
  if (!WhyNot(mPackage)) return SendToServerBlueDiamondPowerGetReward(mPackage.id);
  const auto& he = Datas<PlatformPrivileges>();
  ShowToast(Localise(mPackage.member == P::Super    ? "ID_QQ_BlueDiamondToast2"
                     : mPackage.member == P::Yearly ? "ID_QQ_BlueDiamondToast3"
                     : he.IsBlueVip                 ? "ID_QQ_BlueDiamondToast4"
                                                    : "ID_QQ_BlueDiamondToast1"),
            Refusal);
}

class DiamondPowerUILogic : public BlueDiamondUILogic {};   // the same by another name
const TemplateOf<DiamondPowerUILogic> kByAnotherName{"QQDiamondFrame"};

// Packages for those who came through the game hall. It adds no widgets to PrivilegeScreen, only
// its chapters, the request on showing and the function that takes a package.
class QQGamePowerUILogic : public PrivilegeScreen {
 public:
  QQGamePowerUILogic() : PrivilegeScreen("ID_QQ_Game_Title", SendToServerQQGamePowerGetReward) {}
  void ShowUI(const Any& param) override {
    PrivilegeScreen::ShowUI(param);
    SendToServerQQGamePowerOpen();
  }

 private:
  List<Chapter> Chapters() const override {
    // Daily packages come first and newcomer ones are appended, so both share the second chapter.
    auto others = GameHallPackages(P::Daily);
    for (const auto& package : GameHallPackages(P::Newcomer)) others.push_back(package);
    return {{"ID_QQ_Game_GrowTitle", GameHallPackages(P::Growth)}, {"ID_QQ_OtherGifts", others}};
  }
};
const TemplateOf<QQGamePowerUILogic> kGameHall{"QQGameFrame"};

class BlueDiamondRenewUILogic : public Screen {   // his membership is about to end
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override {
    constexpr int kRenewalBox = 3034;
    const auto& info = Datas<Player>().PlayerInfo;
    // The player's info may still be null; the text then gets an empty name.
    mText->text = Localise("ID_QQ_BlueDiamondRenewText", "", info ? ToText(info->Name) : "");
    // The daily package of level 1 serves as the sample, whatever level he has. If there is none,
    // the grid is filled with an empty list.
    const auto daily = Where(MemberPackages(P::Normal, P::Daily), [](auto& package) { return package.level == 1; });
    ShowPrizes(mDaily, daily.empty() ? List<CostItem>() : daily[0].items);
    ShowPrizes(mRenewal, {{kRenewalBox, 1}});
  }

 private:
  Child<Label> mText{this, "Label"};
  GUIGrid<PrizeCell> mDaily{this, "RewardGoods1", "GoodsUIWidget"}, mRenewal{this, "RewardGoods2", "GoodsUIWidget"};
  Click mRenew{this, "RegisteredButton", [] { BuyMembership(); }, "ID_MonthCard_Continute"};
  Click mCloseButton{this, "CloseButton", &BlueDiamondRenewUILogic::Close};
};
const TemplateOf<BlueDiamondRenewUILogic> kRenewal{"QQBlueDiamondFrame"};

// In the game hall the entry is due even without a shop address, because BuyMembership turns to
// the platform there and does not need one.
static bool AreMembershipsSold() { return IsFromQQHall() || !MembershipShop().empty(); }
const LobbyEntry kMembersEntry{
    "BlueDiamondButton", "ID_QQ_BlueDiamond_Title", "BlueDiamondUILogic", 0, {.isDue = AreMembershipsSold}};
const LobbyEntry kGameHallEntry{"DaTingButton", "ID_QQ_Game_Title", "QQGamePowerUILogic", 0, {.isDue = IsFromQQHall}};
