// The base of the guild's dialogs.
#include "guild/GuildDialog.h"

#include "core/doors/dialogs.h"
#include "data/global/guild/guild.h"

bool IsInGuild() { return bool(Datas<Guild>().GuildInfo); }
void AskInGuild(Ref<DialogData> question) { ShowDialog(question, IsInGuild); }

GuildDialog::GuildDialog() = default;
GuildDialog::~GuildDialog() = default;

void GuildDialog::ShowUI(const Any& param) {
  PopUp::ShowUI(param);
  if (!IsInGuild()) Close();   // he left while it was covered
}
void GuildDialog::OnNews() { IsInGuild() ? ReloadDatas() : Close(); }
