// "ServerList.txt": two lines a server, "id|name|recommend|status|have_role|new" and "Gate|id|address|port".
#include "login/server_list_file.h"

#include "core/device/account_secrets.h"
#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "core/doors/login.h"
#include "data/global/player/servers.h"
#include "engine/lang/parse.h"
using namespace PROTO_SVRLIST;

// Each launcher's apart: whoever logs in with one mustn't be led to the servers of another.
std::string ServerListFile() {
  // The launcher's part is added before the name is made fit for a file, so it is covered too.
  return PathManager::GetPersistentPath() + GameUtil::SafeFileName(AtThisLauncher("ServerList")) + ".txt";
}

// Older files end after the status.
static int OptionalField(const List<std::string>& fields, std::size_t i) {
  return i < fields.size() ? ParseOrZero(fields[i]) : 0;
}

static Ref<TRoomSvrInfo> ReadServer(std::string_view serverLine, std::string_view gatewayLine) {
  const List<std::string> fields = Split(Trim(serverLine), "|"), gate = Split(Trim(gatewayLine), "|");
  int id = 0, recommend = 0, status = 0, gateId = 0, port = 0;
  // Four fields are the least for either line; what follows the status may be absent.
  if (fields.size() < 4 || gate.size() < 4) return nullptr;
  // One number that can't be read rejects the server, and with it the whole file in
  // LoadServerList.
  if (!TryParse(fields[0], id) || !TryParse(fields[2], recommend) || !TryParse(fields[3], status)) return nullptr;
  if (!TryParse(gate[1], gateId) || !TryParse(gate[3], port)) return nullptr;
  // Designated initialisers must follow the order of the struct, not that of the file: here field
  // 5 is read before field 4.
  TRoomSvrInfo server{.id = id,
                      .name = fields[1],
                      .Status = ERoomSvrStatus(status),
                      .recommend = recommend == 1,
                      .new_ = OptionalField(fields, 5) == 1,
                      .have_role = OptionalField(fields, 4)};
  // Written marks a server without a gateway by the id -1, which becomes an empty list again here.
  if (gateId >= 0) server.gateways.push_back(TGatewayInfo{.id = gateId, .ip = gate[2], .port = port});
  return server;
}

void LoadServerList() {
  const auto text = ReadFile(ServerListFile());
  // The reply of this run is newer than the file and mustn't be overwritten by it.
  if (!text || Datas<Servers>().HasReply) return;
  List<std::string> lines = Split(*text, "\n");
  // The newline at the end of the last entry leaves an empty item after the split.
  if (lines.back().empty()) lines.pop_back();
  List<Ref<TRoomSvrInfo>> servers;
  // Steps by pairs and ignores a single line at the end: five lines give two servers.
  for (std::size_t i = 0; i + 1 < lines.size(); i += 2) {
    servers.push_back(ReadServer(lines[i], lines[i + 1]));
    // Gives up everything, not just this pair. The shared list is replaced only after the loop, so
    // it is still untouched.
    if (!servers.back()) return;
  }
  Datas<Servers>().mFreshServerInfo = std::move(servers);
}

static std::string Written(const TRoomSvrInfo& server) {
  // Stands in for a missing gateway, since the reader needs two lines for each server.
  const TGatewayInfo none{.id = -1, .ip = "0", .port = 0};
  const TGatewayInfo& gate = server.gateways.empty() ? none : *server.gateways[0];
  // Server 3 named A, recommended, with status 2, a role and not new, gives "3|A|1|2|1|0". Its
  // order must match the indexes in ReadServer.
  return Format("{0}|{1}|{2}|{3}|{4}|{5}\n", server.id, server.name.Get(), int(server.recommend), int(server.Status),
                server.have_role, int(server.new_)) +
         Format("Gate|{0}|{1}|{2}\n", gate.id, gate.ip.Get(), gate.port);
}

void SaveServerList() {
  std::string text;
  for (auto& server : Datas<Servers>().mFreshServerInfo) text += Written(*server);
  if (ReadFile(ServerListFile()) == text) return;   // it comes every few seconds
  // A failure is only logged: the next call finds the file still different and tries again.
  if (!WriteFileAtomically(ServerListFile(), text)) LogWarn(Data, "the server list can't be kept");
}
