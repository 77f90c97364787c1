// Pages that show what screens share. For those who build screens; players never see them.
#pragma once

bool OpenGallery();   // over the client's first screen; false as long as there is none

// A button on the page of dialogs, beside whatever it opens:
//   const GallerySample kSample{"question", [](SceneObject&) { ShowDialog(DialogData("Sail?", "Yes")); }};
class SceneObject;
struct GallerySample {
  using Show = void (*)(SceneObject& button);
  GallerySample(const char* name, Show show);
};
