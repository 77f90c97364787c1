// Clips are kept on this device by their digest, so that each comes once.
#include "teams/clips.h"

#include <filesystem>

#include "core/device/files.h"
#include "core/device/path_manager.h"
#include "core/doors/toasts.h"
#include "core/sound/sound_player.h"
#include "core/text/text_filter.h"
#include "data/global/social/chat_messages.h"
#include "engine/device/files.h"
#include "engine/device/recording.h"
#include "engine/device/sound.h"
#include "engine/lang/localise.h"
#include "handlers/social/messaging.h"
#include "messages/CHAT_SERVICE.h"
#include "ui/chat/chat_cards.h"
using namespace CHAT_SERVICE;

// Only lowercase hexadecimal digits pass: "ab12" becomes the file ab12.wav, while "../x" gives no
// name at all.
static std::string FileOf(const std::string& digest) {   // the sender wrote it: it must be no path
  const bool isDigest = !digest.empty() && digest.find_first_not_of("0123456789abcdef") == digest.npos;
  return isDigest ? PathManager::GetPersistentPath() + "Tuv/V/" + digest + ".wav" : "";
}
static void Play(const std::string& wav) {
  if (const auto recording = ReadRecording(wav))
    SoundPlayer::PlayVoice(std::make_shared<SoundClip>(*recording));
  else
    ShowMessageError("ID_NewChat_VoiceGone");
}
// Looks on the device first and asks the service only for what isn't there. A digest that makes no
// file name does nothing.
static void PlayOrFetch(const std::string& digest) {
  const std::string file = FileOf(digest);
  if (file.empty()) return;
  if (const auto known = ReadFile(file)) return Play(*known);
  Messaging::FetchClip(digest, [file](const std::string& wav) {
    // Only what can be read is saved; a broken download would otherwise be found here each time
    // and never fetched again.
    if (ReadRecording(wav)) GameUtil::SaveByteToFile(file, wav);
    Play(wav);
    // Comes after the saving, because ClipOf looks for the file to decide whether the line still
    // has its mark.
    OnClipChanged();
  });
}
// Two answers have to come in, one after the other: the sound, then its words. The line is held by
// its Ref until then, and the filtered words are stored in it, where ClipOf finds them when the
// chat is drawn again.
static void PutIntoWords(const std::string& digest, Ref<MessageInfoExt> line) {
  Messaging::FetchClip(digest, [line](const std::string& wav) {
    Messaging::Recognise(wav, [line](int, const Messaging::Lines& words) {
      if (words.empty()) return ShowMessageError("ID_NewChat_VoiceGone");
      line->VoiceContent = TextContentFilter::Instance().Replace(words[0]->Attach.Get());
      OnClipChanged();
    });
  });
}

std::optional<SpokenLine> ClipOf(const MessageAdapter& message) {
  if (message.Message->MessageType != EContent_Audio || !message.MessageExt) return {};
  const auto spoken = NewChatHelpUtil::RecordOf<SpokenClip>(message);
  const std::string digest = spoken ? spoken->Digest.Get() : "", words = message.MessageExt->VoiceContent;
  // New means: from somebody else, not yet put into words, and with no file on this device.
  // Reading the words therefore removes the mark as hearing does.
  const bool isNew = !message.IsOwn() && words.empty() && !std::filesystem::exists(FileOf(digest));
  // 12000 milliseconds give "12' ". If the record can't be read, the line still stands, with a
  // length of 0. Both actions keep their own copy of the digest, so they work after the message
  // has been let go.
  return SpokenLine{.length = Format("{0}' ", spoken ? spoken->Milliseconds / 1000 : 0),
                    .mark = isNew ? "[ff6452]●[-]" : "",
                    .words = words,
                    .play = [digest] { PlayOrFetch(digest); },
                    .putIntoWords = [digest, line = message.MessageExt] { PutIntoWords(digest, line); }};
}
