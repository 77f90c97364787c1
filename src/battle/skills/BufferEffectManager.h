// What sits on an actor for a while: fires, leaks, blessings. The server adds and removes them. So far their list; how
// they look and sound is still missing.
#pragma once
#include "battle/control/ActorController.h"

struct BufferEffect {
  int mGUID, mID;   // of this one; of its row in StdBuffer
  BufferType mType;
  float CDTime;   // seconds left
  float mRadius;
  std::uint32_t LayerCount;
  bool ShowEffect, PlayerAdd;
};

class BufferEffectManager {
 public:
  explicit BufferEffectManager(ActorController& owner) : mController(&owner) {}
  void SetDataChangeNotify(bool notify) { bDataChangeNotify = notify; }   // screens hear MsgCmd_PlayerBufferChanged

  const List<BufferEffect>& GetBuffers() const { return mBuffers; }   // the oldest first
  bool GetBufferById(int Id, BufferType BT) const;
  int GetBufferStorey(int Id) const;   // how many there are of that kind

  void AddBuffer(const BufferEffect& buffer);
  void UpdateBuffer(int GUID, float Seconds, BufferType BT);
  void UpdateBufferPile(int Id, std::uint32_t Count);
  void RemoveBuffer(int GUID, BufferType BT);
  void RemoveBuffer(BufferType BT);
  void UpdateBuffers();   // in each frame

 private:
  void Notify() const;
  Weak<ActorController> mController;
  List<BufferEffect> mBuffers;
  bool bDataChangeNotify = false;
};
