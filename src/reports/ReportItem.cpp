// Ranks, names and figures.
#include "reports/ReportItem.h"

#include "core/lookups/global_variables.h"
#include "core/lookups/nations.h"
#include "core/lookups/player_names.h"
#include "core/lookups/report_fields.h"
#include "core/lookups/ship_grades.h"
#include "core/text/StringMessageLoc.h"
#include "data/global/battle/battle_state.h"
#include "data/global/matches/battle_reports.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/parse.h"
#include "engine/widgets/tween.h"
#include "messages/PROTO_BATTLE_MANAGER.h"
#include "messages/PROTO_MATCH.h"
#include "messages/WARSHIP.h"
#include "reports/BattleReportDialogUILogic.h"
#include "reports/ReportScreen.h"
#include "reports/ladder_scores.h"
#include "tables/StdWarship.h"
using PROTO_MATCH::TReportPlayer;

static bool IsOwn(const std::string& roleId) { return roleId == Datas<Player>().RoleId(); }
static int ValueOf(const Ref<TReportPlayer>& player, int field) {
  return BattleReports::GetReportPlayerField(player, std::uint32_t(field));
}

List<Ref<TReportPlayer>> Ranked(const List<Ref<TReportPlayer>>& players) {
  // Sorts a copy, so the report's own order stays as it came.
  List<Ref<TReportPlayer>> ranked = players;
  // Highest first by kills, then damage, then role id: 3 kills with 900 damage stand above 3 with
  // 700, and both above 2 with 5000. The id settles full ties, so equal players don't change
  // places when the incoming order differs.
  std::ranges::stable_sort(ranked, std::greater(), [](const Ref<TReportPlayer>& player) {
    return std::tuple(ValueOf(player, EReportField_AtkKill), ValueOf(player, EReportField_AtkOut),
                      ToText(player->RoleID));
  });
  return ranked;
}

// Players of the computer have none: each is given one, and keeps it.
static std::string ServerNameOf(const TReportPlayer& player) {
  if (const std::string name = ToText(player.svr_name); !name.empty()) return Localise(name);
  const List<std::string> names = Split(GameUtil::GetStdGlobalVariablesString(Variable::RobotServers), "|");
  std::size_t sum = 0;
  // The bytes of the role id choose the name, so the same id gets the same one as long as the list
  // is unchanged. "AB" adds up to 65 + 66 = 131, which with four names picks index 3. The cast
  // keeps bytes above 127 from counting as negative.
  for (const char letter : player.RoleID.Get()) sum += std::uint8_t(letter);
  return names.empty() ? "" : Localise(names[sum % names.size()]);
}

void ReportItem::InitReport(const Ref<TReportPlayer>& player, int ownCamp, int rank) {
  // Has to come before mRoleId is overwritten. A row reused for somebody else drops its highlight
  // and friend box, while a refresh for the same player keeps them.
  if (mRoleId != player->RoleID.Get()) SetHighlight(false);
  mReportPlayer = player;
  mRoleId = player->RoleID;
  ShowRank(rank);
  mMvp.SetActive(player->is_mvp);
  mMvpBG.SetActive(player->is_mvp);
  // The tag behind the best player depends on whether his camp won, not on whether it is the
  // reader's.
  mMvpBG.Set(&Sprite::spriteName, player->Camp == Datas<BattleReports>().MBattleReport->WinCamp ? "tag" : "tag/3");
  mSelf.SetActive(IsOwn(mRoleId));
  mBgLeft->spriteName = int(player->Camp) == ownCamp ? "lan" : "hong";
  mBgRight.SetActive(Index() % 2 == 1);
  mName->text = Localise(player->RoleName.Get());
  mTeam.Set(&Label::text, player->TeamName);
  mServerName.Set(&Label::text, ServerNameOf(*player));
  mFlagIcon.SetActive(player->Country != 0);
  mFlagIcon.Set(&Sprite::spriteName, GameUtil::GetFlagName(int(player->Country), CountryType_Small));
  mVIPBG.SetActive(player->VipLevel > 0);
  mVIPBG.Set(&Sprite::spriteName, GameUtil::GetVIPQuality(int(player->VipLevel)));
  mVIPLVLabel.Set(&Label::text, GameUtil::GetVipName(int(player->VipLevel)));
  // ShowShip must run before ShowGhosts: it switches the ship type's icon on, and ShowGhosts
  // switches it off again for a boss.
  ShowShip();
  ShowFigures();
  ShowLadder();
  ShowGhosts();
}

