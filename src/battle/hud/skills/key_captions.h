// Captions of keys lie on no other key and no other caption: where two would meet, one goes to another side of its key,
// or waits.
#pragma once
#include "engine/lang.h"
#include "engine/widgets/widget.h"

class Label;

class KeyCaptions {
 public:
  struct Key {
    Weak<Label> caption;
    Bounds disc;       // on the screen
    float scale = 1;   // that the player gives it
  };
  void Place(const List<Key>& keys, const List<Bounds>& others);

 private:
  Dict<const Label*, glm::vec3> mHomes;   // as the template places them
};
