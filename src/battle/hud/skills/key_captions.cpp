/*
 * Tries a fixed list of places for each caption and takes the first that is on the screen and
 * free. The discs of all keys and the other bounds are taken before the first caption is placed,
 * and each placed caption is added, so earlier keys in the list choose first. A caption that finds
 * no place stays at scale zero until a later call.
 */
#include "battle/hud/skills/key_captions.h"

#include "battle/hud/room.h"
#include "engine/widgets/label.h"
#include "engine/world/camera.h"

constexpr float kRound = 0.12f, kPicture = 0.22f, kGap = 3;   // parts of a disc's width that stay free; units

static Bounds Shrunk(Bounds disc, float part) {
  const float corner = disc.Size().x * part;
  return {disc.left + corner, disc.bottom + corner, disc.right - corner, disc.top - corner, false};
}

void KeyCaptions::Place(const List<Key>& keys, const List<Bounds>& others) {
  List<Bounds> taken = others;
  for (const Key& key : keys) taken.push_back(Shrunk(key.disc, kRound));
  for (std::size_t i = 0; i < keys.size(); ++i) {
    Label& caption = *keys[i].caption;
    const Bounds& disc = keys[i].disc;
    // Kept once, before the first move; read again later, it would be the place chosen last time,
    // and captions would drift.
    if (!mHomes.Contains(&caption)) mHomes[&caption] = caption.Object().position;
    const glm::vec3 home = mHomes[&caption];
    const float scale = keys[i].scale, lift = OffsetOf(caption.pivot).y;
    const glm::vec2 size = caption.PrintedSize() * scale, middle = disc.Centre();
    const glm::vec2 far = (disc.Size() + size) / 2.f + kGap;
    const glm::vec2 usual = middle + glm::vec2(home.x, home.y + (0.5f - lift) * size.y / scale) * scale;
    const glm::vec2 onRim = middle + glm::vec2(0, disc.Size().y * 0.56f), aside(size.x / 6, 0);
    const glm::vec2 onPicture = middle + glm::vec2(0, disc.Size().y / 4);   // rather than no name at all
    const bool isOneLine = size.y * 3 < disc.Size().y;   // two, higher up, would seem to be the next key's
    const glm::vec2 atLeft = middle - glm::vec2(far.x, 0), aLine(0, isOneLine ? disc.Size().y / 4 : 0);
    caption.Object().scale = glm::vec3(0);
    for (const glm::vec2 place :
         {usual, middle - glm::vec2(0, far.y), atLeft, middle + glm::vec2(0, far.y), atLeft + aLine, atLeft - aLine,
          middle + glm::vec2(far.x, 0), onRim, onRim - aside, onRim + aside, onPicture}) {
      const Bounds wanted{place.x - size.x / 2, place.y - size.y / 2, place.x + size.x / 2, place.y + size.y / 2,
                          false};
      const auto isInTheWay = [&](const Bounds& one) {
        // The key's own disc doesn't count, since places on its rim overlap it; the smaller
        // picture area is tested instead.
        return &one != &taken[others.size() + i] && Overlap(one, wanted);
      };
      const bool isOnPicture = place != onPicture && Overlap(Shrunk(disc, kPicture), wanted);
      const bool isCut = std::max(wanted.right, -wanted.left) > gScreenSize.x / 2 ||
                         std::max(wanted.top, -wanted.bottom) > gScreenSize.y / 2;
      if (isCut || isOnPicture || std::ranges::any_of(taken, isInTheWay)) continue;
      const glm::vec2 local = (place - middle) / scale;
      // Undoes the scale and the pivot's shift that went into usual, so a caption put there gets
      // exactly its home position back.
      caption.Object().position = {local.x, local.y - (0.5f - lift) * size.y / scale, home.z};
      caption.Object().scale = glm::vec3(1);
      taken.push_back(wanted);
      break;
    }
  }
}
