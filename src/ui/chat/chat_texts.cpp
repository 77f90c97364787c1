// Tables of names, and the gate that players' texts pass.
#include "ui/chat/chat_texts.h"

#include "core/doors/chat.h"
#include "core/text/typed_text.h"
#include "data/global/worldmap/war_grids.h"
#include "engine/lang/localise.h"
#include "engine/lang/parse.h"
#include "engine/lang/written.h"
#include "engine/view/pictograms.h"

// Emoji

static const char* const kEmoji[] = {"smile", "laugh", "cool", "salute", "cry",    "angry",  "sleep", "heart",
                                     "fire",  "luck",  "star", "rank",   "attack", "anchor", "gift",  "paw"};

// The codes are built at the first call and kept. Code i + 1 belongs to kEmoji[i], so "E05" is
// "cry"; the order of kEmoji must stay, or messages already sent would show other pictures.
const List<std::string>& EmojiNames() {
  static const List<std::string> names = [] {
    List<std::string> made;
    for (std::size_t i = 1; i <= std::size(kEmoji); ++i) made.push_back(Format("E{0:D2}", i));
    return made;
  }();
  return names;
}
static const char* EmojiAt(std::string_view text) {   // none: it doesn't begin with one
  for (std::size_t i = 0; i < std::size(kEmoji); ++i)
    if (text.starts_with(EmojiNames()[i])) return kEmoji[i];
  return nullptr;
}
std::string WithEmoji(std::string_view text) {
  std::string shown(text);
  for (std::size_t i = 0; i < std::size(kEmoji); ++i)
    shown = Replace(shown, EmojiNames()[i], view::Pictogram(kEmoji[i]));
  return shown;
}
// The reverse of WithEmoji, over the same pairs; both must use the same table for a text to
// survive the way there and back.
std::string WithoutEmoji(std::string_view text) {
  std::string codes(text);
  for (std::size_t i = 0; i < std::size(kEmoji); ++i)
    codes = Replace(codes, view::Pictogram(kEmoji[i]), EmojiNames()[i]);
  return codes;
}
int EmojiIn(std::string_view text) {
  int count = 0;
  // Each code is three characters long. "E01E02" is used up after two steps and gives 2; "E01 hi"
  // leaves " hi" behind and gives 0, as does an empty text.
  for (; EmojiAt(text); text.remove_prefix(3)) ++count;
  return text.empty() ? count : 0;
}

std::string AsTyped(std::string_view typed) {
  const std::string line = OnOneLine(typed);
  // text only points into line, so line has to live until the loop ends.
  std::string_view text = line;
  std::string shown;
  while (!text.empty()) {
    const char* emoji = EmojiAt(text);
    if (emoji)
      shown += view::Pictogram(emoji);
    else
      shown += text[0];
    // kNoMark behind each "[" keeps it from opening markup. It must be added before the prefix is
    // removed, while text[0] is still the character just copied.
    if (text[0] == '[') shown += kNoMark;
    // A code is skipped whole, anything else byte by byte; letters of several bytes are copied in
    // order and come out intact.
    text.remove_prefix(emoji ? 3 : 1);
  }
  return shown;
}

std::string AsSaidInCountry(std::string_view text) {
  constexpr std::string_view kLink = "[url=jumppos:";
  const std::size_t link = text.find(kLink);
  if (link == text.npos) return AsTyped(text);
  const std::string_view place = text.substr(link + kLink.size());
  // Without a closing bracket find gives npos, and everything behind the link's start is parsed.
  const int grid = ParseOrZero<int>(place.substr(0, place.find(']')));
  const Cell cell = SLGWarMapDataIdToPos(grid);
  // For a grid on the map the whole message is replaced by the localised sentence, words around
  // the link included. Otherwise it is shown as plain typed text.
  return IsGridInMap(cell) ? Localise("ID_SLGWar_ShareGrid", ToText(grid), cell.x, cell.y) : AsTyped(text);
}

