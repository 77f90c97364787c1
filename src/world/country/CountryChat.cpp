/*
 * Shows the country's talk as one label, which is built anew from the whole message store whenever
 * something is said, and sends what the player types. OnTalk decides whether the view follows to
 * the end. A touched link with a place in it moves the map there.
 */
#include "world/country/CountryChat.h"

#include "core/text/enumeration.h"
#include "data/global/player/player.h"
#include "data/global/social/chat.h"
#include "data/global/worldmap/nobility.h"
#include "engine/lang/parse.h"
#include "engine/widgets/interface.h"
#include "handlers/worldmap/countries.h"
#include "messages/PROTO_SOCIAL_SLG_COUNTRY.h"
#include "ui/chat/chat_texts.h"
#include "world/map/SLGMapSubSystem.h"

CountryChat::CountryChat() : mTalk(this, &CountryChat::OnTalk, OnDelegateReciveSLGChat) {}

void CountryChat::Refresh() {
  // The lines have to be laid out first, or the view would be dragged to the end of the old text.
  ShowLines();
  mScroll->SetDragAmount(0, 1);
}
static bool IsAtEnd(const ScrollView& view) {
  const glm::vec4 region = view.GetPanel().FinalClipRegion();
  const Bounds lines = view.ContentBounds();
  // The region's lower edge is its middle minus half its height, with one unit of slack: a middle
  // of 0 and a height of 400 give -201. Lines that end at -200 count as read to the end, at -260
  // they don't.
  return lines.isEmpty || lines.bottom >= region.y - region.w / 2 - 1;
}
void CountryChat::OnTalk() {   // who reads further up isn't disturbed, unless he has written it himself
  const auto& lines = Datas<LobbyChat>().SLGMessageList;
  const bool isOwn = !lines.empty() && lines.back()->RoleId == Text(Datas<Player>().RoleId());
  // The position is measured before the new text goes in, since that moves the end of the content.
  IsAtEnd(*mScroll) || isOwn ? Refresh() : ShowLines();
}
void CountryChat::ShowLines() {
  std::string text;
  for (const auto& line : Datas<LobbyChat>().SLGMessageList)
    text += Labelled(Format("{0} [FFB12C]{1}[-]", GetNobleRankName(line->PeerageId), AsTyped(line->RoleName.Get())),
                     AsSaidInCountry(line->Text.Get())) +
            "\n";
  mLines->text = text;
  mLines->Fit();
}
void CountryChat::Send() {   // no forged colours and links
  const std::string text = mChatContentInput->Value();
  // A text of nothing but spaces isn't sent.
  if (text.find_first_not_of(' ') == text.npos) return;
  SendToServerSLGCountryChat(Replace(Replace(text, "[", "*"), "]", "*"));
  mChatContentInput->Set("");
}
void CountryChat::ClickLabel() { GoToPlaceInText(*mLines); }

void GoToPlaceInText(const Label& label) {
  constexpr std::string_view kJump = "jumppos:";
  const std::string link = label.UrlAt({LastHitPoint(), 0});
  const auto map = SLGMapSubSystem::Current();
  // The number after the prefix is the grid: "jumppos:53037" leads to 53037. Without a current map
  // the touch does nothing.
  if (link.starts_with(kJump) && map) map->GoToGrid(ParseOrZero<int>(link.substr(kJump.size())));
}
