// Portraits of people: head and shoulders put together from the parts of portrait_kit.cpp, always the same for the same
// person.
#pragma once
#include <cstdint>
#include <string_view>

#include "engine/view/canvas.h"

namespace view {

enum class Mood { Calm, Happy, Worried, Stern, Blinking };

struct Person {   // whatever is left open follows from the seed
  enum class Sex { Any, Woman, Man } sex = Sex::Any;
  enum class Age { Any, Young, Grown, Old } age = Age::Any;
  enum class Post {
    Any,
    Civilian,
    Sailor,
    Officer,
    Captain,
    Admiral,
    Engineer,
    Pilot,
    Gunner,
    Doctor
  } post = Post::Any;
  int nation = 0;   // 1 to 6
  int skin = 0;     // other clothes; 0: those of the nation
  std::uint32_t seed = 0;
};

// Words in the name tell what is known: "commander_206_woman_old_admiral_nation2". All of it is the seed, except for
// "face" and moods before it, and "_small", "_skin3" and the like at the end.
Person PersonNamed(std::string_view name);
std::uint32_t SeedOf(std::string_view name);
Image DrawPortrait(const Person& person, Mood mood, int edge);   // on a clear ground, cut off by the lower edge

// "face NAME", "happy face NAME", "worried face NAME", "stern face NAME" or "blinking face NAME"; a name of the rules
// that holds "_woman_" or "_man_"; and "crew", "crew2" and "crew3", who stand for crews, officers and commanders.
bool HasFace(std::string_view name);
Image DrawFace(std::string_view name, int edge);
// An icon in a ring; "face NAME" for somebody of whom only the name is known.
void DrawAvatar(Canvas& canvas, const Rect& rect, Colour rim, const std::string& picture);

}