std::string PutIn(std::string_view text, const List<std::string>& values) {
  std::string filled;
  for (std::size_t i = 0; i < text.size(); ++i) {
    // The length is tested before the characters are read, and the test against '0' keeps the
    // subtraction from wrapping. With two values "{1}" is a place but "{2}" stays as text; "{10}"
    // stays too, since only one digit fits between the braces.
    const bool isPlace = text[i] == '{' && i + 2 < text.size() && text[i + 2] == '}' && text[i + 1] >= '0' &&
                         std::size_t(text[i + 1] - '0') < values.size();
    if (!isPlace) {
      filled += text[i];
      continue;
    }
    // Values are appended and never scanned again, so a player called "{1}" keeps his name. The 2
    // added below and the loop's own step pass the three characters of the place.
    filled += values[std::size_t(text[i + 1] - '0')];
    i += 2;
  }
  return filled;
}

// Channels

namespace {
// Both are keys for Localise: mark goes before a line of chat, name stands for the channel
// elsewhere.
struct ChannelNames {
  const char *mark, *name;
};
}
static ChannelNames NamesOf(int channel, const std::string& tag) {
  switch (channel) {
    case SocialChatChannel_ALL: return {"ID_NewChatGroup_LaBa", "ID_ChatType_LaBa"};
    case SocialChatChannel_SERVER: return {"ID_NewChatGroup_World", "ID_ChatType_World"};
    case SocialChatChannel_FLEET: return {"ID_NewChatGroup_Fleet", "ID_ChatType_Guild"};
    case SocialChatChannel_TEAM: return {"ID_NewChatGroup_Team", "ID_ChatType_Team"};
    case SocialChatChannel_NATION: return {"ID_NewChatGroup_Nation", "ID_ChatType_Nation"};
    case SocialChatChannel_COUNTRY: return {"ID_NewSLG_liaotian002", "ID_SLG_liaotian002"};
    case SocialChatChannel_PRIVATE: return {"ID_NewChatGroup_Whisper", "ID_ChatType_Whisper"};
    case SocialChatChannel_ROOM:
    case SocialChatChannel_ESPORT:
      // The tag splits these channels: empty or "0" is the whole room, "1" falls through to the
      // names of ROOMTEAM, and any other tag gets empty keys.
      if (tag.empty() || tag == "0") return {"ID_NewChatGroup_Room", "ID_ChatType_Room"};
      if (tag != "1") return {"", ""};
      [[fallthrough]];
    case SocialChatChannel_ROOMTEAM: return {"ID_NewChatGroup_RoomSelf", "ID_ChatType_RoomSelf"};
    default: return {"", ""};
  }
}
std::string NewChatHelpUtil::GetChatChannelGroupName(int channel, const std::string& tag) {
  return Localise(NamesOf(channel, tag).mark);
}
std::string NewChatHelpUtil::GetChatChannelName(int channel, const std::string& tag) {
  return Localise(NamesOf(channel, tag).name);
}
std::string NewChatHelpUtil::GetChatChannelTagName(const SocialChatTagTypeClass& tab) {
  // ALL is answered first, with a text of its own, instead of being turned into a channel. For
  // other tabs a missing Tag counts as empty, which for a room means the whole room.
  if (tab.Type == SocialChatTagType::ALL) return Localise("ID_ChatType_Complex");
  return GetChatChannelName(GameUtil::SocialChatTagTypeToChannel(tab.Type), tab.Tag.value_or(""));
}

std::string NewChatHelpUtil::SetNameTitle(const std::string& name, std::uint32_t vip, bool isOwn) {
  // VIP 0 has no mark. Otherwise the mark stands behind the player's own name and before anyone
  // else's; it is joined after AsTyped, so that its colour still works.
  const std::string mark = vip ? Format("[ffcf5c]V{0}[-]", vip) : "";
  if (mark.empty()) return AsTyped(name);
  return isOwn ? AsTyped(name) + " " + mark : mark + " " + AsTyped(name);
}
std::string NewChatHelpUtil::ServerMark(const std::string& server) {
  // The brackets go through AsTyped together with the name, so they show as letters; the colour
  // marks stay outside and work as markup.
  return server.empty() ? "" : " [79a9d7]" + AsTyped("[" + Localise(server) + "]") + "[-]";
}
