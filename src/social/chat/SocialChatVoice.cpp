// Listens as long as a button is held.
#include "social/chat/SocialChatVoice.h"

#include "core/doors/chat.h"
#include "core/doors/toasts.h"
#include "core/game_manager.h"
#include "core/text/text_filter.h"
#include "engine/device/microphone.h"
#include "engine/lang/localise.h"
#include "engine/scene/clock.h"
#include "engine/widgets/controls.h"
#include "handlers/social/messaging.h"
#include "messages/CHAT_SERVICE.h"
#include "social/chat/SocialChatUILogic.h"

// Records speech while the panel's own button or the window's speak button is held, then has the
// clip turned into words. OnUpdate ends a recording on release or at the longest time. StopRecord
// sends the clip at once if the panel's own button began it; otherwise the clip waits for the send
// or translate button. Recognised text goes through the filter, then to the addressee or out as a
// message.
void SocialChatVoice::ShowUI(const Any& param) {
  mState = Idle;
  mClip.clear();
  Screen::ShowUI(param);
  RefData();
}
void SocialChatVoice::HideUI() {
  if (mState == Recording) Microphone::Stop();
  mState = Idle;
  Screen::HideUI();
}
void SocialChatVoice::RefData() {
  const int left = Microphone::kLongest - int(gClock.seconds - mSince);
  mDescLabel->text = mState == Recording
                         ? Localise("ID_NewChat_VoiceLeftTime", left)
                         : Localise(mState == Recorded ? "ID_NewChat_VoiceSendTip" : "ID_NewChat_VoiceHold");
  mProgress->SetQuietly(mState == Recording ? 1 - float(gClock.seconds - mSince) / Microphone::kLongest : 1);
  mSend.SetActive(mState == Recorded);
  mTranslate.SetActive(mState == Recorded);
}

void SocialChatVoice::Press() {
  if (mState != Idle) return;
  StartRecord();
  mIsFromHere = mState == Recording;
}
void SocialChatVoice::StartRecord() {
  // One press gives one attempt: the mark stays until OnUpdate finds no button held. Holding on
  // after a failed start or a full recording therefore starts nothing new.
  if (mState == Recording || std::exchange(mHasTried, true)) return;
  mClip.clear();
  if (!Microphone::Start()) return ShowMessageError("ID_NewChat_NoMicrophone");
  mState = Recording;
  mSince = gClock.seconds;
}
void SocialChatVoice::StopRecord() {
  mClip = Microphone::Stop();
  mState = mClip.empty() ? Idle : Recorded;
  if (mClip.empty()) ShowMessageError("ID_NewChat_VoiceSendFailed");
  // The mark is cleared after an empty clip too, or the next recording begun from the window would
  // be sent unasked.
  if (std::exchange(mIsFromHere, false) && mState == Recorded) SendVoice();
}
void SocialChatVoice::OnUpdate() {
  constexpr double kFirstFrames = 0.1;
  Screen::OnUpdate();
  const double passed = gClock.seconds - mSince;
  // The first 0.1 seconds count as held, so a recording isn't ended before a button reports its
  // hold.
  const bool isHeld = mVoice.HeldSeconds() > 0 || Owner<SocialChatUILogic>().IsSpeakHeld() || passed < kFirstFrames;
  if (!isHeld) mHasTried = false;
  if (mState == Recording && (!isHeld || passed >= Microphone::kLongest)) StopRecord();
  if (IsVisible()) RefData();
}

// What was said

static void ToWords(const std::string& clip, std::function<void(const std::string&)> done) {
  Messaging::Recognise(clip, [=](int, const Messaging::Lines& lines) {
    const std::string text = lines.empty() ? "" : TextContentFilter::Instance().Replace(lines[0]->Attach.Get());
    text.empty() ? ShowMessageError("ID_NewChat_VoiceSendFailed") : done(text);
  });
}
void SocialChatVoice::SendVoice() {
  auto& window = Owner<SocialChatUILogic>();
  // A refusal leaves the panel open with its clip, which can still be sent or translated.
  if (!window.MaySend()) return;
  ToWords(mClip, window.Addressee());   // to whom it was said, wherever the player looks by then
  HideUI();
}
void SocialChatVoice::Translate() {
  ToWords(mClip,
          [](const std::string& text) { GameManager::HandleMessage(MsgType_Chat, MsgCmd_Chat_OnTranslate, text); });
}
