// Ranks, names and figures.
#include "reports/ReportItem.h"

#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/nations.h"
#include "core/lookups/report_fields.h"
#include "core/text/StringMessageLoc.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "engine/lang/parse.h"
#include "engine/widgets/tween.h"
#include "handlers/social/friends.h"
#include "messages/PROTO_MATCH.h"
#include "messages/WARSHIP.h"
#include "reports/ReportScreen.h"
#include "tables/StdWarship.h"

static bool IsOwn(const std::string& roleId) { return roleId == Datas<Player>().RoleId(); }

void BombBoxUI::ShowUI(bool isAIControl, const std::string& roleId) {
  mIsAIControl = isAIControl, mRoleId = roleId;
  SetRootActive(!IsOwn(roleId));
}

// The computer's captains answer as people do, and the server needn't know.
void BombBoxUI::OnClickFriendButton() {
  auto& asked = Datas<BattleReports>().AskedForFriendship;
  if (!mIsAIControl)
    SendToServerFriendAdd(mRoleId);
  else if (asked.Contains(mRoleId))
    ShowToast(Localise("ID_eError_Friend_Already_Requested"));
  else
    asked.push_back(mRoleId), ShowToast(Localise("ID_Friends_ApplyFriend"));
  HideUI();
}

void ReportItem::Init() { mName->supportEncoding = false; }   // players call themselves what they like

// Players of the computer have none: each is given one, and keeps it.
static std::string ServerNameOf(const PROTO_MATCH::TReportPlayer& player) {
  constexpr std::uint32_t kNames = 27;   // StdGlobalVariables
  if (const std::string name = ToText(player.svr_name); !name.empty()) return Localise(name);
  const List<std::string> names = Split(GameUtil::GetStdGlobalVariablesString(kNames), "|");
  std::size_t sum = 0;
  for (const char letter : player.RoleID.Get()) sum += std::uint8_t(letter);
  return names.empty() ? "" : Localise(names[sum % names.size()]);
}

void ReportItem::InitReport(const Ref<PROTO_MATCH::TReportPlayer>& player, int ownCamp) {
  mReportPlayer = player, mRoleId = player->RoleID;
  SetHighlight(false);
  ShowRank(Index() + 1);
  mMvp.SetActive(player->is_mvp), mMvpBG.SetActive(player->is_mvp);
  mSelf.SetActive(IsOwn(mRoleId));
  mBgLeft->spriteName = int(player->Camp) == ownCamp ? "lan" : "hong";
  mBgRight.SetActive(Index() % 2 == 1);
  mName->text = player->RoleName;
  const auto ship = GetMetaData<StdWarship>(int(player->Warship->StdWarShipID), false);
  mShip->text = ship ? ToText(ship->name) : Localise("ID_Data_Exception");
  mServerName.Set(&Label::text, ServerNameOf(*player));
  mFlagIcon.SetActive(player->Country != 0);
  mFlagIcon.Set(&Sprite::spriteName, GameUtil::GetFlagName(int(player->Country), CountryType_Small));
  ShowFigures();
}

void ReportItem::ShowRank(int rank) {
  static constexpr const char* medals[] = {"排行榜_第一名", "排行榜_第二名", "排行榜_第三名"};
  const bool hasMedal = rank <= int(std::size(medals));
  mRankBg->spriteName = hasMedal ? medals[rank - 1] : "排行榜_奖励颜色_2";
  mRankBg2.SetActive(hasMedal);
  mRankBg2.Set(&Sprite::spriteName, hasMedal ? std::string(medals[rank - 1]) + "_bg" : "");
  mRank->text = hasMedal ? "" : ToText(rank);
}

// Battles against the computer come to large sums.
static std::string AmountOf(int amount, std::uint32_t kind) {
  constexpr int kTenThousand = 10000;
  const auto shown = std::uint32_t(std::max(amount, 0));
  if (kind != 4 && kind != 15 && kind != 17 && kind != 29) return GameUtil::SpiltMoney(shown);
  const bool isChinese =
      StringMessageLoc::LangType == Language_SimpleChinese || StringMessageLoc::LangType == Language_OldChinese;
  if (!isChinese) return GameUtil::FormatNumberString(shown);
  return amount < kTenThousand ? ToText(shown) : ToText(amount / kTenThousand) + Localise("ID_Wan");
}

void ReportItem::ShowFigures() {
  const auto report = Datas<BattleReports>().MBattleReport;
  const auto valueOf = [&](int field) {
    return BattleReports::GetReportPlayerField(mReportPlayer, std::uint32_t(field));
  };
  const bool isGuarding = report->BattleType == WARSHIP::emBattleType_MobaPVE;
  const auto countOf = [&](int field) { return isGuarding ? "" : ToText(valueOf(field)); };
  mKill->text = countOf(EReportField_AtkKill);
  mDeath->text = countOf(EReportField_Die);
  mAssists->text = countOf(EReportField_Assist);
  mLighting.Set(&Label::text, ToText(valueOf(EReportField_Lighting)));
  mHurt->text = AmountOf(valueOf(EReportField_AtkOut), report->BattleManagerBattleType);
  mBeHurt.Set(&Label::text, AmountOf(valueOf(EReportField_DecHP), report->BattleManagerBattleType));
  const bool isForBounty = report->BattleType == WARSHIP::emBattleType_Bounty;
  mBounty.SetActive(isForBounty);
  mBounty.Set(&Label::text, ToText(valueOf(EReportField_Bounty)));
}

void ReportItem::SetHighlight(bool active) {
  mHighlightSprite.SetActive(active);
  if (active)
    mBombBox->ShowUI(mReportPlayer->isAIControl, mRoleId);
  else
    mBombBox->HideUI();
}

void ReportItem::PlayEffect() {
  constexpr float kNext = 0.03f;   // seconds
  const auto enter = mRoot->Get<TweenScale>();
  if (!enter) return;
  enter->delay = kNext * float(Index());
  enter->PlayForward();
  enter->ResetToBeginning();
}

void ReportItem::OnClickItem() { Owner<ReportScreen>().HighlightSelectRole(mRoleId); }
