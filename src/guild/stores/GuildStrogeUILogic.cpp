// The warehouse: to look at.
#include "guild/stores/GuildStrogeUILogic.h"

#include "core/text/enumeration.h"
#include "data/global/guild/guild.h"
#include "engine/lang/localise.h"
#include "engine/widgets/label.h"
#include "messages/PROTO_CLIENT_FLEET.h"
#include "tables/StdFleetSupplies.h"
using namespace PROTO_CLIENT_FLEET;

const TemplateOf<GuildStrogeUILogic> kTemplate{"GuildFrameSub/GuildStroge"};

static std::string Allocators() {   // the first two by name
  constexpr int kQuartermaster = 1, kNamed = 2;
  const auto power = Datas<Guild>().GetFleetPermissionByType(kQuartermaster);
  // Without the permission's entry, the caption stands alone.
  if (!power) return "";
  List<std::string> names;
  for (const Text& role : power->roleID) {
    const auto member = Datas<Guild>().GetGuildMember(role);
    // A role id with no member behind it is passed over and doesn't use up one of the two places:
    // if the first of three ids is unknown, the second and third are named.
    if (!member) continue;
    if (int(names.size()) == kNamed) break;
    names.push_back(ToText(member->name));
  }
  return Enumerate(names) + (power->roleID.size() > kNamed ? " ..." : "");
}
void GuildStrogeUILogic::ReloadDatas() {
  mDescLabel->text = Localise("ID_Guild_Allocation") + Allocators();
  // Fetched before Fill, because ShowSupply reads the list by row number.
  mRows = GetGuildSupplies();
  mSupplies.Fill(mRows.size());
}
void GuildStrogeUILogic::ShowSupply(SupplyCell& cell, int row) {
  // A row past the end of the list leaves its cell untouched.
  if (row < int(mRows.size())) cell.UpdataInfo(*mRows[row]);
}
