// A door: whoever scratches behind it is new. Opened with NewPets.
#pragma once
#include "engine/scene/routine.h"
#include "engine/widgets/tween.h"
#include "ui/common/OneByOne.h"
#include "ui/common/PopUp.h"
#include "ui/common/rewards/item_batch.h"

// Keeps a door's parts, two tweens and a light, together with the new pets and a flag for an
// opening under way. A click on the mask reaches OnClickOpenDoor; LetThemOut is a Routine, so its
// work can spread over several frames.
class PetOpenDoorUILogic : public OneByOne<PopUp> {
 public:
  void OnOpen(const Any& param) override;
  void ShowUI(const Any& param) override;
  void OnClose() override;   // lets them out

 private:
  void OnClickOpenDoor();
  Routine LetThemOut();
  Child<TweenScale> mTweenScale{this, "TweenScale"};
  Child<TweenPosition> mOpenDoor{this, "OpenDoor1"};
  Node mLight{this, "Light"};
  Child<Label> mOpenDoorDesc{this, "OpenDoorDesc", "ID_PetOpenDoorDesc"};
  Click mMask{this, "Mask", &PetOpenDoorUILogic::OnClickOpenDoor};
  NewPets mNewPets;
  bool mIsOpening = false;
};
