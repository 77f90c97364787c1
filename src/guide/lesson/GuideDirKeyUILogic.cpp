#include "guide/lesson/GuideDirKeyUILogic.h"

#include <SDL_keycode.h>

const TemplateOf<GuideDirKeyUILogic> kTemplate{"GuideDirKeyFrame"};

void GuideDirKeyUILogic::ShowUI(int key, const std::string& desc) {
  const bool isShift = key == SDLK_LSHIFT || key == SDLK_RSHIFT, isWay = key == SDLK_w || key == SDLK_d,
             isArrow = key == SDLK_LEFT || key == SDLK_RIGHT;
  if (!isShift && !isWay && !isArrow && key != SDLK_1) return HideUI();
  Screen::ShowUI();
  mDirections.SetActive(isWay);
  mArrows.SetActive(isArrow);
  mShift.SetActive(isShift);
  mNumbers.SetActive(key == SDLK_1);
  mWLight.SetActive(key == SDLK_w);
  mDLight.SetActive(key == SDLK_d);
  mLeftLight.SetActive(key == SDLK_LEFT);
  mRightLight.SetActive(key == SDLK_RIGHT);
  mDesc->text = desc;
}
