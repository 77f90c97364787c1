// Leads on to the question how many.
#include "guild/stores/GuildDistributionOfGoodsUILogic.h"

#include "data/global/guild/guild.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "guild/stores/GuildDistributionMoneyUILogic.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdFleetSupplies.h"

const TemplateOf<GuildDistributionOfGoodsUILogic> kTemplate{"GuildFrameSub/DistributionOfGoods"};

void GuildDistributionOfGoodsUILogic::OnOpen(const Any& param) {
  if (const auto* role = param.TryGet<std::string>()) mRoleId = *role;
}
void GuildDistributionOfGoodsUILogic::ReloadDatas() {
  const auto member = Datas<Guild>().GetFleetMemberInfo(mRoleId);
  // The title needs the member's name, so without a member there is nothing to ask and the dialog
  // closes.
  if (!member) return Close();
  mTitleLabel->text = Localise("ID_Guild_Distribution_Item_Desc1", ToText(member->name));
  // The rows must be in place before Fill, since ShowSupply looks them up by index.
  mRows = GetGuildSupplies();
  mSupplies.Fill(mRows.size());
}
void GuildDistributionOfGoodsUILogic::ShowSupply(SupplyCell& cell, int row) {
  // Guards the lookup below against an index past the list.
  if (row >= int(mRows.size())) return;
  cell.UpdataInfo(*mRows[row]);
  // The cell knows only its item; the member is added in GuildShareItem.
  cell.onDistribute = [this](std::uint32_t item) { GuildShareItem(item); };
}
void GuildDistributionOfGoodsUILogic::GuildShareItem(std::uint32_t item) {
  // The role id and the item travel together as a Gift, which the next dialog's OnOpen looks for.
  Open<GuildDistributionMoneyUILogic>(GuildDistributionMoneyUILogic::Gift{mRoleId, item});
}
