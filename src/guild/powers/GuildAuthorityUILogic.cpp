// Saves removals first, then what is new.
#include "guild/powers/GuildAuthorityUILogic.h"

#include "core/doors/dialogs.h"
#include "core/doors/toasts.h"
#include "core/text/enumeration.h"
#include "data/global/guild/guild.h"
#include "data/tables/queries.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "guild/GuildDialog.h"
#include "guild/powers/GuildAuthorityPowersUILogic.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdPowerContent.h"
#include "ui/common/help.h"

// Lists the powers the player can see with the names of their holders, and sends changed holders
// together. Rows ask mChoices, so a change shows before it is sent. Opening forgets earlier
// choices and requests the permissions; their arrival forgets choices again and redraws. Saving
// and closing both compare the choices with the store, and ask the player if something differs.
const TemplateOf<GuildAuthorityUILogic> kTemplate{"GuildFrameSub/AuthorityPanel"};

void GuildAuthorityUILogic::OnOpen(const Any&) {
  mChoices.Forget();
  OnSendServerFleetPermission();   // whose answer would drop them, too
}
void GuildAuthorityUILogic::ReloadDatas() {
  mRows.clear();
  for (const auto& power : EveryRow<StdPowerContent>())
    if (CanSeePower(power->Powerid)) mRows.push_back(power->Powerid);
  mPowers.Fill(mRows.size());
  // Worked out on each redraw, which the picking dialog also calls after a choice; putting the old
  // holders back disables the button again.
  mBtnSave->isEnabled = !mChoices.Against().AreNone();
}
static std::string NamesOf(const PowerChoices::Roles& roles) {
  List<std::string> names;
  // A holder who can't be found among the members is left out, so the enumeration has no empty
  // name.
  for (const std::string& role : roles)
    if (const auto member = Datas<Guild>().GetFleetMemberInfo(role)) names.push_back(ToText(member->name));
  return Enumerate(names);
}
void GuildAuthorityUILogic::ShowPower(GuildAuthortyItem& cell, int row) {
  // The ids in mRows were read from this same table, which is why the looked-up row is
  // dereferenced without a test.
  if (row < int(mRows.size()))
    cell.Show(*GetMetaData<StdPowerContent>(mRows[row]), NamesOf(mChoices.HoldersOf(mRows[row])));
}
void GuildAuthorityUILogic::GuildAuthortyItem::Show(const StdPowerContent& power, const std::string& holders) {
  mPower = power.Powerid;
  mLblName->text = ToText(power.PowerClassification);
  mLblDes->text = ToText(power.PowerIntroduction);
  mHolders->text = holders;
  // Only a hint that no name is listed; the whole row opens the picking dialog either way.
  mBtnAdd.SetActive(holders.empty());
}
void GuildAuthorityUILogic::GuildAuthortyItem::OnClickAdd() { Open<GuildAuthorityPowersUILogic>(mPower); }

void GuildAuthorityUILogic::OnReceivePermissions() {
  // Dropped before the redraw, or rows with a waiting choice would go on showing it instead of
  // what has arrived.
  mChoices.Forget();
  ReloadDatas();
}
void GuildAuthorityUILogic::OnHelpClick() { ShowHelp("ID_AuthortyHelp"); }

static void Send(const PowerChoices::Changes& changes) {
  // The last argument is true on the final message only: removals and additions together send
  // false, then true, while removals alone send true at once.
  if (!changes.removed.empty()) OnSendServerFleetPermissionUpdate(false, changes.removed, changes.added.empty());
  if (!changes.added.empty()) OnSendServerFleetPermissionUpdate(true, changes.added, true);
}
void GuildAuthorityUILogic::OnClickSaveBtn() {
  if (!MayAssignPowers()) return ShowToast(Localise("ID_GuildAuthority_NoPermission"), Refusal);
  const auto changes = mChoices.Against();
  if (changes.AreNone()) {
    ShowToast(Localise("ID_GuildAuthority_NoUpdatePermission"), Refusal);
    return Close();
  }
  AskInGuild(DialogData(
      Localise("ID_GuildAuthority_UpdatePermission"), Localise("ID_OK"),
      [this, changes] {
        // Sends the copy made before the question, so the player gets what he agreed to even if
        // mChoices was emptied while he was thinking.
        Send(changes);
        Close();
      },
      Localise("ID_Cancel")));
}
void GuildAuthorityUILogic::OnClose() {
  // A player who may not assign powers couldn't save anything, so he isn't asked. Close leaves at
  // once, while calling OnClose from the answer would ask again.
  if (!MayAssignPowers() || mChoices.Against().AreNone()) return Close();
  AskInGuild(DialogData(
      Localise("ID_GuildAuthority_UpdatePermissionCloseTips"), Localise("ID_OK"), [this] { Close(); },
      Localise("ID_Cancel")));
}
