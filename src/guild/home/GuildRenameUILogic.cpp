// Stays open until the servers have changed the name.
#include "guild/home/GuildRenameUILogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/items.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/role_names.h"
#include "data/global/guild/guild.h"
#include "data/global/items/storage.h"
#include "data/global/player/money.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "guild/guild_names.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdItem_Stuff.h"
#include "ui/cells/prices.h"

// Takes a new guild name, shows what it costs and sends the request. ReloadDatas shows one rename
// card if the player has any, and otherwise the cost from the guild config. OnClickmOkButton trims
// and checks the name, then sends it unless the price has changed; it doesn't close the window
// itself.
const TemplateOf<GuildRenameUILogic> kTemplate{"GuildFrameSub/RenamePanel"};

constexpr int kRenameCard = 2112;

void GuildRenameUILogic::LoadResource() {
  // Without this a second call would add the submit handler to the input again.
  if (IsInitUI()) return;
  GuildDialog::LoadResource();
  mUserNameInput->defaultText = Localise("ID_Hint");
  mUserNameInput->onSubmit += {this, &GuildRenameUILogic::OnSubmitInputValue};
}
void GuildRenameUILogic::OnOpen(const Any&) { mUserNameInput->SetQuietly(""); }
void GuildRenameUILogic::ReloadDatas() {
  const auto config = Datas<Guild>().GuildBaseConfig;
  const auto card = FindMetaData<StdItem_Stuff>(kRenameCard);
  // Both are needed: the card's table row, which gives the icon, and at least one card in the
  // storage.
  const bool hasCard = card && Datas<Storage>().GetStuffCountByStdID(kRenameCard) > 0;
  mRenameHint1->text = Localise(hasCard ? "ID_Match_Consume" : "ID_UserInfo_RenameHint_1");
  // Without a card this is the cost, or 0 while there is no config.
  mDiamondNum->text = hasCard ? "x1" : ToText(config ? config->change_name_cost : 0);
  mDiamondSprite.SetActive(!hasCard);
  mRenameItemTexture.SetActive(hasCard);
  if (hasCard) mRenameItemTexture->path = GameUtil::GetItemIcon(card);
  if (config) mDiamondSprite->spriteName = GameUtil::GetCurrencyIcon(int(config->change_name_cost_type));
}

void GuildRenameUILogic::OnSubmitInputValue() { mUserNameInput->SetQuietly(NameManager::Cut(mUserNameInput->Value())); }
void GuildRenameUILogic::OnClickmOkButton() {
  constexpr int kConfirmed = 16;   // of StdUiSound
  UISoundPlayer::PlayUISound(kConfirmed);
  const std::string name(Trim(mUserNameInput->Value()));
  // Checked before FaultOfGuildName, which would answer an empty name with the hint of the search
  // field.
  if (name.empty()) return ShowToast(Localise("ID_NameCanNotNull"));
  if (const std::string fault = FaultOfGuildName(name); !fault.empty()) return ShowToast(fault);
  // Nothing is sent if the price has changed; ReloadDatas is handed over so that the new one can
  // be drawn.
  if (!HasPriceChanged(*mDiamondNum, [this] { ReloadDatas(); })) OnSendToServerGuildChangeName(name);
}