void ReportItem::ShowShip() {
  const auto ship = FindMetaData<StdWarship>(int(mReportPlayer->Warship->StdWarShipID));
  // An id without a table row gives an error text and no type icon, and the rest of the row is
  // still filled.
  mShip->text = ship ? ToText(ship->name) : Localise("ID_Data_Exception");
  mShiptype.SetActive(bool(ship));
  if (ship) mShiptype.Set(&Sprite::spriteName, PlayerShipHelper::GetShipType(ship->type, 0));
}

void ReportItem::ShowRank(int rank) {
  static constexpr const char* medals[] = {"排行榜_第一名", "排行榜_第二名", "排行榜_第三名"};
  // Ranks start at 1, since rank - 1 is the index: rank 1 takes the first medal, and rank 4 the
  // plain background with its number. A rank of 0 would read before the array.
  const bool hasMedal = rank <= int(std::size(medals));
  mRankBg->spriteName = hasMedal ? medals[rank - 1] : "排行榜_奖励颜色_2";
  mRankBg2.SetActive(hasMedal);
  mRankBg2.Set(&Sprite::spriteName, hasMedal ? std::string(medals[rank - 1]) + "_bg" : "");
  mRank->text = hasMedal ? "" : ToText(rank);
}

// Battles against the computer come to large sums.
static std::string AmountOf(int amount, std::uint32_t kind) {
  using namespace PROTO_BATTLE_MANAGER;
  constexpr int kTenThousand = 10000;
  const auto shown = std::uint32_t(std::max(amount, 0));
  const bool isLarge = kind == EMatch_Type_Fleet_PVE || kind == EMatch_Type_Global_PVE ||
                       kind == EMatch_Type_FleetBoss || kind == EMatch_Type_Week_PVE;
  // Ordinary battles show the sum in full. Only the four kinds above are shortened, and how
  // depends on the language.
  if (!isLarge) return GameUtil::SpiltMoney(shown);
  const bool isChinese =
      StringMessageLoc::LangType == Language_SimpleChinese || StringMessageLoc::LangType == Language_OldChinese;
  if (!isChinese) return GameUtil::FormatNumberString(shown);
  if (amount < kTenThousand) return ToText(shown);
  // The first decimal is cut off, not rounded, and left out when it is 0: 123456 leaves 3456,
  // which gives 3 and the text 12.3, while 120500 leaves 500, which gives 0 and the text 12. The
  // unit's word follows.
  const int tenths = amount % kTenThousand * 10 / kTenThousand;
  return ToText(amount / kTenThousand) + (tenths ? Format(".{0}", tenths) : "") + Localise("ID_Wan");
}

