// The list of an actor's buffs.
#include "battle/skills/BufferEffectManager.h"

#include "core/game_manager.h"
#include "data/tables/meta_data.h"
#include "engine/scene/clock.h"
#include "tables/StdBuffer.h"

constexpr int kOnlyOne = 2;   // StdBuffer.Piletype: a new one takes the place of the old one

bool BufferEffectManager::GetBufferById(int id, BufferType type) const {
  return std::any_of(mBuffers.begin(), mBuffers.end(), [&](auto& one) { return one.mID == id && one.mType == type; });
}
int BufferEffectManager::GetBufferStorey(int id) const {
  return int(std::count_if(mBuffers.begin(), mBuffers.end(), [&](auto& one) { return one.mID == id; }));
}

void BufferEffectManager::AddBuffer(const BufferEffect& buffer) {
  const auto row = GetMetaData<StdBuffer>(buffer.mID);
  if (!row) return;
  const auto same = std::find_if(mBuffers.begin(), mBuffers.end(), [&](auto& one) { return one.mID == buffer.mID; });
  if (row->Piletype == kOnlyOne && same != mBuffers.end())
    *same = buffer;
  else
    mBuffers.push_back(buffer);
  Notify();
}

void BufferEffectManager::UpdateBuffer(int guid, float seconds, BufferType type) {
  for (BufferEffect& one : mBuffers)
    if (one.mGUID == guid && one.mType == type) return void(one.CDTime = seconds);
}
void BufferEffectManager::UpdateBufferPile(int id, std::uint32_t count) {
  for (BufferEffect& one : mBuffers)
    if (one.mID == id) one.LayerCount = count;
}
void BufferEffectManager::RemoveBuffer(int guid, BufferType type) {
  const auto found =
      std::find_if(mBuffers.begin(), mBuffers.end(), [&](auto& one) { return one.mGUID == guid && one.mType == type; });
  if (found == mBuffers.end()) return;
  mBuffers.erase(found);
  Notify();
}
void BufferEffectManager::RemoveBuffer(BufferType type) {
  std::erase_if(mBuffers, [&](auto& one) { return one.mType == type; });
}
void BufferEffectManager::UpdateBuffers() {   // the server ends them, not the clock
  for (BufferEffect& one : mBuffers) one.CDTime = std::max(0.f, one.CDTime - gClock.delta);
}
void BufferEffectManager::Notify() const {
  if (bDataChangeNotify) GameManager::HandleMessage(MsgType_Arena, MsgCmd_PlayerBufferChanged, mController);
}
