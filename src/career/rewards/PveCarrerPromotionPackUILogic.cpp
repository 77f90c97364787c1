// Shows the pack that can be bought, also after its purchase.
#include "career/rewards/PveCarrerPromotionPackUILogic.h"

#include "data/global/career/career.h"
#include "data/global/career/promotion_packs.h"
#include "data/global/records.h"
#include "messages/PROTO_MYCAREER_PACK.h"
#include "tables/StdPackagePush.h"
using namespace PROTO_MYCAREER_PACK;

// Picks one of the career's packs and shows its terms, time and state. ShowUI notes the pack's ID
// before the base class shows the window; ReloadDatas then looks it up by that ID, so news about
// it reaches the same pack.
const TemplateOf<PveCarrerPromotionPackUILogic> kTemplate{"PveCarrerPromotionPackFrame"};

void PveCarrerPromotionPackUILogic::ShowUI(const Any& param) {
  Datas<Career>().PveCarrerPackShow = false;
  const auto& packs = Datas<Career>().PveCarrerPackList;
  // A running pack goes first. Otherwise it is the first in the list, or none, which gives the ID
  // 0.
  const auto pack = RunningCareerPack() ? RunningCareerPack() : packs.empty() ? nullptr : packs[0];
  mPackId = pack ? pack->ID : 0;
  PackPopUp::ShowUI(param);
}

void PveCarrerPromotionPackUILogic::ReloadDatas() {
  const auto pack = FindBy(Datas<Career>().PveCarrerPackList, &TPack::ID, mPackId);
  // If the pack or its table row is missing, the window keeps what it showed.
  if (const auto row = pack ? GetMetaData<StdPackagePush>(int(pack->ID)) : Row<StdPackagePush>())
    mPack->Show(PackTermsOf(row),
                {std::int64_t(pack->ExpireTime), pack->BuyStatus == EPackStatus_finish, ToText(pack->ItemID)});
}
