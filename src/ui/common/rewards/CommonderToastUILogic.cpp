// A commander who has just joined the player.
#include "ui/common/rewards/CommonderToastUILogic.h"

#include "core/device/path_manager.h"
#include "core/lookups/nations.h"
#include "data/tables/meta_data.h"
#include "tables/StdMember.h"
#include "tables/StdMemberProp.h"
#include "ui/common/rewards.h"

const TemplateOf<CommonderToastUILogic> kTemplate{"CommonderToastFrame"};

void ShowCommonderToast(int memberPropId, Callback then) {
  Open<CommonderToastUILogic>(CommonderToastUILogic::Param{memberPropId, std::move(then)});
}

void CommonderToastUILogic::OnOpen(const Any& param) {
  if (!param) return;   // opened by its name alone
  const Param& newcomer = param.Get<Param>();
  // Taken before the commander is looked up, so that whoever waits for the toast is still called
  // on closing if the id has no row and the labels stay unfilled.
  continueFunc = newcomer.then;
  const auto commander = GetMetaData<StdMemberProp>(newcomer.memberId);
  if (!commander) return;
  const auto looks = GetMetaData<StdMember>(commander->membericonid);
  mHeadTexture.SetActive(bool(looks));
  if (looks) mHeadTexture->path = PathManager::GetIconHeadPath(looks->zhihuiguandatu);
  mCommonderName->text = commander->member_name;
  mCommonderNationality->text = GameUtil::GetCountryName(commander->itemcountry);
  mCommonderLevel->text = Localise("ID_Level") + "1";   // where everyone begins
}

void CommonderToastUILogic::OnClose() {
  Close();
  // The callback is moved out of the field before it runs: a second close can't run it again, and
  // one that opens this toast anew can store its successor without having it wiped.
  std::exchange(continueFunc, {})();
}
