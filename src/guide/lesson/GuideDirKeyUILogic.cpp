/*
 * Picks the keyboard picture that holds the key and lights the key there. Each call sets all
 * pictures and lights, so nothing stays from the key before.
 */
#include "guide/lesson/GuideDirKeyUILogic.h"

#include <SDL_keycode.h>

const TemplateOf<GuideDirKeyUILogic> kTemplate{"GuideDirKeyFrame"};

void GuideDirKeyUILogic::ShowUI(int key, const std::string& caption, const std::string& desc) {
  if (!key) return HideUI();
  Screen::ShowUI();
  const bool isWay = key == SDLK_w || key == SDLK_d, isArrow = key == SDLK_LEFT || key == SDLK_RIGHT;
  mDirections.SetActive(isWay);
  mArrows.SetActive(isArrow);
  mNumbers.SetActive(key == SDLK_1);
  // A key without a picture of its own falls to this one, the only one with the caption's label.
  mShift.SetActive(!isWay && !isArrow && key != SDLK_1);
  mWLight.SetActive(key == SDLK_w);
  mDLight.SetActive(key == SDLK_d);
  mLeftLight.SetActive(key == SDLK_LEFT);
  mRightLight.SetActive(key == SDLK_RIGHT);
  mCaption->text = caption;
  mDesc->text = desc;
}
