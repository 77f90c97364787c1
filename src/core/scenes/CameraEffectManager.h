// What lies over the whole picture: blur behind screens, grey for a ship that is lost, black between two scenes. All
// but the black belong to the main camera and end with its scene.
#pragma once
#include "core/callback.h"
#include "engine/view/lens.h"

namespace CameraEffectManager {
enum CameraEffectTypes { CET_BLOOM, CET_BLUR, CET_GRAY, CET_COUNT };
bool IsCameraEffectEnable(CameraEffectTypes type);

// False without a camera; the glow also comes only at the highest quality, and neither with grey nor with blur.
bool EnableCameraBloom();
bool EnableCameraBlur();   // not counted: one call of DisableCameraBlur ends it
bool EnableCameraGray();
void DisableCameraBloom();
constexpr float kUsualBloom = 0.5f;
void UpdateCameraBloom(float strength);   // of the glow, while it is on
void DisableCameraBlur();
void DisableCameraGray();

// Over the screens, too. The callback runs once, as soon as the fade is over.
void FadeOutCamera(Callback callback);   // to black, which stays
void FadeInCamera(Callback callback);
void DisableFadeOut();   // the picture is back at once

// For whoever draws
view::Lens CurrentLens();
float Blur();    // 0 to 1
float Black();   // 0 to 1
}
