// Pages that show what screens share. For those who build screens; players never see them.
#pragma once

bool OpenGallery();   // over the client's first screen; false as long as there is none

// A button on the page of dialogs, beside whatever it opens:
//   const GallerySample kSample{"question", [] { ShowDialog(DialogData("Sail?", "Yes")); }};
// What stands beside something gets the button.
class SceneObject;
struct GallerySample {
  GallerySample(const char* name, void (*show)());
  GallerySample(const char* name, void (*show)(SceneObject& button));
};
