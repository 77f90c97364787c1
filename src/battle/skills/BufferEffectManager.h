// What sits on an actor for a while: fires, leaks, blessings. The server adds and removes them; only the player's own
// notices end by the clock. Screens read the list: what is shown, how long, and what the view or the map adds to it.
#pragma once
#include "battle/control/ActorController.h"
#include "data/tables/meta_data.h"

struct StdBuffer;

// A line for the player that no rule knows: who sank whom, and the like.
struct LocBuffer {
  std::string mLocMsg, mLocMsgA, mLocMsgB;   // whole, or in two halves
  int mBulletType = 0;                       // the weapon that its icon shows
  std::string mIcon;                         // instead of that
  bool bLocFlag = true;                      // no enemy did it
  List<std::uint32_t> mSpecial_effect;       // that the one who caused it wears
  bool bNeedAnimation = true;                // it hasn't slid in yet
};

struct BufferEffect {
  int mGUID = 0, mID = 0;   // of this one, as the server counts; of its row in StdBuffer, 0 for a notice
  BufferType mType = BufferType::WarShip;
  float CDTime = 0;    // seconds left
  float mRadius = 0;   // as the server counts it
  std::uint32_t LayerCount = 0;
  bool ShowEffect = true;
  bool PlayerAdd = false;   // the player's own ship caused it
  Ref<LocBuffer> mLoc;      // none for a buff of the server

  Row<StdBuffer> mData() const;
  float Effectradius() const { return mRadius / 100; }

  // What it shows at the moment. Another one that takes its place takes this over.
  std::string mBindParticleKey;   // buffs with one key share one effect
  List<Weak<SceneObject>> mBindParticles;
};

class BufferEffectManager {
 public:
  explicit BufferEffectManager(ActorController& owner) : mController(&owner) {}
  void SetDataChangeNotify(bool notify) { bDataChangeNotify = notify; }   // plays their sounds

  const List<BufferEffect>& GetBuffers() const { return mBuffers; }   // the oldest first
  bool GetBufferById(int Id, BufferType BT) const { return GetBuffer(Id, BT) != nullptr; }
  const BufferEffect* GetBuffer(int id, BufferType bt) const;   // none: nullptr; don't keep it
  int GetBufferStorey(int id) const;                            // how many there are of that kind
  std::uint32_t GetBufferLayerCount(int id) const;              // of the first one
  bool HasScreenEffect(int kind) const;                         // StdBuffer.screen_effect: 1 fire, 2 water
  std::string GetMapIcon() const;                               // of the latest that has one

  void AddBuffer(BufferEffect buffer);
  void AddLocBuffer(const LocBuffer& notice, float seconds);
  void UpdateBuffer(int guid, float seconds, BufferType bt);
  void UpdateBufferPile(int id, std::uint32_t count);
  void RemoveBuffer(int guid, BufferType bt);
  void RemoveBuffer(BufferType bt);
  void ShowOnAircraft();   // some show on the ship's aircraft in the air: these take off, or are home
  void UpdateBuffers();    // in each frame

 private:
  void ApplyBufferEffect(BufferEffect& buffer);
  void RemoveBufferEffect(BufferEffect& buffer);
  void Show(BufferEffect& buffer);
  void Hide(BufferEffect& buffer);
  void PlaySound(const BufferEffect& buffer, const std::string& name) const;
  BufferEffect* Find(int guid, BufferType type);       // of the server's
  BufferEffect* Sharing(const BufferEffect& buffer);   // another that shows the same
  Weak<ActorController> mController;
  List<BufferEffect> mBuffers;
  bool bDataChangeNotify = false;
};

// How one looks on its owner; buff_looks.cpp
List<Weak<SceneObject>> ShowBuff(const BufferEffect& buffer, ActorController& owner);
