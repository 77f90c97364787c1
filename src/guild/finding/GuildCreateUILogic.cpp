// Asks for a name and its price.
#include "guild/finding/GuildCreateUILogic.h"

#include "core/doors/toasts.h"
#include "core/text/role_names.h"
#include "data/global/guild/guild.h"
#include "data/global/player/money.h"
#include "data/global/player/servers.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "guild/guild_names.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "ui/cells/prices.h"
using namespace PROTO_CLIENT_FLEET;

const TemplateOf<GuildCreateUILogic> kTemplate{"GuildFrameSub/CreateGuild"};

constexpr int kLevels = 5;

void GuildCreateUILogic::LoadResource() {
  // Keeps a second call from loading again and, above all, from adding onSubmit's handler twice.
  if (IsInitUI()) return;
  PopUp::LoadResource();
  mCreateInput->defaultText = Localise("ID_Guild_CreateDefaultInput", NameManager::GetNameLengthLimit);
  mCreateInput->onSubmit += {this, &GuildCreateUILogic::OnSubmitInputValue};
  mLimit->onChosen = [this](int index) {
    // The list counts from 0 and the levels from 1: index 2 means level 3.
    mJoinLimit = index + 1;
    ReloadDatas();
  };
}
void GuildCreateUILogic::OnOpen(const Any&) { mCreateInput->SetQuietly(""); }
void GuildCreateUILogic::ReloadDatas() {
  List<std::string> levels;
  for (int level = 1; level <= kLevels; ++level) levels.push_back(Localise("ID_Guild_JoinLimit", level));
  // mJoinLimit has to lie between 1 and kLevels, or this reads outside the list.
  mLimit->Show(levels[mJoinLimit - 1], levels, mJoinLimit - 1);
  constexpr int kUsualPrice = 50000;
  const auto config = Datas<Guild>().GuildBaseConfig;
  // Until the config is there, the usual price is shown and the icon stays as it is.
  mDiamondNumber->text = ToText(config ? int(config->Create_Fleet_Cost) : kUsualPrice);
  if (config) mDiamondIcon->spriteName = GameUtil::GetCurrencyIcon(int(config->Create_Fleet_Cost_Type));
}
void GuildCreateUILogic::OnNews() {
  // This is how a successful creation ends: OnClickCreateButton leaves the popup open, and it
  // closes once the player has a guild.
  if (Datas<Guild>().GuildInfo) Close();
}

void GuildCreateUILogic::OnSubmitInputValue() { mCreateInput->SetQuietly(NameManager::Cut(mCreateInput->Value())); }
void GuildCreateUILogic::OnClickCreateButton() {
  // The checks run in order, and the first that fails ends the attempt, so nothing is sent before
  // the last of them has passed.
  const std::string name(Trim(mCreateInput->Value()));
  if (const std::string fault = FaultOfGuildName(name); !fault.empty()) return ShowToast(fault);
  if (NameManager::GetStringLength(name, false) == 1) return ShowToast(Localise("ID_Error_NameTooShort"));
  // Gets the label, which carries the price the player saw, and a way to draw it anew.
  if (HasPriceChanged(*mDiamondNumber, [this] { ReloadDatas(); })) return;
  // Servers below this version get the level as a plain number; the others get a list of limits,
  // in which the VIP level is always 0.
  if (Datas<Servers>().GetCurClientVersion() < ZuiXin) return OnSendToServerCreateGuild(name, mJoinLimit);
  const List<Ref<TJoinLimit>> limits{TJoinLimit{EJoinLimitType_RoleLevel, std::uint32_t(mJoinLimit)},
                                     TJoinLimit{EJoinLimitType_VipLevel, 0}};
  OnSendToServerCreateGuild(name, limits);
}
