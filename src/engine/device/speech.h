// Live speech in short packets: what the microphone hears, and what others say.
#pragma once
#include <cstdint>
#include <functional>
#include <string>

#include "engine/lang/list.h"

struct ALCdevice_struct;
struct OpusEncoder;
struct OpusDecoder;

namespace Speech {
constexpr int kPerSecond = 16000, kPacket = 960;          // samples
inline std::function<List<std::int16_t>()> gMicrophone;   // for tests: what was heard since the last time
}

class SpeechInput {   // listens as long as it lives
 public:
  SpeechInput();
  ~SpeechInput();
  SpeechInput(const SpeechInput&) = delete;
  explicit operator bool() const;          // false: there is no microphone
  List<std::string> Packets();             // since the last time
  float Level() const { return mLevel; }   // of the last one, from 0 to 1

 private:
  ALCdevice_struct* mDevice = nullptr;
  OpusEncoder* mEncoder = nullptr;
  List<std::int16_t> mSamples;   // too few for a packet yet
  float mLevel = 0;
};

class SpeechOutput {   // one for each who speaks
 public:
  SpeechOutput();
  ~SpeechOutput();
  SpeechOutput(const SpeechOutput&) = delete;
  float Hear(const std::string& packet, bool isSilent);   // how loud it is, from 0 to 1; isSilent: not played

 private:
  void Play(const std::int16_t* samples, int count);
  OpusDecoder* mDecoder = nullptr;
  unsigned mSource = 0;
};
