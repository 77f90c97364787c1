// The base of the guild's dialogs: they redraw themselves with its news, and go when the player is no member any more.
#pragma once
#include "handlers/guild/guild.h"
#include "ui/common/PopUp.h"

struct DialogData;
bool IsInGuild();                            // the player
void AskInGuild(Ref<DialogData> question);   // it goes when he is no member any more

class GuildDialog : public PopUp {
 public:
  GuildDialog();
  ~GuildDialog() override;
  void ShowUI(const Any& param = nullptr) override;

 private:
  void OnNews();
  WhileShown mNews{this, &GuildDialog::OnNews, DelegateOnReceiveGuildRefreshUI};
};
