#include "world/country/CountryChat.h"

#include "core/text/enumeration.h"
#include "core/text/typed_text.h"
#include "data/global/social/chat.h"
#include "data/global/worldmap/nobility.h"
#include "engine/lang/parse.h"
#include "engine/widgets/interface.h"
#include "handlers/worldmap/countries.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "world/map/SLGMapSubSystem.h"

CountryChat::CountryChat() : mTalk(this, &CountryChat::Refresh, OnDelegateReciveSLGChat) {}

void CountryChat::Refresh() {
  constexpr std::size_t kMost = 50;
  auto& lines = Datas<LobbyChat>().SLGMessageList;
  if (lines.size() > kMost) lines.erase(lines.begin(), lines.begin() + lines.size() / 2);
  std::string text;
  for (const auto& line : lines)
    text += Labelled(Format("{0} [FFB12C]{1}[-]", GetNobleRankName(line->PeerageId), line->RoleName),
                     OnOneLine(line->Text.Get())) +
            "\n";
  mLines->text = text;
  mLines->Fit();
  mScroll->SetDragAmount(0, 1);
}
void CountryChat::Send() {   // no forged colours and links
  const std::string text = mChatContentInput->Value();
  if (text.find_first_not_of(' ') == text.npos) return;
  SendToServerSLGCountryChat(Replace(Replace(text, "[", "*"), "]", "*"));
  mChatContentInput->Set("");
}
void CountryChat::ClickLabel() { GoToPlaceInText(*mLines); }

void GoToPlaceInText(const Label& label) {
  constexpr std::string_view kJump = "jumppos:";
  const std::string link = label.UrlAt({LastHitPoint(), 0});
  const auto map = SLGMapSubSystem::Current();
  if (link.starts_with(kJump) && map) map->GoToGrid(ParseOrZero<int>(link.substr(kJump.size())));
}