void ReportItem::ShowFigures() {
  const auto report = Datas<BattleReports>().MBattleReport;
  const auto valueOf = [&](int field) { return ValueOf(mReportPlayer, field); };
  // In this battle type kills, deaths and assists are left blank; the other figures are still
  // shown.
  const bool isGuarding = report->BattleType == WARSHIP::emBattleType_MobaPVE;
  const auto countOf = [&](int field) { return isGuarding ? "" : ToText(valueOf(field)); };
  mKill->text = countOf(EReportField_AtkKill);
  mDeath.Set(&Label::text, countOf(EReportField_Die));
  mAssists.Set(&Label::text, countOf(EReportField_Assist));
  mLighting.Set(&Label::text, ToText(valueOf(EReportField_Lighting)));
  mHurt->text = AmountOf(valueOf(EReportField_AtkOut), report->BattleManagerBattleType);
  mBeHurt.Set(&Label::text, AmountOf(valueOf(EReportField_DecHP), report->BattleManagerBattleType));
  mCure.Set(&Label::text, AmountOf(valueOf(EReportField_AddHP), report->BattleManagerBattleType));
  // The sum runs over the players of both camps and is 64 bits wide, so large damages can't
  // overflow an int. 250 of 1000 reads 25.0%, and a battle without damage reads 0.0% and avoids
  // dividing by zero.
  std::int64_t all = 0;
  for (const auto& player : report->Players) all += ValueOf(player, EReportField_AtkOut);
  mHurtP.Set(&Label::text, Format("{0:F1}%", all > 0 ? 100. * valueOf(EReportField_AtkOut) / double(all) : 0.));
  const bool isForBounty = report->BattleType == WARSHIP::emBattleType_Bounty;
  mBounty.SetActive(isForBounty);
  mBounty.Set(&Label::text, ToText(valueOf(EReportField_Bounty)));
}

// "1500 +20 +5": what he has, what the battle brought, and more for who fights alone.
static std::string Gained(int score, int award, int more = 0) {
  // A loss brings its own minus sign, so only gains and zero get a plus: 1500 with 20 and 5 gives
  // "1500 [00FF00]+20[-][FFFF00]+5[-]", and an award of -15 gives "[FF0000]-15[-]" after the
  // score. The bracketed codes are the label's colours.
  std::string text = Format("{0} [{1}]{2}{3}[-]", score, award < 0 ? "FF0000" : "00FF00", award < 0 ? "" : "+", award);
  if (more > 0) text += Format("[FFFF00]+{0}[-]", more);
  return text;
}
std::string LadderScoreOf(const TReportPlayer& player) {
  return Gained(player.Ladder_Score, player.Ladder_AwardScore, player.Ladder_AwardNoTeamScore) +
         (player.ladderProtocetScore ? Localise("ID_eError_baofenka_5") : "");
}
std::string GhostScoreOf(const TReportPlayer& player) { return Gained(player.zombie_score, player.zombie_awardscore); }

// Goes by the shared current report, not by the row's player, so MBattleReport must be set before
// a row is filled.
static bool IsOfGhosts() { return Datas<BattleReports>().MBattleReport->BattleType == WARSHIP::emBattleType_Zombie; }

void ReportItem::ShowLadder() {
  const TReportPlayer& player = *mReportPlayer;
  mStage.Set(&Sprite::spriteName, PlayerShipHelper::GetSprotsIconName(player.Ladder_Score, player.Ladder_Score_Type));
  // One label serves both kinds of score, chosen by the type of battle.
  mScore.Set(&Label::text, IsOfGhosts() ? GhostScoreOf(player) : LadderScoreOf(player));
  const bool hasTaken = ValueOf(mReportPlayer, EReportField_GetFlag) > 0;
  const bool hasHelped = ValueOf(mReportPlayer, EReportField_HelpGetFlag) > 0;
  mStronghold.SetActive(!IsOfGhosts() && (hasTaken || hasHelped));
  // Taking a stronghold outranks helping: who did both gets the icon for taking. With neither, the
  // line above has already hidden it.
  mStronghold.Set(&Sprite::spriteName, hasTaken ? "Spr_Icon_StrongholdOccupation" : "Spr_Icon_AssistOccupation");
}

