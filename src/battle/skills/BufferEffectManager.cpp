// The list of an actor's buffs.
#include "battle/skills/BufferEffectManager.h"

#include "battle/projectiles/ParticleManager.h"
#include "core/device/game_quality.h"
#include "core/device/path_manager.h"
#include "core/sound/sound_player.h"
#include "engine/scene/clock.h"
#include "engine/world/camera.h"
#include "tables/StdBuffer.h"

// Keeps an actor's buffs in one list and their particles and sounds in step with it. AddBuffer and
// RemoveBuffer go through ApplyBufferEffect and RemoveBufferEffect, which deal with the sound and
// then show or hide. Particles belong to a key rather than to one buff: Show joins an entry with
// the same key, and Hide recycles them only when no other entry holds it. Notices stand in the
// same list without a row, and UpdateBuffers ends them by the clock.
constexpr int kOnlyOne = 2;   // StdBuffer.Piletype: a new one takes the place of the old one

Row<StdBuffer> BufferEffect::mData() const { return mID ? GetMetaData<StdBuffer>(mID) : Row<StdBuffer>(); }

const BufferEffect* BufferEffectManager::GetBuffer(int id, BufferType type) const {
  for (const BufferEffect& one : mBuffers)
    if (one.mID == id && one.mType == type) return &one;
  return nullptr;
}
int BufferEffectManager::GetBufferStorey(int id) const {
  return int(std::count_if(mBuffers.begin(), mBuffers.end(), [&](auto& one) { return one.mID == id; }));
}
std::uint32_t BufferEffectManager::GetBufferLayerCount(int id) const {
  for (const BufferEffect& one : mBuffers)
    if (one.mID == id) return one.LayerCount;
  return 0;
}
// With effects switched off in the quality settings, only rows with BuffDefault of 1 or more still
// show.
static bool IsShown(const BufferEffect& buffer) {   // its particles, and what belongs to them
  const auto row = buffer.mData();
  return row && buffer.ShowEffect && !row->particle_res.empty() &&
         (GameQuality::GameOpenEffect() || row->BuffDefault >= 1);
}
bool BufferEffectManager::HasScreenEffect(int kind) const {
  return std::any_of(mBuffers.begin(), mBuffers.end(),
                     [&](auto& one) { return IsShown(one) && one.mData()->screen_effect == kind; });
}
std::string BufferEffectManager::GetMapIcon() const {
  std::string icon;
  // The loop doesn't stop at a match, so a later entry overrides an earlier one.
  for (const BufferEffect& one : mBuffers)
    if (IsShown(one) && !one.mData()->mini_map.empty()) icon = one.mData()->mini_map;
  return icon;
}

// Coming

void BufferEffectManager::AddBuffer(BufferEffect buffer) {
  const auto row = GetMetaData<StdBuffer>(buffer.mID);
  if (!row) return;
  const auto same = std::find_if(mBuffers.begin(), mBuffers.end(), [&](auto& one) { return one.mID == buffer.mID; });
  // The newcomer is written over the old entry and keeps its place in the list. It must take over
  // the key and the particles first, or nothing would be left to recycle them by. No sound plays
  // and no effect is built again.
  if (row->Piletype == kOnlyOne && same != mBuffers.end()) {
    buffer.mBindParticleKey = same->mBindParticleKey;
    buffer.mBindParticles = same->mBindParticles;
    *same = buffer;
  } else {
    ApplyBufferEffect(buffer);
    mBuffers.push_back(buffer);
  }
}
void BufferEffectManager::AddLocBuffer(const LocBuffer& notice, float seconds) {
  mBuffers.push_back({.CDTime = seconds, .mLoc = notice});
}

void BufferEffectManager::PlaySound(const BufferEffect& buffer, const std::string& name) const {
  if (name.empty()) return;
  const glm::vec3 place =
      buffer.PlayerAdd ? ActorController::GetCachedCamera().Object().WorldPosition() : mController->GetPosition();
  SoundPlayer::PlayAudioSource(PathManager::GetSoundPath(name), place, 1, 50, SoundType::BattleSound);
}

