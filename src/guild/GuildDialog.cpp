// The base of the guild's dialogs.
#include "guild/GuildDialog.h"

#include "data/global/guild/guild.h"

GuildDialog::GuildDialog() = default;
GuildDialog::~GuildDialog() = default;

void GuildDialog::ShowUI(const Any& param) {
  PopUp::ShowUI(param);
  if (!Datas<Guild>().GuildInfo) Close();   // he left while it was covered
}
void GuildDialog::OnNews() { Datas<Guild>().GuildInfo ? ReloadDatas() : Close(); }
