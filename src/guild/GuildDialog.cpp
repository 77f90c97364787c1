// The base of the guild's dialogs.
#include "guild/GuildDialog.h"

#include "core/doors/dialogs.h"
#include "data/global/guild/guild.h"

static bool IsMember() { return bool(Datas<Guild>().GuildInfo); }
void AskInGuild(Ref<DialogData> question) { ShowDialog(question, IsMember); }

GuildDialog::GuildDialog() = default;
GuildDialog::~GuildDialog() = default;

void GuildDialog::ShowUI(const Any& param) {
  PopUp::ShowUI(param);
  if (!IsMember()) Close();   // he left while it was covered
}
void GuildDialog::OnNews() { IsMember() ? ReloadDatas() : Close(); }
