// Lists the members in the store's order.
#include "guild/members/GuildMemberUILogic.h"

#include "core/lookups/player_names.h"
#include "core/lookups/ship_grades.h"
#include "core/lookups/ship_names.h"
#include "core/text/dates.h"
#include "core/text/server_time.h"
#include "data/global/guild/guild.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "engine/widgets/picture.h"
#include "guild/GuildMainUILogic.h"
#include "messages/PROTO_CLIENT_FLEET.h"
using namespace PROTO_CLIENT_FLEET;

// Fills the guild's member tab: opening it asks the server for the guild, and a redraw sorts the
// store's members and writes their rows. Rows read the store when they are shown; no copy of the
// members is kept here. Menu and list depend on each other: a touch opens the menu and then
// redraws the list to mark the row, while a redraw first refreshes the menu.
const TemplateOf<GuildMemberUILogic> kTemplate{"GuildFrameSub/MemberPanel"};
const TabOf<GuildMainUILogic> kTab{T_Member_ID, "MemberTab", "ID_Guild_GuildMember", typeid(GuildMemberUILogic)};

void GuildMemberUILogic::ShowUI(const Any& param) {
  TabPage::ShowUI(param);
  OnSendToServerGuildInfo();
}
void GuildMemberUILogic::HideUI() {
  // The page can be hidden before its UI was built, and then there is no menu to close.
  if (IsInitUI()) mMenu->Hide();
  TabPage::HideUI();
}
void GuildMemberUILogic::ReloadDatas() {
  const auto guild = Datas<Guild>().GuildInfo;
  // Has to come before Fill, as ShowMember uses the row number as an index into the member list.
  Datas<Guild>().GuildMemberSort();
  mNumberValue->text = ToText(guild ? guild->member.size() : 0);
  // Before the rows as well: if the member has gone the menu closes and forgets his id, and the
  // marks below are compared with that id.
  mMenu->Refresh();
  mMembers.Fill(guild ? guild->member.size() : 0);
}
void GuildMemberUILogic::ShowMember(MemberItem& cell, int row) {
  const auto guild = Datas<Guild>().GuildInfo;
  // The store is read anew here and may hold fewer members than when Fill got its count.
  if (!guild || row >= int(guild->member.size())) return;
  cell.ReloadDatas(*guild->member[row]);
  // Stripes the odd rows, except the player's own. It reads the highlight that cell.ReloadDatas
  // has just set, so it can't move above that call.
  cell.mBGItem.SetActive(row % 2 && !cell.mSelfHighlight.IsActive());
  cell.mSelected.SetActive(mMenu->RoleId() == cell.mRoleId);
}
void GuildMemberUILogic::OnClickItem(const std::string& roleId, const SceneObject& row) {
  mMenu->Show(roleId, row);
  ReloadDatas();
}

static std::string LastLogin(const TMember& member) {
  if (member.is_online) return Localise("ID_Friends_IsOnline");
  if (!member.last_login) return "";   // the server doesn't tell
  const std::int64_t now = CurServerTime(), login = member.last_login;
  // Counts calendar days and not spans of 24 hours: a login at 23:50 seen at 00:10 gives 1 day
  // after only 20 minutes.
  const int days = LocalTime(now).DayNumber() - LocalTime(login).DayNumber();
  if (days >= 1) return Localise("ID_Guild_MemberTheOtherDay", days);
  constexpr int kMinute = 60, kHour = 3600;
  // Exactly 3600 seconds are still told as 60 minutes; 7300 seconds give 2 hours.
  if (now - login > kHour) return Localise("ID_Guild_MemberTheOtherHour", (now - login) / kHour);
  // Both times are cut to whole minutes before subtracting: login 119 and now 121 give 2 - 1 = 1.
  // The max gives 0 if the login lies ahead of the server time.
  return Localise("ID_Guild_MemberTheOtherMinute", std::max<std::int64_t>(now / kMinute - login / kMinute, 0));
}
static constexpr Colour4 kHere{0.86f, 0.93f, 0.93f, 1}, kAway{0.59f, 0.59f, 0.59f, 1}, kGreen{0.39f, 0.85f, 0.55f, 1};
static Colour4 ColourOfDamage(std::uint64_t damage) {
  // Tested from the highest step down, with exclusive limits: 10'000'000 still gets kHere,
  // 10'000'001 the next colour.
  if (damage > 1'000'000'000) return {1, 0.55f, 0.15f, 1};
  if (damage > 100'000'000) return {0.83f, 0.25f, 1, 1};
  return damage > 10'000'000 ? Colour4{0.26f, 0.6f, 0.99f, 1} : kHere;
}
static void Write(const Child<Label>& label, const std::string& text, Colour4 colour) {
  label->text = text;
  label->color = colour;
}
void GuildMemberUILogic::MemberItem::ReloadDatas(const TMember& member) {
  const Colour4 colour = member.is_online ? kHere : kAway;
  const std::uint64_t damage = member.fleetbossdamagetotal;
  mRoleId = member.role_id;
  mVIPItem->SetRechargeVIPLV(member.vip_level);
  mHarborStarValue->spriteName = GameUtil::StarsName(int(member.role_level));
  mPlayerRankLabel->text = GameUtil::GetMilitaryRankName(int(member.military_rank));
  Write(mPlayerNameValue, member.name, colour);
  Write(mPostValue, GameUtil::GetGuildPositionName(member.job), colour);
  Write(mContributionValue, GameUtil::SpiltMoney(std::int64_t(member.contribute)), colour);
  Write(mStateValue, LastLogin(member), member.is_online ? kGreen : kAway);
  Write(mTotalIntegralValue, GameUtil::SpiltMoney(std::int64_t(member.all_battle_score)), colour);
  Write(mSeasonIntegralValue, GameUtil::SpiltMoney(member.cur_battle_score), colour);
  Write(mBossInValue, ToText(member.fleetbossfightcounttotal), colour);
  // Coloured by its size alone, so it doesn't turn grey for somebody who is offline.
  Write(mBossHurtValue, GameUtil::SpiltMoney(std::int64_t(damage)), ColourOfDamage(damage));
  mSelfHighlight.SetActive(mRoleId == Datas<Player>().RoleId());
  ShowLadder(member);
  ShowMembership(member);
}
void GuildMemberUILogic::MemberItem::ShowMembership(const TMember& member) {   // of his platform
  const auto& known = member.VivudezInfo;
  const bool isSuper = known && known->is_super_blue_vip;
  mBlueDiamond.SetActive(isSuper || (known && known->is_blue_vip));
  // Past this line known is set, since the diamond was switched on only with it. Level and year
  // lie below the diamond and vanish with it, so they needn't be cleared here.
  if (!mBlueDiamond.IsActive()) return;
  mBlueDiamond->spriteName = isSuper ? "superdiamond" : "bluediamond";
  mBlueLevel->text = known->blue_vip_level ? ToText(known->blue_vip_level) : "";
  mBlueYear.SetActive(known->is_blue_year_vip);
}
void GuildMemberUILogic::MemberItem::ShowLadder(const TMember& member) {
  const std::string icon = PlayerShipHelper::GetSprotsIconName(int(member.ladder_Score), int(member.ladder_type));
  // An empty icon name means there is no grade to show: the sprite goes and the score becomes a
  // dash.
  mLadderSprite.SetActive(!icon.empty());
  if (!icon.empty()) mLadderSprite->spriteName = icon;
  mDanGradingIntegralValue->text = icon.empty() ? "-" : ToText(member.ladder_Score);
}
