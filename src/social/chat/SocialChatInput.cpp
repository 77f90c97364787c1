// Makes room in the field for what each channel has beside it.
#include "social/chat/SocialChatInput.h"

#include "data/global/items/storage.h"
#include "engine/lang/localise.h"
#include "social/chat/ChatWindow.h"
#include "ui/chat/chat_texts.h"

// Fits the writing field between its side buttons and keeps two drafts, one for whispers and one
// for open talk. Value and SetValue change between emoji codes and pictures. Init must run before
// ShowFor, which starts from its measures; sending is left to the owning ChatWindow.
constexpr float kBeside = 54;   // a button, and the gap behind it

void SocialChatInput::SocialChatPhizItem::OnClick() {
  auto& input = Owner<SocialChatInput>();
  input.SetValue(input.Value() + mPhiz->spriteName);
}

void SocialChatInput::Init() {
  // Taken once, so that repeated calls of ShowFor don't shrink the field further each time.
  mWidth = mInput->Object().Get<Widget>()->width;
  mTextWidth = mInput->label->width;
  mPlace = mInput->Object().position.x;
  mTextStart = mInput->label->Object().position.x;
  mInput->defaultText = Localise("ID_Chat_Contentinput");
  mPhizs.Fill(EmojiNames().size(), [](SocialChatPhizItem& cell, int i) { cell.mPhiz->spriteName = EmojiNames()[i]; });
}

void SocialChatInput::ShowFor(bool hasPackets, bool hasHorns, bool hasVoice) {
  const float left = hasPackets ? kBeside : 0, right = hasVoice ? kBeside : 0;
  mRedPack.SetActive(hasPackets);
  mVoice.SetActive(hasVoice);
  mLabaNum.SetActive(hasHorns);
  mInput->Object().Get<Widget>()->width = mWidth - left - right;
  // With packets alone the field is 54 narrower and moves by 27, so its right edge stays; with
  // both buttons it is 108 narrower and doesn't move.
  mInput->Object().position.x = mPlace + (left - right) / 2;
  mInput->label->width = mTextWidth - left - right;
  // The label sits inside the field, whose edge comes nearer to its middle by half of the lost
  // width.
  mInput->label->Object().position.x = mTextStart + (left + right) / 2;
  UpdateLabaNum();
}
std::string SocialChatInput::Value() const { return WithoutEmoji(mInput->Value()); }
void SocialChatInput::SetValue(const std::string& text) { mInput->Set(WithEmoji(text)); }
void SocialChatInput::WriteWhisper(bool isWhisper) {
  // A repeated call must stop here, or it would swap the drafts back.
  if (std::exchange(mIsWhisper, isWhisper) == isWhisper) return;
  const std::string begun = std::exchange(mOther, mInput->Value());
  mInput->Set(begun);
}
void SocialChatInput::UpdateLabaNum() { mLabaCount->text = ToText(Datas<Storage>().GetStuffCountByStdID(kHorn)); }

void SocialChatInput::OnClickSend() { Owner<ChatWindow>().OnClickSend(); }
void SocialChatInput::OnClickPhizBtn() {
  const bool opens = !IsPhizOpen();
  mPhiz.SetActive(opens);
  mMask.SetActive(opens);
}
void SocialChatInput::OnClickRedPackBtn() { Owner<ChatWindow>().OnClickRedPackBtn(); }
