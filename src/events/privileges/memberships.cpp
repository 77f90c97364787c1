// What members of the platform get, and what everybody gets who came through its game hall.
#include "core/device/services.h"
#include "core/doors/account.h"
#include "core/doors/links.h"
#include "data/global/player/player.h"
#include "data/global/records.h"
#include "engine/lang/localise.h"
#include "events/privileges/PrivilegeScreen.h"
#include "handlers/shops/payments.h"
#include "messages/PROTO_ROLE.h"
#include "ui/common/lobby_entries.h"
using P = PrivilegePackage;
using SDKConnectorManager::IsFromQQHall;

static std::string MembershipShop() { return Services::Address("membership", "/?ADTAG=VIP.WEB.yrla"); }
static void AskAnew() { SendToServerBlueDiamondRenew(), SendToServerBlueDiamondPowerOpen(); }
static void BuyMembership() {
  if (IsFromQQHall()) return SDKConnectorManager::TellPlatform("OpenVIP");
  OpenInBrowser(MembershipShop());
  AskAnew();
}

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
    mRegister.SetText(
        Localise(Datas<PlatformPrivileges>().IsMember() ? "ID_MonthCard_Continute" : "ID_QQ_BlueDiamond_Open"));
  }

 protected:
  List<Chapter> Chapters() const override {
    return {{"ID_QQ_BlueDiamond_DayTitle", MemberPackages(P::Normal, P::Daily)},
            {"ID_QQ_BlueDiamond_GrowTitle", MemberPackages(P::Normal, P::Growth)},
            {"", Join({MemberPackages(P::Normal, P::Newcomer), MemberPackages(P::Super, P::Daily),
                       MemberPackages(P::Yearly, P::Daily)})}};
  }
  static List<PrivilegePackage> Join(std::initializer_list<List<PrivilegePackage>> lists) {
    List<PrivilegePackage> all;
    for (const auto& list : lists) all.insert(all.end(), list.begin(), list.end());
    return all;
  }

 private:
  void OnBought() { AskAnew(); }
  void OnClickMoreInfo() {
    if (Datas<PlatformPrivileges>().HasToRenew()) return BuyMembership();
    OpenInBrowser(MembershipShop());
  }
  Child<Label> mBenefit{this, "TitleLabelLeft", "ID_QQ_BlueDiamondPowerDescLeft"},
      mDiscount{this, "8discountLabel", "ID_QQ_BlueDiamondPowerDescNum"},
      mBenefitEnd{this, "TitleLabelRight", "ID_QQ_BlueDiamondPowerDescRight"};
  static void OnClickRegister() {
    Datas<PlatformPrivileges>().HasToRenew() ? void(OpenByName("BlueDiamondRenewUILogic")) : BuyMembership();
  }
  Click mRegister{this, "RegisteredButton", [] { OnClickRegister(); }};
  WhileShown mBought{this, &BlueDiamondUILogic::OnBought, OnReceiveRechargeSuccess};
  Click mMore{this, "MoreButton", &BlueDiamondUILogic::OnClickMoreInfo, "ID_QQ_BlueDiamondPowerMoreLabel"};
};
const TemplateOf<BlueDiamondUILogic> kMembers{"QQDiamondFrame"};

// The same in short: what concerns his own level, and the next two steps of growth.
class BlueDiamondPowerUILogic : public BlueDiamondUILogic {
  List<Chapter> Chapters() const override {
    const int level = std::max(int(Datas<PlatformPrivileges>().BlueVipLevel), 1);
    const auto daily =
        Where(MemberPackages(P::Normal, P::Daily), [=](auto& package) { return package.level == level; });
    auto growth = MemberPackages(P::Normal, P::Growth);
    while (growth.size() > 2 && IsTaken(growth[0])) growth.erase(growth.begin());
    growth.resize(std::min(growth.size(), std::size_t(2)));
    return {{"ID_QQ_BlueDiamond_DayTitle",
             Join({daily, MemberPackages(P::Super, P::Daily), MemberPackages(P::Yearly, P::Daily)})},
            {"ID_QQ_BlueDiamondPowerLabelOfGrowUp", Join({MemberPackages(P::Normal, P::Newcomer), growth})}};
  }
};
const TemplateOf<BlueDiamondPowerUILogic> kInShort{"QQDiamondFrame"};

class DiamondPowerUILogic : public BlueDiamondUILogic {};   // the same by another name
const TemplateOf<DiamondPowerUILogic> kByAnotherName{"QQDiamondFrame"};

class QQGamePowerUILogic : public PrivilegeScreen {
 public:
  QQGamePowerUILogic() : PrivilegeScreen("ID_QQ_Game_Title", SendToServerQQGamePowerGetReward) {}
  void ShowUI(const Any& param) override {
    PrivilegeScreen::ShowUI(param);
    SendToServerQQGamePowerOpen();
  }

 private:
  List<Chapter> Chapters() const override {
    auto others = GameHallPackages(P::Daily);
    for (const auto& package : GameHallPackages(P::Newcomer)) others.push_back(package);
    return {{"ID_QQ_Game_GrowTitle", GameHallPackages(P::Growth)}, {"", others}};
  }
};
const TemplateOf<QQGamePowerUILogic> kGameHall{"QQGameFrame"};

class BlueDiamondRenewUILogic : public Screen {   // his membership is about to end
 public:
  bool IsHidePreUI() const override { return false; }
  void ReloadDatas() override {
    constexpr int kRenewalBox = 3034;
    const auto& info = Datas<Player>().PlayerInfo;
    mText->text = Localise("ID_QQ_BlueDiamondRenewText", "", info ? ToText(info->Name) : "");
    const auto daily = MemberPackages(P::Normal, P::Daily);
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

static bool AreMembershipsSold() { return IsFromQQHall() || !MembershipShop().empty(); }
const LobbyEntry kMembersEntry{
    "BlueDiamondButton", "ID_QQ_BlueDiamond_Title", "BlueDiamondUILogic", 0, {.isDue = AreMembershipsSold}};
const LobbyEntry kGameHallEntry{"DaTingButton", "ID_QQ_Game_Title", "QQGamePowerUILogic", 0, {.isDue = IsFromQQHall}};
