// Makes room in the field for what each channel has beside it.
#include "social/chat/SocialChatInput.h"

#include "data/global/items/storage.h"
#include "data/global/social/red_packets.h"
#include "engine/lang/localise.h"
#include "social/chat/SocialChatUILogic.h"
#include "ui/chat/chat_texts.h"
using enum SocialChatTagType;

constexpr std::uint32_t kHorn = 3215;
constexpr float kBeside = 54;   // a button, and the gap behind it

void SocialChatInput::SocialChatPhizItem::OnClick() {
  auto& input = Owner<SocialChatInput>();
  input.SetValue(input.Value() + mPhiz->spriteName);
}

void SocialChatInput::Init() {
  mWidth = mInput->Object().Get<Widget>()->width;
  mInput->defaultText = Localise("ID_Chat_Contentinput");
  mPhizs.Fill(EmojiNames().size(), [](SocialChatPhizItem& cell, int i) { cell.mPhiz->spriteName = EmojiNames()[i]; });
}

void SocialChatInput::ShowFor(SocialChatTagType tab) {
  mTab = tab;
  SetRootActive(tab != TEAM);   // nothing is said there: it lists invitations
  const bool hasPackets = tab <= FLEET && Datas<RedPackets>().RedPacketStatus;
  mRedPack.SetActive(hasPackets);
  const auto face = mInput->Object().Get<Widget>();
  const float right = mInput->Object().position.x + face->width / 2;
  face->width = mWidth - (hasPackets ? kBeside : 0);
  mInput->Object().position.x = right - face->width / 2;
  UpdateLabaNum();
}
void SocialChatInput::UpdateLabaNum() {
  mLabaNum.SetActive(mTab == ALLSERVER);
  mLabaCount->text = ToText(Datas<Storage>().GetStuffCountByStdID(kHorn));
}

void SocialChatInput::OnClickSend() { Owner<SocialChatUILogic>().OnClickSend(); }
void SocialChatInput::OnClickPhizBtn() {
  const bool opens = !IsPhizOpen();
  mPhiz.SetActive(opens), mMask.SetActive(opens);
}
void SocialChatInput::OnClickRedPackBtn() { Owner<SocialChatUILogic>().OnClickRedPackBtn(); }
