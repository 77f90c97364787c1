// Opens pages; the support form learns who asks.
#include "settings/RavelundJapaneseHelpUILogic.h"

#include "core/device/http.h"
#include "core/device/machine.h"
#include "core/device/services.h"
#include "core/doors/links.h"
#include "data/global/player/player.h"
#include "data/global/player/servers.h"
#include "engine/lang/letters.h"
#include "engine/lang/localise.h"

// Lists the pages that have an address and opens the one touched. Most entries lead straight to
// their site, but support and sharing go through functions of their own: support adds the server,
// the role and the device to the address, and sharing first asks a service which page to open.
// Names and values pass through Escaped before they join a query, so a sign such as "&" inside a
// value cannot split it.
const TemplateOf<RavelundJapaneseHelpUILogic> kTemplate{"RavelundJapaneseHelpUIFrame"};

// As the publisher's pages read it: letters beyond ASCII as "%u" and four digits.
static std::string Escaped(const std::string& text) {
  static constexpr std::string_view kPlain = "!'()*-._";
  const auto hex = [](std::int64_t unit) { return "%u" + NumberText(unit, "x4"); };
  std::string escaped;
  // Goes by whole letters and not bytes. "é" becomes "%u00e9", "&" becomes "%26" and a space "+";
  // a real plus sign becomes "%2b", so the two stay apart.
  for (const char32_t letter : ToLetters(text)) {
    // 0xD7C0 is 0xD800 less 0x40, the part that 0x10000 adds after the shift. U+1F600 gives 0xD7C0
    // + 0x7D and 0xDC00 + 0x200, thus "%ud83d%ude00".
    if (letter > 0xFFFF)   // two units, as UTF-16 has it
      escaped += hex(0xD7C0 + (letter >> 10)) + hex(0xDC00 + (letter & 0x3FF));
    else if (letter > 127)
      escaped += hex(letter);
    else if (std::isalnum(int(letter)) || kPlain.find(char(letter)) != kPlain.npos)
      escaped += char(letter);
    else
      escaped += letter == ' ' ? "+" : "%" + NumberText(std::int64_t(letter), "x2");
  }
  return escaped;
}
std::string ConvertHttpParams(const Dict<std::string, std::string>& params) {
  std::string query;
  // The "&" comes before each pair but the first: a=1 and b="x y" give "a=1&b=x+y".
  for (const auto& [name, value] : params) query += (query.empty() ? "" : "&") + Escaped(name) + "=" + Escaped(value);
  return query;
}
std::string ConvertURLParams(const Dict<std::string, std::string>& params) {
  // No parameters, no question mark: the address stays as it was.
  return params.Count() ? "?" + ConvertHttpParams(params) : "";
}

static std::string Site(const char* name) { return Services::Address(Format("publisher.{0}", name)); }
static void AskSupport() {
  const auto server = Datas<Servers>().DepotServerInfo;
  // Without a server the "w" is still sent, with an empty value.
  OpenInBrowser(Site("support") + ConvertURLParams({{"w", server ? ToText(server->id) : ""},
                                                    {"c", Datas<Player>().RoleId()},
                                                    {"o", "Linux"},
                                                    {"d", GetDeviceModel()}}));
}
static void Share() {   // the answer is the address of a page with a text to share
  OrvelWebRequestUtil::GetHttpContent(
      {.url = Site("share"),
       .args = ConvertHttpParams({{"k", Services::Value("publisher.share.id")}, {"type", "twitter"}})},
      [](const std::string& address) {
        // An empty answer opens nothing, and the player stays where he is.
        if (!address.empty()) OpenInBrowser(address);
      });
}

namespace {
struct HelpEntry {
  const char *text, *site;
  void (*open)() = nullptr;   // none: the site is opened
};
}   // namespace
// Entries with a function name a site too, because ReloadDatas hides any entry whose site has no
// address.
static constexpr HelpEntry kEntries[] = {{"ID_RavelundJapaneseHeloText1", "support", AskSupport},
                                         {"ID_RavelundJapaneseHeloText2", "home"},
                                         {"ID_RavelundJapaneseHeloText3", "social"},
                                         {"ID_RavelundJapaneseHeloText4", "share", Share},
                                         {"ID_RavelundJapaneseHeloText6", "terms"},
                                         {"ID_RavelundJapaneseHeloText7", "privacy"}};

void RavelundJapaneseHelpUILogic::ReloadDatas() {
  // Points into the constant table, so the entries outlive this list; hidden ones leave no gap in
  // the grid.
  List<const HelpEntry*> entries;
  for (const HelpEntry& entry : kEntries)
    if (!Site(entry.site).empty()) entries.push_back(&entry);
  mGrid.Fill(entries.size(), [&](RavelundJapaneseHelpCell& cell, int i) {
    cell.mButton.SetText(Localise(entries[i]->text));
    cell.mOpen = entries[i]->open;
    cell.mSite = entries[i]->site;
  });
}
void RavelundJapaneseHelpUILogic::RavelundJapaneseHelpCell::OnClickCellButton() {
  // The address is looked up again at the click; the cell keeps only the site's name.
  mOpen ? mOpen() : OpenInBrowser(Site(mSite));
}