BufferEffect* BufferEffectManager::Sharing(const BufferEffect& buffer) {
  for (BufferEffect& one : mBuffers)
    if (&one != &buffer && !buffer.mBindParticleKey.empty() && one.mBindParticleKey == buffer.mBindParticleKey)
      return &one;
  return nullptr;
}
void BufferEffectManager::ApplyBufferEffect(BufferEffect& buffer) {
  const StdBuffer& row = *buffer.mData();
  // What the player caused is heard even while bDataChangeNotify is off, with the continued sound,
  // and PlaySound puts it at the camera rather than at the actor.
  if ((bDataChangeNotify && buffer.ShowEffect) || buffer.PlayerAdd)
    PlaySound(buffer, buffer.PlayerAdd ? row.continued_sound : row.start_sound);
  Show(buffer);
}
void BufferEffectManager::Show(BufferEffect& buffer) {
  const StdBuffer& row = *buffer.mData();
  if (!IsShown(buffer)) return;
  // Buffs of different ids get the same key when these three columns agree.
  buffer.mBindParticleKey = Format("{0}{1}{2}", row.weapon_display, row.bind_node_name, row.particle_res);
  const BufferEffect* other = Sharing(buffer);
  buffer.mBindParticles = other ? other->mBindParticles : ShowBuff(buffer, *mController);
}

// Going

void BufferEffectManager::RemoveBufferEffect(BufferEffect& buffer) {
  const auto row = buffer.mData();
  if (row && bDataChangeNotify && buffer.ShowEffect) PlaySound(buffer, row->end_sound);
  Hide(buffer);
}
void BufferEffectManager::Hide(BufferEffect& buffer) {
  // Must run while this entry still has its key, because Sharing finds nothing for an empty one.
  if (!Sharing(buffer))
    for (auto& particle : buffer.mBindParticles) ParticleManager::RecycleParticle(particle);
  buffer.mBindParticles.clear();
  buffer.mBindParticleKey.clear();
}
void BufferEffectManager::ShowOnAircraft() {
  const auto forEach = [&](auto step) {
    for (BufferEffect& one : mBuffers)
      if (const auto row = one.mData(); row && row->aircraft_display) (this->*step)(one);
  };
  // Hides them all before it shows any. One by one, the first would find its old key on a
  // neighbour that isn't hidden yet and take the old particles back.
  forEach(&BufferEffectManager::Hide);
  forEach(&BufferEffectManager::Show);
}
BufferEffect* BufferEffectManager::Find(int guid, BufferType type) {
  for (BufferEffect& one : mBuffers)
    if (!one.mLoc && one.mGUID == guid && one.mType == type) return &one;
  return nullptr;
}
void BufferEffectManager::RemoveBuffer(int guid, BufferType type) {
  BufferEffect* found = Find(guid, type);
  if (!found) return;
  RemoveBufferEffect(*found);
  // Turns the pointer into an index; the erase makes found invalid.
  mBuffers.erase(mBuffers.begin() + (found - mBuffers.data()));
}
void BufferEffectManager::RemoveBuffer(BufferType type) {
  // Backwards, so that an erase moves only entries that have been looked at.
  for (std::size_t i = mBuffers.size(); i-- > 0;)
    if (mBuffers[i].mType == type) {
      RemoveBufferEffect(mBuffers[i]);
      mBuffers.erase(mBuffers.begin() + i);
    }
}

void BufferEffectManager::UpdateBuffer(int guid, float seconds, BufferType type) {
  if (BufferEffect* buffer = Find(guid, type)) buffer->CDTime = seconds;
}
void BufferEffectManager::UpdateBufferPile(int id, std::uint32_t count) {   // of a kind, or of a single one
  // The id is tried as a kind first. With 7, every entry whose mID is 7 gets the count; if there
  // is none, the server's buff whose mGUID is 7 gets it.
  const bool isKind = std::ranges::find(mBuffers, id, &BufferEffect::mID) != mBuffers.end();
  for (BufferEffect& one : mBuffers)
    if (isKind ? one.mID == id : !one.mLoc && one.mGUID == id) one.LayerCount = count;
}

// A hidden ship's fires would betray her.
void BufferEffectManager::UpdateBuffers() {
  if (mBuffers.empty()) return;
  const bool isSeen = mController->IsMainActor() || mController->IsVisible();
  for (BufferEffect& one : mBuffers) {
    // A buff of the server stays at 0 until the server removes it; the loop below erases notices
    // alone.
    one.CDTime = std::max(0.f, one.CDTime - gClock.unscaledDelta);
    for (auto& particle : one.mBindParticles)
      if (particle && particle->IsActive() != isSeen) particle->SetActive(isSeen);
  }
  for (std::size_t i = mBuffers.size(); i-- > 0;)
    if (mBuffers[i].mLoc && mBuffers[i].CDTime < 0.01f) mBuffers.erase(mBuffers.begin() + i);
}
