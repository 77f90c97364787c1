// Only names that the server could take are sent; what else is wrong with one, it says itself.
#include "profile/RenamePanelLogic.h"

#include "core/doors/toasts.h"
#include "core/lookups/global_variables.h"
#include "core/lookups/items.h"
#include "core/sound/ui_sound_player.h"
#include "core/text/role_names.h"
#include "data/global/items/storage.h"
#include "data/global/player/player.h"
#include "data/tables/variable_ids.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROLE.h"
#include "ui/cells/prices.h"

// Lets the player type a new name or ask for a random one, checks it here, and asks the server to
// make the change. ReloadDatas shows the cost, as an item if he has one and as currency otherwise.
// OK runs the checks from cheapest to last and sends only a name that passes them all. The panel
// stays open until the server's success message reaches UpdateRoleReult.
void RenamePanelLogic::LoadResource() {
  // A second call must stop here, or onSubmit would get the same handler twice.
  if (IsInitUI()) return;
  Screen::LoadResource();
  mUserNameInput->onSubmit.Add({this, &RenamePanelLogic::OnSubmitInputValue});
}

void RenamePanelLogic::ReloadDatas() {
  const auto role = Datas<Player>().PlayerInfo;
  const auto cost = role ? role->Change_Name_Cost : nullptr;
  // Without role data or a cost the labels keep what they showed before.
  if (!cost) return;
  const bool hasItem = Datas<Storage>().GetStuffCountByStdID(cost->StdItemId) != 0;   // it pays instead of money
  mRenameHint1->text = Localise(hasItem ? "ID_Match_Consume" : "ID_UserInfo_RenameHint_1");
  mRenameItemTexture.SetActive(hasItem);
  mDiamondSprite.SetActive(!hasItem);
  if (hasItem) {
    mRenameItemTexture->path = GameUtil::GetItemIcon(int(cost->StdItemId));
    mDiamondNum->text = Format("x{0}", cost->ItemCount);
  } else {
    ShowPrice(Cost(int(cost->currency_type), int(cost->currency_count)), *mDiamondNum, *mDiamondSprite);
  }
}

void RenamePanelLogic::OnSubmitInputValue() {
  const std::string name = mUserNameInput->Value();
  if (NameManager::GetStringLength(name, false) > NameManager::GetNameLengthLimit)
    mUserNameInput->Set(NameManager::Cut(name));
}

void RenamePanelLogic::OnClickRandomButton() {
  constexpr int kDice = 15;   // of StdUiSound
  UISoundPlayer::PlayUISound(kDice);
  // Remembered before the request, so that OnReciveGetRoleName can tell whether the field was
  // edited while the answer was on its way.
  mBeforeProposal = mUserNameInput->Value();
  if (GameUtil::GetStdGlobalVariablesInt(Variable::NamesAreMadeHere) > 0)
    mUserNameInput->Set(CharacterData::RankRoleName());
  else
    SendToServerGetRoleName();
}
void RenamePanelLogic::OnReciveGetRoleName(const std::string& name) {
  if (mUserNameInput->Value() != mBeforeProposal) return;   // he has written one himself meanwhile
  mUserNameInput->Set(name);
  // Brings the mark up to date, so a second answer is still taken: two presses over "A" bring "B",
  // then "C", and "C" is compared with "B", not "A".
  mBeforeProposal = mUserNameInput->Value();
}

void RenamePanelLogic::OnClickmOkButton() {
  constexpr int kSound = 16;   // of StdUiSound
  UISoundPlayer::PlayUISound(kSound);
  const std::string name = mUserNameInput->Value();
  if (name.empty()) return ShowToast(Localise("ID_NameCanNotNull"));
  const auto role = Datas<Player>().PlayerInfo;
  // Comes before the length and legibility checks, so the present name closes the panel even if it
  // would fail them.
  if (role && role->Name == name) return Close();   // it would be paid for nothing
  // The field is cut only on submit, so the length is tested again here.
  if (NameManager::GetStringLength(name, false) > NameManager::GetNameLengthLimit)
    return ShowToast(Format("[ffeb04]{0}[-]", Localise("ID_Name_MaxLength", NameManager::GetNameLengthLimit)));
  if (!NameManager::IsLegible(name)) return ShowToast(Localise("eError_NameInvalid"));
  if (!HasPriceChanged(*mDiamondNum, [this] { ReloadDatas(); })) SendToServerUpdateRole(name);
}
void RenamePanelLogic::UpdateRoleReult() {
  Close();
  ShowToast(Localise("ID_UserInfo_RenameSuccess"));
}
