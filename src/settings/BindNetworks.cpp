// The login server tells which networks are tied already; what is tied now is remembered until the next login.
#include "settings/BindNetworks.h"

#include <nlohmann/json.hpp>

#include "data/global/player/login_account.h"
#include "data/global/player/player.h"
#include "engine/lang/json.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_ROLE.h"
using nlohmann::json;

namespace {
// Keeps the network asked for until the binding message arrives, and the ones tied since. OnClick
// notes `asked` before it starts the login; OnBound takes no arguments, so only that note tells it
// which network was tied. It then fills the grid again, and IsBound finds the new one here
// although the login data is still the old one.
struct BoundNow : Facet {
  E_LoginChannel asked = E_LoginChannel::Normal;
  List<E_LoginChannel> networks;
};
}

// {"_BIND_": [{"Channel": "GOOGLE"}]}
static bool IsBound(const LoginNetwork& network) {
  if (Datas<BoundNow>().networks.Contains(network.channel)) return true;
  const auto login = Datas<Account>().SvrListLoginData;
  // Without login data the text is empty, `info` is no object, and the network counts as free.
  const json info = ParseJson(login ? ToText(login->UserInfo) : "");
  const json bound = info.is_object() ? info.value("_BIND_", json()) : json();
  std::string name = network.name;
  // The server's list has capitals, so "Google" is compared as "GOOGLE".
  for (char& letter : name) letter = char(std::toupper(static_cast<unsigned char>(letter)));
  return bound.is_array() && std::ranges::any_of(bound, [&](const json& one) {
           return one.is_object() && one.value("Channel", json()) == name;
         });
}

std::string WhoIsBound() {
  const auto role = Datas<Player>().PlayerInfo;
  return role ? Format("{0} (id: {1})", role->Name.Get(), role->RoleNumID) : "";
}
void BindNetworks::ReloadDatas() {
  mUIDLabel->text = WhoIsBound();
  const auto networks = LoginNetworks();
  mNetworks.Fill(networks.size(), [&](Network& cell, int i) {
    cell.mChannel = networks[i].channel;
    cell.mButton.SetText(networks[i].name);
    // A network that is tied stays in the grid, but its button no longer answers.
    cell.mButton->isEnabled = !IsBound(networks[i]);
  });
}
void BindNetworks::Network::OnClick() {
  // With no login function set, nothing is asked or noted.
  if (!gVeridaLogin) return;
  Datas<BoundNow>().asked = mChannel;
  gVeridaLogin(mChannel, true);
}
void BindNetworks::OnBound() {
  Datas<BoundNow>().networks.push_back(std::exchange(Datas<BoundNow>().asked, E_LoginChannel::Normal));
  ReloadDatas();
}
