// Shows the first pack of the list.
#include "career/rewards/PveCarrerPromotionPackUILogic.h"

#include "data/global/career/career.h"
#include "messages/PROTO_MYCAREER_PACK.h"
#include "tables/StdPackagePush.h"
using namespace PROTO_MYCAREER_PACK;

const TemplateOf<PveCarrerPromotionPackUILogic> kTemplate{"PveCarrerPromotionPackFrame"};

void PveCarrerPromotionPackUILogic::ShowUI(const Any& param) {
  Datas<Career>().PveCarrerPackShow = false;
  PackPopUp::ShowUI(param);
}

void PveCarrerPromotionPackUILogic::ReloadDatas() {
  const auto& packs = Datas<Career>().PveCarrerPackList;
  const auto pack = packs.empty() ? nullptr : packs[0];
  if (const auto row = pack ? GetMetaData<StdPackagePush>(int(pack->ID)) : Row<StdPackagePush>())
    mPack->Show(PackTermsOf(row),
                {std::int64_t(pack->ExpireTime), pack->BuyStatus == EPackStatus_finish, ToText(pack->ItemID)});
}