void ReportItem::ShowGhosts() {
  constexpr std::uint32_t kBoss = 1;
  constexpr int kWidth = 23;   // of each that he has sunk
  const bool isBoss = IsOfGhosts() && mReportPlayer->zombie_type == kBoss;
  mZombieShip.SetActive(isBoss);
  // Only ever hides; for everyone else the icon stays as ShowShip left it.
  if (isBoss) mShiptype.SetActive(false);
  const int sunk = ValueOf(mReportPlayer, EReportField_AtkKillZombie);
  mZombieKills.SetActive(IsOfGhosts() && sunk > 0);
  mZombieKills.Set(&Sprite::spriteName, std::string("youling01"));
  // Tiled, so that a wider widget repeats the picture and doesn't stretch it: three sunk make a
  // width of 69.
  mZombieKills.Set(&Sprite::type, Sprite::Type::Tiled);
  mZombieKills.Set(&Widget::width, float(kWidth * sunk));
}

// Highlighting needs a row that InitReport has filled, because the friend box takes its player
// from there. Taking the highlight away doesn't, so InitReport may do that first.
void ReportItem::SetHighlight(bool active) {
  mHighlightSprite.SetActive(active);
  if (active)
    mBombBox->ShowUI(mReportPlayer->isAIControl, mRoleId);
  else
    mBombBox->HideUI();
}

static void ShowGifts(const Child<Label>& label, std::uint32_t count) {
  label.Set(&Label::text, count ? Format("+{0}", count) : "");
}
void ReportItem::SetOperation(Operation operation, bool isInTime) {
  // A row without a report button offers no operations at all, and nothing further is touched.
  if (!mReportButton) return;
  const auto& gifts = Datas<FlowersAndEggs>();
  const bool isOther = !IsOwn(mRoleId),
             mayBoth = GameUtil::GetStdGlobalVariablesInt(Variable::FlowersAndEggsForOne) == 1;
  const bool isReported = Datas<BattleReports>().ReportedPlayers.Contains(mRoleId);
  mReportButton.SetActive(isOther && operation == Complain);
  // After the time is up, or once he has been reported, the button stays in sight but can't be
  // pressed.
  mReportButton->isEnabled = isInTime && !isReported;
  if (!mFlowerButton || !mEggButton) return;   // there only complaints are taken
  // Unless the setting allows both, a player who got eggs from the reader can't get flowers too,
  // and the other way round: the button for the second kind is hidden.
  mFlowerButton.SetActive(isOther && operation == GiveFlowers && (mayBoth || !gifts.OwnEggs.Contains(mRoleId)));
  mEggButton.SetActive(isOther && operation == ThrowEggs && (mayBoth || !gifts.OwnFlowers.Contains(mRoleId)));
  const bool isOfLadder = bool(mStage);   // raids give nothing to the computer's captains
  // A null receiver doesn't hide the gift buttons; SetPlayer merely disables them. Whether the row
  // belongs to a ladder is judged by its having a stage icon.
  const auto receiver = isOfLadder || !mReportPlayer->isAIControl ? mReportPlayer : nullptr;
  mFlowerButton->SetPlayer(receiver, GiveType_Flower);
  mEggButton->SetPlayer(receiver, GiveType_Egg);
  // Counts appear only for the operation now chosen; the 0 passed otherwise makes the label empty.
  ShowGifts(mFlowerLabel, operation == GiveFlowers ? gifts.GetFlowerNum(mRoleId) : 0);
  ShowGifts(mEggLabel, operation == ThrowEggs ? gifts.GetEggNum(mRoleId) : 0);
}

void ReportItem::PlayEffect() {
  constexpr float kNext = 0.03f;   // seconds
  const auto enter = mRoot->Get<TweenScale>();
  if (!enter) return;
  // Each row starts a little after the one before, so they come in one after another: the row with
  // index 5 waits 0.15 seconds.
  enter->delay = kNext * float(Index());
  enter->PlayForward();
  enter->ResetToBeginning();
}

// The row doesn't highlight itself. It hands its role id to the screen that owns it, and
// SetHighlight is what changes the look.
void ReportItem::OnClickItem() { Owner<ReportScreen>().HighlightSelectRole(mRoleId); }
void ReportItem::OnClickReportButton() { Open<BattleReportDialogUILogic>(mReportPlayer); }
