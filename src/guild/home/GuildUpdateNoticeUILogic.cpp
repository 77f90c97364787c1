// Begins with the present text; what others write meanwhile doesn't touch it.
#include "guild/home/GuildUpdateNoticeUILogic.h"

#include "data/global/guild/guild.h"
#include "engine/lang/localise.h"
#include "messages/PROTO_CLIENT_FLEET.h"
using namespace PROTO_CLIENT_FLEET;

// Lets one panel edit either of two guild texts, chosen by the number passed on opening. OnOpen
// sets the captions, limit and present text for that kind, and the update button sends the edited
// text with the same number.
const TemplateOf<GuildUpdateNoticeUILogic> kTemplate{"GuildFrameSub/UpdateNoticePanel"};

struct NoticeKind {
  const char *title, *readers;
  int limit;   // in letters
};
// mNoticeType is used directly as the index, so the rows must stay in the order of the ENoticeType
// values.
constexpr NoticeKind kKinds[] = {{"ID_Guild_UpdateNotice", "ID_Guild_InsideVisible", 60},
                                 {"ID_Guild_UpdateManifesto", "ID_Guild_OutsideVisible", 20}};

void GuildUpdateNoticeUILogic::OnOpen(const Any& param) {
  // Without an int the kind of the last opening stays, at first 0.
  if (const int* type = param.TryGet<int>()) mNoticeType = *type;
  const auto guild = Datas<Guild>().GuildInfo;
  if (!guild) return;
  const NoticeKind& kind = kKinds[mNoticeType];
  mNoticeTitle->text = Localise(kind.title);
  mVisibleStateLabel->text = Localise(kind.readers);
  mInputCharsNum->text = Localise("ID_Guild_InputCharsNum", kind.limit);
  mNoticeInput->characterLimit = kind.limit;
  mNoticeInput->isMultiline = true;
  mNoticeInput->SetQuietly(mNoticeType == ENoticeType_Notice ? guild->notice : guild->manifesto);
  mNoticeInput->SetSelected(true);
}
void GuildUpdateNoticeUILogic::OnClickUpdateButton() {
  OnSendToServerGuildChangeNotice(mNoticeType, mNoticeInput->Value());
  Close();
}
