// Rectangles that arrange the rectangles in them: how a template becomes places and sizes. Knows no widgets.
#pragma once
#include "engine/lang.h"
#include "engine/view/shape.h"

struct Box {
  enum class Flow { Stack, Row, Column, Grid };
  enum class Place { InFlow, Corner, Offset, Cover };   // all but the first stand over what flows

  // What it wants
  Flow flow = Flow::Stack;
  Place place = Place::InFlow;
  view::vec2 size{0};       // 0: what its content needs
  view::vec2 least{0};      // of its own, without content
  view::vec2 weight{0};     // its share of the room that is left, across and down
  view::vec2 stretch{0};    // 1: as wide or high as its row or column; less: that part of its stack
  view::vec2 side{0.5f};    // Corner: 0 left or top, 1 right or bottom
  view::vec2 offset{0};     // Offset: of its middle from the middle; Corner: inwards; Cover: left free
  bool isShifted = false;   // Corner: the offset counts along the side too, from its middle, to the right and up
  bool atEnd = false;       // behind the room that is left
  float padLeft = 0, padTop = 0, padRight = 0, padBottom = 0;
  float gap = 0;
  float start = 0.5f;     // where the line stands when nobody takes the rest: 0 to 1
  float across = 0.5f;    // where narrower ones stand in it
  float below = 0;        // room for a caption under it
  int columns = 0;        // Grid; 0: as many as fit
  int rows = 1;           // Grid: that it asks room for
  view::vec2 cell{0};     // Grid; 0: as its first child needs
  bool endless = false;   // Column, Row: scrolls, so nothing has to shrink
  bool isFrame = false;   // keeps its shape in a line without room: it shrinks with all that is in it
  int node = -1;          // whose it is; -1: only groups others
  List<Box> children;

  // What it got, with the top left corner of the outermost as 0, 0
  view::Rect given;
  float shownAt = 1;   // of the size that it got: a frame without room

  view::vec2 Needed() const;
  void Arrange(const view::Rect& area);
  int ColumnsIn(float width) const;

 private:
  bool TakesRoom() const;   // in the line of its parent
  view::Rect Inner() const;
  view::vec2 CellNeeded() const;
  void ArrangeLine(int axis);
  void ArrangeFrame(const view::Rect& area);
  void ArrangeCells();
  void ArrangeOver(Box& child);
};
