// Leads members to their tabs and others to the guilds that would take them.
#include "guild/GuildMainUILogic.h"

#include "core/doors/tips.h"
#include "core/doors/toasts.h"
#include "data/global/guild/guild.h"
#include "data/global/player/feature_unlocks.h"
#include "data/global/player/money.h"
#include "data/global/player/player.h"
#include "data/tables/feature_ids.h"
#include "data/tables/switch_ids.h"
#include "engine/lang/localise.h"
#include "engine/widgets/backdrop.h"
#include "guild/GuildDialog.h"
#include "guild/settings/GuildSendMailUILogic.h"
#include "guild/settings/GuildSetApplyCondUILogic.h"
#include "handlers/guild/guild_pve.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "messages/WARSHIP.h"
#include "ui/common/QuickUI.h"
#include "ui/common/help.h"
#include "ui/common/lobby_entries.h"
#include "ui/framework/touch.h"
#include "ui/framework/ui_manager.h"
using namespace FunctionPreviewHelper;

const TemplateOf<GuildMainUILogic> kTemplate{"GuildFrame"};

// The Place travels as the parameter: OnOpen unpacks it, and IsJoinGruild turns to the tab it
// names once the player is known to be a member.
void OpenGuild(EGuildTagType tab, std::uint32_t raid) { Open<GuildMainUILogic>(GuildMainUILogic::Place{tab, raid}); }
void UpdateGuildRedPoints() {
  if (IsOpenByName("GuildMainUILogic")) GetUI<GuildMainUILogic>().Reflesh();
}

const LobbyEntry kEntries[]{
    {"GuildButton", "ID_Guild_Title", [] { OpenGuild(); }, JianDui, {.needsRank = true, .hasNews = HasGuildNews}},
    {"EndLessPveButton",
     "ID_EndLessPveButtonName",
     [] { OpenGuild(T_Duplicate_Id); },
     ShengCunZhan,
     {.part = FunctionSwitch::EndlessSea, .hasNews = HasEndLessNews}},
};
const QuickUI::Jump kJumps[]{{QuickUI_JianDui, [](const Any&) { OpenGuild(); }},
                             {QuickUI_FleetDonate, [](const Any&) { OpenGuild(T_Donate_ID); }},
                             {QuickUI_GuildShop, [](const Any&) { OpenGuild(T_Shop_ID); }}};

void GuildMainUILogic::LoadResource() {
  // Loading again would add the press callback a second time.
  if (IsInitUI()) return;
  Screen::LoadResource();
  AddPressCallback(mUserToken, {this, &GuildMainUILogic::OnPressUserToken});
}

// Opened without a Place, the page leads to the home tab and to no raid.
void GuildMainUILogic::OnOpen(const Any& param) {
  const Place* place = param.TryGet<Place>();
  mAsked = place ? place->tab : T_Home_ID;
  CurSelectDuplicateid = place ? place->raid : 0;
}
void GuildMainUILogic::ShowUI(const Any& param) {
  Screen::ShowUI(param);
  // Who still looks for a guild is no member either, but he hasn't left one: his page stays. A
  // page that is newly opened goes on to IsJoinGruild, member or not.
  const bool hasLeft = IsShowUIRestored() && !IsInGuild() && !IsFinding();   // while another page covered this one
  hasLeft ? Close() : IsJoinGruild();
}
void GuildMainUILogic::OnPushedAgain(const Any& param) {   // the shop and the donations send to each other
  // Read before ShowUI, which may change the tab. Led from the donations to the shop, mLedFrom
  // holds the donations and mLedTo the shop, and OnClose finds the way back.
  const int before = mTabs.Chosen();
  ShowUI(param);
  if (mTabs.Chosen() != before) {
    mLedTo = mTabs.Chosen();
    mLedFrom = before;
  }
}
void GuildMainUILogic::HideUI() {
  Screen::HideUI();
  if (!IsOpenByName(GetUIID())) {
    PopAllUI();
    mLedTo = T_Count;
  }   // closed, not covered: the next visit begins anew
}
void GuildMainUILogic::OnClose() {
  // The way back serves once: the exchange clears it even if he has turned to another tab
  // meanwhile, and then the page closes. T_Count means that there is none.
  if (mTabs.Chosen() == std::exchange(mLedTo, T_Count)) return OnClickTag(EGuildTagType(mLedFrom));
  if (IsInGuild()) SendToServerPveClosePveUI();
  Close();
}
void GuildMainUILogic::ShowSea(bool isClear) { GetGameObject()->Get<Backdrop>()->SetEnabled(!isClear); }

// Runs with each ShowUI, and again from GuildRefreshUI when somebody who was looking for a guild
// has become a member.
void GuildMainUILogic::IsJoinGruild() {
  CheckPreview(IsInGuild() ? JianDuiJiaRu : JianDui);
  if (IsInGuild()) return OnClickTag(mAsked);
  // The list of guilds is already up; it isn't pushed a second time.
  if (IsFinding()) return;
  PopAllUI();
  PushUIBase(&*mFinding);
}
void GuildMainUILogic::OnClickTag(EGuildTagType tab) {
  mTabs.Choose(tab);
  // Choose may refuse a tab. Reading the choice back shows it, and the player is told.
  if (mTabs.Chosen() != tab) ShowToast(Localise("ID_WorkNotPublic"));
}
void GuildMainUILogic::OnTab() {
  // Keeps up with the player's choice, so that a page that was covered comes back with his last
  // tab and not with the one it was opened for.
  mAsked = EGuildTagType(mTabs.Chosen());
  SetPauseToast(false);
}

void GuildMainUILogic::GuildRefreshUI(ERefreshUI what, const Any&) {
  // No member and not looking for a guild: he has just lost his membership. Those who are looking
  // stay and get the news below.
  if (what == ERefreshUI::R_Disband || (!IsInGuild() && !IsFinding())) return Close();
  ReloadDatas();
  // He has been taken in while he was looking, so the tabs take the place of the list.
  if (IsInGuild() && IsFinding()) IsJoinGruild();
}

void GuildMainUILogic::ReloadDatas() {
  const Guild& guild = Datas<Guild>();
  mUserTokenCount->text = GameUtil::SpiltMoney(GameUtil::GetCurrencyNum(WARSHIP::ECurrencyType_FleetScore));
  for (const Node* part : {&mTagGrid, &mTools}) part->SetActive(IsInGuild());
  // A lower number is a higher job: the vice captain and those above him get the settings. The
  // mail button has a right of its own.
  mSettingButton.SetActive(guild.GetGuildMemberJob(Datas<Player>().RoleId()) <=
                           PROTO_CLIENT_FLEET::EFleetJob_ViceCaptain);
  mMailButton.SetActive(guild.GetState("SendFleetMail"));
  mTabs.ShowNews();
}

void GuildMainUILogic::OnClickSettingButton() { Open<GuildSetApplyCondUILogic>(); }
void GuildMainUILogic::OnClickMailButton() { Open<GuildSendMailUILogic>(); }
void GuildMainUILogic::OnClickExplainBtn() { ShowHelp("ID_RedPackageDesc"); }
// The tip stays only as long as the finger does: the press shows it, the release takes it away.
void GuildMainUILogic::OnPressUserToken(SceneObject& pressed, bool isPressed) {
  if (isPressed)
    ShowBattleTip({Localise("ID_DisplayFleetIntegral"), Tip_Bottom}, &pressed);
  else
    HideBattleTip();
}
