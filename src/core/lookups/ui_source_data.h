// A big picture of a pet or an officer: a still one, or one that moves.
#pragma once
#include <glm/vec3.hpp>
#include <string>

struct UISourceData {
  enum { Still, Skeleton = 2, Frames = 3 };

  int Type = Still;
  std::string ResName;                 // empty: there is nothing to show
  glm::vec3 Pos{}, Scale{};            // of a skeleton
  std::string Param, Param1, Param2;   // behind it, an effect, and what fills the screen behind it
};
