// Sends only what differs.
#include "guild/donations/GuildChangeDonateTypeUILogic.h"

#include "data/global/guild/guild.h"
#include "data/tables/meta_data.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdFleetScience.h"

const TemplateOf<GuildChangeDonateTypeUILogic> kTemplate{"GuildFrameSub/ChangeDonateTypePanel"};

// Built anew at each call, with 0, the guild's level, in front. ReloadDatas shows the names in
// this order and onChosen looks its index up in a new list, so the order must not differ between
// calls.
static List<int> Targets() {
  List<int> targets{0};
  if (const auto guild = Datas<Guild>().GuildInfo)
    for (const auto& science : guild->ScienceData)
      if (const auto row = FindMetaData<StdFleetScience>(science->ScienceID); row && row->Donation_target == 1)
        targets.push_back(int(science->ScienceID));
  return targets;
}
static std::string NameOf(int science) {
  const auto row = FindMetaData<StdFleetScience>(science);
  return row ? ToText(row->name) : Localise("ID_Guild_Level");
}

void GuildChangeDonateTypeUILogic::LoadResource() {
  // A second call must stop here, or the resource would be loaded and the handler set again.
  if (IsInitUI()) return;
  GuildDialog::LoadResource();
  mType->onChosen = [this](int index) {
    // The sciences may have changed since the names were shown; an index beyond the new list
    // leaves the choice as it was.
    if (const List<int> targets = Targets(); index < int(targets.size())) mChosen = targets[index];
    ReloadDatas();
  };
}
void GuildChangeDonateTypeUILogic::OnOpen(const Any&) {
  if (const auto guild = Datas<Guild>().GuildInfo) mChosen = int(guild->DonateChangeID);
}
void GuildChangeDonateTypeUILogic::ReloadDatas() {
  const List<int> targets = Targets();
  List<std::string> names;
  for (const int target : targets) names.push_back(NameOf(target));
  // A choice that is not among the targets gives an index one past the last name.
  mType->Show(NameOf(mChosen), names, int(std::find(targets.begin(), targets.end(), mChosen) - targets.begin()));
}
void GuildChangeDonateTypeUILogic::OnOKButtonClick() {
  const auto guild = Datas<Guild>().GuildInfo;
  if (guild && int(guild->DonateChangeID) != mChosen) OnSendToServerGuildDonateChangeType(std::uint32_t(mChosen));
  Close();
}
